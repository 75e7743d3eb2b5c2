// The castle yard, where the moving house has stopped. The stairs to the door have come down, so the way in
// is a grate without its cable and its crank. What is missing lies behind owls, lions and an eye.
//
#include "core/names.h"
#include "levels/common/things.h"
#include "levels/level3/level3.h"

namespace wendlecott {

namespace {

constexpr const char* room = "rm_shadowcastle";

const Names owls = {"use_owlsign1", "use_owlsign2", "use_owlsign3"};
const Names lions = {"use_lionsign1", "use_lionsign2"};
const Names winch = {"use_cable", "use_hoisthandle"};

const PlaceTable yard =
    {
        .closeups =
            {
                {.name = "trunk",
                 .at = {104, 376, 190, 164},
                 .frame = FrameMode::UnderFrame,
                 .backdrop = "pictures/places/level3/shadowcastle_trunk.svg",
                 .pickups =
                     {{.event = "get_matches", .at = {-232, 114, 84, 84, 0, 1}, .seen_at = {36, 448, 42}},
                      {.event = "get_chestplus", .at = {190, 92, 150, 130, 0, 1}, .seen_at = {176, 446, 42}}},
                 .uses = {{.event = "use_ironrod", .at = {0, -40, 468, 288}, .tap_sound = "trunk"}}},

                {.name = "fence3",
                 .at = {750, 408, 172, 139},
                 .coin = {.number = 18, .at = {96, 188, 50}},
                 .frame = FrameMode::UnderFrame,
                 .backdrop = "pictures/places/level3/shadowcastle_fence3.svg",
                 .pickups =
                     {{.event = "get_ironrod", .after = {"use_rasp"}, .at = {-162, 60, 130, 130, 0, 1}},
                      {.event = "get_sharppieceofiron", .at = {-310, 171, 84}, .seen_at = {680, 472, 42}},
                      {.event = "get_cable", .at = {36, 46, 150}, .seen_at = {752, 420, 42}},
                      {.event = "get_owlsign3", .after = {"use_blackwings"}, .at = {227, -146, 84}}},
                 .uses = {{.event = "use_blackwings",
                           .at = {227, -144, 212, 157, 0, 1},
                           .tap_sound = "brick"},
                          {.event = "use_rasp",
                           .at = {-162, -16, 58, 387},
                           .tap_sound = "metal_creak",
                           .with_it = {"get_ironrod"}}}},

                // The cable is seen from the drum to the arch, the crank on its axle.
                {.name = "grate3",
                 .at = {540, 396, 216, 167, 0, 1},
                 .backdrop = "pictures/places/level3/shadowcastle_grate3.svg",
                 .pickups =
                     {{.event = "get_owlsign1", .at = {-320, 171, 84, 84, 0, 1}, .seen_at = {462, 458, 42}},
                      {.event = "get_tow", .after = {"use_sharppieceofiron"}, .at = {190, 164, 100}}},
                 .uses = {{.event = "use_sharppieceofiron",
                           .at = {246, -22, 352, 348, 0, 2},
                           .tap_sound = "tarpaulin"},
                          {.event = "use_cable",
                           .after = {"use_sharppieceofiron"},
                           .at = {231, 8, 162, 95},
                           .tap_sound = "hoisthandle"},
                          {.event = "use_hoisthandle",
                           .after = {"use_sharppieceofiron"},
                           .at = {344, 8, 70, 62},
                           .tap_sound = "hoisthandle"}},
                 .looks = {{.event = "clk_grate_1",
                            .after = winch,
                            .at = {306, -37, 130, 130, 1.57, 4},
                            .object = "obj_grate3_clk_1",
                            .sound = "level3/aud_clk_hoist"},
                           {.event = "clk_grate_2",
                            .after = {"clk_grate_1"},
                            .at = {305, 52, 130, 130, 3.14, 5},
                            .object = "obj_grate3_clk_2",
                            .sound = "level3/aud_clk_hoist2",
                            .then = {Music("aud_danger_moment_4_mus"), GoalDone("castle")}}},
                 .taps = {{.object = "obj_grate3_grate",
                           .remark = "bbt_grate3_grate_hh",
                           .sound = "grate",
                           .until = {"clk_grate_1"},
                           .at = {-150, 14, 360, 382}}},
                 .scenery = {{.name = "vid_grate3_use_wire",
                              .picture = "pictures/things/wound_cable.svg",
                              .after = {"use_cable"},
                              .at = {70, -60, 560, 320, 0, 1}},
                             {.name = "vid_grate3_use_handle",
                              .picture = "pictures/things/hoist_handle.svg",
                              .after = {"use_hoisthandle"},
                              .until = winch,
                              .at = {306, -37, 130, 130, 1.57, 3}},
                             {.name = "vid_grate3_click2",
                              .picture = "pictures/things/portcullis_half.svg",
                              .after = {"clk_grate_1"},
                              .until = {"clk_grate_2"},
                              .at = {-150, -74, 360, 206, 0, 2}}}},

                {.name = "niches",
                 .at = {922, 374, 188, 162},
                 .coin = {.number = 17, .at = {330, 188, 50}},
                 .backdrop = "pictures/places/level3/shadowcastle_niches.svg",
                 .pickups = {{.event = "get_torchplus", .at = {-356, -14, 170}, .seen_at = {838, 362, 42}},
                             {.event = "get_crosskey", .after = owls, .at = {5, 60, 130}},
                             {.event = "get_decorativestapleremover",
                              .after = {"use_allseeingeye"},
                              .at = {-208, 82, 104}},
                             {.event = "get_diamondring", .after = {"use_revolver"}, .at = {218, 86, 86}}},
                 .uses = {{.event = "use_owlsign1",
                           .at = {-37, -72, 76, 76, 0, 2},
                           .sound = "level3/aud_use_owlsign3_shadowcastle",
                           .tap_sound = "niches",
                           .group = "owls",
                           .stays_until = owls,
                           .then = {SlidesOff(owls, "anm_niches_cache3", "level3/aud_stone_movement")}},
                          {.event = "use_owlsign2",
                           .at = {47, -72, 76, 76, 0, 2},
                           .sound = "level3/aud_use_owlsign3_shadowcastle",
                           .tap_sound = "niches",
                           .group = "owls",
                           .stays_until = owls,
                           .then = {SlidesOff(owls, "anm_niches_cache3", "level3/aud_stone_movement")}},
                          {.event = "use_owlsign3",
                           .at = {5, 34, 76, 76, 0, 2},
                           .tap_sound = "niches",
                           .group = "owls",
                           .stays_until = owls,
                           .then = {SlidesOff(owls, "anm_niches_cache3", "level3/aud_stone_movement")}},
                          {.event = "use_allseeingeye",
                           .at = {-208, 14, 146, 268, 0, 1},
                           .tap_sound = "niches"},
                          {.event = "use_lionsign1",
                           .at = {218, -36, 80, 80, 0, 3},
                           .sound = "level3/aud_use_lionsign2_shadowcastle",
                           .tap_sound = "niches",
                           .group = "lions",
                           .stays_until = lions,
                           .then = {SlidesOff(lions, "anm_niches_cache2", "level3/aud_stone_movement")}},
                          {.event = "use_lionsign2",
                           .at = {218, 72, 80, 80, 0, 3},
                           .tap_sound = "niches",
                           .group = "lions",
                           .stays_until = lions,
                           .then = {SlidesOff(lions, "anm_niches_cache2", "level3/aud_stone_movement")}},
                          {.event = "use_revolver",
                           .after = lions,
                           .at = {218, 14, 146, 268, 0, 1},
                           .tap_sound = "lock1"}},
                 .scenery = {{.name = "anm_niches_cache3",
                              .picture = "pictures/things/cache_slab_owls.svg",
                              .until = owls,
                              .at = {5, -16, 196, 326, 0, 1}},
                             {.name = "anm_niches_cache2",
                              .picture = "pictures/things/cache_slab_lions.svg",
                              .until = lions,
                              .at = {218, 14, 146, 268, 0, 2}}}},

                // Nothing can be found in the dark.
                {.name = "tree",
                 .at = {300, 348, 184, 254},
                 .frame = FrameMode::UnderFrame,
                 .backdrop = "pictures/places/level3/shadowcastle_tree.svg",
                 .ambience = {{.track = "level3/aud_fire_zz_env", .after = {"use_burningtorch"}}},
                 .pickups = {{.event = "get_blackwings",
                              .at = {-318, 96, 124, 124, 0, 2},
                              .seen_at = {226, 334, 42}}},
                 .uses = {{.event = "use_burningtorch", .at = {9, -2, 284, 382, 0, 2}, .tap_sound = "bat"}},
                 .scenery = {{.name = "anm_tree_back_dark",
                              .picture = "pictures/things/tree_in_the_dark.svg",
                              .until = {"use_burningtorch"},
                              .at = {0, 0, 800, 500, 0, 1}},
                             {.name = "obj_tree_torch",
                              .picture = "pictures/things/burning_torch.svg",
                              .after = {"use_burningtorch"},
                              .at = {-316, -76, 210}}},
                 .search = SearchRow{.after = {"use_burningtorch"},
                                     .tasks = {"1", "2", "3", "4", "5", "6"},
                                     .places = {{-84, -74, 62},
                                                {188, -120, 52},
                                                {74, 28, 68},
                                                {-72, 126, 56},
                                                {-14, 32, 62},
                                                {-224, 190, 62}},
                                     .strip = 3,
                                     .list_at = {361, -40},
                                     .gives = "inv_owlsign2"}},
            },

        .scenes = {{.event = "see_marisovaplan",
                    .shows = {Talk(
                        {.object = "marisovaplan",
                         .speakers = {{"talk", "pictures/things/marisova_standing.svg", "str_marisova"}},
                         .phrases = std::vector<Phrase>(3)})}},
                   {.event = "see_sabotage",
                    .after = {"see_marisovaplan"},
                    .shows = {Film("shadowcastle_sabotage",
                                   {{.pictures = {"pictures/things/marisova_worried.svg"},
                                     .text = "sub_shadowcastle_sabotage_1",
                                     .backdrop = "pictures/places/level3/shadowcastle.svg"},
                                    {.pictures = {"🪨", "💥", "🪨"},
                                     .text = "sub_shadowcastle_sabotage_2",
                                     .backdrop = "pictures/places/level3/shadowcastle.svg"},
                                    {.pictures = {"pictures/things/masked_man.svg", "👏"},
                                     .text = "sub_shadowcastle_sabotage_3",
                                     .backdrop = "pictures/places/level3/shadowcastle.svg"}})},
                    .then = {Light(), Say("bbt_phrase_after_sabotage"), Music("aud_danger_4_mus"),
                             Goal("castle")}}},

        .arrivals = {{.after = {"win_luggageroom"}, .acts = {Music("aud_danger_3_mus")}}},

        .ways = {{.to = "ho_luggageroom", .after = {"use_ironrod"}, .at = {104, 376, 190, 164, 0, 2}},
                 {.to = "rm_basement", .after = {"clk_grate_2"}, .at = {540, 396, 216, 167, 0, 1}}},

        // What the player still has in his pockets.
        .gifts = {{.event = "beg_level3", .items = {"inv_spring3", "inv_soporific"}}},

        // What the player has done is seen from afar.
        .scenery = {{.name = "spr_shadowcastle_zz_trunk_open_trunk",
                     .picture = "pictures/things/luggage_hatch_open.svg",
                     .after = {"use_ironrod"},
                     .at = {104, 376, 190, 164, 0, 1}},
                    {.name = "spr_shadowcastle_zz_fence_stick",
                     .picture = "pictures/things/rusty_rod.svg",
                     .until = {"get_ironrod"},
                     .at = {722, 408, 17, 122, 0.14, 1}},
                    {.name = "spr_shadowcastle_zz_fence_cup_close",
                     .picture = "pictures/things/cup_lid.svg",
                     .until = {"use_blackwings"},
                     .at = {798, 352, 54, 36, 0, 1}},
                    {.name = "spr_shadowcastle_zz_grate_grid",
                     .picture = "pictures/things/castle_grate.svg",
                     .until = {"clk_grate_2"},
                     .at = {540, 396, 216, 167}},
                    {.name = "spr_shadowcastle_zz_grate_tent",
                     .picture = "pictures/things/tarpaulin.svg",
                     .until = {"use_sharppieceofiron"},
                     .at = {622, 418, 76, 76, 0, 2}},
                    {.name = "spr_shadowcastle_zz_niches_box_2",
                     .picture = "pictures/things/open_cache.svg",
                     .after = owls,
                     .at = {922, 372, 58, 90, 0, 1}},
                    {.name = "spr_shadowcastle_zz_niches_box_1",
                     .picture = "pictures/things/padlocked_door.svg",
                     .after = lions,
                     .at = {979, 374, 43, 86, 0, 1}},
                    {.name = "spr_shadowcastle_zz_niches_cup_open",
                     .picture = "pictures/things/open_cache.svg",
                     .after = {"use_revolver"},
                     .at = {979, 374, 43, 86, 0, 2}},
                    {.name = "spr_shadowcastle_zz_tree_tree_light",
                     .picture = "pictures/things/hollow_tree_lit.svg",
                     .after = {"use_burningtorch"},
                     .at = {300, 348, 184, 254, 0, 1}}},

        .asleep_until = "see_sabotage",

        .dark_until = "see_sabotage",

        .collectible = "get_collect_item_3_1",

        .collectible_at = {436, 496, 54},

        .morph = "get_collect_morph_item_3_1",

        .morph_at = {690, 540, 46},

        .backdrop = "pictures/places/level3/shadowcastle.svg",
        .flames = {{.at = {-63, 262}, .size = 300}},
        .mist = true,

        .ambience = {{.track = "level3/aud_shadowcastle_env"}},
};

}  // namespace

std::unique_ptr<Room> MakeCastleYard(Story& story) {
  return std::make_unique<StoryRoom>(story, room, yard);
}

}  // namespace wendlecott
