#include "levels/level3/gloomyhall/study_door_board.h"

#include <string>

#include "core/names.h"
#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr double first_window = -147.9;
constexpr double window_step = 98.6;
constexpr Vec window_size = {92, 92};
constexpr double pitch = 95.5;  // from sign to sign on a strip
constexpr double depth = 1;     // below the box with its windows

constexpr double turn_time = 0.3;
constexpr double skip_time = 0.6;

double HeightOf(int sign) {
  return (sign - 1) * pitch;
}

}  // namespace

void StudyDoorBoard::Build(Object parent) {
  dial_ = parent.Add({.name = "obj_studydoor_mmg", .depth = depth, .input = false});
  for (int wheel = 1; wheel <= SignWheels::wheels; ++wheel) AddWheel(wheel);
}

void StudyDoorBoard::AddWheel(int wheel) {
  const std::string number = std::to_string(wheel);
  const Object window = dial_.Add({.name = Join("obj_studydoor_mmg_number_", number),
                                   .at = {first_window + (wheel - 1) * window_step, 0},
                                   .area = Rect::Centred(window_size),
                                   .on_press = [this, wheel] { Turn(wheel); }});
  window.SetCrop(Rect::Centred(window_size));
  story_.ShowCursorOver(window, Cursor::Down);
  const Object strip = window.Add({.name = Join("spr_studydoor_mmg_number_", number), .input = false});
  // The first sign stands there once more after the last one, for the turn from there.
  for (int place = 0; place <= SignWheels::signs; ++place) {
    const std::string sign = std::to_string(place % SignWheels::signs + 1);
    AddPicture(strip, Join("pictures/things/dial_sign_", sign, ".svg"), {0, -place * pitch}, window_size);
  }
  strips_[static_cast<std::size_t>(wheel - 1)] = strip;
}

void StudyDoorBoard::Load(const Value& saved) {
  wheels_.Load(saved);
  PlaceStrips();
  if (story_.Done("win_studydoor")) dial_.SetInput(false);
}

void StudyDoorBoard::PlaceStrips() const {
  for (int wheel = 1; wheel <= SignWheels::wheels; ++wheel)
    Strip(wheel).SetY(HeightOf(wheels_.SignOf(wheel)));
}

void StudyDoorBoard::Turn(int wheel) {
  story_.PlaySfx("level3/aud_change_sign");
  Strip(wheel).Animate(Property::Y, {{turn_time, 3, HeightOf(wheels_.SignOf(wheel) + 1)}});
  wheels_.Turn(wheel);
  HoldPlayer(story_, turn_time, [this] {
    PlaceStrips();
    wheels_.IsSolved() ? OpenLid() : moved();
  });
}

void StudyDoorBoard::Reset() {
  wheels_.Reset();
  PlaceStrips();
  moved();
}

void StudyDoorBoard::Skip() {
  wheels_.Solve();
  for (int wheel = 1; wheel <= SignWheels::wheels; ++wheel) {
    Strip(wheel).Animate(Property::Y, {{turn_time, 3, HeightOf(wheels_.SignOf(wheel))}});
  }
  HoldPlayer(story_, skip_time, [this] { OpenLid(); });
}

// The keyhole is seen as soon as its lid moves.
void StudyDoorBoard::OpenLid() {
  story_.PlaySfx("level3/aud_lock_met_slide");
  story_.scene["obj_studydoor_use_studykey"].SetVisible(true);
  LiftAway(story_, story_.scene["anm_studydoor_cup"], [this] {
    dial_.SetInput(false);
    moved();  // the open lock keeps its code; a game that is left before starts with the last turn
    solved();
  });
}

}  // namespace wendlecott
