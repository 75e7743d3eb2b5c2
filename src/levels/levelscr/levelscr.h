// The replays: searches and puzzles of the story once more, one at a time, from the menu's mystery room.
#pragma once

#include <string_view>
#include <vector>

#include "levels/common/story.h"

namespace wendlecott {

// The rooms of all searches, "ho", or puzzles, "mg", without the "_scr" that they end in here.
std::vector<std::string_view> ReplaysOf(std::string_view kind);

class Replays : public Story {
 public:
  explicit Replays(Game& its_game) : Story(its_game, "levelscr") {}
  void Start(const std::string& parameter) override;
};

}  // namespace wendlecott
