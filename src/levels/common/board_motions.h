// How the boards of puzzles move under a hand, and how they open.
#pragma once

#include <string_view>

#include "levels/common/story.h"

namespace wendlecott {

// The thing was pressed; the player leads it round its own middle until the next release. It clicks as it
// turns.
void TurnByHand(Chapter& chapter, Object thing, Callback click, Callback let_go);

// Two pieces change places: each rises and fades, and comes down on its new place. The second one begins a
// little later, and after `change_time` both are there.
constexpr double change_time = 1.4;
constexpr double second_begins = 0.3;
void ChangePlace(Object piece, Vec to, double begin = 0, double unseen = second_begins);

// The solved board goes, and what it has kept shut is heard to open.
constexpr double opens_unseen = 0.5;
void OpenBoard(Story& story, Object board, double seconds, std::string_view sound, Callback end,
               double opens_for = opens_unseen);

}  // namespace wendlecott
