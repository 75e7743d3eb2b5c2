// The pointer: who gets a press, enter and leave under a resting pointer, and drags.
#include <algorithm>
#include <functional>

#include "platform/stage.h"

namespace wendlecott {
namespace {

// Listen notes plain words such as "enter low", while Note and Write put the scene's time in
// front, as in "2 enter". A test picks the one that shows what it is about.
class PointerTest : public Stage {
 protected:
  // Writes down what the pointer does to the object.
  Object Listen(Object object) {
    const std::pair<Touch, const char*> touches[] = {
        {Touch::Press, "press"},         {Touch::Release, "release"}, {Touch::Enter, "enter"},
        {Touch::Leave, "leave"},         {Touch::DragStart, "start"}, {Touch::Drop, "drop"},
        {Touch::DragEnter, "drag over"},
    };
    for (const auto& [touch, word] : touches) {
      // The handler takes its own copy of the word, because the table is gone when the touch
      // comes. The object arrives as an argument, so one kind of handler serves them all.
      object.On(touch, [this, word = word](Object self) { trace.push_back(word + (" " + self.Name())); });
    }
    return object;
  }
};

TEST_F(PointerTest, APressGoesToTheTopmostTakerAndToNoOther) {
  const Object room = Listen(field.Add({.name = "room", .size = {1000, 700}, .area = Rect{0, 0, 1000, 700}}));
  Listen(Box(room, "low", {100, 100}));
  Listen(Box(room, "high", {110, 100}));
  // The point 105 lies in both boxes, and the later one is on top. A click brings the pointer
  // along first, hence the enter before the press; the room beneath hears nothing.
  pointer.Click({105, 100});
  EXPECT_EQ(trace, (Trace{"enter high", "press high", "release high"}));
  trace.clear();
  pointer.Click({92, 100});
  EXPECT_EQ(trace, (Trace{"leave high", "enter low", "press low", "release low"}));
  trace.clear();
  // A press does not tie the pointer to its object. The release goes to whatever is under the
  // pointer by then, here the room, which never had a press.
  pointer.Press();
  pointer.MoveTo({500, 500});
  pointer.Release();
  EXPECT_EQ(trace, (Trace{"press low", "leave low", "enter room", "release room"})) << "each by itself";
}

TEST_F(PointerTest, EnterAndLeaveFollowTheSceneUnderARestingPointer) {
  // The pointer rests while each change happens, so an enter or leave can come from the scene
  // alone. A deleted object gets no leave, as there is nobody left to tell.
  const struct {
    const char* what;
    std::function<void(Object high)> change;
    Trace trace;
  } cases[] = {
      {"nothing", [](Object) {}, {}},
      {"deleted", [](Object high) { high.Delete(); }, {"enter low"}},
      {"input off", [](Object high) { high.SetInput(false); }, {"leave high", "enter low"}},
      {"inactive", [](Object high) { high.SetActive(false); }, {"leave high", "enter low"}},
      {"room hidden", [](Object high) { high.Parent().SetVisible(false); }, {"leave high", "enter low"}},
      {"parked", [](Object high) { high.Park(); }, {"leave high", "enter low"}},
      {"moved", [](Object high) { high.SetX(200); }, {"leave high", "enter low"}},
      {"room moved", [](Object high) { high.Parent().SetX(200); }, {"leave high", "enter low"}},
      {"shrunk", [](Object high) { high.SetScale(0.1); }, {"leave high", "enter low"}},
      {"smaller area",
       [](Object high) {
         high.SetArea({0, 0, 1, 1});
       },
       {"leave high", "enter low"}},
      {"smaller",
       [](Object high) {
         high.SetSize({2, 2});
       },
       {"leave high", "enter low"}},
      {"sunk", [](Object high) { high.Parent().SetDepth(-1); }, {"leave high", "enter low"}},
      {"covered",
       [this](Object) {
         Listen(Box("new", {100, 100}));
       },
       {"leave high", "enter new"}},
      {"slides away in no time",
       [](Object high) {
         // This is over within a single step and far sooner than a fiftieth of a second, yet where
         // it ends must be noticed.
         high.Animate(Property::X, {{0.005, evenly, 300}});
       },
       {"leave high", "enter low"}},
      {"slides away",
       [](Object high) {
         high.Animate(Property::X, {{0.5, evenly, 300}});
       },
       {"leave high", "enter low"}},
      {"cleared", [this](Object) { scene.Clear(); }, {}},
  };
  for (const auto& [what, change, expected] : cases) {
    Restart();
    Listen(Box("low"));
    const Object room = field.Add({.name = "room"});
    const Object high = Listen(Box(room, "high", {100, 100}));
    // The pointer stands 5 to the right and 5 below the place of both boxes: inside them now, but
    // outside once the upper one is cut down to 2 by 2.
    pointer.MoveTo({105, 105});
    EXPECT_EQ(trace, Trace{"enter high"});
    trace.clear();
    // The change comes from a timer inside Advance, as it would in the game. The three steps after
    // it leave time for the slide of half a second and would show an enter or leave that comes
    // twice.
    field.After(0.25, [&] { change(high); });
    for (int step = 0; step < 4; ++step) scene.Advance(0.25);
    EXPECT_EQ(trace, expected) << what;
  }
}

TEST_F(PointerTest, EnterComesAtTheTimeOfTheChange) {
  Box("low").On(Touch::Enter, Note("enter"));
  const Object high = Box("high");
  pointer.MoveTo({100, 100});
  high.After(2, [&] { high.Delete(); });
  // One step of ten seconds has to be split at the deletion. Without that the enter would be
  // written at 10.
  scene.Advance(10);
  EXPECT_EQ(trace, Trace{"2 enter"});
}

TEST_F(PointerTest, EnterAndLeaveThatUndoEachOtherDoNotHoldTheGameUp) {
  const Object box = Box("box");
  int calls = 0;
  // Entering pushes the box away and leaving brings it back, which could go on for ever under a
  // resting pointer. Advance must still return, and the number of calls stays bounded.
  box.On(Touch::Enter, [&] { ++calls, box.SetX(300); });
  box.On(Touch::Leave, [&] { ++calls, box.SetX(100); });
  pointer.MoveTo({100, 100});
  for (int step = 0; step < 10; ++step) scene.Advance(0.1);
  EXPECT_GE(calls, 1);
  EXPECT_LE(calls, 1000);
}

TEST_F(PointerTest, ThePointerThatLeavesTheWindowLeavesTheObject) {
  Listen(Box("box"));
  pointer.MoveTo({100, 100});
  pointer.LeaveWindow();
  // The pointer's last place still lies on the box. Time that passes must not enter it again until
  // the pointer comes back, even to the very same place.
  scene.Advance(1);
  pointer.MoveTo({100, 100});
  EXPECT_EQ(trace, (Trace{"enter box", "leave box", "enter box"}));
}

TEST_F(PointerTest, ADragIsAnOffsetThatIsGoneAfterTheDrop) {
  // The room is shifted, doubled and turned, so a way on the field differs from a way in the room.
  // Following the hand exactly needs the offset to be on the field.
  const Object room = field.Add({.name = "room", .at = {50, 0}, .scale = {2, 2}, .angle = 1});
  const Object key = Listen(Box(room, "key", {30, 40}));
  // The tag lies on the key and would take the press if its input were on.
  const Object hung_on_it = Box(key, "tag", {0, 0}).SetInput(false);
  const Object lock = Listen(Box("lock", {300, 300}));
  const Vec home = key.OnField();
  key.SetDraggable(true);
  Vec dropped;
  bool hit = false;
  key.On(Touch::Drop, [&] {
    trace.push_back("drop");
    // The offset is still there while the handler runs, so the key is found, and hits the lock,
    // where the hand let go.
    dropped = key.OnField();
    hit = key.Hits(lock);
    EXPECT_EQ(pointer.OnField(), (Vec{300, 300}));
  });

  pointer.MoveTo(home);
  pointer.Press();
  EXPECT_FALSE(pointer.Dragged()) << "not before the pointer moves";
  // A single move both begins the drag and carries the key along, and the tag that hangs on it.
  pointer.MoveTo(home + Vec{20, 0});
  EXPECT_EQ(pointer.Dragged(), key);
  ExpectNear(key.OnField(), home + Vec{20, 0});
  ExpectNear(hung_on_it.OnField(), home + Vec{20, 0});
  pointer.MoveTo({300, 300});
  // The key's own position stays as it was during the drag, which is why nothing has to be put
  // back at the end.
  EXPECT_EQ(key.Position(), (Vec{30, 40}));
  pointer.Release();
  EXPECT_TRUE(hit);
  ExpectNear(dropped, {300, 300});
  ExpectNear(key.OnField(), home);
  EXPECT_FALSE(pointer.Dragged());
  EXPECT_EQ(std::count(trace.begin(), trace.end(), "drop"), 1);
}

TEST_F(PointerTest, AClickLiftsWhatIsCarriedAndTheNextOnePutsItDown) {
  // Each way of taking the key is tried with a still hand and with one that shakes by 3, which
  // must still count as a click and not as a drag.
  const struct {
    const char* what;
    std::function<void(Object key)> prepare;
    bool is_carried;
  } cases[] = {
      {"draggable", [](Object key) { key.SetDraggable(true); }, true},
      {"carried by the game",
       [this](Object key) { key.On(Touch::Press, [this](Object self) { pointer.Carry(self); }); }, true},
      {"only pulled",
       [this](Object key) { key.On(Touch::Press, [this](Object self) { pointer.StartDrag(self); }); }, false},
      {"taken by the press",
       [](Object key) { key.SetDraggable(true).On(Touch::Press, [](Object self) { self.SetInput(false); }); },
       false},
  };
  const Vec home = {100, 100}, away = {300, 100};
  for (const auto& [what, prepare, is_carried] : cases) {
    for (const double shake : {0., 3.}) {  // of the hand that clicks
      SCOPED_TRACE(std::string(what) + ", shaken by " + std::to_string(shake));
      Restart();
      const Object key = Box("key", home).On(Touch::Drop, Note("drop"));
      prepare(key);
      pointer.MoveTo(home);
      pointer.Press();
      pointer.MoveTo(home + Vec{shake, 0});
      pointer.Release();
      // After press and release at almost one place, the key stays on the pointer if it is
      // carried. One that is only pulled ends with the release, and one that turns its input off
      // in the press is not taken at all.
      ASSERT_EQ(pointer.Dragged() == key, is_carried);
      if (!is_carried) {
        pointer.Click(home);
        EXPECT_FALSE(pointer.Dragged()) << "nor by a double click";
        continue;
      }
      // No time has passed since the first click, so this is the second half of a double click and
      // must not put the key down again.
      pointer.Click(home + Vec{shake, 0});
      EXPECT_EQ(pointer.Dragged(), key) << "a double click lifts it too";
      pointer.MoveTo(away);
      ExpectNear(key.OnField(), away);
      pointer.Press();
      // The press alone does not put the key down; the drop comes with the release.
      EXPECT_EQ(trace, Trace{});
      pointer.Release();
      EXPECT_EQ(trace, Trace{"0 drop"});
      // With the button held it is a drag, also back to where it began.
      pointer.MoveTo(home);
      pointer.Press();
      // The hand ends where it began, but it was 200 away in between. So this is a drag, and the
      // release drops the key instead of leaving it on the pointer.
      for (const Vec place : {away, home}) pointer.MoveTo(place);
      pointer.Release();
      EXPECT_FALSE(pointer.Dragged());
      EXPECT_EQ(trace.size(), 2u);
    }
  }
}

TEST_F(PointerTest, ADoubleClickPutsDownOnceAndTakesNothingUp) {
  const Vec home = {100, 100}, away = {300, 100};
  const Object key = Box("key", home).SetDraggable(true);
  // The key is laid down under the pointer, so that the next click would lift it again if nothing
  // held it back.
  key.On(Touch::Drop, [away](Object dropped) { dropped.SetPosition(away); });
  pointer.Click(home);
  scene.Advance(1);
  pointer.Click(away);
  scene.Advance(0.2);
  // Only 0.2 seconds after the click that put the key down, this is its second half and does
  // nothing. Half a second later a click counts anew.
  pointer.Click(away);
  EXPECT_FALSE(pointer.Dragged());
  scene.Advance(0.5);
  pointer.Click(away);
  EXPECT_EQ(pointer.Dragged(), key);
}

TEST_F(PointerTest, WhatTheDropHandlerDoesToTheObjectHolds) {
  // For each row, seen is the key's place as the drop handler begins and after is its place once
  // the drag is over. The shelf is looked up by name inside the handlers because every round makes
  // a new one.
  const struct {
    const char* what;
    std::function<void(Object key)> on_start, on_drop;
    Vec seen, after;  // on the field
  } cases[] = {
      {"nothing", {}, [](Object) {}, {300, 100}, {100, 100}},
      {"moved",
       {},
       [](Object key) {
         key.SetPosition({7, 8});
       },
       {300, 100},
       {7, 8}},
      {"hung elsewhere at the drop",
       {},
       [this](Object key) { key.AttachTo(scene["shelf"], true); },
       {300, 100},
       {100, 100}},
      {"hung elsewhere while it is dragged",
       [this](Object key) { key.AttachTo(scene["shelf"], true); },
       [](Object) {},
       {300, 100},
       {100, 100}},
      {"out and back",
       [this](Object key) { key.AttachTo(scene["shelf"], true); },
       [this](Object key) { key.AttachTo(field, true); },
       {300, 100},
       {100, 100}},
      {"hung elsewhere by its position",
       [this](Object key) { key.AttachTo(scene["shelf"]); },
       [](Object) {},
       {300, 100},
       {500, 100}},
      {"hung elsewhere by its position and back",
       [this](Object key) { key.AttachTo(scene["shelf"]); },
       [this](Object key) { key.AttachTo(field); },
       {300, 100},
       {100, 100}},
      {"left where it was dropped",
       {},
       [](Object key) { key.SetPosition(key.OnField()); },
       {300, 100},
       {300, 100}},
  };
  for (const auto& [what, on_start, on_drop, seen, after] : cases) {
    Restart();
    // The shelf is 400 to the right. Hung there with true, the key keeps its place on the field;
    // without it, it keeps its position 100 and so ends up at 500.
    field.Add({.name = "shelf", .at = {400, 0}});
    const Object key = Box("key").SetDraggable(true);
    if (on_start) key.On(Touch::DragStart, on_start);
    Vec place;
    key.On(Touch::Drop, [&] {
      // Read before on_drop changes anything. Whatever was done at the start of the drag, the key
      // must still be under the hand at 300 here.
      place = key.OnField();
      // An empty on_start is skipped above, but this is called in every round, so each row needs a
      // function here, even one that does nothing.
      on_drop(key);
    });
    pointer.MoveTo({100, 100});
    pointer.Press();
    pointer.MoveTo({300, 100});
    pointer.Release();
    ExpectNear(place, seen, what);
    // What the handler sets holds as it is, with no offset added: a key set to where it is seen
    // stays at 300, and one left alone is back at 100.
    ExpectNear(key.OnField(), after, what);
  }
}

TEST_F(PointerTest, TheCodeCanStartADragWithNoButtonHeld) {
  const Object wheel = Listen(Box("wheel"));
  pointer.MoveTo({200, 200});
  // The pointer is 100 away from the wheel, and that distance is kept: from 200, 200 to 210, 230
  // the wheel goes from 100, 100 to 110, 130.
  pointer.StartDrag(wheel);
  EXPECT_EQ(pointer.Dragged(), wheel);
  ExpectNear(wheel.OnField(), {100, 100}, "it does not jump");
  pointer.MoveTo({210, 230});
  ExpectNear(wheel.OnField(), {110, 130});
  // No button was held, so this press belongs to the running drag. It neither drops the wheel nor
  // takes it anew, and the release after it ends the drag.
  pointer.Press();
  pointer.MoveTo({220, 230});
  EXPECT_EQ(std::count(trace.begin(), trace.end(), "drop wheel"), 0);
  pointer.Release();
  pointer.Press();
  pointer.Release();
  EXPECT_EQ(std::count(trace.begin(), trace.end(), "drop wheel"), 1) << "at the next release, once";
  EXPECT_EQ(wheel.OnField(), (Vec{100, 100}));
}

TEST_F(PointerTest, ADragEndsWithoutADropWhenItIsStoppedOrLosesItsObject) {
  const std::pair<const char*, std::function<void(Object)>> ends[] = {
      {"stopped", [this](Object) { pointer.StopDrag(); }},
      {"deleted", [](Object key) { key.Delete(); }},
      {"its room deleted", [](Object key) { key.Parent().Delete(); }},
      {"cleared", [this](Object) { scene.Clear(), pointer.Reset(); }},
  };
  for (const auto& [what, end] : ends) {
    Restart();
    const Object key = Box(field.Add({.name = "room"}), "key", {100, 100});
    key.SetDraggable(true).On(Touch::Drop, Note("drop"));
    pointer.MoveTo({100, 100});
    pointer.Press();
    pointer.MoveTo({150, 100});
    // The button is still down when the drag ends here, and stays down until the release below.
    end(key);
    EXPECT_FALSE(pointer.Dragged()) << what;
    // A key that still exists is back at its place, as the offset goes with the drag. For a
    // deleted one the place is an empty Vec.
    EXPECT_EQ(key.OnField(), key.Exists() ? (Vec{100, 100}) : Vec{}) << what;
    // Moving on with the same button held must not take the key up again, although it can still be
    // dragged.
    pointer.MoveTo({160, 100});
    EXPECT_FALSE(pointer.Dragged()) << what;
    pointer.Release();
    scene.Advance(1);
    EXPECT_EQ(trace, Trace{}) << what;
    // The next drag is a new one.
    Box(scene.AddLayer("next", 1), "other", {300, 300}).SetDraggable(true).On(Touch::Drop, Note("other"));
    pointer.MoveTo({300, 300});
    pointer.Press();
    pointer.MoveTo({310, 300});
    pointer.Release();
    EXPECT_EQ(trace, Trace{"1 other"}) << what;
  }
}

TEST_F(PointerTest, AnInputLockDoesNotEndARunningDrag) {
  const Object key = Box("key").SetDraggable(true).On(Touch::Drop, Note("drop"));
  pointer.MoveTo({100, 100});
  pointer.Press();
  pointer.MoveTo({150, 100});
  // The input of the whole field goes off and a lock covers the window, so a new press could not
  // reach the key. The drag that is running goes on to its drop.
  field.SetInput(false);
  scene.AddLayer("locks", 1490).Add({.name = "lock", .area = Rect{0, 0, 1024, 768}});
  scene.Advance(1);
  pointer.MoveTo({200, 100});
  EXPECT_EQ(key.OnField(), (Vec{200, 100}));
  pointer.Release();
  EXPECT_EQ(trace, Trace{"1 drop"});
}

// A lid keeps the player waiting for half a second.
TEST_F(PointerTest, WhatIsPressedTooEarlyCountsLater) {
  using Halves = Pointer::Halves;
  // Each click waits for so long after the one before. Two clicks close together at nearly one
  // place count once with Together, as a double click, and twice with Apart.
  const struct {
    const char* what;
    std::vector<std::pair<double, Vec>> clicks;  // so long after the one before
    Halves halves;
    Trace trace;
  } cases[] = {
      {"one after the other", {{0, {100, 100}}, {0.1, {200, 100}}}, Halves::Together, {"0.5 a", "0.5 b"}},
      {"a double click", {{0, {100, 100}}, {0.2, {102, 100}}}, Halves::Together, {"0.5 a"}},
      {"the same place again", {{0, {100, 100}}, {0.45, {100, 100}}}, Halves::Together, {"0.5 a"}},
      {"a piece that turns twice", {{0, {100, 100}}, {0.2, {100, 100}}}, Halves::Apart, {"0.5 a", "0.5 a"}},
  };
  for (const auto& [what, clicks, halves, expected] : cases) {
    Restart();
    Box("a", {100, 100}).On(Touch::Press, Note("a"));
    Box("b", {200, 100}).On(Touch::Press, Note("b"));
    const Object lid = scene.AddLayer("lid", 1).Add(
        {.area = Rect{0, 0, 1000, 700}, .on_press = [&] { pointer.KeepForLater({}, halves); }});
    // The lid must be gone before the kept presses are done, or they would land on the lid and be
    // kept again.
    lid.After(0.5, [&] {
      lid.Delete();
      pointer.DoKept();
    });
    for (const auto& [later, at] : clicks) {
      scene.Advance(later);
      pointer.Click(at);
    }
    // The hand has moved on by the time the lid opens. The kept presses go to their own places,
    // and the pointer is then found where the hand is.
    pointer.MoveTo({300, 300});
    scene.Advance(1);
    EXPECT_EQ(trace, expected) << what;
    EXPECT_EQ(pointer.OnField(), (Vec{300, 300})) << what;
    // What has been done is no longer kept, so asking again presses nothing.
    pointer.DoKept();
    EXPECT_EQ(trace, expected) << what << ", once";
  }
}

TEST_F(PointerTest, WhatIsDraggedTooEarlyFollowsTheHandLater) {
  const Object key = Box("key", {100, 100}).SetDraggable(true).On(Touch::Drop, Note("drop"));
  const Object lid = scene.AddLayer("lid", 1).Add(
      {.area = Rect{0, 0, 1000, 700}, .on_press = [&] { pointer.KeepForLater(key); }});
  // The lid takes the press and keeps it for the key, while the hand moves on to 300. The key's
  // present place is asked for because the first part of the test moves it to 150.
  const auto pull = [&] {
    scene.Advance(1);
    lid.SetInput(true);
    pointer.MoveTo(key.OnField());
    pointer.Press();
    pointer.MoveTo({300, 100});
  };
  pull();
  // The grip counts from where the key is when the drag begins. It ends under the hand at 300;
  // with the old way of 200 added to 150 it would be at 350.
  key.SetX(150);  // it moves on meanwhile
  lid.SetInput(false);
  pointer.DoKept();
  EXPECT_EQ(pointer.Dragged(), key) << "the button is still down";
  ExpectNear(key.OnField(), {300, 100});
  pointer.Release();
  EXPECT_EQ(trace, Trace{"1 drop"});

  pull();
  // The hand has let go before the lid opens, so taking the key, moving it and dropping it all
  // happen in one call.
  pointer.Release();
  lid.SetInput(false);
  pointer.DoKept();
  EXPECT_FALSE(pointer.Dragged());
  EXPECT_EQ(trace, (Trace{"1 drop", "2 drop"})) << "the whole way at once";

  pull();
  pointer.Release();
  lid.SetInput(false);
  // A kept drag grows stale: after two seconds it is dropped without a word and not played.
  scene.Advance(2);
  pointer.DoKept();
  EXPECT_EQ(trace.size(), 2u) << "too long ago";
}

TEST_F(PointerTest, ADropCanStartTheNextDrag) {
  const Object a = Box("a", {100, 100}), b = Box("b", {300, 300});
  a.SetDraggable(true).On(Touch::Drop, [&] {
    Write("a");
    // The new drag begins while the old one is still ending, and that end must not sweep it away.
    // Its distance counts from here, so 10 further along b stands at 310.
    pointer.StartDrag(b);
  });
  b.On(Touch::Drop, Note("b"));
  pointer.MoveTo({100, 100});
  pointer.Press();
  pointer.MoveTo({150, 100});
  pointer.Release();
  EXPECT_EQ(pointer.Dragged(), b);
  EXPECT_EQ(a.OnField(), (Vec{100, 100}));
  pointer.MoveTo({160, 100});
  EXPECT_EQ(b.OnField(), (Vec{310, 300}));
  pointer.Release();
  EXPECT_FALSE(pointer.Dragged());
  EXPECT_EQ(trace, (Trace{"0 a", "0 b"}));
}

TEST_F(PointerTest, WhileSomethingIsDraggedTheOthersOnlyKnowThatItIsOverThem) {
  Box("key").SetDraggable(true);
  Listen(Box("a", {200, 100}));
  Listen(Box("b", {300, 100}));
  pointer.MoveTo({100, 100});
  pointer.Press();
  // 205 is still on a and brings no second word. Entering and leaving stay silent throughout, and
  // each box hears just that something is dragged over it.
  for (const double x : {150., 200., 205., 250., 300.}) pointer.MoveTo({x, 100});
  EXPECT_EQ(trace, (Trace{"drag over a", "drag over b"}));
  pointer.Release();
  scene.Advance(0.1);
  // Guards the look at the third entry below.
  ASSERT_EQ(trace.size(), 3u);
  EXPECT_EQ(trace[2], "enter b") << "the pointer rests on it now";
}

}  // namespace
}  // namespace wendlecott
