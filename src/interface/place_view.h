// A small picture of a place of the story, for all that speak of a place: a saved game, a way to travel.
#pragma once

#include <string_view>

#include "interface/kit.h"

namespace wendlecott {

// The one thing to know a place by.
std::string_view EmblemOf(std::string_view room);

// Draws the place into an object with a size, in place of what it showed before. An unknown place, or none,
// shows the detective's desk.
void ShowPlace(Object view, std::string_view room);

}  // namespace wendlecott
