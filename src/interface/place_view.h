// A small picture of a place of the story, for all that speak of a place: a saved game, a way to travel.
#pragma once

#include <string_view>

#include "platform/scene.h"

namespace wendlecott {

// Draws the place into an object with a size, in place of what it showed before. An unknown place, or none,
// shows the detective's desk.
void ShowPlace(Object view, std::string_view room);

}  // namespace wendlecott
