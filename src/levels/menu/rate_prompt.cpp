// Asks how the player likes the game, between three pictures of it that can be enlarged and leafed through.
#include <array>

#include "core/names.h"
#include "interface/ui.h"
#include "levels/menu/kit.h"
#include "levels/menu/menu.h"
#include "levels/menu/menu_rooms.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr int count = 3;
constexpr Vec middle = Screen::middle;
constexpr Vec full_size = {870, 508};
constexpr double small_scale = 0.3;
constexpr double dim_alpha = 0.6;
constexpr double zoom_time = 0.3;
constexpr double slide_time = 1;
constexpr double slide_way = 1100;
constexpr double arrival_time = 1.3;
// Longer than zoom_time, so the rest outlasts the movement; slide_rest is just as long as
// arrival_time.
constexpr double zoom_rest = 0.7;  // no other click counts meanwhile
constexpr double slide_rest = 1.3;

// The small pictures lie at 1 to 3, so the dimming covers them all, while the enlarged one at 11
// stands over it and under its arrows and dots.
constexpr double dim_depth = 10;
constexpr double top_depth = 11;
constexpr double controls_depth = 12;

// One picture of the game. Its place and depth here are those of the small one, to which ZoomOut
// and ArrowDown bring it back.
struct Sample {
  Vec at;
  double depth;
  double mark_x;  // of its dot
  const char* backdrop;
  std::array<const char*, 4> pictures;
  const char* text;
};
// The order is that of the leafing and of the dots from left to right. Small, each is 870 * 0.3 =
// 261 wide and about 152 high, so the steps of 240 leave gaps between them.
constexpr Sample samples[count] = {
    {{230, 640},
     3,
     -48,
     "pictures/places/level1/park.svg",
     {"park_gate", "frightened_man_fear", "garden_shed", "rose_bush"},
     "str_sequel_screen_1"},
    {{230, 400},
     2,
     0,
     "pictures/places/level1/bar.svg",
     {"path_key", "clue_vase", "sealed_envelope", "brass_candlestick"},
     "str_sequel_screen_2"},
    {{230, 160},
     1,
     47,
     "pictures/places/level1/preparationroom.svg",
     {"cogwheel", "award_puzzle", "crosskey", "great_globe"},
     "str_sequel_screen_3"},
};

// Shows three small pictures beside the question, and the ways to answer or leave. A press on a
// picture goes through ScreenDown to ZoomIn, a press while one is enlarged to ZoomOut, and the
// arrows leaf with ArrowDown. All of them share current_ and enlarged_, and moving_ shuts out
// further presses until an animation's end calls Arrived.
class RatePrompt : public Room {
 public:
  explicit RatePrompt(Menu& menu) : Room("rm_sequel"), menu_(menu) {}

  void Init() override;

 private:
  Object AddSample(Object room, int number);
  void AddControls(Object room);
  void AddWaysOut(Object room);

  void ScreenDown(int number);
  void ZoomIn(int number);
  void ZoomOut();
  void ArrowDown(int direction);
  // Nothing else is enlarged or leafed to until this one stands.
  void Arrived() { moving_ = false; }

  Menu& menu_;
  std::array<Object, count> screens_;
  Object black_;
  Object controls_;
  Object dots_, mark_;
  // The picture that is enlarged, or was last; it counts from 0, while the names in the scene
  // count from 1.
  int current_ = 0;
  bool enlarged_ = false;
  // Set by ScreenDown and ArrowDown. Each path from there must hang Arrived on exactly one
  // animation, or the pictures would stop answering.
  bool moving_ = false;
};

void RatePrompt::Init() {
  const Object room = menu_.scene["rm_sequel"];
  SpareWeakDevices(menu_, room, AddEvening(room, 0.35).moving);
  for (int number = 0; number < count; ++number) screens_[number] = AddSample(room, number);
  AddControls(room);
  AddWaysOut(room);
}

