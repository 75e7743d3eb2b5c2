// The chart of the harbour, and the bee in her maze.
#include "levels/common/puzzle.h"
#include "levels/levelext/harbor/harbor_chart.h"
#include "levels/levelext/underground/bee_maze.h"
#include "levels/loaded.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

using List = Value::List;

// A way lists the places a chip passes, and its last entry is where the chip ends up. The ends are
// compared as whole vectors, so the order in which the ways are listed counts too.
TEST(HarborChartTest, OnlyTheInnermostChipsCanMoveAtTheStartAndAsFarAsTheyLike) {
  const std::map<int, std::vector<int>> ends = {{3, {13, 14, 16, 15, 17, 18}},
                                                {6, {18, 17, 15, 16, 14, 13}},
                                                {9, {15, 14, 18, 13, 17, 16}},
                                                {12, {17, 16, 14, 18, 13, 15}}};
  for (int chip = 1; chip <= HarborChart::chips; ++chip) {
    std::vector<int> found;
    for (const HarborChart::Way& way : HarborChart().WaysOf(chip)) found.push_back(way.back());
    const auto known = ends.find(chip);
    // A chip that is missing from the map, such as chip 1, must have no way at all, so the table
    // also covers the chips that are hemmed in.
    EXPECT_EQ(found, known == ends.end() ? std::vector<int>() : known->second) << chip;
  }
  // The place a chip starts from is not part of its way: from 3 to 18 it passes 13, 14 and 15.
  EXPECT_EQ(HarborChart().WaysOf(3).back(), (HarborChart::Way{13, 14, 15, 18}));
}

TEST(HarborChartTest, CanalsLeadBothWays) {
  for (int from = 1; from <= HarborChart::places; ++from) {
    // Entry n of the list is the place of chip n + 1. Chip 1 gets the place under test and the
    // others fill the lowest places left, so from = 3 gives 3, 1, 2, 4, 5 and so on up to 12.
    List places = {from};
    for (int place = 1; places.size() < HarborChart::chips; ++place) {
      if (place != from) places.push_back(place);
    }
    const HarborChart chart = Loaded<HarborChart>(places);
    for (const HarborChart::Way& way : chart.WaysOf(1)) {
      const int to = way.back();
      // Each way is tried on a fresh copy, so one that failed to lead back could not disturb the
      // next.
      HarborChart moved = chart;
      EXPECT_TRUE(moved.Move(1, to));
      EXPECT_TRUE(moved.Move(1, from)) << from << ' ' << to;
      EXPECT_EQ(moved, chart);
    }
  }
}

TEST(HarborChartTest, TwoChipsOfOneSignMayChangeBerths) {
  // Chip 1 stands on 9 and chip 12 on 18. Chip 1 has to leave for 8 before chip 12 can come to 9,
  // and the chart counts as solved after the second move. Solve() lays the chips differently, so a
  // solved chart can't be recognised by comparing it with that one result.
  HarborChart chart = Loaded<HarborChart>(List{9, 7, 4, 5, 1, 2, 11, 12, 3, 10, 6, 18}), solved;
  EXPECT_TRUE(chart.Move(1, 8));
  EXPECT_FALSE(chart.IsSolved());
  EXPECT_TRUE(chart.Move(12, 9));
  EXPECT_TRUE(chart.IsSolved());
  solved.Solve();
  EXPECT_TRUE(solved.IsSolved());
  EXPECT_NE(chart, solved);
}

TEST(HarborChartTest, WhatCantBeAChartStartsAnew) {
  HarborChart solved;
  solved.Solve();
  // A solved chart is among these on purpose: loading one gives a new game. The last three lists
  // have place 1 taken twice, a place 0 and a place 19.
  for (const Value& saved : {Value(), Value("chips"), Value(List{1, 2, 3}), solved.Save(),
                             Value(List{1, 1, 3, 7, 8, 9, 4, 5, 6, 10, 11, 12}),
                             Value(List{0, 2, 3, 7, 8, 9, 4, 5, 6, 10, 11, 12}),
                             Value(List{19, 2, 3, 7, 8, 9, 4, 5, 6, 10, 11, 12})}) {
    EXPECT_EQ(Loaded<HarborChart>(saved), HarborChart()) << ToJson(saved);
  }
}

