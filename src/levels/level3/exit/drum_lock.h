// The lock of the gallery's door: a line runs over five drums, and each shows one piece of it. When the line
// is whole, the lock brings other pieces; whoever joins these too has opened it.
#pragma once

#include "levels/common/turn_board.h"

namespace wendlecott {

class DrumLock {
 public:
  static constexpr int drums = 5;
  static constexpr int pieces = 10;
  static constexpr int stages = 2;

  // Drums, pieces and stages are counted from 1.
  int Stage() const { return stage_; }
  int PieceOn(int drum) const { return line_.PositionOf(drum); }
  void Turn(int drum) { line_.Turn(drum); }
  bool IsRight(int drum) const { return line_.IsRight(drum); }
  bool IsLineWhole() const { return line_.IsSolved(); }
  void JoinLine() { line_.Solve(); }

  void BeginStage(int stage);
  void Reset() { line_.Reset(); }

  Value Save() const { return Value::Record{{"stage", stage_}, {"state", line_.Save()}}; }
  // What can't be such a lock gives a new one.
  void Load(const Value& saved);
  friend bool operator==(const DrumLock& one, const DrumLock& other) { return one.Save() == other.Save(); }

 private:
  static TurnBoard LineOf(int stage);

  int stage_ = 1;
  TurnBoard line_ = LineOf(1);
};

}  // namespace wendlecott
