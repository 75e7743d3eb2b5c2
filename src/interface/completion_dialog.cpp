/*
 * Presents a won reward and reports when the player has taken it. Show hangs the reward object in
 * a holder, fits its size and opens the dialog; a press on the background, the reward or the
 * button leads to Take, which closes the dialog and then calls the stored callback. Hide closes it
 * as well but drops that callback. The state of the transition decides whether either of them
 * acts.
 */
#include "interface/completion_dialog.h"

#include <algorithm>
#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double show_time = 0.6;
constexpr Vec middle = Screen::middle;
constexpr Vec frame_size = {560, 470};
constexpr double reward_size = 130;
constexpr double most_enlarged = 2;
constexpr double trumpet_angle = 1.6;  // turns its bell up and to the middle
constexpr double trumpet_swing = 0.3;

}  // namespace

void CompletionDialog::Build() {
  const Object dialog = Root().Add({.name = "obj_int_dialog_ho_impl", .at = middle});
  const Object around =
      dialog.Add({.name = "obj_int_dialog_ho_exit", .depth = -1, .area = Rect::Centred(Screen::wide_size)});
  // Who presses sooner goes on searching.
  around.On(Touch::Press, [this] {
    // Only a press on the background has to wait out this time since Show; the reward and the
    // button call Take directly.
    if (chapter_.scene.Now() - shown_at_ > hand::glance) Take();
  });
  LightUp(chapter_, around, {}, Cursor::Down);

  content_ = dialog.Add({.name = "obj_int_dialog_ho_root"});
  AddPicture(content_, "frame:panel", {}, frame_size);
  content_.Add(
      {.kind = Kind::Text, .at = {0, -175}, .text = "str_dialog_ho_header", .style = theme::heading});
  content_.Add({.kind = Kind::Text, .at = {0, -125}, .text = "str_dialog_ho_text", .style = theme::body});
  AddPicture(content_, "frame:glow", {0, 10}, {330, 250});
  for (int side = 0; side < 2; ++side) {
    // The left trumpet mirrors the right one: with way = -1 it stands at x = -190, is flipped by a
    // scale of -1 and turned by +1.6 instead of -1.6.
    const double way = side == 0 ? -1 : 1;
    trumpets_[side] = content_.Add({.name = Join("anm_int_dialog_ho_trumpet_", std::to_string(side + 1)),
                                    .kind = Kind::Picture,
                                    .at = {way * 190, 10},
                                    .size = {90, 90},
                                    .scale = {way, 1},
                                    .angle = -way * trumpet_angle,
                                    .input = false,
                                    .picture = "horn_sign"});
  }
  reward_ = content_.Add({.name = "obj_int_dialog_ho", .at = {0, 5}, .depth = 1});
  const Object focus = content_.Add({.name = "obj_int_dialog_ho_focus",
                                     .at = reward_.Position(),
                                     .depth = 2,
                                     .area = Rect::Centred({180, 180}),
                                     .on_press = [this] { Take(); }});
  LightUp(chapter_, focus, {}, Cursor::Get);
  AddButton(chapter_, content_,
            {.name = "obj_int_dialog_ho_button",
             .at = {0, 165},
             .text = "str_dialog_ho_take",
             .depth = 2,
             .on_press = [this] { Take(); }});
  dialog_ = Transition(dialog);
}

void CompletionDialog::Show(std::string_view search, Callback taken) {
  if (!IsAdded()) return;
  // The reward of an earlier search may still hang here and would show together with the new one.
  for (const Object& left_behind : reward_.Children()) left_behind.Park();
  const Object reward = chapter_.scene[Join("spr_", GetObjectName(search), "_win")];
  reward.AttachTo(reward_).SetPosition({0, 0}).SetActive(true).SetVisible(true).SetInput(false);
  // The longer side is fitted to 130: a reward of 260 x 100 is scaled by 0.5, while one of 40 x 40
  // would need 3.25 and stops at 2. The 1.0 prevents a division by zero for an object without
  // size.
  const double size = std::max({reward.Size().x, reward.Size().y, 1.0});
  reward_.SetScale(std::min(reward_size / size, most_enlarged));
  taken_ = std::move(taken);

  shown_at_ = chapter_.scene.Now();
  chapter_.platform.pointer.ForgetKept();
  PlaySound("win");
  content_.Animate(Property::Scale, {{0, slowing_down, 0, 0}, {show_time, slowing_down, 1, 1}});
  for (const Object& trumpet : trumpets_) {
    // Blow takes the current angle as its rest, so a swing cut off midway would shift every later
    // one unless the angle is reset first.
    trumpet.Stop(Property::Angle).SetAngle(-trumpet.Scale().x * trumpet_angle);
  }
  // Alpha stays at 0 for the first 0.3 s, so the content is seen only in the second half of its
  // growth.
  dialog_.Open({{Property::Alpha,
                 {{0, slowing_down, 0}, {show_time / 2, slowing_down, 0}, {show_time, slowing_down, 1}}}},
               true, [this] { Blow(); });
}

void CompletionDialog::Blow() const {
  for (const Object& trumpet : trumpets_) {
    // The scale's sign makes the two swing as mirror images: the left goes from 1.6 to 1.9, the
    // right from -1.6 to -1.9.
    const double rest = trumpet.Angle(), up = rest - trumpet.Scale().x * trumpet_swing;
    trumpet.Animate(
        Property::Angle,
        {{0.2, softly, up}, {0.4, softly, rest}, {0.6, softly, up}, {1.2, softly, up}, {1.5, softly, rest}});
  }
}

void CompletionDialog::Take() {
  if (!dialog_.IsOpen()) return;
  // Moved out first because Hide clears `taken_`. It is called last, so a callback that opens the
  // dialog again does not have its new state wiped.
  const Callback taken = std::exchange(taken_, {});
  Hide();
  if (taken) taken();
}

void CompletionDialog::Hide() {
  if (!dialog_.IsUp()) return;
  taken_ = {};
  PlaySound("get");
  content_.Animate(Property::Scale, {{show_time, speeding_up, 0, 0}});
  dialog_.Close({{Property::Alpha, {{show_time / 2, speeding_up, 0}, {show_time, speeding_up, 0}}}});
}

}  // namespace wendlecott
