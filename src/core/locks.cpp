#include "core/locks.h"

#include <utility>

#include "platform/device.h"

namespace wendlecott {

Locks::Locks(Object interface_hub) : root_(interface_hub.Add({.name = "int_lock", .depth = top_depth})) {}

InputLock Locks::Lock() const {
  const Object catcher = root_.Add({.at = Screen::middle, .size = Screen::wide_size});
  return {new Object(catcher), [](const Object* held) {
            held->Delete();
            delete held;
          }};
}

Callback Locks::Until(Callback end) const {
  return [lock = Lock(), end = std::move(end)] {
    lock->Delete();
    if (end) end();
  };
}

}  // namespace wendlecott
