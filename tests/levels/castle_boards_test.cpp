// The boards of the castle: the dial of the study door, the blocks over the stash, and the books.
#include "levels/boards.h"
#include "levels/level3/gloomyhall/study_door_board.h"
#include "levels/level3/ostrakanstudy/book_swap.h"
#include "levels/level3/ostrakanstudy/stone_blocks.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

using List = Value::List;
using Cell = StoneBlocks::Cell;

// Takes each board first as a bare value, which is turned, swapped or moved, then saved and
// loaded, and afterwards as it stands in a room, where a Visit clicks and drags it. The dial and
// the books are solved by moves read out of the guide, so guide and boards can't drift apart
// unnoticed. The blocks are checked for room, for what counts as solved and for the saved values
// they turn down. The tests under the pointer add what depends on time and story: quick releases,
// a reload, a skip on its way to the win, and books that aren't there yet.
TEST(StudyDoorWheels, ShowTheCodeAfterTheTurnsOfTheGuide) {
  TurnBoard wheels = StudyDoorWheels();
  for (const int wheel : GuideTurns("level3", "the wheels must show")) {
    EXPECT_FALSE(wheels.IsSolved());
    wheels.Turn(wheel);
    // Every turn goes through save, reset and load. The reset makes sure that the state can only
    // come from the saved value, so the wheels end solved only if each step between survived.
    const Value saved = wheels.Save();
    wheels.Reset();
    wheels.Load(saved);
  }
  EXPECT_TRUE(wheels.IsSolved());
  // Refused are what is no list, lists one short or one too long, and lists of the right length
  // with a 5 or a 0 in them.
  ExpectRefused(wheels,
                {Value(), "signs", List{3, 2, 3}, List{3, 2, 3, 5}, List{0, 2, 3, 3}, List{3, 2, 3, 3, 1}},
                StudyDoorWheels());
}

TEST(BookSwapTest, TheSwapsOfTheGuideSortTheBooks) {
  SwapBoard books = MixedBooks();
  const std::vector<int> places = GuideTells("level3", "from left to right, and swap");
  // The guide's numbers are read in twos, each pair being one swap.
  for (std::size_t i = 0; i + 1 < places.size(); i += 2) {
    EXPECT_FALSE(books.IsSolved());
    // The guide names places while Swap wants pieces, so the pieces are looked up anew each time:
    // the swaps before have moved them.
    books.Swap(books.PieceOn(places[i]), books.PieceOn(places[i + 1]));
  }
  EXPECT_TRUE(books.IsSolved());
}

// The second number of a cell runs from left to right: block 9 may go to {6, 3} but not to {6, 5}.
TEST(StoneBlocks, GoOnlyWhereThereIsRoom) {
  const struct {
    int block;
    Cell place;
    bool fits;
  } cases[] = {
      {9, {6, 3}, true},   // a cell to the left
      {9, {6, 5}, false},  // beyond the side of the cross
      {1, {5, 6}, false},  // onto the long block
      {6, {1, 3}, false},  // into a corner
      {2, {3, 1}, false},  // out of its arm
      {2, {4, 0}, false},  // off the board
      {8, {3, 7}, false},  // the long block lies below
      {10, {2, 2}, true},
  };
  for (const auto& [block, place, fits] : cases) {
    // A new board for each case, so that no row depends on the moves of the rows above it.
    StoneBlocks board;
    const Cell before = board.PlaceOf(block);
    EXPECT_EQ(board.Put(block, place), fits) << block;
    // A refused move has to leave the block where it was, besides returning false.
    EXPECT_EQ(board.PlaceOf(block), fits ? place : before);
  }
}

TEST(StoneBlocks, OnlyTheGoldenOnesCount) {
  StoneBlocks board;
  board.Solve();
  EXPECT_TRUE(board.IsSolved());
  // The move itself must succeed. Were it refused, the board would stay solved and the next line
  // would say nothing about block 4.
  EXPECT_TRUE(board.Put(4, {2, 4}));
  EXPECT_FALSE(board.IsSolved());
}

