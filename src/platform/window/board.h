// Lays pictures down between the pixels, turned and stretched, for a renderer that draws in memory: what
// moves slowly would tremble otherwise, and SDL takes ten times as long.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "platform/window/bitmap.h"
#include "platform/window/canvas.h"

namespace wendlecott {

// A picture that the board can lay down.
struct Sheet {
  explicit Sheet(Bitmap picture);

  Bitmap bitmap;           // its colours are dimmed by its alpha
  std::vector<Box> inked;  // all that isn't clear lies in these, as most of a large picture may be
};

class Board {
 public:
  explicit Board(SDL_Renderer* renderer) : renderer_(renderer) {}

  // These strokes have sheets, and no tint. Only this area is drawn in, over what is there.
  void Draw(const Stroke* first, const Stroke* last, Box area);

 private:
  SDL_Renderer* renderer_;
  std::vector<std::uint32_t> pixels_;
  Texture texture_;
  Box size_;  // of the texture
};

}  // namespace wendlecott
