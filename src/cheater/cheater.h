// The developer tools: a panel over the game, hot keys, a console, notes on the screen and a bot that plays.
// Only main.cpp makes them, and only in developer runs, before the game starts.
#pragma once

#include <memory>

#include "levels/common/story.h"

namespace wendlecott {

class Bot;

class Cheater {
 public:
  explicit Cheater(Game& game);
  ~Cheater();
  Cheater(const Cheater&) = delete;
  Cheater& operator=(const Cheater&) = delete;

 private:
  // What stands in the scene of a chapter, and goes before that does. The bot plays on through all of them.
  struct Tools;

  std::unique_ptr<Bot> bot_;
  std::unique_ptr<Tools> tools_;
  Subscription started_;
  Subscription ends_;
};

}  // namespace wendlecott
