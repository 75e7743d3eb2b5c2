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

  // The solved board has been seen for a while: it goes, or what it has kept shut opens.
  virtual void GiveWay(Callback end) { end(); }
  // What the story tells before the win counts. A replay tells nothing.
  virtual void TellEnd(Callback end) { end(); }

  // To be called after each move, so that it is saved, and as soon as the board is seen to be solved.
  Callback moved = [] {};
  Callback solved = [] {};
};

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
  // Its board is about to go, and what lies behind it is seen.
  Callback gives_way = [] {};
  // What follows the win; the event is done and fired by then.
  Callback won = [] {};

 private:
  // The win counts only when the board has given way. A game that is stopped before begins with the last move
  // or with the solved board, so nobody is ever left with one that has nothing more to do.
  void Solved();
  void SetSolved(bool is_solved);
  void Win();
  // Whether it is a mini-game of its own, not a part of a room or an item.
  bool FillsTheScreen() const;

  Story& story_;
  std::string name_;
  std::string win_;
  std::unique_ptr<Puzzle> puzzle_;
  bool is_solved_ = false;  // and still seen
};

}  // namespace wendlecott
