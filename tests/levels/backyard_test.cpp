/*
 * Enters the backyard of level2 while a film is due, which has to keep the room dark until it
 * plays, and then carries the awl through two close-ups to the keyhole.
 */
#include "levels/visit.h"

namespace wendlecott {
namespace {

TEST(Backyard, IsNotSeenBeforeTheFilmThatComesFirst) {
  for (const char* film : {"see_suddenfall", "see_gettingout"}) {
    SCOPED_TRACE(film);
    Visit visit("level2", "rm_gloomystreet", film);
    Story& story = visit.GetStory();
    story.rooms.GoTo("rm_backyard");
    while (visit.Room() != "rm_backyard") visit.Wait(0.05);
    // The backyard is already the current room here, yet its tint has to stay 0 at each step of
    // 0.05 seconds until the film plays.
    for (; !story.ui.films.IsPlaying(); visit.Wait(0.05)) {
      ASSERT_EQ(visit.Get("rm_backyard").Tint().r, 0);
    }
    visit.Wait(1.5);
    EXPECT_EQ(visit.Get("rm_backyard").Tint().r, 1);  // when the film fades
  }
}

TEST(Backyard, TheAwlLeadsToTheDoorThenToTheKeyhole) {
  Visit visit("level2", "rm_backyard", "use_awl");
  const Story& story = visit.GetStory();
  visit.Drag("inv_awl", "gzz_backyard_housedoor");
  EXPECT_EQ(story.closeups.Current(), "zz_housedoor");
  visit.Drag("inv_awl", "gzz_housedoor_keyhole");
  EXPECT_EQ(story.closeups.Current(), "zz_keyhole");
  visit.Drag("inv_awl", "obj_housedoor_use_awl", 2);
  EXPECT_TRUE(story.Done("use_awl"));
  visit.Wait(1);  // the free keyhole is seen
  EXPECT_EQ(story.closeups.Current(), "zz_housedoor");
}

}  // namespace
}  // namespace wendlecott
