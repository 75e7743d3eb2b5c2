// The picture on the pantry's hatch: 19 tiles, row by row. The last row leaves out the one with the knob.
#pragma once

#include "levels/common/swap_board.h"

namespace wendlecott {

inline SwapBoard ShuffledTiles() {
  return SwapBoard({1, 4, 3, 19, 14, 8, 17, 7, 10, 11, 15, 5, 12, 6, 13, 16, 2, 18, 9});
}

}  // namespace wendlecott
