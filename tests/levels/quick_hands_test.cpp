// Small searches by somebody who sees everything at once: each thing is clicked once, and each click counts.
#include <set>

#include "cheater/hands.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

// A search in a room of a chapter. The place is either a close-up ("zz_") or an item from the bar
// that opens ("inv_"), and the step to be won is made from its name.
struct SmallSearchCase {
  const char* chapter;
  const char* room;
  const char* place;
};

class QuickHands : public testing::TestWithParam<SmallSearchCase> {};

TEST_P(QuickHands, FindAllByOneClickEach) {
  const auto& [chapter, room, place] = GetParam();
  const std::string win = Join("win_", GetObjectName(place));
  Visit visit(chapter, room, win);
  const Hands hands(visit.GetStory().game);
  // Answers whatever keeps the player busy, a second at a time, until the room is his.
  for (; hands.IsBusy(); visit.Wait(1)) hands.Answer();  // a film may come first
  Ui& ui = visit.GetStory().ui;
  // The prefix tells how the place is opened: an item through the rules of items, anything else as
  // a close-up.
  if (GetObjectPrefix(place) == "inv") {
    visit.GetStory().rules.items.Open(place);
  } else {
    visit.GetStory().closeups.Open(place);
  }
  visit.Wait(2);
  // The hints are read from this panel, so without it the rest would make no sense.
  ASSERT_TRUE(ui.hud.task_mini_panel.IsShown());

  // The pauses take turns, so that clicks fall into different moments of a thing's flight. A
  // hundred rounds last 26.5 seconds at most, which ends the test if a thing never comes.
  constexpr double gaps[] = {0.1, 0.25, 0.45};
  std::set<std::string> clicked;
  for (int click = 0; click < 100 && !visit.Done(win); ++click) {
    const TaskHint next = ui.hud.task_mini_panel.NextHint();
    const Object thing = next.objects.empty() ? Object() : visit.Get(next.objects[0]);
    // It lies free, or its cover is still on the way.
    const bool is_seen = thing.Input() || visit.GetStory().locks.IsLocked();
    // A name goes into the set only once. A thing whose click was lost isn't clicked again, so the
    // search stays unfinished and the test fails.
    if (is_seen && clicked.insert(thing.Name()).second) {
      // Prefers a point where the thing can really be hit and falls back to its place. The click
      // itself takes no time, because the pause follows.
      visit.Click(hands.PointOn(thing).value_or(thing.OnField()), 0);
    }
    visit.Wait(gaps[click % 3]);
  }
  EXPECT_TRUE(visit.Done(win)) << "after " << clicked.size() << " clicks";
}

// Three pictures are clicked away; then the camera shows where the way leads, and a paper comes.
TEST(QuickHandsTest, WhoClicksAFilmAwayDoesNothingBehindIt) {
  for (const int too_many : {0, 1, 2, 3}) {
    Visit visit("level1", "rm_hall", "see_cluesearchmode_1");
    const Story& story = visit.GetStory();
    // Taken before the film, as the same spot is clicked all the time: first on the film, then on
    // what is behind it.
    const Vec fireplace = visit.Get("gzz_hall_fireplace").OnField();
    visit.Wait(1.5);
    while (story.ui.films.IsPlaying()) visit.Click(fireplace, 0.45);
    for (int click = 0; click < too_many; ++click) visit.Click(fireplace, 0.45);
    EXPECT_TRUE(story.ui.remark_bar.IsUp()) << "what he says is still to be read";
    visit.Wait(1);
    // Neither the clicks on the film nor the surplus ones may have reached the fireplace, which
    // would have opened its close-up.
    EXPECT_EQ(story.closeups.Current(), "") << too_many;
    visit.Click("gzz_hall_secretdoor");  // the paper comes over it
    EXPECT_EQ(story.closeups.Current(), "zz_secretdoor") << too_many;
  }
}

// A button is held for a moment, and the bar moves meanwhile.
void Press(Visit& visit, Vec place, double later = 0) {
  Pointer& pointer = visit.GetStory().platform.pointer;
  pointer.MoveTo(place);
  pointer.Press();
  // These 0.06 seconds are part of the time from one press to the next. Callers who want a certain
  // gap therefore pass gap - 0.06: for 0.15 they wait 0.09 after the release.
  visit.Wait(0.06);
  pointer.Release();
  visit.Wait(later);
}

