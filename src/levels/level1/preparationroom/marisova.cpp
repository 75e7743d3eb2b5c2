/*
 * Plays a conversation in which a memory appears halfway and the speaker's face changes.
 * BuildMemory stores the memory's panel under the conversation's name and has to run before
 * MeetMarisova starts the dialogue. The second phrase calls Remember as it begins and ChangeFace
 * as it ends, and both go on only after a wait in HoldPlayer.
 */
#include "levels/level1/preparationroom/marisova.h"

#include "core/names.h"
#include "levels/common/motions.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double flashback_time = 1.2;  // a press on Skip meanwhile isn't forgotten
constexpr double mask_time = 0.6;

constexpr const char* her_face = "marisova_mocking";
constexpr const char* his_face = "frightened_man_fear";
constexpr const char* conversation = "obj_preparationroom_insidiousscoundrelmarisova";

// She shows whose face she wore, and takes it off again.
void ChangeFace(Story& story, const char* face, Callback end) {
  // The picture narrows to nothing in 0.3 s, is swapped while it has no width and widens again in
  // 0.3 s, so the swap itself isn't seen. end runs after both halves.
  const Object speaker = story.scene[Join(conversation, "_talk")];
  story.PlaySound("whoosh");
  speaker.Animate(Property::ScaleX, {{mask_time / 2, speeding_up, 0}});
  HoldPlayer(story, mask_time / 2, [&story, speaker, face, end = std::move(end)] {
    speaker.SetPicture(face).Animate(Property::ScaleX, {{mask_time / 2, slowing_down, 1}});
    HoldPlayer(story, mask_time / 2, end);
  });
}

void Remember(Story& story) {
  const Object flashback = story.scene[Join(conversation, "_mmg")];
  double time = 0;
  for (const Object picture : flashback.Children()) {
    // Pictures above depth 0 fade in one after another: the first from 0 to 0.6 s, a second would
    // follow from 0.6 to 1.2 s. The keys are evaluated from left to right, so the middle one still
    // has the old time.
    if (picture.Depth() > 0)
      picture.Animate(Property::Alpha, {{0, evenly, 0}, {time, evenly, 0}, {time += 0.6, evenly, 1}});
  }
  story.scene[Join(conversation, "_talk")].SetPicture(his_face);  // behind the memory
  story.PlaySound("whoosh");
  HoldPlayer(story, flashback_time, [&story] {
    // The talk may have ended during the 1.2 s; then no text may appear and no voice may start.
    if (!story.rules.dialogues.IsTalking()) return;
    story.rules.dialogues.EndAttached();
    story.scene["txt_preparationroom_memory"].SetVisible(Allows(story.profile(), Help::Remarks));
    story.scene["txt_preparationroom_memory_continue"].SetVisible(true);
    story.audio.Play(AudioChannel::Voice, "insidiousscoundrelmarisova_2_voice");
  });
}

}  // namespace

void BuildMemory(Story& story) {
  const Object flashback = story.rooms.Store(Join(conversation, "_mmg"));
  AddPicture(flashback, "frame:panel", {512, 300}, {760, 424}).SetDepth(-1);
  AddPicture(flashback, "pictures/places/level1/park.svg", {512, 300}, {700, 394});
  // Depth 1 is also what picks him for the fade in Remember.
  AddPicture(flashback, "frightened_man", {512, 350}, {150, 290}, 0).SetDepth(1);
  flashback.Add({.name = "txt_preparationroom_memory",
                 .kind = Kind::Text,
                 .at = {512, 564},
                 .visible = false,
                 .text = "str_preparationroom_insidiousscoundrelmarisova_2",
                 .style = theme::Wrapped(theme::body, 690)});
  flashback.Add({.name = "txt_preparationroom_memory_continue",
                 .kind = Kind::Text,
                 .at = {512, 636},
                 .visible = false,
                 .text = "str_int_dialog_character_continue",
                 .style = theme::label});
}

void MeetMarisova(Story& story, Callback end) {
  story.rules.dialogues.Start(
      {.object = "insidiousscoundrelmarisova",
       .speakers = {{"talk", her_face, "str_marisova"}},
       .phrases = {{},
                   {.attached = true,
                    .begins = [&story] { Remember(story); },
                    .ends = [&story](Callback go_on) { ChangeFace(story, her_face, std::move(go_on)); }},
                   {},
                   {}},
       .end = std::move(end)});
}

}  // namespace wendlecott
