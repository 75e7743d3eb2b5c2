// What is on the screen, as a list of strokes, the lowest first. A new list is compared with the last one,
// and only the parts that differ are drawn again.
#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "platform/geometry.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace wendlecott {

class Board;
struct Sheet;

// Whole pixels of the window or of a texture.
struct Box {
  int x = 0;
  int y = 0;
  int w = 0;
  int h = 0;

  bool Empty() const { return w <= 0 || h <= 0; }
  bool Contains(Box other) const { return Common(*this, other) == other; }
  static Box Common(Box a, Box b);
  static Box Around(Box a, Box b);
  friend bool operator==(Box a, Box b) = default;
};
// All pixels that it touches.
Box ToBox(Rect rect);

struct DestroyTexture {
  void operator()(SDL_Texture* texture) const;
};
using Texture = std::unique_ptr<SDL_Texture, DestroyTexture>;

// A texture, a sheet that is drawn in memory, colours that run from above to below, or a picture of several
// strokes.
struct Stroke {
  enum class Blend { Over, Solid, Add, Multiply };

  // A stroke is the same as the one of the last list that has both of these.
  const void* owner = nullptr;
  int part = 0;

  Box seen = {};  // outside of it nothing is drawn
  Rect to = {};
  Blend blend = Blend::Over;
  std::uint8_t alpha = 255;
  Color above = {};
  Color below = {};  // of colours only; the one above tints a texture

  SDL_Texture* texture = nullptr;
  const Sheet* sheet = nullptr;
  int number = 0;  // of the texture or sheet
  Box from = {};
  double angle = 0;  // in degrees
  bool mirrored = false;

  std::vector<Stroke> parts = {};  // they cover each other before the alpha counts

  bool IsOf(const Stroke& other) const { return owner == other.owner && part == other.part; }
  bool Hides(Box area) const { return blend == Blend::Solid && seen.Contains(area); }
  bool HasParts() const { return !parts.empty(); }
  bool HasSheet() const { return sheet || std::ranges::any_of(parts, &Stroke::HasSheet); }
  // Whether it looks the same only when it is drawn at once.
  bool IsWhole() const {
    return sheet || HasParts() || (texture && angle == 0 && (from.w != to.w || from.h != to.h));
  }
  friend bool operator==(const Stroke& a, const Stroke& b) = default;
};

// Whether the renderer draws on a surface, which still holds the last picture when it draws the next one.
bool DrawsInMemory(SDL_Renderer* renderer);

class Canvas {
 public:
  explicit Canvas(SDL_Renderer* renderer);
  ~Canvas();

  // Draws in this part of the window, the rest of which is black. Gives the parts that have changed.
  const std::vector<Box>& Draw(std::vector<Stroke> strokes, Box window, Box view);
  int StrokeCount() const { return static_cast<int>(strokes_.size()); }
  // Whether sheets are seen, which take long to draw.
  bool ShowsSheets() const { return std::ranges::any_of(strokes_, &Stroke::HasSheet); }
  // Makes the textures that a fade or another large change needs, one each time, as each takes a while.
  void Prepare();
  // The next picture is drawn whole.
  void Forget() { view_ = {}; }

 private:
  void Compare(const std::vector<Stroke>& next);
  void AddChange(Box area);
  void Widen(const std::vector<Stroke>& strokes);
  void KeepGround(std::size_t still);
  // The lowest so many strokes in an area.
  void DrawPart(Box area, std::size_t count);
  void DrawStrokes(std::span<const Stroke> strokes, Box area);
  void DrawStroke(const Stroke& stroke, Box area) const;
  void DrawColors(const Stroke& stroke, Box area) const;
  // A texture as large as the window.
  Texture MakePane() const;
  void Copy(SDL_Texture* pane, Box area, std::uint8_t alpha = 255) const;
  // Draws on a copy of what is there, which is then laid over it with the alpha.
  void DrawApart(const std::vector<Box>& areas, std::uint8_t alpha, const std::function<void()>& draw);

  SDL_Renderer* renderer_;
  bool keeps_;
  Box window_;
  Box view_;
  std::vector<Stroke> strokes_;
  std::vector<Box> changes_;
  std::size_t still_ = 0;  // how many of the lowest strokes stood still during a large change
  // The lowest strokes, drawn together.
  Texture ground_;
  std::size_t ground_count_ = 0;
  // Copies of the window that are drawn on, one within the other.
  std::vector<Texture> panes_;
  std::size_t open_panes_ = 0;
  std::unique_ptr<Board> board_;
};

}  // namespace wendlecott
