// The inventory bar: its books, and the bar itself, played by the pointer.
#include <gtest/gtest.h>

#include "core/house.h"
#include "interface/ui.h"

namespace wendlecott {
namespace {

// Items are single letters. "+a" adds one, "-a" removes it, "?a" brings it into view, "<" and ">" scroll.
std::string InView(const std::string& script) {
  // Five slots, as in the bar itself, so with seven items two lie outside the view.
  InventoryModel model(5);
  for (std::size_t i = 0; i < script.size(); ++i) {
    if (script[i] == '<' || script[i] == '>') {
      model.Scroll(script[i] == '<' ? -1 : 1);
      continue;
    }
    // The letter after the sign names the item. The extra step at the end of the loop skips it, so
    // each +, - or ? needs a letter behind it.
    const std::string item(1, script[i + 1]);
    if (script[i] == '+') model.Add(item);
    if (script[i] == '-') model.Remove(item);
    if (script[i] == '?') model.BringIntoView(item);
    ++i;
  }
  std::string seen = model.HasMoreLeft() ? "<" : "";
  for (std::size_t i = 0; i < model.Entries().size(); ++i) {
    if (model.IsInView(static_cast<int>(i))) seen += model.Entries()[i].item;
  }
  return seen + (model.HasMoreRight() ? ">" : "");
}

TEST(InventoryModel, TheWindowFollowsWhatComesAndGoes) {
  const std::string seven = "+a+b+c+d+e+f+g";
  // Seven items leave the view on the last five, cdefg, with a and b to the left. Removing e lets
  // b slide in from the left, since nothing lies to the right; after ?a the gap is filled from the
  // right instead. Scrolling stops at both ends: <<< goes from the third item to the first and no
  // further, and > then shows b to f. An unknown item such as x changes nothing.
  const std::pair<std::string, const char*> cases[] = {
      {"", ""},
      {"+a+b+a", "ab"},
      {seven, "<cdefg"},
      {seven + "+b", "<bcdef>"},   // a copy of what lies to the left
      {seven + "?a+g", "<cdefg"},  // and to the right
      {seven + "-a", "<cdefg"},
      {seven + "-e", "<bcdfg"},
      {seven + "?a-g", "abcde>"},
      {seven + "?a-b", "acdef>"},
      {seven + "?e?x-x", "<cdefg"},
      {seven + "<", "<bcdef>"},
      {seven + "<<<>", "<bcdef>"},
      {seven + ">", "<cdefg"},
  };
  for (const auto& [script, seen] : cases) EXPECT_EQ(InView(script), seen) << script;
}

// An attic with two keys and a lock, and a yard beside it.
class Attic : public Chapter {
 public:
  using Chapter::Chapter;
  void Start(const std::string&) override {
    if (IsInMenu()) return;
    ui.Add({&bar, &ui.hud.lock_button});
    for (const char* item : {"inv_key", "inv_a", "inv_b", "inv_c", "inv_d", "inv_e", "inv_f"}) {
      bar.DefineItem(item, "key3");
    }
    // The last argument makes it an item that is opened by a click and can't be carried.
    bar.DefineItem("inv_box", "card_box_open", true);
    for (const char* room : {"rm_attic", "rm_yard"}) rooms.Define(std::make_unique<Room>(room));
    // Both events end in the same inv_key, which gives the tests two copies for one pile.
    for (const auto& [event, x] : {std::pair{"get_key", 300.}, {"get_key2", 400.}}) {
      const std::string thing = Join("spr_", event);
      progress.steps.push_back({.event = event, .room = "rm_attic"});
      scene["rm_attic"].Add({.name = thing,
                             .kind = Kind::Picture,
                             .at = {x, 200},
                             .size = {50, 50},
                             .on_press = [this, event = std::string(event)] {
                               // Done at the press and not at the end of the flight, so a game
                               // saved in mid-flight already counts the key.
                               progress.SetDone(event);
                               events.Fire(event);
                             }});
      // Adding from a subscriber and not from the press lets a saved game fill the bar the same
      // way. The last argument runs when the item has arrived.
      events.AddSubscriber(event, [this, thing] { bar.Add("inv_key", thing, [this] { ++arrived; }); });
    }
    // It takes no presses; it is only the place that on_use compares with the item.
    scene["rm_attic"].Add({.name = "obj_lock", .at = {700, 300}, .size = {60, 60}, .input = false});
    // The answer tells the bar whether the item was used; on false the item flies home. A tool
    // that is kept answers true as well, without being removed.
    bar.on_use = [this](const std::string& item, Object dragged) {
      if (!LiesOn(dragged, scene["obj_lock"], false)) return false;
      if (uses_up) bar.Remove(item);
      return true;
    };
    bar.on_wrong_use = [this] { ++wrong; };
    bar.on_open_item = [this](const std::string& item) { opened += item; };
    // Last, because the events of steps already done need the items, rooms and subscribers from
    // above.
    Load(ProgressType::Std, "rm_attic");
  }

