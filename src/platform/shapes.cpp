/*
 * Turns a drawing into a coarse grid of covered cells, against which a press can be tested. Cover
 * has the grid made when a picture is first asked for at a size, keeps it, and from then on only
 * looks up a cell. Make paints the drawing small, widens what is opaque enough, and floods the
 * rest from outside; what the flood can't reach is covered. DrawnAt reads the file at each call
 * and keeps nothing.
 */
#include "platform/shapes.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include "platform/drawings.h"
#include "platform/files.h"

namespace wendlecott {

namespace {

constexpr double most_cells = 64;  // along a side
constexpr double breadth = 2;      // of a restless hand
constexpr unsigned faint = 100;    // an alpha that is a shadow or a gleam

}  // namespace

bool Shapes::Cover(const std::string& picture, Vec size, Vec point) {
  const std::string key =
      picture + ' ' + std::to_string(std::lround(size.x)) + ' ' + std::to_string(std::lround(size.y));
  auto known = shapes_.find(key);
  if (known == shapes_.end()) known = shapes_.emplace(key, Make(picture, size)).first;
  const Shape& shape = known->second;
  // The point counts from the middle: with a length of 100 and 64 cells, -50 gives cell 0 and 0
  // gives 32. The far edge would give 64, so the clamp makes it 63; points beyond the square take
  // the nearest edge cell.
  const auto cell = [](double place, double length, int count) {
    return std::clamp(static_cast<int>((place / length + 0.5) * count), 0, count - 1);
  };
  return shape.covered[static_cast<std::size_t>(cell(point.y, size.y, shape.height) * shape.width +
                                                cell(point.x, size.x, shape.width))];
}

std::optional<DrawnPlace> Shapes::DrawnAt(const std::string& picture) const {
  const std::string drawing = ReadWhole(assets_ / picture);
  const auto said = [&](std::string_view name) {
    return std::istringstream(std::string(AttributeOf(drawing, name)));
  };
  DrawnPlace place;
  if (!(said("data-depth") >> place.depth)) return {};
  said("viewBox") >> place.frame.x >> place.frame.y >> place.frame.w >> place.frame.h;
  return place;
}

Shapes::Shape Shapes::Make(const std::string& picture, Vec size) const {
  const std::string drawing = ReadWhole(assets_ / picture);
  // A size of 200 by 100 gives 0.32, so 64 by 32 cells; a small one is never enlarged.
  const double scale = std::min(1.0, most_cells / std::max(size.x, size.y));
  const int width = std::max(1, static_cast<int>(std::lround(size.x * scale)));
  const int height = std::max(1, static_cast<int>(std::lround(size.y * scale)));
  std::vector<std::uint32_t> pixels;
  try {
    pixels = PaintDrawing(drawing, width, height, FitOf(drawing));
  } catch (const std::runtime_error&) {
    return {};  // the window tells it, and shows a tile in its place
  }
  // With nothing but faint pixels the default shape is returned, a single covered cell, so the
  // whole square counts.
  if (std::ranges::none_of(pixels, [](std::uint32_t pixel) { return pixel >> 24 > faint; })) return {};

  // What can be reached from outside, at that distance from all that is drawn, is not the thing.
  const int reach = static_cast<int>(std::ceil(breadth * scale));
  // The margin of one cell on each side stays uncovered, so the flood from the corner gets round a
  // thing that touches the edges.
  const int columns = width + 2, rows = height + 2;
  const auto at = [columns](int x, int y) { return static_cast<std::size_t>(y * columns + x); };
  std::vector<char> covered(static_cast<std::size_t>(columns * rows), 0);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      if (pixels[static_cast<std::size_t>(y * width + x)] >> 24 <= faint) continue;
      for (int row = std::max(0, y - reach); row <= std::min(height - 1, y + reach); ++row) {
        for (int column = std::max(0, x - reach); column <= std::min(width - 1, x + reach); ++column) {
          covered[at(column + 1, row + 1)] = 1;
        }
      }
    }
  }
  std::vector<char> outside(covered.size(), 0);
  std::vector<std::pair<int, int>> open = {{0, 0}};
  while (!open.empty()) {
    const auto [x, y] = open.back();
    open.pop_back();
    // The bounds are tested before the cells are read, and a cell that was queued twice ends here.
    if (x < 0 || y < 0 || x >= columns || y >= rows || covered[at(x, y)] || outside[at(x, y)]) continue;
    outside[at(x, y)] = 1;
    for (const auto& [across, down] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) {
      open.emplace_back(x + across, y + down);
    }
  }
  Shape shape{width, height, std::vector<char>(pixels.size())};
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      shape.covered[static_cast<std::size_t>(y * width + x)] = !outside[at(x + 1, y + 1)];
    }
  }
  return shape;
}

}  // namespace wendlecott
