// The grounds before the mansion: the beast's attack, a locked front door, and five places to look into that
// wait for things from all over the chapter.
#include "levels/common/cutscene.h"
#include "levels/level1/level1.h"
#include "levels/level1/mansion/fountain.h"

namespace wendlecott {

namespace {

constexpr double board_time = 0.5;  // in which the fountain's puzzle comes up

void PlayAmbience(Story& story) {
  std::vector<std::string> loops = {"common/audio/level1/aud_wendlecottsmansion_env"};
  if (story.Done("win_fountain")) loops.emplace_back("common/audio/level1/aud_fountain_env");
  story.audio.EnvPlay(loops, 1);
}

void ShowMap(Story& story) {
  story.rules.tutorial.TutorialShow("tutorial_page_18");
}

void ShowAttack(Story& story) {
  PlayCutscene(story, "wendlecottsmansion_mysteriousmonsterattack",
               {{.pictures = {"🌙", "🏰", "🌫️"}, .text = "sub_mansion_attack_1"},
                {.pictures = {"👹", "🕵️"}, .text = "sub_mansion_attack_2", .backdrop = "#4b2530 #16090d"},
                {.pictures = {"💥", "🚪"}, .text = "sub_mansion_attack_3", .backdrop = "#4b2530 #16090d"}},
               [&story] {
                 story.Finish("see_mysteriousmonsterattack");
                 story.scene["rm_wendlecottsmansion"].SetTint({1, 1, 1});
                 story.rules.captions.ShowBbt("bbt_phrase_after_mysteriousmonsterattack");
                 story.audio.PlayMusEnv("common/audio/aud_danger_2_mus");
                 story.ui.objective.KeyTaskAdd("enter_house", [&story] { ShowMap(story); });
                 story.rules.diary.AddPageDiary(2);
               });
}

void Enter(Story& story) {
  PlayAmbience(story);
  if (story.Done("see_mysteriousmonsterattack")) {
    ShowMap(story);
  } else {
    ShowAttack(story);
  }
}

const PlaceTable mansion = {
    .closeups =
        {
            {.name = "zz_dog",
             .finished_by = {"get_signet", "get_mechanismpart1", "get_paintingelement4",
                             "get_boxtrianglularkey", "use_lordemblem", "use_monogram"},
             .frame = FrameMode::UnderFrame,
             .backdrop = "#5b5e63 #2a2c30"},
            {.name = "zz_packages",
             .finished_by = {"get_vase", "get_lantern", "get_vacuumcleaner", "get_button", "get_spring",
                             "use_boxtrianglularkey", "use_screwdriver"},
             .coin = 5,
             .frame = FrameMode::UnderFrame,
             .backdrop = "#6a5338 #2c2116"},
            {.name = "zz_fountain",
             .finished_by = {"get_mechanismpart2", "get_fleurdelis", "use_switchhandle"},
             .frame = FrameMode::UnderFrame,
             .backdrop = "#3c6670 #182d33"},
            {.name = "zz_shed",
             .finished_by = {"get_mitten", "get_meatchopper", "get_wick", "use_brightlantern"},
             .coin = 3,
             .frame = FrameMode::UnderFrame,
             .backdrop = "#2b2622 #0e0c0b"},
            {.name = "zz_mansiondoor",
             .finished_by = {"get_screwdriver", "use_picklock"},
             .backdrop = "#5a3a2a #24150e"},
        },

    .pickups =
        {
            {.event = "get_signet",
             .object = "spr_dog_signet",
             .in_room = {Delete("spr_wendlecottsmansion_dog_signet")}},
            {.event = "get_mechanismpart1",
             .object = "spr_dog_mechanismpart1",
             .in_room = {Delete("spr_wendlecottsmansion_dog_mechanismpart1")}},
            {.event = "get_paintingelement4",
             .object = "spr_dog_paintingelement4",
             .in_room = {Delete("spr_wendlecottsmansion_dog_paintingelement4")}},
            {.event = "get_boxtrianglularkey",
             .object = "spr_dog_boxtrianglularkey",
             .in_room = {Delete("spr_wendlecottsmansion_dog_boxtrianglularkey")}},
            {.event = "get_vase",
             .object = "spr_packages_vase",
             .in_room = {Delete("spr_wendlecottsmansion_packages_vase")}},
            {.event = "get_lantern",
             .object = "spr_packages_lantern",
             .in_room = {Delete("spr_wendlecottsmansion_packages_lantern")}},
            {.event = "get_vacuumcleaner",
             .object = "spr_packages_vacuumcleaner",
             .in_room = {Delete("spr_wendlecottsmansion_packages_vacuumcleaner")}},
            {.event = "get_button",
             .object = "spr_packages_button",
             .in_room = {Delete("spr_wendlecottsmansion_packages_button")},
             .with_it = {"get_spring"}},
            {.event = "get_spring", .object = "spr_packages_spring", .with_it = {"get_button"}},
            {.event = "get_mechanismpart2",
             .object = "spr_fountain_mechanismpart2",
             .in_room = {Delete("spr_wendlecottsmansion_fountain_mechanismpart2")}},
            {.event = "get_fleurdelis",
             .object = "spr_fountain_fleurdelis",
             .in_room = {Delete("spr_wendlecottsmansion_fountain_fleurdelis")}},
            {.event = "get_mitten", .object = "spr_shed_mitten"},
            {.event = "get_meatchopper", .object = "spr_shed_meatchopper"},
            {.event = "get_wick", .object = "spr_shed_wick"},
            {.event = "get_screwdriver", .object = "spr_mansiondoor_screwdriver"},
        },

    .uses =
        {
            {.event = "use_lordemblem",
             .place = "obj_dog_use_lordemblem",
             .sound = "level1/aud_use_lordemblem_wendlecottsmansion",
             .in_closeup = {Enable("spr_dog_paintingelement4"), Delete("obj_dog_use_lordemblem")}},
            {.event = "use_monogram",
             .place = "obj_dog_use_monogram",
             .sound = "level1/aud_use_monogram_wendlecottsmansion",
             .in_closeup = {Enable("spr_dog_signet"), Enable("spr_dog_boxtrianglularkey"),
                            Delete("obj_dog_use_monogram")}},
            {.event = "use_boxtrianglularkey",
             .place = "obj_packages_use_boxtrianglularkey",
             .sound = "level1/aud_use_boxtrianglularkey_wendlecottsmansion",
             .in_closeup = {Enable("spr_packages_spring"), Enable("spr_packages_button"),
                            Enable("spr_packages_collect"), Delete("spr_packages_note"),
                            Delete("obj_packages_use_boxtrianglularkey")}},
            {.event = "use_screwdriver",
             .place = "obj_packages_use_screwdriver",
             .sound = "level1/aud_use_screwdriver_wendlecottsmansion",
             .in_closeup = {Enable("spr_packages_vase"), Delete("obj_packages_use_screwdriver")},
             .with_it = {"get_vacuumcleaner", "get_lantern"}},
            {.event = "use_switchhandle",
             .place = "obj_fountain_use_switchhandle",
             .sound = "level1/aud_use_switchhandle_wendlecottsmansion",
             .in_closeup = {Enable("obj_fountain_mmg"), Delete("obj_fountain_use_switchhandle")},
             .with_it = {"get_mechanismpart2"},  // the board covers it
             .then =
                 [](Story& story) {
                   story.scene["obj_fountain_mmg"].Animate(Property::Scale,
                                                           {{0, 0, 0, 0}, {board_time, 3, 1, 1}});
                 }},
            {.event = "use_brightlantern",
             .place = "obj_shed_use_brightlantern",
             .sound = "level1/aud_use_brightlantern_wendlecottsmansion",
             .in_room = {Show("spr_wendlecottsmansion_shed_light")},
             .in_closeup = {Enable("spr_shed_meatchopper"), Enable("spr_shed_collect"),
                            Delete("obj_shed_use_brightlantern")},
             .with_it = {"get_mitten", "get_wick"}},
            {.event = "use_picklock",
             .place = "obj_mansiondoor_use_picklock",
             .sound = "level1/aud_use_picklock_wendlecottsmansion",
             .in_closeup = {Delete("obj_mansiondoor_use_picklock")},
             .with_it = {"get_screwdriver"},
             .then = [](Story& story) { story.ui.objective.KeyTaskDone("enter_house"); }},
        },

    .taps =
        {
            {.place = "obj_dog_use_lordemblem",
             .remark = "bbt_dog_use_lordemblem",
             .sound = "level1/aud_xx_metal_med"},
            {.place = "obj_dog_use_monogram",
             .remark = "bbt_dog_use_monogram",
             .sound = "level1/aud_xx_stone_plate"},
            {.place = "obj_packages_use_boxtrianglularkey",
             .remark = "bbt_packages_use_boxtrianglularkey",
             .sound = "level1/aud_xx_metal_smal"},
            {.place = "obj_packages_use_screwdriver",
             .remark = "bbt_packages_use_screwdriver",
             .sound = "level1/aud_xx_wood_box"},
            {.place = "obj_shed_use_brightlantern",
             .remark = "bbt_shed_use_brightlantern",
             .sound = "level1/aud_xx_metal_glow"},
            {.place = "obj_fountain_use_switchhandle",
             .remark = "bbt_fountain_use_switchhandle",
             .sound = "level1/aud_xx_metal_plate_scrape"},
            {.place = "obj_mansiondoor_use_picklock",
             .remark = "bbt_mansiondoor_use_picklock",
             .sound = "level1/aud_xx_door"},
        },

    // It lies on the box, and falls down behind it when the box opens.
    .notes = {{.object = "spr_packages_note",
               .text = "str_mansion_packages_note",
               .remark = "bbt_packages_note"}},

    .gates =
        {
            {.gate = "grm_wendlecottsmansion_hall", .opened_by = {"use_picklock"}, .at = Vec{512, 450}},
            {.gate = "grm_wendlecottsmansion_park", .cursor = Cursor::Down},
        },

    .after = {{.event = "win_fountain",
               .in_room = {If("win_fountain", Show("spr_wendlecottsmansion_fountain_water"))},
               .closeup = "zz_fountain",
               .in_closeup = {If("win_fountain", Enable("spr_fountain_fleurdelis")),
                              If("win_fountain", Delete("obj_fountain_mmg"))}}},

    .placed = {{"gzz_wendlecottsmansion_packages", {180, 190}},
               {"gzz_wendlecottsmansion_shed", {850, 190}},
               {"gzz_wendlecottsmansion_dog", {300, 430}},
               {"gzz_wendlecottsmansion_mansiondoor", {512, 320}},
               {"gzz_wendlecottsmansion_fountain", {724, 430}},
               {"spr_wendlecottsmansion_collect_morph_item", {512, 110}}},

    .backdrop = "#2b3a5c #1f3328",
    .scenery = {"🌲", "🏰", "🌲"},
    .open = Enter,
    .morph = "get_collect_morph_item_1_2",
};

class Mansion : public StoryRoom {
 public:
  explicit Mansion(Story& story) : StoryRoom(story, "rm_wendlecottsmansion", mansion) {}

  void Init() override {
    StoryRoom::Init();
    AddPuzzle("fountain", "zz_fountain", MakeFountain(story_)).won = [this] { PlayAmbience(story_); };
  }

  // The first arrival begins in the dark, with the beast.
  void PreOpen() override {
    StoryRoom::PreOpen();
    if (!story_.Done("see_mysteriousmonsterattack")) story_.scene[Name()].SetTint({0, 0, 0});
  }
};

}  // namespace

std::unique_ptr<Room> MakeMansion(Story& story) {
  return std::make_unique<Mansion>(story);
}

}  // namespace wendlecott
