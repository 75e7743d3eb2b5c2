// Sets the stage of a place: its picture, and everything that its table names, each thing under the name by
// which the rows know it.
#pragma once

#include <string>
#include <vector>

#include "levels/common/corner.h"
#include "levels/common/site.h"

namespace wendlecott {

void SetStage(Story& story, const Site& site, const PlaceTable& table, const std::string& room,
              const std::vector<Corner>& corners);

}  // namespace wendlecott
