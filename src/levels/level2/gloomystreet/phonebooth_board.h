// The board behind the phone booth's plate: the player drags bars between signs that differ.
#pragma once

#include <array>

#include "levels/common/board_puzzle.h"
#include "levels/level2/gloomystreet/bar_grid.h"

namespace wendlecott {

class PhoneBoothBoard : public BoardPuzzle<BarGrid> {
 public:
  explicit PhoneBoothBoard(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override;
  void Skip() override;
  void GiveWay(Callback end) override;

 private:
  Object BuildBar(int bar);
  Object Bar(int bar) const { return bars_[static_cast<std::size_t>(bar - 1)]; }

  Vec PlaceOf(int bar) const;
  void Draw() override;
  void SlideHome(int bar, double seconds) const;  // to where the grid has it
  void PickUp(int bar);
  void Drop(int bar);
  std::optional<BarGrid::Cell> CellUnder(int bar) const;

  BarGrid& grid_ = Board();
  Object board_;
  std::array<std::array<Object, BarGrid::size>, BarGrid::size> cells_;
  std::array<Object, BarGrid::bars> bars_;
};

}  // namespace wendlecott
