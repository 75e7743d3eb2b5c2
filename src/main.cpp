// Puts the house together.
#include <exception>
#include <iostream>

#include "platform/platform.h"
#include "platform/window/window.h"

namespace wendlecott {

namespace {

void SetOpening(Platform& platform) {
  const Object room = platform.scene.AddLayer("room", 0);
  room.Add({.name = "wall",
            .kind = Kind::Picture,
            .at = {512, 384},
            .size = {1366, 768},
            .picture = "#4a3526 #1c120c"});
  room.Add({.name = "lamp_light",
            .kind = Kind::Picture,
            .at = {512, 330},
            .size = {1000, 760},
            .alpha = 0.5,
            .picture = "frame:glow"});
  room.Add(
      {.name = "desk", .kind = Kind::Picture, .at = {512, 330}, .size = {220, 220}, .picture = "🕵️"});
  room.Add({.name = "title",
            .kind = Kind::Text,
            .at = {512, 520},
            .plain_text = "Wendlecott",
            .style = {.font = Font::Title, .size = 72, .color = {0.94, 0.84, 0.6}, .outline = true}});
}

int Play(const Options& options) {
  Platform platform(options);
  if (options.developer) platform.log.sink = [](std::string_view line) { std::cerr << line << '\n'; };
  Window window(platform);
  SetOpening(platform);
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
