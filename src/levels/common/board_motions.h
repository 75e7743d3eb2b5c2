// How the boards of puzzles move under a hand, and how they open.
#pragma once

#include <string_view>

#include "levels/common/story.h"

namespace wendlecott {

// The thing was pressed; the player leads it round its own middle until the next release. It clicks as it
// turns.
void TurnByHand(Chapter& chapter, Object thing, Callback click, Callback let_go);

// The board is solved: it goes, and what it has kept shut is heard to open.
void OpenBoard(Story& story, Object board, double seconds, std::string_view sound, Callback end);

}  // namespace wendlecott
