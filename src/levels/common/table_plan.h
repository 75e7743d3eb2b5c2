// What happens in a place, what that needs and what it gives, for the chapter's plan.
#pragma once

#include "levels/common/site.h"

namespace wendlecott {

void TellPlan(const Site& site);

}  // namespace wendlecott
