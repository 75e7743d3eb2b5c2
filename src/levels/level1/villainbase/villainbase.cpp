// The lair below the ruin: a globe, a bar, a table with a typewriter, and a grate before the way on.
#include "interface/ui.h"
#include "levels/common/motions.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

// Who brings the saw at once has not looked at the grate from afar.
void SeeGrate(Story& story) {
  // The look at the grate in the table below sets the same goal. The test keeps the objective from
  // being set a second time when the close-up is opened later.
  if (story.Done("see_zzgratezoom")) return;
  story.Finish("see_zzgratezoom");
  story.ui.objective.Set("open_bars");
}

// The sheet shakes below the types.
void Type(Story& story, Callback end) {
  Shake(story, story.scene["obj_roundtable_clk_typewriter"], std::move(end));
}

// Both doors of the bar swing open, each with its half of the lock.
void OpenBar(Story& story, Callback end) {
  constexpr Vec size = {800, 500};
  // Measured from the middle of the picture, which is 800 by 500. Halved, it gives the two doors,
  // from -360 to 0 and from 0 to 360.
  constexpr Rect doors = {-360, -224, 720, 370};
  const Object lock = story.scene["obj_minibar_use_alcoholsymbol"];
  // The moving doors are built in a group of their own over the close-up, so that one Delete
  // removes them at the end.
  const Object both = story.scene["zz_minibar"].Add({.depth = -0.5, .input = false});
  // Lies under both moving doors and comes into view as they grow narrow.
  AddPicture(both, "minibar_doors", {}, size).SetCrop(doors);
  // Each door shrinks to 0.12 of its width, starts after 0.3 seconds and stays opaque. The hinge
  // is set in the loop, since it differs from door to door.
  Movement opens = {.grows = {0.12, 1}, .seconds = 0.8, .after = 0.3, .fades = false};
  for (const double side : {-1.0, 1.0}) {
    const Object door = AddPicture(both, "pictures/places/level1/villainbase_minibar.svg", {}, size);
    // The doors are cut from the same picture that serves as the close-up's backdrop, so at first
    // nothing seems to change.
    door.SetDepth(1).SetCrop(Rect{side < 0 ? doors.x : 0, doors.y, doors.w / 2, doors.h});
    door.AddLikeness(lock).SetPosition({0, -36});
    // The outer edge of a door is 360 from the middle of a picture that reaches 400 to each side,
    // hence -0.9 for the left and 0.9 for the right.
    opens.hinge.x = side * doors.w / size.x;
    // The empty function is meant: the end of the whole show is left to HoldPlayer below.
    ComeOrGo(story, door, opens, false, [] {});
  }
  // Both doors now carry a likeness of the lock, so the real one would be seen twice. It is hidden
  // after the likenesses have been made from it.
  lock.SetAlpha(0);
  // Waits 0.3 + 0.8 = 1.1 seconds. The end comes first and the group goes afterwards, so the
  // moving doors still cover the scene while the end does its work.
  HoldPlayer(story, opens.after + opens.seconds, [both, end = std::move(end)] {
    end();
    both.Delete();
  });
}

