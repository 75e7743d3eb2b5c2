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
  pointer.MoveTo(player.platform.scene["spr_wheelbarrow_slot_key"].Place());
  pointer.Press();
  for (const auto [row, column] : KeyPath::Solution()) {
    pointer.MoveTo(Part(player, Join("obj_wheelbarrow_slot_", std::to_string(row), "_"), column).Place());
    player.platform.Advance(0.35);
  }
  pointer.Release();
  player.Settle();
});

void TurnAll(StoryPlayer& player, const char* name, TurnBoard board, std::string_view win) {
  board.Load(SavedBoard(player, win));
  for (int part = 1; part <= board.Count(); ++part) {
    for (; !board.IsRight(part); board.Turn(part)) {
      player.Press(Part(player, name, part));
      player.Settle();
    }
  }
}

const Solution dancer("ballerina", [](StoryPlayer& player) {
  TurnAll(player, "obj_ballerina_clk_", DancersLimbs(), "win_ballerina");
});

const Solution safe("safe_ext", [](StoryPlayer& player) {
  TurnAll(player, "obj_safe_ext_mmg_number_", SafeWheels(), "win_safe_ext");
});

const Solution wine("winecollection", [](StoryPlayer& player) {
  SwapBoard bottles = MixedBottles();
  bottles.Load(SavedBoard(player, "win_winecollection"));
  for (int bottle = 1; bottle <= bottles.Count(); ++bottle) {
    const int other = bottles.PieceOn(bottle);
    if (other == bottle) continue;
    for (const int pressed : {bottle, other}) {
      player.Press(Part(player, "spr_winecollection_bottle_", pressed));
      player.Settle();
    }
    bottles.Swap(bottle, other);
  }
});

const Solution panel("turningon", [](StoryPlayer& player) {
  PanelButtons buttons;
  player.Press(player.platform.scene["obj_int_button_reset_impl"]);
  player.Settle();
  for (const int swap : {1, 3, 2, 4, 6, 5, 8, 6, 9, 8, 1, 2, 4, 6, 7, 3, 4, 1, 2, 1}) {
    player.Press(Part(player, "obj_turningon_swap_", swap));
    player.Settle();
    buttons.Swap(swap);
  }
  for (int button = 1; button <= PanelButtons::buttons; ++button) {
    for (; !buttons.IsRight(button); buttons.Turn(button)) {
      player.Press(Part(player, "spr_turningon_button_", button));
      player.Settle();
    }
  }
});

}  // namespace

}  // namespace wendlecott
