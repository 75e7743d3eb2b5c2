/*
 * Turns clicks into choices and swaps on the board. The board changes first, then the subclass
 * shows it, and the seconds it returns go to the end of the move.
 */
#include "levels/common/swap_puzzle.h"

#include <utility>

namespace wendlecott {

void SwapPuzzle::Reset() {
  chosen_ = 0;
  BoardPuzzle::Reset();
}

void SwapPuzzle::Skip() {
  // The choice is dropped before Draw, which would mark it.
  chosen_ = 0;
  Draw();
  Board().Solve();
  EndMove(ShowSolution());
}

void SwapPuzzle::MakePressable(int piece, Object thing) {
  if (Board().IsFixed(piece)) return;
  story_.ShowCursorOver(thing, Cursor::Hand);
  thing.On(Touch::Press, [this, piece] { Press(piece); });
}

void SwapPuzzle::Press(int piece) {
  if (chosen_ == 0 || chosen_ == piece) {
    chosen_ = chosen_.IsLetGoBy(piece, story_.platform.pointer) ? 0 : piece;
    return ShowChoice(piece);
  }
  const int chosen = std::exchange(chosen_, 0);
  Board().Swap(chosen, piece);
  EndSwap(ShowSwap(chosen, piece));
}

}  // namespace wendlecott
