/*
 * Puts a clue search into a room: faint clues lie in a layer of their own above it, and a strip
 * asks for them. Init builds the layer unseen and without input, and subscribes to the begin and
 * win events. LookForClues plays an introduction the first time, steps closer, finishes the begin
 * event and shows the strip; once that event is done it goes straight to the strip. The derived
 * room chooses in GoOn when to call it and when to put the clues away.
 */
#include "levels/common/clue_room.h"

#include "core/names.h"
#include "levels/common/things.h"

namespace wendlecott {

namespace {

constexpr double zoom_time = 0.3;
constexpr double close_scale = 1.05;
constexpr Vec close_place = {-20, -20};
constexpr double clues_depth = 3;  // above the things of the room
constexpr double hidden_alpha = 0.55;

}  // namespace

// The search table is kept by reference and the press handlers point into its clues, so it has to
// outlive the room.
ClueRoom::ClueRoom(Story& story, std::string name, const PlaceTable& table, const ClueTable& search)
    : StoryRoom(story, std::move(name), table),
      search_(search),
      begun_(Join("see_start_cluesearchmode_", search.number)),
      name_(Join("cluesearchmode_", search.number)) {}

std::string ClueRoom::ObjectOf(const Clue& clue) const {
  return Join("spr_", GetObjectName(Name()), "_cluesearchmode_", clue.name);
}

void ClueRoom::Init() {
  StoryRoom::Init();
  const std::string win = Join("win_", name_);
  room_ = story_.scene[Name()];
  clues_ = room_.Add({.name = Join("obj_", GetObjectName(Name()), "_cluesearchmode"),
                      .depth = clues_depth,
                      .alpha = 0,
                      .input = false});
  // A dark sheet between the room and the clues. As a part of the clue layer it fades in with them
  // and is deleted with them.
  clues_.Add({.name = Join("spr_", GetObjectName(Name()), "_cluesearchmode_over"),
              .kind = Kind::Picture,
              .at = {Screen::field_width / 2, Screen::field_height / 2},
              .size = {Screen::wide_width, Screen::field_height},
              .depth = -1,
              .alpha = 0.4,
              .input = false,
              .picture = "#0c1420"});
  for (const Clue& clue : search_.clues) AddClue(clue);

  story_.rules.steps.AddHint(begun_, {.type = HintType::Click, .room = Name()});
  story_.rules.steps.AddHint(win, {.type = HintType::Win, .room = Name()});
  // Sets the closer view at once. After the live zoom it is the same end state, so finishing the
  // event there moves nothing.
  story_.events.AddSubscriber(
      begun_, [this] { StepCloser(0); }, Name());
  story_.events.AddSubscriber(
      win,
      [this] {
        for (const Clue& clue : search_.clues) {
          // A found clue gives way to its lit twin at full alpha; one that wasn't found keeps its
          // look.
          if (!story_.rules.searches.HoTaskIsFound(name_, ObjectOf(clue))) continue;
          story_.scene[ObjectOf(clue)].Delete();
          story_.scene[Join(ObjectOf(clue), "_light")].SetAlpha(1);
        }
      },
      Name());
}

void ClueRoom::AddClue(const Clue& clue) {
  const std::string object = ObjectOf(clue);
  const Thing thing = LookUpThing(story_.platform.strings, GetObjectName(object));
  Looks looks = {.name = object,
                 .kind = Kind::Picture,
                 .at = clue.at,
                 .size = {clue.size, clue.size},
                 .angle = clue.angle,
                 .alpha = hidden_alpha,
                 .picture = thing.picture};
  // A clue without a task counts under its own name. ShowStrip uses the same rule, and the two
  // must agree for a press to count for what the strip asks.
  clues_.Add(looks).On(Touch::Press, [this, object, &clue] {
    story_.rules.searches.CluesearchmodeFind(object, clue.task.empty() ? clue.name : clue.task,
                                             Join("win_", name_));
  });
  // Once it is found it stays in the light.
  looks.name += "_light";
  // The twin shares place, angle and picture, but stays at alpha 0 until the win event and never
  // takes a press.
  looks.alpha = 0;
  looks.input = false;
  clues_.Add(looks).Add({.kind = Kind::Picture,
                         .size = Vec{clue.size, clue.size} * 2,
                         .depth = -1,
                         .input = false,
                         .picture = "frame:glow"});
}

void ClueRoom::Open() {
  StoryRoom::Open();
  GoOn();
}

bool ClueRoom::ClueSearchModeComplete() {
  GoOn();
  return true;
}

void ClueRoom::LookForClues() {
  if (story_.Done(begun_)) return ShowStrip();
  const std::string sound = Join("common/audio/level1/aud_cluesearchmode_", GetObjectName(Name()));
  // The lock holds through the look around and the zoom, 3.5 seconds with the default, and is
  // released only in the zoom's callback.
  story_.locks.Lock(true);
  story_.rules.captions.ShowBbt(Join("bbt_phrase_", name_));
  story_.audio.PlayAudio(AudioChannel::Sfx, sound);
  story_.audio.PlayAudio(AudioChannel::Voc, Join(sound, "_voc"));
  story_.timers.DelayFunc(search_.looks_around, [this] {
    story_.audio.PlayAudio(AudioChannel::Sfx, "common/audio/aud_zoomin");
    StepCloser(zoom_time, [this] {
      story_.locks.Lock(false);
      story_.Finish(begun_);
      ShowStrip();
      // Comes last and only on this first way in, when the event is done and the strip is already
      // shown.
      if (search_.begun) search_.begun(story_);
    });
  });
}

void ClueRoom::StepCloser(double seconds, Callback end) const {
  clues_.SetInput(true).FadeTo(1, seconds);
  room_.Animate(Property::Position, {{seconds, 0, close_place.x, close_place.y}});
  // Place and scale take equally long, so the callback hangs on the scale alone and runs once.
  room_.Animate(Property::Scale, {{seconds, 0, close_scale, close_scale}}, std::move(end));
}

void ClueRoom::ShowStrip() {
  std::vector<HoTask> tasks;
  for (const Clue& clue : search_.clues) {
    const std::string& task = clue.task.empty() ? clue.name : clue.task;
    // Only neighbours are joined, so clues that share a task must stand together in the table.
    // Print, print, hair gives print with 2 and hair with 1; print, hair, print would give three
    // entries.
    if (tasks.empty() || tasks.back().name != task) tasks.push_back({.name = task, .count = 0});
    ++tasks.back().count;
    tasks.back().hint.push_back({.objects = {ObjectOf(clue)}});
  }
  story_.rules.searches.CluesearchmodeShow(Join("win_", name_), std::move(tasks));
  story_.audio.PlayMusEnv("common/audio/aud_mg_mus", true);
}

void ClueRoom::PutCluesAway() {
  clues_.Delete();
  // The animations are stopped first, or a zoom still running would move the room away again.
  room_.Stop(Property::Position).Stop(Property::Scale).SetPosition({}).SetScale(1);
}

void ClueRoom::PlayMusicOnce(std::string_view event) {
  // A reference into the saved progress, so setting it below is what makes the music play once.
  // Each event has its own mark.
  Value& played = story_.progress.StateOf(event)["mus"];
  if (played.Flag()) return;
  played = true;
  story_.audio.PlayMusEnv("common/audio/aud_danger_3_mus");
}

}  // namespace wendlecott
