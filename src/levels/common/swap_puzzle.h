// What the boards on which pieces change places share: a click chooses a piece, one more lets it go, and a
// click on another one swaps the two. How that looks is each board's own.
#pragma once

#include "levels/common/board_puzzle.h"
#include "levels/common/swap_board.h"

namespace wendlecott {

class SwapPuzzle : public BoardPuzzle<SwapBoard> {
 public:
  void Reset() override;
  void Skip() override;

 protected:
  using BoardPuzzle::BoardPuzzle;

  // For each piece, when the board is built.
  void MakePressable(int piece, Object thing);

  // Draw marks the chosen one too.
  int Chosen() const { return chosen_; }  // 0 for none
  // The piece was just chosen, or let go when Chosen() is 0.
  virtual void ShowChoice(int piece) = 0;
  // These show a change on its way; the board knows the new places already. They give the seconds for which
  // the player has to wait; then everything is drawn anew.
  virtual double ShowSwap(int chosen, int other) = 0;
  virtual double ShowSolution() = 0;  // the skip

 private:
  void Press(int piece);

  ChosenPiece chosen_;
};

}  // namespace wendlecott
