#include "levels/common/happenings.h"

#include <algorithm>
#include <utility>

namespace wendlecott {

void Happenings::Init() {
  for (const SceneRow& row : table_.scenes) {
    HintRecord hint = {.type = HintType::Click, .room = room_};
    if (!row.closeup.empty()) {
      hint.zz = site_.CloseUpOf(row.closeup);
      hint.zz_gate = site_.WayTo(row.closeup);
    }
    story_.rules.steps.AddHint(row.event, std::move(hint));
  }
  if (table_.clue_search) traces_.emplace(story_, *table_.clue_search, room_);
  if (room_.empty()) return;
  listens_.push_back(story_.moved_on.Subscribe([this] {
    if (story_.rooms.GetCurrentRoom() != room_ || !running_.empty()) return;
    if (!story_.rooms.IsSwitching()) PlayAmbience();
    GoOn();
  }));
  listens_.push_back(story_.closeups.closed.Subscribe([this](const std::string&) { GoOn(); }));
}

void Happenings::PreOpen() {
  if (traces_) traces_->PutAway();
  ShowLight();
}

void Happenings::Open() {
  PlayAmbience();
  if (table_.open) table_.open(story_);
  Greet();
  GoOn();
}

void Happenings::Show(const std::string& event, const Acts& acts, Callback end) {
  if (!running_.insert(event).second) return;
  Perform(story_, acts, [this, event, end = std::move(end)] {
    running_.erase(event);
    end();
  });
}

// Light and sounds

void Happenings::ShowLight() {
  const double light = table_.dark_until.empty() || story_.Done(table_.dark_until) ? 1 : 0;
  story_.scene[room_].SetTint({light, light, light});
}

void Happenings::ListenTo(const CloseUpRow* closeup) {
  near_ = closeup;
  if (!story_.rooms.IsSwitching()) PlayAmbience();
}

void Happenings::PlayAmbience() {
  std::vector<std::string> tracks;
  const auto add = [&](const std::vector<TrackRow>& rows) {
    for (const TrackRow& row : rows) {
      const bool is_over = !row.until.empty() && story_.AllDone(row.until);
      if (story_.AllDone(row.after) && !is_over) tracks.push_back(Join("common/audio/", row.track));
    }
  };
  add(table_.ambience);
  if (near_) {
    add(near_->ambience);
    for (const TrackRow& row : near_->ambience) std::erase(tracks, Join("common/audio/", row.instead_of));
  }
  if (!tracks.empty()) story_.audio.EnvPlay(tracks, 1);
}

// Scenes

// Each arrival counts once.
void Happenings::Greet() {
  if (table_.arrivals.empty()) return;
  Value& greeted = story_.progress.StateOf(Join("opn_", GetObjectName(room_)))["greeted"];
  for (std::size_t i = 0; i < table_.arrivals.size(); ++i) {
    const ArrivalRow& row = table_.arrivals[i];
    Value& is_greeted = greeted[std::to_string(i + 1)];
    if (is_greeted.Flag() || !story_.AllDone(row.after)) continue;
    is_greeted = true;
    Perform(story_, row.acts);
  }
}

const SceneRow* Happenings::NextScene() const {
  for (const SceneRow& row : table_.scenes) {
    if (!story_.Done(row.event) && story_.IsDue(row.event)) return &row;
  }
  return nullptr;
}

const WayRow* Happenings::NextWay() const {
  for (const WayRow& row : table_.ways) {
    if (row.by_itself && !story_.Done(EndOf(row)) && story_.IsDue(EndOf(row))) return &row;
  }
  return nullptr;
}

bool Happenings::IsFree(std::string_view closeup) const {
  Ui& ui = story_.ui;
  return !story_.rooms.IsSwitching() && !story_.closeups.IsZooming() && !story_.locks.IsLocked() &&
         !story_.platform.pointer.Dragged() && story_.closeups.GetCurrentSubRoom() == closeup &&
         ui.hud.item_panel.GetCurrentName().empty() && !ui.IsTelling() &&
         !story_.rules.dialogues.IsTalking() && !ui.dialog_task.IsShown() && !ui.CloserOfTop() &&
         story_.rules.notes.NoteIsClose();
}

void Happenings::GoOn() {
  constexpr double look_again_time = 0.2;
  if (story_.rooms.GetCurrentRoom() != room_ || !running_.empty()) return;
  const SceneRow* scene = NextScene();
  const WayRow* way = scene ? nullptr : NextWay();
  const bool looks_for_traces = !scene && !way && traces_ && traces_->IsOpen();
  if (!scene && !way && !looks_for_traces) return;

  const std::string closeup = scene && !scene->closeup.empty() ? site_.CloseUpOf(scene->closeup) : "";
  if (!closeup.empty() && IsFree("")) {
    Zoom zoom = ZoomOf(*std::ranges::find(table_.closeups, scene->closeup, &CloseUpRow::name));
    zoom.from = story_.scene.Find(site_.WayTo(scene->closeup)).Position();
    story_.closeups.GotoSubRoom(closeup, zoom);
  }
  if (!IsFree(closeup)) {
    PutAwayReadPaper();
    return story_.timers.DelayFunc(
        look_again_time, [this] { GoOn(); }, "scene_waits");
  }
  if (scene) return Play(*scene);
  if (way) return story_.rooms.GotoRoom(way->to);
  if (!story_.ui.hud.clue_search.IsShown()) traces_->GoOn();
}

// The story that waits for the player doesn't wait for a click on the paper with his goal.
void Happenings::PutAwayReadPaper() const {
  constexpr double reading_time = 6;  // from its first move
  const Object reading = story_.timers.Named("paper_is_read");
  if (!story_.ui.dialog_task.IsShown()) {
    reading.StopCountdown();
  } else if (reading.CountdownLeft() <= 0) {
    reading.Countdown(reading_time, [&paper = story_.ui.dialog_task] { paper.GiveWay(); });
  }
}

void Happenings::Play(const SceneRow& scene) {
  if (traces_) traces_->PutAway();
  Show(scene.event, scene.shows, [this, &scene] {
    if (!story_.Done(scene.event)) story_.Finish(scene.event);
    ShowLight();
    // A film has silenced them.
    PlayAmbience();
    if (story_.audio.Playing(AudioChannel::MusEnv).empty()) story_.audio.PlayMusEnv();
    Perform(story_, scene.then, [this] { GoOn(); });
  });
}

}  // namespace wendlecott
