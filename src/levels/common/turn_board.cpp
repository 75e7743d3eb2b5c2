/*
 * Steps parts round their range and restores saved positions, but only as a complete set.
 */
#include "levels/common/turn_board.h"

#include <algorithm>
#include <utility>

namespace wendlecott {

TurnBoard::TurnBoard(Positions positions, std::vector<int> start, std::vector<int> solution)
    : positions_(positions), start_(std::move(start)), solution_(std::move(solution)), now_(start_) {}

// With positions 1 to 4, 3 becomes 4 and 4 becomes 1.
void TurnBoard::Turn(int part) {
  int& position = now_[static_cast<std::size_t>(part - 1)];
  position = position == positions_.last ? positions_.first : position + 1;
}

void TurnBoard::Load(const Value& saved) {
  Reset();
  // One below the range, so it can mark an unusable entry; a single one, or a wrong count, keeps
  // the start.
  const int none = positions_.first - 1;
  std::vector<int> read;
  for (const Value& position : saved.Items()) {
    read.push_back(position.Whole(positions_.first, positions_.last, none));
  }
  if (read.size() == now_.size() && std::count(read.begin(), read.end(), none) == 0) now_ = std::move(read);
}

}  // namespace wendlecott
