/*
 * Builds the parts of a chapter, ties them together and brings them to the state in the player's
 * record. Load reads the record, lets the rooms set their stage, queues the events of steps that
 * are done or begun, and only then enters a room. Until that is over loading_ is true, which keeps
 * restored steps from asking for a save; Quietly raises the same flag for a while later on. The
 * rest answers questions that need several parts at once, such as cursors by game mode and where
 * an item may be dropped.
 */
#include "core/chapter.h"

#include <charconv>
#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double interface_depth = 100;

// Indexed by the Cursor enum, so both must keep the same order and length. Hand and Use share one
// shape.
constexpr CursorShape cursor_shapes[] = {
    CursorShape::None, CursorShape::Arrow, CursorShape::Loupe, CursorShape::Grab,
    CursorShape::Hand, CursorShape::Hand,  CursorShape::Down,  CursorShape::Up,
    CursorShape::Left, CursorShape::Right, CursorShape::Talk,  CursorShape::Hammer,
};

}  // namespace

Chapter::Chapter(Game& its_game, std::string its_name)
    : game(its_game),
      platform(its_game.platform),
      scene(platform.scene),
      name(std::move(its_name)),
      level_layer(scene.AddLayer("level_layer", 0)),
      interface_hub(scene.AddLayer("interface_hub", interface_depth)),
      timers(level_layer),
      locks(platform.pointer, interface_hub),
      audio(platform.sound, platform.random, timers),
      progress(game.profile, platform),
      events(scene),
      rooms(level_layer, events, locks),
      closeups(level_layer, events, rooms, locks, audio, platform.pointer) {
  // From the lowest close-up to the top one, and the room last. Close-ups on their way out are not
  // among them.
  events.open_scopes = [this] {
    std::vector<std::string> scopes = closeups.AllOpen();
    scopes.push_back(rooms.Current());
    return scopes;
  };
  progress.on_step = [this] {
    if (!loading_) game.SaveSoon();
  };
  lost_ = platform.pointer.lost.Subscribe([this] { SetCursorAlways(Cursor::Default); });
}

void Chapter::InitRooms() {
  for (const auto& room : rooms.All()) scene.Guard([&] { room->Init(); });
}

void Chapter::Load(ProgressType type, std::string_view start_room, const std::string& parameter) {
  if (!game.LoadProfile()) {
    platform.log.Line("this player's game can't be loaded; back to the menu");
    game.SwitchTo("menu", "game");
    return;
  }
  profile().currentprogress = type;
  ProgressTable& table = progress.Table();
  table.chapter = name;
  table.gamestart = true;  // also when the command line chose the chapter
  int key_number = 0;
  // Digits at the start are read, so 12 gives key 12; text without them leaves the number at 0.
  std::from_chars(parameter.data(), parameter.data() + parameter.size(), key_number);
  // The jump rewrites the record before anybody is told that it is loaded, so that listeners and
  // rooms see only the new state.
  if (const DeveloperKey* key = game.FindDeveloperKey(key_number)) JumpTo(*key);
  progress_loaded.Send();

  InitRooms();  // they show at once what the record tells
  for (const Step& step : progress.steps) {
    const EventRecord& record = table.events[step.event];
    // Steps that have only begun are queued too, as a search that is under way also leaves its
    // traces.
    if (record.done || record.start) events.FireSoon(step.event);
  }
  events.FireIn("instant");  // what concerns all places; the rest waits for the player
  UpdateGameMode();
  for (const auto& room : rooms.All()) scene.Guard([&] { room->Load(); });
  SetCursorAlways(Cursor::Default);
  save_ = rooms.at_black.Subscribe([this] { game.SaveProfile(); });
  record_room_ =
      rooms.moving.Subscribe([this](const std::string& room) { progress.Table().currentroom = room; });

  rooms.keeps_track = true;
  // A copy, because the subscription above writes to currentroom while the rooms move.
  const std::string saved = table.currentroom;
  rooms.GoTo(rooms.Find(saved) ? saved : start_room);
  loading_ = false;
}

// The old value is put back, not simply false, so that a call during loading or inside another
// Quietly doesn't end the quiet too early.
void Chapter::Quietly(const Callback& steps) {
  const bool was_loading = std::exchange(loading_, true);
  scene.Guard(steps);
  loading_ = was_loading;
}

// With the steps a, b, c and the stop event b, only a is done. An empty stop event leaves all
// undone, and one that no step has leaves all done. Each record is replaced as a whole, so its
// saved state goes as well.
void Chapter::JumpTo(const DeveloperKey& key) {
  ProgressTable& table = progress.Table();
  table.currentroom = key.start_room;
  bool done = !key.stop_event.empty();
  for (const Step& step : progress.steps) {
    if (step.event == key.stop_event) done = false;
    table.events[step.event] = {.done = done, .start = done};
  }
}

void Chapter::UpdateGameMode() {
  mode_changed.Send(profile().gamemode);
}

void Chapter::UpdatePerformanceMode() {
  for (const auto& room : rooms.All()) {
    events.Fire(Join("update_performance_mode_", GetObjectName(room->Name())));
  }
}

void Chapter::SaveInterfaceTimers() {
  if (IsInMenu()) return;
  const std::string& room = rooms.Current();
  // In the room mg_lamp the event is win_lamp. The charge for skipping is kept only while that
  // puzzle is begun and not yet won; the one for hints is kept for the chapter as a whole.
  if (GetObjectPrefix(room) == "mg") {
    const std::string win = Join("win_", GetObjectName(room));
    if (progress.IsStarted(win) && !progress.IsDone(win)) {
      progress.StateOf(win)["skiptimer"] = answers.skip_charge();
    }
  }
  progress.Table().hinttimer = answers.hint_charge();
}

void Chapter::SetCursor(Cursor cursor) const {
  if (Allows(profile(), Help::Cursor)) SetCursorAlways(cursor);
}

void Chapter::ShowCursorOver(Object object, Cursor cursor) const {
  object.On(Touch::Enter, [this, cursor] { SetCursor(cursor); });
  // Goes through SetCursor as well, so a mode without this help leaves the cursor alone on both
  // ways.
  object.On(Touch::Leave, [this] { SetCursor(Cursor::Default); });
}

void Chapter::SetCursorAlways(Cursor cursor) const {
  platform.device.cursor = cursor_shapes[static_cast<std::size_t>(cursor)];
}

// True asks for an open close-up; false asks that neither a close-up nor the item panel is open.
// Without a value neither test applies, and only the overlap counts.
bool Chapter::LiesOn(Object item, Object target, std::optional<bool> in_closeup) const {
  if (closeups.IsZooming() || answers.note_is_open()) return false;
  if (in_closeup == true && !closeups.IsAnyOpen()) return false;
  if (in_closeup == false && (closeups.IsAnyOpen() || answers.item_panel_is_open())) return false;
  return item.Hits(target);
}

}  // namespace wendlecott
