// What the rooms of chapter 1 show and answer beside their tables.
#include "levels/visit.h"

namespace wendlecott {
namespace {

// The first things of a search are found.
void Find(Visit& visit, const std::string& search, const std::vector<std::string>& tasks) {
  // A reference, so the finds go straight into the story's own record.
  Value& record = visit.GetStory().progress.StateOf("win_" + search);
  Value::List& found = record["found"].MakeList();
  for (const std::string& task : tasks) {
    found.push_back(Value::Record{{"task", task}, {"object", "spr_" + search + '_' + task}});
  }
  visit.GetStory().progress.SetStarted("win_" + search);
  // The record was changed behind the room's back; the room has to be set up again to show it.
  visit.Reload();
}

TEST(Park, AnotherNewspaperHidesTheMagnet) {
  Visit visit("level1", "rm_park", "clk_newspaper");
  visit.OpenCloseUp("zz_motorbike");
  visit.Click("spr_motorbike_newspaper_small");
  EXPECT_TRUE(visit.Done("clk_newspaper"));
  // The first click takes away the newspaper and nothing more. The magnet needs a click of its
  // own.
  EXPECT_FALSE(visit.Done("get_magnet"));
  visit.Click("spr_motorbike_magnet");
  EXPECT_TRUE(visit.Done("get_magnet"));
}

TEST(Park, TheBasketIsSeenOpenBeforeItsSearchIsWon) {
  Visit visit("level1", "rm_park", "win_littlepicnic");
  const std::vector<std::string> eleven = {"pie",    "garnet", "pretzel",  "cake", "pepper", "fungus",
                                           "garlic", "egg",    "umbrella", "book", "apple"};
  Find(visit, "littlepicnic", eleven);
  // Eleven finds are not enough. The grapes, added by the second call, open the basket although
  // nobody has finished the search by playing it.
  EXPECT_FALSE(visit.Get("spr_park_littlepicnic_open").Visible());
  Find(visit, "littlepicnic", {"grapes"});
  EXPECT_TRUE(visit.Get("spr_park_littlepicnic_open").Visible());
}

TEST(Park, TheDrainLeadsToTheGates) {
  Visit visit("level1", "rm_park", "use_magnet");
  visit.Click("spr_park_drain");
  EXPECT_EQ(visit.GetStory().closeups.Current(), "zz_gates");
  // Starts again from the room, so that the close-up opened by the bare click can't pass for the
  // one the magnet should open.
  visit.Reload();
  visit.Use("inv_magnet", "spr_park_drain");
  EXPECT_EQ(visit.GetStory().closeups.Current(), "zz_gates");
}

// It is meant for what is seen there, nearer than it stands.
TEST(VillainBase, AClickEndsACloserLookAndCounts) {
  Visit visit("level1", "rm_villainbase", "see_zzgratezoom");
  const Object table = visit.Get("gzz_villainbase_roundtable");
  // A copy of the place before the closer look. The table itself is asked anew each time, so the
  // two can be compared as it moves.
  const Vec at = table.OnField();
  visit.Click("obj_villainbase_zzgratezoom", 0.9);
  EXPECT_GT(Distance(table.OnField(), at), 50);
  // Aims at where the table is seen now, more than 50 away from its usual place. This one click
  // has to do two things: send the table back at once, and open its close-up a little later.
  visit.Click(table.OnField(), 0.3);
  EXPECT_EQ(table.OnField(), at);
  visit.Wait(3);
  EXPECT_EQ(visit.GetStory().closeups.Current(), "zz_roundtable");
}

TEST(Ruin, TheSignOfLightFindsItsLampFromAfar) {
  Visit visit("level1", "rm_conflagration", "use_lightsign");
  // The sign is dropped on the lamp in the room itself, with no close-up open, and that brings up
  // the close-up.
  visit.Use("inv_lightsign", "spr_conflagration_lamp");
  EXPECT_EQ(visit.GetStory().closeups.Current(), "zz_secretpassage");
}

TEST(Gates, SparkleUntilNothingIsLeftToDo) {
  Visit visit("level1", "rm_preparationroom", "get_spider");
  const Object sparkles = visit.Get("gfx_preparationroom_safe");
  // Looks before it finishes each thing, so the sparkles must outlast the first two and go with
  // the third.
  for (const char* thing : {"get_paper", "get_lightweight", "get_spider"}) {
    EXPECT_TRUE(sparkles.Visible()) << thing;
    visit.GetStory().Finish(thing);
  }
  EXPECT_FALSE(sparkles.Visible());
  EXPECT_TRUE(visit.Get("gzz_preparationroom_safe").Input()) << "its notes can still be read";
}

}  // namespace
}  // namespace wendlecott
