// How chapter 1 ends: what the wardrobe hides, who stands in the door, and the trap.
#pragma once

#include "levels/common/story.h"

namespace wendlecott {

// The parts of the room that only these scenes use; before the room's table is set.
void BuildEnding(Story& story);
// Shows the first scene that is due and was not seen yet; also after a load.
void GoOnWithEnding(Story& story);

}  // namespace wendlecott
