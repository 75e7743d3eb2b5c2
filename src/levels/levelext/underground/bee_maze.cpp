/*
 * Moves a bee over a fixed map, by steps that need open cells or by quarter turns that don't. Both
 * end in Arrive, so honey is picked up either way and is kept from then on. A loaded game is built
 * apart and taken over only if play can go on from it.
 */
#include "levels/levelext/underground/bee_maze.h"

namespace wendlecott {

namespace {

// One more column than cells, for the zero that ends each string.
constexpr char maze[BeeMaze::size][BeeMaze::size + 1] = {"..#.###.",  //
                                                         ".#.#..#.",  //
                                                         ".#.#.###",  //
                                                         ".##.##.#",  //
                                                         ".#...##.",  //
                                                         "#.#.#..#",  //
                                                         "#.##.###",  //
                                                         "#.#....."};

}  // namespace

bool BeeMaze::IsOpen(Cell cell) {
  const auto is_inside = [](int place) { return place >= 1 && place <= size; };
  return is_inside(cell.row) && is_inside(cell.column) && maze[cell.row - 1][cell.column - 1] == '.';
}

bool BeeMaze::CanStep(Cell by) const {
  // Her own cell counts too: a turn can set her down on a closed one, and then only another turn
  // helps.
  return IsOpen(bee_) && IsOpen({bee_.row + by.row, bee_.column + by.column});
}

bool BeeMaze::Step(Cell by) {
  if (!CanStep(by)) return false;
  Arrive({bee_.row + by.row, bee_.column + by.column});
  return true;
}

void BeeMaze::Turn(Side side) {
  const int last = size + 1;
  // From the start at 1, 1 a left turn leads to 8, 1, which is closed, and a right turn to 1, 8,
  // which is open.
  Arrive(side == Side::Left ? Cell{last - bee_.column, bee_.row} : Cell{bee_.column, last - bee_.row});
}

void BeeMaze::Arrive(Cell cell) {
  bee_ = cell;
  has_honey_ = has_honey_ || bee_ == honey;
}

Value BeeMaze::Save() const {
  return Value::Record{{"bee", Value::List{bee_.row, bee_.column}}, {"get_honey", has_honey_}};
}

void BeeMaze::Load(const Value& saved) {
  Reset();
  const Value::List& cell = saved["bee"].Items();
  if (cell.size() != 2 || !saved["get_honey"].IsFlag()) return;
  BeeMaze loaded;
  loaded.has_honey_ = saved["get_honey"].Flag();
  loaded.bee_ = {cell[0].Whole(1, size, 0), cell[1].Whole(1, size, 0)};
  const bool is_inside = loaded.bee_.row > 0 && loaded.bee_.column > 0;
  // Arrive never leaves her on the honey without it, so such a game can't have been played.
  const bool passed_honey = loaded.bee_ == honey && !loaded.has_honey_;
  if (is_inside && !passed_honey && !loaded.IsSolved()) *this = loaded;
}

}  // namespace wendlecott
