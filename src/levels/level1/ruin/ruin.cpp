// The burnt ruin: somewhere in it is the way down into the lair. The player comes here twice, the second time
// with tools from below.
#include "core/names.h"
#include "levels/common/cutscene.h"
#include "levels/common/things.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

constexpr const char* figures[] = {"use_littleman1", "use_littleman2", "use_littleman3"};
constexpr Vec figure_size = {90, 90};

// A figure stands in its niche until all three are there and the wall falls.
Changes PutIntoNiche(const std::string& figure) {
  Changes changes = {Show(Join("spr_pellorin_", figure)), Delete(Join("obj_pellorin_use_", figure))};
  for (const char* other : figures) {
    const std::string placed = Join("spr_pellorin_", GetObjectName(other));
    changes.push_back(If(figures[0], If(figures[1], If(figures[2], Delete(placed)))));
  }
  return changes;
}

// The third figure brings the wall down. Behind it lies what the search asks for.
void BreakWall(Story& story) {
  if (!story.IsDue("win_pellorin")) return;
  story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/level1/aud_wall_fall");
  const Object wall = story.scene["zz_pellorin"].Add(
      {.kind = Kind::Picture, .size = {800, 500}, .depth = 55, .input = false, .picture = "#8d8378 #4c443c"});
  wall.Animate(Property::Position, {{0, 0, 0, 0}, {0.1, 0, 8, -4}, {0.2, 0, -8, 4}, {0.3, 0, 5, 0}, {0.4}});
  wall.Animate(Property::Alpha, {{0, 0, 1}, {0.4, 0, 1}, {1.4, 2, 0}}, [wall] { wall.Delete(); });
}

// The door is open: what the player sees on the way down belongs to the use, so a game that was stopped on
// the way starts before the door again.
void GoDown(Story& story) {
  story.closeups.CloseSubRoom();
  PlayCutscene(
      story, "conflagration_entrance",
      {{.pictures = {"🐕", "🚪"}, .text = "sub_conflagration_entrance_1", .backdrop = "#5b4a3c #1b1511"},
       {.pictures = {"🪜", "🕯️"},
        .text = "sub_conflagration_entrance_2",
        .backdrop = "#33302f #0d0c0c"},
       {.pictures = {"🪨", "👁️", "🪨"},
        .text = "sub_conflagration_entrance_3",
        .backdrop = "#3a2c44 #100b14"}},
      [&story] {
        story.Finish("use_beaglesymbol");
        story.rules.captions.ShowBbt("bbt_phrase_after_entrance");
        story.audio.PlayMusEnv();
        story.rules.gates.GotoMg("trap");
      });
}

void PlayMusic(Story& story, std::string_view track) {
  story.audio.PlayMusEnv(Join("common/audio/", track));
}

