/*
 * Keeps the way of a key over a board of holes and decides which step may lengthen it. Step takes
 * a neighbouring cell if IsFree finds it on the board, without a stud and not yet used. As no hole
 * can count twice, IsSolved just compares lengths: 36 cells less 8 studs and the slot leave 27, as
 * many as Solution has, so another full way wins too.
 */
#include "levels/levelext/park_ext/key_path.h"

#include <algorithm>
#include <cstdlib>

namespace wendlecott {

bool KeyPath::IsStud(Cell cell) {
  static constexpr Cell studs[] = {{1, 1}, {1, 4}, {3, 2}, {3, 6}, {4, 2}, {4, 4}, {5, 4}, {5, 5}};
  return std::ranges::count(studs, cell) > 0;
}

const std::vector<KeyPath::Cell>& KeyPath::Solution() {
  static const std::vector<Cell> way = {{6, 2}, {6, 1}, {5, 1}, {4, 1}, {3, 1}, {2, 1}, {2, 2},
                                        {1, 2}, {1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}, {6, 3},
                                        {6, 4}, {6, 5}, {6, 6}, {5, 6}, {4, 6}, {4, 5}, {3, 5},
                                        {3, 4}, {2, 4}, {2, 5}, {1, 5}, {1, 6}, {2, 6}};
  return way;
}

bool KeyPath::IsFree(Cell cell) const {
  const bool is_on_board = cell.row >= 1 && cell.row <= size && cell.column >= 1 && cell.column <= size;
  return is_on_board && !IsStud(cell) && cell != slot && std::ranges::count(way_, cell) == 0;
}

void KeyPath::Step(Cell to) {
  // The two distances add up to 1 just for a neighbour in the row or column: a diagonal gives 2,
  // the key's own cell 0.
  const bool is_beside = std::abs(to.row - Key().row) + std::abs(to.column - Key().column) == 1;
  if (is_beside && IsFree(to)) way_.push_back(to);
}

}  // namespace wendlecott
