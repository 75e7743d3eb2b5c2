/*
 * Decides what comes next in a room and carries it out. GoOn is the centre: it picks a due scene,
 * else a way, else the clue search, and is called again when the story moves on, a close-up closes
 * or shown acts end. Show and LetGo keep an event in the shared set under_way while it is being
 * shown, and GoOn does nothing until that set is empty. If the player is busy, waits_ makes it try
 * again at each moment.
 */
#include "levels/common/happenings.h"

#include <algorithm>
#include <utility>

#include "interface/ui.h"
#include "levels/common/motions.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr std::string_view remark_is_read = "remark_is_read";

}  // namespace

void Happenings::Init() {
  for (const SceneRow& row : site_.table.scenes) {
    site_.AddHint(site_.CornerOf(row.closeup), row.event, HintType::Click);
  }
  for (const CloseUpRow& row : site_.table.closeups) {
    if (row.ambience.empty()) continue;
    CloseUpHooks& hooks = site_.HooksOf(row.name);
    // The hook keeps a pointer to this row, so the table's close-ups must not be moved or changed
    // in number after Init.
    Append(hooks.PreOpen, [this, &row] { ListenTo(&row); });
    Append(hooks.Close, [this] { ListenTo(nullptr); });
  }
  if (site_.table.clue_search) clues_.emplace(story_, *site_.table.clue_search, site_.room);
  listens_.push_back(story_.moved_on.Subscribe([this] { GoOnSoon(); }));
  listens_.push_back(story_.closeups.closed.Subscribe([this](const std::string&) { GoOnSoon(); }));
  listens_.push_back(
      story_.rooms.leaving.Subscribe([this](const std::string&) { story_.timers.Cancel(remark_is_read); }));
  listens_.push_back(story_.rules.turn.each_moment.Subscribe([this] {
    if (waits_) GoOn();
  }));
}

void Happenings::PreOpen() {
  if (clues_) clues_->PutAway();
  ShowLight();
  PlayAmbience();
  const SceneRow* scene = NextScene();
  const Act* first = scene ? FirstSeen(scene->shows) : nullptr;
  // Comes after ShowLight, which may just have lit the room: a film that hides the room would
  // otherwise begin with a glimpse of it.
  if (first && first->hides_room) SetLight(0);
  for (const std::string_view teller : {"film", "conversation"}) {
    // With a first act told by "film", the HUD goes off for "film" and on for "conversation"; with
    // no first act it is on for both.
    story_.ui.SetHudVisible(!first || first->told_by != teller, teller);  // as it does when it begins
  }
}

void Happenings::Open() {
  if (site_.table.open) site_.table.open(story_);
  Greet();
  GoOn();
}

void Happenings::Show(const std::string& event, const Acts& acts, Callback end) {
  // An event that is already being shown is dropped here, and the `end` of the second call never
  // runs.
  if (!story_.rules.steps.under_way.insert(event).second) return;
  Perform(story_, acts, [this, event, end = std::move(end)] {
    // Erased before end(), because Finish goes on from there to LetGo, which may insert the same
    // event again. The GoOn that is asked for below then finds it in the set and holds back.
    story_.rules.steps.under_way.erase(event);
    end();
    GoOnSoon();
  });
}

void Happenings::LetGo(const std::string& event, Callback end) {
  const double seconds = site_.presence.LetGo(event);
  // With nothing to wait for, the event counts at once and the player isn't held.
  if (seconds == 0) return end();
  story_.rules.steps.under_way.insert(event);
  HoldPlayer(story_, seconds, [this, event, end = std::move(end)] {
    story_.rules.steps.under_way.erase(event);
    end();
    GoOnSoon();
  });
}

void Happenings::TakeWay(const std::string& opened_by) {
  for (const WayRow& row : site_.table.ways) {
    // Needs the event to be finished beforehand, since AllDone tests the whole list with opened_by
    // in it. A way after {a, b} is taken when b ends and a is done, but not when some third event
    // ends.
    if (!row.at_once || std::ranges::count(row.after, opened_by) == 0 || !story_.AllDone(row.after)) continue;
    story_.rules.gates.GoTo(row.to);
    story_.rules.gates.CloseCloseUp();
  }
}

// Light and sounds

void Happenings::ShowLight(std::string_view event, double seconds) {
  const std::string& dark_until = site_.table.dark_until;
  // Naming the event lets the light come back before that event is recorded as done, which Play
  // needs while its film is still running.
  const bool is_lit = dark_until.empty() || dark_until == event || story_.Done(dark_until);
  SetLight(is_lit ? 1 : 0, seconds);
}

void Happenings::SetLight(double light, double seconds) {
  story_.scene[site_.room].Animate(Property::Tint, {{seconds, evenly, light, light, light}});
}

void Happenings::ListenTo(const CloseUpRow* closeup) {
  near_ = closeup;
  // During a switch of rooms only near_ is kept up to date; no sound starts.
  if (!story_.rooms.IsSwitching()) PlayAmbience();
}

std::vector<std::string> Happenings::Ambience() const {
  std::vector<std::string> tracks;
  const auto add = [&](const std::vector<TrackRow>& rows) {
    for (const TrackRow& row : rows) {
      // A track without `until` never ends. One with several events there goes on until all of
      // them are done.
      const bool is_over = !row.until.empty() && story_.AllDone(row.until);
      if (story_.AllDone(row.after) && !is_over) tracks.push_back(row.track);
    }
  };
  add(site_.table.ambience);
  if (near_) add(near_->ambience);
  return tracks;
}

