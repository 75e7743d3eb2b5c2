// The dial on the door of the study: four wheels with signs, behind the windows of a box.
#pragma once

#include <array>

#include "levels/common/turn_puzzle.h"

namespace wendlecott {

TurnBoard StudyDoorWheels();

class StudyDoorBoard : public TurnPuzzle {
 public:
  explicit StudyDoorBoard(Story& story) : TurnPuzzle(story, StudyDoorWheels()) {}

  void Build(Object parent) override;
  void Open() override { dial_.SetInput(true); }

 private:
  void AddWheel(int wheel);
  void Draw() override;
  double ShowTurn(int wheel) override;
  void GiveWay(Callback end) override;

  Object Strip(int wheel) const { return strips_[static_cast<std::size_t>(wheel - 1)]; }

  Object dial_;
  std::array<Object, 4> strips_;
};

}  // namespace wendlecott
