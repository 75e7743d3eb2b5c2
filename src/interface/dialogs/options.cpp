#include "interface/dialogs/options.h"

#include <utility>

#include "core/names.h"
#include "interface/dialogs/dialogs.h"

namespace wendlecott {

namespace {

constexpr Vec frame_size = {900, 660};
constexpr double heading_y = -272;
constexpr double first_row = -190;
constexpr double row_height = 56;
constexpr double slider_caption_x = -395;
constexpr double slider_x = -190;
constexpr double toggle_x = 130;
constexpr double mode_y = 122;
constexpr double mode_x = -247;
constexpr double button_y = 225;
constexpr double version_y = 285;

struct SliderRow {
  std::string_view name;
  Dial dial;
  AudioChannel channel = AudioChannel::Sfx;
};
constexpr SliderRow sliders[] = {{"mus", Dial::Music, AudioChannel::Mus},
                                 {"voc", Dial::Voice, AudioChannel::Voc},
                                 {"sfx", Dial::Effects, AudioChannel::Sfx},
                                 {"env", Dial::Ambience, AudioChannel::Env},
                                 {"gamma", Dial::Gamma}};

struct ToggleRow {
  std::string_view name;
  Toggle toggle;
  bool touch_too = false;  // touch devices have no choice of screen and cursor
};
constexpr ToggleRow toggles[] = {{"fullscreen", Toggle::Fullscreen},
                                 {"widescreen", Toggle::WideScreen},
                                 {"cursor", Toggle::GameCursor},
                                 {"perfmode", Toggle::AllEffects, true}};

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
             .on_press = [this] { dialogs_.gamemode.DialogWindowShow("options"); }});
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
  for (std::size_t row = 0; row < std::size(sliders); ++row) {
    const SliderRow& slider = sliders[row];
    window_.Add({.kind = Kind::Text,
                 .at = {slider_caption_x, RowY(row)},
                 .text = Join("str_options_", slider.name),
                 .style = theme::Wrapped(theme::button, 0, Align::Left)});
    Slider::Looks looks{
        .name = Join("dialog_options_", slider.name, "_scroll_slider"),
        .at = {slider_x, RowY(row)},
        .on_change = [this, &slider](double value) { Set(chapter_.platform, slider.dial, value); }};
    if (slider.dial != Dial::Gamma) {
      // A sample tells how loud it will be.
      const std::string sample = Join("common/ad_temp_", slider.name);
      looks.on_grab = [this, &slider, sample] { chapter_.audio.PlayAudio(slider.channel, sample, true); };
      looks.on_drop = [this, &slider, sample] { chapter_.audio.StopAudio(slider.channel, sample); };
    }
    sliders_[row] = Slider(chapter_, window_, std::move(looks));
  }
}

void OptionsDialog::AddToggles() {
  Platform& platform = chapter_.platform;
  for (std::size_t row = 0; row < std::size(toggles); ++row) {
    const Toggle toggle = toggles[row].toggle;
    toggles_[row] = CheckBox(chapter_, window_,
                             {.name = Join("dialog_options_", toggles[row].name),
                              .at = {toggle_x, RowY(row)},
                              .text = Join("str_options_", toggles[row].name),
                              .on_press = [this, &platform, toggle] {
                                PlayClick();
                                Set(platform, toggle, !Get(platform, toggle));
                                ShowToggles();
                              }});
    if (!toggles[row].touch_too && platform.options.IsTouch()) {
      toggles_[row].GetObject().Switch(false);
    }
  }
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
  const bool is_same = begun_with.empty() || begun_with == options.version;
  version_.SetText("str_options_version", {options.IsTouch() ? Join(options.version, " ", BuildVersion())
                                           : is_same         ? options.version
                                                             : Join(options.version, "/", begun_with)});
  ShowGameMode();
  ShowToggles();
  HoldStory(in_game);
  credits_.Switch(!is_busy());
  for (std::size_t row = 0; row < std::size(sliders); ++row) {
    sliders_[row].Set(Get(chapter_.platform, sliders[row].dial));
  }
}

void OptionsDialog::HoldStory(bool in_game) {
  if (in_game) Pause(true);
  // The sliders show and set how loud it is outside of a dialogue.
  was_fading_ |= chapter_.audio.IsFading();
  chapter_.audio.VolumeFadingOff();
  allow_zoom(false);
  film_waits_ = film_runs();
  if (film_waits_) chapter_.platform.sound.PauseAll(true);
}

// All that lies below the windows.
void OptionsDialog::Pause(bool paused) const {
  chapter_.scene.Pause(chapter_.level_layer, paused);
  for (const Object widget : chapter_.interface_hub.Children()) {
    if (widget.Depth() < dialogs_.windows.Root().Depth()) chapter_.scene.Pause(widget, paused);
  }
}

void OptionsDialog::ReleaseStory() {
  Pause(false);
  if (std::exchange(was_fading_, false)) chapter_.audio.VolumeFadingOn();
  allow_zoom(true);
  if (film_waits_) chapter_.platform.sound.PauseAll(false);
}

void OptionsDialog::Close() {
  chapter_.game.SaveProfile();
  chapter_.platform.settings.Save();
  chapter_.UpdatePerformanceMode();
  DialogWindowHide();
  ReleaseStory();
}

void OptionsDialog::GoToMenu() {
  chapter_.SaveInterfaceTimers();
  Close();
  chapter_.SetCursorAlways(Cursor::Default);
  chapter_.game.LevelSwitch("menu", "game");
}

void OptionsDialog::ShowCredits() {
  if (on_credits) on_credits();
  Close();
}

void OptionsDialog::ShowGameMode() const {
  mode_.SetText(Join("str_dialog_", gamemode_types[static_cast<std::size_t>(chapter_.profile().gamemode)]));
}

void OptionsDialog::ShowToggles() const {
  for (std::size_t row = 0; row < std::size(toggles); ++row) {
    toggles_[row].Set(Get(chapter_.platform, toggles[row].toggle));
  }
}

}  // namespace wendlecott
