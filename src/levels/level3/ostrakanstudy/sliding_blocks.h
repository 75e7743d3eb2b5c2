// The board over the stash. The player drags its blocks, cell by cell, as far as there is room.
#pragma once

#include <array>

#include "levels/common/puzzle.h"
#include "levels/level3/ostrakanstudy/stone_blocks.h"

namespace wendlecott {

class SlidingBlocks : public Puzzle {
 public:
  explicit SlidingBlocks(Story& story) : story_(story) {}

  void Build(Object parent) override;
  void Load(const Value& saved) override;
  Value Save() const override { return blocks_.Save(); }
  void Reset() override;
  void Skip() override;
  void GiveWay(Callback end) override;

 private:
  void AddBlock(int block);
  Object Block(int block) const { return objects_[static_cast<std::size_t>(block - 1)]; }
  void PlaceAll();
  void ShowLights();

  void Take(int block);
  void Follow();
  bool StepTo(StoneBlocks::Cell cell);
  void LetGo();

  Story& story_;
  StoneBlocks blocks_;
  Object board_;
  Object group_;  // all blocks
  std::array<Object, StoneBlocks::count> objects_;

  int held_ = 0;   // 0 for none
  Vec grip_;       // where it was taken, from its middle
  Object handle_;  // what the pointer drags; the block follows in steps
};

}  // namespace wendlecott
