// The preparation room: its two puzzles, and the end of chapter 1.
#include "levels/boards.h"
#include "levels/level1/preparationroom/safe_lock.h"
#include "levels/level1/preparationroom/scales.h"
#include "levels/visit.h"

namespace wendlecott {

namespace {

using List = Value::List;

// A new Scales lacks these two weights, which the player has to bring.
Scales WithAllWeights() {
  Scales scales;
  scales.Bring(Scales::heavy_weight);
  scales.Bring(Scales::light_weight);
  return scales;
}

TEST(ScalesTest, HangTowardsTheHeavierSide) {
  Scales scales;
  scales.Bring(Scales::heavy_weight);
  EXPECT_NEAR(scales.Slant(0), -0.16, 1e-9);
  EXPECT_NEAR(scales.Slant(1), 0.63, 1e-9);  // as far as it goes
  scales.Bring(Scales::light_weight);
  // The light weight pulls the second scale back from its limit of 0.63.
  EXPECT_NEAR(scales.Slant(1), 0.48, 1e-9);
}

TEST(ScalesTest, AreLevelAfterTheSwapsOfTheGuideAndNotBefore) {
  Scales scales = WithAllWeights();
  const std::vector<int> places = GuideTells("level1", "From the start, swap");
  // The numbers come in pairs, from and to. The scales must not be level before any of the swaps,
  // so the guide may not contain a needless one at its end.
  for (std::size_t i = 0; i + 1 < places.size(); i += 2) {
    EXPECT_FALSE(scales.IsLevel());
    scales.Lift(scales.WeightOn(places[i]));
    scales.Put(places[i + 1]);
  }
  EXPECT_TRUE(scales.IsLevel());
  scales.Reset();
  EXPECT_EQ(scales.Save(), WithAllWeights().Save());
}

TEST(ScalesTest, DoNotFeelAWeightInTheHand) {
  Scales scales;
  // The list goes by place, counted from 1: its seventh entry is 6, so weight 6 lies on place 7.
  ASSERT_TRUE(scales.Load(List{1, 2, 3, 4, 5, 11, 6, 7, 10, 8, 9, 12}));
  EXPECT_FALSE(scales.IsLevel());
  scales.Lift(6);
  EXPECT_TRUE(scales.IsLevel());
  // Place 0 is no place on the scales; the weight goes back to where it was lifted, place 7.
  scales.Put(0);
  EXPECT_EQ(scales.PlaceOf(6), 7);
}

TEST(ScalesTest, TakeOnlySavedArrangementsThatCanBe) {
  // A 0 is an empty place. Weights 4 and 11 may be missing, as they are here, but no other: the
  // bad list that lacks the 1 is refused. The rest of the bad ones are too short, hold a weight
  // twice, or hold a number outside 0 to 12.
  const Value good[] = {List{1, 2, 3, 0, 5, 6, 7, 8, 9, 10, 0, 12},
                        List{12, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 1}};
  for (const Value& saved : good) {
    Scales scales;
    EXPECT_TRUE(scales.Load(saved));
    EXPECT_EQ(scales.Save(), saved);
  }
  const Value bad[] = {Value(),
                       List{1, 2, 3},
                       List{1, 1, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12},
                       List{0, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12},
                       List{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 13},
                       List{1, 2, 3, -1, 5, 6, 7, 8, 9, 10, 0, 12}};
  for (const Value& saved : bad) {
    Scales scales;
    EXPECT_FALSE(scales.Load(saved)) << ToJson(saved);
    // A refused value must leave the scales as new, not half filled.
    EXPECT_EQ(scales.Save(), Scales().Save());
  }
}

// An arm points to 1 to 8 and goes on by one, with 1 after 8. Arm 0 turns arm 1 back by one, arm 1
// takes arm 2 forward, and arm 2 takes arm 0 forward. In the last case 8 goes on to 1 while 1 goes
// back to 8.
TEST(SafeLockTest, TurnsASecondArmAlong) {
  const struct {
    Value before;
    int arm;
    Value after;
  } turns[] = {
      {List{5, 6, 2}, 0, List{6, 5, 2}},
      {List{5, 6, 2}, 1, List{5, 7, 3}},
      {List{5, 6, 2}, 2, List{6, 6, 3}},
      {List{8, 1, 8}, 0, List{1, 8, 8}},
  };
  for (const auto& turn : turns) {
    SafeLock lock;
    ASSERT_TRUE(lock.Load(turn.before));
    lock.Turn(turn.arm);
    EXPECT_EQ(lock.Save(), turn.after);
  }
}

// Arms are numbered from 0.
std::vector<int> TurnsOfTheGuide() {
  return GuideTurns("level1", "Turn the second arm", 1);
}

TEST(SafeLockTest, OpensAfterTheTurnsOfTheGuide) {
  SafeLock lock;
  for (const int arm : TurnsOfTheGuide()) {
    // Asked before each turn, so the lock may not open earlier than the guide says.
    EXPECT_FALSE(lock.IsOpen());
    lock.Turn(arm);
  }
  EXPECT_TRUE(lock.IsOpen());
}

TEST(SafeLockTest, TakesOnlySavedArmsThatCanBeOpened) {
  // {1, 1, 2} has three arms within 1 to 8 and is still refused. Each turn changes the sum of the
  // arms by an even number, so an even sum stays even: this one is 4, while the positions loaded
  // above have 13 and 17.
  for (const Value& saved : {Value(), Value(List{1, 1}), Value(List{0, 1, 8}), Value(List{1, 1, 2})}) {
    SafeLock lock;
    EXPECT_FALSE(lock.Load(saved)) << ToJson(saved);
    EXPECT_EQ(lock.Save(), SafeLock().Save());
  }
}

TEST(PreparationRoom, TheScalesAreLevelledByDraggingAndTheirDrawerOpens) {
  Visit visit("level1", "rm_preparationroom", "win_scales");
  const auto place = [&](int number) {
    return visit.Get(Join("obj_scales_slot_", std::to_string(number))).OnField();
  };
  const auto drag = [&](int from, int to) {
    Pointer& pointer = visit.GetStory().platform.pointer;
    pointer.MoveTo(place(from));
    pointer.Press();
    // Read right after the grab and used after the wait. If the pans swung on with the weight in
    // the hand, the drop would miss its place.
    const Vec seen = place(to);
    visit.Wait(1);
    pointer.MoveTo(seen);  // the pans have rested while the weight was in the hand
    pointer.Release();
    visit.Wait(1);
  };
  visit.Click("gzz_preparationroom_scales");
  // The weight from place 1 changes places with the one on 4, and the next drag carries it on from
  // 4 to 10. The second pair of drags does the same from 3 over 5 to 12.
  drag(1, 4);
  drag(4, 10);

  visit.Reload();  // the weights stay where they are
  visit.Click("gzz_preparationroom_scales");
  // The lever can't be taken before the scales are level.
  EXPECT_FALSE(visit.Get("spr_scales_lever").Input());
  drag(3, 5);
  drag(5, 12);
  visit.Wait(0);
  EXPECT_TRUE(visit.Done("win_scales"));
  visit.Click("spr_scales_lever");
  EXPECT_TRUE(visit.Done("get_lever"));
}

TEST(PreparationRoom, TheSafeAsksForItsKnobFirstAndThenForTheSheet) {
  Visit visit("level1", "rm_preparationroom", "use_safeknob");
  visit.Click("gzz_preparationroom_safe");
  const std::string knob = visit.GetStory().platform.strings.Get("bbt_safe_use_safeknob");
  visit.Click("obj_safe_use_hint");
  EXPECT_EQ(visit.Get("txt_int_blackbartext").Text(), knob);
  // Even with the sheet out of the way, the safe goes on asking for its knob.
  visit.GetStory().Finish("use_hint");
  visit.Wait(1);
  visit.Click("obj_safe_use_safeknob");
  EXPECT_EQ(visit.Get("txt_int_blackbartext").Text(), knob);
}

TEST(PreparationRoom, TheSafeOpensWhenItsArmsPointUp) {
  Visit visit("level1", "rm_preparationroom", "win_safe");
  visit.Click("gzz_preparationroom_safe");
  // The objects are numbered from 1 and the lock's arms from 0, so arm 0 is obj_safe_arm1.
  for (const int arm : TurnsOfTheGuide()) visit.Click(Join("obj_safe_arm", std::to_string(arm + 1)));
  visit.Wait(0);
  EXPECT_TRUE(visit.Done("win_safe"));
  visit.Click("spr_safe_spider");
  EXPECT_TRUE(visit.Done("get_spider"));

  // Its notes can be read for good.
  visit.GetStory().closeups.Close();
  visit.Wait(1);
  // First in the room as it was just played, then in the room set up again from what was saved.
  for (const bool reloads : {false, true}) {
    if (reloads) visit.Reload();
    visit.Click("gzz_preparationroom_safe");
    visit.Click("spr_safe_newspaper");
    EXPECT_TRUE(visit.GetStory().answers.note_is_open()) << reloads;
    visit.Click({20, 20});
  }
}

TEST(PreparationRoom, TheStoryGoesOnFromTheWardrobeToTheNextChapter) {
  Visit visit("level1", "rm_preparationroom", "see_evidence");
  const auto skip_film = [&] {
    // A failed ASSERT leaves just this lambda; the test itself goes on.
    ASSERT_TRUE(visit.GetStory().ui.films.IsPlaying());
    visit.GetStory().ui.films.SkipClick();
    visit.Wait(2);
  };
  skip_film();
  EXPECT_TRUE(visit.Done("see_evidence"));

  visit.Reload();  // the head still waits, and nothing else can be done
  visit.Click("grm_preparationroom_villainbase");
  EXPECT_EQ(visit.Room(), "rm_preparationroom");
  visit.Click("spr_preparationroom_head");
  visit.Click({20, 20}, 2);
  EXPECT_TRUE(visit.Done("clk_evidence"));
  skip_film();

  EXPECT_TRUE(visit.GetStory().ui.conversation.IsShown());
  for (int click = 0; click < 4; ++click) visit.Click({512, 650}, 5);
  EXPECT_TRUE(visit.Done("see_insidiousscoundrelmarisova"));

  // One film follows the other, and no buttons stand over the black between them.
  ASSERT_TRUE(visit.GetStory().ui.films.IsPlaying());
  visit.GetStory().ui.films.SkipClick();
  // Twenty looks over one second, so that buttons shown even briefly between the films are
  // noticed.
  for (int i = 0; i < 20; ++i) {
    visit.Wait(0.05);
    EXPECT_FALSE(visit.Bar().Root().Visible()) << i;
  }
  visit.Wait(1);

  // Who comes back later goes on from there, with all that was done.
  for (const bool comes_back : {false, true}) {
    if (comes_back) {
      visit.GetStory().game.SwitchTo("level2");
      visit.Wait(3);
    }
    // Fetched anew in each round, after the switch, so that it is the table of the chapter now
    // being played.
    const ProgressTable& table = visit.GetStory().progress.Table();
    EXPECT_EQ(table.chapter, "level2");
    EXPECT_EQ(table.currentroom, "rm_preparationroom2");
    EXPECT_TRUE(table.events.at("see_deathtrap").done);
  }
}

}  // namespace

}  // namespace wendlecott
