// Puts the house together.
#include <exception>
#include <iostream>

#include "core/game.h"
#include "core/player_settings.h"
#include "levels/chapters.h"
#include "platform/window/window.h"

namespace wendlecott {

namespace {

int Play(const Options& options) {
  Platform platform(options);
  if (options.developer) platform.log.sink = [](std::string_view line) { std::cerr << line << '\n'; };
  Window window(platform);
  const Subscription settings = RestorePlayerSettings(platform);
  Game game(platform, MakeChapter);
  game.Start(options.chapter);
  window.Run();
  return 0;
}

}  // namespace

}  // namespace wendlecott

int main(int count, char** arguments) {
  const auto [options, message, failed] = wendlecott::ReadOptions({arguments + 1, arguments + count});
  if (!message.empty()) (failed ? std::cerr : std::cout) << message << '\n';
  if (!options) return failed ? 1 : 0;
  try {
    return wendlecott::Play(*options);
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}
