// Things to look at, notes to read, doors, and things that only give a remark.
#pragma once

#include "levels/common/happenings.h"

namespace wendlecott {

void BindClicks(Site& site, Happenings& happenings);

}  // namespace wendlecott
