#include "platform/text.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H

#include <algorithm>
#include <filesystem>
#include <map>
#include <stdexcept>
#include <unordered_map>

namespace wendlecott {

namespace {

constexpr char32_t unknown = 0xFFFD;

struct Character {
  char32_t code;
  std::size_t bytes;
};

// The character that starts at a place of a UTF-8 text. A byte that starts none counts as one by itself.
Character ReadCharacter(std::string_view text, std::size_t at) {
  const auto byte = [&](std::size_t n) { return static_cast<unsigned char>(text[at + n]); };
  const unsigned first = byte(0);
  if (first < 0x80) return {first, 1};
  const std::size_t bytes = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
  if (first < 0xC2 || first > 0xF4 || at + bytes > text.size()) return {unknown, 1};
  char32_t code = first & (0x7FU >> bytes);
  for (std::size_t n = 1; n < bytes; ++n) {
    if ((byte(n) & 0xC0U) != 0x80) return {unknown, 1};
    code = code << 6 | (byte(n) & 0x3FU);
  }
  return {code, bytes};
}

void Append(std::string& text, char32_t code) {
  if (code < 0x80) {
    text += static_cast<char>(code);
  } else {  // no letter that changes its case here needs more than two bytes
    text += static_cast<char>(0xC0 | code >> 6);
    text += static_cast<char>(0x80 | (code & 0x3F));
  }
}

char32_t LowerCase(char32_t c) {
  const auto within = [c](char32_t first, char32_t last) { return c >= first && c <= last; };
  if (within('A', 'Z') || (within(0xC0, 0xDE) && c != 0xD7) || within(0x410, 0x42F)) return c + 32;
  if (within(0x400, 0x40F)) return c + 80;
  if (c == 0x178) return 0xFF;
  // Here a small letter follows its capital, which is even in some stretches and odd in others.
  const bool even = within(0x100, 0x12F) || within(0x132, 0x137) || within(0x14A, 0x177);
  const bool odd = within(0x139, 0x148) || within(0x179, 0x17E);
  return (even && c % 2 == 0) || (odd && c % 2 == 1) ? c + 1 : c;
}

// Reads fonts. Each thread needs its own.
struct Library {
  Library() {
    if (FT_Init_FreeType(&handle) != 0) throw std::runtime_error("Letters can't be measured.");
  }
  ~Library() { FT_Done_FreeType(handle); }  // and closes its fonts
  Library(const Library&) = delete;
  Library& operator=(const Library&) = delete;

  FT_Library handle = nullptr;
};

// Asks a font how large its letters are, in thousandths of its size.
class Ruler {
 public:
  Ruler(const Library& library, Font font) {
    const std::string file = FontFile(font);
    if (FT_New_Face(library.handle, file.c_str(), 0, &face_) != 0)
      throw std::runtime_error(file + " can't be read.");
  }

  int Width(char32_t c) {
    const auto [width, is_new] = widths_.try_emplace(c);
    if (is_new) {
      FT_Fixed advance = 0;
      FT_Get_Advance(face_, FT_Get_Char_Index(face_, c), FT_LOAD_NO_SCALE, &advance);
      width->second = InThousandths(advance);
    }
    return width->second;
  }
  int LineHeight() const { return InThousandths(face_->height); }
  // From the top of a line to its baseline. What lies between two lines is shared by both.
  int Ascent() const {
    const int letters = face_->ascender - face_->descender;
    return InThousandths(face_->ascender + (face_->height - letters) / 2);
  }

 private:
  int InThousandths(FT_Long length) const {
    return static_cast<int>((length * 1000 + face_->units_per_EM - 1) / face_->units_per_EM);
  }

