// A film of the story with its sound and its voice. A skip cuts both off; what follows comes all the same.
#pragma once

#include <string_view>
#include <vector>

#include "levels/common/story.h"

namespace wendlecott {

// The sound "hall_traces" of chapter 1 is "level1/aud_hall_traces", its voice the same with "_voc". The music
// stops; what plays afterwards is up to `end`.
void PlayCutscene(Story& story, std::string_view sound, std::vector<Shot> shots, Callback end);

}  // namespace wendlecott
