// The hall: first the traces of a fight, then a fireplace, a painting in pieces, and a door behind a cloth.
#include <utility>

#include "levels/common/motions.h"
#include "levels/level1/hall/ring_lock_board.h"
#include "levels/level1/level1.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// The board held the cloth: both go together, and neither is seen again when the first one has gone.
void TakeDownCloth(Story& story, Callback end) {
  // Only the cloth is given `end`. The board gets an empty callback, as `end` would otherwise run
  // twice.
  LiftAway(story, story.scene["obj_secretdoor_cloth"], std::move(end));
  LiftAway(story, story.scene["obj_secretdoor_clk_cover"], [] {});
}

// Everything waits for clk_cover, which takes down the cloth and frees get_paintingelement2. The
// lock part and the button both need it, but may follow in either order; the puzzle comes when
// both are in. The states in `seen` overlap: with both parts in, the conditions of "whole",
// "button" and "rings" all hold. Depth keeps the plate at -1 below the cloth at 2, and the board
// at 3 above it. The button's picture shares the cloth's depth, which does no harm, as it appears
// after the cloth has gone.
const CloseUpRow secretdoor = {
    .name = "secretdoor",
    .at = {115, 310, 200, 350},
    .seen = {{.name = "whole", .after = {"use_lockpart"}},
             {.name = "button", .after = {"use_button"}},
             {.name = "rings", .after = {"use_lockpart", "use_button"}},
             {.name = "covered", .until = {"clk_cover"}},
             {.name = "unknown", .until = {"see_cluesearchmode_1"}}},
    .backdrop = "pictures/places/level1/hall_secretdoor.svg",
    .pickups = {{.event = "get_paintingelement2",
                 .at = {310, 150, 84},
                 .gives = "inv_paintingelement4",
                 .seen_at = {99, 158, 30}}},
    // The lock waits below the cloth, and is seen while that is lifted.
    .uses = {{.event = "use_lockpart",
              .needs = {"clk_cover"},
              .at = {0, 0, 380},
              .on = "spr_secretdoor_plate",
              .sound = "lock",
              .tap_sound = "metal"},
             {.event = "use_button",
              .needs = {"clk_cover"},
              .at = {108, 0, 96, Nearer{1}},
              .on = "spr_secretdoor_plate",
              .sound = "button",
              .tap_sound = "metal",
              .opens_early = true}},
    .looks = {{.event = "clk_cover",
               .at = {10, 30, 400, 110, Tilted{0.12}, Nearer{3}},
               .sound = "wood_break",
               .with_it = {"get_paintingelement2"},
               .shows = {TakeDownCloth}}},
    .taps = {{.object = "obj_secretdoor_cloth",
              .remark = "bbt_secretdoor_clk_cloth",
              .tap_sound = "cloth",
              .until = {"clk_cover"},
              .at = {0, -20, 520, 444, Nearer{2}}}},
    .scenery = {{.name = "plate",
                 .picture = "nothing",
                 .until = {"use_lockpart", "use_button"},
                 .at = {0, -8, 430, 414, Nearer{-1}}},  // no more than the cloth hides
                {.name = "red_button",
                 .picture = "button",
                 .after = {"use_button"},
                 .until = {"use_lockpart"},
                 .at = {108, 0, 96, Nearer{2}}}},
    .puzzles = {{.name = "secretdoor",
                 .after = {"use_lockpart", "use_button"},
                 .make = MakeBoard<RingLockBoard>,
                 .comes = true,
                 .then = {GoalDone("to_secretroom")}}},
};

// Glue comes before the pieces. Both uses cover the same 294 by 375, and the glue's place lies
// nearer, so it is met first; a piece offered too early gets a remark of its own through
// `refuses`. The pieces come from other close-ups: get_paintingelement2 at the secret door and
// get_paintingelement3 in the fireplace both give inv_paintingelement4. Neither of them waits for
// this painting, so the order can't run into a circle. The switch handle depends on neither glue
// nor pieces.
const CloseUpRow painting = {
    .name = "painting",
    .at = {512, 188, 144, 175},
    .seen = {{.name = "torn", .until = {"use_glue1"}},
             {.name = "glued", .after = {"use_glue1"}, .until = {"use_paintingelement4"}}},
    .backdrop = "pictures/places/level1/hall_painting.svg",
    .pickups = {{.event = "get_switchhandle", .at = {298, 104, 100}, .seen_at = {120, 92, 32}}},
    // There is enough glue left for another job.
    .uses = {{.event = "use_glue1",
              .at = {0, 0, 294, 375, Nearer{1}},
              .item = "inv_glue",
              .object = "obj_painting_use_glue",
              .sound = "glue",
              .tap_sound = "wood",
              .remark = "bbt_painting_use_glue",
              .refuses = {{"inv_paintingelement4", "bbt_painting_use_paintingelement4_wrong"}},
              .keeps_item = true},
             {.event = "use_paintingelement4",
              .after = {"use_glue1"},
              .at = {0, 0, 294, 375},
              .tap_sound = "wood"}},
};

