// The burnt ruin and the trap behind its door.
#include <algorithm>
#include <map>
#include <set>

#include "levels/level1/trap/sign_stones.h"
#include "levels/loaded.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

using Press = SignStones::Press;

// Each case presses its stones in turn, and only the answer to the last press is compared. A wrong
// stone is followed by Reset, as when the trap is sprung, and an unsolved board then goes through
// Save and Load, so the pressed stones and the page are also checked for surviving a saved game.
TEST(SignStones, AreReadPageByPage) {
  struct Case {
    const char* what;
    std::vector<int> stones;
    Press last;
    int page;
    std::vector<int> pressed;  // after the trap, if it was sprung
  };
  // Three symbols of two stones each: 2 and 17, 13 and 11, 9 and 6.
  const std::vector<int> first_page = {2, 17, 13, 11, 9, 6};
  // Takes the stones by value, so first_page stays as it is for the next case.
  const auto after = [](std::vector<int> stones, std::initializer_list<int> more) {
    stones.insert(stones.end(), more);
    return stones;
  };
  const Case cases[] = {
      {"half a symbol", {17}, Press::Half, 1, {17}},
      {"a symbol, in either order", {17, 2}, Press::Symbol, 1, {2, 17}},
      {"a stone of another page", {2, 17, 11, 5}, Press::Wrong, 1, {}},
      {"a whole page", first_page, Press::Page, 2, {2, 6, 9, 11, 13, 17}},
      {"a blind stone", after(first_page, {12, 8}), Press::Wrong, 2, {2, 6, 9, 11, 13, 17}},
      {"everything",
       after(first_page, {12, 4, 1, 20, 3, 21, 5, 15, 18, 10, 7, 22}),
       Press::Solved,
       3,
       {1, 2, 3, 4, 5, 6, 7, 9, 10, 11, 12, 13, 15, 17, 18, 20, 21, 22}},
  };
  for (const Case& one : cases) {
    SignStones stones;
    Press last = {};
    for (const int stone : one.stones) last = stones.PressStone(stone);
    EXPECT_EQ(last, one.last) << one.what;
    // Reset drops the presses of the current page and keeps the finished ones: after the first
    // page, 12 and 8, the 12 is gone but the first six stones stay and the page is still 2.
    if (last == Press::Wrong) stones.Reset();
    if (last != Press::Solved) stones = Loaded<SignStones>(stones.Save());
    std::vector<int> pressed;
    for (int stone = 1; stone <= SignStones::stone_count; ++stone) {
      if (stones.IsPressed(stone)) pressed.push_back(stone);
    }
    EXPECT_EQ(pressed, one.pressed) << one.what;
    EXPECT_EQ(stones.Page(), one.page) << one.what;
  }
}

TEST(SignStones, WhatCantBeABoardStartsAnew) {
  // Round brackets make a list as long as the board. Braces would make a list of just two values.
  const Value all(Value::List(SignStones::stone_count, true));
  const Value cases[] = {{},
                         "stones",
                         Value::Record{{"state", Value::List{true, true}}, {"stage", 2}},
                         Value::Record{{"state", all}, {"stage", 7}},
                         Value::Record{{"state", all}, {"stage", 1}}};
  for (const Value& saved : cases) {
    SignStones stones = Loaded<SignStones>(saved);
    // A refused board must equal a new one. The last two cases have a list of the right length, so
    // the stage has to be checked too, and against the stones: all of them pressed does not go
    // with stage 1.
    EXPECT_EQ(stones.Save(), SignStones().Save()) << ToJson(saved);
  }
}

// The lines of a sign, each from the lower dot to the higher one.
std::set<std::pair<char, char>> LinesOf(int stone) {
  // A sign is a string of dots, drawn from each to the next.
  const std::string_view sign = SignStones::SignOf(stone);
  std::set<std::pair<char, char>> lines;
  // The sign "cab" gives the lines a-c and a-b. Sorting the two ends makes a line the same in
  // whichever direction it is drawn, and the set keeps it once. A sign shorter than two dots has
  // no lines.
  for (std::size_t i = 1; i < sign.size(); ++i) lines.insert(std::minmax(sign[i - 1], sign[i]));
  return lines;
}

// Lays the two stones of a symbol over each other; a line that both have counts once.
std::set<std::pair<char, char>> LinesOfSymbol(int symbol) {
  const auto [first, second] = SignStones::StonesOf(symbol);
  std::set<std::pair<char, char>> lines = LinesOf(first);
  lines.merge(LinesOf(second));
  return lines;
}

// A hooked cross is one.
TEST(SignStones, NoSymbolIsACross) {
  for (int symbol = 1; symbol <= SignStones::symbol_count; ++symbol) {
    std::map<char, int> lines_at;
    // Each line counts at both its ends. A stroke a-b-c gives 1, 2 and 1, while a dot where two
    // strokes cross would have 4.
    for (const auto& [from, to] : LinesOfSymbol(symbol)) ++lines_at[from], ++lines_at[to];
    for (const auto& [dot, lines] : lines_at) EXPECT_LE(lines, 2) << "symbol " << symbol << ", dot " << dot;
  }
}

