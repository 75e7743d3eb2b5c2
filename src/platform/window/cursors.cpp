/*
 * Makes the mouse cursors and sets the one that the platform asks for. Show finds the design of
 * the shape and, on first use, has Make draw its polygon or paint its picture; where that gives
 * nothing, the system's cursor takes its place. Each result stays in made_ under its shape and
 * whether the system's own was wanted, so a later change back only sets it again.
 */
#include "platform/window/cursors.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>
#include <utility>
#include <vector>

#include "platform/drawings.h"
#include "platform/files.h"
#include "platform/window/bitmap.h"

namespace wendlecott {

namespace {

constexpr int size = 40;  // pixels

// An arrow has the corners of a polygon, in pixels; the first one points. Other shapes have pictures.
struct Design {
  CursorShape shape;
  SDL_SystemCursor system;
  std::vector<Vec> corners = {};
};

const std::vector<Design> designs = {
    {CursorShape::Arrow,
     SDL_SYSTEM_CURSOR_ARROW,
     {{3, 3}, {3, 31}, {10, 25}, {15, 36}, {20, 34}, {15, 23}, {24, 23}}},
    {CursorShape::Up,
     SDL_SYSTEM_CURSOR_SIZENS,
     {{20, 3}, {35, 20}, {26, 20}, {26, 36}, {14, 36}, {14, 20}, {5, 20}}},
    {CursorShape::Down,
     SDL_SYSTEM_CURSOR_SIZENS,
     {{20, 37}, {35, 20}, {26, 20}, {26, 4}, {14, 4}, {14, 20}, {5, 20}}},
    {CursorShape::Left,
     SDL_SYSTEM_CURSOR_SIZEWE,
     {{3, 20}, {20, 5}, {20, 14}, {36, 14}, {36, 26}, {20, 26}, {20, 35}}},
    {CursorShape::Right,
     SDL_SYSTEM_CURSOR_SIZEWE,
     {{37, 20}, {20, 5}, {20, 14}, {4, 14}, {4, 26}, {20, 26}, {20, 35}}},
    {CursorShape::Hand, SDL_SYSTEM_CURSOR_HAND},
    {CursorShape::Loupe, SDL_SYSTEM_CURSOR_HAND},
    {CursorShape::Grab, SDL_SYSTEM_CURSOR_HAND},
    {CursorShape::Talk, SDL_SYSTEM_CURSOR_HAND},
    {CursorShape::Hammer, SDL_SYSTEM_CURSOR_HAND},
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
    // Counts the edges to the right of the point; an odd number means inside. For (5, 10) in the
    // first arrow only the edge from (24, 23) to (3, 3) crosses that height, at x = 10.35, so it
    // is inside. A level edge never crosses, so along.y isn't 0 here.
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
      // The dark shape goes first and reaches 1.6 pixels past the polygon: full up to 1.1, gone at
      // 2.1. The brass then covers its inside, which leaves a rim.
      Blend(bitmap.Row(y)[x], edge, cover(edge_width - distance));
      Blend(bitmap.Row(y)[x], brass, cover(-distance));
    }
  }
  return bitmap;
}

// None when that fails.
SDL_Cursor* Make(Bitmap bitmap, int x, int y) {
  // The surface only borrows the pixels, so the bitmap has to outlive it, and must be as large as
  // size both ways.
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(bitmap.pixels.data(), size, size, 32, size * 4,
                                                            SDL_PIXELFORMAT_ARGB8888);
  SDL_Cursor* cursor = SDL_CreateColorCursor(surface, x, y);
  SDL_FreeSurface(surface);
  return cursor;
}

SDL_Cursor* Make(const std::vector<Vec>& corners) {
  // The first corner is the spot that clicks, so there must be one; Show checks that.
  return Make(DrawPolygon(corners), static_cast<int>(corners[0].x), static_cast<int>(corners[0].y));
}

SDL_Cursor* Make(const CursorPicture& drawn, const Platform& platform) try {
  Bitmap bitmap(size, size);
  bitmap.pixels = PaintDrawing(ReadWhole(platform.options.assets / platform.album.PictureOf(drawn.picture)),
                               size, size, Fit::Within);
  UndoDimming(bitmap);
  return Make(std::move(bitmap), drawn.x, drawn.y);
} catch (const std::runtime_error&) {
  return nullptr;
}

}  // namespace

void Cursors::Free::operator()(SDL_Cursor* cursor) const {
  SDL_FreeCursor(cursor);
}

void Cursors::Show() {
  const CursorShape shape = platform_.device.cursor;
  const bool system = platform_.screen.system_cursor;
  // Nothing is done until the shape or the kind changes, so calling this often costs little.
  if (shown_ == std::pair{shape, system}) return;
  shown_ = {shape, system};
  SDL_ShowCursor(shape == CursorShape::None ? SDL_DISABLE : SDL_ENABLE);
  const auto design = std::ranges::find(designs, shape, &Design::shape);
  if (design == designs.end()) return;
  auto& cursor = made_[shown_];
  if (!cursor && !system) {
    cursor.reset(design->corners.empty() ? Make(platform_.device.cursor_pictures[shape], platform_)
                                         : Make(design->corners));
  }
  // Also when a picture couldn't be read. The system's cursor is then kept under this key, and the
  // picture isn't tried again.
  if (!cursor) cursor.reset(SDL_CreateSystemCursor(design->system));
  SDL_SetCursor(cursor.get());
}

}  // namespace wendlecott
