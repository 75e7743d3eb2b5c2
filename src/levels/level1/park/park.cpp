// The park: where the chapter begins. A frightened man, a locked gate, and five places to look into.
#include "levels/common/cutscene.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

constexpr const char* ambience = "common/audio/level1/aud_park_env";
constexpr const char* man = "obj_park_clk_frightenedguy_pers";
constexpr Vec man_place = {512, 330};
constexpr double run_time = 1;   // in which he is gone
constexpr double door_time = 1;  // of the safe

// Something runs through the park. A closer look, then it is the player's turn.
void LookAround(Story& story) {
  constexpr double near = 1.2, zoom_time = 0.4, back_time = 2, end_time = 2.4;
  const Object room = story.scene["rm_park"];
  const Vec shift = man_place * (1 - near);
  story.locks.Lock(true);
  story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/aud_zoomin");
  story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/level1/aud_cat_runs");
  story.timers.DelayFunc(back_time,
                         [&story] { story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/aud_zoomout"); });
  room.Animate(Property::Position, {{0, 0, 0, 0},
                                    {zoom_time, 0, shift.x, shift.y},
                                    {back_time, 0, shift.x, shift.y},
                                    {end_time, 0, 0, 0}});
  room.Animate(Property::Scale,
               {{0, 0, 1, 1}, {zoom_time, 0, near, near}, {back_time, 0, near, near}, {end_time, 0, 1, 1}},
               [&story] {
                 story.locks.Lock(false);
                 story.Finish("see_intro");
                 story.audio.PlayMusEnv("common/audio/aud_danger_1_mus");
                 story.rules.tutorial.TutorialShow("tutorial_page_1");
               });
}

void ShowIntro(Story& story) {
  story.audio.StopAllEnv();
  PlayCutscene(story, "park_intro",
               {{.pictures = {"🌙", "🚗", "🌳"}, .text = "sub_park_intro_1"},
                {.pictures = {"🏚️", "🌫️"}, .text = "sub_park_intro_2"},
                {.pictures = {"👹", "🐾"}, .text = "sub_park_intro_3", .backdrop = "#4b2530 #16090d"}},
               [&story] {
                 story.scene["rm_park"].SetTint({1, 1, 1});
                 story.audio.PlayMusEnv();
                 story.audio.EnvPlay({ambience}, 1);
                 LookAround(story);
               });
}

void RunAway(Story& story) {
  story.locks.Lock(true);
  story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/level1/aud_runing_away");
  story.scene[man].Animate(
      Property::Position, {{0, 0, man_place.x, man_place.y}, {run_time, 1, Screen::wide_width, man_place.y}},
      [&story] {
        story.locks.Lock(false);
        story.Finish("see_frightenedguy");
        story.rules.captions.ShowBbt("bbt_phrase_after_frightenedguy");
        story.ui.objective.KeyTaskAdd("enter_mansion",
                                      [&story] { story.rules.tutorial.TutorialShow("tutorial_page_15"); });
        story.rules.diary.AddPageDiary(1);
      });
}

void TalkToFrightenedMan(Story& story) {
  story.rules.dialogues.DialogCharacterStart({.object = "frightenedguy",
                                              .speakers = {{"talk", "😱", "str_frightenedguy"}},
                                              .phrases = std::vector<Phrase>(3),
                                              .in_room = man,
                                              .end = [&story] { RunAway(story); }});
}

// The mini-game has opened the lock; the safe's door swings open when the player looks.
void OpenSafe(Story& story) {
  if (story.Done("see_open_trucksafe") || !story.Done("win_compartments")) return;
  story.locks.Lock(true);
  story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/level1/aud_open_safe");
  story.timers.DelayFunc(door_time, [&story] {
    story.locks.Lock(false);
    story.Finish("see_open_trucksafe");
  });
}

// New music for the return from the picnic, once in the game.
void PlayMusicAfterPicnic(Story& story) {
  if (!story.Done("win_littlepicnic")) return;
  Value& played = story.progress.StateOf("opn_park")["mus"];
  if (played.Flag()) return;
  played = true;
  story.audio.PlayMusEnv("common/audio/aud_tention1_mus");
}

void Enter(Story& story) {
  const auto seen = [&](std::string_view page) { return story.rules.tutorial.TutorialIsShown(page); };
  const auto explain = [&](std::string_view page) { story.rules.tutorial.TutorialShow(page); };
  if (!story.Done("see_intro")) return ShowIntro(story);
  if (story.Done("win_compartments") && !story.Done("see_open_trucksafe")) {
    story.closeups.GotoSubRoom("zz_truck", {.from = Vec{527, 232}});
  }
  PlayMusicAfterPicnic(story);
  if (seen("tutorial_page_1"))
    explain(story.Done("see_frightenedguy") ? "tutorial_page_15" : "tutorial_page_13");
  if (seen("tutorial_page_15")) explain("tutorial_page_2");
  if (story.Done("use_honey")) explain("tutorial_page_14");
  if (story.Done("use_magnet")) explain("tutorial_page_16");
  if (story.Done("use_wendlecottssymbol")) explain("tutorial_page_17");
}

// The wallet needs all three of its buttons.
void ExplainWallet(Story& story) {
  if (story.IsDue("use_walletbutton")) story.rules.tutorial.TutorialShow("tutorial_page_8");
}

void ToTheSafesLock(Story& story) {
  if (!story.Done("use_mechanismpart1") || !story.Done("use_mechanismpart2")) return;
  story.rules.gates.GotoMg("compartments");
  story.closeups.CloseSubRoom();
}

void ClickSafe(Story& story) {
  const bool has_part = story.Done("use_mechanismpart1") || story.Done("use_mechanismpart2");
  story.rules.captions.ShowBbt(has_part ? "bbt_truck_use_mechanismpart2" : "bbt_truck_use_mechanismpart1");
}

// With the hose in the tank and the vase below it the fuel runs.
void PourFuel(Story& story) {
  if (story.Done("use_hose") && story.Done("use_vase"))
    story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/level1/aud_pour_gas");
}

const PlaceTable park = {
    .closeups =
        {
            {.name = "zz_gates",
             .finished_by = {"get_walletbutton1", "get_walletbutton2", "use_magnet", "use_wendlecottssymbol"},
             .backdrop = "#4a5560 #20262c",
             .open =
                 [](Story& story) {
                   if (story.Done("get_magnet") && !story.Done("use_magnet")) {
                     story.rules.tutorial.TutorialShow("tutorial_page_5");
                   }
                 }},
            {.name = "zz_roses",
             .finished_by = {"get_wallet", "get_walletbutton3", "get_hose", "get_lockpart", "use_rakes",
                             "use_mitten", "use_signet", "get_paintingelement1"},
             .coin = 8,
             .frame = FrameMode::UnderFrame,
             .backdrop = "#3f5a3a #1b2a1c"},
            {.name = "zz_basketpicnic",
             .finished_by = {"get_rakes", "use_honey"},
             .frame = FrameMode::NotFrame,
             .close_button = Vec{360, -210},
             .backdrop = "#57703c #26351d",
             .pre_open =
                 [](Story& story) {
                   story.audio.EnvPlay({ambience, "common/audio/level1/aud_insect_env"}, 1);
                 },
             .close =
                 [](Story& story) {
                   if (story.rooms.IsSwitching()) return;
                   story.audio.EnvPlay({ambience}, 1);
                   if (story.Done("use_honey") && !story.Done("opn_littlepicnic"))
                     story.rules.tutorial.TutorialShow("tutorial_page_14");
                 }},
            {.name = "zz_motorbike",
             .finished_by = {"get_magnet", "get_vasewithfuel", "use_hose", "use_vase", "use_meatchopper",
                             "win_motorbike"},
             .frame = FrameMode::UnderFrame,
             .backdrop = "#4b4a48 #211f1e",
             .open =
                 [](Story& story) {
                   if (!story.Done("clk_bag")) story.rules.tutorial.TutorialShow("tutorial_page_3");
                 }},
            {.name = "zz_truck", .backdrop = "#5a4634 #261c14", .open = OpenSafe},
        },

    .pickups =
        {
            {.event = "get_walletbutton1",
             .object = "spr_gates_walletbutton1",
             .gives = "inv_walletbutton",
             .then = ExplainWallet},
            {.event = "get_walletbutton2",
             .object = "spr_gates_walletbutton2",
             .gives = "inv_walletbutton",
             .then = ExplainWallet},
            {.event = "get_walletbutton3",
             .object = "spr_roses_walletbutton3",
             .gives = "inv_walletbutton",
             .then = ExplainWallet},
            {.event = "get_wallet",
             .object = "spr_roses_wallet",
             .in_room = {Delete("spr_park_roses_wallet")},
             .with_it = {"get_paintingelement1"},
             .takes_coin = true,
             .then = ExplainWallet},
            {.event = "get_paintingelement1",
             .object = "spr_roses_paintingelement1",
             .gives = "inv_paintingelement4",
             .with_it = {"get_wallet"}},
            {.event = "get_hose", .object = "spr_roses_hose", .in_room = {Delete("spr_park_roses_hose")}},
            {.event = "get_lockpart",
             .object = "spr_roses_lockpart",
             .in_room = {Delete("spr_park_roses_lockpart")}},
            {.event = "get_rakes",
             .object = "spr_basketpicnic_rakes",
             .in_room = {Delete("spr_park_basketpicnic_rakes")}},
            {.event = "get_magnet",
             .object = "spr_motorbike_magnet",
             .in_room = {Delete("spr_park_motorbike_magnet")},
             .with_it = {"get_hypnotic"}},
            {.event = "get_hypnotic", .object = "spr_motorbike_hypnotic", .with_it = {"get_magnet"}},
            {.event = "get_vasewithfuel", .object = "spr_motorbike_vasewithfuel"},
            {.event = "get_honey", .object = "spr_truck_honey", .in_room = {Delete("spr_park_truck_honey")}},
            {.event = "get_funnel",
             .object = "spr_truck_funnel",
             .in_room = {Delete("spr_park_truck_funnel")}},
            {.event = "get_lighter",
             .object = "spr_truck_lighter",
             .in_room = {Delete("spr_park_truck_lighter")}},
        },

    .uses =
        {
            {.event = "use_magnet",
             .place = "obj_gates_use_magnet",
             .sound = "level1/aud_use_magnet_park",
             .in_closeup = {Enable("spr_gates_walletbutton2"), Delete("obj_gates_use_magnet")},
             .with_it = {"get_walletbutton2"},
             .then = [](Story& story) { story.rules.tutorial.TutorialShow("tutorial_page_16"); }},
            {.event = "use_wendlecottssymbol",
             .place = "obj_gates_use_wendlecottssymbol",
             .sound = "level1/aud_use_wendlecottssymbol_park",
             .in_closeup = {Delete("obj_gates_use_wendlecottssymbol")},
             .then =
                 [](Story& story) {
                   story.ui.objective.KeyTaskDone(
                       "enter_mansion", [&story] { story.rules.tutorial.TutorialShow("tutorial_page_17"); });
                 }},
            {.event = "use_rakes",
             .place = "obj_roses_use_rakes",
             .wrong = {{.place = "obj_gates_use_magnet",
                        .sound = "level1/aud_use_rakes_wrong",
                        .remark = "bbt_gates_rakes_wrong"}},
             .sound = "level1/aud_use_rakes_park1",
             .in_closeup = {Enable("spr_roses_walletbutton3"), Enable("obj_roses_use_mitten"),
                            Delete("obj_roses_use_rakes")},
             .with_it = {"get_walletbutton3"}},
            {.event = "use_mitten",
             .place = "obj_roses_use_mitten",
             .sound = "level1/aud_use_mitten_park",
             .in_closeup = {Enable("spr_roses_hose"), Enable("obj_roses_use_signet"),
                            Delete("obj_roses_use_mitten")}},
            {.event = "use_signet",
             .place = "obj_roses_use_signet",
             .sound = "level1/aud_use_signet_park",
             .in_closeup = {Enable("spr_roses_lockpart"), Delete("obj_roses_use_signet")}},
            {.event = "use_honey",
             .place = "obj_basketpicnic_use_honey",
             .sound = "level1/aud_use_honey_park",
             .in_closeup = {Delete("obj_basketpicnic_use_honey")}},
            {.event = "use_hose",
             .place = "obj_motorbike_use_hose",
             .sound = "level1/aud_use_hose_park",
             .in_closeup = {If("use_vase", Enable("spr_motorbike_vasewithfuel")),
                            Delete("obj_motorbike_use_hose")},
             .then = PourFuel},
            {.event = "use_vase",
             .place = "obj_motorbike_use_vase",
             .other_places = {"obj_motorbike_use_hose"},
             .sound = "level1/aud_use_vase_park",
             .in_closeup = {If("use_hose", Enable("spr_motorbike_vasewithfuel")),
                            Delete("obj_motorbike_use_vase")},
             .then = PourFuel},
            {.event = "use_meatchopper",
             .place = "obj_motorbike_use_meatchopper",
             .sound = "level1/aud_use_meatchopper_park",
             .in_closeup = {Delete("obj_motorbike_use_meatchopper")}},
            {.event = "use_bentclip",
             .place = "obj_truck_use_bentclip",
             .sound = "level1/aud_use_bentclip_park",
             .in_closeup = {Enable("spr_truck_honey"), Enable("obj_truck_use_mechanismpart1"),
                            Enable("obj_truck_use_mechanismpart2"), Delete("obj_truck_use_bentclip")},
             .with_it = {"get_funnel"}},
            {.event = "use_mechanismpart1",
             .place = "obj_truck_use_mechanismpart1",
             .sound = "level1/aud_use_mechanismpart1_park",
             .in_room = {If("use_mechanismpart2", Hide("gzz_park_truck")),
                         If("use_mechanismpart2", Disable("gzz_park_truck"))},
             .in_closeup = {Delete("obj_truck_use_mechanismpart1")},
             .then = ToTheSafesLock},
            {.event = "use_mechanismpart2",
             .place = "obj_truck_use_mechanismpart2",
             .sound = "level1/aud_use_mechanismpart1_park",
             .in_room = {If("use_mechanismpart1", Hide("gzz_park_truck")),
                         If("use_mechanismpart1", Disable("gzz_park_truck"))},
             .in_closeup = {Delete("obj_truck_use_mechanismpart2")},
             .then = ToTheSafesLock},
        },

    .looks =
        {
            {.event = "clk_bag",
             .object = "obj_motorbike_clk_bag",
             .sound = "level1/aud_open_bag",
             .in_room = {Enable("spr_motorbike_badge"), Delete("obj_motorbike_clk_bag")}},
            {.event = "clk_cap",
             .object = "obj_motorbike_clk_cap",
             .sound = "level1/aud_clk_cap",
             .in_room = {Enable("obj_motorbike_use_hose"), Delete("obj_motorbike_clk_cap")}},
        },

    .talks = {{.event = "see_frightenedguy", .object = man, .at = man_place, .talk = TalkToFrightenedMan}},

    .taps =
        {
            {.place = "obj_gates_use_magnet",
             .remark = "bbt_gates_use_rakes",
             .sound = "level1/aud_xx_gates"},
            {.place = "obj_gates_use_wendlecottssymbol",
             .remark = "bbt_gates_use_wendlecottssymbol",
             .sound = "level1/aud_xx_gates"},
            {.place = "obj_roses_use_rakes", .remark = "bbt_roses_use_magnet", .sound = "level1/aud_xx_bush"},
            {.place = "obj_roses_use_mitten",
             .remark = "bbt_roses_use_mitten",
             .sound = "level1/aud_xx_magnet"},
            {.place = "obj_roses_use_signet",
             .remark = "bbt_roses_use_signet",
             .sound = "level1/aud_xx_chest"},
            {.place = "obj_truck_use_bentclip",
             .remark = "bbt_truck_use_bentclip",
             .sound = "level1/aud_xx_truck"},
            {.place = "obj_truck_use_mechanismpart1", .sound = "level1/aud_xx_safe", .then = ClickSafe},
            {.place = "obj_truck_use_mechanismpart2", .sound = "level1/aud_xx_safe", .then = ClickSafe},
            {.place = "obj_motorbike_use_hose",
             .remark = "bbt_motorbike_use_hose",
             .sound = "level1/aud_xx_hose"},
            {.place = "obj_motorbike_use_vase",
             .remark = "bbt_motorbike_use_vase",
             .sound = "level1/aud_xx_vase"},
            {.place = "obj_motorbike_use_meatchopper",
             .remark = "bbt_motorbike_use_meatchopper",
             .sound = "level1/aud_xx_bag"},
        },

    .notes =
        {
            {.object = "spr_motorbike_badge",
             .text = "str_park_badge",
             .remark = "bbt_motorbike_badge",
             .looked_at = "clk_badge"},
            {.object = "spr_motorbike_newspaper",
             .text = "str_park_newspaper",
             .remark = "bbt_motorbike_newspaper",
             .looked_at = "clk_newspaper",
             .with_it = {"get_magnet"}},
            {.object = "spr_truck_paper", .text = "str_park_paper", .remark = "bbt_truck_paper"},
        },

    .searches = {{.closeup = "zz_motorbike",
                  .begun_by = "use_meatchopper",
                  .gives = "inv_picklock",
                  .then = [](Story& story) { story.audio.PlayMusEnv("common/audio/aud_tention2_mus"); }}},

    .gates =
        {
            {.gate = "grm_park_wendlecottsmansion", .opened_by = {"use_wendlecottssymbol"}},
            {.gate = "gho_park_littlepicnic", .opened_by = {"use_honey"}, .closed_by = "win_littlepicnic"},
            {.gate = "gmg_park_compartments",
             .opened_by = {"use_mechanismpart1", "use_mechanismpart2"},
             .closed_by = "win_compartments"},
        },

    .after =
        {
            // Before he has told his story there is nothing to look for.
            {.event = "see_frightenedguy",
             .in_room = {Enable("gzz_park_gates"), Enable("gzz_park_roses"), Enable("gzz_park_basketpicnic"),
                         Enable("gzz_park_motorbike"), Enable("gzz_park_truck")}},
            // The safe's lock stands in the truck's place until it is open.
            {.event = "win_compartments", .in_room = {If("win_compartments", Enable("gzz_park_truck"))}},
            {.event = "clk_badge",
             .closeup = "zz_motorbike",
             .in_closeup = {Enable("spr_motorbike_newspaper")}},
            {.event = "clk_newspaper",
             .closeup = "zz_motorbike",
             .in_closeup = {Enable("spr_motorbike_magnet"), Enable("spr_motorbike_hypnotic")}},
            {.event = "see_open_trucksafe",
             .closeup = "zz_truck",
             .in_closeup = {Enable("spr_truck_lighter"), Enable("spr_truck_paper")}},
        },

    .backdrop = "#31506b #1d3a2c",
    .scenery = {"🌳", "🌲", "🌳", "🏚️", "🌲", "🌳"},
    .ambience = {ambience},
    .open = Enter,
    .collectible = "get_collect_item_1_1",
    .morph = "get_collect_morph_item_1_1",
};

class Park : public StoryRoom {
 public:
  explicit Park(Story& story) : StoryRoom(story, "rm_park", park) {}

  // The first film begins in the dark.
  void PreOpen() override {
    StoryRoom::PreOpen();
    if (!story_.Done("see_intro")) story_.scene[Name()].SetTint({0, 0, 0});
  }
};

}  // namespace

std::unique_ptr<Room> MakePark(Story& story) {
  return std::make_unique<Park>(story);
}

}  // namespace wendlecott
