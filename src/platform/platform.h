// Everything below the game: one of each part, and the step that drives them all.
#pragma once

#include "platform/album.h"
#include "platform/device.h"
#include "platform/flights.h"
#include "platform/log.h"
#include "platform/options.h"
#include "platform/pointer.h"
#include "platform/profiles.h"
#include "platform/random.h"
#include "platform/scene.h"
#include "platform/settings.h"
#include "platform/shapes.h"
#include "platform/sound.h"
#include "platform/strings.h"

namespace wendlecott {

enum class Milestone : int;  // named by the game

struct Platform {
  // The listener hears the log from its first line on.
  explicit Platform(Options chosen, std::function<void(std::string_view)> listener = {});
  Platform(const Platform&) = delete;
  Platform& operator=(const Platform&) = delete;

  // The whole main loop. A window calls it once a picture, a test as it likes.
  void Advance(double seconds) {
    scene.Advance(seconds * speed);
    sound.Advance(seconds);
    frame_ended.Send();
  }
  Signal<> frame_ended;
  double speed = 1;  // of the game's time
  // Ends everything that runs or is heard; settings and profiles stay.
  void Clear();
  // Touch devices report what players do.
  void Report(Milestone milestone, std::string_view text = "");

  Options options;
  Log log;
  Strings strings;
  Album album;
  Random random;
  Settings settings;
  Profiles profiles;
  Screen screen;
  Device device;
  Sound sound;
  Shapes shapes;
  Scene scene;
  Pointer pointer;
  Flights flights;
};

}  // namespace wendlecott
