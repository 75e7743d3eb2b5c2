#include "platform/window/fonts.h"

#include <SDL_ttf.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <mutex>
#include <stdexcept>
#include <utility>

namespace wendlecott {

namespace {

// A whole file in memory; the system reads only the pages that are used.
class MappedFile {
 public:
  explicit MappedFile(const std::string& path)
      : size_(static_cast<std::size_t>(std::filesystem::file_size(path))) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    data_ = mmap(nullptr, size_, PROT_READ, MAP_PRIVATE, file, 0);
    close(file);
    if (data_ == MAP_FAILED) throw std::runtime_error(path + " can't be read.");
  }
  ~MappedFile() { munmap(data_, size_); }
  MappedFile(const MappedFile&) = delete;
  MappedFile& operator=(const MappedFile&) = delete;

  SDL_RWops* Read() const { return SDL_RWFromConstMem(data_, static_cast<int>(size_)); }

 private:
  std::size_t size_;
  void* data_;
};

SDL_Color ToColor(Color color) {
  return {ToByte(color.r), ToByte(color.g), ToByte(color.b), 255};
}

// Each thread has its own fonts, but the library opens and closes only one at a time.
std::mutex opening;

TTF_Font* OpenFont(const MappedFile& file) {
  const std::lock_guard lock(opening);
  return TTF_OpenFontRW(file.Read(), 1, 20);
}

// Dark around light letters, light around dark ones.
SDL_Color OutlineOf(Color color) {
  const bool light = color.r * 0.3 + color.g * 0.6 + color.b * 0.1 > 0.4;
  return light ? SDL_Color{24, 14, 8, 255} : SDL_Color{250, 240, 214, 255};
}

}  // namespace

// A font file in one size. Its glyphs are drawn anew only when the size changes.
class Fonts::Face {
 public:
  explicit Face(const std::string& file) : file_(file), font_(OpenFont(file_)) {
    if (!font_) throw std::runtime_error(file + " can't be read: " + TTF_GetError());
    TTF_SetFontHinting(font_, TTF_HINTING_LIGHT_SUBPIXEL);
    TTF_SetFontKerning(font_, 0);  // as the measured widths have none
  }
  ~Face() {
    const std::lock_guard lock(opening);
    TTF_CloseFont(font_);
  }
  Face(const Face&) = delete;
  Face& operator=(const Face&) = delete;

  // The height of the letters in pixels, and how much wider than usual they are. The library takes whole
  // points only, but any resolution: at one point, a resolution of 72 makes one pixel.
  void SetSize(double pixels, double wider) {
    const auto resolution = [](double size) {
      return static_cast<unsigned>(std::max(72.0, std::round(size * 72)));
    };
    const std::pair size{resolution(pixels * wider), resolution(pixels)};
    if (size != size_) TTF_SetFontSizeDPI(font_, 1, size.first, size.second);
    size_ = size;
  }
  void SetOutline(int width) {
    if (TTF_GetFontOutline(font_) != width) TTF_SetFontOutline(font_, width);
  }
  int WidthOf(const std::string& letters) const {
    int width = 0;
    TTF_SizeUTF8(font_, letters.c_str(), &width, nullptr);
    return width;
  }
  int Ascent() const { return TTF_FontAscent(font_); }
  Bitmap Draw(const std::string& letters, SDL_Color color) const {
    return TakeSurface(TTF_RenderUTF8_Blended(font_, letters.c_str(), color));
  }

 private:
  MappedFile file_;
  TTF_Font* font_;
  std::pair<unsigned, unsigned> size_;
};

Fonts::Fonts() {
  for (const Font font : all_fonts) FontFile(font);
  if (TTF_Init() != 0) throw std::runtime_error("Letters can't be drawn: " + std::string(TTF_GetError()));
}

Fonts::~Fonts() {
  faces_.clear();
  TTF_Quit();
}

Fonts::Face& Fonts::Open(Font font, bool outlined) {
  auto& face = faces_[{font, outlined}];
  if (!face) face = std::make_unique<Face>(FontFile(font));
  return *face;
}

int Fonts::MarginOf(const TextStyle& style, Vec unit) {
  return static_cast<int>(std::ceil(style.size * unit.y * 0.25)) + 1;
}

Bitmap Fonts::DrawText(const TextLayout& layout, const TextStyle& style, Vec unit) {
  const int margin = MarginOf(style, unit);
  const double pixels = style.size * unit.y;
  const auto whole = [](double length) { return static_cast<int>(std::lround(length)); };
  Bitmap bitmap(whole(layout.size.x * unit.x) + 2 * margin, whole(layout.size.y * unit.y) + 2 * margin);

  for (std::size_t i = 0; i < layout.lines.size(); ++i) {
    const std::string& letters = layout.lines[i];
    if (letters.empty()) continue;
    // The layout adds up the widths of single letters; the line is fitted to it.
    Face& face = Open(style.font);
    face.SetSize(pixels, unit.x / unit.y);
    const int drawn = face.WidthOf(letters);
    const double wanted = layout.widths[i] * unit.x;
    const double wider = drawn > 0 && std::abs(drawn - wanted) > 1.5 ? wanted / drawn : 1;
    face.SetSize(pixels, unit.x / unit.y * wider);

    const double free = layout.size.x - layout.widths[i];
    const double x = style.align == Align::Left ? 0 : style.align == Align::Right ? free : free / 2;
    const double baseline = static_cast<double>(i) * layout.line_height + layout.ascent;
    const int left = margin + whole(x * unit.x), top = margin + whole(baseline * unit.y) - face.Ascent();
    if (style.outline) {
      const int width = std::max(1, whole(0.7 + pixels * 0.05));
      Face& outline = Open(style.font, true);
      outline.SetSize(pixels, unit.x / unit.y * wider);
      outline.SetOutline(width);
      Blend(bitmap, outline.Draw(letters, OutlineOf(style.color)), left - width, top - width);
    }
    Blend(bitmap, face.Draw(letters, ToColor(style.color)), left, top);
  }
  return bitmap;
}

}  // namespace wendlecott
