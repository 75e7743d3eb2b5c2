#include "core/locks.h"

#include <algorithm>
#include <utility>

#include "platform/device.h"

namespace wendlecott {

namespace {

void Free(Object catcher, Pointer& pointer) {
  const Object root = catcher.Parent();
  catcher.Delete();
  root.Countdown(0, [&pointer] { pointer.DoKept(); });
}

}  // namespace

Locks::Locks(Pointer& pointer, Object interface_hub)
    : pointer_(pointer),
      root_(interface_hub.Add({.name = "int_lock", .depth = top_depth})),
      late_(interface_hub.Add({.input = false})),
      last_{.time = pointer.PressedTime()} {
  pointer.is_meant = [this] {
    const Click click = ClickNow();
    const bool is_meant = IsMeant(click);
    if (is_meant && click.thing) last_ = click;
    return is_meant;
  };
  // An open window lies above them.
  pointer.must_wait = [this] { return IsLocked() && root_.Depth() == top_depth; };
}

InputLock Locks::Lock(Halves halves) const {
  const Object catcher = root_.Add({.at = Screen::middle, .size = Screen::wide_size});
  catcher.On(Touch::Press, [this, halves] { CatchPress(halves); });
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

void Locks::CatchPress(Halves halves, Object place) const {
  // What moves until then is meant as it is seen now: an item, as the bar closes up, or a room that the
  // player looks at more closely.
  Object meant = root_.GetScene()->TakerAt(pointer_.OnField(), root_);
  if (const Object item = item_at(meant)) return pointer_.KeepForItem(item);
  while (meant.Parent().Parent()) meant = meant.Parent();
  pointer_.KeepForLater(meant ? meant : place, halves);
}

Locks::Click Locks::ClickNow() const {
  const Object held = pointer_.Dragged();
  const Object thing = root_.GetScene()->TakerAt(pointer_.OnField(), held ? held : root_);
  return {pointer_.PressedTime(), thing, PlaceOf(thing)};
}

bool Locks::IsMeant(const Click& click) const {
  if (late_.CountdownLeft() > 0 && late_.Area().Contains(pointer_.OnField())) return false;
  const bool goes_on = pointer_.GoesOnThere() && click.time - last_.time < hand::patience;
  if (!goes_on) return true;
  // The second half of a double click isn't meant for what lay below the thing that the first one has taken.
  const bool is_taken = !last_.thing.Visible() || !last_.thing.IsWithin(last_.place);
  const bool falls_through = is_taken && pointer_.IsSecondClick() && !pointer_.Dragged();
  return click.place == last_.place && !falls_through;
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
