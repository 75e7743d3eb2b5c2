// Boards on which two pieces change places, and the one in the pantry.
#include "levels/common/swap_board.h"

#include "levels/boards.h"
#include "levels/level2/compartment2/tiles.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

using List = Value::List;

// Pieces 2 and 5 are fixed.
SwapBoard SmallBoard() {
  // Entry n is the place of piece n: piece 1 lies on place 3, piece 3 on place 4 and piece 4 on
  // place 1.
  return SwapBoard({3, 2, 4, 1, 5}, {2, 5});
}

TEST(SwapBoardTest, IsSolvedWhenEachPieceHasItsPlace) {
  SwapBoard board = SmallBoard();
  board.Swap(1, 2);  // the second one is fixed
  EXPECT_EQ(board.Save(), SmallBoard().Save());
  EXPECT_EQ(board.PieceOn(4), 3);
  // Swap takes pieces, not places: 1 and 3 change places to give {4, 2, 3, 1, 5}, and then 1 and 4
  // give {1, 2, 3, 4, 5}.
  board.Swap(1, 3);
  EXPECT_FALSE(board.IsSolved());
  board.Swap(1, 4);
  EXPECT_TRUE(board.IsSolved());
  EXPECT_EQ(board.Save(), Value(List{1, 2, 3, 4, 5}));
  board.Reset();
  EXPECT_EQ(board.Save(), SmallBoard().Save());
}

TEST(SwapBoardTest, TakesOnlyWhatCanBeThisBoard) {
  SwapBoard board = SmallBoard();
  board.Load(List{4, 2, 1, 3, 5});
  EXPECT_EQ(board.Save(), Value(List{4, 2, 1, 3, 5}));
  // In turn: no value, too few, too many, place 3 taken twice, a place 0, and the fixed piece 2
  // moved away.
  ExpectRefused(board,
                {Value(), List{1, 2, 3, 4}, List{1, 2, 3, 4, 5, 6}, List{1, 2, 3, 3, 5}, List{0, 2, 3, 4, 5},
                 List{2, 1, 3, 4, 5}},
                SmallBoard());
}

TEST(Compartment2Test, IsWonTileByTileWithAPauseOnTheWay) {
  Visit visit("level2", "mg_compartment2", "win_compartment2");
  // A second board that takes the same swaps as the one on the screen, so the test knows what lies
  // where without reading the tiles.
  SwapBoard tiles = ShuffledTiles();
  const auto click = [&](int tile) { visit.Click(Join("spr_compartment2_tile", std::to_string(tile))); };
  const auto swap = [&](int tile, int other) {
    click(tile);
    click(other);
    tiles.Swap(tile, other);
  };
  swap(1, 3);  // both were right
  visit.Click("obj_int_button_reset_impl");
  tiles.Reset();
  click(5);
  // The second click must let go of the tile, or the next one clicked would change places with it.
  click(5);  // thought better of it
  for (int place = 1; !tiles.IsSolved(); ++place) {
    EXPECT_FALSE(visit.GetStory().Done("win_compartment2"));
    // Brings the right tile to each place in turn. The tile sent away is never one already put
    // right, so one pass over the places is enough.
    if (tiles.PlaceOf(place) != place) swap(place, tiles.PieceOn(place));
    // Leaves for the pantry, comes back and restarts. The second board is kept, so the swaps that
    // follow only work out if the tiles were saved.
    if (place == 9) {
      visit.Click("grm_compartment2_pantry", 1.5);
      visit.Click("gmg_pantry_compartment2", 1.5);
      visit.Reload();
    }
  }
  visit.Wait(4);
  EXPECT_TRUE(visit.GetStory().Done("win_compartment2"));
  EXPECT_EQ(visit.Room(), "rm_pantry");
}

TEST(Compartment2Test, AHandQuickerThanTheTilesLosesNoClick) {
  SwapBoard tiles = ShuffledTiles();
  tiles.Swap(2, 17);
  tiles.Swap(5, 12);
  // With two clicks on each tile the outcome must be the same as with one: 2 changes places with
  // 17, and 5 with 12.
  for (const int clicks : {1, 2}) {  // some hands do all by double clicks
    Visit visit("level2", "mg_compartment2", "win_compartment2");
    for (const int tile : {2, 17, 5, 12}) {
      const Vec at = visit.Get(Join("spr_compartment2_tile", std::to_string(tile))).OnField();
      for (int click = 0; click < clicks; ++click) visit.Click(at, 0.1);
    }
    visit.Wait(2);
    EXPECT_EQ(visit.GetStory().progress.StateOf("win_compartment2")["state"], tiles.Save()) << clicks;
  }
}

}  // namespace
}  // namespace wendlecott
