// The submarine: a trap for two. The lord sleeps in chains, the only door has lost its wheel, and no way
// leads back. The player comes here twice, the second time with things from the deck house.
//
// No way of the docks leads here but the dive, which takes the player along; a game that is stopped in
// between comes here, too.
#include <numbers>

#include "interface/kit.h"
#include "levels/common/motions.h"
#include "levels/levelext/levelext.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// Turns the wheel once round, so that it comes to rest looking as it did before. The animation and
// HoldPlayer share wheel_time; with two different times the story could go on while the wheel
// still turns.
void TurnWheel(Story& story, const Callback& end) {
  constexpr double wheel_time = 1.2;
  story.scene["spr_deckhouseentrance_doorknob"].Animate(
      Property::Angle, {{0, softly, 0}, {wheel_time, softly, 2 * std::numbers::pi}});
  HoldPlayer(story, wheel_time, end);
}

// The player is back in the room, and watches.
void OpenDoor(Story& story, const Callback& end) {
  // Measured in parts of the width of the way's picture, so that the door follows its size. For a
  // width of 260 the hinge stands 214 from the left edge, 84 right of the middle, and the leaf's
  // picture is 360 wide, half of it on each side of the hinge. The negative seen_open makes the
  // leaf narrow to nothing and then show 0.22 of its width, mirrored, on the other side of the
  // hinge.
  constexpr double door_time = 1.6, hinge_at = 214.0 / 260, leaf_width = 360.0 / 260, seen_open = -0.22;
  story.PlaySound("metal_door");
  // The way itself gives the place, the size and the parent of the door's pictures. Its name has
  // "desk" in it, like rm_deskhouse in the ways below.
  const Object way = story.scene["grm_submarine_deskhouse"], room = way.Parent();
  const Vec size = way.Size(), at = way.Position();
  const Object doorway = AddPicture(room, "pressure_doorway", at, size);
  // Its hinge is the middle of its picture.
  const Object leaf = AddPicture(room, "pressure_door_leaf", at + Vec{(hinge_at - 0.5) * size.x, 0},
                                 {leaf_width * size.x, size.y});
  // Both hang on the room and not on the way, so they have to be given its depth.
  for (const Object part : {doorway, leaf}) part.SetDepth(way.Depth());
  leaf.Animate(Property::Scale, {{0, softly, 1, 1}, {door_time, softly, seen_open, 1}});
  // The two pictures are captured by value, since the local names are gone once OpenDoor has
  // returned. They are deleted only after end() has returned, so the open door stays in view until
  // the story has moved on.
  HoldPlayer(story, door_time, [doorway, leaf, end] {
    end();
    for (const Object part : {doorway, leaf}) part.Delete();
  });
}

// He brings out what he has stolen while he tells of it.
void WakeTheLord(Story& story, const Callback& end) {
  constexpr double fade_time = 0.3;
  // He isn't seen twice: what is left of the way to him goes while he speaks.
  const Object seated = story.scene["spr_submarine_tied_sleeping"].Parent();
  // Fades the parent and not the sleeper alone, so that whatever else hangs on it goes too.
  seated.FadeTo(0, fade_time);
  // The last of three phrases. It changes to the speaker "get", whose picture has the gear, and
  // the sound comes as the phrase begins.
  const Phrase gives = {.character = "get", .begins = [&story] { story.PlaySound("metal_small"); }};
  // Talk(...) only makes a step, as in the scenes of the table below. The second pair of brackets
  // runs it here, with a callback that takes the place of `end`.
  Talk({.object = "wendlecott_ext",
        .speakers = {{"talk", "lord_soaked", "str_lordwendlecott"},
                     {"get", "lord_with_gear", "str_lordwendlecott"}},
        .phrases = {{}, {}, gives}})(story, [seated, end] {
    // Undoes the fade from above, or the place would stay empty. end() follows at once and doesn't
    // wait for the 0.3 seconds.
    seated.FadeTo(1, fade_time);
    end();
  });
}

