// What stands behind the handles of the scene. Game code never sees it; the window reads it to draw.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "platform/looks.h"

namespace wendlecott {

// Game time in whole microseconds, so that it adds up exactly.
using Ticks = std::int64_t;

// One property, clip, countdown or stopwatch on its way.
struct Track {
  enum class What : std::uint8_t { Property, Clip, Countdown, Delay, Stopwatch };
  What what = What::Delay;
  Property property = Property::X;
  bool loop = false;
  bool offset = false;
  bool frozen = false;
  std::uint32_t node = 0;
  std::uint32_t life = 0;  // of this slot; a stale end is known by it
  Ticks start = 0;         // or, while frozen, the time already gone
  Ticks length = 0;
  std::uint64_t order = 0;  // in which it was started
  Keys keys;
  Callback end;
};

struct Node {
  static constexpr std::uint32_t none = ~0U;
  enum Channel { X, Y, ScaleX, ScaleY, Angle, Alpha, Tint, channel_count };

  std::array<double, channel_count> value = {0, 0, 1, 1, 0, 1};  // by channel; the tint has its own place
  std::array<std::uint32_t, channel_count> track = {none, none, none, none, none, none, none};
  Color tint;
  std::uint32_t parent = none;
  std::uint32_t life = 0;
  bool exists = false;
  bool layer = false;
  bool live = false;    // under a layer
  bool frozen = false;  // it or something above it is inactive or paused
  bool active = true;
  bool paused = false;
  bool visible = true;
  bool input = true;
  bool draggable = false;
  bool additive = false;
  Kind kind = Kind::Group;
  double depth = 0;
  std::uint64_t hung = 0;               // when; equally deep siblings stand in this order
  std::vector<std::uint32_t> children;  // as drawn, the lowest first

  Vec size;
  std::optional<Rect> area;
  std::optional<Rect> crop;
  std::string name;
  std::string picture;
  std::string text;
  TextStyle style;
  TextLayout layout;
  std::vector<Clip> clips;
  std::string clip;
  int frame = 0;
  std::uint32_t clip_track = none;
  std::uint32_t countdown = none;
  std::uint32_t stopwatch = none;
  double stopwatch_reading = 0;  // when it was started or stopped
  std::vector<std::uint32_t> delays;
  std::array<Handler, touch_count> handlers;
};

// An object as it is drawn.
struct Drawn {
  const Node& node;
  Transform transform;
  double alpha;
  Color tint;
  const Rect* crop;  // the part of the field that the objects above it leave; none leaves all
};

}  // namespace wendlecott
