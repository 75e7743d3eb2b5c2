#include "core/locks.h"

#include <utility>

#include "core/names.h"
#include "platform/device.h"

namespace wendlecott {

namespace {

void Free(Object catcher, Pointer& pointer) {
  const Object root = catcher.Parent();
  catcher.Delete();
  root.Countdown(0, [root, &pointer] {
    if (root.Children().empty()) pointer.DoKept(Locks::a_little_early);
  });
}

}  // namespace

Locks::Locks(Pointer& pointer, Object interface_hub)
    : pointer_(pointer),
      root_(interface_hub.Add({.name = "int_lock", .depth = top_depth})),
      late_(interface_hub.Add({.depth = top_depth + 5, .input = false})) {}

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
  if (const Object other = stands_for(meant)) return pointer_.KeepForMiddleOf(other);
  while (GetObjectPrefix(meant.Name()) != "inv" && meant.Parent().Parent()) meant = meant.Parent();
  pointer_.KeepForLater(meant ? meant : place, halves);
}

void Locks::CatchLate(Rect area, double seconds, Callback end) const {
  if (!end) end = [this] { CatchNothing(); };
  late_.SetPosition(area.Middle()).SetArea(Rect::Centred({area.w, area.h}));
  late_.SetInput(true).Countdown(seconds, std::move(end));
}

void Locks::CatchHand(double done_before) const {
  constexpr double one_click_more = 1.2, moment = 0.4;
  constexpr Vec hand = {24, 24};
  const double since = pointer_.SincePress();
  if (since > done_before + moment || !pointer_.IsClick() || pointer_.HasKept()) return;
  CatchLate(Rect::Centred(hand, pointer_.OnField()), one_click_more - since);
}

bool Locks::IsLate() const {
  return root_.GetScene()->TakerAt(pointer_.OnField(), pointer_.Dragged()) == late_;
}

}  // namespace wendlecott
