// What is carried in searches and close-ups: by two clicks, or with the button held.
#include "levels/visit.h"

namespace wendlecott {
namespace {

// Takes a thing to another one.
using Carry = void (*)(Visit& visit, std::string_view thing, std::string_view target);
constexpr Carry ways[] = {
    [](Visit& visit, std::string_view thing, std::string_view target) {
      const Vec to = visit.Get(target).Place();
      visit.Click(thing, 0.1);
      visit.Click(to, 0.1);
    },
    [](Visit& visit, std::string_view thing, std::string_view target) { visit.Drag(thing, target, 0.1); }};

TEST(CarryingTest, EitherHalfCanBeTakenToTheOther) {
  const struct {
    const char* chapter;
    const char* search;
    const char* task;
    const char* halves[2];
  } cases[] = {
      {"level2", "diningroom", "bolt", {"spr_diningroom_nut", "obj_diningroom_use_nut"}},
      {"level3", "luggageroom", "amulet", {"spr_luggageroom_amulet1", "spr_luggageroom_amulet2"}},
      {"level3", "luggageroom", "flashlight", {"spr_luggageroom_battery", "obj_luggageroom_use_battery"}},
      {"level3", "photoworkshop", "obj10", {"spr_photoworkshop_arms", "obj_photoworkshop_use_arms"}},
      {"levelext", "bedroom_ext", "item_8", {"spr_bedroom_ext_8", "obj_bedroom_ext_use_8"}},
  };
  for (const auto& row : cases) {
    for (const int first : {0, 1}) {
      for (const Carry carry : ways) {
        SCOPED_TRACE(std::string(row.halves[first]) + (carry == ways[0] ? ", by clicks" : ", dragged"));
        Visit visit(row.chapter, Join("ho_", row.search), Join("win_", row.search));
        const Searches& searches = visit.GetStory().rules.searches;
        ASSERT_FALSE(searches.IsUnmarkedTask(row.search, row.task));
        carry(visit, row.halves[first], row.halves[1 - first]);
        visit.Wait(1);
        EXPECT_TRUE(searches.IsUnmarkedTask(row.search, row.task));
      }
    }
  }
}

TEST(CarryingTest, SomethingIsFoundWithAToolInTheHand) {
  Visit visit("level3", "ho_photoworkshop", "win_photoworkshop");
  const Searches& searches = visit.GetStory().rules.searches;
  ways[0](visit, "spr_photoworkshop_hook", "spr_photoworkshop_obj1");
  EXPECT_EQ(searches.FoundCount("photoworkshop"), 1);
  EXPECT_FALSE(visit.GetStory().platform.pointer.Dragged());
}

TEST(CarryingTest, ThePoolTakesOnePieceAfterTheOtherWithoutAPause) {
  for (const Carry carry : ways) {
    Visit visit("level2", "ho_swimmingpool", "win_swimmingpool");
    const Searches& searches = visit.GetStory().rules.searches;
    const auto item = [](std::string_view name) { return Join("itm_swimmingpool_", name); };
    const auto place = [](std::string_view name) { return Join("obj_swimmingpool_use_", name); };
    const Vec horse_at = visit.Get(item("horse")).Place();
    carry(visit, item("boatflag"), place("boatflag"));
    EXPECT_EQ(searches.FoundCount("swimmingpool"), 1);
    visit.Wait(2);
    EXPECT_EQ(visit.Get(item("horse")).Place(), horse_at) << "nothing moves under a hand on its way";
    EXPECT_FALSE(visit.Get(item("scissors")).Input());
    // The row closes with the next one, and what a piece belongs to can be taken to it as well.
    carry(visit, item("horse"), place("horse"));
    carry(visit, place("picture"), item("picture"));
    EXPECT_EQ(searches.FoundCount("swimmingpool"), 3);
    EXPECT_TRUE(visit.Get(item("scissors")).Input());
  }
}

TEST(CarryingTest, TheKeyOnThePhotoTakesAClick) {
  for (const Carry carry : ways) {
    Visit visit("level2", "rm_backyard", "use_door_key");
    visit.OpenCloseUp("zz_housedoor");
    carry(visit, "spr_housedoor_key", "obj_housedoor_use_key");
    visit.Wait(2);
    EXPECT_TRUE(visit.Done("use_door_key"));
  }
}

TEST(CarryingTest, EscapePutsBackWhatWasTakenFromItsPlace) {
  Visit visit("level2", "rm_backyard", "use_door_key");
  Pointer& pointer = visit.GetStory().platform.pointer;
  visit.OpenCloseUp("zz_housedoor");
  const Vec photo = visit.Get("spr_housedoor_key").Place();
  visit.Click(photo, 0.1);
  pointer.MoveTo({300, 200});
  for (const bool is_open : {true, false}) {
    pointer.button_pressed.Send(Button::Escape);
    visit.Wait(1);
    EXPECT_FALSE(pointer.Dragged());
    EXPECT_EQ(visit.GetStory().closeups.IsInSubRoom(), is_open);
    EXPECT_TRUE(!is_open || visit.Get("spr_housedoor_key").Place() == photo);
  }
}

}  // namespace
}  // namespace wendlecott
