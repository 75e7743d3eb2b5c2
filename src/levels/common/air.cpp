/*
 * Adds small looping movements to a scene: a glow that flickers, banks of mist and clouds of
 * steam. Each is built from child objects whose animations loop by themselves, so nothing has to
 * be called again. The last function ties an object's active state to the weak-device option.
 */
#include "levels/common/air.h"

#include "core/names.h"

namespace wendlecott {

void AddFlicker(Object parent, const Flame& flame) {
  parent
      .Add({.kind = Kind::Picture,
            .at = flame.at,
            .size = {flame.size, flame.size},
            .alpha = 0.45,
            .picture = "frame:glow"})
      .SetAdditive(true)
      .Animate(Property::Alpha,
               {{0, softly, 0.45}, {1.7, softly, 0.3}, {2.1, softly, 0.42}, {4, softly, 0.45}}, {},
               {.loop = true});
}

void AddMist(Object parent) {
  constexpr int banks = 5;
  constexpr double left = (Screen::field_width - Screen::wide_width) / 2;
  for (int bank = 0; bank < banks; ++bank) {
    // Banks stand 290 apart. Even ones lie at 700 and drift 90 to the right, odd ones at 520 and
    // drift left, so neighbours move against each other.
    const double x = left + 120 + bank * 290, way = bank % 2 == 0 ? 90 : -90;
    parent
        .Add({.kind = Kind::Picture,
              .at = {x, bank % 2 == 0 ? 700.0 : 520.0},
              .size = {820, 130},
              .alpha = 0.2,
              .tint = {0.6, 0.7, 1},
              .picture = "frame:glow"})
        .Animate(Property::X, {{0, softly, x}, {14, softly, x + way}, {28, softly, x}}, {}, {.loop = true});
  }
}

Object AddSteam(Object parent, Vec water, double width) {
  constexpr int clouds = 7;
  const Motion always = {.loop = true};
  const Object steam = parent.Add({.at = water, .input = false});
  // Stepping by 3 modulo 7 gives the slots 0, 3, 6, 2, 5, 1, 4, one for each cloud. A count
  // divisible by 3 would put several clouds in one slot.
  for (int cloud = 0; cloud < clouds; ++cloud) {
    // Neighbours rise at different times, and no two of them together for long.
    const double x = (cloud * 3 % clouds / (clouds - 1.0) - 0.5) * width;
    const double up = 2.4 + 0.27 * cloud, size = width * 0.4;
    // Alpha is 0 at both ends of the loop, which hides the jump from the top back to the water.
    steam.Add({.kind = Kind::Picture, .size = {size, size}, .picture = "steam_cloud"})
        .Animate(Property::Position, {{0, evenly, x, 0}, {up, evenly, x * 1.1, -0.6 * width}}, {}, always)
        .Animate(Property::Scale, {{0, evenly, 0.5, 0.5}, {up, evenly, 1.2, 1.2}}, {}, always)
        .Animate(Property::Alpha, {{0, evenly, 0}, {up / 3, evenly, 1}, {up, evenly, 0}}, {}, always);
  }
  return steam;
}

void SpareWeakDevices(Story& story, Object room, Object moving) {
  const auto update = [&story, moving] { moving.SetActive(!story.platform.options.weak_device); };
  story.events.AddSubscriber(Join("update_performance_mode_", GetObjectName(room.Name())), update);
  // The subscription only covers later changes, so the present setting is applied here.
  update();
}

}  // namespace wendlecott
