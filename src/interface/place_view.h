// A small picture of a place of the story, for all that speak of a place: a saved game, a way to travel, the
// map.
#pragma once

#include <string>
#include <string_view>

#include "interface/kit.h"

namespace wendlecott {

// The drawing of a place, below the assets folder. An unknown place, or none, gives the detective on his way.
std::string DrawingOf(const Chapter& chapter, std::string_view room);
// Shows the drawn place in an object with a size, in place of what it showed before.
void ShowPlace(const Chapter& chapter, Object view, std::string_view room);

}  // namespace wendlecott
