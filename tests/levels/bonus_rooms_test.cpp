// The rooms of the bonus chapter, where they do more than their tables say.
#include "levels/visit.h"

namespace wendlecott {
namespace {

TEST(BonusRoomsTest, AKeyStaysInTheLockInWhichItHasTurned) {
  Visit visit("levelext", "rm_booth_ext", "use_key1");
  visit.OpenCloseUp("zz_sink");
  const Vec own = visit.Get("obj_sink_use_key1").OnField(), other = visit.Get("obj_sink_use_key2").OnField();
  // Either lock takes this key. After 0.3 seconds it hasn't finished turning, so the event isn't
  // done, and the reload puts the key back at its own lock.
  visit.Use("inv_key1", "obj_sink_use_key2", 0.3);
  visit.Reload();
  EXPECT_FALSE(visit.Done("use_key1"));
  visit.OpenCloseUp("zz_sink");
  EXPECT_EQ(visit.Get("obj_sink_use_key1").OnField(), own) << "the game ended before it had turned";

  visit.Use("inv_key1", "obj_sink_use_key2");
  EXPECT_TRUE(visit.Done("use_key1"));
  visit.Reload();
  visit.OpenCloseUp("zz_sink");
  // Once the key has turned, the lock it was put into has to outlast the reload, though it isn't
  // the key's own.
  EXPECT_EQ(visit.Get("spr_sink_key1").OnField(), other);
}

TEST(BonusRoomsTest, TheCrateCanBeOpenedBesideTheChart) {
  constexpr Vec crate = {-60, 0}, rim = {100, 100};
  Visit visit("levelext", "rm_docks", "win_harbor");
  const Vec cart = visit.Get("gzz_docks_body_ext").OnField();
  // One object answers in two ways: 60 to the left of its middle it opens the close-up, while its
  // middle, clicked at the end of this test, leads straight to mg_harbor.
  visit.Click(cart + crate);
  EXPECT_EQ(visit.GetStory().closeups.Current(), "zz_body_ext");
  visit.Click(visit.Get("spr_body_ext_box2").OnField() + rim);
  EXPECT_EQ(visit.Room(), "mg_harbor");
  visit.Click("grm_harbor_docks");
  EXPECT_EQ(visit.Room(), "rm_docks");
  visit.Click(cart);
  EXPECT_EQ(visit.Room(), "mg_harbor");
}

TEST(BonusRoomsTest, WhoLooksAtTheFolderFirstSeesWhyItMatters) {
  Visit visit("levelext", "rm_secretroom_ext", "see_desired_folder");
  // The first click goes to see_desired_folder and makes open_folder the current task; after the
  // next one zz_folder is open.
  visit.Click("gzz_secretroom_ext_folder", 4);
  EXPECT_TRUE(visit.Done("see_desired_folder"));
  EXPECT_EQ(visit.GetStory().progress.Table().more["task_current"].Text(), "open_folder");
  visit.Click("gzz_secretroom_ext_folder");
  EXPECT_EQ(visit.GetStory().closeups.Current(), "zz_folder");
}

}  // namespace
}  // namespace wendlecott
