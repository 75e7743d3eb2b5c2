// The docks. The submarine lies at the quay, with the lord aboard, and her hatch wants a crest. Two parts of
// it are missing, and the way to them leads through the harbour master's booth, which has lost its door
// handle.
//
// The crest comes along with the open door (use_screwdriver_2_ext), for the way into the booth takes the
// place of the close-up in which it hangs. The lid of the iron box hides the handle until see_opn_body.
//
// The screwdriver is used twice, on the freight first: the door needs the drill that lies there.
#include <numbers>

#include "levels/common/motions.h"
#include "levels/levelext/levelext.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double wheel_time = 1.8;

const Names cats = {"use_femalecat", "use_malecat"};
const Names birds = {"use_pigeon", "use_seagull"};

// The crest sits in the hub of the wheel and turns with it.
void TurnWheel(Story& story, const Callback& end) {
  story.scene["obj_manhole_use_submarinecrest"].SetPicture("submarinecrest");
  story.scene["spr_manhole_cap"].Animate(Property::Angle,
                                         {{0, softly, 0}, {wheel_time, softly, 4 * std::numbers::pi}});
  HoldPlayer(story, wheel_time, end);
}

// Seen from the quay.
void OpenHatch(Story& story, const Callback& end) {
  constexpr double open_time = 1.4, seen_for = 0.5, tipped = -1.75;
  story.PlaySound("wood_box");
  story.scene["spr_docks_zz_manhole_open"].Animate(Property::Angle,
                                                   {{0, softly, 0}, {open_time, softly, tipped}});
  HoldPlayer(story, open_time + seen_for, end);
}

// With the use, so that the film isn't shown twice.
void HasDived(Story& story) {
  story.Finish("see_dive");
}

// The booth is seen before the close-up of its door goes.
void LookInside(Story& story) {
  constexpr double seen_for = 0.7;
  story.rules.gates.ShowDeed(seen_for);
}

void OpenIronBox(Story& story, const Callback& end) {
  OpenUp(story, story.scene["spr_body_ext_box2"], SwingsOpen(upper_edge, "metal_creak"), end);
}

const Act dive =
    Film("docks_immersion", "story",
         {ShotOf("docks_immersion_1"), ShotOf("docks_immersion_2"), ShotOf("docks_immersion_3")});

constexpr Vec hatch = {602, 350};  // its lid goes along

// What the player sees on the way down belongs to the use: a game that was stopped on the way
// starts before the hatch again.
const CloseUpRow manhole = {
    .name = "manhole",
    .at = {hatch.x, hatch.y, 193, 111},
    .seen = {{.name = "chest_open", .after = {"use_anchor"}}},
    .backdrop = "pictures/places/levelext/docks_manhole.svg",
    .pickups =
        {{.event = "get_screwdriver_ext",
          .at = {-310, 166, 96},
          .object = "spr_manhole_screwdriver",
          .seen_at = {-82, 24, 42, Nearer{1}}},
         {.event = "get_key1", .at = {-110, 166, 80}, .seen_at = {-108, 36, 34}},
         {.event = "get_slide", .after = {"use_anchor"}, .at = {-210, -46, 84}, .seen_at = {-59, -10, 30}}},
    .uses = {{.event = "use_anchor",
              .at = {-210, -58, 256, 152, Nearer{1}},
              .area = Rect{-128, -76, 256, 238},  // with the chest below its lid
              .sound = "metal",
              .tap_sound = "wood",
              .refuses = {{"inv_key1", "bbt_manhole_use_anchor"}},
              .goes = SwingsOpen(upper_edge),
              .hollow = {0, 0, 90}},
             {.event = "use_submarinecrest",
              .at = {140, 12, 118, Nearer{1}},
              .on = "spr_manhole_cap",
              .sound = "metal_door",
              .tap_sound = "metal_locked",
              .refuses = {{"inv_shark", "bbt_manhole_crest_part"}, {"inv_octopus", "bbt_manhole_crest_part"}},
              .shows = {TurnWheel, CloseCloseUp(), OpenHatch, Silence(), dive, HasDived}}},
    .scenery = {{.name = "cap", .at = {140, 12, 270}}},
};

