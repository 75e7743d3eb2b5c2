// Who was behind it all: she shows whose face she wore.
#pragma once

#include "levels/common/story.h"

namespace wendlecott {

// What the player remembers while she talks; made once, before the room's stage.
void BuildMemory(Story& story);
void MeetMarisova(Story& story, Callback end);

}  // namespace wendlecott
