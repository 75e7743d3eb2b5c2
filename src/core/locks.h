// Locks that keep the player from clicking while something must not be interrupted. Each is an invisible
// catcher over the play field and most widgets. What is clicked a little early counts as soon as he is free.
#pragma once

#include <functional>
#include <memory>

#include "platform/pointer.h"
#include "platform/scene.h"

namespace wendlecott {

// The player can't click as long as somebody holds it. It points to the catcher.
using InputLock = std::shared_ptr<const Object>;

class Locks {
 public:
  using Halves = Pointer::Halves;  // of double clicks

  Locks(Pointer& pointer, Object interface_hub);

  // For a member, which is reset when the player is free again.
  [[nodiscard]] InputLock Lock(Halves halves = Halves::Together) const;
  // For the end of an animation or a delay: locks until then, and frees the player before `end` runs. An end
  // that never comes, as its object has gone or moves elsewhere, frees him too.
  [[nodiscard]] Callback Until(Callback end = {}, Halves halves = Halves::Together) const;
  bool IsLocked() const { return !root_.Children().empty(); }  // by anybody
  // For others that catch a press while a lock is held. What can't be touched yet may lie in a place that
  // moves meanwhile.
  void KeepPress(Halves halves = Halves::Together, Object place = {}) const;

  // Windows stay within reach when they open over a locked story: the locks then lie below them.
  void LieBelow(double depth) const { root_.SetDepth(depth); }
  void LieOnTop() const { root_.SetDepth(top_depth); }

  // The item that is meant by a press on this object, if it belongs to the bar.
  std::function<Object(Object pressed)> item_at = [](Object) { return Object(); };

  static constexpr double a_little_early = 1.5;

  // Some clicks come too late: they are meant for what has just gone, and not for what has come to its place.
  // In this area of the field nothing answers for so long, and then until the player is free;
  void CatchLate(Rect area, double seconds) const;
  void StopCatching() const { late_.SetInput(false).StopCountdown(); }
  // nothing answers below a hand that goes on clicking where it has just opened something, clicked a film
  // away, or done the last thing in what closes by itself.
  void CatchHand(double done_before = 0) const;
  bool CatchesHand() const { return hand_.Input(); }
  bool IsLate() const;  // the press, or the drop, that is told of now

 private:
  static constexpr double top_depth = 1490;

  Pointer& pointer_;
  Object root_;
  Object late_, hand_;  // above the locks: what comes too late isn't kept for later either
};

}  // namespace wendlecott
