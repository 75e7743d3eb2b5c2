/*
 * Shows a shelf of five bottles that are sorted by swapping, on top of the swap rules of its base.
 * The base's Board holds the places, and the methods here only bring the pictures to them, so the
 * board has to be changed before a motion is shown. Until both labels are on, an area over the
 * shelf takes the presses instead of the bottles; Draw switches between the two whenever the story
 * moves on.
 */
#include "levels/levelext/secretroom_ext/wine_board.h"

#include <string>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/board_motions.h"
#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr int blue = 2;  // these two get their labels from the player
constexpr int red = 4;

constexpr double y = -64;  // of the shelf's middle
constexpr double step = 100;
constexpr Vec bottle_size = {92, 240};
constexpr Vec light_size = {190, 330};
constexpr double lift = 5;

constexpr double lift_time = 0.2;

double PlaceX(int place) {
  return (place - 3) * step;
}

}  // namespace

// Bottles 2 and 4 have changed places, and so have 3 and 5. Blue therefore starts at (4 - 3) * 100
// = 100 and red at -100, where the close-up's uses for their labels lie.
SwapBoard MixedBottles() {
  return SwapBoard({1, 4, 5, 2, 3});
}

void WineBoard::Build(Object parent) {
  board_ = parent.Add({.name = "obj_winecollection_mmg", .at = {0, y}, .depth = 1});
  for (int bottle = 1; bottle <= Board().Count(); ++bottle) {
    const std::string number = std::to_string(bottle);
    const Object object =
        board_.Add({.name = Join("spr_winecollection_bottle_", number), .area = Rect::Centred(bottle_size)});
    // The glow has to be added first: Draw, ShowChoice and Move reach it as the first child.
    AddPicture(object, "frame:glow", {}, light_size, 0);
    AddPicture(object, Join("wine_bottle_", number), {}, bottle_size);
    MakePressable(bottle, object);
    bottles_[static_cast<std::size_t>(bottle - 1)] = object;
  }
  // Before the shelf is complete all of it answers as the first bare bottle does.
  shelf_ =
      parent.Add({.at = {0, y},
                  .depth = -1,
                  .area = Rect::Centred({Board().Count() * step, bottle_size.y}),
                  .on_press = [this] {
                    // Without the blue label the press goes to the blue bottle's use, even if red
                    // is done already; otherwise it goes to red's.
                    const bool has_blue = story_.Done("use_bluelabel");
                    const Object bare =
                        story_.scene[Join("obj_winecollection_use_", has_blue ? "redlabel" : "bluelabel")];
                    bare.Get(Touch::Press)(bare);
                  }});
  story_.ShowCursorOver(shelf_, Cursor::Use);
  labelled_ = story_.moved_on.Subscribe([this] { Draw(); });
}

void WineBoard::Draw() {
  const bool is_complete = story_.IsDue("win_winecollection");
  board_.SetInput(is_complete && !story_.Done("win_winecollection"));
  shelf_.SetInput(!is_complete);
  for (int bottle = 1; bottle <= Board().Count(); ++bottle) {
    const bool is_chosen = bottle == Chosen();
    Bottle(bottle).SetPosition({PlaceX(Board().PlaceOf(bottle)), is_chosen ? -lift : 0}).SetAlpha(1);
    Bottle(bottle).Children().front().SetAlpha(is_chosen ? 1 : 0);
  }
  // Without their labels they are other things, of the shelf.
  Bottle(blue).SetVisible(story_.Done("use_bluelabel"));
  Bottle(red).SetVisible(story_.Done("use_redlabel"));
}

void WineBoard::ShowChoice(int bottle) {
  const bool is_chosen = bottle == Chosen();
  story_.PlaySound("glass");
  Bottle(bottle).Animate(Property::Y, {{lift_time, slowing_down, is_chosen ? -lift : 0}});
  Bottle(bottle).Children().front().FadeTo(is_chosen ? 1 : 0, lift_time);
}

void WineBoard::Move(int bottle, double begin, double unseen) const {
  Bottle(bottle).Children().front().SetAlpha(0);
  ChangePlace(Bottle(bottle), {PlaceX(Board().PlaceOf(bottle)), 0}, begin, unseen);
}

double WineBoard::ShowSwap(int chosen, int other) {
  story_.PlaySound("chip_slide");
  // The chosen bottle sets out only at second_begins, after the other one.
  Move(other, 0, second_begins);
  Move(chosen, second_begins, second_begins);
  return change_time;
}

double WineBoard::ShowSolution() {
  constexpr double seconds = 1.2;  // with a look at the sorted shelf
  for (int bottle = 1; bottle <= Board().Count(); ++bottle) {
    // Bottles already in their places stay still. The exact comparison holds because a resting x
    // comes from the same PlaceX.
    if (Bottle(bottle).Position().x != PlaceX(Board().PlaceOf(bottle))) Move(bottle, 0, 0);
  }
  return seconds;
}

// The sign is seen as soon as the panel before it moves.
void WineBoard::GiveWay(Callback end) {
  story_.PlaySound("latch");
  story_.scene["spr_winecollection_secretsign"].SetVisible(true);
  LiftAway(story_, story_.scene["spr_winecollection_stash"], std::move(end));
}

}  // namespace wendlecott
