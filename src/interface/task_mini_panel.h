// The list of a small search inside a close-up or an item, beside it.
#pragma once

#include <optional>

#include "interface/task_list.h"

namespace wendlecott {

class TaskMiniPanel : public TaskList {
 public:
  explicit TaskMiniPanel(Chapter& chapter);

  // Where the next list stands, from the middle of the field, and how large it is at least. Without a place
  // it stays where the last one was.
  void SetPlace(std::optional<Vec> at, Vec least_size = {});
  // Whether it stands at the left (-1) or the right edge (1).
  bool StandsAt(int edge) const;

 private:
  void Build() override;
  Vec SizeAround(Vec texts) const override;
  void Collect(Object found, Object slot, Callback end) override;

  Vec least_size_;
};

}  // namespace wendlecott
