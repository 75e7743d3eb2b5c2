/*
 * Moves buttons into the free cell of the wallet's board and checks saved boards. Push relies on
 * MoveOf, which looks for the 0 among the neighbours of the button's cell. On the start board the
 * free cell is 6, whose only neighbour is cell 1, so only button 2 can move.
 */
#include "levels/level1/items/button_board.h"

#include <algorithm>
#include <vector>

namespace wendlecott {

namespace {

// Three cells in a row, three above them, and the seventh below the middle.
const std::vector<int> beside[] = {{1, 3}, {0, 2, 4, 6}, {1, 5}, {0, 4}, {1, 3, 5}, {4, 2}, {1}};

}  // namespace

int ButtonBoard::CellOf(int button) const {
  return static_cast<int>(std::find(cells_.begin(), cells_.end(), button) - cells_.begin());
}

// The button has to be on the board: for an unknown number CellOf gives 7, and beside has no such
// row.
std::optional<ButtonBoard::Move> ButtonBoard::MoveOf(int button) const {
  const int from = CellOf(button);
  for (const int to : beside[from]) {
    if (At(to) == 0) return Move{from, to};
  }
  return {};
}

bool ButtonBoard::Push(int button) {
  const std::optional<Move> move = MoveOf(button);
  if (!move) return false;
  std::swap(cells_[static_cast<std::size_t>(move->from)], cells_[static_cast<std::size_t>(move->to)]);
  return true;
}

Value ButtonBoard::Save() const {
  return Value(Value::List(cells_.begin(), cells_.end()));
}

void ButtonBoard::Load(const Value& saved) {
  const Value::List& items = saved.Items();
  State state = {};
  // A list of the wrong length leaves the state all zeros. That is no permutation of the solved
  // board, and neither is one with a button twice, so both end as the start.
  for (std::size_t i = 0; i < state.size() && items.size() == state.size(); ++i) {
    state[i] = items[i].Whole(0, buttons, -1);
  }
  cells_ = std::is_permutation(state.begin(), state.end(), solved.begin()) ? state : start;
}

}  // namespace wendlecott
