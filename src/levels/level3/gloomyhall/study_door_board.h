// The dial on the door of the study: four wheels behind the windows of a box.
#pragma once

#include <array>

#include "levels/common/puzzle.h"
#include "levels/level3/gloomyhall/sign_wheels.h"

namespace wendlecott {

class StudyDoorBoard : public Puzzle {
 public:
  explicit StudyDoorBoard(Story& story) : story_(story) {}

  void Build(Object parent) override;
  void Load(const Value& saved) override;
  void Open() override { dial_.SetInput(true); }
  Value Save() const override { return wheels_.Save(); }
  void Reset() override;
  void Skip() override;

 private:
  void AddWheel(int wheel);
  Object Strip(int wheel) const { return strips_[static_cast<std::size_t>(wheel - 1)]; }
  void PlaceStrips() const;
  void Turn(int wheel);
  void OpenLid();

  Story& story_;
  SignWheels wheels_;
  Object dial_;
  std::array<Object, SignWheels::wheels> strips_;
};

}  // namespace wendlecott
