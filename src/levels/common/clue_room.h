// A room that goes on with its story by itself whenever the player comes, and a clue search in it: a strip
// asks for traces, which lie in the picture of the room.
#pragma once

#include <string>
#include <vector>

#include "levels/common/story_room.h"

namespace wendlecott {

struct Clue {
  std::string name;  // its object is "spr_<room>_cluesearchmode_<name>"
  Vec at;
  std::string task = {};  // several clues can share one; its own name when left out
  double size = 64;
  double angle = 0;
};

struct ClueTable {
  std::string number;  // "1" of the events "see_start_cluesearchmode_1" and "win_cluesearchmode_1"
  std::vector<Clue> clues;
  double looks_around = 3.2;  // the detective, before it begins
  Then begun = {};            // not when the player only comes back to it
};

class ClueRoom : public StoryRoom {
 public:
  ClueRoom(Story& story, std::string name, const PlaceTable& table, const ClueTable& search);

  void Init() override;
  void Open() override;
  bool ClueSearchModeComplete() override;

 protected:
  // The next step of the room's story. Comes with the player, and after the search.
  virtual void GoOn() = 0;
  // Begins the search, or goes on with it.
  void LookForClues();
  // Takes the clues away and steps back from them.
  void PutCluesAway();
  // Music for an arrival, once in the game; the record of an event remembers it.
  void PlayMusicOnce(std::string_view event);

 private:
  std::string ObjectOf(const Clue& clue) const;
  void AddClue(const Clue& clue);
  void StepCloser(double seconds, Callback end = {}) const;
  void ShowStrip();

  const ClueTable& search_;
  std::string begun_;
  std::string name_;  // of the search
  Object room_;
  Object clues_;
};

}  // namespace wendlecott
