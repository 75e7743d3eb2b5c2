// Things that are carried across the screen: every arrival is reported, whatever goes meanwhile.
#include <functional>

#include "platform/stage.h"

namespace wendlecott {
namespace {

class FlightsTest : public Stage {
 protected:
  void SetUp() override { Build(); }
  // Can be called again within a test to begin anew on a fresh stage.
  void Build() {
    Restart();
    bar = scene.AddLayer("interface", 1);
    flights.SetCarrier(bar.Add({.name = "carrier"}));
    slot = bar.Add({.name = "slot", .at = {500, 700}});
    // The room's place and scale set where the rake is on the field: 10 + 2 * 45 = 100.
    room = field.Add({.name = "room", .at = {10, 10}, .scale = {2, 2}});
    rake = Box(room, "rake", {45, 45});
  }
  Object bar, slot, room, rake;
};

TEST_F(FlightsTest, AFlightStartsWhereTheThingLiesAndEndsAtItsTarget) {
  flights.Start({.carried = rake, .target = slot, .seconds = 0.5, .end_scale = 0.7, .arrived = [&] {
                   Write("arrived");
                   ExpectNear(rake.OnField(), {500, 700});
                   EXPECT_NEAR(Distance(rake.Size(), {20, 20}), 0, 1e-9);
                 }});
  // The rake changes its parent as soon as the flight starts, yet must not jump on the screen.
  EXPECT_EQ(rake.Parent(), scene["carrier"]);
  ExpectNear(rake.OnField(), {100, 100});
  const double scale = rake.Scale().x;
  EXPECT_EQ(flights.Carried(), std::vector<Object>{rake});
  scene.Advance(0.25);
  EXPECT_GT(rake.OnField().x, 101);
  EXPECT_LT(rake.OnField().x, 499);
  scene.Advance(10);
  EXPECT_EQ(trace, Trace{"0.5 arrived"});
  EXPECT_TRUE(flights.Carried().empty());
  // The end scale multiplies the scale the rake had on the carrier at the start; it doesn't
  // replace it.
  EXPECT_NEAR(rake.Scale().x, scale * 0.7, 1e-9);
}

TEST_F(FlightsTest, AFlightFollowsATargetThatMoves) {
  // The slot moves for 0.6 seconds and so is still on its way when the flight ends at 0.5.
  slot.Animate(Property::Position, {{0.6, evenly, 350, 700}});
  flights.Start({.carried = rake, .target = slot, .seconds = 0.5, .lift = 50, .arrived = Note("arrived")});
  scene.Advance(0.49);
  const Vec before = rake.OnField();
  scene.Advance(0.01);
  EXPECT_EQ(trace, Trace{"0.5 arrived"});
  // A flight aimed at the slot's old place would have to jump at the end.
  EXPECT_LT(Distance(rake.OnField(), before), 10) << "it arrives without a jump";
}

TEST_F(FlightsTest, AnArrivalIsReportedOnceWhateverGoesMeanwhile) {
  // Each case strikes halfway through the flight, by deleting, freezing or moving something it
  // depends on. The arrival must still come at 0.5 seconds, once, and nothing may be left among
  // the carried things.
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"nothing", [] {}},
      {"the thing", [this] { rake.Delete(); }},
      {"the target", [this] { slot.Delete(); }},
      {"the room", [this] { room.Delete(); }},
      {"the carrier", [this] { scene["carrier"].Delete(); }},
      {"the interface", [this] { bar.Delete(); }},
      {"room parked", [this] { room.Park(); }},
      {"level paused", [this] { scene.Pause(field, true); }},
      {"the thing taken back into a frozen room", [this] { room.SetActive(false), rake.AttachTo(room); }},
      {"the thing moved by others",
       [this] {
         rake.Animate(Property::Position, {{5, evenly, 1, 1}});
       }},
  };
  for (const auto& [what, go] : cases) {
    // The case before may have deleted the things, and the expected 0.5 is counted from a new
    // start.
    Build();
    flights.Start({.carried = rake, .target = slot, .seconds = 0.5, .arrived = Note("arrived")});
    scene.Advance(0.25);
    go();
    scene.Advance(10);
    EXPECT_EQ(trace, Trace{"0.5 arrived"}) << what;
    EXPECT_TRUE(flights.Carried().empty()) << what;
  }
}

TEST_F(FlightsTest, AFlightOfSomethingThatIsGoneArrivesToo) {
  rake.Delete();
  flights.Start({.carried = rake, .target = slot, .seconds = 0.5, .arrived = Note("arrived")});
  scene.Advance(10);
  // Only the number of arrivals is checked here, not their time.
  EXPECT_EQ(trace.size(), 1u);
}

TEST_F(FlightsTest, AnArrivalCanSendTheThingOn) {
  flights.Start({.carried = rake, .target = slot, .seconds = 0.5, .arrived = [&] {
                   Write("there");
                   // Starts a flight of the same thing from within its own arrival, at 0.5, so the
                   // second ends at 1.5.
                   flights.Start({.carried = rake, .target = room, .seconds = 1, .arrived = Note("back")});
                 }});
  scene.Advance(10);
  EXPECT_EQ(trace, (Trace{"0.5 there", "1.5 back"}));
  ExpectNear(rake.OnField(), {10, 10});
}

TEST_F(FlightsTest, AThingThatIsSentElsewhereInFlightGoesOnFromThere) {
  flights.Start({.carried = rake, .target = slot, .seconds = 0.5, .arrived = Note("first")});
  scene.Advance(0.25);
  flights.Start({.carried = rake, .target = room, .seconds = 1, .arrived = Note("second")});
  // This and the next advance lead from 0.49 to 0.51 seconds, across the moment when the first
  // flight would have ended.
  scene.Advance(0.24);
  const Vec before = rake.OnField();
  scene.Advance(0.02);
  EXPECT_LT(Distance(rake.OnField(), before), 30) << "the first arrival leaves it on its way";
  scene.Advance(10);
  // The first flight is still reported at its own time although it no longer moves the rake. The
  // second began at 0.25 and takes a second, hence 1.25.
  EXPECT_EQ(trace, (Trace{"0.5 first", "1.25 second"}));
  ExpectNear(rake.OnField(), {10, 10});
}

TEST_F(FlightsTest, AThingThatMovesWhenItIsTakenStartsWhereItIs) {
  for (const bool offset : {false, true}) {
    Build();
    // The rake is kept moving by a loop, once by plain keys and once by an offset; in both cases
    // it must be picked up where it is seen at that moment.
    rake.Animate(Property::Position, {{0, evenly, 0, 0}, {1, evenly, 50, 50}}, {},
                 {.loop = true, .offset = offset});
    scene.Advance(0.5);
    const Vec place = rake.OnField();
    flights.Start({.carried = rake, .target = slot, .seconds = 0.5, .arrived = Note("arrived")});
    ExpectNear(rake.OnField(), place, offset ? "by an offset" : "by keys");
  }
}

TEST_F(FlightsTest, AChapterSwitchEndsAllFlightsSilently) {
  flights.Start({.carried = rake, .target = slot, .seconds = 0.5, .arrived = Note("arrived")});
  scene.Clear();
  // The things are already gone when the flights are reset, and no arrival may be reported for
  // them, neither now nor later.
  flights.Reset();
  scene.Advance(10);
  EXPECT_EQ(trace, Trace{});
  EXPECT_TRUE(flights.Carried().empty());
}

}  // namespace
}  // namespace wendlecott
