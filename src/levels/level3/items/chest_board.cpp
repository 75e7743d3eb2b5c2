#include "levels/level3/items/chest_board.h"

namespace wendlecott {

namespace {

// From the upper left clockwise, then the middle.
const SlideLooks looks = {
    .name = "spr_chestplus_mmg_chip_",
    .board = "chest_board",
    .board_size = 384,
    .piece = "chest_chip",
    .piece_size = 74,
    .cells = {{-123.2, -72.8}, {0, -144}, {123.2, -72.8}, {123.2, 68.8}, {0, 144}, {-123.2, 68.8}, {0, 0}},
    .mark = {-49.6, 0},
    .slide_sound = "chip_slide",
    .open_sound = "wood_box",
    .fold_time = 0.3,
    .skip_time = 1.1};

}  // namespace

// Every second cell of the ring touches the middle.
SlideBoard ChestChips() {
  return SlideBoard({3, 5, 1, 2, 6, 4, 0},
                    {{1, 5}, {0, 2, 6}, {1, 3}, {2, 4, 6}, {3, 5}, {0, 4, 6}, {1, 3, 5}});
}

ChestBoard::ChestBoard(Story& story) : SlidePuzzle(story, ChestChips(), looks) {}

}  // namespace wendlecott