const CloseUpRow conveyor = {
    .name = "conveyor",
    .at = {906, 440, 216, 118},
    .seen = {{.name = "screws_below", .until = {"use_magnet_ext"}},
             {.name = "lever", .after = {"use_lever_ext"}},
             {.name = "cargo", .after = {"use_lever_ext"}, .until = {"win_conveying"}}},
    .backdrop = "pictures/places/levelext/docks_conveyor.svg",
    .pickups = {{.event = "get_brace",
                 .at = {-110, -60, 120, Tilted{1.3}},
                 .seen_at = {-34, -40, 42, Nearer{1}}},
                {.event = "get_screws", .after = {"use_magnet_ext"}, .at = {-111, 136, 86}}},
    .uses = {{.event = "use_magnet_ext",
              .at = {-111, 136, 244, 107, Nearer{1}},
              .sound = "metal",
              .refuses = {{"inv_screwdriver_ext", "bbt_conveyor_screwdriver"}},
              .with_it = {"get_screws"}},
             {.event = "use_lever_ext",
              .at = {302, -30, 112},
              .on = "spr_conveyor_belt",
              .area = Rect{-55, -99, 110, 358},  // all of the post
              .sound = "lever",
              .tap_sound = "metal"}},
    .scenery = {{.name = "belt",
                 .picture = "nothing",
                 .until = {"use_lever_ext"},
                 .at = {-48, -8, 590, 100, Nearer{-1}}},
                {.name = "lever",
                 .after = {"use_lever_ext"},
                 .replaces = {"spr_conveyor_belt"},
                 .at = {12, 40, 704, 384}},
                // The belt brings it, through the curtain.
                {.name = "cargo",
                 .after = {"use_lever_ext"},
                 .comes = {.by = {-440, 0}, .seconds = 2, .fades = false},
                 .at = {12, 40, 704, 384}}},
};

// A handle, holes for it, screws, and a screwdriver, all in one place.
const CloseUpRow boothdoor = {
    .name = "boothdoor",
    .at = {196, 402, 130, 204},
    .seen = {{.name = "handle", .after = {"use_handle_ext"}}},
    .backdrop = "pictures/places/levelext/docks_boothdoor.svg",
    .pickups = {{.event = "get_crest", .at = {310, 66, 150}, .seen_at = {107, 22, 42}}},
    .uses = {{.event = "use_handle_ext",
              .at = {96, 46, 170, Nearer{3}},
              .on = "spr_boothdoor_leaf",
              .tap_sound = "door_locked",
              .refuses = {{"inv_key1", "bbt_boothdoor_use_handle_ext"}}},
             {.event = "use_workingbrace",
              .after = {"use_handle_ext"},
              .at = {96, 46, 170, Nearer{2}},
              .on = "spr_boothdoor_leaf",
              .sound = "drill",
              .tap_sound = "door_locked",
              .refuses = {{"inv_drill", "bbt_boothdoor_drill"}}},
             {.event = "use_screws",
              .after = {"use_workingbrace"},
              .at = {96, 46, 170, Nearer{1}},
              .on = "spr_boothdoor_leaf",
              .sound = "screw",
              .tap_sound = "door_locked"},
             {.event = "use_screwdriver_2_ext",
              .after = {"use_screws"},
              .at = {96, 46, 170},
              .on = "spr_boothdoor_leaf",
              .item = "inv_screwdriver_ext",
              .object = "obj_boothdoor_use_screwdriver",
              .sound = "screw",
              .tap_sound = "door_locked",
              .remark = "bbt_boothdoor_use_screwdriver",
              .with_it = {"get_crest"},
              .shows = {Wait(0.6)},
              .then = {LookInside}}},
    .notes = {{.name = "hint",
               .until = {"use_screwdriver_2_ext"},
               .at = {-100, 50, 92},
               .remark = "bbt_boothdoor_hint"}},
    .scenery = {{.name = "open",
                 .picture = "booth_door_open",
                 .after = {"use_screwdriver_2_ext"},
                 .at = {0, -9, 378, 470, Nearer{-2}}},
                {.name = "leaf",
                 .until = {"use_screwdriver_2_ext"},
                 .goes = StandsOpen(left_edge, "door_open"),
                 .at = {0, -9, 378, 470, Nearer{-1}}}},
};

