// Notices, the reward of a search, the offer to travel, and the player's objective.
#include <gtest/gtest.h>

#include "core/play.h"
#include "interface/completion_dialog.h"
#include "interface/objective.h"
#include "interface/text_dialog.h"
#include "interface/travel_offer.h"

namespace wendlecott {
namespace {

// The widgets share one house, and Note writes their callbacks into trace, so the order of its
// entries is the order of the calls. The panel is declared before the objective, which is built
// from it. GoogleTest makes a new fixture for each test, so each one starts with an empty trace
// and with nothing shown.
struct Panels : HouseTest {
  TextDialog notice{house};
  CompletionDialog completion{house};
  TravelOffer offer{house};
  ObjectivePanel panel{house};
  Objective objective{house, panel};
  Trace trace;

  // A widget has to be added before it can show anything. The last test of the objective's queue
  // uses a panel that was never added to prove the other case.
  void SetUp() override {
    offer.Add(0);
    notice.Add(5);
    completion.Add(16);
    panel.Add(20);
  }

  // The text is captured by value, so a temporary string will do. The fixture is captured by
  // pointer, so the callback must not run after the test has ended.
  Callback Note(std::string what) {
    return [this, what] { trace.push_back(what); };
  }
};

TEST_F(Panels, ANoticeGoesWithTheNextClickAnywhere) {
  int clicks_on_room = 0;
  // The area is relative to the place and covers 850 to 950 by 650 to 750, so both clicks below,
  // at x 900 and 880, would hit it if no notice were up.
  scene["rm_hall"].Add(
      {.at = {900, 700}, .area = Rect{-50, -50, 100, 100}, .on_press = [&] { ++clicks_on_room; }});
  notice.Show("No.", {200, 200});
  EXPECT_EQ(scene["grd_int_dialog"].Size(), (Vec{220, 220}));
  platform.Advance(0.1);
  // Showing again while the first notice is up replaces its text, and the frame is measured at
  // once, without a step of the clock.
  notice.Show(std::string(2000, 'm'));
  EXPECT_EQ(scene["grd_int_dialog"].Size().y, 500);
  platform.Advance(0.1);
  platform.pointer.Click({900, 700});
  EXPECT_EQ(clicks_on_room, 0);
  // No time passes between the two clicks. The first is used up by closing the notice, and the
  // second comes while it fades and must already reach the room.
  platform.pointer.Click({880, 700});
  EXPECT_EQ(clicks_on_room, 1) << "it takes nothing on its way out";
  platform.Advance(0.3);
  // Hiding what has already gone must be harmless.
  notice.Hide();
  EXPECT_FALSE(scene["obj_int_dialog_impl"].Active());
}

// Show takes the prize of the named search into the dialog, and the callback runs after a click
// that comes late enough. At 0.5 s a click is still ignored. At 1 s it counts, and the second
// click right behind it must not call back again.
TEST_F(Panels, ARewardIsHandedToTheOwnerOfItsSearchOnce) {
  const Object symbol = scene["rm_cellar"].Add({.name = "spr_picnic_win", .at = {70, 80}, .visible = false});
  const Object clip = scene["rm_hall"].Add({.name = "spr_bag_win", .kind = Kind::Picture, .size = {90, 90}});
  completion.Show("ho_picnic", Note("picnic"));
  platform.Advance(0.5);
  EXPECT_TRUE(symbol.IsLive() && symbol.Visible());
  EXPECT_EQ(symbol.OnField(), scene["obj_int_dialog_ho_focus"].OnField());
  platform.pointer.Click({5, 5});  // of a hand that still searches
  platform.Advance(0.5);
  EXPECT_EQ(trace, Trace{});
  platform.pointer.Click({5, 5});  // beside it
  platform.pointer.Click({5, 5});
  platform.Advance(1);
  EXPECT_EQ(trace, Trace{"picnic"});

  platform.flights.SetCarrier(house.interface_hub);
  // Nobody has fetched the first reward. It is still there, but not in the way of the next one.
  completion.Show("zz_bag", [&] {
    trace.push_back("bag");
    // The flight lasts 1 s and starts after the click on the button, so at 0.7 s the clip is still
    // under way although the dialog has closed. That is why the interface hub carries it and not
    // the dialog.
    platform.flights.Start({.carried = clip, .target = {}, .seconds = 1, .arrived = {}});
  });
  platform.Advance(1);
  EXPECT_TRUE(symbol.Exists() && !symbol.IsLive());
  Click("obj_int_dialog_ho_button");
  platform.Advance(0.7);
  EXPECT_TRUE(clip.IsLive()) << "it flies on when the dialog has gone";
  EXPECT_EQ(trace, (Trace{"picnic", "bag"}));

  completion.Show("zz_bag", Note("bag again"));
  // Hide drops the callback, so a game that closes the dialog itself has to go on by itself.
  completion.Hide();
  platform.Advance(1);
  EXPECT_EQ(trace.size(), 2U) << "closed by the game, not by the player";
}

TEST_F(Panels, AnOfferIsTakenByItsPictureOrItsButtonOrNotAtAll) {
  offer.on_closed = Note("closed");
  const struct {
    const char* pressed;
    const char* room;
  } cases[] = {{"obj_int_dialog_hint_stay_button", "rm_hall"},
               {"obj_int_dialog_hint_teleport", "rm_cellar"},
               {"obj_int_dialog_hint_teleport_button", "rm_hall"}};
  for (const auto& [pressed, room] : cases) {
    // The player starts in the hall. Case one stays there, so the offer is for the cellar and is
    // refused. Case two goes to the cellar by the picture, and case three comes back to the hall
    // by the button.
    const bool travels = house.rooms.Current() != room;
    offer.Show(travels ? room : "rm_cellar");
    Click(pressed);
    // Travelling takes the offer away with the click, while staying lets it fade, so it still
    // counts as shown at this moment.
    EXPECT_EQ(offer.IsShown(), !travels) << pressed;
    platform.Advance(2);
    EXPECT_FALSE(offer.IsShown());
    EXPECT_EQ(house.rooms.Current(), room) << pressed;
  }
  // The offer has closed three times, once for each case. Hiding it again must not add a fourth
  // "closed".
  offer.Hide();
  platform.Advance(1);
  EXPECT_EQ(trace.size(), 3U);

  // Opening a close-up or changing the room by other means also withdraws the offer. The cases
  // above end in the hall, so going to the cellar is a real change.
  for (const Callback& walk_on : {Callback([this] { house.closeups.Open("zz_desk"); }),
                                  Callback([this] { house.rooms.GoTo("rm_cellar"); })}) {
    offer.Show("rm_cellar");
    platform.Advance(1);
    walk_on();
    platform.Advance(1);
    EXPECT_FALSE(offer.IsShown() || scene["obj_int_dialog_hint_impl"].Active());
  }
}

TEST_F(Panels, AnObjectiveIsTypedThenReadThenPutAway) {
  objective.Set("enter_mansion", Note("closed"));
  // The paper needs about 1.2 s to arrive, and input is locked for that long: still locked at 1.19
  // s, free at 1.21 s, when the first letter is already typed.
  platform.Advance(1.19);
  EXPECT_TRUE(house.locks.IsLocked());
  platform.Advance(0.02);
  EXPECT_FALSE(house.locks.IsLocked());
  EXPECT_EQ(Words("txt_int_dialog_task_header"), platform.strings.Get("str_dialog_task_header_new_task"));
  const std::string whole = platform.strings.Get("str_dialog_task_enter_mansion");
  EXPECT_EQ(Words("txt_int_dialog_task_description").front(), whole.front());
  EXPECT_NE(Words("txt_int_dialog_task_description"), whole);
  platform.Advance(0.3);  // a click on its way is meant for what lies below
  // The first click completes the text, and a second one is needed to put the paper away. The
  // callback waits until it has left, between 0.59 and 0.61 s after that click.
  Click("spr_int_task_show");
  EXPECT_EQ(Words("txt_int_dialog_task_description"), whole);
  platform.Advance(4);
  EXPECT_TRUE(panel.IsShown());
  Click("spr_int_task_show");
  platform.Advance(0.59);
  EXPECT_EQ(trace, Trace{});
  platform.Advance(0.02);
  EXPECT_EQ(trace, Trace{"closed"});
  EXPECT_FALSE(house.locks.IsLocked() || panel.IsShown());
}

TEST_F(Panels, AnObjectiveHurriesWhenThePlayerGoesOn) {
  constexpr Vec on_lamp = {900, 700};
  scene["rm_hall"].Add({.at = on_lamp, .area = Rect::Centred({80, 80}), .on_press = Note("lamp")});
  const auto click_lamp = [&] { platform.pointer.Click(on_lamp); };
  // The click on the lamp comes either before the objective is set, while another lock holds
  // input, or 0.1 s after that lock is gone. Both times it must arrive within 0.35 s of the
  // release, not after the usual 1.2 s, and the paper must still come.
  for (const bool is_pressed_before : {false, true}) {
    trace.clear();
    InputLock lock = house.locks.Lock();
    if (is_pressed_before) click_lamp();
    objective.Set("enter_mansion");
    lock.reset();
    platform.Advance(0.1);
    if (!is_pressed_before) click_lamp();
    platform.Advance(0.25);
    EXPECT_EQ(trace, Trace{"lamp"});
    platform.Advance(2);
    EXPECT_TRUE(panel.IsShown());
    Click("spr_int_task_show");
    platform.Advance(1);
  }
}

TEST_F(Panels, AnObjectiveWaitsForAClickAndLeavesWithThePlayer) {
  objective.Set("enter_mansion", Note("read"));
  // There is no time limit for reading: after a minute the callback has still not run.
  platform.Advance(60);
  EXPECT_EQ(trace, Trace{});
  Click("spr_int_task_show");
  platform.Advance(1);
  EXPECT_EQ(trace, Trace{"read"});
  for (const double until : {0.5, 2.0}) {  // on its way, and while it types
    trace.clear();
    objective.Reach("enter_mansion", Note("left"));
    platform.Advance(until);
    // The target alternates between the two rooms, so each pass is a real change of room. At 0.5 s
    // the paper still holds its lock, and leaving has to give that back as well as run the
    // callback.
    house.rooms.GoTo(house.rooms.Current() == "rm_cellar" ? "rm_hall" : "rm_cellar");
    platform.Advance(0.7);
    EXPECT_EQ(trace, Trace{"left"});
    EXPECT_FALSE(house.locks.IsLocked() || panel.IsShown());
  }
}

TEST_F(Panels, WhatIsDoneIsToldBesideTheWayThatItHasOpened) {
  int gone = 0;
  const Object way = scene["rm_hall"].Add(
      {.name = "grm_hall_cellar", .at = {120, 316}, .size = {190, 332}, .on_press = [&] { ++gone; }});
  objective.Set("enter_mansion");
  platform.Advance(2);
  Click("spr_int_task_show");
  Click("spr_int_task_show");
  platform.Advance(1);
  objective.Reach("enter_mansion");
  platform.Advance(3);
  // Without a paper on the field the click below would reach the door in any case and prove
  // nothing, so the test stops here.
  ASSERT_TRUE(panel.IsShown());
  Click("grm_hall_cellar");
  EXPECT_EQ(gone, 1) << way.OnField().x;
}

TEST_F(Panels, ANewObjectiveTakesThePlaceOfTheOneThatIsUp) {
  objective.on_update = [&](bool active, const std::string& task) {
    trace.push_back((active ? "+" : "-") + task);
  };
  const auto shown = [&](const char* task) {
    // The whole text is compared, so a paper that is still typing does not count. The waits before
    // each check leave time for that.
    return panel.IsShown() &&
           Words("txt_int_dialog_task_description") == platform.strings.Get(Join("str_dialog_task_", task));
  };
  objective.Update();
  objective.Set("past_fence", Note("first closed"));
  platform.Advance(3);
  objective.Set("marisova", Note("second closed"));
  platform.Advance(4);
  // The goal is reported as soon as it is set, but the callback of the first paper runs only when
  // that paper has made room for the second.
  EXPECT_EQ(trace, (Trace{"-none", "+past_fence", "+marisova", "first closed"}));
  EXPECT_TRUE(shown("marisova"));

  // Of several that wait the last one is read, and the story goes on after each of them.
  trace.clear();
  objective.Reach("marisova", Note("third closed"));
  // Two messages wait while "marisova" is up. The first is skipped, but its callback still runs,
  // so story steps that hang on it are not lost. The second is shown, and its callback sets a
  // further objective from within the closing.
  objective.Reach("find_wendlecott", [&] { objective.Set("to_secretroom", Note("last closed")); });
  platform.Advance(5);
  EXPECT_EQ(trace, (Trace{"-none", "-none", "second closed", "third closed"}));
  EXPECT_TRUE(shown("find_wendlecott"));
  Click("spr_int_task_show");
  platform.Advance(4);
  EXPECT_TRUE(shown("to_secretroom"));
  Click("spr_int_task_show");
  platform.Advance(1);
  EXPECT_EQ(trace.back(), "last closed");
  EXPECT_FALSE(panel.IsShown());

  int clicks = 0;
  scene["rm_hall"].Add({.at = {900, 700}, .area = Rect{-50, -50, 100, 100}, .on_press = [&] { ++clicks; }});
  objective.Set("enter_lair", Note("left alone"));
  platform.Advance(1.5);
  platform.pointer.Click({900, 700});
  platform.Advance(3);
  EXPECT_TRUE(panel.IsShown()) << "nobody has read it yet";
  platform.pointer.Click({900, 700});
  platform.pointer.Click({900, 700});
  EXPECT_EQ(clicks, 3) << "it holds nobody up";
  platform.Advance(2);
  EXPECT_EQ(trace.back(), "left alone") << "the story goes on also for a player who walks on";

  ObjectivePanel absent(house);
  // With a panel that was never added the callback runs inside Set. It must, as this objective is
  // gone at the end of the line.
  Objective(house, absent).Set("enter_lair", Note("no paper"));
  EXPECT_EQ(trace.back(), "no paper");
}

TEST_F(Panels, EachStoryHasItsOwnObjectiveAndANewOneHasNone) {
  std::string goal;
  objective.on_update = [&](bool, const std::string& task) { goal = task; };
  // The goal is stored with the progress of each story, so switching the story and calling Update
  // is enough to report the right one.
  const auto in = [&](ProgressType story) {
    house.profile().currentprogress = story;
    objective.Update();
    return goal;
  };
  objective.Set("turn_off");
  EXPECT_EQ(in(ProgressType::Ext), "none");
  EXPECT_EQ(in(ProgressType::Std), "turn_off");
  ResetProgress(house.profile(), ProgressType::Std, true);
  EXPECT_EQ(in(ProgressType::Std), "none");
}

TEST_F(Panels, EveryObjectiveHasATextThatFitsItsPaper) {
  // The list is kept by hand: a new task has to be added here, or its text is not measured.
  for (const char* task :
       {"enter_mansion", "enter_house", "find_wendlecott", "to_secretroom", "enter_lair", "open_bars",
        "past_fence", "marisova", "enter_the_house", "unlock_door", "upstairs", "lab", "turn_off", "castle",
        "to_mansion", "to_house", "open_folder", "to_submarine", "out_submarine"}) {
    const Object text = scene["txt_int_dialog_task_description"];
    const std::string id = Join("str_dialog_task_", task);
    EXPECT_TRUE(platform.strings.Has(id)) << id;
    EXPECT_LE(text.SetText(id).Size().y, 150) << id;
  }
}

TEST_F(Panels, TheTypewriterTypesWholeLettersInEvenTime) {
  // The paper is one unit wider than "Café là", so "là-bas" doesn't fit on the first line. The
  // break must stand from the start, or "là" would be typed on the first line and then jump to the
  // second.
  const Object paper = house.level_layer.Add(
      {.kind = Kind::Text, .style = {.wrap = TextWidth("Café là", Font::Label, 22) + 1}});
  Typewriter typewriter(paper);
  typewriter.PrintText("Café là-bas", 1.1, Note("end"));
  const double height = paper.Size().y;
  // Eleven letters in 1.1 s make 0.1 s each, looked at in the middle: 0.05 s shows one, 0.15 s
  // two. Counting bytes would give é and à two steps and tear them apart. The fifth step types the
  // space, which vanishes at the break.
  const char* seen[] = {"C\n", "Ca\n", "Caf\n", "Café\n", "Café\n", "Café\nl", "Café\nlà", "Café\nlà-"};
  for (const char* text : seen) {
    platform.Advance(0.05);
    EXPECT_EQ(paper.Text(), text);
    EXPECT_EQ(paper.Size().y, height) << text;
    platform.Advance(0.05);
  }
  // The loop ends at 0.8 s, so this is 1.09 s, and the callback is due at 1.1 s.
  platform.Advance(0.29);
  EXPECT_EQ(trace, Trace{});
  platform.Advance(0.01);
  EXPECT_EQ(trace, Trace{"end"});
  EXPECT_EQ(paper.Text(), "Café là-bas");
  // Completing a text that is already complete must not call back a second time. An empty text
  // calls back inside PrintText.
  typewriter.ShowText();
  typewriter.PrintText("", 1, Note("nothing to type"));
  EXPECT_EQ(trace, (Trace{"end", "nothing to type"}));
}

}  // namespace
}  // namespace wendlecott
