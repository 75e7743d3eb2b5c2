// Everything that takes time: exact times and their order, animations, clips, timers, and what stops them.
#include <functional>
#include <stdexcept>

#include "platform/stage.h"

namespace wendlecott {
namespace {

using TimeTest = Stage;

// Trace entries join the time to the text, as in "0.1 first". At 0.1, "first" and "second" were
// both waiting from the start, so "at once", asked for only then with a delay of 0, goes behind
// them. At 0.2 both fades come before the timer that was started at 0.1 for 0.1 later.
TEST_F(TimeTest, CallbacksRunAtTheirExactTimeAndThenInTheOrderOfTheirStart) {
  const Object a = Box("a"), b = Box("b");
  a.After(0.3, Note("last"));
  b.FadeTo(0.5, 0.2, [&] {
    Write("fade");
    // The other fade ends at 0.2 too but was started later, so its callback hasn't run yet. Its
    // value must be final all the same: values are brought to the moment before any callback of
    // that moment runs.
    EXPECT_EQ(a.Alpha(), 0.25) << "what ends at the same time stands on its end already";
  });
  a.FadeTo(0.25, 0.2, Note("other fade"));
  a.After(0.1, [&] {
    Write("first");
    b.After(0.1, Note("started by the first"));
    b.After(0, Note("at once"));
  });
  b.After(0.1, Note("second"));
  // One long step must stop at each due time on its way. Otherwise the callbacks would note 10
  // instead of 0.1, 0.2 and 0.3.
  scene.Advance(10);
  EXPECT_EQ(trace, (Trace{"0.1 first", "0.1 second", "0.1 at once", "0.2 fade", "0.2 other fade",
                          "0.2 started by the first", "0.3 last"}));
  EXPECT_EQ(scene.Now(), 10);
}

// Most of these frame lengths have no exact binary form, so their sum can miss 1 by a tiny amount.
// The timer must still come with the last frame, neither one early nor one late, and be noted at a
// plain "1".
TEST_F(TimeTest, FramesAddUpToWholeSeconds) {
  for (const int rate : {30, 60, 144, 1000}) {
    Restart();
    field.After(1, Note("second"));
    // Runs all frames but the last: 59 of them at a rate of 60, after which nothing may have been
    // called.
    for (int frame = 1; frame < rate; ++frame) scene.Advance(1.0 / rate);
    EXPECT_EQ(trace, Trace{}) << rate;
    scene.Advance(1.0 / rate);
    EXPECT_EQ(trace, Trace{"1 second"}) << rate;
  }
}

// Ends such as 0.1 and 0.7 are not exact in binary, so a value worked out as start plus distance
// could miss them by the last bit. The comparisons at the end are therefore exact, and only the
// half-way check has a tolerance.
TEST_F(TimeTest, EveryPropertyEndsExactlyOnItsLastKeyAndCallsBackOnce) {
  const Object box = Box("box");
  const struct {
    Property property;
    std::function<std::vector<double>()> read;
    std::vector<double> end;
  } cases[] = {
      {Property::X, [&] { return std::vector{box.Position().x}; }, {0.1}},
      {Property::Y, [&] { return std::vector{box.Position().y}; }, {0.7}},
      {Property::Position,
       [&] {
         return std::vector{box.Position().x, box.Position().y};
       },
       {0.3, -0.9}},
      {Property::ScaleX, [&] { return std::vector{box.Scale().x}; }, {0.1}},
      {Property::ScaleY, [&] { return std::vector{box.Scale().y}; }, {0.7}},
      {Property::Scale,
       [&] {
         return std::vector{box.Scale().x, box.Scale().y};
       },
       {0.3, -0.9}},
      {Property::Angle, [&] { return std::vector{box.Angle()}; }, {-7.1}},
      {Property::Alpha, [&] { return std::vector{box.Alpha()}; }, {0.1}},
      {Property::Tint,
       [&] {
         return std::vector{box.Tint().r, box.Tint().g, box.Tint().b};
       },
       {0.1, 0.3, 0.7}},
  };
  for (const auto& [property, read, end] : cases) {
    // Fills the parts that a property lacks with 0, so that one call with three values serves X,
    // Position and Tint alike.
    const auto value = [&](std::size_t part) { return part < end.size() ? end[part] : 0; };
    // The cases share one box, so each begins where earlier ones left it. Position starts at 0.1,
    // 0.7, the ends of X and Y, and its x is therefore at (0.1 + 0.3) / 2 = 0.2 half-way.
    const std::vector<double> before = read();
    int ends = 0;
    box.Animate(property, {{0.3, softly, value(0), value(1), value(2)}}, [&] {
      ++ends;
      EXPECT_EQ(read(), end);
      // The animation must count as over before its callback runs; the callback then finds the
      // property free for a new one.
      EXPECT_FALSE(box.IsAnimated(property));
    });
    EXPECT_EQ(read(), before) << "the way starts at the present value";
    // Half of the 0.3 seconds. The easing used here is symmetric, so half the time is also half
    // the way.
    scene.Advance(0.15);
    for (std::size_t part = 0; part < end.size(); ++part) {
      EXPECT_NEAR(read()[part], (before[part] + end[part]) / 2, 1e-9) << "half-way";
    }
    // The first step passes the end, and the second one would show a callback that comes twice.
    scene.Advance(1);
    scene.Advance(1);
    EXPECT_EQ(read(), end);
    EXPECT_EQ(ends, 1);
  }
}

TEST_F(TimeTest, KeysGiveTheWay) {
  const struct {
    const char* what;
    Keys keys;
    // The box starts at x = 10. With a first key at 1 the way leads from there, so 0.5 gives (10 +
    // 30) / 2 = 20; with a key at 0 the present value is dropped at once. Of two keys at the same
    // time the later one holds at that time: the jump gives 50 at 1, and 55 at 1.5 on the way to
    // 60. After the last key its value stays.
    std::vector<std::pair<double, double>> times_and_values;
  } cases[] = {
      {"from the present value", {{1, evenly, 30}}, {{0, 10}, {0.5, 20}, {1, 30}, {2, 30}}},
      {"from the first key", {{0, evenly, 20}, {1, evenly, 30}}, {{0, 20}, {0.5, 25}}},
      {"a jump",
       {{0, evenly, 0}, {1, evenly, 10}, {1, evenly, 50}, {2, evenly, 60}},
       {{0.5, 5}, {1, 50}, {1.5, 55}, {2, 60}}},
      {"a rest", {{0, evenly, 7}, {1, evenly, 7}, {2, evenly, 8}}, {{0.5, 7}, {1, 7}, {1.5, 7.5}}},
      {"one key at once", {{0, evenly, 7}}, {{0, 7}, {1, 7}}},
  };
  for (const auto& [what, keys, times_and_values] : cases) {
    for (const auto& [time, value] : times_and_values) {
      // Each time is counted from the start of the animation, so every pair needs a fresh scene
      // and a fresh box at 10.
      Restart();
      const Object box = Box("box", {10, 0});
      box.Animate(Property::X, keys);
      scene.Advance(time);
      EXPECT_NEAR(box.Position().x, value, 1e-9) << what << " at " << time;
    }
  }
}

// Reads the value directly after a step that ends exactly on the jump. Two keys share that time,
// and the second, 1, must already hold.
TEST_F(TimeTest, ACallbackSeesTheValueAfterAJumpAtItsTime) {
  // Many of these thousandths are rounded in binary. Trying a thousand of them finds a comparison
  // of times that falls on the wrong side of the jump for just a few, where the box would still be
  // at 0.
  for (int milliseconds = 1; milliseconds <= 1000; ++milliseconds) {
    const double time = milliseconds / 1000.0;
    Restart();
    const Object box = Box("box");
    box.Animate(Property::X, {{0, evenly, 0}, {time, evenly, 0}, {time, evenly, 1}, {2, evenly, 1}});
    scene.Advance(time);
    ASSERT_EQ(box.Position().x, 1) << time;
  }
}

TEST_F(TimeTest, EasingTellsWhereTheWayIsSlow) {
  // Gives the place at a time on a way from 0 to 1 within one second. The ease stands in the
  // second key, as a key's ease shapes the way that leads to it; that of the key at 0 has no way
  // to shape.
  const auto after = [&](Ease ease, double time) {
    Restart();
    const Object box = Box("box");
    box.Animate(Property::X, {{0, evenly, 0}, {1, ease, 1}});
    scene.Advance(time);
    return box.Position().x;
  };
  EXPECT_NEAR(after(evenly, 0.25), 0.25, 1e-9);
  // The bounds only say on which side of the even way a curve lies, so its exact formula can
  // change without breaking the test.
  EXPECT_LT(after(speeding_up, 0.25), 0.2);
  EXPECT_LT(after(speeding_up, 0.75), 0.7);
  EXPECT_GT(after(slowing_down, 0.25), 0.3);
  EXPECT_GT(after(slowing_down, 0.75), 0.8);
  EXPECT_LT(after(softly, 0.25), 0.2);
  EXPECT_NEAR(after(softly, 0.5), 0.5, 1e-9);
  EXPECT_GT(after(softly, 0.75), 0.8);
}

// With an offset the value read is the set value plus the animated one. Half-way that is 100 + 25
// = 125, and after the set value becomes 200 it is 225, with the animation still running.
TEST_F(TimeTest, OffsetsAreAddedToAValueThatCanBeSetMeanwhile) {
  const Object box = Box("box", {0, 100});
  const Motion offset{.offset = true};
  box.Animate(Property::Y, {{0, evenly, 0}, {1, evenly, 50}}, {}, offset);
  scene.Advance(0.5);
  EXPECT_DOUBLE_EQ(box.Position().y, 125);
  EXPECT_TRUE(box.IsAnimated(Property::Position)) << "one side of it is";
  box.SetY(200);
  EXPECT_DOUBLE_EQ(box.Position().y, 225);
  // The end leaves the offset of 50 in the value, so it stays at 250 and doesn't fall back to 200.
  scene.Advance(1);
  EXPECT_DOUBLE_EQ(box.Position().y, 250);

  // Without a key at 0 an offset begins at 0, not at the present value; thus nothing jumps here.
  // Half-way it is -25, which gives the 225 below.
  box.Animate(Property::Y, {{1, evenly, -50}}, {}, offset);
  EXPECT_DOUBLE_EQ(box.Position().y, 250);
  scene.Advance(0.5);
  box.Stop(Property::Y);
  EXPECT_DOUBLE_EQ(box.Position().y, 225) << "stopped where it is";

  box.Animate(Property::Y, {{0, evenly, 0}, {1, evenly, 10}}, Note("loop"), {.loop = true, .offset = true});
  // A hundred full rounds and half of one more: 225 + 5 = 230. If each round were kept as a
  // finished offset is, the value would be 1000 higher.
  scene.Advance(100.5);
  EXPECT_DOUBLE_EQ(box.Position().y, 230) << "a loop does not add up";
  // This one is no offset, so it takes over the sum that was seen, 230, as its start. The loop it
  // replaces doesn't call back, which the empty trace shows.
  box.Animate(Property::Y, {{1, evenly, 0}});
  EXPECT_DOUBLE_EQ(box.Position().y, 230) << "the next one starts where this one was";
  EXPECT_EQ(trace, Trace{});
}

// For animations that are not offsets, setting a value ends them. Setting only x at half-way ends
// the whole Position animation: x is 7, y stays at 50, and "moved" never comes. The looping tint
// likewise gives way to the colour that is set.
TEST_F(TimeTest, AValueThatIsSetIsSeenWhateverMovesMeanwhile) {
  const Object box = Box("box");
  box.Animate(Property::Position, {{0, evenly, 0, 0}, {1, evenly, 100, 100}}, Note("moved"));
  box.Animate(Property::Tint, {{0, evenly, 1, 1, 1}, {1, evenly, 0, 0, 0}}, {}, {.loop = true});
  scene.Advance(0.5);
  box.SetX(7).SetTint({1, 0.5, 0});
  scene.Advance(1);
  EXPECT_EQ(box.Position(), (Vec{7, 50}));
  EXPECT_EQ(box.Tint(), (Color{1, 0.5, 0}));
  EXPECT_EQ(trace, Trace{});
}

TEST_F(TimeTest, ALoopNeverEnds) {
  const Object box = Box("box");
  box.Animate(Property::Alpha, {{0, evenly, 0}, {0.3, evenly, 1}}, Note("end"), {.loop = true});
  box.Animate(Property::Angle, {{0, evenly, 2}}, Note("end"), {.loop = true});  // with no length at all
  box.AddClip({.name = "clip", .seconds = 0.3}).Play("clip", Note("end"), true);
  // 300.15 seconds are 1000.5 rounds of 0.3, so alpha stands in the middle of its way. The loop of
  // length 0 must neither hold up this step nor divide by its length; it just keeps its value 2.
  scene.Advance(300.15);
  EXPECT_NEAR(box.Alpha(), 0.5, 1e-9);
  EXPECT_EQ(box.Angle(), 2);
  EXPECT_TRUE(box.IsAnimated(Property::Alpha) && box.IsPlaying());
  EXPECT_EQ(trace, Trace{});
}

// Stopping or replacing one side of Position ends all of it, without a callback. The other side
// stays where it was: stopping X leaves 5, 10, and a new way for Y leaves x at 5 while y goes back
// to 0.
TEST_F(TimeTest, OnlyWhatRunsOutCallsBack) {
  const struct {
    const char* what;
    std::function<void(Object)> half_way;
    Trace trace;
    Vec position;  // a second later; the way goes from 0, 0 to 10, 20
  } cases[] = {
      {"left alone", [](Object) {}, {"1 way", "1 fade"}, {10, 20}},
      {"stopped", [](Object box) { box.Stop(Property::Position); }, {"1 fade"}, {5, 10}},
      {"one side stopped", [](Object box) { box.Stop(Property::X); }, {"1 fade"}, {5, 10}},
      {"replaced",
       [this](Object box) {
         box.Animate(Property::Position, {{0.5, evenly, 0, 0}}, Note("new"));
       },
       {"1 fade", "1 new"},
       {0, 0}},
      {"one side replaced",
       [this](Object box) {
         box.Animate(Property::Y, {{0.5, evenly, 0}}, Note("new"));
       },
       {"1 fade", "1 new"},
       {5, 0}},
      {"another property stopped", [](Object box) { box.Stop(Property::Alpha); }, {"1 way"}, {10, 20}},
      {"gone", [](Object box) { box.Delete(); }, {}, {0, 0}},
  };
  for (const auto& [what, half_way, expected, position] : cases) {
    Restart();
    const Object box = Box("box", {0, 0});
    box.Animate(Property::Position, {{1, evenly, 10, 20}}, Note("way"));
    box.FadeTo(0, 1, Note("fade"));
    scene.Advance(0.5);
    // The change comes at 0.5, so what it starts for half a second ends at 1, together with the
    // fade. The fade was started earlier and is therefore noted first.
    half_way(box);
    scene.Advance(1);
    EXPECT_EQ(trace, expected) << what;
    // After "gone" the handle still exists but its object doesn't, and its position reads as 0, 0.
    ExpectNear(box.Position(), position, what);
  }
}

TEST_F(TimeTest, ACallbackCanStillTakeBackWhatIsDueAtTheSameTime) {
  const struct {
    const char* what;
    std::function<void(Object)> change;
  } cases[] = {
      {"deletes", [](Object box) { box.Delete(); }},
      {"stops", [](Object box) { box.Stop(Property::Alpha).StopClip().StopCountdown(); }},
      {"replaces", [](Object box) { box.FadeTo(1, 1).Play("clip", {}, true).Countdown(9, {}); }},
      {"freezes", [](Object box) { box.SetActive(false); }},
      {"clears", [this](Object) { scene.Clear(); }},
  };
  for (const auto& [what, change] : cases) {
    Restart();
    const Object box = Box("box");
    // Started before the fade, the clip and the countdown, so it is the first of the four that are
    // due at 1. Moved below them, it would come too late to take anything back.
    field.After(1, [&] { change(box); });
    box.FadeTo(0, 1, Note("fade"))
        .AddClip({.name = "clip"})
        .Play("clip", Note("clip"))
        .Countdown(1, Note("countdown"));
    // Goes well past 1, so that a callback which was only put off would show as well. The
    // replacements have no notes of their own, and even the countdown of 9 couldn't add one.
    scene.Advance(5);
    EXPECT_EQ(trace, Trace{}) << what;
  }
}

TEST_F(TimeTest, AnEndCanStartItsOwnAnimationAgain) {
  const Object box = Box("box");
  int rounds = 0;
  // A named std::function, as the lambda has to pass itself on by reference; with auto it couldn't
  // mention its own name.
  const std::function<void()> again = [&] {
    Write("round");
    // The count goes up before the target is chosen. Round 1 fades to 1, round 2 fades back to 0,
    // and round 3 starts nothing, so alpha ends at 0.
    if (++rounds < 3) box.FadeTo(rounds % 2 == 0 ? 0 : 1, 0.1, again);
  };
  box.FadeTo(0, 0.1, again);
  scene.Advance(10);
  EXPECT_EQ(trace, (Trace{"0.1 round", "0.2 round", "0.3 round"}));
  EXPECT_EQ(box.Alpha(), 0);
}

// The captured text is read after the object has gone, with all its callbacks.
TEST_F(TimeTest, EveryCallbackMayRemoveItsOwnObject) {
  // Too long for the room inside a std::string, so the letters lie on the heap and go when the
  // callback's capture is destroyed. If that happened during the call, a memory checker could see
  // the late read.
  const std::string text = "a text that is too long to lie within the callback itself";
  const std::pair<const char*, std::function<void(Object)>> removals[] = {
      {"itself", [](Object box) { box.Delete(); }},
      {"its room", [](Object box) { box.Parent().Delete(); }},
      {"everything", [this](Object) { scene.Clear(); }},
      {"its handlers",
       [](Object box) {
         // Puts empty handlers in place of all touches, the one that is running among them. The
         // next line does the same to a running fade, clip or countdown.
         for (int touch = 0; touch < touch_count; ++touch) box.On(static_cast<Touch>(touch), {});
         box.FadeTo(1, 1).Play("clip", {}, true).Countdown(1, {});
       }},
  };
  for (const auto& [what, remove] : removals) {
    // The first ways are the touches, by number; the four after them are a timer, a countdown, a
    // fade and a clip. Exactly one of them gets the callback in each round.
    for (int way = 0; way < touch_count + 4; ++way) {
      SCOPED_TRACE(std::string(what) + ", way " + std::to_string(way));
      Restart();
      const Object room = field.Add({.name = "room"});
      const Object box = Box(room, "box", {100, 100});
      // What is draggable is lifted by a release.
      box.SetDraggable(static_cast<Touch>(way) != Touch::Release).AddClip({.name = "clip"});
      // Removes first and writes afterwards: the order is what is tested. The handle is captured
      // by value, so it can be used however little is left of the scene.
      const Callback call = [this, text, remove, box] {
        remove(box);
        Write(text);
      };
      if (way < touch_count) box.On(static_cast<Touch>(way), call);
      if (way == touch_count) box.After(1, call);
      if (way == touch_count + 1) box.Countdown(1, call);
      if (way == touch_count + 2) box.FadeTo(0, 1, call);
      if (way == touch_count + 3) box.Play("clip", call);
      // Something must already be in hand to enter the box, so another object is picked up away
      // from it and carried there by the next move.
      if (static_cast<Touch>(way) == Touch::DragEnter) {
        const Object other = Box("other", {200, 200});
        pointer.MoveTo({200, 200});
        pointer.StartDrag(other);
      }
      // One course of gestures for all the touches: over the box, a press, a short drag, a
      // release, a click and away again. The two seconds at the end let the timed ways, each one
      // second long, run out.
      pointer.MoveTo({100, 100});
      pointer.Press();
      pointer.MoveTo({105, 100});
      pointer.Release();
      scene.Advance(0.5);  // two clicks, not a double one
      pointer.Click({100, 100});
      pointer.MoveTo({0, 0});
      scene.Advance(2);
      // Once and no more: after the removal the rest of the gestures must not reach the callback
      // again.
      ASSERT_EQ(trace.size(), 1u);
      // The time in front of the text depends on the way, so only the end is compared.
      EXPECT_TRUE(trace[0].ends_with(text));
    }
  }
}

TEST_F(TimeTest, AFrozenSubtreeWaitsAndGoesOnWhereItWas) {
  const struct {
    const char* what;
    // Both get the room and the box, whichever of them a case needs. Each thaw must undo its
    // freeze completely, as the same end times are expected for every case.
    std::function<void(Object room, Object box)> freeze, thaw;
  } cases[] = {
      {"inactive", [](Object, Object box) { box.SetActive(false); },
       [](Object, Object box) { box.SetActive(true); }},
      {"room inactive", [](Object room, Object) { room.SetActive(false); },
       [](Object room, Object) { room.SetActive(true); }},
      {"switched off", [](Object room, Object) { room.Switch(false); },
       [](Object room, Object) { room.Switch(true); }},
      {"level paused", [this](Object, Object) { scene.Pause(field, true); },
       [this](Object, Object) { scene.Pause(field, false); }},
      {"hung into a frozen room",
       [this](Object, Object box) { box.AttachTo(field.Add({.name = "ice", .active = false})); },
       [](Object room, Object box) { box.AttachTo(room); }},
      {"parked out of a frozen room", [](Object room, Object) { room.SetActive(false); },
       [](Object, Object box) { box.Park(); }},
      {"inactive in a room that goes and comes",
       [](Object room, Object box) { room.SetActive(false), box.SetActive(false), room.SetActive(true); },
       [](Object, Object box) { box.SetActive(true); }},
      {"inactive and paused",
       [this](Object room, Object) {
         // Paused twice but resumed once: pausing is a state and not a count. The room is inactive
         // as well, and its contents move only when both reasons have gone.
         room.SetActive(false), scene.Pause(room, true), scene.Pause(room, true);
       },
       [this](Object room, Object) { scene.Pause(room, false), room.SetActive(true); }},
  };
  for (const auto& [what, freeze, thaw] : cases) {
    Restart();
    const Object room = field.Add({.name = "room"});
    const Object box = Box(room, "box", {100, 100});
    box.AddClip({.name = "clip"}).Play("clip", Note("clip")).After(1, Note("timer"));
    box.FadeTo(0, 1, Note("fade")).Countdown(1, Note("countdown")).SetStopwatch(5, true);
    // A layer beside the field, whose timer shows that time goes on for what isn't frozen.
    const Object outside = scene.AddLayer("interface", 1);
    outside.After(1, Note("interface"));

    // A quarter of each second is used up before the freeze. That leaves alpha at 0.75, the
    // countdown at 0.75 and the stopwatch at 5 + 0.25.
    scene.Advance(0.25);
    freeze(room, box);
    const int frame = box.Frame();
    for (int step = 0; step < 3; ++step) scene.Advance(1);
    EXPECT_EQ(trace, Trace{"1 interface"}) << what;
    EXPECT_DOUBLE_EQ(box.Alpha(), 0.75) << what;
    EXPECT_EQ(box.Frame(), frame) << what;
    EXPECT_DOUBLE_EQ(box.CountdownLeft(), 0.75) << what;
    EXPECT_DOUBLE_EQ(box.Stopwatch(), 5.25) << what;
    // A key at 0 is seen at once even though time stands still for the box. The half second on the
    // way to 2 only begins with the thaw.
    box.Animate(Property::X, {{0, evenly, 1}, {0.5, evenly, 2}}, Note("started while frozen"));
    EXPECT_EQ(box.Position().x, 1) << what;

    thaw(room, box);
    trace.clear();
    scene.Advance(10);
    // The thaw is at 0.25 + 3 = 3.25. The animation of 0.5 ends at 3.75, and what had 0.75 left
    // ends at 4, in the order of its start. The stopwatch gains just the last 10 seconds.
    EXPECT_EQ(trace, (Trace{"3.75 started while frozen", "4 clip", "4 timer", "4 fade", "4 countdown"}))
        << what;
    EXPECT_DOUBLE_EQ(box.Stopwatch(), 15.25) << what;
  }
}

// Frozen at 0.5 with half a second left and thawed at 1, a is due at 1.5. That is also the time of
// b, whose freeze and thaw at one moment cost it nothing. The equal times must leave a ahead of b.
TEST_F(TimeTest, WhatThawsKeepsItsOrder) {
  const Object a = Box("a"), b = Box("b");
  a.After(1, Note("a"));
  scene.Advance(0.5);
  b.After(1, Note("b"));
  a.SetActive(false);
  scene.Advance(0.5);
  a.SetActive(true);
  b.SetActive(false);
  b.SetActive(true);
  scene.Advance(5);
  EXPECT_EQ(trace, (Trace{"1.5 a", "1.5 b"}));
}

TEST_F(TimeTest, WhatWasDueWhenItFrozeRunsWhenItThaws) {
  const Object box = Box("box");
  // Started first, so it freezes the box at 1 just before the box's own timer runs. That timer has
  // 0 left, is neither lost nor run while frozen, and comes at the very moment of the thaw, 3.
  field.After(1, [&] { box.SetActive(false); });
  box.After(1, Note("box"));
  field.After(3, [&] { box.SetActive(true); });
  scene.Advance(5);
  EXPECT_EQ(trace, Trace{"3 box"});
}

TEST_F(TimeTest, AParkedObjectRunsOn) {
  const Object room = field.Add({.name = "room"});
  // The fade is started before the room is parked and the timer after it; both must run. The box
  // is found again by its name although its room is parked.
  Box(room, "box", {0, 0}).FadeTo(0, 1, Note("fade"));
  room.Park();
  scene["box"].After(0.5, Note("timer"));
  scene.Advance(5);
  EXPECT_EQ(trace, (Trace{"0.5 timer", "1 fade"}));
}

TEST_F(TimeTest, AClipPlaysToItsLastFrameAndStaysThere) {
  const Object door = Box("door");
  door.AddClip({.name = "open", .seconds = 2}).AddClip({.name = "shut", .seconds = 1});
  // A frame beyond the end becomes the last one, which gives its number without reckoning it from
  // the length.
  door.SetFrame("open", 5000);
  const int last = door.Frame();
  EXPECT_GT(last, 40);
  door.SetFrame("open", 10);
  EXPECT_EQ(door.Frame(), 10);
  EXPECT_FALSE(door.IsPlaying());

  door.Play("open", Note("open"));
  // Playing starts at frame 0, not at the frame 10 that was set before.
  EXPECT_EQ(door.Frame(), 0);
  scene.Advance(1);
  // One of the two seconds has passed. One frame of tolerance leaves the rounding open.
  EXPECT_NEAR(door.Frame(), frames_per_second, 1);
  scene.Advance(5);
  EXPECT_EQ(door.Frame(), last);
  EXPECT_EQ(door.ClipName(), "open");
  EXPECT_FALSE(door.IsPlaying());
  EXPECT_EQ(trace, Trace{"2 open"});
}

// Each change comes after one of the two seconds. Setting the clip to its last frame doesn't count
// as playing to the end, and playing it again without a callback drops the old one.
TEST_F(TimeTest, AClipThatIsReplacedSetOrStoppedNeverCallsBack) {
  const std::pair<const char*, std::function<void(Object)>> cases[] = {
      {"replaced", [](Object door) { door.Play("shut"); }},
      {"played again", [](Object door) { door.Play("open"); }},
      {"set to a frame", [](Object door) { door.SetFrame("open", 5000); }},
      {"stopped", [](Object door) { door.StopClip(); }},
  };
  for (const auto& [what, change] : cases) {
    Restart();
    const Object door = Box("door");
    door.AddClip({.name = "open", .seconds = 2}).AddClip({.name = "shut"}).Play("open", Note("end"));
    scene.Advance(1);
    change(door);
    scene.Advance(9);
    EXPECT_EQ(trace, Trace{}) << what;
  }
}

// With no length at all they still wait for the next step, so the caller can finish first. They
// then run at time 0 in the order of their start, whatever their kind.
TEST_F(TimeTest, ACountdownNeverEndsInsideTheCallThatStartsIt) {
  field.Countdown(0, Note("countdown"));
  field.After(0, Note("timer"));
  Box("box").FadeTo(0, 0, Note("fade"));
  EXPECT_EQ(trace, Trace{});
  scene.Advance(1);
  EXPECT_EQ(trace, (Trace{"0 countdown", "0 timer", "0 fade"}));
  EXPECT_EQ(scene["box"].Alpha(), 0);
}

TEST_F(TimeTest, ACountdownCanBeArmedAgain) {
  field.Countdown(1, Note("old"));
  scene.Advance(0.5);
  EXPECT_DOUBLE_EQ(field.CountdownLeft(), 0.5);
  int rounds = 0;
  const std::function<void()> again = [&] {
    Write("new");
    // The countdown is over before its callback runs, so the callback can arm it again. It does so
    // twice, and both ends, 1.55 and 1.6, fall within the same step.
    EXPECT_EQ(field.CountdownLeft(), 0);
    if (++rounds < 3) field.Countdown(0.05, again);
  };
  // Takes the place of the countdown that had 0.5 left: "old" never comes, and the new end is 0.5
  // + 1 = 1.5.
  field.Countdown(1, again);
  scene.Advance(10);
  EXPECT_EQ(trace, (Trace{"1.5 new", "1.55 new", "1.6 new"}));

  field.Countdown(1, Note("stopped"));
  field.StopCountdown();
  EXPECT_EQ(field.CountdownLeft(), 0);
  scene.Advance(10);
  EXPECT_EQ(trace.size(), 3u);
}

TEST_F(TimeTest, AStopwatchCanBeReadSetAndPaused) {
  EXPECT_EQ(field.Stopwatch(), 0);
  field.SetStopwatch(0, true);
  // Read in the middle of a step of 3, the stopwatch shows the time of the callback and not that
  // of the step's end.
  field.After(1.25, [&] { EXPECT_DOUBLE_EQ(field.Stopwatch(), 1.25); });
  scene.Advance(3);
  EXPECT_DOUBLE_EQ(field.Stopwatch(), 3);
  field.SetStopwatch(100, true);
  scene.Advance(1);
  // Setting it to its own value with false pauses it at 101, and with true lets it go on from
  // there. The second in between isn't counted.
  field.SetStopwatch(field.Stopwatch(), false);
  scene.Advance(1);
  EXPECT_DOUBLE_EQ(field.Stopwatch(), 101);
  field.SetStopwatch(field.Stopwatch(), true);
  scene.Advance(1);
  EXPECT_DOUBLE_EQ(field.Stopwatch(), 102);
}

TEST_F(TimeTest, AWishWaitsUntilTheRunningCodeHasReturned) {
  const Object box = Box("box");
  box.On(Touch::Press, [&] {
    // The press comes from within the timer's callback, so its own return isn't enough: the wish
    // waits until the timer has returned too. It then runs before the next callback due at 1, and
    // clearing the scene takes "lost" away.
    scene.Later([&] {
      Write("switch");
      scene.Clear();
      scene.AddLayer("next_chapter", 0).After(1, Note("next chapter"));
    });
    Write("press");
  });
  field.After(1, [&] {
    pointer.Click({100, 100});  // as the developer tools do
    EXPECT_TRUE(box.Exists());
    Write("code goes on");
  });
  field.After(1, Note("lost"));
  scene.Advance(5);
  EXPECT_EQ(trace, (Trace{"1 press", "1 code goes on", "1 switch", "2 next chapter"}));
}

TEST_F(TimeTest, ACallbackThatThrowsIsToldAndTheGameGoesOn) {
  const Object box = Box("box");
  box.On(Touch::Press, [] { throw std::runtime_error("press broke"); });
  box.After(1, [] { throw std::runtime_error("timer broke"); });
  // Due at the same time as the timer that throws, and after it; the exception must not take it
  // along.
  box.After(1, Note("next"));
  pointer.Click({100, 100});
  scene.Advance(5);
  EXPECT_EQ(trace, Trace{"1 next"});
  // One for the press and one for the timer.
  mistakes = 2;
}

}  // namespace
}  // namespace wendlecott
