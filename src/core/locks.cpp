#include "core/locks.h"

#include <algorithm>
#include <utility>

#include "platform/device.h"

namespace wendlecott {

namespace {

void Free(Object catcher, Pointer& pointer) {
  const Object root = catcher.Parent();
  catcher.Delete();
  root.Countdown(0, [root, &pointer] {
    if (root.Children().empty()) pointer.DoKept();
  });
}

}  // namespace

Locks::Locks(Pointer& pointer, Object interface_hub)
    : pointer_(pointer),
      root_(interface_hub.Add({.name = "int_lock", .depth = top_depth})),
      late_(interface_hub.Add({.input = false})),
      clicked_at_(pointer.PressedAt()),
      clicked_(pointer.PressedTime()) {
  pointer.is_meant = [this] { return IsMeant(); };
}

InputLock Locks::Lock(Halves halves) const {
  const Object catcher = root_.Add({.at = Screen::middle, .size = Screen::wide_size});
  catcher.On(Touch::Press, [this, halves] { KeepPress(halves); });
  return {new Object(catcher), [&pointer = pointer_](const Object* held) {
            Free(*held, pointer);
            delete held;
          }};
}

Callback Locks::Until(Callback end, Halves halves) const {
  return [lock = Lock(halves), end = std::move(end), &pointer = pointer_] {
    Free(*lock, pointer);
    if (end) end();
  };
}

void Locks::KeepPress(Halves halves, Object place) const {
  // What moves until then is meant as it is seen now: an item, as the bar closes up, or a room that the
  // player looks at more closely.
  Object meant = root_.GetScene()->TakerAt(pointer_.OnField(), root_);
  if (const Object item = item_at(meant)) return pointer_.KeepForItem(item);
  while (meant.Parent().Parent()) meant = meant.Parent();
  pointer_.KeepForLater(meant ? meant : place, halves);
}

void Locks::DoKept() const {
  if (!IsLocked()) pointer_.DoKept();
}

void Locks::HandOnPress() const {
  if (goes_on_ && !stays_) pointer_.KeepForLater();
}

void Locks::CatchLate(Rect area) const {
  late_.SetArea(area).Countdown(hand::glance, [=, this] {
    if (IsLocked()) CatchLate(area);
  });
}

bool Locks::IsMeant() {
  Scene& scene = *root_.GetScene();
  const Vec at = pointer_.OnField();
  if (late_.CountdownLeft() > 0 && late_.Area().Contains(at)) return false;
  const Object held = pointer_.Dragged();
  Object thing = scene.TakerAt(at, held);
  const bool must_wait = thing.IsWithin(root_);
  if (must_wait && held) return true;  // it stays in the hand
  if (must_wait) thing = scene.TakerAt(at, root_);
  const Object place = PlaceOf(thing);
  const double time = pointer_.PressedTime(), since = time - clicked_;
  const bool is_known = pointer_.WasKept() && since == 0;
  if (!is_known) {
    goes_on_ = pointer_.GoesOn();
    stays_ = pointer_.IsAtRest(clicked_at_);
  }
  const bool again = GoesOnThere() && since < hand::patience;
  // The second half of a double click isn't meant for what lay below the thing that the first one has taken.
  const bool is_taken = !clicked_thing_.Visible() || !clicked_thing_.IsWithin(clicked_place_);
  const bool falls_through = pointer_.IsSecondClick() && !held && is_taken;
  if (again && (falls_through || !(place == clicked_place_))) return false;
  if (!place || must_wait) return true;  // it is judged once more when it counts
  clicked_place_ = place;
  clicked_thing_ = thing;
  clicked_ = time;
  if (!is_known) clicked_at_ = at;  // else what was meant has moved, not the hand
  return true;
}

Object Locks::PlaceOf(Object thing) const {
  if (IsSurround(thing)) return thing;
  while (thing.Parent().Parent() && std::ranges::count(stacks_, thing.Parent()) == 0) thing = thing.Parent();
  return thing;
}

bool IsSurround(const Object& object) {
  return object.Get(Touch::Press) && object.Area().w >= Screen::field_width;
}

}  // namespace wendlecott
