// The replays: searches and puzzles of the story once more, one at a time, from the menu's mystery room.
#pragma once

#include "levels/common/story.h"

namespace wendlecott {

class Replays : public Story {
 public:
  explicit Replays(Game& its_game) : Story(its_game, "levelscr") {}
  void Start(const std::string& parameter) override;

 private:
  void AddWidgets();
};

}  // namespace wendlecott
