// The duel of chapter 2: nobody knows the chips that will come, so the player looks at the board and takes
// the longest chain that hurts the other, again and again until he has won.
#include <algorithm>
#include <cmath>

#include "levels/level2/fight/duel.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

using Chips = std::vector<Object>;

Chips ChipsOnScreen(StoryPlayer& player) {
  Chips chips;
  for (int row = 1; row <= ChipBoard::rows; ++row) {
    for (int column = 1; column <= ChipBoard::columns; ++column) {
      chips.push_back(Part(player, Join("anm_fight_chip_", std::to_string(row), "_"), column));
    }
  }
  return chips;
}

bool Touch(Object chip, Object other) {
  const Vec way = chip.Position() - other.Position();
  return std::abs(way.x) < 150 && std::abs(way.y) < 150;
}

// The longest way on from a chain.
Chips LongestFrom(const Chips& chips, const Chips& chain) {
  Chips longest = chain;
  for (const Object chip : chips) {
    const bool fits = chip.Picture() == chain.back().Picture() && Touch(chip, chain.back()) &&
                      std::find(chain.begin(), chain.end(), chip) == chain.end();
    if (!fits) continue;
    Chips longer = chain;
    longer.push_back(chip);
    longer = LongestFrom(chips, longer);
    if (longer.size() > longest.size()) longest = longer;
  }
  return longest;
}

bool HurtsTheOther(Object chip) {
  for (const char* colour : {"orange", "red", "blue"}) {
    if (chip.Picture().find(colour) != std::string::npos) return true;
  }
  return false;
}

// Of what hurts himself he takes as little as he can.
Chips BestChain(const Chips& chips) {
  Chips good, bad;
  for (const Object chip : chips) {
    Chips chain = LongestFrom(chips, {chip});
    if (chain.size() < ChipBoard::shortest_chain) continue;
    if (HurtsTheOther(chip)) {
      if (chain.size() > good.size()) good = chain;
    } else {
      chain.resize(ChipBoard::shortest_chain);
      bad = chain;
    }
  }
  return good.empty() ? bad : good;
}

const Solution duel("fight", [](StoryPlayer& player) {
  const std::string place = player.Chapter().rooms.Current();
  while (player.Chapter().rooms.Current() == place) {
    const Chips chain = BestChain(ChipsOnScreen(player));
    if (chain.empty()) throw Stuck("no chain can be taken");
    std::vector<Vec> way;
    for (const Object chip : chain) way.push_back(chip.OnField());
    const std::string number(chain[0].Name().substr(std::string_view("anm_fight_chip_").size()));
    player.DragBy(player.platform.scene[Join("obj_fight_chip_", number)], way);
    player.Settle();
  }
});

}  // namespace

}  // namespace wendlecott
