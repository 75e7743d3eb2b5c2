// What the console can do in the running game: one table each of what can be called, what an object has, and
// what the game has.
#pragma once

#include <string>
#include <string_view>

#include "core/game.h"

namespace wendlecott {

// Runs a whole line or, when any part of it doesn't fit, nothing of it. What it says also stands in the log.
struct CommandResult {
  bool done = false;
  std::string answer = {};
};
CommandResult RunCommandLine(Game& game, std::string_view line);

}  // namespace wendlecott
