// Lays pictures down between the pixels, turned and stretched, for a renderer that draws in memory: what
// moves slowly would tremble otherwise, and SDL takes ten times as long.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "platform/window/canvas.h"

namespace wendlecott {

class Board {
 public:
  explicit Board(SDL_Renderer* renderer) : renderer_(renderer) {}

  // These strokes have bitmaps, and no tint. Only this area is drawn in, over what is there.
  void Draw(const Stroke* first, const Stroke* last, Box area);

 private:
  SDL_Renderer* renderer_;
  std::vector<std::uint32_t> pixels_;
  std::unique_ptr<SDL_Texture, DestroyTexture> texture_;
  Box size_;  // of the texture
};

}  // namespace wendlecott
