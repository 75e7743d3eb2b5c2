// The villain's base below the ruin: a globe, a bar, a table with a typewriter, and a grate before the way
// on.
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

constexpr double zoom_time = 0.3;
constexpr double look_time = 2;
constexpr double zoom_scale = 1.3;
constexpr Vec zoom_place = {-360, -30};
constexpr double stash_time = 1;

constexpr Vec globe_at = {250, 200};
constexpr Vec bar_at = {520, 190};
constexpr Vec table_at = {350, 430};
constexpr Vec grate_at = {770, 280};

// Steps closer to the grate and back again.
void LookAtGrate(Story& story) {
  const Object room = story.scene["rm_villainbase"];
  const auto zoom = [room](double scale, Vec place, Callback end = {}) {
    room.Animate(Property::Position, {{zoom_time, 0, place.x, place.y}});
    room.Animate(Property::Scale, {{zoom_time, 0, scale, scale}}, std::move(end));
  };
  story.locks.Lock(true);
  story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/aud_zoomin");
  story.audio.PlayAudio(AudioChannel::Voc, "common/audio/level1/aud_clk_zzgratezoom_villainbase_voc");
  story.rules.captions.ShowBbt("bbt_phrase_gratezoom");
  zoom(zoom_scale, zoom_place);
  story.timers.DelayFunc(look_time, [&story, zoom] {
    story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/aud_zoomout");
    zoom(1, {}, [&story] {
      story.locks.Lock(false);
      story.Finish("see_zzgratezoom");
      story.ui.objective.KeyTaskAdd("open_bars");
    });
  });
}

// The way to the stars is found; the globe shows what it hides.
bool IsGlobeToOpen(const Story& story) {
  return story.Done("win_superglobe") && !story.Done("see_open_globe");
}

void OpenGlobe(Story& story) {
  if (!IsGlobeToOpen(story)) return;
  story.locks.Lock(true);
  story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/level1/aud_hide_open2");
  story.timers.DelayFunc(stash_time, [&story] {
    story.locks.Lock(false);
    story.Finish("see_open_globe");
    story.audio.PlayMusEnv("common/audio/aud_tention3_mus");
  });
}

void Enter(Story& story) {
  if (IsGlobeToOpen(story)) story.closeups.GotoSubRoom("zz_globe", {.frame = FrameMode::UnderFrame});
}

void GoToStars(Story& story) {
  story.rules.gates.GotoMg("superglobe");
  story.closeups.CloseSubRoom();
}

// The box says how many pieces are still missing, whichever they are.
void CountPieces(Story& story) {
  constexpr const char* remarks[] = {"bbt_roundtable_use_skull", "bbt_roundtable_use_knuckles",
                                     "bbt_roundtable_use_dagger"};
  const int placed = story.Done("use_skull") + story.Done("use_knuckles") + story.Done("use_dagger");
  if (placed < 3) story.rules.captions.ShowBbt(remarks[placed]);
}

void HearBoxOpen(Story& story) {
  if (story.IsDue("get_alcoholsymbol"))
    story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/level1/aud_open_hide");
}

// Whichever of the three comes last.
Change OpenBox() {
  return If("use_knuckles", If("use_skull", If("use_dagger", Enable("spr_roundtable_alcoholsymbol"))));
}
Change WakeTypewriter() {
  return If("use_key3", If("use_lever", If("use_paper", Enable("obj_roundtable_clk_typewriter"))));
}

