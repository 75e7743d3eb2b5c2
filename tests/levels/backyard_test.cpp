#include "levels/visit.h"

namespace wendlecott {
namespace {

TEST(Backyard, TheAwlLeadsToTheDoorThenToTheKeyhole) {
  Visit visit("level2", "rm_backyard", "use_awl");
  const Story& story = visit.GetStory();
  visit.Drag("inv_awl", "gzz_backyard_housedoor");
  EXPECT_EQ(story.closeups.GetCurrentSubRoom(), "zz_housedoor");
  visit.Drag("inv_awl", "gzz_housedoor_keyhole");
  EXPECT_EQ(story.closeups.GetCurrentSubRoom(), "zz_keyhole");
  visit.Drag("inv_awl", "obj_housedoor_use_awl", 2);
  EXPECT_TRUE(story.Done("use_awl"));
  EXPECT_EQ(story.closeups.GetCurrentSubRoom(), "zz_housedoor");
}

}  // namespace
}  // namespace wendlecott
