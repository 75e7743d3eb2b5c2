// The small things that widgets are made of.
#include "interface/kit.h"

#include <gtest/gtest.h>

#include "core/play.h"
#include "interface/place_view.h"

namespace wendlecott {
namespace {

struct Bench : Play<> {
  Chapter& chapter = GetChapter();
  Object table = chapter.interface_hub.Add({.name = "table", .depth = 10});
};

TEST(Kit, AFrameFitsItsContentWithinItsBounds) {
  struct Case {
    const char* what;
    FrameSize frame;
    Vec content;
    Vec size;
  };
  // A zero means no rule in that direction. The border is added to the content before the limits
  // apply: 431 + 70 = 501 is cut to 500, and 100 + 50 = 150 is raised to 200. A fixed size beats
  // most, and most beats least.
  for (const auto& [what, frame, content, size] : {
           Case{"no rules", {}, {300, 100}, {300, 100}},
           Case{"a fixed width wins over all",
                {.fixed = {420, 0}, .border = {50, 50}, .most = {400, 0}},
                {900, 100},
                {420, 150}},
           Case{"below the least", {.border = {0, 50}, .least = {0, 200}}, {300, 100}, {300, 200}},
           Case{"above the least", {.border = {0, 50}, .least = {0, 200}}, {300, 300}, {300, 350}},
           Case{"above the most",
                {.border = {0, 70}, .least = {0, 280}, .most = {0, 500}},
                {300, 431},
                {300, 500}},
           Case{
               "the most wins over the least", {.least = {0, 300}, .most = {0, 200}}, {300, 100}, {300, 200}},
       }) {
    EXPECT_EQ(frame.Around(content), size) << what;
  }
}

TEST(Kit, ASliderFollowsThePointerAlongItsTrackOnly) {
  Bench bench;
  std::vector<double> told;
  int grabbed = 0, dropped = 0;
  Slider slider(bench.chapter, bench.table,
                {.name = "knob",
                 .at = {100, 500},
                 .on_change = [&](double value) { told.push_back(value * Slider::width); },
                 .on_grab = [&] { ++grabbed; },
                 .on_drop = [&] { ++dropped; }});
  slider.Set(0.4);
  EXPECT_TRUE(told.empty()) << "only the player's moves are told";

  Pointer& pointer = bench.platform.pointer;
  pointer.Click({150, 500});
  EXPECT_EQ(told, std::vector<double>{50});
  EXPECT_EQ(grabbed, 0) << "a press on the track is no drag";

  told.clear();
  // Cleared because the click on the track may have counted a drop.
  dropped = 0;
  pointer.MoveTo({158, 505});  // the knob, beside its middle
  pointer.Press();
  EXPECT_TRUE(told.empty()) << "the knob stays under the finger";
  // The knob is at 50 and held 8 beside its middle, so 178 gives 178 - 8 - 100 = 70; 900 and -50
  // run into the ends at 225 and 0. The height of the pointer doesn't matter.
  for (const Vec place : {Vec{178, 480}, Vec{900, 100}, Vec{-50, 700}}) pointer.MoveTo(place);
  pointer.Release();
  // After the release, so it must change nothing.
  pointer.MoveTo({200, 500});
  EXPECT_EQ(told, (std::vector<double>{70, 225, 0}));
  EXPECT_EQ(grabbed, 1);
  EXPECT_EQ(dropped, 1);
  EXPECT_EQ(bench.platform.scene["knob"].Position().x, 0);
}

TEST(Kit, ALightTakesOnlyTheTimeOfTheWayThatIsLeft) {
  Bench bench;
  const Object light = bench.table.Add({.name = "light", .alpha = 0});
  FadeFocus(light, true);
  bench.platform.Advance(focus_time / 4);
  const double reached = light.Alpha();
  // The way back is only worth timing from somewhere in the middle.
  ASSERT_GT(reached, 0.2);
  ASSERT_LT(reached, 0.8);
  FadeFocus(light, false);
  // The whole way takes focus_time, so from an alpha of 0.5 it takes half of it. The light is
  // looked at 0.01 seconds before and after that moment.
  bench.platform.Advance(focus_time * reached - 0.01);
  EXPECT_GT(light.Alpha(), 0);
  bench.platform.Advance(0.02);
  EXPECT_EQ(light.Alpha(), 0);
}

TEST(Kit, APlaceIsShownAsItsChapterFindsIt) {
  Bench bench;
  const Object view = AddPicture(bench.table, "", {}, {144, 90});
  // The picture doesn't follow from the name alone: rm_villainbase2 drops its 2 while rm_hall2
  // keeps it, and no room at all means the menu.
  for (const auto& [room, picture] : {std::pair{"rm_park", "level1/park"},
                                      {"rm_villainbase2", "level1/villainbase"},
                                      {"rm_hall2", "level2/hall2"},
                                      {"rm_park_ext", "levelext/park"},
                                      {"", "menu/menu"}}) {
    ShowPlace(bench.chapter, view, room);
    // Looked up after each call, since ShowPlace may put a new child into the view.
    const Object window = view.Children().front();
    EXPECT_EQ(window.Children().front().Picture(), Join("pictures/places/", picture, ".svg"));
  }
}

TEST(Kit, WhatIsClosedOnItsWayNeverSaysThatItOpened) {
  Bench bench;
  const Object door = bench.table.Add({.name = "door"});
  Transition transition(door);
  bool opened = false, closed = false;
  transition.Open({{Property::Alpha, {{0, evenly, 0}, {1, evenly, 1}}}}, false, [&] { opened = true; });
  bench.platform.Advance(0.5);
  EXPECT_TRUE(transition.IsUp());
  // The way back is another one, so the first animation runs on.
  transition.Close({{Property::X, {{2, evenly, 100}}}}, [&] { closed = true; });
  // At 1.5 seconds the fade to alpha 1 has had its full second, yet its end must not report
  // opened. The close, begun at 0.5, lasts until 2.5.
  bench.platform.Advance(1);
  EXPECT_FALSE(opened);
  EXPECT_FALSE(door.Input());
  EXPECT_EQ(transition.GetState(), Transition::State::Closing);
  bench.platform.Advance(1);
  EXPECT_TRUE(closed);
  EXPECT_TRUE(transition.IsClosed());
  EXPECT_FALSE(door.Visible());
}

}  // namespace
}  // namespace wendlecott
