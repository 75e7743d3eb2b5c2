// The gloomy hall: two guards who want to sleep, a study behind a dial, an elevator without its fuses, a cat
// behind glass, and two panes of stained glass with something behind them.
#include "levels/common/motions.h"
#include "levels/common/story_room.h"
#include "levels/level3/gloomyhall/study_door_board.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// Describes one room almost wholly as data: four close-up rows and a place table, which the
// factory at the end gives to a StoryRoom. The rows are tied together by event names: what one
// entry records under `event` opens or closes others through `after` and `until`, so a renamed
// event has to be renamed wherever it is listed. The few functions are steps for the `shows`
// lists. Each gets the story and a callback, and hands that callback on to HoldPlayer together
// with the length of what it shows.
constexpr double fold_time = 1.4;
constexpr double folded = 0.08;  // of the lattice's width

// Shared by the open look of the elevator's close-up, the tap on what is open there, and the way
// to mg_repairs. These three change over together, so a third fuse would have to be added here as
// well as to the group of uses.
const Names fuses = {"use_elevatorelement1", "use_elevatorelement2"};

// The needle above the elevator tells where the cabin is.
constexpr Vec needle_at = {760, 162};
// These angles serve both the still needles in the scenery and the two ends of the needle's turn
// in CabinComes. A change made here keeps the turn and the still pictures in step.
constexpr Tilted in_the_laboratory = {-1.3}, in_the_hall = {0.75};

// The needle and the light run at the same time, both for way_time. This step stands first in the
// scene see_open_lab, ahead of the creak and of FoldLattice, so that the light in the shaft fades
// while the lattice is still closed before it.
void CabinComes(Story& story, Callback end) {
  constexpr double way_time = 1.4;
  // The laboratory's needle itself turns by 2.05, from -1.3 to 0.75. Once see_open_lab is done,
  // needle_hall replaces it with the same picture, place and angle, so the exchange can't be seen.
  story.scene["spr_gloomyhall_needle_lab"].Animate(
      Property::Angle, {{0, softly, in_the_laboratory.by}, {way_time, softly, in_the_hall.by}});
  story.scene["spr_gloomyhall_shaft"].FadeTo(0, way_time);  // its light is seen through the lattice
  // The time has to match the animations above; a shorter one would no longer cover the whole turn
  // of the needle.
  HoldPlayer(story, way_time, std::move(end));
}

// The lattice folds to the left.
void FoldLattice(Story& story, Callback end) {
  const Object lattice = story.scene["anm_gloomyhall_door"];
  // Read once before anything moves, because both the first and the last key of the shift are
  // reckoned from it.
  const double x = lattice.Position().x;
  lattice.Animate(Property::Scale, {{0, evenly, 1, 1}, {fold_time, softly, folded, 1}});
  // Scaling alone would draw both edges towards the middle. Moving the middle left by half of the
  // lost width keeps the left edge where it was. With a width of 150 at x 760, the shift is 150 *
  // 0.92 / 2 = 69, so the middle ends at 691; the lattice is then 12 wide and its left edge is
  // still at 685. Both animations need the same time and the same easing for the edge to stay put
  // on the way.
  lattice.Animate(Property::X,
                  {{0, evenly, x}, {fold_time, softly, x - lattice.Size().x * (1 - folded) / 2}});
  HoldPlayer(story, fold_time, std::move(end));
}

// A mended pane is seen before it opens.
Act ShowsWhole(std::string use, std::string pane) {
  // The act is run long after the table has been built, so it owns its two strings instead of
  // referring to the arguments. It leaves them and `end` unchanged and can therefore be run again.
  return [use = std::move(use), pane = std::move(pane)](Story& story, const Callback& end) {
    constexpr double seen_for = 1.2;
    // The object's name is made from the event, so `use` must be the event of the very entry that
    // lists this act: "use_sign" gives "obj_stainedglass_use_sign".
    story.scene[Join("obj_stainedglass_", use)].SetPicture(pane);
    HoldPlayer(story, seen_for, end);
  };
}

