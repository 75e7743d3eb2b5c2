// The hall of the house: a masked man, a duel, and then Marisova, who must be brought round; what does it
// lies in a first-aid box whose two signs are far away.
#include "levels/common/motions.h"
#include "levels/common/puzzle.h"
#include "levels/level2/hall2/drawer_board.h"
#include "levels/level2/level2.h"

namespace wendlecott {

namespace {

// Four rows of the first-aid box wait for both signs: its open look, the salts seen in it, their
// pickup and the cover. Sharing one list lets the cover go at the moment when the salts can be
// taken.
const Names symbols = {"use_caduceus", "use_staroflife"};

// Where the sheet comes to rest. It is both the end of the slide in PutReferenceAside and the spot
// of the note that is read afterwards; with two separate values the sheet would jump when the note
// appears. The size is the same as that of the sheet in its first place. Depth 11 puts it over the
// drawer's front, which is at 10.
const Spot reference = {-129, 36, 114, 152, Tilted{0.37}, Nearer{11}};

// The sheet that covers a lock piece can be read where it lies then.
void PutReferenceAside(Story& story, Callback end) {
  // The sheet goes 277 to the left, from 148 to -129, and uncovers get_lockelement4, which lies at
  // its old middle, {148, 33}.
  Slide(story, story.scene["obj_drawer_clk_reference"], *reference.at, reference.angle, std::move(end));
}

// The lion is whole, and the handle gives way.
void PressHandle(Story& story, Callback end) {
  // Angles are in radians, so the lever turns by about 29 degrees.
  constexpr double press_time = 0.4, pressed = 0.5;
  story.scene["obj_lock_use_lockelement4"].SetVisible(false);
  const Object lever = story.scene["spr_lock_lever"];
  lever.AttachTo(story.scene["spr_lock_leaf"], true);  // the door takes it along
  lever.Animate(Property::Angle, {{press_time, softly, pressed}});
  // The wait is as long as the animation, so end runs when the lever is all the way down.
  HoldPlayer(story, press_time, std::move(end));
}

// That an empty place in the drawer was touched, one of the folders shows.
const Answer any_folder = {.things = {"spr_drawer_folder_1", "spr_drawer_folder_2", "spr_drawer_folder_4",
                                      "spr_drawer_folder_6", "spr_drawer_folder_7"},
                           .by_chance = 1,
                           .hops = true};
// The plan from the folder and the lock piece on it both wait for clk_drawer_folder and both use
// this movement, so they grow from nothing together. With different times the piece would run
// ahead of the sheet or lag behind it. The piece is at depth 12, just over the plan at 11.
const Movement unfolds = {.grows = {0, 0}, .seconds = 0.6};

// The event use_salammoniac also changes the hall itself: the fainted figure goes, the picture
// named marisova comes, and the scene see_marisova may begin. The trinket has no condition, so it
// can be taken before that.
const CloseUpRow unconscious = {
    .name = "unconscious",
    .at = {512, 520, 320, 136, Nearer{1.5}},
    .coin = {.number = 14, .at = {316, -96, 54}, .optional = true},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level2/hall2_unconscious.svg",
    .pickups = {{.event = "get_trinket", .at = {268, 110, 88}, .seen_at = {164, 46, 38}}},
    // What follows begins in the hall, when the player has put the goal away.
    .uses = {{.event = "use_salammoniac",
              .at = {-160, 10, 340},
              .sound = "cork",
              .tap_sound = "cloth",
              .then = {GoalDone("marisova")}}},
};

// The door to the pantry. The event use_lockelement4 ends the lever's remark, lets the leaf swing
// away and frees the way to rm_pantry behind this close-up. The item inv_lockelement4 is given by
// four pickups, get_lockelement1 to get_lockelement4: one in the first-aid box, two in the drawer
// and one in the armchair. The red folder has no condition and can be taken while the door is
// shut.
const CloseUpRow lock = {
    .name = "lock",
    .at = {512, 316, 178, 312},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{196, -185},
    .backdrop = "pictures/places/level2/hall2_lock.svg",
    .pickups = {{.event = "get_redfolder", .at = {-96, 150, 112}, .seen_at = {-46, 88, 42}}},
    .uses = {{.event = "use_lockelement4",
              .at = {-15, -64, 240, Nearer{1}},
              .on = "spr_lock_leaf",
              .tap_sound = "door_locked",
              .tap_moves = {.things = {"spr_lock_leaf", "spr_lock_lever"}},
              .shows = {PressHandle}}},
    .taps = {{.object = "spr_lock_lever",
              .remark = "bbt_lock_lever",
              .tap_sound = "door_locked",
              .until = {"use_lockelement4"},
              .at = {97, 128, 312, 80, Nearer{-0.5}}}},
    .scenery = {{.name = "leaf",
                 .until = {"use_lockelement4"},
                 .goes = SwingsOpen(left_edge, "door_open"),
                 .at = {-15, 0, 344, 496, Nearer{-1}}}},
};

// The cover reaches from x -236 to 76. The spots for the two signs, at -148 and -12, are 68 to
// either side of its middle and one depth above it; the signs stay there and are tied to the
// cover. The salts lie behind it. The coin and get_lockelement1, both at x 157, are beyond its
// edge, so they can be taken while the box is shut.
const CloseUpRow firstaidkit = {
    .name = "firstaidkit",
    .at = {738, 236, 128, 105},
    .seen = {{.name = "staff", .after = {"use_caduceus"}},
             {.name = "star", .after = {"use_staroflife"}},
             {.name = "open", .after = symbols},
             {.name = "salts", .after = symbols, .until = {"get_salammoniac"}}},
    .coin = {.number = 15, .at = {157, 62, 54}, .seen_at = {35, 15}},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{240, -137},
    .backdrop = "pictures/places/level2/hall2_firstaidkit.svg",
    .pickups = {{.event = "get_salammoniac", .after = symbols, .at = {-80, 12, 120}},
                {.event = "get_lockelement1",
                 .at = {157, -66, 88},
                 .gives = "inv_lockelement4",
                 .seen_at = {35, -22, 28},
                 .own_look = true}},
    .uses = {{.event = "use_caduceus",
              .at = {-148, 4, 100, Nearer{2}},
              .on = "spr_firstaidkit_cover",
              .tap_sound = "wood",
              .stays = true},
             {.event = "use_staroflife",
              .at = {-12, 4, 100, Nearer{2}},
              .on = "spr_firstaidkit_cover",
              .tap_sound = "wood",
              .stays = true}},
    .scenery = {{.name = "cover",
                 .until = symbols,
                 .goes = SwingsOpen(left_edge, "wood_box"),
                 .at = {-80, 4, 312, 264, Nearer{1}}}},
};

// The board's folders stand at depths 3 to 9.
const CloseUpRow drawer = {
    .name = "drawer",
    .at = {338.5, 366, 173, 218},
    .seen = {{.name = "sheet", .until = {"clk_reference"}},
             {.name = "sheet_aside", .after = {"clk_reference"}},
             {.name = "red", .after = {"use_redfolder"}},
             {.name = "blue", .after = {"use_bluefolder"}},
             {.name = "raised", .after = {"win_drawer"}, .until = {"clk_drawer_folder"}},
             {.name = "plan", .after = {"clk_drawer_folder"}}},
    .backdrop = "pictures/places/level2/hall2_drawer.svg",
    .pickups = {{.event = "get_lockelement4",
                 .after = {"clk_reference"},
                 .at = {148, 33, 84},
                 .gives = "inv_lockelement4",
                 .seen_at = {61.5, -16, 22}},
                {.event = "get_lockelement2",
                 .after = {"clk_drawer_folder"},
                 .at = {300, 70, 84, Nearer{12}},
                 .gives = "inv_lockelement4",
                 .seen_at = {70.5, -10, 20},
                 .own_look = true,
                 .comes = unfolds}},
    .uses = {{.group = {{.event = "use_redfolder",
                         .at = {-292, -23, 186, 34, Nearer{11}},
                         .remark = "bbt_drawer_use_folder1"},
                        {.event = "use_bluefolder",
                         .at = {-292, 34, 186, 28, Nearer{11}},
                         .remark = "bbt_drawer_use_folder2"}},
              .sound = "page",
              .tap_sound = "page",
              .tap_moves = any_folder}},
    .looks = {{.event = "clk_reference",
               .at = {148, 33, 114, 152, Nearer{1}},
               .sound = "paper",
               .shows = {PutReferenceAside}},
              {.event = "clk_drawer_folder",
               .after = {"win_drawer"},
               .at = {-292, -88.5, 190, 93, Nearer{11}},
               .object = "obj_drawer_clk_folder",
               .sound = "page",
               .goes = {.by = {0, -24}, .seconds = 0.3},
               .then = {Say("bbt_drawer_doc")}}},
    .notes = {{.name = "reference",
               .after = {"clk_reference"},
               .at = reference,
               .text = "str_hall2_drawer_reference",
               .remark = "bbt_drawer_reference"}},
    .scenery = {{.name = "front", .at = {-292, 214, 216, 74, Nearer{10}}, .covers = true},
                {.name = "doc",
                 .after = {"clk_drawer_folder"},
                 .comes = unfolds,
                 .at = {296, 10, 170, 212, Nearer{11}}}},
    .puzzles = {{.name = "drawer",
                 .after = {"use_redfolder", "use_bluefolder"},
                 .make = MakeBoard<DrawerBoard>,
                 .then = {Music("tension", 15)}}},
};

// Two chains that don't depend on each other. The kitchen knife opens the way to get_lockelement3,
// and the cat symbol opens a panel of 140 by 172 with get_zipslider behind its middle, at {283,
// 62}. The rows in seen show the same two changes on the chair in the hall. The briefcase button
// needs neither and can be taken at once.
const CloseUpRow armchair = {
    .name = "armchair",
    .at = {890, 390, 216, 238},
    .seen = {{.name = "wool", .after = {"use_kitchenknife"}},
             {.name = "panel_open", .after = {"use_catsymbol"}}},
    .backdrop = "pictures/places/level2/hall2_armchair.svg",
    .pickups =
        {{.event = "get_zipslider", .after = {"use_catsymbol"}, .at = {283, 62, 84}, .seen_at = {76, 50, 24}},
         {.event = "get_briefcasebutton", .at = {84, 150, 72}, .seen_at = {54, 34, 42}},
         {.event = "get_lockelement3",
          .after = {"use_kitchenknife"},
          .at = {-125, 66, 90},
          .gives = "inv_lockelement4",
          .seen_at = {3, 16, 20},
          .own_look = true}},
    .uses = {{.event = "use_kitchenknife",
              .at = {-125, -12, 357, Nearer{1}},
              .sound = "cut",
              .tap_sound = "cloth"},
             {.event = "use_catsymbol",
              .at = {283, 62, 140, 172, Nearer{1}},
              .sound = "metal_small",
              .tap_sound = "wood",
              .goes = SwingsOpen(left_edge),
              .hollow = {14, -2, 108}}},
};

// The events here form one chain. The film see_villian leads to mg_fight, and until win_fight the
// hall stays dark and asleep. An arrival after win_fight sets the goal marisova, and the way to
// the kitchen is open from then on. The salts, use_salammoniac, allow see_marisova, that allows
// see_moving, and see_moving ends the chapter. A new event put into this chain must also be named
// in the after of the one that follows, or the two can come in the wrong order.
const PlaceTable hall = {
    .closeups = {unconscious, lock, firstaidkit, drawer, armchair},

    .scenes =
        {{.event = "see_villian",
          .shows = {Film("hall2_villain", "danger_2",
                         {ShotOf("hall2_villain_1"), ShotOf("hall2_villain_2"), ShotOf("hall2_villain_3")})},
          .then = {GoTo("mg_fight"), Say("bbt_phrase_after_villian")}},
         {.event = "see_marisova",
          .after = {"use_salammoniac"},
          .shows = {Talk({.object = "marisova",
                          .speakers = {{"talk", "marisova_worried", "str_marisova"}},
                          .phrases = std::vector<Phrase>(3),
                          .in_room = "spr_hall2_marisova"})}},
         {.event = "see_moving",
          .after = {"see_marisova"},
          .shows = {Film("hall2_movement", "story",
                         {ShotOf("hall2_moving_1"), ShotOf("hall2_moving_2"), ShotOf("hall2_moving_3")})},
          .then = {EndChapter("level3", "rm_shadowcastle")}}},

    .arrivals = {{.after = {"win_fight"}, .acts = {Say("bbt_phrase_after_win_fight"), Goal("marisova")}}},

    .ways = {{.to = "rm_kitchen", .after = {"win_fight"}, .at = {90, 312, 168, 322}},
             {.to = "mg_fight", .after = {"see_villian"}, .by_itself = true},
             {.to = "rm_pantry", .after = {"use_lockelement4"}, .behind = "lock"}},

    // It is pulled at the end of the chapter.
    .taps = {{.object = "obj_hall2_lever",
              .remark = "bbt_hall2_lever",
              .tap_sound = "metal_locked",
              .at = {230, 230, 66, 128, Nearer{-1}}}},

    // The way to Marisova is the cushion below her.
    .scenery = {{.name = "clk_unconscious",
                 .picture = "marisova_fainted",
                 .until = {"use_salammoniac"},
                 .at = {512, 520, 320, 144, Nearer{6}}},
                {.name = "marisova",
                 .after = {"use_salammoniac"},
                 .at = {512, 464, 200, Nearer{6}},
                 .covers = true},
                {.name = "bandit",
                 .picture = "masked_man",
                 .after = {"see_marisova"},
                 .at = {172, 362, 150, 260, Nearer{7}}}},

    .asleep_until = "win_fight",
    .dark_until = "win_fight",
    .morph = "get_collect_morph_item_2_4",
    .morph_at = {722, 401, 46},
    .backdrop = "pictures/places/level2/hall2.svg",
    .flames = {{.at = {681, 400}, .size = 200}},
    .ambience = {{"hall"}},
};

}  // namespace

std::unique_ptr<Room> MakeHall2(Story& story) {
  // The table is a constant of this file and lives until the program ends, so it outlives any room
  // made from it.
  return std::make_unique<StoryRoom>(story, "rm_hall2", hall);
}

}  // namespace wendlecott
