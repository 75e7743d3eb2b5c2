// Things to look at, notes to read, and things that only give a remark.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "levels/common/happenings.h"

namespace wendlecott {

void BindClicks(Site& site, Happenings& happenings);

// All of a door answers as the first of these places does that is open.
void MakeDoor(Story& story, Object door, std::string_view called, std::vector<std::string> places);
// The same for one that is drawn with its close-up. It lies behind what hangs on it.
void AddDoor(Story& story, std::string_view closeup, Rect door, std::string_view called,
             std::vector<std::string> places);

}  // namespace wendlecott