// Steps are offsets of row and column, and rows are counted downwards, so up is -1 in the row.
constexpr BeeMaze::Cell up = {-1, 0}, down = {1, 0}, left = {0, -1}, right = {0, 1};

// Capital L and R turn the maze, small letters move the bee. A step must succeed or the test
// fails, while a turn gives no result to check. A letter that is none of L, R, u, d or l counts as
// a step to the right.
void Go(BeeMaze& maze, std::string_view way) {
  for (const char act : way) {
    if (act == 'L' || act == 'R') {
      maze.Turn(act == 'L' ? BeeMaze::Side::Left : BeeMaze::Side::Right);
    } else {
      EXPECT_TRUE(maze.Step(act == 'u' ? up : act == 'd' ? down : act == 'l' ? left : right)) << way << act;
    }
  }
}

TEST(BeeMazeTest, HoneyFirstThenTheHive) {
  constexpr std::string_view way = "ddddLuLRdlRuuLuuRdLLrLldLLuu";
  BeeMaze maze;
  for (const char act : way) {
    EXPECT_FALSE(maze.IsSolved());
    // The view covers the one character of the loop variable, which lives until Go returns.
    Go(maze, {&act, 1});
    // The state survives saving after each act. Only the solved maze at the end is loaded as a new
    // one.
    EXPECT_EQ(Loaded<BeeMaze>(maze.Save()), maze.IsSolved() ? BeeMaze() : maze);
  }
  EXPECT_TRUE(maze.IsSolved());
}

TEST(BeeMazeTest, TheGrateCarriesHerOntoClosedCellsAndOffAgain) {
  BeeMaze maze;
  maze.Turn(BeeMaze::Side::Left);
  // Both turns fit an 8 by 8 field counted from 1 with the bee starting at {1, 1}. A turn to the
  // left brings {row, column} to {9 - column, row}, here {8, 1}, and one to the right to {column,
  // 9 - row}, here {1, 8}.
  EXPECT_EQ(maze.Bee(), (BeeMaze::Cell{8, 1}));
  for (const BeeMaze::Cell by : {up, down, left, right}) EXPECT_FALSE(maze.Step(by));
  // A cell with no step out of it is still a valid save, as she can be turned back off it.
  EXPECT_EQ(Loaded<BeeMaze>(maze.Save()), maze);
  maze.Turn(BeeMaze::Side::Right);
  EXPECT_EQ(maze, BeeMaze());
  EXPECT_FALSE(maze.Step(up));  // out of the maze
  maze.Turn(BeeMaze::Side::Right);
  EXPECT_EQ(maze.Bee(), (BeeMaze::Cell{1, 8}));
  for (int turn = 0; turn < 3; ++turn) maze.Turn(BeeMaze::Side::Right);
  EXPECT_EQ(maze, BeeMaze());
}

TEST(BeeMazeTest, WhatCantBeAMazeStartsAnew) {
  const auto record = [](Value cell, Value honey) {
    return Value(Value::Record{{"bee", std::move(cell)}, {"get_honey", std::move(honey)}});
  };
  // Row 0 and row 9 lie outside the field, and honey given as the number 1 is refused because it
  // is no boolean. {4, 7} is refused although both its numbers are in range.
  for (const Value& saved : {Value(), Value(List{2, 1}), record(List{2}, false), record(List{0, 1}, false),
                             record(List{9, 1}, true), record(List{2, 1}, 1), record(List{4, 7}, false)}) {
    EXPECT_EQ(Loaded<BeeMaze>(saved), BeeMaze()) << ToJson(saved);
  }
}

