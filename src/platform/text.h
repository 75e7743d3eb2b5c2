// Texts as the fonts measure them: the lines of a text and its drawn size are the same with and without a
// window.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/geometry.h"

namespace wendlecott {

enum class Font { Label, Bold, Story, Title };
constexpr Font all_fonts[] = {Font::Label, Font::Bold, Font::Story, Font::Title};
// Throws where the font is missing, and says what to install.
std::string FontFile(Font font);

enum class Align { Left, Centre, Right };

struct TextStyle {
  Font font = Font::Label;
  double size = 22;
  Color color = {1, 1, 1};
  Align align = Align::Centre;
  // Lines are broken at this width, between words where that is possible; 0 breaks at "\n" only.
  double wrap = 0;
  bool outline = false;

  friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

struct TextLayout {
  std::vector<std::string> lines;
  std::vector<double> widths;
  double line_height = 0;
  double ascent = 0;  // from the top of a line to its baseline
  Vec size;           // nothing for an empty text
};

double TextWidth(std::string_view line, Font font, double size);
TextLayout LayOut(std::string_view text, const TextStyle& style);
// Where a text of this size lies around its place.
Rect TextArea(Vec size, Align align);

// The whole characters of a UTF-8 text: their number, and the text of the first of them.
int CharacterCount(std::string_view text);
std::string_view FirstCharacters(std::string_view text, int count);
// Latin letters, also accented ones, and Cyrillic ones made small.
std::string LowerCase(std::string_view text);

}  // namespace wendlecott
