/*
 * Lets the player turn the rings of a dial by hand. One touch area takes all presses; Grasp picks
 * a ring by the pointer's distance from the middle and hands it to TurnByHand. LetGo then stores
 * the angle in BackpackRings, which may change it, and moves the picture to what was stored. Only
 * after that does it call solved or moved. Skip solves the rings first and lets the pictures
 * follow.
 */
#include "levels/level2/items/backpack_board.h"

#include <cmath>
#include <numbers>
#include <string>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/board_motions.h"
#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr double dial_size = 330;
constexpr double ring_sizes[] = {268, 212, 152, 92};
// Each is 3 less than half the ring's size, as in 212 / 2 - 3 = 103.
constexpr double reach[] = {0, 103, 73, 43};  // from the middle to the edge of each ring that turns

constexpr double fade_time = 0.3;
constexpr double settle_time = 0.7;
constexpr double snap_time = 0.1;
constexpr double skip_turn_time = 0.4;
constexpr double skip_time = 0.8;
constexpr double open_time = 0.3;

}  // namespace

void BackpackBoard::Build(Object parent) {
  board_ = parent;
  AddPicture(board_, "backpack_dial", {}, {dial_size, dial_size});
  rim_ = AddPicture(board_, "backpack_rim", {}, {dial_size, dial_size});
  for (int ring = 0; ring < BackpackRings::count; ++ring) {
    const std::string number = std::to_string(ring + 1);
    const double size = ring_sizes[ring];
    objects_[static_cast<std::size_t>(ring)] =
        board_.Add({.name = Join("spr_backpackplus_mmg_circle_", number),
                    .kind = Kind::Picture,
                    .size = {size, size},
                    .input = false,
                    .picture = Join("backpack_ring_", number)});
  }
  const Object hold = board_.Add({.name = "obj_backpackplus_mmg_drag",
                                  .area = Rect::Centred({2 * reach[1], 2 * reach[1]}),
                                  .on_press = [this] { Grasp(); }});
  story_.ShowCursorOver(hold, Cursor::Hand);
}

// The dial is known by now; only what was missing comes.
void BackpackBoard::Open() {
  if (!board_.IsAnimated(Property::Scale)) return;
  board_.Stop(Property::Scale).SetScale(1);
  rim_.Animate(Property::Alpha, {{0, evenly, 0}, {fade_time, evenly, 1}});
  rim_.Animate(Property::Scale, {{0, evenly, 1.1, 1.1}, {settle_time, evenly, 1, 1}});
  for (const Object ring : objects_)
    ring.Animate(Property::Alpha, {{0, evenly, 0}, {settle_time, evenly, 1}});
}

void BackpackBoard::Draw() {
  for (int ring = 0; ring < BackpackRings::count; ++ring) Ring(ring).SetAngle(rings_.AngleOf(ring));
}

void BackpackBoard::Grasp() {
  const double radius = Distance(board_.FromField(story_.platform.pointer.OnField()), {});
  // The search goes outwards from the innermost ring. At 50 from the middle, ring 3 ends at 43 and
  // ring 2 at 73, so ring 2 is held. The corners of the square touch area are more than 103 away
  // and give ring 0, which doesn't turn.
  int ring = BackpackRings::count - 1;
  while (ring > 0 && radius > reach[ring]) --ring;
  if (ring == 0) return;
  const auto click = [this] { story_.PlaySound("safe_dial"); };
  TurnByHand(story_, Ring(ring), click, [this, ring] { LetGo(ring); });
}

// When it is nearly right, the last bit of the way goes by itself.
void BackpackBoard::LetGo(int ring) {
  const Object object = Ring(ring);
  // Whole turns are dropped, or the ring would spin back through them: 6.4 becomes about 0.117,
  // which Turn then makes 0.
  const double angle = std::remainder(object.Angle(), 2 * std::numbers::pi);
  rings_.Turn(ring, angle);
  object.Animate(Property::Angle, {{0, evenly, angle}, {snap_time, evenly, rings_.AngleOf(ring)}});
  HoldPlayer(story_, snap_time, [this] { rings_.IsWhole() ? solved() : moved(); });
}

void BackpackBoard::Skip() {
  rings_.Solve();
  for (const Object ring : objects_) ring.Animate(Property::Angle, {{skip_turn_time, evenly, 0}});
  HoldPlayer(story_, skip_time, solved);
}

void BackpackBoard::GiveWay(Callback end) {
  OpenBoard(story_, board_, open_time, "bag", std::move(end));
}

}  // namespace wendlecott
