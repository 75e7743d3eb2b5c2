// The kitchen: everything in it is broken, locked or stuck, and somebody walks about behind the glass door.
#include "levels/level2/level2.h"

namespace wendlecott {

namespace {

// Lays out a search room as tables that a StoryRoom runs; the one function here only hands them
// over. Pickups, uses, looks and scenes carry event names, and the after and until conditions name
// such events in turn, so progress is a set of done events rather than a sequence of calls. The
// main chain runs from the cupboard, which holds the door key, to the glass door, which also waits
// for the scene that taking the briefcase sets off, and on to rm_hall2. A second chain puts two
// fragments into the picture and opens the way to ho_image.
constexpr double look_up_time = 0.7;  // until he hears the steps

// The two doors open independently: use_kitchenamulet frees get_doorkey on the left, while the
// right one takes clk_remove_handle and then use_tongs, which frees the knife and coin 12. The
// spray waits for no event, because it lies around y -196 and the doors, centred at 61 and 342
// high, begin at -110. On the right door the depths are 3 for the handle, 2 for the tongs and 1
// for the door, since their areas overlap. The seen states name the same events as the scenery, or
// tile and close-up would disagree.
const CloseUpRow kitchencupboard = {
    .name = "kitchencupboard",
    .at = {224, 300, 200, 292},
    .seen = {{.name = "lever", .until = {"clk_remove_handle"}},
             {.name = "left_open", .after = {"use_kitchenamulet"}},
             {.name = "right_open", .after = {"use_tongs"}}},
    .coin = {.number = 12, .after = {"use_tongs"}, .at = {258, 160, 56}},
    .backdrop = "pictures/places/level2/kitchen_kitchencupboard.svg",
    .pickups = {{.event = "get_insectspray", .at = {190, -196, 92, 87}, .seen_at = {76, -68, 40, Nearer{1}}},
                {.event = "get_doorkey",
                 .after = {"use_kitchenamulet"},
                 .at = {-172, 14, 96},
                 .seen_at = {-40, 26, 32}},
                {.event = "get_kitchenknife",
                 .after = {"use_tongs"},
                 .at = {150, 10, 104},
                 .seen_at = {42, 34, 34}}},
    .uses = {{.event = "use_tongs",
              .after = {"clk_remove_handle"},
              .at = {80, 50, 88, Nearer{2}},
              .on = "spr_kitchencupboard_door2",
              .sound = "metal",
              .tap_sound = "wood",
              .stays = true},
             {.event = "use_kitchenamulet",
              .at = {-187, 51, 156, Nearer{2}},
              .on = "spr_kitchencupboard_door1",
              .sound = "metal_small",
              .tap_sound = "metal",
              .stays = true,
              .then = {Music("tension", 32)}}},
    .looks = {{.event = "clk_remove_handle",
               .at = {92, 62, 96, 130, Nearer{3}},
               .on = "spr_kitchencupboard_door2",
               .object = "obj_kitchencupboard_clk_handle",
               .sound = "metal_small"}},
    .scenery = {{.name = "door1",
                 .until = {"use_kitchenamulet"},
                 .goes = SwingsOpen(left_edge, "board_fall"),
                 .at = {-187, 61, 330, 342, Nearer{1}}},
                {.name = "door2",
                 .until = {"use_tongs"},
                 .goes = SwingsOpen(right_edge, "board_fall"),
                 .at = {187, 61, 330, 342, Nearer{1}}}},
};

// The key brings along whatever still lies in front of the door. That matters for the order of
// events: clk_glassdoor needs see_peeped, and see_peeped needs get_briefcaseplus, so a player who
// uses the key first still sets off the scene. The briefcase in turn brings the handle fragment.
// The scenery entry "door" shows "nothing", but it supplies the object spr_glassdoor_door that
// use_doorkey and clk_glassdoor name in their on fields. Key and click share one area, {160, 16,
// 144, 168}, and the click takes over once use_doorkey is done.
const CloseUpRow glassdoor = {
    .name = "glassdoor",
    .at = {612, 290, 162, 294, Nearer{1}},
    .seen = {{.name = "key", .after = {"use_doorkey"}}},
    .backdrop = "pictures/places/level2/kitchen_glassdoor.svg",
    .pickups = {{.event = "get_handlefragment", .at = {304, 168, 100, 95}, .seen_at = {70, 144, 34}},
                {.event = "get_briefcaseplus",
                 .at = {-250, 146, 136},
                 .seen_at = {-98, 130, 42},
                 .with_it = {"get_handlefragment"}}},
    .uses = {{.event = "use_doorkey",
              .at = {160, 16, 144, 168, Nearer{1}},
              .on = "spr_glassdoor_door",
              .sound = "key",
              .tap_sound = "door_locked",
              .with_it = {"get_briefcaseplus", "get_handlefragment"}}},
    // Not before the steps behind it have gone: they set the goal that the door closes.
    .looks = {{.event = "clk_glassdoor",
               .after = {"use_doorkey", "see_peeped"},
               .at = {160, 16, 144, 168},
               .on = "spr_glassdoor_door",
               .object = "obj_glassdoor_clk_door",
               .sound = "door_open",
               .shows = {Wait(0.3)},
               .then = {GoalDone("unlock_door")}}},
    .scenery = {{.name = "door", .picture = "nothing", .at = {0, -51, 456, 418, Nearer{-1}}},
                {.name = "open", .after = {"clk_glassdoor"}, .at = {0, -51, 456, 418, Nearer{2}}}},
};

// Two separate puzzles share the table. The salt cellar opens the box: the bird goes, and the
// whetstone is shown in the tile until get_knifesharpener, a pickup that has no seen_at of its
// own. The zip slider opens the purse with the caduceus and the ring, which name each other in
// with_it, so taking either brings both. Tongs and knife get remarks of their own when tried on
// the purse. The pickups lie inside the areas of the uses that free them: the ring spans x 260 to
// 324, the purse 103 to 365.
const CloseUpRow diningtable = {
    .name = "diningtable",
    .at = {846, 470, 310, 200},
    .seen = {{.name = "bird", .until = {"use_saltcellar"}},
             {.name = "box_open", .after = {"use_saltcellar"}},
             {.name = "whetstone", .after = {"use_saltcellar"}, .until = {"get_knifesharpener"}},
             {.name = "purse", .until = {"use_zipslider"}}},
    .coin = {.number = 13, .at = {-120, 186, 54}, .seen_at = {-26, -45}},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{360, -210},
    .backdrop = "pictures/places/level2/kitchen_diningtable.svg",
    .pickups = {{.event = "get_ladleplus", .at = {-274, 95, 152}, .seen_at = {-89, -45, 50}},
                {.event = "get_knifesharpener", .after = {"use_saltcellar"}, .at = {-66, 66, 124, 93}},
                {.event = "get_caduceus",
                 .after = {"use_zipslider"},
                 .at = {184, 60, 104, 106},
                 .seen_at = {96, -64, 28},
                 .with_it = {"get_ring"}},
                {.event = "get_ring",
                 .after = {"use_zipslider"},
                 .at = {292, 74, 64},
                 .seen_at = {114, -60, 20},
                 .with_it = {"get_caduceus"}}},
    .uses = {{.event = "use_saltcellar",
              .at = {-68, 12, 248, 268, Nearer{1}},
              .sound = "vase",
              .tap_sound = "metal"},
             {.event = "use_zipslider",
              .at = {234, 92, 262, 187, Nearer{1}},
              .sound = "bag",
              .tap_sound = "bag",
              .refuses = {{"inv_tongs", "bbt_diningtable_tongs_wrong"},
                          {"inv_kitchenknife", "bbt_diningtable_knife_wrong"}}}},
};

// The first tile takes along what stands beside the picture, so nothing is left there when
// the way into the picture takes its place.
const CloseUpRow picture = {
    .name = "picture",
    .at = {812, 210, 190, 164},
    .seen = {{.name = "gap1", .until = {"use_picturefragment1"}},
             {.name = "gap2", .until = {"use_picturefragment2"}},
             {.name = "open", .after = {"win_image"}}},
    .backdrop = "pictures/places/level2/kitchen_picture.svg",
    .pickups = {{.event = "get_gnome", .at = {-318, 98, 118, 116}, .seen_at = {-68, 44, 42, Nearer{2}}},
                {.event = "get_repairsign1",
                 .at = {310, 106, 100},
                 .gives = "inv_repairsign",
                 .seen_at = {70, 52, 34, Nearer{2}}}},
    .uses = {{.group = {{.event = "use_picturefragment1", .at = {-156, -156, 102}},
                        {.event = "use_picturefragment2", .at = {44, 44, 102}}},
              .sound = "insert",
              .tap_sound = "metal",
              .with_it = {"get_gnome", "get_repairsign1"}}},
};

// The scene see_peeped follows get_briefcaseplus, whether the player took the briefcase himself or
// the key brought it. After the film it sets the goal unlock_door, which clk_glassdoor later marks
// as done; that same click opens the way to rm_hall2. The way to ho_image needs the same two
// events that close gap1 and gap2 in the picture's tile, so the gaps and the way can't get out of
// step. The way to rm_backyard has no condition and leaves the player a way out from the start.
const PlaceTable kitchen = {
    .closeups = {kitchencupboard, glassdoor, diningtable, picture},

    .scenes = {{.event = "see_peeped",
                .after = {"get_briefcaseplus"},
                .closeup = "glassdoor",
                .shows = {Wait(look_up_time),
                          Film("kitchen_peeped", "story_2",
                               {ShotOf("kitchen_peeped_1"), ShotOf("peeped"), ShotOf("kitchen_peeped_2")})},
                .then = {Say("bbt_phrase_after_peeped"), DiaryPage(5), Music("tension", 70),
                         Goal("unlock_door"), Say("bbt_phrase_after_see_peeped")}}},

    .arrivals = {{.acts = {Music("moment", 20)}},
                 {.number = 2, .after = {"win_image"}, .acts = {Music("cellar", 89)}}},

    .ways = {{.to = "rm_backyard", .at = {58, 322, 126, 243}},
             {.to = "rm_hall2", .after = {"clk_glassdoor"}, .behind = "glassdoor"},
             {.to = "ho_image",
              .after = {"use_picturefragment1", "use_picturefragment2"},
              .behind = "picture"}},

    .collectible = "get_collect_item_2_2",
    .collectible_at = {410, 286, 58},
    .morph = "get_collect_morph_item_2_3",
    .morph_at = {420, 520, 56},
    .backdrop = "pictures/places/level2/kitchen.svg",
    .ambience = {{"room"}},
};

}  // namespace

// A plain StoryRoom is enough, because the table says all that the room does. The table has static
// lifetime and so outlives any room made from it.
std::unique_ptr<Room> MakeKitchen(Story& story) {
  return std::make_unique<StoryRoom>(story, "rm_kitchen", kitchen);
}

}  // namespace wendlecott
