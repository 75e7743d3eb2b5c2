// How wide the characters of the game's fonts are, so that texts have the same size without any font.
#pragma once

#include <array>

#include "platform/text.h"

namespace wendlecott {

// The characters of the tables: Latin, accented Latin, Cyrillic and punctuation.
struct CharacterBlock {
  char32_t first;
  char32_t last;
};
constexpr CharacterBlock character_blocks[] = {{0x20, 0x7F}, {0xA0, 0x17F}, {0x400, 0x45F}, {0x2010, 0x203F}};

// In thousandths of the font's size.
struct FontMetrics {
  int ascent;  // from the top of a line to its baseline
  int line_height;
  std::array<short, 464> widths;  // of the blocks, one after the other
};

extern const FontMetrics font_metrics[4];  // by Font

}  // namespace wendlecott
