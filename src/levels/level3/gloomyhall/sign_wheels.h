// The code of the study door: four wheels, each of which shows one of four signs.
#pragma once

#include <array>

#include "platform/value.h"

namespace wendlecott {

class SignWheels {
 public:
  static constexpr int wheels = 4;
  static constexpr int signs = 4;

  // Both are counted from 1.
  int SignOf(int wheel) const { return shown_[static_cast<std::size_t>(wheel - 1)]; }
  // To the next sign; the first one follows the last.
  void Turn(int wheel);
  void Reset() { shown_ = start; }
  void Solve() { shown_ = code; }
  bool IsSolved() const { return shown_ == code; }

  // The signs, wheel by wheel.
  Value Save() const { return Value::List(shown_.begin(), shown_.end()); }
  // What can't be such wheels gives the start.
  void Load(const Value& saved);

 private:
  using Shown = std::array<int, wheels>;
  static constexpr Shown start = {2, 3, 4, 2};
  static constexpr Shown code = {3, 2, 3, 3};

  Shown shown_ = start;
};

}  // namespace wendlecott
