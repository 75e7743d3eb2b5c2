// The gears of an elevator: ten wheels of three sizes, a pile for each size, and ten places. A place takes
// any wheel, but belongs to the one with its number. All are counted from 1.
#pragma once

#include <array>
#include <vector>

#include "platform/value.h"

namespace wendlecott {

class GearTrain {
 public:
  static constexpr int wheels = 10;
  static constexpr int piles = 3;
  static constexpr int PileOf(int wheel) { return wheel <= 4 ? 1 : wheel <= 7 ? 2 : 3; }

  int WheelOn(int place) const { return places_[static_cast<std::size_t>(place - 1)]; }  // 0 for none
  int PlaceOf(int wheel) const;                                                          // 0 for none
  // The top wheel first.
  const std::vector<int>& Pile(int pile) const { return piles_[static_cast<std::size_t>(pile - 1)]; }
  int Held() const { return held_; }  // 0 for none

  // A wheel comes into the hand: from its place, or from its pile, where only the top one can be taken.
  void Take(int wheel);
  // The held wheel goes to a place, and what stood there comes into the hand. With no place (0) it goes back
  // onto its pile.
  void Put(int place);

  bool IsSolved() const;
  void Reset() { *this = {}; }
  void Solve();

  // For a train with nothing in the hand.
  Value Save() const;
  // What can't be such a train gives a fresh one.
  void Load(const Value& saved);

  friend bool operator==(const GearTrain&, const GearTrain&) = default;

 private:
  std::vector<int>& PileFor(int wheel) { return piles_[static_cast<std::size_t>(PileOf(wheel) - 1)]; }

  std::array<int, wheels> places_ = {};
  std::array<std::vector<int>, piles> piles_ = {{{1, 2, 3, 4}, {5, 6, 7}, {8, 9, 10}}};
  int held_ = 0;
};

}  // namespace wendlecott
