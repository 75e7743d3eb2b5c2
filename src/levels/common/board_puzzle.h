// What the boards share whose rules are a plain model: what is saved is the model, and after each move
// everything is drawn as it says.
#pragma once

#include <utility>

#include "levels/common/motions.h"
#include "levels/common/puzzle.h"

namespace wendlecott {

// The piece that a click has chosen, 0 for none. One more click lets it go, but for the second half of a
// double click, and unless the piece has moved meanwhile: that click chooses it for the next move.
class ChosenPiece {
 public:
  ChosenPiece(int piece = 0) : piece_(piece) {}
  operator int() const { return piece_; }
  void HasMoved() { has_moved_ = true; }
  bool IsLetGoBy(int clicked, const Pointer& pointer) const {
    return clicked == piece_ && !has_moved_ && !pointer.IsSecondClick();
  }

 private:
  int piece_;
  bool has_moved_ = false;
};

template <class Model>
class BoardPuzzle : public Puzzle {
 public:
  void Load(const Value& saved) override {
    board_.Load(saved);
    Draw();
  }
  Value Save() const override { return board_.Save(); }
  void Reset() override {
    board_.Reset();
    Draw();
    moved();
  }

  // Who has just solved it sees the whole board for a moment.
  void GiveWay(Callback end) override { HoldPlayer(story_, 0.6, std::move(end)); }

 protected:
  explicit BoardPuzzle(Story& story, Model board = {}) : story_(story), board_(std::move(board)) {}

  // Puts everything at its place at once.
  virtual void Draw() = 0;

  // The pieces are on their way. What a quick hand presses counts too, but not after the last move.
  void Wait(double seconds, Callback arrived) {
    const auto wait = board_.IsSolved() ? HoldPlayer : WaitForPieces;
    wait(story_, seconds, std::move(arrived));
  }

  // The board has changed, and the player sees it happen for so long.
  void EndMove(double seconds) {
    Wait(seconds, [this] { Arrive(); });
  }
  // The same for a move that the next one takes back: of a double click only the first half counts.
  void EndSwap(double seconds) {
    HoldPlayer(story_, seconds, [this] { Arrive(); });
  }
  void Arrive() {
    Draw();
    board_.IsSolved() ? solved() : moved();
  }

  const Model& Board() const { return board_; }
  Model& Board() { return board_; }

  Story& story_;

 private:
  Model board_;
};

}  // namespace wendlecott
