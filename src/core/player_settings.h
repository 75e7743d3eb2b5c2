// What a player sets in the options, for all profiles: it takes effect at once, and again at the next start.
// A row of these tables is all that the options need to offer a setting; its text is "str_options_NAME".
#pragma once

#include <span>
#include <string_view>

#include "core/audio.h"
#include "platform/platform.h"

namespace wendlecott {

// Each from 0 to 1, in the order of the rows.
enum class Dial { Music, Voice, Effects, Ambience, Gamma };

struct DialRow {
  std::string_view name;
  std::string_view setting;
  AudioChannel channel = AudioChannel::Effects;  // unless it is the gamma
  std::string_view sample = {};                  // tells how loud it will be
};
std::span<const DialRow> DialRows();

struct Toggle {
  std::string_view name;
  std::string_view setting;
  bool (*is_on)(const Platform&);
  void (*set)(Platform&, bool on);
  bool is_option = false;  // of the command line too, by the name of its setting
  bool says_off = false;   // the setting says what is off
  bool touch_too = false;  // touch devices have no choice of screen and cursor
};
std::span<const Toggle> Toggles();

double Get(const Platform& platform, Dial dial);
// They reach the disk with platform.settings.Save().
void Set(Platform& platform, Dial dial, double value);
// Nothing is kept when the machine refuses.
void Set(Platform& platform, const Toggle& toggle, bool on);

// For the start of the program; options are in force already. Full screen can also be switched by a key; it
// is kept for as long as the subscription lives.
[[nodiscard]] Subscription RestorePlayerSettings(Platform& platform);

}  // namespace wendlecott
