/*
 * Helps when charged and then recharges. A countdown on root_ alone decides whether it is charged;
 * the light and the shade are animated beside it over the same seconds. Spend starts a full
 * recharge and Reload one from a fraction, and GetTime gives such a fraction back. ShowCharge
 * derives what is visible from the countdown and the game mode, so it has to run after either
 * changes.
 */
#include "interface/hud/recharge_button.h"

#include <algorithm>
#include <cmath>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double usual_seconds = 60;
constexpr double fade_time = 0.3;
constexpr double flash_time = 0.6;
constexpr double pulse_time = 2.4;

constexpr Vec lamp_at = {0, -12};
constexpr Vec window_size = {78, 53};  // around the lamp, above the name
constexpr double window_top = -39;
constexpr double glow_size = 120;
constexpr double barred_size = 60;

}  // namespace

void RechargeButton::Build() {
  HudButton::Build();
  // For the name "int_button_hint" this is "obj_int_button_hint_button"; the object named in the
  // looks must match it.
  const Object button = chapter_.scene[Join("obj_", Name(), "_button")];
  glow_ = AddPicture(button, "frame:glow", lamp_at, {glow_size, glow_size});
  glow_.SetAdditive(true).Animate(
      Property::Alpha, {{0, softly, 0.35}, {pulse_time / 2, softly, 0.9}, {pulse_time, softly, 0.35}}, {},
      {.loop = true});
  // Light rises behind the lamp, and the shade over it goes.
  charge_ = button.Add({.at = {0, window_top + window_size.y}, .input = false});
  // The picture hangs above its parent, which sits at the bottom of the window, so scaling the
  // parent makes the light grow upwards. The shade hangs below a parent at the top and shrinks
  // towards it, so the two meet at one line.
  AddPicture(charge_, "#cc8a38 #8f5226", {0, -window_size.y / 2}, window_size);
  shade_ = button.Add({.at = {0, window_top}, .depth = 2, .input = false});
  AddPicture(shade_, "#000000", {0, window_size.y / 2}, window_size, 0.65);
  barred_ = AddPicture(button, "barred_sign", lamp_at, {barred_size, barred_size}).SetDepth(3);
  flash_ = AddPicture(button, "frame:glow", lamp_at, {glow_size, glow_size}, 0).SetDepth(4);
  flash_.SetAdditive(true);
  // The button starts transparent and stays so until Show.
  shown_ = Transition(button.SetAlpha(0));
  ShowCharge();

  mode_ = chapter_.mode_changed.Subscribe([this](GameMode mode) {
    // What is still to run becomes the same part of the new time.
    if (mode != GameMode::Hardcore && !IsCharged()) Reload(GetTime());
    ShowCharge();
  });
}

void RechargeButton::Click() {
  // spent_at_ starts far in the past, so a click before the first Spend passes.
  if (chapter_.scene.Now() - spent_at_ > hand::patience) HudButton::Click();
}

void RechargeButton::Show() {
  if (IsAdded() && !shown_.IsUp()) shown_.Open({{Property::Alpha, {{fade_time, softly, 1}}}}, false);
}

void RechargeButton::Hide() {
  if (shown_.IsUp()) shown_.Close({{Property::Alpha, {{fade_time, softly, 0}}}});
}

double RechargeButton::FullTime() const {
  const ProfileState& profile = chapter_.profile();
  const RechargeTimes& seconds = chapter_.platform.options.*recharge_.seconds;
  if (profile.gamemode == GameMode::Casual) return seconds.casual;
  if (profile.gamemode == GameMode::Advanced) return seconds.advanced;
  // A forbidden help still needs a time for its countdown, and gets 60 seconds.
  return Allows(profile, recharge_.help) ? profile.gamemode_custom.*recharge_.custom_seconds : usual_seconds;
}

void RechargeButton::Reload(double fraction) {
  if (!IsAdded()) return;
  const double full_time = FullTime();
  // Whole seconds; the smallest error of a fraction must not cost one.
  const double left = std::floor(std::clamp(fraction, 0.0, 1.0) * full_time + 1e-6);
  // Less than one second counts as charged: 0.01 of 60 seconds is 0.6, which is rounded down to 0.
  if (left > 0) {
    full_time_ = full_time;
    // Taken from the rounded seconds, so that the picture agrees with the countdown: half of 45
    // seconds gives 22, and the shade starts at 22/45.
    const double part = left / full_time;
    shade_.Animate(Property::ScaleY, {{0, evenly, part}, {left, evenly, 0}});
    charge_.Animate(Property::ScaleY, {{0, evenly, 1 - part}, {left, evenly, 1}});
    root_.Countdown(left, [this] {
      ShowCharge();
      // The countdown also runs while the button is hidden, but then ends without a sound.
      if (shown_.IsUp() && !recharge_.charged_sound.empty()) PlaySound(recharge_.charged_sound);
    });
  } else {
    root_.StopCountdown();
  }
  ShowCharge();
}

double RechargeButton::GetTime() const {
  // Divides by the time this countdown began with, as the mode may have changed since: 30 seconds
  // left of 60 give 0.5, and Reload makes that 45 of a new 90. The check also avoids dividing by 0
  // before the first recharge.
  return IsCharged() ? 0 : root_.CountdownLeft() / full_time_;
}

void RechargeButton::Spend() {
  if (!IsAdded()) return;
  spent_at_ = chapter_.scene.Now();
  flash_.Animate(Property::Alpha, {{0, evenly, 1}, {flash_time, speeding_up, 0}});
  flash_.Animate(Property::Scale, {{0, evenly, 1, 1}, {flash_time, slowing_down, 2, 2}});
  if (!recharge_.spent_sound.empty()) PlaySound(recharge_.spent_sound);
  Reload(1);
}

void RechargeButton::ShowCharge() const {
  const bool allowed = Allows(chapter_.profile(), recharge_.help);
  // A forbidden help that is charged has neither glow nor shade, just the barred sign.
  glow_.SetVisible(allowed && IsCharged());
  shade_.SetVisible(!IsCharged());
  charge_.SetVisible(!IsCharged());
  barred_.SetVisible(!allowed);
}

}  // namespace wendlecott
