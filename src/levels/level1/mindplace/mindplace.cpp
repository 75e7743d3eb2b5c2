// The detective thinks about the beasts and the missing lord.
#include "levels/common/mind_palace.h"
#include "levels/level1/level1.h"

namespace wendlecott {

std::unique_ptr<Room> MakeMindPlace(Story& story) {
  // In each clue the second pair points away from the middle of the field: the pawprint at {250,
  // 170} has {-100, -100}, up and to the left, and the newspaper at {780, 440} has {100, 100},
  // down and to the right. A clue that is moved across the middle needs its signs turned.
  return MakeMindPalace(story, {.name = "mindplace_1",
                                .host = "rm_secretroom",
                                .barred = {"park", "wendlecottsmansion", "hall", "secretroom"},
                                .backdrop = "pictures/places/level1/mindplace.svg",
                                .clues = {{{"clue_pawprint", {250, 170}, {-100, -100}},
                                           {"folded_newspaper", {780, 440}, {100, 100}},
                                           {"lord_wendlecott", {780, 165}, {100, -100}},
                                           {"clue_footprint", {250, 445}, {-100, 100}}}},
                                .conclusion = "lair_door"});
}

}  // namespace wendlecott
