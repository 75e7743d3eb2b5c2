// The preparation room: scales, a safe and a chained wardrobe. What hangs in it ends the chapter.
#include "levels/common/motions.h"
#include "levels/level1/level1.h"
#include "levels/level1/preparationroom/marisova.h"
#include "levels/level1/preparationroom/safe_board.h"
#include "levels/level1/preparationroom/scales_board.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// The bare board and the sheet on it share this spot. The safe's area has to cover it too: in the
// room that reaches from y 415 - 221 = 194 to 515, and the board from 198 to 274.
const Spot board = {762, 236, 164, 76};  // of cork, above the safe

// It closes the gap in the chains, and takes them down with it.
void DropChains(Story& story, Callback end) {
  constexpr double looks_up = 0.5, falls = 0.6, far_down = 520;
  constexpr Vec closeup_size = {800, 500};
  const Object chains = story.scene["obj_wardrobe_use_monstersign"];
  // As a child of the chains the sign falls and tilts with them.
  AddPicture(chains, "monstersign", {}, {140, 140});
  // Cropped to closeup_size, this window cuts the falling chains off at its edge, so they don't
  // drop across the rest of the screen.
  const Object window = chains.Parent().Add({.size = closeup_size, .depth = chains.Depth(), .input = false});
  window.SetCrop(Rect::Centred(closeup_size));
  chains.AttachTo(window, true);
  story.timers.Delay(looks_up, [&story] { story.PlaySound("chain"); });
  // Read only now that the chains hang in the window, since the fall is counted from there.
  const double y = chains.Position().y;
  // The equal keys at 0 and 0.5 s keep the chains still; without the second the fall would begin
  // at once. It ends at 1.1 s, when HoldPlayer lets the story go on.
  chains.Animate(Property::Y,
                 {{0, evenly, y}, {looks_up, evenly, y}, {looks_up + falls, speeding_up, y + far_down}});
  chains.Animate(Property::Angle,
                 {{0, evenly, 0}, {looks_up, evenly, 0}, {looks_up + falls, speeding_up, -0.2}});
  HoldPlayer(story, looks_up + falls, [chains, end = std::move(end)] {
    chains.SetAlpha(0);
    end();
  });
}

// The bound picture lasts until the sign is used, the open one comes only after see_evidence, and
// in between neither is seen. The wrench and the pincers are turned down with the same remark. The
// heavy weight for the scales is found here.
const CloseUpRow wardrobe = {
    .name = "wardrobe",
    .at = {196, 318, 380},
    .seen = {{.name = "bound", .until = {"use_monstersign"}}, {.name = "open", .after = {"see_evidence"}}},
    .backdrop = "pictures/places/level1/preparationroom_wardrobe.svg",
    .pickups = {{.event = "get_wrench", .at = {-250, 172, 90}, .seen_at = {-96, 180, 40}},
                {.event = "get_heavyweight", .at = {240, 166, 96}, .seen_at = {100, 168, 42, Nearer{1}}}},
    .uses = {{.event = "use_monstersign",
              .at = {0, -56, 600, 356},
              .sound = "metal_small",
              .tap_sound = "chain",
              .refuses = {{"inv_wrench", "bbt_wardrobe_use_monstersign"},
                          {"inv_pincers", "bbt_wardrobe_use_monstersign"}},
              .shows = {DropChains}}},
};

