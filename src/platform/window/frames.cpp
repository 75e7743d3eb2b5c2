// The frames of the game. To add one, add it to the table; a picture "frame:NAME" then shows it.
//
//   panel   dialogs and windows, dark wood with a brass line      paper         notes, the diary
//   plate   small plates: tooltips, captions of buttons           bar           the black bar of remarks
//   button  a lacquered button                                    button_light  the same under the pointer
//   slot    a place of the inventory bar                          tile          stands in for a picture
//   check   an empty check box                                    check_on      a ticked one
//   track   what a slider runs on                                 knob          a slider's handle
//   ring    a brass ring around something                         glow          soft, warm light
//   film    stands in for a video
#include "platform/window/frames.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <tuple>

#include "platform/palette.h"

namespace wendlecott {

namespace {

using namespace palette;

constexpr std::uint32_t clear = 0x00000000;
constexpr double circle = 1000;  // a radius that makes the ends round

// The coats of a frame are painted in this order, each over the ones before, so a shadow has to
// come before the filling that covers its middle. Lengths are in units, which Brush and Paint turn
// into pixels, and colours have their alpha in the top byte.
const std::vector<Frame> frames = {
    {.name = "panel",
     .coats = {{.radius = 12, .soft = 16, .drop = 8, .top = shadow, .bottom = shadow},
               {.radius = 10, .top = wood_light, .bottom = wood_dark, .grain = Grain::Wood},
               {.radius = 10, .line = 1.5, .top = wood_edge, .bottom = wood_edge},
               {.inset = 1.5, .radius = 9, .line = 1.5, .top = 0x70ffd8a0, .bottom = 0x10ffd8a0},
               {.shape = Shape::Scooped, .inset = 9, .radius = 13, .top = 0x38000000, .bottom = 0x20000000},
               {.shape = Shape::Scooped,
                .inset = 10,
                .radius = 13,
                .line = 2.5,
                .top = 0x80000000,
                .bottom = 0x80000000},
               {.shape = Shape::Scooped,
                .inset = 9,
                .radius = 13,
                .line = 2.5,
                .top = brass_light,
                .bottom = brass_dark},
               {.shape = Shape::Scooped,
                .inset = 15,
                .radius = 13,
                .line = 1,
                .top = brass,
                .bottom = brass_dark}}},
    {.name = "paper",
     .coats = {{.radius = 4, .soft = 12, .drop = 6, .top = shadow, .bottom = shadow},
               {.radius = 3, .top = paper_light, .bottom = paper_dark, .grain = Grain::Paper},
               {.radius = 3, .line = 18, .soft = 16, .top = 0x3099703c, .bottom = 0x5099703c},
               {.radius = 3, .line = 1, .top = 0x80fffbee, .bottom = 0x80806038},
               {.shape = Shape::Scooped,
                .inset = 12,
                .radius = 9,
                .line = 1,
                .top = 0x70806038,
                .bottom = 0x70806038}}},
    {.name = "plate",
     .coats = {{.radius = 8, .soft = 7, .drop = 3, .top = shadow, .bottom = shadow},
               {.radius = 7, .top = 0xff382419, .bottom = 0xff211309},
               {.radius = 7, .line = 1.5, .top = brass, .bottom = brass_dark}}},
    {.name = "bar",
     .coats = {{.top = 0xff080504, .bottom = 0xff080504},
               {.inset = 4, .line = 1, .top = Sheer(brass, 0xa0), .bottom = Sheer(brass_dark, 0xa0)}}},
    {.name = "button",
     .coats = {{.radius = 10, .soft = 6, .drop = 4, .top = shadow, .bottom = shadow},
               {.radius = 9, .top = brass_light, .bottom = brass_dark},
               {.inset = 2, .radius = 7, .top = wood_edge, .bottom = wood_edge},
               {.inset = 3, .radius = 6, .top = lacquer_light, .bottom = lacquer_dark},
               {.inset = 3, .radius = 6, .line = 1.2, .top = 0x60ffd0b0, .bottom = clear}}},
    {.name = "button_light",
     .coats = {{.radius = 10, .soft = 9, .top = 0xa0ffca70, .bottom = 0xa0ffca70},
               {.radius = 9, .top = 0xfffff0c4, .bottom = brass},
               {.inset = 2, .radius = 7, .top = wood_edge, .bottom = wood_edge},
               {.inset = 3, .radius = 6, .top = 0xffa5553a, .bottom = 0xff6f2c20},
               {.inset = 3, .radius = 6, .line = 1.2, .top = 0x90ffe0c0, .bottom = clear}}},
    {.name = "slot",
     .coats = {{.radius = 9, .top = 0xff1a0f09, .bottom = 0xff3a261a},
               {.radius = 9, .line = 10, .soft = 8, .top = 0x90000000, .bottom = clear},
               {.radius = 9, .line = 1.5, .top = brass_dark, .bottom = brass}}},
    {.name = "tile",
     .coats = {{.radius = 8, .soft = 6, .drop = 3, .top = shadow, .bottom = shadow},
               {.radius = 7, .top = paper_light, .bottom = paper_dark, .grain = Grain::Paper},
               {.radius = 7, .line = 1.5, .top = brass, .bottom = brass_dark},
               {.inset = 4, .radius = 4, .line = 1, .top = 0x60806038, .bottom = 0x60806038}}},
    {.name = "check",
     .coats = {{.radius = 5, .top = 0xff1a0f09, .bottom = 0xff3a261a},
               {.radius = 5, .line = 2, .top = brass_light, .bottom = brass_dark}}},
    {.name = "check_on",
     .coats = {{.radius = 5, .top = 0xff1a0f09, .bottom = 0xff3a261a},
               {.radius = 5, .line = 2, .top = brass_light, .bottom = brass_dark},
               {.shape = Shape::Tick, .line = 4, .top = 0xffffe9b0, .bottom = 0xffe8b860}}},
    {.name = "track",
     .coats = {{.radius = circle, .top = 0xff120a06, .bottom = 0xff3a261a},
               {.radius = circle, .line = 1.2, .top = brass_dark, .bottom = brass}}},
    {.name = "knob",
     .coats = {{.radius = circle, .soft = 4, .drop = 3, .top = shadow, .bottom = shadow},
               {.radius = circle, .top = 0xfffbe8b8, .bottom = brass_dark},
               {.inset = 3, .radius = circle, .top = brass, .bottom = brass_light},
               {.radius = circle, .line = 1, .top = 0xff5a3d18, .bottom = 0xff3a260e}}},
    {.name = "ring",
     .coats = {{.radius = circle, .line = 5, .soft = 3, .drop = 2, .top = shadow, .bottom = shadow},
               {.radius = circle, .line = 4, .top = brass_light, .bottom = brass_dark},
               {.inset = 4, .radius = circle, .line = 1, .top = 0xff5a3d18, .bottom = brass_light}}},
    {.name = "glow", .coats = {{.shape = Shape::Glow, .top = 0xffffd890, .bottom = 0xffffc870}}},
    {.name = "film",
     .coats = {{.radius = 6, .soft = 10, .drop = 5, .top = shadow, .bottom = shadow},
               {.radius = 5, .top = 0xff1c1816, .bottom = 0xff0e0c0b},
               {.shape = Shape::Holes, .top = 0xffd9cbb0, .bottom = 0xffa89878},
               {.inset = 24, .radius = 3, .top = 0xff3b342c, .bottom = 0xff1f1a16},
               {.inset = 24, .radius = 3, .line = 40, .soft = 36, .top = 0x70000000, .bottom = 0x90000000}}},
};

constexpr int grain_size = 256;  // pixels after which a grain repeats
using GrainTile = std::array<float, grain_size * grain_size>;

// Smooth chance between so many columns and rows of fixed values.
void AddNoise(GrainTile& tile, int columns, int rows, float strength) {
  // The same place gives the same number each time, from -0.5 to 0.5. The modulo makes the column
  // past the last one equal to the first, and rows likewise; without it a seam would show where
  // the tile repeats.
  const auto value = [&](int column, int row) {
    auto hash = static_cast<std::uint32_t>(column % columns) * 374761393U +
                static_cast<std::uint32_t>(row % rows) * 668265263U;
    hash = (hash ^ hash >> 13) * 1274126177U;
    return static_cast<float>((hash ^ hash >> 16) & 0xffff) / 65535 - 0.5F;
  };
  // Holds a row already blended downwards, so that each pixel only blends across. It has one value
  // more than there are columns, as left[1] reads it near the right end.
  std::vector<float> line(static_cast<std::size_t>(columns) + 1);
  for (int y = 0; y < grain_size; ++y) {
    const float down = static_cast<float>(y * rows) / grain_size;
    const int row = static_cast<int>(down);
    for (int column = 0; column <= columns; ++column) {
      const float upper = value(column, row), lower = value(column, row + 1);
      line[static_cast<std::size_t>(column)] =
          strength * (upper + (lower - upper) * (down - static_cast<float>(row)));
    }
    for (int x = 0; x < grain_size; ++x) {
      const float across = static_cast<float>(x * columns) / grain_size;
      const float* left = &line[static_cast<std::size_t>(across)];
      tile[static_cast<std::size_t>(y * grain_size + x)] +=
          left[0] + (left[1] - left[0]) * (across - std::floor(across));
    }
  }
}

// How much lighter or darker each pixel of a material is.
const GrainTile& TileOf(Grain grain) {
  static const auto make = [](const std::vector<std::tuple<int, int, float>>& noises) {
    GrainTile tile{};
    for (const auto& [columns, rows, strength] : noises) AddNoise(tile, columns, rows, strength);
    return tile;
  };
  if (grain == Grain::Wood) {
    // Few columns and many rows make streaks that run across: 2 by 24 gives patches of 128 by
    // about 11 pixels. The strengths add up to 0.42, so a pixel gets at most 21 percent lighter or
    // darker.
    static const GrainTile wood = make({{2, 24, 0.16F}, {4, 64, 0.14F}, {12, 200, 0.12F}});
    return wood;
  }
  // Whatever isn't wood gets paper, so Paint checks for Grain::None before it asks. Each tile is
  // made once, on first use, and stays until the program ends.
  static const GrainTile paper = make({{5, 5, 0.03F}, {40, 56, 0.02F}, {180, 180, 0.035F}});
  return paper;
}

std::uint32_t Lighter(std::uint32_t color, float amount) {
  std::uint32_t result = color & 0xff000000;
  for (const int shift : {16, 8, 0}) {
    // Without the clamp a light colour would run over into the next one: 250 * 1.2 is 300, which
    // doesn't fit in eight bits.
    const float part = static_cast<float>(color >> shift & 0xff) * (1 + amount);
    result |= static_cast<std::uint32_t>(std::clamp(part, 0.0F, 255.0F)) << shift;
  }
  return result;
}

// Alpha is blended like the colours: halfway from 0x70ffd8a0 to 0x10ffd8a0 lies 0x40ffd8a0. The
// way must be from 0 to 1, as nothing here keeps a part within its eight bits.
std::uint32_t Between(std::uint32_t top, std::uint32_t bottom, float way) {
  std::uint32_t result = 0;
  for (const int shift : {24, 16, 8, 0}) {
    const float part =
        std::lerp(static_cast<float>(top >> shift & 0xff), static_cast<float>(bottom >> shift & 0xff), way);
    result |= static_cast<std::uint32_t>(part + 0.5F) << shift;
  }
  return result;
}

struct Point {
  float x = 0;
  float y = 0;
};

float DistanceToLine(Point p, Point from, Point to) {
  const Point along{to.x - from.x, to.y - from.y}, start{p.x - from.x, p.y - from.y};
  // The clamp keeps the nearest point between the two ends, which makes the ends of a drawn line
  // round.
  const float way = std::clamp(
      (start.x * along.x + start.y * along.y) / (along.x * along.x + along.y * along.y), 0.0F, 1.0F);
  return std::hypot(start.x - along.x * way, start.y - along.y * way);
}

// A coat in pixels, around the middle of its object.
class Brush {
 public:
  // The halves are what the inset leaves: 100 pixels with an inset of 9 at 2 pixels a unit give 50
  // - 18 = 32. The radius is held to the smaller half, so a huge one makes half circles.
  Brush(const Coat& coat, int width, int height, double unit)
      : shape_(coat.shape),
        half_{static_cast<float>(width / 2.0 - coat.inset * unit),
              static_cast<float>(height / 2.0 - coat.inset * unit)},
        radius_(std::min(static_cast<float>(coat.radius * unit), std::min(half_.x, half_.y))),
        line_(static_cast<float>(coat.line * unit)),
        soft_(static_cast<float>(coat.soft * unit)),
        unit_(static_cast<float>(unit)) {
    // A line never gets thinner than a pixel, or it would vanish in a small window.
    if (line_ > 0) line_ = std::max(line_, 1.0F);
  }

