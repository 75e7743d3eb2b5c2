/*
 * Stores ring angles between -pi and pi, makes small ones exactly 0, so that a whole dial can be
 * told by comparing, and checks saved angles.
 */
#include "levels/level2/items/backpack_rings.h"

#include <cmath>
#include <numbers>

namespace wendlecott {

namespace {

constexpr double nearly_right = 0.25;

}  // namespace

void BackpackRings::Turn(int ring, double angle) {
  const double within = std::remainder(angle, 2 * std::numbers::pi);
  angles_[static_cast<std::size_t>(ring)] = std::abs(within) < nearly_right ? 0 : within;
}

void BackpackRings::Load(const Value& saved) {
  angles_ = start;
  const Value::List& list = saved.Items();
  if (list.size() != count || list[0].Number(1) != 0) return;
  Angles angles;
  for (std::size_t ring = 0; ring < angles.size(); ++ring) {
    constexpr double none = 100;
    angles[ring] = list[ring].Number(none);
    // Written with a not, so that NaN is turned away too, like none.
    if (!(std::abs(angles[ring]) <= std::numbers::pi)) return;
  }
  angles_ = angles;
}

}  // namespace wendlecott
