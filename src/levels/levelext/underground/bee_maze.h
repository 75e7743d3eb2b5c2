// A bee in a maze of wax, 8 x 8 cells. She goes on foot from one open cell to the next, and a grate carries
// her a quarter turn about the middle, over closed cells too; the maze itself stands still. She has to fetch
// the honey, and then to bring it to the hive.
#pragma once

#include "platform/value.h"

namespace wendlecott {

class BeeMaze {
 public:
  static constexpr int size = 8;
  struct Cell {
    int row;  // both are counted from 1
    int column;
    friend bool operator==(const Cell&, const Cell&) = default;
  };
  static constexpr Cell honey = {4, 7};
  static constexpr Cell hive = {4, 4};

  enum class Side { Left, Right };

  static bool IsOpen(Cell cell);  // what lies outside is closed

  Cell Bee() const { return bee_; }
  bool HasHoney() const { return has_honey_; }
  bool CanStep(Cell by) const;
  // False when she can't go there.
  bool Step(Cell by);
  void Turn(Side side);

  void Reset() { *this = {}; }
  bool IsSolved() const { return has_honey_ && bee_ == hive; }

  Value Save() const;
  // What can't be a maze to play on gives a new one.
  void Load(const Value& saved);
  friend bool operator==(const BeeMaze&, const BeeMaze&) = default;

 private:
  void Arrive(Cell cell);

  Cell bee_ = {1, 1};
  bool has_honey_ = false;
};

}  // namespace wendlecott
