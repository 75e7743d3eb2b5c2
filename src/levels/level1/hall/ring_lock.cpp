/*
 * Works out how far each pin gets into the lock from the stops of the four rings. IsOpen asks
 * PinAt about the pins one by one, and PinAt walks the rings inwards until HasGap says no. Stops,
 * places and angles count counter-clockwise while the strings of gaps are read clockwise, so
 * HasGap turns the count round.
 */
#include "levels/level1/hall/ring_lock.h"

#include <cmath>
#include <numbers>
#include <string_view>

namespace wendlecott {

namespace {

constexpr double full_turn = 2 * std::numbers::pi;
constexpr double step = 0.3925;  // a sixteenth of it; the last one is a hair wider

// The gaps, in places counted clockwise from the one where the first pin waits.
constexpr std::array<std::string_view, RingLock::rings> gaps = {
    "o.o.o..oo.oo...o",
    "ooo.o..o...o.oo.",
    "ooo.oo.o.o.o.oo.",
    "o.o....o...o....",
};
constexpr int first_pin = 8;  // comes from the left
constexpr std::array<int, RingLock::pins> behind_first = {0, 14, 5, 9};

int Around(int stop) {
  return (stop % RingLock::stops + RingLock::stops) % RingLock::stops;
}

}  // namespace

bool RingLock::HasGap(int ring, int place) {
  return gaps[static_cast<std::size_t>(ring)][static_cast<std::size_t>(Around(first_pin - place))] == 'o';
}

int RingLock::StopOfPin(int pin) {
  return Around(first_pin + behind_first[static_cast<std::size_t>(pin)]);
}

double RingLock::AngleOf(int stop) {
  return stop * step;
}

int RingLock::NearestStop(double angle) {
  // A dragged ring can stand below zero or past a full turn, so the angle is folded into one turn
  // first. 6.2 is 15.8 steps, rounds to 16, and Around makes that stop 0.
  const double within = angle - full_turn * std::floor(angle / full_turn);
  return Around(static_cast<int>(std::floor(within / step + 0.5)));
}

// The pin's stop less the ring's stop is the place in the ring's own count. With ring 0 at stop
// 11, the first pin at stop 8 meets place -3, which HasGap folds to the character at 11.
int RingLock::PinAt(int pin) const {
  int ring = 0;
  while (ring < rings && HasGap(ring, StopOfPin(pin) - StopOf(ring))) ++ring;
  return ring;
}

bool RingLock::IsOpen() const {
  for (int pin = 0; pin < pins; ++pin) {
    if (PinAt(pin) != in) return false;
  }
  return true;
}

Value RingLock::ToValue() const {
  return Value::List(turned_.begin(), turned_.end());
}

bool RingLock::Read(const Value& saved) {
  const Value::List& list = saved.Items();
  if (list.size() != rings) return false;
  std::array<int, rings> turned = {};
  for (std::size_t i = 0; i < list.size(); ++i) {
    turned[i] = list[i].Whole(0, stops - 1, -1);
    if (turned[i] < 0) return false;
  }
  turned_ = turned;
  return true;
}

}  // namespace wendlecott
