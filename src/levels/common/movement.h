// How a thing is seen to come or to go. A word in its row says it:
//   .goes = SlidesOff({0, 60}, "stone_slide")
//   .goes = SwingsOpen(left_edge, "door_open")
// It comes the same way back.
#pragma once

#include <string>
#include <utility>

#include "platform/geometry.h"

namespace wendlecott {

// What stands still of a thing that turns, in halves of its size.
constexpr Vec left_edge = {-1, 0};
constexpr Vec right_edge = {1, 0};
constexpr Vec upper_edge = {0, -1};
constexpr Vec lower_edge = {0, 1};

struct Movement {
  Vec by = {};         // so far from its place
  Vec into = {};       // behind that edge of its place; it is seen only there
  double turns = 0;    // in radians, to the left
  Vec grows = {1, 1};  // to so many times its size
  Vec hinge = {};      // around this point; the middle of the thing when nothing is said
  double seconds = 0;  // none: it is simply there, or gone
  double after = 0;    // it waits so long for another thing that makes way
  bool fades = true;   // when it leaves its place, or comes from elsewhere
  bool stays = false;  // where it has gone to; a loaded game shows what is drawn behind it
  std::string sound = {};

  bool IsSeen() const { return seconds > 0; }
};

inline Movement SlidesOff(Vec by, std::string sound = {}) {
  return {.by = by, .seconds = 0.8, .sound = std::move(sound)};
}
// As a slab does that sinks into the ground.
inline Movement SlidesInto(Vec edge, std::string sound = {}) {
  return {.into = edge, .seconds = 0.8, .fades = false, .sound = std::move(sound)};
}
// As a door does on that edge, or a lid.
inline Movement SwingsOpen(Vec hinge, std::string sound = {}) {
  constexpr double seen_from_the_side = 0.12;
  return {.grows = {hinge.x != 0 ? seen_from_the_side : 1, hinge.y != 0 ? seen_from_the_side : 1},
          .hinge = hinge,
          .seconds = 0.8,
          .sound = std::move(sound)};
}

// The same for a door that then stands there, with all that is on it. It covers the open one that is drawn
// with what lies behind.
inline Movement StandsOpen(Vec hinge, std::string sound = {}) {
  constexpr double seen_when_open = 0.32;
  Movement opens = SwingsOpen(hinge, std::move(sound));
  (hinge.x != 0 ? opens.grows.x : opens.grows.y) = seen_when_open;
  opens.fades = false;
  opens.stays = true;
  return opens;
}

// It is there at once, as soon as something else has made way for so many seconds.
inline Movement ComesAfter(double seconds) {
  constexpr double at_once = 0.05, overlap = 0.1;  // so that nothing is missing in between
  return {.seconds = at_once, .after = seconds > overlap ? seconds - overlap : 0};
}

// The leaf of such a door, as it then stands open to that side of it.
inline Movement OnceItIsOpen(Vec hinge) {
  Movement turns_on = SwingsOpen(hinge);
  turns_on.after = 0.6;
  turns_on.seconds = 0.3;
  return turns_on;
}

}  // namespace wendlecott
