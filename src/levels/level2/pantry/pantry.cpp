// The pantry: dark until its lamp is mended. A trunk, a grimy hatch with a picture of tiles, and behind the
// darkness the dining room.
#include "levels/common/motions.h"
#include "levels/level2/level2.h"

namespace wendlecott {

namespace {

constexpr double slide_time = 0.9;

const Names lamp_mended = {"use_adhesivetape2", "use_bulb"};
constexpr Color in_the_dark = {0.42, 0.46, 0.6};
const Act lamp_on = OnceAll(lamp_mended, PlaySound("level2/aud_light_on"));

// Behind the arch; it is still there when all in it has been found.
const Place dining_room = {512, 326, 182, 287};

// The tiles lie in their order now, and their cover slides up into the wall.
void SlideCover(Story& story, Callback end) {
  const Object cover = story.scene["spr_dirtycompartment_cover"];
  const Vec at = cover.Position();
  cover.Animate(Property::Alpha, {{0, evenly, 1}, {slide_time / 2, evenly, 1}, {slide_time, evenly, 0}});
  cover.Animate(Property::Position, {{0, evenly, at.x, at.y}, {slide_time, softly, at.x, at.y - 180}});
  HoldPlayer(story, slide_time, std::move(end));
}

const PlaceTable pantry =
    {
        .closeups =
            {
                {.name = "lamp",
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
                           .place = "obj_lamp_use_adhesivetape",
                           .sound = "level2/aud_use_adhesivetape_pantry",
                           .tap_sound = "wire",
                           .remark = "bbt_lamp_use_adhesivetape",
                           .then = {lamp_on}},
                          {.event = "use_bulb",
                           .at = {0, 158, 120, 80},
                           .tap_sound = "lamp",
                           .other_places = {"spr_lamp_shade"},
                           .then = {lamp_on}}},
                 .scenery = {{.name = "spr_lamp_shade", .at = {0, 70, 448, 184}},
                             {.name = "anm_lamp_bulb",
                              .picture = "bulb",
                              .after = {"use_bulb"},
                              .at = {0, 182, 92, Tilted{3.14}}},
                             {.name = "spr_lamp_glow",
                              .picture = "bulb_glow",
                              .after = lamp_mended,
                              .at = {0, 196, 320}}}},

                {.name = "chest",
                 .at = {290, 482, 212, 192},
                 .seen = {{.name = "open", .after = {"use_ring"}},
                          {.name = "blankets", .after = {"use_ring"}, .until = {"clk_chest_2"}},
                          {.name = "heap", .after = {"use_ring"}, .until = {"clk_chest_1"}}},
                 .coin = {.number = 16, .at = {-352, 110, 54}, .seen_at = {-112, 70}},
                 .backdrop = "pictures/places/level2/pantry_chest.svg",
                 .pickups = {{.event = "get_repairsign3",
                              .at = {342, 60, 80, Nearer{5}},
                              .gives = "inv_repairsign",
                              .seen_at = {122, 70, 32},
                              .own_look = true},
                             {.event = "get_brush",
                              .after = {"clk_chest_2"},
                              .at = {0, 20, 170},
                              .seen_at = {0, -17, 42}}},
                 .uses = {{.event = "use_ring",
                           .at = {0, 0, 616, 428, Nearer{4}},
                           .tap_sound = "chest",
                           .goes = SwingsOpen(upper_edge),
                           .hollow = {-2, -5, 130}}},
                 .looks = {{.event = "clk_chest_1",
                            .after = {"use_ring"},
                            .at = {0, -4, 500, 326, Nearer{3}},
                            .sound = "level2/aud_clk_stuff"},
                           {.event = "clk_chest_2",
                            .after = {"clk_chest_1"},
                            .at = {0, -4, 520, 339, Nearer{2}},
                            .sound = "level2/aud_clk_stuff",
                            .seen_before = true}}},

