// The rules of the wallet's puzzle: six buttons on seven cells, one of which is free.
#pragma once

#include <array>
#include <optional>

#include "platform/value.h"

namespace wendlecott {

class ButtonBoard {
 public:
  static constexpr int cells = 7;
  static constexpr int buttons = 6;

  // The cells count from 0. A button moves to the free cell beside it; none when it can't.
  struct Move {
    int from;
    int to;
  };
  std::optional<Move> MoveOf(int button) const;
  bool Push(int button);
  bool IsSolved() const { return cells_ == solved; }
  void Reset() { cells_ = start; }

  // The button in a cell, 0 for none.
  int At(int cell) const { return cells_[static_cast<std::size_t>(cell)]; }
  int CellOf(int button) const;

  Value Save() const;
  // What can't be a board gives the start.
  void Load(const Value& saved);

 private:
  using State = std::array<int, cells>;
  static constexpr State start = {5, 2, 4, 1, 6, 3, 0};
  static constexpr State solved = {1, 2, 3, 4, 5, 6, 0};

  State cells_ = start;
};

}  // namespace wendlecott
