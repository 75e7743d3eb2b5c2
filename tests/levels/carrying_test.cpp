// What is carried in searches and close-ups: by two clicks, or with the button held.
#include "levels/visit.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// Takes a thing to another one.
using Carry = void (*)(Visit& visit, std::string_view thing, std::string_view target);
// By clicks first, then by dragging. The order matters: tests compare with ways[0] to name the way
// in their messages, and one calls ways[0] when it wants clicks.
constexpr Carry ways[] = {
    [](Visit& visit, std::string_view thing, std::string_view target) {
      // This is read before the thing is taken, so the second click goes where the target stood at
      // first, whatever moves in between.
      const Vec to = visit.Get(target).OnField();
      visit.Click(thing, 0.1);
      visit.Click(to, 0.1);
    },
    [](Visit& visit, std::string_view thing, std::string_view target) { visit.Drag(thing, target, 0.1); }};

TEST(CarryingTest, OnlyTheToolIsCarriedAndItsPlaceAnswers) {
  const struct {
    const char* chapter;
    const char* search;
    const char* task;
    const char* tool;
    const char* place;
  } cases[] = {
      {"level2", "diningroom", "canned_food", "spr_diningroom_can_opener", "obj_diningroom_use_can_opener"},
      {"level3", "luggageroom", "flashlight", "spr_luggageroom_battery", "obj_luggageroom_use_battery"},
      {"level3", "photoworkshop", "obj10", "spr_photoworkshop_arms", "obj_photoworkshop_use_arms"},
      {"levelext", "bedroom_ext", "item_10", "spr_bedroom_ext_10", "obj_bedroom_ext_use_10"},
  };
  for (const auto& row : cases) {
    for (const Carry carry : ways) {
      SCOPED_TRACE(std::string(row.tool) + (carry == ways[0] ? ", by clicks" : ", dragged"));
      Visit visit(row.chapter, Join("ho_", row.search), Join("win_", row.search));
      const Story& story = visit.GetStory();
      // The place alone can't be carried: a click on it leaves the hand empty and brings a remark.
      // Its name doesn't tell that, as the next test carries things with names of the same kind.
      visit.Click(row.place, 0.6);
      EXPECT_FALSE(story.platform.pointer.Dragged());
      EXPECT_TRUE(story.ui.remark_bar.IsUp());
      carry(visit, row.tool, row.place);
      visit.Wait(1);
      EXPECT_TRUE(story.rules.searches.IsUnmarked(row.search, row.task));
    }
  }
}

TEST(CarryingTest, EitherHalfOfAThingCanBeTakenToTheOther) {
  const struct {
    const char* chapter;
    const char* search;
    const char* task;
    std::string halves[2];
  } cases[] = {
      {"level3", "luggageroom", "amulet", {"spr_luggageroom_amulet1", "spr_luggageroom_amulet2"}},
      {"level2", "diningroom", "bolt", {"spr_diningroom_nut", "obj_diningroom_use_nut"}},
      {"levelext", "bedroom_ext", "item_8", {"spr_bedroom_ext_8", "obj_bedroom_ext_use_8"}},
  };
  for (const auto& [chapter, search, task, halves] : cases) {
    for (const int first : {0, 1}) {
      for (const Carry carry : ways) {
        SCOPED_TRACE(halves[first] + (carry == ways[0] ? ", by clicks" : ", dragged"));
        Visit visit(chapter, Join("ho_", search), Join("win_", search));
        // 1 - first is the other half, so a row is tried four times: each half is taken to the
        // other, by clicks and by dragging.
        carry(visit, halves[first], halves[1 - first]);
        visit.Wait(1);
        EXPECT_TRUE(visit.GetStory().rules.searches.IsUnmarked(search, task));
      }
    }
  }
}

TEST(CarryingTest, AToolInTheHandMakesWayForTheNextOne) {
  Visit visit("level3", "ho_luggageroom", "win_luggageroom");
  visit.Click("spr_luggageroom_scissors", 0.1);
  // The scissors are still in the hand from the click when this press comes. It has to let go of
  // them and take the battery, or the battery would never reach its place.
  visit.Drag("spr_luggageroom_battery", "obj_luggageroom_use_battery");
  EXPECT_TRUE(visit.GetStory().rules.searches.IsUnmarked("luggageroom", "flashlight"));
  EXPECT_FALSE(visit.GetStory().platform.pointer.Dragged());
}

