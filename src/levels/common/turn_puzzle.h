// What the boards on which parts turn share: a click turns one part on by one position. How that looks is
// each board's own.
#pragma once

#include "levels/common/puzzle.h"
#include "levels/common/turn_board.h"

namespace wendlecott {

class TurnPuzzle : public Puzzle {
 public:
  void Load(const Value& saved) override;
  Value Save() const override { return board_.Save(); }
  void Reset() override;
  void Skip() override;

 protected:
  TurnPuzzle(Story& story, TurnBoard board);

  // For each part, when the board is built.
  void MakePressable(int part, Object thing, Cursor cursor = Cursor::Hand);

  // Puts every part into its position at once.
  virtual void Draw() = 0;
  // The part moves on to its position, which the board knows already. Gives the seconds for which the player
  // has to wait; then everything is drawn anew.
  virtual double ShowTurn(int part) = 0;
  // Ends with solved(). The solved board is kept only if moved() is called before.
  virtual void ShowWin() = 0;

  Story& GetStory() const { return story_; }
  const TurnBoard& Board() const { return board_; }

 private:
  void Press(int part);

  Story& story_;
  TurnBoard board_;
};

}  // namespace wendlecott
