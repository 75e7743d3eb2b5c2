// The items that the player puts to use.
#pragma once

#include "levels/common/happenings.h"

namespace wendlecott {

void BindUses(Site& site);
// True when something here takes the dropped item, or answers it.
bool TryUses(Site& site, Happenings& happenings, const std::string& item, Object dragged);
// The remark on the first empty place in a close-up that has to be filled before all of these have happened.
// None when they wait for something else.
std::string WhatIsMissing(const Story& story, const Corner& corner, const Names& needs);

}  // namespace wendlecott
