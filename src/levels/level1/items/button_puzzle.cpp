#include "levels/level1/items/button_puzzle.h"

namespace wendlecott {

namespace {

// Three cells in a row, three above them, and the seventh below the middle.
const SlideLooks looks = {
    .name = "spr_wallet_mmg_part",
    .board = "wallet_clasp",
    .board_size = 400,
    .piece = "clasp_button",
    .piece_size = 86,
    .cells = {{-122, 0}, {0, 0}, {124, 0}, {-122, -122}, {0, -122}, {123, -121}, {0, 124}},
    .mark = {-43, -41},
    .slide_sound = "chip_slide",
    .open_sound = "leather",
    .fold_time = 0.4,
    .opening_time = 0};  // the purse is seen to open

}  // namespace

SlideBoard WalletButtons() {
  return SlideBoard({5, 2, 4, 1, 6, 3, 0}, {{1, 3}, {0, 2, 4, 6}, {1, 5}, {0, 4}, {1, 3, 5}, {4, 2}, {1}});
}

ButtonPuzzle::ButtonPuzzle(Story& story) : SlidePuzzle(story, WalletButtons(), looks) {}

}  // namespace wendlecott
