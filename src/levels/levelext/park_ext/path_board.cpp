/*
 * Runs a drag puzzle in which an unseen hand object, not the key, follows the pointer. Each drag
 * event turns the hand's way into holes for path_, and the key slides after it hole by hole,
 * leaving traces, while run_ counts how far it has come. Run and StepOn take turns through the end
 * of each slide until the key has caught up, and Win follows if the path is solved by then. Input
 * is locked from the last hole until Win. Reset clears path, count, traces and key together,
 * because they must agree.
 */
#include "levels/levelext/park_ext/path_board.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string>
#include <utility>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr Vec board_size = {420, 420};
constexpr double cell = 66;
constexpr double first_cell = -2.5 * cell;  // the same to the left and above the middle
constexpr double reach = 30;                // of a hole: so near the hand must come to it
constexpr Vec stud_size = {52, 52};
constexpr Vec slot_size = {62, 62};
constexpr Vec key_size = {60, 60};
constexpr Vec trace_size = {66, 16};

constexpr Vec chest_lock = {-60, -120};  // from the middle of the close-up
constexpr double lid_height = 0.48;      // of the chest's
constexpr double lid_depth = 2;          // over what lies in it

constexpr double step_time = 0.3;
constexpr double hurry_time = 0.1;  // while the hand is far ahead

Vec MiddleOf(KeyPath::Cell at) {
  return Vec{first_cell, first_cell} + Vec{(at.column - 1) * cell, (at.row - 1) * cell};
}

// Rounds to the closest hole: along = -99 gives 1 + 66 / 66 = 2. Nothing is clamped, so a point
// far off the board gives a row or column below 1 or above size.
KeyPath::Cell HoleNear(Vec at) {
  const auto count = [](double along) {
    return 1 + static_cast<int>(std::lround((along - first_cell) / cell));
  };
  return {count(at.y), count(at.x)};
}

std::string NameOf(KeyPath::Cell hole) {
  return Join("obj_wheelbarrow_slot_", std::to_string(hole.row), "_", std::to_string(hole.column));
}

}  // namespace

void PathBoard::Build(Object parent) {
  board_ = parent;
  AddPicture(board_, "path_board", {}, board_size).SetInput(true);  // the wheelbarrow lies behind it
  // The traces have a parent of their own, so that Reset can delete them all without touching the
  // holes or the key.
  traces_ = board_.Add({.depth = 1, .input = false});
  for (int row = 1; row <= KeyPath::size; ++row) {
    for (int column = 1; column <= KeyPath::size; ++column) {
      const KeyPath::Cell at = {row, column};
      const Object hole = board_.Add({.name = NameOf(at), .at = MiddleOf(at), .depth = 2, .input = false});
      if (KeyPath::IsStud(at)) AddPicture(hole, "path_stud", {}, stud_size);
      if (at == KeyPath::slot) AddPicture(hole, "path_slot", {}, slot_size);
    }
  }
  key_ = board_.Add({.name = "spr_wheelbarrow_slot_key",
                     .kind = Kind::Picture,
                     .size = key_size,
                     .depth = 3,
                     .picture = "path_key",
                     .on_press = [this] { Take(); }});
  story_.ShowCursorOver(key_, Cursor::Hand);
  closing_ = story_.closeups.closing.Subscribe([this](const std::string&) { touch_drag_off_.reset(); });
}

void PathBoard::Load(const Value&) {
  Reset();
}

void PathBoard::Reset() {
  path_.Reset();
  run_ = 0;
  is_running_ = false;
  traces_.DeleteChildren();
  key_.Stop(Property::Position).SetPosition(MiddleOf(KeyPath::slot));
}

void PathBoard::Take() {
  is_skipped_ = false;
  story_.PlaySound("chip");
  pace_ = hurry_time;
  Pointer& pointer = story_.platform.pointer;
  hand_at_ = board_.FromField(pointer.OnField());
  hand_ = board_.Add({.name = "obj_wheelbarrow_drag", .at = hand_at_, .input = false});
  hand_.On(Touch::Drag, [this] { Follow(); });
  hand_.On(Touch::Drop, [this] { LetGo(); });
  pointer.Carry(hand_);
}