// The board stands at depth 1, below the box with its windows.
const CloseUpRow studydoor = {
    .name = "studydoor",
    .at = {280, 319, 100, 300},
    .after = {"use_soporific"},
    .seen = {{.name = "coded", .after = {"use_negativewithcode"}},
             {.name = "keyhole", .after = {"win_studydoor"}},
             {.name = "open", .after = {"use_studykey"}}},
    .backdrop = "pictures/places/level3/gloomyhall_studydoor.svg",
    .pickups = {{.event = "get_arrowsymbol", .at = {-304, -40, 96, Nearer{13}}, .seen_at = {-42, 47, 26}},
                {.event = "get_stainedglassshard1",
                 .at = {-258, 172, 76, Nearer{13}},
                 .gives = "inv_stainedglassshard3",
                 .seen_at = {-34, 139, 26},
                 .own_look = true}},
    .uses = {{.event = "use_negativewithcode",
              .at = {0, -128, 400, 92, Nearer{11}},
              .sound = "photo",
              .tap_sound = "lock",
              .also_on = {"spr_studydoor_leaf"}},
             {.event = "use_studykey",
              .after = {"win_studydoor"},
              .at = {288, -20, 110, 150},
              .on = "spr_studydoor_leaf",
              .sound = "key",
              .tap_sound = "metal",
              .then = {PlaySound("door_open")}}},
    // The wheels are turned through the windows of the box, so only the locked one can be
    // touched.
    .taps = {{.object = "obj_studydoor_dial",
              .remark = "bbt_studydoor_use_negativewithcode",
              .tap_sound = "lock",
              .until = {"use_negativewithcode"},
              .at = {0, -27.5, 440, 335, Nearer{10}}},
             {.object = "anm_studydoor_cup",
              .remark = "bbt_studydoor_cup",
              .tap_sound = "metal",
              .until = {"win_studydoor"},
              .at = {288, -20, 110, 150, Nearer{1}},
              .on = "spr_studydoor_leaf"}},
    .scenery = {{.name = "leaf",
                 .picture = "nothing",
                 .until = {"use_studykey"},
                 .at = {0, -26, 800, 412, Nearer{-1}}},
                {.name = "dial",
                 .after = {"use_negativewithcode"},
                 .until = {"use_studykey"},
                 .at = {0, -27.5, 440, 335, Nearer{10}}},
                {.name = "negative",
                 .picture = "code_negative_strip",
                 .after = {"use_negativewithcode"},
                 .until = {"use_studykey"},
                 .at = {0, -128, 400, 92, Nearer{11}}},
                {.name = "door",
                 .picture = "pictures/places/level3/gloomyhall_studydoor_open.svg",
                 .after = {"use_studykey"},
                 .at = {0, 0, 800, 500, Nearer{12}}}},
    .puzzles = {{.name = "studydoor",
                 .after = {"use_negativewithcode"},
                 .make = MakeBoard<StudyDoorBoard>,
                 .then = {Music("moment", 20)}}},
};

// The two fuses form one group: each has its own event and place, while the sounds, the refusal of
// the cartridge and the slide at the end are written once for both. They may go in in either
// order, as neither lists the other in `after`; that is why the looks "purple" and "green" each
// depend on one fuse alone, and only "open" names both.
const CloseUpRow elevator = {
    .name = "elevator",
    .at = {888, 365, 92, 220},
    .after = {"use_soporific"},
    .seen = {{.name = "purple", .after = {"use_elevatorelement1"}},
             {.name = "green", .after = {"use_elevatorelement2"}},
             {.name = "open", .after = fuses}},
    .backdrop = "pictures/places/level3/gloomyhall_elevator.svg",
    .pickups = {{.event = "get_cartridge", .at = {-20, 168, 90}, .seen_at = {-40, 93}}},
    .uses = {{.group = {{.event = "use_elevatorelement1", .at = {-100, -60, 126, 230}},
                        {.event = "use_elevatorelement2", .at = {50, -60, 126, 230}}},
              .sound = "insert",
              .tap_sound = "metal",
              .refuses = {{"inv_cartridge", "bbt_elevator_cartridge"}},
              .then = {PlaySound("metal_slide")}}},
    .taps = {{.object = "anm_elevator_open_mmg",
              .remark = "bbt_elevator_open_mmg",
              .tap_sound = "metal",
              .until = fuses,
              .at = {250, -60, 240, 272}}},
};