                {.name = "dirtycompartment",
                 .at = {832, 222, 156, 145},
                 .seen = {{.name = "tiled_cover", .until = {"win_compartment2"}},
                          {.name = "grime", .until = {"use_solvent"}},
                          {.name = "web", .after = {"use_solvent"}, .until = {"use_brush"}},
                          {.name = "open", .after = {"win_compartment2"}}},
                 .backdrop = "pictures/places/level2/pantry_dirtycompartment.svg",
                 .pickups = {{.event = "get_catsymbol", .at = {304, 30, 92}, .seen_at = {108, 14, 34}},
                             {.event = "get_bulb",
                              .after = {"see_compartmentopen"},
                              .at = {-20, 66, 110},
                              .seen_at = {-2, 24, 36}}},
                 .uses = {{.event = "use_solvent",
                           .at = {-20, -12, 460, 428, Nearer{3}},
                           .tap_sound = "dust"},
                          {.event = "use_brush",
                           .after = {"use_solvent"},
                           .at = {-20, -12, 460, 428, Nearer{2}},
                           .tap_sound = "dust"}},
                 // Its picture is mixed up, until the player has put it right.
                 .scenery = {{.name = "spr_dirtycompartment_tiles",
                              .picture = "tiled_cover",
                              .until = {"win_compartment2"},
                              .at = {-20, -12, 460, 428, Nearer{1}}},
                             {.name = "spr_dirtycompartment_cover",
                              .picture = "tiled_picture",
                              .after = {"win_compartment2"},
                              .until = {"see_compartmentopen"},
                              .at = {-20, -12, 388, 356, Nearer{1}}}}},
            },

        .scenes = {{.event = "see_compartmentopen",
                    .after = {"win_compartment2"},
                    .closeup = "dirtycompartment",
                    .shows = {PlaySound("level2/aud_hide_open_slide1"), SlideCover}}},

        .arrivals = {{.acts = {Music("aud_danger_moment_1_mus")}},
                     {.number = 2, .after = {"win_diningroom"}, .acts = {Music("aud_danger_3_mus")}}},

        .ways = {{.to = "rm_hall2", .at = {88, 322, 168, 294}},
                 {.to = "ho_diningroom", .after = lamp_mended, .at = dining_room},
                 {.to = "mg_compartment2",
                  .after = {"use_brush"},
                  .behind = "dirtycompartment",
                  .hides_it = true,
                  .at_once = true}},

        .taps = {{.object = "obj_pantry_arch",
                  .remark = "bbt_pantry_arch",
                  .tap_sound = "dust",
                  .until = lamp_mended}},

        .scenery = {{.name = "obj_pantry_arch",
                     .picture = "pictures/places/level2/pantry_arch.svg",
                     .until = lamp_mended,
                     .at = dining_room},
                    {.name = "anm_pantry_back1",
                     .picture = "pictures/places/level2/pantry_dark.svg",
                     .until = lamp_mended,
                     .at = {512, 384, Screen::wide_width, Screen::field_height, Nearer{-2}}},
                    {.name = "spr_pantry_diningroom", .after = {"win_diningroom"}, .at = dining_room},
                    {.name = "spr_pantry_back2",
                     .picture = "bulb_glow",
                     .after = lamp_mended,
                     .at = {512, 200, 190, Nearer{3}}}},

        .collectible = "get_collect_item_2_3",
        .collectible_at = {330, 318, 56},
        .morph = "get_collect_morph_item_2_5",
        .morph_at = {714, 366, 46},
        .backdrop = "pictures/places/level2/pantry.svg",
        .ambience = {{"level2/aud_pantry_env"}},
};

class Pantry : public StoryRoom {
 public:
  explicit Pantry(Story& story) : StoryRoom(story, "rm_pantry", pantry) {}

  void Init() override {
    StoryRoom::Init();
    const auto light_figurine = [this] {
      story_.scene.Find("spr_pantry_collect").SetTint(story_.AllDone(lamp_mended) ? Color{} : in_the_dark);
    };
    for (const std::string& event : lamp_mended) story_.events.AddSubscriber(event, light_figurine);
    light_figurine();
  }
};

}  // namespace

std::unique_ptr<Room> MakePantry(Story& story) {
  return std::make_unique<Pantry>(story);
}

}  // namespace wendlecott
