// The gears of the elevator have fallen out of their train. Each wheel has a hole of its own shape, and each
// place the pin for it.
#include <cmath>
#include <numbers>
#include <optional>

#include "core/names.h"
#include "levels/common/board_puzzle.h"
#include "levels/common/mini_game.h"
#include "levels/common/motions.h"
#include "levels/common/touch_drag.h"
#include "levels/level3/level3.h"
#include "levels/level3/repairs/gear_train.h"

namespace wendlecott {

namespace {

// Exactly 50 away is already out of reach.
constexpr double reach = 50;  // of a place, to each side
constexpr double held_depth = 30;
constexpr double glow = 1.7;  // times the wheel

constexpr double grab_time = 0.1;
// Has to outlast the slowest wheel in Skip, which takes 0.5 seconds.
constexpr double skip_time = 0.7;  // in which all wheels have come home
constexpr double cap_time = 0.3;
constexpr double run_time = 3;

constexpr struct {
  Vec at;
  double wheel;  // how large
  double cap;
  double round;  // in seconds, so that the teeth meet
} piles[GearTrain::piles] = {{{894, 508}, 148, 66, 2}, {{897, 361}, 88, 40, 1.1}, {{897, 213}, 120, 50, 1.6}};

// In the order of the wheels that belong here: entry n is the home of wheel n. The angle is in
// radians.
constexpr struct {
  Vec at;
  double angle;  // of its pin, and of any wheel on it
  int turn;      // 1 for anticlockwise
} places[GearTrain::wheels] = {{{528, 466}, 0, -1},     {{518, 331}, 0.305, 1}, {{318, 141}, 0.018, -1},
                               {{216, 324}, 0.062, -1}, {{280, 239}, 0.21, 1},  {{474, 235}, 0.514, -1},
                               {{414, 187}, 0.421, 1},  {{540, 587}, 0.026, 1}, {{406, 465}, 0.178, 1},
                               {{261, 435}, 0.2, 1}};

// A press runs Grab and Hold, a release runs Drop, and when Drop pushes another wheel out, Hold
// starts again with that one. train_ decides where each wheel is, and Draw lays the wheels out
// from it, leaving the held one alone.
class Repairs : public BoardPuzzle<GearTrain> {
 public:
  explicit Repairs(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override {
    board_ = parent.Add({.name = "obj_repairs_gears"});
    caps_ = parent.Add({.name = "anm_repairs_win", .depth = 1, .input = false});
    for (int wheel = 1; wheel <= GearTrain::wheels; ++wheel) AddWheel(wheel);
    // Whoever leaves with a wheel in the hand finds it back on its pile. The guard on touch
    // dragging lasts only while the room is open; Load sets it again.
    leaving_ = story_.rooms.leaving.Subscribe([this](const std::string&) {
      LetGo();
      touch_drag_off_.reset();
    });
  }

  void Load(const Value& saved) override {
    // Before the new state comes in: with an empty hand in it, LetGo would return early and the
    // drag would go on.
    LetGo();
    BoardPuzzle::Load(saved);
    // The fade is stopped first, or it could bring the caps back over a board that has just been
    // loaded.
    caps_.Stop(Property::Alpha).SetAlpha(0);
    touch_drag_off_.emplace(story_.platform.device);
  }

  void Reset() override {
    LetGo();
    BoardPuzzle::Reset();
  }

  void Skip() override {
    LetGo();
    for (int wheel = 1; wheel <= GearTrain::wheels; ++wheel) {
      const auto& place = places[wheel - 1];
      // The lower wheels of a pile are switched off by Draw and have to be seen on their way home.
      Wheel(wheel).Switch(true);
      // Takes 0.3 to 0.5 seconds, chosen for each wheel, so they don't all arrive together.
      Move(wheel, Wheel(wheel).Position(), place.at, place.angle, story_.platform.random.Whole(3, 5) / 10.0);
    }
    // The train is solved only when the wheels are home. Draw stops all movement and would make
    // them jump there.
    HoldPlayer(story_, skip_time, [this] {
      train_.Solve();
      Draw();
      Run();
    });
  }

  // The train runs.
  void GiveWay(Callback end) override { HoldPlayer(story_, run_time, std::move(end)); }

 private:
  Object Wheel(int number) const { return wheels_[static_cast<std::size_t>(number - 1)]; }
  Object Light(int number) const { return lights_[static_cast<std::size_t>(number - 1)]; }

  // Has to be called for 1, 2, 3 and so on, because a wheel's number gives its index in wheels_
  // and lights_.
  void AddWheel(int number) {
    const auto& size = piles[GearTrain::PileOf(number) - 1];
    const Vec home = places[number - 1].at;
    const std::string name = Join("spr_repairs_wheel_", std::to_string(number));
    // A wheel shines on its own place only.
    lights_.push_back(board_
                          .Add({.name = Join(name, "_add"),
                                .kind = Kind::Picture,
                                .at = home,
                                .size = Vec{1, 1} * (glow * size.wheel),
                                .depth = -1,
                                .input = false,
                                .picture = "frame:glow"})
                          .SetAdditive(true));
    const Object wheel = board_.Add({.name = name,
                                     .kind = Kind::Picture,
                                     .size = {size.wheel, size.wheel},
                                     .picture = Join("repair_wheel_", std::to_string(number))});
    wheel.SetArea(Rect::Centred(Vec{1, 1} * (0.8 * size.wheel)));  // its corners are free
    story_.ShowCursorOver(wheel, Cursor::Get);
    wheel.On(Touch::Press, [this, number] { Grab(number); });
    wheel.On(Touch::Drop, [this] { Drop(); });
    wheels_.push_back(wheel);
    AddPicture(caps_, "clasp_button", home, {size.cap, size.cap});
  }

  void Grab(int wheel) {
    // May take another wheel than the one pressed, so Hold asks the train what is held. Draw then
    // shows the next wheel of the pile.
    train_.Take(wheel);
    Draw();
    Hold();
  }

  // The held wheel follows the pointer by its middle, until the next release.
  void Hold() {
    const int number = train_.Held();
    const Object wheel = Wheel(number);
    Pointer& pointer = story_.platform.pointer;
    story_.PlaySound("metal_small");
    wheel.SetDepth(held_depth);
    // Starts where the wheel is still lying, as Draw doesn't touch a held one, and turns it
    // upright on the way to the hand.
    Move(number, wheel.Position(), board_.FromField(pointer.OnField()), 0, grab_time);
    pointer.Carry(wheel);
  }

  void Drop() {
    const int wheel = train_.Held();
    // Read before Draw, which lays the wheel down at its goal at once. That goal is then read back
    // from the object, and Move starts again from here.
    const Vec from = Wheel(wheel).PositionIn(board_);
    const int place = PlaceAt(board_.FromField(story_.platform.pointer.OnField()));
    train_.Put(place);
    if (place != 0) story_.PlaySound("metal_small");
    Draw();
    const Vec to = Wheel(wheel).Position();
    Move(wheel, from, to, Wheel(wheel).Angle(), grab_time);
    // moved() waits until the hand is empty, as Save doesn't write a held wheel.
    if (train_.Held() != 0) return Hold();  // it was pushed out
    if (train_.IsSolved()) return Run();
    moved();
  }

  // The nearest one in reach, 0 when there is none.
  static int PlaceAt(Vec point) {
    int nearest = 0;
    for (int place = 1; place <= GearTrain::wheels; ++place) {
      const Vec at = places[place - 1].at, away = at - point;
      if (std::abs(away.x) >= reach || std::abs(away.y) >= reach) continue;
      // The reach of neighbours overlaps, so being in reach isn't enough. The point (450, 215) is
      // in reach of place 6, about 31 away, and of place 7, about 46 away; 6 wins. On a tie the
      // lower number stays.
      if (nearest == 0 || Distance(at, point) < Distance(places[nearest - 1].at, point)) nearest = place;
    }
    return nearest;
  }

  // Nothing stays in the hand.
  void LetGo() {
    // With nothing held this does nothing, so it can be called before any change of state.
    if (train_.Held() == 0) return;
    story_.platform.pointer.StopDrag();
    train_.Put(0);
  }

  void Move(int wheel, Vec from, Vec to, double angle, double seconds) const {
    Wheel(wheel).Animate(Property::Position, {{0, evenly, from.x, from.y}, {seconds, evenly, to.x, to.y}});
    Wheel(wheel).Animate(Property::Angle, {{seconds, evenly, angle}});
  }

  void Draw() override {
    const auto lay = [this](int wheel, Vec at, double angle, bool shown) {
      // A movement still running would otherwise go on and carry the wheel off again.
      Wheel(wheel).Stop(Property::Position).Stop(Property::Angle);
      Wheel(wheel).SetPosition(at).SetAngle(angle).SetDepth(0).Switch(shown);
    };
    for (int pile = 1; pile <= GearTrain::piles; ++pile) {
      // One sees through the holes, so only the top wheel is there.
      for (const int wheel : train_.Pile(pile)) {
        lay(wheel, piles[pile - 1].at, 0, wheel == train_.Pile(pile).front());
      }
    }
    for (int place = 1; place <= GearTrain::wheels; ++place) {
      const int wheel = train_.WheelOn(place);
      if (wheel != 0) lay(wheel, places[place - 1].at, places[place - 1].angle, true);
      // An empty place gives 0, which is no place's number, so its light goes out too.
      Light(place).SetAlpha(wheel == place ? 1 : 0);
    }
  }

  // Caps hold the wheels on their pins, and the train runs.
  void Run() {
    caps_.FadeTo(1, cap_time);
    HoldPlayer(story_, cap_time, [this] {
      story_.PlaySound("gears");
      for (int wheel = 1; wheel <= GearTrain::wheels; ++wheel) {
        // The train is solved here, so wheel n stands on place n and starts from the angle of that
        // pin.
        const auto& place = places[wheel - 1];
        const double rounds = run_time / piles[GearTrain::PileOf(wheel) - 1].round;
        // Wheel 1 takes 2 seconds a round, so it makes 1.5 rounds in 3 seconds and, with turn -1,
        // ends at -3 pi.
        const double end = place.angle + place.turn * rounds * 2 * std::numbers::pi;
        Wheel(wheel).Animate(Property::Angle, {{0, evenly, place.angle}, {run_time, evenly, end}});
      }
      // Called as the wheels start to turn; GiveWay then waits run_time, just as long as they do.
      solved();
    });
  }

  GearTrain& train_ = Board();
  Object board_;
  Object caps_;
  std::vector<Object> wheels_;
  std::vector<Object> lights_;
  std::optional<TouchDragOff> touch_drag_off_;
  Subscription leaving_;
};

}  // namespace

std::unique_ptr<Room> MakeRepairs(Story& story) {
  return MakeMiniGame(story,
                      {.name = "repairs",
                       .host = "rm_gloomyhall",
                       .way_back = {84, 504},
                       .backdrop = "pictures/places/level3/repairs.svg",
                       .ambience = {"hall"}},
                      std::make_unique<Repairs>(story));
}

}  // namespace wendlecott