// Either weight is also taken on the other's place, so the player needn't know which gap is whose.
// The puzzle waits for both, and winning it frees the coin, the lever and the knob for the safe.
// The numbers of event and item differ for the key: get_key2 gives inv_key3.
const CloseUpRow scales = {
    .name = "scales",
    .at = {540, 396, 268},
    .seen = {{.name = "left_missing", .until = {"use_heavyweight"}},
             {.name = "left_full", .after = {"use_heavyweight"}, .until = {"win_scales"}},
             {.name = "right_missing", .until = {"use_lightweight"}},
             {.name = "right_full", .after = {"use_lightweight"}, .until = {"win_scales"}},
             {.name = "level", .after = {"win_scales"}}},
    .coin = {.number = 7, .after = {"win_scales"}, .at = {0, 150, 70}},
    .size = {900, 500},
    .backdrop = "pictures/places/level1/preparationroom_scales.svg",
    .pickups =
        {{.event = "get_key2", .at = {345, 158, 76}, .gives = "inv_key3", .seen_at = {87, 74, 28, Nearer{1}}},
         {.event = "get_lever", .after = {"win_scales"}, .at = {-140, 150, 92}, .seen_at = {-38, 78, 30}},
         {.event = "get_safeknob", .after = {"win_scales"}, .at = {140, 150, 92}, .seen_at = {38, 78, 28}}},
    .uses = {{.event = "use_heavyweight",
              .sound = "metal",
              .tap_sound = "metal",
              .also_on = {"obj_scales_use_lightweight"}},
             {.event = "use_lightweight",
              .sound = "metal",
              .tap_sound = "metal",
              .also_on = {"obj_scales_use_heavyweight"}}},
    .puzzles = {{.name = "scales",
                 .after = {"use_heavyweight", "use_lightweight"},
                 .make = MakeBoard<ScalesBoard>}},
};

// The light weight has no condition, because the scales need it before they give up the knob for
// this safe; tying it to use_safeknob would leave the player stuck. The knob is also taken
// anywhere on the door. The puzzle waits for knob and hint, in whatever order the table gets them.
const CloseUpRow safe = {
    .name = "safe",
    .at = {766, 415, 200},
    .area = Rect{-100, -221, 200, 321},  // with the board above it
    .seen = {{.name = "knob", .after = {"use_safeknob"}}, {.name = "open", .after = {"win_safe"}}},
    .always_open = true,  // with its notes
    .frame = FrameMode::UnderFrame,
    .size = {900, 500},
    .backdrop = "pictures/places/level1/preparationroom_safe.svg",
    .pickups = {{.event = "get_paper", .at = {184, 70, 84}, .seen_at = {-28, -99, 34}},
                {.event = "get_lightweight", .at = {326, 70, 84}, .seen_at = {30, -104, 34}},
                {.event = "get_spider", .after = {"win_safe"}, .at = {-174, 34, 120}, .seen_at = {2, 9, 34}}},
    .uses = {{.event = "use_safeknob",
              .sound = "safe_dial",
              .tap_sound = "metal_locked",
              .also_on = {"spr_safe_door"}},
             {.event = "use_hint",
              .at = {338, -136, 70},
              .sound = "paper",
              .tap_sound = "metal_locked",
              .refuses = {{"inv_paper", "bbt_safe_paper_wrong"}}}},
    .notes = {{.name = "newspaper",
               .at = {190, -136, 100},
               .text = "str_preparationroom_newspaper",
               .remark = "bbt_safe_newspaper"},
              {.name = "hint",
               .after = {"use_hint"},
               .at = {338, -136, 96, Nearer{1}},
               .text = "str_preparationroom_hint"}},
    .puzzles = {{.name = "safe", .after = {"use_safeknob", "use_hint"}, .make = MakeBoard<SafeBoard>}},
};

