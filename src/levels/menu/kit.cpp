/*
 * Builds the scenes and controls that the menu's rooms are put together from, and handles the way
 * out of rooms that chapters show too. Both kinds of backdrop go through AddDrawing(), which
 * returns the picture and a separate layer for what moves on it. Back buttons and arrows are made
 * by AddMenuButton(), so sound and highlight are settled in one place. The callbacks keep a
 * reference to the story, which must outlive the buttons.
 */
#include "levels/menu/kit.h"

#include "core/names.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr Vec middle = Screen::middle;
constexpr Vec screen_size = Screen::wide_size;
constexpr double backdrop_depth = -1000;

// Where these are in the drawn evening.
constexpr Flame street_lamp = {.at = {375, 364}, .size = 340};
constexpr Vec moon = {975, 250};

constexpr Vec back_place = {112, 716};
constexpr double title_y = 58;

// A light below 1 darkens the picture through its tint. The root sits at the middle of the screen
// and the moving layer at minus that, so the two cancel out and children of the layer use plain
// screen coordinates, as street_lamp and moon do.
Backdrop AddDrawing(Object room, std::string_view name, double light = 1) {
  const Object root = room.Add({.kind = Kind::Picture,
                                .at = middle,
                                .size = screen_size,
                                .depth = backdrop_depth,
                                .tint = {light, light, light},
                                .input = false,
                                .picture = DrawnForMenu(name)});
  return {root, root.Add({.at = middle * -1})};
}

// The first bat starts at (1250, 250) with size 44, the second at (1380, 200) with size 32. They
// pass the moon 30 above and 20 below its centre at 6 seconds and are off the left side at 13. The
// equal last keys keep them there until 24, when the loop begins again.
void AddBats(Object parent) {
  for (int bat = 0; bat < 2; ++bat) {
    const Vec from = {1250.0 + 130 * bat, 250.0 - 50 * bat};
    parent
        .Add({.kind = Kind::Picture,
              .at = from,
              .size = {44.0 - 12 * bat, 44.0 - 12 * bat},
              .tint = {0.1, 0.1, 0.2},
              .picture = "flying_bat"})
        .Animate(Property::Position,
                 {{0, evenly, from.x, from.y},
                  {6, softly, moon.x, moon.y - 30 + 50 * bat},
                  {13, evenly, -260, 300},
                  {24, evenly, -260, 300}},
                 {}, {.loop = true});
  }
}

}  // namespace

std::string DrawnForMenu(std::string_view name) {
  return Join("pictures/places/menu/", name, ".svg");
}

void AddBackdrop(Story& story, Object room, const std::vector<Flame>& flames) {
  const Object moving = AddDrawing(room, GetObjectName(room.Name())).moving;
  for (const Flame& flame : flames) AddFlicker(moving, flame);
  SpareWeakDevices(story, room, moving);
}

Backdrop AddEvening(Object room, double light) {
  const Backdrop evening = AddDrawing(room, "menu", light);
  AddFlicker(evening.moving, street_lamp);
  AddMist(evening.moving);
  AddBats(evening.moving);
  return evening;
}

void PlayClick(Story& story) {
  story.audio.Play(AudioChannel::Effects, "click");
}

Object AddMenuButton(Story& story, Object parent, ButtonLooks looks) {
  // The caller's action moves into act before on_press is overwritten, so it isn't lost. It may be
  // empty; then the button only clicks.
  looks.on_press = [&story, act = std::move(looks.on_press)](const Object& button) {
    PlayClick(story);
    if (act) act(button);
  };
  const Object button = AddButton(story, parent, std::move(looks));
  // Takes the handler that AddButton() installed and calls it after the sound, so the highlight
  // survives the replacement. It is called without a check, so AddButton() must have set one.
  return button.On(Touch::Enter, [&story, light_up = button.Get(Touch::Enter)](const Object& entered) {
    story.audio.Play(AudioChannel::Effects, "hover");
    light_up(entered);
  });
}

Object AddBackButton(Story& story, Object room, std::string name, Callback leave) {
  // The key's handler copies leave, so this has to come before the move into the button below. It
  // clicks by itself because it doesn't pass through AddMenuButton().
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

// The sign of way only picks the label; the step itself is up to act.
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

// With last = 5, a step right from 5 gives (4 + 1 + 5) % 5 + 1 = 1, and a step left from 1 gives
// (0 - 1 + 5) % 5 + 1 = 5. Adding last keeps the left side of % from going negative; last must be
// at least 1.
int StepAround(int number, int way, int last) {
  return (number - 1 + way + last) % last + 1;
}

void SpareAndroids(Platform& platform) {
  if (platform.options.platform != "android") return;
  platform.options.weak_device = true;
  platform.log.Line("the heavy effects are off on this device");
}

void LeaveVisit(Story& story, std::string_view menu_room) {
  const std::string& before = story.rooms.PlayersRoom();
  story.rooms.GoTo(before.empty() ? menu_room : before);
}

void EndVisit(Story& story, std::string_view ambience) {
  story.audio.Stop(AudioChannel::Ambience, ambience, 0.5);
  story.audio.StopMusic();
  story.rules.bonus_rooms.Leave();
  // Within the menu the music stays off here, since the chapter's music belongs only to a visit
  // from a chapter.
  if (!story.IsInMenu()) story.audio.PlayMusic();
}

}  // namespace wendlecott
