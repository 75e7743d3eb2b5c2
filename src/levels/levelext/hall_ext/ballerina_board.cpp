/*
 * Shows a two-limb turn puzzle as pictures on a close-up: the puzzle counts limbs and positions
 * from 1, and a table here gives each position its joint and angle. Build adds the pictures and
 * press areas, Draw sets the whole board from the story and the puzzle without motion, and
 * ShowTurn moves one limb to the pose of its current position. GiveWay plays the opening of the
 * drawer once the puzzle is won.
 */
#include "levels/levelext/hall_ext/ballerina_board.h"

#include <string>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr Vec middle = {-40, 130};  // of the board, from the middle of the close-up
constexpr double turn_time = 0.6;

struct Pose {
  Vec joint;
  double angle;
};
// Places are those of the joint, or seen from there.
struct LimbLooks {
  const char* name;
  const char* brought;  // by this event
  const char* picture;
  Vec picture_at;
  double size;
  Vec touch_at;
  Vec touch_size;
  Pose poses[2];
};
// Looked up with limb - 1, so the order is the puzzle's own numbering: limb 1 is the arm, limb 2
// the leg. Each needs a row here and a slot in limbs_.
constexpr LimbLooks limbs[] = {{"arm",
                                "use_arm",
                                "doll_arm",
                                {-73, -21},
                                171,
                                {-68, -44},
                                {140, 100},
                                {{{21, -240}, 0}, {{24, -242}, -0.29}}},
                               {"leg",
                                "use_leg",
                                "doll_leg",
                                {87, -15},
                                213,
                                {88, -56},
                                {206, 150},
                                {{{46, -125}, 0}, {{45, -131}, 0.54}}}};

}  // namespace

TurnBoard DancersLimbs() {
  return TurnBoard({1, 2}, {1, 1}, {2, 2});
}

void BallerinaBoard::Build(Object parent) {
  board_ = parent.Add({.name = "obj_ballerina_mmg", .at = middle, .depth = 1});
  for (int limb = 1; limb <= Board().Count(); ++limb) {
    const LimbLooks& looks = limbs[limb - 1];
    const Object object = board_.Add({.name = Join("spr_ballerina_mmg_", looks.name), .input = false});
    AddPicture(object, looks.picture, looks.picture_at, {looks.size, looks.size});
    limbs_[static_cast<std::size_t>(limb - 1)] = object;
    // The press area hangs on the board, not on the limb, so it stays put when the limb turns. It
    // is placed from the first pose: for the arm {21, -240} + {-68, -44} = {-47, -284}.
    const Object touch = board_.Add({.name = Join("obj_ballerina_clk_", std::to_string(limb)),
                                     .at = looks.poses[0].joint + looks.touch_at,
                                     .area = Rect::Centred(looks.touch_size)});
    MakePressable(limb, touch);
  }
  // Draws again whenever the story moves on, so a limb appears once the event that brings it is
  // done.
  mended_ = story_.moved_on.Subscribe([this] { Draw(); });
}

void BallerinaBoard::Draw() {
  // Presses count only from when the win is due until it is done.
  board_.SetInput(story_.IsDue("win_ballerina") && !story_.Done("win_ballerina"));
  for (int limb = 1; limb <= Board().Count(); ++limb) {
    const LimbLooks& looks = limbs[limb - 1];
    const auto& [joint, angle] = looks.poses[Board().PositionOf(limb) - 1];
    Limb(limb).SetPosition(joint).SetAngle(angle).SetVisible(story_.Done(looks.brought));
  }
}

double BallerinaBoard::ShowTurn(int limb) {
  const auto& [joint, angle] = limbs[limb - 1].poses[Board().PositionOf(limb) - 1];
  story_.PlaySound("bell");
  Limb(limb).Animate(Property::Position, {{turn_time, softly, joint.x, joint.y}});
  Limb(limb).Animate(Property::Angle, {{turn_time, softly, angle}});
  return turn_time;
}

// The seed is seen as soon as the drawer before it moves.
void BallerinaBoard::GiveWay(Callback end) {
  story_.PlaySound("wood_box");
  story_.scene["spr_ballerina_feed"].SetVisible(true);
  LiftAway(story_, story_.scene["obj_ballerina_xx_box"], std::move(end));
}

}  // namespace wendlecott
