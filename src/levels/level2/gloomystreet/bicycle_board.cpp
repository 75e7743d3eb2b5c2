/*
 * Shows a board of fields with a large and a small sign each, and a column of choices beside them.
 * Choose keeps the button in chosen_; Press then changes fields_ at once and starts the turn of
 * that field. The pictures lag behind on purpose: TurnOver calls Draw halfway, when the field is
 * seen edge-on, and Draw copies the state of fields_ and chosen_ to the scene. Skip takes the same
 * path with the solution and the whole set of fields.
 */
#include "levels/level2/gloomystreet/bicycle_board.h"

#include <numeric>
#include <string>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/board_motions.h"

namespace wendlecott {

namespace {

constexpr Vec board_size = {602, 350};
constexpr double columns[] = {-219, -116, -13};
constexpr double rows[] = {-102, 1, 103};
constexpr double field_size = 96;
constexpr double large_size = 80;
constexpr double small_size = 34;
constexpr Vec button_places[] = {{112, -52}, {216, -52}, {112, 52}, {216, 52}};
constexpr double button_size = 92;
constexpr double button_sign_size = 44;
constexpr double glow = 1.7;  // a light is so much larger than what it lights

constexpr double turn_time = 0.3;  // to the edge, and once more from there
constexpr double skip_turn_time = 0.4;
constexpr double skip_time = 1.2;
constexpr double open_time = 1;

constexpr const char* signs[] = {"ring", "shield", "square", "eraser"};

// The signs are numbered from 1, and the rubber comes after them, so one lookup serves the fields
// and the buttons: sign 2 with "_small" gives "sign_shield_small".
std::string PictureOf(int sign, std::string_view kind = "") {
  return Join("sign_", signs[sign - 1], kind);
}

// Where a small sign fits into a large one.
struct Fit {
  double y;
  double scale;
};
// The row is the large sign, the column the small one. A small square in a large shield takes {-9,
// 0.8}: it sits 9 higher and is 34 * 0.8 = 27.2 wide.
constexpr Fit fits[SignFields::signs][SignFields::signs] = {
    {{0, 1}, {0, 1}, {0, 1}},
    {{-10, 0.8}, {-4, 0.8}, {-9, 0.8}},
    {{0, 1.1}, {3, 0.8}, {0, 1}},
};

}  // namespace

void BicycleBoard::Build(Object parent) {
  board_ = parent;
  AddPicture(board_, "sign_board", {}, board_size);
  light_ = AddPicture(board_, "frame:glow", {}, Vec{1, 1} * (glow * button_size), 0);
  for (int field = 1; field <= SignFields::count; ++field) BuildField(field);
  for (int button = 1; button <= rubber; ++button) BuildButton(button);
}

void BicycleBoard::BuildField(int number) {
  const std::string end = Join("_", std::to_string(number));
  // Fields run row by row: number 6 has column index 5 % 3 = 2 and row index 5 / 3 = 1, which puts
  // it at {-13, 1}.
  const Object field = board_.Add({.name = Join("obj_bicycle_mmg_field", end),
                                   .at = {columns[(number - 1) % 3], rows[(number - 1) / 3]},
                                   .size = {field_size, field_size},
                                   .depth = 1,
                                   .area = Rect::Centred({field_size, field_size}),
                                   .on_press = [this, number] { Press(number); }});
  const Object light = AddPicture(field, "frame:glow", {}, Vec{1, 1} * (glow * field_size), 0);
  LightUp(story_, field, light);
  // Both signs start hidden and without a picture; Draw gives them one. They take no input, so
  // that a press is left to the field.
  const auto add_sign = [&](std::string_view kind, double size) {
    return field.Add({.name = Join("spr_bicycle_mmg_field_", kind, end),
                      .kind = Kind::Picture,
                      .size = {size, size},
                      .visible = false,
                      .input = false});
  };
  objects_[static_cast<std::size_t>(number - 1)] = {field, add_sign("big", large_size),
                                                    add_sign("small", small_size)};
}

void BicycleBoard::BuildButton(int number) {
  const Object button = board_.Add({.name = Join("obj_bicycle_mmg_button", std::to_string(number)),
                                    .at = button_places[number - 1],
                                    .depth = 1,
                                    .area = Rect::Centred({button_size, button_size}),
                                    .on_press = [this, number] { Choose(number); }});
  AddPicture(button, PictureOf(number), {}, {button_sign_size, button_sign_size});
  story_.ShowCursorOver(button, Cursor::Hand);
  buttons_[static_cast<std::size_t>(number - 1)] = button;
}

void BicycleBoard::Draw() {
  for (int number = 1; number <= SignFields::count; ++number) {
    const auto [large, small] = fields_.At(number);
    const Field& field = At(number);
    field.large.SetVisible(large > 0);
    field.small.SetVisible(small > 0);
    if (large > 0) field.large.SetPicture(PictureOf(large));
    if (small == 0) continue;
    // This needs a large sign wherever there is a small one; with large at 0 the index would lie
    // before the table.
    const Fit fit = fits[large - 1][small - 1];
    field.small.SetPicture(PictureOf(small, "_small")).SetY(fit.y).SetScale(fit.scale);
  }
  light_.SetAlpha(chosen_ > 0 ? 1 : 0);
  if (chosen_ > 0) light_.SetPosition(button_places[chosen_ - 1]);
}

void BicycleBoard::Choose(int button) {
  chosen_ = button;
  // No field has the number 0, so the first press after a choice counts, even on the field that
  // was painted a moment ago.
  painted_ = 0;
  story_.PlaySound("metal_small");
  Draw();
}

void BicycleBoard::Press(int field) {
  const double time = story_.platform.pointer.PressedTime();
  // A second press on the same field within the double-click time is dropped. It doesn't renew
  // painted_at_, so someone who keeps clicking paints again once that time has passed since the
  // last press that counted.
  const bool is_second_half = field == painted_ && time - painted_at_ <= hand::double_click;
  if (chosen_ == 0 || is_second_half) return;
  painted_ = field;
  painted_at_ = time;
  const bool cleans = chosen_ == rubber;
  story_.PlaySound(cleans ? "cloth" : "write");
  cleans ? fields_.Clean(field) : fields_.Paint(field, chosen_);
  TurnOver({field}, turn_time);
  // The turn takes 0.3 to the edge and 0.3 back, 0.6 in all.
  EndMove(2 * turn_time);
}

void BicycleBoard::TurnOver(const std::vector<int>& fields, double seconds) {
  for (const int field : fields) {
    At(field).object.Animate(
        Property::ScaleX, {{0, slowing_down, 1}, {seconds, slowing_down, 0}, {2 * seconds, slowing_down, 1}});
  }
  // At this moment the field has no width, so the change of pictures isn't seen. Draw reads
  // fields_ now and not at the press, so the model must be changed before.
  board_.After(seconds, [this] { Draw(); });
}

void BicycleBoard::Reset() {
  // Cleared before the base class resets, so that a redraw from there finds no button chosen. The
  // last painted field may stay: no press counts until Choose has set it to 0.
  chosen_ = 0;
  BoardPuzzle::Reset();
}

void BicycleBoard::Skip() {
  std::vector<int> all(SignFields::count);
  std::iota(all.begin(), all.end(), 1);
  fields_.Solve();
  TurnOver(all, skip_turn_time);
  // The turn is over after 2 * 0.4 = 0.8, which leaves 0.4 to look at the solved board.
  EndMove(skip_time);
}

void BicycleBoard::GiveWay(Callback end) {
  OpenBoard(story_, board_, open_time, "metal_creak", std::move(end));
}

}  // namespace wendlecott
