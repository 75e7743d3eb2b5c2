/*
 * Keeps what the game reports about each place and draws the map from it at each opening. Visit,
 * Bar, MarkTask and MarkCollectible only change records, so an open map does not follow them. Show
 * draws the part where the player is, then fades the sheet in and pauses the room; Hide undoes
 * this. A press on an open place raises the popup, and a release on the same place closes the map
 * and travels. The atlas has to be set before the first Visit, and a Visit has to come before Show
 * can open anything.
 */
#include "interface/map.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "core/names.h"
#include "interface/place_view.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;
constexpr double float_time = 3.2;
constexpr double float_way = 4;

constexpr Vec middle = Screen::middle;
constexpr double buttons_height = 722;
constexpr Vec close_at = {978, 44};

constexpr Rect place_area = {-80, -62, 160, 150};

constexpr double clouds_wait = 0.6;
constexpr double clouds_leave = 1.4;

// The popup hangs above its place, away from the edges.
constexpr double popup_above = 100;
// Together these bounds hold the plate in view: it is 264 wide, so its right edge gets no further
// than 815 + 132 = 947, and its top no higher than 180 - 76 - 98 = 6.
constexpr double popup_most_x = 815;
constexpr double popup_least_y = 180;
constexpr double popup_time = 2;
constexpr double popup_comes = 0.1;
constexpr double popup_goes = 0.2;

}  // namespace

// An unvisited place has no markers at all, and a locked one shows only the blocked sign, whatever
// its task or coin says. Otherwise exactly one of plain and lit is set when tasks are shown. With
// a task but shows_tasks false, the result is open alone.
MapMarkers MarkersOf(const MapRecord& record, bool shows_tasks) {
  if (!record.visited) return {};
  if (record.locked) return {.blocked = true};
  return {.plain = shows_tasks && !record.task,
          .lit = shows_tasks && record.task,
          .coin = shows_tasks && record.coin,
          .open = true};
}

void GameMap::Build() {
  const Object sheet = root_.Add({.name = "obj_int_map_impl", .depth = 1});
  AddSurround(chapter_, sheet, "obj_map_back_empty_clk", middle, [this] { Hide(); });

  const Object board = sheet.Add({.depth = 1});
  // The board sinks by 4 and comes back within 3.2 seconds, again and again. The buttons hang on
  // the sheet instead, so they stay still under the pointer.
  board.Animate(Property::Y, {{0, softly, 0}, {float_time / 2, softly, float_way}, {float_time, softly, 0}},
                {}, {.loop = true, .offset = true});
  board.Add({.kind = Kind::Picture, .at = map_paper_at, .size = map_paper_size, .picture = "frame:paper"});
  drawing_ = board.Add({.depth = 1});
  hands_ = board.Add({.depth = 2, .input = false});
  for (const int side : {-1, 1}) {
    // The hands sit 488 + 19 = 507 to either side of the middle. The left one has scale 1 and the
    // right one -1, which mirrors the same picture.
    AddPicture(hands_, "map_hand", {middle.x + side * (map_paper_size.x / 2 + 19), 470}, {130, 130})
        .SetScale(Vec{-side * 1.0, 1});
  }
  BuildPopup(board);

  AddCloseButton(
      chapter_, sheet,
      {.name = "obj_map_btn_close", .at = close_at, .size = {60, 60}, .depth = 2, .on_press = [this] {
         Hide();
       }});
  if (chapter_.platform.options.collectors) {
    double x = middle.x - 240;
    for (const char* collection : {"collectibles2", "collectibles", "achievements"}) {
      // The exchange hands out the old x and moves on by 240, so the three buttons stand at -240,
      // 0 and 240 from the middle with 20 between them.
      AddButton(chapter_, sheet,
                {.name = Join("obj_map_btn_", collection),
                 .at = {std::exchange(x, x + 240), buttons_height},
                 .size = {220, 54},
                 .text = Join("str_map_", collection),
                 .depth = 2,
                 .on_press = [this, room = Join("rm_", collection)] {
                   Hide();
                   if (on_bonus_room) on_bonus_room(room);
                 }});
    }
  }
  sheet_ = Transition(sheet);
}

