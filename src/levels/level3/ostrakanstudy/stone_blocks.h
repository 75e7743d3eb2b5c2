// The rules of the stash: eleven blocks of stone on a board like a cross. The four golden ones belong at the
// ends of its arms.
#pragma once

#include <array>

#include "platform/value.h"

namespace wendlecott {

class StoneBlocks {
 public:
  static constexpr int count = 11;
  static constexpr int size = 8;  // rows and columns of the board, its corners included

  // Blocks, rows and columns are counted from 1.
  struct Cell {
    int row;
    int column;
    friend bool operator==(const Cell&, const Cell&) = default;
  };
  struct Shape {
    int rows;
    int columns;
  };
  static Shape ShapeOf(int block);
  static bool IsGolden(int block);

  // The upper left cell of a block.
  Cell PlaceOf(int block) const { return places_[static_cast<std::size_t>(block - 1)]; }
  // False, and nothing has changed, when there is no room.
  bool Put(int block, Cell place);
  // Whether it is a golden one at its end of the cross.
  bool IsHome(int block) const { return IsGolden(block) && PlaceOf(block) == solution[block - 1]; }
  bool IsSolved() const;
  void Solve() { places_ = solution; }
  void Reset() { places_ = start; }

  // Row and column, block by block.
  Value Save() const;
  // What can't be this board gives the start.
  void Load(const Value& saved);

 private:
  using Places = std::array<Cell, count>;
  static const Places start;
  static const Places solution;

  bool Covers(int block, Cell cell) const;
  bool Fits(int block, Cell place) const;

  Places places_ = start;
};

}  // namespace wendlecott
