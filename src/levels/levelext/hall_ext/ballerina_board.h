// The dancer on the music box: her arm and her leg each have two poses, and her programme shows the right
// ones.
#pragma once

#include <array>

#include "levels/common/turn_puzzle.h"

namespace wendlecott {

TurnBoard DancersLimbs();

class BallerinaBoard : public TurnPuzzle {
 public:
  explicit BallerinaBoard(Story& story) : TurnPuzzle(story, DancersLimbs()) {}

  void Build(Object parent) override;

 private:
  void Draw() override;
  double ShowTurn(int limb) override;
  void GiveWay(Callback end) override;

  Object Limb(int limb) const { return limbs_[static_cast<std::size_t>(limb - 1)]; }

  Object board_;
  std::array<Object, 2> limbs_;
  Subscription mended_;
};

}  // namespace wendlecott
