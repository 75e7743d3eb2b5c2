/*
 * SVG text goes in, and rows of pixels come out through librsvg and cairo. PaintDrawing paints a
 * drawing whole; InLayers and PaintLayer cut it into layers first. Both do so by Group on the same
 * text, so a number counted in the one means the same layer in the other. A fault found by librsvg
 * becomes an exception in Check, while mistakes in data-moves are collected and the rest is still
 * read.
 */
#include "platform/drawings.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <memory>
#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>
#include <utility>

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

// Only a layer that moves is held to this, as a still one ends at the edges of the drawing. At
// four bytes a pixel, the largest layer takes 256 MiB.
constexpr double most_pixels = 8192;  // along a side of a layer
constexpr const char* layer_id = "layer-";

// The type of the pointer chooses the overload, so one deleter serves all three. A unique_ptr
// doesn't call it for null.
struct Free {
  void operator()(RsvgHandle* drawing) const { g_object_unref(drawing); }
  void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
  void operator()(cairo_t* pen) const { cairo_destroy(pen); }
};

// Takes over the error. The message belongs to it, so it is copied before the error is freed.
void Check(GError* error) {
  if (!error) return;
  const std::string reason = error->message;
  g_error_free(error);
  throw std::runtime_error(reason);
}

using Handle = std::unique_ptr<RsvgHandle, Free>;

Handle Parse(std::string_view text) {
  GError* error = nullptr;
  Handle drawing(
      rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), &error));
  // After a failure the handle is null; this throws before a caller can get it.
  Check(error);
  return drawing;
}

// Lets `draw` paint on so many pixels.
template <typename Draw>
std::vector<std::uint32_t> Paint(int width, int height, const Draw& draw) {
  // The zeros are clear pixels. Cairo paints straight into this memory, so it is declared before
  // the surface and outlives it.
  std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
  const std::unique_ptr<cairo_surface_t, Free> surface(cairo_image_surface_create_for_data(
      reinterpret_cast<unsigned char*>(pixels.data()), CAIRO_FORMAT_ARGB32, width, height, width * 4));
  const std::unique_ptr<cairo_t, Free> pen(cairo_create(surface.get()));
  GError* error = nullptr;
  draw(pen.get(), &error);
  Check(error);
  // Cairo may hold back what was drawn until it is flushed.
  cairo_surface_flush(surface.get());
  return pixels;
}

// Only its shape counts.
Vec SizeOf(RsvgHandle* drawing) {
  gboolean has_width = 0, has_height = 0, has_box = 0;
  RsvgLength width, height;
  RsvgRectangle box;
  rsvg_handle_get_intrinsic_dimensions(drawing, &has_width, &width, &has_height, &height, &has_box, &box);
  const Vec size = has_box ? Vec{box.width, box.height} : Vec{width.length, height.length};
  // Asked this way round, it also refuses NaN. The callers divide by both sides.
  if (!(size.x > 0 && size.y > 0)) throw std::runtime_error("the drawing has no size");
  return size;
}

// A list of words, each with its numbers.
Moves ReadMoves(const std::string& said, std::vector<std::string>& mistakes) {
  // The table points into `moves`, so a number is stored as soon as it is read: "about 10 20 turns
  // 4" sets about to (10, 20) and turn_time to 4.
  Moves moves;
  const std::pair<std::string_view, std::vector<double*>> known[] = {
      {"about", {&moves.about.x, &moves.about.y}},
      {"by", {&moves.by.x, &moves.by.y}},
      {"grows", {&moves.grows}},
      {"sways", {&moves.sways, &moves.sway_time}},
      {"bobs", {&moves.bobs.x, &moves.bobs.y, &moves.bob_time}},
      {"turns", {&moves.turn_time}},
      {"flickers", {&moves.flickers, &moves.flicker_time}}};
  std::istringstream words(said);
  for (std::string word; words >> word;) {
    const auto meant = std::ranges::find(known, word, [](const auto& entry) { return entry.first; });
    if (meant == std::end(known)) {
      mistakes.push_back("no part moves by the word '" + word + "'");
      continue;
    }
    // A text that is no number is used up all the same. In "by 5 grows 2", "grows" is taken for
    // the second number of "by", and "2" is then reported as an unknown word.
    for (double* number : meant->second) {
      std::string text;
      words >> text;
      const char* end = text.data() + text.size();
      const auto [read, error] = std::from_chars(text.data(), end, *number);
      // The whole text must be a number, so "3px" is refused. from_chars also accepts "inf" and
      // "nan", which isfinite keeps out.
      if (error == std::errc() && read == end && std::isfinite(*number)) continue;
      mistakes.push_back("a number is missing after '" + word + "' in '" + said + "'");
      break;
    }
  }
  return moves;
}

