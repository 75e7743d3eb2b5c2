// Complex items and the villain's base.
#include <gtest/gtest.h>

#include "core/names.h"
#include "levels/boards.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

// A visit with shortcuts for the item bar and the panel of an opened item. It starts in chapter 1
// unless told otherwise.
class Items : public Visit {
 public:
  Items(std::string_view room, std::string_view event, std::string chapter = "level1")
      : Visit(std::move(chapter), room, event) {}

  // The name is empty when no item is open.
  std::string Panel() { return GetStory().ui.hud.item_panel.Current(); }
  std::string Goal() { return GetStory().progress.Table().more["task_current"].Text(); }
  void Give(std::string_view event) {
    // The event is finished directly, without playing what leads to it, and its effects then get
    // time to run.
    GetStory().Finish(event);
    Wait(1.5);
  }
  void OpenItem(std::string_view item) {
    // An item may lie outside the visible part of the bar, so it is brought into view before the
    // click can reach it.
    Bar().BringIntoView(item);
    Wait(0.5);
    Click(item);
  }
  std::string NameOf(std::string_view item) {
    // The name is the text of the last child of the item's entry in the bar.
    return Get(Join("hub_int_inventory_", GetObjectName(item))).Children().back().Text();
  }
  void ExpectRemark(std::string_view remark) {
    // The text on the screen is compared with the string table, so a changed wording doesn't break
    // the tests.
    EXPECT_EQ(Get("txt_int_blackbartext").Text(), GetStory().platform.strings.Get(remark));
  }
  void CloseItem() { Click("spr_int_deploy_inv_close", 2); }
};

TEST(ComplexItems, OpenForWhatIsDroppedOnThemInTheBar) {
  Items visit("rm_park", "use_walletbutton");
  visit.Use("inv_walletbutton", "inv_wallet");
  EXPECT_EQ(visit.Panel(), "deploy_inv_wallet");
  // The drop only opens the wallet. The button stays in the bar and must be dragged once more,
  // onto the opened item.
  EXPECT_TRUE(visit.Bar().Has("inv_walletbutton"));
  visit.Drag("inv_walletbutton", "spr_wallet_body");
  EXPECT_TRUE(visit.Done("use_walletbutton"));
}

TEST(ComplexItems, SayWhatIsMissingToAPieceThatIsDraggedThere) {
  Items visit("rm_park", "get_wallet");
  visit.Give("get_wallet");
  // This is one piece of the button, and the others are still to be found.
  visit.Give("get_walletbutton1");
  visit.Use("inv_walletbutton", "inv_wallet");
  visit.ExpectRemark("bbt_pieces_missing");
}

TEST(ComplexItems, SayTheSameToAnItemOnItsPlaceAndBesideIt) {
  constexpr Vec on_it = {135, 0}, beside = {0, -100};
  // A new visit for each spot keeps the remark of the first drop from passing for that of the
  // second.
  for (const Vec at : {on_it, beside}) {
    Items visit("rm_wendlecottsmansion", "clk_lantern");
    visit.Give("get_wick");
    visit.OpenItem("inv_lantern");
    visit.Drag(visit.Get("inv_wick").OnField(), visit.Get("deploy_inv_lantern").OnField() + at);
    visit.ExpectRemark("bbt_too_early");
  }
}

TEST(ComplexItems, LieBesideTheirPuzzleAfterALoadToo) {
  Items visit("rm_park", "win_wallet");
  visit.OpenItem("inv_wallet");
  const Vec beside = visit.Get("spr_wallet_body").Position();
  visit.Reload();
  visit.OpenItem("inv_wallet");
  // The item lies aside to leave room for its puzzle, and that place must be found again after a
  // load.
  EXPECT_EQ(visit.Get("spr_wallet_body").Position(), beside);
}

TEST(ComplexItems, AnswerAClickOnThemselves) {
  Items visit("rm_park", "clk_lantern");
  visit.OpenItem("inv_lantern");
  visit.Click("spr_lantern_body");
  EXPECT_TRUE(visit.Done("clk_lantern"));
  // The first click does its work, so the same click now only gets a hint at the next step.
  visit.Click("spr_lantern_body");
  visit.ExpectRemark("bbt_lantern_use_funnel");
}

