// The backpack, the boards of the gloomy street, and the folders in the hall behind it.
#include <cmath>

#include "core/names.h"
#include "levels/level2/gloomystreet/bar_grid.h"
#include "levels/level2/gloomystreet/sign_fields.h"
#include "levels/level2/hall2/drawer_board.h"
#include "levels/level2/items/backpack_rings.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

// Takes hold of a ring and leads it round the middle.
const Solution backpack("backpackplus", [](StoryPlayer& player) {
  // How far from the middle each ring is gripped. The loop starts at ring 1, so the first entry
  // only keeps the indices in line.
  constexpr double grips[] = {0, 88, 58, 28};
  constexpr int moves = 12;
  BackpackRings rings;
  rings.Load(SavedBoard(player, "win_backpackplus"));
  const Vec middle = player.platform.scene["obj_backpackplus_mmg"].OnField();
  Pointer& pointer = player.platform.pointer;
  for (int ring = 1; ring < BackpackRings::count; ++ring) {
    const auto lead = [&](double angle) {
      pointer.MoveTo(middle + Vec{std::cos(angle), -std::sin(angle)} * grips[ring]);
    };
    lead(0);
    pointer.Press();
    for (int i = 1; i <= moves; ++i) {
      // Leads the ring back by its own angle in equal steps, so that the pointer follows an arc
      // and doesn't jump. A ring at 1.2 is led to -0.1, -0.2 and so on down to -1.2.
      lead(-rings.AngleOf(ring) * i / moves);
      player.platform.Advance(0.03);
    }
    pointer.Release();
    player.Settle();
  }
});

const Solution bicycle("bicycle", [](StoryPlayer& player) {
  SignFields fields, solved;
  fields.Load(SavedBoard(player, "win_bicycle"));
  solved.Solve();
  const auto press = [&](int button, int field) {
    player.Press(Part(player, "obj_bicycle_mmg_button", button));
    player.Press(Part(player, "obj_bicycle_mmg_field_", field));
    player.Settle();
  };
  for (int field = 1; field <= SignFields::count; ++field) {
    const auto [large, small] = solved.At(field);
    if (fields.At(field) == solved.At(field)) continue;
    // The button after those of the signs goes first to a field that already holds a large sign.
    // Each field is visited once, so the copy needs no update.
    if (fields.At(field).large > 0) press(SignFields::signs + 1, field);
    press(large, field);
    if (small > 0) press(small, field);
  }
});

const Solution phone_booth("phonebooth", [](StoryPlayer& player) {
  BarGrid grid, solved;
  grid.Load(SavedBoard(player, "win_phonebooth"));
  solved.Solve();
  const auto drag = [&](int bar, Vec way) {
    const Object object = Part(player, "obj_phonebooth_lines_", bar);
    player.DragBy(object, {object.OnField() + way});
    player.Settle();
  };
  // All misplaced bars are pulled away before one is laid, or a bar could find its cell still
  // taken. Bars that are right stay where they are.
  for (int bar = 1; bar <= BarGrid::bars; ++bar) {
    if (grid.PlaceOf(bar) && grid.PlaceOf(bar) != solved.PlaceOf(bar)) drag(bar, {0, 300});
  }
  for (int bar = 1; bar <= BarGrid::bars; ++bar) {
    const BarGrid::Cell to = *solved.PlaceOf(bar);
    // The grid still tells the places from before the first round, so only bars that were right
    // from the start are skipped.
    if (grid.PlaceOf(bar) == to) continue;
    const Object cell =
        player.platform
            .scene[Join("obj_phonebooth_c_", std::to_string(to.row), "_", std::to_string(to.column))];
    const Object begin = player.platform.scene[Join("obj_phonebooth_lines_", std::to_string(bar), "_stick")];
    // The way is measured from the bar's stick, not from the bar itself: a stick at (100, 400) and
    // a cell at (220, 150) give (120, -250).
    drag(bar, cell.OnField() - begin.OnField());
  }
});

const Solution drawer("drawer", [](StoryPlayer& player) {
  SolveBySwaps(player, "win_drawer", MixedFolders(), "spr_drawer_folder_");
});

}  // namespace

}  // namespace wendlecott
