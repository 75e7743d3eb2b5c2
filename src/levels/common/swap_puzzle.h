// What the boards on which pieces change places share: a click chooses a piece, one more lets it go, and a
// click on another one swaps the two. How that looks is each board's own.
#pragma once

#include "levels/common/puzzle.h"
#include "levels/common/swap_board.h"

namespace wendlecott {

class SwapPuzzle : public Puzzle {
 public:
  void Load(const Value& saved) override;
  Value Save() const override { return board_.Save(); }
  void Reset() override;
  void Skip() override;

 protected:
  SwapPuzzle(Story& story, SwapBoard board);

  // For each piece, when the board is built.
  void MakePressable(int piece, Object thing);

  // Puts every piece on its place at once, and marks the chosen one.
  virtual void Draw() = 0;
  // The piece was just chosen, or let go when Chosen() is 0.
  virtual void ShowChoice(int piece) = 0;
  // These show a change on its way; the board knows the new places already. They give the seconds for which
  // the player has to wait; then everything is drawn anew.
  virtual double ShowSwap(int chosen, int other) = 0;
  virtual double ShowSolution() = 0;  // the skip
  // Ends with solved(). The solved board is kept only if moved() is called before.
  virtual void ShowWin() = 0;

  Story& GetStory() const { return story_; }
  const SwapBoard& Board() const { return board_; }
  int Chosen() const { return chosen_; }  // 0 for none

 private:
  void Press(int piece);

  Story& story_;
  SwapBoard board_;
  int chosen_ = 0;
};

}  // namespace wendlecott
