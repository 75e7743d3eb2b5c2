#include "platform/drawings.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <string>

#include "platform/geometry.h"

namespace wendlecott {

namespace {

// A slight change of shape isn't seen, and a cover lies exactly over what is drawn below it.
constexpr double unseen_change = 1.2;

// Lights and shades would fade the lines below them.
constexpr std::string_view sketch_style = R"(
  [fill^="#"] { fill: #f1e6cc; stroke: #4a3a30; stroke-width: 1 }
  [stroke^="#"] { stroke: #4a3a30 }
  stop { stop-color: #f1e6cc }
  stop[stop-opacity] { stop-opacity: 0 })";

struct Free {
  void operator()(RsvgHandle* drawing) const { g_object_unref(drawing); }
  void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
  void operator()(cairo_t* pen) const { cairo_destroy(pen); }
};

void Check(GError* error) {
  if (!error) return;
  const std::string reason = error->message;
  g_error_free(error);
  throw std::runtime_error(reason);
}

// Only its shape counts.
Vec SizeOf(RsvgHandle* drawing) {
  gboolean has_width = 0, has_height = 0, has_box = 0;
  RsvgLength width, height;
  RsvgRectangle box;
  rsvg_handle_get_intrinsic_dimensions(drawing, &has_width, &width, &has_height, &height, &has_box, &box);
  const Vec size = has_box ? Vec{box.width, box.height} : Vec{width.length, height.length};
  if (!(size.x > 0 && size.y > 0)) throw std::runtime_error("the drawing has no size");
  return size;
}

}  // namespace

bool IsDrawing(std::string_view picture) {
  return picture.find('/') != picture.npos && picture.find(':') == picture.npos;
}

std::string_view AttributeOf(std::string_view drawing, std::string_view name) {
  const std::size_t start = std::min(drawing.find("<svg"), drawing.size());
  const std::string_view tag = drawing.substr(start, drawing.find('>', start) - start);
  const std::string word = ' ' + std::string(name) + "=\"";
  const std::size_t found = tag.find(word);
  if (found == tag.npos) return {};
  const std::string_view rest = tag.substr(found + word.size());
  return rest.substr(0, rest.find('"'));
}

Fit FitOf(std::string_view drawing) {
  const std::string_view said = AttributeOf(drawing, "preserveAspectRatio");
  return said == "none" ? Fit::Stretched : said.ends_with("slice") ? Fit::Over : Fit::Within;
}

bool StandsFree(std::string_view drawing) {
  return AttributeOf(drawing, "preserveAspectRatio").empty() && AttributeOf(drawing, "data-depth").empty();
}

std::vector<std::uint32_t> PaintDrawing(std::string_view text, int width, int height, Fit fit,
                                        Manner manner) {
  GError* error = nullptr;
  const std::unique_ptr<RsvgHandle, Free> drawing(
      rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), &error));
  Check(error);
  if (manner == Manner::Sketched) {
    rsvg_handle_set_stylesheet(drawing.get(), reinterpret_cast<const guint8*>(sketch_style.data()),
                               sketch_style.size(), &error);
    Check(error);
  }
  const Vec size = SizeOf(drawing.get());
  const Vec whole{static_cast<double>(width), static_cast<double>(height)};
  const auto [less, more] = std::minmax({whole.x / size.x, whole.y / size.y});
  Vec seen = whole;
  if (fit == Fit::Over) seen = size * more;
  if (fit == Fit::Within && more > less * unseen_change) seen = size * less;
  seen = {std::max(1.0, std::round(seen.x)), std::max(1.0, std::round(seen.y))};

  std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
  const std::unique_ptr<cairo_surface_t, Free> surface(cairo_image_surface_create_for_data(
      reinterpret_cast<unsigned char*>(pixels.data()), CAIRO_FORMAT_ARGB32, width, height, width * 4));
  const std::unique_ptr<cairo_t, Free> pen(cairo_create(surface.get()));
  cairo_translate(pen.get(), std::floor((whole.x - seen.x) / 2), std::floor((whole.y - seen.y) / 2));
  cairo_rectangle(pen.get(), 0, 0, seen.x, seen.y);
  cairo_clip(pen.get());
  cairo_scale(pen.get(), seen.x / size.x, seen.y / size.y);
  const RsvgRectangle area{0, 0, size.x, size.y};
  rsvg_handle_render_document(drawing.get(), pen.get(), &area, &error);
  Check(error);
  cairo_surface_flush(surface.get());
  return pixels;
}

}  // namespace wendlecott