// The lid rises, with all three pieces in it.
void OpenBox(Story& story, Callback end) {
  // Half of the movement: the old lid closes up in 0.3 seconds and the new one rises in the next
  // 0.3.
  constexpr double rises = 0.3;  // as long again until it stands
  // The hinge is in the coordinates of the close-up. Both lids hang on objects placed there,
  // because scaling in y works towards an object's own origin.
  constexpr Vec hinge = {-230, -142}, size = {316, 304};
  constexpr Rect lid = {-158, -152, 316, 90}, below = {-158, -62, 316, 214};  // of the open box
  const Object opening = story.scene["zz_roundtable"].Add({.depth = 0.6, .input = false});
  // Two views of one lid: "down" is the closed lid seen from above and "up" the raised one. Both
  // lie at depth 2, before the rest of the box.
  const Object up = opening.Add({.at = hinge, .depth = 2}), down = opening.Add({.at = hinge, .depth = 2});
  AddPicture(opening, "roundtable_box", {-230, -78}, size).SetCrop(below);
  // The lid part ends at -62 in its picture, and the shift of 62 brings that edge to 0, right on
  // the hinge. So it grows upwards from there.
  AddPicture(up, "roundtable_box", {0, 62}, size).SetCrop(lid);
  // Shifted back by the hinge, the backdrop lies just where it is in the close-up. The cut begins
  // at -142, the height of the hinge, so this lid shrinks up towards it.
  AddPicture(down, "pictures/places/level1/villainbase_roundtable.svg", hinge * -1, {800, 500})
      .SetCrop(Rect{-388, -142, 316, 170});
  // Depth 1 puts the symbol in the box but under the closed lid, which uncovers it by shrinking.
  opening.AddLikeness(story.scene["spr_roundtable_alcoholsymbol"]).SetVisible(true).SetDepth(1);
  down.Animate(Property::ScaleY, {{0, evenly, 1}, {rises, speeding_up, 0}});
  // It stays flat until the other lid is gone at 0.3 seconds, so the two are not seen at once.
  up.Animate(Property::ScaleY, {{0, evenly, 0}, {rises, evenly, 0}, {2 * rises, slowing_down, 1}});
  story.PlaySound("latch");
  HoldPlayer(story, 2 * rises, [opening, end = std::move(end)] {
    end();
    opening.Delete();
  });
}

// Constants in one source file are initialised from top to bottom. These names and the sheet must
// stand above the rows that use them, and the rows above the table of the whole room.
const Names pieces = {"use_skull", "use_knuckles", "use_dagger"};
// Shared by the look at the typewriter and the blank sheet, so the typed paper appears exactly
// where the blank one was.
const Spot sheet = {172, -172, 130, 108, Nearer{1}};  // in the typewriter

// The globe goes through three states. "use_globepart" opens the way to the puzzle,
// "win_superglobe" lets the scene "see_open_globe" run, and that one swaps the door for the open
// leaf and sets the sign behind it free. Each entry names the events after which or until which it
// counts, so a renamed event has to be changed in all of them.
const CloseUpRow globe = {
    .name = "globe",
    .at = {262, 304, 184, 230, Nearer{1}},
    .seen = {{.name = "lens", .after = {"win_superglobe"}}, {.name = "open", .after = {"see_open_globe"}}},
    .always_open = true,
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level1/villainbase_globe.svg",
    .pickups = {{.event = "get_dagger", .at = {-280, 146, 100}, .seen_at = {-66, 94, 44, Nearer{2}}},
                {.event = "get_monstersign",
                 .after = {"see_open_globe"},
                 .at = {-99, -66, 62, Nearer{1}},
                 .seen_at = {-42, -32, 22}}},
    .uses = {{.event = "use_globepart",
              .at = {44, -38, 176},
              .tap_sound = "wood",
              .stays_until = {"win_superglobe"},
              .shows = {Wait(1)}}},
    .notes = {{.name = "paper",
               .at = {290, 146, 100},
               .seen_at = {68, 92, 38, Nearer{2}},
               .text = "str_villainbase_paper",
               .remark = "bbt_globe_paper"}},
    .taps = {{.object = "spr_globe_door",
              .remark = "bbt_globe_door",
              .tap_sound = "wood",
              .until = {"see_open_globe"}}},
    .scenery = {{.name = "stash", .after = {"see_open_globe"}, .at = {-84, -66, 124, 110}},
                {.name = "door",
                 .until = {"see_open_globe"},
                 .goes = SwingsOpen(right_edge, "latch"),
                 .at = {-99, -66, 80, 88, Nearer{2}}},
                {.name = "leaf",
                 .after = {"see_open_globe"},
                 .comes = OnceItIsOpen({0.4, 0}),  // where the door hangs
                 .at = {-84, -66, 124, 110}}},
};

