#include "levels/visit.h"

namespace wendlecott {
namespace {

// Sees a film's end, and puts away the goal that follows.
void GoOn(Visit& visit) {
  visit.Wait(1);
  visit.Click("obj_int_dialog_video_skip", 4);
}

TEST(ClueRoom, TheHallIsOpenOnceItsTracesAreFoundAndFollowed) {
  Visit visit("level1", "rm_hall", "see_start_cluesearchmode_1");
  EXPECT_TRUE(visit.GetStory().locks.IsLocked());
  visit.Wait(3);
  EXPECT_TRUE(visit.GetStory().Done("see_start_cluesearchmode_1"));
  EXPECT_FALSE(visit.Get("gzz_hall_painting").Input());
  visit.GetStory().ui.objective.HidePaper();
  visit.Wait(3);
  visit.Click("spr_hall_cluesearchmode_rag");
  visit.Click("spr_hall_cluesearchmode_footprint");

  // Coming back to it: what was found is gone and lit, and the search goes on without a new beginning.
  visit.Reload();
  ClueSearch& strip = visit.GetStory().ui.hud.clue_search;
  EXPECT_TRUE(strip.IsShown());
  EXPECT_FALSE(visit.GetStory().locks.IsLocked());
  EXPECT_FALSE(visit.Get("spr_hall_cluesearchmode_rag"));
  EXPECT_EQ(visit.Get("spr_hall_cluesearchmode_rag_light").Alpha(), 1);
  visit.Click("spr_hall_cluesearchmode_handprint");
  EXPECT_FALSE(visit.GetStory().Done("win_cluesearchmode_1"));
  visit.Click("spr_hall_cluesearchmode_broken_vase");
  EXPECT_TRUE(visit.GetStory().Done("win_cluesearchmode_1"));

  // The film that follows has to be seen to its end.
  visit.Reload();
  EXPECT_FALSE(visit.GetStory().ui.hud.clue_search.IsShown());
  EXPECT_FALSE(visit.GetStory().Done("see_cluesearchmode_1"));
  GoOn(visit);
  EXPECT_TRUE(visit.GetStory().Done("see_cluesearchmode_1"));
  EXPECT_TRUE(visit.Get("gzz_hall_painting").Input());
  EXPECT_EQ(visit.Get("rm_hall").Scale(), (Vec{1, 1}));
}

TEST(ClueRoom, TheSecretRoomGoesOnWhereTheStoryIs) {
  Visit visit("level1", "rm_secretroom", "see_monstersattack");
  EXPECT_TRUE(visit.GetStory().ui.films.IsPlaying());
  GoOn(visit);
  EXPECT_TRUE(visit.GetStory().Done("see_monstersattack"));
  visit.Wait(8);  // for the remark, too
  for (const char* trace : {"task3", "task1", "task4", "task2"}) {
    visit.Click(Join("spr_secretroom_cluesearchmode_", trace));
  }
  GoOn(visit);
  visit.Wait(14);  // the story goes on once the remark and the goal have been read
  EXPECT_EQ(visit.Room(), "rm_conflagration");
  EXPECT_EQ(visit.GetStory().progress.Table().more["task_current"].Text(), "enter_lair");

  // Who comes back finds the traces in their light, and nothing begins again.
  for (const bool reloads : {false, true}) {
    visit.GetStory().ui.objective.HidePaper();
    visit.GetStory().rooms.GoTo("rm_secretroom");
    visit.Wait(2);
    if (reloads) visit.Reload();
    EXPECT_EQ(visit.Room(), "rm_secretroom");
    EXPECT_EQ(visit.Get("spr_secretroom_cluesearchmode_task2_light").Alpha(), 1);
    EXPECT_FALSE(visit.GetStory().ui.hud.clue_search.IsShown());
    EXPECT_FALSE(visit.GetStory().ui.films.IsPlaying());
  }
}

}  // namespace
}  // namespace wendlecott
