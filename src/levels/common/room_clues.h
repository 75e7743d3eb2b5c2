// A clue search in the picture of a room: the detective steps closer, and a strip asks for what lies there.
#pragma once

#include <string>
#include <vector>

#include "interface/task_list.h"
#include "levels/common/corner.h"

namespace wendlecott {

class RoomClues {
 public:
  // The room is there by now.
  RoomClues(Story& story, const ClueSearchRow& row, const std::string& room);

  // Whether there is anything to look for now.
  bool IsOpen() const { return story_.IsDue(begun_) && !story_.Done(win_); }
  // The player comes into the room, or the next scene begins: what was found is of no interest any more.
  void PutAway();
  // Begins the search, or goes on with it.
  void GoOn();

 private:
  std::string ObjectOf(const ClueRow& clue) const {
    return Join("spr_", room_, "_cluesearchmode_", clue.name);
  }
  static const std::string& TaskOf(const ClueRow& clue) { return clue.task.empty() ? clue.name : clue.task; }
  void AddClues();
  void AddClue(const ClueRow& clue);
  std::vector<SearchTask> Tasks() const;
  void StepCloser(double seconds) const;
  void ShowStrip();

  Story& story_;
  const ClueSearchRow& row_;
  const std::string room_;  // its short name
  const std::string begun_;
  const std::string win_;
  const Object picture_;
  const Object clues_;
};

}  // namespace wendlecott
