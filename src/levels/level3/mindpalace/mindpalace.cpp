// The detective thinks about the dancer, the machine and the lord in it.
#include "levels/common/mind_palace.h"
#include "levels/level3/level3.h"

namespace wendlecott {

std::unique_ptr<Room> MakeMindPalace3(Story& story) {
  return MakeMindPalace(story, {.name = "mindpalace_3",
                                .host = "rm_ostrakanstudy",
                                .barred = {"ostrakanstudy", "shadowcastle", "basement", "gloomyhall"},
                                .backdrop = "pictures/places/level3/mindpalace.svg",
                                .clues = {{{"pictures/things/flames.svg", {250, 445}, {-100, 100}},
                                           {"pictures/level1/mechanismpart1.svg", {775, 440}, {100, 100}},
                                           {"pictures/things/lord_wendlecott.svg", {300, 165}, {-100, -100}},
                                           {"pictures/things/moon_sickle.svg", {724, 165}, {-100, -100}}}},
                                .conclusion = "pictures/things/scales_of_justice.svg"});
}

}  // namespace wendlecott
