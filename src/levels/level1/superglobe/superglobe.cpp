// The villain's globe: a map that is wider than the screen, and a route that is drawn over it from town to
// town.
#include <algorithm>
#include <cmath>

#include "core/names.h"
#include "levels/common/board_puzzle.h"
#include "levels/common/mini_game.h"
#include "levels/level1/level1.h"
#include "levels/level1/superglobe/route.h"
#include "platform/drawings.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;
// A blink in Refuse is red, white, red and white again at 0, 0.2, 0.4 and 0.6 seconds.
constexpr double blink_time = 0.2;
// The glow of the current town grows for this long and shrinks for as long again, so one pulse
// takes 1.2 seconds.
constexpr double pulse_time = 0.6;
constexpr double scroll_time = 1;
// Seven legs of 390 make 2730, just the way from Route::rightmost (1877) to Route::leftmost
// (-853).
constexpr double scroll_step = 390;  // by which the map moves for each leg that is skipped

constexpr double map_y = 345;
constexpr Vec map_size = {4400, 880};
constexpr double dot_size = 58;
// The width of a stroke before it is stretched. AddLine makes the picture this wide and DrawLine
// divides by it to get the scale.
constexpr double line_length = 100;
constexpr Vec task_place = {512, 36};

constexpr Color green = {0.4, 0.95, 0.3};
constexpr Color red = {1, 0.2, 0.12};
constexpr Color white = {1, 1, 1};
constexpr Color ink = {0.78, 0.12, 0.08};  // of the route

// The place is relative to the map, not to the screen: with the map at x 1877, town 19 at -1475
// appears at 402.
struct Town {
  Vec at;
  const char* picture;
};
// By their numbers, from 1 on.
constexpr std::array<Town, 40> towns = {{
    {{-1640, -170}, "castle"},      {{-1540, -260}, "bear"},    {{-390, -150}, "mountain"},
    {{-520, -245}, "tower"},        {{-240, -235}, "wheel"},    {{450, -225}, "panda"},
    {{910, -245}, "dolls"},         {{1350, -220}, "volcano"},  {{1580, -240}, "penguin"},
    {{-1320, -200}, "deer"},        {{-1170, -90}, "statue"},   {{-960, -210}, "anchor"},
    {{-800, -130}, "whale"},        {{-690, -260}, "island"},   {{90, -190}, "domes"},
    {{704, -241}, "camel"},         {{900, -80}, "snowy_peak"}, {{1715, -54}, "mask"},
    {{-1475, 64}, "fruit_machine"}, {{-1121, 92}, "llama"},     {{-430, 30}, "arena"},
    {{-168, -28}, "temple"},        {{376, 2}, "elephant"},     {{600, 60}, "tiger"},
    {{1143, -41}, "pagoda"},        {{-1300, 215}, "cactus"},   {{-950, 220}, "stone_head"},
    {{-640, 215}, "turtle"},        {{-380, 215}, "lion"},      {{-190, 180}, "palm"},
    {{10, 200}, "giraffe"},         {{170, 100}, "zebra"},      {{370, 205}, "rhino"},
    {{560, 220}, "monkey"},         {{850, 130}, "peacock"},    {{1050, 200}, "kangaroo"},
    {{1370, 130}, "koala"},         {{1600, 190}, "dolphin"},   {{-1630, 230}, "crocodile"},
    {{-740, 50}, "sailing_boat"},
}};

// Where the player can think of going from each town of the route.
const std::array<std::vector<int>, Route::legs> choices = {{{10, 11, 20, 26},
                                                            {12, 13, 4, 40, 27, 26, 11},
                                                            {3, 5, 15, 22, 21, 40, 14},
                                                            {5, 15, 23, 32, 31, 30, 29, 21},
                                                            {15, 6, 16, 24, 34, 33, 32},
                                                            {6, 7, 17, 25, 35, 24},
                                                            {7, 17, 8, 18, 36, 37, 35, 24}}};

