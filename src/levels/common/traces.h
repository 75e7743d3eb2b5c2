// A search for traces in the picture of a room: the detective steps closer, and a strip asks for what lies
// there.
#pragma once

#include <string>
#include <vector>

#include "levels/common/place_table.h"

namespace wendlecott {

class Traces {
 public:
  // The room's short name.
  Traces(Story& story, const ClueSearchRow& row, std::string room);

  // The steps of the search, in the order of the story.
  const std::string& Begun() const { return begun_; }
  const std::string& Win() const { return win_; }

  void Init();
  // The player comes into the room, or the next scene begins: what was found is of no interest any more.
  void PutAway();
  // Begins the search, or goes on with it.
  void GoOn();

 private:
  std::string ObjectOf(const ClueRow& clue) const {
    return Join("spr_", room_, "_cluesearchmode_", clue.name);
  }
  static const std::string& TaskOf(const ClueRow& clue) { return clue.task.empty() ? clue.name : clue.task; }
  void AddClue(const ClueRow& clue);
  std::vector<HoTask> Tasks() const;
  void StepCloser(double seconds) const;
  void ShowStrip();

  Story& story_;
  const ClueSearchRow& row_;
  const std::string room_;
  const std::string name_;  // of the search
  const std::string begun_;
  const std::string win_;
  Object picture_;
  Object clues_;
};

}  // namespace wendlecott
