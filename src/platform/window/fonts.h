// Draws texts into bitmaps, with the fonts that Debian packs. Each thread needs its own.
#pragma once

#include <array>
#include <memory>

#include "platform/text.h"
#include "platform/window/bitmap.h"

namespace wendlecott {

class Fonts {
 public:
  // Throws where a font is missing, and says what to install.
  Fonts();
  ~Fonts();
  Fonts(const Fonts&) = delete;
  Fonts& operator=(const Fonts&) = delete;

  // The lines of a laid-out text, with a margin around for outlines and swashes. A unit is the pixels of one
  // field unit across and down.
  Bitmap DrawText(const TextLayout& layout, const TextStyle& style, Vec unit);
  static int MarginOf(const TextStyle& style, Vec unit);

 private:
  class Face;
  // One face draws the letters, another one their outlines, so that both keep their glyphs at hand.
  Face& Open(std::size_t number, bool outlined = false);

  std::array<std::unique_ptr<Face>, 8> faces_;  // opened when first used
};

}  // namespace wendlecott
