// Chapter 1: from the park to the death trap.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "levels/common/story_chapter.h"
#include "levels/common/story_room.h"

namespace wendlecott {

std::vector<Step> Level1Steps();

class Level1 : public StoryChapter {
 public:
  explicit Level1(Game& its_game) : StoryChapter(its_game, "level1") {}
  void Start(const std::string& parameter) override;
};

std::unique_ptr<Room> MakePark(Story& story);

}  // namespace wendlecott
