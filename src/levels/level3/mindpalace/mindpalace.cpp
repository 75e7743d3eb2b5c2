// The detective thinks about the dancer, the machine and the lord in it.
#include "levels/common/mind_palace.h"
#include "levels/level3/level3.h"

namespace wendlecott {

// The study leads here by itself once see_newinfo is done, and its scene see_newplan waits for
// win_mindpalace_3. The name and the host given here therefore have to agree with the names in the
// study's table, or the story would stop between the two scenes.
std::unique_ptr<Room> MakeMindPalace3(Story& story) {
  return MakeMindPalace(story, {.name = "mindpalace_3",
                                .host = "rm_ostrakanstudy",
                                .barred = {"ostrakanstudy", "shadowcastle", "basement", "gloomyhall"},
                                .backdrop = "pictures/places/level3/mindpalace.svg",
                                .clues = {{{"flames", {250, 445}, {-100, 100}},
                                           {"cogwheel", {775, 440}, {100, 100}},
                                           {"lord_wendlecott", {300, 165}, {-100, -100}},
                                           {"moon_sickle", {724, 165}, {-100, -100}}}},
                                .conclusion = "scales_of_justice"});
}

}  // namespace wendlecott