const PlaceTable villain_base = {
    .closeups =
        {
            // The way to the globe stays, also when nothing is left in it.
            {.name = "zz_globe",
             .frame = FrameMode::UnderFrame,
             .backdrop = "#2c3f57 #141d2b",
             .open = OpenGlobe},
            {.name = "zz_minibar",
             .finished_by = {"get_pipe", "use_alcoholsymbol"},
             .backdrop = "#5b3a2b #24140e"},
            {.name = "zz_roundtable",
             .finished_by = {"get_alcoholsymbol", "get_rustremover", "get_hint", "use_key3", "use_knuckles",
                             "use_skull", "use_dagger", "use_paper", "use_lever"},
             .coin = 1,
             .frame = FrameMode::UnderFrame,
             .backdrop = "#54452f #221b12"},
            {.name = "zz_grade",
             .finished_by = {"get_pincers", "use_metalhacksaw"},
             .frame = FrameMode::NotFrame,
             .close_button = Vec{360, -210},
             .backdrop = "#46494e #1b1d20"},
        },

    .pickups =
        {
            {.event = "get_dagger",
             .object = "spr_globe_dagger",
             .in_room = {Delete("spr_villainbase_globe_dagger")}},
            {.event = "get_monstersign", .object = "spr_globe_monstersign"},
            {.event = "get_pipe",
             .object = "spr_minibar_pipe",
             .in_room = {Delete("spr_villainbase_minibar_pipe")}},
            {.event = "get_alcoholsymbol", .object = "spr_roundtable_alcoholsymbol"},
            {.event = "get_rustremover",
             .object = "spr_roundtable_rustremover",
             .in_room = {Delete("spr_villainbase_roundtable_rustremover")}},
            {.event = "get_hint", .object = "obj_roundtable_clk_paper"},
            {.event = "get_pincers",
             .object = "spr_grade_pincers",
             .in_room = {Delete("spr_villainbase_grade_pincers")}},
        },

    .uses =
        {
            {.event = "use_globepart",
             .place = "obj_globe_use_globepart",
             .sound = "level1/aud_use_globepart_villainbase",
             .in_closeup = {Delete("obj_globe_use_globepart")},
             .then = GoToStars},
            {.event = "use_alcoholsymbol",
             .place = "obj_minibar_use_alcoholsymbol",
             .sound = "level1/aud_use_alcoholsymbol_villainbase",
             .in_closeup = {Delete("obj_minibar_use_alcoholsymbol")}},
            {.event = "use_knuckles",
             .place = "obj_roundtable_use_knuckles",
             .sound = "level1/aud_use_knuckles_villainbase",
             .in_closeup = {OpenBox(), Delete("obj_roundtable_use_knuckles")},
             .then = HearBoxOpen},
            {.event = "use_skull",
             .place = "obj_roundtable_use_skull",
             .sound = "level1/aud_use_skull_villainbase",
             .in_closeup = {OpenBox(), Delete("obj_roundtable_use_skull")},
             .then = HearBoxOpen},
            {.event = "use_dagger",
             .place = "obj_roundtable_use_dagger",
             .sound = "level1/aud_use_dagger_villainbase",
             .in_closeup = {OpenBox(), Delete("obj_roundtable_use_dagger")},
             .then = HearBoxOpen},
            {.event = "use_key3",
             .place = "obj_roundtable_use_key3",
             .sound = "level1/aud_use_key3_villainbase",
             .in_closeup = {WakeTypewriter(), Delete("obj_roundtable_use_key3")}},
            {.event = "use_lever",
             .place = "obj_roundtable_use_lever",
             .sound = "level1/aud_use_lever_villainbase",
             .in_closeup = {WakeTypewriter(), Enable("obj_roundtable_use_paper"),
                            Delete("obj_roundtable_use_lever")}},
            {.event = "use_paper",
             .place = "obj_roundtable_use_paper",
             .opens_early = true,
             .sound = "level1/aud_use_paper_villainbase",
             .in_closeup = {WakeTypewriter(), Delete("obj_roundtable_use_paper")}},
            {.event = "use_metalhacksaw",
             .place = "obj_grade_use_metalhacksaw",
             .sound = "level1/aud_use_metalhacksaw_villainbase",
             .in_closeup = {Delete("obj_grade_use_metalhacksaw")},
             .with_it = {"get_pincers"},
             .then = [](Story& story) { story.ui.objective.KeyTaskDone("open_bars"); }},
        },

    .looks =
        {
            {.event = "see_zzgratezoom",
             .object = "obj_villainbase_zzgratezoom",
             .at_once = {Delete("obj_villainbase_zzgratezoom")},
             .then = LookAtGrate,
             .finished_by_then = true},
            {.event = "clk_typewriter",
             .object = "obj_roundtable_clk_typewriter",
             .sound = "level1/aud_clk_typing",
             .in_room = {Enable("obj_roundtable_clk_paper"), Delete("obj_roundtable_clk_typewriter")}},
        },

    .taps =
        {
            {.place = "obj_globe_use_globepart",
             .remark = "bbt_globe_use_globepart",
             .sound = "level1/aud_xx_globe"},
            {.place = "obj_minibar_use_alcoholsymbol",
             .remark = "bbt_minibar_use_alcoholsymbol",
             .sound = "level1/aud_xx_cabinet"},
            {.place = "obj_roundtable_use_knuckles", .sound = "level1/aud_xx_box", .then = CountPieces},
            {.place = "obj_roundtable_use_skull", .sound = "level1/aud_xx_box", .then = CountPieces},
            {.place = "obj_roundtable_use_dagger", .sound = "level1/aud_xx_box", .then = CountPieces},
            {.place = "obj_roundtable_use_key3",
             .remark = "bbt_roundtable_use_key3",
             .sound = "level1/aud_xx_glow_metal_short"},
            {.place = "obj_roundtable_use_lever",
             .remark = "bbt_roundtable_use_lever",
             .sound = "level1/aud_xx_glow_metal_short"},
            {.place = "obj_roundtable_use_paper",
             .remark = "bbt_roundtable_use_paper",
             .sound = "level1/aud_xx_type"},
            {.place = "obj_grade_use_metalhacksaw",
             .remark = "bbt_grade_use_metalhacksaw",
             .sound = "level1/aud_xx_metal_door_handle"},
        },

    .notes =
        {
            {.object = "spr_roundtable_photo",
             .text = "str_villainbase_photo",
             .remark = "bbt_roundtable_photo"},
            {.object = "spr_globe_paper", .text = "str_villainbase_paper", .remark = "bbt_globe_paper"},
        },

    .gates =
        {
            {.gate = "grm_villainbase_conflagration", .at = Vec{512, 535}, .cursor = Cursor::Down},
            {.gate = "grm_villainbase_preparationroom", .opened_by = {"use_metalhacksaw"}, .at = grate_at},
            {.gate = "gho_villainbase_bar",
             .opened_by = {"use_alcoholsymbol"},
             .closed_by = "win_bar",
             .at = bar_at},
            {.gate = "gmg_villainbase_superglobe",
             .opened_by = {"use_globepart"},
             .closed_by = "win_superglobe",
             .at = globe_at},
        },

    .after = {{.event = "see_open_globe", .in_room = {Enable("spr_globe_monstersign")}}},

    .placed =
        {
            {"gzz_villainbase_globe", globe_at},
            {"gzz_villainbase_minibar", bar_at},
            {"gzz_villainbase_roundtable", table_at},
            {"gzz_villainbase_grade", grate_at},
            {"obj_villainbase_zzgratezoom", grate_at},
            {"spr_villainbase_collect_morph_item", {640, 440}},
            // On the table the box stands on the left and the typewriter on the right.
            {"obj_roundtable_use_knuckles", {-310, -90}},
            {"obj_roundtable_use_skull", {-200, -90}},
            {"obj_roundtable_use_dagger", {-90, -90}},
            {"spr_roundtable_alcoholsymbol", {-200, -90}},
            {"obj_roundtable_use_key3", {90, -90}},
            {"obj_roundtable_use_lever", {200, -90}},
            {"obj_roundtable_use_paper", {310, -90}},
            {"obj_roundtable_clk_typewriter", {200, -90}},
            {"obj_roundtable_clk_paper", {200, -90}},
            {"spr_roundtable_rustremover", {-200, 110}},
            {"spr_roundtable_photo", {0, 110}},
            {"spr_roundtable_collect", {200, 110}},
        },

    .backdrop = "#3a2b45 #15101c",
    .scenery = {"🕯️", "🗿", "🕸️"},
    .ambience = {"common/audio/level1/aud_villainbase_env"},
    .open = Enter,
    .morph = "get_collect_morph_item_1_5",
};