void GameMap::BuildPopup(Object board) {
  popup_ = board.Add({.name = "obj_map_popup_window", .depth = 3, .alpha = 0, .input = false});
  AddPicture(popup_, "frame:plate", {0, -76}, {264, 196});
  popup_picture_ = AddPicture(popup_, "", {0, -94}, {240, 136});
  popup_title_ = popup_.Add({.name = "txt_map_popup_window_title",
                             .kind = Kind::Text,
                             .at = {0, -1},
                             .depth = 1,
                             .style = theme::label});
}

// Gives null without an atlas as well as for a name that no part has.
const MapPart* GameMap::PartWith(std::string_view location) const {
  if (!atlas_) return nullptr;
  const auto part = std::ranges::find_if(atlas_->parts, [&](const MapPart& it) { return it.Find(location); });
  return part == atlas_->parts.end() ? nullptr : &*part;
}

// Adds an empty record when a place is first mentioned. A name the atlas lacks is logged and gives
// null, so the callers change nothing; before the widget is added they are ignored without a log
// entry.
MapRecord* GameMap::RecordOf(std::string_view location) {
  if (!IsAdded()) return nullptr;
  if (PartWith(location)) return &records_[std::string(location)];
  chapter_.platform.log.Mistake(Join("The map has no place called ", location));
  return nullptr;
}

void GameMap::Visit(std::string_view location) {
  if (MapRecord* record = RecordOf(location)) {
    record->visited = true;
    // Both pointers lead into the atlas, so it must outlive the map. They are set together, which
    // lets Draw rely on part_ once Show has checked player_.
    part_ = PartWith(location);
    player_ = part_->Find(location);
  }
}
void GameMap::Bar(std::string_view location, bool barred) {
  if (MapRecord* record = RecordOf(location)) record->locked = barred;
}
void GameMap::MarkTask(std::string_view location, bool active) {
  if (MapRecord* record = RecordOf(location)) record->task = active;
}
void GameMap::MarkCollectible(std::string_view location, bool active) {
  if (MapRecord* record = RecordOf(location)) record->coin = active;
}

void GameMap::Show() {
  // Before the first room has opened there is no place to show.
  if (!IsAdded() || !player_ || IsOpen()) return;
  pressed_ = nullptr;
  Draw();
  sheet_.Open({{Property::Alpha, {{0, softly, 0}, {fade_time, softly, 1}}}}, false, chapter_.locks.Until());
  // Kept so that Hide resumes the very object that was paused, without asking for the current room
  // again.
  held_room_ = chapter_.scene.Find(chapter_.rooms.Current());
  chapter_.scene.Pause(held_room_, true);
}

void GameMap::Hide() {
  if (!IsOpen()) return;
  PlaySound("page");
  // The drawing is emptied in the callback of the closing, not at once, or the sheet would fade
  // out bare.
  sheet_.Close({{Property::Alpha, {{fade_time, softly, 0}}}},
               chapter_.locks.Until([this] { drawing_.DeleteChildren(); }));
  chapter_.scene.Pause(held_room_, false);
}

void GameMap::Draw() {
  drawing_.DeleteChildren();
  const bool shows_tasks = Allows(chapter_.profile(), Help::MapTasks);
  DrawLand(drawing_, *part_);
  for (const MapPlace& place : part_->places) DrawPlace(place, shows_tasks);
  DrawLegend(drawing_, shows_tasks, shows_tasks && chapter_.platform.options.collectors);
  MoveClouds();
  hands_.SetVisible(chapter_.profile().currentprogress != ProgressType::Ext);
}

void GameMap::DrawPlace(const MapPlace& place, bool shows_tasks) {
  // This is a copy: the lock added below for a place without a room lasts for one drawing and
  // never reaches the stored record.
  MapRecord record = records_[place.name];
  // A place that is only painted has no way there.
  record.locked = record.locked || !chapter_.rooms.Find(Join("rm_", place.name));
  const MapMarkers markers = MarkersOf(record, shows_tasks);

  // The road belongs to the place it leads to. It is drawn strongly once that place is visited,
  // whatever the state of the one it comes from.
  if (const MapPlace* before = part_->Find(place.road_from)) {
    DrawRoad(drawing_, before->at, place.at, record.visited);
  }
  const std::string name = Join("obj_map_screen_", std::to_string(atlas_->screen), "_", place.name);
  const Object site = drawing_.Add({.name = name, .at = place.at, .depth = 1});
  if (!record.visited) return DrawUnknownPlace(site);
  const Object light = DrawKnownPlace(chapter_, site, place, markers);
  // The address is compared, so the places have to be walked by reference; a copy would never
  // match player_.
  if (&place == player_) {
    const Object player = DrawPlayer(site);
    if (chapter_.profile().currentprogress != ProgressType::Ext) {
      player.Animate(Property::Y,
                     {{0, slowing_down, 0}, {0.4, slowing_down, -8}, {0.8, speeding_up, 0}, {1.6, evenly, 0}},
                     {}, {.loop = true, .offset = true});
    }
  }
  // A blocked place is drawn, but its area takes no input, so neither popup nor travel can start
  // there.
  const Object area = site.Add({.name = Join(name, "_popup"),
                                .depth = 1,
                                .input = markers.open,
                                .area = place_area,
                                .on_press = [this, &place, light] { Press(place, light); },
                                .on_release = [this, &place] { Release(place); }});
  // Who slides off the place does not want to go there.
  area.On(Touch::Leave, [this] {
    HidePopup();
    pressed_ = nullptr;
  });
}

