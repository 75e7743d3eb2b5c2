#include "core/locks.h"

#include <utility>

#include "platform/device.h"

namespace wendlecott {

namespace {

constexpr double rhythm = 0.85;  // of a hand that goes on clicking; after a longer pause it means it

void Free(Object catcher, Pointer& pointer) {
  const Object root = catcher.Parent();
  catcher.Delete();
  root.Countdown(0, [root, &pointer] {
    if (root.Children().empty()) pointer.DoKept(Locks::a_little_early);
  });
}

void CatchOn(const Object& hand) {
  hand.SetInput(true).Countdown(rhythm, [hand] { hand.SetInput(false); });
}

}  // namespace

Locks::Locks(Pointer& pointer, Object interface_hub)
    : pointer_(pointer),
      root_(interface_hub.Add({.name = "int_lock", .depth = top_depth})),
      late_(interface_hub.Add({.depth = top_depth + 5, .input = false})),
      hand_(interface_hub.Add({.depth = top_depth + 5, .input = false})) {
  hand_.On(Touch::Press, CatchOn);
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

void Locks::CatchLate(Rect area, double seconds) const {
  late_.SetPosition(area.Middle()).SetArea(Rect::Centred({area.w, area.h}));
  late_.SetInput(true).Countdown(
      seconds, [=, this] { IsLocked() ? CatchLate(area, seconds) : void(late_.SetInput(false)); });
}

void Locks::CatchHand(double done_before) const {
  constexpr double moment = 0.4;
  constexpr Vec reach = {11, 11};  // of a hand that rests
  if (pointer_.SincePress() > done_before + moment || !pointer_.IsClick() || pointer_.HasKept()) return;
  CatchOn(hand_.SetPosition(pointer_.OnField()).SetArea(Rect::Centred(reach)));
}

bool Locks::IsLate() const {
  const Object taker = root_.GetScene()->TakerAt(pointer_.OnField(), pointer_.Dragged());
  return taker == late_ || taker == hand_;
}

}  // namespace wendlecott