Object RatePrompt::AddSample(Object room, int number) {
  const Sample& sample = samples[number];
  const Object screen = room.Add({.name = Join("spr_sequel_screen_", std::to_string(number + 1)),
                                  .kind = Kind::Picture,
                                  .at = sample.at,
                                  .size = full_size,
                                  .depth = sample.depth,
                                  .scale = {small_scale, small_scale},
                                  .picture = "frame:tile",
                                  .on_press = [this, number] { ScreenDown(number); }});
  // Leaves 18 units of the frame free on each side: 834 by 472.
  const Vec inside = full_size - Vec{36, 36};
  const auto add = [&](Vec at, Vec size, const char* picture, double alpha = 1) {
    screen.Add(
        {.kind = Kind::Picture, .at = at, .size = size, .alpha = alpha, .input = false, .picture = picture});
  };
  add({}, inside, sample.backdrop);
  // The four stand at x -300, -100, 100 and 300, by turns at 34 and 58 in height.
  for (int place = 0; place < 4; ++place) {
    add({-300.0 + place * 200, place % 2 == 0 ? 34.0 : 58.0}, {150, 150}, sample.pictures[place]);
  }
  add({0, 188}, {inside.x, 100}, "frame:bar");
  TextStyle style = theme::heading;
  // At small_scale this comes to 68 * 0.3, about 20.
  style.size = 68;  // to be read in the small picture too
  screen.Add({.kind = Kind::Text, .at = {0, 188}, .text = sample.text, .style = style});
  return screen;
}

void RatePrompt::AddControls(Object room) {
  // Takes no input until ZoomIn turns it on, or it would lie over the small pictures and catch
  // their presses. Once it does, a picture is enlarged, so its press leads to ZoomOut.
  black_ = room.Add({.name = "spr_sequel_screen_black",
                     .kind = Kind::Picture,
                     .at = middle,
                     .size = Screen::wide_size,
                     .depth = dim_depth,
                     .alpha = 0,
                     .input = false,
                     .picture = "#000000",
                     .on_press = [this] { ScreenDown(current_); }});
  controls_ = room.Add({.name = "obj_sequel_btn_screen_hub", .at = middle, .depth = controls_depth});
  controls_.Switch(false);
  AddArrow(menu_, controls_, "obj_sequel_btn_left", {-470, 0}, -1, [this] { ArrowDown(-1); });
  AddArrow(menu_, controls_, "obj_sequel_btn_right", {470, 0}, 1, [this] { ArrowDown(1); });
  dots_ = room.Add({.name = "spr_sequel_circles",
                    .at = {middle.x, 738},
                    .depth = controls_depth,
                    .alpha = 0,
                    .input = false});
  for (const Sample& sample : samples) {
    dots_.Add({.kind = Kind::Picture, .at = {sample.mark_x, 0}, .size = {26, 26}, .picture = "frame:ring"});
  }
  // A child of dots_, so it fades with them and can take mark_x as it is.
  mark_ = dots_.Add(
      {.name = "spr_sequel_circle", .kind = Kind::Picture, .size = {20, 20}, .picture = "frame:knob"});
}

void RatePrompt::AddWaysOut(Object room) {
  constexpr double x = 690;
  const Strings& strings = menu_.platform.strings;
  room.Add({.name = "txt_sequel_text",
            .kind = Kind::Text,
            .at = {x, 210},
            .plain_text = Join(strings.Get("str_sequel_text_1"), "\"", menu_.game.Title(), "\"?"),
            .style = theme::Wrapped(theme::heading, 440)});
  // Without a service the button just leaves. The pointer is kept by the callback, so it must be
  // to text that lasts, as the literals below do.
  const auto add = [&](const char* name, double y, const char* text, const char* service) {
    AddMenuButton(menu_, room,
                  {.name = name, .at = {x, y}, .size = {300, 66}, .text = text, .on_press = [this, service] {
                     if (service) {
                       menu_.platform.device.Ask(service);
                       menu_.ui.dialogs.common.Show(service);
                     }
                     menu_.rooms.GoTo("rm_menu");
                   }});
  };
  // The message boxes are made known under the same names by which the buttons show them later.
  for (const char* service : {"rate", "feedback"}) {
    menu_.ui.dialogs.common.AddType(service, {.center = MessageBox::Answer{"ok"}});
  }
  add("obj_sequel_btn_sequel", 400, "str_sequel_rate", "rate");
  add("obj_sequel_btn_feedback", 490, "str_sequel_feedback", "feedback");
  add("obj_sequel_btn_back", 620, "str_common_back", nullptr);
  menu_.rules.back_key.in_room["rm_sequel"] = [this] { menu_.rooms.GoTo("rm_menu"); };
}

void RatePrompt::ScreenDown(int number) {
  if (moving_) return;
  moving_ = true;
  PlayClick(menu_);
  menu_.rules.touch.TapDown(zoom_rest);
  // The number matters only for zooming in; ZoomOut goes by current_.
  enlarged_ ? ZoomOut() : ZoomIn(number);
}

