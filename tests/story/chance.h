// A player who presses, drags and presses keys at random and at odd times. After each fit the story must
// still go on.
#pragma once

#include <random>

#include "story/player.h"

namespace wendlecott {

class ChancePlayer {
 public:
  ChancePlayer(StoryPlayer& player, unsigned seed) : player_(player), random_(seed) {}

  void Act();
  // Puts down what he holds, closes what was opened, and comes back to the story, as a person would.
  void ComeToRest();

 private:
  int Whole(int below) { return static_cast<int>(random_() % static_cast<unsigned>(below)); }
  Vec AnyPlace();
  void Drag();
  bool PutAwaySomething();

  StoryPlayer& player_;
  std::mt19937 random_;
};

}  // namespace wendlecott