  // An inset that reaches the middle of a small object leaves nothing. Paint asks this before
  // Cover, where a glow divides by both halves.
  bool IsEmpty() const { return half_.x <= 0 || half_.y <= 0; }

  // How much of a pixel it covers.
  float Cover(Point p) const {
    if (shape_ == Shape::Glow) {
      // Falls from 1 in the middle to 0 on the ellipse that fits the object, flat at both ends:
      // halfway out it is 0.5, three quarters out about 0.16.
      const float rest = std::max(0.0F, 1 - std::hypot(p.x / half_.x, p.y / half_.y));
      return rest * rest * (3 - 2 * rest);
    }
    const float distance = Distance(p);
    if (soft_ <= 0) return std::clamp(0.5F - distance, 0.0F, 1.0F);
    // A soft edge fades from soft_ inside to soft_ outside: with 16 it is 1 at -16, 0.5 at the
    // edge and 0 at 16. So it can reach past the object, which MarginOf counts.
    const float way = std::clamp(0.5F - distance / (2 * soft_), 0.0F, 1.0F);
    return way * way * (3 - 2 * way);
  }

  // From this distance to the left and right edge on, a row looks the same up to its middle.
  int EdgeWidth(int width) const {
    if (shape_ != Shape::Round && shape_ != Shape::Scooped) return width;
    return static_cast<int>(static_cast<float>(width) / 2 - half_.x + radius_ + line_ + soft_) + 2;
  }

