// The detective thinks about the beasts and the missing lord.
#include "levels/common/mind_palace.h"
#include "levels/level1/level1.h"

namespace wendlecott {

std::unique_ptr<Room> MakeMindPlace(Story& story) {
  return MakeMindPalace(story, {.name = "mindplace_1",
                                .host = "rm_secretroom",
                                .barred = {"park", "wendlecottsmansion", "hall", "secretroom"},
                                .backdrop = "pictures/places/level1/mindplace.svg",
                                .clues = {{{"pictures/things/clue_pawprint.svg", {250, 170}, {-100, -100}},
                                           {"pictures/things/folded_newspaper.svg", {780, 440}, {100, 100}},
                                           {"pictures/things/lord_wendlecott.svg", {780, 165}, {100, -100}},
                                           {"pictures/things/clue_footprint.svg", {250, 445}, {-100, 100}}}},
                                .conclusion = "pictures/things/lair_door.svg"});
}

}  // namespace wendlecott
