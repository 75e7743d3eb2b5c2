// The puzzles of the bonus chapter that fill the screen: the chart on the iron box, and the bee below the
// floor.
#include <algorithm>

#include "levels/levelext/harbor/harbor_chart.h"
#include "levels/levelext/underground/bee_maze.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

// Chip after chip, each by the places on its way.
const Solution harbour("harbor", [](StoryPlayer& player) {
  const struct {
    int chip;
    std::vector<int> way;
  } moves[] = {{3, {13}},      {2, {3}},          {1, {2}},         {3, {14}},    {2, {13}},   {6, {18}},
               {1, {3}},       {5, {9}},          {2, {16}},        {1, {13}},    {6, {15}},   {5, {18}},
               {3, {17}},      {6, {14}},         {5, {15}},        {4, {8}},     {3, {18}},   {2, {17}},
               {1, {16}},      {6, {13}},         {5, {14}},        {6, {3, 2}},  {9, {15}},   {5, {13}},
               {9, {14}},      {5, {3}},          {9, {13}},        {8, {6, 15}}, {7, {5, 6}}, {8, {14}},
               {7, {15}},      {6, {1}},          {5, {2}},         {9, {3}},     {4, {9}},    {8, {13}},
               {7, {14}},      {3, {15, 6, 5}},   {4, {18, 15, 6}}, {2, {18, 9}}, {12, {17}},  {11, {12}},
               {12, {18, 15}}, {1, {17, 18}},     {11, {17}},       {2, {8}},     {1, {9}},    {2, {7}},
               {11, {18}},     {1, {8}},          {3, {4}},         {4, {5}},     {7, {17}},   {12, {6}},
               {7, {12, 11}},  {8, {16, 17, 12}}, {11, {9}}};
  HarborChart chart;
  if (HarborChart::Load(SavedBoard(player, "win_harbor")) != chart) StartAnew(player);
  for (const auto& [chip, way] : moves) {
    player.Press(Part(player, "spr_harbor_chip_", chip));
    for (const int place : way) {
      const std::vector<int> ways = chart.WaysOf(chip);
      const auto light = std::find(ways.begin(), ways.end(), place) - ways.begin();
      player.Press(Part(player, "spr_harbor_cell_light_", static_cast<int>(light) + 1));
      player.Settle();
      chart.Move(chip, place);
    }
  }
});

// L and R turn the grate, the small letters are steps.
const Solution bee("underground", [](StoryPlayer& player) {
  const std::map<char, const char*> arrows = {
      {'L', "btn_underground_arrow_left"},      {'R', "btn_underground_arrow_right"},
      {'u', "spr_underground_arrow_move_up"},   {'d', "spr_underground_arrow_move_down"},
      {'l', "spr_underground_arrow_move_left"}, {'r', "spr_underground_arrow_move_right"}};
  if (BeeMaze::Load(SavedBoard(player, "win_underground")) != BeeMaze()) StartAnew(player);
  for (const char arrow : std::string_view("ddddLuLRdlRuuLuuRdLLrLldLLuu")) {
    player.Press(player.platform.scene[arrows.at(arrow)]);
    player.Settle();
  }
});

}  // namespace

}  // namespace wendlecott
