// Locks that keep the player from clicking while something must not be interrupted. Each is an invisible
// catcher over the play field and most widgets. What is clicked a little early counts as soon as he is free.
#pragma once

#include <functional>
#include <memory>
#include <vector>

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
  // For others that catch a press as a lock does. What can't be touched yet may lie in a place that moves
  // meanwhile.
  void CatchPress(Halves halves = Halves::Together, Object place = {}) const;

  // Windows stay within reach when they open over a locked story: the locks then lie below them.
  void LieBelow(double depth) const { root_.SetDepth(depth); }
  void LieOnTop() const { root_.SetDepth(top_depth); }

  // The item that is meant by a press on this object, if it belongs to the bar.
  std::function<Object(Object pressed)> item_at = [](Object) { return Object(); };

  // Some clicks come too late: they are meant for what has just gone, and not for what has come to its place.
  // In this area of the field nobody hears of them for a glance.
  void IgnoreLate(Rect area) const { late_.SetArea(area).Countdown(hand::glance, {}); }
  void StopIgnoring() const { late_.StopCountdown(); }

  // What lies in there one above another are places of their own.
  void AddStack(Object stack) { stacks_.push_back(stack); }

 private:
  static constexpr double top_depth = 1490;

  struct Click {
    double time;
    Object thing = {};
    Object place = {};
  };
  // The press that is told of now, on what lies below the locks.
  Click ClickNow() const;
  // Who goes on clicking at one spot means what he clicked there, not the room, close-up or window that has
  // come there since: that answers when he has had a look at it.
  bool IsMeant(const Click& click) const;
  // The room, the close-up or the widget there, or what surrounds something that is open.
  Object PlaceOf(Object thing) const;

  Pointer& pointer_;
  Object root_;
  Object late_;
  std::vector<Object> stacks_;
  Click last_;  // that was meant, also in the chapter before this one
};

// What fills the screen and can be pressed is no thing: it closes something, or goes on.
bool IsSurround(const Object& object);

}  // namespace wendlecott
