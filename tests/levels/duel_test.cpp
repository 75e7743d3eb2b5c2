// The duel of chapter 2.
#include "levels/level2/fight/duel.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

using Cell = ChipBoard::Cell;
using Chain = ChipBoard::Chain;
using Lines = std::array<std::string_view, ChipBoard::rows>;

// Writes a board the way the game saves it, a list of rows of numbers. The digit '0' becomes 0,
// which is no colour, and a damaged board below makes use of that.
Value Saved(const Lines& lines) {
  Value::List saved;
  for (const std::string_view line : lines) {
    Value::List row;
    for (const char colour : line) row.push_back(colour - '0');
    saved.push_back(row);
  }
  return saved;
}

// Three chips of one colour stand one above the other, and no other two of a colour touch.
Chain OnlyChain(int colour) {
  // Colours 1 to 3 begin in row 0 and 4 to 6 in row 1. Colour 5 gives row 1 and column (5 - 1) % 3
  // = 1, so its chain is {1, 1}, {2, 1}, {3, 1}.
  const int row = colour <= 3 ? 0 : 1, column = (colour - 1) % 3;
  return {{row, column}, {row + 1, column}, {row + 2, column}};
}
Value BoardWithOnly(int colour) {
  // In this pattern equal chips stand two rows or three columns apart, so none touch, not even at
  // a corner. The first and last cell of the chain already have the colour, and changing the one
  // between them joins the three. For colour 5 the 2 at {2, 1} becomes a 5.
  Value saved = Saved({"123123", "456456", "123123", "456456", "123123"});
  const Cell middle = OnlyChain(colour)[1];
  saved.MakeList()[middle.row].MakeList()[middle.column] = colour;
  return saved;
}
// The bars are listed by colour, the bar of colour 1 first. The turn is "user" for the player and
// "enemy" for the rival.
Value DuelWith(int colour, Value::List bars, const char* turn = "user") {
  return Value::Record{
      {"match3_field", BoardWithOnly(colour)}, {"progress", std::move(bars)}, {"turn", turn}};
}

TEST(ChipBoardTest, IsDealtWithAChainButNoStraightLine) {
  // A fixed seed makes the 300 deals the same in each run, so a failure can be repeated.
  Random random(1);
  ChipBoard board;
  for (int deal = 0; deal < 300; ++deal) {
    board.Deal(random);
    EXPECT_TRUE(board.HasChain());
    for (int row = 0; row < ChipBoard::rows; ++row) {
      for (int column = 0; column < ChipBoard::columns; ++column) {
        const auto is_line = [&](Cell way) {
          const Cell last = {row + 2 * way.row, column + 2 * way.column};
          // This has to come before the colours are read, or cells beyond the edge would be asked
          // for.
          if (last.row >= ChipBoard::rows || last.column >= ChipBoard::columns) return false;
          const int colour = board.ColourAt({row, column});
          return colour == board.ColourAt({row + way.row, column + way.column}) &&
                 colour == board.ColourAt(last);
        };
        // Looking right and down is enough, since a line is found from its leftmost or topmost
        // chip.
        EXPECT_FALSE(is_line({0, 1}) || is_line({1, 0}));
      }
    }
  }
}

TEST(ChipBoardTest, LinksWhatTouchesTheEndOfTheChain) {
  // The fives lie at {0, 0}, {1, 1}, {2, 2}, {2, 3} and {0, 5}. Chips that meet at a corner count
  // as touching, but only the last chip of the chain matters: {0, 5} is too far from {2, 3}. A
  // link that succeeds appends the cell, hence four in the end.
  const ChipBoard board = *ChipBoard::Load(Saved({"512125", "354345", "125512", "343434", "121212"}));
  Chain chain = {{0, 0}};
  EXPECT_FALSE(board.Link(chain, {2, 2}));  // too far yet
  EXPECT_FALSE(board.Link(chain, {0, 1}));  // another colour
  EXPECT_TRUE(board.Link(chain, {1, 1}));
  EXPECT_FALSE(board.Link(chain, {0, 0}));  // no way back
  EXPECT_TRUE(board.Link(chain, {2, 2}));
  EXPECT_TRUE(board.Link(chain, {2, 3}));
  EXPECT_FALSE(board.Link(chain, {0, 5}));
  EXPECT_EQ(chain.size(), 4);
}