// use_clip opens the locker and uncovers get_cryptexelement2. use_doorknob runs TurnWheel, and the
// table of the room goes on from there with OpenDoor. Places are given twice, `at` for the
// close-up and `seen_at` for the room: the locker and what lies in it share 292, -8 in the one and
// 113, -1 in the other, so they have to be moved together. TurnWheel looks up
// spr_deckhouseentrance_doorknob, so a new name for this row needs a new one there.
const CloseUpRow deckhouseentrance = {
    .name = "deckhouseentrance",
    .at = {436, 330, 170, 266},
    .seen = {{.name = "wheel", .after = {"use_doorknob"}},
             {.name = "locker", .picture = "ship_locker", .until = {"use_clip"}, .at = {113, -1, 50, 59}}},
    .backdrop = "pictures/places/levelext/submarine_deckhouseentrance.svg",
    .pickups = {{.event = "get_cryptexelement1", .at = {-262, 36, 82}, .seen_at = {-111, 26, 32}},
                {.event = "get_cryptexelement2",
                 .after = {"use_clip"},
                 .at = {292, -8, 86},
                 .seen_at = {113, -1, 28}}},
    .uses = {{.event = "use_clip",
              .at = {292, -8, 136, 166, Nearer{1}},
              .sound = "key",
              .tap_sound = "lock",
              .goes = SwingsOpen(left_edge)},
             {.event = "use_doorknob",
              .at = {0, 64, 136},
              .area = Rect{-146, -224, 296, 410},  // all of the door
              .sound = "metal",
              .tap_sound = "metal_locked",
              .refuses = {{"inv_hex_ext", "bbt_deckhouseentrance_hex"}},
              .stays = true,
              .with_it = {"get_cryptexelement1"},
              .shows = {TurnWheel}}},
};

// His bag and his hat box stand beside him.
const CloseUpRow tied = {
    .name = "tied",
    .at = {782, 430, 200, 272},
    .seen = {{.name = "sleeping", .until = {"use_waterglass"}},
             {.name = "chained", .until = {"use_workingsaw_ext"}},
             {.name = "bag", .until = {"use_blade"}},
             {.name = "bag_open", .after = {"use_blade"}},
             {.name = "hat_box", .until = {"use_windrose"}},
             {.name = "hat_box_open", .after = {"use_windrose"}}},
    .backdrop = "pictures/places/levelext/submarine_tied.svg",
    .pickups = {{.event = "get_cryptex", .at = {-288, -106, 120}, .seen_at = {-101, -27, 42}},
                {.event = "get_clip", .after = {"use_blade"}, .at = {282, 92, 70}, .seen_at = {77, 100, 30}},
                {.event = "get_cryptexelement3",
                 .after = {"use_windrose"},
                 .at = {-278, 72, 76},
                 .seen_at = {-76, 100, 28}}},
    .uses =
        {{.event = "use_blade", .at = {282, 116, 206, 174, Nearer{1}}, .sound = "cut", .tap_sound = "cloth"},
         {.event = "use_windrose",
          .at = {-278, 110, 200, 148, Nearer{1}},
          .tap_sound = "wood",
          .goes = SwingsOpen(upper_edge),
          .hollow = {0, 0, 90}},
         {.event = "use_workingsaw_ext",
          .at = {0, 144, 340, 138},
          .sound = "saw",
          .tap_sound = "chain",
          .tap_moves = {.things = {"spr_tied_men"}, .as_one = true},
          .refuses = {{"inv_waterglass", "bbt_tied_water_early"},
                      {"inv_clip", "bbt_tied_clip"},
                      {"inv_sawblade_ext", "bbt_tied_sawblade"}}},
         {.event = "use_waterglass",
          .after = {"use_workingsaw_ext"},
          .at = {0, -74, 230, 315, Nearer{1}},
          .sound = "splash",
          .tap_sound = "chain",
          .refuses = {{"inv_waterglass", "bbt_tied_water_early"}}}},
    .taps = {{.object = "spr_tied_men",
              .remark = "bbt_tied_men",
              .tap_sound = "chain",
              .until = {"use_workingsaw_ext"}}},
    .scenery =
        {{.name = "men", .picture = "lord_asleep", .until = {"use_waterglass"}, .at = {0, -74, 230, 315}},
         {.name = "soaked", .after = {"use_waterglass"}, .at = {0, -74, 230, 315}}},
};

