// The small searches, above all those of the castle.
#include "levels/visit.h"

namespace wendlecott {
namespace {

// Plays the searches through a Visit, by clicks on the things to find, and reads the outcome from
// what the player sees or from the story's own counts. The first two tests compare a task panel
// before and after a reload, so that finds are known to be saved. The others deal with tools that
// aren't finds, with the end of a search in a close-up, and with a popup that comes up during one.
TEST(CastleSearchesTest, TheLockerTellsHowManyStarsAreLeft) {
  Visit visit("level3", "rm_lab", "win_medicallocker");
  // Looks for the digit alone, so the wording around it may change. A line that isn't live counts
  // as not asking.
  const auto asks_for = [&](const char* number) {
    const Object line = visit.Get("obj_medicallocker_taskpanel").Children().front();
    return line.IsLive() && line.Text().find(number) != std::string::npos;
  };
  visit.OpenCloseUp("zz_medicallocker");
  EXPECT_TRUE(asks_for("6"));
  visit.Click("spr_medicallocker_star1");
  EXPECT_TRUE(asks_for("5"));
  visit.Reload();
  visit.OpenCloseUp("zz_medicallocker");
  EXPECT_TRUE(asks_for("5"));
}

TEST(CastleSearchesTest, WhatWasFoundIsPaleBesideItsName) {
  Visit visit("levelext", "rm_park_ext", "win_stroller");
  // The event is set directly in the progress, and the reload then starts the room with it already
  // done.
  visit.GetStory().progress.SetDone("see_intro_ext");
  visit.Reload();
  // Gives one sign for each picture of the sheet, x for a pale one: after the second and the fifth
  // are found it reads -x--x-. A sheet that isn't live gives a word of its own, so it can't pass
  // for one without finds.
  const auto seen = [&] {
    const Object sheet = visit.Get("obj_stroller_taskpanel");
    std::string pale;
    for (const Object& picture : sheet.Children()) pale += picture.Alpha() < 1 ? 'x' : '-';
    return sheet.IsLive() ? pale : "nothing";
  };
  visit.OpenCloseUp("zz_stroller");
  EXPECT_EQ(seen(), "------");
  visit.Click("spr_stroller_ho_task_2");
  visit.Click("spr_stroller_ho_task_5");
  EXPECT_EQ(seen(), "-x--x-");
  visit.Reload();
  visit.OpenCloseUp("zz_stroller");
  EXPECT_EQ(seen(), "-x--x-");
}

TEST(CastleSearchesTest, AToolThatIsPutBackOrJoinedFindsNothing) {
  Visit visit("level3", "ho_luggageroom", "win_luggageroom");
  const auto found = [&] { return visit.GetStory().rules.searches.FoundCount("luggageroom"); };
  visit.Click("spr_luggageroom_scissors");  // they lie over the knife
  // The second click puts the scissors back, and neither click may count as a find.
  visit.Click("spr_luggageroom_scissors");
  EXPECT_EQ(found(), 0);
  visit.Click("spr_luggageroom_amulet1");
  visit.Click("spr_luggageroom_amulet2");
  // Joining the two halves isn't a find yet. Only the next click, on the joined amulet, raises the
  // count, and by one rather than two.
  EXPECT_EQ(found(), 0);
  visit.Click("spr_luggageroom_amulet2");
  EXPECT_EQ(found(), 1);
}

TEST(CastleSearchesTest, TheGlassCaseIsLeftWithTheEye) {
  Visit visit("level3", "rm_gloomyhall", "win_figurine");
  visit.OpenCloseUp("zz_figurine");
  for (const char* thing : {"1", "2", "3", "4", "5", "6"}) visit.Click(Join("spr_figurine_ho_", thing), 2);
  visit.Click("obj_int_dialog_ho_button", 3);
  EXPECT_TRUE(visit.Bar().Has("inv_redeye"));
  // Nothing here closes the close-up: it has to go by itself once the dialog's button is clicked.
  EXPECT_FALSE(visit.GetStory().closeups.IsAnyOpen());
  EXPECT_TRUE(visit.Get("gzz_gloomyhall_figurine").Input());  // the missing tile is still to do
}

TEST(CastleSearchesTest, ANewAchievementCoversNeitherTheListNorTheWayBack) {
  const struct {
    const char* chapter;
    const char* room;
    const char* closeup;
  } cases[] = {{"level3", "rm_lab", "medicallocker"},  // its list stands on the right
               {"level3", "rm_gloomyhall", "figurine"},
               {"level2", "rm_backyard", "gazebo"}};
  for (const auto& [chapter, room, closeup] : cases) {
    SCOPED_TRACE(closeup);
    Visit visit(chapter, room, Join("win_", closeup));
    visit.OpenCloseUp(Join("zz_", closeup));
    // Without the panel on screen the overlap checks below would prove nothing, so the test stops
    // here.
    ASSERT_TRUE(visit.GetStory().ui.hud.task_mini_panel.IsShown());
    visit.GetStory().ui.hud.achievement_popup.ShowAchievements("ho_one_min");
    visit.Wait(1);
    const Object popup = visit.Get("spr_int_achievements_back");
    // Asked after the wait, because a popup that had already gone would cover nothing either.
    EXPECT_TRUE(visit.GetStory().ui.hud.achievement_popup.IsShown());
    EXPECT_FALSE(popup.Hits(visit.Get("spr_int_taskminipanel")));
    EXPECT_FALSE(popup.Hits(visit.Get(Join("obj_int_frame_subroom_button_zz_", closeup))));
  }
}

}  // namespace
}  // namespace wendlecott
