/*
 * Keeps the upper left cell of each block and decides where a block may lie. Put and Load accept a
 * place only through Fits, which asks IsOnBoard and Covers about each cell the block would take,
 * so blocks neither overlap nor leave the cross. The tables start and solution are copied in
 * without that test and have to keep the rule themselves.
 */
#include "levels/level3/ostrakanstudy/stone_blocks.h"

#include <algorithm>

namespace wendlecott {

namespace {

// A square, and beyond each of its sides two cells more.
bool IsOnBoard(StoneBlocks::Cell cell) {
  const auto is_within = [](int number, int first, int last) { return first <= number && number <= last; };
  const auto in_square = [&](int number) { return is_within(number, 2, StoneBlocks::size - 1); };
  // Rows or columns 4 and 5 run on to 1 and 8. So {1, 4} is on the board and {1, 3} is not, while
  // {2, 2} is a corner of the square.
  const auto in_arm = [&](int number) { return is_within(number, 4, 5); };
  // The outer range is needed for the arms, which would otherwise let {4, 9} through.
  return is_within(cell.row, 1, StoneBlocks::size) && is_within(cell.column, 1, StoneBlocks::size) &&
         ((in_square(cell.row) && in_square(cell.column)) || in_arm(cell.row) || in_arm(cell.column));
}

}  // namespace

const StoneBlocks::Places StoneBlocks::start = {
    {{4, 6}, {4, 1}, {5, 2}, {5, 3}, {7, 2}, {1, 4}, {2, 5}, {2, 7}, {6, 4}, {3, 2}, {7, 4}}};
// Only the golden entries, 1, 3, 4 and 5, decide whether the board is solved; the others serve
// Solve.
const StoneBlocks::Places StoneBlocks::solution = {
    {{4, 8}, {3, 2}, {4, 1}, {1, 4}, {8, 4}, {5, 2}, {3, 4}, {3, 5}, {7, 4}, {6, 2}, {5, 6}}};

StoneBlocks::Shape StoneBlocks::ShapeOf(int block) {
  constexpr std::array<Shape, count> shapes = {
      {{2, 1}, {2, 1}, {2, 1}, {1, 2}, {1, 2}, {1, 2}, {4, 1}, {4, 1}, {1, 4}, {2, 2}, {2, 2}}};
  return shapes[static_cast<std::size_t>(block - 1)];
}

bool StoneBlocks::IsGolden(int block) {
  return block == 1 || block == 3 || block == 4 || block == 5;
}

bool StoneBlocks::Covers(int block, Cell cell) const {
  const auto [row, column] = PlaceOf(block);
  const auto [rows, columns] = ShapeOf(block);
  return row <= cell.row && cell.row < row + rows && column <= cell.column && cell.column < column + columns;
}

bool StoneBlocks::Fits(int block, Cell place) const {
  const auto [rows, columns] = ShapeOf(block);
  for (int row = place.row; row < place.row + rows; ++row) {
    for (int column = place.column; column < place.column + columns; ++column) {
      if (!IsOnBoard({row, column})) return false;
      for (int other = 1; other <= count; ++other) {
        // The block itself doesn't count, as a step often overlaps its old place: block 9, going
        // from {6, 4} to {6, 3}, keeps three of its four cells.
        if (other != block && Covers(other, {row, column})) return false;
      }
    }
  }
  return true;
}

bool StoneBlocks::Put(int block, Cell place) {
  // Only the target is tested, not the way to it, so a drag has to ask cell by cell.
  if (!Fits(block, place)) return false;
  places_[static_cast<std::size_t>(block - 1)] = place;
  return true;
}

bool StoneBlocks::IsSolved() const {
  for (int block = 1; block <= count; ++block) {
    if (IsGolden(block) && !IsHome(block)) return false;
  }
  return true;
}

Value StoneBlocks::Save() const {
  Value::List list;
  for (const auto& [row, column] : places_) list.push_back(Value::List{row, column});
  return list;
}

void StoneBlocks::Load(const Value& saved) {
  // Every early return below leaves the start in place.
  Reset();
  const Value::List& list = saved.Items();
  if (list.size() != count) return;
  StoneBlocks board;
  std::transform(list.begin(), list.end(), board.places_.begin(), [](const Value& place) {
    const Value::List& cell = place.Items();
    // {0, 0} is off the board, so Fits turns down the whole save.
    return cell.size() == 2 ? Cell{cell[0].Whole(1, size, 0), cell[1].Whole(1, size, 0)} : Cell{0, 0};
  });
  for (int block = 1; block <= count; ++block) {
    // Runs after all places are filled in, since each block is tested against all the others.
    if (!board.Fits(block, board.PlaceOf(block))) return;
  }
  *this = board;
}

}  // namespace wendlecott
