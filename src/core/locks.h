// Locks that keep the player from clicking while something must not be interrupted. Each is an invisible
// catcher over the play field and most widgets. The main lock is one flag, not a counter.
#pragma once

#include <string_view>

#include "platform/scene.h"

namespace wendlecott {

class Locks {
 public:
  static constexpr double depth = 1490;

  explicit Locks(Object interface_hub);

  void Lock(bool locked) const;
  // Named locks and the main lock never release each other.
  void CustomLock(bool locked, std::string_view name) const;
  bool IsLocked() const;  // by any of them

 private:
  Object Catcher(std::string_view name) const;
  Object root_;
};

}  // namespace wendlecott
