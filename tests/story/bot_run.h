// The bot of the developer tools plays a chapter from its first click to its last.
#pragma once

#include "story/player.h"

namespace wendlecott {

// It may not mark a step done that it can't play. With `solves` the puzzles are left to handlers, which solve
// them by their moves; else the bot skips them. Tells what handlers had to do and gives its number, or throws
// Stuck with the bot's last words when it gives up.
int PlayByBot(StoryPlayer& player, bool solves);

}  // namespace wendlecott