void Happenings::PlayAmbience() {
  // With no track due, the audio is left as it is, not silenced.
  if (const std::vector<std::string> tracks = Ambience(); !tracks.empty())
    story_.audio.PlayAmbience(tracks, 1);
}

// A film has silenced the room. It is the player's turn again.
void Happenings::ListenAgain() {
  if (story_.rooms.IsSwitching() || story_.rules.turn.IsStorys()) return;
  PlayAmbience();
  KeepMusic(story_);
}

// Scenes

// Each arrival counts once.
void Happenings::Greet() {
  if (site_.table.arrivals.empty()) return;
  Value& greeted = story_.progress.StateOf(Join("opn_", GetObjectName(site_.room)))["greeted"];
  for (const ArrivalRow& row : site_.table.arrivals) {
    // The flag is stored under the row's number, so numbers must differ within a room and stay the
    // same between saves. Of two rows with one number, only the first that is due would be
    // performed.
    Value& is_greeted = greeted[std::to_string(row.number)];
    if (is_greeted.Flag() || !story_.AllDone(row.after)) continue;
    is_greeted = true;
    Perform(story_, row.acts);
  }
}

const SceneRow* Happenings::NextScene() const {
  // The order of the table decides: of two scenes that are due, the upper one plays first.
  for (const SceneRow& row : site_.table.scenes) {
    if (!story_.Done(row.event) && story_.IsDue(row.event)) return &row;
  }
  return nullptr;
}

const WayRow* Happenings::NextWay() const {
  for (const WayRow& row : site_.table.ways) {
    // A way to a room is used up once its "opn_" event is done, any other once its "win_" event
    // is.
    if (row.by_itself && !story_.Done(EndOf(row)) && story_.IsDue(EndOf(row))) return &row;
  }
  return nullptr;
}

// By the clock, and never at once: all that belongs to an event comes before the next one.
void Happenings::GoOnSoon() {
  if (story_.rooms.Current() != site_.room) return;
  story_.timers.Delay(
      0, [this] { GoOn(); }, "story_goes_on");
}

void Happenings::GoOn() {
  waits_ = false;
  if (story_.rooms.Current() != site_.room || story_.rooms.IsSwitching()) return;
  if (!story_.rules.steps.under_way.empty()) return;
  const SceneRow* scene = NextScene();
  // A way is looked for only when no scene is due, so scenes come before the player is led off.
  const WayRow* way = scene ? nullptr : NextWay();
  const bool looks_for_clues = !scene && !way && clues_ && clues_->IsOpen();
  if (!scene && !way && !looks_for_clues) return ListenAgain();

  const std::string closeup = scene && !scene->closeup.empty() ? site_.CloseUpOf(scene->closeup) : "";
  const Turn& turn = story_.rules.turn;
  // The close-up of a scene is opened for the player only while the turn is nobody's. The test
  // below then asks again with the close-up's name, and a scene that can't start yet stays
  // waiting.
  if (!closeup.empty() && turn.IsNobodys()) {
    Zoom zoom = ZoomOf(*site_.CornerOf(scene->closeup).closeup);
    zoom.from = story_.scene.Find(site_.WayTo(scene->closeup)).Position();
    story_.closeups.Open(closeup, zoom);
  }
  waits_ = !turn.IsNobodys(closeup);
  if (waits_) {
    ListenAgain();
    return PutAwayWhatIsRead();
  }
  if (scene) return Play(*scene);
  if (way) return story_.rooms.GoTo(way->to);
  if (!story_.ui.hud.clue_search.IsShown()) clues_->GoOn();
}

// The story that waits for the player doesn't wait for a click on a remark.
void Happenings::PutAwayWhatIsRead() const {
  constexpr double reading_time = 4;  // from its first move
  const Object reading = story_.timers.Named(remark_is_read);
  RemarkBar& remark = story_.ui.remark_bar;
  if (!remark.IsUp()) {
    // Starts the time afresh for the next remark, which would otherwise get only what this one
    // left over.
    reading.StopCountdown();
  } else if (reading.CountdownLeft() <= 0) {
    reading.Countdown(reading_time, [&remark] { remark.Hide(); });
  }
}

void Happenings::Play(const SceneRow& scene) {
  constexpr double film_is_up = 1;
  if (clues_) clues_->PutAway();
  constexpr double film_goes = 0.3;
  if (const Act* first = FirstSeen(scene.shows); first && first->hides_room) {
    // Lights the room behind the film once that covers it, so that it is bright when the film
    // goes.
    story_.timers.Delay(film_is_up, [this, &scene] { ShowLight(scene.event); });
  }
  Show(scene.event, scene.shows, [this, &scene] {
    // The event may already be done by the time its acts end, and must not be finished twice.
    if (!story_.Done(scene.event)) story_.Finish(scene.event);
    ShowLight(scene.event, film_goes);
    story_.audio.KeepAmbience(Ambience());  // the next film may begin at once
    Perform(story_, scene.then);
  });
}

}  // namespace wendlecott
