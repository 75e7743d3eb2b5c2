// The scales as the player sees and handles them, above a drawer that opens when they are level.
#pragma once

#include <array>

#include "levels/common/puzzle.h"
#include "levels/level1/preparationroom/scales.h"

namespace wendlecott {

class ScalesBoard : public Puzzle {
 public:
  explicit ScalesBoard(Story& story) : story_(story) {}

  void Build(Object parent) override;
  void Load(const Value& saved) override;
  void Open() override;
  Value Save() const override { return scales_.Save(); }
  void Reset() override;
  void Skip() override;
  void GiveWay(Callback end) override;

 private:
  void BuildBalance(int balance);
  void BuildWeight(int weight);
  void BuildDrawer();
  Object Slot(int place) const { return slots_[static_cast<std::size_t>(place - 1)]; }
  Object Weight(int weight) const { return weights_[static_cast<std::size_t>(weight - 1)]; }

  // Whether the weights can be moved: both that were missing are there, and the drawer is still closed.
  bool IsLive() const;
  bool BringWeights();  // true when there was one to bring
  void ShowWeights();
  // The beams turn to where the weights pull them; at rest the scales may be level.
  void Swing(double seconds);
  void Bounce(int place) const;
  // The beams move a little, and hang as before. The doors can rattle with them.
  void Sway(double doors = 0) const;
  void Lift(int weight);
  void Drop(int weight);

  Story& story_;
  Scales scales_;
  Object root_;
  std::array<Object, 2> beams_;
  std::array<std::array<Object, 2>, 2> pans_;
  std::array<Object, Scales::count> slots_;
  std::array<Object, Scales::count> weights_;
  std::array<Object, 2> doors_;
  Subscription brought_;
};

}  // namespace wendlecott
