#include "platform/text.h"

#include <algorithm>

#include "platform/font_metrics.h"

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

int Width(char32_t c, const FontMetrics& metrics) {
  std::size_t place = 0;
  for (const auto [first, last] : character_blocks) {
    if (c >= first && c <= last) return metrics.widths[place + c - first];
    place += last - first + 1;
  }
  const bool is_accent = c >= 0x300 && c < 0x370;
  return is_accent ? 0 : metrics.widths['n' - ' '];
}

// Breaks one line of the text at blanks. A word that is too wide is broken behind a slash, for it may be the
// place of a file, or else anywhere.
void BreakLine(std::string_view line, const TextStyle& style, TextLayout& layout) {
  const FontMetrics& metrics = font_metrics[static_cast<int>(style.font)];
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
    const int next_width = Width(next.code, metrics);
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

double TextWidth(std::string_view line, Font font, double size) {
  int width = 0;
  for (std::size_t at = 0; at < line.size();) {
    const Character next = ReadCharacter(line, at);
    width += Width(next.code, font_metrics[static_cast<int>(font)]);
    at += next.bytes;
  }
  return width * (size / 1000);
}

TextLayout LayOut(std::string_view text, const TextStyle& style) {
  const FontMetrics& metrics = font_metrics[static_cast<int>(style.font)];
  TextLayout layout;
  layout.line_height = metrics.line_height * style.size / 1000;
  layout.ascent = metrics.ascent * style.size / 1000;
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
