#include "levels/levelext/park_ext/path_board.h"

#include <numbers>
#include <string>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/board_motions.h"
#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr Vec board_size = {420, 420};
constexpr double cell = 66;
constexpr double first_cell = -2.5 * cell;  // the same to the left and above the middle
constexpr Vec hole_area = {30, 30};         // where the hand must come for the key to follow
constexpr Vec stud_size = {52, 52};
constexpr Vec slot_size = {62, 62};
constexpr Vec key_size = {60, 60};
constexpr Vec trace_size = {66, 16};

constexpr double step_time = 0.3;
constexpr double look_time = 1;  // at the whole way
constexpr double shrink_time = 0.3;

Vec MiddleOf(KeyPath::Cell at) {
  return Vec{first_cell, first_cell} + Vec{(at.column - 1) * cell, (at.row - 1) * cell};
}

std::string NameOf(KeyPath::Cell hole) {
  return Join("obj_wheelbarrow_slot_", std::to_string(hole.row), "_", std::to_string(hole.column));
}

void Play(Story& story, std::string_view sound) {
  story.PlaySfx(Join("levelext/aud_", sound));
}

}  // namespace

void PathBoard::Build(Object parent) {
  board_ = parent;
  AddPicture(board_, "pictures/things/path_board.svg", {}, board_size);
  traces_ = board_.Add({.depth = 1, .input = false});
  for (int row = 1; row <= KeyPath::size; ++row) {
    for (int column = 1; column <= KeyPath::size; ++column) {
      const KeyPath::Cell at = {row, column};
      const Object hole = board_.Add({.name = NameOf(at),
                                      .at = MiddleOf(at),
                                      .depth = 2,
                                      .input = false,
                                      .area = Rect::Centred(hole_area)});
      if (KeyPath::IsStud(at)) AddPicture(hole, "pictures/things/path_stud.svg", {}, stud_size);
      if (at == KeyPath::slot) AddPicture(hole, "pictures/things/path_slot.svg", {}, slot_size);
    }
  }
  key_ = board_.Add({.name = "spr_wheelbarrow_slot_key",
                     .kind = Kind::Picture,
                     .size = key_size,
                     .depth = 3,
                     .picture = "pictures/things/path_key.svg",
                     .on_press = [this] { Take(); }});
  story_.ShowCursorOver(key_, Cursor::Hand);
  closing_ = story_.closeups.closing.Subscribe([this](const std::string&) { touch_drag_off_.reset(); });
}

Object PathBoard::HoleAt(KeyPath::Cell at) const {
  return story_.scene[NameOf(at)];
}

void PathBoard::Load(const Value&) {
  Reset();
}

void PathBoard::Reset() {
  path_.Reset();
  traces_.DeleteChildren();
  key_.Stop(Property::Position).SetPosition(MiddleOf(KeyPath::slot));
}

void PathBoard::Take() {
  Play(story_, "clk_chip");
  Pointer& pointer = story_.platform.pointer;
  hand_ = board_.Add({.name = "obj_wheelbarrow_drag",
                      .at = board_.FromField(pointer.Place()),
                      .input = false,
                      .area = Rect::Centred(hole_area)});
  hand_.On(Touch::Drag, [this] { Follow(); });
  hand_.On(Touch::Drop, [this] { LetGo(); });
  pointer.StartDrag(hand_);
}

// Into the hole beside the key where the hand is by now, if it is free.
void PathBoard::Follow() {
  if (is_stepping_) return;
  const auto [row, column] = path_.Key();
  for (const KeyPath::Cell to : {KeyPath::Cell{row - 1, column}, KeyPath::Cell{row, column - 1},
                                 KeyPath::Cell{row, column + 1}, KeyPath::Cell{row + 1, column}}) {
    if (!path_.CanStep(to) || !hand_.Hits(HoleAt(to))) continue;
    is_stepping_ = true;
    ShowStep(to);
    return HoldPlayer(story_, step_time, [this, to] {
      is_stepping_ = false;
      if (!hand_) return;  // let go on the way
      path_.Step(to);
      if (!path_.IsSolved()) return Follow();
      story_.platform.pointer.StopDrag();
      hand_.Delete();
      HoldPlayer(story_, look_time, [this] { Win(); });
    });
  }
}

void PathBoard::LetGo() {
  hand_.Delete();
  story_.SetCursor(Cursor::Default);
  Reset();
}

void PathBoard::ShowStep(KeyPath::Cell to) {
  const Vec from = MiddleOf(path_.Key()), end = MiddleOf(to);
  Play(story_, "chip_replace");
  const double angle = from.x == end.x ? std::numbers::pi / 2 : 0;
  AddPicture(traces_, "pictures/things/path_trace.svg", (from + end) * 0.5, trace_size, 0)
      .SetAngle(angle)
      .FadeTo(1, step_time);
  key_.Animate(Property::Position, {{step_time, 0, end.x, end.y}});
}

void PathBoard::Skip() {
  Reset();
  ShowWay(0);
}

void PathBoard::ShowWay(std::size_t step) {
  if (path_.IsSolved()) return Win();
  const KeyPath::Cell to = KeyPath::Solution()[step];
  ShowStep(to);
  HoldPlayer(story_, step_time, [this, to, step] {
    path_.Step(to);
    ShowWay(step + 1);
  });
}

void PathBoard::Win() {
  touch_drag_off_.reset();
  Play(story_, "win_wheelbarrow");
  OpenBoard(story_, board_, shrink_time, "common/audio/levelext/aud_open_chest", [this] { solved(); });
}

}  // namespace wendlecott
