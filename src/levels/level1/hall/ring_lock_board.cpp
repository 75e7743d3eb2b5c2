/*
 * Shows the ring lock on its door and turns the pointer's drags into stops of the rings. A press
 * picks a ring by its distance from the middle, the drag turns only its picture, and the drop
 * writes the nearest stop into the lock. Open, Reset, Skip and the drop all end in Turn, which
 * pulls the pins out, brings the rings to their stops and then has the pins pushed in as far as
 * the lock lets them. Once the lock is open, the shine comes up and solved is called; GiveWay then
 * clears the board away and opens the door.
 */
#include "levels/level1/hall/ring_lock_board.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/names.h"
#include "interface/kit.h"

namespace wendlecott {

namespace {

constexpr double outer_radius = 188;
constexpr double band = 32;  // how broad a ring is
constexpr double core_radius = outer_radius - RingLock::rings * band;
constexpr Vec gap_size = {band + 2, 21};
constexpr Vec pin_size = {44, 17};
constexpr Vec door_size = {464, 500};  // it fills its frame in the close-up

constexpr double shuffle_time = 0.6;
constexpr double snap_time = 0.3;
constexpr double pull_time = 0.2;
constexpr double push_time = 0.1;  // for each ring on the way in
constexpr double light_time = 0.3;
constexpr double waits_time = 0.6;  // from the last pin to the shine in the middle
constexpr double door_waits = 1;    // for the lock to be gone
constexpr double door_time = 1;
constexpr int clicks_per_radian = 7;

// The y is negated because angles go counter-clockwise while y grows downwards: stop 4, at 1.57,
// lies at the top.
Vec Polar(double angle, double radius) {
  return {radius * std::cos(angle), -radius * std::sin(angle)};
}

// A pin rests in the gap of the last ring that it got through, or in the middle.
double PinRadius(int place) {
  if (place == RingLock::in) return core_radius - pin_size.x / 2;
  // Place 0 gives 188 + 16 + 4 = 208, outside the disc. Place 1 gives 176, within the outermost
  // band from 156 to 188.
  return outer_radius + (0.5 - place) * band + 4;
}

}  // namespace

// The stage

void RingLockBoard::Build(Object parent) {
  AddDoor(parent);
  board_ = parent.Add({.name = "obj_secretdoor_mmg_rounds",
                       .size = {2 * outer_radius, 2 * outer_radius},
                       .depth = 10,
                       .on_press = [this] { Grab(); }});
  chapter_.ShowCursorOver(board_, Cursor::Hand);
  board_.SetArea(Rect::Centred(board_.Size()));
  for (int ring = 0; ring < RingLock::rings; ++ring) rings_[static_cast<std::size_t>(ring)] = AddRing(ring);
  const double core = 2 * core_radius;
  AddPicture(board_, "lock_core", {}, {core, core}).SetDepth(10);
  shine_ = board_.Add({.kind = Kind::Picture,
                       .size = {4 * core_radius, 4 * core_radius},
                       .depth = 11,
                       .alpha = 0,
                       .input = false,
                       .picture = "frame:glow"});
  for (int pin = 0; pin < RingLock::pins; ++pin) pins_[static_cast<std::size_t>(pin)] = AddPin(pin);
  handle_ = parent.Add({.name = "obj_secretdoor_drag_object", .input = false});
  handle_.On(Touch::Drag, [this] { Follow(); }).On(Touch::Drop, [this] { LetGo(); });
}

// The disc keeps its shine where the light is; only the gaps turn.
Object RingLockBoard::AddRing(int ring) const {
  const double radius = outer_radius - ring * band;
  const Vec size = {2 * radius, 2 * radius};
  // Smaller discs have to lie over the larger ones, and gaps over their own disc: ring 0 takes
  // depths 0 and 1, ring 3 takes 6 and 7, still under the core at 10.
  const double depth = 2 * ring;
  AddPicture(board_, "lock_ring", {}, size).SetDepth(depth);
  const Object turning = board_.Add(
      {.name = Join("spr_secretdoor_round_", std::to_string(ring + 1)), .depth = depth + 1, .input = false});
  for (int place = 0; place < RingLock::stops; ++place) {
    if (!RingLock::HasGap(ring, place)) continue;
    const double angle = RingLock::AngleOf(place);
    AddPicture(turning, "lock_gap", Polar(angle, radius - band / 2), gap_size).SetAngle(angle);
  }
  return turning;
}

// The pin's angle is also the line it slides along: Load, PullPinsOut and PushPinsIn read it back
// to place the pin. The glow is looked up by name later, so its ending must stay the same there.
Object RingLockBoard::AddPin(int pin) const {
  const Object object = board_.Add({.name = Join("spr_secretdoor_pin_", std::to_string(pin + 1)),
                                    .kind = Kind::Picture,
                                    .size = pin_size,
                                    .depth = 20,
                                    .angle = RingLock::AngleOf(RingLock::StopOfPin(pin)),
                                    .input = false,
                                    .picture = "lock_pin"});
  object.Add({.name = Join(object.Name(), "_add"),
              .kind = Kind::Picture,
              .size = {80, 80},
              .alpha = 0,
              .input = false,
              .picture = "frame:glow"});
  return object;
}

void RingLockBoard::AddDoor(Object parent) {
  passage_ = AddPicture(parent, "secretdoor_passage", {}, door_size, 0).SetDepth(5);
  door_ = AddPicture(passage_, "secretdoor_leaf", {}, door_size).SetDepth(1);
}

void RingLockBoard::Play(std::string_view sound) const {
  chapter_.audio.Play(AudioChannel::Effects, sound);
}

// The game

void RingLockBoard::Load(const Value& saved) {
  // A fresh lock has all its rings at stop 0, which is the solved state. If Read refuses the saved
  // value, that state stays and is_shuffled_ is false, so that Open shuffles the lock in front of
  // the player.
  lock_ = {};
  is_shuffled_ = lock_.Read(saved);
  for (int ring = 0; ring < RingLock::rings; ++ring) {
    rings_[static_cast<std::size_t>(ring)].SetAngle(RingLock::AngleOf(lock_.StopOf(ring)));
  }
  for (int pin = 0; pin < RingLock::pins; ++pin) {
    const Object object = pins_[static_cast<std::size_t>(pin)];
    object.SetPosition(Polar(object.Angle(), PinRadius(0)));
  }
}

void RingLockBoard::Open() {
  // A lock that was loaded already stands at its stops; this only sends the pins in, without a
  // sound.
  if (is_shuffled_) return Turn(0, true);
  is_shuffled_ = true;
  lock_.Shuffle();
  Play("gears");
  Turn(shuffle_time);
}

void RingLockBoard::Reset() {
  lock_.Shuffle();
  Turn(snap_time);
}

void RingLockBoard::Skip() {
  // The solved lock goes through Turn like a player's last move, so the pins, the shine and the
  // call of solved follow in the same way.
  lock_.Solve();
  Play("metal_small");
  Turn(shuffle_time);
}

double RingLockBoard::PointerAngle() const {
  // The angle jumps by a full turn when the pointer crosses the left side. The ring looks the same
  // after it, and NearestStop folds it away.
  const Vec arm = chapter_.platform.pointer.OnField() - board_.OnField();
  return std::atan2(-arm.y, arm.x);
}

void RingLockBoard::Grab() {
  const double radius = Distance(board_.FromField(chapter_.platform.pointer.OnField()), {});
  // The board takes presses in a square, so the corners outside the disc have to be ruled out
  // here, and so does the core, which doesn't turn.
  if (radius >= outer_radius || radius < core_radius) return;
  held_ = static_cast<int>((outer_radius - radius) / band);
  // Keeps the ring from jumping to the pointer. With the ring at 1.0 and the pointer at 0.4 this
  // is 0.6; when the pointer gets to 0.9, Follow sets the ring to 1.5.
  held_from_ = rings_[static_cast<std::size_t>(held_)].Angle() - PointerAngle();
  PullPinsOut();
  Play("metal_small");
  chapter_.platform.pointer.StartDrag(handle_);
}

void RingLockBoard::Follow() {
  const double angle = held_from_ + PointerAngle();
  rings_[static_cast<std::size_t>(held_)].SetAngle(angle);
  // Numbers the clicks, seven to a radian, so that a sound comes only when the number changes: 1.0
  // gives 7 and 1.1 gives 8. They are closer together than the stops.
  const int click = static_cast<int>(std::ceil(clicks_per_radian * angle));
  if (click == last_click_) return;
  last_click_ = click;
  Play("safe_dial");
}

void RingLockBoard::LetGo() {
  // Until here the lock still has the ring's old stop, and so has what Save returns.
  lock_.Turn(held_, RingLock::NearestStop(rings_[static_cast<std::size_t>(held_)].Angle()));
  Turn(snap_time);
}

void RingLockBoard::Turn(double seconds, bool quiet) {
  // The callers change the lock before they call Turn, so Save already gives the new stops at this
  // point.
  moved();
  PullPinsOut();
  for (int ring = 0; ring < RingLock::rings; ++ring) {
    const Object object = rings_[static_cast<std::size_t>(ring)];
    // Takes the shorter way round. From 6.2 to stop 0 the difference is -6.2, but the remainder is
    // about 0.08, so the ring goes on a little instead of turning all the way back.
    const double way =
        std::remainder(RingLock::AngleOf(lock_.StopOf(ring)) - object.Angle(), 2 * std::numbers::pi);
    // At least as long as the pins need to get out, even for Turn(0, true). The countdown below
    // uses the same time, so the pins go in when the rings stand still.
    object.Animate(Property::Angle, {{std::max(seconds, pull_time), softly, object.Angle() + way}});
  }
  // Taken while the rings still move, so that the player can't turn the solved lock out of place
  // before the pins are in.
  if (lock_.IsOpen()) opening_ = chapter_.locks.Lock();
  board_.Countdown(std::max(seconds, pull_time), chapter_.locks.Until([this, quiet] { PushPinsIn(quiet); }));
}

void RingLockBoard::PullPinsOut() const {
  for (const Object pin : pins_) {
    const Vec out = Polar(pin.Angle(), PinRadius(0));
    pin.Animate(Property::Position, {{pull_time, slowing_down, out.x, out.y}});
    chapter_.scene[Join(pin.Name(), "_add")].FadeTo(0, pull_time);
  }
}

void RingLockBoard::PushPinsIn(bool quiet) {
  for (int pin = 0; pin < RingLock::pins; ++pin) {
    const int place = lock_.PinAt(pin);
    // The outermost ring stops this pin, so it stays where PullPinsOut has put it.
    if (place == 0) continue;
    const Object object = pins_[static_cast<std::size_t>(pin)];
    const Vec to = Polar(object.Angle(), PinRadius(place));
    if (!quiet) Play("metal_small");
    object.Animate(Property::Position, {{push_time * (place + 1), evenly, to.x, to.y}},
                   [this, object, place, quiet] {
                     if (place < RingLock::in) return;
                     chapter_.scene[Join(object.Name(), "_add")].FadeTo(1, light_time);
                     if (!quiet) Play("lamp");
                   });
  }
  if (!lock_.IsOpen()) return;
  // A pin needs 0.1 * 5 = 0.5 seconds to the middle, and 0.6 more pass before the shine: 1.1 in
  // all.
  board_.After(push_time * (RingLock::in + 1) + waits_time, [this] {
    shine_.Animate(Property::Alpha, {{0, evenly, 0}, {light_time, evenly, 1}}, [this] {
      // Input is given back before solved is called, so this lock doesn't reach into what follows
      // the win.
      opening_.reset();
      solved();
    });
  });
}

void RingLockBoard::GiveWay(Callback end) {
  Play("stone_slide");
  board_.Animate(Property::Scale, {{light_time, speeding_up, 0, 0}});
  // The board goes with the win, but the door stays open.
  passage_.AttachTo(board_.Parent().Parent(), true).FadeTo(1, light_time);
  // The door turns on its left side.
  const double open = door_waits + door_time;
  // Both tracks need the same times and easing to keep the left edge still. Halfway the door is
  // 232 wide with its middle at -116, so the edge is at -232, as it was at the start.
  door_.Animate(Property::X, {{0, evenly, 0}, {door_waits, evenly, 0}, {open, softly, -door_size.x / 2}});
  door_.Animate(Property::ScaleX, {{0, evenly, 1}, {door_waits, evenly, 1}, {open, softly, 0}});
  // Timed on the passage, which stays when the board goes.
  passage_.After(open, chapter_.locks.Until(std::move(end)));
}

}  // namespace wendlecott
