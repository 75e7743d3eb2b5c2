// Notes on a picture of the game: the play field stands still, a click puts a mark with a note beside it, and
// the next toggle saves all that as a picture.
#pragma once

#include <map>
#include <optional>

#include "core/game.h"
#include "interface/text_field.h"

namespace wendlecott {

class Review {
 public:
  explicit Review(Game& game) : game_(game) {}

  void Toggle();
  bool IsOn() const { return field_.Exists(); }
  // Makes the mark that is dragged larger, or smaller, by one step.
  void Resize(int steps) const;

 private:
  // A finished one can be dragged, the mark and the note each by itself.
  struct Note {
    Object mark;
    Object back;
    Object link;
    Object text;
  };

  void Start();
  void Finish();
  void AddMark();
  void FitBack() const;
  void FinishNote();
  // The object follows the pointer by its middle, with what belongs to it.
  void MakeDraggable(int number, Object handle);
  void MoveToPointer(const Note& note, Object handle) const;

  Game& game_;
  Object field_;
  Object banner_;
  Object console_;  // which has given the keyboard away
  std::map<int, Note> notes_;
  int last_ = 0;                    // numbers are never used again
  std::optional<TextField> typed_;  // the last note, while it is typed
};

}  // namespace wendlecott