// The scenes are linked by their after events: see_evidence waits for use_monstersign,
// see_evidence2 for the click on the head, and the last two follow in turn until the chapter ends.
// An event renamed in one place only would break this chain. The darkness and the head share the
// span from see_evidence to see_evidence2, and the head at Nearer{60} lies over the darkness at
// Nearer{50}, so that it can still be clicked.
const PlaceTable preparation_room = {
    .closeups = {wardrobe, scales, safe},

    .scenes =
        {
            // The eye is drawn to the wardrobe.
            {.event = "see_suspiciousfind",
             .shows = {LookCloser({.object = "gzz_preparationroom_wardrobe",
                                   .scale = 1.4,
                                   .there = 1.7,
                                   .rests = 1.9,
                                   .back = 1.2,
                                   .sounds = {"story"},
                                   .remark = "bbt_phrase_suspiciousfind"})},
             .then = {Say("bbt_phrase_after_suspiciousfind"), Music("tension", 70)}},
            {.event = "see_evidence",
             .after = {"use_monstersign"},
             .shows = {Film("preparationroom_evidence", "story_2",
                            {ShotOf("preparationroom_evidence_1"), ShotOf("preparationroom_evidence_2"),
                             ShotOf("preparationroom_evidence_3")})},
             .then = {Music("moment", 20)}},
            {.event = "see_evidence2",
             .after = {"clk_evidence"},
             .shows = {Wait(0.8),
                       Film("preparationroom_evidence2", "story",
                            {ShotOf("preparationroom_evidence2_1"), ShotOf("preparationroom_evidence2_2")})},
             .then = {Music("danger", 79)}},
            {.event = "see_insidiousscoundrelmarisova", .after = {"see_evidence2"}, .shows = {MeetMarisova}},
            {.event = "see_deathtrap",
             .after = {"see_insidiousscoundrelmarisova"},
             .shows = {Film("preparationroom_deathtrap", "danger",
                            {ShotOf("preparationroom_deathtrap_1"), ShotOf("preparationroom_deathtrap_2"),
                             ShotOf("preparationroom_deathtrap_3")})},
             .then = {EndChapter("level2", "rm_preparationroom2")}},
        },

    .ways = {{.to = "rm_villainbase", .at = {938, 322, 172, 236}}},

    // Only the head matters while the darkness lies over the room.
    .notes = {{.name = "head",
               .after = {"see_evidence"},
               .until = {"see_evidence2"},
               .at = {512, 290, 300, Nearer{60}},
               .text = "str_preparationroom_head",
               .is_paper = false,
               .remark = "bbt_preparationroom_head",
               .event = "clk_evidence"}},
    .scenery = {{.name = "board", .at = board},
                {.name = "sheet", .after = {"use_hint"}, .at = board},
                {.name = "over",
                 .picture = "#2b0d16 #0d0508",
                 .after = {"see_evidence"},
                 .until = {"see_evidence2"},
                 .at = {512, 384, Screen::wide_width, Screen::field_height, Nearer{50}},
                 .covers = true}},

    .asleep_until = "see_suspiciousfind",
    .collectible = "get_collect_item_1_3",
    .collectible_at = {916, 516, 56},
    .morph = "get_collect_morph_item_1_6",
    .morph_at = {478, 232, 56, Nearer{1}},
    .backdrop = "pictures/places/level1/preparationroom.svg",
    .flames = {{.at = {372, 186}, .size = 420}},
    .ambience = {{"cave"}},
};

// Adds what the table doesn't say: the memory, the order in which the safe asks for its things,
// and the ways that are barred for a while.
class PreparationRoom : public StoryRoom {
 public:
  explicit PreparationRoom(Story& story) : StoryRoom(story, "rm_preparationroom", preparation_room) {}

  void Init() override {
    // The memory has to be stored before the room's stage is set; the lookups below come after
    // StoryRoom::Init because they need the objects of the table.
    BuildMemory(story_);
    StoryRoom::Init();
    // Not quite opaque, so the room still shows through the darkness.
    story_.scene["spr_preparationroom_over"].SetAlpha(0.7);
    // The knob of the safe is asked for first, whichever of its two empty places is clicked.
    const Object knob = story_.scene["obj_safe_use_safeknob"], hint = story_.scene["obj_safe_use_hint"];
    // ask takes the hint's own handler before On sets the new one; fetched inside the lambda it
    // would be the new one again, calling itself without end. The knob's handler is fetched at
    // each press instead. SafeBoard's door asks in the same order.
    hint.On(Touch::Press, [this, knob, ask = hint.Get(Touch::Press)](const Object& place) {
      (story_.Done("use_safeknob") ? ask : knob.Get(Touch::Press))(place);
    });
    LeadAlong(story_, "spr_preparationroom_board", "gzz_preparationroom_safe");
    // The ways that would lead out of the story are barred until she has come.
    const auto bar = [this] {
      // True only between the two events: the first film bars both marks, and once see_evidence2
      // is done the same call frees them with false.
      const bool barred = story_.Done("see_evidence") && !story_.Done("see_evidence2");
      for (const char* place : {"conflagration", "villainbase"}) story_.rules.map_marks.Bar(place, barred);
    };
    // bar holds this room's address, so it must not be called once the room is gone.
    for (const char* event : {"see_evidence", "see_evidence2"})
      story_.events.AddSubscriber(event, bar, Name());
  }
};

}  // namespace

std::unique_ptr<Room> MakePreparationRoom(Story& story) {
  return std::make_unique<PreparationRoom>(story);
}

}  // namespace wendlecott
