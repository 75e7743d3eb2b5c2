/*
 * Keeps a grid of colour numbers and deals, links, takes and restores chips on it. Deal throws
 * whole boards until one passes both checks. HasChain asks Choose, so a board counts as playable
 * exactly when Choose finds a chain on it. Take clears the cells of a chain and fills the gaps
 * without checking the chain; Link is what keeps a chain valid while it grows.
 */
#include "levels/level2/fight/chip_board.h"

#include <algorithm>
#include <cstdlib>

namespace wendlecott {

namespace {

using Cell = ChipBoard::Cell;

bool Contains(const std::vector<Cell>& cells, Cell cell) {
  return std::ranges::find(cells, cell) != cells.end();
}

std::vector<Cell> Around(Cell cell) {
  // Slanting ways come before straight ones. Extend follows this order, so Choose links a chip at
  // a corner first.
  constexpr Cell ways[] = {{1, 1}, {-1, 1}, {1, -1}, {-1, -1}, {0, 1}, {1, 0}, {0, -1}, {-1, 0}};
  std::vector<Cell> around;
  for (const Cell way : ways) {
    const Cell next = {cell.row + way.row, cell.column + way.column};
    const bool is_on_board =
        next.row >= 0 && next.row < ChipBoard::rows && next.column >= 0 && next.column < ChipBoard::columns;
    if (is_on_board) around.push_back(next);
  }
  return around;
}

}  // namespace

void ChipBoard::Deal(Random& random) {
  do {
    for (auto& row : chips_) {
      for (int& chip : row) chip = random.Whole(1, colours);
    }
  } while (HasStraightLine() || !HasChain());
}

bool ChipBoard::HasStraightLine() const {
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      const int colour = chips_[row][column];
      // The bounds are checked first, so nothing is read beyond the edge. Slanting lines don't
      // count.
      const bool lies =
          column + 2 < columns && chips_[row][column + 1] == colour && chips_[row][column + 2] == colour;
      const bool stands =
          row + 2 < rows && chips_[row + 1][column] == colour && chips_[row + 2][column] == colour;
      if (lies || stands) return true;
    }
  }
  return false;
}

// All chips of one colour that hang together.
int ChipBoard::GroupSize(Cell start) const {
  std::vector<Cell> group = {start};
  // The list is both the result and the queue. It grows inside the loop, so it is walked by index:
  // push_back may move the cells and would break an iterator.
  for (std::size_t next = 0; next < group.size(); ++next) {
    for (const Cell cell : Around(group[next])) {
      if (ColourAt(cell) == ColourAt(start) && !Contains(group, cell)) group.push_back(cell);
    }
  }
  return static_cast<int>(group.size());
}

bool ChipBoard::HasChain() const {
  return !Choose().chain.empty();
}

bool ChipBoard::Link(Chain& chain, Cell cell) const {
  const Cell end = chain.back();
  const bool touches = std::abs(cell.row - end.row) <= 1 && std::abs(cell.column - end.column) <= 1;
  // A cell touches itself by this measure, so Contains has to refuse the end of the chain too. A
  // refused chip leaves the chain as it was.
  if (!touches || ColourAt(cell) != ColourAt(end) || Contains(chain, cell)) return false;
  chain.push_back(cell);
  return true;
}

ChipBoard::Grid ChipBoard::Take(const Chain& chain, Random& random) {
  Grid fallen = {};
  for (int column = 0; column < columns; ++column) {
    int gone = 0;
    // From the bottom up, so a chip only lands where the old one has been dealt with. With rows 3
    // and 4 taken, row 2 lands in row 4 and row 0 in row 2, rows 0 and 1 get new chips, and all
    // five count 2.
    for (int row = rows - 1; row >= 0; --row) {
      if (Contains(chain, {row, column})) {
        ++gone;
      } else {
        chips_[row + gone][column] = chips_[row][column];
        fallen[row + gone][column] = gone;
      }
    }
    for (int row = 0; row < gone; ++row) {
      chips_[row][column] = random.Whole(1, colours);
      fallen[row][column] = gone;
    }
  }
  return fallen;
}

void ChipBoard::Extend(Choice& choice, Cell from) const {
  for (const Cell cell : Around(from)) {
    if (ColourAt(cell) != ColourAt(from)) continue;
    choice.considered.push_back(cell);
    Link(choice.chain, cell);
  }
}

ChipBoard::Choice ChipBoard::Choose() const {
  // Each row may offer another chip to begin with, in another column than the last one; the lowest row wins.
  Cell start = {-1, -1};
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      if (column == start.column || GroupSize({row, column}) < shortest_chain) continue;
      start = {row, column};
      break;
    }
  }
  if (start.row < 0) return {};
  Choice choice = {{start}, {start}};
  Extend(choice, start);
  Extend(choice, choice.chain.back());
  if (choice.chain.size() < shortest_chain) {
    // A dead end: the chain goes on from its other side.
    std::ranges::reverse(choice.chain);
    // If the second chip led nowhere, another chip of the group must touch start, so the chain
    // reaches three here.
    Extend(choice, start);
  }
  return choice;
}

Value ChipBoard::Save() const {
  Value::List saved;
  for (const auto& row : chips_) saved.push_back(Value::List(row.begin(), row.end()));
  return saved;
}

std::optional<ChipBoard> ChipBoard::Load(const Value& saved) {
  ChipBoard board;
  if (saved.Items().size() != rows) return std::nullopt;
  for (int row = 0; row < rows; ++row) {
    const Value::List& chips = saved.Items()[row].Items();
    if (chips.size() != columns) return std::nullopt;
    for (int column = 0; column < columns; ++column) {
      board.chips_[row][column] = chips[column].Whole(1, colours, 0);
      if (board.chips_[row][column] == 0) return std::nullopt;
    }
  }
  return board;
}

}  // namespace wendlecott
