// The boards of the castle: the chest, the study door, the stash and the books.
#include <vector>

#include "levels/level3/gloomyhall/study_door_board.h"
#include "levels/level3/items/chest_board.h"
#include "levels/level3/ostrakanstudy/book_swap.h"
#include "levels/level3/ostrakanstudy/stone_blocks.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

// The pushes are searched for from the saved board, so a chest that is half done needs no restart.
const Solution chest("chestplus", [](StoryPlayer& player) {
  SolveBySlides(player, "win_chestplus", ChestChips(), "spr_chestplus_mmg_chip_");
});

const Solution study_door("studydoor", [](StoryPlayer& player) {
  SolveByTurns(player, "win_studydoor", StudyDoorWheels(), "obj_studydoor_mmg_number_");
});

// Each block is dragged from cell to cell.
const Solution stash("stash", [](StoryPlayer& player) {
  constexpr double cell = 40;
  const struct {
    int block;
    std::vector<StoneBlocks::Cell> way;
  } moves[] = {
      {9, {{6, 3}}},          {10, {{2, 2}}},
      {3, {{4, 2}}},          {4, {{4, 3}}},
      {9, {{6, 2}}},          {1, {{5, 6}, {6, 6}, {6, 7}}},
      {8, {{2, 6}}},          {1, {{5, 7}, {4, 7}, {4, 8}}},
      {8, {{3, 6}, {3, 7}}},  {7, {{2, 6}}},
      {4, {{4, 4}}},          {3, {{4, 3}}},
      {2, {{4, 2}}},          {4, {{3, 4}}},
      {6, {{2, 4}}},          {7, {{3, 6}}},
      {6, {{2, 5}, {2, 6}}},  {4, {{2, 4}, {1, 4}}},
      {10, {{2, 3}}},         {2, {{3, 2}, {2, 2}}},
      {3, {{4, 2}, {4, 1}}},  {9, {{5, 2}, {4, 2}}},
      {11, {{6, 4}, {5, 4}}}, {5, {{7, 3}, {7, 4}, {8, 4}}},
  };
  // The moves below are one fixed sequence, in which a block often needs the cell another has just
  // left. They fit only the starting layout, so whatever was saved is given up.
  StartAnew(player);
  StoneBlocks blocks;
  for (const auto& [block, way] : moves) {
    const Object object = Part(player, "spr_stash_mmg_button", block);
    std::vector<Vec> points;
    for (const auto [row, column] : way) {
      const auto [from_row, from_column] = blocks.PlaceOf(block);
      // All points are offsets from where the block stands before the drag, since blocks changes
      // only after it. Columns give x and rows give y. When block 1 goes from {6, 7} by {5, 7},
      // {4, 7} to {4, 8}, the offsets are (0, -40), (0, -80) and (40, -80).
      points.push_back(object.OnField() + Vec{(column - from_column) * cell, (row - from_row) * cell});
    }
    player.DragBy(object, points);
    player.Settle();
    // Only the last cell is entered in the copy, and the next drag of this block is measured from
    // there.
    if (!blocks.Put(block, way.back())) throw Stuck("a block of the stash has no room");
  }
});

const Solution books("bookshelf", [](StoryPlayer& player) {
  SolveBySwaps(player, "win_bookshelf", MixedBooks(), "spr_bookshelf_book_");
});

}  // namespace

}  // namespace wendlecott
