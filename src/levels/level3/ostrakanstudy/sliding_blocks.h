// The board over the stash. The player drags its blocks, cell by cell, as far as there is room.
#pragma once

#include <array>
#include <optional>

#include "levels/common/board_puzzle.h"
#include "levels/level3/ostrakanstudy/stone_blocks.h"

namespace wendlecott {

class SlidingBlocks : public BoardPuzzle<StoneBlocks> {
 public:
  explicit SlidingBlocks(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override;
  void Skip() override;
  void GiveWay(Callback end) override;

 private:
  void AddBlock(int block);
  Object Block(int block) const { return objects_[static_cast<std::size_t>(block - 1)]; }
  void Draw() override;
  void ShowLights();

  void Take(int block);
  void Follow();
  // One cell towards the hand, sideways first. Gives where the block is then; none when it stays.
  std::optional<Vec> Step();
  void LetGo();

  StoneBlocks& blocks_ = Board();
  Object board_;
  Object group_;  // all blocks
  std::array<Object, StoneBlocks::count> objects_;

  int held_ = 0;   // 0 for none
  Vec grip_;       // where it was taken, from its middle
  Object handle_;  // what the pointer drags; the block follows in steps
};

}  // namespace wendlecott
