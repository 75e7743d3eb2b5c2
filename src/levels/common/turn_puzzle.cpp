/*
 * Changes the board first, then has ShowTurn show it and ends the move with the seconds that
 * gives.
 */
#include "levels/common/turn_puzzle.h"

#include <algorithm>

namespace wendlecott {

void TurnPuzzle::Skip() {
  constexpr double skip_time = 0.6;  // the solved board is seen
  // A copy from before Solve, since only parts that stood wrong are turned; the longest turn sets
  // the wait.
  const TurnBoard before = Board();
  Board().Solve();
  double seconds = skip_time;
  for (int part = 1; part <= before.Count(); ++part) {
    if (!before.IsRight(part)) seconds = std::max(seconds, ShowTurn(part));
  }
  EndMove(seconds);
}

void TurnPuzzle::MakePressable(int part, Object thing, Cursor cursor) {
  story_.ShowCursorOver(thing, cursor);
  thing.On(Touch::Press, [this, part] {
    Board().Turn(part);
    const double seconds = ShowTurn(part);
    const auto [first, last] = Board().Range();
    // With just two positions a second click undoes the first, so the move ends as a swap.
    last - first == 1 ? EndSwap(seconds) : EndMove(seconds);
  });
}

}  // namespace wendlecott
