// The items that the player puts to use.
#pragma once

#include "levels/common/happenings.h"

namespace wendlecott {

void BindUses(Site& site);
// True when something here takes the dropped item, or answers it.
bool TryUses(Site& site, Happenings& happenings, const std::string& item, Object dragged);

}  // namespace wendlecott
