// Everything that the program draws for itself: frames, buttons, plates. Each is a few coats of paint, one
// over the other, drawn for the exact size in which it is seen, so that it is crisp everywhere.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "platform/window/bitmap.h"

namespace wendlecott {

enum class Shape {
  Round,    // a rectangle with round corners; with a large radius, a circle or a pill
  Scooped,  // a rectangle with corners cut inwards, as on a ticket
  Glow,     // a soft ellipse, brightest in its middle
  Tick,
  Holes,  // the holes of a film, above and below
};

enum class Grain { None, Wood, Paper };

// Lengths are field units, colours 0xAARRGGBB. A coat runs from its top colour to its bottom colour.
struct Coat {
  Shape shape = Shape::Round;
  double inset = 0;  // from the edge of the object; below 0 it reaches beyond it
  double radius = 0;
  double line = 0;  // the width of a line along the edge; 0 fills the shape
  double soft = 0;  // the edge fades over this width on both sides
  double drop = 0;  // how much lower it lies, for shadows
  std::uint32_t top = 0;
  std::uint32_t bottom = 0;
  Grain grain = Grain::None;
};

struct Frame {
  std::string_view name;  // a picture "frame:NAME" shows it
  std::vector<Coat> coats;
};

// Nothing when there is no frame of this name.
const Frame* FindFrame(std::string_view name);
// How far a frame's shadow reaches beyond the object, in field units.
double MarginOf(const Frame& frame);
// Draws a frame for an object of so many pixels, with the margin around it. A unit is the pixels of one
// field unit.
Bitmap DrawFrame(const Frame& frame, int width, int height, int margin, double unit);

}  // namespace wendlecott