const PlaceTable ruin = {
    .closeups =
        {
            {.name = "zz_secretpassage",
             .finished_by = {"get_littleman1", "get_littlemanhalf", "get_key1", "use_lightsign",
                             "use_beaglesymbol"},
             .backdrop = "#54463d #1e1815"},
            {.name = "zz_pellorin",
             .finished_by = {"win_pellorin", "get_rope", "use_littleman1", "use_littleman2",
                             "use_littleman3"},
             .backdrop = "#6a6259 #2b2723"},
            {.name = "zz_rowboat",
             .finished_by = {"get_lightsign", "get_pickaxe", "get_metalhacksaw", "get_blackbox", "get_key3",
                             "use_handleonrope", "use_openrustremover", "use_wrench"},
             .coin = 2,
             .backdrop = "#3c6272 #142a33"},
            {.name = "zz_debris",
             .finished_by = {"get_littleman2", "get_cobblestone", "get_knuckles", "use_pickaxe",
                             "use_pincers"},
             .backdrop = "#5d5148 #231e1a"},
            {.name = "zz_statue",
             .finished_by = {"get_brokenlittleman", "get_canehandle", "get_skull", "use_cobblestone",
                             "use_pipe"},
             .coin = 4,
             .backdrop = "#55605a #1f2623"},
        },

    .pickups =
        {
            {.event = "get_littleman1",
             .object = "spr_secretpassage_littleman1",
             .in_room = {Delete("spr_conflagration_secretpassage_littleman1")}},
            {.event = "get_littlemanhalf",
             .object = "spr_secretpassage_littlemanhalf",
             .with_it = {"get_key1"}},
            {.event = "get_key1", .object = "spr_secretpassage_key1", .gives = "inv_key3"},
            {.event = "get_rope",
             .object = "spr_pellorin_rope",
             .in_room = {Delete("spr_conflagration_pellorin_rope")}},
            {.event = "get_lightsign",
             .object = "spr_rowboat_lightsign",
             .in_room = {Delete("spr_conflagration_rowboat_lightsign")}},
            {.event = "get_pickaxe", .object = "spr_rowboat_pickaxe"},
            {.event = "get_metalhacksaw", .object = "spr_rowboat_metalhacksaw"},
            {.event = "get_blackbox", .object = "spr_rowboat_blackbox"},
            {.event = "get_key3", .object = "spr_rowboat_key3"},
            {.event = "get_cobblestone",
             .object = "spr_debris_cobblestone",
             .in_room = {Delete("spr_conflagration_debris_cobblestone")}},
            {.event = "get_littleman2", .object = "spr_debris_littleman2"},
            {.event = "get_knuckles", .object = "spr_debris_knuckles"},
            {.event = "get_brokenlittleman",
             .object = "spr_statue_brokenlittleman",
             .in_room = {Delete("spr_conflagration_statue_brokenlittleman")}},
            {.event = "get_canehandle", .object = "spr_statue_canehandle"},
            {.event = "get_skull", .object = "spr_statue_skull"},
        },

    .uses =
        {
            {.event = "use_lightsign",
             .place = "obj_secretpassage_use_lightsign",
             .sound = "level1/aud_use_lightsign_conflagration",
             .in_closeup = {Enable("spr_secretpassage_littlemanhalf"), Enable("spr_secretpassage_key1"),
                            Delete("obj_secretpassage_use_lightsign")}},
            {.event = "use_beaglesymbol",
             .place = "obj_secretpassage_use_beaglesymbol",
             .sound = "level1/aud_use_beaglesymbol_conflagration",
             .in_closeup = {Delete("obj_secretpassage_use_beaglesymbol")},
             .then = GoDown,
             .finished_by_then = true},
            {.event = "use_littleman1",
             .place = "obj_pellorin_use_littleman1",
             .sound = "level1/aud_use_littleman1_conflagration",
             .in_closeup = PutIntoNiche("littleman1"),
             .then = BreakWall},
            {.event = "use_littleman2",
             .place = "obj_pellorin_use_littleman2",
             .sound = "level1/aud_use_littleman1_conflagration",
             .in_closeup = PutIntoNiche("littleman2"),
             .then = BreakWall},
            {.event = "use_littleman3",
             .place = "obj_pellorin_use_littleman3",
             .sound = "level1/aud_use_littleman1_conflagration",
             .in_closeup = PutIntoNiche("littleman3"),
             .then = BreakWall},
            {.event = "use_handleonrope",
             .place = "obj_rowboat_use_handleonrope",
             .sound = "level1/aud_use_handleonrope_conflagration",
             .in_closeup = {Enable("spr_rowboat_pickaxe"), Enable("obj_rowboat_use_openrustremover"),
                            Enable("obj_rowboat_use_wrench"), Delete("obj_rowboat_use_handleonrope")}},
            {.event = "use_openrustremover",
             .place = "obj_rowboat_use_openrustremover",
             .sound = "level1/aud_use_openrustremover_conflagration",
             .in_closeup = {Enable("obj_rowboat_clk_latch"), Delete("obj_rowboat_use_openrustremover")}},
            {.event = "use_wrench",
             .place = "obj_rowboat_use_wrench",
             .sound = "level1/aud_use_wrench_conflagration",
             .in_closeup = {Enable("spr_rowboat_key3"), Enable("spr_rowboat_collect"),
                            Delete("obj_rowboat_use_wrench")}},
            {.event = "use_pickaxe",
             .place = "obj_debris_use_pickaxe",
             .sound = "level1/aud_use_pickaxe_conflagration",
             .in_closeup = {Enable("spr_debris_littleman2"), Enable("obj_debris_use_pincers"),
                            Delete("obj_debris_use_pickaxe")},
             .with_it = {"get_cobblestone"}},
            {.event = "use_pincers",
             .place = "obj_debris_use_pincers",
             .sound = "level1/aud_use_pincers_conflagration",
             .in_closeup = {Enable("spr_debris_knuckles"), Delete("obj_debris_use_pincers")}},
            {.event = "use_cobblestone",
             .place = "obj_statue_use_cobblestone",
             .sound = "level1/aud_use_cobblestone_conflagration",
             .in_closeup = {Enable("spr_statue_canehandle"), Delete("obj_statue_use_cobblestone")},
             .with_it = {"get_canehandle"}},
            {.event = "use_pipe",
             .place = "obj_statue_use_pipe",
             .sound = "level1/aud_use_pipe_conflagration",
             .in_closeup = {Enable("spr_statue_skull"), Delete("obj_statue_use_pipe")},
             .with_it = {"get_skull"}},
        },

    .looks =
        {
            {.event = "clk_conflagration_debris",
             .object = "obj_conflagration_clk_debris",
             .in_room = {Delete("obj_conflagration_clk_debris")},
             .hinted = false},
            {.event = "clk_zzsecretpassagezoom",
             .object = "obj_conflagration_clk_zzsecretpassagezoom",
             .remark = "bbt_conflagration_zzsecretpassagezoom",
             .hinted = false},
            {.event = "clk_secretpassage_debris1",
             .object = "obj_secretpassage_clk_debris1",
             .sound = "level1/aud_clk_boards",
             .in_room = {Enable("obj_secretpassage_clk_debris2"), Delete("obj_secretpassage_clk_debris1")}},
            {.event = "clk_secretpassage_debris2",
             .object = "obj_secretpassage_clk_debris2",
             .sound = "level1/aud_clk_boards",
             .in_room = {Enable("obj_secretpassage_use_beaglesymbol"),
                         Delete("obj_secretpassage_clk_debris2")}},
            {.event = "clk_littleman_board1",
             .object = "obj_pellorin_clk_board1",
             .sound = "level1/aud_xx_board_large",
             .in_room = {Enable("obj_pellorin_clk_board2"), Delete("obj_pellorin_clk_board1")}},
            {.event = "clk_littleman_board2",
             .object = "obj_pellorin_clk_board2",
             .sound = "level1/aud_board_fall",
             .in_room = {Enable("obj_pellorin_use_littleman1"), Enable("obj_pellorin_use_littleman2"),
                         Enable("obj_pellorin_use_littleman3"), Delete("obj_pellorin_clk_board2")},
             .with_it = {"get_rope"}},
            {.event = "clk_rowboat_latch",
             .object = "obj_rowboat_clk_latch",
             .sound = "level1/aud_hide_open1",
             .in_room = {Enable("spr_rowboat_metalhacksaw"), Enable("spr_rowboat_blackbox"),
                         Delete("obj_rowboat_clk_latch")},
             .then = [](Story& story) { PlayMusic(story, "aud_tention1_mus"); }},
        },

    .taps =
        {
            {.place = "obj_secretpassage_use_lightsign",
             .remark = "bbt_secretpassage_use_lightsign",
             .sound = "level1/aud_xx_lantern"},
            {.place = "obj_secretpassage_use_beaglesymbol",
             .remark = "bbt_secretpassage_use_beaglesymbol",
             .sound = "level1/aud_xx_door_hatch"},
            {.place = "obj_rowboat_use_handleonrope", .remark = "bbt_rowboat_use_handleonrope"},
            {.place = "obj_rowboat_use_openrustremover",
             .remark = "bbt_rowboat_use_openrustremover",
             .sound = "level1/aud_xx_latch"},
            {.place = "obj_rowboat_use_wrench",
             .remark = "bbt_rowboat_use_wrench",
             .sound = "level1/aud_xx_metal_glow"},
            {.place = "obj_debris_use_pickaxe",
             .remark = "bbt_debris_use_pickaxe",
             .sound = "level1/aud_xx_rock_large"},
            {.place = "obj_debris_use_pincers",
             .remark = "bbt_debris_use_pincers",
             .sound = "level1/aud_xx_nails"},
            {.place = "obj_statue_use_cobblestone",
             .remark = "bbt_statue_use_cobblestone",
             .sound = "level1/aud_xx_rock_stress1"},
            {.place = "obj_statue_use_pipe",
             .remark = "bbt_statue_use_pipe",
             .sound = "level1/aud_xx_rock_stress"},
        },

    .searches = {{.closeup = "zz_pellorin",
                  .begun_by = figures[0],
                  .or_by = {figures[1], figures[2]},
                  .names = {"bird", "violin", "heart", "feather", "fleur_de_lis", "simvol_gonchey"},
                  .strip = 3,
                  .list_at = {320, -20},
                  .gives = "inv_beaglesymbol",
                  .then = [](Story& story) { PlayMusic(story, "aud_tention3_mus"); }}},

    .gates = {{.gate = "gmg_conflagration_trap", .opened_by = {"use_beaglesymbol"}, .closed_by = "win_trap"},
              {.gate = "grm_conflagration_villainbase", .opened_by = {"win_trap"}, .at = Vec{512, 180}}},

    .placed =
        {
            // The door stands in the middle, and so does what is behind it.
            {"gzz_conflagration_secretpassage", {512, 180}},
            {"gmg_conflagration_trap", {512, 180}},
            {"gzz_conflagration_statue", {240, 170}},
            {"gzz_conflagration_pellorin", {784, 170}},
            {"gzz_conflagration_rowboat", {150, 410}},
            {"gzz_conflagration_debris", {874, 410}},
            {"obj_conflagration_clk_zzsecretpassagezoom", {640, 330}},
            {"obj_conflagration_clk_debris", {400, 400}},
            {"spr_conflagration_collect_morph_item", {540, 490}},

            {"obj_secretpassage_clk_debris1", {45, -90}},
            {"obj_secretpassage_clk_debris2", {-45, 80}},
            {"obj_secretpassage_use_beaglesymbol", {0, 0}},
            {"spr_secretpassage_littleman1", {-270, 120}},
            {"obj_secretpassage_use_lightsign", {250, -110}},
            {"spr_secretpassage_littlemanhalf", {200, 110}},
            {"spr_secretpassage_key1", {310, 110}},

            {"obj_pellorin_clk_board1", {-60, -90}},
            {"obj_pellorin_clk_board2", {50, -20}},
            {"spr_pellorin_rope", {250, 110}},
            {"obj_pellorin_use_littleman1", {-130, 0}},
            {"obj_pellorin_use_littleman2", {0, 0}},
            {"obj_pellorin_use_littleman3", {130, 0}},
            {"spr_pellorin_bird", {-310, -140}},
            {"spr_pellorin_violin", {110, 120}},
            {"spr_pellorin_heart", {-120, 20}},
            {"spr_pellorin_feather", {20, -130}},
            {"spr_pellorin_fleur_de_lis", {-270, 130}},
            {"spr_pellorin_simvol_gonchey", {160, -60}},

            {"obj_rowboat_use_handleonrope", {0, 0}},
            {"spr_rowboat_lightsign", {-290, 120}},
            {"spr_rowboat_pickaxe", {0, 120}},
            {"obj_rowboat_use_wrench", {-170, -60}},
            {"spr_rowboat_key3", {-230, -60}},
            {"spr_rowboat_collect", {-110, -60}},
            {"obj_rowboat_use_openrustremover", {190, 20}},
            {"obj_rowboat_clk_latch", {190, 20}},
            {"spr_rowboat_metalhacksaw", {140, 20}},
            {"spr_rowboat_blackbox", {260, 20}},

            {"obj_debris_use_pickaxe", {0, -20}},
            {"spr_debris_cobblestone", {-270, 120}},
            {"spr_debris_littleman2", {-100, 40}},
            {"obj_debris_use_pincers", {100, -20}},
            {"spr_debris_knuckles", {100, -20}},

            {"obj_statue_use_cobblestone", {-150, 20}},
            {"spr_statue_canehandle", {-150, 20}},
            {"obj_statue_use_pipe", {150, 20}},
            {"spr_statue_skull", {150, 20}},
            {"spr_statue_brokenlittleman", {-290, 130}},
            {"spr_statue_collect", {290, -130}},
        },

    .backdrop = "#5a4a52 #241a18",
    .scenery = {"🏚️", "🔥", "🏚️"},
    .ambience = {"common/audio/level1/aud_conflagration_env"},
    .morph = "get_collect_morph_item_1_4",
};

