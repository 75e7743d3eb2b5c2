// Paints the drawings of the assets folder. Each says in its first tag how it is to be seen.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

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

}  // namespace wendlecott
