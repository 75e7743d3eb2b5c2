// The list of a hidden-object scene, in place of the inventory bar.
#pragma once

#include "interface/task_list.h"

namespace wendlecott {

class TaskPanel : public TaskList {
 public:
  static constexpr Vec size = {780, 142};

  explicit TaskPanel(Chapter& chapter);

 private:
  void PlaceForWidth() override;
};

}  // namespace wendlecott
