// A locked box among the items: its panel, what is used in it, and what comes out.
#include <gtest/gtest.h>

#include <set>

#include "core/play.h"
#include "interface/complex_panel.h"
#include "interface/loupe.h"
#include "interface/pet.h"
#include "interface/ui.h"
#include "interface/waiting_screen.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// Tests the panels of inventory items, with remarks, loupe, pet and spare panels beside them.
// Study sets up a box whose hooks write to a trace through Tell, and a bag that has no hooks;
// Visit puts both into the inventory and clicks on them. Opening and closing take time, so the
// tests move the clock on, compare what is shown and then read the trace to see the order of the
// hooks. Calls that come too early, while something is still opening, are expected to have no
// effect.
class Study : public Chapter {
 public:
  Study(Game& its_game, std::string its_name, Trace& trace)
      : Chapter(its_game, std::move(its_name)), trace_(trace) {}

  void Start(const std::string&) override {
    if (IsInMenu()) return;
    ui.Add({&ui.hud.item_panel, &ui.hud.inventory, &ui.remark_bar});
    progress.steps = {{.event = "use_key"}, {.event = "get_ring"}};
    rooms.Define(std::make_unique<Room>("rm_hall"));
    closeups.Define("zz_desk");
    scene["zz_desk"].SetSize({600, 400});
    SetBox();
    Load(ProgressType::Std, "rm_hall");
  }

  // Declared before rules, which holds on to it and so must be built later and destroyed earlier.
  Ui ui{*this};
  GameRules rules{*this, ui};

 private:
  void SetBox() {
    ui.hud.inventory.DefineItem("inv_box", "card_box_open", true);
    ui.hud.inventory.DefineItem("inv_bag", "wallet", true);
    ui.hud.inventory.DefineItem("inv_ring", "signet");
    ui.hud.item_panel.Define("inv_bag");
    // Kept as a reference, so that the hooks set below land in the panel's own record and not in a
    // copy.
    CloseUpHooks& hooks = ui.hud.item_panel.Define("inv_box");
    const Object box = scene["deploy_inv_box"].SetSize({500, 300});
    // The position counts from the middle of the panel, which opens at {512, 318}; this place
    // therefore lies at {612, 318} on the field.
    box.Add({.name = "obj_box_use_key", .kind = Kind::Picture, .at = {100, 0}, .size = {60, 60}});
    // Pairs each name with a pointer to the matching member, so one lambda serves all four hooks
    // and reports its own moment.
    for (const auto& [moment, hook] : std::initializer_list<std::pair<const char*, Callback CloseUpHooks::*>>{
             {"PreOpen", &CloseUpHooks::PreOpen},
             {"Open", &CloseUpHooks::Open},
             {"PreClose", &CloseUpHooks::PreClose},
             {"Close", &CloseUpHooks::Close}}) {
      hooks.*hook = [this, moment] { Tell(moment); };
    }
    events.AddSubscriber(
        "use_key", [this] { Tell("redrawn"); }, "inv_box");
    // Once use_key is done, closing the box runs take. It marks get_ring as done, which keeps the
    // result from being given again, and swaps the box for the ring. Its own call of Close comes
    // while the panel is already closing and must not start a second round of hooks.
    rules.items.Add({.item = "box", .events = {"use_key"}, .result = "get_ring", .take = [this] {
                       Tell("take");
                       progress.SetDone("get_ring");
                       ui.hud.inventory.Remove("inv_box");
                       ui.hud.inventory.Add("inv_ring");
                       rules.items.Close();
                     }});
  }
  // Adds the state of the panel to the word, so the trace shows when a hook ran as well as that it
  // ran. A plain "PreOpen" means that the panel already had its name but did not yet count as
  // being on the screen.
  void Tell(const char* what) {
    const ItemPanel& panel = ui.hud.item_panel;
    trace_.push_back(Join(what, panel.IsOnScreen() ? ", on screen" : "",
                          panel.GetCurrentName().empty() ? ", nameless" : ""));
  }
  Trace& trace_;
};

