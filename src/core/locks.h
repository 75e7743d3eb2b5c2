// Locks that keep the player from clicking while something must not be interrupted. Each is an invisible
// catcher over the play field and most widgets.
#pragma once

#include <memory>

#include "platform/scene.h"

namespace wendlecott {

// The player can't click as long as somebody holds it. It points to the catcher.
using InputLock = std::shared_ptr<const Object>;

class Locks {
 public:
  explicit Locks(Object interface_hub);

  // For a member, which is reset when the player is free again.
  [[nodiscard]] InputLock Lock() const;
  // For the end of an animation or a delay: locks until then, and frees the player before `end` runs. An end
  // that never comes, as its object has gone or moves elsewhere, frees him too.
  [[nodiscard]] Callback Until(Callback end = {}) const;
  bool IsLocked() const { return !root_.Children().empty(); }  // by anybody

  // Windows stay within reach when they open over a locked story: the locks then lie below them.
  void LieBelow(double depth) const { root_.SetDepth(depth); }
  void LieOnTop() const { root_.SetDepth(top_depth); }

 private:
  static constexpr double top_depth = 1490;
  Object root_;
};

}  // namespace wendlecott
