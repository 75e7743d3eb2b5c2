// Records that hold anything, as a broken disk or a curious hand may leave them. The game must start with
// them all the same, and its story go on.
#pragma once

#include "story/player.h"

namespace wendlecott {

// Plays the chapter by hints, and on the way tries copies of the record, each damaged in another way. The
// answer is their number.
int PlayDamaged(const StoryPlayer::Wishes& wishes, unsigned seed);

}  // namespace wendlecott
