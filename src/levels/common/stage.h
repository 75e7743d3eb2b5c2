// Everything that a table names, each thing under the name by which the rows know it.
#pragma once

#include "levels/common/site.h"

namespace wendlecott {

void SetStage(const Site& site);

}  // namespace wendlecott