TEST(ComplexItems, AreOpenedByAClickAndNotCarried) {
  Items visit("rm_park", "use_funnel");
  visit.Give("get_rope");
  visit.OpenItem("inv_lantern");
  visit.Use("inv_rope", "spr_lantern_body");
  // The rope has no use here, and the lantern must stay open when it is refused.
  EXPECT_EQ(visit.Panel(), "deploy_inv_lantern");
  visit.ExpectRemark("bbt_opens_by_click");
}

TEST(ComplexItems, TheWalletKeepsItsPuzzleAndGivesItsClipWhenItIsClosed) {
  Items visit("rm_park", "use_walletbutton");
  visit.OpenItem("inv_wallet");
  visit.Use("inv_walletbutton", "obj_wallet_use_walletbutton");
  ASSERT_TRUE(visit.Done("use_walletbutton"));
  // The puzzle begins by itself inside the open item as soon as the button is in place.
  EXPECT_EQ(visit.GetStory().rules.puzzles.Current(), "wallet");
  int clicks = 0;
  for (const int button : GuideTells("level1", "From the start, click")) {
    visit.Click(Join("spr_wallet_mmg_part", std::to_string(button)));
    // Once, after the fifth click, the program starts anew. The remaining clicks solve the board
    // only if the first five were kept.
    if (++clicks != 5) continue;
    visit.Reload();
    visit.OpenItem("inv_wallet");
  }
  visit.Wait(3);  // the solved board is looked at
  ASSERT_TRUE(visit.Done("win_wallet"));
  EXPECT_NE(visit.GetStory().rules.puzzles.Current(), "wallet");
  visit.Wait(10);  // until the praise for it is gone
  visit.CloseItem();
  // The note has not been read yet, so closing the wallet leaves it in the bar.
  EXPECT_TRUE(visit.Bar().Has("inv_wallet"));

  visit.OpenItem("inv_wallet");
  visit.Click("spr_wallet_bus_card");
  visit.Click("spr_wallet_bus_card_big");
  EXPECT_TRUE(visit.Done("clk_wallet_note"));
  EXPECT_EQ(visit.Panel(), "deploy_inv_wallet");
  visit.CloseItem();
  EXPECT_EQ(visit.Panel(), "");
  // Now that the note is read, closing swaps the wallet for the clip. The reload below shows that
  // the swap is stored.
  EXPECT_TRUE(visit.Bar().Has("inv_bentclip"));
  EXPECT_FALSE(visit.Bar().Has("inv_wallet"));
  visit.Reload();
  EXPECT_TRUE(visit.Bar().Has("inv_bentclip"));
  EXPECT_FALSE(visit.Bar().Has("inv_wallet"));
}

TEST(ComplexItems, TheWalletCanBeSkippedAndRestarted) {
  Items visit("rm_park", "win_wallet");
  visit.OpenItem("inv_wallet");
  visit.Click("spr_wallet_mmg_part2");
  const Vec moved = visit.Get("spr_wallet_mmg_part2").Position();
  // The puzzles of items belong to a room of their own, not the one on the screen, so reset and
  // skip are called on it.
  Room* items = visit.GetStory().rules.puzzles.items;
  items->Reset("win_wallet");
  EXPECT_NE(visit.Get("spr_wallet_mmg_part2").Position(), moved);
  items->Skip("win_wallet");
  visit.Wait(4);
  EXPECT_TRUE(visit.Done("win_wallet"));
}

