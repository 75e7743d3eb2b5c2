#include "core/locks.h"

#include "core/names.h"
#include "platform/device.h"

namespace wendlecott {

Locks::Locks(Object interface_hub) : root_(interface_hub.Add({.name = "int_lock", .depth = top_depth})) {}

Object Locks::AddCatcher(std::string name, bool locked) const {
  return root_.Add(
      {.name = std::move(name), .at = Screen::middle, .size = Screen::wide_size, .input = locked});
}

void Locks::Lock(bool locked, std::source_location owner) const {
  CustomLock(locked, owner.file_name());
}

void Locks::CustomLock(bool locked, std::string_view name) const {
  std::string catcher = Join("obj_int_lock_", name);
  if (const Object known = root_.GetScene()->Find(catcher)) {
    known.SetInput(locked);
  } else {
    AddCatcher(std::move(catcher), locked);
  }
}

Object Locks::Take() const {
  return AddCatcher("", true);
}

bool Locks::IsLocked() const {
  for (const Object catcher : root_.Children()) {
    if (catcher.Input()) return true;
  }
  return false;
}

}  // namespace wendlecott
