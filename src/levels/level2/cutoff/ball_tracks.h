// The machine that drives the walls: 18 balls lie in 24 slots, on a ring and on three lines that cross it.
// Each arrow pushes the balls of one track on by a slot. All are counted from 1.
#pragma once

#include <array>

#include "platform/value.h"

namespace wendlecott {

class BallTracks {
 public:
  static constexpr int slots = 24;
  static constexpr int balls = 18;
  static constexpr int arrows = 8;

  enum class Colour { Yellow, White, Green, Red };
  static Colour ColourOf(int ball);

  int BallIn(int slot) const { return balls_[static_cast<std::size_t>(slot - 1)]; }  // 0 for none
  // False when there is no room at the end of a line.
  bool Push(int arrow);

  // Which of two balls of one colour lies where doesn't matter.
  bool IsSolved() const;
  void Reset() { *this = {}; }
  void Solve();

  Value Save() const;
  // What can't be such a board gives a fresh one.
  void Load(const Value& saved);

  friend bool operator==(const BallTracks&, const BallTracks&) = default;

 private:
  // What lies in each slot.
  std::array<int, slots> balls_ = {0,  0,  1, 17, 8,  18, 6, 13, 2, 7, 10, 15,
                                   16, 12, 5, 9,  14, 0,  0, 0,  3, 4, 0,  11};
};

}  // namespace wendlecott