TEST(ChipBoardTest, LetsChipsFallIntoTheGaps) {
  Random random(1);
  ChipBoard board = *ChipBoard::Load(Saved({"123456", "234561", "345612", "456123", "561234"}));
  const ChipBoard::Grid fallen = board.Take({{1, 0}, {3, 0}}, random);
  // Column 0 holds 1, 2, 3, 4, 5 from the top and loses the 2 and the 4. The 5 stays, the 3 falls
  // by 1 and the 1 by 2, and two new chips enter from above, falling by 2 each. The grid is read
  // by the row where a chip lands.
  const int down[] = {2, 2, 2, 1, 0}, colours[] = {0, 0, 1, 3, 5};
  for (int row = 0; row < ChipBoard::rows; ++row) {
    EXPECT_EQ(fallen[row][0], down[row]) << row;
    EXPECT_EQ(fallen[row][1], 0);
  }
  // Rows 0 and 1 hold the new random chips, so their zeros in the table are not compared.
  for (int row = 2; row < ChipBoard::rows; ++row) EXPECT_EQ(board.ColourAt({row, 0}), colours[row]) << row;
}

TEST(ChipBoardTest, ChoosesForTheRival) {
  // The chains are compared cell by cell, so the order of linking counts as well. In the second
  // board two chains of three fives compete with three sixes, and the sixes are expected. The last
  // board has no chain, and the answer is an empty one.
  const struct {
    Lines lines;
    Chain chain;
  } cases[] = {
      {{"121212", "345434", "125512", "343534", "121212"}, {{2, 3}, {1, 2}, {2, 2}, {3, 3}}},
      {{"125512", "345434", "121212", "346455", "126615"}, {{4, 2}, {4, 3}, {3, 2}}},
      {{"155212", "354434", "121212", "343434", "121212"}, {{0, 1}, {0, 2}, {1, 1}}},
      // It begins in the middle of a line and turns back.
      {{"121212", "664434", "621212", "555434", "121212"}, {{3, 2}, {3, 1}, {3, 0}}},
      {{"121212", "343434", "121212", "343434", "121212"}, {}},
  };
  for (const auto& [lines, chain] : cases) {
    EXPECT_EQ(ChipBoard::Load(Saved(lines))->Choose().chain, chain) << lines[0] << ' ' << lines[1];
  }
}

TEST(DuelTest, FillsTheBarOfTheColourThatWasTaken) {
  Random random(1);
  for (int colour = 1; colour <= ChipBoard::colours; ++colour) {
    // A chain of three adds 3 to its bar: 14 becomes 17, while 18 would become 21 and stops at the
    // full 20.
    for (const int before : {14, 18}) {
      Value::List bars;
      for (int other = 1; other <= ChipBoard::colours; ++other) {
        // The other bars of the same side are full and those of the opposite side empty, so the
        // bar under test alone decides. Full bars of colours 1 to 3 lose the duel, and those of 4
        // to 6 win it.
        const bool same_side = Duel::HurtsPlayer(other) == Duel::HurtsPlayer(colour);
        bars.push_back(other == colour ? before : same_side ? Duel::full : 0);
      }
      // It is the rival's turn for all six colours, which shows that the colour, and not who takes
      // the chain, chooses the bar.
      Duel duel = Duel::Load(DuelWith(colour, bars, "enemy"), random);
      duel.Take(OnlyChain(colour), random);
      EXPECT_EQ(duel.Bar(colour), std::min(before + 3, Duel::full));
      EXPECT_EQ(duel.IsLost(), before == 18 && colour <= 3);
      EXPECT_EQ(duel.IsWon(), before == 18 && colour > 3);
    }
  }
}

TEST(DuelTest, BeginsAnewWhereNothingCanGoOn) {
  Random random(1);
  // It must load unchanged first. Otherwise the cases below, each made from it by one change,
  // could be refused for some other reason.
  const Value whole = DuelWith(5, {1, 2, 3, 4, 5, 6}, "enemy");
  EXPECT_EQ(Duel::Load(whole, random).Save(), whole);
  const auto with = [&](std::string_view field, Value value) {
    Value changed = whole;
    changed[field] = std::move(value);
    return changed;
  };
  // The first board has a 0 in its corner, the second is sound but leaves nothing to take, and a
  // bar of 21 is more than full. A duel that is already decided can't go on either.
  const Value damaged[] = {
      Value(),
      with("match3_field", Saved({"123123", "456456", "123123", "456456", "123120"})),
      with("match3_field", Saved({"123123", "456456", "123123", "456456", "123123"})),  // no chain
      with("match3_field", Value::List()),
      with("progress", Value::List{1, 2, 3}),
      with("progress", Value::List{1, 2, 3, 4, 5, 21}),
      with("progress", Value::List{20, 20, 20, 4, 5, 6}),  // it was lost
  };
  for (const Value& saved : damaged) {
    const Duel duel = Duel::Load(saved, random);
    EXPECT_TRUE(duel.Chips().HasChain());
    // The whole duel was on the rival's turn with bars from 1 to 6, so a player's turn and empty
    // bars prove that nothing of it was kept.
    EXPECT_FALSE(duel.IsRivalsTurn());
    for (int colour = 1; colour <= ChipBoard::colours; ++colour) EXPECT_EQ(duel.Bar(colour), 0);
  }
}

