// The panel of the machine: four rows of eight signs. The two rows in the middle turn sideways, and each
// column turns up, or down while a skull lies at its bottom. The machine stops when each row has its own
// sign.
#pragma once

#include <array>

#include "platform/value.h"

namespace wendlecott {

class SwitchGrid {
 public:
  static constexpr int rows = 4;
  static constexpr int columns = 8;
  static constexpr int skull = rows;  // sign 1 belongs in row 1, and so on

  // Signs, rows and columns are counted from 1.
  int SignAt(int row, int column) const { return signs_[row - 1][column - 1]; }
  void TurnRow(int row, bool to_right);
  bool GoesDown(int column) const { return SignAt(rows, column) == skull; }
  void TurnColumn(int column);

  bool IsRowRight(int row) const;
  bool IsSolved() const;
  void Reset() { *this = {}; }
  void Solve();

  // Row by row.
  Value Save() const;
  // What can't be this panel gives a new one.
  void Load(const Value& saved);
  friend bool operator==(const SwitchGrid&, const SwitchGrid&) = default;

 private:
  std::array<std::array<int, columns>, rows> signs_ = {{{3, 4, 2, 3, 4, 1, 2, 3},
                                                        {1, 1, 2, 3, 1, 1, 3, 2},
                                                        {1, 2, 2, 3, 1, 3, 1, 2},
                                                        {4, 3, 4, 4, 2, 4, 4, 4}}};
};

}  // namespace wendlecott
