/*
 * Plays the last events of the chapter in the preparation room: a look at the wardrobe, two films,
 * a talk with a memory in it, and the trap that leads to level2. BuildEnding makes the hidden
 * objects and must come before the talk, which finds them by name. GoOnWithEnding then starts the
 * first event that is due and not done. The look and the first film give the room back to the
 * player, whereas from the second film on each part starts the next through its callback. As each
 * part finishes its own event, an ending that was broken off can be taken up at that part.
 */
#include "levels/level1/preparationroom/ending.h"

#include "core/names.h"
#include "levels/common/cutscene.h"

namespace wendlecott {

namespace {

constexpr const char* ambience = "common/audio/level1/aud_preparationroom_env";
constexpr Vec middle = {Screen::field_width / 2, Screen::field_height / 2};
constexpr Vec screen = {Screen::wide_width, Screen::field_height};

// The first look at the room: the eye is drawn to the wardrobe.
constexpr double look_closer = 1.4;
// These times count from the start of the look and have to rise, as they are keys of one
// animation: in until 1.7, still for 1.9 s, back by 4.8.
constexpr double remark_at = 1.7;
constexpr double look_back_at = 3.6;
constexpr double look_ends_at = 4.8;

constexpr double flashback_time = 2.4;
constexpr double mask_time = 0.6;

constexpr const char* her_face = "🦹‍♀️";
constexpr const char* his_face = "😱";
// The dialogue's objects are found by this name with "_talk" or "_mmg" added, so it has to fit the
// object named in MeetMarisova.
constexpr const char* conversation = "obj_preparationroom_insidiousscoundrelmarisova";

void LookAround(Story& story) {
  const Object room = story.scene["rm_preparationroom"];
  const Vec wardrobe = story.scene["gzz_preparationroom_wardrobe"].Position();
  // This shift keeps the wardrobe in place while the room grows around it. With the wardrobe at x
  // = 500, aside is 500 * -0.4 = -200, and 500 * 1.4 - 200 is 500 again.
  const Vec aside = wardrobe * (1 - look_closer);
  story.locks.Lock(true);
  story.audio.PlayAudio(AudioChannel::Voc, "common/audio/level1/aud_preparationroom_suspiciousfind_voc");
  story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/level1/aud_preparationroom_suspiciousfind");
  story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/aud_zoomin");
  room.Animate(Property::Position, {{0, 0, 0, 0},
                                    {remark_at, 3, aside.x, aside.y},
                                    {look_back_at, 0, aside.x, aside.y},
                                    {look_ends_at, 3, 0, 0}});
  // Position and scale share their times, or the wardrobe would drift. Just one of them carries
  // the callback, so the event is finished and the lock released once.
  room.Animate(Property::Scale,
               {{0, 0, 1, 1},
                {remark_at, 3, look_closer, look_closer},
                {look_back_at, 0, look_closer, look_closer},
                {look_ends_at, 3, 1, 1}},
               [&story] {
                 story.locks.Lock(false);
                 story.Finish("see_suspiciousfind");
                 story.rules.captions.ShowBbt("bbt_phrase_after_suspiciousfind");
                 story.audio.EnvPlay({ambience}, 1);
                 story.audio.PlayMusEnv("common/audio/aud_danger_2_mus");
               });
  room.After(remark_at, [&story] { story.rules.captions.ShowBbt("bbt_phrase_suspiciousfind"); });
  room.After(look_back_at,
             [&story] { story.audio.PlayAudio(AudioChannel::Voc, "common/audio/aud_zoomout"); });
}

// A film with its sounds. Then its event is finished, and the story goes on.
void ShowFilm(Story& story, std::string_view name, std::vector<Shot> shots, std::string music,
              Callback then = {}) {
  story.ui.blackbartext.BBTHide();
  // One name serves film and event: "evidence" plays preparationroom_evidence and finishes
  // see_evidence. The event is done before then is called, because then may start the next part.
  PlayCutscene(story, Join("preparationroom_", name), std::move(shots),
               [&story, event = Join("see_", name), music = std::move(music), then = std::move(then)] {
                 story.Finish(event);
                 story.audio.EnvPlay({ambience}, 1);
                 story.audio.PlayMusEnv(music);
                 if (then) then();
               });
}

void EndChapter(Story& story) {
  // The table is a reference into the progress itself, and it has to name the new chapter and room
  // before the level is switched.
  ProgressTable& table = story.progress.Table();
  table.chapter = "level2";
  table.currentroom = "rm_preparationroom2";
  story.game.LevelSwitch(table.chapter);
}

void SpringTheTrap(Story& story) {
  ShowFilm(
      story, "deathtrap",
      {{.pictures = {"🚪", "🔒"}, .text = "sub_preparationroom_deathtrap_1"},
       {.pictures = {"🧱", "⚙️", "🧱"},
        .text = "sub_preparationroom_deathtrap_2",
        .backdrop = "#4b2530 #16090d"},
       {.pictures = {"🕯️"}, .text = "sub_preparationroom_deathtrap_3", .backdrop = "#1c1216 #000000"}},
      "", [&story] { EndChapter(story); });
}

// She shows whose face she wore, and takes it off again.
void ChangeFace(Story& story, const char* face, Callback end) {
  const Object speaker = story.scene[Join(conversation, "_talk")];
  story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/level1/aud_window_effect");
  story.locks.Lock(true);
  // The face is narrowed to nothing in 0.3 s, changed while it has no width, and widened again in
  // 0.3 s. The lock holds through both halves and is released before end.
  speaker.Animate(Property::ScaleX, {{mask_time / 2, 1, 0}}, [&story, speaker, face, end = std::move(end)] {
    speaker.SetPicture(face).Animate(Property::ScaleX, {{mask_time / 2, 2, 1}}, [&story, end] {
      story.locks.Lock(false);
      end();
    });
  });
}

void Remember(Story& story) {
  const Object flashback = story.scene[Join(conversation, "_mmg")];
  double time = 0;
  for (const Object picture : flashback.Children()) {
    // The pictures above depth 0 appear one after another. The braces are evaluated from left to
    // right, so the first fades in from 0 to 0.6 s, the second to 1.2 and the third to 1.8, within
    // the 2.4 s of flashback_time.
    if (picture.Depth() > 0) picture.Animate(Property::Alpha, {{0, 0, 0}, {time, 0, 0}, {time += 0.6, 0, 1}});
  }
  story.scene[Join(conversation, "_talk")].SetPicture(his_face);  // behind the memory
  for (const char* text : {"txt_preparationroom_memory", "txt_preparationroom_memory_continue"}) {
    story.scene[text].SetVisible(false);
  }
  story.locks.Lock(true);
  story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/level1/aud_window_effect");
  flashback.Countdown(flashback_time, [&story] {
    // The talk may be over when the countdown ends, and then its texts and voice must not appear.
    if (!story.rules.dialogues.IsTalking()) return;
    story.locks.Lock(false);
    story.rules.dialogues.DialogCharacterType_attach_end();
    // The words depend on the player's setting for captions, but the line that tells how to go on
    // is shown regardless.
    story.scene["txt_preparationroom_memory"].SetVisible(Allows(story.profile(), Help::Captions));
    story.scene["txt_preparationroom_memory_continue"].SetVisible(true);
    story.audio.PlayAudio(AudioChannel::Voc, "common/audio/level1/aud_insidiousscoundrelmarisova_2_voc");
  });
}

void MeetMarisova(Story& story) {
  story.rules.dialogues.DialogCharacterStart(
      {.object = "insidiousscoundrelmarisova",
       .speakers = {{"talk", her_face, "str_marisova"}},
       .phrases = {{},
                   {.attached = true,
                    .begins = [&story] { Remember(story); },
                    .ends = [&story](Callback go_on) { ChangeFace(story, her_face, std::move(go_on)); }},
                   {},
                   {}},
       .end = [&story] {
         story.Finish("see_insidiousscoundrelmarisova");
         SpringTheTrap(story);
       }});
}

void FindEvidence(Story& story) {
  // No callback follows, so the player is free again; finishing see_evidence also bars two places
  // on the map.
  ShowFilm(
      story, "evidence",
      {{.pictures = {"⛓️", "🚪"}, .text = "sub_preparationroom_evidence_1"},
       {.pictures = {"🧥", "🎩", "👮"}, .text = "sub_preparationroom_evidence_2"},
       {.pictures = {his_face}, .text = "sub_preparationroom_evidence_3", .backdrop = "#4b2530 #16090d"}},
      "common/audio/aud_danger_moment_4_mus");
}

void HearApplause(Story& story) {
  ShowFilm(story, "evidence2",
           {{.pictures = {"👏"}, .text = "sub_preparationroom_evidence2_1"},
            {.pictures = {"🚪", her_face},
             .text = "sub_preparationroom_evidence2_2",
             .backdrop = "#4b2530 #16090d"}},
           "common/audio/aud_danger_1_mus", [&story] { MeetMarisova(story); });
}

}  // namespace

void BuildEnding(Story& story) {
  const Object room = story.scene["rm_preparationroom"];
  // Only the head matters while this lies over the room.
  const Object over = room.Add({.name = "obj_preparationroom_over",
                                .at = middle,
                                .depth = 50,
                                .active = false,
                                .visible = false,
                                .input = false,
                                .area = Rect::Centred(screen)});
  over.Add(
      {.kind = Kind::Picture, .size = screen, .alpha = 0.7, .input = false, .picture = "#2b0d16 #0d0508"});

  // Remember looks up this object and its two texts by name. A further picture above depth 0 would
  // lengthen the fading by 0.6 s, and a fourth would use up all of flashback_time.
  const Object flashback = story.rooms.Store(Join(conversation, "_mmg"));
  const auto picture = [&](Vec at, Vec size, double depth, const char* what) {
    flashback.Add(
        {.kind = Kind::Picture, .at = at, .size = size, .depth = depth, .input = false, .picture = what});
  };
  picture({512, 300}, {760, 400}, -1, "frame:panel");
  picture({512, 300}, {700, 340}, 0, "#31506b #1d3a2c");
  picture({300, 300}, {190, 190}, 1, "🌙");
  picture({512, 310}, {210, 210}, 2, "🌳");
  picture({724, 310}, {210, 210}, 3, his_face);
  flashback.Add({.name = "txt_preparationroom_memory",
                 .kind = Kind::Text,
                 .at = {512, 564},
                 .text = "str_preparationroom_insidiousscoundrelmarisova_2",
                 .style = theme::Wrapped(theme::body, 690)});
  flashback.Add({.name = "txt_preparationroom_memory_continue",
                 .kind = Kind::Text,
                 .at = {512, 636},
                 .text = "str_int_dialog_character_continue",
                 .style = theme::label});

  // The ways that would lead out of the story are barred until she has come.
  const auto bar = [&story] {
    // Run after either event, this gives true after see_evidence and false after see_evidence2, so
    // one function both bars and frees the places.
    const bool barred = story.Done("see_evidence") && !story.Done("see_evidence2");
    for (const char* place : {"conflagration", "villainbase"})
      story.rules.map_marks.LockMapRoom(place, barred);
  };
  for (const char* event : {"see_evidence", "see_evidence2"})
    story.events.AddSubscriber(event, bar, room.Name());
}

void GoOnWithEnding(Story& story) {
  // Being due does not rule out being done, so both are asked. The tests below stand in the order
  // of the story, and each returns, so one call starts one part at most.
  const auto is_next = [&](std::string_view event) { return story.IsDue(event) && !story.Done(event); };
  if (is_next("see_suspiciousfind")) return LookAround(story);
  if (is_next("see_evidence")) return FindEvidence(story);
  if (is_next("see_evidence2")) return HearApplause(story);
  if (is_next("see_insidiousscoundrelmarisova")) return MeetMarisova(story);
  if (is_next("see_deathtrap")) return SpringTheTrap(story);
}

}  // namespace wendlecott