TEST(CarryingTest, SomethingIsFoundWithAToolInTheHand) {
  Visit visit("level3", "ho_photoworkshop", "win_photoworkshop");
  const Searches& searches = visit.GetStory().rules.searches;
  // The hook isn't meant for obj1, so the second click finds obj1 and the hook leaves the hand. A
  // count of 1 shows that the hook wasn't found along with it.
  ways[0](visit, "spr_photoworkshop_hook", "spr_photoworkshop_obj1");
  EXPECT_EQ(searches.FoundCount("photoworkshop"), 1);
  EXPECT_FALSE(visit.GetStory().platform.pointer.Dragged());
}

TEST(CarryingTest, AHookBelongsOnTopOfItsHanger) {
  Visit visit("level3", "ho_photoworkshop", "win_photoworkshop");
  visit.GetStory().ui.remark_bar.Hide();
  visit.Wait(1);
  const Object hook = visit.Get("spr_photoworkshop_hook"), hanger = visit.Get("obj_photoworkshop_use_hook");
  // The lower edge of the hook comes to touch the upper edge of the hanger. With a hanger 40 high
  // and a hook 60 high that is 50 above the middle of the hanger, so the hand is 30 above its
  // upper edge when it lets go, and the hook still has to count as hung.
  const Vec above = {0, -(hanger.Size().y + hook.Size().y) / 2};
  visit.Drag(hook.OnField(), hanger.OnField() + above);
  EXPECT_TRUE(visit.GetStory().rules.searches.IsUnmarked("photoworkshop", "obj12"));
}

TEST(CarryingTest, ThePoolTakesWhatTheHandTookFromItsMovingRow) {
  for (const Carry carry : ways) {
    Visit visit("level2", "ho_swimmingpool", "win_swimmingpool");
    const Searches& searches = visit.GetStory().rules.searches;
    const auto item = [](std::string_view name) { return Join("itm_swimmingpool_", name); };
    const auto place = [](std::string_view name) { return Join("obj_swimmingpool_use_", name); };
    // Remembered before anything is taken, to show afterwards that the row has moved to the left.
    const Vec picture_at = visit.Get(item("picture")).OnField();
    // The row moves up while one of them is in the hand.
    int found = 0;
    // The pieces shift as others are taken, so carry looks up each one where it is now. The count
    // has to rise by one each time.
    for (const char* piece : {"boatflag", "flower", "plate", "horse"}) {
      carry(visit, item(piece), place(piece));
      EXPECT_EQ(searches.FoundCount("swimmingpool"), ++found) << piece;
    }
    visit.Wait(1);
    EXPECT_LT(visit.Get(item("picture")).OnField().x, picture_at.x);
    int to_choose_from = 0;
    for (const char* piece :
         {"picture", "scissors", "dollhead", "lockkey", "hammer", "amulet", "cover", "harpoon"}) {
      // Input() adds one or nothing: of the eight pieces that are left, five can be taken now.
      to_choose_from += visit.Get(item(piece)).Input();
    }
    EXPECT_EQ(to_choose_from, 5);
    visit.Click(place("picture"), 0.1);
    EXPECT_FALSE(visit.GetStory().platform.pointer.Dragged()) << "only the missing piece can be carried";
  }
}

