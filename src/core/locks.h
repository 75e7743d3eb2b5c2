// Locks that keep the player from clicking while something must not be interrupted. Each is an invisible
// catcher over the play field and most widgets. It belongs to whoever takes it, and nobody else gives it
// back.
#pragma once

#include <source_location>
#include <string_view>

#include "platform/scene.h"

namespace wendlecott {

class Locks {
 public:
  explicit Locks(Object interface_hub);

  // The lock of the caller's part of the game: each source file has one of its own.
  void Lock(bool locked, std::source_location owner = std::source_location::current()) const;
  // A lock that several files share, by its name.
  void CustomLock(bool locked, std::string_view name) const;
  // One more lock, which lies there until the answer is deleted.
  Object Take() const;
  bool IsLocked() const;  // by any of them

  // Windows stay within reach when they open over a locked story: the locks then lie below them.
  void LieBelow(double depth) const { root_.SetDepth(depth); }
  void LieOnTop() const { root_.SetDepth(top_depth); }

 private:
  static constexpr double top_depth = 1490;
  Object AddCatcher(std::string name, bool locked) const;
  Object root_;
};

}  // namespace wendlecott
