// How things answer a hand: every act is seen before its result.
#pragma once

#include "levels/common/story.h"

namespace wendlecott {

// The item is seen at work on its place.
void ShowItemAtWork(Story& story, Object item, Object place, Callback end);
// The thing is lifted and goes.
void LiftAway(Story& story, Object thing, Callback end);
// It only moves a little.
void Shake(Story& story, Object thing, Callback end = {});

}  // namespace wendlecott