TEST(QuickHandsTest, TheNextItemIsTheOneThatWasSeenThere) {
  const struct {
    const char* chapter;
    const char* room;
    const char* closeup;
    const char* item;
    std::vector<const char*> others;  // the first one is the next
  } cases[] = {
      {"level1", "rm_park", "roses", "rakes", {"inv_glue", "inv_funnel", "inv_dagger", "inv_rope"}},
      // Two things come along with it.
      {"level2", "rm_kitchen", "picture", "picturefragment1", {"inv_tongs"}},
  };
  for (const auto& [chapter, room, closeup, item, others] : cases) {
    for (const double later : {0.03, 0.1, 0.2, 0.3, 0.45}) {
      // From "rakes" and "roses" come the step use_rakes, the item inv_rakes and the spot
      // obj_roses_use_rakes.
      const std::string use = Join("use_", item), in_bar = Join("inv_", item);
      Visit visit(chapter, room, use);
      for (const char* more : others) visit.Bar().Add(more);
      visit.OpenCloseUp(Join("zz_", closeup));
      visit.Bar().Open();
      visit.Bar().BringIntoView(in_bar);
      visit.Wait(1);
      // Measured before the first item is used, because the bar moves afterwards. The hand goes to
      // where it has seen the next item.
      const Vec next = visit.Get(others[0]).OnField();
      visit.Drag(in_bar, Join("obj_", closeup, "_", use), later);
      Press(visit, next, 1.5);
      EXPECT_TRUE(visit.Done(use));
      // Whatever the bar has done meanwhile, the item in the hand is the one that was at that
      // place, not the one that has moved there.
      EXPECT_EQ(visit.GetStory().platform.pointer.Dragged(), visit.Get(others[0])) << use << later;
    }
  }
}

TEST(QuickHandsTest, AnItemWaitsForTheHandAsLongAsItTakes) {
  Visit visit("level1", "rm_park", "use_vase");
  visit.Bar().Add("inv_glue");
  visit.OpenCloseUp("zz_motorbike");
  visit.Bar().Open();
  visit.Wait(1);
  const Vec glue = visit.Get("inv_glue").OnField();
  visit.Drag("inv_vase", "obj_motorbike_use_vase", 0.1);
  // Comes 0.1 seconds after the vase was put down. The click on the glue must outlast the whole
  // use of the vase and then still take the glue.
  Press(visit, glue, 4);  // it is a slow tap
  EXPECT_TRUE(visit.Done("use_vase"));
  EXPECT_EQ(visit.GetStory().platform.pointer.Dragged(), visit.Get("inv_glue"));
}

TEST(QuickHandsTest, AnItemOnItsWayHomeCanBeTaken) {
  Visit visit("level1", "rm_park", "use_rakes");
  visit.Bar().Add("inv_glue");
  visit.Bar().Open();
  visit.Wait(2);
  const Object rakes = visit.Get("inv_rakes"), glue = visit.Get("inv_glue");
  // The slots are measured while both items lie at home; later one of them may be in flight.
  const Vec rakes_slot = rakes.OnField(), glue_slot = glue.OnField();
  const auto in_hand = [&] { return visit.GetStory().platform.pointer.Dragged(); };
  for (const double later : {0.05, 0.2, 0.6}) {
    Press(visit, rakes_slot, 1);
    // Taking the glue sends the rakes home. The next press is aimed at the slot of the rakes, and
    // after 0.05 seconds they may not have arrived there yet.
    Press(visit, glue_slot, later);
    EXPECT_EQ(in_hand(), glue);
    Press(visit, rakes_slot, 1);
    EXPECT_EQ(in_hand(), rakes) << later;
    Press(visit, {512, 200}, later);  // there is nothing for it
    EXPECT_FALSE(in_hand());
    Press(visit, rakes_slot, 1);
    EXPECT_EQ(in_hand(), rakes) << later;
    // A press on its own slot puts the item in the hand back.
    Press(visit, rakes_slot, 1);
    EXPECT_FALSE(in_hand());
  }
}

