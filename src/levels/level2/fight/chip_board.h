// Chips of six colours that lie in rows. Those of one colour that touch, also at a corner, can be taken as a
// chain; what lay above them falls, and new ones follow from above.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "platform/random.h"
#include "platform/value.h"

namespace wendlecott {

class ChipBoard {
 public:
  static constexpr int rows = 5;
  static constexpr int columns = 6;
  static constexpr int colours = 6;  // counted from 1
  static constexpr int shortest_chain = 3;

  // Counted from 0, from the upper left.
  struct Cell {
    int row = 0;
    int column = 0;
    friend bool operator==(const Cell&, const Cell&) = default;
  };
  using Chain = std::vector<Cell>;
  using Grid = std::array<std::array<int, columns>, rows>;

  int ColourAt(Cell cell) const { return chips_[cell.row][cell.column]; }

  // New chips, never three in a straight line, and always with a chain to take.
  void Deal(Random& random);
  bool HasChain() const;
  // Adds a chip to a chain when it has its colour and touches its end. A chain never comes back to a chip.
  bool Link(Chain& chain, Cell cell) const;
  // Tells how many rows each chip has come down. Those that have come down further than their row are new.
  Grid Take(const Chain& chain, Random& random);

  // Chooses without looking at colours, from one of the lowest rows.
  struct Choice {
    Chain chain;
    std::vector<Cell> considered;  // these and more
  };
  Choice Choose() const;

  // A list of rows. Nothing comes of what can't be a board.
  Value Save() const;
  static std::optional<ChipBoard> Load(const Value& saved);
  friend bool operator==(const ChipBoard&, const ChipBoard&) = default;

 private:
  int GroupSize(Cell start) const;
  bool HasStraightLine() const;
  void Extend(Choice& choice, Cell from) const;

  Grid chips_ = {};
};

}  // namespace wendlecott
