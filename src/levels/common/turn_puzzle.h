// What the boards on which parts turn share: a click turns one part on by one position. How that looks is
// each board's own.
#pragma once

#include "levels/common/board_puzzle.h"
#include "levels/common/turn_board.h"

namespace wendlecott {

class TurnPuzzle : public BoardPuzzle<TurnBoard> {
 public:
  void Skip() override;

 protected:
  using BoardPuzzle::BoardPuzzle;

  // For each part, when the board is built.
  void MakePressable(int part, Object thing, Cursor cursor = Cursor::Hand);

  // The part moves on to its position, which the board knows already. Gives the seconds for which the player
  // has to wait; then everything is drawn anew.
  virtual double ShowTurn(int part) = 0;
};

}  // namespace wendlecott
