// The boards in the rooms of the bonus chapter, and the panel that starts the submarine.
#include "levels/boards.h"
#include "levels/levelext/booth_ext/number_safe_board.h"
#include "levels/levelext/hall_ext/ballerina_board.h"
#include "levels/levelext/park_ext/key_path.h"
#include "levels/levelext/secretroom_ext/wine_board.h"
#include "levels/levelext/turningon/panel_buttons.h"
#include "levels/loaded.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

using List = Value::List;
using Cell = KeyPath::Cell;

TEST(TurnBoardTest, IsSolvedByTheFewestTurnsWithPausesOnTheWay) {
  const struct {
    TurnBoard board;
    // Numbers of parts, counted from 1: a guide that tells 2, 0 and 1 turns gives {1, 1, 3}.
    std::vector<int> turns;
  } cases[] = {{SafeWheels(), GuideTurns("levelext", "Click the wheels of the safe")},
               {DancersLimbs(), {2, 1}}};
  for (auto [board, turns] : cases) {
    for (const int part : turns) {
      EXPECT_FALSE(board.IsSolved());
      board.Turn(part);
      const Value saved = board.Save();
      // The reset wipes out the turns, so the board can go on from here only if Load brings them
      // back.
      board.Reset();
      board.Load(saved);
    }
    EXPECT_TRUE(board.IsSolved());
  }
}

TEST(TurnBoardTest, GoesRoundAndTakesOnlyItsOwnPositions) {
  TurnBoard wheels = SafeWheels();
  for (int turn = 0; turn < 7; ++turn) wheels.Turn(2);
  EXPECT_EQ(wheels.Save(), SafeWheels().Save());
  // Seven turns have brought wheel 2 back to where it began. Each refused list is {3, 5, 6} with
  // one thing wrong: a number too few or too many, 8 and 0 past the ends, or a text in place of a
  // number.
  ExpectRefused(wheels,
                {Value(), 3, List{3, 5}, List{3, 5, 6, 1}, List{3, 8, 6}, List{0, 5, 6}, List{3, "5", 6}},
                SafeWheels());
}

TEST(WineTest, TwoSwapsSortTheBottles) {
  SwapBoard bottles = MixedBottles();
  bottles.Swap(3, 5);
  EXPECT_FALSE(bottles.IsSolved());
  bottles.Swap(2, 4);
  EXPECT_TRUE(bottles.IsSolved());
}

TEST(KeyPathTest, GoesThroughEachHoleOnce) {
  KeyPath path;
  const auto holes_after = [&path](Cell cell) {
    path.Step(cell);
    return path.Way().size();
  };
  for (const Cell refused : {Cell{5, 2}, Cell{4, 2}, Cell{6, 1}, Cell{3, 3}})
    EXPECT_EQ(holes_after(refused), 0);
  const std::vector<Cell>& solution = KeyPath::Solution();
  for (std::size_t i = 0; i < solution.size(); ++i) {
    EXPECT_FALSE(path.IsSolved());
    // The hole the key is about to leave, or its starting place at the first step. Stepping back
    // there must make the way neither longer nor shorter.
    const Cell before = path.Key();
    EXPECT_EQ(holes_after(solution[i]), i + 1) << solution[i].row << ' ' << solution[i].column;
    EXPECT_EQ(holes_after(before), i + 1) << "it went back to " << before.row << ' ' << before.column;
  }
  EXPECT_TRUE(path.IsSolved());
}

