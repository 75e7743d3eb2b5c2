// What the pointer tells of each thing: what can be done with it, and what it is called.
#pragma once

#include "levels/common/site.h"

namespace wendlecott {

void BindPointing(Site& site);

}  // namespace wendlecott
