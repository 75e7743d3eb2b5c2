// The board on the chest's lid. The player drags the key from hole to hole; the way back undoes its line.
#pragma once

#include <optional>
#include <vector>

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
  void StepBack(double seconds);
  void MoveKey(KeyPath::Cell from, KeyPath::Cell to, double seconds);
  void Win();

  // A hole that the key has reached, and the line that led there.
  struct Reached {
    KeyPath::Cell hole;
    Object line;
  };
  KeyPath::Cell KeyAt() const { return run_.empty() ? KeyPath::slot : run_.back().hole; }

  Story& story_;
  KeyPath path_;  // as far as the hand has come
  Object board_;
  Object traces_;
  Object key_;
  Object hand_;  // what the pointer drags
  Vec hand_at_;
  bool is_running_ = false;  // the key, after the hand
  double pace_ = 0;          // seconds for a hole while it is more than one behind
  std::vector<Reached> run_;
  InputLock lock_;  // from the last hole on
  std::optional<TouchDragOff> touch_drag_off_;
  Subscription closing_;
};

}  // namespace wendlecott