void RatePrompt::ZoomIn(int number) {
  current_ = number;
  enlarged_ = true;
  black_.SetInput(true).Animate(Property::Alpha, {{0, evenly, 0}, {0.2, evenly, dim_alpha}});
  // The arrows stay unseen for the first 0.1 seconds and are full at 0.4, just after the picture
  // stands at 0.3.
  controls_.Switch(true).Animate(Property::Alpha, {{0, evenly, 0}, {0.1, evenly, 0}, {0.4, evenly, 1}});
  mark_.SetX(samples[number].mark_x);
  // Raised before it grows, so that it isn't dimmed with the others.
  screens_[number]
      .SetDepth(top_depth)
      .Animate(Property::Position, {{zoom_time, softly, middle.x, middle.y}})
      .Animate(Property::Scale, {{zoom_time, softly, 1, 1}});
  // Lasts as long as the zoom, so its end also tells that the picture stands.
  dots_.Animate(Property::Alpha, {{0, evenly, 0}, {zoom_time, evenly, 1}}, [this] { Arrived(); });
}

void RatePrompt::ZoomOut() {
  const Sample& sample = samples[current_];
  enlarged_ = false;
  black_.SetInput(false).Animate(Property::Alpha, {{0, evenly, dim_alpha}, {0.2, evenly, 0}});
  // The fade from ZoomIn runs until 0.4, but presses count again from 0.3, so it may still be
  // under way here.
  controls_.Stop(Property::Alpha).Switch(false);
  const Object screen = screens_[current_];
  screen.Animate(Property::Position, {{zoom_time, softly, sample.at.x, sample.at.y}})
      .Animate(Property::Scale, {{zoom_time, softly, small_scale, small_scale}})
      .After(0.1, [screen, depth = sample.depth] { screen.SetDepth(depth); });
  dots_.Animate(Property::Alpha, {{0, evenly, 1}, {zoom_time, evenly, 0}}, [this] { Arrived(); });
}

// The enlarged picture leaves to one side and stands in its place again; the next one grows from its own.
void RatePrompt::ArrowDown(int direction) {
  if (moving_) return;
  moving_ = true;
  menu_.rules.touch.TapDown(slide_rest);

  const Sample& old = samples[current_];
  const Object leaving = screens_[current_];
  // Two keys share slide_time: the picture slides out and then jumps home at once. To the right it
  // goes from 512 to 1612, where even its left edge, at about 1481, is beyond the wide screen's
  // 1195.
  leaving
      .Animate(Property::Position, {{0, softly, middle.x, middle.y},
                                    {slide_time, softly, middle.x + direction * slide_way, middle.y},
                                    {slide_time, evenly, old.at.x, old.at.y}})
      .Animate(Property::Scale, {{slide_time, softly, small_scale, small_scale}})
      .After(0.9, [leaving, depth = old.depth] { leaving.SetDepth(depth); });

  // Adding count keeps the remainder from being negative: from 0 to the left is (0 - 1 + 3) % 3 =
  // 2.
  current_ = (current_ + direction + count) % count;
  const Sample& next = samples[current_];
  // The mark fades out by 0.3, changes its dot at that moment unseen, and is back at 1.
  mark_.Animate(Property::X, {{0, evenly, old.mark_x}, {0.3, evenly, old.mark_x}, {0.3, evenly, next.mark_x}})
      .Animate(Property::Alpha, {{0, softly, 1}, {0.3, softly, 0}, {1, softly, 1}});
  // Gone by 0.3 and back at 1.3, when the next picture has its full size.
  controls_.Animate(Property::Alpha, {{0, evenly, 1}, {0.3, evenly, 0}, {1, evenly, 0}, {1.3, evenly, 1}});
  // It reaches the middle at 0.3 but grows until 1.3, so Arrived hangs on the scale, the longer of
  // the two.
  screens_[current_]
      .SetDepth(top_depth)
      .Animate(Property::Position,
               {{0, softly, next.at.x, next.at.y}, {zoom_time, softly, middle.x, middle.y}})
      .Animate(Property::Scale, {{0, softly, 0.4, 0.4}, {arrival_time, softly, 1, 1}}, [this] { Arrived(); });
}

}  // namespace

std::unique_ptr<Room> MakeRatePrompt(Menu& menu) {
  return std::make_unique<RatePrompt>(menu);
}

}  // namespace wendlecott
