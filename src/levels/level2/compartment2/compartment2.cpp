// The hatch in the pantry: somebody has mixed up the tiles of its picture.
#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/mini_game.h"
#include "levels/common/motions.h"
#include "levels/common/swap_puzzle.h"
#include "levels/level2/compartment2/tiles.h"
#include "levels/level2/level2.h"

namespace wendlecott {

namespace {

// Lift, arrival and swap are moments on one clock, not lengths: a tile rises until 0.2, travels
// until 0.6 and is down again at 0.8.
constexpr double lift_time = 0.2;
constexpr double arrival_time = 0.6;
constexpr double swap_time = 0.8;
constexpr double whole_time = 0.5;  // the whole picture is seen
constexpr double skip_time = 1.2 - whole_time;
constexpr double lifted = 1.04;

constexpr int columns = 5;
constexpr int knob = 17;  // the cell that is no tile, from 0
constexpr Vec tile_size = {116, 133};
constexpr Vec picture_at = {512, 334};
constexpr Vec picture_size = {580, 532};
constexpr Vec mark_size = {136, 153};
constexpr const char* picture = "tiled_picture";

// From the middle of the picture.
Vec MiddleOf(int place) {
  // Places count from 1 and cells from 0, so place 17 is cell 16; but place 18 is cell 18, because
  // the knob's cell is passed over. That is column 3 and row 3, counted from 0, and gives {116,
  // 199.5}.
  const int cell = place <= knob ? place - 1 : place;
  return Vec{(cell % columns + 0.5) * tile_size.x, (cell / columns + 0.5) * tile_size.y} - picture_size * 0.5;
}

class Compartment2 : public SwapPuzzle {
 public:
  explicit Compartment2(Story& story) : SwapPuzzle(story, ShuffledTiles()) {}

  void Build(Object parent) override {
    const Object board = parent.Add({.name = "obj_compartment2_tiles", .at = picture_at});
    AddPicture(board, picture, {}, picture_size).SetDepth(-1);  // of which the knob is seen
    for (int tile = 1; tile <= Board().Count(); ++tile) {
      const Object piece = board.Add({.name = Join("spr_compartment2_tile", std::to_string(tile))});
      piece.SetArea(Rect::Centred(tile_size)).SetCrop(Rect::Centred(tile_size));
      // The whole picture is shifted back by the tile's home place, so that just its own part lies
      // in the crop. Tile 1 belongs at {-232, -199.5}, and its picture is shifted by {232, 199.5}.
      AddPicture(piece, picture, MiddleOf(tile) * -1, picture_size);
      MakePressable(tile, piece);
      tiles_.push_back(piece);
    }
    // Over the tiles on their way at 2, those at rest at 0 and the whole picture at -1.
    mark_ = AddPicture(board, "tile_chosen", {}, mark_size).SetDepth(3);
  }

  void GiveWay(Callback end) override { HoldPlayer(story_, whole_time, std::move(end)); }

 private:
  Object Tile(int tile) const { return tiles_[static_cast<std::size_t>(tile - 1)]; }

  // Sets all tiles down at once, without a slide, and takes back the depth that ShowSwap has
  // raised.
  void Draw() override {
    for (int tile = 1; tile <= Board().Count(); ++tile) {
      Tile(tile).SetPosition(MiddleOf(Board().PlaceOf(tile))).SetDepth(0);
    }
    Mark();
  }
  void Mark() const {
    mark_.SetVisible(Chosen() != 0);
    if (Chosen() != 0) mark_.SetPosition(Tile(Chosen()).Position());
  }

  void ShowChoice(int) override {
    story_.PlaySound("chip");
    Mark();
  }
  // The board must have swapped the two already, since Move asks it for their new places. The time
  // returned is when the last key of Move is reached.
  double ShowSwap(int chosen, int other) override {
    story_.PlaySound("chip");
    story_.PlaySound("chip_slide");
    Mark();
    for (const int tile : {chosen, other}) {
      Tile(tile).SetDepth(2);
      Move(tile);
    }
    return swap_time;
  }
  // Each tile rises, even one that is at home and goes nowhere. The 0.7 seconds returned and the
  // 0.5 of GiveWay make 1.2.
  double ShowSolution() override {
    story_.PlaySound("chip_slide");
    for (int tile = 1; tile <= Board().Count(); ++tile) Move(tile);
    return skip_time;
  }

  void Move(int tile) const {
    const Vec from = Tile(tile).Position(), to = MiddleOf(Board().PlaceOf(tile));
    Tile(tile).Animate(Property::Position, {{0, evenly, from.x, from.y},
                                            {lift_time, evenly, from.x, from.y},
                                            {arrival_time, slowing_down, to.x, to.y}});
    Tile(tile).Animate(Property::Scale, {{0, evenly, 1, 1},
                                         {lift_time, slowing_down, lifted, lifted},
                                         {arrival_time, slowing_down, lifted, lifted},
                                         {swap_time, slowing_down, 1, 1}});
  }

  std::vector<Object> tiles_;
  Object mark_;
};

}  // namespace

std::unique_ptr<Room> MakeCompartment2(Story& story) {
  return MakeMiniGame(story,
                      {.name = "compartment2",
                       .host = "rm_pantry",
                       .backdrop = "pictures/places/level2/compartment2.svg",
                       .ambience = {"room", "insects"}},
                      std::make_unique<Compartment2>(story));
}

}  // namespace wendlecott
