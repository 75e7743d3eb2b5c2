// The dial on the backpack, as the player turns it.
#pragma once

#include <array>

#include "levels/common/puzzle.h"
#include "levels/level2/items/backpack_rings.h"

namespace wendlecott {

class BackpackBoard : public Puzzle {
 public:
  explicit BackpackBoard(Story& story) : story_(story) {}

  void Build(Object parent) override;
  void Load(const Value& saved) override;
  void Open() override;
  Value Save() const override { return rings_.Save(); }
  void Reset() override;
  void Skip() override;
  void GiveWay(Callback end) override;

 private:
  Object Ring(int ring) const { return objects_[static_cast<std::size_t>(ring)]; }
  void Draw() const;
  void Grasp();
  void LetGo(int ring);

  Story& story_;
  BackpackRings rings_;
  Object board_;
  Object rim_;  // the pieces that the player has brought
  std::array<Object, BackpackRings::count> objects_;
};

}  // namespace wendlecott