// The second half falls a little beside the first.
TEST(QuickHandsTest, ADoubleClickOnAWayOutIsOneClick) {
  for (const double gap : {0.15, 0.3}) {
    Visit visit("level1", "rm_park", "win_fountain");
    const Vec way = visit.Get("grm_park_wendlecottsmansion").OnField();
    Press(visit, way, gap - 0.06);
    // Aimed where the exit was, though the change of room is under way. It must neither stop the
    // change nor do anything in the room that comes.
    Press(visit, way + Vec{7, 0}, 3);
    EXPECT_EQ(visit.Room(), "rm_wendlecottsmansion") << gap;
  }
}

TEST(QuickHandsTest, ADoubleClickDoesntTakeItsOwnMoveBack) {
  // A board without a close-up fills the room itself and is there from the start.
  const struct {
    const char* chapter;
    const char* place;
    const char* closeup;
    const char* win;
    const char* button;
  } cases[] = {{"levelext", "mg_turningon", "", "win_turningon", "obj_turningon_swap_1"},
               {"levelext", "rm_hall_ext", "zz_ballerina", "win_ballerina", "obj_ballerina_clk_1"},
               {"level3", "mg_switchoff", "", "win_switchoff", "obj_switchoff_button_v1"}};
  for (const auto& [chapter, place, closeup, win, button] : cases) {
    Visit visit(chapter, place, win);
    if (*closeup) visit.OpenCloseUp(closeup);
    const Vec at = visit.Get(button).OnField();
    Press(visit, at, 2);
    // The state after one move. Each button undoes its own move when pressed again, so a double
    // click that counted twice would bring back this very state; any other state shows that one
    // click was dropped.
    const Value moved = visit.GetStory().progress.StateOf(win)["state"];
    Press(visit, at, 0.15);
    Press(visit, at, 2);
    EXPECT_NE(visit.GetStory().progress.StateOf(win)["state"], moved) << win;
  }
}

TEST(QuickHandsTest, AThirdClickOnAWayOutLeadsNoFurther) {
  Visit visit("level1", "rm_park", "use_button");
  const Vec way = visit.Get("grm_park_wendlecottsmansion").OnField(), restless = {10, 0};
  // The three presses begin at 0, 0.12 and 0.72 seconds, so the last one comes long after the
  // first and may meet the next room.
  Press(visit, way, 0.06);
  Press(visit, way + restless, 0.54);
  Press(visit, way + restless, 3);
  EXPECT_EQ(visit.Room(), "rm_wendlecottsmansion");
}

// The room behind the exit begins with a film that shows it more closely.
TEST(QuickHandsTest, NothingElseLeadsAwayWhileARoomGoes) {
  Visit visit("levelext", "rm_wendlecottsmansion_ext", "see_purpose");
  const Hands hands(visit.GetStory().game);
  for (; hands.IsBusy(); visit.Wait(1)) hands.Answer();  // a film comes first
  Ui& ui = visit.GetStory().ui;
  ui.hud.collectible_popup.Show("1_1");
  visit.Wait(2);
  Press(visit, visit.Get("grm_wendlecottsmansion_ext_hall_ext").OnField(), 0.04);
  // The popup is clicked 0.1 seconds after the press on the exit. The room that was chosen first
  // must win, and its film must run undisturbed.
  Press(visit, ui.hud.collectible_popup.Place().Middle(), 2);
  EXPECT_TRUE(ui.films.IsPlaying());
  EXPECT_EQ(visit.Room(), "rm_hall_ext");
}

TEST(QuickHandsTest, WhatIsClickedInARoomThatGoesIsNotMeantForTheNextOne) {
  Visit visit("level1", "rm_wendlecottsmansion", "win_fountain");
  // Measured while the packages are in sight. From the park this spot is clicked again, just
  // before their room is back.
  const Vec packages = visit.Get("gzz_wendlecottsmansion_packages").OnField();
  visit.Click("grm_wendlecottsmansion_park", 3);
  Press(visit, visit.Get("grm_park_wendlecottsmansion").OnField(), 0.1);
  Press(visit, packages, 3);
  EXPECT_EQ(visit.Room(), "rm_wendlecottsmansion");
  EXPECT_EQ(visit.GetStory().closeups.Current(), "");
}

