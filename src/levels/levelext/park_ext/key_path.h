// The path puzzle on the chest: a key goes through all free holes of a board, each only once.
#pragma once

#include <vector>

namespace wendlecott {

class KeyPath {
 public:
  static constexpr int size = 6;
  // Rows and columns are counted from 1.
  struct Cell {
    int row;
    int column;
    friend bool operator==(Cell, Cell) = default;
  };
  static constexpr Cell slot = {5, 2};  // where the key begins
  static bool IsStud(Cell cell);
  // One of the ways through all holes.
  static const std::vector<Cell>& Solution();

  const std::vector<Cell>& Way() const { return way_; }  // without the slot
  Cell Key() const { return way_.empty() ? slot : way_.back(); }
  // To the next hole in a row or column, if the key hasn't been there.
  void Step(Cell to);
  void Reset() { way_.clear(); }
  bool IsSolved() const { return way_.size() == Solution().size(); }

 private:
  bool IsFree(Cell cell) const;

  std::vector<Cell> way_;
};

}  // namespace wendlecott
