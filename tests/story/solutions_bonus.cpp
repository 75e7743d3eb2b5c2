// The boards in the rooms of the bonus chapter, and the panel that starts the submarine.
#include "levels/levelext/booth_ext/number_safe_board.h"
#include "levels/levelext/hall_ext/ballerina_board.h"
#include "levels/levelext/park_ext/key_path.h"
#include "levels/levelext/secretroom_ext/wine_board.h"
#include "levels/levelext/turningon/panel_buttons.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

// The hand waits in each hole until the key is there.
const Solution chest("wheelbarrow_mmg", [](StoryPlayer& player) {
  Pointer& pointer = player.platform.pointer;
  pointer.MoveTo(player.platform.scene["spr_wheelbarrow_slot_key"].OnField());
  // The button stays down over the whole path and is let go only after the last hole.
  pointer.Press();
  for (const auto [row, column] : KeyPath::Solution()) {
    // Part adds the column to the prefix: row 2, column 3 gives "obj_wheelbarrow_slot_2_3".
    pointer.MoveTo(Part(player, Join("obj_wheelbarrow_slot_", std::to_string(row), "_"), column).OnField());
    player.platform.Advance(0.35);
  }
  pointer.Release();
  player.Settle();
});

const Solution dancer("ballerina", [](StoryPlayer& player) {
  SolveByTurns(player, "win_ballerina", DancersLimbs(), "obj_ballerina_clk_");
});

const Solution safe("safe_ext", [](StoryPlayer& player) {
  SolveByTurns(player, "win_safe_ext", SafeWheels(), "obj_safe_ext_mmg_number_");
});

const Solution wine("winecollection", [](StoryPlayer& player) {
  SolveBySwaps(player, "win_winecollection", MixedBottles(), "spr_winecollection_bottle_");
});

const Solution panel("turningon", [](StoryPlayer& player) {
  // A fixed list that fits only the board as it stands after a restart, hence StartAnew before the
  // first press. Changing one number or the order changes where the later swaps lead.
  const std::vector<int> swaps = {1, 3, 2, 4, 6, 5, 8, 6, 9, 8, 1, 2, 4, 6, 7, 3, 4, 1, 2, 1};
  PanelButtons buttons;
  StartAnew(player);
  PressParts(player, "obj_turningon_swap_", swaps);
  // The copy starts fresh, like the board on the screen, and must go through the same swaps before
  // the loop below can ask which buttons are still wrong. Turning comes last and is counted on the
  // copy: each press on the screen is followed by one Turn, and a button that is already right
  // gets none.
  for (const int swap : swaps) buttons.Swap(swap);
  for (int button = 1; button <= PanelButtons::buttons; ++button) {
    for (; !buttons.IsRight(button); buttons.Turn(button)) {
      PressParts(player, "spr_turningon_button_", {button});
    }
  }
});

}  // namespace

}  // namespace wendlecott
