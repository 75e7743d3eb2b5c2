// The rules of the phone booth's board: eight bars on a grid of four rows and columns. A bar lies below the
// cells that it covers, or to their right; there it parts them from their neighbours.
#pragma once

#include <array>
#include <optional>

#include "platform/value.h"

namespace wendlecott {

class BarGrid {
 public:
  static constexpr int size = 4;
  static constexpr int bars = 8;  // numbered from 1

  // Row and column, from 1.
  struct Cell {
    int row;
    int column;
    friend bool operator==(const Cell&, const Cell&) = default;
  };
  static int LengthOf(int bar);
  static bool IsUpright(int bar);

  // Where a bar begins: its leftmost cell, or its lowest one. None while it lies beside the grid.
  std::optional<Cell> PlaceOf(int bar) const { return places_[static_cast<std::size_t>(bar - 1)]; }
  // False, and nothing has changed, when it doesn't fit there.
  bool Put(int bar, Cell cell);
  void Take(int bar) { places_[static_cast<std::size_t>(bar - 1)].reset(); }

  // Every two neighbours that differ are parted, and no others.
  bool IsSolved() const;
  void Solve() { places_ = solution; }
  void Reset() { places_ = {}; }

  Value Save() const;
  // What can't be such a grid gives an empty one.
  void Load(const Value& saved);

 private:
  using Places = std::array<std::optional<Cell>, bars>;
  static const Places solution;

  // The bar that parts a cell from the one below it, or from the one to its right; 0 for none.
  int BarAt(Cell cell, bool upright) const;

  Places places_ = {};
};

}  // namespace wendlecott