pugi::xml_document Read(std::string_view drawing) {
  pugi::xml_document document;
  document.load_buffer(drawing.data(), drawing.size());
  return document;
}

std::string TextOf(const pugi::xml_document& document) {
  std::ostringstream text;
  // Raw output adds no indentation, which could show as spaces within a text.
  document.save(text, "", pugi::format_raw);
  return text.str();
}

// Makes a group of each layer.
Layers Group(pugi::xml_document& document) {
  // Still parts that follow each other share a layer, and each part with data-moves gets its own.
  // Of A, B, C, D where only C moves, the layers are A B, C and D.
  Layers layers;
  pugi::xml_node root = document.child("svg"), layer;
  bool moved = false;  // the part before
  for (pugi::xml_node part = root.first_child(), next; part; part = next) {
    // Taken now, because the part's next sibling is another one once it is in a group.
    next = part.next_sibling();
    if (part.type() != pugi::node_element || std::string_view(part.name()) == "defs") continue;
    const pugi::xml_attribute said = part.attribute("data-moves");
    // The exchange stands first, since || would skip it otherwise and `moved` would be out of date
    // for the next part.
    if (const bool moves = !said.empty(); std::exchange(moved, moves) || moves || !layer) {
      layer = root.insert_child_before("g", part);
      // The count before push_back is the index of the layer's moves, so id and index agree.
      layer.append_attribute("id") = (layer_id + std::to_string(layers.moves.size())).c_str();
      layers.moves.push_back(ReadMoves(said.value(), layers.mistakes));
    }
    layer.append_move(part);
  }
  return layers;
}

}  // namespace

bool IsDrawing(std::string_view picture) {
  return picture.find('/') != picture.npos && picture.find(':') == picture.npos;
}

std::string_view AttributeOf(std::string_view drawing, std::string_view name) {
  // Without a first tag, start is the end of the text: substr doesn't throw, and the tag is empty.
  const std::size_t start = std::min(drawing.find("<svg"), drawing.size());
  const std::string_view tag = drawing.substr(start, drawing.find('>', start) - start);
  // The space keeps "width" from being found in "stroke-width". So an attribute counts only after
  // a space and with double quotes.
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
  const Handle drawing = Parse(text);
  if (manner == Manner::Sketched) {
    GError* error = nullptr;
    rsvg_handle_set_stylesheet(drawing.get(), reinterpret_cast<const guint8*>(sketch_style.data()),
                               sketch_style.size(), &error);
    Check(error);
  }
  const Vec size = SizeOf(drawing.get());
  const Vec whole{static_cast<double>(width), static_cast<double>(height)};
  // The braces make minmax return values; with two plain arguments it would return references to
  // temporaries that are gone. A drawing of 100 by 50 on 200 by 200 gives less = 2 and more = 4:
  // Over makes it 400 by 200, Within 200 by 100. On 200 by 110, more is 2.2, below 2 * 1.2, so
  // Within stretches it to the whole area.
  const auto [less, more] = std::minmax({whole.x / size.x, whole.y / size.y});
  Vec seen = whole;
  if (fit == Fit::Over) seen = size * more;
  if (fit == Fit::Within && more > less * unseen_change) seen = size * less;
  seen = {std::max(1.0, std::round(seen.x)), std::max(1.0, std::round(seen.y))};

  return Paint(width, height, [&](cairo_t* pen, GError** error) {
    // Negative when the drawing is larger than the area, which cuts both sides alike. Whole pixels
    // keep the edges sharp.
    cairo_translate(pen, std::floor((whole.x - seen.x) / 2), std::floor((whole.y - seen.y) / 2));
    cairo_rectangle(pen, 0, 0, seen.x, seen.y);
    cairo_clip(pen);
    cairo_scale(pen, seen.x / size.x, seen.y / size.y);
    // The pen does the stretching. The area has the drawing's own shape, so its
    // preserveAspectRatio adds no margins.
    const RsvgRectangle area{0, 0, size.x, size.y};
    rsvg_handle_render_document(drawing.get(), pen, &area, error);
  });
}

