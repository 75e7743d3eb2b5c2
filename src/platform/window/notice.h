// A message for a player who has no window of the game before him.
#pragma once

#include <string>

namespace wendlecott {

// How the program calls itself on the desktop.
constexpr const char* program_title = "The Wendlecott Case";

// On the terminal from which the game was started, or else in a box on the screen.
void ShowNotice(const std::string& text);

}  // namespace wendlecott
