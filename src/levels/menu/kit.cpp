#include "levels/menu/kit.h"

#include <cmath>
#include <numbers>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr Vec middle = {Screen::field_width / 2, Screen::field_height / 2};
constexpr double left_edge = middle.x - Screen::wide_width / 2;
constexpr double street_y = 640;  // where the houses end
constexpr double night_depth = -1000;

constexpr Vec moon = {962, 222};
constexpr double lamp_x = 390;
constexpr const char* lit_window = "#ffcb73";
constexpr Vec back_place = {112, 716};
constexpr double title_y = 58;

struct Row {
  const char* walls;
  double foot;
  double lowest;
  double highest;
  double width;
  int lit;  // one window of so many
};
constexpr Row far_row = {
    .walls = "#232446", .foot = 600, .lowest = 90, .highest = 190, .width = 76, .lit = 7};
constexpr Row near_row = {
    .walls = "#11132a", .foot = street_y, .lowest = 120, .highest = 250, .width = 118, .lit = 3};

// Always the same number for the same house, so the city looks the same every night.
int Scatter(int house, int part) {
  return (house * 37 + part * 101 + house * part * 13) % 97;
}

void AddHouse(Object city, const Row& row, int number) {
  const double height = row.lowest + (row.highest - row.lowest) * Scatter(number, 1) / 96;
  const double x = left_edge + (number + 0.5) * row.width, top = row.foot - height;
  const auto add = [&](Vec at, Vec size, const char* color, double angle = 0) {
    city.Add({.kind = Kind::Picture, .at = at, .size = size, .angle = angle, .picture = color});
  };
  add({x, row.foot - height / 2}, {row.width, height}, row.walls);
  // A square on its corner makes a gable; others have a chimney only.
  if (Scatter(number, 2) % 3 != 0) {
    const double side = row.width / std::numbers::sqrt2;
    add({x, top}, {side, side}, row.walls, std::numbers::pi / 4);
  }
  add({x + row.width * 0.3, top - row.width * 0.2}, {row.width * 0.12, row.width * 0.5}, row.walls);

  const double step = row.width / 4, side = row.width * 0.11;
  for (int floor = 0; (floor + 1) * step * 1.2 < height; ++floor) {
    for (int column = 0; column < 3; ++column) {
      if (Scatter(number, 5 + floor * 3 + column) % row.lit != 0) continue;
      add({x + (column - 1) * step, top + (floor + 0.6) * step * 1.2}, {side, side * 1.5}, lit_window);
    }
  }
}

void AddRow(Object city, const Row& row) {
  for (int number = 0; number * row.width < Screen::wide_width; ++number) AddHouse(city, row, number);
}

Object AddGlow(Object parent, Vec at, Vec size, double alpha, Color tint = {}) {
  return parent
      .Add({.kind = Kind::Picture,
            .at = at,
            .size = size,
            .alpha = alpha,
            .tint = tint,
            .picture = "frame:glow"})
      .SetAdditive(true);
}

void AddSky(Object city) {
  city.Add({.kind = Kind::Picture,
            .at = middle,
            .size = {Screen::wide_width, Screen::field_height},
            .picture = "#0a1030 #6d4a63"});
  for (int star = 0; star < 46; ++star) {
    const double size = 1.5 + Scatter(star, 3) % 3;
    city.Add({.kind = Kind::Picture,
              .at = {left_edge + Scatter(star, 1) * Screen::wide_width / 97, Scatter(star, 2) * 3.6},
              .size = {size, size},
              .alpha = 0.35 + Scatter(star, 4) / 200.0,
              .picture = "#fff4d8"});
  }
  AddGlow(city, moon, {420, 420}, 0.4, {0.8, 0.85, 1});
  city.Add({.kind = Kind::Picture, .at = moon, .size = {120, 120}, .picture = "🌕"});
  // The mansion on its hill, against the moon.
  city.Add({.kind = Kind::Picture,
            .at = {880, 372},
            .size = {260, 260},
            .tint = {0.13, 0.13, 0.27},
            .picture = "🏰"});
}

void AddStreet(Object city) {
  const double height = Screen::field_height - street_y;
  city.Add({.kind = Kind::Picture,
            .at = {middle.x, street_y + height / 2},
            .size = {Screen::wide_width, height},
            .picture = "#1b1a2e #07070f"});
  // A lamp, its light on the street, and the one who is still awake.
  AddGlow(city, {lamp_x + 40, 690}, {620, 130}, 0.5);
  city.Add({.kind = Kind::Picture, .at = {lamp_x, 560}, .size = {9, 260}, .picture = "#05060d"});
  city.Add({.kind = Kind::Picture, .at = {lamp_x, 688}, .size = {34, 12}, .picture = "#05060d"});
  city.Add({.kind = Kind::Picture, .at = {lamp_x, 406}, .size = {40, 8}, .picture = "#05060d"});
  city.Add({.kind = Kind::Picture, .at = {lamp_x, 425}, .size = {26, 32}, .picture = "#fff0c0 #ffc060"});
  city.Add({.kind = Kind::Picture,
            .at = {lamp_x + 96, 596},
            .size = {190, 190},
            .tint = {0.92, 0.82, 0.72},
            .picture = "🕵️"});
}

