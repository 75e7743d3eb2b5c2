// The hall: first the traces of a fight, then a fireplace, a painting in pieces, and a door behind a cloth.
#include "levels/common/clue_room.h"
#include "levels/common/cutscene.h"
#include "levels/level1/hall/ring_lock_board.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

const ClueTable clues = {
    .number = "1",
    .clues = {{.name = "rag", .at = {952, 232}, .angle = 0.5},
              {.name = "footprint", .at = {566, 500}, .angle = -0.4},
              {.name = "handprint", .at = {330, 176}, .angle = 0.3},
              {.name = "broken_vase", .at = {96, 330}, .angle = 1.3}},
    .begun = [](Story& story) { story.ui.objective.KeyTaskAdd("find_wendlecott"); },
};

const PlaceTable hall = {
    .closeups =
        {
            {.name = "zz_secretdoor",
             .finished_by = {"get_paintingelement2", "use_lockpart", "use_button", "win_secretdoor"},
             .backdrop = "#5e4531 #241710"},
            {.name = "zz_painting",
             .finished_by = {"get_switchhandle", "use_paintingelement4", "use_glue1"},
             .backdrop = "#5c2f33 #23100f"},
            {.name = "zz_fireplace",
             .finished_by = {"get_lordemblem", "get_glue", "get_paintingelement3", "use_vacuumcleaner",
                             "use_fleurdelis"},
             .coin = 6,
             .frame = FrameMode::UnderFrame,
             .backdrop = "#55504b #1d1a18"},
        },

    .pickups =
        {
            {.event = "get_paintingelement2",
             .object = "spr_secretdoor_paintingelement2",
             .gives = "inv_paintingelement4"},
            {.event = "get_switchhandle", .object = "spr_painting_switchhandle"},
            {.event = "get_lordemblem", .object = "spr_fireplace_lordemblem"},
            {.event = "get_glue",
             .object = "spr_fireplace_glue",
             .in_room = {Delete("spr_hall_fireplace_glue")}},
            {.event = "get_paintingelement3",
             .object = "spr_fireplace_paintingelement3",
             .gives = "inv_paintingelement4"},
        },

    .uses =
        {
            {.event = "use_lockpart",
             .place = "obj_secretdoor_use_lockpart",
             .sound = "level1/aud_use_lockpart_hall",
             .in_closeup = {If("use_button", Enable("obj_secretdoor_mmg")),
                            Delete("obj_secretdoor_use_lockpart")}},
            {.event = "use_button",
             .place = "obj_secretdoor_use_button",
             .opens_early = true,
             .sound = "level1/aud_use_button_hall",
             .in_closeup = {If("use_lockpart", Enable("obj_secretdoor_mmg")),
                            Delete("obj_secretdoor_use_button")}},
            // There is enough left for another job.
            {.event = "use_glue1",
             .item = "inv_glue",
             .place = "obj_painting_use_glue",
             .keeps_item = true,
             .sound = "level1/aud_use_glue_hall",
             .in_closeup = {Enable("obj_painting_use_paintingelement4"), Delete("obj_painting_use_glue")}},
            {.event = "use_paintingelement4",
             .place = "obj_painting_use_paintingelement4",
             .wrong = {{.place = "obj_painting_use_glue",
                        .remark = "bbt_painting_use_paintingelement4_wrong"}},
             .sound = "level1/aud_use_paintingelement4_hall",
             .in_closeup = {Delete("obj_painting_use_paintingelement4")}},
            {.event = "use_fleurdelis",
             .place = "obj_fireplace_use_fleurdelis",
             .sound = "level1/aud_use_fleurdelis_hall",
             .in_closeup = {Enable("obj_fireplace_use_vacuumcleaner"),
                            Delete("obj_fireplace_use_fleurdelis")}},
            {.event = "use_vacuumcleaner",
             .place = "obj_fireplace_use_vacuumcleaner",
             .sound = "level1/aud_use_vacuumcleaner_hall",
             .in_closeup = {Enable("spr_fireplace_paintingelement3"),
                            Delete("obj_fireplace_use_vacuumcleaner")}},
        },

    .looks = {{.event = "clk_cover",
               .object = "obj_secretdoor_clk_cover",
               .sound = "level1/aud_clk_wood_break",
               .in_room = {Enable("obj_secretdoor_use_lockpart"), Enable("obj_secretdoor_use_button"),
                           Delete("obj_secretdoor_clk_cover"), Delete("obj_secretdoor_cloth")},
               .with_it = {"get_paintingelement2"}}},

    .taps =
        {
            {.place = "obj_fireplace_use_fleurdelis",
             .remark = "bbt_fireplace_use_fleurdelis",
             .sound = "level1/aud_xx_lattice"},
            {.place = "obj_fireplace_use_vacuumcleaner",
             .remark = "bbt_fireplace_use_vacuumcleaner",
             .sound = "level1/aud_xx_dust"},
            {.place = "obj_secretdoor_use_lockpart",
             .remark = "bbt_secretdoor_use_lockpart",
             .sound = "level1/aud_xx_metal_glow"},
            {.place = "obj_secretdoor_use_button",
             .remark = "bbt_secretdoor_use_button",
             .sound = "level1/aud_xx_metal_glow"},
            {.place = "obj_secretdoor_cloth",
             .remark = "bbt_secretdoor_clk_cloth",
             .sound = "level1/aud_xx_cloth"},
            {.place = "obj_painting_use_glue",
             .remark = "bbt_painting_use_glue",
             .sound = "level1/aud_xx_picture"},
        },

    .notes =
        {
            {.object = "spr_fireplace_photo",
             .text = "str_hall_fireplace_photo",
             .remark = "bbt_fireplace_photo"},
            {.object = "spr_fireplace_book",
             .text = "str_hall_fireplace_book",
             .remark = "bbt_fireplace_book"},
        },

    .gates =
        {
            {.gate = "grm_hall_secretroom", .opened_by = {"win_secretdoor"}},
            {.gate = "grm_hall_wendlecottsmansion", .cursor = Cursor::Down},
            {.gate = "gho_hall_paintingsroom",
             .opened_by = {"use_paintingelement4"},
             .closed_by = "win_paintingsroom"},
        },

    .after =
        {
            // Nothing else is of interest before the traces are.
            {.event = "see_cluesearchmode_1",
             .in_room = {Enable("gzz_hall_secretdoor"), Enable("gzz_hall_painting"),
                         Enable("gzz_hall_fireplace"), Show("spr_hall_fireplace_glue")}},
            {.event = "win_secretdoor"},  // finishes the close-up
        },

    .backdrop = "#5a4334 #2a1c16",
    .scenery = {"🕯️", "🪞", "🪜", "🪑", "🛋️", "🕰️"},
    .ambience = {"common/audio/level1/aud_hall_env"},
    .collectible = "get_collect_item_1_2",
    .morph = "get_collect_morph_item_1_3",
};

