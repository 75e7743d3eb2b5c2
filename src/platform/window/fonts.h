// Draws texts into bitmaps. Each thread needs its own.
#pragma once

#include <map>
#include <memory>
#include <utility>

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
  Face& Open(Font font, bool outlined = false);

  std::map<std::pair<Font, bool>, std::unique_ptr<Face>> faces_;  // opened when first used
};

}  // namespace wendlecott
