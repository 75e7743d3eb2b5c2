/*
 * Keeps the board, the six bars and the turn together, and turns them into a saved value and back.
 * Take fills a bar but leaves the turn alone; the caller has to call PassTurn.
 */
#include "levels/level2/fight/duel.h"

#include <algorithm>

namespace wendlecott {

Duel Duel::Begin(Random& random) {
  Duel duel;
  duel.DealAnew(random);
  return duel;
}

void Duel::DealAnew(Random& random) {
  chips_.Deal(random);
}

ChipBoard::Grid Duel::Take(const ChipBoard::Chain& chain, Random& random) {
  // Read before the chips are taken, since another chip may lie there afterwards. The chain can't
  // be empty. A bar at 19 that gets 3 stops at 20.
  int& bar = bars_[chips_.ColourAt(chain.front()) - 1];
  bar = std::min(bar + static_cast<int>(chain.size()), full);
  return chips_.Take(chain, random);
}

bool Duel::AreFull(int first) const {
  return std::all_of(bars_.begin() + first - 1, bars_.begin() + first - 1 + ChipBoard::colours / 2,
                     [](int bar) { return bar == full; });
}

Value Duel::Save() const {
  return Value::Record{{"match3_field", chips_.Save()},
                       {"progress", Value::List(bars_.begin(), bars_.end())},
                       {"turn", is_rivals_turn_ ? "enemy" : "user"}};
}

Duel Duel::Load(const Value& saved, Random& random) {
  const std::optional<ChipBoard> board = ChipBoard::Load(saved["match3_field"]);
  const Value::List& bars = saved["progress"].Items();
  Duel duel;
  // A board without a chain would leave neither side a move.
  if (!board || !board->HasChain() || bars.size() != duel.bars_.size()) return Begin(random);
  duel.chips_ = *board;
  duel.is_rivals_turn_ = saved["turn"].Text() == "enemy";
  for (std::size_t i = 0; i < bars.size(); ++i) {
    duel.bars_[i] = bars[i].Whole(0, full, -1);
    if (duel.bars_[i] < 0) return Begin(random);
  }
  return duel.IsLost() ? Begin(random) : duel;
}

}  // namespace wendlecott
