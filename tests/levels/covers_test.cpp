// Lids that open when the last thing is put on them.
#include "levels/visit.h"

namespace wendlecott {
namespace {

TEST(CoversTest, WhatLiesBehindCanBeTakenOnceTheLidHasGone) {
  Visit visit("levelext", "rm_docks", "use_malecat");
  for (const char* event : {"get_femalecat", "use_femalecat"}) {
    visit.GetStory().progress.SetDone(event);
  }
  visit.Reload();
  visit.GetStory().closeups.Open("zz_weathervane");
  visit.Wait(1);

  // A game that ends while the lid moves begins before the use again.
  visit.Use("inv_malecat", "obj_weathervane_use_malecat", 1);
  EXPECT_TRUE(visit.Get("spr_weathervane_magnet_ext").Visible());
  visit.Click("spr_weathervane_magnet_ext", 0);
  EXPECT_FALSE(visit.Done("get_magnet_ext"));
  visit.Reload();
  EXPECT_FALSE(visit.Done("use_malecat"));
  EXPECT_FALSE(visit.Get("spr_weathervane_magnet_ext").Visible());

  visit.GetStory().closeups.Open("zz_weathervane");
  visit.Wait(1);
  visit.Use("inv_malecat", "obj_weathervane_use_malecat", 2);
  visit.Click("spr_weathervane_magnet_ext");
  EXPECT_TRUE(visit.Done("get_magnet_ext"));
}

// The board finds no room behind the plate, so it grows when that has gone.
TEST(CoversTest, ABoardWaitsForItsLid) {
  constexpr Vec whole = {1, 1};
  Visit visit("level2", "rm_gloomystreet", "use_stashelement2");
  for (const char* event : {"get_stashelement1", "use_stashelement1"}) {
    visit.GetStory().progress.SetDone(event);
  }
  visit.Reload();
  visit.GetStory().closeups.Open("zz_phonebooth");
  visit.Wait(1);
  visit.Use("inv_stashelement2", "obj_phonebooth_use_stashelement2", 1);
  EXPECT_EQ(visit.Get("obj_phonebooth_mmg").Scale(), Vec());
  visit.Wait(1.5);
  EXPECT_EQ(visit.Get("obj_phonebooth_mmg").Scale(), whole);
  visit.Reload();
  EXPECT_EQ(visit.Get("obj_phonebooth_mmg").Scale(), whole);
}

}  // namespace
}  // namespace wendlecott