struct Visit : Play<Study> {
  Visit() {
    Inventory& bar = GetChapter().ui.hud.inventory;
    bar.Add("inv_box");
    bar.Add("inv_bag");
    bar.SetHidesItself(false, true);
    platform.Advance(2);
  }
  std::string Shown() { return GetChapter().ui.hud.item_panel.Current(); }
  // Hides the version of the base to give it a default wait of one second, enough for a panel to
  // open or close fully.
  void ClickOn(std::string_view object, double seconds = 1) { Play::ClickOn(object, seconds); }
};

TEST(ComplexItems, OpenOverEverythingAndTellTheirHooksInOrder) {
  Visit play;
  Study& study = play.GetChapter();
  study.closeups.Open("zz_desk");
  play.platform.Advance(1);
  // The event is still waiting when the box is clicked. Its subscriber runs before PreOpen, while
  // the panel has no name yet, hence "redrawn, nameless" at the head of the trace.
  study.events.FireSoon("use_key");
  play.ClickOn("inv_box", 0.4);
  EXPECT_EQ(play.Shown(), "");
  study.rules.items.Close();  // too early: it stays
  play.platform.Advance(1);
  EXPECT_EQ(play.Shown(), "deploy_inv_box");
  EXPECT_FALSE(study.closeups.IsAnyOpen());
  EXPECT_EQ(play.Told(), (Trace{"redrawn, nameless", "PreOpen", "Open"}));

  // The panel is 500 by 300 around {512, 318}, so it spans 262 to 762 across and 168 to 468 down.
  // The point {312, 418} is inside it, {20, 300} is not.
  play.platform.pointer.Click({512 - 200, 318 + 100});  // inside
  play.platform.Advance(1);
  EXPECT_EQ(play.Shown(), "deploy_inv_box");
  play.platform.pointer.Click({20, 300});  // beside it
  // The name is gone at once, while the hooks are checked after another second.
  EXPECT_EQ(play.Shown(), "");
  play.platform.Advance(1);
  EXPECT_EQ(play.Told(), (Trace{"PreClose", "Close"}));
  EXPECT_FALSE(play.platform.scene["deploy_inv_box"].IsLive() || study.locks.IsLocked());
}

TEST(ComplexItems, AClickOnTheOpenOneClosesItAndOnAnotherChanges) {
  Visit play;
  play.ClickOn("inv_box");
  play.ClickOn("inv_box");
  EXPECT_EQ(play.Shown(), "");
  play.ClickOn("inv_box");
  // The box has to go before the bag can come, so this click gets two seconds.
  play.ClickOn("inv_bag", 2);
  EXPECT_EQ(play.Shown(), "deploy_inv_bag");
  play.ClickOn("spr_int_deploy_inv_close");
  EXPECT_EQ(play.Shown(), "");
}

TEST(ComplexItems, GiveTheirResultOnceWhenTheyAreClosedAndDone) {
  Visit play;
  Study& study = play.GetChapter();
  play.ClickOn("inv_box");
  play.ClickOn("int_deploy_inv_exit");
  // Reading the trace also empties it. This drops the hooks of the first visit, made before
  // use_key was done.
  play.Told();
  study.progress.SetDone("use_key");
  play.ClickOn("inv_box");
  play.platform.pointer.button_pressed.Send(Button::Escape);  // as well as by any of its ways out
  play.platform.Advance(2);
  EXPECT_EQ(play.Told(), (Trace{"PreOpen", "Open", "PreClose", "take", "Close"}));
  EXPECT_TRUE(study.ui.hud.inventory.Has("inv_ring"));
  // Opened by a call, because the box has left the inventory. The trace now lacks "take", as
  // get_ring is done.
  study.rules.items.Open("inv_box");
  play.platform.Advance(1);
  study.rules.items.Close();
  play.platform.Advance(1);
  EXPECT_EQ(play.Told(), (Trace{"PreOpen", "Open", "PreClose", "Close"}));
}