// The route holds the state and the objects show it. A press on the current town lets the player
// carry handle_, the line follows it, and Drop asks Route::GoTo whether the town is right. A right
// town leads to Draw for the next leg or to solved(), a wrong one to Refuse, which ends in Draw
// too. Scrolling runs beside this through drag_ and changes just route_.current. Draw needs a leg
// that is still to be drawn; once the route is complete, DrawRoute alone may be called.
class SuperGlobe : public BoardPuzzle<Route> {
 public:
  explicit SuperGlobe(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override {
    // What moves is shown from where it was painted: a texture of this size would hold the game up.
    map_ = parent.Add({.name = "obj_superglobe_scroll",
                       .kind = Kind::Picture,
                       .at = {Route::rightmost, map_y},
                       .size = map_size,
                       .area = Rect::Centred(map_size),
                       .picture = LayerOf("pictures/things/globe_map.svg", 0)});
    story_.ShowCursorOver(map_, Cursor::Hand);
    map_.On(Touch::Press, [this] { GrabMap(); });
    // A helper without a picture. It takes no input itself: GrabMap hands it to the pointer, and
    // its drag events then move the map, which stays within its limits while the pointer may go
    // further.
    drag_ = parent.Add({.name = "obj_superglobe_drag", .area = Rect::Centred({4, 4})}).SetInput(false);
    drag_.On(Touch::Drag, [this] { MoveMap(); });
    drag_.On(Touch::Drop, [this] {
      MoveMap();
      story_.SetCursor(Cursor::Hand);  // it is still over the map
    });

    for (std::size_t i = 0; i < lines_.size(); ++i) lines_[i] = AddLine();
    // The line in the player's hand is separate from the seven kept lines, so a failed try can be
    // hidden without touching them.
    line_ = AddLine();
    for (int i = 1; i <= static_cast<int>(towns.size()); ++i) AddDot(i);
    // The handle is a child of the map, so its position can be used together with the places of
    // the towns.
    handle_ = map_.Add({.name = "obj_superglobe_handle", .area = Rect::Centred({4, 4})}).SetInput(false);
    handle_.On(Touch::Drag, [this] { DrawLine(line_, At(route_.Town()), handle_.PositionIn(map_)); });
    handle_.On(Touch::Drop, [this] { Drop(); });

    // The map is seen through the brass window of the globe.
    AddPicture(parent, "pictures/places/level1/superglobe.svg",
               {Screen::field_width / 2, Screen::field_height / 2}, Screen::wide_size)
        .SetDepth(4);
    // The plate belongs to the parent and not to the map, so it stays in place when the map is
    // scrolled. Its depth of 10 puts it before the brass window at 4.
    task_ = parent.Add({.kind = Kind::Picture,
                        .at = task_place,
                        .size = {330, 66},
                        .depth = 10,
                        .input = false,
                        .picture = "frame:plate"});
    task_.Add({.kind = Kind::Text, .at = {-44, 0}, .text = "str_superglobe_next", .style = theme::body});
    task_picture_ = task_.Add({.kind = Kind::Picture, .at = {112, 0}, .size = {60, 60}, .input = false});
  }

  void Load(const Value& saved) override {
    // Between two legs the map stays where the player has drawn it.
    Route loaded;
    loaded.Load(saved);
    // With the same step on both sides the whole saved route is dropped, its scroll position
    // included: if the map stands at 900 and 1200 was saved, it stays at 900. Route::Load limits
    // the step to 1 to 7, so Draw finds an entry in choices for it.
    if (loaded.step != route_.step) route_ = loaded;
    Draw();
  }

  // The route draws itself to its end.
  void Skip() override {
    // Each call draws one leg and then calls itself again when the map has moved, until the route
    // is complete. It can start at whatever leg the player has reached.
    if (route_.IsComplete()) return solved();
    story_.PlaySound("chip");
    // Worked out before GoTo raises the step: leg 1 scrolls to 1877 - 390 = 1487, leg 7 to 1877 -
    // 2730 = -853.
    const double x = std::max(Route::leftmost, Route::rightmost - scroll_step * route_.step);
    // This has to come before GoTo. After the last leg the step is 8, and AskForNext would read
    // past the eight towns of the route.
    AskForNext();
    route_.GoTo(Route::towns[static_cast<std::size_t>(route_.step)]);
    // DrawRoute and not Draw: it switches off the input of the towns and lights no choices, and
    // Draw would fail on a complete route.
    DrawRoute();
    map_.Animate(Property::X, {{scroll_time, evenly, x}}, story_.locks.Until([this] { Skip(); }));
  }

 private:
  // The object takes the input. The glow behind the town's picture shows its state: white for a
  // choice, green for a town on the route, red for a wrong one.
  struct Dot {
    Object object;
    Object glow;
  };

  // Towns are numbered from 1 and the array from 0, hence the minus one here and in the two
  // functions below.
  static Vec At(int town) { return towns[static_cast<std::size_t>(town - 1)].at; }
  static std::string PictureOf(int town) {
    return Join("pictures/things/globe/", towns[static_cast<std::size_t>(town - 1)].picture, ".svg");
  }
  Dot& DotOf(int town) { return dots_[static_cast<std::size_t>(town - 1)]; }

  void AddDot(int town) {
    const std::string number = std::to_string(town);
    Dot& dot = DotOf(town);
    // The area is 74 wide while the picture is 58, so a town can be hit a little beside its
    // picture. Depth 3 keeps it above the lines, which lie at 2.
    dot.object = map_.Add({.name = Join("obj_superglobe_dot_", number),
                           .at = At(town),
                           .depth = 3,
                           .area = Rect::Centred({dot_size + 16, dot_size + 16})});
    dot.glow = dot.object.Add({.name = Join("spr_superglobe_dot_", number, "_add"),
                               .kind = Kind::Picture,
                               .size = {dot_size + 24, dot_size + 24},
                               .input = false,
                               .picture = "globe_dot"});
    dot.object.Add({.kind = Kind::Picture,
                    .size = {dot_size, dot_size},
                    .depth = 1,
                    .input = false,
                    .picture = PictureOf(town)});
    const Object focus = dot.object.Add({.name = Join("spr_superglobe_dot_", number, "_focus"),
                                         .kind = Kind::Picture,
                                         .size = {2 * dot_size, 2 * dot_size},
                                         .depth = -1,
                                         .alpha = 0,
                                         .input = false,
                                         .picture = "frame:glow"});
    dot.object.On(Touch::Enter, [this, focus] {
      FadeFocus(focus, true);
      story_.SetCursor(Cursor::Hand);
    });
    dot.object.On(Touch::Leave, [this, focus] {
      FadeFocus(focus, false);
      story_.SetCursor(Cursor::Default);
    });
    // Choices take input too, but a line can be started from the current town alone.
    dot.object.On(Touch::Press, [this, town] {
      if (town == route_.Town()) GrabLine();
    });
  }

  Object AddLine() const {
    return map_
        .Add({.kind = Kind::Picture,
              .size = {line_length, 7},
              .depth = 2,
              .tint = ink,
              .input = false,
              .picture = "stroke"})
        .SetVisible(false);
  }
  // Puts the middle of the stroke halfway between the points, turns it and stretches it along its
  // length. From town 19 at (-1475, 64) to town 20 at (-1121, 92) the middle is (-1298, 78), the
  // distance about 355 and the scale 3.55. The y difference is reversed for the angle because y
  // grows downwards. The least scale of 0.01 keeps the stroke from shrinking to nothing when both
  // points meet.
  static void DrawLine(Object line, Vec from, Vec to) {
    line.SetVisible(true)
        .SetPosition((from + to) * 0.5)
        .SetAngle(std::atan2(from.y - to.y, to.x - from.x))
        .SetScale({std::max(Distance(from, to) / line_length, 0.01), 1});
  }

  void DrawRoute() {
    for (std::size_t i = 0; i < lines_.size(); ++i) {
      lines_[i].SetVisible(false);
      if (static_cast<int>(i) + 1 < route_.step)
        DrawLine(lines_[i], At(Route::towns[i]), At(Route::towns[i + 1]));
    }
    for (int town = 1; town <= static_cast<int>(towns.size()); ++town) {
      DotOf(town).object.SetInput(false);
      // The pulse runs in a loop and a blink may still be under way, so both are stopped before
      // the values are set; otherwise they would go on changing them.
      DotOf(town).glow.Stop(Property::Scale).Stop(Property::Tint).SetScale(1).SetTint(white).SetAlpha(0);
    }
    // The current town is the last one made green: at step 3 these are 19, 20 and 4.
    for (int i = 0; i < route_.step; ++i) {
      DotOf(Route::towns[static_cast<std::size_t>(i)]).glow.SetTint(green).SetAlpha(1);
    }
  }
  // The entry at the step is the end of the leg to be drawn, since the array counts from 0. The
  // step must not be above 7.
  void AskForNext() {
    task_picture_.SetPicture(PictureOf(Route::towns[static_cast<std::size_t>(route_.step)]));
  }

  // Brings the whole view in line with the route, whatever was moving before. DrawRoute must come
  // before the choices are lit, for it switches off the input and glow of every town.
  void Draw() override {
    map_.Stop(Property::X).SetX(route_.current);
    line_.SetVisible(false);
    DrawRoute();
    // The right town is among the choices: leg 1 offers 10, 11, 20 and 26, and 20 is the one that
    // GoTo accepts.
    for (const int town : choices[static_cast<std::size_t>(route_.step - 1)]) {
      DotOf(town).object.SetInput(true);
      DotOf(town).glow.FadeTo(1, fade_time);
    }
    const Dot& here = DotOf(route_.Town());
    // The current town isn't in its own list of choices, so it gets its input here; without it no
    // line could be started.
    here.object.SetInput(true);
    here.glow.Animate(Property::Scale,
                      {{0, evenly, 1, 1}, {pulse_time, evenly, 1.25, 1.25}, {2 * pulse_time, evenly, 1, 1}},
                      {}, {.loop = true});
    AskForNext();
    task_.Stop(Property::Tint).SetTint(white);
  }

  void GrabMap() {
    story_.SetCursor(Cursor::Get);
    story_.PlaySound("lift");
    Pointer& pointer = story_.platform.pointer;
    // Keeps the distance between pointer and map, so that the map doesn't jump when it is taken.
    // Pointer at 500 and map at 1877 give -1377; with the pointer at 400 the map then goes to
    // 1777.
    grabbed_at_ = pointer.OnField().x - route_.current;
    drag_.SetPosition(pointer.OnField());
    pointer.StartDrag(drag_);
  }
  void MoveMap() {
    // Rounded down to a whole number, the form in which Route::Load reads the position back.
    const double x = std::floor(story_.platform.pointer.OnField().x - grabbed_at_);
    route_.current = std::clamp(x, Route::leftmost, Route::rightmost);
    map_.SetX(route_.current);
  }

  void GrabLine() {
    story_.PlaySound("chip");
    // The pulse stops while the line is carried; Draw starts it again after a drop that doesn't
    // complete the route.
    DotOf(route_.Town()).glow.Stop(Property::Scale).SetScale(1);
    Pointer& pointer = story_.platform.pointer;
    handle_.SetPosition(map_.FromField(pointer.OnField()));
    pointer.Carry(handle_);
  }

  void Drop() {
    // Zero stands for no town. The loop runs downwards and the last hit stays, so of several towns
    // under the handle the one with the lowest number counts. The start of the line is left out,
    // or letting go there would be a wrong answer.
    int town = 0;
    for (int i = static_cast<int>(towns.size()); i > 0; --i) {
      if (i != route_.Town() && handle_.Hits(DotOf(i).object)) town = i;
    }
    // Dropped beside the towns: the line vanishes without a sound and the leg starts afresh.
    if (town == 0) return Draw();
    // GoTo both tests and moves on. When it accepts the town, the step is already that of the next
    // leg in the lines below.
    if (!route_.GoTo(town)) return Refuse(town);
    story_.PlaySound("right");
    if (route_.IsComplete()) {
      DrawRoute();
      line_.SetVisible(false);
      return solved();
    }
    // Hides the line from the player's hand, while DrawRoute shows the kept line of the same leg
    // in its place.
    Draw();
    moved();
  }

  // A wrong town blinks red, and so does what was asked for.
  void Refuse(int town) {
    story_.PlaySound("wrong");
    line_.SetVisible(false);
    const auto key = [](double time, Color color) { return Key{time, evenly, color.r, color.g, color.b}; };
    const Keys blink = {key(0, red), key(blink_time, white), key(2 * blink_time, red),
                        key(3 * blink_time, white)};
    task_.Animate(Property::Tint, blink);
    // The glow is made visible first, since a town that isn't among the choices has alpha 0. Draw
    // follows after 0.6 seconds and puts the glows back as the route wants them.
    DotOf(town).glow.SetAlpha(1).Animate(Property::Tint, blink, story_.locks.Until([this] { Draw(); }));
  }

  // A reference to the board of the base class, which is constructed before this member. Changes
  // made through it are changes to that board.
  Route& route_ = Board();
  // Pointer x less map x at the moment when the map was taken.
  double grabbed_at_ = 0;
  Object map_;
  Object drag_;
  Object handle_;  // the end of the line that is being drawn
  Object line_;
  Object task_;
  Object task_picture_;
  // Line i joins the towns i and i + 1 of the route.
  std::array<Object, Route::legs> lines_;
  std::array<Dot, towns.size()> dots_;
};

}  // namespace

std::unique_ptr<Room> MakeSuperGlobe(Story& story) {
  return MakeMiniGame(
      story, {.name = "superglobe", .host = "rm_villainbase", .way_back = {930, 552}, .backdrop = "#1d4a5e"},
      std::make_unique<SuperGlobe>(story));
}

}  // namespace wendlecott
