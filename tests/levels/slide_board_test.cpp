// Boards on which numbered pieces slide: the wallet's clasp and the chest's lid.
#include "levels/common/slide_board.h"

#include "levels/boards.h"
#include "levels/level1/items/button_puzzle.h"
#include "levels/level3/items/chest_board.h"

namespace wendlecott {
namespace {

using List = Value::List;

// The solution holds the numbers of the pieces in the order in which the guide has them clicked.
struct Case {
  SlideBoard board;
  std::vector<int> solution;
};
std::vector<Case> Boards() {
  return {{WalletButtons(), GuideTells("level1", "From the start, click")},
          {ChestChips(), GuideTells("level3", "From the start, click")}};
}

TEST(SlideBoardTest, IsSolvedMoveByMoveAlsoWhenSavedAndLoadedOnTheWay) {
  for (auto& [board, solution] : Boards()) {
    for (const int piece : solution) {
      // Checked before each move, so a solution that is longer than needed fails too.
      EXPECT_FALSE(board.IsSolved());
      EXPECT_TRUE(board.Slide(piece)) << piece;
      const Value saved = board.Save();
      // The reset wipes the position, so the next move can only succeed if Load brings it back
      // from the saved value alone.
      board.Reset();
      board.Load(saved);
    }
    EXPECT_TRUE(board.IsSolved());
    const Value solved = board.Save();
    board.Reset();
    board.Solve();
    EXPECT_EQ(board.Save(), solved);
  }
}

TEST(SlideBoardTest, OnlyWhatLiesBesideTheFreeCellCanSlide) {
  // Five cells in a row. The first list tells what lies on each cell, with 0 for the free one, and
  // the second tells the neighbours of each cell, counted from 0. The free cell 2 lies between
  // cells 1 and 3, which hold pieces 1 and 2, so 3 and 4 can't move.
  const SlideBoard row({3, 1, 0, 2, 4}, {{1}, {0, 2}, {1, 3}, {2, 4}, {3}});
  for (int piece = 1; piece <= row.Count(); ++piece) {
    SlideBoard moved = row;
    const bool slides = piece <= 2;
    EXPECT_EQ(row.CanSlide(piece), slides) << piece;
    EXPECT_EQ(moved.Slide(piece), slides);
    // A refused slide must leave the board as it was.
    EXPECT_EQ(moved.Save() != row.Save(), slides);
  }
}

TEST(SlideBoardTest, WhatCantBeThisBoardStartsAnew) {
  SlideBoard board = ChestChips();
  board.Slide(2);
  // In turn: no value, a text, too few pieces, piece 1 twice, no free cell, and one entry too many
  // with two free cells.
  ExpectRefused(board,
                {Value(), "pieces", List{1, 2, 3}, List{1, 1, 2, 3, 4, 5, 0}, List{1, 2, 3, 4, 5, 6, 7},
                 List{5, 2, 4, 1, 6, 3, 0, 0}},
                ChestChips());
}

}  // namespace
}  // namespace wendlecott
