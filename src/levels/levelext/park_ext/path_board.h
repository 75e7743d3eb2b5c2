// The board on the chest's lid. The player drags the key from hole to hole; it goes back when he lets go.
#pragma once

#include <optional>

#include "levels/common/puzzle.h"
#include "levels/common/touch_drag.h"
#include "levels/levelext/park_ext/key_path.h"

namespace wendlecott {

class PathBoard : public Puzzle {
 public:
  explicit PathBoard(Story& story) : story_(story) {}

  void Build(Object parent) override;
  void Load(const Value& saved) override;
  void Open() override { touch_drag_off_.emplace(story_.platform.device); }
  // A way that has been begun is never kept.
  Value Save() const override { return {}; }
  void Reset() override;
  void Skip() override;

 private:
  Object HoleAt(KeyPath::Cell cell) const;
  void Take();
  void Follow();
  void LetGo();
  void ShowStep(KeyPath::Cell to);
  void ShowWay(std::size_t step);
  void Win();

  Story& story_;
  KeyPath path_;
  Object board_;
  Object traces_;
  Object key_;
  Object hand_;  // what the pointer drags; the key follows in steps
  bool is_stepping_ = false;
  std::optional<TouchDragOff> touch_drag_off_;
  Subscription closing_;
};

}  // namespace wendlecott