TEST(PathBoardTest, TheKeyRunsAfterAHandThatIsInAHurry) {
  Visit visit("levelext", "rm_park_ext", "win_wheelbarrow_mmg");
  visit.GetStory().progress.SetDone("see_intro_ext");
  visit.Reload();
  visit.OpenCloseUp("zz_wheelbarrow");
  const auto hole = [&](Cell cell) {
    return visit
        .Get(Join("obj_wheelbarrow_slot_", std::to_string(cell.row), "_", std::to_string(cell.column)))
        .OnField();
  };
  visit.Click(hole({3, 3}));
  EXPECT_FALSE(visit.GetStory().ui.remark_bar.IsUp()) << "of the wheelbarrow, which lies behind the board";
  // The hand is seen only where it turns.
  Pointer& pointer = visit.GetStory().platform.pointer;
  // The pointer goes to the corners and to the last hole alone: of three holes in one row the
  // middle one is left out, and the key has to find it by itself. The button stays down, so the
  // caller decides when to let go.
  const auto draw = [&](std::size_t holes) {
    const std::vector<Cell>& way = KeyPath::Solution();
    pointer.MoveTo(hole(KeyPath::slot));
    pointer.Press();
    for (std::size_t i = 0; i < holes; ++i) {
      const Cell before = i == 0 ? KeyPath::slot : way[i - 1], after = way[std::min(i + 1, holes - 1)];
      const bool goes_straight = before.row == after.row || before.column == after.column;
      if (!goes_straight || i + 1 == holes) pointer.MoveTo(hole(way[i]));
    }
  };
  draw(20);
  visit.Wait(0.25);
  EXPECT_NE(visit.Get("spr_wheelbarrow_slot_key").OnField(), hole(KeyPath::slot));
  pointer.Release();  // too early: it begins again
  visit.Wait(1);
  EXPECT_EQ(visit.Get("spr_wheelbarrow_slot_key").OnField(), hole(KeyPath::slot));

  draw(KeyPath::Solution().size());
  // The button is still held. The key needs this time to run the whole way, and letting go too
  // early would send it back to the slot, as above.
  visit.Wait(8);
  EXPECT_TRUE(visit.Done("win_wheelbarrow_mmg"));
}

TEST(PanelButtonsTest, AreRightInTheirOwnSocketsAndUpright) {
  PanelButtons panel;
  // The panel goes on from its own saved state after each move, so the states on the way have to
  // be accepted by loading too.
  const auto keep = [&] { panel = Loaded<PanelButtons>(panel.Save()); };
  EXPECT_EQ(panel.Save()["cell_state"], Value(List{4, 7, 1, 9, 2, 10, 3, 5, 8, 6}));
  // Each call exchanges two buttons, and after these twenty each button sits in its own socket.
  for (const int swap : {1, 3, 2, 4, 6, 5, 8, 6, 9, 8, 1, 2, 4, 6, 7, 3, 4, 1, 2, 1}) {
    panel.Swap(swap);
    keep();
  }
  // The turns each button still needs there: none for 1 and 9, three for 7. Button 10 comes last
  // and needs two, so the panel isn't solved before the very last turn.
  constexpr int turns[] = {0, 1, 2, 1, 1, 2, 3, 1, 0, 2};
  for (int button = 1; button <= PanelButtons::buttons; ++button) {
    EXPECT_EQ(panel.SocketOf(button), button);
    for (int turn = 0; turn < turns[button - 1]; ++turn) {
      EXPECT_FALSE(panel.IsRight(button));
      EXPECT_FALSE(panel.IsSolved());
      panel.Turn(button);
      keep();
    }
    EXPECT_TRUE(panel.IsRight(button));
  }
  EXPECT_TRUE(panel.IsSolved());
  panel.Swap(9);  // both were at home
  EXPECT_FALSE(panel.IsSolved());
}

TEST(PanelButtonsTest, WhatCantBeThisPanelStartsAnew) {
  PanelButtons other;
  // A swap and a turn make it differ from a new panel; otherwise starting anew would look the same
  // as keeping what was saved.
  other.Swap(4);
  other.Turn(7);
  const auto with = [&](const char* field, std::size_t place, int number) {
    Value saved = other.Save();
    saved[field].MakeList()[place] = number;
    return saved;
  };
  Value short_list = other.Save(), long_list = short_list;
  short_list["cell_state"].MakeList().pop_back();
  long_list["cell_state"].MakeList().push_back(3);
  // 11 is beyond the ten, a second 9 means that another number is missing, and 4 and -1 lie
  // outside the turns. One wrong number is enough to drop the whole state.
  for (const Value& saved :
       {Value(), short_list, long_list, with("cell_state", 0, 11), with("cell_state", 0, 9),
        with("button_state", 3, 4), with("button_state", 3, -1)}) {
    EXPECT_EQ(Loaded<PanelButtons>(saved).Save(), PanelButtons().Save()) << ToJson(saved);
  }
  EXPECT_EQ(Loaded<PanelButtons>(other.Save()).Save(), other.Save());
}

}  // namespace
}  // namespace wendlecott
