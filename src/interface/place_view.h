// A small picture of a place of the story, for all that speak of a place: a saved game, a way to travel, the
// map.
#pragma once

#include <string_view>

#include "interface/kit.h"

namespace wendlecott {

// Shows the drawn place in an object with a size, in place of what it showed before. An unknown place, or
// none, shows the detective on his way.
void ShowPlace(const Chapter& chapter, Object view, std::string_view room);

}  // namespace wendlecott
