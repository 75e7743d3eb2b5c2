// The harbour master's safe: three wheels with numbers, behind the holes of its door.
#pragma once

#include <array>

#include "levels/common/turn_puzzle.h"

namespace wendlecott {

TurnBoard SafeWheels();

class NumberSafeBoard : public TurnPuzzle {
 public:
  explicit NumberSafeBoard(Story& story) : TurnPuzzle(story, SafeWheels()) {}

  void Build(Object parent) override;
  void Skip() override;

 private:
  void AddWheel(int wheel);
  void Draw() override;
  double ShowTurn(int wheel) override;
  void GiveWay(Callback end) override;

  Object Strip(int wheel) const { return strips_[static_cast<std::size_t>(wheel - 1)]; }

  Object door_;
  Object shut_;  // all of it, as long as nobody knows the numbers
  Object wheels_;
  std::array<Object, 3> strips_;
  Subscription code_brought_;
};

}  // namespace wendlecott
