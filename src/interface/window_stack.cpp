/*
 * Keeps modal windows on a stack whose last entry is the one that may take input. Show() pushes a
 * window, dims what lies under it and lets it fly in without input, which Wake() gives it on
 * arrival. Hide() pops it at once, plays the way back and wakes the one below. A press beside the
 * windows during such a flight is kept, and done when the flight ends.
 */
#include "interface/window_stack.h"

#include <algorithm>

namespace wendlecott {

namespace {

constexpr double show_time = 0.3;
constexpr double black_alpha = 0.6;
constexpr double shade = 0.5;  // of a window with another one above it

}  // namespace

void WindowStack::Build() {
  black_back_ = Root().Add({.name = "spr_int_window_blackback",
                            .kind = Kind::Picture,
                            .at = Screen::middle,
                            .size = Screen::wide_size,
                            .alpha = 0,
                            .picture = "#000000",
                            .on_press = [this] {
                              if (!Top().Input()) chapter_.platform.pointer.KeepForLater();
                            }});
  black_back_.Switch(false);
  chapter_.locks.AddStack(Root());
}

void WindowStack::Show(Object window, const Callback& fill, Vec from, Vec to) {
  if (!IsAdded()) return;
  if (!IsOpen(window)) Open(window, from, to);
  if (fill) fill();
}

void WindowStack::Open(Object window, Vec from, Vec to) {
  on_open();
  chapter_.platform.pointer.ForgetKept();
  chapter_.locks.LieBelow(Root().Depth() - 1);
  // Read before the push, while Top() is still the window that gets covered.
  if (const Object below = Top()) {
    below.SetInput(false).Animate(Property::Tint, {{show_time, evenly, shade, shade, shade}});
  } else {
    black_back_.Switch(true).FadeTo(black_alpha, show_time);
  }
  open_.push_back({window, from});
  window.SetActive(true).SetVisible(true).SetInput(false);
  // The size is taken after the push, so the first window lies at 1 and a third one at 3, above
  // both.
  window.SetDepth(static_cast<double>(open_.size())).AttachTo(Root());
  PlaySound("window_open");
  window.Animate(Property::Position, {{0, evenly, from.x, from.y}, {show_time, evenly, to.x, to.y}},
                 [this, window] { Wake(window); });
  window.Animate(Property::Scale, {{0, evenly, 0, 0}, {show_time, evenly, 1, 1}});
  // Unseen for the first 0.15 s, while it is still small.
  window.Animate(Property::Alpha, {{0, evenly, 0}, {show_time / 2, evenly, 0}, {show_time, slowing_down, 1}});
}

void WindowStack::Wake(Object window) const {
  // If another window was opened during the flight, that one is Top() by now, and this one stays
  // without input.
  window.SetInput(window == Top());
  chapter_.platform.pointer.DoKept();
}

void WindowStack::Hide(Object window) {
  if (!window || window != Top()) return;
  // A slider that is still held stays where it is.
  Pointer& pointer = chapter_.platform.pointer;
  if (pointer.Dragged().IsWithin(window)) pointer.Drop();
  const Vec from = open_.back().from;
  // Popped before the way back is played, so Top() is already the window below, and a second
  // Hide() of this one returns at once.
  open_.pop_back();
  if (const Object below = Top()) {
    below.Animate(Property::Tint, {{show_time, evenly, 1, 1, 1}}, [this, below] { Wake(below); });
  } else {
    chapter_.locks.LieOnTop();
    black_back_.FadeTo(0, show_time, [this] {
      black_back_.Switch(false);
      chapter_.platform.pointer.DoKept();
    });
  }
  window.SetInput(false);
  PlaySound("window_close");
  window.Animate(Property::Position, {{show_time, evenly, from.x, from.y}}, [window] { window.Park(); });
  window.Animate(Property::Scale, {{show_time, evenly, 0, 0}});
  window.Animate(Property::Alpha, {{show_time / 2, speeding_up, 0}});
}

bool WindowStack::IsOpen(Object window) const {
  return std::ranges::find(open_, window, &Entry::window) != open_.end();
}

}  // namespace wendlecott