 private:
  // To the edge; below 0 inside.
  float Distance(Point p) const {
    const Point beyond{std::abs(p.x) - half_.x, std::abs(p.y) - half_.y};
    float distance = 0;
    if (shape_ == Shape::Tick) {
      // The corners are shares of the halves, with y growing downwards: for halves of 10 it goes
      // from (-4.6, 0.4) down to (-1.2, 4.6) and up to (5.2, -4.6). Taking off half the line gives
      // it its width.
      const Point left{-0.46F * half_.x, 0.04F * half_.y}, low{-0.12F * half_.x, 0.46F * half_.y};
      const Point high{0.52F * half_.x, -0.46F * half_.y};
      return std::min(DistanceToLine(p, left, low), DistanceToLine(p, low, high)) - line_ / 2;
    }
    if (shape_ == Shape::Holes) {
      const float pitch = 22 * unit_, from_hole = std::abs(std::remainder(p.x, pitch));
      if (std::abs(p.x) - from_hole > half_.x - pitch / 2) return pitch;
      // Each hole is 12 units wide and 9 high, with its middle 12 units in from the top or bottom
      // edge.
      return Rounded({from_hole - 6 * unit_, std::abs(beyond.y + 12 * unit_) - 4.5F * unit_}, 2 * unit_);
    }
    if (shape_ == Shape::Scooped) {
      // A box with a circle cut out around each corner. With a radius of 13, a point 5 inside both
      // sides is 7.1 from the corner, and 13 - 7.1 = 5.9 puts it outside.
      distance = std::max(std::max(beyond.x, beyond.y), radius_ - std::hypot(beyond.x, beyond.y));
    } else {
      distance = Rounded(beyond, radius_);
    }
    // Turns the filled shape into a band inside its edge: with a line of 4, the distance is 0 at
    // the edge and at 4 deep, -2 at 2 deep, and 2 at 6 deep.
    return line_ > 0 ? std::abs(distance + line_ / 2) - line_ / 2 : distance;
  }

