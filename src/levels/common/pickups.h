// What comes to the player: things that he takes, the collectors' things, and what an event brings.
#pragma once

#include "levels/common/site.h"

namespace wendlecott {

void BindPickups(Site& site);
// Takes things and coins as a click on them would.
void Take(Site& site, const Names& events);

}  // namespace wendlecott
