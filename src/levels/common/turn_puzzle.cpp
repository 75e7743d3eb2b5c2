#include "levels/common/turn_puzzle.h"

#include <algorithm>
#include <utility>

#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr double look_time = 0.3;  // at the solution that the skip gives

}  // namespace

TurnPuzzle::TurnPuzzle(Story& story, TurnBoard board) : story_(story), board_(std::move(board)) {}

void TurnPuzzle::Load(const Value& saved) {
  board_.Load(saved);
  Draw();
}

void TurnPuzzle::Reset() {
  board_.Reset();
  Draw();
  moved();
}

void TurnPuzzle::Skip() {
  const TurnBoard before = board_;
  board_.Solve();
  double seconds = 0;
  for (int part = 1; part <= board_.Count(); ++part) {
    if (!before.IsRight(part)) seconds = std::max(seconds, ShowTurn(part));
  }
  HoldPlayer(story_, seconds + look_time, [this] {
    Draw();
    ShowWin();
  });
}

void TurnPuzzle::MakePressable(int part, Object thing, Cursor cursor) {
  story_.ShowCursorOver(thing, cursor);
  thing.On(Touch::Press, [this, part] { Press(part); });
}

void TurnPuzzle::Press(int part) {
  board_.Turn(part);
  HoldPlayer(story_, ShowTurn(part), [this] {
    Draw();
    if (board_.IsSolved()) return ShowWin();
    moved();
  });
}

}  // namespace wendlecott
