// The grounds before the mansion: the beast's attack, a locked front door, and five places to look into that
// wait for things from all over the chapter.
#include "levels/level1/level1.h"
#include "levels/level1/mansion/fountain.h"

namespace wendlecott {

namespace {

constexpr double board_time = 0.5;  // in which the fountain's puzzle comes up

void ShowBoard(Story& story) {
  story.scene["obj_fountain_mmg"].Animate(Property::Scale, {{0, evenly, 0, 0}, {board_time, softly, 1, 1}});
}

const PlaceTable mansion =
    {
        .closeups =
            {
                {.name = "dog",
                 .at = {190, 458, 142, 180, Nearer{1}},
                 .seen = {{"star_open", {"use_lordemblem"}}, {"plate_open", {"use_monogram"}}},
                 .frame = FrameMode::UnderFrame,
                 .backdrop = "pictures/places/level1/wendlecottsmansion_dog.svg",
                 .pickups = {{.event = "get_mechanismpart1", .at = {240, -55, 80}, .seen_at = {33, 17, 20}},
                             {.event = "get_paintingelement4",
                              .after = {"use_lordemblem"},
                              .at = {-150, 118, 84},
                              .seen_at = {-23, 57, 20}},
                             {.event = "get_signet",
                              .after = {"use_monogram"},
                              .at = {92, 112, 80},
                              .seen_at = {8, 55, 20}},
                             {.event = "get_boxtrianglularkey",
                              .after = {"use_monogram"},
                              .at = {200, 112, 84},
                              .seen_at = {29, 55, 20}}},
                 .uses = {{.event = "use_lordemblem",
                           .at = {-150, 114, 190, Nearer{1}},
                           .tap_sound = "metal_med"},
                          {.event = "use_monogram",
                           .at = {150, 115, 246, 162, Nearer{1}},
                           .tap_sound = "stone_plate"}}},

                {.name = "packages",
                 .at = {300, 390, 160, 133},
                 .seen = {{.name = "paper", .until = {"use_boxtrianglularkey"}},
                          {"box_open", {"use_boxtrianglularkey"}},
                          {.name = "lid", .until = {"use_screwdriver"}},
                          {"crate_open", {"use_screwdriver"}}},
                 .coin = {.number = 5, .after = {"use_boxtrianglularkey"}, .at = {352, 176, 54}},
                 .frame = FrameMode::UnderFrame,
                 .backdrop = "pictures/places/level1/wendlecottsmansion_packages.svg",
                 .pickups = {{.event = "get_vacuumcleaner",
                              .at = {-20, 155, 116, Nearer{2}},
                              .seen_at = {-10, 48, 34, Nearer{1}}},
                             {.event = "get_lantern", .at = {140, -118, 104}, .seen_at = {30, -40, 38}},
                             {.event = "get_vase",
                              .after = {"use_screwdriver"},
                              .at = {160, 80, 110},
                              .seen_at = {27, 30, 34}},
                             {.event = "get_button",
                              .after = {"use_boxtrianglularkey"},
                              .at = {-236, 40, 66, Nearer{1}},
                              .seen_at = {-54, 12, 20},
                              .with_it = {"get_spring"}},
                             {.event = "get_spring",
                              .after = {"use_boxtrianglularkey"},
                              .at = {-170, 34, 76, Nearer{1}},
                              .seen_at = {-32, 10, 22},
                              .with_it = {"get_button"}}},
                 .uses = {{.event = "use_boxtrianglularkey",
                           .at = {-178, 65, 256, 203},
                           .tap_sound = "metal_smal"},
                          {.event = "use_screwdriver",
                           .at = {161, 62, 276, 198, Nearer{1}},
                           .tap_sound = "wood_box",
                           .wrong = {{.place = "obj_mansiondoor_use_picklock",
                                      .remark = "bbt_mansiondoor_screwdriver_wrong"}},
                           .with_it = {"get_vacuumcleaner", "get_lantern"}}},
                 // It lies on the box, and falls down behind it when the box opens.
                 .notes = {{.name = "note",
                            .until = {"use_boxtrianglularkey"},
                            .at = {-230, -46, 72, Nearer{1}},
                            .text = "str_mansion_packages_note",
                            .remark = "bbt_packages_note"}}},

                {.name = "fountain",
                 .at = {760, 478, 230, 190},
                 .seen = {{.name = "lily", .until = {"use_switchhandle"}},
                          {"riddle", {"use_switchhandle"}, {"win_fountain"}},
                          {"water", {"win_fountain"}}},
                 .frame = FrameMode::UnderFrame,
                 .backdrop = "pictures/places/level1/wendlecottsmansion_fountain.svg",
                 .pickups = {{.event = "get_mechanismpart2", .at = {-180, 140, 84}, .seen_at = {-44, 44, 26}},
                             {.event = "get_fleurdelis",
                              .after = {"win_fountain"},
                              .at = {0, -10, 104, Nearer{1}},
                              .seen_at = {0, -62, 36}}},
                 .uses = {{.event = "use_switchhandle",
                           .at = {0, -72, 214, 230},
                           .tap_sound = "metal_plate_scrape",
                           .with_it = {"get_mechanismpart2"},  // the board covers it
                           .then = {ShowBoard}}},
                 .scenery = {{.name = "spr_fountain_basin",
                              .after = {"win_fountain"},
                              .at = {0, 0, 800, 500, Nearer{-6}}}},
                 .puzzles = {{.name = "fountain",
                              .after = {"use_switchhandle"},
                              .make = MakeFountain,
                              .comes = true}}},

                {.name = "shed",
                 .at = {920, 345, 210, Nearer{1}},
                 .seen = {{"light", {"use_brightlantern"}}},
                 .coin = {.number = 3, .after = {"use_brightlantern"}, .at = {270, 10, 52}, .seen_at = {4, 63}},
                 .frame = FrameMode::UnderFrame,
                 .backdrop = "pictures/places/level1/wendlecottsmansion_shed_dark.svg",
                 .pickups =
                     {{.event = "get_mitten", .at = {-210, 150, 88, Nearer{2}}, .seen_at = {-25, 65, 26}},
                      {.event = "get_wick", .at = {190, 155, 84, Nearer{2}}, .seen_at = {4, 67, 24}},
                      {.event = "get_meatchopper",
                       .after = {"use_brightlantern"},
                       .at = {-152, -70, 112},
                       .seen_at = {-29, 49, 22}}},
                 .uses = {{.event = "use_brightlantern",
                           .at = {0, -150, 128, Nearer{2}},
                           .tap_sound = "metal_glow",
                           .with_it = {"get_mitten", "get_wick"}}},
                 .scenery = {{.name = "spr_shed_lit",
                              .picture = "pictures/places/level1/wendlecottsmansion_shed.svg",
                              .after = {"use_brightlantern"},
                              .at = {0, 0, 800, 500, Nearer{-6}}}}},

                {.name = "mansiondoor",
                 .at = {512, 320, 86, 164},
                 .backdrop = "pictures/places/level1/wendlecottsmansion_mansiondoor.svg",
                 .pickups = {{.event = "get_screwdriver", .at = {-250, 160, 84}, .seen_at = {-54, 70, 26}}},
                 .uses = {{.event = "use_picklock",
                           .at = {100, 40, 92, 143},
                           .tap_sound = "door",
                           .wrong = {{.place = "obj_packages_use_boxtrianglularkey",
                                      .remark = "bbt_packages_picklock_wrong"}},
                           .with_it = {"get_screwdriver"},
                           .then = {GoalDone("enter_house")}}},
                 .scenery = {{.name = "spr_mansiondoor_open",
                              .picture = "pictures/things/front_door_open.svg",
                              .after = {"use_picklock"},
                              .at = {0, 0, 800, 500, Nearer{-1}}}}},
            },

        .scenes = {{.event = "see_mysteriousmonsterattack",
                    .shows = {Film("wendlecottsmansion_mysteriousmonsterattack",
                                   {ShotOf("mansion_attack_1"), ShotOf("mansion_attack_2"),
                                    ShotOf("mansion_attack_3")})},
                    .then = {Say("bbt_phrase_after_mysteriousmonsterattack"), Music("aud_danger_2_mus"),
                             DiaryPage(2), Lesson("tutorial_page_18"), Goal("enter_house")}}},

        .ways = {{.to = "rm_hall", .after = {"use_picklock"}, .behind = "mansiondoor"},
                 {.to = "rm_park", .at = {79, 366, 128, 150}}},

        .asleep_until = "see_mysteriousmonsterattack",
        .morph = "get_collect_morph_item_1_2",
        .morph_at = {400, 545, 50, Nearer{1}},
        .backdrop = "pictures/places/level1/wendlecottsmansion.svg",
        .flames = {{.at = {437, 268}, .size = 130}, {.at = {580, 268}, .size = 130}},
        .mist = true,
        .ambience = {{"level1/aud_wendlecottsmansion_env"}, {"level1/aud_fountain_env", {"win_fountain"}}},
};

}  // namespace

std::unique_ptr<Room> MakeMansion(Story& story) {
  return std::make_unique<StoryRoom>(story, "rm_wendlecottsmansion", mansion);
}

}  // namespace wendlecott
