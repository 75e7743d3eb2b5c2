// The rules of the fountain's puzzle: eight numbered chips on a track of 13 cells, shaped like an upside-down
// U, and a wheel in its middle. The wheel has room for one chip and docks at both ends of the track and at
// the middle of its top; only it can change the order of the chips.
#pragma once

#include <array>
#include <vector>

#include "platform/value.h"

namespace wendlecott {

class FountainTrack {
 public:
  static constexpr int chip_count = 8;
  static constexpr int dock_count = 3;
  // A place is a cell, from 1 at the lower left end to 13 at the lower right one, or the wheel.
  static constexpr int wheel = 0;
  static constexpr int cell_count = 13;

  int PlaceOf(int chip) const;
  static int GoalOf(int chip);
  // The wheel's dock, 1 to 3, and the cell there.
  int Dock() const { return dock_; }
  int DockedCell() const;

  // The places that a chip passes on its way, step by step, and the last is where it goes. None when another
  // chip lies there or in between.
  std::vector<int> RouteTo(int chip, int place) const;
  // Where a chip can go now.
  std::vector<int> PlacesFor(int chip) const;
  // One that is hemmed in on the track can't be taken up, not even to go on the wheel.
  bool CanTakeUp(int chip) const;
  // False, and nothing happens, when the rules don't allow it.
  bool Move(int chip, int place);
  // To the next dock with 1, back with -1, round and round.
  void Turn(int docks);

  bool IsSolved() const { return chips_ == goal; }
  void Reset() { *this = {}; }
  void Solve() { chips_ = goal; }

  Value Save() const;
  // A fresh track when the value can't be one.
  void Load(const Value& saved);

 private:
  // The chip at each place, 0 where there is none.
  using Chips = std::array<int, cell_count + 1>;
  static constexpr Chips start = {0, 7, 6, 8, 5, 0, 0, 0, 0, 0, 3, 1, 4, 2};
  static constexpr Chips goal = {0, 1, 2, 3, 4, 0, 0, 0, 0, 0, 5, 6, 7, 8};

  static int Find(const Chips& chips, int chip);
  bool IsFree(int place) const { return chips_[static_cast<std::size_t>(place)] == 0; }

  Chips chips_ = start;
  int dock_ = dock_count;
};

}  // namespace wendlecott
