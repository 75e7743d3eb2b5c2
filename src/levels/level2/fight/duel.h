// The rules of the duel: two sides take chains from one board in turn. Each chip hurts the side that its
// colour belongs to, whoever takes it, and a side has lost when its three bars are full.
#pragma once

#include <array>

#include "levels/level2/fight/chip_board.h"

namespace wendlecott {

class Duel {
 public:
  static constexpr int full = 20;  // chips in a bar

  // Colours 1 to 3 hurt the player, the others the rival.
  static bool HurtsPlayer(int colour) { return colour <= ChipBoard::colours / 2; }

  // On a new board with empty bars; the player begins.
  static Duel Begin(Random& random);

  const ChipBoard& Chips() const { return chips_; }
  int Bar(int colour) const { return bars_[colour - 1]; }
  bool IsRivalsTurn() const { return is_rivals_turn_; }
  bool IsLost() const { return AreFull(1); }
  bool IsWon() const { return !IsLost() && AreFull(ChipBoard::colours / 2 + 1); }

  ChipBoard::Grid Take(const ChipBoard::Chain& chain, Random& random);
  void PassTurn() { is_rivals_turn_ = !is_rivals_turn_; }
  void DealAnew(Random& random);

  // A duel that goes on later has its board, its bars and its turn.
  Value Save() const;
  // What can't be a duel, or was lost, begins anew.
  static Duel Load(const Value& saved, Random& random);

 private:
  bool AreFull(int first) const;

  ChipBoard chips_;
  std::array<int, ChipBoard::colours> bars_ = {};
  bool is_rivals_turn_ = false;
};

}  // namespace wendlecott
