// The secret room: who hides in it, what they know, and what then comes through the wall. All of it happens
// by itself, but for the search.
#include "levels/common/clue_room.h"
#include "levels/common/cutscene.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

constexpr const char* ambience = "common/audio/level1/aud_secretroom_env";

const ClueTable traces = {
    .number = "2",
    .clues = {{.name = "task1", .at = {246, 236}, .task = "task", .angle = 0.5},
              {.name = "task2", .at = {420, 512}, .task = "task", .angle = -0.6},
              {.name = "task3", .at = {690, 506}, .task = "task", .angle = 0.3},
              {.name = "task4", .at = {840, 330}, .task = "task", .angle = -0.4}},
    .looks_around = 5.2,
};

const PlaceTable secret_room = {
    .gates = {{.gate = "grm_secretroom_hall", .cursor = Cursor::Down}},
    .after = {{.event = "see_monstersattack",
               .in_room = {Delete("anm_secretroom_wendlecott"), Show("anm_secretroom_wendlecott_sit"),
                           Show("anm_secretroom_back2")}}},
    .backdrop = "#4a3d52 #1c1524",
    .scenery = {"📚", "🕯️", "🛋️", "🗄️"},
    .ambience = {ambience},
};

class SecretRoom : public ClueRoom {
 public:
  explicit SecretRoom(Story& story) : ClueRoom(story, "rm_secretroom", secret_room, traces) {}

  void Init() override;
  void PreOpen() override;
  void Open() override;

 private:
  void GoOn() override;
  void MeetTheFrightened();
  void Talk();
  void CloseEyes();
  void MonstersAttack();
  void FollowTheTrail();
};

void SecretRoom::Init() {
  const auto add = [this](const char* name, const char* picture, Vec at, double size, bool later) {
    story_.scene[Name()].Add({.name = name,
                              .kind = Kind::Picture,
                              .at = at,
                              .size = {size, size},
                              .visible = !later,
                              .input = false,
                              .picture = picture});
  };
  add("anm_secretroom_wendlecott", "👵", {512, 330}, 190, false);
  add("anm_secretroom_wendlecott_sit", "🤕", {512, 380}, 150, true);
  add("anm_secretroom_back2", "🕳️", {512, 140}, 180, true);
  ClueRoom::Init();
  for (const char* event : {"see_meetthefrightened", "see_monstersattack"}) {
    story_.rules.steps.AddHint(event, {.type = HintType::Click, .room = Name()});
  }
}

// The first film begins in the dark.
void SecretRoom::PreOpen() {
  ClueRoom::PreOpen();
  if (!story_.Done("see_meetthefrightened")) story_.scene[Name()].SetTint({0, 0, 0});
}

void SecretRoom::Open() {
  ClueRoom::Open();
  if (story_.Done("win_compartments")) PlayMusicOnce("opn_secretroom");
}

void SecretRoom::GoOn() {
  if (!story_.Done("see_meetthefrightened")) return MeetTheFrightened();
  if (!story_.Done("see_wendlecotts")) return Talk();
  if (!story_.Done("win_mindplace_1")) return story_.rooms.GotoRoom("mg_mindplace_1");
  if (!story_.Done("see_monstersattack")) return MonstersAttack();
  if (!story_.Done("win_cluesearchmode_2")) return LookForClues();
  if (!story_.Done("see_lair")) FollowTheTrail();
}

void SecretRoom::MeetTheFrightened() {
  PlayCutscene(
      story_, "secretroom_meetthefrightened",
      {{.pictures = {"🚪", "🕯️"}, .text = "sub_secretroom_meeting_1", .backdrop = "#33283c #0f0b14"},
       {.pictures = {"👵", "🤵"}, .text = "sub_secretroom_meeting_2", .backdrop = "#4a3d52 #1c1524"}},
      [this] {
        story_.scene[Name()].SetTint({1, 1, 1});
        story_.Finish("see_meetthefrightened");
        story_.rules.captions.ShowBbt("bbt_phrase_after_meetthefrightened");
        story_.audio.PlayMusEnv();
        GoOn();
      });
}

void SecretRoom::Talk() {
  story_.rules.dialogues.DialogCharacterStart({.object = "wendlecotts",
                                               .speakers = {{"talk", "👵", "str_ladywendlecott"}},
                                               .phrases = std::vector<Phrase>(3),
                                               .in_room = "anm_secretroom_wendlecott",
                                               .end = [this] {
                                                 story_.rules.diary.AddPageDiary(4);
                                                 CloseEyes();
                                               }});
}

// The detective thinks it over, in a place of his own.
void SecretRoom::CloseEyes() {
  story_.audio.StopAllEnv();
  PlayCutscene(
      story_, "mindplace1",
      {{.pictures = {"🕵️", "💭"}, .text = "sub_secretroom_mind_1", .backdrop = "#33405c #0d1220"},
       {.pictures = {"👹", "📰", "🏰"}, .text = "sub_secretroom_mind_2", .backdrop = "#22305c #070b18"}},
      [this] {
        story_.Finish("see_wendlecotts");
        GoOn();
      });
}

void SecretRoom::MonstersAttack() {
  PlayCutscene(
      story_, "secretroom_monstersattack",
      {{.pictures = {"🧱", "💥"}, .text = "sub_secretroom_attack_1", .backdrop = "#4b2530 #16090d"},
       {.pictures = {"👹", "📄", "👹"}, .text = "sub_secretroom_attack_2", .backdrop = "#4b2530 #16090d"},
       {.pictures = {"🤕"}, .text = "sub_secretroom_attack_3", .backdrop = "#4a3d52 #1c1524"}},
      [this] {
        story_.Finish("see_monstersattack");
        story_.rules.captions.ShowBbt("bbt_phrase_after_monstersattack");
        GoOn();
      });
}

// No way leads back from the ruin.
void SecretRoom::FollowTheTrail() {
  story_.audio.StopAllEnv();
  PlayCutscene(
      story_, "secretroom_lair",
      {{.pictures = {"🐾", "🌲", "🐾"}, .text = "sub_secretroom_lair_1", .backdrop = "#2b3a5c #101c18"},
       {.pictures = {"🏚️", "💨"}, .text = "sub_secretroom_lair_2", .backdrop = "#5b4a3c #1b1511"}},
      [this] {
        story_.Finish("see_lair");
        story_.rules.captions.ShowBbt("bbt_phrase_after_lair");
        story_.audio.PlayMusEnv();
        story_.rooms.GotoRoom("rm_conflagration");
        story_.ui.objective.KeyTaskAdd("enter_lair");
      });
}

}  // namespace

std::unique_ptr<Room> MakeSecretRoom(Story& story) {
  return std::make_unique<SecretRoom>(story);
}

}  // namespace wendlecott
