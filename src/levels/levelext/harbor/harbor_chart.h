// The lock of the iron box: twelve chips lie in a chart of the harbour, on 18 places that are joined by
// canals. Each can be pushed along them as far as the places are free. Two and two bear the same sign, and
// belong to the two berths with that sign. All are counted from 1.
#pragma once

#include <array>
#include <vector>

#include "platform/value.h"

namespace wendlecott {

class HarborChart {
 public:
  static constexpr int places = 18;
  static constexpr int chips = 12;

  static int SignOf(int chip) { return (chip + 1) / 2; }
  static int SignAt(int place);  // 0 in the open water

  int PlaceOf(int chip) const { return chips_[static_cast<std::size_t>(chip - 1)]; }
  // The shortest way to each free place that a chip can reach, the nearest first: all places that it passes,
  // and the one where it ends.
  using Way = std::vector<int>;
  std::vector<Way> WaysOf(int chip) const;
  // False when none of its ways ends there.
  bool Move(int chip, int place);

  bool IsSolved() const;
  void Reset() { *this = {}; }
  void Solve();

  // The places, chip by chip.
  Value Save() const { return Value::List(chips_.begin(), chips_.end()); }
  // What can't be a chart to play on gives a new one.
  void Load(const Value& saved);
  friend bool operator==(const HarborChart&, const HarborChart&) = default;

 private:
  std::array<int, chips> chips_ = {1, 2, 3, 7, 8, 9, 4, 5, 6, 10, 11, 12};
};

}  // namespace wendlecott
