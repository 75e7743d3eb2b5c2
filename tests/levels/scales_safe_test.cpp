// The preparation room: its two puzzles, and the end of chapter 1.
#include <gtest/gtest.h>

#include "core/names.h"
#include "levels/chapters.h"
#include "levels/level1/level1.h"
#include "levels/level1/preparationroom/safe_lock.h"
#include "levels/level1/preparationroom/scales.h"

namespace wendlecott {

namespace {

Value ListOf(std::initializer_list<int> numbers) {
  return Value::List(numbers.begin(), numbers.end());
}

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
  EXPECT_NEAR(scales.Slant(1), 0.48, 1e-9);
}

TEST(ScalesTest, AreLevelAfterTheSwapsOfTheGuideAndNotBefore) {
  Scales scales = WithAllWeights();
  const int swaps[][2] = {{1, 4}, {4, 10}, {3, 5}, {5, 12}};
  for (const auto& [from, to] : swaps) {
    EXPECT_FALSE(scales.IsLevel());
    scales.Lift(scales.WeightOn(from));
    scales.Put(to);
  }
  EXPECT_TRUE(scales.IsLevel());
  scales.Reset();
  EXPECT_EQ(scales.Save(), WithAllWeights().Save());
}

TEST(ScalesTest, DoNotFeelAWeightInTheHand) {
  Scales scales;
  ASSERT_TRUE(scales.Load(ListOf({1, 2, 3, 4, 5, 11, 6, 7, 10, 8, 9, 12})));
  EXPECT_FALSE(scales.IsLevel());
  scales.Lift(6);
  EXPECT_TRUE(scales.IsLevel());
  scales.Put(0);
  EXPECT_EQ(scales.PlaceOf(6), 7);
}

TEST(ScalesTest, TakeOnlySavedArrangementsThatCanBe) {
  const Value good[] = {ListOf({1, 2, 3, 0, 5, 6, 7, 8, 9, 10, 0, 12}),
                        ListOf({12, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 1})};
  for (const Value& saved : good) {
    Scales scales;
    EXPECT_TRUE(scales.Load(saved));
    EXPECT_EQ(scales.Save(), saved);
  }
  const Value bad[] = {Value(),
                       ListOf({1, 2, 3}),
                       ListOf({1, 1, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}),
                       ListOf({0, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}),
                       ListOf({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 13}),
                       ListOf({1, 2, 3, -1, 5, 6, 7, 8, 9, 10, 0, 12})};
  for (const Value& saved : bad) {
    Scales scales;
    EXPECT_FALSE(scales.Load(saved)) << ToJson(saved);
    EXPECT_EQ(scales.Save(), Scales().Save());
  }
}

TEST(SafeLockTest, TurnsASecondArmAlong) {
  const struct {
    Value before;
    int arm;
    Value after;
  } turns[] = {
      {ListOf({5, 6, 2}), 0, ListOf({6, 5, 2})},
      {ListOf({5, 6, 2}), 1, ListOf({5, 7, 3})},
      {ListOf({5, 6, 2}), 2, ListOf({6, 6, 3})},
      {ListOf({8, 1, 8}), 0, ListOf({1, 8, 8})},
  };
  for (const auto& turn : turns) {
    SafeLock lock;
    ASSERT_TRUE(lock.Load(turn.before));
    lock.Turn(turn.arm);
    EXPECT_EQ(lock.Save(), turn.after);
  }
}

TEST(SafeLockTest, OpensAfterTheTurnsOfTheGuide) {
  SafeLock lock;
  for (const int arm : {1, 1, 1, 2, 2, 2, 2}) {
    EXPECT_FALSE(lock.IsOpen());
    lock.Turn(arm);
  }
  EXPECT_TRUE(lock.IsOpen());
}

TEST(SafeLockTest, TakesOnlySavedArmsThatCanBeOpened) {
  for (const Value& saved : {Value(), ListOf({1, 1}), ListOf({0, 1, 8}), ListOf({1, 1, 2})}) {
    SafeLock lock;
    EXPECT_FALSE(lock.Load(saved)) << ToJson(saved);
    EXPECT_EQ(lock.Save(), ListOf({5, 6, 2}));
  }
}

// A player in the preparation room. Everything before a step of the chapter has happened.
class PreparationRoomTest : public testing::Test {
 protected:
  static Options InMemory() {
    Options options;
    options.seed = 3;
    return options;
  }

  void StartBefore(std::string_view event) {
    platform.profiles.Add("Ada");
    game.SetFreshProfile();
    ProgressTable& table = game.profile.Of(ProgressType::Std);
    for (const std::string& step : level1.steps) {
      if (step == event) break;
      table.events[step].done = true;
    }
    table.gamestart = true;
    table.chapter = "level1";
    table.currentroom = "rm_preparationroom";
    game.AdoptProfile();
    game.Start("level1");
    platform.Advance(2);
  }
  void StartAgain() {
    game.LevelSwitch("level1");
    platform.Advance(3);
  }

