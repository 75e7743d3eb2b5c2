/*
 * Draws the safe's door with its three arms and makes turns of the presses on their dials.
 * SafeLock holds the true positions; the hands only picture them, and ShowArms brings them back in
 * line. Build makes the objects that the other methods use, so it has to run first. A turn ends in
 * moved while the lock is shut and in solved once it opens; GiveWay is what swings the door aside.
 */
#include "levels/level1/preparationroom/safe_board.h"

#include <numbers>

#include "core/names.h"
#include "interface/kit.h"
#include "interface/theme.h"
#include "levels/common/motions.h"

namespace wendlecott {

namespace {

// An eighth of a turn. Position 1 is angle 0, so the start at 5, 6, 2 shows as 180, 225 and 45
// degrees.
constexpr double step = std::numbers::pi / 4;
constexpr double turn_time = 0.3;
constexpr double skip_time = 0.4;
constexpr double door_time = 0.8;
// A share of the door's width: 500 shrinks to 30 before the open door takes its place.
constexpr double open_width = 0.06;

constexpr Vec hinge = {-424, 0};  // the door's left edge, from the middle of the close-up
constexpr Vec door_size = {500, 400};
constexpr double arm_step = 156;
constexpr double arm_size = 140;
constexpr double hand_size = 160;

}  // namespace

void SafeBoard::Build(Object parent) {
  const Vec middle = {door_size.x / 2, 0};
  // The door's origin is its hinge and its picture sits half a width to the right, so that scaling
  // X in GiveWay narrows it towards the hinge.
  door_ = parent.Add({.name = "spr_safe_door", .at = hinge, .depth = 3});
  AddPicture(door_, "safe_door", middle, door_size);
  story_.PointOut(door_, Cursor::Use,
                  [this] { return story_.platform.strings.Get("thing_preparationroom_safe"); });
  door_.On(Touch::Press, [this] {
    const Object place =
        story_.scene[story_.Done("use_safeknob") ? "obj_safe_use_hint" : "obj_safe_use_safeknob"];
    place.Get(Touch::Press)(place);
  });
  open_door_ = AddPicture(parent, "safe_door_open", hinge, {52, 470});
  arms_ = door_.Add({.name = "obj_safe_arms", .at = middle, .depth = 1, .input = false});
  for (int arm = 0; arm < SafeLock::arms; ++arm) BuildArm(arm);
  // The first arm is the knob that the player brings.
  const Object gap = story_.scene["obj_safe_use_safeknob"];
  gap.DeleteChildren();
  gap.SetPicture("safe_spindle").SetSize({70, 70}).SetDepth(2);
  // At x 250 - 156 = 94 from the hinge, right on the first dial. As a child of the door it narrows
  // along with it.
  gap.SetPosition(middle + Vec{-arm_step, 0}).AttachTo(door_);
  knob_put_on_ = story_.moved_on.Subscribe([this] { ShowArms(); });
}

void SafeBoard::BuildArm(int arm) {
  const std::string number = std::to_string(arm + 1);
  const Vec at = {(arm - 1) * arm_step, 0};
  const Object dial = arms_.Add({.name = Join("obj_safe_arm", number),
                                 .kind = Kind::Picture,
                                 .at = at,
                                 .size = {arm_size, arm_size},
                                 .picture = "safe_dial"});
  // Pointer and number belong to the dial, not to the hand, so they stay put while the hand turns.
  dial.Add({.kind = Kind::Picture,
            .at = {0, -arm_size / 2 - 16},
            .size = {26, 26},
            .input = false,
            .picture = "pointer"});
  dial.Add({.kind = Kind::Text, .at = {0, arm_size / 2 + 22}, .plain_text = number, .style = theme::button});
  hands_[static_cast<std::size_t>(arm)] = dial.Add({.name = Join("spr_safe_arm", number),
                                                    .kind = Kind::Picture,
                                                    .size = {hand_size, hand_size},
                                                    .depth = 1,
                                                    .input = false,
                                                    .picture = "safe_arm"});
  story_.ShowCursorOver(dial, Cursor::Hand);
  dial.On(Touch::Press, [this, arm] { Turn(arm); });
}

void SafeBoard::Load(const Value& saved) {
  // Reset comes first, so that a saved value the lock turns down leaves the start position.
  lock_.Reset();
  lock_.Load(saved);
  ShowArms();
  const bool is_open = story_.Done("win_safe");
  arms_.SetInput(!is_open && story_.IsDue("win_safe"));
  ShowDoor(is_open);
}

void SafeBoard::ShowDoor(bool is_open) const {
  door_.SetVisible(!is_open);
  open_door_.SetVisible(is_open);
}

void SafeBoard::ShowArms() const {
  // As long as the arms can't be turned the whole door asks for what it lacks.
  const bool lacks_something = !story_.IsDue("win_safe");
  door_.SetArea(lacks_something ? Rect{0, -door_size.y / 2, door_size.x, door_size.y} : Rect());
  Hand(0).SetVisible(story_.Done("use_safeknob"));
  for (int arm = 0; arm < SafeLock::arms; ++arm) Hand(arm).SetAngle((lock_.PositionOf(arm) - 1) * step);
}

void SafeBoard::Turn(int arm) {
  const SafeLock::Drag drag = SafeLock::DraggedBy(arm);
  // The hands turn on from the angle they show, not from the lock's position: from 8 to 1 a hand
  // goes from 315 to 360 degrees instead of all the way back. ShowArms then sets it to 0, which
  // looks the same. From the start, arm 0 goes from 5 to 6 and drags arm 1 from 6 to 5.
  const double angle = Hand(arm).Angle(), dragged = Hand(drag.arm).Angle();
  story_.PlaySound("metal");
  lock_.Turn(arm);
  Hand(arm).Animate(Property::Angle, {{turn_time, softly, angle + step}});
  Hand(drag.arm).Animate(Property::Angle, {{turn_time, softly, dragged + drag.step * step}});
  // The last turn isn't saved: a game that is left now starts before it.
  if (lock_.IsOpen()) return HoldPlayer(story_, turn_time, solved);
  moved();
  WaitForPieces(story_, turn_time, [this] { ShowArms(); });
}

void SafeBoard::Reset() {
  lock_.Reset();
  moved();
  ShowArms();
}

void SafeBoard::Skip() {
  story_.PlaySound("metal");
  // Angle 0 is position 1 for each arm; lock_ itself keeps its old positions.
  for (int arm = 0; arm < SafeLock::arms; ++arm) Hand(arm).Animate(Property::Angle, {{skip_time, softly, 0}});
  HoldPlayer(story_, skip_time, solved);
}

void SafeBoard::GiveWay(Callback end) {
  arms_.SetInput(false);
  story_.PlaySound("metal_door");
  // Shown before the door moves, since it comes into view as the door narrows.
  story_.scene.Find("spr_safe_spider").SetVisible(true);
  door_.Animate(Property::ScaleX, {{door_time, softly, open_width}});
  HoldPlayer(story_, door_time, [this, end = std::move(end)] {
    ShowDoor(true);
    end();
  });
}

}  // namespace wendlecott
