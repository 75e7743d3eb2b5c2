// The dial on the backpack, as the player turns it.
#pragma once

#include <array>

#include "levels/common/board_puzzle.h"
#include "levels/level2/items/backpack_rings.h"

namespace wendlecott {

class BackpackBoard : public BoardPuzzle<BackpackRings> {
 public:
  explicit BackpackBoard(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override;
  void Open() override;
  void Skip() override;
  void GiveWay(Callback end) override;

 private:
  Object Ring(int ring) const { return objects_[static_cast<std::size_t>(ring)]; }
  void Draw() override;
  void Grasp();
  void LetGo(int ring);

  BackpackRings& rings_ = Board();
  Object board_;
  Object rim_;  // the pieces that the player has brought
  std::array<Object, BackpackRings::count> objects_;
};

}  // namespace wendlecott