TEST(QuickHandsTest, WhoClicksANoticeMeansNoDoorBehindItInTheNextRoom) {
  Visit visit("level1", "rm_wendlecottsmansion", "use_button");
  auto& notice = visit.GetStory().ui.hud.collectible_popup;
  notice.Show("1_1");
  visit.Wait(2);
  Press(visit, visit.Get("grm_wendlecottsmansion_hall").OnField(), 0.1);
  // Hits the notice away from its middle, while the room behind it is already changing. The click
  // ends at the notice and isn't passed on to the hall.
  Press(visit, {100, notice.Place().Middle().y}, 3);
  EXPECT_EQ(visit.Room(), "rm_hall");
  EXPECT_EQ(visit.GetStory().closeups.Current(), "");
}

TEST(QuickHandsTest, WhoTriesAgainInAWaitMeansWhatHeMeantAtFirst) {
  Visit visit("level1", "rm_park", "use_rakes");
  const Story& story = visit.GetStory();
  visit.OpenCloseUp("zz_roses");
  visit.Bar().Open();
  visit.Wait(2);
  Press(visit, visit.Get("inv_rakes").OnField(), 0.6);
  // Holds back input as a running scene does, until lock.reset() below.
  InputLock lock = story.locks.Lock();
  const Vec place = visit.Get("obj_roses_use_rakes").OnField();
  // Both presses mean the same spot. After the wait they must come to one use of the rakes, and
  // the second must not undo or replace the first.
  Press(visit, place, 0.4);
  Press(visit, place, 0.1);
  lock.reset();
  visit.Wait(3);
  EXPECT_TRUE(visit.Done("use_rakes"));
}

TEST(QuickHandsTest, WhatIsInTheHandStaysThereWhenAWaitEnds) {
  Visit visit("level1", "rm_park", "use_rakes");
  visit.Bar().Add("inv_glue");
  visit.Bar().Open();
  visit.Wait(2);
  Story& story = visit.GetStory();
  Pointer& pointer = story.platform.pointer;
  const Object glue = visit.Get("inv_glue"), rakes = visit.Get("inv_rakes");
  // The button goes down during the lock and comes up after it. This one click must take the glue
  // and not put it back at once.
  InputLock lock = story.locks.Lock();
  pointer.MoveTo(glue.OnField() + Vec{12, 0});  // not in its middle
  pointer.Press();
  lock.reset();
  visit.Wait(0.06);
  pointer.Release();
  visit.Wait(1);
  EXPECT_EQ(pointer.Dragged(), glue);

  Press(visit, {512, 200}, 2);  // there is nothing for it
  pointer.MoveTo({512, 200});
  // Keeps a click on an empty spot, where an item in the hand would be put away. The rakes are
  // taken only after it, so carrying it out later must not cost them.
  pointer.KeepForLater();  // for something that is still on its way there
  Press(visit, rakes.OnField(), 1);
  pointer.DoKept();
  EXPECT_EQ(pointer.Dragged(), rakes);
}

TEST(QuickHandsTest, AnImpatientHandOpensWhatItWantsOnce) {
  struct Hammering {
    int clicks;
    double gap;
  };
  // With an even number of clicks a button that simply switched would end closed, and with an odd
  // number open; both kinds are tried, slowly and quickly.
  for (const auto& [clicks, gap] : {Hammering{2, 0.43}, {3, 0.7}, {3, 0.28}, {4, 0.45}, {5, 0.12}}) {
    Visit visit("level1", "rm_park", "opn_wendlecottsmansion");
    const Story& story = visit.GetStory();
    // Waits before and after, so that one round of clicks doesn't run into the next. The place is
    // measured once, and the hand stays there even if the thing moves or goes.
    const auto hammer = [&](std::string_view thing) {
      visit.Wait(2);
      const Vec place = visit.Get(thing).OnField();
      for (int click = 0; click < clicks; ++click) Press(visit, place, gap - 0.06);
      visit.Wait(2);
    };
    hammer("obj_int_button_diary");
    EXPECT_TRUE(story.ui.CloserOfTop({})) << "the diary, after " << clicks << " clicks";
    story.ui.hud.diary.Hide();
    hammer("obj_int_button_map_button");
    EXPECT_TRUE(story.ui.hud.map.IsOpen()) << clicks;
    visit.GetStory().ui.hud.map.Hide();
    visit.Wait(1);
    // He has changed his mind.
    Press(visit, visit.Get("obj_int_button_map_button").OnField(), gap - 0.06);
    // The later wish counts: the diary is open and the map isn't. Below it is tried the other way
    // round.
    Press(visit, visit.Get("obj_int_button_diary").OnField(), 2);
    EXPECT_TRUE(!story.ui.hud.map.IsOpen() && story.ui.CloserOfTop({})) << gap;
    story.ui.hud.diary.Hide();
    visit.Wait(2);
    Press(visit, visit.Get("obj_int_button_diary").OnField(), gap - 0.06);
    Press(visit, visit.Get("obj_int_button_map_button").OnField(), 2);
    EXPECT_TRUE(story.ui.hud.map.IsOpen()) << gap;
    visit.GetStory().ui.hud.map.Hide();
    // The surplus clicks may arrive when the mansion is already there, and must not open a
    // close-up in it.
    hammer("grm_park_wendlecottsmansion");
    EXPECT_EQ(visit.Room(), "rm_wendlecottsmansion");
    EXPECT_EQ(story.closeups.Current(), "") << clicks;
  }
}