  static float Rounded(Point beyond, float radius) {
    const Point corner{beyond.x + radius, beyond.y + radius};
    // The corner's circle is the nearest edge only where both are above 0; elsewhere a straight
    // side is. With a radius of 10, a point 2 inside both sides gives hypot(8, 8) - 10 = 1.3,
    // which is outside.
    if (corner.x <= 0 || corner.y <= 0) return std::max(corner.x, corner.y) - radius;
    return std::hypot(corner.x, corner.y) - radius;
  }

  Shape shape_;
  Point half_;
  float radius_;
  float line_;
  float soft_;
  float unit_;
};

void Paint(Bitmap& bitmap, const Coat& coat, int width, int height, double unit) {
  const Brush brush(coat, width, height, unit);
  if (brush.IsEmpty()) return;
  const float drop = static_cast<float>(coat.drop * unit);
  // At most half the row, rounded up, so that the last loop starts where the first one ends: of
  // 101 pixels they take 51 and 50. A pixel painted twice would get a half-clear colour twice.
  const int edge = std::min(brush.EdgeWidth(bitmap.width), (bitmap.width + 1) / 2);
  for (int y = 0; y < bitmap.height; ++y) {
    const float from_middle = static_cast<float>(y) + 0.5F - static_cast<float>(bitmap.height) / 2;
    // The shade follows the height of the object, not of the bitmap, and keeps its end colours in
    // the margin. The drop moves only the shape.
    const float way = std::clamp(from_middle / static_cast<float>(height) + 0.5F, 0.0F, 1.0F);
    const std::uint32_t color = Between(coat.top, coat.bottom, way);
    const float* grain = coat.grain == Grain::None
                             ? nullptr
                             : &TileOf(coat.grain)[static_cast<std::size_t>(y % grain_size * grain_size)];
    std::uint32_t* row = bitmap.Row(y);
    const auto cover_at = [&](int x) {
      return brush.Cover(
          {static_cast<float>(x) + 0.5F - static_cast<float>(bitmap.width) / 2, from_middle - drop});
    };
    const auto paint = [&](int x, float cover) {
      if (cover > 0) Blend(row[x], grain ? Lighter(color, grain[x % grain_size]) : color, cover);
    };
    for (int x = 0; x < edge; ++x) paint(x, cover_at(x));
    const float middle = cover_at(bitmap.width / 2);
    if (grain) {
      for (int x = edge; x < bitmap.width - edge; ++x) paint(x, middle);
    } else if (middle > 0 && edge < bitmap.width - edge) {
      // Mostly the same colour on the same one.
      std::uint32_t under = row[edge], mixed = under;
      Blend(mixed, color, middle);
      for (int x = edge; x < bitmap.width - edge; ++x) {
        // Earlier coats may have left other colours here, so the mix is made anew wherever the one
        // below changes.
        if (row[x] != under) {
          under = mixed = row[x];
          Blend(mixed, color, middle);
        }
        row[x] = mixed;
      }
    }
    for (int x = std::max(edge, bitmap.width - edge); x < bitmap.width; ++x) paint(x, cover_at(x));
  }
}

}  // namespace

const Frame* FindFrame(std::string_view name) {
  const auto found =
      std::find_if(frames.begin(), frames.end(), [&](const Frame& frame) { return frame.name == name; });
  // Points into the table, which lasts as long as the program; null for an unknown name.
  return found == frames.end() ? nullptr : &*found;
}

double MarginOf(const Frame& frame) {
  double margin = 0;
  // The blur reaches out, the drop moves it down and the inset takes it back: the panel's shadow
  // gives 16 + 8 - 0 = 24. The result is in units.
  for (const Coat& coat : frame.coats) margin = std::max(margin, coat.soft + coat.drop - coat.inset);
  return margin;
}

// The margin is in pixels here and should be at least MarginOf times the unit, or a shadow is cut
// off. An object of 100 by 40 with a margin of 24 gives 148 by 88.
Bitmap DrawFrame(const Frame& frame, int width, int height, int margin, double unit) {
  Bitmap bitmap(width + 2 * margin, height + 2 * margin);
  for (const Coat& coat : frame.coats) Paint(bitmap, coat, width, height, unit);
  return bitmap;
}

}  // namespace wendlecott