TEST(ComplexItems, PartsAreRefusedUntilTheirTurnComes) {
  Items visit("rm_park", "clk_lantern");
  // All the parts are in the bar from the start, so a refusal below is due to the order and not to
  // a missing part.
  for (const char* part : {"get_funnel", "get_wick", "get_vasewithfuel", "get_lighter"}) visit.Give(part);
  visit.OpenItem("inv_lantern");
  visit.Use("inv_funnel", "obj_lantern_use_funnel");
  EXPECT_FALSE(visit.Done("use_funnel"));
  // The lantern must be clicked before it takes any part. After that each part still fits only its
  // own place, so the wick is refused at the funnel's.
  visit.Click("obj_lantern_clk_lantern");
  visit.Use("inv_wick", "obj_lantern_use_funnel");
  EXPECT_FALSE(visit.Done("use_wick"));

  // What is missing first is what can be put in now.
  visit.Use("inv_lighter", "spr_lantern_body");
  // The lighter needs the wick, the funnel and the fuel. The remark names the wick first and, once
  // that is in, the funnel.
  visit.ExpectRemark("bbt_lantern_use_wick");
  visit.Use("inv_wick", "obj_lantern_use_wick");
  visit.Use("inv_lighter", "obj_lantern_use_lighter");
  EXPECT_FALSE(visit.Done("use_lighter"));
  visit.ExpectRemark("bbt_lantern_use_funnel");
  visit.Use("inv_funnel", "obj_lantern_use_funnel");
  visit.Use("inv_vasewithfuel", "obj_lantern_use_vasewithfuel");
  visit.Use("inv_lighter", "obj_lantern_use_lighter");
  // The finished lantern replaces the old one in the bar when the panel is closed.
  visit.CloseItem();
  EXPECT_TRUE(visit.Bar().Has("inv_brightlantern"));
  EXPECT_FALSE(visit.Bar().Has("inv_lantern"));
}

// How one item in the bar is turned into another: where to start, what to do in order, and the
// event and item that must come out.
struct Recipe {
  const char* room;
  const char* begins;  // everything before it has happened
  const char* item;
  std::vector<std::pair<const char*, const char*>> steps;  // an item on a place, or a click
  const char* result_event;
  const char* result;
};

TEST(ComplexItems, GiveTheirResultForTheRightSteps) {
  const Recipe recipes[] = {
      {"rm_conflagration",
       "use_canehandle",
       "inv_rope",
       {{"inv_canehandle", "obj_rope_use_canehandle"}, {"", "obj_rope_handleonrope"}},
       "get_handleonrope",
       "inv_handleonrope"},
      {"rm_conflagration",
       "use_littlemanhalf",
       "inv_brokenlittleman",
       {{"inv_littlemanhalf", "obj_brokenlittleman_use_littlemanhalf"},
        {"", "obj_brokenlittleman_littleman"}},
       "get_littleman3",
       "inv_littleman3"},
      {"rm_villainbase",
       "use_corkscrew",
       "inv_rustremover",
       {{"inv_corkscrew", "obj_rustremover_use_corkscrew"}, {"", "obj_rustremover_openrustremover"}},
       "get_openrustremover",
       "inv_openrustremover"},
      {"rm_preparationroom",
       "use_spider",
       "inv_blackbox",
       {{"inv_spider", "obj_blackbox_use_spider"},
        {"", "spr_blackbox_letter"},
        {"", "obj_blackbox_letter"},
        {"", "obj_blackbox_letter"},
        {"", "spr_blackbox_globepart"}},
       "get_globepart",
       "inv_globepart"},
  };
  for (const Recipe& recipe : recipes) {
    SCOPED_TRACE(recipe.item);
    // With a new start before each step, and without.
    for (const bool reloads : {false, true}) {
      // The visit is made anew for each run, so the run with reloads starts from the same state as
      // the one without.
      Items visit(recipe.room, recipe.begins);
      visit.OpenItem(recipe.item);
      for (const auto& [item, target] : recipe.steps) {
        // Checked before each step, this shows that no step can be left out at the end of the
        // recipe.
        EXPECT_FALSE(visit.Done(recipe.result_event));
        if (reloads) {
          visit.Reload();
          // A reload closes the item, so it has to be opened again before the next step.
          visit.OpenItem(recipe.item);
        }
        *item ? visit.Use(item, target) : visit.Click(target, 2);
      }
      EXPECT_TRUE(visit.Done(recipe.result_event));
      EXPECT_TRUE(visit.Bar().Has(recipe.result));
      EXPECT_FALSE(visit.Bar().Has(recipe.item));
      // The last step also closes the panel, as the item it showed is gone.
      EXPECT_EQ(visit.Panel(), "");
    }
  }
}

