/*
 * Builds the parts below the game and joins them through callbacks, so that the scene can ask for
 * pictures and shapes without knowing who supplies them. Those callbacks hold the address of this
 * platform, which therefore has to stay where it was built.
 */
#include "platform/platform.h"

#include <filesystem>
#include <random>

#include "platform/drawings.h"

namespace wendlecott {

// Members are built in the order in which the struct declares them: options and log must stay
// ahead of the parts that take them.
Platform::Platform(Options chosen, std::function<void(std::string_view)> listener)
    : options(std::move(chosen)),
      log(std::move(listener)),
      strings(log),
      album(options.assets, log),
      random(options.seed.value_or(std::random_device()())),
      settings(log, options.data),
      profiles(log, options.data),
      sound(Recordings(options.assets)),
      shapes(options.assets),
      scene(log, strings),
      pointer(scene),
      flights(scene) {
  scene.picture_of = [this](std::string_view said) { return album.PictureOf(said); };
  scene.covers = [this](const std::string& picture, Vec size, Vec point) {
    return shapes.Cover(picture, size, point);
  };
  // Told when the place is set up, not when a player sees a blank card there.
  scene.on_new_picture = [this](const std::string& picture) {
    if (IsDrawing(picture) && !std::filesystem::is_regular_file(options.assets / FileOf(picture))) {
      log.Mistake("there is no picture '" + picture + "'");
    }
  };
  sound.on_missing = [this](std::string_view name) {
    log.Mistake("there is no sound '" + std::string(name) + "'");
  };
}

void Platform::Clear() {
  // Flights and pointer work on the scene, so they let go before it is emptied.
  flights.Reset();
  pointer.Reset();
  scene.Clear();
  sound.StopAll();
  device.cursor = CursorShape::Arrow;
}

void Platform::Report(Milestone milestone, std::string_view text) {
  if (options.IsTouch()) device.Ask("analytics " + std::to_string(static_cast<int>(milestone)), text);
}

}  // namespace wendlecott
