// The small house with its interface and its rules, for tests of what the story tells.
#pragma once

#include "services/rules.h"

#include "core/play.h"
#include "interface/ui.h"

namespace wendlecott {

struct StoryHouse : House {
  using House::House;
  Ui ui{*this};
  GameRules rules{*this, ui};
};

class StoryTest : public testing::Test {
 protected:
  void SetUp() override { platform.Advance(1); }

  Object operator[](std::string_view name) { return platform.scene[name]; }
  void ClickOn(std::string_view object, double seconds = 1) { play.ClickOn(object, seconds); }
  void Click(Vec place, double seconds = 1) {
    platform.pointer.Click(place);
    platform.Advance(seconds);
  }

  Play<StoryHouse> play;
  Platform& platform = play.platform;
  StoryHouse& house = play.GetChapter();
  Ui& ui = house.ui;
  GameRules& rules = house.rules;
};

}  // namespace wendlecott
