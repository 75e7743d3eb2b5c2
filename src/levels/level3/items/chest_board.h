// The board on the inner side of the chest's lid: six chips on a ring of six cells and one in its middle.
#pragma once

#include "levels/common/slide_puzzle.h"

namespace wendlecott {

SlideBoard ChestChips();

class ChestBoard : public SlidePuzzle {
 public:
  explicit ChestBoard(Story& story);
};

}  // namespace wendlecott