TEST(ComplexItems, TakeItemsOnlyWhileTheyAreFullyOpen) {
  Visit play;
  Study& study = play.GetChapter();
  const Object place = play.platform.scene["obj_box_use_key"];
  const Object key =
      study.ui.top.Add({.name = "key", .kind = Kind::Picture, .at = {612, 318}, .size = {40, 40}});
  const auto applies = [&](const char* item) { return study.rules.items.LiesOn(key, place, item); };
  EXPECT_FALSE(applies("inv_box"));
  study.rules.items.Open("inv_box");
  // At 0.4 seconds the panel is still opening and refuses the key, though the key already lies
  // over the place; at 0.6 it accepts it.
  play.platform.Advance(0.4);
  EXPECT_FALSE(applies("inv_box"));
  play.platform.Advance(0.2);
  EXPECT_TRUE(applies("inv_box"));
  EXPECT_FALSE(applies("inv_bag"));
  EXPECT_FALSE(study.LiesOn(key, place, false));  // a place of the room below
}

TEST(Remarks, AWrongItemNeverHearsTheSameRemarkTwice) {
  Visit play;
  Study& study = play.GetChapter();
  std::string before;
  std::set<std::string> heard;
  for (int i = 0; i < 30; ++i) {
    // Each refusal must differ from the one before, and 30 of them use just four remarks. The
    // first is compared with an empty string, so it must have some text.
    study.rules.remarks.RefuseItem();
    play.platform.Advance(1);
    const std::string remark = play.platform.scene["txt_int_blackbartext"].Text();
    EXPECT_NE(remark, before);
    heard.insert(before = remark);
  }
  EXPECT_EQ(heard.size(), 4u);

  // In the hard mode the text stays as it was, yet the stored value moves on. It is copied first,
  // so that the change can be seen.
  study.profile().gamemode = GameMode::Hardcore;
  const Value last = study.profile().more["wrongapply"];
  study.rules.remarks.RefuseItem();
  play.platform.Advance(1);
  EXPECT_EQ(play.platform.scene["txt_int_blackbartext"].Text(), before);
  EXPECT_NE(study.profile().more["wrongapply"], last);
}

TEST(Loupe, CompletesItsEventAfterAWholeRunOverTheSpot) {
  Visit play;
  Study& study = play.GetChapter();
  Pointer& pointer = play.platform.pointer;
  const Object room = play.platform.scene["rm_hall"];
  const Object hidden = room.Add({.name = "rm_hall_loupe", .active = false, .visible = false});
  room.Add({.name = "obj_hall_use_wondermagnifier", .at = {500, 200}, .area = Rect::Centred({60, 60})});
  room.Add({.name = "anm_hall_rune", .kind = Kind::Picture, .alpha = 0});
  Inventory& bar = study.ui.hud.inventory;
  Loupe loupe(study, bar, "loupe");
  loupe.Add(12);
  // Scans the field in steps of 20 for anything that can be dragged, before the player owns the
  // loupe.
  for (int x = -160; x < 1180; x += 20) {
    for (int y = 10; y < 600; y += 20)
      EXPECT_FALSE(play.platform.scene.TakerAt({x * 1.0, y * 1.0}).Draggable());
  }
  EXPECT_FALSE(bar.Has("inv_wondermagnifier")) << "nobody has it who never found it";
  bar.Add("inv_wondermagnifier");
  play.platform.Advance(2);
  int found = 0;
  // The key is the name of the room without its "rm_", as in the objects made above.
  loupe.spots["hall"] = {.event = "use_key", .found = [&] {
                           ++found;
                           study.progress.SetDone("use_key");
                         }};

  const auto drag_to_the_spot = [&] {
    pointer.MoveTo(play.platform.scene["inv_wondermagnifier"].OnField());
    pointer.Press();
    pointer.MoveTo({500, 200});
    pointer.MoveTo({501, 200});
  };
  drag_to_the_spot();
  play.platform.Advance(0.5);
  EXPECT_TRUE(hidden.Visible());
  // Half a second over the spot is not enough, and the time away from it does not count. After
  // coming back, two seconds complete it.
  pointer.MoveTo({100, 200});  // too early
  play.platform.Advance(2);
  EXPECT_EQ(found, 0);
  pointer.MoveTo({500, 200});
  play.platform.Advance(2);
  EXPECT_EQ(found, 1);
  // Finding the spot takes the loupe out of the hand while the button is still held, but it stays
  // in the inventory.
  EXPECT_FALSE(hidden.Visible() || pointer.Dragged());
  EXPECT_TRUE(bar.Has("inv_wondermagnifier"));
  pointer.Release();
  play.platform.Advance(1);
  // The event is done by now, so a second run over the spot finds nothing.
  drag_to_the_spot();
  play.platform.Advance(2);
  pointer.Release();
  EXPECT_EQ(found, 1);
}

