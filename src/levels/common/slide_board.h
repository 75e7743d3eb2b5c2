// The rules of a board on which numbered pieces slide between cells. One cell is free, and a piece beside it
// can move there, until each piece lies on the cell with its number and the last cell is free.
#pragma once

#include <optional>
#include <vector>

#include "platform/value.h"

namespace wendlecott {

class SlideBoard {
 public:
  // Both lists are told cell by cell: the piece that lies there at the start, 0 for none, and the cells
  // beside it. Cells count from 0, pieces from 1.
  SlideBoard(std::vector<int> start, std::vector<std::vector<int>> beside);

  int Count() const { return static_cast<int>(cells_.size()) - 1; }  // of the pieces
  int CellOf(int piece) const;
  bool CanSlide(int piece) const { return FreeBeside(piece).has_value(); }
  // False, and nothing has changed, when no free cell lies beside the piece.
  bool Slide(int piece);
  void Reset() { cells_ = start_; }
  void Solve();
  bool IsSolved() const;

  // The pieces, cell by cell.
  Value Save() const { return Value::List(cells_.begin(), cells_.end()); }
  // What can't be this board gives the start.
  void Load(const Value& saved);

 private:
  std::optional<int> FreeBeside(int piece) const;

  std::vector<int> start_;
  std::vector<std::vector<int>> beside_;
  std::vector<int> cells_;
};

}  // namespace wendlecott
