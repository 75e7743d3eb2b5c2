// The lock of the gallery's door: a line runs over five drums, and each shows one piece of it. When the line
// is whole, the lock brings other pieces; whoever joins these too has opened it.
#pragma once

#include <array>

#include "platform/value.h"

namespace wendlecott {

class DrumLock {
 public:
  static constexpr int drums = 5;
  static constexpr int pieces = 10;
  static constexpr int stages = 2;

  // Drums, pieces and stages are counted from 1.
  int Stage() const { return stage_; }
  int PieceOn(int drum) const { return shown_[drum - 1]; }
  void Turn(int drum);
  bool IsRight(int drum) const;
  bool IsLineWhole() const;
  void JoinLine();

  void BeginStage(int stage);
  void Reset() { BeginStage(stage_); }

  Value Save() const;
  // What can't be such a lock gives a new one.
  static DrumLock Load(const Value& saved);
  friend bool operator==(const DrumLock&, const DrumLock&) = default;

 private:
  using Pieces = std::array<int, drums>;
  struct Rules {
    int first;  // the pieces that the drums carry
    int last;
    Pieces start;
    Pieces line;
  };
  static constexpr Rules rules[stages] = {{1, 7, {5, 3, 6, 7, 4}, {3, 2, 1, 4, 5}},
                                          {3, 10, {7, 10, 9, 6, 8}, {6, 7, 8, 9, 10}}};
  const Rules& Now() const { return rules[stage_ - 1]; }

  int stage_ = 1;
  Pieces shown_ = rules[0].start;
};

}  // namespace wendlecott