TEST(Pet, StaysInTheHandUntilSomethingTakesIt) {
  Visit play;
  Study& study = play.GetChapter();
  Pet pet(study);
  pet.Add(12);
  int wrong = 0, drops = 0;
  pet.wrong_item = [&] { ++wrong; };
  // The first drop is answered by keeping the pet in the hand, the second by refusing it, which
  // calls wrong_item.
  pet.OnUse([&] {
    if (++drops == 1) return pet.DoNotDrop();
    pet.RefuseItem();
  });
  pet.Define("falcon", Pet::Style::Normal);
  const Vec perch = pet.HintPlace("falcon").OnField();
  play.platform.pointer.Click(perch);
  EXPECT_TRUE(pet.IsInHand());  // the release of the click was its first drop
  play.platform.pointer.MoveTo({500, 200});
  EXPECT_EQ(pet.Carried().OnField(), (Vec{500, 200}));
  // No new press is needed: the pet stayed in the hand, so this release is the second drop.
  play.platform.pointer.Release();
  EXPECT_FALSE(pet.IsInHand());
  EXPECT_EQ(wrong, 1);
  play.platform.Advance(2);
  pet.Fly();
  play.platform.pointer.Click(perch);
  EXPECT_FALSE(pet.IsInHand()) << "it is not there";
  pet.Return();
  play.platform.Advance(2);
  int signals = 0;
  pet.SetStyle("falcon", Pet::Style::Lock);
  pet.CallPlayer();
  // Two calls in a row must end in one signal.
  pet.Disturb("falcon", [&] { ++signals; });
  pet.Disturb("falcon", [&] { ++signals; });
  play.platform.Advance(3);
  EXPECT_EQ(signals, 1);
}

TEST(SparePanels, OpenAndCloseOnce) {
  Visit play;
  Study& study = play.GetChapter();
  const Object tool = play.platform.scene.Add({.name = "tool"});
  ComplexPanel panel(study);
  panel.Add(12);
  panel.Show("tool");
  panel.Hide();  // too early
  play.platform.Advance(1);
  EXPECT_EQ(panel.Current(), "tool");
  panel.Hide();
  play.platform.Advance(1);
  // Current is empty after closing, while GetCurrentName still gives the last panel, so the joined
  // text is ",tool".
  EXPECT_EQ(panel.Current() + "," + panel.GetCurrentName(), ",tool");
  EXPECT_FALSE(tool.IsLive());

  WaitingScreen waiting(study);
  waiting.Add(700);
  bool late = false;
  // The timer would be due after half a second, but the waiting screen holds it back. It runs once
  // the screen is hidden.
  study.timers.Delay(0.5, [&] { late = true; });
  waiting.Show();
  play.platform.Advance(1);
  EXPECT_FALSE(late);
  waiting.Hide();
  play.platform.Advance(1);
  EXPECT_TRUE(late);
}

}  // namespace
}  // namespace wendlecott
