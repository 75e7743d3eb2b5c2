/*
 * Makes the pixels for a picture's text and returns them with the margin that they need around the
 * object. Draw tries a frame, then colours, then a file, and takes the first that answers; what is
 * left becomes a tile with its name. The unit is the number of pixels to a length of the layout,
 * so margins, shadows and letters grow with it. Tiles and films share DrawNamed, which shrinks the
 * letters to get the name in.
 */
#include "platform/window/pictures.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

#include "platform/drawings.h"
#include "platform/files.h"
#include "platform/window/frames.h"

namespace wendlecott {

namespace {

constexpr std::string_view frame_prefix = "frame:";
constexpr std::string_view sketch_prefix = "sketch:";

// "spr_park_rake" reads "park rake".
std::string Readable(std::string_view name) {
  // A first part of at most three letters is dropped: in the example the underscore is at 3 and
  // reading begins at 4. In "tall_tree" it is at 4, so the whole name stays.
  const std::size_t kind = name.find('_');
  std::string readable(kind < 4 ? name.substr(kind + 1) : name);
  std::replace(readable.begin(), readable.end(), '_', ' ');
  return readable;
}

// The text has to be read to its very end, so "#12g456" is refused at the g. "#ff8000" gives 1,
// 128 / 255 and 0.
std::optional<Color> ReadColor(std::string_view text) {
  std::uint32_t value = 0;
  if (text.size() != 7 || text[0] != '#') return {};
  if (std::from_chars(text.data() + 1, text.data() + 7, value, 16).ptr != text.data() + 7) return {};
  const auto part = [&](int shift) { return (value >> shift & 0xff) / 255.0; };
  return Color{part(16), part(8), part(0)};
}

Bitmap DrawColors(const Colors& colors, int width, int height) {
  Bitmap bitmap(width, height);
  for (int y = 0; y < height; ++y) {
    const auto part = [way = (y + 0.5) / height](double top, double bottom) -> std::uint32_t {
      return ToByte(std::lerp(top, bottom, way));
    };
    const std::uint32_t color = 0xff000000 | part(colors.top.r, colors.bottom.r) << 16 |
                                part(colors.top.g, colors.bottom.g) << 8 |
                                part(colors.top.b, colors.bottom.b);
    std::fill(bitmap.Row(y), bitmap.Row(y) + width, color);
  }
  return bitmap;
}

// Lights and veils throw no shadow.
bool IsSolid(const Bitmap& picture) {
  // More than half of the pixels that are seen at all must have an alpha above 230. Of 100 seen,
  // 50 are too few and 51 enough; a picture without any gives 0 > 0 and is not solid.
  std::ptrdiff_t seen = 0, solid = 0;
  for (const std::uint32_t pixel : picture.pixels) {
    seen += pixel >> 24 > 0;
    solid += pixel >> 24 > 230;
  }
  return solid * 2 > seen;
}

// Lets a picture stand in the room instead of floating before it.
Print WithShadow(const Bitmap& picture, double unit) {
  constexpr std::uint32_t shade = 0x00100804;
  // At a unit of 2 the shadow is 6 pixels soft and the margin 12. The shadow lies 6 lower than the
  // picture, which leaves 6 below it to blur into.
  const int soft = std::max(1, static_cast<int>(std::lround(3 * unit))), margin = 2 * soft;
  Bitmap shadow(picture.width + 2 * margin, picture.height + 2 * margin);
  for (int y = 0; y < picture.height; ++y) {
    std::uint32_t* row = shadow.Row(y + margin + soft) + margin;
    std::transform(picture.Row(y), picture.Row(y) + picture.width, row,
                   [&](std::uint32_t pixel) { return (pixel >> 25) << 24 | shade; });
  }
  // Made small and large again it is soft.
  const int small_width = std::max(1, shadow.width / (soft + 1)),
            small_height = std::max(1, shadow.height / (soft + 1));
  Print print{Resized(Resized(shadow, small_width, small_height), shadow.width, shadow.height), margin};
  Blend(print.bitmap, picture, margin, margin);
  return print;
}

Print DrawLayer(std::string_view drawing, std::size_t number, int width, int height) {
  PaintedLayer painted = PaintLayer(drawing, number, width, height);
  Print print;
  print.layer = {painted.x, painted.y, painted.width, painted.height};
  print.bitmap.width = painted.width;
  print.bitmap.height = painted.height;
  print.bitmap.pixels = std::move(painted.pixels);
  return print;
}

}  // namespace

std::optional<Colors> ReadColors(std::string_view picture) {
  const auto top = ReadColor(picture.substr(0, 7));
  if (!top || picture.size() == 7) return top ? std::optional(Colors{*top, *top}) : std::nullopt;
  // The first colour was read and the text is longer than it, so there are at least eight
  // characters and this look at the space stays within them.
  const auto bottom = picture[7] == ' ' ? ReadColor(picture.substr(8)) : std::nullopt;
  return bottom ? std::optional(Colors{*top, *bottom}) : std::nullopt;
}

Print Pictures::Draw(const std::string& picture, int width, int height, double unit) {
  if (picture.starts_with(frame_prefix)) {
    if (const Frame* frame = FindFrame(std::string_view(picture).substr(frame_prefix.size()))) {
      const int margin = static_cast<int>(std::ceil(MarginOf(*frame) * unit));
      return {DrawFrame(*frame, width, height, margin, unit), margin};
    }
  }
  if (const auto colors = ReadColors(picture)) return {DrawColors(*colors, width, height)};
  std::string fault;
  try {
    // A missing file gives a width of 0 and no fault. One that fails leaves its reason, which goes
    // along with the tile and into the log when Stamps keeps it.
    if (Print print = DrawFile(picture, width, height, unit); print.bitmap.width > 0) return print;
  } catch (const std::runtime_error& error) {
    fault = picture + " can't be drawn: " + error.what();
  }
  const TextStyle ink{.font = Font::Bold, .size = 18, .color = {0.29, 0.2, 0.14}};
  Print tile = DrawNamed("tile", 7, Readable(picture), ink, width, height, unit);
  tile.fault = std::move(fault);
  return tile;
}

Print Pictures::DrawFile(std::string picture, int width, int height, double unit) const {
  const bool is_sketch = picture.starts_with(sketch_prefix);
  if (is_sketch) picture.erase(0, sketch_prefix.size());
  const std::string_view name = FileOf(picture);
  if (!std::filesystem::is_regular_file(assets_ / name)) return {};
  const std::string drawing = ReadWhole(assets_ / name);
  // A layer leaves here, before UndoDimming, so its colours stay dimmed by the alpha as Print
  // says.
  if (name != picture) return DrawLayer(drawing, std::stoul(picture.substr(name.size() + 1)), width, height);
  Bitmap bitmap(width, height);
  bitmap.pixels =
      PaintDrawing(drawing, width, height, FitOf(drawing), is_sketch ? Manner::Sketched : Manner::Painted);
  UndoDimming(bitmap);
  if (StandsFree(drawing) && !is_sketch && IsSolid(bitmap)) return WithShadow(bitmap, unit);
  return {std::move(bitmap)};
}

Print Pictures::DrawText(const TextLayout& layout, const TextStyle& style, Vec unit) {
  return {fonts_.DrawText(layout, style, unit), Fonts::MarginOf(style, unit)};
}

Print Pictures::DrawFilm(const std::string& name, int width, int height, double unit) {
  const TextStyle chalk{.font = Font::Story, .size = 40, .color = {0.9, 0.84, 0.7}};
  return DrawNamed("film", 30, Readable(name), chalk, width, height, unit);
}

Print Pictures::DrawNamed(std::string_view frame, double border, const std::string& name, TextStyle style,
                          int width, int height, double unit) {
  constexpr double smallest = 9;
  // Measured like the border and the letters: 200 by 100 pixels at a unit of 2 with a border of 7
  // leave 86 by 36.
  const Vec room{width / unit - 2 * border, height / unit - 2 * border};
  style.wrap = std::max(room.x, 1.0);
  std::string words = name;
  std::replace(words.begin(), words.end(), ' ', '\n');
  // One word to a line shows whether the longest word has room, and the wrapped name whether all
  // its lines have. The size is read anew each time, as the loop lowers it by 1. At the smallest
  // size the name is drawn even if it does not fit.
  const auto fits = [&] {
    return LayOut(words, {.font = style.font, .size = style.size}).size.x <= room.x &&
           LayOut(name, style).size.y <= room.y;
  };
  while (style.size > smallest && !fits()) style.size -= 1;
  const TextLayout layout = LayOut(name, style);
  const int margin = static_cast<int>(std::ceil(MarginOf(*FindFrame(frame)) * unit));
  Print print{DrawFrame(*FindFrame(frame), width, height, margin, unit), margin, true};
  const Bitmap letters = fonts_.DrawText(layout, style, {unit, unit});
  Blend(print.bitmap, letters, (print.bitmap.width - letters.width) / 2,
        (print.bitmap.height - letters.height) / 2);
  return print;
}

}  // namespace wendlecott
