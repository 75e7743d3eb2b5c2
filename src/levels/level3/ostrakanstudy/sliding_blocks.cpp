/*
 * Shows the stone blocks and lets the pointer push one of them at a time. A press runs Take, which
 * hangs an empty handle on the pointer; Follow then calls itself every step_time and moves the
 * block by at most one cell, until the release runs LetGo. The cells in blocks_ decide where a
 * block may go, and the objects are placed from them by MiddleOf. held_, grip_ and handle_ belong
 * to one drag, from Take to LetGo.
 */
#include "levels/level3/ostrakanstudy/sliding_blocks.h"

#include <cmath>
#include <string>
#include <utility>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/board_motions.h"
#include "levels/common/motions.h"
#include "levels/common/rearrange.h"

namespace wendlecott {

namespace {

constexpr double board_size = 380;
constexpr double cell = 40;
// The middle of row 1, column 1. Eight cells of 40 have their middles from -140 to 140, so the
// grid lies centred on the board.
constexpr Vec first_cell = {-140, -140};
constexpr double held_depth = 5;
constexpr double glow = 30;  // around a block that is held

// Both the wait between two steps and the length of one slide, so a slide ends as the next one may
// begin.
constexpr double step_time = 0.05;
constexpr double last_step_time = 0.1;
constexpr double open_time = 0.6;

Vec SizeOf(int block) {
  const auto [rows, columns] = StoneBlocks::ShapeOf(block);
  return {columns * cell, rows * cell};
}

// A place names the upper left cell, so larger blocks move on by half of what they have beyond one
// cell. Block 1, two rows by one column, at {4, 6}: that cell is at (60, -20), and half of (0, 40)
// more gives (60, 0).
Vec MiddleOf(int block, StoneBlocks::Cell at) {
  return first_cell + Vec{(at.column - 1) * cell, (at.row - 1) * cell} +
         (SizeOf(block) - Vec{cell, cell}) * 0.5;
}

}  // namespace

void SlidingBlocks::Build(Object parent) {
  board_ = parent;
  AddPicture(board_, "stash_board", {}, {board_size, board_size});
  group_ = board_.Add({.name = "obj_stash_buttons", .depth = 1});
  for (int block = 1; block <= StoneBlocks::count; ++block) AddBlock(block);
}

void SlidingBlocks::AddBlock(int block) {
  const auto [rows, columns] = StoneBlocks::ShapeOf(block);
  const std::string number = std::to_string(block);
  const std::string name = Join("spr_stash_mmg_button", number);
  const std::string picture = Join("stash_", StoneBlocks::IsGolden(block) ? "key_" : "block_",
                                   std::to_string(rows), "x", std::to_string(columns));
  const Vec size = SizeOf(block);
  const Object object = group_.Add({.name = name, .area = Rect::Centred(size)});
  const auto add = [&](std::string part, const std::string& shows, Vec part_size, double alpha) {
    object.Add({.name = std::move(part),
                .kind = Kind::Picture,
                .size = part_size,
                .alpha = alpha,
                .input = false,
                .picture = shows});
  };
  // Clear until Take shows it. Take and LetGo find it by this name.
  add(Join(name, "_add"), "frame:glow", size + Vec{glow, glow} * 2, 0);
  add("", picture, size, 1);
  if (StoneBlocks::IsGolden(block)) {
    add(Join("spr_stash_mmg_add_", number), Join(picture, "_lit"), size, 0);
  }
  story_.ShowCursorOver(object, Cursor::Hand);
  object.On(Touch::Press, [this, block] { Take(block); });
  objects_[static_cast<std::size_t>(block - 1)] = object;
}

void SlidingBlocks::Draw() {
  for (int block = 1; block <= StoneBlocks::count; ++block) {
    Block(block).SetPosition(MiddleOf(block, blocks_.PlaceOf(block)));
  }
  ShowLights();
}

void SlidingBlocks::ShowLights() {
  for (int block = 1; block <= StoneBlocks::count; ++block) {
    if (!StoneBlocks::IsGolden(block)) continue;
    const Object light = story_.scene[Join("spr_stash_mmg_add_", std::to_string(block))];
    const bool is_lit = blocks_.IsHome(block);
    // Reads the old alpha before it is set, so the sound comes only when a light goes on, not on
    // each redraw.
    if (is_lit && light.Alpha() == 0 && board_.Active()) story_.PlaySound("sparkle");
    light.SetAlpha(is_lit ? 1 : 0);
  }
}

void SlidingBlocks::Take(int block) {
  const Object object = Block(block).SetDepth(held_depth);
  held_ = block;
  // Step subtracts this, so a block taken near its edge doesn't count as pulled already.
  grip_ = group_.FromField(story_.platform.pointer.OnField()) - object.Position();
  handle_ = group_.Add({.name = "obj_stash_mmg_drag", .input = false});
  handle_.On(Touch::Drop, [this] { LetGo(); });
  story_.platform.pointer.Carry(handle_);
  story_.scene[Join(object.Name(), "_add")].SetAlpha(1);
  story_.SetCursor(Cursor::Get);
  story_.PlaySound("stone");
  handle_.Countdown(step_time, [this] { Follow(); });
}

void SlidingBlocks::Follow() {
  if (const std::optional<Vec> to = Step()) {
    Block(held_).Animate(Property::Position, {{step_time, evenly, to->x, to->y}});
    story_.PlaySound("stone_slide");
    ShowLights();
    // No further countdown here. Step refuses everything on a solved board, so no later step can
    // push a golden block out of its home.
    if (blocks_.IsSolved()) return story_.platform.pointer.Drop();
    moved();
  }
  handle_.Countdown(step_time, [this] { Follow(); });
}

std::optional<Vec> SlidingBlocks::Step() {
  const StoneBlocks::Cell at = blocks_.PlaceOf(held_);
  // How far the hand is ahead of the block's cell, not of the object, which may still be sliding.
  const Vec way = group_.FromField(story_.platform.pointer.OnField()) - grip_ - MiddleOf(held_, at);
  const auto step = [](double distance) {
    return std::abs(distance) <= cell / 2 ? 0 : distance > 0 ? 1 : -1;
  };
  const int columns = step(way.x), rows = step(way.y);
  // Put must not be asked about the cell the block is in: it would fit there and count as a move,
  // and the loop in LetGo would not end. With the hand 50 to the right and 30 down, the block
  // first goes right if there is room; the 10 left over is within half a cell, so the next step
  // goes down.
  const bool has_moved =
      !blocks_.IsSolved() && ((columns != 0 && blocks_.Put(held_, {at.row, at.column + columns})) ||
                              (rows != 0 && blocks_.Put(held_, {at.row + rows, at.column})));
  return has_moved ? std::optional(MiddleOf(held_, blocks_.PlaceOf(held_))) : std::nullopt;
}

// A quick hand is there before the block, which still goes all the way.
void SlidingBlocks::LetGo() {
  // Takes all remaining steps at once and plays them as one path: three cells give keys at 0.05,
  // 0.1 and 0.15 seconds. Each step brings the block nearer to the hand, so the loop ends.
  Keys way;
  double seconds = 0;
  while (const std::optional<Vec> to = Step()) way.push_back({seconds += step_time, evenly, to->x, to->y});
  // Cleared only now, as Step above still needs held_.
  const Object object = Block(std::exchange(held_, 0)).SetDepth(0);
  if (!way.empty()) {
    object.Animate(Property::Position, std::move(way));
    story_.PlaySound("stone_slide");
  }
  handle_.Delete();
  story_.scene[Join(object.Name(), "_add")].SetAlpha(0);
  story_.SetCursor(Cursor::Default);
  EndMove(seconds + last_step_time);
}

void SlidingBlocks::Skip() {
  // The board is solved first, because Draw reads the places from it.
  blocks_.Solve();
  EndMove(Rearrange(group_, [this] { Draw(); }));
}

// Below the board lies the cap, and below the cap the prism.
void SlidingBlocks::GiveWay(Callback end) {
  OpenBoard(story_, board_, open_time, "stone_slide", [this, end = std::move(end)] {
    story_.scene["spr_stash_prism"].SetVisible(true);
    LiftAway(story_, story_.scene["spr_stash_cap"], end);
  });
}

}  // namespace wendlecott
