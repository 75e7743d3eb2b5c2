/*
 * Turns single wheels of the code and restores all of them from a saved list.
 */
#include "levels/level3/gloomyhall/sign_wheels.h"

#include <algorithm>

namespace wendlecott {

void SignWheels::Turn(int wheel) {
  int& sign = shown_[static_cast<std::size_t>(wheel - 1)];
  // With four signs, 3 becomes 4 and 4 becomes 1.
  sign = sign % signs + 1;
}

void SignWheels::Load(const Value& saved) {
  Reset();
  const Value::List& items = saved.Items();
  if (items.size() != wheels) return;
  Shown shown;
  std::transform(items.begin(), items.end(), shown.begin(),
                 [](const Value& sign) { return sign.Whole(1, signs, 0); });
  // Zero marks an unfit sign; a single one leaves the start standing.
  if (std::count(shown.begin(), shown.end(), 0) == 0) shown_ = shown;
}

}  // namespace wendlecott