// Two separate threads share this close-up. The ring removes the glass, which opens the search,
// and win_figurine then leaves the empty eye and the socket behind. The fragment uncovers the case
// button, whose place lies wholly within the fragment's 190 by 190. The lion sign and the glass
// overlap between y 109 and 133, so the sign needs the higher Nearer, 2 against 1. Since it leans
// on the glass, the entry for the ring also names it in `with_it`.
const CloseUpRow figurine = {
    .name = "figurine",
    .at = {416, 366, 150, 226},
    .after = {"use_soporific"},
    .seen = {{.name = "glass", .until = {"use_diamondring"}},
             {.name = "tiles", .until = {"use_patternedfragment"}},
             {.name = "socket", .after = {"win_figurine"}}},
    .backdrop = "pictures/places/level3/gloomyhall_figurine.svg",
    .pickups =
        {{.event = "get_lionsign2", .at = {-220, 148, 78, Nearer{2}}, .seen_at = {-26, 72}},
         {.event = "get_caseplus", .at = {266, 158, 116}, .object = "spr_figurine_case", .seen_at = {40, 90}},
         {.event = "get_casebutton",
          .after = {"use_patternedfragment"},
          .at = {266, -30, 76},
          .seen_at = {49, 12, 24}}},
    // The lion leans on the glass. Nearly everybody who has a revolver thinks of it here.
    .uses = {{.event = "use_diamondring",
              .at = {-84, -49, 400, 364, Nearer{1}},
              .sound = "glass_break",
              .tap_sound = "metal",
              .refuses = {{"inv_revolver", "bbt_figurine_revolver"}},
              .goes = SlidesInto(lower_edge),
              .with_it = {"get_lionsign2"}},
             {.event = "use_patternedfragment",
              .at = {266, -41, 190, Nearer{1}},
              .tap_sound = "stone",
              .goes = SwingsOpen(left_edge),
              .hollow = {0, 0, 63}}},
    .scenery = {{.name = "front",
                 .picture = "pictures/places/level3/gloomyhall_figurine_front.svg",
                 .after = {"use_diamondring"}},
                // The prize was one of the cat's eyes.
                {.name = "emptyeye", .after = {"win_figurine"}, .at = {-107, -90, 31, 25}}},
    .search =
        SearchRow{
            .after = {"use_diamondring"}, .in_sight = true, .gives = "inv_redeye", .then = {CloseCloseUp()}},
};

// The panes stand at x -180 and 180 and open independently of each other. The shard gives access
// to the stash element, the note and vardel, the sign to the red book and ostrakan. What can be
// taken lies at Nearer 1 and the panes at Nearer 2, so that a pane covers it until it swings away.
// Each figure ends at the inner edge of its pane: 324 wide around -207 and 270 wide around -180
// both reach to x -45. Each ShowsWhole has to repeat the event of its own entry.
const CloseUpRow stainedglass = {
    .name = "stainedglass",
    .at = {540, 236, 214, 204},
    .after = {"use_soporific"},
    .seen = {{.name = "knight_open", .after = {"use_stainedglassshard3"}},
             {.name = "villain_open", .after = {"use_sign"}}},
    .coin = {.number = 21, .at = {300, 176, 50}},
    .backdrop = "pictures/places/level3/gloomyhall_stainedglass.svg",
    .pickups = {{.event = "get_signetdecoration", .at = {0, 172, 84}, .seen_at = {0, 86}},
                {.event = "get_stashelement",
                 .after = {"use_stainedglassshard3"},
                 .at = {-132, 68, 92, Nearer{1}},
                 .seen_at = {-36, 60, 26}},
                {.event = "get_redbook",
                 .after = {"use_sign"},
                 .at = {180, 68, 92, Nearer{1}},
                 .seen_at = {50, 59, 28}}},
    .uses = {{.event = "use_stainedglassshard3",
              .at = {-180, -33, 270, 365, Nearer{2}},
              .sound = "glass",
              .tap_sound = "glass",
              .refuses = {{"inv_diamondring", "bbt_stainedglass_diamondring"}},
              .goes = SwingsOpen(left_edge),
              .shows = {ShowsWhole("use_stainedglassshard3", "knight_pane")}},
             {.event = "use_sign",
              .at = {180, -33, 270, 365, Nearer{2}},
              .sound = "metal_small",
              .tap_sound = "glass",
              .refuses = {{"inv_diamondring", "bbt_stainedglass_diamondring"}},
              .goes = SwingsOpen(right_edge),
              .shows = {ShowsWhole("use_sign", "villain_pane")}}},
    .notes = {{.name = "note",
               .after = {"use_stainedglassshard3"},
               .at = {-240, 74, 72, Nearer{1}},
               .text = "str_gloomyhall_stainedglass_note",
               .remark = "bbt_stainedglass_note",
               .event = "see_stainedglass_note",
               .then = {DiaryPage(7)}}},
    .scenery =
        {{.name = "vardel",
          .after = {"use_stainedglassshard3"},
          .comes = ComesAfter(0.7),
          .at = {-207, -33, 324, 365}},
         {.name = "ostrakan", .after = {"use_sign"}, .comes = ComesAfter(0.7), .at = {207, -33, 324, 365}}},
};