const CloseUpRow body_ext = {
    .name = "body_ext",
    .at = {660, 514, 198, 119},
    .seen = {{.name = "crate_open", .after = {"use_screwdriver_ext"}},
             {.name = "lock_open", .after = {"use_harboremblem"}, .until = {"see_opn_body"}},
             {.name = "box_open", .after = {"see_opn_body"}},
             {.name = "handle_in", .after = {"see_opn_body"}, .until = {"get_handle_ext"}}},
    .backdrop = "pictures/places/levelext/docks_body_ext.svg",
    .pickups = {{.event = "get_femalecat", .at = {-8, 130, 110}, .seen_at = {-44, -44, 42, Nearer{1}}},
                {.event = "get_malecat",
                 .after = {"use_screwdriver_ext"},
                 .at = {-258, -8, 104},
                 .seen_at = {-67, -30, 32, Nearer{1}}},
                {.event = "get_drill",
                 .after = {"use_screwdriver_ext"},
                 .at = {-158, -6, 104},
                 .seen_at = {-43, -30, 32, Nearer{1}}},
                {.event = "get_handle_ext", .after = {"win_harbor"}, .at = {191, -6, 140}}},
    .uses = {{.event = "use_screwdriver_ext",
              .at = {-209, -9, 250, Nearer{1}},
              .object = "obj_body_ext_use_screwdriver",
              .sound = "screw",
              .tap_sound = "wood",
              .remark = "bbt_body_ext_use_screwdriver",
              .keeps_item = true,
              .goes = SlidesOff({0, 70}),
              .with_it = {"get_femalecat"}},
             {.event = "use_harboremblem",
              .at = {191, -7, 128, Nearer{2}},
              .on = "spr_body_ext_box2",
              .sound = "metal_small",
              .tap_sound = "lock",
              .refuses = {{"inv_key1", "bbt_body_ext_use_harboremblem"},
                          {"inv_screwdriver_ext", "bbt_body_ext_use_harboremblem"}},
              .goes = SwingsOpen(left_edge),
              .hollow = {0, 0, 106},
              .with_it = {"get_femalecat", "get_malecat", "get_drill"},
              .then = {Wait(1), CloseCloseUp()}}},
    .scenery = {{.name = "box2", .until = {"see_opn_body"}, .at = {191, -7, 274, 254, Nearer{1}}}},
};

// Two niches, each behind a lid that opens when its pair is complete.
const CloseUpRow weathervane = {
    .name = "weathervane",
    .at = {412, 404, 146, 212},
    .seen = {{.name = "cat_lady", .after = {"use_femalecat"}, .until = cats},
             {.name = "cat_gentleman", .after = {"use_malecat"}, .until = cats},
             {.name = "gull_in", .after = {"use_seagull"}, .until = birds},
             {.name = "pigeon_in", .after = {"use_pigeon"}, .until = birds},
             {.name = "left_open", .after = cats},
             {.name = "right_open", .after = birds}},
    .coin = {.number = 29, .at = {172, -70, 48}, .seen_at = {39, 31}},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{200, -198},
    .size = {540, 480},
    .backdrop = "pictures/places/levelext/docks_weathervane.svg",
    .pickups =
        {{.event = "get_harboremblem", .at = {-164, -70, 72, Nearer{1}}, .seen_at = {-32, 14, 38, Nearer{1}}},
         {.event = "get_magnet_ext",
          .after = cats,
          .at = {-115, 70, 84, Nearer{1}},
          .seen_at = {-31, 61, 30}},
         {.event = "get_button3", .after = birds, .at = {115, 70, 80, Nearer{1}}, .seen_at = {32, 61, 28}}},
    .uses = {{.group = {{.event = "use_femalecat", .at = {-153, 66, 80, 96, Nearer{3}}},
                        {.event = "use_malecat", .at = {-76, 66, 80, 96, Nearer{3}}}},
              .on = "spr_weathervane_xx_cup_1",
              .sound = "cat",
              .tap_sound = "metal_small",
              .stays = true},
             {.group = {{.event = "use_pigeon", .at = {154, 66, 80, Nearer{3}}, .sound = "bird"},
                        {.event = "use_seagull", .at = {76, 66, 84, Nearer{3}}, .sound = "gull"}},
              .on = "spr_weathervane_xx_cup_2",
              .tap_sound = "metal_small",
              .stays = true}},
    .scenery = {{.name = "xx_cup_1",
                 .picture = "vane_lid",
                 .until = cats,
                 .goes = SlidesInto(upper_edge, "latch"),
                 .at = {-115, 70, 184, 153, Nearer{2}}},
                {.name = "xx_cup_2",
                 .picture = "vane_lid",
                 .until = birds,
                 .goes = SlidesInto(upper_edge, "latch"),
                 .at = {115, 70, 184, 153, Nearer{2}}}},
};

