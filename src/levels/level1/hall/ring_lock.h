// The rules of the lock on the secret door: four rings with gaps turn around one middle, and four pins are
// pushed in from outside. A pin gets as far as the rings let it; the lock is open when all four are in.
#pragma once

#include <array>

#include "platform/value.h"

namespace wendlecott {

class RingLock {
 public:
  static constexpr int stops = 16;  // of a ring on its way round
  static constexpr int rings = 4;   // the first one is the outermost
  static constexpr int pins = 4;
  // Where a pin stands: 0 outside, 4 all the way in.
  static constexpr int in = rings;

  // Whether a ring has a gap at one of its own places; a ring at stop 0 has its first place at stop 0.
  static bool HasGap(int ring, int place);
  // The stop at which a pin waits outside.
  static int StopOfPin(int pin);
  // Stops and angles, counter-clockwise. The nearest stop; halfway between two it is the next one.
  static double AngleOf(int stop);
  static int NearestStop(double angle);

  int StopOf(int ring) const { return turned_[static_cast<std::size_t>(ring)]; }
  void Turn(int ring, int stop) { turned_[static_cast<std::size_t>(ring)] = stop; }
  int PinAt(int pin) const;
  bool IsOpen() const;

  // A new lock stands open; this is how the player gets it.
  void Shuffle() { turned_ = shuffled; }
  void Solve() { turned_ = {}; }

  Value ToValue() const;
  // Refuses what can't be a lock, and stays as it is.
  bool Read(const Value& saved);

 private:
  static constexpr std::array<int, rings> shuffled = {11, 7, 5, 2};
  std::array<int, rings> turned_ = {};
};

}  // namespace wendlecott
