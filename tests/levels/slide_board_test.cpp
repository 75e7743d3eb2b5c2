// Boards on which numbered pieces slide: the wallet's clasp and the chest's lid.
#include "levels/common/slide_board.h"

#include "levels/boards.h"
#include "levels/level1/items/button_puzzle.h"
#include "levels/level3/items/chest_board.h"

namespace wendlecott {
namespace {

using List = Value::List;

struct Case {
  SlideBoard board;
  std::vector<int> solution;
  std::vector<int> can_slide;  // at the start
};
std::vector<Case> Boards() {
  return {{WalletButtons(), GuideTells("level1", "From the start, click"), {2}},
          {ChestChips(), GuideTells("level3", "From the start, click"), {2, 4, 5}}};
}

TEST(SlideBoardTest, IsSolvedMoveByMoveAlsoWhenSavedAndLoadedOnTheWay) {
  for (auto& [board, solution, unused] : Boards()) {
    for (const int piece : solution) {
      EXPECT_FALSE(board.IsSolved());
      EXPECT_TRUE(board.Slide(piece)) << piece;
      const Value saved = board.Save();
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
  for (const auto& [board, unused, can_slide] : Boards()) {
    for (int piece = 1; piece <= board.Count(); ++piece) {
      SlideBoard moved = board;
      const bool slides = std::find(can_slide.begin(), can_slide.end(), piece) != can_slide.end();
      EXPECT_EQ(board.CanSlide(piece), slides) << piece;
      EXPECT_EQ(moved.Slide(piece), slides);
      EXPECT_EQ(moved.Save() != board.Save(), slides);
    }
  }
}

TEST(SlideBoardTest, WhatCantBeThisBoardStartsAnew) {
  SlideBoard board = ChestChips();
  board.Slide(2);
  ExpectRefused(board,
                {Value(), "pieces", List{1, 2, 3}, List{1, 1, 2, 3, 4, 5, 0}, List{1, 2, 3, 4, 5, 6, 7},
                 List{5, 2, 4, 1, 6, 3, 0, 0}},
                ChestChips());
}

}  // namespace
}  // namespace wendlecott