Layers InLayers(std::string_view drawing) {
  pugi::xml_document document = Read(drawing);
  return Group(document);
}

std::string LayerOf(std::string_view drawing, std::size_t number) {
  return std::string(drawing) + '#' + std::to_string(number);
}

std::string_view FileOf(std::string_view picture) {
  return picture.substr(0, picture.find('#'));
}

// The drawing is parsed twice: first to measure the ink of the layer, then with a viewBox that
// holds just that part, to paint it.
PaintedLayer PaintLayer(std::string_view text, std::size_t number, int width, int height) {
  pugi::xml_document document = Read(text);
  const Layers layers = Group(document);
  pugi::xml_node root = document.child("svg");
  const std::string name = layer_id + std::to_string(number), id = '#' + name;
  // The other layers only take time, but for what they define.
  for (pugi::xml_node layer = root.child("g"), next; layer; layer = next) {
    next = layer.next_sibling("g");
    if (layer.attribute("id").value() == name) continue;
    // The layer that stays may use gradients or clips defined in another, so these move to the
    // root before their layer is removed.
    for (const pugi::xpath_node& defined : layer.select_nodes(".//defs")) root.prepend_move(defined.node());
    root.remove_child(layer);
  }
  const Handle whole = Parse(TextOf(document));
  const Vec size = SizeOf(whole.get()), unit{width / size.x, height / size.y};
  const RsvgRectangle view{0, 0, size.x, size.y};
  RsvgRectangle ink;
  GError* error = nullptr;
  rsvg_handle_get_geometry_for_layer(whole.get(), id.c_str(), &view, &ink, nullptr, &error);
  Check(error);
  const Rect edges{0, 0, static_cast<double>(width), static_cast<double>(height)};
  const Rect largest{(width - most_pixels) / 2, (height - most_pixels) / 2, most_pixels, most_pixels};
  // The ink comes in units of the drawing and is turned into pixels here. A still layer is cut at
  // the edges; a moving one may reach beyond them, within a square around the middle of the
  // drawing.
  const Rect area = Common({ink.x * unit.x, ink.y * unit.y, ink.width * unit.x, ink.height * unit.y},
                           layers.moves.at(number) == Moves() ? edges : largest);
  // Rounded outwards, so that no ink is lost: from 10.4 to 15.6 gives x = 10 and a width of 6. A
  // layer without ink still gets one pixel.
  const double x = std::floor(area.x), y = std::floor(area.y);
  PaintedLayer layer{static_cast<int>(x), static_cast<int>(y),
                     std::max(1, static_cast<int>(std::ceil(area.x + area.w) - x)),
                     std::max(1, static_cast<int>(std::ceil(area.y + area.h) - y))};

  // What is half clear is cut where the drawing ends, so it gets the edges of the layer.
  const RsvgRectangle seen{0, 0, layer.width / unit.x, layer.height / unit.y};
  std::ostringstream box;
  box << x / unit.x << ' ' << y / unit.y << ' ' << seen.width << ' ' << seen.height;
  root.attribute("viewBox") = box.str().c_str();
  // The first handle knows nothing of the changed viewBox, so the text is parsed again.
  const Handle part = Parse(TextOf(document));
  layer.pixels = Paint(layer.width, layer.height, [&](cairo_t* pen, GError** fault) {
    // No shift is needed, as the viewBox begins at the corner of the layer.
    cairo_scale(pen, unit.x, unit.y);
    rsvg_handle_render_layer(part.get(), pen, id.c_str(), &seen, fault);
  });
  return layer;
}

}  // namespace wendlecott