const PlaceTable docks = {
    .closeups = {manhole, conveyor, boothdoor, body_ext, weathervane},

    .scenes =
        {{.event = "see_opn_body", .after = {"win_harbor"}, .closeup = "body_ext", .shows = {OpenIronBox}},
         // Only for a game in which the crest is in and the dive wasn't seen.
         {.event = "see_dive", .after = {"use_submarinecrest"}, .shows = {Silence(), dive}}},

    .arrivals = {{.after = {"win_conveying"}, .acts = {Music("tension", 27)}}},

    .ways = {{.to = "rm_secretroom_ext", .at = {59, 424, 118, 160}},
             {.to = "mg_harbor", .after = {"use_harboremblem"}, .behind = "body_ext"},
             {.to = "ho_conveying", .after = {"use_lever_ext"}, .behind = "conveyor"},
             {.to = "rm_booth_ext", .after = {"use_screwdriver_2_ext"}, .behind = "boothdoor"},
             {.to = "rm_submarine", .after = {"see_dive"}, .by_itself = true}},

    // The lid of the hatch; the middle of its picture is its hinge.
    .scenery = {{.name = "zz_manhole_open", .at = {hatch.x + 65, hatch.y + 18, 177, 133, Nearer{1}}}},

    .collectible = "get_collect_item_4_2",
    .collectible_at = {303, 330, 46},
    .morph = "get_collect_morph_item_4_4",
    .morph_at = {300, 546, 50},
    .backdrop = "pictures/places/levelext/docks.svg",
    .flames = {{.at = {202, 265}, .size = 170}},
    .mist = true,
    .ambience = {{.track = "harbour"}},
};

// With the emblem in its lid the iron box leads to the chart of the harbour. The crate beside it can still be
// opened.
class Docks : public StoryRoom {
 public:
  explicit Docks(Story& story) : StoryRoom(story, "rm_docks", docks) {}

  void Init() override {
    StoryRoom::Init();
    constexpr Rect box = {-22, -41, 76, 65};  // on the freight cart
    const Object chart = story_.scene["gmg_docks_harbor"], lid = story_.scene["spr_body_ext_box2"];
    chart.SetPicture("").SetArea(box);
    story_.scene["gmg_docks_harbor_focus"]
        .SetPosition(chart.Position() + Vec{box.x + box.w / 2, box.y + box.h / 2})
        .SetSize(Vec{box.w, box.h} * 1.7);
    lid.On(Touch::Press, [this, tap = lid.Get(Touch::Press)](const Object& touched) {
      if (!story_.IsDue("win_harbor") || story_.Done("win_harbor")) return tap(touched);
      story_.rules.gates.GoTo("mg_harbor");
      story_.closeups.Close();
    });
    // It is pinned to the door.
    story_.scene["spr_boothdoor_hint"].AttachTo(story_.scene["spr_boothdoor_leaf"], true);
    constexpr Rect beside_curtain = {-256, -250, 656, 500};
    ShowWithin(beside_curtain, {story_.scene["spr_conveyor_cargo"]});
    // Nothing is left to do there.
    story_.rules.touch.KeepDark("grm_docks_secretroom_ext");
  }
};

}  // namespace

std::unique_ptr<Room> MakeDocks(Story& story) {
  return std::make_unique<Docks>(story);
}

}  // namespace wendlecott
