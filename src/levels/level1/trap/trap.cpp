// The trap before the lair: stones with signs in the wall, and three pages of somebody's notes.
#include <cmath>

#include "core/names.h"
#include "levels/common/board_puzzle.h"
#include "levels/common/mini_game.h"
#include "levels/common/motions.h"
#include "levels/level1/level1.h"
#include "levels/level1/trap/sign_stones.h"

namespace wendlecott {

namespace {

constexpr double light_time = 0.3;
constexpr double turn_time = 0.8;
// The spikes are back above the screen by then, and Spring resets the board.
constexpr double spring_time = 1.2;
constexpr double glow_time = 0.5;
constexpr double shine_time = 1;  // of the stones, before the player goes on
constexpr double leave_time = 1.5;

constexpr Vec first_stone = {76, 96};
// With stones 104 wide this leaves a gap of 8 between neighbours.
constexpr double stone_distance = 112;
constexpr int stones_in_row = 6;
constexpr Vec stone_size = {104, 104};
constexpr Vec spike_size = {110, 560};  // long enough to come from above the screen
constexpr Vec pages_at = {848, 268};
constexpr Vec page_size = {268, 470};
constexpr double symbol_distance = 142;
// A sign reaches one step from its middle to each side, so it is 54 wide on a stone of 104.
constexpr double sign_step = 27;  // between the dots of a stone's sign
constexpr double symbol_step = 42;

constexpr Color carved = {0.14, 0.11, 0.09};
constexpr Color carved_edge = {0.92, 0.87, 0.78};  // where the light falls into the groove
constexpr Color lit = {1, 0.91, 0.66};
constexpr Color inked = {0.36, 0.24, 0.13};
constexpr Color fresh_ink = {0.82, 0.26, 0.05};

// Draws the line of a sign from dot to dot.
void AddSign(Object parent, int stone, double step, Color colour, Vec beside = {}) {
  const std::string_view sign = SignStones::SignOf(stone);
  // Turns a digit into a point around the middle: the remainder by 3 is the column, the quotient
  // the row, and 4 is the middle itself. With a step of 27, "1037" runs through (0, -27), (-27,
  // -27), (-27, 0) and (0, 27).
  const auto dot = [&](std::size_t i) {
    const int place = sign[i] - '0';
    return Vec{(place % 3 - 1) * step, (place / 3 - 1) * step} + beside;
  };
  const double thickness = step / 4;
  for (std::size_t i = 1; i < sign.size(); ++i) {
    const Vec from = dot(i - 1), to = dot(i), way = to - from;
    // One stroke for each pair of neighbouring dots, so four digits give three. The stroke is
    // longer than the way by its own thickness, so that two strokes overlap at a corner and leave
    // no notch. The angle is reversed because y grows downwards.
    parent.Add({.kind = Kind::Picture,
                .at = (from + to) * 0.5,
                .size = {Distance(from, to) + thickness, thickness},
                .angle = -std::atan2(way.y, way.x),
                .tint = colour,
                .input = false,
                .picture = "stroke"});
  }
}

// SignStones decides and this class shows. Press changes the board at once and only then plays the
// lights one after the other: the stone, the finished symbol, the turned page. GoOn closes such a
// chain with Draw, which sets every object from the board, and with moved(). A wrong stone goes
// through Spring to Reset instead, and the last symbol through Skip to solved().
class Trap : public BoardPuzzle<SignStones> {
 public:
  explicit Trap(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override {
    // Two levels are kept apart: GiveWay moves and fades the whole room, while Spring shakes just
    // the board within it.
    room_ = parent;
    board_ = parent.Add({.name = "obj_trap_board"});
    for (int stone = 1; stone <= SignStones::stone_count; ++stone) AddStone(stone);
    for (int page = 1; page <= SignStones::page_count; ++page) AddPage(page);
    spikes_ = board_.Add({.name = "anm_trap_lose", .depth = 30, .visible = false, .input = false});
    for (int i = 0; i < stones_in_row; ++i) {
      // The lower ends lie at 110 when the group is at y 0. Spring moves the group between -120
      // and 300, so the ends go from -10, above the screen, down to 410.
      AddPicture(spikes_, "trap_spikes", {first_stone.x + i * stone_distance, 110 - spike_size.y / 2},
                 spike_size);
    }
  }

  void Load(const Value& saved) override {
    BoardPuzzle::Load(saved);
    // Takes back what GiveWay did; otherwise the room would remain enlarged and transparent.
    room_.SetAlpha(1).SetScale(1).SetPosition({});
  }

  // All stones light up.
  void Skip() override {
    // SymbolDone ends here as well when the trap is solved. All 22 stones light up, also the four
    // (8, 14, 16 and 19) that belong to no symbol.
    story_.PlaySound("lever");
    for (const StoneView& view : views_) view.done.FadeTo(1, glow_time);
    solved();
  }

  // The way is open, and the player walks on into the dark between the stones.
  void GiveWay(Callback end) override {
    const Vec middle = {Screen::field_width / 2, Screen::field_height / 2};
    // Scaling by 1.3 works from the room's origin, so the room is moved back by 0.3 of the middle.
    // Then the middle of the field stays where it is: 1.3 - 0.3 = 1. Position and scale need the
    // same keys for this to hold on the way.
    const Vec nearer = middle - middle * 1.3;
    const double leaves = shine_time + leave_time;
    room_.Animate(
        Property::Position,
        {{0, evenly, 0, 0}, {shine_time, evenly, 0, 0}, {leaves, slowing_down, nearer.x, nearer.y}});
    room_.Animate(Property::Scale,
                  {{0, evenly, 1, 1}, {shine_time, evenly, 1, 1}, {leaves, slowing_down, 1.3, 1.3}});
    room_.Animate(Property::Alpha, {{0, evenly, 1}, {shine_time, evenly, 1}, {leaves, slowing_down, 0}});
    // The room rests for 1 second and leaves for 1.5, so the end is called after 2.5 seconds.
    HoldPlayer(story_, leaves, std::move(end));
  }

 private:
  struct StoneView {
    Object stone;
    Object light;  // under the pointer
    Object done;   // once it is pressed
  };

  void AddStone(int number) {
    const int i = number - 1, row = i / stones_in_row;
    // The last row is shorter and gets centred. With 22 stones, row 3 has four and misses two, so
    // it moves right by one stone: number 19 is at x 76 + 112 = 188 and y 96 + 336 = 432.
    const int missing = row == SignStones::stone_count / stones_in_row
                            ? stones_in_row - SignStones::stone_count % stones_in_row
                            : 0;
    const Vec at =
        first_stone + Vec{i % stones_in_row + missing / 2.0, static_cast<double>(row)} * stone_distance;
    StoneView& view = views_[static_cast<std::size_t>(i)];
    view.stone = board_.Add({.name = Join("spr_trap_stone_", std::to_string(number)),
                             .kind = Kind::Picture,
                             .at = at,
                             .size = stone_size,
                             .picture = "trap_stone"});
    view.light = view.stone.Add({.kind = Kind::Picture,
                                 .size = stone_size * 1.5,
                                 .depth = -1,
                                 .alpha = 0,
                                 .input = false,
                                 .picture = "frame:glow"});
    // The bright edge is drawn first and a little to the lower right. The dark groove then covers
    // most of it and leaves a thin rim.
    AddSign(view.stone, number, sign_step, carved_edge, {1.2, 1.6});
    AddSign(view.stone, number, sign_step, carved);
    // Picture and lit sign hang on one parent, so a single alpha shows or hides both over the
    // plain stone.
    view.done = view.stone.Add({.depth = 2, .alpha = 0, .input = false});
    AddPicture(view.done, "trap_stone_pressed", {}, stone_size);
    AddSign(view.done, number, sign_step, lit);

    // The capture copies the view, although the name is a reference here. The handlers must
    // therefore be set after the light has been added.
    view.stone.On(Touch::Enter, [this, view] {
      view.light.SetAlpha(1);
      story_.SetCursor(Cursor::Hand);
    });
    view.stone.On(Touch::Leave, [this, view] {
      view.light.SetAlpha(0);
      story_.SetCursor(Cursor::Default);
    });
    view.stone.On(Touch::Press, [this, number] { Press(number); });
  }

  void AddPage(int page) {
    // The number of pages above this one. It shifts the page by (6, 7) and lowers its depth by
    // one, so page 1 is on top at depth 10 and page 3 lies at 8.
    const double below = page - 1;
    const Object paper = board_.Add({.name = Join("anm_trap_paper_", std::to_string(page)),
                                     .kind = Kind::Picture,
                                     .at = pages_at + Vec{6, 7} * below,
                                     .size = page_size,
                                     .depth = 10 - below,
                                     .input = false,
                                     .picture = "frame:paper"});
    pages_[static_cast<std::size_t>(page - 1)] = paper;
    for (int symbol = 1; symbol <= SignStones::symbol_count; ++symbol) {
      if (SignStones::PageOf(symbol) != page) continue;
      // The three symbols of a page stand at -142, 0 and 142 from its middle.
      const Object place = paper.Add({.at = {0, ((symbol - 1) % 3 - 1) * symbol_distance}, .input = false});
      const Object light = place.Add({.name = Join("spr_trap_paper_light_", std::to_string(symbol)),
                                      .depth = 1,
                                      .alpha = 0,
                                      .input = false});
      const auto [first, second] = SignStones::StonesOf(symbol);
      // Both signs are drawn on the same spot and add up to one picture. Symbol 1 takes stones 2
      // and 17, whose signs 3158 and 3678 close to the outline of a house. The light holds the
      // same strokes in fresh ink above the first ones.
      for (const int stone : {first, second}) {
        AddSign(place, stone, symbol_step, inked);
        AddSign(light, stone, symbol_step, fresh_ink);
      }
      symbols_[static_cast<std::size_t>(symbol - 1)] = light;
    }
  }

  void Press(int stone) {
    // Asked before the press: PressStone may turn the page, and SymbolAt would then give 0 for
    // this stone.
    const int symbol = stones_.SymbolAt(stone);
    const SignStones::Press press = stones_.PressStone(stone);
    if (press == SignStones::Press::Wrong) return Spring();
    story_.PlaySound("stone");
    const Keys light_up = {{0, evenly, 0}, {light_time, evenly, 1}};
    views_[static_cast<std::size_t>(stone - 1)].done.Animate(Property::Alpha, light_up);
    // The board is already changed here; what follows only shows it. The symbol lights up after
    // its second stone, and the page waits for the symbol.
    WaitForPieces(story_, light_time, [this, symbol, press, light_up] {
      if (press == SignStones::Press::Half) return GoOn();
      story_.PlaySound("sparkle");
      symbols_[static_cast<std::size_t>(symbol - 1)].Animate(Property::Alpha, light_up);
      WaitForPieces(story_, light_time, [this, press] { SymbolDone(press); });
    });
  }

  void SymbolDone(SignStones::Press press) {
    if (press == SignStones::Press::Solved) return Skip();
    if (press == SignStones::Press::Symbol) return GoOn();
    story_.PlaySound("page");
    // The board has already moved on, so the turned page is the one before Page(), and its index
    // is one less again: with page 2 on top, index 0.
    const Object page = pages_[static_cast<std::size_t>(stones_.Page() - 2)];
    const Vec away = pages_at + Vec{page_size.x, -40};
    page.Animate(Property::Position, {{turn_time, speeding_up, away.x, away.y}});
    page.Animate(Property::Angle, {{turn_time, speeding_up, -0.5}});
    // The paper stays opaque for the first 0.4 seconds and fades in the second half. GoOn then
    // hides it through Draw.
    page.Animate(Property::Alpha, {{turn_time / 2, evenly, 1}, {turn_time, evenly, 0}},
                 story_.locks.Until([this] { GoOn(); }));
  }

  void GoOn() {
    Draw();
    moved();
  }

  // Blades come down over the stones, and the page has to be read anew.
  void Spring() {
    story_.PlaySound("metal_slide");
    spikes_.SetVisible(true).Animate(Property::Y,
                                     {{0, slowing_down, -120},
                                      {0.25, speeding_up, 300},
                                      {0.7, evenly, 300},
                                      {spring_time, slowing_down, -120}},
                                     story_.locks.Until([this] {
                                       // PressStone left the board as it was, so the stones are
                                       // reset only now that the blades have gone up again.
                                       spikes_.SetVisible(false);
                                       Reset();
                                     }));
    // The shaking starts at 0.25 seconds, when the blades reach their lowest point, and ends at 0,
    // so the board is back in place.
    board_.Animate(Property::X, {{0, evenly, 0},
                                 {0.25, evenly, 0},
                                 {0.3, evenly, 10},
                                 {0.35, evenly, -10},
                                 {0.4, evenly, 6},
                                 {0.45, evenly, 0}});
  }

  // Safe to repeat at any time, as it reads nothing but the board. It also ends the input of
  // pressed stones, so a stone can't be pressed twice.
  void Draw() override {
    for (int stone = 1; stone <= SignStones::stone_count; ++stone) {
      const StoneView& view = views_[static_cast<std::size_t>(stone - 1)];
      const bool pressed = stones_.IsPressed(stone);
      view.done.SetAlpha(pressed ? 1 : 0);
      view.stone.SetInput(!pressed);
      // A pressed stone takes no more input, so its glow is put out here instead of waiting for
      // the pointer to leave.
      if (pressed) view.light.SetAlpha(0);
    }
    for (int symbol = 1; symbol <= SignStones::symbol_count; ++symbol) {
      symbols_[static_cast<std::size_t>(symbol - 1)].SetAlpha(stones_.IsDrawn(symbol) ? 1 : 0);
    }
    for (int page = 1; page <= SignStones::page_count; ++page) {
      // Pages below the one on top stay visible, as their edges stick out from under it; turned
      // ones are hidden.
      pages_[static_cast<std::size_t>(page - 1)].SetVisible(page >= stones_.Page());
    }
  }

  SignStones& stones_ = Board();
  Object room_;
  Object board_;
  Object spikes_;
  std::array<StoneView, SignStones::stone_count> views_;
  std::array<Object, SignStones::page_count> pages_;
  std::array<Object, SignStones::symbol_count> symbols_;
};

}  // namespace

std::unique_ptr<Room> MakeTrap(Story& story) {
  return MakeMiniGame(story,
                      {.name = "trap",
                       .host = "rm_conflagration",
                       .leads_to = "rm_villainbase",
                       .way_back = {930, 590},
                       .backdrop = "pictures/places/level1/trap.svg",
                       .ambience = {"machine"}},
                      std::make_unique<Trap>(story));
}

}  // namespace wendlecott
