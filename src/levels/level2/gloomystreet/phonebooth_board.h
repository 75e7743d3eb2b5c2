// The board behind the phone booth's plate: the player drags bars between signs that differ.
#pragma once

#include <array>

#include "levels/common/puzzle.h"
#include "levels/level2/gloomystreet/bar_grid.h"

namespace wendlecott {

class PhoneBoothBoard : public Puzzle {
 public:
  explicit PhoneBoothBoard(Story& story) : story_(story) {}

  void Build(Object parent) override;
  void Load(const Value& saved) override;
  Value Save() const override { return grid_.Save(); }
  void Reset() override;
  void Skip() override;
  void GiveWay(Callback end) override;

 private:
  Object BuildBar(int bar);
  Object Bar(int bar) const { return bars_[static_cast<std::size_t>(bar - 1)]; }

  Vec PlaceOf(int bar) const;
  void Draw() const;
  void SlideHome(int bar, double seconds) const;  // to where the grid has it
  void PickUp(int bar);
  void Drop(int bar);
  std::optional<BarGrid::Cell> CellUnder(int bar) const;

  Story& story_;
  BarGrid grid_;
  Object board_;
  std::array<std::array<Object, BarGrid::size>, BarGrid::size> cells_;
  std::array<Object, BarGrid::bars> bars_;
};

}  // namespace wendlecott
