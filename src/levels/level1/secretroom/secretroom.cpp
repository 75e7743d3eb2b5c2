// The secret room: who hides in it, what they know, and what then comes through the wall. All of it happens
// by itself, but for the search.
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

// The events form one chain: see_meetthefrightened, see_wendlecotts, the mind place that is
// entered by itself, see_monstersattack, the clue search, see_lair, and the way to the ruin. Two
// links are made by name alone. win_mindplace_1 is not brought about by a row here, and
// win_cluesearchmode_2 has to agree with the search's number "2"; with a wrong name the chain
// would stop there. The scenery turns on see_monstersattack: the standing picture goes at the same
// event that brings the sitting one, the cabinets and back2, so these conditions must change
// together.
const PlaceTable secret_room =
    {
        .scenes =
            {
                {.event = "see_meetthefrightened",
                 .shows = {Film("secretroom_meetthefrightened", "danger_2",
                                {ShotOf("secretroom_meeting_1"), ShotOf("secretroom_meeting_2")})},
                 .then = {Music("cellar", 89), Say("bbt_phrase_after_meetthefrightened")}},
                // The detective thinks it over, in a place of his own.
                {.event = "see_wendlecotts",
                 .after = {"see_meetthefrightened"},
                 .shows = {Talk({.object = "wendlecotts",
                                 .speakers = {{"talk", "lady_wendlecott_afraid", "str_ladywendlecott"},
                                              {"sad", "lady_wendlecott_sad", "str_ladywendlecott"},
                                              {"firm", "lady_wendlecott_firm", "str_ladywendlecott"}},
                                 .phrases = {{}, {.character = "sad"}, {.character = "firm"}},
                                 .in_room = "spr_secretroom_wendlecott"}),
                           Silence(),
                           Film(
                               "mindplace1", "story", {ShotOf("secretroom_mind_1"), ShotOf("secretroom_mind_2")})},
                 .then = {DiaryPage(4)}},
                {.event = "see_monstersattack",
                 .after = {"win_mindplace_1"},
                 .shows =
                     {
                         Film("secretroom_monstersattack", "danger",
                              {ShotOf("secretroom_attack_1"), ShotOf("secretroom_attack_2"),
                               ShotOf("secretroom_attack_3")})},
                 .then = {Say("bbt_phrase_after_monstersattack")}},
                {.event = "see_lair",
                 .after = {"win_cluesearchmode_2"},
                 .shows = {Silence(), Film(
                                          "secretroom_lair", "story_2",
                                          {ShotOf("secretroom_lair_1"), ShotOf("secretroom_lair_2")})},
                 .then = {GoTo("rm_conflagration"), Say("bbt_phrase_after_lair"), Goal("enter_lair")}},
            },

        .clue_search =
            ClueSearchRow{.number = "2",
                          .after = {"see_monstersattack"},
                          .clues = {{.name = "task1", .at = {246, 236, 64, Tilted{0.5}}, .task = "task"},
                                    {.name = "task2", .at = {420, 512, 64, Tilted{-0.6}}, .task = "task"},
                                    {.name = "task3", .at = {690, 506, 64, Tilted{0.3}}, .task = "task"},
                                    {.name = "task4", .at = {931, 508, 54, Tilted{-0.4}}, .task = "task"}},
                          .shows = {Wait(5.2)},
                          .keeps_light = true},

        .ways = {{.to = "rm_hall", .at = {122, 316, 190, 332}},
                 {.to = "mg_mindplace_1", .after = {"see_wendlecotts"}, .by_itself = true},
                 // No way leads back from the ruin.
                 {.to = "rm_conflagration", .after = {"see_lair"}, .by_itself = true}},

        .scenery = {{.name = "wendlecott", .until = {"see_monstersattack"}, .at = {620, 404, 330, Nearer{1}}},
                    {.name = "wendlecott_sit",
                     .after = {"see_monstersattack"},
                     .at = {620, 404, 330, Nearer{2}}},
                    {.name = "cabinets",
                     .after = {"see_monstersattack"},
                     .at = {512, 384, Screen::wide_width, 768, Nearer{-1}}},
                    {.name = "back2", .after = {"see_monstersattack"}, .at = {386, 330, 310}}},

        .backdrop = "pictures/places/level1/secretroom.svg",
        .flames = {{.at = {860, 326}, .size = 320}},
        .ambience = {{"cave"}},
};

}  // namespace

// The table has no name outside this file, so other files get the room through this function. The
// way to rm_hall has no condition, so the player can leave in the middle of the chain, and each
// step therefore hangs on an event already done rather than on the visit.
std::unique_ptr<Room> MakeSecretRoom(Story& story) {
  // A plain StoryRoom is enough, because the table describes all that happens here; the ruin has a
  // class of its own for its moving boat and its lamp. The table is a constant of the file and
  // lasts as long as the program, so it outlives the room made from it.
  return std::make_unique<StoryRoom>(story, "rm_secretroom", secret_room);
}

}  // namespace wendlecott
