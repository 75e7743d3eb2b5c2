// The laboratory, and the last act. The machine can be switched off when its switch and Ostrakan's locket are
// back in it; a locker with a missing heart helps with the switch.
#include "levels/common/motions.h"
#include "levels/level3/level3.h"

namespace wendlecott {

namespace {

// One list serves as an end and as a start: the covers, the hatch and the remark on the locket
// last until both events are done, and the way to mg_switchoff begins there. Sharing it keeps the
// closed machine and the open panel from overlapping or leaving a gap. It has to stand above
// machine, since objects in one file are initialised in the order they are written and machine is
// built from it.
const Names both = {"use_masterswitch", "use_ostrakanfulllocket"};

// The second of the two opens the panel, before the player is done here.
Act OpensAfter(std::string other) {
  // The act owns its copy of the name, because it is run long after the argument of this call is
  // gone.
  return [other = std::move(other)](Story& story, const Callback& end) {
    // Each of the two uses names the other one, so either order works. With the switch first,
    // use_ostrakanfulllocket is not done yet and end runs at once; the locket then finds
    // use_masterswitch done and the covers slide. Both paths pass on end, here directly and below
    // through SlideApart.
    if (!story.Done(other)) return end();
    story.PlaySound("metal_slide");
    SlideApart(story, {"spr_machine_cover1", "spr_machine_cover2"},
               {"obj_machine_use_ostrakanfulllocket", "spr_machine_ostrakanfulllocket",
                "obj_machine_use_masterswitch"},
               end);
  };
}

// The hatch has no picture of its own and only marks where the locket can be put. It spans both
// covers: they reach from -285 to -69 and from -71 to 145, and the hatch, 430 wide around -70,
// from -285 to 145. Whoever moves a cover has to move the hatch with it.
const CloseUpRow machine = {
    .name = "machine",
    .at = {492, 366, 252, 176, Nearer{1}},
    .seen = {{.name = "locket", .after = {"use_ostrakanfulllocket"}},
             {.name = "switch", .after = {"use_masterswitch"}}},
    .coin = {.number = 24, .at = {120, 188, 52}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level3/lab_machine.svg",
    .pickups = {{.event = "get_sign", .at = {-254, 168, 92}, .seen_at = {-80, 66, 28}}},
    .uses = {{.event = "use_masterswitch",
              .at = {250, -40, 124, 206},
              .sound = "switch",
              .tap_sound = "metal",
              .shows = {OpensAfter("use_ostrakanfulllocket")}},
             {.event = "use_ostrakanfulllocket",
              .at = {-70, -40, 156},
              .on = "spr_machine_hatch",
              .sound = "metal_small",
              .tap_sound = "metal",
              .refuses = {{"inv_sign", "bbt_machine_round_thing"}, {"inv_star6", "bbt_machine_round_thing"}},
              .stays_until = both,
              .shows = {OpensAfter("use_masterswitch")}}},
    .taps = {{.object = "spr_machine_ostrakanfulllocket",
              .remark = "bbt_machine_locket",
              .tap_sound = "metal",
              .after = {"use_ostrakanfulllocket"},
              .until = both}},
    .scenery =
        {{.name = "cover1", .until = both, .at = {-177, -40, 216, 268}},
         {.name = "cover2", .until = both, .at = {37, -40, 216, 268}},
         {.name = "hatch", .picture = "nothing", .until = both, .at = {-70, -40, 430, 272, Nearer{1}}}},
};

// Everything here waits for use_reanimationsymbol: the open look, the door, the front and the
// search. The closed front turns on its left edge at -225, and the open door grows from its right
// edge at -227, so the two seem to be one door. It starts after 0.6 seconds and takes 0.4, which
// makes one second in all. The search gives inv_star6, which the windowsill of the study takes.
const CloseUpRow medicallocker = {
    .name = "medicallocker",
    .at = {846, 396, 167, 196},
    .seen = {{.name = "open", .after = {"use_reanimationsymbol"}}},
    .backdrop = "pictures/places/level3/lab_medicallocker.svg",
    .pickups = {{.event = "get_toolamulet", .at = {-10, 100, 108, Nearer{2}}, .seen_at = {16, 52, 34}}},
    .uses = {{.event = "use_reanimationsymbol",
              .at = {-10, -7, 430, 436, Nearer{1}},
              .sound = "metal_small",
              .tap_sound = "wood",
              .goes = SwingsOpen(left_edge),
              .hollow = {0, -65, 181},
              .with_it = {"get_toolamulet"}}},
    .scenery = {{.name = "door",
                 .after = {"use_reanimationsymbol"},
                 .comes = {.grows = {0.12, 1}, .hinge = right_edge, .seconds = 0.4, .after = 0.6},
                 .at = {-268, -7, 82, 440}},
                {.name = "front",
                 .picture = "pictures/places/level3/lab_medicallocker_front.svg",
                 .after = {"use_reanimationsymbol"}}},
    .search = SearchRow{.after = {"use_reanimationsymbol"},
                        .things = {"star1", "star2", "star3", "star4", "star5", "star6"},
                        .list_at = {372, -40},
                        .gives = "inv_star6"},
};

// The way to mg_switchoff covers 379 to 529 across and 311 to 407 down, wholly within the spot of
// the machine close-up. It therefore needs Nearer{2} against the machine's Nearer{1}, or the
// close-up would lie over it.
const PlaceTable laboratory = {
    .closeups = {machine, medicallocker},

    .scenes = {{.event = "see_procedure",
                .shows = {Film("lab_procedure", "story_2",
                               {ShotOf("lab_procedure_1"),
                                ShotOf("lab_procedure_2"),
                                ShotOf("lab_procedure_3"),
                                {.text = "sub_procedure_2", .seconds = 4}})},
                .then = {Say("bbt_phrase_after_procedure"), Music("tension", 70), Goal("turn_off")}}},

    // The panel is where the cover was.
    .ways = {{.to = "rm_gloomyhall", .at = {92, 320, 138, 300}},
             {.to = "mg_switchoff", .after = both, .at = {454, 359, 150, 96, Nearer{2}}}},

    // The people on the stage.
    .taps =
        {{.object = "anm_lab_lord", .remark = "bbt_lab_lord", .tap_sound = "metal", .at = {296, 332, 270}},
         {.object = "anm_lab_dancer",
          .remark = "bbt_lab_dancer",
          .tap_sound = "metal",
          .at = {686, 332, 270}},
         {.object = "anm_lab_villain",
          .remark = "bbt_lab_villain",
          .tap_sound = "metal",
          .at = {880, 172, 172}}},

    .asleep_until = "see_procedure",
    .collectible = "get_collect_item_3_3",
    .collectible_at = {986, 436, 66},
    .morph = "get_collect_morph_item_3_5",
    .morph_at = {190, 506, 46},
    .backdrop = "pictures/places/level3/lab.svg",
    .ambience = {{.track = "lab"}},
};

}  // namespace

std::unique_ptr<Room> MakeLab(Story& story) {
  // The table says all there is to this room, so a plain StoryRoom is enough and no class is
  // derived.
  return std::make_unique<StoryRoom>(story, "rm_lab", laboratory);
}

}  // namespace wendlecott
