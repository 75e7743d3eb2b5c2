// What brings a place to life: flames that flicker, mist and steam.
#pragma once

#include "levels/common/story.h"

namespace wendlecott {

// A flame in a scene, for its light to flicker.
struct Flame {
  Vec at;
  double size;  // of the light around it
};
void AddFlicker(Object parent, const Flame& flame);
// Banks of it drift over the ground.
void AddMist(Object parent);
// It rises from hot water, so wide, and goes along with what it is added to.
Object AddSteam(Object parent, Vec water, double width);

// What moves in a room, or behind it, stands still where heavy effects are off.
void SpareWeakDevices(Story& story, Object room, Object moving);

}  // namespace wendlecott