TEST(QuickHandsTest, AnEarlyEscapeOpensNoOptionsOverWhatIsStillComing) {
  Visit visit("level1", "rm_park", "opn_wendlecottsmansion");
  Story& story = visit.GetStory();
  visit.Wait(2);
  for (const char* button : {"obj_int_button_diary", "obj_int_button_map_button", "obj_int_button_guide"}) {
    // The first Escape comes 0.2 seconds after the release, when the window may still be on its
    // way, the second 2 seconds later. After both nothing may be open, neither the window nor the
    // options.
    Press(visit, visit.Get(button).OnField(), 0.2);
    for (int escape = 0; escape < 2; ++escape) {
      story.platform.pointer.button_pressed.Send(Button::Escape);
      visit.Wait(2);
    }
    EXPECT_FALSE(story.ui.CloserOfTop({})) << button;
  }
}

// What he wants lies below the hand that has opened the close-up.
TEST(QuickHandsTest, WhoGoesOnClickingAtOneSpotGetsWhatLiesThereOnceHeHasSeenIt) {
  for (const double gap : {0.45, 0.6, 0.8}) {
    Visit visit("level1", "rm_park", "get_wallet");
    // Opened only to learn where the wallet lies, then closed again, so that the clicking starts
    // from the room.
    visit.OpenCloseUp("zz_roses");
    const Vec wallet = visit.Get("spr_roses_wallet").OnField();
    visit.GetStory().closeups.Close();
    visit.Wait(2);
    int clicks = 0;
    for (; clicks < 10 && !visit.Done("get_wallet"); ++clicks) Press(visit, wallet, gap - 0.06);
    // Three to seven clicks: fewer would mean that the wallet was taken before he could see it,
    // more that his clicks were ignored for too long.
    EXPECT_TRUE(clicks > 2 && clicks < 8) << clicks << " clicks, one each " << gap << " s";
  }
}

TEST(QuickHandsTest, ADoubleClickOpensANoteAndTheCrossClosesAll) {
  Visit visit("level1", "rm_wendlecottsmansion", "win_fountain");
  const Story& story = visit.GetStory();
  visit.OpenCloseUp("zz_packages");
  const Vec note = visit.Get("spr_packages_note").OnField();
  for (const double gap : {0.1, 0.3, 0.45, 0.7}) {
    Press(visit, note, gap - 0.06);
    Press(visit, note, 2);
    // The second click of the pair must not close the note that the first has opened, at whatever
    // pace.
    EXPECT_TRUE(story.answers.note_is_open()) << gap;
    // A single click in the corner, outside the note, closes it.
    visit.Click(Vec{20, 20}, 2);
    EXPECT_FALSE(story.answers.note_is_open()) << gap;
  }
  Press(visit, note, 2);
  // The note is open over the close-up here, and the cross takes away both.
  visit.Click("obj_int_frame_subroom_button_zz_packages", 1);
  EXPECT_EQ(story.closeups.Current(), "");
}

// Its seal takes longer to break than a hand likes to wait.
TEST(QuickHandsTest, ALetterThatWasJustOpenedStaysToBeRead) {
  Visit visit("level2", "rm_backyard", "win_briefcaseplus");
  visit.GetStory().rules.items.Open("inv_briefcaseplus");
  visit.Wait(3);
  const Vec letter = visit.Get("spr_briefcaseplus_letter").OnField();
  Press(visit, letter, 1);
  // A second after the first press the letter has only just opened, so this press must not close
  // it.
  Press(visit, letter, 3);
  EXPECT_TRUE(visit.GetStory().answers.note_is_open());
}