TEST(SignStones, NoOtherStoneFitsIntoASymbol) {
  for (int symbol = 1; symbol <= SignStones::symbol_count; ++symbol) {
    const auto [first, second] = SignStones::StonesOf(symbol);
    const std::set<std::pair<char, char>> drawn = LinesOfSymbol(symbol);
    for (int stone = 1; stone <= SignStones::stone_count; ++stone) {
      const auto lines = LinesOf(stone);
      // std::includes needs both ranges sorted, which the sets are. A stone without lines would
      // fit into every symbol, so a blind stone must have at least one line that the symbol lacks.
      const bool fits = std::includes(drawn.begin(), drawn.end(), lines.begin(), lines.end());
      EXPECT_EQ(fits, stone == first || stone == second) << "stone " << stone << ", symbol " << symbol;
    }
  }
}

TEST(Ruin, TheWallBreaksWithTheLastFigureAndAsksForThreeThingsAtATime) {
  Visit visit("level1", "rm_conflagration", "use_littleman1");
  // Puts the third figure in its place beforehand, so that after the first one only the second is
  // missing and the wall must not break yet.
  for (const char* event : {"get_rope", "get_littleman2", "use_littleman3"}) visit.GetStory().Finish(event);
  visit.OpenCloseUp("zz_pellorin");
  visit.Use("inv_littleman1", "obj_pellorin_use_littleman1");
  EXPECT_TRUE(visit.Done("use_littleman1"));
  EXPECT_FALSE(visit.GetStory().Started("win_pellorin"));
  visit.Use("inv_littleman2", "obj_pellorin_use_littleman2", 3);

  const auto can_be_found = [&] {
    std::string all;
    // A std::string, not a pointer, so that it can be joined to the name with a plus. The list's
    // order is also the order of the answer.
    for (const std::string thing : {"bird", "violin", "heart", "feather", "fleur_de_lis", "simvol_gonchey"}) {
      if (visit.Get("spr_pellorin_" + thing).Input()) all += thing + " ";
    }
    return all;
  };
  EXPECT_EQ(can_be_found(), "bird violin heart ");
  visit.Click("spr_pellorin_violin", 0.65);
  visit.Click("spr_pellorin_bird", 2);  // while the strip still moves
  // Two finds make room for two new things, and the heart stays. The second click must count even
  // though it comes during the move.
  EXPECT_EQ(can_be_found(), "heart feather fleur_de_lis ");

  visit.Reload();
  visit.OpenCloseUp("zz_pellorin");
  EXPECT_EQ(can_be_found(), "heart feather fleur_de_lis ");
  // The order matters: simvol_gonchey is not among the three yet and can be clicked only after
  // fleur_de_lis has made room for it.
  for (const char* thing : {"fleur_de_lis", "simvol_gonchey", "heart", "feather"}) {
    visit.Click(Join("spr_pellorin_", thing), 2);
  }
  visit.Click({20, 20}, 3);
  EXPECT_TRUE(visit.Bar().Has("inv_beaglesymbol"));
  EXPECT_FALSE(visit.Get("gzz_conflagration_pellorin"));
  EXPECT_FALSE(visit.GetStory().closeups.IsAnyOpen());
}

TEST(Ruin, TheFistTellsWhyItRefusesTheDagger) {
  Visit visit("level1", "rm_conflagration", "use_pipe");
  // Puts the dagger into the bar; the spot it is used on waits for the pipe.
  visit.GetStory().Finish("get_dagger");
  visit.OpenCloseUp("zz_statue");
  visit.Use("inv_dagger", "obj_statue_use_pipe");
  EXPECT_EQ(visit.Get("txt_int_blackbartext").Text(),
            visit.GetStory().platform.strings.Get("bbt_statue_dagger_wrong"));
  EXPECT_TRUE(visit.Bar().Has("inv_dagger"));
}

TEST(Ruin, TheDoorStaysShutUntilTheWayDownWasSeen) {
  Visit visit("level1", "rm_conflagration", "use_beaglesymbol");
  visit.OpenCloseUp("zz_secretpassage");
  visit.Use("inv_beaglesymbol", "obj_secretpassage_use_beaglesymbol");
  EXPECT_FALSE(visit.Bar().Has("inv_beaglesymbol"));
  // The symbol has left the bar, but the event is not done before the way down has been shown.
  // Whoever leaves in between must get the symbol back, or the door could never be opened.
  EXPECT_FALSE(visit.Done("use_beaglesymbol"));
  visit.Reload();
  EXPECT_TRUE(visit.Bar().Has("inv_beaglesymbol"));
  visit.OpenCloseUp("zz_secretpassage");
  visit.Use("inv_beaglesymbol", "obj_secretpassage_use_beaglesymbol", 60);
  EXPECT_TRUE(visit.Done("use_beaglesymbol"));
  EXPECT_EQ(visit.Room(), "mg_trap");

  // Each page with a quick hand.
  const auto press = [&](std::initializer_list<int> stones) {
    for (const int stone : stones) visit.Click(Join("spr_trap_stone_", std::to_string(stone)), 0.15);
    visit.Wait(6);
  };
  press({2, 17, 11, 13, 9, 6});
  // 12 and 4 make a symbol, then the blind 8 springs the trap on the second page. The next presses
  // begin with that page again, so the first one must have outlived both the trap and the reload.
  press({12, 4, 8});
  visit.Reload();
  press({12, 4, 1, 20, 3, 21});
  press({5, 15, 18, 10, 7, 22});
  EXPECT_EQ(visit.Room(), "rm_villainbase");
}

}  // namespace
}  // namespace wendlecott
