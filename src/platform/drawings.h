// Paints the drawings of the assets folder. Each says in its first tag how it is to be seen.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/geometry.h"

namespace wendlecott {

// Whether the picture of an object is a drawing, a file below the assets folder.
bool IsDrawing(std::string_view picture);

// What the first tag says: AttributeOf(drawing, "viewBox"). Empty when it doesn't.
std::string_view AttributeOf(std::string_view drawing, std::string_view name);

// How a drawing comes into an area of another shape, by its preserveAspectRatio. It keeps its shape ("meet",
// or not said), fills the area, and what is too much is cut off ("slice"), or may have any shape ("none").
enum class Fit { Within, Over, Stretched };
Fit FitOf(std::string_view drawing);
// Whether it is a thing of its own, which throws a shadow. One that says how it fits, or by data-depth how
// near it is among others, is a part of a larger picture.
bool StandsFree(std::string_view drawing);

// A sketch has the lines of a drawing only, on paper.
enum class Manner { Painted, Sketched };

// Every pixel is 0xAARRGGBB, row by row, and its colour is dimmed by its alpha. Throws std::runtime_error
// with the reason when the drawing can't be read.
std::vector<std::uint32_t> PaintDrawing(std::string_view drawing, int width, int height, Fit fit,
                                        Manner manner = Manner::Painted);

// What a part of a drawing does while it is seen, as its data-moves says (src/README.md, Pictures). Places
// are the drawing's own; a time of 0 is none.
struct Moves {
  Vec about = {};
  Vec by = {};
  double grows = 1;
  double sways = 0, sway_time = 0;
  Vec bobs = {};
  double bob_time = 0;
  double turn_time = 0;
  double flickers = 1, flicker_time = 0;
  friend bool operator==(const Moves&, const Moves&) = default;
};

// A drawing in layers, the farthest first: each part that moves, and what stands still between two of them.
struct Layers {
  std::vector<Moves> moves;
  std::vector<std::string> mistakes;  // in what the parts say
};
Layers InLayers(std::string_view drawing);

// The picture text of a layer, and the file that a picture text names.
std::string LayerOf(std::string_view drawing, std::size_t number);
std::string_view FileOf(std::string_view picture);

// All of a layer that may come into sight, and no more: what moves is whole, also beyond the edges.
struct PaintedLayer {
  int x = 0, y = 0;  // from the corner of the drawing
  int width = 0, height = 0;
  std::vector<std::uint32_t> pixels = {};
};
// The whole drawing would have the given size. Throws as PaintDrawing does.
PaintedLayer PaintLayer(std::string_view drawing, std::size_t number, int width, int height);

}  // namespace wendlecott
