// Lids that open when the last thing is put on them.
#include "levels/visit.h"

namespace wendlecott {
namespace {

// Follows what a lid or door does around the use that opens it. The first two tests look at the
// time while it moves: what lies behind can't be taken yet, a board behind it hasn't grown yet,
// and a reload must find a sound state. The table after them checks that a whole door, far from
// its lock, gives the lock's remark to a bare click and accepts the item. All of them begin just
// before the use in question, with the steps ahead of it done.
TEST(CoversTest, WhatLiesBehindCanBeTakenOnceTheLidHasGone) {
  Visit visit("levelext", "rm_docks", "use_malecat");
  // The other cat is marked as already in place, which makes the male cat the last thing that the
  // lid waits for.
  for (const char* event : {"get_femalecat", "use_femalecat"}) {
    visit.GetStory().progress.SetDone(event);
  }
  visit.Reload();
  visit.GetStory().closeups.Open("zz_weathervane");
  visit.Wait(1);

  // A game that ends while the lid moves begins before the use again.
  visit.Use("inv_malecat", "obj_weathervane_use_malecat", 1);
  EXPECT_TRUE(visit.Get("spr_weathervane_magnet_ext").Visible());
  // The magnet can be seen by now, but the lid is still on its way, so this click must not take
  // it.
  visit.Click("spr_weathervane_magnet_ext", 0);
  EXPECT_FALSE(visit.Done("get_magnet_ext"));
  visit.Reload();
  // The use isn't kept until the lid has gone. The reload therefore takes back both, the use and
  // the sight of the magnet, and the player can do it again.
  EXPECT_FALSE(visit.Done("use_malecat"));
  EXPECT_FALSE(visit.Get("spr_weathervane_magnet_ext").Visible());

  visit.GetStory().closeups.Open("zz_weathervane");
  visit.Wait(1);
  // The same use as above, but with 2 instead of 1 to wait, by which time the lid has gone and the
  // magnet can be taken.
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
  // A Vec without numbers is {0, 0}: the plate is still moving and the board has no size. After
  // 1.5 more it stands at its whole size.
  EXPECT_EQ(visit.Get("obj_phonebooth_mmg").Scale(), Vec());
  visit.Wait(1.5);
  EXPECT_EQ(visit.Get("obj_phonebooth_mmg").Scale(), whole);
  visit.Reload();
  // No wait after this reload: the board must be there at once and not grow a second time.
  EXPECT_EQ(visit.Get("obj_phonebooth_mmg").Scale(), whole);
}

TEST(CoversTest, AllOfADoorAnswersAsItsLock) {
  const struct {
    const char* chapter;
    const char* room;
    const char* closeup;
    const char* use;
    // Given apart from the use, as the names don't always match: use_spring takes inv_spring3.
    const char* item;
    const char* door;
    const char* remark;         // on the first empty place
    // Rows whose door has another shape give both numbers themselves, as the safe does with 400
    // and 140.
    double x = -130, y = -110;  // far from the lock, from the middle of the door
  } cases[] = {
      {"level1", "rm_hall", "zz_secretdoor", "use_button", "inv_button", "spr_secretdoor_plate",
       "bbt_secretdoor_use_lockpart"},
      {"level1", "rm_villainbase", "zz_minibar", "use_alcoholsymbol", "inv_alcoholsymbol",
       "spr_minibar_leaves", "bbt_minibar_use_alcoholsymbol"},
      {"level1", "rm_preparationroom", "zz_safe", "use_safeknob", "inv_safeknob", "spr_safe_door",
       "bbt_safe_use_safeknob", 400, 140},
      {"level1", "rm_wendlecottsmansion", "zz_mansiondoor", "use_picklock", "inv_picklock",
       "spr_mansiondoor_leaf", "bbt_mansiondoor_use_picklock"},
      {"level2", "rm_kitchen", "zz_kitchencupboard", "use_kitchenamulet", "inv_kitchenamulet",
       "spr_kitchencupboard_door1", "bbt_kitchencupboard_use_kitchenamulet"},
      {"level2", "rm_kitchen", "zz_kitchencupboard", "use_tongs", "inv_tongs", "spr_kitchencupboard_door2",
       "bbt_kitchencupboard_use_tongs"},
      {"level2", "rm_hall2", "zz_firstaidkit", "use_staroflife", "inv_staroflife", "spr_firstaidkit_cover",
       "bbt_firstaidkit_use_caduceus"},
      {"level3", "rm_basement", "zz_castle", "use_spring", "inv_spring3", "spr_castle_door",
       "bbt_castle_use_doorhandle", -130, -200},
      {"level3", "rm_gloomyhall", "zz_studydoor", "use_negativewithcode", "inv_negativewithcode",
       "spr_studydoor_leaf", "bbt_studydoor_cup", -300, 110},
      {"level3", "rm_gloomyhall", "zz_studydoor", "use_studykey", "inv_studykey", "spr_studydoor_leaf",
       "bbt_studydoor_use_studykey"},
      {"level3", "rm_ostrakanstudy", "zz_stash", "use_stashelement", "inv_stashelement", "spr_stash_doors",
       "bbt_stash_use_stashelement"},
      {"level3", "rm_lab", "zz_machine", "use_ostrakanfulllocket", "inv_ostrakanfulllocket",
       "spr_machine_hatch", "bbt_machine_use_ostrakanfulllocket"},
      {"levelext", "rm_secretroom_ext", "zz_folder", "use_assembledsecretamulet", "inv_assembledsecretamulet",
       "spr_folder_cover", "bbt_folder_use_assembledsecretamulet"},
      {"levelext", "rm_docks", "zz_manhole", "use_anchor", "inv_anchor", "obj_manhole_use_anchor",
       "bbt_manhole_use_anchor", -60, 130},
      {"levelext", "rm_docks", "zz_conveyor", "use_lever_ext", "inv_lever_ext", "obj_conveyor_use_lever_ext",
       "bbt_conveyor_use_lever_ext", 0, 200},
      {"levelext", "rm_docks", "zz_conveyor", "use_lever_ext", "inv_lever_ext", "spr_conveyor_belt",
       "bbt_conveyor_use_lever_ext", -130, 20},
      {"levelext", "rm_submarine", "zz_deckhouseentrance", "use_doorknob", "inv_doorknob",
       "obj_deckhouseentrance_use_doorknob", "bbt_deckhouseentrance_use_doorknob", 60, -180},
      {"levelext", "rm_docks", "zz_boothdoor", "use_handle_ext", "inv_handle_ext", "spr_boothdoor_leaf",
       "bbt_boothdoor_use_handle_ext"},
  };
  for (const auto& row : cases) {
    // Each row begins at its own use, so one close-up can come twice with different steps, like
    // the kitchen cupboard with its amulet and its tongs.
    Visit visit(row.chapter, row.room, row.use);
    visit.OpenCloseUp(row.closeup);
    // One point serves both the click and the drag, so the place that gives the remark is also the
    // place that takes the item.
    const Vec place = visit.Get(row.door).OnField() + Vec{row.x, row.y};
    visit.Click(place);
    // Has to be read before the item is used, while the place is still empty.
    EXPECT_EQ(visit.Get("txt_int_blackbartext").Text(), visit.GetStory().platform.strings.Get(row.remark));
    visit.Bar().Open();
    // The item may lie outside the part of the bar that shows. Its position is read only after the
    // wait, when the bar has come to rest.
    visit.Bar().BringIntoView(row.item);
    visit.Wait(1);
    visit.Drag(visit.Get(row.item).OnField(), place, 2);
    EXPECT_TRUE(visit.Done(row.use)) << row.use;
  }
}

TEST(CoversTest, WhatLiesOnADoorIsTakenByAClickBesideIt) {
  Visit visit("levelext", "rm_docks", "use_magnet_ext");
  visit.OpenCloseUp("zz_conveyor");
  // Away from the middle of the brace, at a spot inside its bow, where a click must still take it.
  constexpr Vec into_its_bow = {-30, 18};
  visit.Click(visit.Get("spr_conveyor_brace").OnField() + into_its_bow);
  EXPECT_TRUE(visit.Done("get_brace"));
}

}  // namespace
}  // namespace wendlecott
