// The rules of a board with parts that turn: each goes through the same positions, one after the other, until
// all of them stand as they should. Parts are counted from 1.
#pragma once

#include <vector>

#include "platform/value.h"

namespace wendlecott {

class TurnBoard {
 public:
  // After the last position comes the first one.
  struct Positions {
    int first;
    int last;
  };
  TurnBoard(Positions positions, std::vector<int> start, std::vector<int> solution);

  int Count() const { return static_cast<int>(now_.size()); }
  Positions Range() const { return positions_; }
  int PositionOf(int part) const { return now_[static_cast<std::size_t>(part - 1)]; }
  bool IsRight(int part) const { return PositionOf(part) == solution_[static_cast<std::size_t>(part - 1)]; }
  void Turn(int part);
  void Reset() { now_ = start_; }
  void Solve() { now_ = solution_; }
  bool IsSolved() const { return now_ == solution_; }

  // The positions, part by part.
  Value Save() const { return Value::List(now_.begin(), now_.end()); }
  // What can't be this board gives the start.
  void Load(const Value& saved);

 private:
  Positions positions_;
  std::vector<int> start_;
  std::vector<int> solution_;
  std::vector<int> now_;
};

}  // namespace wendlecott
