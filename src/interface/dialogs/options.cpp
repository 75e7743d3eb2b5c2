/*
 * Shows the player's settings and applies each change at once, while saving waits for Close.
 * Sliders and check boxes are made from the tables DialRows and Toggles, and their place in the
 * vectors is their link back to those tables. Open fills everything from the platform and the
 * profile and holds the story; Close saves, hides and lets the story go on. The buttons to the
 * menu, to the game and to the credits all pass through Close, so none of them leaves the story
 * held.
 */
#include "interface/dialogs/options.h"

#include <utility>

#include "core/names.h"
#include "interface/dialogs/dialogs.h"

namespace wendlecott {

namespace {

constexpr Vec frame_size = {900, 660};
constexpr double heading_y = -272;
constexpr double first_row = -190;
constexpr double row_height = 56;  // five rows have room above the game mode
constexpr double slider_caption_x = -395;
constexpr double slider_x = -190;
constexpr double toggle_x = 130;
constexpr double mode_y = 122;
constexpr double mode_x = -247;
constexpr double button_y = 225;
constexpr double version_y = 285;

// Rows count from 0: the first lies at -190 and the fifth at 34, which leaves the line of the game
// mode at 122 free.
double RowY(std::size_t row) {
  return first_row + static_cast<double>(row) * row_height;
}

}  // namespace

void OptionsDialog::Build() {
  SetFrame(frame_size);
  window_.Add({.kind = Kind::Text, .at = {0, heading_y}, .text = "str_options", .style = theme::heading});
  AddSliders();
  AddToggles();

  window_.Add({.kind = Kind::Text,
               .at = {slider_caption_x, mode_y},
               .text = "str_options_gamemode",
               .style = theme::Wrapped(theme::button, 0, Align::Left)});
  mode_ = window_.Add({.name = "txt_dialog_options_button_gamemode_mode",
                       .kind = Kind::Text,
                       .at = {mode_x, mode_y},
                       .style = theme::Wrapped(theme::body, 0, Align::Left)});
  AddButton({.name = "dialog_options_button_gamemode",
             .at = {-45, mode_y},
             .size = {160, 54},
             .text = "str_options_change",
             .on_press = [this] { dialogs_.gamemode.Show("options"); }});
  credits_ = AddButton({.name = "dialog_options_button_credits",
                        .at = {225, mode_y},
                        .size = {230, 54},
                        .text = "str_options_credits",
                        .on_press = [this] { ShowCredits(); }});
  const auto add = [this](const char* side, double x, const char* text, Callback press) {
    return AddButton({.name = Join("dialog_options_button_", side),
                      .at = {x, button_y},
                      .size = {260, 60},
                      .text = text,
                      .on_press = std::move(press)});
  };
  to_menu_ = add("left", -150, "str_options_to_menu", [this] { GoToMenu(); });
  done_ = add("center", 0, "str_common_back", [this] { Close(); });
  to_game_ = add("right", 150, "str_options_to_game", [this] { Close(); });
  version_ = window_.Add(
      {.name = "txt_dialog_options_info", .kind = Kind::Text, .at = {0, version_y}, .style = theme::label});
  version_.SetTint(theme::faded);
}

void OptionsDialog::AddSliders() {
  for (const DialRow& row : DialRows()) {
    const double y = RowY(sliders_.size());
    // The number of sliders made so far is the number of the dial. DialRows must therefore follow
    // the order of Dial, on which Open relies again when it reads the values back.
    const auto dial = static_cast<Dial>(sliders_.size());
    window_.Add({.kind = Kind::Text,
                 .at = {slider_caption_x, y},
                 .text = Join("str_options_", row.name),
                 .style = theme::Wrapped(theme::button, 0, Align::Left)});
    Slider::Looks looks{.name = Join("dialog_options_", row.name, "_scroll_slider"),
                        .at = {slider_x, y},
                        .on_change = [this, dial](double value) { Set(chapter_.platform, dial, value); }};
    // Gamma has nothing to hear. The others play their sample from grab to drop; the handlers keep
    // a reference to the row, so the table must outlast the dialog.
    if (dial != Dial::Gamma) {
      // A sample tells how loud it will be.
      looks.on_grab = [this, &row] { chapter_.audio.Play(row.channel, row.sample, true); };
      looks.on_drop = [this, &row] { chapter_.audio.Stop(row.channel, row.sample); };
    }
    sliders_.emplace_back(chapter_, window_, std::move(looks));
  }
}

void OptionsDialog::AddToggles() {
  Platform& platform = chapter_.platform;
  for (const Toggle& toggle : Toggles()) {
    // The size is read before the new box is added, so the first toggle gets row 0.
    toggles_.emplace_back(chapter_, window_,
                          CheckBox::Looks{.name = Join("dialog_options_", toggle.name),
                                          .at = {toggle_x, RowY(toggles_.size())},
                                          .text = Join("str_options_", toggle.name),
                                          .on_press = [this, &platform, &toggle] {
                                            PlayClick();
                                            // Turns round the state the platform reports, not the
                                            // mark in the box. ShowToggles then reads all states
                                            // again, so the boxes show what really holds after the
                                            // change.
                                            Set(platform, toggle, !toggle.is_on(platform));
                                            ShowToggles();
                                          }});
    // On a touch device the box is only switched off, not left out: ShowToggles pairs toggles_
    // with Toggles() by index.
    if (!toggle.touch_too && platform.options.IsTouch()) toggles_.back().GetObject().Switch(false);
  }
  // The screen mode can change by other ways than these boxes, and they have to follow.
  screen_ = platform.screen.mode_changed.Subscribe([this](bool, bool) { ShowToggles(); });
}

void OptionsDialog::Open(std::string_view form) {
  const bool in_game = form == "game";
  to_menu_.Switch(in_game);
  to_game_.Switch(in_game);
  done_.Switch(!in_game);
  const Options& options = chapter_.platform.options;
  // An older player's record may have begun with another version.
  const std::string& begun_with = chapter_.profile().project_version;
  // A profile without a version counts as the same. Otherwise the present version comes first,
  // then the one the record began with; a touch device shows the build instead.
  const bool is_same = begun_with.empty() || begun_with == options.version;
  version_.SetText("str_options_version", {options.IsTouch() ? Join(options.version, " ", BuildVersion())
                                           : is_same         ? options.version
                                                             : Join(options.version, "/", begun_with)});
  ShowGameMode();
  ShowToggles();
  // Has to come before the sliders are set, because it raises music that a dialogue has lowered.
  HoldStory(in_game);
  credits_.Switch(!is_busy());
  for (std::size_t i = 0; i < sliders_.size(); ++i) {
    sliders_[i].Set(Get(chapter_.platform, static_cast<Dial>(i)));
  }
}

// Open can run again while the dialog is open, when the music is already raised. That is why
// was_lowered_ is joined with |= and not assigned: the first answer would be lost, and
// ReleaseStory would not lower the music again.
void OptionsDialog::HoldStory(bool in_game) {
  if (in_game) Pause(true);
  // The sliders show and set how loud it is outside of a dialogue.
  was_lowered_ |= chapter_.audio.IsLowered();
  chapter_.audio.RaiseMusic();
  allow_zoom(false);
  film_waits_ = film_runs();
  if (film_waits_) chapter_.platform.sound.PauseAll(true);
}

// All that lies below the windows. Some of it may lie above them again before it goes on.
void OptionsDialog::Pause(bool paused) const {
  chapter_.scene.Pause(chapter_.level_layer, paused);
  for (const Object widget : chapter_.interface_hub.Children()) {
    // Windows have to stay alive to be used, so only widgets of lesser depth than their root are
    // paused. Going on takes in all widgets, as depths may have changed meanwhile.
    const bool is_below = widget.Depth() < dialogs_.windows.Root().Depth();
    if (is_below || !paused) chapter_.scene.Pause(widget, paused);
  }
}

void OptionsDialog::ReleaseStory() {
  Pause(false);
  // The exchange clears the mark, so the next opening starts without it.
  if (std::exchange(was_lowered_, false)) chapter_.audio.LowerMusic();
  allow_zoom(true);
  // Sound goes on only if it was stopped here for a film.
  if (film_waits_) chapter_.platform.sound.PauseAll(false);
}

void OptionsDialog::Close() {
  chapter_.game.SaveProfile();
  chapter_.platform.settings.Save();
  chapter_.UpdatePerformanceMode();
  Hide();
  ReleaseStory();
}

void OptionsDialog::GoToMenu() {
  // The timers are saved while the chapter is still there, and before Close saves the profile.
  chapter_.SaveInterfaceTimers();
  Close();
  chapter_.SetCursorAlways(Cursor::Default);
  chapter_.game.SwitchTo("menu", "game");
}

void OptionsDialog::ShowCredits() {
  // The handler is optional; without one the button just closes the dialog.
  if (on_credits) on_credits();
  Close();
}

void OptionsDialog::ShowGameMode() const {
  // The game mode dialog calls this after it has stored a mode, so that the line is right when it
  // was opened from here.
  mode_.SetText(Join("str_dialog_", gamemode_types[static_cast<std::size_t>(chapter_.profile().gamemode)]));
}

void OptionsDialog::ShowToggles() const {
  for (std::size_t i = 0; i < toggles_.size(); ++i) {
    toggles_[i].Set(Toggles()[i].is_on(chapter_.platform));
  }
}

}  // namespace wendlecott