TEST(HarborTest, KeepsTheOtherChipWhenOneCantMove) {
  Visit visit("levelext", "mg_harbor", "win_harbor");
  const auto chip = [&](int number) { visit.Click(Join("spr_harbor_chip_", std::to_string(number))); };
  const auto has_way = [&] { return visit.GetStory().scene.Find("spr_harbor_cell_light_1").Exists(); };
  // This reads the saved state and not the sprites, so each check also proves that the move has
  // been stored.
  const auto place = [&](int number) {
    const Value& saved = visit.GetStory().progress.StateOf("win_harbor")["state"];
    return Loaded<HarborChart>(saved).PlaceOf(number);
  };
  chip(3);
  EXPECT_TRUE(has_way());
  // Chip 1 has no way, so the lights go out, yet the choice stays with chip 3.
  chip(1);
  EXPECT_FALSE(has_way());
  chip(3);  // it was still chosen, and is no more
  EXPECT_FALSE(has_way());
  chip(3);
  // The lights are numbered in the order of the chip's ways, and the first way of chip 3 ends at
  // 13.
  visit.Click("spr_harbor_cell_light_1");
  EXPECT_EQ(place(3), 13);
  chip(3);  // chosen for the next move
  EXPECT_TRUE(has_way());
  chip(3);
  EXPECT_FALSE(has_way());
  chip(3);
  visit.Click("spr_harbor_cell_light_2", 0);  // it goes on at once; the first way leads back
  EXPECT_EQ(place(3), 14);
  visit.Click("spr_harbor_chip_2", 0);  // and the next one needn't wait for it
  // Chip 3 has left place 3, which is now the first place that chip 2 can reach.
  visit.Click("spr_harbor_cell_light_1", 1);
  EXPECT_EQ(place(2), 3);
  EXPECT_EQ(visit.Get("spr_harbor_chip_3").OnField(), (Vec{514, 313}));

  // The choice is not saved, but the places are. A reset gives up both.
  visit.Reload();
  EXPECT_FALSE(has_way());
  EXPECT_EQ(place(3), 14);
  chip(2);
  EXPECT_TRUE(has_way());
  visit.Click("obj_int_button_reset_impl");
  EXPECT_FALSE(has_way());
  EXPECT_EQ(place(3), 3);
}

TEST(UndergroundTest, IsLeftWithMusicOfDanger) {
  Visit visit("levelext", "mg_underground", "win_underground");
  visit.Click("spr_underground_arrow_move_down");
  visit.Click("btn_underground_arrow_left");
  const auto saved = [&] {
    return Loaded<BeeMaze>(visit.GetStory().progress.StateOf("win_underground")["state"]).Bee();
  };
  // One step down leads from {1, 1} to {2, 1}, and the turn to the left carries that to {9 - 1,
  // 2}.
  EXPECT_EQ(saved(), (BeeMaze::Cell{8, 2}));
  visit.Reload();
  EXPECT_EQ(saved(), (BeeMaze::Cell{8, 2}));
  // After a load the arrows must fit the restored cell: up is open there and left is not.
  EXPECT_TRUE(visit.Get("spr_underground_arrow_move_up").Input());
  EXPECT_FALSE(visit.Get("spr_underground_arrow_move_left").Input());

  visit.GetStory().rooms.OnScreen()->Skip("win_underground");
  // The win and its music come before the room changes, so both are checked while the hall is
  // still a moment away.
  visit.Wait(2.9);
  EXPECT_TRUE(visit.GetStory().Done("win_underground"));
  const std::vector<std::string>& music = visit.GetStory().audio.Playing(AudioChannel::Rotation);
  EXPECT_EQ(music, std::vector<std::string>{"danger"});
  visit.Wait(1);
  EXPECT_EQ(visit.Room(), "rm_hall_ext");
}

}  // namespace
}  // namespace wendlecott
