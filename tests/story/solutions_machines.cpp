// The puzzles of chapter 2 that fill the screen.
#include "levels/level2/compartment2/tiles.h"
#include "levels/level2/cutoff/ball_tracks.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

const Solution tiles("compartment2", [](StoryPlayer& player) {
  SwapBoard board = ShuffledTiles();
  board.Load(SavedBoard(player, "win_compartment2"));
  for (int place = 1; place <= board.Count(); ++place) {
    const int other = board.PieceOn(place);
    if (other == place) continue;
    player.Press(Part(player, "spr_compartment2_tile", other));
    player.Press(Part(player, "spr_compartment2_tile", place));
    player.Settle();
    board.Swap(other, place);
  }
});

const Solution cutoff("cutoff", [](StoryPlayer& player) {
  if (BallTracks::Load(SavedBoard(player, "win_cutoff")) != BallTracks()) {
    player.Press(player.platform.scene["obj_int_button_reset_impl"]);
  }
  for (const int arrow : {5, 5, 1, 1, 2, 2, 8, 8, 5, 5, 5}) {
    player.Press(Part(player, "obj_cutoff_arrow_", arrow));
    player.Settle();
  }
});

}  // namespace

}  // namespace wendlecott
