#include "core/locks.h"

#include "core/names.h"
#include "platform/device.h"

namespace wendlecott {

Locks::Locks(Object interface_hub) : root_(interface_hub.Add({.name = "int_lock", .depth = depth})) {}

Object Locks::Catcher(std::string_view name) const {
  Scene& scene = *root_.GetScene();
  if (const Object known = scene.Find(name)) return known;
  return root_.Add({.name = std::string(name),
                    .at = {Screen::field_width / 2, Screen::field_height / 2},
                    .size = {Screen::wide_width, Screen::field_height},
                    .input = false});
}

void Locks::Lock(bool locked) const {
  Catcher("obj_int_lock").SetInput(locked);
}

void Locks::CustomLock(bool locked, std::string_view name) const {
  Catcher(Join("obj_int_lock_", name)).SetInput(locked);
}

bool Locks::IsLocked() const {
  for (const Object catcher : root_.Children()) {
    if (catcher.Input()) return true;
  }
  return false;
}

}  // namespace wendlecott
