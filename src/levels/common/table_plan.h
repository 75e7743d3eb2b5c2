// What a place's table tells the plan of its chapter: what happens there, what it needs and what it gives.
#pragma once

#include <string>
#include <vector>

#include "levels/common/corner.h"
#include "levels/common/site.h"

namespace wendlecott {

void TellPlan(Plan& plan, const Site& site, const PlaceTable& table, const std::string& room,
              const std::vector<Corner>& corners);

}  // namespace wendlecott
