#include "interface/moving_picture.h"

#include <cmath>
#include <numbers>

#include "core/names.h"
#include "interface/kit.h"
#include "platform/drawings.h"
#include "platform/files.h"

namespace wendlecott {

namespace {

constexpr Motion again = {.loop = true};

// There and back in the given time, again and again; it begins as it was drawn.
void Sway(Object part, double angle, double time) {
  part.Animate(Property::Angle,
               {{0, evenly, 0},
                {time / 4, slowing_down, angle},
                {time * 3 / 4, softly, -angle},
                {time, speeding_up, 0}},
               {}, again);
}

void Bob(Object part, Vec by, double time) {
  part.Animate(Property::Position, {{0, evenly, 0, 0}, {time / 2, softly, by.x, by.y}, {time, softly, 0, 0}},
               {}, again);
}

void Turn(Object part, double time) {
  part.Animate(Property::Angle,
               {{0, evenly, 0}, {std::abs(time), evenly, std::copysign(2 * std::numbers::pi, time)}}, {},
               again);
}

// Three falls, none like the other.
void Flicker(Object part, double least, double time) {
  const double less = std::lerp(least, 1, 0.5), little = std::lerp(least, 1, 0.2);
  part.Animate(Property::Alpha,
               {{0, evenly, 1},
                {time * 0.3, softly, least},
                {time * 0.9, softly, 1},
                {time * 1.5, softly, less},
                {time * 1.8, softly, 1},
                {time * 2.2, softly, little},
                {time * 3, softly, 1}},
               {}, again);
}

// Each way of moving has an object of its own, around the same point.
void Move(Object moved, Object swung, const Moves& moves, double seconds) {
  const Vec at = moved.Position(), to = at + moves.by;
  if (to != at) moved.Animate(Property::Position, {{0, evenly, at.x, at.y}, {seconds, evenly, to.x, to.y}});
  if (moves.grows != 1) {
    Keys keys = {{0, evenly, 1, 1}, {seconds, evenly, moves.grows, moves.grows}};
    // A picture is made in the size that it has at the end, when what shrinks is out of sight.
    if (moves.grows < 1) keys.push_back({seconds, evenly, 1, 1});
    moved.Animate(Property::Scale, keys);
  }
  if (moves.bob_time > 0) Bob(swung, moves.bobs, moves.bob_time);
  if (moves.sway_time > 0) Sway(swung, moves.sways, moves.sway_time);
  if (moves.turn_time != 0) Turn(swung, moves.turn_time);
  if (moves.flicker_time > 0) Flicker(swung, moves.flickers, moves.flicker_time);
}

}  // namespace

void AddMovingPicture(const Chapter& chapter, Object parent, std::string_view picture, Vec size,
                      double seconds) {
  const Layers layers = InLayers(ReadWhole(chapter.platform.options.assets / picture));
  for (const std::string& mistake : layers.mistakes) {
    chapter.platform.log.Mistake(Join(picture, ": ", mistake));
  }
  if (layers.moves.empty()) AddPicture(parent, picture, {}, size);  // which tells what is wrong
  std::size_t number = 0;
  for (const Moves& moves : layers.moves) {
    const Vec about = moves.about - size * 0.5;
    const Object moved = parent.Add({.at = about});
    const Object swung = moved.Add({});
    AddPicture(swung, LayerOf(picture, number++), Vec() - about, size);
    Move(moved, swung, moves, seconds);
  }
}

}  // namespace wendlecott