class Hall : public ClueRoom {
 public:
  explicit Hall(Story& story) : ClueRoom(story, "rm_hall", hall, clues) {}

  void Init() override {
    ClueRoom::Init();
    AddPuzzle("secretdoor", "zz_secretdoor", std::make_unique<RingLockBoard>(story_)).won = [this] {
      story_.ui.objective.KeyTaskDone("to_secretroom");
    };
    story_.events.AddSubscriber(
        "see_cluesearchmode_1", [this] { PutCluesAway(); }, Name());
  }

  void PreOpen() override {
    ClueRoom::PreOpen();
    if (story_.Done("win_paintingsroom")) PlayMusicOnce("opn_paintingsroom");
  }

  // A few pieces of the painting are no use yet.
  bool UseItem(const std::string& item, Object dragged) override {
    if (item == "inv_paintingelement4") {
      for (const char* piece :
           {"get_paintingelement1", "get_paintingelement2", "get_paintingelement3", "get_paintingelement4"}) {
        if (!story_.Done(piece)) return false;
      }
    }
    return ClueRoom::UseItem(item, dragged);
  }

 private:
  void GoOn() override {
    if (!story_.Done("win_cluesearchmode_1")) return LookForClues();
    if (!story_.Done("see_cluesearchmode_1")) FollowTheTraces();
  }

  void FollowTheTraces() {
    story_.audio.StopAllEnv();
    PlayCutscene(
        story_, "hall_cluesearchmode_1",
        {{.pictures = {"🏺", "💥"}, .text = "sub_hall_traces_1", .backdrop = "#5a4334 #1c120d"},
         {.pictures = {"👹", "🤚", "🧣"}, .text = "sub_hall_traces_2", .backdrop = "#4b2530 #16090d"},
         {.pictures = {"👣", "🧱"}, .text = "sub_hall_traces_3", .backdrop = "#3a3f4b #12141a"}},
        [this] { LookAtTheDoor(); });
  }

  // The traces end at a wall. A closer look at it, then the hall is open.
  void LookAtTheDoor() {
    constexpr double near = 1.15;
    const Object room = story_.scene[Name()];
    const Object door = story_.scene["gzz_hall_secretdoor"].SetVisible(true);
    const Vec shift = door.Position() * (1 - near);
    PutCluesAway();
    story_.audio.PlayMusEnv();
    story_.locks.Lock(true);
    story_.rules.captions.ShowBbt("bbt_phrase_secretentrance");
    story_.audio.PlayAudio(AudioChannel::Voc, "common/audio/level1/aud_clk_zzsecretdoor_hall_voc");
    room.Animate(Property::Position,
                 {{0, 0, 0, 0}, {0.3, 0, shift.x, shift.y}, {1.7, 0, shift.x, shift.y}, {2, 3, 0, 0}});
    room.Animate(Property::Scale, {{0, 0, 1, 1}, {0.3, 0, near, near}, {1.7, 0, near, near}, {2, 3, 1, 1}},
                 [this] {
                   story_.locks.Lock(false);
                   story_.Finish("see_cluesearchmode_1");
                   story_.ui.objective.KeyTaskDone(
                       "find_wendlecott", [this] { story_.ui.objective.KeyTaskAdd("to_secretroom"); },
                       "to_secretroom");
                   story_.audio.EnvPlay(hall.ambience, 1);
                   story_.audio.PlayMusEnv("common/audio/aud_danger_1_mus");
                   story_.rules.diary.AddPageDiary(3);
                 });
  }
};

}  // namespace

std::unique_ptr<Room> MakeHall(Story& story) {
  return std::make_unique<Hall>(story);
}

}  // namespace wendlecott
