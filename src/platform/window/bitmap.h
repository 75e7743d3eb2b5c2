// A picture in memory, made by the program or read from a file, before it becomes a texture.
#pragma once

#include <cstdint>
#include <vector>

struct SDL_Surface;

namespace wendlecott {

// Every pixel is 0xAARRGGBB.
struct Bitmap {
  Bitmap() = default;
  Bitmap(int columns, int rows)
      : width(columns),
        height(rows),
        pixels(static_cast<std::size_t>(columns) * static_cast<std::size_t>(rows)) {}

  std::uint32_t* Row(int y) { return pixels.data() + static_cast<std::ptrdiff_t>(y) * width; }
  const std::uint32_t* Row(int y) const { return pixels.data() + static_cast<std::ptrdiff_t>(y) * width; }

  int width = 0;
  int height = 0;
  std::vector<std::uint32_t> pixels;
};

// A part of a colour, from 0 to 1, as it stands in a pixel.
std::uint8_t ToByte(double part);
// Lays a colour over a pixel.
void Blend(std::uint32_t& pixel, std::uint32_t color, float cover = 1);
// Lays a picture over another one.
void Blend(Bitmap& under, const Bitmap& picture, int x, int y);
// The same picture in another size, smooth both ways.
Bitmap Resized(const Bitmap& picture, int width, int height);
bool IsOpaque(const Bitmap& picture);
// Gives clear pixels beside a shape the shape's colour, so that a turned or scaled picture has no dark rim.
void SpreadEdges(Bitmap& picture);
// Brings back the full colours of a picture in which they are dimmed by the alpha.
void UndoDimming(Bitmap& picture);
// Takes the surface and frees it.
Bitmap TakeSurface(SDL_Surface* surface);

}  // namespace wendlecott
