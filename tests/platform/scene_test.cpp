// What scene objects are: names, the tree, the four switches, places, hit tests and copies.
#include <functional>
#include <memory>
#include <numbers>

#include "platform/stage.h"

namespace wendlecott {
namespace {

using SceneTest = Stage;
// Angles are in radians. A positive one turns to the left on the screen, where y grows downwards,
// so a quarter turn takes a point from the right of its centre to above it.
constexpr double pi = std::numbers::pi;

// Calls nearly the whole interface on a handle whose object is deleted and on an empty handle.
// Setters must do nothing, questions must answer with false, zero or empty, and chained calls must
// go on working. TearDown also checks that none of this was logged as a mistake.
TEST_F(SceneTest, AnObjectThatIsGoneTakesEveryCallAndChangesNothing) {
  const Object old = Box("box");
  old.Delete();
  const Object heir = Box("heir");  // may stand where the old one stood

  for (const Object gone : {old, Object()}) {
    gone.SetActive(false).SetVisible(false).SetInput(false).SetAlpha(0).Switch(true).SetDepth(7);
    gone.SetPosition({1, 1}).SetX(5).SetY(5).SetScale(3).SetAngle(1).SetTint({0, 0, 0}).SetSize({5, 5});
    gone.SetArea({0, 0, 1, 1}).ResetArea().SetCrop(Rect{0, 0, 1, 1}).SetAdditive(true).SetDraggable(true);
    gone.SetPicture("#000000").SetText("gone").SetPlainText("gone").SetStyle({.size = 40});
    gone.On(Touch::Press, Note("press"))
        .Animate(Property::X, {{1, evenly, 9}}, Note("end"))
        .FadeTo(0, 1, Note("end"));
    gone.Stop(Property::X)
        .AddClip({.name = "clip"})
        .Play("clip", Note("clip"))
        .SetFrame("clip", 3)
        .StopClip();
    gone.After(1, Note("timer")).Countdown(1, Note("countdown")).StopCountdown().SetStopwatch(4, true);
    gone.AttachTo(field).AttachTo(heir, true).Park().DeleteChildren();
    gone.Delete();
    // Here the handle is an argument instead of the receiver, and it has to be ignored just the
    // same.
    scene.Pause(gone, true);
    pointer.StartDrag(gone);

    EXPECT_FALSE(gone.Exists() || gone.Active() || gone.Visible() || gone.Input() || gone.IsLive());
    EXPECT_FALSE(gone.Parent() || gone.Add({.name = "child"}) || gone.Clone("_2") || pointer.Dragged());
    EXPECT_FALSE(gone.IsAnimated(Property::X) || gone.IsPlaying() || gone.Draggable() ||
                 gone.Get(Touch::Press));
    // Joined into one string, these are empty only if each of them is.
    EXPECT_EQ(gone.Name() + gone.Text() + gone.Picture() + gone.ClipName(), "");
    EXPECT_TRUE(gone.Children().empty());
    EXPECT_EQ(gone.Position(), Vec{});
    EXPECT_EQ(gone.OnField(), Vec{});
    EXPECT_EQ(gone.PositionIn(heir), Vec{});
    EXPECT_EQ(gone.Size(), Vec{});
    EXPECT_EQ(gone.Frame() + gone.CountdownLeft() + gone.Stopwatch(), 0);
    EXPECT_FALSE(gone.Hits(heir) || heir.Hits(gone));
  }
  // Runs well past the 1 second that the timers, countdowns and fades above were given, so one
  // that had been started after all would show in the trace.
  scene.Advance(5);
  EXPECT_EQ(trace, Trace{});
  // The heir still has its switches, its place and no children, so nothing that was called on the
  // old handle reached it.
  EXPECT_TRUE(heir.Active() && heir.Visible() && heir.Input() && heir.IsLive());
  EXPECT_EQ(heir.Position(), (Vec{100, 100}));
  EXPECT_TRUE(heir.Children().empty());
  EXPECT_FALSE(scene.Find("box"));
  EXPECT_FALSE(scene["box"]) << "a name of a deleted object is no mistake";
}

// Find is a silent question, while the brackets log a mistake for a name the chapter never had.
// Names of clones count as known, and so do names of deleted objects.
TEST_F(SceneTest, ANameThatNeverExistedInThisChapterIsToldOnce) {
  Box("box").Clone("_copy").Delete();
  EXPECT_FALSE(scene["box_copy"]);
  EXPECT_FALSE(scene.Find("bxo"));
  EXPECT_EQ(log.Mistakes().size(), 0u);
  EXPECT_FALSE(scene["bxo"]);
  // Asks for the same wrong name again, and the count below stays at 1.
  scene["bxo"].SetAlpha(0);
  EXPECT_EQ(log.Mistakes().size(), 1u);

  // Clearing the scene also forgets which names were known, so "box" is now a second mistake.
  Restart();
  EXPECT_FALSE(scene["box"]) << "the last chapter's objects are gone";
  // TearDown compares the log with this number, so it has to include both mistakes.
  mistakes = 2;
}

TEST_F(SceneTest, TheLastObjectOfANameAnswersToIt) {
  const Object first = Box("box");
  first.Delete();
  const Object second = Box("box");
  // The second delete through the old handle must not take the name away from the object that
  // bears it now.
  first.Delete();
  EXPECT_EQ(scene["box"], second);
  EXPECT_NE(first, second);
}

TEST_F(SceneTest, AnObjectTakesThePointerWhenItAndAllAboveItAllowIt) {
  // Active and input count for the box and for everything above it. Being hidden blocks the
  // pointer only from above: a hidden box still takes it, a box in a hidden group does not. Alpha
  // never matters, and a parked branch is out of reach.
  const struct {
    const char* what;
    std::function<void(Object room, Object group, Object box)> change;
    bool takes;
  } cases[] = {
      {"as it is", [](Object, Object, Object) {}, true},
      {"hidden", [](Object, Object, Object box) { box.SetVisible(false); }, true},
      {"alpha 0", [](Object, Object, Object box) { box.SetAlpha(0); }, true},
      {"input off", [](Object, Object, Object box) { box.SetInput(false); }, false},
      {"inactive", [](Object, Object, Object box) { box.SetActive(false); }, false},
      {"group hidden", [](Object, Object group, Object) { group.SetVisible(false); }, false},
      {"group with alpha 0", [](Object, Object group, Object) { group.SetAlpha(0); }, true},
      {"group without input", [](Object, Object group, Object) { group.SetInput(false); }, false},
      {"group inactive", [](Object, Object group, Object) { group.SetActive(false); }, false},
      {"room hidden", [](Object room, Object, Object) { room.SetVisible(false); }, false},
      {"room without input", [](Object room, Object, Object) { room.SetInput(false); }, false},
      {"room inactive", [](Object room, Object, Object) { room.SetActive(false); }, false},
      {"room parked", [](Object room, Object, Object) { room.Park(); }, false},
      {"box parked", [](Object, Object, Object box) { box.Park(); }, false},
      {"paused", [this](Object room, Object, Object) { scene.Pause(room, true); }, true},
      {"off and on again", [](Object room, Object, Object) { room.Switch(false).Switch(true); }, true},
      {"parked and back", [this](Object room, Object, Object) { room.Park().AttachTo(field); }, true},
  };
  for (const auto& [what, change, takes] : cases) {
    // Each case needs a fresh tree, as the changes would otherwise add up.
    Restart();
    const Object room = field.Add({.name = "room"});
    const Object group = room.Add({.name = "group"});
    const Object box = Box(group, "box", {100, 100});
    change(room, group, box);
    // Where takes is false, no taker at all is as good as another object.
    EXPECT_EQ(scene.TakerAt({100, 100}) == box, takes) << what;
  }
}

TEST_F(SceneTest, TheTopmostTakerIsTheOneThatIsDrawnLast) {
  const Object top_layer = scene.AddLayer("top", 10);
  const Object low = Box("low"), high = Box("high");
  EXPECT_EQ(scene.TakerAt({100, 100}), high) << "the later one lies above";
  // Raises the earlier box above the later one, which kept its default depth.
  low.SetDepth(1);
  EXPECT_EQ(scene.TakerAt({100, 100}), low);
  const Object child = Box(high, "child", {0, 0});
  // The child's 5 is compared only within high. High itself still lies below low, so low stays on
  // top.
  child.SetDepth(5);
  EXPECT_EQ(scene.TakerAt({100, 100}), low) << "depth counts among siblings";
  // The second argument is left out of the search. Without low, the answer is the child and not
  // high, since children lie above their parent.
  EXPECT_EQ(scene.TakerAt({100, 100}, low), child);
  EXPECT_EQ(scene.TakerAt({100, 100}, high), low);
  // High, and the child with it, now lies above low, so the next check finds low only because the
  // whole branch is skipped.
  high.SetDepth(2);
  EXPECT_EQ(scene.TakerAt({100, 100}, high), low) << "left out with all below it";
  const Object over_all = Box(top_layer, "over_all", {100, 100});
  EXPECT_EQ(scene.TakerAt({100, 100}), over_all);
  scene.AddLayer("bottom", -1);
  // A depth of 100 does not lift a box out of its layer: layer -1 stays below field at 0 and top
  // at 10.
  Box(scene["bottom"], "under_all", {100, 100}).SetDepth(100);
  EXPECT_EQ(scene.TakerAt({100, 100}), over_all);

  Trace drawn;
  // Drawing goes from back to front and names a parent before its children, so the last name is
  // the one that TakerAt finds first.
  scene.ForEachDrawn([&](const Drawn& object) { drawn.push_back(object.node.name); });
  EXPECT_EQ(drawn, (Trace{"bottom", "under_all", "field", "low", "high", "child", "top", "over_all"}));
  // Children come in order of depth, low with 1 and high with 2, not in the order they were added.
  EXPECT_EQ(field.Children(), (std::vector<Object>{low, high}));
}

TEST_F(SceneTest, AreasFollowSizeScaleAngleAndMirror) {
  // An area is x, y, width and height around the object's place, and without one it is the size,
  // centred. Mirrored, 0 to 30 becomes 70 to 100 on the screen, so x = 75 is inside and 125 is
  // not. Turned by an eighth, a square of 20 reaches 14.1 along the axes, but only 10 along the
  // diagonal, where (109, 109) is 12.7 away.
  const struct {
    const char* what;
    Looks looks;
    Vec inside, outside;
  } cases[] = {
      {"plain", {.size = {20, 20}}, {109, 91}, {111, 100}},
      {"scaled", {.size = {20, 20}, .scale = {3, 1}}, {128, 100}, {100, 111}},
      {"mirrored", {.size = {20, 20}, .scale = {-1, 1}, .area = Rect{0, 0, 30, 10}}, {75, 105}, {125, 105}},
      {"turned left by an eighth", {.size = {20, 20}, .angle = pi / 4}, {113, 100}, {109, 109}},
      {"turned left by a quarter",
       {.size = {20, 20}, .angle = pi / 2, .area = Rect{0, 0, 30, 10}},
       {105, 75},
       {125, 105}},
      {"own area", {.size = {20, 20}, .area = Rect{10, 10, 5, 5}}, {112, 112}, {100, 100}},
      {"nothing to grab", {}, {-1, -1}, {100, 100}},
      {"flattened", {.size = {20, 20}, .scale = {0, 0}}, {-1, -1}, {100, 100}},
  };
  for (const auto& [what, given, inside, outside] : cases) {
    Restart();
    Looks looks = given;
    looks.name = "box";
    looks.kind = Kind::Picture;
    looks.at = {100, 100};
    const Object box = field.Add(looks);
    // A negative place marks the cases that have no inside at all.
    if (inside.x >= 0) {
      EXPECT_EQ(scene.TakerAt(inside), box) << what;
    }
    EXPECT_NE(scene.TakerAt(outside), box) << what;
  }
}

TEST_F(SceneTest, TwoObjectsHitWhenTheirAreasMeetOnTheScreen) {
  // Both boxes start at (100, 100) and cover 90 to 110, so each change moves or shapes them from
  // there. Input, alpha and visibility play no part, but parked or deleted objects hit nothing.
  const struct {
    const char* what;
    std::function<void(Object a, Object b)> change;
    bool hits;
  } cases[] = {
      {"side by side", [](Object, Object b) { b.SetX(121); }, false},
      {"overlapping at a corner",
       [](Object, Object b) {
         // Box b now begins at 109, and a ends at 110, so they share a corner of 1 by 1.
         b.SetPosition({119, 119});
       },
       true},
      {"one within the other", [](Object a, Object) { a.SetScale(5); }, true},
      {"crossing like a plus",
       [](Object a, Object b) {
         // Makes bars of 100 by 2 and 2 by 100. Neither has a corner inside the other, so a test
         // of corners alone would miss this.
         a.SetScale({5, 0.1}), b.SetScale({0.1, 5});
       },
       true},
      {"turned squares whose corners pass each other",
       [](Object a, Object b) {
         // Upright frames around the two would overlap, from 102.9 to 114.1. Along the diagonal,
         // though, the centres are 24 apart and each square reaches only 10, so the turned edges
         // have to be compared.
         a.SetAngle(pi / 4), b.SetAngle(pi / 4), b.SetPosition({117, 117});
       },
       false},
      {"turned into reach", [](Object a, Object b) { a.SetAngle(pi / 4), b.SetX(122); }, true},
      {"mirrored",
       [](Object a, Object b) {
         // The mirrored area runs from 60 to 100 instead of 100 to 140, and so it reaches b, which
         // covers 60 to 80.
         a.SetArea({0, 0, 40, 10}).SetScale({-1, 1}), b.SetX(70);
       },
       true},
      {"a point on the other",
       [](Object a, Object b) {
         a.SetArea({0, 0, 1, 1}), b.SetX(109);
       },
       true},
      {"a point beside the other",
       [](Object a, Object b) {
         // The point ends at 101 and b begins at 102.
         a.SetArea({0, 0, 1, 1}), b.SetX(112);
       },
       false},
      {"no input", [](Object a, Object b) { a.SetInput(false), b.SetInput(false); }, true},
      {"not seen", [](Object a, Object b) { a.SetAlpha(0), b.SetVisible(false); }, true},
      {"one parked", [](Object, Object b) { b.Park(); }, false},
      {"both parked", [](Object a, Object b) { a.Park(), b.Park(); }, false},
      {"one gone", [](Object a, Object) { a.Delete(); }, false},
  };
  for (const auto& [what, change, hits] : cases) {
    Restart();
    const Object a = Box("a"), b = Box("b");
    change(a, b);
    EXPECT_EQ(a.Hits(b), hits) << what;
    // The answer must not depend on which of the two is asked.
    EXPECT_EQ(b.Hits(a), hits) << what;
  }
}

TEST_F(SceneTest, AlphaAndColourMultiplyDownTheTree) {
  // Both values are handed down by multiplying: alpha 0.5 * 0.5 = 0.25, and the tint channel by
  // channel, (1 * 0.5, 0.5 * 0.5, 0 * 1).
  const Object room = field.Add({.name = "room", .alpha = 0.5, .tint = {1, 0.5, 0}});
  // The box is inactive and still has to be drawn; being active matters to the pointer, not to the
  // picture.
  Box(room, "box", {0, 0}).SetAlpha(0.5).SetTint({0.5, 0.5, 1}).SetActive(false);
  Box(room, "clear", {0, 0}).SetAlpha(0);
  Box(room, "hidden", {0, 0}).SetVisible(false);
  // These two are visible and opaque themselves, and are left out of the drawing because of their
  // parents.
  Box(scene["clear"], "under_clear", {0, 0});
  Box(scene["hidden"], "under_hidden", {0, 0});
  Box(room, "parked", {0, 0}).Park();
  Trace drawn;
  scene.ForEachDrawn([&](const Drawn& object) {
    drawn.push_back(object.node.name);
    if (object.node.name != "box") return;
    EXPECT_DOUBLE_EQ(object.alpha, 0.25);
    EXPECT_EQ(object.tint, (Color{0.5, 0.25, 0}));
  });
  EXPECT_EQ(drawn, (Trace{"field", "room", "box"}));
  EXPECT_EQ(scene["box"].Alpha(), 0.5) << "each has its own";
}

TEST_F(SceneTest, PlacesCanBeAskedInAnotherFrame) {
  // The wheel doubles and turns what hangs on it: (10, 0) becomes 20 to the right, then 20
  // upwards, which is (100, 80) on the field.
  const Object wheel = field.Add({.name = "wheel", .at = {100, 100}, .scale = {2, 2}, .angle = pi / 2});
  const Object spoke = Box(wheel, "spoke", {10, 0});
  const Object room = field.Add({.name = "room", .at = {50, 0}});
  ExpectNear(spoke.OnField(), {100, 80}, "a quarter to the left: what pointed right points up");
  // The room stands at (50, 0) without turn or scale, so only its place is taken off.
  ExpectNear(spoke.PositionIn(room), {50, 80});
  ExpectNear(spoke.PositionIn(wheel), {10, 0});
  // The way back, from the field into the wheel's own frame.
  ExpectNear(wheel.FromField({100, 80}), {10, 0});
  EXPECT_EQ(spoke.Position(), (Vec{10, 0}));
}

TEST_F(SceneTest, AnObjectHungElsewhereKeepsItsPlaceOnlyWhenTold) {
  const Object wheel = field.Add({.name = "wheel", .at = {300, 200}, .scale = {2, 0.5}, .angle = 1});
  const Object box = Box("box", {100, 100});
  // With true, the place on the field is kept and the position is worked out anew for the new
  // parent.
  box.AttachTo(wheel, true);
  EXPECT_EQ(box.Parent(), wheel);
  ExpectNear(box.OnField(), {100, 100});
  box.AttachTo(field, true);
  ExpectNear(box.Position(), {100, 100});
  // Without true, the position is carried over as it is, so a detour through the wheel ends where
  // it began.
  box.AttachTo(wheel).AttachTo(field);
  ExpectNear(box.Position(), {100, 100});
  // With offset, the animation adds to the place: after half a second x is 100 + 25 = 125, and
  // that is the place to be kept.
  box.Animate(Property::X, {{0, evenly, 0}, {1, evenly, 50}}, {}, {.offset = true});
  scene.Advance(0.5);
  box.AttachTo(wheel, true);
  ExpectNear(box.OnField(), {125, 100}, "in the middle of its way");
  box.Stop(Property::X).AttachTo(field);

  // Now the box is above the wheel, so both calls below would close a ring in the tree. They are
  // refused and the parents stay as they were.
  wheel.AttachTo(box);
  box.AttachTo(wheel);  // into its own child
  box.AttachTo(box);
  EXPECT_EQ(box.Parent(), field);
  EXPECT_EQ(wheel.Parent(), box);
  // After the two refused calls the log holds one mistake.
  mistakes = 1;
}

TEST_F(SceneTest, AParkedObjectIsOnlyFoundByName) {
  const Object room = field.Add({.name = "room"});
  const Object box = Box(room, "box", {100, 100});
  room.Park();
  // Parking takes the room out of the tree together with what hangs on it. The box keeps its
  // parent and its switches, and merely is no longer live.
  EXPECT_FALSE(room.IsLive() || box.IsLive() || room.Parent());
  EXPECT_EQ(scene["box"], box);
  EXPECT_EQ(box.Parent(), room);
  EXPECT_TRUE(box.Active() && box.Visible() && box.Input());
  room.AttachTo(field);
  EXPECT_TRUE(box.IsLive());
}

TEST_F(SceneTest, DeletingTakesAllBelowAlongWithoutACall) {
  const Object room = field.Add({.name = "room"});
  const Object box = Box(room, "box", {100, 100});
  const Object inner = Box(box, "inner", {0, 0});
  const Object neighbour = Box("neighbour");
  for (const Object& object : {room, box, inner}) {
    // Gives each object things that would call back later, to show that deletion drops them
    // unfired.
    object.After(1, Note("timer")).Countdown(1, Note("countdown")).FadeTo(0, 1, Note("fade"));
    object.AddClip({.name = "clip"}).Play("clip", Note("clip"));
  }
  // Proves that time really passes, so the silence of the others means something.
  neighbour.After(1, Note("neighbour"));
  room.DeleteChildren();
  EXPECT_TRUE(room.Exists());
  EXPECT_FALSE(box.Exists() || inner.Exists() || scene.Find("inner"));
  room.Delete();
  scene.Advance(10);
  // The note reads 1 although the scene advanced by 10 in one go: callbacks see the time at which
  // they were due.
  EXPECT_EQ(trace, Trace{"1 neighbour"});
}

// As a lock does that is held until the countdown on it ends.
TEST_F(SceneTest, WhatAnObjectHoldsMayDeleteItAsItGoes) {
  const Object held = field.Add({});
  // The deleter deletes the object again, from within the deletion that is already going on.
  std::shared_ptr<int> holder(new int, [held](const int* it) {
    held.Delete();
    delete it;
  });
  // Moving the holder in leaves the callback with the last reference, so it is released when the
  // countdown goes.
  held.Countdown(9, [holder = std::move(holder)] {});
  held.Delete();
  // If the nested deletion had freed the same place twice, both new boxes could end up as one
  // object.
  const Object one = Box("one"), two = Box("two");
  EXPECT_FALSE(one == two);
  EXPECT_EQ(one.Name(), "one");
}

TEST_F(SceneTest, ACloneIsAParkedCopyWithItsOwnLife) {
  const Object room = field.Add({.name = "room", .at = {5, 5}});
  Box(room, "low", {100, 100}).SetDepth(1);
  Box(room, "top", {100, 100})
      .SetDepth(2)
      .SetAlpha(0.5)
      .SetAngle(1)
      .SetTint({1, 0, 0})
      .SetArea({-4, -4, 9, 9});
  Object pressed;
  // The handler notes which object it is called with, as it must be the clone and not the one it
  // was set on.
  scene["top"].On(Touch::Press, [&](Object object) { pressed = object; }).SetDraggable(true);
  scene["top"].AddClip({.name = "clip", .seconds = 3}).SetPicture("pictures/level1/key3.svg");
  scene["low"].SetInput(false).SetVisible(false);

  // The suffix is added to the names of everything below as well, and the copy has no parent until
  // it is attached.
  const Object copy = room.Clone("_2");
  EXPECT_EQ(copy.Name(), "room_2");
  EXPECT_FALSE(copy.IsLive());
  const Object top = scene["top_2"], low = scene["low_2"];
  EXPECT_EQ(copy.Children(), (std::vector<Object>{low, top}));
  EXPECT_FALSE(low.Input() || low.Visible());
  EXPECT_EQ(top.Position(), (Vec{100, 100}));
  EXPECT_EQ(top.Alpha() + top.Angle(), 1.5);
  EXPECT_EQ(top.Tint(), (Color{1, 0, 0}));
  EXPECT_EQ(top.Area(), (Rect{-4, -4, 9, 9}));
  EXPECT_EQ(top.Picture(), "pictures/level1/key3.svg");
  EXPECT_TRUE(top.Draggable());

  // With the original gone, whatever answers from here on belongs to the clone.
  scene["top"].Delete();
  // The copy brings the room's place (5, 5) along, so its top_2 comes to stand at (105, 105),
  // where the click goes.
  copy.AttachTo(field);
  pointer.Click({105, 105});
  EXPECT_EQ(pressed, top) << "the handler is called with the clone";
  top.Play("clip", Note("clip"));
  scene.Advance(9);
  EXPECT_EQ(trace, Trace{"3 clip"});
}

TEST_F(SceneTest, ACloneLooksAsItsOriginalDoesAtThatMoment) {
  const Object box = Box("box");
  box.FadeTo(0, 1);
  // Halfway, alpha is 0.5 and x is 100 + 25. The copy must start from these values and not from
  // those the box was made with.
  box.Animate(Property::X, {{0, evenly, 0}, {1, evenly, 50}}, {}, {.offset = true});
  scene.Advance(0.5);
  const Object copy = box.Clone("_2");
  EXPECT_DOUBLE_EQ(copy.Alpha(), 0.5);
  EXPECT_DOUBLE_EQ(copy.Position().x, 125);
}

TEST_F(SceneTest, TheSizeOfATextIsKnownRightAfterItIsSet) {
  const Object text = field.Add({.name = "text", .kind = Kind::Text, .plain_text = "Who was it?"});
  const Vec once = text.Size();
  EXPECT_GT(once.x, 0);
  EXPECT_GT(once.y, 0);
  // No time passes in between: the size is asked right after the change, and a second line doubles
  // the height alone.
  text.SetPlainText("Who was it?\nWho was it?");
  EXPECT_EQ(text.Size(), (Vec{once.x, once.y * 2}));
  text.SetPlainText("Who was it?").SetStyle({.size = text.Style().size * 2});
  EXPECT_NEAR(text.Size().x, once.x * 2, 1e-6);
  // A name that the strings don't know is shown as it is and logged, whereas plain text is never
  // looked up.
  text.SetText("no_such_text");
  EXPECT_EQ(text.Text(), "no_such_text");
  ++mistakes;
}

}  // namespace
}  // namespace wendlecott
