#include "levels/common/swap_puzzle.h"

#include <utility>

#include "levels/common/motions.h"

namespace wendlecott {

SwapPuzzle::SwapPuzzle(Story& story, SwapBoard board) : story_(story), board_(std::move(board)) {}

void SwapPuzzle::Load(const Value& saved) {
  board_.Load(saved);
  Draw();
}

void SwapPuzzle::Reset() {
  board_.Reset();
  chosen_ = 0;
  Draw();
  moved();
}

void SwapPuzzle::Skip() {
  chosen_ = 0;
  Draw();
  board_.Solve();
  HoldPlayer(story_, ShowSolution(), [this] {
    Draw();
    ShowWin();
  });
}

void SwapPuzzle::MakePressable(int piece, Object thing) {
  if (board_.IsFixed(piece)) return;
  story_.ShowCursorOver(thing, Cursor::Hand);
  thing.On(Touch::Press, [this, piece] { Press(piece); });
}

void SwapPuzzle::Press(int piece) {
  if (chosen_ == 0 || chosen_ == piece) {
    chosen_ = chosen_ == 0 ? piece : 0;
    return ShowChoice(piece);
  }
  const int chosen = std::exchange(chosen_, 0);
  board_.Swap(chosen, piece);
  HoldPlayer(story_, ShowSwap(chosen, piece), [this] {
    Draw();
    if (board_.IsSolved()) return ShowWin();
    moved();
  });
}

}  // namespace wendlecott
