/*
 * Draws a run of strokes onto one area of the window with cairo, on the processor. Sheet notes
 * beforehand which parts of a picture have anything in them, so that drawing can leave out the
 * rest. Board::Draw fetches what the window already shows there, lets several threads draw all
 * strokes into bands of that memory, and puts the finished pixels back through a texture. The
 * bands share pixels_ but not a single row of it.
 */
#include "platform/window/board.h"

#include <SDL.h>
#include <cairo.h>

#include <algorithm>
#include <cmath>
#include <future>
#include <numbers>
#include <utility>

namespace wendlecott {

namespace {

constexpr int band_height = 128;
constexpr int tile = 16;  // what is clear is left out in squares of this size

struct Free {
  void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
  void operator()(cairo_t* pen) const { cairo_destroy(pen); }
};
using Surface = std::unique_ptr<cairo_surface_t, Free>;

// Lends the pixels to cairo without copying them, so they must outlive the surface. Cairo asks for
// writable memory even where a picture is only read. Rows must follow each other without a gap.
Surface On(const std::uint32_t* pixels, int width, int height, cairo_format_t format) {
  auto* bytes = reinterpret_cast<unsigned char*>(const_cast<std::uint32_t*>(pixels));
  return Surface(cairo_image_surface_create_for_data(bytes, format, width, height, width * 4));
}

void Draw(cairo_t* pen, const Stroke& stroke) {
  const Bitmap& bitmap = stroke.sheet->bitmap;
  // In this format cairo takes the colours as already dimmed by their alpha.
  const Surface picture = On(bitmap.pixels.data(), bitmap.width, bitmap.height, CAIRO_FORMAT_ARGB32);
  const bool solid = stroke.blend == Stroke::Blend::Solid;
  const Vec scale{stroke.to.w / bitmap.width * (stroke.mirrored ? -1 : 1), stroke.to.h / bitmap.height};
  // The right part comes first and moves the middle of the picture to the origin, so that it is
  // scaled, mirrored and turned about its middle. A picture 100 wide drawn 50 wide has a scale of
  // 0.5, and its left edge lands 25 left of the middle.
  const Transform place = Transform::At(stroke.to.Middle(), scale, -stroke.angle * std::numbers::pi / 180) *
                          Transform::At({-bitmap.width / 2.0, -bitmap.height / 2.0}, {1, 1}, 0);
  cairo_save(pen);
  for (const Box& box : stroke.sheet->inked) {
    // A pixel more, as each shines into those beside it.
    const Vec middle = place.Apply({box.x + box.w / 2.0, box.y + box.h / 2.0}),
              size{box.w + 2.0, box.h + 2.0};
    // The width and height of the upright box around the turned one.
    const Vec reach{std::abs(place.a) * size.x + std::abs(place.c) * size.y,
                    std::abs(place.b) * size.x + std::abs(place.d) * size.y};
    const Box part =
        Box::Common(stroke.seen, ToBox({middle.x - reach.x / 2, middle.y - reach.y / 2, reach.x, reach.y}));
    cairo_rectangle(pen, part.x, part.y, part.w, part.h);
  }
  // All boxes make one clip and the picture is painted once. Painted box by box, the overlaps
  // would get their colour twice. The clip is set before the pen is transformed, as the boxes are
  // already in the window's coordinates.
  cairo_clip(pen);
  const cairo_matrix_t matrix{place.a, place.b, place.c, place.d, place.x, place.y};
  cairo_transform(pen, &matrix);
  cairo_set_source_surface(pen, picture.get(), 0, 0);
  cairo_pattern_set_filter(cairo_get_source(pen), CAIRO_FILTER_BILINEAR);
  // Otherwise the filter would mix the border pixels with the emptiness around the picture.
  if (solid) cairo_pattern_set_extend(cairo_get_source(pen), CAIRO_EXTEND_PAD);  // up to the last pixel
  cairo_set_operator(pen, solid                                ? CAIRO_OPERATOR_SOURCE
                          : stroke.blend == Stroke::Blend::Add ? CAIRO_OPERATOR_ADD
                                                               : CAIRO_OPERATOR_OVER);
  stroke.alpha == 255 ? cairo_paint(pen) : cairo_paint_with_alpha(pen, stroke.alpha / 255.0);
  cairo_restore(pen);
}

}  // namespace

Sheet::Sheet(Bitmap picture) : bitmap(std::move(picture)) {
  const auto is_clear = [&](Box box) {
    for (int y = box.y; y < box.y + box.h; ++y) {
      const std::uint32_t* row = bitmap.Row(y) + box.x;
      // The whole pixel is compared, so one with a colour but no alpha counts as inked.
      if (std::any_of(row, row + box.w, [](std::uint32_t pixel) { return pixel != 0; })) return false;
    }
    return true;
  };
  for (int y = 0; y < bitmap.height; y += tile) {
    bool goes_on = false;
    for (int x = 0; x < bitmap.width; x += tile) {
      const Box box = Box::Common({x, y, tile, tile}, {0, 0, bitmap.width, bitmap.height});
      const bool is_inked = !is_clear(box);
      if (is_inked && goes_on) {
        // Neighbours in a row of squares are joined: a fully inked picture 40 wide has squares of
        // 16, 16 and 8 and gets one box of 40 for each such row.
        inked.back().w += box.w;
      } else if (is_inked) {
        inked.push_back(box);
      }
      goes_on = is_inked;
    }
  }
}

// Needs at least one stroke, as the first is asked whether it hides the area. If it does, nothing
// shown before can matter, and reading it back is spared.
void Board::Draw(const Stroke* first, const Stroke* last, Box area) {
  const SDL_Rect place{area.x, area.y, area.w, area.h}, part{0, 0, area.w, area.h};
  pixels_.resize(static_cast<std::size_t>(area.w) * static_cast<std::size_t>(area.h));
  SDL_RenderSetClipRect(renderer_, &place);
  if (!first->Hides(area))
    SDL_RenderReadPixels(renderer_, &place, SDL_PIXELFORMAT_RGB888, pixels_.data(), area.w * 4);
  const auto draw = [&](int top, int bottom) {
    const std::uint32_t* row = pixels_.data() + static_cast<std::ptrdiff_t>(top - area.y) * area.w;
    const Surface surface = On(row, area.w, bottom - top, CAIRO_FORMAT_RGB24);
    const std::unique_ptr<cairo_t, Free> pen(cairo_create(surface.get()));
    // The surface starts at the corner of its band, while strokes are given in the window's
    // coordinates.
    cairo_translate(pen.get(), -area.x, -top);
    // The namespace is named because the plain name would find the method itself.
    for (const Stroke* stroke = first; stroke != last; ++stroke) wendlecott::Draw(pen.get(), *stroke);
    cairo_surface_flush(surface.get());
  };
  // All processors draw, each a band of the window: the same ones always, as a picture that is cut elsewhere
  // differs by a shade.
  std::vector<std::future<void>> bands;
  int top = area.y;
  // Bands end at multiples of 128 in the window, not in the area. An area from 100 to 400 gives
  // 100 to 128, 128 to 256 and 256 to 384 to other threads, and this one draws the rest up to 400.
  for (int next; (next = (top / band_height + 1) * band_height) < area.y + area.h; top = next) {
    bands.push_back(std::async(std::launch::async, draw, top, next));
  }
  draw(top, area.y + area.h);
  // The pixels may be used only when every band is done; the threads also work with the locals of
  // this method.
  for (std::future<void>& band : bands) band.get();
  // A texture that is large enough is used again, with only its upper left part filled.
  if (size_.w < area.w || size_.h < area.h) {
    size_ = Box::Around(size_, {0, 0, area.w, area.h});
    texture_.reset(
        SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STATIC, size_.w, size_.h));
  }
  SDL_UpdateTexture(texture_.get(), &part, pixels_.data(), area.w * 4);
  // The pixels already contain what was underneath, so they replace it.
  SDL_SetTextureBlendMode(texture_.get(), SDL_BLENDMODE_NONE);
  SDL_RenderCopy(renderer_, texture_.get(), &part, &place);
}

}  // namespace wendlecott