TEST(StoneBlocks, WhatCantBeThisBoardStartsAnew) {
  StoneBlocks solved, read;
  solved.Solve();
  read.Load(solved.Save());
  EXPECT_EQ(read.Save(), solved.Save());
  // Holds its own copy of the solved list and changes a copy of that, so each value differs from a
  // good save in one block only.
  const auto with = [list = solved.Save().Items()](std::size_t block, Value place) {
    List changed = list;
    changed[block] = std::move(place);
    return changed;
  };
  ExpectRefused(solved, {Value(), List(10, List{4, 4}), List(11, List{4, 4}), with(0, List{1, 1}),
                         with(0, List{4}), with(0, 4), with(4, List{7, 4})});
}

// The boards under the pointer.

TEST(CastleBoards, ABlockKeepsItsGripAndFollowsAsFarAsThereIsRoom) {
  Visit visit("level3", "rm_ostrakanstudy", "win_stash");
  visit.Click("gzz_ostrakanstudy_stash");
  const char* block = "spr_stash_mmg_button9";
  const Vec start = visit.Get(block).OnField();
  const struct {
    double pulled;
    // Blocks stay where the drag before left them, but this is counted from the very start: -300
    // still gives -40, as the block already lies one cell to the left and finds no more room.
    double moved;  // from the start
    // The last two drags let go almost at once, and must still bring the block as far as a slow
    // one.
    double held_for = 0.5;
  } drags[] = {{0, 0}, {-20, 0}, {-21, -40}, {-300, -40}, {60, 0}, {-60, -40}, {300, 0, 0.01}, {-60, -40, 0}};
  for (const auto& [pulled, moved, held_for] : drags) {
    Pointer& pointer = visit.GetStory().platform.pointer;
    // Gripped 70 from its middle. If the middle jumped to the pointer, the first drag, which pulls
    // by 0, would already shift the block. A cell is 40 wide: a pull of 20 falls back, one of 21
    // goes over.
    const Vec left_end = visit.Get(block).OnField() - Vec{70, 0};
    pointer.MoveTo(left_end);
    pointer.Press();
    pointer.MoveTo(left_end + Vec{pulled, 0});
    visit.Wait(held_for);
    pointer.Release();
    visit.Wait(0.5);
    EXPECT_EQ(visit.Get(block).OnField(), (start + Vec{moved, 0})) << pulled;
  }
  visit.Reload();
  visit.Click("gzz_ostrakanstudy_stash");
  EXPECT_EQ(visit.Get(block).OnField(), (start - Vec{40, 0}));
}

TEST(CastleBoards, NoWheelTurnsBetweenTheSkipAndTheWin) {
  Visit visit("level3", "rm_gloomyhall", "win_studydoor");
  visit.Click("gzz_gloomyhall_studydoor");
  visit.GetStory().rooms.OnScreen()->Skip("win_studydoor");
  const Object strip = visit.Get("spr_studydoor_mmg_number_1");
  // Sixty clicks of 0.05 each go on for about three seconds, long enough for the win to come while
  // they last.
  for (int i = 0; i < 60; ++i) visit.Click("obj_studydoor_mmg_number_1", 0.05);
  EXPECT_TRUE(visit.GetStory().Done("win_studydoor"));
  EXPECT_EQ(strip.Position().y, 191);  // the third sign
}

TEST(CastleBoards, TheBooksWaitForBothThatAreMissing) {
  Visit visit("level3", "rm_ostrakanstudy", "use_redbook");
  visit.GetStory().Finish("use_bluebook");
  visit.Click("gzz_ostrakanstudy_bookshelf");
  // Kept as points, since the books change places: the swap clicks on where they stood at first,
  // whichever book is there now.
  const Vec first = visit.Get("spr_bookshelf_book_2").OnField(),
            second = visit.Get("spr_bookshelf_book_3").OnField();
  const auto swap = [&] {
    visit.Click(first);
    visit.Click(second);
  };
  // Only the blue book is back, so the same two clicks that work further down must move nothing
  // here.
  swap();
  EXPECT_EQ(visit.Get("spr_bookshelf_book_2").OnField(), first);
  visit.GetStory().Finish("use_redbook");
  visit.Wait(1);
  swap();
  EXPECT_EQ(visit.Get("spr_bookshelf_book_2").OnField(), second);
  EXPECT_EQ(visit.Get("spr_bookshelf_book_3").OnField(), first);
}

}  // namespace
}  // namespace wendlecott
