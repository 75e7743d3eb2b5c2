#include "interface/map.h"

#include <algorithm>
#include <cmath>
#include <tuple>
#include <utility>
#include <vector>

#include "core/names.h"
#include "interface/place_view.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;
constexpr double float_time = 3.2;
constexpr double float_way = 4;

constexpr Vec middle = {512, 384};
constexpr Vec paper_at = {512, 346};
constexpr Vec paper_size = {976, 656};
constexpr double title_height = 66;
constexpr double help_height = 104;
constexpr double line_height = 592;
constexpr double legend_height = 628;
constexpr double buttons_height = 722;
constexpr Vec close_at = {978, 44};

constexpr Vec place_size = {108, 108};
constexpr Rect place_area = {-80, -62, 160, 150};
constexpr double name_height = 72;
constexpr Vec marker_at = {52, -42};
constexpr Vec coin_at = {-52, -42};
constexpr double sign_size = 46;
constexpr Vec player_at = {-66, 22};
constexpr Vec player_size = {72, 72};

constexpr const char* player_picture = "🕵️";
constexpr const char* blocked_picture = "⛔";
constexpr const char* lit_picture = "❗";
constexpr const char* plain_picture = "✔️";
constexpr const char* coin_picture = "🪙";

constexpr const char* road_colour = "#8c5a34";
constexpr Vec road_dash = {12, 5};
constexpr double road_step = 21;
constexpr double road_bend = 0.16;
constexpr Rect road_ends = {-88, -64, 176, 154};  // around the picture and the name of a place

constexpr double clouds_wait = 0.6;
constexpr double clouds_leave = 1.4;

// The popup hangs above its place, away from the edges.
constexpr double popup_above = 100;
constexpr double popup_most_x = 815;
constexpr double popup_least_y = 180;
constexpr double popup_time = 2;
constexpr double popup_comes = 0.1;
constexpr double popup_goes = 0.2;

struct Cloud {
  Vec at;
  double size;
};
constexpr Cloud clouds[] = {{{-42, 8}, 120}, {{44, 14}, 112}, {{4, -34}, 104}};

Object AddPicture(Object parent, const char* picture, Vec at, Vec size, double alpha = 1, Color tint = {}) {
  return parent.Add({.kind = Kind::Picture,
                     .at = at,
                     .size = size,
                     .alpha = alpha,
                     .tint = tint,
                     .input = false,
                     .picture = picture});
}

TextStyle InInk(TextStyle style, double size) {
  style.color = theme::ink;
  style.size = size;
  return style;
}

// A picture on a brass token.
Object AddSign(Object parent, const char* picture, Vec at, double size) {
  AddPicture(parent, "frame:knob", at, {size, size});
  return AddPicture(parent, picture, at, {size * 0.62, size * 0.62});
}

// A dashed line in a gentle bow.
void DrawRoad(Object drawing, Vec from, Vec to, bool known) {
  const Vec way = to - from;
  const Vec bow = Vec{way.y, -way.x} * (way.y < 0 ? road_bend : -road_bend);
  const double length = Distance(from, to);
  for (double done = 0; done < length; done += road_step) {
    const double t = done / length;
    const Vec at = from + way * t + bow * (4 * t * (1 - t));
    if (road_ends.Contains(at - from) || road_ends.Contains(at - to)) continue;
    const Vec direction = way + bow * (4 * (1 - 2 * t));
    AddPicture(drawing, road_colour, at, road_dash, known ? 0.85 : 0.35)
        .SetAngle(-std::atan2(direction.y, direction.x));
  }
}

}  // namespace

MapMarkers MarkersOf(const MapRecord& record, bool shows_tasks) {
  if (!record.visited) return {};
  if (record.locked) return {.blocked = true};
  return {.plain = shows_tasks && !record.task,
          .lit = shows_tasks && record.task,
          .coin = shows_tasks && record.coin,
          .open = true};
}