  FT_Face face_ = nullptr;
  std::unordered_map<char32_t, int> widths_;
};

Ruler& RulerOf(Font font) {
  thread_local const Library library;
  thread_local std::map<Font, Ruler> rulers;
  return rulers.try_emplace(font, library, font).first->second;
}

// Breaks one line of the text at blanks. A word that is too wide is broken behind a slash, for it may be the
// place of a file, or else anywhere.
void BreakLine(std::string_view line, const TextStyle& style, TextLayout& layout) {
  Ruler& ruler = RulerOf(style.font);
  const double unit = style.size / 1000;
  const auto add = [&](std::size_t from, std::size_t to, int width) {
    layout.lines.emplace_back(line.substr(from, to - from));
    layout.widths.push_back(width * unit);
  };

  std::size_t start = 0, at = 0;
  int width = 0;             // from start to here
  std::size_t word_end = 0;  // where the line could end; at its start when it has no blank yet
  int width_to_word_end = 0;
  std::size_t slash_end = 0;
  int width_to_slash_end = 0;
  while (at < line.size()) {
    const Character next = ReadCharacter(line, at);
    const int next_width = ruler.Width(next.code);
    if (next.code == ' ') {
      if (at > start && line[at - 1] != ' ') {
        word_end = at;
        width_to_word_end = width;
      }
    } else if (style.wrap > 0 && at > start && (width + next_width) * unit > style.wrap) {
      if (word_end > start) {
        add(start, word_end, width_to_word_end);
        at = line.find_first_not_of(' ', word_end);
      } else if (slash_end > start) {
        add(start, slash_end, width_to_slash_end);
        at = slash_end;
      } else {
        add(start, at, width);
      }
      start = word_end = at;
      width = 0;
      continue;
    }
    width += next_width;
    at += next.bytes;
    if (next.code == '/') {
      slash_end = at;
      width_to_slash_end = width;
    }
  }
  add(start, at, width);
}

}  // namespace

std::string FontFile(Font font) {
  static constexpr struct {
    const char* path;
    const char* package;
  } files[] = {{"/usr/share/fonts/truetype/lato/Lato-Regular.ttf", "fonts-lato"},
               {"/usr/share/fonts/truetype/lato/Lato-Bold.ttf", "fonts-lato"},
               {"/usr/share/fonts/opentype/linux-libertine/LinLibertine_R.otf", "fonts-linuxlibertine"},
               {"/usr/share/fonts/opentype/linux-libertine/LinLibertine_RB.otf", "fonts-linuxlibertine"}};
  const auto& [path, package] = files[static_cast<int>(font)];
  if (std::filesystem::exists(path)) return path;
  throw std::runtime_error("The font " + std::string(path) + " is missing. Please install the package " +
                           package + ".");
}

double TextWidth(std::string_view line, Font font, double size) {
  Ruler& ruler = RulerOf(font);
  int width = 0;
  for (std::size_t at = 0; at < line.size();) {
    const Character next = ReadCharacter(line, at);
    width += ruler.Width(next.code);
    at += next.bytes;
  }
  return width * (size / 1000);
}

TextLayout LayOut(std::string_view text, const TextStyle& style) {
  Ruler& ruler = RulerOf(style.font);
  TextLayout layout;
  layout.line_height = ruler.LineHeight() * style.size / 1000;
  layout.ascent = ruler.Ascent() * style.size / 1000;
  if (text.empty()) return layout;

  for (std::size_t start = 0; start <= text.size();) {
    const std::size_t end = std::min(text.find('\n', start), text.size());
    BreakLine(text.substr(start, end - start), style, layout);
    start = end + 1;
  }
  for (const double width : layout.widths) layout.size.x = std::max(layout.size.x, width);
  layout.size.y = layout.line_height * static_cast<double>(layout.lines.size());
  return layout;
}

Rect TextArea(Vec size, Align align) {
  const double x = align == Align::Left ? 0 : align == Align::Right ? -size.x : -size.x / 2;
  return {x, -size.y / 2, size.x, size.y};
}

int CharacterCount(std::string_view text) {
  int count = 0;
  for (std::size_t at = 0; at < text.size(); ++count) at += ReadCharacter(text, at).bytes;
  return count;
}

std::string_view FirstCharacters(std::string_view text, int count) {
  std::size_t at = 0;
  for (; count > 0 && at < text.size(); --count) at += ReadCharacter(text, at).bytes;
  return text.substr(0, at);
}

std::string LowerCase(std::string_view text) {
  std::string result;
  for (std::size_t at = 0; at < text.size();) {
    const Character next = ReadCharacter(text, at);
    const char32_t lower = LowerCase(next.code);
    if (lower == next.code) {
      result += text.substr(at, next.bytes);
    } else {
      Append(result, lower);
    }
    at += next.bytes;
  }
  return result;
}

}  // namespace wendlecott
