// The fountain's puzzle as the player sees it: a chip is taken up, the places that it can go to light up, and
// two buttons turn the wheel.
#pragma once

#include <memory>

#include "levels/common/puzzle.h"

namespace wendlecott {

std::unique_ptr<Puzzle> MakeFountain(Story& story);

}  // namespace wendlecott
