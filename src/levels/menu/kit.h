// What the rooms of the menu share: the city at night behind them, their buttons, and the way back.
#pragma once

#include <string>

#include "levels/common/story.h"

namespace wendlecott {

struct NightCity {
  Object root;
  Object moving;  // the mist, the bats and the lamp; whoever makes it inactive holds them still
};
// Behind everything else of a room. With less light it stays behind a room that is full of things.
NightCity AddNightCity(Object room, double light = 1);

// A button as all menu rooms have them: it clicks, then acts, and whispers under the pointer.
Object AddMenuButton(Story& story, Object parent, ButtonLooks looks);
// The way back, in the lower left corner of each room.
Object AddBackButton(Story& story, Object room, std::string name, Callback leave);
// The name of the room, at its top.
Object AddRoomTitle(Object room, std::string text);

void PlayClick(Story& story);

}  // namespace wendlecott
