/*
 * Lets the player drag bars onto the lines between the cells, with grid_ deciding where a bar may
 * lie. PickUp takes the bar out of the grid, Drop finds the cell under its first end and tries to
 * put it there, and SlideHome moves the picture to wherever the grid now has it. The scene thus
 * follows the grid, and a refused bar needs no path of its own.
 */
#include "levels/level2/gloomystreet/phonebooth_board.h"

#include <numbers>
#include <string>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/board_motions.h"
#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr Vec board_size = {500, 270};
constexpr double cell = 55;
constexpr Vec first_cell = {-207.5, -82.5};
constexpr Vec homes[] = {{104, -88}, {76, -56}, {48, -24}, {118, -24},
                         {218, 0},   {48, 56},  {98, 56},  {148, 56}};

constexpr double bar_height = 14;
constexpr double grip = 30;  // a bar is thin, and yet easy to take
constexpr double point = 2;  // what tells the cell under a bar: it never meets two for long
constexpr double bar_depth = 2;
constexpr double held_depth = 3;

constexpr double slide_time = 0.15;
constexpr double skip_time = 0.4;
constexpr double open_time = 1;

// From the middle of a bar's first cell to its own middle.
Vec FromFirstCell(int bar) {
  // Bar 1, three long, has its middle 2 * 55 / 2 = 55 to the right and 27.5 down, on the cells'
  // lower edge. Bar 5, four long and upright, has it 27.5 to the right and 82.5 up.
  const double along = (BarGrid::LengthOf(bar) - 1) * cell / 2;
  return BarGrid::IsUpright(bar) ? Vec{cell / 2, -along} : Vec{along, cell / 2};
}

Vec MiddleOf(BarGrid::Cell at) {
  // Cell {2, 3} lies at -207.5 + 110 = -97.5 and -82.5 + 55 = -27.5.
  return first_cell + Vec{(at.column - 1) * cell, (at.row - 1) * cell};
}

}  // namespace

void PhoneBoothBoard::Build(Object parent) {
  board_ = parent;
  AddPicture(board_, "bar_board", {}, board_size);
  for (int row = 1; row <= BarGrid::size; ++row) {
    for (int column = 1; column <= BarGrid::size; ++column) {
      cells_[static_cast<std::size_t>(row - 1)][static_cast<std::size_t>(column - 1)] =
          board_.Add({.name = Join("obj_phonebooth_c_", std::to_string(row), "_", std::to_string(column)),
                      .at = MiddleOf({row, column}),
                      .input = false,
                      .area = Rect::Centred({cell, cell})});
    }
  }
  for (int bar = 1; bar <= BarGrid::bars; ++bar) bars_[static_cast<std::size_t>(bar - 1)] = BuildBar(bar);
}

Object PhoneBoothBoard::BuildBar(int number) {
  const int length = BarGrid::LengthOf(number);
  const bool upright = BarGrid::IsUpright(number);
  const Vec size = {length * cell - 4, bar_height};
  // The picture is drawn lying and turned for an upright bar, but the area isn't turned with it,
  // so its sides are swapped here: bar 5 gets 30 by 216.
  const Vec area = upright ? Vec{grip, size.x} : Vec{size.x, grip};
  const Object bar = board_.Add({.name = Join("obj_phonebooth_lines_", std::to_string(number)),
                                 .depth = bar_depth,
                                 .area = Rect::Centred(area),
                                 .draggable = true});
  bar.Add({.kind = Kind::Picture,
           .size = size,
           .angle = upright ? std::numbers::pi / 2 : 0,
           .input = false,
           .picture = Join("bar_", std::to_string(length))});
  // The offset backwards puts this point in the middle of the bar's first cell, so a bar dropped
  // up to half a cell off still finds its place.
  bar.Add({.name = Join(bar.Name(), "_stick"),
           .at = Vec{} - FromFirstCell(number),
           .input = false,
           .area = Rect::Centred({point, point})});
  story_.ShowCursorOver(bar, Cursor::Hand);
  bar.On(Touch::DragStart, [this, number] { PickUp(number); });
  bar.On(Touch::Drop, [this, number] { Drop(number); });
  return bar;
}

Vec PhoneBoothBoard::PlaceOf(int bar) const {
  const std::optional<BarGrid::Cell> place = grid_.PlaceOf(bar);
  return place ? MiddleOf(*place) + FromFirstCell(bar) : homes[bar - 1];
}

// Slides are stopped first, as they would carry the bars away from the places set here.
void PhoneBoothBoard::Draw() {
  for (int bar = 1; bar <= BarGrid::bars; ++bar) Bar(bar).Stop(Property::Position).SetPosition(PlaceOf(bar));
}

void PhoneBoothBoard::SlideHome(int bar, double seconds) const {
  const Vec to = PlaceOf(bar);
  Bar(bar).Animate(Property::Position, {{seconds, slowing_down, to.x, to.y}});
}

void PhoneBoothBoard::PickUp(int bar) {
  Bar(bar).Stop(Property::Position).SetDepth(held_depth);
  story_.PlaySound("wood");
  // Out of the grid, the bar no longer blocks others, and PlaceOf gives its home beside the grid.
  // After a drop that doesn't fit it goes there, not back to where it lay.
  grid_.Take(bar);
  moved();
}

void PhoneBoothBoard::Drop(int bar) {
  const std::optional<BarGrid::Cell> target = CellUnder(bar);
  const bool fits = target && grid_.Put(bar, *target);
  story_.PlaySound("wood");
  // The slide's goal is in the board's coordinates, so the bar's present place is put into them
  // before it starts.
  Bar(bar).SetDepth(bar_depth).SetPosition(Bar(bar).PositionIn(board_));
  SlideHome(bar, slide_time);
  // Nothing more to report: PickUp has already called moved for the bar's leaving the grid.
  if (!fits) return;
  grid_.IsSolved() ? HoldPlayer(story_, slide_time, solved) : moved();
}

std::optional<BarGrid::Cell> PhoneBoothBoard::CellUnder(int bar) const {
  const Object stick = story_.scene[Join(Bar(bar).Name(), "_stick")];
  std::optional<BarGrid::Cell> found;
  for (int row = 1; row <= BarGrid::size; ++row) {
    for (int column = 1; column <= BarGrid::size; ++column) {
      const Object object = cells_[static_cast<std::size_t>(row - 1)][static_cast<std::size_t>(column - 1)];
      // On the line between two cells the later one wins, the right or the lower. Beside the grid
      // nothing is hit, and the bar goes home.
      if (stick.Hits(object)) found = BarGrid::Cell{row, column};
    }
  }
  return found;
}

void PhoneBoothBoard::Skip() {
  // Solved first, because SlideHome asks the grid where to go.
  grid_.Solve();
  for (int bar = 1; bar <= BarGrid::bars; ++bar) SlideHome(bar, skip_time);
  HoldPlayer(story_, skip_time, solved);
}

void PhoneBoothBoard::GiveWay(Callback end) {
  OpenBoard(story_, board_, open_time, "metal_slide", std::move(end));
}

}  // namespace wendlecott
