// Before the mansion, on the same evening. The lord is carried off before the player's eyes, the front door
// is nailed up, and the way in leads over a ladder, a balcony and a window. Well and trailer are finished on
// later visits, with things from the hall and the secret room.
#include "levels/common/motions.h"
#include "levels/levelext/levelext.h"

namespace wendlecott {

namespace {

// Play and Stop in SuddenAbduction both take this name, so the end of the film stops the same
// voice that the last shot began.
constexpr const char* warning = "marisova_1_voice";

// Somebody calls from the dark while the last picture is still there.
void SuddenAbduction(Story& story, const Callback& end) {
  // Length of the last shot. The voice starts with that shot and is stopped when the film ends, so
  // a recording longer than these six seconds would be cut short.
  constexpr double warning_time = 6;
  constexpr double cut_off_time = 0.2;
  // The first three shots are built from their names alone. The last is written out because it
  // needs its own length and something to do as it begins. Its callback keeps a reference to the
  // story, so the story has to outlive the film.
  const std::vector<Shot> shots = {ShotOf("wendlecottsmansion_ext_1"),
                                   ShotOf("wendlecottsmansion_ext_2"),
                                   ShotOf("wendlecottsmansion_ext_3"),
                                   {.text = "sub_sudden_abductiont_2",
                                    .picture = "pictures/films/sudden_abductiont_2.svg",
                                    .seconds = warning_time,
                                    .begins = [&story] { story.audio.Play(AudioChannel::Voice, warning); }}};
  // The film is started here and goes on after this function has returned. That is why end is
  // captured by value: the parameter is only a reference, and what it refers to may be gone when
  // the last shot is over.
  Film("wendlecottsmansion_ext_suddenkidnapping", "danger", shots)(story, [&story, end] {
    // The voice is stopped before control goes back through end, so it doesn't run on into
    // whatever end starts. The short time keeps the cut from being abrupt.
    story.audio.Stop(AudioChannel::Voice, warning, cut_off_time);
    end();
  });
}

// Each leaf turns on its hinges, until it lies beside the window.
void OpenShutters(Story& story, const Callback& end) {
  // A negative scale mirrors the leaf, so at -0.12 it has passed the edge-on view and shows 12
  // hundredths of its width on the far side of its hinge.
  constexpr double swing_time = 1, folded = -0.12, fade_time = 0.2;
  // The name joins the row window_ext with its event use_wendlecottsamulet_ext. If either is
  // renamed in the table below, this lookup has to follow.
  const Object shutters = story.scene["obj_window_ext_use_wendlecottsamulet_ext"];
  shutters.DeleteChildren();  // the amulet has turned the lock, and doesn't part with it
  // Crop and movement are both reckoned from the middle of the shutters, so half the size gives
  // the distance to the hinges.
  const Vec half = shutters.Size() * 0.5;
  for (const double side : {-1.0, 1.0}) {
    // The likeness gets the same parent as the shutters, so its positions count from the same
    // origin. The movement below starts at x 0, which fits only as long as the table places the
    // shutters at x 0.
    const Object leaf = shutters.Parent().AddLikeness(shutters);
    // Side -1 keeps the left half, from -half.x to 0, and side 1 the right half, from 0 to half.x.
    // Both keep the full height, and together they look like the closed shutters.
    leaf.SetCrop(Rect{side < 0 ? -half.x : 0, -half.y, half.x, 2 * half.y});
    // Moving and shrinking together hold the hinge still. With a width of 520, half.x is 260: the
    // left leaf goes to x -291.2, and its hinge edge, scaled by -0.12, lies at -291.2 + 31.2 =
    // -260, where it began. Both animations need the same times and easing, or the hinge would
    // drift on the way.
    leaf.Animate(Property::X, {{0, softly, 0}, {swing_time, softly, side * half.x * (1 - folded)}});
    // Once folded, the leaf fades and then deletes itself. The handle is captured by value, as the
    // loop variable is long gone by then. The fade comes on top of swing_time, which is all that
    // HoldPlayer gets below.
    leaf.Animate(Property::Scale, {{0, softly, 1, 1}, {swing_time, softly, folded, 1}},
                 [leaf] { leaf.FadeTo(0, fade_time, [leaf] { leaf.Delete(); }); });
  }
  // The two leaves now stand in for the shutters. Left visible, the closed pair would hide the
  // opening behind them.
  shutters.SetVisible(false);
  HoldPlayer(story, swing_time, end);
}

// The crank turns, the bucket comes up onto the rim, and what lay in it is put beside it.
void WindUp(Story& story, const Callback& end) {
  // The times build on one another: four steps of 0.4 bring the bucket up at 1.6 seconds, and half
  // a second later, at 2.1, the things from it lie in their places.
  constexpr double turn_time = 0.4, up = 4 * turn_time, out = up + 0.5;
  constexpr double far_down = 0.55;  // so small is what hangs there
  // Both are places in the close-up, not offsets: deep is where the bucket starts, and opening is
  // where the hammer and the case come out.
  constexpr Vec deep = {0, 96}, opening = {0, 70};
  Keys turns = {{0, softly, 1, 1}};
  // Flipping the height between 1 and -1 passes for a turning crank. Steps 1 and 3 end at -1,
  // steps 2 and 4 at 1, so an even number of steps leaves the handle upright, as it was drawn.
  for (int turn = 1; turn <= 4; ++turn) turns.push_back({turn * turn_time, softly, 1, turn % 2 ? -1.0 : 1.0});
  story.scene["spr_well_handle"].Animate(Property::Scale, std::move(turns));
  // Read before the loop animates anything, because the bucket is the fixed point from which the
  // offset of both things is measured.
  const Vec bucket = story.scene["spr_well_last"].Position();
  for (const char* name : {"spr_well_last", "obj_well_use_foldingknife"}) {
    const Object thing = story.scene[name];
    // The distance between the two shrinks by the same factor as their size, so they stay joined
    // while they rise. With the bucket at y 104 and the knot at y 32, the bucket starts at y 96
    // and the knot at 96 - 72 * 0.55 = 56.4.
    const Vec at = thing.Position(), from = deep + (at - bucket) * far_down;
    thing.Animate(Property::Position, {{0, softly, from.x, from.y}, {up, softly, at.x, at.y}});
    thing.Animate(Property::Scale, {{0, softly, far_down, far_down}, {up, softly, 1, 1}});
    // The first key makes them invisible in the depth, and they reach full strength just as they
    // arrive at the rim.
    thing.Animate(Property::Alpha, {{0, evenly, 0}, {up, evenly, 1}});
  }
  // These two have no part in the rise. They wait for the time up and then travel from the opening
  // to the places that the table gives them.
  for (const char* name : {"spr_well_hammer_ext", "obj_well_use_pawsymbol"}) {
    const Object thing = story.scene[name];
    const Vec at = thing.Position();
    thing.Animate(Property::Position, {{up, softly, opening.x, opening.y}, {out, softly, at.x, at.y}});
    // Two keys of 0 are needed: with only the first, the things would begin to show while the
    // bucket is still on its way.
    thing.Animate(Property::Alpha, {{0, evenly, 0}, {up, evenly, 0}, {out, evenly, 1}});
  }
  // The time out is the last key of all the animations above, so the player is held through both
  // stages and not just through the winding.
  HoldPlayer(story, out, end);
}

// One event ties several places together. OpenShutters looks up the object named after it, the
// scenery open_shutters waits for it, and so does the way to rm_hall_ext in the mansion table. It
// also completes the goal to_house, which the abduction scene sets.
const CloseUpRow window_ext = {
    .name = "window_ext",
    .at = {298, 296, 132, 140},
    .backdrop = "pictures/places/levelext/wendlecottsmansion_window_ext.svg",
    .pickups = {{.event = "get_wellwinch", .at = {-320, 150, 120}, .seen_at = {-94, 70, 42, Nearer{1}}}},
    .uses = {{.event = "use_wendlecottsamulet_ext",
              .at = {0, 0, 520, 420},
              .sound = "door_open",
              .tap_sound = "door_locked",
              .hollow = {0, 22, 164},
              .with_it = {"get_wellwinch"},
              .shows = {OpenShutters},
              .then = {GoalDone("to_house")}}},
    .scenery = {{.name = "open_shutters", .after = {"use_wendlecottsamulet_ext"}, .at = {0, 0, 800, 500}}},
};

// The area counts from the middle of the object, not of the close-up. With the object at y 66, it
// reaches from y -166 to 206, and from x -280 to 280, far beyond the 200 by 280 of the ladder
// itself. The same event then shows the ladder and opens the way to ho_bedroom_ext.
const CloseUpRow secondfloor_ext = {
    .name = "secondfloor_ext",
    .at = {738, 142, 170},
    .backdrop = "pictures/places/levelext/wendlecottsmansion_secondfloor_ext.svg",
    .uses = {{.event = "use_woodenladder",
              .at = {0, 66, 200, 280},
              .area = Rect{-280, -232, 560, 372},  // all of the balcony, and below it
              .sound = "wood",
              .hollow = {0, -36, 150, 356}}},
    .scenery = {{.name = "ladder",
                 .picture = "woodenladder",
                 .after = {"use_woodenladder"},
                 .at = {0, 30, 150, 356}}},
};

// The crank brings up a bucket on a frozen knot, a hammer and somebody's case.
const CloseUpRow well = {
    .name = "well",
    .at = {828, 460, 200, 215},
    .seen = {{.name = "crank", .after = {"use_wellwinch"}},
             {.name = "hanging", .after = {"use_wellwinch"}, .until = {"use_foldingknife"}},
             {.name = "case", .after = {"use_wellwinch"}, .until = {"use_pawsymbol"}},
             {.name = "case_open", .after = {"use_pawsymbol"}}},
    .backdrop = "pictures/places/levelext/wendlecottsmansion_well.svg",
    .pickups = {{.event = "get_ladder_ext", .at = {-330, 20, 150, 356}, .seen_at = {-84, 40, 42, Nearer{1}}},
                {.event = "get_hammer_ext",
                 .after = {"use_wellwinch"},
                 .at = {-140, 160, 84, Tilted{1.15}},
                 .seen_at = {-36, 44, 32, Nearer{1}}},
                {.event = "get_bucket",
                 .after = {"use_foldingknife"},
                 .at = {0, 104, 150, Nearer{2}},
                 .seen_at = {0, 31, 40}},
                {.event = "get_seal",
                 .after = {"use_pawsymbol"},
                 .at = {210, 40, 90, Nearer{1}},
                 .seen_at = {51, 8, 32}}},
    .uses = {{.event = "use_wellwinch",
              .at = {250, -180, 130, 106},
              .area = Rect{-511, -53, 576, 106},  // all of the roller
              .sound = "lever",
              .tap_sound = "metal",
              .then = {WindUp}},
             {.event = "use_foldingknife",
              .after = {"use_wellwinch"},
              .at = {0, 32, 110, 103, Nearer{1}},
              .sound = "cut",
              .tap_sound = "rope"},
             {.event = "use_pawsymbol",
              .after = {"use_wellwinch"},
              .at = {210, 76, 200, 167, Nearer{2}},
              .sound = "metal_small",
              .tap_sound = "leather",
              .goes = SwingsOpen(upper_edge, "leather"),
              .hollow = {0, 10, 90}}},
    .taps = {{.object = "spr_well_rope",
              .remark = "bbt_well_use_wellwinch",
              .tap_sound = "rope",
              .until = {"use_wellwinch"}},
             {.object = "spr_well_last",
              .remark = "bbt_well_use_foldingknife",
              .after = {"use_wellwinch"},
              .until = {"use_foldingknife"},
              .at = {0, 104, 150}}},
    .scenery = {{.name = "rope", .at = {0, -47, 24, 210}},
                {.name = "hoisted",
                 .picture = "well_rope",
                 .after = {"use_wellwinch"},
                 .until = {"use_foldingknife"},
                 .at = {0, -47, 24, 210}},
                {.name = "cut", .after = {"use_foldingknife"}, .at = {0, -45, 27, 214}},
                {.name = "handle", .after = {"use_wellwinch"}, .at = {300, -180, 108, 112, Nearer{1}}},
                {.name = "open", .after = {"use_pawsymbol"}, .at = {210, 76, 200, 167}}},
};

// Each door covers its half of the inside.
const CloseUpRow trailer = {
    .name = "trailer",
    .at = {250, 492, 222, 175},
    .seen = {{.name = "open_right", .after = {"use_turningelement"}},
             {.name = "open_left", .after = {"use_letter_ext"}}},
    .coin = {.number = 26, .at = {-210, 186, 48}},
    .backdrop = "pictures/places/levelext/wendlecottsmansion_trailer.svg",
    .pickups = {{.event = "get_wheelbarrowhandle", .at = {-340, 144, 110}, .seen_at = {-106, 74, 42}},
                {.event = "get_tweezers", .at = {210, 176, 76}, .seen_at = {72, 68, 42, Nearer{1}}},
                {.event = "get_shark", .at = {346, 120, 96}, .seen_at = {138, 28, 42}},
                {.event = "get_planks",
                 .after = {"use_turningelement"},
                 .at = {130, 60, 150},
                 .seen_at = {14, 16, 42}},
                {.event = "get_watersign3",
                 .after = {"use_letter_ext"},
                 .at = {-170, -60, 84},
                 .seen_at = {-64, -12, 24}},
                {.event = "get_tongs_ext",
                 .after = {"use_letter_ext"},
                 .at = {-90, 70, 110},
                 .seen_at = {-38, 18, 36}}},
    .uses = {{.event = "use_turningelement",
              .at = {130, -24, 262, 346, Nearer{1}},
              .sound = "door_open",
              .tap_sound = "door_locked",
              .refuses = {{"inv_wheelbarrowhandle", "bbt_trailer_wooden_handle"}},
              .goes = SwingsOpen(right_edge),
              .hollow = {-52, 8, 90},
              .with_it = {"get_tweezers"}},
             {.event = "use_letter_ext",
              .at = {-130, -24, 262, 346, Nearer{1}},
              .sound = "metal_small",
              .tap_sound = "door_locked",
              .goes = SwingsOpen(left_edge),
              .hollow = {0, 0, 90},
              .with_it = {"get_wheelbarrowhandle"}}},
    .scenery = {{.name = "right_door",
                 .after = {"use_turningelement"},
                 .comes = OnceItIsOpen(left_edge),
                 .at = {299, -24, 76, 400}},
                {.name = "left_door",
                 .after = {"use_letter_ext"},
                 .comes = OnceItIsOpen(right_edge),
                 .at = {-299, -24, 76, 400}}},
};

// The close-ups are copied into this table when it is initialised, so they have to be defined
// above it in this file. The event see_sudden_abductiont ends the darkness and belongs to the
// scene that sets the goal. After win_bedroom_ext the music changes, and the ladder gets a remark
// of its own. That tap has the same place, size and depth as the way to ho_bedroom_ext, so the two
// should be moved together.
const PlaceTable mansion = {
    .closeups = {window_ext, secondfloor_ext, well, trailer},

    .scenes = {{.event = "see_sudden_abductiont",
                .shows = {SuddenAbduction},
                .then = {Say("bbt_phrase_after_sudden_abductiont"), Music("danger"), Goal("to_house")}}},

    .arrivals = {{.after = {"win_bedroom_ext"}, .acts = {Music("moment", 20)}}},

    .ways = {{.to = "rm_park_ext", .at = {79, 366, 128, 150}},
             // Before the balcony.
             {.to = "ho_bedroom_ext", .after = {"use_woodenladder"}, .at = {738, 231, 170, 346, Nearer{1}}},
             {.to = "rm_hall_ext", .after = {"use_wendlecottsamulet_ext"}, .behind = "window_ext"}},

    .taps = {{.object = "obj_wendlecottsmansion_ext_boards",
              .remark = "bbt_wendlecottsmansion_ext_boards",
              .tap_sound = "wood",
              .at = {512, 307, 150, 130},
              .refuses = {{"inv_hammer_ext", "bbt_wendlecottsmansion_ext_boards_hammer"},
                          {"inv_poker", "bbt_wendlecottsmansion_ext_boards_poker"},
                          {"inv_tongs_ext", "bbt_wendlecottsmansion_ext_boards_tongs"}}},
             {.object = "obj_wendlecottsmansion_ext_ladder",
              .remark = "bbt_wendlecottsmansion_ext_ladder",
              .tap_sound = "wood",
              .after = {"win_bedroom_ext"},
              .at = {738, 231, 170, 346, Nearer{1}}}},

    .dark_until = "see_sudden_abductiont",
    .collectible = "get_collect_item_4_1",
    .collectible_at = {622, 446, 52},
    .morph = "get_collect_morph_item_4_1",
    .morph_at = {966, 520, 50, Nearer{1}},
    .backdrop = "pictures/places/levelext/wendlecottsmansion.svg",
    .flames = {{.at = {441, 268}, .size = 130}},
    .mist = true,
    .ambience = {{.track = "wind"}},
};

}  // namespace

// The table lives as long as the program, so a room may go on referring to it. The room's name is
// what other places have to use in their ways to lead here.
std::unique_ptr<Room> MakeWinterMansion(Story& story) {
  return std::make_unique<StoryRoom>(story, "rm_wendlecottsmansion_ext", mansion);
}

}  // namespace wendlecott
