// The preparation room: scales, a safe and a chained wardrobe. What hangs in it ends the chapter.
#include "levels/level1/level1.h"
#include "levels/level1/preparationroom/ending.h"
#include "levels/level1/preparationroom/safe_board.h"
#include "levels/level1/preparationroom/scales_board.h"

namespace wendlecott {

namespace {

constexpr double look_time = 1;      // at the head, at least
constexpr double breath_time = 0.8;  // after it

void LockFor(Story& story, double seconds, Callback end = {}) {
  constexpr const char* lock = "head";
  story.locks.CustomLock(true, lock);
  story.timers.DelayFunc(seconds, [&story, end = std::move(end)] {
    story.locks.CustomLock(false, lock);
    if (end) end();
  });
}

void CatchBreath(Story& story) {
  LockFor(story, breath_time, [&story] { GoOnWithEnding(story); });
}

const PlaceTable preparation_room = {
    .closeups =
        {
            {.name = "zz_wardrobe",
             .finished_by = {"get_wrench", "get_heavyweight", "use_monstersign"},
             .backdrop = "#4a3426 #1f1510",
             .close = GoOnWithEnding},
            {.name = "zz_scales",
             .finished_by = {"get_lever", "get_key2", "get_safeknob", "use_heavyweight", "use_lightweight"},
             .coin = 7,
             .size = {900, 500},
             .backdrop = "#3d4450 #191c24"},
            {.name = "zz_safe",
             .frame = FrameMode::UnderFrame,
             .size = {900, 500},
             .backdrop = "#4d4a44 #22201d"},
        },

    .pickups =
        {
            {.event = "get_wrench",
             .object = "spr_wardrobe_wrench",
             .in_room = {Delete("spr_preparationroom_wardrobe_wrench")}},
            {.event = "get_heavyweight",
             .object = "spr_wardrobe_heavyweight",
             .in_room = {Delete("spr_preparationroom_wardrobe_heavyweight")}},
            {.event = "get_paper",
             .object = "spr_safe_paper",
             .in_room = {Delete("spr_preparationroom_safe_paper")}},
            {.event = "get_lightweight",
             .object = "spr_safe_lightweight",
             .in_room = {Delete("spr_preparationroom_safe_lightweight")}},
            {.event = "get_spider", .object = "spr_safe_spider"},
            {.event = "get_key2",
             .object = "spr_scales_key2",
             .gives = "inv_key3",
             .in_room = {Delete("spr_preparationroom_scales_key2")}},
            {.event = "get_lever", .object = "spr_scales_lever"},
            {.event = "get_safeknob", .object = "spr_scales_safeknob"},
        },

    .uses =
        {
            {.event = "use_heavyweight",
             .place = "obj_scales_use_heavyweight",
             .sound = "level1/aud_use_heavyweight_preparationroom",
             .in_closeup = {Delete("obj_scales_use_heavyweight")}},
            {.event = "use_lightweight",
             .place = "obj_scales_use_lightweight",
             .sound = "level1/aud_use_lightweight_preparationroom",
             .in_closeup = {Delete("obj_scales_use_lightweight")}},
            {.event = "use_safeknob",
             .place = "obj_safe_use_safeknob",
             .sound = "level1/aud_use_safeknob_preparationroom",
             .in_closeup = {Delete("obj_safe_use_safeknob")}},
            {.event = "use_hint",
             .place = "obj_safe_use_hint",
             .sound = "level1/aud_use_hint_preparationroom",
             .in_closeup = {Enable("spr_safe_hint"), Delete("obj_safe_use_hint")}},
            {.event = "use_monstersign",
             .place = "obj_wardrobe_use_monstersign",
             .sound = "level1/aud_use_monstersign_preparationroom",
             .in_closeup = {Delete("obj_wardrobe_use_monstersign")}},
        },

    .taps =
        {
            {.place = "obj_scales_use_heavyweight",
             .remark = "bbt_scales_use_heavyweight",
             .sound = "level1/aud_xx_scales"},
            {.place = "obj_scales_use_lightweight",
             .remark = "bbt_scales_use_lightweight",
             .sound = "level1/aud_xx_scales"},
            {.place = "obj_safe_use_safeknob",
             .remark = "bbt_safe_use_safeknob",
             .sound = "level1/aud_xx_safe1"},
            {.place = "obj_safe_use_hint",
             .sound = "level1/aud_xx_safe1",
             .then =
                 [](Story& story) {
                   story.rules.captions.ShowBbt(story.Done("use_safeknob") ? "bbt_safe_use_hint"
                                                                           : "bbt_safe_use_safeknob");
                 }},
            {.place = "obj_wardrobe_use_monstersign",
             .remark = "bbt_wardrobe_use_monstersign",
             .sound = "level1/aud_xx_chain"},
        },

    .notes =
        {
            {.object = "spr_safe_newspaper",
             .text = "str_preparationroom_newspaper",
             .remark = "bbt_safe_newspaper"},
            {.object = "spr_safe_hint", .text = "str_preparationroom_hint"},
            {.object = "spr_preparationroom_head",
             .text = "str_preparationroom_head",
             .remark = "bbt_preparationroom_head",
             .looked_at = "clk_evidence",
             .then = CatchBreath},
        },

    .gates = {{.gate = "grm_preparationroom_villainbase", .cursor = Cursor::Down}},

    .after =
        {
            {.event = "win_scales",
             .closeup = "zz_scales",
             .in_closeup = {If("win_scales", Enable("spr_scales_lever")),
                            If("win_scales", Enable("spr_scales_safeknob")),
                            If("win_scales", Enable("spr_scales_collect"))}},
            {.event = "win_safe",
             .closeup = "zz_safe",
             .in_closeup = {If("win_safe", Enable("spr_safe_spider"))}},
            {.event = "see_evidence",
             .in_room = {Enable("obj_preparationroom_over"), Enable("spr_preparationroom_head")}},
            {.event = "see_evidence2",
             .in_room = {Delete("obj_preparationroom_over"), Delete("spr_preparationroom_head")}},
        },

    // Around the two puzzles.
    .placed =
        {
            {"spr_scales_lever", {-140, 152}},
            {"spr_scales_collect", {0, 152}},
            {"spr_scales_safeknob", {140, 152}},
            {"spr_scales_key2", {345, 165}},
            {"spr_safe_spider", {-174, 0}},
            {"spr_safe_newspaper", {180, -130}},
            {"spr_safe_hint", {340, -130}},
            {"obj_safe_use_hint", {340, -130}},
            {"spr_safe_paper", {180, 90}},
            {"spr_safe_lightweight", {340, 90}},
            {"spr_preparationroom_head", {512, 300}},
        },

    .backdrop = "#4a4038 #1c1714",
    .scenery = {"🕯️", "🎭", "🕸️", "🪞", "🕯️"},
    .ambience = {"common/audio/level1/aud_preparationroom_env"},
    .open = GoOnWithEnding,
    .collectible = "get_collect_item_1_3",
    .morph = "get_collect_morph_item_1_6",
};

class PreparationRoom : public StoryRoom {
 public:
  explicit PreparationRoom(Story& story) : StoryRoom(story, "rm_preparationroom", preparation_room) {}