// The events make one chain. After see_gonebyelevator the soporific can be used, and use_soporific
// opens all four close-ups. From there the study key leads to the study, while both fuses lead to
// mg_repairs; win_repairs then allows see_open_lab, and that opens the way to rm_lab. The lattice,
// its tap, the shaft and the last two ways share the place 760, 319 with the size 150 by 300, so
// they have to be moved together. The way to the study covers x 130 to 330, which is exactly the
// left leaf's tap (130 to 230) and the study door's close-up (230 to 330).
const PlaceTable hall = {
    .closeups = {studydoor, elevator, figurine, stainedglass},

    .scenes = {{.event = "see_gonebyelevator",
                .shows = {Silence(),
                          Film("gloomyhall_gonebyelevator", "gears",
                               {ShotOf("gloomyhall_gonebyelevator_1"), ShotOf("gloomyhall_gonebyelevator_2"),
                                ShotOf("gloomyhall_gonebyelevator_3")})},
                .then = {Say("bbt_phrase_after_gonebyelevator"), Music("tension", 27), DiaryPage(6),
                         Goal("lab")}},
               {.event = "see_open_lab",
                .after = {"win_repairs"},
                .shows = {CabinComes, PlaySound("metal_creak"), FoldLattice},
                .then = {GoalDone("lab")}}},

    // The way up is open, and nobody knows what waits there.
    .arrivals = {{.after = {"win_repairs"}, .acts = {Music("moment", 25)}}},

    // The ways leave the lock and the fuses beside them free.
    .ways = {{.to = "rm_basement", .at = {64, 360, 118, 226}},
             // Through both halves of the door, behind what is still to be taken before it.
             {.to = "rm_ostrakanstudy",
              .after = {"use_studykey"},
              .at = {230, 319, 200, 300, Nearer{-Nearer::way_to_room - 1}}},
             {.to = "mg_repairs", .after = fuses, .at = {760, 319, 150, 300, Nearer{1}}},
             {.to = "rm_lab", .after = {"see_open_lab"}, .at = {760, 319, 150, 300}}},

    .uses = {{.event = "use_soporific",
              .after = {"see_gonebyelevator"},
              .at = {515, 470, 170, 185, Nearer{3}},
              .sound = "pour",
              .tap_sound = "cloth"}},
    .taps = {{.object = "obj_gloomyhall_sleep",
              .remark = "bbt_gloomyhall_sleep",
              .tap_sound = "cloth",
              .after = {"use_soporific"},
              .at = {540, 520, 290, 145, Nearer{3}}},
             {.object = "obj_gloomyhall_studydoor_left",
              .remark = "bbt_gloomyhall_studydoor_left",
              .tap_sound = "door_locked",
              .until = {"use_studykey"},
              .at = {180, 319, 100, 300}},
             {.object = "anm_gloomyhall_door",
              .remark = "bbt_gloomyhall_door",
              .tap_sound = "metal_locked",
              .until = {"see_open_lab"},
              .at = {760, 319, 150, 300}}},

    .scenery = {{.name = "needle_lab",
                 .picture = "floor_needle",
                 .until = {"see_open_lab"},
                 .at = {needle_at.x, needle_at.y, 92, in_the_laboratory}},
                {.name = "needle_hall",
                 .picture = "floor_needle",
                 .after = {"see_open_lab"},
                 .at = {needle_at.x, needle_at.y, 92, in_the_hall}},
                {.name = "shaft", .until = {"see_open_lab"}, .at = {760, 319, 150, 300, Nearer{-1}}}},

    .asleep_until = "see_gonebyelevator",
    .asleep_says = "bbt_gloomyhall_use_soporific",
    .collectible = "get_collect_item_3_2",
    .collectible_at = {970, 360, 66},
    .morph = "get_collect_morph_item_3_3",
    .morph_at = {618, 388, 46},
    .backdrop = "pictures/places/level3/gloomyhall.svg",
    .flames = {{.at = {1005, 325}, .size = 200}, {.at = {84, 306}, .size = 140}},
    .ambience = {{"hall"}, {.track = "crowd", .until = {"use_soporific"}}},
};

}  // namespace

// The caller owns the room. The table is a constant of this file, so a room made anew starts from
// the same data, and what has happened is kept apart from it, in the story.
std::unique_ptr<Room> MakeGloomyHall(Story& story) {
  return std::make_unique<StoryRoom>(story, "rm_gloomyhall", hall);
}

}  // namespace wendlecott