// A chain of three steps: the fleur-de-lis swings the grate open, the vacuum cleaner clears the
// ash, and get_paintingelement3 can be taken. Each step names the one before in `after`, and the
// states grate, ash and vacuum follow one another without overlap. The grate lies nearest, at 2,
// and the piece at 1. The emblem, the glue, the coin and the two notes stand outside the chain and
// can be had with the grate still shut, so the glue for the painting doesn't wait for the cleaner.
const CloseUpRow fireplace = {
    .name = "fireplace",
    .at = {899, 398, 156},
    .seen = {{.name = "grate", .until = {"use_fleurdelis"}},
             {.name = "ash", .after = {"use_fleurdelis"}, .until = {"use_vacuumcleaner"}},
             {.name = "vacuum", .after = {"use_vacuumcleaner"}}},
    .coin = {.number = 6, .at = {290, 164, 54}, .seen_at = {97, 60}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level1/hall_fireplace.svg",
    .pickups = {{.event = "get_lordemblem", .at = {-130, -172, 80}, .seen_at = {-96, -148, 30}},
                {.event = "get_glue", .at = {30, -172, 80}, .seen_at = {-65, -152, 40}},
                {.event = "get_paintingelement3",
                 .after = {"use_vacuumcleaner"},
                 .at = {0, 136, 84, Nearer{1}},
                 .gives = "inv_paintingelement4",
                 .seen_at = {21, 62, 26}}},
    .uses = {{.event = "use_fleurdelis",
              .at = {0, 53, 280, Nearer{2}},
              .tap_sound = "metal_locked",
              .goes = SwingsOpen(left_edge, "metal_door")},
             {.event = "use_vacuumcleaner",
              .after = {"use_fleurdelis"},
              .at = {0, 122, 250, 150},
              .sound = "vacuum",
              .tap_sound = "cloth"}},
    .notes = {{.name = "photo",
               .at = {-290, -172, 92},
               .seen_at = {-122, -145, 27},
               .text = "str_hall_fireplace_photo",
               .is_paper = false,
               .remark = "bbt_fireplace_photo"},
              {.name = "book",
               .at = {-286, 142, 90},
               .seen_at = {-103, 68, 34},
               .text = "str_hall_fireplace_book",
               .remark = "bbt_fireplace_book"}},
    .scenery = {{.name = "cleaner",
                 .picture = "vacuumcleaner",
                 .after = {"use_vacuumcleaner"},
                 .comes = {.by = {160, -18}, .grows = {0.75, 0.75}, .seconds = 0.6, .fades = false},
                 .at = {-160, 140, 120}}},
};

// The clue search comes first. Its win leads to the scene see_cluesearchmode_1, and that event
// wakes the hall and ends the door's "unknown" state, so the name has to agree in all these
// places. The closer look takes 0.3 + 1.4 + 0.3 = 2 seconds. The scene sets the goal
// to_secretroom, which the door's puzzle fulfils. Two ways lie behind close-ups and wait for what
// is done there: the secret room for win_secretdoor, the search for the mended painting. The way
// to the mansion waits for no event of its own.
const PlaceTable hall = {
    .closeups = {secretdoor, painting, fireplace},

    // The traces end at a wall. A closer look at it, then the hall is open.
    .scenes = {{.event = "see_cluesearchmode_1",
                .after = {"win_cluesearchmode_1"},
                .shows = {Silence(),
                          Film("hall_cluesearchmode_1", "story_2",
                               {ShotOf("hall_traces_1"), ShotOf("hall_traces_2"), ShotOf("hall_traces_3")}),
                          Music("danger", 79), Say("bbt_phrase_secretentrance"),
                          LookCloser({.object = "gzz_hall_secretdoor",
                                      .scale = 1.15,
                                      .there = 0.3,
                                      .rests = 1.4,
                                      .back = 0.3})},
                .then = {DiaryPage(3), GoalDone("find_wendlecott", "to_secretroom"), Goal("to_secretroom")}}},

    .arrivals = {{.after = {"win_paintingsroom"}, .acts = {Music("cellar", 89)}}},

    .clue_search = ClueSearchRow{.number = "1",
                                 .clues = {{.name = "rag", .at = {892, 244, 64, Tilted{0.5}}},
                                           {.name = "footprint", .at = {566, 500, 64, Tilted{-0.4}}},
                                           {.name = "handprint", .at = {330, 176, 64, Tilted{0.3}}},
                                           {.name = "broken_vase", .at = {304, 484, 64, Tilted{0.3}}}},
                                 .shows = {Wait(3.2)},
                                 .then = {Goal("find_wendlecott")}},

    .ways = {{.to = "rm_secretroom", .after = {"win_secretdoor"}, .behind = "secretdoor"},
             {.to = "rm_wendlecottsmansion", .at = {900, 593, 170, 85}},
             {.to = "ho_paintingsroom", .after = {"use_paintingelement4"}, .behind = "painting"}},

    .asleep_until = "see_cluesearchmode_1",
    .collectible = "get_collect_item_1_2",
    .collectible_at = {986, 238, 60},
    .morph = "get_collect_morph_item_1_3",
    .morph_at = {253, 312, 46, Nearer{1}},
    .backdrop = "pictures/places/level1/hall.svg",
    .flames = {{.at = {954, 234}, .size = 240}},
    .ambience = {{"hall"}},
};

class Hall : public StoryRoom {
 public:
  explicit Hall(Story& story) : StoryRoom(story, "rm_hall", hall) {}

  // The painting hangs straight again when only the monogram is left behind it.
  void PreOpen() override {
    constexpr int all_pictures = 16;
    StoryRoom::PreOpen();
    // Read from the searches at each opening, so the hall keeps no state for it. With 15 pictures
    // found the painting stays as the room's own preparation left it; from 16 on it is replaced.
    if (story_.rules.searches.FoundCount("paintingsroom") < all_pictures) return;
    story_.scene.Find("gho_hall_paintingsroom").SetPicture("hall_painting");
  }
};

}  // namespace

std::unique_ptr<Room> MakeHall(Story& story) {
  return std::make_unique<Hall>(story);
}

}  // namespace wendlecott
