// Puts the house together.
#include <exception>
#include <functional>
#include <iostream>
#include <memory>
#include <stdexcept>

#include "cheater/cheater.h"
#include "core/game.h"
#include "core/player_settings.h"
#include "levels/chapters.h"
#include "platform/files.h"
#include "platform/window/notice.h"
#include "platform/window/window.h"

namespace wendlecott {

namespace {

// Runs one game from claim to last save. The order of the locals matters, as they go in reverse:
// the cheater before the game it refers to, the game before the platform, and the claim on the
// folder last.
void Play(const Options& options) {
  // Two of them would write over each other's games.
  const FolderClaim claim(options.data);
  if (!claim.IsGranted()) {
    throw std::runtime_error("The game is running already, with the players in " + options.data.string() +
                             ".\n--data names another folder.");
  }
  std::function<void(std::string_view)> listener;
  if (options.developer) listener = [](std::string_view line) { std::cerr << line << '\n'; };
  Platform platform(options, listener);
  Window window(platform);
  // Held by name so that the subscription lasts until Play returns.
  const Subscription settings = RestorePlayerSettings(platform);
  Game game(platform, MakeChapter);
  const auto cheater = options.developer ? std::make_unique<Cheater>(game) : nullptr;
  game.Start(options.chapter);
  window.Run();
  // A failed save is thrown, so main shows it and the program ends with 1.
  if (!game.Close()) {
    throw std::runtime_error("Your last steps could not be saved in " + options.data.string() + ".");
  }
}

}  // namespace

}  // namespace wendlecott

int main(int count, char** arguments) {
  const auto [options, message, failed] = wendlecott::ReadOptions({arguments + 1, arguments + count});
  if (!message.empty()) (failed ? std::cerr : std::cout) << message << '\n';
  // No options means there is nothing to play: 1 after a failure, 0 if the message was all that
  // was wanted.
  if (!options) return failed ? 1 : 0;
  try {
    wendlecott::Play(*options);
    return 0;
  } catch (const std::exception& error) {
    wendlecott::ShowNotice(error.what());
    return 1;
  }
}
