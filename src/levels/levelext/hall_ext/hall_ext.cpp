// The hall on a winter night. Somebody has emptied its drawers and then stood before a new lock. The player
// casts a key for it: the mould lies by the music box, the iron below the floor, the fire is lit. The music
// box is mended on a later visit, with things from behind that door.
//
// The win of the music box needn't take the mould along: nobody gets to the programme without it.
#include "levels/common/motions.h"
#include "levels/common/puzzle.h"
#include "levels/levelext/hall_ext/ballerina_board.h"
#include "levels/levelext/levelext.h"

namespace wendlecott {

namespace {

// The way down begins at once, but what lies below the board is seen first.
void LiftBoard(Story& story, const Callback& end) {
  // Added to the 0.8 seconds of the lifting itself, so about 1.6 pass before end is called.
  constexpr double hatch_is_seen = 0.8;
  OpenUp(story, story.scene["obj_floor_ext_use_poker"], {.by = {110, -30}, .turns = -0.3, .seconds = 0.8},
         [&story, end] { HoldPlayer(story, hatch_is_seen, end); });
}

// The way down was through it; now it opens from above, and shows what lay there.
void OpenHatch(Story& story, const Callback& end) {
  // This lid is the scenery that floor_ext keeps until see_opn_underground. That event waits for
  // win_underground and names floor_ext as its close-up, so the lid is there to be slid away, and
  // the ingot and the leg come into view below it.
  OpenUp(story, story.scene["spr_floor_ext_mmg_off"], SlidesOff({120, 0}, "metal_slide"), end);
}

// The iron runs from the crucible into the mould, and the key is seen there before the tongs take it.
void CastKey(Story& story, const Callback& end) {
  // All are seconds from the start of the film, not lengths: the crucible arrives at 0.6, is
  // tilted at 1, pours until 1.9, is upright at 2.2 and home at 2.7. The animations and timers
  // below start together and share these marks, so they must keep rising in this order.
  constexpr double there = 0.6, tilted = 1, poured = 1.9, upright = 2.2, back = 2.7, seen = 3.2;
  // The stream is added to the crucible's own parent, so that its place and depth are reckoned in
  // the same space as the crucible's.
  const Object crucible = story.scene["obj_fireplace_ext_use_tongs_ext"], hearth = crucible.Parent();
  const Object key = story.scene["spr_fireplace_ext_cast"];
  // The crucible is carried to a point 70 to the left of the key and 115 above it, so that it tips
  // over the mould. With the key at {252, 148}, as in the table below, that is {182, 33}. from is
  // read before anything moves, because the crucible has to return there.
  const Vec from = crucible.Position(), to = key.Position() + Vec{-70, -115};
  // Made for this film only: it starts unseen, takes no input, and is deleted when its fade ends.
  const Object iron = hearth.Add({.kind = Kind::Picture,
                                  .at = key.Position() + Vec{-4, -46},
                                  .size = {24, 96},
                                  .depth = 50,
                                  .alpha = 0,
                                  .input = false,
                                  .picture = "molten_stream"});
  // Appears within 0.1 seconds of the tilt, runs in full until 1.9, and fades while the crucible
  // is turned upright, from 1.9 to 2.2.
  iron.Animate(Property::Alpha,
               {{tilted, evenly, 0}, {tilted + 0.1, evenly, 1}, {poured, evenly, 1}, {upright, evenly, 0}},
               [iron] { iron.Delete(); });
  // The key is switched on at once but held at alpha 0 until the pouring starts. From 1 to 1.9 it
  // grows visible as the mould fills; without the first two keys it would be seen before any iron
  // had run.
  key.SetActive(true).SetVisible(true).Animate(Property::Alpha,
                                               {{0, evenly, 0}, {tilted, evenly, 0}, {poured, evenly, 1}});
  // The tongs hang on the crucible, so they travel and tilt with it and need no animation of their
  // own.
  AddPicture(crucible, "tongs_ext", {}, {90, 90});
  // One above the stream's 50, so that the iron seems to come from behind the lip of the crucible.
  crucible.SetDepth(51);
  // The same place at 0.6 and at 2.2 keeps the crucible still while it tilts, pours and comes
  // upright. Only then does it go back to where it started.
  crucible.Animate(Property::Position, {{0, softly, from.x, from.y},
                                        {there, softly, to.x, to.y},
                                        {upright, softly, to.x, to.y},
                                        {back, softly, from.x, from.y}});
  // Tilts only after the arrival at 0.6 and is level again at 2.2, just as the way back begins.
  // The repeated -0.8 holds the tilt while the iron runs.
  crucible.Animate(
      Property::Angle,
      {{there, softly, 0}, {tilted, softly, -0.8}, {poured, softly, -0.8}, {upright, softly, 0}});
  // Timed with the moment the stream starts to show.
  story.timers.Delay(tilted, [&story] { story.PlaySound("pour"); });
  // The picture changes as the pouring ends, while the crucible is still tilted.
  story.timers.Delay(poured, [crucible] { crucible.SetPicture("crucible"); });
  // Lasts half a second longer than the crucible's way back, 3.2 against 2.7, so that the finished
  // key is seen at rest. end must come after all the motion, since it lets the story go on to the
  // key being taken.
  HoldPlayer(story, seen, end);
}

// With the frame for the programme beside it.
const CloseUpRow ballerina = {
    .name = "ballerina",
    .at = {277, 339, 150, 125},
    .seen = {{.name = "leg", .after = {"use_leg"}, .until = {"win_ballerina"}},
             {.name = "arm", .after = {"use_arm"}, .until = {"win_ballerina"}},
             {.name = "mended", .after = {"win_ballerina"}},
             {.name = "programme", .after = {"use_brochure"}}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/levelext/hall_ballerina.svg",
    .pickups =
        {{.event = "get_shape_ext", .at = {-290, 120, 130}, .seen_at = {-43, 123, 42}},
         {.event = "get_feed", .after = {"win_ballerina"}, .at = {0, 182, 56}, .seen_at = {-24, 47, 24}}},
    .uses = {{.event = "use_leg", .at = {6, 5, 64}, .sound = "wood", .tap_sound = "metal"},
             {.event = "use_arm", .at = {-19, -110, 64}, .sound = "wood", .tap_sound = "metal"},
             {.event = "use_brochure", .at = {257, -58, 150, 184}, .sound = "paper", .tap_sound = "wood"}},
    .taps = {{.object = "obj_ballerina_xx_box",
              .remark = "bbt_ballerina_xx_box",
              .tap_sound = "wood",
              .until = {"win_ballerina"},
              .at = {0, 194, 228, 60, Nearer{1}}}},
    .scenery = {{.name = "hint",
                 .picture = "brochure",
                 .after = {"use_brochure"},
                 .at = {257, -58, 186, Nearer{1}}}},
    .puzzles = {{.name = "ballerina",
                 .after = {"use_leg", "use_arm", "use_brochure"},
                 .make = MakeBoard<BallerinaBoard>}},
};

// One event, use_handmadekey, ties this close-up together: it swings the door open, takes the
// folding knife along if that is still there, completes the goal to_secretroom, and opens the way
// to the secret room in the hall's table. The knife moves with the door on a tap, so it has to be
// gone when the door opens. The events and object names are plain strings, so a renamed one must
// be changed in every table that uses it.
const CloseUpRow keyhole_ext = {
    .name = "keyhole_ext",
    .at = {115, 310, 200, 350},
    .refuses = {{"inv_roughpieceintongs", "bbt_keyhole_ext_hot_key"}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/levelext/hall_keyhole_ext.svg",
    .pickups = {{.event = "get_foldingknife",
                 .at = {214, -10, 150, Tilted{1.2}},
                 .seen_at = {60, 2, 42, Tilted{1.2}, Nearer{1}}}},
    .uses = {{.event = "use_handmadekey",
              .at = {0, -5, 240, 336},
              .on = "spr_keyhole_ext_door",
              .sound = "key",
              .tap_sound = "door_locked",
              .tap_moves = {.things = {"spr_keyhole_ext_door", "spr_keyhole_ext_foldingknife"}},
              .refuses = {{"inv_poker", "bbt_keyhole_ext_poker"},
                          {"inv_foldingknife", "bbt_keyhole_ext_knife"},
                          {"inv_roughpieceintongs", "bbt_keyhole_ext_hot_key"}},
              .with_it = {"get_foldingknife"},
              .then = {GoalDone("to_secretroom")}}},
    .scenery = {{.name = "door",
                 .until = {"use_handmadekey"},
                 .goes = SwingsOpen(left_edge, "door_open"),
                 .at = {0, 0, 464, 464, Nearer{-1}}}},
};

// The wing nut is wanted where no way leads back from, so it comes along at the latest with
// the key.
const CloseUpRow fireplace_ext = {
    .name = "fireplace_ext",
    .at = {899, 398, 260, 156},
    .seen = {{.name = "mould", .after = {"use_shape_ext"}},
             {.name = "iron", .after = {"use_ingot"}, .until = {"use_tongs_ext"}}},
    .coin = {.number = 27, .at = {-240, 188, 50}},
    .backdrop = "pictures/places/levelext/hall_fireplace_ext.svg",
    .ambience = {{.track = "fire_near"}},
    .pickups = {{.event = "get_poker", .at = {-300, 104, 190}, .seen_at = {-103, 38, 42}},
                {.event = "get_lamb", .at = {-130, -152, 76}, .seen_at = {-93, -148, 42}},
                {.event = "get_roughpieceintongs", .after = {"use_tongs_ext"}, .at = {252, 110, 140}}},
    .uses = {{.event = "use_shape_ext", .at = {252, 168, 170, 94}, .hollow = {0, -20, 120}},
             {.event = "use_ingot",
              .at = {8, 62, 150},
              .sound = "metal",
              .tap_sound = "metal",
              .refuses = {{"inv_poker", "bbt_fireplace_ext_poker"}}},
             {.event = "use_tongs_ext",
              .after = {"use_ingot"},
              .needs = {"use_shape_ext"},
              .at = {8, 62, 150, Nearer{1}},
              .sound = "hiss",
              .with_it = {"get_roughpieceintongs", "get_lamb"},
              .shows = {CastKey}}},
    .scenery =
        {{.name = "use_form", .picture = "shape_ext", .after = {"use_shape_ext"}, .at = {252, 148, 120}},
         {.name = "cast",
          .after = {"use_tongs_ext"},
          .until = {"get_roughpieceintongs"},
          .at = {252, 148, 120, Nearer{1}}},
         {.name = "crucible",
          .picture = "crucible",
          .after = {"use_tongs_ext"},
          .at = {8, 62, 150, Nearer{2}}}},
};

// A board, below it a hatch, below the hatch a hollow.
const CloseUpRow floor_ext = {
    .name = "floor_ext",
    .at = {255, 543, 160, 80},
    .seen = {{.name = "boards", .until = {"use_poker"}},
             {.name = "hatch", .after = {"use_poker"}, .until = {"see_opn_underground"}},
             {.name = "ingot_in", .after = {"see_opn_underground"}, .until = {"get_ingot"}},
             {.name = "leg_in", .after = {"see_opn_underground"}, .until = {"get_leg"}}},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{203, -199},
    .size = {540, 480},
    .backdrop = "pictures/places/levelext/hall_floor_ext.svg",
    .pickups = {{.event = "get_watersign2", .at = {-200, 160, 84}, .seen_at = {-107, 5, 42}},
                {.event = "get_letter_ext", .at = {196, 164, 84}, .seen_at = {97, 29, 42}},
                {.event = "get_ingot", .after = {"win_underground"}, .at = {-50, 0, 88}},
                {.event = "get_leg", .after = {"win_underground"}, .at = {50, 0, 88}}},
    .uses = {{.event = "use_poker",
              .at = {1, 0, 340, 262, Nearer{2}},
              .sound = "wood_creak",
              .tap_sound = "wood_creak",
              .refuses = {{"inv_foldingknife", "bbt_floor_ext_knife"}},
              .hollow = {40, 20, 180},
              .shows = {LiftBoard}}},
    .scenery =
        {{.name = "mmg_off", .until = {"see_opn_underground"}, .at = {1, 0, 212, Nearer{1}}, .covers = true}},
};

// Joins the close-ups to the ways and scenes by name. The road below the floor runs through
// several entries: use_poker opens the way to mg_underground, win_underground lets
// see_opn_underground play in floor_ext, and after that win the ingot and the leg can be taken. In
// see_purpose the numbers go together: the look arrives at 1.3 and rests for 3.7, which makes the
// 5 given with the line. The table copies the four rows, so it must stay below them: constants in
// one file are initialised in the order they are written.
const PlaceTable hall = {
    .closeups = {ballerina, keyhole_ext, fireplace_ext, floor_ext},

    .scenes = {{.event = "see_purpose",
                .shows = {LookCloser({.object = "gzz_hall_ext_keyhole_ext",
                                      .scale = 1.8,
                                      .there = 1.3,
                                      .rests = 3.7,
                                      .back = 0.6,
                                      .film = "hall_ext_goal",
                                      .film_sound = "story_2",
                                      .line = {"sub_purpose", 1.3, 5}})},
                .then = {Say("bbt_phrase_after_see_purpose"), Music("cellar", 89), Goal("to_secretroom")}},
               {.event = "see_opn_underground",
                .after = {"win_underground"},
                .closeup = "floor_ext",
                .shows = {OpenHatch}}},

    .ways = {{.to = "rm_wendlecottsmansion_ext", .at = {635, 196, 132, 236}},
             {.to = "rm_secretroom_ext", .after = {"use_handmadekey"}, .behind = "keyhole_ext"},
             {.to = "mg_underground",
              .after = {"use_poker"},
              .behind = "floor_ext",
              .hides_it = true,
              .at_once = true}},

    .taps = {{.object = "spr_hall_ext_painting", .remark = "bbt_hall_ext_painting"}},
    .scenery = {{.name = "painting", .picture = "lord_painting", .at = {512, 188, 144, 175}},
                {.name = "curtain", .picture = "door_curtain", .at = {115, 310, 200, 350, Nearer{7}}}},

    .morph = "get_collect_morph_item_4_5",
    .morph_at = {608, 470, 44, Nearer{1}},
    .backdrop = "pictures/places/levelext/hall.svg",
    .flames = {{.at = {899, 430}, .size = 420}, {.at = {957, 215}, .size = 130}},
    .ambience = {{.track = "hall"}, {.track = "fire"}},
};

}  // namespace

std::unique_ptr<Room> MakeWinterHall(Story& story) {
  // The table has static storage, so it outlives the room made from it.
  return std::make_unique<StoryRoom>(story, "rm_hall_ext", hall);
}

}  // namespace wendlecott