TEST(ComplexItems, AreCalledByWhatTheyAreAfterEachStep) {
  const struct {
    const char* chapter;
    const char* item;
    std::vector<std::pair<std::string, std::string>> steps;
  } cases[] = {
      {"level1",
       "inv_lantern",
       {{"clk_lantern", "lantern"},
        {"use_funnel", "lantern"},
        {"use_vasewithfuel", "lantern"},
        {"use_wick", "lantern"},
        {"use_lighter", "burning lantern"}}},
      {"level1", "inv_blackbox", {{"use_spider", "black box"}, {"clk_blackbox_note3", "black box"}}},
      {"level3",
       "inv_holsterplus",
       {{"use_arrowsymbol", "holster"},
        {"clk_holster_holster", "revolver"},
        {"clk_holster_cap", "empty revolver"},
        {"use_cartridge", "loaded revolver"}}},
      {"level3",
       "inv_ostrakanlocketplus",
       {{"use_locketelement3", "brass locket"},
        {"use_locketelement1", "brass locket"},
        {"use_locketelement2", "Ostrakan's locket"}}},
      {"levelext",
       "inv_ladder_ext",
       {{"use_planks", "wooden ladder"},
        {"use_nails6", "wooden ladder"},
        {"use_hammer_ext", "mended ladder"}}},
      {"levelext", "inv_crest", {{"use_octopus", "submarine crest"}, {"use_shark", "whole crest"}}},
      {"levelext", "inv_sawbow", {{"use_sawblade_ext", "saw frame"}, {"use_lamb", "bow saw"}}},
  };
  for (const auto& [chapter, item, steps] : cases) {
    SCOPED_TRACE(item);
    // No room or event is needed: the item is put into the bar by hand and the events are finished
    // directly.
    Items visit("", "", chapter);
    visit.Bar().Add(item);
    for (const auto& [event, name] : steps) {
      visit.GetStory().Finish(event);
      // Steps that don't change the name are listed too, so a name that changes too early is
      // noticed. The lantern is called a burning one only after use_lighter.
      EXPECT_EQ(visit.NameOf(item), name) << "after " << event;
    }
  }
}

TEST(Mansion, WhatLiesBeforeTheCrateIsTakenAsTheScrewdriverBeginsItsWork) {
  Items visit("rm_wendlecottsmansion", "use_screwdriver");
  visit.OpenCloseUp("zz_packages");
  // The short wait stops in the middle of the work: the two things before the crate are already
  // taken, while the screwdriver's own event is still to come.
  visit.Use("inv_screwdriver", "obj_packages_use_screwdriver", 0.1);
  EXPECT_TRUE(visit.Done("get_vacuumcleaner"));
  EXPECT_TRUE(visit.Done("get_lantern"));
  EXPECT_FALSE(visit.Done("use_screwdriver"));
}

TEST(ComplexItems, TapeThatIsKeptForAnotherUseDoesNotMendTheLadle) {
  Items visit("rm_kitchen", "use_playdough", "level2");
  visit.OpenItem("inv_ladleplus");
  ASSERT_EQ(visit.Panel(), "deploy_inv_ladleplus");
  visit.Use("inv_adhesivetape", "obj_ladleplus_use_playdough");
  visit.ExpectRemark("bbt_ladleplus_use_tape_wrong");
  // The refusal must not use up the tape, or its other use would be lost.
  EXPECT_TRUE(visit.Bar().Has("inv_adhesivetape"));
  EXPECT_FALSE(visit.Done("use_playdough"));
}

