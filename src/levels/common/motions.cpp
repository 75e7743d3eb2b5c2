#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr double swing_time = 0.2;
constexpr double lift_time = 0.4;
constexpr double shake_time = 0.4;
constexpr Vec item_size = {90, 90};

// The story goes on when the time is over, whatever becomes of the thing meanwhile.
void EndAfter(Story& story, double seconds, Callback end) {
  story.locks.Lock(true);
  story.timers.DelayFunc(seconds, [&story, end = std::move(end)] {
    story.locks.Lock(false);
    if (end) end();
  });
}

}  // namespace

void ShowItemAtWork(Story& story, Object item, Object place, Callback end) {
  const Object copy = place.Parent().Add({.kind = Kind::Picture,
                                          .at = place.Position(),
                                          .size = item_size,
                                          .depth = 50,
                                          .input = false,
                                          .picture = item.Picture()});
  copy.Animate(Property::Angle,
               {{0, 0, 0}, {swing_time, 3, 0.3}, {2 * swing_time, 3, -0.3}, {3 * swing_time, 3, 0}});
  copy.Animate(Property::Alpha, {{0, 0, 1}, {3 * swing_time, 0, 1}, {4 * swing_time, 1, 0}},
               [copy] { copy.Delete(); });
  EndAfter(story, 3 * swing_time, std::move(end));
}

void LiftAway(Story& story, Object thing, Callback end) {
  const double y = thing.Position().y;
  thing.Animate(Property::Y, {{0, 1, y}, {lift_time, 1, y - 24}});
  thing.Animate(Property::Alpha, {{0, 0, 1}, {lift_time, 1, 0}});
  EndAfter(story, lift_time, [thing, y, end = std::move(end)] {
    end();
    thing.SetY(y).SetAlpha(1);  // seen again only if it is still there
  });
}

void Shake(Story& story, Object thing, Callback end) {
  constexpr double tilt = 0.1;
  thing.Animate(Property::Angle,
                {{0, 3, 0}, {shake_time / 3, 3, tilt}, {shake_time * 2 / 3, 3, -tilt}, {shake_time, 3, 0}},
                {}, {.offset = true});
  EndAfter(story, shake_time, std::move(end));
}

}  // namespace wendlecott
