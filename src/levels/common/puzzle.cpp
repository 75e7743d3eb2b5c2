/*
 * Leads one puzzle from the first look to its one win. Load shows the saved board, Enter opens it
 * when it may be played, and the board reports back through moved and solved. After solved the
 * steps follow each other by callback: the board gives way, the end is told, and only then Win
 * saves, finishes the event and calls won.
 */
#include "levels/common/puzzle.h"

#include <utility>

#include "core/names.h"
#include "interface/ui.h"
#include "levels/common/motions.h"
#include "services/rules.h"

namespace wendlecott {

PuzzleHost::PuzzleHost(Story& story, std::string name, std::unique_ptr<Puzzle> puzzle)
    : story_(story), name_(std::move(name)), win_(Join("win_", name_)), puzzle_(std::move(puzzle)) {
  puzzle_->moved = [this] {
    story_.progress.StateOf(win_)["state"] = puzzle_->Save();
    story_.game.SaveSoon();
  };
  puzzle_->solved = [this] { Solved(); };
}

void PuzzleHost::Build(Object parent) {
  puzzle_->Build(parent);
}

void PuzzleHost::Load() {
  Value& board = story_.progress.StateOf(win_)["state"];
  // A board left after it was solved but before Win has is_solved_ still set, and Enter would
  // refuse it.
  SetSolved(false);
  if (!story_.Started(win_)) board = {};  // a replay that was won once begins anew
  puzzle_->Load(board);
}

void PuzzleHost::Enter() {
  // Who has come to a mini-game plays it, however he got there.
  if (is_solved_ || story_.Done(win_) || !(FillsTheScreen() || story_.IsDue(win_))) return;
  story_.rules.puzzles.Enter(FillsTheScreen() ? "" : name_);
  puzzle_->Open();
}

void PuzzleHost::Hide() {
  story_.rules.puzzles.Leave(name_);
}

bool PuzzleHost::FillsTheScreen() const {
  return story_.rooms.Current() == Join("mg_", name_);
}

void PuzzleHost::Solved() {
  if (is_solved_ || story_.Done(win_)) return;
  SetSolved(true);
  story_.rules.puzzles.Leave(name_);
  // What lies behind has to be there before the board starts to go.
  gives_way();
  puzzle_->GiveWay([this] {
    story_.TellEnd([this](Callback end) { puzzle_->TellEnd(std::move(end)); }, [this] { Win(); });
  });
}

void PuzzleHost::SetSolved(bool is_solved) {
  is_solved_ = is_solved;
  story_.ui.hud.inventory.KeepAway("solved", is_solved);  // the whole board is seen
}

void PuzzleHost::Win() {
  SetSolved(false);
  story_.progress.StateOf(win_)["state"] = puzzle_->Save();
  story_.rules.achievements.PuzzleWon(FillsTheScreen() ? "" : name_);
  story_.Finish(win_);
  won();
}

}  // namespace wendlecott