TEST(VillainBase, TheLookAtTheGrateSetsTheGoalAndTheSawReachesIt) {
  Items visit("rm_villainbase", "use_metalhacksaw");
  visit.Click("gzz_villainbase_grade", 4);
  EXPECT_TRUE(visit.Done("see_zzgratezoom"));
  EXPECT_EQ(visit.Goal(), "open_bars");
  // Without this the goal on the screen would take the next click.
  visit.Click({20, 20});  // puts the goal away
  visit.OpenCloseUp("zz_grade");
  visit.Use("inv_metalhacksaw", "obj_grade_use_metalhacksaw");
  visit.Wait(2);
  EXPECT_FALSE(visit.GetStory().closeups.IsAnyOpen());
  // The grate's own object is gone, and the way to the next room takes clicks in its place.
  EXPECT_FALSE(visit.Get("gzz_villainbase_grade"));
  EXPECT_TRUE(visit.Get("grm_villainbase_preparationroom").Input());
  EXPECT_NE(visit.Goal(), "open_bars");
}

// A player may bring the saw before he has ever looked at the grate.
TEST(VillainBase, TheSawOnTheGateIsALookAtTheGrateToo) {
  Items visit("rm_villainbase", "use_metalhacksaw");
  // The drop opens the close-up and sets the goal, just as a click on the grate does, but it
  // doesn't saw yet.
  visit.Use("inv_metalhacksaw", "gzz_villainbase_grade");
  EXPECT_EQ(visit.GetStory().closeups.Current(), "zz_grade");
  EXPECT_TRUE(visit.Done("see_zzgratezoom"));
  EXPECT_EQ(visit.Goal(), "open_bars");
}

TEST(VillainBase, ThePaperOpensTheTableButWaitsForTheLever) {
  Items visit("rm_villainbase", "use_lever");
  visit.Give("get_paper");
  visit.Use("inv_paper", "gzz_villainbase_roundtable");
  EXPECT_EQ(visit.GetStory().closeups.Current(), "zz_roundtable");
  visit.Use("inv_paper", "obj_roundtable_use_paper");
  // The paper fits only after the lever, although its place can already be reached. The second try
  // below succeeds with nothing else changed.
  EXPECT_FALSE(visit.Done("use_paper"));
  visit.Use("inv_lever", "obj_roundtable_use_lever");
  visit.Use("inv_paper", "obj_roundtable_use_paper");
  EXPECT_TRUE(visit.Done("use_paper"));
  EXPECT_TRUE(visit.Get("spr_roundtable_blank").Visible()) << "while the keys are missing";
}

TEST(VillainBase, TheLastOfThreePiecesOpensTheBox) {
  // Two orders with different last pieces show that the number of pieces opens the box, not one
  // certain piece.
  for (const std::vector<std::string>& order :
       {std::vector<std::string>{"skull", "dagger", "knuckles"}, {"knuckles", "skull", "dagger"}}) {
    SCOPED_TRACE(order.back());
    Items visit("rm_villainbase", "get_pipe");
    for (const std::string& piece : order) visit.Give(Join("get_", piece));
    visit.OpenCloseUp("zz_roundtable");
    for (const std::string& piece : order) {
      // Checked before each piece goes in, so the symbol must stay closed to clicks with none, one
      // or two in place.
      EXPECT_FALSE(visit.Get("spr_roundtable_alcoholsymbol").Input());
      visit.Use(Join("inv_", piece), Join("obj_roundtable_use_", piece));
    }
    EXPECT_TRUE(visit.Get("spr_roundtable_alcoholsymbol").Input());
  }
}

TEST(VillainBase, TheGlobeOpensByItselfAfterItsPuzzle) {
  Items visit("rm_villainbase", "see_open_globe");
  // Nothing is clicked here: the event has to come by itself within the wait.
  visit.Wait(2);
  EXPECT_TRUE(visit.Done("see_open_globe"));
  visit.Click("spr_globe_monstersign");
  EXPECT_TRUE(visit.Bar().Has("inv_monstersign"));
  // The globe can still be opened after its sign has been taken.
  EXPECT_TRUE(visit.Get("gzz_villainbase_globe").Input());
}

}  // namespace
}  // namespace wendlecott