  // Declared before bar, which refers into it.
  Ui ui{*this};
  Inventory& bar = ui.hud.inventory;
  int arrived = 0;
  int wrong = 0;
  bool uses_up = true;
  std::string opened;
};

struct Bar : ProgramOf<Attic> {
  explicit Bar(bool autohide) {
    // Set and saved before the chapter starts, so that its bar begins with it.
    game.profile.inventory_autohide = autohide;
    game.SaveProfile();
    game.Start("level1");
    platform.Advance(1);
  }
  ~Bar() { EXPECT_EQ(platform.log.Mistakes(), Trace{}); }

  // Fetched anew each time, because SwitchTo replaces the chapter.
  Attic& attic() { return GetChapter(); }
  Inventory& bar() { return attic().bar; }
  Object Get(std::string_view name) { return platform.scene[name]; }

  // Both heights are compared exactly, so while the bar is moving neither IsOpen nor IsClosed
  // holds.
  bool IsOpen() { return Get("obj_int_inventory").Position().y == -5; }
  bool IsClosed() { return Get("obj_int_inventory").Position().y == 90; }
  void ClickHeader() { platform.pointer.Click(Get("spr_int_inventory_header").OnField()); }

  // Moves there in two steps, as a hand does.
  void Drag(Object thing, Vec to) {
    platform.pointer.MoveTo(thing.OnField());
    platform.pointer.Press();
    platform.pointer.MoveTo((thing.OnField() + to) * 0.5);
    platform.Advance(0.3);
    platform.pointer.MoveTo(to);
    platform.pointer.Release();
  }
  // In the bar, in a slot from 0, ready to be taken.
  void ExpectAtRest(std::string_view item, int slot) {
    const Object thing = Get(item);
    // Slots lie 100 apart from 312 on, so slot 4 is at 712.
    EXPECT_LT(Distance(thing.OnField(), {312. + 100 * slot, 687}), 0.01) << item;
    // The item hangs two levels below the node that bears its name: inv_a lies under
    // sub_int_inventory_a, and the level between scales it to 0.7.
    EXPECT_EQ(thing.Parent().Parent().Name(), Join("sub_int_inventory_", GetObjectName(item)));
    EXPECT_DOUBLE_EQ(thing.Parent().Scale().x, 0.7);
    EXPECT_TRUE(thing.Input());
  }
};

TEST(Inventory, WhatIsTakenFliesIntoTheBarWhichOpensForItAndClosesAgain) {
  Bar test(true);
  EXPECT_TRUE(test.IsClosed());
  test.platform.pointer.Click({300, 200});
  // The second click comes before any time has passed and must not take the key twice; arrived
  // ends at 1.
  test.platform.pointer.Click({300, 200});
  test.platform.Advance(0.45);
  EXPECT_TRUE(test.IsOpen());
  test.attic().rooms.GoTo("rm_yard");
  // The flight goes on though its room is left: at 0.79 seconds it is under way, at 0.81 it has
  // ended. The bar waits up to half a second more, so at 1.32 it is closed.
  test.platform.Advance(0.34);
  EXPECT_EQ(test.attic().arrived, 0);
  test.platform.Advance(0.02);
  EXPECT_EQ(test.attic().arrived, 1);
  EXPECT_FALSE(test.Get("spr_get_key"));
  test.ExpectAtRest("inv_key", 0);
  EXPECT_TRUE(test.IsOpen());
  test.platform.Advance(0.51);
  EXPECT_TRUE(test.IsClosed());
}

TEST(Inventory, AQuickHandUsesAnItemWhereItIsItself) {
  Bar test(false);
  test.platform.pointer.Click({300, 200});
  test.platform.Advance(2);
  Pointer& pointer = test.platform.pointer;
  pointer.MoveTo(test.Get("inv_key").OnField() + Vec{0, 50});  // by its name, far below the item
  pointer.Press();
  // No time passes between press and release. The pointer ends 25 above the middle of the lock,
  // which reaches 30 up; with the grip of 50 kept, the item's middle would lie 75 above it. So the
  // item has to be centred on the pointer to count.
  pointer.MoveTo(test.Get("obj_lock").OnField() - Vec{0, 25});
  pointer.Release();
  EXPECT_FALSE(test.bar().Has("inv_key"));
}

TEST(Inventory, AClickOnAnItemIsMeantForThatOne) {
  Bar test(false);
  Pointer& pointer = test.platform.pointer;
  for (const char* item : {"inv_a", "inv_b", "inv_c"}) test.bar().Add(item);
  test.platform.Advance(1);
  pointer.Click(test.Get("inv_a").OnField());
  test.platform.Advance(1);
  pointer.Click(test.Get("inv_c").OnField());
  EXPECT_EQ(pointer.Dragged(), test.Get("inv_c")) << "the other one goes back";

  // What was just used is still at work, and the bar closes up meanwhile.
  for (const auto& [used, seconds] : {std::pair{"inv_a", 0.3}, std::pair{"inv_b", 0.6}}) {
    test.bar().LayBack();
    test.platform.Advance(1);
    // Where inv_c lies before the bar closes up. It moves from slot 2 to 1 when inv_a goes, and
    // from 1 to 0 when inv_b goes.
    const Vec at = test.Get("inv_c").OnField();
    test.attic().timers.Delay(seconds, test.attic().locks.Until());
    test.bar().Remove(used);
    // Input is locked for the first 0.3 or 0.6 seconds, so the click has to be kept, and kept for
    // inv_c, not for whatever lies at that place when the lock ends.
    pointer.Click(at);
    test.platform.Advance(1);
    EXPECT_EQ(pointer.Dragged(), test.Get("inv_c")) << seconds;
  }
}

TEST(Inventory, CopiesLieOnOnePile) {
  Bar test(false);
  test.platform.pointer.Click({300, 200});
  test.platform.Advance(0.1);
  test.platform.pointer.Click({400, 200});
  // At 0.85 seconds the first flight of 0.8 is over and the second, begun 0.1 later, is not, so a
  // single key shows no number.
  test.platform.Advance(0.75);
  const Object number = test.Get("txt_inv_key_count");
  EXPECT_FALSE(number.Visible());
  test.platform.Advance(1);
  EXPECT_TRUE(number.Visible());
  EXPECT_EQ(number.Text(), "2");
  EXPECT_EQ(test.attic().arrived, 2);
  test.ExpectAtRest("inv_key", 0);
}

TEST(Inventory, AFlightReportsItsEndAlsoWhenTheItemIsGoneAgain) {
  Bar test(true);
  test.platform.pointer.Click({300, 200});
  test.platform.Advance(0.4);
  // Goes while its flight is still on. The flight must report all the same, or whoever waits for
  // its end would wait for good. Only the second key is then counted.
  test.bar().Remove("inv_key");
  test.platform.pointer.Click({400, 200});
  test.platform.Advance(3);
  EXPECT_EQ(test.attic().arrived, 2);
  EXPECT_EQ(test.Get("txt_inv_key_count").Text(), "1");
  EXPECT_TRUE(test.IsClosed());
}

TEST(Inventory, ASavedGameFillsTheBarAtOnce) {
  for (const bool autohide : {true, false}) {
    Bar test(autohide);
    test.platform.pointer.Click({300, 200});
    test.platform.pointer.Click({400, 200});
    test.game.SaveProfile();  // in mid-flight
    // The new chapter has its own arrived, from 0, so the 2 comes from the saved steps alone. A
    // hundredth of a second is too short for a flight.
    test.game.SwitchTo("level1");
    test.platform.Advance(0.01);
    EXPECT_EQ(test.attic().arrived, 2);
    EXPECT_TRUE(test.platform.flights.Carried().empty());
    EXPECT_EQ(test.Get("txt_inv_key_count").Text(), "2");
    EXPECT_FALSE(test.Get("spr_get_key"));
    test.platform.Advance(1);
    EXPECT_EQ(test.IsOpen(), !autohide);
    EXPECT_EQ(test.IsClosed(), autohide);
  }
}

TEST(Inventory, AnItemIsUsedUpOrFliesHome) {
  struct Case {
    const char* what;
    Vec to;
    bool uses_up;
    bool stays;
    int wrong;
  };
  // Letting go over the bar counts as laying the item back, not as a wrong use.
  const Case cases[] = {
      {"on the lock", {700, 300}, true, false, 0},
      {"a tool that is kept", {700, 300}, false, true, 0},
      {"beside it", {500, 300}, true, true, 1},
      {"back into the bar", {600, 700}, true, true, 0},
  };
  for (const Case& each : cases) {
    for (const bool by_clicks : {false, true}) {
      SCOPED_TRACE(Join(each.what, by_clicks ? ", by clicks" : ""));
      Bar test(false);
      test.attic().uses_up = each.uses_up;
      test.bar().Add("inv_a");
      test.bar().Add("inv_b");
      test.platform.Advance(1);
      const Object item = test.Get("inv_b");
      if (by_clicks) {
        test.platform.pointer.Click(item.OnField());
        test.platform.Advance(0.5);
        EXPECT_EQ(test.platform.device.cursor, CursorShape::None);
        test.platform.pointer.Click(each.to);
      } else {
        test.Drag(item, each.to);
      }
      EXPECT_EQ(test.bar().Has("inv_b"), each.stays);
      EXPECT_EQ(test.attic().wrong, each.wrong);
      EXPECT_EQ(test.platform.device.cursor, CursorShape::Arrow);
      if (each.stays) {
        EXPECT_LT(Distance(item.OnField(), each.to), 1) << "it flies from where it was let go";
        // Had this click caught it, the item would hang on the pointer and not be at rest a second
        // later.
        test.platform.pointer.Click(item.OnField());  // nobody catches it on its way
        test.platform.pointer.MoveTo({10, 10});
      }
      test.platform.Advance(1);
      test.ExpectAtRest("inv_a", 0);
      if (each.stays) test.ExpectAtRest("inv_b", 1);
    }
  }
}

TEST(Inventory, AnItemInTheHandGoesBackWhenAWindowOpens) {
  Bar test(false);
  test.attic().ui.Add({&test.attic().ui.window});
  test.bar().Add("inv_a");
  test.platform.Advance(1);
  test.platform.pointer.Click(test.Get("inv_a").OnField());
  test.platform.pointer.MoveTo({700, 300});  // over the lock
  test.attic().ui.dialogs.Show("options", "game");
  // The item leaves the hand as the window opens, so the release over the lock has nothing to use.
  // uses_up is true here, so inv_a would be gone otherwise.
  EXPECT_FALSE(test.platform.pointer.Dragged());
  test.platform.pointer.Release();
  test.platform.Advance(1);
  EXPECT_TRUE(test.bar().Has("inv_a"));
  test.attic().ui.dialogs.CloseTop();
  test.platform.Advance(1);
  test.ExpectAtRest("inv_a", 0);
}

TEST(Inventory, AButtonIsClickedWithWhateverIsInTheHand) {
  Bar test(false);
  int presses = 0, scolds = 0;
  AddButton(test.attic(), test.attic().interface_hub,
            {.name = "obj_lamp", .at = {900, 400}, .on_press = [&] { ++presses; }});
  test.bar().on_wrong_use = [&] { ++scolds; };
  test.bar().Add("inv_a");
  test.platform.Advance(1);
  test.platform.pointer.Click(test.Get("inv_a").OnField());
  test.platform.pointer.Click({900, 400});
  EXPECT_EQ(presses, 1);
  EXPECT_EQ(scolds, 0);
  test.platform.Advance(1);
  test.ExpectAtRest("inv_a", 0);
}

// A key has opened it: no press has taken the remark away.
TEST(Inventory, ARemarkGoesWhenAWindowOpens) {
  Bar test(false);
  Ui& ui = test.attic().ui;
  ui.Add({&ui.window, &ui.remark_bar});
  test.platform.strings.Add("bbt_lock", "It is shut.");
  ui.remark_bar.Show("bbt_lock");
  test.platform.Advance(1);
  ASSERT_TRUE(ui.remark_bar.IsUp());
  ui.dialogs.Show("options", "game");
  test.platform.Advance(1);
  EXPECT_FALSE(ui.remark_bar.IsUp());
}

TEST(Inventory, AnItemThatGoesWhileItIsDraggedLeavesTheHandEmpty) {
  Bar test(true);
  test.bar().Add("inv_a");
  test.ClickHeader();
  test.platform.Advance(1);
  test.platform.pointer.MoveTo(test.Get("inv_a").OnField());
  test.platform.pointer.Press();
  test.platform.pointer.MoveTo({500, 300});
  test.platform.Advance(20);
  EXPECT_TRUE(test.IsOpen()) << "the hand is still full";
  test.bar().Remove("inv_a");
  EXPECT_FALSE(test.platform.pointer.Dragged());
  EXPECT_EQ(test.platform.device.cursor, CursorShape::Arrow);
  test.platform.pointer.Release();
  // The ten seconds begin anew once the hand is empty: after 5 the bar is open, after 11 closed.
  test.platform.Advance(5);
  EXPECT_TRUE(test.IsOpen());
  test.platform.Advance(6);
  EXPECT_TRUE(test.IsClosed());

  test.bar().Add("inv_a");
  test.ClickHeader();
  test.platform.Advance(1);
  test.ExpectAtRest("inv_a", 0);
  EXPECT_EQ(test.platform.scene.TakerAt({275, 660}), test.Get("inv_a")) << "all of its slot takes hold of it";
}

TEST(Inventory, TheArrowsPageThroughManyItems) {
  Bar test(false);
  for (const char* item : {"inv_a", "inv_b", "inv_c", "inv_d", "inv_e", "inv_f"}) test.bar().Add(item);
  test.platform.Advance(1);
  test.ExpectAtRest("inv_b", 0);
  test.ExpectAtRest("inv_f", 4);
  const Object left = test.Get("obj_int_inventory_btn_left"), right = test.Get("obj_int_inventory_btn_right");
  EXPECT_TRUE(left.Input());
  EXPECT_FALSE(right.Input());
  test.platform.pointer.Click(left.OnField());
  test.platform.pointer.Click(left.OnField());
  EXPECT_FALSE(left.Input());
  test.platform.Advance(1);
  test.ExpectAtRest("inv_a", 0);
  test.ExpectAtRest("inv_e", 4);
  EXPECT_EQ(test.Get("hub_int_inventory_f").Alpha(), 0);
  test.bar().BringIntoView("inv_f");
  test.platform.Advance(1);
  test.ExpectAtRest("inv_f", 4);
}

TEST(Inventory, EachNotchOfTheWheelMovesItWhereItsArrowsCouldBePressed) {
  Bar test(false);
  for (const char* item : {"inv_a", "inv_b", "inv_c", "inv_d", "inv_e", "inv_f", "inv_key"})
    test.bar().Add(item);
  test.platform.Advance(1);
  Pointer& pointer = test.platform.pointer;
  const auto expect_leftmost = [&](const char* item) {
    test.platform.Advance(1);
    test.ExpectAtRest(item, 0);
  };
  // A positive turn moves towards the first item. The view begins at inv_c, so two notches reach
  // inv_a.
  pointer.wheel_turned.Send(1);
  pointer.wheel_turned.Send(1);
  expect_leftmost("inv_a");
  // Surplus notches aren't saved up: one back moves on to inv_b at once.
  pointer.wheel_turned.Send(3);  // there is no more
  pointer.wheel_turned.Send(-1);
  expect_leftmost("inv_b");
  {
    const InputLock lock = test.attic().locks.Lock();
    // A turn under a lock does nothing, and neither does the one below, with an item in the hand.
    pointer.wheel_turned.Send(-1);
  }
  expect_leftmost("inv_b");
  pointer.StartDrag(test.Get("inv_c"));
  pointer.wheel_turned.Send(-1);
  pointer.Release();
  expect_leftmost("inv_b");
}

TEST(Inventory, TheBarOpensByAClickAndClosesByItself) {
  Bar test(true);
  test.ClickHeader();
  test.ClickHeader();
  test.platform.Advance(10.4);
  EXPECT_TRUE(test.IsOpen()) << "a double click opens it, for ten seconds";
  test.platform.Advance(0.6);
  EXPECT_TRUE(test.IsClosed());

  test.bar().Add("inv_a");
  // With the bar closed, the item's middle is 95 lower than at rest, at 782, so 760 still lies on
  // it.
  test.platform.pointer.Click({312, 760});  // on the item
  test.platform.Advance(0.2);
  test.platform.pointer.Click({312, 760});
  test.platform.pointer.MoveTo({10, 10});
  EXPECT_FALSE(test.platform.pointer.Dragged()) << "both clicks are meant for the bar";
  test.platform.Advance(1);
  test.bar().Open();
  test.platform.Advance(1);
  EXPECT_TRUE(test.IsOpen()) << "a hint never closes it";
  test.ClickHeader();
  test.platform.Advance(0.55);
  EXPECT_TRUE(test.IsClosed());
}

TEST(Inventory, ThePinHoldsTheBarOpenAndIsRemembered) {
  Bar test(true);
  const Object pin = test.Get("obj_int_button_lock");
  test.platform.pointer.Click(pin.OnField());
  // Three times the usual stay, and then a click on the header: neither closes a pinned bar.
  test.platform.Advance(30);
  test.ClickHeader();
  test.platform.Advance(1);
  EXPECT_TRUE(test.IsOpen());
  EXPECT_FALSE(test.game.profile.inventory_autohide);
  test.platform.pointer.Click(pin.OnField());
  test.platform.Advance(0.55);
  EXPECT_TRUE(test.IsClosed());
  EXPECT_TRUE(test.game.profile.inventory_autohide);
}

TEST(Inventory, AComplexItemIsOpenedAndShowsWhetherThereIsSomethingToDo) {
  Bar test(false);
  const Object sign = test.Get("inv_box_plus"), signs = test.Get("spr_box_plus");
  test.bar().SetBadge("inv_box", Badge::Plus);  // before the player has it
  const Color bright = sign.Tint();
  test.bar().SetBadge("inv_box", Badge::PlusNoact);
  EXPECT_LT(sign.Tint().r, bright.r);
  test.bar().Add("inv_box");
  test.Drag(test.Get("inv_box"), {500, 300});
  EXPECT_EQ(test.attic().opened, "") << "it can't be carried";
  test.ExpectAtRest("inv_box", 0);
  test.platform.pointer.Click(test.Get("inv_box").OnField());
  EXPECT_EQ(test.attic().opened, "inv_box");

  test.game.profile.gamemode = GameMode::Custom;
  test.game.profile.gamemode_custom.plus_inv = false;
  // Tells the chapter of the changed mode, which hides the signs since plus_inv is off.
  test.attic().UpdateGameMode();
  EXPECT_FALSE(signs.Visible());
}

}  // namespace
}  // namespace wendlecott
