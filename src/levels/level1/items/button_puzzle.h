// The puzzle on the wallet's clasp: six buttons on seven cells.
#pragma once

#include "levels/common/slide_puzzle.h"

namespace wendlecott {

SlideBoard WalletButtons();

class ButtonPuzzle : public SlidePuzzle {
 public:
  explicit ButtonPuzzle(Story& story);
};

}  // namespace wendlecott
