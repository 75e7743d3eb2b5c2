#include "platform/window/cursors.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

#include "platform/drawings.h"
#include "platform/files.h"
#include "platform/window/bitmap.h"

namespace wendlecott {

namespace {

constexpr int size = 40;  // pixels

// What a shape looks like: a picture file, or the corners of a polygon in pixels. The hot spot is the pixel
// that points.
struct Design {
  CursorShape shape;
  SDL_SystemCursor system;
  int hot_x, hot_y;
  std::string picture = {};
  std::vector<Vec> corners = {};
};

const std::vector<Design> designs = {
    {CursorShape::Arrow,
     SDL_SYSTEM_CURSOR_ARROW,
     3,
     3,
     {},
     {{3, 3}, {3, 31}, {10, 25}, {15, 36}, {20, 34}, {15, 23}, {24, 23}}},
    {CursorShape::Cross,
     SDL_SYSTEM_CURSOR_CROSSHAIR,
     20,
     20,
     {},
     {{18, 4},
      {22, 4},
      {22, 18},
      {36, 18},
      {36, 22},
      {22, 22},
      {22, 36},
      {18, 36},
      {18, 22},
      {4, 22},
      {4, 18},
      {18, 18}}},
    {CursorShape::Move, SDL_SYSTEM_CURSOR_SIZEALL, 20, 20, {}, {{20, 2},  {27, 10}, {22, 10}, {22, 18},
                                                                {30, 18}, {30, 13}, {38, 20}, {30, 27},
                                                                {30, 22}, {22, 22}, {22, 30}, {27, 30},
                                                                {20, 38}, {13, 30}, {18, 30}, {18, 22},
                                                                {10, 22}, {10, 27}, {2, 20},  {10, 13},
                                                                {10, 18}, {18, 18}, {18, 10}, {13, 10}}},
    {CursorShape::Up,
     SDL_SYSTEM_CURSOR_SIZENS,
     20,
     4,
     {},
     {{20, 3}, {35, 20}, {26, 20}, {26, 36}, {14, 36}, {14, 20}, {5, 20}}},
    {CursorShape::Down,
     SDL_SYSTEM_CURSOR_SIZENS,
     20,
     36,
     {},
     {{20, 37}, {35, 20}, {26, 20}, {26, 4}, {14, 4}, {14, 20}, {5, 20}}},
    {CursorShape::Left,
     SDL_SYSTEM_CURSOR_SIZEWE,
     4,
     20,
     {},
     {{3, 20}, {20, 5}, {20, 14}, {36, 14}, {36, 26}, {20, 26}, {20, 35}}},
    {CursorShape::Right,
     SDL_SYSTEM_CURSOR_SIZEWE,
     36,
     20,
     {},
     {{37, 20}, {20, 5}, {20, 14}, {4, 14}, {4, 26}, {20, 26}, {20, 35}}},
    {CursorShape::Hand, SDL_SYSTEM_CURSOR_HAND, 16, 2, "pictures/things/pointing_hand.svg", {}},
    {CursorShape::Loupe, SDL_SYSTEM_CURSOR_HAND, 14, 14, "pictures/things/loupe_sign.svg", {}},
    {CursorShape::Grab, SDL_SYSTEM_CURSOR_HAND, 20, 20, "pictures/things/open_hand.svg", {}},
    {CursorShape::Talk, SDL_SYSTEM_CURSOR_HAND, 20, 20, "pictures/things/speech_bubble.svg", {}},
    {CursorShape::Hammer, SDL_SYSTEM_CURSOR_HAND, 10, 10, "pictures/things/hammer_sign.svg", {}},
};

// To the edge of a polygon; below 0 inside.
double DistanceTo(const std::vector<Vec>& corners, Vec point) {
  double nearest = 1e9;
  bool inside = false;
  for (std::size_t i = 0; i < corners.size(); ++i) {
    const Vec from = corners[i], to = corners[(i + 1) % corners.size()];
    const Vec along = to - from, start = point - from;
    const double way = std::clamp(
        (start.x * along.x + start.y * along.y) / (along.x * along.x + along.y * along.y), 0.0, 1.0);
    nearest = std::min(nearest, Distance(start, along * way));
    const bool crosses = (from.y > point.y) != (to.y > point.y);
    if (crosses && point.x < from.x + along.x * start.y / along.y) inside = !inside;
  }
  return inside ? -nearest : nearest;
}

Bitmap DrawPolygon(const std::vector<Vec>& corners) {
  constexpr std::uint32_t brass = 0xffe9c887, edge = 0xff1f120a;
  constexpr double edge_width = 1.6;
  Bitmap bitmap(size, size);
  for (int y = 0; y < size; ++y) {
    for (int x = 0; x < size; ++x) {
      const double distance = DistanceTo(corners, {x + 0.5, y + 0.5});
      const auto cover = [](double inside) { return static_cast<float>(std::clamp(inside + 0.5, 0.0, 1.0)); };
      Blend(bitmap.Row(y)[x], edge, cover(edge_width - distance));
      Blend(bitmap.Row(y)[x], brass, cover(-distance));
    }
  }
  return bitmap;
}

Bitmap DrawPicture(const std::filesystem::path& file) {
  Bitmap bitmap(size, size);
  bitmap.pixels = PaintDrawing(ReadWhole(file), size, size, Fit::Within);
  UndoDimming(bitmap);
  return bitmap;
}

// None when the picture can't be read.
SDL_Cursor* Make(const Design& design, const std::filesystem::path& assets) try {
  Bitmap bitmap = design.picture.empty() ? DrawPolygon(design.corners) : DrawPicture(assets / design.picture);
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(bitmap.pixels.data(), size, size, 32, size * 4,
                                                            SDL_PIXELFORMAT_ARGB8888);
  SDL_Cursor* cursor = SDL_CreateColorCursor(surface, design.hot_x, design.hot_y);
  SDL_FreeSurface(surface);
  return cursor;
} catch (const std::runtime_error&) {
  return nullptr;
}

}  // namespace

void Cursors::Free::operator()(SDL_Cursor* cursor) const {
  SDL_FreeCursor(cursor);
}

void Cursors::Show(CursorShape shape, bool system) {
  if (shown_ == std::pair{shape, system}) return;
  shown_ = {shape, system};
  SDL_ShowCursor(shape == CursorShape::None ? SDL_DISABLE : SDL_ENABLE);
  const auto design =
      std::find_if(designs.begin(), designs.end(), [&](const Design& known) { return known.shape == shape; });
  if (design == designs.end()) return;
  auto& cursor = made_[shown_];
  if (!cursor && !system) cursor.reset(Make(*design, assets_));
  if (!cursor) cursor.reset(SDL_CreateSystemCursor(design->system));
  SDL_SetCursor(cursor.get());
}

}  // namespace wendlecott
