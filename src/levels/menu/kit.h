// What the rooms of the menu share: the drawn scene behind them, their buttons, and the way back.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "interface/kit.h"
#include "levels/common/air.h"

namespace wendlecott {

// The file of a scene or a picture that is drawn for the menu.
std::string DrawnForMenu(std::string_view name);

// The scene of a room, which is drawn under the room's name, behind everything else of it.
void AddBackdrop(Story& story, Object room, const std::vector<Flame>& flames = {});

struct Backdrop {
  Object root;
  Object moving;  // lights, mist and bats; whoever makes it inactive holds them still
};
// The detective before the mansion. With less light it stays behind a room that is full of things.
Backdrop AddEvening(Object room, double light = 1);

// A button as all menu rooms have them: it clicks, then acts, and whispers under the pointer.
Object AddMenuButton(Story& story, Object parent, ButtonLooks looks);
// The way back, in the lower left corner of each room. The back key does the same.
Object AddBackButton(Story& story, Object room, std::string name, Callback leave);
// One of several buttons that choose what is shown: the chosen one stays lit and can't be pressed again.
void SetChosen(Object button, bool chosen);
// An arrow to the left (-1) or to the right (1).
Object AddArrow(Story& story, Object parent, std::string name, Vec at, int way, Callback act);
// Where an arrow leads: from 1 to the last and round again.
int StepAround(int number, int way, int last);
// The name of the room, at its top.
Object AddRoomTitle(Object room, std::string text);

void PlayClick(Story& story);
// Phones and tablets of this kind do without the heavy effects.
void SpareAndroids(Platform& platform);
// Out of a room that chapters show as well: back to where the player was in the story, or to this room of the
// menu.
void LeaveVisit(Story& story, std::string_view menu_room);
// Such a room has closed: its sounds end, and what the chapter had comes back.
void EndVisit(Story& story, std::string_view ambience);

}  // namespace wendlecott
