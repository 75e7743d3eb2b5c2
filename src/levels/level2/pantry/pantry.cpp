// The pantry: dark until its lamp is mended. A trunk, a grimy hatch with a picture of tiles, and behind the
// darkness the dining room.
#include "levels/level2/level2.h"

namespace wendlecott {

namespace {

// Describes a dark room as tables, plus a small class for the one effect that the tables leave
// out. The two events named here are the main switch: until both are done the dark backdrop and
// the arch stay, and the way to ho_diningroom is shut. The puzzles form a chain towards them: the
// chest gives the brush, the brush clears the hatch, its mini-game uncovers the bulb, and the bulb
// goes into the lamp. Tape and bulb may be used in either order, so whatever depends on the light
// asks for the whole list.
const Names lamp_mended = {"use_adhesivetape2", "use_bulb"};
// Blue is the strongest part and red the weakest, so the tint looks like night rather than plain
// grey.
constexpr Color in_the_dark = {0.42, 0.46, 0.6};
// Both uses in the lamp end with this act, since either can be the last. With the tape first,
// OnceAll finds only one of the two events done and stays silent; the bulb then completes the pair
// and the sound plays.
const Act lamp_on = OnceAll(lamp_mended, PlaySound("lamp"));

// Behind the arch; it is still there when all in it has been found.
const Spot dining_room = {512, 326, 182, 287};

// The tile shows "bulb" only while the bulb is in and the tape is missing. Bulb first gives
// "bulb", then "taped" and "lit"; tape first gives "taped", and the bulb then leads straight to
// "lit". The tape names its item and object outright, because its event ends in 2 and the item is
// plain inv_adhesivetape. In the close-up the bulb is tilted by 3.14, half a turn in radians, so
// it hangs upside down.
const CloseUpRow lamp = {
    .name = "lamp",
    .at = {512, 122, 184},
    .seen = {{.name = "taped", .after = {"use_adhesivetape2"}},
             {.name = "bulb", .after = {"use_bulb"}, .until = lamp_mended},
             {.name = "lit", .after = lamp_mended}},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{-146, -198},
    .backdrop = "pictures/places/level2/pantry_lamp.svg",
    .pickups = {{.event = "get_repairsign2",
                 .at = {140, 174, 80},
                 .gives = "inv_repairsign",
                 .seen_at = {53, 80, 30},
                 .own_look = true}},
    // The rest of the tape goes here.
    .uses = {{.event = "use_adhesivetape2",
              .at = {0, -146, 112, 100},
              .item = "inv_adhesivetape",
              .object = "obj_lamp_use_adhesivetape",
              .sound = "bag",
              .tap_sound = "spark",
              .remark = "bbt_lamp_use_adhesivetape",
              .then = {lamp_on}},
             {.event = "use_bulb",
              .at = {0, 158, 120, 80},
              .sound = "glass",
              .tap_sound = "metal_small",
              .also_on = {"spr_lamp_shade"},
              .then = {lamp_on}}},
    .scenery = {{.name = "shade", .at = {0, 70, 448, 184}},
                {.name = "bulb", .picture = "bulb", .after = {"use_bulb"}, .at = {0, 182, 92, Tilted{3.14}}},
                {.name = "glow", .picture = "bulb_glow", .after = lamp_mended, .at = {0, 196, 320}}},
};

// The layers come off from the top: the lid at depth 4, the first cloth at 3, the second at 2,
// each waiting for the event before it. The brush lies within both cloth areas and waits for
// clk_chest_2, so it can't be taken through them. The repair sign sits at depth 5 because it
// reaches from x 302 and the lid's area, 616 wide, ends at 308.
const CloseUpRow chest = {
    .name = "chest",
    .at = {290, 482, 212, 192},
    .seen = {{.name = "open", .after = {"use_ring"}},
             {.name = "blankets", .after = {"use_ring"}, .until = {"clk_chest_2"}},
             {.name = "heap", .after = {"use_ring"}, .until = {"clk_chest_1"}}},
    .coin = {.number = 16, .at = {-352, 110, 54}, .seen_at = {-112, 70}},
    .backdrop = "pictures/places/level2/pantry_chest.svg",
    .pickups =
        {{.event = "get_repairsign3",
          .at = {342, 60, 80, Nearer{5}},
          .gives = "inv_repairsign",
          .seen_at = {122, 70, 32},
          .own_look = true},
         {.event = "get_brush", .after = {"clk_chest_2"}, .at = {0, 20, 170}, .seen_at = {0, -17, 42}}},
    .uses = {{.event = "use_ring",
              .at = {0, 0, 616, 428, Nearer{4}},
              .sound = "metal_small",
              .tap_sound = "wood",
              .goes = SwingsOpen(upper_edge),
              .hollow = {-2, -5, 130}}},
    .looks = {{.event = "clk_chest_1",
               .after = {"use_ring"},
               .at = {0, -4, 500, 326, Nearer{3}},
               .sound = "cloth"},
              {.event = "clk_chest_2",
               .needs = {"clk_chest_1"},
               .at = {0, -4, 520, 339, Nearer{2}},
               .sound = "cloth"}},
};

// The order is use_solvent, use_brush, the mini-game behind the hatch, win_compartment2,
// see_compartmentopen, and then the bulb. The win swaps the mixed tiles for the finished picture,
// and the scene event sends that cover sliding off. In the tile the cover is 132 by 121 against
// 388 by 356 here, about 0.34 both ways, so its proportions hold.
const CloseUpRow dirtycompartment = {
    .name = "dirtycompartment",
    .at = {832, 222, 156, 145},
    .seen = {{.name = "tiled_cover", .until = {"win_compartment2"}},
             {.name = "grime", .until = {"use_solvent"}},
             {.name = "web", .after = {"use_solvent"}, .until = {"use_brush"}},
             {.name = "cover",
              .picture = "tiled_picture",
              .after = {"win_compartment2"},
              .until = {"see_compartmentopen"},
              .at = {0, 0, 132, 121}},
             {.name = "open", .after = {"see_compartmentopen"}}},
    .backdrop = "pictures/places/level2/pantry_dirtycompartment.svg",
    .pickups = {{.event = "get_catsymbol", .at = {304, 30, 92}, .seen_at = {108, 14, 34}},
                {.event = "get_bulb",
                 .after = {"see_compartmentopen"},
                 .at = {-20, 66, 110},
                 .seen_at = {-2, 24, 36}}},
    .uses = {{.event = "use_solvent",
              .at = {-20, -12, 460, 428, Nearer{3}},
              .sound = "pour",
              .tap_sound = "cloth"},
             {.event = "use_brush",
              .after = {"use_solvent"},
              .at = {-20, -12, 460, 428, Nearer{2}},
              .sound = "cloth",
              .tap_sound = "cloth"}},
    // Its picture is mixed up, until the player has put it right.
    .scenery = {{.name = "tiles",
                 .picture = "tiled_cover",
                 .until = {"win_compartment2"},
                 .at = {-20, -12, 460, 428, Nearer{1}}},
                {.name = "cover",
                 .picture = "tiled_picture",
                 .after = {"win_compartment2"},
                 .until = {"see_compartmentopen"},
                 .goes = SlidesInto(upper_edge, "drawer"),
                 .at = {-20, -12, 388, 356, Nearer{1}}}},
};

// The arch, its remark, the way to ho_diningroom and the later look of that room share one place.
// The first two end with lamp_mended, just when the way begins, so a tap there meets either the
// remark or the way. The scene see_compartmentopen has nothing to show, but its event is needed:
// it removes the cover and frees the bulb.
const PlaceTable pantry = {
    .closeups = {lamp, chest, dirtycompartment},

    .scenes = {{.event = "see_compartmentopen",
                .after = {"win_compartment2"},
                .closeup = "dirtycompartment",
                .shows = {}}},  // the cover is seen to go

    .arrivals = {{.acts = {Music("moment", 20)}},
                 {.number = 2, .after = {"win_diningroom"}, .acts = {Music("cellar", 89)}}},

    .ways = {{.to = "rm_hall2", .at = {88, 322, 168, 294}},
             {.to = "ho_diningroom", .after = lamp_mended, .at = dining_room},
             {.to = "mg_compartment2",
              .after = {"use_brush"},
              .behind = "dirtycompartment",
              .hides_it = true,
              .at_once = true}},

    .taps = {{.object = "spr_pantry_arch",
              .remark = "bbt_pantry_arch",
              .tap_sound = "cloth",
              .until = lamp_mended}},

    .scenery =
        {{.name = "arch",
          .picture = "pictures/places/level2/pantry_arch.svg",
          .until = lamp_mended,
          .at = dining_room},
         {.name = "back1",
          .picture = "pictures/places/level2/pantry_dark.svg",
          .until = lamp_mended,
          .at = {512, 384, Screen::wide_width, Screen::field_height, Nearer{-2}}},
         {.name = "diningroom", .after = {"win_diningroom"}, .at = dining_room},
         {.name = "back2", .picture = "bulb_glow", .after = lamp_mended, .at = {512, 200, 190, Nearer{3}}}},

    .collectible = "get_collect_item_2_3",
    .collectible_at = {330, 318, 56},
    .morph = "get_collect_morph_item_2_5",
    .morph_at = {714, 366, 46},
    .backdrop = "pictures/places/level2/pantry.svg",
    .ambience = {{"room"}},
};

class Pantry : public StoryRoom {
 public:
  explicit Pantry(Story& story) : StoryRoom(story, "rm_pantry", pantry) {}

  // The base Init comes first, because the lambda looks up a sprite of the room. The lambda
  // captures this, so it may only be called while the room exists.
  void Init() override {
    StoryRoom::Init();
    const auto light_figurine = [this] {
      story_.scene.Find("spr_pantry_collect").SetTint(story_.AllDone(lamp_mended) ? Color{} : in_the_dark);
    };
    // Either event can be the last, so both are watched. After the first, AllDone is still false
    // and the figurine stays dark.
    for (const std::string& event : lamp_mended) story_.events.AddSubscriber(event, light_figurine);
    // Sets the tint for the state at hand; if the lamp was mended earlier, no further event would
    // do it.
    light_figurine();
  }
};

}  // namespace

std::unique_ptr<Room> MakePantry(Story& story) {
  return std::make_unique<Pantry>(story);
}

}  // namespace wendlecott
