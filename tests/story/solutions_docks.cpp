// The puzzles of the bonus chapter that fill the screen: the chart on the iron box, and the bee below the
// floor.
#include <algorithm>

#include "levels/levelext/harbor/harbor_chart.h"
#include "levels/levelext/underground/bee_maze.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

// Chip after chip, each to the place where it waits or belongs.
const Solution harbour("harbor", [](StoryPlayer& player) {
  const struct {
    int chip;
    int place;
  } moves[] = {{3, 13},  {2, 3},   {1, 2},   {3, 14}, {2, 13},  {6, 18}, {1, 3},  {5, 9},  {2, 16},  {1, 13},
               {6, 15},  {5, 18},  {3, 17},  {6, 14}, {5, 15},  {4, 8},  {3, 18}, {2, 17}, {1, 16},  {6, 13},
               {5, 14},  {6, 2},   {9, 15},  {5, 13}, {9, 14},  {5, 3},  {9, 13}, {8, 15}, {7, 6},   {8, 14},
               {7, 15},  {6, 1},   {5, 2},   {9, 3},  {4, 9},   {8, 13}, {7, 14}, {3, 5},  {4, 6},   {2, 9},
               {12, 17}, {11, 12}, {12, 15}, {1, 18}, {11, 17}, {2, 8},  {1, 9},  {2, 7},  {11, 18}, {1, 8},
               {3, 4},   {4, 5},   {7, 17},  {12, 6}, {7, 11},  {8, 12}, {11, 9}};
  HarborChart chart;
  if (Loaded<HarborChart>(SavedBoard(player, "win_harbor")) != chart) StartAnew(player);
  for (const auto& [chip, place] : moves) {
    player.Press(Part(player, "spr_harbor_chip_", chip));
    const std::vector<HarborChart::Way> ways = chart.WaysOf(chip);
    const auto light = std::ranges::find(ways, place, [](const HarborChart::Way& way) { return way.back(); });
    player.Press(Part(player, "spr_harbor_cell_light_", static_cast<int>(light - ways.begin()) + 1));
    player.Settle();
    chart.Move(chip, place);
  }
});

// L and R turn the grate, the small letters are steps.
const Solution bee("underground", [](StoryPlayer& player) {
  const std::map<char, const char*> arrows = {
      {'L', "btn_underground_arrow_left"},      {'R', "btn_underground_arrow_right"},
      {'u', "spr_underground_arrow_move_up"},   {'d', "spr_underground_arrow_move_down"},
      {'l', "spr_underground_arrow_move_left"}, {'r', "spr_underground_arrow_move_right"}};
  if (Loaded<BeeMaze>(SavedBoard(player, "win_underground")) != BeeMaze()) StartAnew(player);
  for (const char arrow : std::string_view("ddddLuLRdlRuuLuuRdLLrLldLLuu")) {
    player.Press(player.platform.scene[arrows.at(arrow)]);
    player.Settle();
  }
});

}  // namespace

}  // namespace wendlecott
