#include "levels/levelext/booth_ext/number_safe_board.h"

#include <string>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr Vec hinge = {124, -8};  // the door's right edge, from the middle of the close-up
constexpr Vec door_size = {468, 376};
constexpr double depth = 2;          // before the lever, behind the sketch
constexpr double open_width = 0.06;  // the door is seen from its edge then

// From the middle of the door.
constexpr Vec first_hole = {-120, -70};
constexpr double hole_distance = 120;
constexpr Vec hole_size = {72, 64};
constexpr Rect press_area = {-42, -58, 84, 96};  // with the mark above the hole
constexpr double digit_size = 52;                // and the way from one to the next

constexpr double turn_time = 0.3;
constexpr double fade_time = 0.5;
constexpr double door_time = 0.8;

double HeightOf(int number) {
  return (1 - number) * digit_size;
}

}  // namespace

// The sketch shows so many ships, gulls and stars.
TurnBoard SafeWheels() {
  return TurnBoard({1, 7}, {2, 2, 2}, {3, 5, 6});
}

void NumberSafeBoard::Build(Object parent) {
  door_ = parent.Add({.name = "spr_safe_ext_door", .at = hinge, .depth = depth});
  const Vec middle = {-door_size.x / 2, 0};
  wheels_ = door_.Add({.name = "obj_safe_ext_mmg", .at = middle});
  for (int wheel = 1; wheel <= Board().Count(); ++wheel) AddWheel(wheel);
  AddPicture(door_, "number_safe_door", middle, door_size).SetDepth(1);
  shut_ = door_.Add({.name = "obj_safe_ext_shut",
                     .at = middle,
                     .depth = 2,
                     .area = Rect::Centred(door_size),
                     .on_press = [this] {
                       const Object clip = story_.scene["obj_safe_ext_use_code_ext"];
                       clip.Get(Touch::Press)(clip);
                     }});
  story_.ShowCursorOver(shut_, Cursor::Use);
  code_brought_ = story_.moved_on.Subscribe([this] { Draw(); });
}

void NumberSafeBoard::AddWheel(int wheel) {
  const std::string number = std::to_string(wheel);
  const Object hole = wheels_.Add({.name = Join("obj_safe_ext_mmg_number_", number),
                                   .at = first_hole + Vec{(wheel - 1) * hole_distance, 0},
                                   .area = press_area});
  MakePressable(wheel, hole, Cursor::Up);
  const Object opening = hole.Add({.input = false});
  opening.SetCrop(Rect::Centred(hole_size));
  AddPicture(opening, "number_drum", {}, hole_size);
  const Object strip = opening.Add({.name = Join("spr_safe_ext_mmg_number_", number)});
  // After the last digit the first one comes once more, for the turn there.
  const auto [first, last] = Board().Range();
  for (int place = first; place <= last + 1; ++place) {
    const std::string digit = std::to_string(place > last ? first : place);
    AddPicture(strip, Join("safe_digit_", digit), {0, -HeightOf(place)}, {digit_size, digit_size});
  }
  strips_[static_cast<std::size_t>(wheel - 1)] = strip;
}

void NumberSafeBoard::Draw() {
  const bool is_open = story_.Done("win_safe_ext");
  wheels_.SetInput(!is_open && story_.IsDue("win_safe_ext"));
  shut_.SetInput(!story_.Done("use_code_ext"));
  if (is_open) door_.SetScale({open_width, 1});
  for (int wheel = 1; wheel <= Board().Count(); ++wheel) {
    Strip(wheel).SetY(HeightOf(Board().PositionOf(wheel)));
  }
}

double NumberSafeBoard::ShowTurn(int wheel) {
  const auto [first, last] = Board().Range();
  const int number = Board().PositionOf(wheel);
  story_.PlaySound("chip");
  Strip(wheel).Animate(Property::Y, {{turn_time, softly, HeightOf(number == first ? last + 1 : number)}});
  return turn_time;
}

// All wheels roll at once, and the numbers are seen for a moment.
void NumberSafeBoard::Skip() {
  constexpr double seconds = 0.6;
  Board().Solve();
  for (int wheel = 1; wheel <= Board().Count(); ++wheel) {
    Strip(wheel).Animate(Property::Y, {{turn_time, softly, HeightOf(Board().PositionOf(wheel))}});
  }
  EndMove(seconds);
}

// The sketch goes first; then the door opens, and the lever is seen behind it.
void NumberSafeBoard::GiveWay(Callback end) {
  story_.PlaySound("metal_door");
  story_.scene["spr_safe_ext_hint"].FadeTo(0, fade_time);
  HoldPlayer(story_, fade_time, [this, end = std::move(end)] {
    story_.scene["spr_safe_ext_lever_ext"].SetVisible(true);
    door_.Animate(Property::ScaleX, {{door_time, softly, open_width}});
    HoldPlayer(story_, door_time, end);
  });
}

}  // namespace wendlecott
