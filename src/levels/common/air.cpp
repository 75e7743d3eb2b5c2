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

void SpareWeakDevices(Story& story, Object room, Object moving) {
  const auto update = [&story, moving] { moving.SetActive(!story.platform.options.weak_device); };
  story.events.AddSubscriber(Join("update_performance_mode_", GetObjectName(room.Name())), update);
  update();
}

}  // namespace wendlecott
