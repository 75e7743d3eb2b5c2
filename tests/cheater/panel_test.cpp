// The developer panel and its keys, as they are used in a chapter.
#include <gtest/gtest.h>

#include "cheater/cheater.h"
#include "core/names.h"
#include "levels/chapters.h"

namespace wendlecott {
namespace {

class PanelTest : public testing::Test {
 protected:
  PanelTest() {
    platform_.profiles.Add("Ada");
    game_.SetFreshProfile();
    game_.AdoptProfile();
    game_.profile.more["see_tutorial"]["state"]["no"] = -1;  // no tips
    game_.Start("level1");
    platform_.Advance(2);
  }
  ~PanelTest() override { EXPECT_EQ(platform_.log.Mistakes(), std::vector<std::string>{}); }

  static Options DeveloperOptions() {
    Options options;
    options.developer = options.editor = true;
    options.seed = 1;
    return options;
  }
  Story& GetStory() { return StoryOf(game_); }
  Object Get(std::string_view name) { return platform_.scene[name]; }
  void Click(std::string_view object) {
    platform_.pointer.Click(Get(object).Place());
    platform_.Advance(0.1);
  }
  std::size_t DoneSteps() {
    const std::vector<Step>& steps = GetStory().progress.steps;
    return static_cast<std::size_t>(std::count_if(
        steps.begin(), steps.end(), [&](const Step& step) { return GetStory().Done(step.event); }));
  }

  Platform platform_{DeveloperOptions()};
  Game game_{platform_, MakeChapter};
  Cheater cheater_{game_};
};

TEST_F(PanelTest, OpensByAltF1AndRunsTheStoryByItsList) {
  EXPECT_FALSE(Get("cheater").Visible());
  platform_.pointer.PressKey({"F1"});
  EXPECT_FALSE(Get("cheater").Visible());
  platform_.pointer.PressKey({"F1", true});
  ASSERT_TRUE(Get("cheater").Visible());

  Click("spr_cheater_progress_back");
  ASSERT_TRUE(Get("cheater_progress_list").Visible());
  const std::size_t before = DoneSteps();
  Click("cheater_progress_20");
  EXPECT_GE(DoneSteps(), before + 20);
  EXPECT_FALSE(Get("cheater_progress_list").Visible());

  Click("spr_cheater_room_back");
  Click("cheater_room_2");
  platform_.Advance(1);
  EXPECT_EQ(GetStory().rooms.GetCurrentRoom(), GetStory().rooms.All()[1]->Name());
}

TEST_F(PanelTest, KeysInATextFieldAreNoHotKeys) {
  const std::size_t before = DoneSteps();
  platform_.pointer.PressKey({"F1", true});
  Click("spr_cheater_execute_back");
  ASSERT_TRUE(platform_.pointer.TextField());
  platform_.pointer.PressKey({"Q"});
  EXPECT_EQ(DoneSteps(), before);
  Click("spr_cheater_execute_back");
  ASSERT_FALSE(platform_.pointer.TextField());
  platform_.pointer.PressKey({"Q"});
  EXPECT_GT(DoneSteps(), before);
}

TEST_F(PanelTest, APlaceJumpedToBeginsProperly) {
  for (const std::string& event : {std::string("opn_"), std::string("")}) {
    for (const auto& room : GetStory().rooms.All()) {
      const std::string_view kind = GetObjectPrefix(room->Name()), name = GetObjectName(room->Name());
      if (kind != "ho" && kind != "mg") continue;
      const std::string mark = Join(event, name);
      if (!event.empty() && GetStory().progress.Table().events.contains(mark)) {
        GetStory().progress.SetEventDone(mark);
      }
      GetStory().rooms.GotoRoom(room->Name());
      platform_.Advance(1.5);
      EXPECT_TRUE(GetStory().Started(Join("win_", name))) << room->Name();
      EXPECT_FALSE(GetStory().Done(Join("win_", name))) << room->Name();
    }
  }
}

TEST_F(PanelTest, TheToolsComeWithEachChapterAndTheMenuHasNoLists) {
  platform_.pointer.PressKey({"F1", true});
  platform_.pointer.PressKey({"Home"});
  platform_.Advance(1);
  EXPECT_EQ(GetStory().name, "levelext");
  EXPECT_FALSE(Get("cheater").Visible());
  game_.LevelSwitch("menu", "game");
  platform_.Advance(1);
  platform_.pointer.PressKey({"F1", true});
  EXPECT_TRUE(Get("cheater").Visible());
  EXPECT_FALSE(platform_.scene.Find("cheater_progress_list"));
}

}  // namespace
}  // namespace wendlecott
