// The strip of a clue search in a room. A clue that is found lights up where it is.
#pragma once

#include "interface/task_list.h"

namespace wendlecott {

class ClueSearch : public TaskList {
 public:
  explicit ClueSearch(Chapter& chapter);

 private:
  void Collect(Object found, Object slot, Callback end) override;
};

}  // namespace wendlecott
