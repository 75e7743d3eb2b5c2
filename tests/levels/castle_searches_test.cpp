// The small searches of the castle.
#include "levels/visit.h"

namespace wendlecott {
namespace {

TEST(CastleSearchesTest, TheLockerTellsHowManyStarsAreLeft) {
  Visit visit("level3", "rm_lab", "win_medicallocker");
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

TEST(CastleSearchesTest, TheGlassCaseIsLeftWithTheEye) {
  Visit visit("level3", "rm_gloomyhall", "win_figurine");
  visit.OpenCloseUp("zz_figurine");
  for (const char* thing : {"1", "2", "3", "4", "5", "6"}) visit.Click(Join("spr_figurine_ho_", thing), 2);
  visit.Click("obj_int_dialog_ho_button", 3);
  EXPECT_TRUE(visit.Bar().Has("inv_redeye"));
  EXPECT_FALSE(visit.GetStory().closeups.IsInSubRoom());
  EXPECT_TRUE(visit.Get("gzz_gloomyhall_figurine").Input());  // the missing tile is still to do
}

}  // namespace
}  // namespace wendlecott
