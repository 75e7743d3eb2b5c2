// The rules of the backpack's rings and of the two boards in the gloomy street.
#include "levels/boards.h"
#include "levels/level2/gloomystreet/bar_grid.h"
#include "levels/level2/gloomystreet/sign_fields.h"
#include "levels/level2/items/backpack_rings.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

using List = Value::List;

// What is saved and read again is the same board.
template <class Board>
void ExpectKept(const Board& board) {
  // The other board starts fresh, so whatever Save leaves out would be lost here. Needs a Board
  // that can be made without arguments.
  Board other;
  other.Load(board.Save());
  EXPECT_EQ(other.Save(), board.Save());
}

TEST(SignFields, IsSolvedByTheSignsOfTheNote) {
  // The order of the rows matters, because a field keeps its first sign as the big one and the
  // second as the small one. Field 3 gets 1 and then 3, field 2 gets 2 and then 1, while 1, 5 and
  // 8 are painted once. Only the last stroke, on field 7, may solve it.
  const struct {
    int sign;
    std::vector<int> fields;
  } steps[] = {{1, {1, 3, 9}}, {2, {2, 4, 8, 9}}, {3, {5, 6, 7, 3, 4}}, {1, {2, 6}}, {2, {7}}};
  SignFields board;
  for (const auto& [sign, fields] : steps) {
    for (const int field : fields) {
      EXPECT_FALSE(board.IsSolved());
      board.Paint(field, sign);
      ExpectKept(board);
    }
  }
  EXPECT_TRUE(board.IsSolved());
  board.Paint(1, 2);  // which has no small sign
  EXPECT_FALSE(board.IsSolved());
}

TEST(SignFields, TheSmallSignGrowsWhenAnotherComes) {
  SignFields board;
  // Big sign, then small sign, with 0 for none. When 3 comes to {1, 2}, the 1 goes, the 2 becomes
  // the big sign and 3 the small one.
  const SignFields::Field after[] = {{1, 0}, {1, 2}, {2, 3}, {3, 3}};
  int field = 0;
  for (const int sign : {1, 2, 3, 3}) {
    board.Paint(4, sign);
    EXPECT_EQ(board.At(4), after[field++]);
  }
  board.Clean(4);
  EXPECT_EQ(board.Save(), SignFields().Save());
}

TEST(SignFields, WhatCantBeABoardStartsAnew) {
  SignFields painted;
  painted.Paint(1, 1);
  // A board is nine pairs of big and small sign. The last bad one has a small sign without a big
  // one; the others have eight fields, a sign 4, one sign in place of a pair, or plain numbers.
  List one_is_wrong(9, List{1, 2});
  one_is_wrong[8] = List{0, 1};
  ExpectRefused(painted, {Value(), "signs", List(8, List{1, 2}), List(9, List{1, 4}), List(9, List{1}),
                          List(9, 1), one_is_wrong});
}

TEST(BarGrid, IsSolvedInAnyOrderOfItsBars) {
  BarGrid solved;
  solved.Solve();
  for (const std::array<int, 8>& order :
       {std::array{1, 2, 3, 4, 5, 6, 7, 8}, std::array{8, 5, 2, 7, 4, 1, 6, 3}}) {
    BarGrid grid;
    for (const int bar : order) {
      EXPECT_FALSE(grid.IsSolved());
      // The solved grid tells where each bar belongs. Each must fit whichever bars lie there
      // already, and the grid may count as solved only after the eighth.
      EXPECT_TRUE(grid.Put(bar, *solved.PlaceOf(bar))) << bar;
      ExpectKept(grid);
    }
    EXPECT_TRUE(grid.IsSolved());
  }
}

TEST(BarGrid, ABarLiesOnlyWhereThereIsRoom) {
  // A cell is row, then column. Bar 1 put on {1, 2} takes columns 2 to 4, so from {1, 3} it would
  // stick out; bar 5 put on {4, 3} takes rows 4 to 1, so from {3, 3} it would too.
  const struct {
    int bar;
    BarGrid::Cell cell;
    bool fits;
  } cases[] = {
      {1, {1, 2}, true},  {1, {1, 3}, false}, {1, {4, 1}, false},  // three cells to the right
      {5, {4, 3}, true},  {5, {3, 3}, false}, {5, {4, 4}, false},  // four cells upwards
      {3, {2, 2}, false}, {3, {2, 1}, true},                       // beside the second bar
      {6, {2, 2}, true},                                           // across it
  };
  for (const auto& [bar, cell, fits] : cases) {
    BarGrid grid;
    ASSERT_TRUE(grid.Put(2, {2, 2}));
    EXPECT_EQ(grid.Put(bar, cell), fits) << bar << " on " << cell.row << ' ' << cell.column;
    // A bar that is refused must not be left with a place.
    EXPECT_EQ(grid.PlaceOf(bar).has_value(), fits);
    grid.Take(2);
    // Once the second bar is taken away its cells are free again. Where bar 3 already lies on {2,
    // 1}, this moves it.
    EXPECT_TRUE(grid.Put(3, {2, 3}));
  }
}

TEST(BarGrid, BarsBetweenEqualSignsDontSolveIt) {
  BarGrid grid;
  grid.Solve();
  grid.Take(3);
  // The bar fits here, so having all the bars on the grid is not enough to solve it.
  EXPECT_TRUE(grid.Put(3, {1, 2}));
  EXPECT_FALSE(grid.IsSolved());
  grid.Take(3);
  grid.Take(4);
  EXPECT_TRUE(grid.Put(3, {1, 3}) && grid.Put(4, {1, 1}));  // equal bars can change places
  EXPECT_TRUE(grid.IsSolved());
}