class VillainBase : public StoryRoom {
 public:
  explicit VillainBase(Story& story) : StoryRoom(story, "rm_villainbase", villain_base) {}

  void Init() override {
    StoryRoom::Init();
    // A first look at the grate comes before its close-up.
    const Object grate = story_.scene["gzz_villainbase_grade"];
    story_.scene["obj_villainbase_zzgratezoom"]
        .SetPicture("")
        .SetSize(grate.Size())
        .SetDepth(grate.Depth() + 1);
  }

  void PreOpen() override {
    const bool is_first_visit = !story_.Done("opn_villainbase");
    StoryRoom::PreOpen();
    if (is_first_visit) story_.audio.PlayMusEnv("common/audio/aud_danger_moment_4_mus");
    Value& changed_after_the_bar = story_.progress.StateOf("opn_villainbase")["mus"];
    if (story_.Done("win_bar") && !changed_after_the_bar.Flag()) {
      changed_after_the_bar = true;
      story_.audio.PlayMusEnv("common/audio/aud_danger_3_mus");
    }
    // With its last part in, the globe is a puzzle first.
    const bool is_puzzle = story_.Done("use_globepart") && !story_.Done("win_superglobe");
    story_.scene["gzz_villainbase_globe"].Switch(!is_puzzle);
  }
};

}  // namespace

std::unique_ptr<Room> MakeVillainBase(Story& story) {
  return std::make_unique<VillainBase>(story);
}

}  // namespace wendlecott
