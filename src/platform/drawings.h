// Paints the drawings of the assets folder.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace wendlecott {

// How a picture comes into an area of another shape.
enum class Fit { Within, Over, Stretched };
// The drawing of a place fills its area, and what is too much is cut off. A thing keeps its shape, unless its
// drawing says that it is only a part of something and may have any.
Fit FitOf(std::string_view picture, std::string_view drawing);

// A sketch has the lines of a drawing only, on paper.
enum class Manner { Painted, Sketched };

// Every pixel is 0xAARRGGBB, row by row, and its colour is dimmed by its alpha. Throws std::runtime_error
// with the reason when the drawing can't be read.
std::vector<std::uint32_t> PaintDrawing(std::string_view drawing, int width, int height, Fit fit,
                                        Manner manner = Manner::Painted);

}  // namespace wendlecott
