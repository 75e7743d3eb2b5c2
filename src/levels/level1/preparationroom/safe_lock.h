// Three arms that each have eight positions, an eighth of a turn apart. Turning one drags another along. The
// safe opens when all of them stand in position 1.
#pragma once

#include <array>

#include "platform/value.h"

namespace wendlecott {

class SafeLock {
 public:
  static constexpr int arms = 3;
  static constexpr int positions = 8;

  struct Drag {
    int arm;
    int step;
  };
  // Which arm goes along with one that turns by +1, and how far.
  static Drag DraggedBy(int arm);

  // Arms are numbered from 0.
  int PositionOf(int arm) const { return state_[static_cast<std::size_t>(arm)]; }
  void Turn(int arm);
  void Reset() { state_ = start; }
  bool IsOpen() const { return state_ == State{1, 1, 1}; }

  Value Save() const { return Value::List(state_.begin(), state_.end()); }
  // False, and nothing has changed, when the arms can't have come to stand like this.
  bool Load(const Value& saved);

 private:
  using State = std::array<int, arms>;
  static constexpr State start = {5, 6, 2};
  State state_ = start;
};

}  // namespace wendlecott