// use_submarine ends the glow, brings in the opened inside over 0.9 seconds and is what the way to
// ho_cartographic waits for. The inside, 800 by 500 about the middle, covers the spot of the wind
// rose at -304, 112, and the use names the rose in with_it and tap_takes. Submarine::Init looks up
// spr_map_ext_add_light, so neither "map_ext" nor "add_light" can be renamed here alone.
const CloseUpRow map_ext = {
    .name = "map_ext",
    .at = {168, 404, 196, 232},
    .seen = {{.name = "open", .after = {"use_submarine"}}},
    .backdrop = "pictures/places/levelext/submarine_map_ext.svg",
    .pickups = {{.event = "get_windrose", .at = {-304, 112, 110}, .seen_at = {-57, 43, 28, Nearer{1}}}},
    .uses = {{.event = "use_submarine",
              .at = {0, -6, 236, Nearer{1}},
              .tap_sound = "wood",
              .stays = true,
              .with_it = {"get_windrose"},
              .tap_takes = {"get_windrose"},
              .shows = {Wait(0.8)}}},
    .scenery =
        {{.name = "add_light", .picture = "lamp_glow", .until = {"use_submarine"}, .at = {0, -20, 420}},
         {.name = "open",
          .picture = "map_cabinet_inside",
          .after = {"use_submarine"},
          .comes = {.grows = {0.04, 1}, .seconds = 0.9, .fades = false},
          .at = {0, 0, 800, 500, Nearer{3}}}},
};

// A grid, behind it a fan, and what the fan has caught.
const CloseUpRow airvent = {
    .name = "airvent",
    .at = {944, 338, 130},
    .seen = {{.name = "blades"},
             {.name = "grid", .until = {"use_hex_ext"}},
             {.name = "mop_in", .after = {"use_mop"}}},
    .coin = {.number = 31, .at = {330, 170, 56}},
    .backdrop = "pictures/places/levelext/submarine_airvent.svg",
    .ambience = {{.track = "fan", .until = {"use_mop"}}},
    .pickups = {{.event = "get_blade", .after = {"use_hex_ext"}, .at = {20, 136, 96}, .seen_at = {2, 38, 30}},
                {.event = "get_sawblade_ext",
                 .after = {"use_mop"},
                 .at = {100, -84, 140, Nearer{2}},
                 .seen_at = {24, -22, 38}}},
    .uses = {{.event = "use_hex_ext",
              .at = {0, -13, 410, Nearer{1}},
              .sound = "screw",
              .tap_sound = "metal_locked",
              .goes = SlidesOff({0, 70})},
             {.event = "use_mop",
              .after = {"use_hex_ext"},
              .at = {0, -24, 200, Nearer{1}},
              .sound = "wood_break",
              .tap_sound = "metal"}},
    .scenery = {{.name = "air", .picture = "fan_blades", .at = {0, -24, 270}},
                {.name = "glitter", .picture = "blade", .until = {"use_hex_ext"}, .at = {20, 136, 96}},
                {.name = "mop",
                 .picture = "mop",
                 .after = {"use_mop"},
                 .at = {50, 30, 200, 380, Tilted{0.6}, Nearer{1}}}},
};

