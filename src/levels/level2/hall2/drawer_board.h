// The folders in the drawer of the hall: seven, one behind the other, in the wrong order.
#pragma once

#include <array>

#include "levels/common/swap_puzzle.h"

namespace wendlecott {

SwapBoard MixedFolders();

class DrawerBoard : public SwapPuzzle {
 public:
  explicit DrawerBoard(Story& story);

  void Build(Object parent) override;

 private:
  static constexpr int count = 7;
  Object Folder(int folder) const { return folders_[static_cast<std::size_t>(folder - 1)]; }
  // Two of them are brought by the player.
  bool IsThere(int folder) const;

  void Draw() override;
  void ShowChoice(int folder) override;
  double ShowSwap(int chosen, int other) override;
  double ShowSolution() override;
  void GiveWay(Callback end) override;
  // It rises out of the drawer and falls into its new place.
  void Move(int folder, double begin) const;
  void BringFolders();

  std::array<Object, count> folders_;
  Subscription brought_;
};

}  // namespace wendlecott