TEST(QuickHandsTest, WhoLeavesAReplayTwiceStaysInTheMysteryRoom) {
  for (const double gap : {0.1, 0.3, 0.6, 0.8}) {
    Visit visit("level1", "rm_park", "opn_wendlecottsmansion");
    // Has to be set before the switch, since the other chapter begins in the room that is stored
    // there.
    visit.GetStory().profile().Of(ProgressType::Scr).currentroom = "mg_exit_scr";
    visit.GetStory().game.SwitchTo("levelscr");
    visit.Wait(4);
    const Vec leave = visit.Get("obj_replay_leave").OnField();
    Press(visit, leave, gap - 0.06);
    // The first press leads out to the mystery room. The second must not lead on from there.
    Press(visit, leave, 2);
    EXPECT_EQ(visit.GetStory().rooms.Current(), "rm_mysteryroom") << gap;
  }
}

// The last thing in it is taken, and the hand was about to leave it.
TEST(QuickHandsTest, WhoLeavesACloseUpThatClosesByItselfStaysInTheRoom) {
  Visit visit("level1", "rm_wendlecottsmansion", "win_fountain");
  Gates& gates = visit.GetStory().rules.gates;
  // An empty list of work means that nothing is left to do in the close-up, so the check below
  // closes it.
  gates.SetWork("zz_packages", {});
  visit.OpenCloseUp("zz_packages");
  // The exit lies beside the close-up: a click there would normally close it, and once it is gone
  // the same click leaves the room.
  const Vec beside = visit.Get("grm_wendlecottsmansion_park").OnField();
  gates.CheckCloseUp("rm_wendlecottsmansion", "zz_packages");
  visit.Wait(0.7);
  // The close-up is just going. Escape was meant for it and must not open the options instead.
  visit.GetStory().platform.pointer.button_pressed.Send(Button::Escape);
  EXPECT_FALSE(visit.GetStory().ui.window.Top()) << "the options";
  // Still meant for the close-up, so he stays. The same click once more is meant for the exit and
  // works.
  visit.Click(beside);
  EXPECT_EQ(visit.Room(), "rm_wendlecottsmansion");
  visit.Click(beside);
  EXPECT_EQ(visit.Room(), "rm_park");
}

TEST(QuickHandsTest, AnExitIsTakenWithAnItemInTheHand) {
  Visit visit("level1", "rm_park", "opn_wendlecottsmansion");
  visit.Bar().Add("inv_glue");
  visit.Bar().Open();
  visit.Wait(2);
  visit.Click("inv_glue");
  visit.Click("grm_park_wendlecottsmansion", 2);
  EXPECT_EQ(visit.Room(), "rm_wendlecottsmansion");
  // The item must not be lost on the way: it is in the bar again in the next room.
  EXPECT_TRUE(visit.Bar().Has("inv_glue"));
}

// The test names come from the places without their prefix, such as "motorbike". They must differ
// within the suite, so a place can't be listed twice.
INSTANTIATE_TEST_SUITE_P(InAllChapters, QuickHands,
                         testing::Values(SmallSearchCase{"level1", "rm_park", "zz_motorbike"},
                                         SmallSearchCase{"level1", "rm_conflagration", "zz_pellorin"},
                                         SmallSearchCase{"level2", "rm_backyard", "zz_gazebo"},
                                         SmallSearchCase{"level2", "rm_backyard", "inv_briefcaseplus"},
                                         SmallSearchCase{"level3", "rm_gloomyhall", "zz_figurine"},
                                         SmallSearchCase{"level3", "rm_lab", "zz_medicallocker"},
                                         SmallSearchCase{"level3", "rm_shadowcastle", "zz_tree"},
                                         SmallSearchCase{"levelext", "rm_park_ext", "zz_stroller"},
                                         SmallSearchCase{"levelext", "rm_park_ext", "zz_wheelbarrow"}),
                         [](const auto& test) { return std::string(GetObjectName(test.param.place)); });

}  // namespace
}  // namespace wendlecott
