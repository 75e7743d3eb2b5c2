// The ways to other rooms, searches and puzzles.
#pragma once

#include "levels/common/site.h"

namespace wendlecott {

void BindWays(Site& site);

}  // namespace wendlecott