// The events are linked by `after`. see_dive leads to see_sinister_ostrakan and that to
// see_difficult_situation, which asleep_until names as well. use_doorknob leads to
// see_deskhouse_open and so to rm_deskhouse; use_waterglass leads to see_wendlecott_ext and then
// to get_gear_ext, which gives inv_gear_ext. The close-ups keep an order of their own: the hex
// before the mop at the vent, the saw before the water at the chains. The names are plain strings,
// so a new one has to be written wherever the old one stands.
const PlaceTable submarine = {
    .closeups = {deckhouseentrance, tied, map_ext, airvent},

    .scenes = {{.event = "see_sinister_ostrakan",
                .after = {"see_dive"},
                .shows = {Talk({.object = "sinister_ostrakan",
                                .speakers = {{"talk", "ostrakan_on_screen", "str_ostrakan"}},
                                .phrases = std::vector<Phrase>(3),
                                .in_room = "spr_submarine_sinister_ostrakan"})}},
               // The name of its sound is spelled like this.
               {.event = "see_difficult_situation",
                .after = {"see_sinister_ostrakan"},
                .shows = {LookCloser({.object = "gzz_submarine_tied",
                                      .scale = 2.25,
                                      .there = 2.5,
                                      .rests = 4.5,
                                      .back = 0.8,
                                      .film = "docks_diffucultsituation",
                                      .film_sound = "danger_2",
                                      .line = {"sub_difficult_situation", 2.5, 7.8}})},
                .then = {Say("bbt_phrase_after_difficult_situation"), Music("danger"),
                         GoalDone("to_submarine", "out_submarine")}},
               {.event = "see_deskhouse_open", .after = {"use_doorknob"}, .shows = {OpenDoor}},
               {.event = "see_wendlecott_ext", .after = {"use_waterglass"}, .shows = {WakeTheLord}},
               {.event = "get_gear_ext",
                .after = {"see_wendlecott_ext"},
                .shows = {PlaySound("get")},
                .gives = {"inv_gear_ext"},
                .then = {Music("danger", 79)}}},

    .ways = {{.to = "rm_deskhouse", .after = {"see_deskhouse_open"}, .behind = "deckhouseentrance"},
             {.to = "ho_cartographic", .after = {"use_submarine"}, .behind = "map_ext"}},

    .scenery = {{.name = "sinister_ostrakan",
                 .picture = "ostrakan_on_screen",
                 .until = {"see_sinister_ostrakan"},
                 .at = {601, 218, 148, 118}},
                {.name = "gear_ext",
                 .picture = "gear_ext",
                 .after = {"see_wendlecott_ext"},
                 .at = {862, 470, 60, Nearer{1}}}},

    .asleep_until = "see_difficult_situation",
    .morph = "get_collect_morph_item_4_7",
    .morph_at = {396, 552, 50, Nearer{1}},
    .backdrop = "pictures/places/levelext/submarine.svg",
    .flames = {{.at = {167, 208}, .size = 240},
               {.at = {469, 76}, .size = 240},
               {.at = {781, 208}, .size = 240}},
    .ambience = {{.track = "submarine"}, {.track = "static", .until = {"see_sinister_ostrakan"}}},
};

// The table describes the room. This class adds what needs code: places barred on the map, a fan
// that turns until the mop is in it, and a light that swells and fades.
class Submarine : public StoryRoom {
 public:
  explicit Submarine(Story& story) : StoryRoom(story, "rm_submarine", submarine) {}

  void Init() override {
    // Has to come first, since the lines below look up by name pictures that the table describes.
    StoryRoom::Init();
    // The docks stay on the map, but no way leads back to them; also after a load.
    story_.events.AddSubscriber("see_difficult_situation", [this] {
      for (const char* place : {"docks", "booth_ext"}) story_.rules.map_marks.Bar(place, true);
    });
    // A loop has to end looking as it began, or it would jump: 0 and 2 pi for the fan, 1 and 1 for
    // the light.
    const Motion always = {.loop = true};
    // From near, and from the room.
    for (const char* name : {"spr_airvent_air", "spr_submarine_airvent_blades"}) {
      // One fan, but two separate pictures. The names are built from the airvent row, from "air"
      // in its scenery and "blades" in what is seen of it.
      const Object fan = story_.scene[name];
      // Evenly, because any slowing down at the ends would show as a jerk once in each turn.
      fan.Animate(Property::Angle, {{0, evenly, 0}, {1.2, evenly, 2 * std::numbers::pi}}, {}, always);
      // The track "fan" ends with the same event, so sound and movement stop together. `fan` is
      // copied, as the loop's own name is gone when the event comes.
      story_.events.AddSubscriber("use_mop", [fan] { fan.Stop(Property::Angle); });
    }
    // Down to nothing in three seconds and back in three more.
    story_.scene["spr_map_ext_add_light"].Animate(
        Property::Alpha, {{0, softly, 1}, {3, softly, 0}, {6, softly, 1}}, {}, always);
  }
};

}  // namespace

// The way in from outside: the class and the tables are in an unnamed namespace.
std::unique_ptr<Room> MakeSubmarine(Story& story) {
  return std::make_unique<Submarine>(story);
}

}  // namespace wendlecott
