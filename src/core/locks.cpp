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
    : pointer_(pointer), root_(interface_hub.Add({.name = "int_lock", .depth = top_depth})) {}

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

void Locks::KeepPress(Halves halves) const {
  // What moves until then is meant as it is seen now: an item, as the bar closes up, or a room that the
  // player looks at more closely.
  Object meant = root_.GetScene()->TakerAt(pointer_.OnField(), root_);
  while (GetObjectPrefix(meant.Name()) != "inv" && meant.Parent().Parent()) meant = meant.Parent();
  pointer_.KeepForLater(meant, halves);
}

}  // namespace wendlecott
