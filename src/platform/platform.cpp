#include "platform/platform.h"

#include <random>

namespace wendlecott {

Platform::Platform(Options chosen)
    : options(std::move(chosen)),
      strings(log),
      random(options.seed.value_or(std::random_device()())),
      settings(log, options.data),
      profiles(log, options.data),
      scene(log, strings),
      pointer(scene),
      flights(scene) {}

void Platform::Clear() {
  flights.Reset();
  pointer.Reset();
  scene.Clear();
  sound.StopAll();
  device.cursor = CursorShape::Arrow;
}

void Platform::Report(int deed, std::string_view text) {
  if (options.IsTouch()) device.Ask("analytics " + std::to_string(deed), text);
}

}  // namespace wendlecott
