// The board on the chest's lid. The player drags the key from hole to hole; who lets it go too early begins
// anew.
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
  // Who leaves begins anew.
  Value Save() const override { return {}; }
  void Reset() override;
  void Skip() override;
  void GiveWay(Callback end) override;

 private:
  void Take();
  void Follow();
  void LetGo();
  void Run();
  void StepOn(double seconds);
  void Win();
  void ShowOpenChest(bool is_open);

  Story& story_;
  KeyPath path_;  // as far as the hand has come
  Object board_;
  Object traces_;
  Object key_;
  Object hand_;  // what the pointer drags
  Vec hand_at_;
  bool is_running_ = false;  // the key, after the hand
  bool is_skipped_ = false;
  double pace_ = 0;      // seconds for a hole while it is more than one behind
  std::size_t run_ = 0;  // so many holes of the way
  InputLock lock_;       // from the last hole on
  std::optional<TouchDragOff> touch_drag_off_;
  Subscription closing_;
};

}  // namespace wendlecott