  void Init() override {
    BuildEnding(story_);
    StoryRoom::Init();
    AddPuzzle("scales", "zz_scales", std::make_unique<ScalesBoard>(story_));
    AddPuzzle("safe", "zz_safe", std::make_unique<SafeBoard>(story_));
    ShowHead();
  }

 private:
  // The head lies over the darkness, and has a face when it is looked at.
  void ShowHead() {
    const Object head = story_.scene["spr_preparationroom_head"];
    head.SetDepth(60).SetSize({150, 150});
    head.On(Touch::Press, [this, open = head.Get(Touch::Press)](const Object& pressed) {
      open(pressed);
      story_.audio.PlayAudio(AudioChannel::Voc, "common/audio/level1/aud_evidence_voc");
      LockFor(story_, look_time);
    });
    const Object big = story_.scene["spr_preparationroom_head_big"];
    for (const Object text : big.Children()) text.SetY(120);
    big.SetPosition({512, 370})
        .Add({.kind = Kind::Picture,
              .at = {0, -70},
              .size = {200, 200},
              .input = false,
              .picture = head.Picture()});
  }
};

}  // namespace

std::unique_ptr<Room> MakePreparationRoom(Story& story) {
  return std::make_unique<PreparationRoom>(story);
}

}  // namespace wendlecott
