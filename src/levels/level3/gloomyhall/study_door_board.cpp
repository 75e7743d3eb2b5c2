#include "levels/level3/gloomyhall/study_door_board.h"

#include <string>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr double first_window = -147.9;
constexpr double window_step = 98.6;
constexpr Vec window_size = {92, 92};
constexpr Rect press_area = {-46, -46, 92, 116};  // with the arrow below the window
constexpr Rect box = {-220, -195, 440, 335};      // a press beside the windows isn't meant for the door
constexpr double pitch = 95.5;                    // from sign to sign on a strip
constexpr double depth = 1;                       // below the box with its windows

constexpr double turn_time = 0.3;

double HeightOf(int sign) {
  return (sign - 1) * pitch;
}

}  // namespace

// The negative shows the solution.
TurnBoard StudyDoorWheels() {
  return TurnBoard({1, 4}, {2, 3, 4, 2}, {3, 2, 3, 3});
}

void StudyDoorBoard::Build(Object parent) {
  dial_ = parent.Add({.name = "obj_studydoor_mmg", .depth = depth, .input = false, .area = box});
  for (int wheel = 1; wheel <= Board().Count(); ++wheel) AddWheel(wheel);
}

void StudyDoorBoard::AddWheel(int wheel) {
  const std::string number = std::to_string(wheel);
  const Object window = dial_.Add({.name = Join("obj_studydoor_mmg_number_", number),
                                   .at = {first_window + (wheel - 1) * window_step, 0},
                                   .area = press_area});
  MakePressable(wheel, window, Cursor::Down);
  // Only a hand is heard; the skip turns all wheels at the same time.
  window.On(Touch::Press, [this, turn = window.Get(Touch::Press)](const Object& pressed) {
    story_.PlaySound("chip");
    turn(pressed);
  });
  const Object opening = window.Add({.input = false});
  opening.SetCrop(Rect::Centred(window_size));
  const Object strip = opening.Add({.name = Join("spr_studydoor_mmg_number_", number)});
  // The first sign stands there once more after the last one, for the turn from there.
  const auto [first, last] = Board().Range();
  for (int place = first; place <= last + 1; ++place) {
    const std::string sign = std::to_string(place > last ? first : place);
    AddPicture(strip, Join("dial_sign_", sign), {0, -HeightOf(place)}, window_size);
  }
  strips_[static_cast<std::size_t>(wheel - 1)] = strip;
}

void StudyDoorBoard::Draw() {
  if (story_.Done("win_studydoor")) dial_.SetInput(false);
  for (int wheel = 1; wheel <= Board().Count(); ++wheel) {
    Strip(wheel).SetY(HeightOf(Board().PositionOf(wheel)));
  }
}

double StudyDoorBoard::ShowTurn(int wheel) {
  const auto [first, last] = Board().Range();
  const int sign = Board().PositionOf(wheel);
  Strip(wheel).Animate(Property::Y, {{turn_time, softly, HeightOf(sign == first ? last + 1 : sign)}});
  return turn_time;
}

// The keyhole is seen as soon as its lid moves.
void StudyDoorBoard::GiveWay(Callback end) {
  story_.PlaySound("latch");
  story_.scene["obj_studydoor_use_studykey"].SetVisible(true);
  LiftAway(story_, story_.scene["anm_studydoor_cup"], [this, end = std::move(end)] {
    dial_.SetInput(false);
    end();
  });
}

}  // namespace wendlecott
