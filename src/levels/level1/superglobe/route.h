// The route over the villain's globe: seven legs from town to town, drawn one after the other.
#pragma once

#include <array>
#include <vector>

#include "platform/value.h"

namespace wendlecott {

struct Route {
  static constexpr std::array<int, 8> towns = {19, 20, 4, 22, 23, 16, 25, 18};
  static constexpr int legs = 7;
  static constexpr double leftmost = -853, rightmost = 1877;

  int step = 1;                // the leg to be drawn; one more when all are
  double current = rightmost;  // where the map stands

  int Town() const { return towns[static_cast<std::size_t>(step - 1)]; }
  bool IsComplete() const { return step > legs; }
  // A wrong town changes nothing.
  bool GoTo(int town) {
    if (IsComplete() || towns[static_cast<std::size_t>(step)] != town) return false;
    ++step;
    return true;
  }

  Value Save() const { return Value::Record{{"step", step}, {"current", current}}; }
  void Load(const Value& saved) {
    step = saved["step"].Whole(1, legs, 1);
    current = saved["current"].Whole(static_cast<int>(leftmost), static_cast<int>(rightmost),
                                     static_cast<int>(rightmost));
  }
  void Reset() { *this = {}; }
};

}  // namespace wendlecott