// Clouds hide a place until the player has been there. The next map that shows it lets them go, once.
void GameMap::MoveClouds() {
  // A step counts here if its event has the prefix "opn" and the name of a place in this part. Not
  // done, its clouds are drawn and stay. Done for the first time, they are drawn and collected to
  // leave. Done and already flagged, none are drawn.
  std::vector<Object> leaving;
  for (const Step& step : chapter_.progress.steps) {
    const MapPlace* place = part_->Find(GetObjectName(step.event));
    if (GetObjectPrefix(step.event) != "opn" || !place) continue;
    const bool done = chapter_.progress.IsDone(step.event);
    Value& state = chapter_.progress.StateOf(step.event);
    if (done && state["anm_map"].Flag()) continue;
    // The flag is set when the clouds are drawn, not when they have gone, so closing the map early
    // does not bring them back.
    if (done) state["anm_map"] = true;
    const std::vector<Object> drawn = DrawClouds(drawing_, *place);
    if (done) leaving.insert(leaving.end(), drawn.begin(), drawn.end());
  }
  if (leaving.empty()) return;
  // The list is captured by value because the local one is gone when the delay ends. The way
  // changes sign each time, so the clouds go by -130, 130, -130 and so on.
  chapter_.timers.Delay(clouds_wait, chapter_.locks.Until([leaving] {
    double way = -130;
    for (const Object& cloud : leaving) {
      const double x = cloud.Position().x;
      cloud.Animate(Property::X, {{0, softly, x}, {clouds_leave, softly, x + std::exchange(way, -way)}});
      cloud.FadeTo(0, clouds_leave);
    }
  }));
}

void GameMap::Press(const MapPlace& place, Object light) {
  // The former light has to be dimmed before popup_light_ is overwritten, or it would stay lit.
  HidePopup();
  pressed_ = &place;
  popup_light_ = light;
  chapter_.SetCursorAlways(Cursor::Hand);
  ShowPlace(chapter_, popup_picture_, Join("rm_", place.name));
  popup_title_.SetText(Join("pop_", place.name));
  // A place at 860, 250 would put the popup at 860, 150; the bounds make it 815, 180. One at 180,
  // 440 gives 180, 340 unchanged.
  popup_.SetPosition({std::min(place.at.x, popup_most_x), std::max(place.at.y - popup_above, popup_least_y)});
  popup_.Animate(Property::Alpha, {{0, evenly, 0}, {popup_comes, evenly, 1}});
  // The popup goes after two seconds, but pressed_ stays set, so a release after a long press
  // still travels.
  popup_.Countdown(popup_time, [this] { HidePopup(); });
  FadeFocus(light, true);
}

void GameMap::HidePopup() {
  // A set popup_light_ stands for a raised popup. Further calls return here and leave the cursor
  // alone.
  if (!popup_light_) return;
  popup_.StopCountdown().FadeTo(0, popup_goes);
  FadeFocus(std::exchange(popup_light_, {}), false);
  chapter_.SetCursorAlways(Cursor::Default);
}

void GameMap::Release(const MapPlace& place) {
  // Press has to have come from the same place. Leaving it clears pressed_, so sliding away and
  // back before letting go does nothing.
  if (pressed_ != &place) return;
  HidePopup();
  Hide();
  const std::string room = Join("rm_", place.name);
  // Choosing the room where the player already is just closes the map.
  if (room != chapter_.rooms.Current()) chapter_.rooms.GoTo(room);
}

}  // namespace wendlecott
