// A small picture of a place of the story, for all that speak of a place: a saved game, a way to travel, the
// map.
#pragma once

#include <string_view>

#include "interface/kit.h"

namespace wendlecott {

// Shows a place of the chapter as it is now in an object with a size, in place of what it showed before; of
// another chapter's place the backdrop. An unknown place, or none, gives the detective on his way.
void ShowPlace(const Chapter& chapter, Object view, std::string_view room);
// The same for the place where a record goes on, with everything that the player finds there. Gives what is
// shown of it.
Object ShowSaved(const Chapter& chapter, Object view, ProfileState record);
// The same for a drawing of its own.
Object ShowDrawing(Object view, std::string_view picture);
// Leaves only the lines of what is shown, on paper.
void MakeSketch(Object shown);

}  // namespace wendlecott