void GameMap::Build() {
  const Vec whole = {Screen::wide_width, Screen::field_height};
  catcher_ = root_.Add({.name = "int_map_input", .at = middle, .size = whole});
  catcher_.Switch(false);

  const Object sheet = root_.Add({.name = "obj_int_map_impl", .depth = 1});
  const Object around = sheet.Add({.name = "obj_map_back_empty_clk",
                                   .kind = Kind::Picture,
                                   .at = middle,
                                   .size = whole,
                                   .alpha = 0.8,
                                   .picture = "#0c0705",
                                   .on_press = [this] { MapHide(); }});
  around.On(Touch::Enter, [this] { chapter_.SetCursorAlways(Cursor::Down); });
  around.On(Touch::Leave, [this] { chapter_.SetCursorAlways(Cursor::Default); });

  const Object board = sheet.Add({.depth = 1});
  board.Animate(Property::Y, {{0, 3, 0}, {float_time / 2, 3, float_way}, {float_time, 3, 0}}, {},
                {.loop = true, .offset = true});
  board.Add({.kind = Kind::Picture, .at = paper_at, .size = paper_size, .picture = "frame:paper"});
  drawing_ = board.Add({.depth = 1});
  hands_ = board.Add({.depth = 2, .input = false});
  for (const int side : {-1, 1}) {
    AddPicture(hands_, "👍🏼", {middle.x + side * (paper_size.x / 2 + 16), 470}, {116, 116})
        .SetAngle(side * 1.5)
        .SetScale(Vec{-side * 1.0, 1});
  }
  BuildPopup(board);

  AddButton(chapter_, sheet,
            {.name = "obj_map_btn_close",
             .at = close_at,
             .size = {60, 60},
             .depth = 2,
             .on_press = [this] { MapHide(); }})
      .Add({.kind = Kind::Text,
            .depth = 1,
            .plain_text = "×",
            .style = {.font = Font::Bold, .size = 48, .color = theme::cream}});
  if (chapter_.platform.options.collectors) {
    double x = middle.x - 240;
    for (const char* collection : {"collectibles2", "collectibles", "achievements"}) {
      AddButton(chapter_, sheet,
                {.name = Join("obj_map_btn_", collection),
                 .at = {std::exchange(x, x + 240), buttons_height},
                 .size = {220, 54},
                 .text = Join("str_map_", collection),
                 .depth = 2,
                 .on_press = [this, room = Join("rm_", collection)] {
                   MapHide();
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

MapRecord* GameMap::RecordOf(std::string_view location) {
  if (!IsAdded()) return nullptr;
  if (const MapPlace* place = FindMapPlace(location)) return &records_[std::string(place->name)];
  chapter_.platform.log.Mistake(Join("The map has no place called ", location));
  return nullptr;
}

void GameMap::VisitMapRoom(std::string_view location) {
  if (MapRecord* record = RecordOf(location)) {
    record->visited = true;
    player_ = FindMapPlace(location);
  }
}
void GameMap::LockMapRoom(std::string_view location, bool locked) {
  if (MapRecord* record = RecordOf(location)) record->locked = locked;
}
void GameMap::ActiveTaskRoom(std::string_view location, bool active) {
  if (MapRecord* record = RecordOf(location)) record->task = active;
}
void GameMap::ActiveCollectRoom(std::string_view location, bool active) {
  if (MapRecord* record = RecordOf(location)) record->coin = active;
}

void GameMap::MapShow() {
  // Before the first room has opened there is no place to show.
  if (!IsAdded() || !player_ || IsOpen()) return;
  pressed_ = nullptr;
  catcher_.Switch(true);
  Draw();
  sheet_.Open({{Property::Alpha, {{0, 3, 0}, {fade_time, 3, 1}}}}, false);
  held_room_ = chapter_.scene.Find(chapter_.rooms.GetCurrentRoom());
  chapter_.scene.Pause(held_room_, true);
}

void GameMap::MapHide() {
  if (!IsOpen()) return;
  PlaySfx("common/audio/aud_map_close");
  sheet_.Close({{Property::Alpha, {{fade_time, 3, 0}}}}, [this] {
    catcher_.Switch(false);
    drawing_.DeleteChildren();
  });
  chapter_.scene.Pause(held_room_, false);
}

void GameMap::Draw() {
  drawing_.DeleteChildren();
  const bool shows_tasks = Allows(chapter_.profile(), Help::MapTasks);
  const MapPart& part = FindMapPart(player_->screen, player_->part);
  for (const Scenery& it : part.scenery) {
    const bool wash = !*it.picture;
    AddPicture(drawing_, wash ? "frame:glow" : it.picture, it.at, it.size, wash ? 0.5 : 0.8, it.tint);
  }
  for (const double fold : {-1.0, 1.0}) {
    AddPicture(drawing_, "#a07a48", {middle.x + fold * paper_size.x / 6, paper_at.y}, {2, paper_size.y - 8},
               0.25);
  }
  drawing_.Add(
      {.kind = Kind::Text, .at = {middle.x, title_height}, .text = part.title, .style = theme::note_heading});
  drawing_.Add({.kind = Kind::Text,
                .at = {middle.x, help_height},
                .text = "str_map_help",
                .style = InInk(theme::note, 24)});
  for (const MapPlace& place : map_places) {
    if (place.screen == part.screen && place.part == part.part) DrawPlace(place, shows_tasks);
  }
  DrawLegend(shows_tasks);
  DrawClouds();
  hands_.SetVisible(chapter_.profile().currentprogress != ProgressType::Ext);
}

void GameMap::DrawPlace(const MapPlace& place, bool shows_tasks) {
  MapRecord record = records_[std::string(place.name)];
  // A place that is only painted has no way there.
  record.locked = record.locked || !chapter_.rooms.Find(Join("rm_", place.name));
  const MapMarkers markers = MarkersOf(record, shows_tasks);

  if (const MapPlace* before = FindMapPlace(place.road_from)) {
    DrawRoad(drawing_, before->at, place.at, record.visited);
  }
  const std::string name = Join("obj_map_screen_", std::to_string(place.screen), "_", place.name);
  const Object site = drawing_.Add({.name = name, .at = place.at, .depth = 1});
  if (!record.visited) {
    AddPicture(site, place.picture, {}, place_size, 0.12, {0, 0, 0});
    return;
  }
  const Object light = AddPicture(site, "frame:glow", {}, place_size * 2, 0);
  AddPicture(site, place.picture, {}, place_size, markers.blocked ? 0.6 : 1);
  site.Add({.kind = Kind::Text,
            .at = {0, name_height},
            .text = Join("pop_", place.name),
            .style = InInk(theme::button, 21)});
  const std::tuple<bool, const char*, Vec> marks[] = {{markers.plain, plain_picture, marker_at},
                                                      {markers.lit, lit_picture, marker_at},
                                                      {markers.blocked, blocked_picture, marker_at},
                                                      {markers.coin, coin_picture, coin_at}};
  for (const auto& [shown, picture, at] : marks) {
    if (shown) AddSign(site, picture, at, sign_size);
  }
  if (&place == player_) {
    const Object player = AddPicture(site, player_picture, player_at, player_size);
    if (chapter_.profile().currentprogress != ProgressType::Ext) {
      player.Animate(Property::Y, {{0, 2, 0}, {0.4, 2, -8}, {0.8, 1, 0}, {1.6, 0, 0}}, {},
                     {.loop = true, .offset = true});
    }
  }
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

void GameMap::DrawLegend(bool shows_tasks) const {
  constexpr double picture_size = 38, picture_gap = 8, row_gap = 26;
  struct Row {
    bool shown;
    const char* picture;
    const char* text;
    bool on_token = true;
  };
  const Row rows[] = {
      {true, player_picture, "str_map_legend_player", false},
      {true, blocked_picture, "str_map_legend_blocked"},
      {shows_tasks, lit_picture, "str_map_legend_task"},
      {shows_tasks, plain_picture, "str_map_legend_no_task"},
      {shows_tasks && chapter_.platform.options.collectors, coin_picture, "str_map_legend_coin"}};
  AddPicture(drawing_, road_colour, {middle.x, line_height}, {880, 2}, 0.4);
  const Object legend = drawing_.Add({.depth = 1, .input = false});
  double x = 0;
  for (const Row& row : rows) {
    if (!row.shown) continue;
    const Vec at = {x + picture_size / 2, 0};
    row.on_token ? AddSign(legend, row.picture, at, picture_size)
                 : AddPicture(legend, row.picture, at, {picture_size, picture_size});
    x += picture_size + picture_gap;
    TextStyle style = InInk(theme::label, 20);
    style.align = Align::Left;
    x += legend.Add({.kind = Kind::Text, .at = {x, 0}, .text = row.text, .style = style}).Size().x + row_gap;
  }
  legend.SetPosition({middle.x - (x - row_gap) / 2, legend_height});
}

// Clouds hide a place until the player has been there. The next map that shows it lets them go, once.
void GameMap::DrawClouds() {
  std::vector<Object> leaving;
  for (const Step& step : chapter_.progress.steps) {
    const MapPlace* place = FindMapPlace(GetObjectName(step.event));
    if (GetObjectPrefix(step.event) != "opn" || !place || place->screen != player_->screen ||
        place->part != player_->part) {
      continue;
    }
    const bool done = chapter_.progress.IsEventDone(step.event);
    Value& state = chapter_.progress.StateOf(step.event);
    if (done && state["anm_map"].Flag()) continue;
    if (done) state["anm_map"] = true;
    for (const Cloud& cloud : clouds) {
      const Object it =
          AddPicture(drawing_, "☁️", place->at + cloud.at, {cloud.size, cloud.size}).SetDepth(2);
      if (done) leaving.push_back(it);
    }
  }
  if (leaving.empty()) return;
  chapter_.locks.Lock(true);
  chapter_.timers.DelayFunc(clouds_wait, [this, leaving] {
    chapter_.locks.Lock(false);
    double way = -130;
    for (const Object& cloud : leaving) {
      const double x = cloud.Position().x;
      cloud.Animate(Property::X, {{0, 3, x}, {clouds_leave, 3, x + std::exchange(way, -way)}});
      cloud.FadeTo(0, clouds_leave);
    }
  });
}

void GameMap::Press(const MapPlace& place, Object light) {
  HidePopup();
  pressed_ = &place;
  popup_light_ = light;
  chapter_.SetCursorAlways(Cursor::Hand);
  ShowPlace(popup_picture_, Join("rm_", place.name));
  popup_title_.SetText(Join("pop_", place.name));
  popup_.SetPosition({std::min(place.at.x, popup_most_x), std::max(place.at.y - popup_above, popup_least_y)});
  popup_.Animate(Property::Alpha, {{0, 0, 0}, {popup_comes, 0, 1}});
  popup_.Countdown(popup_time, [this] { HidePopup(); });
  FadeFocus(light, true);
}

void GameMap::HidePopup() {
  if (!popup_light_) return;
  popup_.StopCountdown().FadeTo(0, popup_goes);
  FadeFocus(std::exchange(popup_light_, {}), false);
  chapter_.SetCursorAlways(Cursor::Default);
}

void GameMap::Release(const MapPlace& place) {
  if (pressed_ != &place) return;
  HidePopup();
  MapHide();
  const std::string room = Join("rm_", place.name);
  if (room != chapter_.rooms.GetCurrentRoom()) chapter_.rooms.GotoRoom(room);
}

}  // namespace wendlecott
