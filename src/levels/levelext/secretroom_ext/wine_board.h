// The wine collection: five bottles, each of which belongs above the plate of its own colour.
#pragma once

#include <array>

#include "levels/common/swap_puzzle.h"

namespace wendlecott {

SwapBoard MixedBottles();

class WineBoard : public SwapPuzzle {
 public:
  explicit WineBoard(Story& story) : SwapPuzzle(story, MixedBottles()) {}

  void Build(Object parent) override;

 private:
  void Draw() override;
  void ShowChoice(int bottle) override;
  double ShowSwap(int chosen, int other) override;
  double ShowSolution() override;
  void GiveWay(Callback end) override;

  void Move(int bottle, double begin, double unseen) const;
  Object Bottle(int bottle) const { return bottles_[static_cast<std::size_t>(bottle - 1)]; }

  Object board_;
  Object shelf_;
  std::array<Object, 5> bottles_;
  Subscription labelled_;
};

}  // namespace wendlecott