// Everything turns on "use_alcoholsymbol", the piece that lies in the box on the round table.
// Before it, the leaves have no picture and serve as the object on which the piece is used;
// afterwards the open doors replace them. The case is shown closed until "win_bar" and open from
// then on.
const CloseUpRow minibar = {
    .name = "minibar",
    .at = {520, 290, 178, 231, Nearer{1}},
    .seen = {{.name = "open", .after = {"use_alcoholsymbol"}},
             {.name = "case", .after = {"use_alcoholsymbol"}, .until = {"win_bar"}},
             {.name = "case_open", .after = {"win_bar"}}},
    .backdrop = "pictures/places/level1/villainbase_minibar.svg",
    .pickups = {{.event = "get_pipe", .at = {-250, 160, 100}, .seen_at = {-68, 96, 42, Nearer{2}}}},
    .uses = {{.event = "use_alcoholsymbol",
              .at = {0, -36, 150},
              .on = "spr_minibar_leaves",
              .sound = "metal_small",
              .tap_sound = "wood",
              .hollow = {0, 0, 90},
              .shows = {OpenBar}}},
    .scenery = {{.name = "leaves",
                 .picture = "nothing",
                 .until = {"use_alcoholsymbol"},
                 .at = {0, -39, 720, 374, Nearer{-1}}},
                {.name = "doors",
                 .after = {"use_alcoholsymbol"},
                 .replaces = {"spr_minibar_leaves"},
                 .at = {0, 0, 800, 500, Nearer{-1}}}},
};

