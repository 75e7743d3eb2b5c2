/*
 * Plays scenes of the park by clicks and drags: its film and first talk, two things taken quickly,
 * the cogwheels that open the way to a lock, and the magnet. Each test makes its own Visit for one
 * step of the chapter, acts on objects by their names and then asks the Story which steps are
 * done. Tutorials are clicked away before the clicks that matter, since those are meant for what
 * lies below. Reload() puts another Story in place of the old one, so references to it must be
 * taken again.
 */
#include "levels/visit.h"

namespace wendlecott {
namespace {

TEST(Park, BeginsWithItsFilmAndALookAtTheMan) {
  Visit visit("level1", "rm_park", "see_intro");
  EXPECT_TRUE(visit.GetStory().ui.films.IsPlaying());
  visit.Click("obj_int_dialog_video_skip", 1);
  EXPECT_TRUE(visit.GetStory().locks.IsLocked());
  // The room is shown enlarged and not darkened while the look at the man goes on; input is locked
  // until its step is done.
  EXPECT_NEAR(visit.Get("rm_park").Scale().x, 1.2, 0.01);
  EXPECT_EQ(visit.Get("rm_park").Tint().r, 1);
  visit.Wait(2);
  EXPECT_TRUE(visit.GetStory().Done("see_intro"));
  EXPECT_FALSE(visit.GetStory().locks.IsLocked());
  while (visit.GetStory().ui.tutorial.IsActive()) visit.Click("obj_int_tutorial_buttons_right");
  visit.Click("gzz_park_gates");
  EXPECT_FALSE(visit.GetStory().closeups.IsAnyOpen()) << "the man comes first";
  visit.Click("obj_park_clk_frightenedguy_pers");
  visit.Click("obj_int_dialog_character_skip", 0.8);
  // Skipping the talk doesn't finish the step at once; it follows within the next two seconds.
  EXPECT_FALSE(visit.GetStory().Done("see_frightenedguy"));
  visit.Wait(2);
  EXPECT_TRUE(visit.GetStory().Done("see_frightenedguy"));
  visit.Click("gzz_park_gates");
  EXPECT_TRUE(visit.GetStory().closeups.IsAnyOpen());
}

TEST(Park, AQuickHandLosesNoClickWhileAThingGoes) {
  Visit visit("level1", "rm_park", "clk_bag");
  visit.OpenCloseUp("zz_motorbike");
  // Only 0.15 seconds lie between the clicks, so the bag is still on its way when the cap is
  // clicked.
  visit.Click("obj_motorbike_clk_bag", 0.15);
  visit.Click("obj_motorbike_clk_cap", 2);
  EXPECT_TRUE(visit.Done("clk_bag"));
  EXPECT_TRUE(visit.Done("clk_cap"));
}

TEST(Park, TheSecondCogwheelLeadsToTheLockAndBack) {
  Visit visit("level1", "rm_park", "use_mechanismpart1");
  Story& story = visit.GetStory();
  while (story.ui.tutorial.IsActive()) visit.Click("obj_int_tutorial_buttons_right");
  // Done by hand, so that the cogwheel used below is the second one and completes the pair.
  story.Finish("use_mechanismpart2");
  visit.Click("gzz_park_truck");
  EXPECT_EQ(story.closeups.Current(), "zz_truck");
  while (story.ui.tutorial.IsActive()) visit.Click("obj_int_tutorial_buttons_right");
  visit.Click("obj_truck_use_mechanismpart1");
  visit.Drag(visit.Get("inv_mechanismpart1").OnField(), visit.Get("obj_truck_use_mechanismpart1").OnField(),
             3);
  EXPECT_TRUE(story.Done("use_mechanismpart1"));
  EXPECT_EQ(visit.Room(), "mg_compartments");
  EXPECT_FALSE(story.closeups.IsAnyOpen());
  story.rooms.GoTo("rm_park");
  visit.Wait(2);
  // The truck's close-up has given way to the lock: one can't be clicked any more, the other can,
  // also after a reload.
  EXPECT_FALSE(visit.Get("gzz_park_truck").Input());
  EXPECT_TRUE(visit.Get("gmg_park_compartments").Input());
  visit.Reload();
  Story& again = visit.GetStory();
  EXPECT_FALSE(visit.Get("gzz_park_truck").Input());
  again.rooms.GoTo("mg_compartments");
  visit.Wait(1);
  again.Finish("win_compartments");
  // With the lock won, coming back opens the truck by itself, and its safe is seen open shortly
  // after.
  again.rooms.GoTo("rm_park");
  visit.Wait(1.2);
  EXPECT_EQ(again.closeups.Current(), "zz_truck");
  visit.Wait(2);
  EXPECT_TRUE(again.Done("see_open_trucksafe"));
}

TEST(Park, TheMagnetComesWithTheNewspaperAndNotBefore) {
  Visit visit("level1", "rm_park", "clk_newspaper");
  while (visit.GetStory().ui.tutorial.IsActive()) visit.Click("obj_int_tutorial_buttons_right");
  visit.OpenCloseUp("zz_motorbike");
  while (visit.GetStory().ui.tutorial.IsActive()) visit.Click("obj_int_tutorial_buttons_right");
  EXPECT_FALSE(visit.Get("spr_motorbike_magnet").Input());
  // The first click only brings up the big newspaper. The click on that one finishes both steps.
  visit.Click("spr_motorbike_newspaper");
  EXPECT_FALSE(visit.Done("get_magnet"));
  visit.Click("spr_motorbike_newspaper_big", 2);
  EXPECT_TRUE(visit.Done("clk_newspaper"));
  EXPECT_TRUE(visit.Done("get_magnet"));
}

}  // namespace
}  // namespace wendlecott
