/*
 * Two tables tie each volume, the gamma and each switch to a settings key and to the platform
 * state that it changes. Both forms of Set change the live state and then write the key, and leave
 * saving to the caller. RestorePlayerSettings reads the keys back at the start and applies them.
 * The subscription it returns follows changes of the screen mode, and saves by itself.
 */
#include "core/player_settings.h"

namespace wendlecott {

namespace {

constexpr std::string_view fullscreen = "fullscreen";

// By another name than the water of a room, which goes on.
constexpr std::string_view water_sample = "../ambience/water";

// Dial values serve as indices into this table, so a row moved without its enum value would turn
// another channel.
constexpr DialRow dials[] = {{"mus", "volume-music", AudioChannel::Music, music_sample},
                             {"voc", "volume-voice", AudioChannel::Voice, "slider_sample"},
                             {"sfx", "volume-effects", AudioChannel::Effects, "slider_sample"},
                             {"env", "volume-ambience", AudioChannel::Ambience, water_sample},
                             {"gamma", "gamma"}};

constexpr Toggle toggles[] = {
    {.name = "fullscreen",
     .setting = fullscreen,
     .is_on = [](const Platform& platform) { return platform.screen.Fullscreen(); },
     .set = [](Platform& platform, bool on) { platform.screen.SetFullscreen(on); },
     .is_option = true},
    {.name = "widescreen",
     .setting = "wide-screen",
     .is_on = [](const Platform& platform) { return platform.screen.Wide(); },
     .set = [](Platform& platform, bool on) { platform.screen.SetWide(on); }},
    {.name = "cursor",
     .setting = "system-cursor",
     .is_on = [](const Platform& platform) { return !platform.screen.system_cursor; },
     .set = [](Platform& platform, bool on) { platform.screen.system_cursor = !on; },
     .says_off = true},
    {.name = "perfmode",
     .setting = "weak-device",
     .is_on = [](const Platform& platform) { return !platform.options.weak_device; },
     .set = [](Platform& platform, bool on) { platform.options.weak_device = !on; },
     .is_option = true,
     .says_off = true,
     .touch_too = true}};

// The gamma has to be caught first: its row carries the default channel, so it would otherwise
// change the effects volume.
void Apply(Platform& platform, Dial dial, double value) {
  if (dial == Dial::Gamma) {
    platform.screen.gamma = value;
  } else {
    platform.sound.SetVolume(OutputOf(dials[static_cast<std::size_t>(dial)].channel), value);
  }
}

}  // namespace

std::span<const DialRow> DialRows() {
  return dials;
}

std::span<const Toggle> Toggles() {
  return toggles;
}

double Get(const Platform& platform, Dial dial) {
  if (dial == Dial::Gamma) return platform.screen.gamma;
  return platform.sound.Volume(OutputOf(dials[static_cast<std::size_t>(dial)].channel));
}

void Set(Platform& platform, Dial dial, double value) {
  Apply(platform, dial, value);
  platform.settings.Set(dials[static_cast<std::size_t>(dial)].setting, value);
}

void Set(Platform& platform, const Toggle& toggle, bool on) {
  toggle.set(platform, on);
  // The state is asked again, and the key keeps its old value if the change didn't take. For
  // "cursor" switched on, true != true stores false under "system-cursor".
  if (toggle.is_on(platform) == on) platform.settings.Set(toggle.setting, on != toggle.says_off);
}

Subscription RestorePlayerSettings(Platform& platform) {
  for (std::size_t i = 0; i < std::size(dials); ++i) {
    // A missing key gives -1, which fails the range check and leaves the platform's own value in
    // force; so does 1.5.
    const double value = platform.settings[dials[i].setting].Number(-1);
    if (value >= 0 && value <= 1) Apply(platform, static_cast<Dial>(i), value);
  }
  for (const Toggle& toggle : toggles) {
    if (toggle.is_option) continue;
    // A missing key means on for both kinds of row: with says_off it reads false, and false !=
    // true is on.
    toggle.set(platform, platform.settings[toggle.setting].Flag(!toggle.says_off) != toggle.says_off);
  }
  return platform.screen.mode_changed.Subscribe([&platform](bool fullscreen_changed, bool) {
    if (!fullscreen_changed) return;
    platform.settings.Set(fullscreen, platform.screen.Fullscreen());
    platform.settings.Save();
  });
}

}  // namespace wendlecott