  Story& GetStory() { return static_cast<Story&>(*game.GetChapter()); }
  bool Done(std::string_view event) { return GetStory().Done(event); }
  void Click(std::string_view object) {
    platform.pointer.Click(platform.scene[object].Place());
    platform.Advance(1);
  }
  // From place to place on the scales.
  void Drag(int from, int to) {
    const auto slot = [&](int place) {
      return platform.scene[Join("obj_scales_slot_", std::to_string(place))];
    };
    platform.pointer.MoveTo(slot(from).Place());
    platform.pointer.Press();
    platform.Advance(1);  // the scales move while the weight is in the hand
    platform.pointer.MoveTo(slot(to).Place());
    platform.pointer.Release();
    platform.Advance(1);
  }

  Platform platform{InMemory()};
  Game game{platform, MakeChapter};
};

TEST_F(PreparationRoomTest, TheScalesAreLevelledByDraggingAndTheirDrawerOpens) {
  StartBefore("win_scales");
  Click("gzz_preparationroom_scales");
  Drag(1, 4);
  Drag(4, 10);

  StartAgain();  // the weights stay where they are
  Click("gzz_preparationroom_scales");
  EXPECT_FALSE(platform.scene["spr_scales_lever"].Input());
  Drag(3, 5);
  Drag(5, 12);
  EXPECT_TRUE(Done("win_scales"));
  Click("spr_scales_lever");
  EXPECT_TRUE(Done("get_lever"));
  EXPECT_TRUE(platform.log.Mistakes().empty());
}

TEST_F(PreparationRoomTest, TheSafeAsksForItsKnobFirstAndThenForTheSheet) {
  StartBefore("use_safeknob");
  Click("gzz_preparationroom_safe");
  const std::string knob = platform.strings.Get("bbt_safe_use_safeknob");
  Click("obj_safe_use_hint");
  EXPECT_EQ(platform.scene["txt_int_blackbartext"].Text(), knob);
  GetStory().Finish("use_hint");
  platform.Advance(1);
  Click("obj_safe_use_safeknob");
  EXPECT_EQ(platform.scene["txt_int_blackbartext"].Text(), knob);
}

TEST_F(PreparationRoomTest, TheSafeOpensWhenItsArmsPointUp) {
  StartBefore("win_safe");
  Click("gzz_preparationroom_safe");
  for (const char* arm : {"2", "2", "2", "3", "3", "3", "3"}) Click(Join("obj_safe_arm", arm));
  platform.Advance(1);
  EXPECT_TRUE(Done("win_safe"));
  Click("spr_safe_spider");
  EXPECT_TRUE(Done("get_spider"));
}

TEST_F(PreparationRoomTest, TheStoryGoesOnFromTheWardrobeToTheNextChapter) {
  StartBefore("see_evidence");
  const auto skip_film = [&] {
    ASSERT_TRUE(GetStory().ui.dialog_video.GetDialogVideoActive());
    GetStory().ui.dialog_video.SkipClick();
    platform.Advance(2);
  };
  skip_film();
  EXPECT_TRUE(Done("see_evidence"));

  StartAgain();  // the head still waits, and nothing else can be done
  Click("grm_preparationroom_villainbase");
  EXPECT_EQ(GetStory().rooms.GetCurrentRoom(), "rm_preparationroom");
  Click("spr_preparationroom_head");
  platform.pointer.Click({20, 20});
  platform.Advance(2);
  EXPECT_TRUE(Done("clk_evidence"));
  skip_film();

  EXPECT_TRUE(GetStory().ui.dialog_character.IsShown());
  for (int click = 0; click < 4; ++click) {
    platform.pointer.Click({512, 650});
    platform.Advance(5);
  }
  EXPECT_TRUE(Done("see_insidiousscoundrelmarisova"));
  skip_film();

  const ProgressTable& table = game.profile.Of(ProgressType::Std);
  EXPECT_EQ(table.chapter, "level2");
  EXPECT_EQ(table.currentroom, "rm_preparationroom2");
  EXPECT_TRUE(table.events.at("see_deathtrap").done);

  // Who comes back later goes on from there, with all that was done.
  game.LevelSwitch(table.chapter);
  platform.Advance(3);
  const ProgressTable& later = game.profile.Of(ProgressType::Std);
  EXPECT_EQ(later.chapter, "level2");
  EXPECT_EQ(later.currentroom, "rm_preparationroom2");
  EXPECT_TRUE(later.events.at("see_deathtrap").done);
  EXPECT_TRUE(platform.log.Mistakes().empty());
}

}  // namespace

}  // namespace wendlecott
