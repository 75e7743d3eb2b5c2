// A player who knows nothing of the story: hints, lists and the skip button lead on.
#pragma once

#include <map>
#include <string>

#include "story/player.h"

namespace wendlecott {

// The puzzle is on the screen. It is solved by its moves, or else by the skip button.
void WinPuzzle(StoryPlayer& player, const std::string& name, bool solves);

class HintFollower {
 public:
  HintFollower(StoryPlayer& player, bool solves) : player_(player), solves_(solves) {}

  // Wins the search or the puzzle on the screen, or does what the next hint shows.
  void GoOn();
  int Hints() const { return hints_; }

 private:
  StoryPlayer& player_;
  const bool solves_;
  std::map<std::string, int> tries_;  // by the event that the hint leads to
  int hints_ = 0;
};

}  // namespace wendlecott
