// Sets the stage for a table: every thing that a row names gets its object, its picture, its name, a place
// where nothing covers it, and its first state. What a row shows or enables later is not there at first.
#pragma once

#include <string>
#include <vector>

#include "levels/common/place_table.h"

namespace wendlecott {

// `room` is empty for the chapter's complex items.
void SetStage(Story& story, const PlaceTable& table, const std::string& room);

// Evenly spread places in an area, row by row.
std::vector<Vec> Spread(int count, Rect area);

}  // namespace wendlecott
