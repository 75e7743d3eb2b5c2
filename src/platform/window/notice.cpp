#include "platform/window/notice.h"

#include <SDL.h>
#include <unistd.h>

#include <cstdlib>
#include <iostream>

namespace wendlecott {

void ShowNotice(const std::string& text) {
  std::cerr << text << '\n';
  // A desktop that starts a program says so in its environment.
  const bool from_desktop = std::getenv("DESKTOP_STARTUP_ID") || std::getenv("GIO_LAUNCHED_DESKTOP_FILE");
  if (!from_desktop || isatty(STDERR_FILENO)) return;
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, program_title, text.c_str(), nullptr);
}

}  // namespace wendlecott