class Ruin : public StoryRoom {
 public:
  explicit Ruin(Story& story) : StoryRoom(story, "rm_conflagration", ruin) {}

  void Init() override {
    StoryRoom::Init();
    for (const char* figure : figures) {
      const Object niche = story_.scene[Join("obj_pellorin_", figure)];
      niche.On(Touch::Press, [this] { LookAtWall(); });
      const std::string_view name = GetObjectName(figure);
      story_.scene[Join("spr_pellorin_", name)]
          .SetPosition(niche.Position())
          .Add({.kind = Kind::Picture,
                .size = figure_size,
                .input = false,
                .picture = LookUpThing(story_.platform.strings, name).picture});
    }
    // The boat rocks on the water until it is pulled in.
    const Object boat = story_.scene["obj_rowboat_use_handleonrope"];
    const Motion rocking = {.loop = true, .offset = true};
    boat.Animate(Property::Y, {{0, 3, 0}, {1.6, 3, -2}, {3.2, 3, 0}}, {}, rocking);
    boat.Animate(Property::Angle, {{0, 3, 0}, {1.2, 3, -0.02}, {2.4, 3, 0}}, {}, rocking);
  }

  void PreOpen() override {
    if (!story_.Done("opn_conflagration")) PlayMusic(story_, "aud_danger_2_mus");
    StoryRoom::PreOpen();
  }

  // Half of the boards is away, so the hound may already be held against the door to have a closer look.
  bool UseItem(const std::string& item, Object dragged) override {
    if (StoryRoom::UseItem(item, dragged)) return true;
    if (item != "inv_beaglesymbol" || !story_.Done("clk_secretpassage_debris1") ||
        !story_.ApplyObj(dragged, story_.scene["gzz_conflagration_secretpassage"], false)) {
      return false;
    }
    story_.closeups.GotoSubRoom("zz_secretpassage");
    return true;
  }

 private:
  // What the player says depends on how many figures stand there, not on the slot.
  void LookAtWall() const {
    int next = 1;
    for (const char* figure : figures) next += story_.Done(figure);
    story_.audio.PlayAudio(AudioChannel::Sfx, "common/audio/level1/aud_xx_metal_glow");
    story_.rules.captions.ShowBbt(Join("bbt_pellorin_use_littleman", std::to_string(next)));
  }
};

}  // namespace

std::unique_ptr<Room> MakeRuin(Story& story) {
  return std::make_unique<Ruin>(story);
}

}  // namespace wendlecott
