// The safe's door with its three arms, and what happens when they all point up.
#pragma once

#include <array>

#include "levels/common/puzzle.h"
#include "levels/level1/preparationroom/safe_lock.h"

namespace wendlecott {

class SafeBoard : public Puzzle {
 public:
  explicit SafeBoard(Story& story) : story_(story) {}

  void Build(Object parent) override;
  void Load(const Value& saved) override;
  void Open() override { arms_.SetInput(true); }
  Value Save() const override { return lock_.Save(); }
  void Reset() override;
  void Skip() override;
  void GiveWay(Callback end) override;

 private:
  void BuildArm(int arm);
  Object Hand(int arm) const { return hands_[static_cast<std::size_t>(arm)]; }
  void ShowArms() const;
  void ShowDoor(bool is_open) const;
  void Turn(int arm);

  Story& story_;
  SafeLock lock_;
  Object door_;
  Object open_door_;  // seen from its edge
  Object arms_;
  std::array<Object, SafeLock::arms> hands_;
  Subscription knob_put_on_;
};

}  // namespace wendlecott
