// Plays every replay as a guest of the mystery room: begins, goes away, comes back, wins, and wins again.
#pragma once

#include "story/player.h"

namespace wendlecott {

// The answer is how many there are; Stuck tells what is wrong.
int PlayReplays(const StoryPlayer::Wishes& wishes);

}  // namespace wendlecott