// A quick hand leaves no hole out, and the key runs after it.
void PathBoard::Follow() {
  const Vec from = std::exchange(hand_at_, board_.FromField(story_.platform.pointer.OnField()));
  const Vec way = hand_at_ - from;
  // Divides the move so that two looks lie less than 30 apart: a move of 100 gives 1 + 3 = 4
  // looks, 25 apart. The 1 also keeps a move of no length from dividing by zero below.
  const int looks = 1 + static_cast<int>(std::hypot(way.x, way.y) / reach);
  for (int look = 1; look <= looks && !path_.IsSolved(); ++look) {
    const Vec at = from + way * (1.0 * look / looks);
    const KeyPath::Cell hole = HoleNear(at);
    const Vec off = at - MiddleOf(hole);
    // Holes are 66 apart and count within 30 each way, so a band of 6 between neighbours belongs
    // to neither.
    if (std::max(std::abs(off.x), std::abs(off.y)) < reach) path_.Step(hole);
  }
  if (path_.IsSolved()) {
    story_.platform.pointer.StopDrag();
    hand_.Delete();
    story_.SetCursor(Cursor::Default);
    lock_ = story_.locks.Lock();
  }
  // A slide under way calls Run at its end and finds the new holes then. A second Run here would
  // start two chains on the same run_.
  if (!is_running_) Run();
}

void PathBoard::LetGo() {
  hand_.Delete();
  story_.SetCursor(Cursor::Default);
  Reset();
}

// To the next hole on the way, until there is none.
void PathBoard::Run() {
  // The subtraction is unsigned, so run_ must not pass the length of the way. With two holes left
  // the next slide takes pace_, and the last one takes step_time.
  const std::size_t left = path_.Way().size() - run_;
  is_running_ = left > 0;
  if (is_running_) return StepOn(left > 1 ? pace_ : step_time);
  if (path_.IsSolved()) Win();
}

void PathBoard::StepOn(double seconds) {
  const std::vector<KeyPath::Cell>& way = path_.Way();
  // from is read before run_ goes up: with run_ at 0 the slide goes from the slot to way[0], and
  // run_ is 1 before it begins.
  const KeyPath::Cell from = run_ == 0 ? KeyPath::slot : way[run_ - 1], to = way[run_++];
  const Vec begin = MiddleOf(from), end = MiddleOf(to);
  AddPicture(traces_, "path_trace", (begin + end) * 0.5, trace_size, 0)
      .SetAngle(from.column == to.column ? std::numbers::pi / 2 : 0)
      .FadeTo(1, seconds);
  story_.PlaySound("chip_slide");
  key_.Animate(Property::Position, {{0, evenly, begin.x, begin.y}, {seconds, evenly, end.x, end.y}},
               [this] { Run(); });
}

void PathBoard::Skip() {
  Reset();
  pace_ = step_time;
  is_skipped_ = true;
  lock_ = story_.locks.Lock();
  for (const KeyPath::Cell hole : KeyPath::Solution()) path_.Step(hole);
  Run();
}

void PathBoard::Win() {
  lock_.reset();
  touch_drag_off_.reset();
  solved();
}

// It goes into the lock of the chest, which stays shut until its lid swings up.
void PathBoard::GiveWay(Callback end) {
  // After a played win the board stays for 1 s, then shrinks into the lock in 0.3 s, and the chest
  // opens 1 s after that motion began. A skip leaves out the first wait. end is moved from closure
  // to closure and is due when the lid is up.
  constexpr double is_seen = 1, fold_time = 0.3, opens_at = 1, lock_time = 0.2;
  const double waits = is_skipped_ ? 0 : is_seen;
  ShowOpenChest(false);
  HoldPlayer(story_, waits, [this, end = std::move(end)]() mutable {
    story_.PlaySound("wood_creak");
    const Vec at = board_.Position();
    board_.Animate(Property::Position,
                   {{0, evenly, at.x, at.y}, {fold_time, evenly, chest_lock.x, chest_lock.y}});
    board_.Animate(Property::Scale, {{0, evenly, 1, 1}, {fold_time, evenly, 0, 0}});
    HoldPlayer(story_, opens_at, [this, end = std::move(end)]() mutable {
      ShowOpenChest(true);
      for (const char* part : {"plate", "chestpiece"}) {
        story_.scene[Join("spr_wheelbarrow_", part)].FadeTo(0, lock_time);
      }
      const Object chest = story_.scene["spr_wheelbarrow_chest"];
      const Vec size = chest.Size();
      const Object lid = chest.Parent().AddLikeness(chest).SetDepth(lid_depth);
      // Keeps the upper 48 percent of the copied chest as the lid: of a chest 100 high, the part
      // from -50 to -2.
      lid.SetCrop(Rect{-size.x / 2, -size.y / 2, size.x, lid_height * size.y});
      const Movement up = SwingsOpen(upper_edge, "wood_box");
      ComeOrGo(story_, lid, up, false, [lid] { lid.Delete(); });
      HoldPlayer(story_, up.seconds, std::move(end));
    });
  });
}

void PathBoard::ShowOpenChest(bool is_open) {
  for (const char* part : {"chest_open", "crab", "watersign1"}) {
    story_.scene[Join("spr_wheelbarrow_", part)].SetVisible(is_open);
  }
}

}  // namespace wendlecott