// Two chains meet on this table. Skull, knuckles and dagger, placed in whatever order, open the
// box and give the symbol for the bar; the dagger comes from the globe's close-up. The typewriter
// needs the lever before the paper, while the key may come at any point. With all three it can
// type, and then the hint can be taken.
const CloseUpRow roundtable = {
    .name = "roundtable",
    .at = {440, 486, 270, 194},
    .seen = {{.name = "skull", .after = {"use_skull"}},
             {.name = "knuckles", .after = {"use_knuckles"}},
             {.name = "dagger", .after = {"use_dagger"}},
             {.name = "box_open", .after = pieces},
             {.name = "keys_gone", .until = {"use_key3"}},
             {.name = "lever", .after = {"use_lever"}},
             {.name = "sheet", .after = {"use_paper"}, .until = {"get_hint"}},
             {.name = "typed", .after = {"clk_typewriter"}, .until = {"get_hint"}}},
    .coin = {.number = 1, .at = {20, 166, 64}, .seen_at = {-42, 16}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level1/villainbase_roundtable.svg",
    .pickups = {{.event = "get_rustremover", .at = {-300, 138, 100}, .seen_at = {-14, -18, 46, Nearer{1}}},
                {.event = "get_alcoholsymbol",
                 .after = pieces,
                 .at = {-230, -50, 100, Nearer{1}},
                 .seen_at = {-73, -27, 28}},
                {.event = "get_hint",
                 .after = {"clk_typewriter"},
                 .at = {172, -172, 130, 108, Nearer{2}},
                 .object = "obj_roundtable_clk_paper"}},
    .uses = {{.group = {{.event = "use_skull", .at = {-230, -55, 94, 128}, .sound = "stone"},
                        {.event = "use_knuckles", .at = {-325, -55, 94, 128}, .sound = "metal"},
                        {.event = "use_dagger", .at = {-135, -55, 94, 128}, .sound = "metal_slide"}},
              .tap_sound = "wood",
              .shows = {OpenBox}},
             {.event = "use_key3", .at = {136, 26, 124, 46}, .tap_sound = "metal"},
             {.event = "use_lever", .at = {332, -48, 84}, .sound = "lever", .tap_sound = "metal"},
             {.event = "use_paper",
              .after = {"use_lever"},
              .at = {172, -172, 180, 90},
              .sound = "paper",
              .tap_sound = "button",
              .opens_early = true}},
    .looks = {{.event = "clk_typewriter",
               .after = {"use_key3", "use_lever", "use_paper"},
               .at = sheet,
               .area = Rect{-196, -54, 392, 348},  // the whole typewriter
               .sound = "type",
               .shows = {Type}}},
    .notes = {{.name = "photo",
               .at = {-130, 156, 100},
               .seen_at = {-10, 17, 28, Nearer{2}},
               .text = "str_villainbase_photo",
               .is_paper = false,
               .remark = "bbt_roundtable_photo"}},
    .scenery = {{.name = "box", .after = pieces, .at = {-230, -78, 316, 304, Nearer{0.5}}},
                // It waits for the keys.
                {.name = "blank",
                 .picture = "roundtable_clk_typewriter",
                 .after = {"use_paper"},
                 .until = {"use_key3"},
                 .at = sheet}},
};

// Sawing finishes the goal "open_bars" and opens the way to "rm_preparationroom". Pincers and
// dagger are refused with the same remark. SeeGrate runs on opening, so the goal is set even if
// the player brought the saw without a first look.
const CloseUpRow grade = {
    .name = "grade",
    .at = {790, 288, 186, 237, Nearer{1}},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{360, -210},
    .backdrop = "pictures/places/level1/villainbase_grade.svg",
    .pickups = {{.event = "get_pincers", .at = {306, -34, 92}, .seen_at = {84, -12, 34}}},
    .uses = {{.event = "use_metalhacksaw",
              .at = {0, 0, 424, 400},
              .sound = "saw",
              .tap_sound = "metal_locked",
              .refuses = {{"inv_pincers", "bbt_grade_use_metalhacksaw"},
                          {"inv_dagger", "bbt_grade_use_metalhacksaw"}},
              .with_it = {"get_pincers"},
              .then = {GoalDone("open_bars")}}},
    .open = SeeGrate,
};

// Ties the four close-ups to the ways out. The ways behind the grate, the bar and the globe wait
// for the saw, the symbol and the globe part, each used in its own close-up. "win_superglobe"
// starts the scene of the opening door, and "win_bar" changes the music for later arrivals.
const PlaceTable villain_base = {
    .closeups = {globe, minibar, roundtable, grade},

    .scenes = {{.event = "see_open_globe",
                .after = {"win_superglobe"},
                .closeup = "globe",
                .shows = {},  // the door is seen to open
                .then = {Music("tension", 32)}}},

    .arrivals = {{.acts = {Music("moment", 20)}},
                 {.number = 2, .after = {"win_bar"}, .acts = {Music("cellar", 89)}}},

    .ways = {{.to = "rm_conflagration", .at = {74, 302, 140, 218}},
             {.to = "rm_preparationroom", .after = {"use_metalhacksaw"}, .behind = "grade"},
             {.to = "ho_bar", .after = {"use_alcoholsymbol"}, .behind = "minibar"},
             {.to = "mg_superglobe",
              .after = {"use_globepart"},
              .behind = "globe",
              .hides_it = true,
              .at_once = true}},

    // A first look at the grate comes before its close-up.
    .looks = {{.event = "see_zzgratezoom",
               .at = {790, 288, 186, 237, Nearer{2}},
               .object = "obj_villainbase_zzgratezoom",
               .sound = "",
               .shows = {Say("bbt_phrase_gratezoom"), LookCloser({.object = "gzz_villainbase_grade",
                                                                  .scale = 1.3,
                                                                  .there = 0.3,
                                                                  .rests = 1.7,
                                                                  .back = 0.3})},
               .then = {Goal("open_bars")}}},

    .morph = "get_collect_morph_item_1_5",
    .morph_at = {700, 500, 64},
    .backdrop = "pictures/places/level1/villainbase.svg",
    .flames = {{.at = {513, 70}, .size = 420}},
    .ambience = {{"hall"}},
};

}  // namespace

std::unique_ptr<Room> MakeVillainBase(Story& story) {
  // The table is a constant of the whole program, so it outlives every room made from it.
  return std::make_unique<StoryRoom>(story, "rm_villainbase", villain_base);
}

}  // namespace wendlecott
