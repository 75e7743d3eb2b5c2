/*
 * Clicks the ways out of two rooms of level 3 and checks where they lead at a given point of the
 * story. Each Visit starts in a room at a named event, so a test that needs another point, or a
 * second try from the same room, makes a new one.
 */
#include "levels/visit.h"

namespace wendlecott {
namespace {

TEST(GloomyHall, AnswersForItsGuardsUntilTheySleep) {
  Visit visit("level3", "rm_gloomyhall", "use_soporific");
  const Story& story = visit.GetStory();
  const auto remark = [&] { return visit.Get("txt_int_blackbartext").Text(); };
  for (const char* way : {"gzz_gloomyhall_studydoor", "gzz_gloomyhall_elevator"}) {
    visit.Click(way);
    EXPECT_EQ(remark(), story.platform.strings.Get("bbt_gloomyhall_use_soporific")) << way;
    EXPECT_FALSE(story.closeups.IsAnyOpen()) << way;
  }
  visit.Use("inv_soporific", "obj_gloomyhall_use_soporific", 4);
  // Stops here if the guards are still awake, since the elevator could not answer otherwise.
  ASSERT_TRUE(visit.Done("use_soporific"));
  visit.Click("gzz_gloomyhall_elevator");
  EXPECT_EQ(story.closeups.Current(), "zz_elevator");
}

TEST(Basement, TheRopeLeadsWhereTheDoorAboveItDoes) {
  // The first entry names std::pair so that the bare braces after it can take the same type.
  for (const auto& [event, behind] : {std::pair{"win_exit", "mg_exit"}, {"use_soporific", "rm_gloomyhall"}}) {
    Visit visit("level3", "rm_basement", event);
    visit.Click("spr_basement_secondgrowth_rope_down", 3);
    EXPECT_EQ(visit.Room(), behind);
  }
}

TEST(GloomyHall, LeadsToTheStudyThroughBothHalvesOfItsDoor) {
  // The points lie 100 apart at the same height. Each gets its own visit, because the first click
  // already leaves the room.
  for (const Vec half : {Vec{180, 319}, Vec{280, 319}}) {
    Visit visit("level3", "rm_gloomyhall", "win_drawersho");
    visit.Click(half, 3);
    EXPECT_EQ(visit.Room(), "rm_ostrakanstudy") << half.x;
  }
}

}  // namespace
}  // namespace wendlecott