TEST(CarryingTest, AnItemComesAlongIntoItsCloseUpAndOutOfIt) {
  Visit visit("level1", "rm_park", "use_magnet");
  visit.Bar().Open();
  visit.Wait(1);
  const Object magnet = visit.Get("inv_magnet");
  visit.Click(magnet.OnField(), 0.3);
  // The hand has to hold the very same magnet in the close-up and, where the name is empty, back
  // in the room.
  const auto expect_held = [&](std::string_view closeup) {
    EXPECT_EQ(visit.GetStory().closeups.Current(), closeup);
    EXPECT_EQ(visit.GetStory().platform.pointer.Dragged(), magnet);
  };
  visit.Click("gzz_park_gates");
  expect_held("zz_gates");
  visit.Click("obj_int_frame_subroom_button_zz_gates");
  expect_held("");
  visit.Click("gzz_park_gates", 0.3);  // and on before it is fully there
  // The close-up is still on its way, so OnField would give a place it is just passing. The click
  // is aimed at where the place will be: its position within the close-up, counted from {512,
  // 364}.
  visit.Click(Vec{512, 364} + visit.Get("obj_gates_use_magnet").Position(), 2);
  EXPECT_TRUE(visit.Done("use_magnet"));
}

// What was taken goes back where it was, and the rules open.
TEST(CarryingTest, AButtonIsPressedWithAPieceInTheHand) {
  const struct {
    const char* chapter;
    const char* place;
    const char* piece;
    Vec aside;  // the hand rests there on its way
  } cases[] = {{"level1", "mg_mindplace_1", "obj_mindplace_1_circle2", {512, 400}},
               {"level1", "mg_superglobe", "obj_superglobe_dot_19", {512, 400}},
               {"level3", "mg_repairs", "spr_repairs_wheel_2", {300, 600}}};
  for (const auto& [chapter, place, piece, aside] : cases) {
    SCOPED_TRACE(place);
    Visit visit(chapter, place, Join("win_", GetObjectName(place)));
    visit.Wait(4);
    Pointer& pointer = visit.GetStory().platform.pointer;
    // Here circle1 is first drawn to circle2, which shows arrow_1. The arrow is there before
    // circle2 is taken, and it has to outlast the piece being put back.
    if (std::string_view(piece).ends_with("circle2")) {
      visit.Drag("obj_mindplace_1_circle1", piece);
      ASSERT_EQ(visit.Get("obj_mindplace_1_arrow_1").Alpha(), 1);
    }
    const Vec at = visit.Get(piece).OnField();
    visit.Click(at, 0.5);
    ASSERT_TRUE(pointer.Dragged());
    pointer.MoveTo(aside);
    visit.Click("spr_int_button_info");
    EXPECT_FALSE(pointer.Dragged());
    EXPECT_TRUE(visit.GetStory().ui.CloserOfTop({})) << "the rules";
    EXPECT_LT(Distance(visit.Get(piece).OnField(), at), 20);
    // The arrow is looked up for the first board alone, since || stops at the left side for the
    // others.
    EXPECT_TRUE(place != std::string_view("mg_mindplace_1") ||
                visit.Get("obj_mindplace_1_arrow_1").Alpha() == 1);
  }
}

TEST(CarryingTest, TheBarScrollsWithAnItemInTheHand) {
  Visit visit("level1", "rm_park", "use_magnet");
  // Five more items make the bar long enough to scroll. The magnet is then brought into view, so
  // that the click can reach it.
  for (const char* more : {"inv_glue", "inv_funnel", "inv_dagger", "inv_rope", "inv_signet"})
    visit.Bar().Add(more);
  visit.Bar().Open();
  visit.Bar().BringIntoView("inv_magnet");
  visit.Wait(1);
  visit.Click("inv_magnet");
  const Object rope = visit.Get("inv_rope");
  const double x = rope.OnField().x;
  visit.Click("obj_int_inventory_btn_right");
  EXPECT_LT(rope.OnField().x, x);
  EXPECT_EQ(visit.GetStory().platform.pointer.Dragged(), visit.Get("inv_magnet"));
}