void AddMotion(Object moving) {
  AddGlow(moving, {lamp_x, 425}, {360, 360}, 0.75)
      .Animate(Property::Alpha, {{0, 3, 0.75}, {1.7, 3, 0.6}, {2.1, 3, 0.72}, {4, 3, 0.75}}, {},
               {.loop = true});
  for (int bank = 0; bank < 3; ++bank) {
    const double x = left_edge + 220 + bank * 460, way = bank % 2 == 0 ? 90 : -90;
    moving
        .Add({.kind = Kind::Picture,
              .at = {x, 610 + bank * 22.0},
              .size = {760, 120},
              .alpha = 0.16,
              .tint = {0.6, 0.7, 1},
              .picture = "frame:glow"})
        .Animate(Property::X, {{0, 3, x}, {14, 3, x + way}, {28, 3, x}}, {}, {.loop = true});
  }
  for (int bat = 0; bat < 2; ++bat) {
    const Vec from = {1250.0 + 130 * bat, 250.0 - 50 * bat};
    moving
        .Add({.kind = Kind::Picture,
              .at = from,
              .size = {44.0 - 12 * bat, 44.0 - 12 * bat},
              .tint = {0.1, 0.1, 0.2},
              .picture = "🦇"})
        .Animate(Property::Position,
                 {{0, 0, from.x, from.y},
                  {6, 3, moon.x, moon.y - 30 + 50 * bat},
                  {13, 0, -260, 300},
                  {24, 0, -260, 300}},
                 {}, {.loop = true});
  }
}

}  // namespace

NightCity AddNightCity(Object room, double light) {
  const Object root = room.Add({.depth = night_depth, .tint = {light, light, light}, .input = false});
  AddSky(root);
  AddRow(root, far_row);
  AddRow(root, near_row);
  AddStreet(root);
  const Object moving = root.Add({});
  AddMotion(moving);
  return {root, moving};
}

void AddBackdrop(Story& story, Object room, double light) {
  const Object moving = AddNightCity(room, light).moving;
  const auto update = [&story, moving] { moving.SetActive(!story.platform.options.weak_device); };
  story.events.AddSubscriber(Join("update_performance_mode_", GetObjectName(room.Name())), update);
  update();
}

void PlayClick(Story& story) {
  story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/aud_click_menu");
}

Object AddMenuButton(Story& story, Object parent, ButtonLooks looks) {
  looks.on_press = [&story, act = std::move(looks.on_press)](const Object& button) {
    PlayClick(story);
    if (act) act(button);
  };
  const Object button = AddButton(story, parent, std::move(looks));
  return button.On(Touch::Enter, [&story, light_up = button.Get(Touch::Enter)](const Object& entered) {
    story.audio.PlayAudio(AudioChannel::Sfx, "common/audio/aud_guidance");
    light_up(entered);
  });
}

Object AddBackButton(Story& story, Object room, std::string name, Callback leave) {
  story.rules.back_key.in_room[room.Name()] = [&story, leave] {
    PlayClick(story);
    leave();
  };
  return AddMenuButton(story, room,
                       {.name = std::move(name),
                        .at = back_place,
                        .size = {180, 60},
                        .text = "str_common_back",
                        .depth = 50,
                        .on_press = std::move(leave)});
}

Object AddRoomTitle(Object room, std::string text) {
  TextStyle style = theme::heading;
  style.size = 46;
  style.outline = true;
  return room.Add(
      {.kind = Kind::Text, .at = {middle.x, title_y}, .depth = 1, .text = std::move(text), .style = style});
}

void SetChosen(Object button, bool chosen) {
  button.SetInput(!chosen).SetPicture(chosen ? "frame:button_light" : "frame:button");
}

Object AddArrow(Story& story, Object parent, std::string name, Vec at, int way, Callback act) {
  TextStyle style = theme::heading;
  style.size = 48;
  return AddMenuButton(story, parent,
                       {.name = std::move(name),
                        .at = at,
                        .size = {64, 64},
                        .text = way < 0 ? "str_int_inventory_left" : "str_int_inventory_right",
                        .style = style,
                        .depth = 5,
                        .on_press = std::move(act)});
}

int StepAround(int number, int way, int last) {
  return (number - 1 + way + last) % last + 1;
}

void EndVisit(Story& story, std::string_view ambience) {
  story.audio.StopAudio(AudioChannel::Env, ambience, 0.5);
  story.audio.StopMusEnv();
  story.rules.bonus_rooms.ExitBonusRm();
  if (!story.IsInMenu()) story.audio.PlayMusEnv();
}

}  // namespace wendlecott
