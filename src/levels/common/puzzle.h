// A puzzle on a board: the same one can lie in a close-up, in the panel of an item, or fill a mini-game of
// its own, in the story and in the replays. Its rules are a plain model without scene objects beside it.
#pragma once

#include <memory>
#include <string>

#include "levels/common/story.h"

namespace wendlecott {

class Puzzle {
 public:
  virtual ~Puzzle() = default;

  // Makes the board below an object, once.
  virtual void Build(Object parent) = 0;
  // Shows the saved state, or a fresh board where there is none or it can't be one. Called each time the
  // player comes, also after the win.
  virtual void Load(const Value& saved) = 0;
  // The player can see it and act now; not called any more after the win.
  virtual void Open() {}
  virtual Value Save() const = 0;
  virtual void Reset() = 0;
  // Plays to the solution, and reports the win.
  virtual void Skip() = 0;

  // To be called after each move, so that it is saved, and once when the board is solved.
  Callback moved = [] {};
  Callback solved = [] {};
};

// A solved board is seen for so long before it goes.
constexpr double board_seen_for = 2;

// For the rows of a table.
template <class Board>
std::unique_ptr<Puzzle> MakeBoard(Story& story) {
  return std::make_unique<Board>(story);
}

// Hosts a puzzle under its win event "win_<name>": its buttons and rules, its saved state under "state" of
// the event's record, its one win.
class PuzzleHost {
 public:
  PuzzleHost(Story& story, std::string name, std::unique_ptr<Puzzle> puzzle);

  void Build(Object parent);
  // The player is on the way to it, and sees its board.
  void Load();
  // He has arrived. Its buttons don't show before it is unlocked.
  void Enter();
  void Hide();
  void Reset() { puzzle_->Reset(); }
  void Skip() { puzzle_->Skip(); }

  const std::string& WinEvent() const { return win_; }
  // How long the solved board is seen before it counts. A game that is stopped meanwhile isn't won yet, so
  // that whoever loads it is never left with a board that has nothing more to do.
  double seen_for = 0;
  // What follows the win; the event is done and fired by then.
  Callback won = [] {};

 private:
  void Solved();
  void Win();
  // Whether it is a mini-game of its own, not a part of a room or an item.
  bool FillsTheScreen() const;

  Story& story_;
  std::string name_;
  std::string win_;
  std::unique_ptr<Puzzle> puzzle_;
};

}  // namespace wendlecott