TEST(CarryingTest, APlaceTellsWhyItRefusesAnItem) {
  const struct {
    const char* chapter;
    const char* room;
    const char* before;  // this event
    const char* closeup;
    const char* item;
    const char* place;
    const char* remark;
  } cases[] = {
      // It fits, and something else has to be done there first.
      {"levelext", "booth_ext", "use_slide", "filmstripprojector", "inv_lens",
       "obj_filmstripprojector_use_lens", "bbt_filmstripprojector_use_slide"},
      {"levelext", "booth_ext", "use_slide", "filmstripprojector", "inv_lens",
       "spr_filmstripprojector_blurred", "bbt_filmstripprojector_use_slide"},
      // It has work in the same close-up, in another one, or behind another way.
      {"levelext", "docks", "use_screwdriver_ext", "body_ext", "inv_screwdriver_ext",
       "obj_body_ext_use_harboremblem", "bbt_body_ext_use_harboremblem"},
      {"level2", "backyard", "use_awl", "housedoor", "inv_awl", "obj_housedoor_leaf", "bbt_beside_its_place"},
      {"level1", "park", "use_rakes", "gates", "inv_rakes", "obj_gates_use_magnet", "bbt_gates_rakes_wrong"},
      {"level2", "gloomystreet", "use_jack", "", "inv_jack", "gzz_gloomystreet_car", "bbt_car_jack_wrong"},
  };
  for (const auto& row : cases) {
    SCOPED_TRACE(row.remark);
    Visit visit(row.chapter, Join("rm_", row.room), row.before);
    // Some of these visits begin with the item in the bar already, and it must not be added a
    // second time.
    if (!visit.Bar().Has(row.item)) visit.Bar().Add(row.item);
    // An empty name means that the item is used in the room itself, as the jack is on the car.
    if (*row.closeup) visit.OpenCloseUp(Join("zz_", row.closeup));
    visit.Use(row.item, row.place);
    EXPECT_EQ(visit.Get("txt_int_blackbartext").Text(), visit.GetStory().platform.strings.Get(row.remark));
    // A refusal must not use up the item.
    EXPECT_TRUE(visit.Bar().Has(row.item));
  }
}

TEST(CarryingTest, TheKeyOnThePhotoTakesAClick) {
  for (const Carry carry : ways) {
    Visit visit("level2", "rm_backyard", "use_door_key");
    visit.OpenCloseUp("zz_housedoor");
    // Neither the photo nor the mat is the right target. After each of them the key has to be
    // ready to be taken again from its place, or the third try, to where it belongs, would fail.
    carry(visit, "spr_housedoor_key", "obj_housedoor_clk_photo");
    carry(visit, "spr_housedoor_key", "obj_housedoor_mat");
    EXPECT_TRUE(visit.Get("spr_housedoor_key").Visible()) << "it is still on the photo";
    carry(visit, "spr_housedoor_key", "obj_housedoor_use_key");
    visit.Wait(2);
    EXPECT_TRUE(visit.Done("use_door_key"));
  }
}

TEST(CarryingTest, EscapePutsBackWhatWasTakenFromItsPlace) {
  Visit visit("level2", "rm_backyard", "use_door_key");
  Pointer& pointer = visit.GetStory().platform.pointer;
  visit.OpenCloseUp("zz_housedoor");
  const Vec photo = visit.Get("spr_housedoor_key").OnField();
  visit.Click(photo, 0.1);
  pointer.MoveTo({300, 200});
  // Escape undoes one thing at a time: the first press gives the key back and leaves the close-up
  // open, the second closes it. Where the key lies is compared after the first press alone, while
  // the close-up is still there.
  for (const bool is_open : {true, false}) {
    pointer.button_pressed.Send(Button::Escape);
    visit.Wait(1);
    EXPECT_FALSE(pointer.Dragged());
    EXPECT_EQ(visit.GetStory().closeups.IsAnyOpen(), is_open);
    EXPECT_TRUE(!is_open || visit.Get("spr_housedoor_key").OnField() == photo);
  }
}

TEST(CarryingTest, TheMenuOpensWithAToolInTheHand) {
  Visit visit("level2", "ho_diningroom", "win_diningroom");
  visit.Click("spr_diningroom_can_opener", 0.5);
  // The click has to reach the button although the hand is full: the window comes up, and the can
  // opener leaves the hand.
  visit.Click("obj_int_button_menu");
  EXPECT_TRUE(visit.GetStory().ui.window.Top());
  EXPECT_FALSE(visit.GetStory().platform.pointer.Dragged());
}

}  // namespace
}  // namespace wendlecott