TEST(BarGrid, WhatCantBeAGridStartsAnew) {
  BarGrid solved;
  solved.Solve();
  const List good = solved.Save().Items();
  // Spoils a solved grid in one bar only, so that the refusal can come from nothing else. The
  // index counts from 0: with(2, ...) changes bar 3, here to the place of its equal, bar 4.
  const auto with = [&](std::size_t bar, Value place) {
    List list = good;
    list[bar] = std::move(place);
    return list;
  };
  ExpectRefused(solved, {Value(), List(7, List()), with(0, List{3, 3}), with(2, List{1, 3}),
                         with(7, List{0, 1}), with(7, List{1}), with(7, List{1, "2"})});
}

TEST(BackpackRings, FallIntoPlaceWhenTheyAreNearlyRight) {
  // A ring closer than 0.25 to its right angle snaps to 0, and 0.25 itself stays. Angles are
  // brought within half a turn first: 6.2 becomes about -0.08 and snaps, 4 becomes about -2.28 and
  // stays.
  const struct {
    double turned;
    double stays;
  } cases[] = {{0.24, 0}, {-0.24, 0}, {0.25, 0.25}, {6.2, 0}, {4, 4 - 2 * std::numbers::pi}};
  for (const auto& [turned, stays] : cases) {
    BackpackRings rings;
    rings.Turn(2, turned);
    EXPECT_NEAR(rings.AngleOf(2), stays, 1e-9) << turned;
    ExpectKept(rings);
  }
}

TEST(BackpackRings, AreWholeWhenAllThreeAreRightAlsoAfterAReset) {
  BackpackRings rings;
  for (int round = 0; round < 2; ++round) {
    // Starts at 1, as ring 0 is not one to be turned. Turn sets the angle instead of adding to it,
    // so turning by 0 puts a ring right wherever it was.
    for (int ring = 1; ring < BackpackRings::count; ++ring) {
      EXPECT_FALSE(rings.IsWhole());
      rings.Turn(ring, 0);
    }
    EXPECT_TRUE(rings.IsWhole());
    rings.Reset();
  }
  // Four angles are needed, the first of them 0. The 4 is refused as it lies beyond half a turn.
  ExpectRefused(rings, {Value(), List{0, 1, 1}, List{1, 1, 1, 1}, List{0, 1, 1, 4}, List{0, 1, 1, "1"}});
}

// The boards under the pointer.

TEST(StreetBoards, ABarThatFitsNowhereGoesBackToItsPlace) {
  Visit visit("level2", "rm_gloomystreet", "win_phonebooth");
  visit.Click("gzz_gloomystreet_phonebooth");
  const char* bar = "obj_phonebooth_lines_3";
  const Vec home = visit.Get(bar).OnField();
  const auto drag = [&](const char* cell) {
    // The bar is gripped at its own middle, but its stick is what has to land on the cell, so the
    // bar is moved by the way from the stick to the cell.
    const Vec way = visit.Get(cell).OnField() - visit.Get("obj_phonebooth_lines_3_stick").OnField();
    visit.Drag(visit.Get(bar).OnField(), visit.Get(bar).OnField() + way);
  };
  drag("obj_phonebooth_c_4_1");
  EXPECT_EQ(visit.Get(bar).OnField(), home);
  drag("obj_phonebooth_c_1_1");
  const Vec placed = visit.Get(bar).OnField();
  EXPECT_NE(placed, home);
  visit.Reload();
  // The close-up has to be opened again after the restart.
  visit.Click("gzz_gloomystreet_phonebooth");
  EXPECT_EQ(visit.Get(bar).OnField(), placed);
  // A bar that already had a place goes back to its first home and not to that place.
  drag("obj_phonebooth_c_4_4");
  EXPECT_EQ(visit.Get(bar).OnField(), home);
}

TEST(StreetBoards, TheRedAndTheBlueFolderStayWhereTheyAre) {
  Visit visit("level2", "rm_hall2", "win_drawer");
  visit.Click("gzz_hall2_drawer");
  // A point near the top of the folder, measured from its middle. The same point serves for
  // clicking and for comparing places.
  const auto top_of = [&](int folder) {
    return visit.Get(Join("spr_drawer_folder_", std::to_string(folder))).OnField() + Vec{50, -62};
  };
  const Vec red = top_of(5), key = top_of(1), skull = top_of(7);
  visit.Click(top_of(1), 2);
  EXPECT_LT(top_of(1).y, key.y);  // it is lifted
  // Folder 5 is clicked while folder 1 is lifted and must not change places with it. Folder 1
  // stays lifted, as the next click swaps it with folder 7.
  visit.Click(red, 2);
  EXPECT_EQ(top_of(5), red);
  visit.Click(skull, 2);
  EXPECT_EQ(top_of(1), skull);
  EXPECT_EQ(top_of(7), key);
}

TEST(StreetBoards, AHandQuickerThanTheFieldsLosesNoSign) {
  Visit visit("level2", "rm_gloomystreet", "win_bicycle");
  visit.Click("gzz_gloomystreet_bicycle");
  SignFields painted;
  // Field 4 is painted twice on purpose: 1 and then 2 must both arrive, and in this order. The
  // clicks are 0.1 seconds apart.
  for (const auto& [sign, field] : {std::pair(1, 4), {2, 4}, {3, 9}}) {
    visit.Click(Join("obj_bicycle_mmg_button", std::to_string(sign)), 0.1);
    visit.Click(Join("obj_bicycle_mmg_field_", std::to_string(field)), 0.1);
    painted.Paint(field, sign);
  }
  visit.Wait(2);
  // The saved state is compared with a board painted by the same strokes without any hurry.
  EXPECT_EQ(visit.GetStory().progress.StateOf("win_bicycle")["state"], painted.Save());
}

}  // namespace
}  // namespace wendlecott
