// How much help the game gives. One table says it for the three fixed modes; the custom mode has switches.
#pragma once

#include <array>

#include "core/profile.h"

namespace wendlecott {

enum class Help { Skip, Hint, Cursor, PlusSign, Sparkles, Tutorial, MapTasks, Remarks };

struct HelpRow {
  bool casual;
  bool advanced;
  bool hardcore;
  bool CustomMode::*custom;
};

// In the order of Help.
constexpr std::array<HelpRow, 8> help_rows = {{
    {true, true, false, &CustomMode::skip},
    {true, true, false, &CustomMode::hint},
    {true, true, false, &CustomMode::cursor},
    {true, true, true, &CustomMode::plus_inv},
    {true, true, true, &CustomMode::sparkle_area},
    {true, false, false, &CustomMode::tutorial},
    {true, true, false, &CustomMode::tasks},
    {true, true, false, &CustomMode::text},
}};

inline bool Allows(const ProfileState& profile, Help help) {
  const HelpRow& row = help_rows[static_cast<std::size_t>(help)];
  switch (profile.gamemode) {
    case GameMode::Casual:
      return row.casual;
    case GameMode::Advanced:
      return row.advanced;
    case GameMode::Hardcore:
      return row.hardcore;
    case GameMode::Custom:
      return profile.gamemode_custom.*row.custom;
  }
  return true;
}

}  // namespace wendlecott
