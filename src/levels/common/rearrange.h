// The skip of a board with many pieces: they fade, find their places unseen, and are seen once more.
#pragma once

#include <utility>

#include "platform/scene.h"

namespace wendlecott {

// Gives the seconds for which the player has to wait.
inline double Rearrange(Object pieces, Callback arrange) {
  constexpr double unseen = 0.4, whole = 0.9;
  pieces.Animate(Property::Alpha, {{0, evenly, 1}, {0.3, evenly, 0}, {0.5, evenly, 0}, {0.8, evenly, 1}});
  pieces.After(unseen, std::move(arrange));
  return whole;
}

}  // namespace wendlecott