class FightTest : public testing::Test {
 protected:
  // A duel in which one chain can be taken.
  void GoOn(const Value& duel) {
    // The state has to be written before the reload, because the room takes up its duel when it is
    // loaded.
    visit_.GetStory().progress.StateOf("win_fight")["state"] = duel;
    visit_.Reload();
  }
  void DrawOver(const Chain& chain, double seconds) {
    Pointer& pointer = visit_.GetStory().platform.pointer;
    // The pointer presses on chip after chip and is released once, after the last, which ends the
    // chain. Sprites are counted from 1, so cell {1, 0} is obj_fight_chip_2_1.
    for (const Cell cell : chain) {
      const std::string number = Join(std::to_string(cell.row + 1), "_", std::to_string(cell.column + 1));
      pointer.MoveTo(visit_.Get(Join("obj_fight_chip_", number)).OnField());
      pointer.Press();
    }
    pointer.Release();
    visit_.Wait(seconds);
  }
  Value State() { return visit_.GetStory().progress.StateOf("win_fight")["state"]; }
  bool IsLocked() { return visit_.GetStory().locks.IsLocked(); }

  const Value::List empty_bars_ = Value::List(ChipBoard::colours, 0);
  Visit visit_{"level2", "mg_fight", "win_fight"};
};

TEST_F(FightTest, PassesTheTurnWithEachChain) {
  GoOn(DuelWith(4, empty_bars_));
  Chain chain = OnlyChain(4);
  // Two chips are too few: board, bars and turn must all stay as they were.
  chain.pop_back();
  DrawOver(chain, 2);
  EXPECT_EQ(State(), DuelWith(4, empty_bars_));
  DrawOver(OnlyChain(4), 1.9);
  // The move is stored while the input is still locked, with the turn already passed on. That is
  // why the reload below neither loses the player's chain nor gives him a second one.
  EXPECT_EQ(State()["progress"], Value(Value::List{0, 0, 0, 3, 0, 0}));
  EXPECT_EQ(State()["turn"], Value("enemy"));
  EXPECT_TRUE(IsLocked());
  const Value board = State()["match3_field"];
  EXPECT_NE(board, BoardWithOnly(4)) << "the chain could be taken once more";
  visit_.Reload();  // the rival goes on
  EXPECT_EQ(State()["match3_field"], board);
  // The rival moves unasked. His chain changes a bar, gives the turn back and frees the input.
  visit_.Wait(3);
  EXPECT_NE(State()["progress"], Value(Value::List{0, 0, 0, 3, 0, 0}));
  EXPECT_EQ(State()["turn"], Value("user"));
  EXPECT_FALSE(IsLocked());
}

TEST_F(FightTest, BeginsAnewWhenItIsLost) {
  // The 18 becomes a full 20 beside two that are full, so all three bars that hurt the player are
  // complete. The empty bars afterwards stand for a new duel in the same room.
  GoOn(DuelWith(1, {18, 20, 20, 5, 0, 0}));
  DrawOver(OnlyChain(1), 4);
  EXPECT_EQ(State()["progress"], Value(empty_bars_));
  EXPECT_EQ(visit_.Room(), "mg_fight");
  EXPECT_FALSE(visit_.GetStory().Done("win_fight"));
  EXPECT_FALSE(IsLocked());
}

TEST_F(FightTest, ForgetsTheMoveThatAResetInterrupts) {
  // The moments run from right after the release until well into the rival's answer, so the reset
  // meets different stages of the move.
  for (const double moment : {0.1, 0.5, 1.0, 1.5, 2.5, 3.5}) {
    GoOn(DuelWith(6, empty_bars_));
    DrawOver(OnlyChain(6), moment);
    visit_.GetStory().rooms.OnScreen()->Reset("win_fight");
    // This gives any step left over from the interrupted move time to show itself in the bars, the
    // turn or the locks.
    visit_.Wait(5);
    EXPECT_EQ(State()["progress"], Value(empty_bars_)) << moment;
    EXPECT_EQ(State()["turn"], Value("user"));
    EXPECT_FALSE(IsLocked());
  }
}

// Also by a chain that the rival takes, and by one who ends the program during the film.
TEST_F(FightTest, IsWonOnce) {
  // The only chain on the board has colour 6, so the rival must fill the last bar against himself,
  // from 18 to 20.
  GoOn(DuelWith(6, {0, 0, 0, 20, 20, 18}, "enemy"));
  visit_.Wait(3);
  EXPECT_TRUE(visit_.GetStory().ui.films.IsPlaying());
  // The win is recorded only after the film. A reload during it finds the duel not yet done, and
  // the story must still reach the hall.
  EXPECT_FALSE(visit_.GetStory().Done("win_fight"));
  visit_.Reload();
  visit_.Wait(40);
  EXPECT_TRUE(visit_.GetStory().Done("win_fight"));
  EXPECT_EQ(visit_.Room(), "rm_hall2");
}

}  // namespace
}  // namespace wendlecott
