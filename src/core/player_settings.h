// What a player sets in the options, for all profiles: it takes effect at once, and again at the next start.
#pragma once

#include "platform/platform.h"

namespace wendlecott {

enum class Dial { Effects, Ambience, Music, Voice, Gamma };  // each from 0 to 1
enum class Toggle { Fullscreen, WideScreen, GameCursor, AllEffects };

double Get(const Platform& platform, Dial dial);
bool Get(const Platform& platform, Toggle toggle);
// They reach the disk with platform.settings.Save().
void Set(Platform& platform, Dial dial, double value);
// False when the machine refused; all is as it was then.
bool Set(Platform& platform, Toggle toggle, bool on);

// For the start of the program. Full screen and the effects are options, so they are in force already. Full
// screen can also be switched by a key; it is kept for as long as the subscription lives.
[[nodiscard]] Subscription RestorePlayerSettings(Platform& platform);

}  // namespace wendlecott
