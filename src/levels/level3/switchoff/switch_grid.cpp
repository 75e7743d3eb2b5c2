/*
 * Turns lines of signs by one place, tells when the panel is sorted, and passes it to and from a
 * saved value. Row and column turns share one rotation and only move signs about, so eight of each
 * sign remain. Load counts the signs of a saved panel before it takes them over, because the test
 * for a solved panel rests on that number.
 */
#include "levels/level3/switchoff/switch_grid.h"

#include <algorithm>

namespace wendlecott {

namespace {

// Every sign moves on by one place, and the one at the end comes in again at the other.
template <typename Line>
void Turn(Line& line, bool forward) {
  std::rotate(line.begin(), forward ? line.end() - 1 : line.begin() + 1, line.end());
}

}  // namespace

void SwitchGrid::TurnRow(int row, bool to_right) {
  Turn(signs_[row - 1], to_right);
}

void SwitchGrid::TurnColumn(int column) {
  std::array<int, rows> line;
  for (int row = 1; row <= rows; ++row) line[row - 1] = SignAt(row, column);
  Turn(line, GoesDown(column));
  for (int row = 1; row <= rows; ++row) signs_[row - 1][column - 1] = line[row - 1];
}

bool SwitchGrid::IsRowRight(int row) const {
  return std::ranges::count(signs_[row - 1], row) == columns;
}

bool SwitchGrid::IsSolved() const {
  // Three rows are enough: with eight of each sign, only skulls are left for the last row.
  return IsRowRight(1) && IsRowRight(2) && IsRowRight(3);
}

void SwitchGrid::Solve() {
  for (int row = 1; row <= rows; ++row) signs_[row - 1].fill(row);
}

Value SwitchGrid::Save() const {
  Value::List saved;
  for (const auto& row : signs_) saved.push_back(Value::List(row.begin(), row.end()));
  return saved;
}

void SwitchGrid::Load(const Value& saved) {
  Reset();
  const Value::List& lines = saved.Items();
  if (lines.size() != rows) return;
  SwitchGrid grid;
  // One slot more than there are signs, so that a sign of 0 can be counted too; has_all skips that
  // slot.
  std::array<int, rows + 1> counts = {};
  for (int row = 1; row <= rows; ++row) {
    const Value::List& line = lines[row - 1].Items();
    if (line.size() != columns) return;
    for (int column = 1; column <= columns; ++column) {
      const int sign = line[column - 1].Whole(1, rows, 0);
      grid.signs_[row - 1][column - 1] = sign;
      ++counts[sign];
    }
  }
  const bool has_all =
      std::all_of(counts.begin() + 1, counts.end(), [](int count) { return count == columns; });
  if (has_all) *this = grid;
}

}  // namespace wendlecott
