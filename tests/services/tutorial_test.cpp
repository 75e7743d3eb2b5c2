// The pages of the tutorial, asked for by the story and answered by clicks.
#include "services/story.h"

namespace wendlecott {
namespace {

class Tutorial : public StoryTest {
 protected:
  Tutorial() {
    ui.Add({{&ui.hud.diary_button}, {&ui.effects}, {&ui.tutorial}, {&ui.hud.diary}});
    for (const char* target : {"obj_park_clk_frightenedguy_pers", "gzz_park_motorbike", "gzz_park_gates"}) {
      platform.scene["rm_hall"].Add({.name = target, .at = {800, 500}});
    }
  }
  void Ask(int page) {
    rules.tutorial.TutorialShow("tutorial_page_" + std::to_string(page));
    platform.Advance(1);
  }
  void Answer(std::string_view button, double seconds = 1.5) {
    ClickOn(Join("obj_int_tutorial_buttons_", button), seconds);
  }
  // The number of the page that is up.
  int Page() {
    for (int page = 1; page <= 18; ++page) {
      const std::string text = platform.strings.Get("str_tutorial_page_" + std::to_string(page));
      if (ui.tutorial.IsActive() && (*this)["txt_int_tutorial"].Text() == text) return page;
    }
    return 0;
  }
};

TEST_F(Tutorial, LeadsFromPageToPageAndShowsEachOnce) {
  Ask(1);
  EXPECT_EQ(Page(), 1);
  Click({30, 30});
  EXPECT_EQ(Page(), 1) << "the question must be answered";
  Answer("left");
  EXPECT_EQ(Page(), 13);
  Click({30, 30});
  EXPECT_EQ(Page(), 0);
  Ask(13);
  EXPECT_EQ(Page(), 0);
}

TEST_F(Tutorial, ShowsOnlyThePagesThatThePlayerWants) {
  Ask(1);
  Answer("mid");
  Ask(4);
  EXPECT_EQ(Page(), 0);
  Ask(15);
  EXPECT_EQ(Page(), 15);
  EXPECT_FALSE((*this)["obj_int_tutorial_buttons_mid"].Visible());
  Answer("right");
  Ask(2);
  EXPECT_EQ(Page(), 0);
}

TEST_F(Tutorial, IsOverOnceItWasAskedForInAModeWithoutIt) {
  house.profile().gamemode = GameMode::Advanced;
  Ask(1);
  house.profile().gamemode = GameMode::Casual;
  Ask(4);
  EXPECT_EQ(Page(), 0);
  ProgressReset(house.profile(), ProgressType::Std, false);
  Ask(4);
  EXPECT_EQ(Page(), 4);
}

TEST_F(Tutorial, WaitsUntilTheDiaryIsReadAfterItWasPointedOut) {
  Ask(15);
  Answer("left", 0.35);
  ClickOn("obj_int_button_diary", 2);
  EXPECT_EQ(Page(), 0);
  ClickOn("spr_int_diary_close", 2);
  EXPECT_EQ(Page(), 2);
}

}  // namespace
}  // namespace wendlecott
