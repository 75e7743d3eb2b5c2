// The gears of the elevator, and the thoughts before them.
#include "levels/level3/repairs/gear_train.h"
#include "levels/loaded.h"

#include "levels/visit.h"

namespace wendlecott {
namespace {

// The wheel must be one that Take really gives: asked for a covered wheel, it takes the top one of
// that pile. Place 0 sends the wheel in the hand back to its pile.
void Carry(GearTrain& train, int wheel, int place) {
  train.Take(wheel);
  train.Put(place);
}

TEST(GearTrainTest, IsSolvedWhenEachWheelIsOnItsOwnPlace) {
  GearTrain train;
  for (int wheel = 1; wheel <= GearTrain::wheels; ++wheel) {
    EXPECT_FALSE(train.IsSolved());
    // Wheel n belongs on place n. Going upwards works because the lower numbers lie on top of each
    // pile.
    Carry(train, wheel, wheel);
    EXPECT_EQ(Loaded<GearTrain>(train.Save()), train);
  }
  EXPECT_TRUE(train.IsSolved());
}

TEST(GearTrainTest, APileGivesItsTopWheelAndTakesEachBackOnTop) {
  GearTrain train;
  train.Take(3);
  // Wheels 1 to 4 share the first pile with 1 on top, so asking for 3 gives 1.
  EXPECT_EQ(train.Held(), 1);
  train.Put(8);  // any place takes it
  Carry(train, 2, 1);
  Carry(train, 1, 0);
  EXPECT_EQ(train.WheelOn(8), 0);
  // A pile is listed from its top. Wheel 2 is still on place 1, and wheel 1 lies on 3 and 4 again.
  EXPECT_EQ(train.Pile(1), (std::vector<int>{1, 3, 4}));
}

TEST(GearTrainTest, AWheelPushesAnotherOneIntoTheHand) {
  GearTrain train;
  Carry(train, 1, 2);
  Carry(train, 5, 2);
  EXPECT_EQ(train.WheelOn(2), 5);
  EXPECT_EQ(train.Held(), 1);
  // Wheel 1 goes home to its pile, which leaves the train as if only wheel 5 had been carried.
  train.Put(0);
  EXPECT_EQ(train, [] {
    GearTrain expected;
    Carry(expected, 5, 2);
    return expected;
  }());
}

TEST(GearTrainTest, TakesOnlyWhatHasEachWheelOnceAndInItsOwnPile) {
  const auto saved = [](Value::List slots, Value::List first, Value::List second) {
    // The slots are filled up with zeros for empty places, so {0, 2} means wheel 2 on place 2 and
    // nothing elsewhere.
    slots.resize(GearTrain::wheels, 0);
    return Value::Record{
        {"slot_state", std::move(slots)},
        {"stack_state", Value::List{std::move(first), std::move(second), Value::List{8, 9, 10}}}};
  };
  // The order within a pile is free: 4, 1, 3 is accepted as it stands.
  EXPECT_EQ(Loaded<GearTrain>(saved({0, 2}, {4, 1, 3}, {5, 6, 7})).WheelOn(2), 2);
  const Value damaged[] = {Value(), saved({0, 2}, {1, 2, 3, 4}, {5, 6, 7}),  // 2 is there twice
                           saved({}, {1, 3, 4}, {5, 6, 7}),                  // and here it is lost
                           saved({}, {1, 2, 3}, {4, 5, 6, 7}),               // too large for its pile
                           saved({11}, {1, 2, 3, 4}, {5, 6, 7})};            // no such wheel
  for (const Value& value : damaged) EXPECT_EQ(Loaded<GearTrain>(value), GearTrain()) << ToJson(value);
}

TEST(RepairsTest, AWheelThatIsPushedOutStaysInTheHandUntilTheNextClick) {
  Visit visit("level3", "mg_repairs", "win_repairs");
  const auto wheel = [](int number) { return Join("spr_repairs_wheel_", std::to_string(number)); };
  const auto place = [&](int number) { return Join(wheel(number), "_add"); };
  const auto saved = [&] {
    return Loaded<GearTrain>(visit.GetStory().progress.StateOf("win_repairs")["state"]);
  };
  visit.Drag(wheel(1), place(2));
  visit.Reload();
  EXPECT_EQ(visit.Get(wheel(1)).OnField(), visit.Get(place(2)).OnField());
  visit.Drag(wheel(2), place(2));
  EXPECT_EQ(visit.GetStory().platform.pointer.Dragged(), visit.Get(wheel(1)));
  // While a wheel is in the hand the save keeps the state from before the push, so a program that
  // ends now loses no wheel.
  EXPECT_EQ(saved().WheelOn(2), 1);  // not before both lie
  visit.Click(place(1));
  EXPECT_EQ(saved().WheelOn(1), 1);
  EXPECT_EQ(saved().WheelOn(2), 2);

  visit.Drag(wheel(5), place(1));
  // Wheel 5 has just pushed wheel 1 into the hand. The reset must empty the hand too, or wheel 1
  // would be both there and in its pile.
  visit.GetStory().rooms.Find("mg_repairs")->Reset("win_repairs");
  EXPECT_FALSE(visit.GetStory().platform.pointer.Dragged());
  EXPECT_EQ(saved(), GearTrain());
}

TEST(RepairsTest, TheWayUpIsHeardToBeDangerous) {
  Visit visit("level3", "mg_repairs", "win_repairs");
  visit.Wait(61);
  visit.Click("obj_int_button_skip_button", 6);
  EXPECT_EQ(visit.Room(), "rm_gloomyhall");
  // The rotation channel must play "moment" and nothing else by the time the hall is reached.
  EXPECT_EQ(visit.GetStory().audio.Playing(AudioChannel::Rotation), std::vector<std::string>{"moment"});
}

TEST(MindPalace3Test, OnlyTheConclusionLeadsOn) {
  Visit visit("level3", "mg_mindpalace_3", "win_mindpalace_3");
  visit.Wait(62);
  visit.Click("obj_int_button_skip_button", 4);
  // The palace must still be answerable after a reload: the second circle leaves the player in the
  // room, and the fifth finishes the event and leads to the study.
  visit.Reload();
  visit.Click("obj_mindpalace_3_circle2");
  EXPECT_EQ(visit.Room(), "mg_mindpalace_3");
  visit.Click("obj_mindpalace_3_circle5", 1.5);
  EXPECT_TRUE(visit.GetStory().Done("clk_win_mindpalace_3"));
  EXPECT_EQ(visit.Room(), "rm_ostrakanstudy");
}

}  // namespace
}  // namespace wendlecott
