#include "core/player_settings.h"

namespace wendlecott {

namespace {

struct DialRow {
  Dial dial;
  std::string_view setting;
  Channel channel = Channel::Effects;  // unless it is the gamma
};
constexpr DialRow dials[] = {{Dial::Effects, "volume-effects", Channel::Effects},
                             {Dial::Ambience, "volume-ambience", Channel::Ambience},
                             {Dial::Music, "volume-music", Channel::Music},
                             {Dial::Voice, "volume-voice", Channel::Voice},
                             {Dial::Gamma, "gamma"}};

// Full screen and the effects are also options of the command line, by these names.
struct ToggleRow {
  std::string_view setting;
  bool opposite = false;  // the setting says what is off
};
constexpr ToggleRow toggles[] = {
    {"fullscreen"}, {"wide-screen"}, {"system-cursor", true}, {"weak-device", true}};

void Apply(Platform& platform, const DialRow& row, double value) {
  if (row.dial == Dial::Gamma) {
    platform.screen.gamma = value;
  } else {
    platform.sound.SetVolume(row.channel, value);
  }
}

void Apply(Platform& platform, Toggle toggle, bool on) {
  switch (toggle) {
    case Toggle::Fullscreen:
      platform.screen.SetFullscreen(on);
      break;
    case Toggle::WideScreen:
      platform.screen.SetWide(on);
      break;
    case Toggle::GameCursor:
      platform.screen.system_cursor = !on;
      break;
    case Toggle::AllEffects:
      platform.options.weak_device = !on;
      break;
  }
}

}  // namespace

double Get(const Platform& platform, Dial dial) {
  if (dial == Dial::Gamma) return platform.screen.gamma;
  return platform.sound.Volume(dials[static_cast<std::size_t>(dial)].channel);
}

void Set(Platform& platform, Dial dial, double value) {
  const DialRow& row = dials[static_cast<std::size_t>(dial)];
  Apply(platform, row, value);
  platform.settings.Set(row.setting, value);
}

bool Get(const Platform& platform, Toggle toggle) {
  switch (toggle) {
    case Toggle::Fullscreen:
      return platform.screen.Fullscreen();
    case Toggle::WideScreen:
      return platform.screen.Wide();
    case Toggle::GameCursor:
      return !platform.screen.system_cursor;
    case Toggle::AllEffects:
      return !platform.options.weak_device;
  }
  return false;
}

bool Set(Platform& platform, Toggle toggle, bool on) {
  Apply(platform, toggle, on);
  if (Get(platform, toggle) != on) return false;
  const ToggleRow& row = toggles[static_cast<std::size_t>(toggle)];
  platform.settings.Set(row.setting, on != row.opposite);
  return true;
}

Subscription RestorePlayerSettings(Platform& platform) {
  for (const DialRow& row : dials) {
    const double value = platform.settings[row.setting].Number(-1);
    if (value >= 0 && value <= 1) Apply(platform, row, value);
  }
  for (const Toggle toggle : {Toggle::WideScreen, Toggle::GameCursor}) {
    const ToggleRow& row = toggles[static_cast<std::size_t>(toggle)];
    Apply(platform, toggle, platform.settings[row.setting].Flag(!row.opposite) != row.opposite);
  }
  return platform.screen.mode_changed.Subscribe([&platform](bool fullscreen_changed, bool) {
    if (!fullscreen_changed) return;
    const ToggleRow& row = toggles[static_cast<std::size_t>(Toggle::Fullscreen)];
    platform.settings.Set(row.setting, platform.screen.Fullscreen());
    platform.settings.Save();
  });
}

}  // namespace wendlecott
