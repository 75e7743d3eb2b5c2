// The dial on the backpack: four rings with parts of one picture. The outermost stands still; the others turn
// and fall into place when they are nearly right.
#pragma once

#include <array>

#include "platform/value.h"

namespace wendlecott {

class BackpackRings {
 public:
  static constexpr int count = 4;  // from 0, the outermost first

  // Anticlockwise, in radians; 0 is right.
  double AngleOf(int ring) const { return angles_[static_cast<std::size_t>(ring)]; }
  void Turn(int ring, double angle);

  bool IsWhole() const { return angles_ == Angles{}; }
  void Solve() { angles_ = {}; }
  void Reset() { angles_ = {0, 3, 1, 3}; }

  Value Save() const { return Value::List(angles_.begin(), angles_.end()); }
  // What can't be such a dial starts anew.
  void Load(const Value& saved);

 private:
  using Angles = std::array<double, count>;
  static constexpr Angles start = {0, 2, 1, 1.6};
  Angles angles_ = start;
};

}  // namespace wendlecott
