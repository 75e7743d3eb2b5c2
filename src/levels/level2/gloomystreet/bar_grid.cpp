/*
 * Keeps eight bars on the edges between the cells of a grid and tells when they part just the
 * neighbours that differ. Put tests a place before it is stored, for play and for Load alike: it
 * refuses what runs off the grid or onto another bar, and IsSolved builds on that. Save writes the
 * places in the order of the bars' numbers, and Load reads them back in that order.
 */
#include "levels/level2/gloomystreet/bar_grid.h"

#include <string_view>

namespace wendlecott {

namespace {

// Where neighbours differ, row by row: from the cell below, and from the one to the right.
constexpr std::string_view differs_below[] = {"x.x.", ".xx.", "xxx.", "...."};
constexpr std::string_view differs_right[] = {".xx.", "x.x.", ".xx.", "..x."};

bool Differs(BarGrid::Cell cell, bool upright) {
  return (upright ? differs_right : differs_below)[cell.row - 1][static_cast<std::size_t>(cell.column - 1)] ==
         'x';
}

// An upright bar grows upwards from its lowest cell: bar 5, four long, put at {4, 3} covers rows
// 4, 3, 2 and 1 of column 3.
BarGrid::Cell CellOf(BarGrid::Cell begin, bool upright, int step) {
  return upright ? BarGrid::Cell{begin.row - step, begin.column}
                 : BarGrid::Cell{begin.row, begin.column + step};
}

}  // namespace

const BarGrid::Places BarGrid::solution = {
    {Cell{3, 1}, Cell{2, 2}, Cell{1, 1}, Cell{1, 3}, Cell{4, 3}, Cell{2, 1}, Cell{1, 2}, Cell{3, 2}}};

int BarGrid::LengthOf(int bar) {
  constexpr std::array<int, bars> lengths = {3, 2, 1, 1, 4, 1, 1, 1};
  return lengths[static_cast<std::size_t>(bar - 1)];
}

bool BarGrid::IsUpright(int bar) {
  return bar >= 5;
}

// A lying and an upright bar may share a cell, as one is on its lower edge and the other on its
// right one.
int BarGrid::BarAt(Cell cell, bool upright) const {
  for (int bar = 1; bar <= bars; ++bar) {
    if (!PlaceOf(bar) || IsUpright(bar) != upright) continue;
    for (int step = 0; step < LengthOf(bar); ++step) {
      if (CellOf(*PlaceOf(bar), upright, step) == cell) return bar;
    }
  }
  return 0;
}

bool BarGrid::Put(int bar, Cell begin) {
  const bool upright = IsUpright(bar);
  for (int step = 0; step < LengthOf(bar); ++step) {
    const Cell cell = CellOf(begin, upright, step);
    // Beyond the last row and column there is no neighbour to part from.
    const int last_row = upright ? size : size - 1, last_column = upright ? size - 1 : size;
    // Bar 1, three long, may begin in column 1 or 2; from column 3 its last step would fall in
    // column 5.
    if (cell.row < 1 || cell.row > last_row || cell.column < 1 || cell.column > last_column) return false;
    const int other = BarAt(cell, upright);
    // The bar's own old place doesn't count, so it may shift by less than its length.
    if (other > 0 && other != bar) return false;
  }
  places_[static_cast<std::size_t>(bar - 1)] = begin;
  return true;
}

// The bars are as long together as there are neighbours to part.
bool BarGrid::IsSolved() const {
  // No two bars share an edge, so when their 14 steps lie on the 14 edges marked x, none is left
  // over.
  for (int bar = 1; bar <= bars; ++bar) {
    if (!PlaceOf(bar)) return false;
    for (int step = 0; step < LengthOf(bar); ++step) {
      if (!Differs(CellOf(*PlaceOf(bar), IsUpright(bar), step), IsUpright(bar))) return false;
    }
  }
  return true;
}

Value BarGrid::Save() const {
  Value::List list;
  for (const std::optional<Cell>& place : places_) {
    list.push_back(place ? Value::List{place->row, place->column} : Value::List());
  }
  return list;
}

void BarGrid::Load(const Value& saved) {
  Reset();
  const Value::List& list = saved.Items();
  // Filled apart from this grid, which stays empty if a bar is refused halfway. A list of another
  // length skips the loop and gives an empty grid too.
  BarGrid grid;
  for (int bar = 1; bar <= bars && list.size() == bars; ++bar) {
    const Value::List& cell = list[static_cast<std::size_t>(bar - 1)].Items();
    if (cell.empty()) continue;
    if (cell.size() != 2 || !grid.Put(bar, {cell[0].Whole(1, size, 0), cell[1].Whole(1, size, 0)})) return;
  }
  *this = grid;
}

}  // namespace wendlecott
