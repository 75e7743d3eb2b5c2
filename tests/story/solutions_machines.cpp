// The puzzles of chapter 2 that fill the screen.
#include "levels/level2/compartment2/tiles.h"
#include "levels/level2/cutoff/ball_tracks.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

const Solution tiles("compartment2", [](StoryPlayer& player) {
  SolveBySwaps(player, "win_compartment2", ShuffledTiles(), "spr_compartment2_tile");
});

const Solution cutoff("cutoff", [](StoryPlayer& player) {
  // The arrows below lead to the win only from the starting position, so a saved game that differs
  // from it is started anew first.
  if (Loaded<BallTracks>(SavedBoard(player, "win_cutoff")) != BallTracks()) StartAnew(player);
  PressParts(player, "obj_cutoff_arrow_", {5, 5, 1, 1, 2, 2, 8, 8, 5, 5, 5});
});

}  // namespace

}  // namespace wendlecott
