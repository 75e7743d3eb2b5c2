/*
 * Draws a list of strokes again only where it differs from the last one, if the renderer keeps its
 * picture. Draw cuts the strokes to the view, Compare and Widen collect the changed boxes in
 * changes_, and DrawPart fills each box from a stroke that hides it, the kept ground or black,
 * before DrawStrokes lays the rest on top. Compare needs the old strokes_, so it runs before the
 * new list takes their place, and KeepGround runs before the boxes are drawn. DrawApart sends the
 * same drawing into a pane for strokes with parts, which may be nested.
 */
#include "platform/window/canvas.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/window/bitmap.h"
#include "platform/window/board.h"

namespace wendlecott {

namespace {

constexpr std::size_t most_changes = 12;  // more are drawn as one
constexpr int spare_pixels = 4000;        // that may be drawn in vain to have one change less
constexpr std::size_t fewest_kept = 8;    // strokes that are worth a ground of their own
constexpr Color black = {0, 0, 0};

int PixelsOf(Box box) {
  return box.w * box.h;
}

SDL_Rect ToSdl(Box box) {
  return {box.x, box.y, box.w, box.h};
}

Rect ToRect(Box box) {
  return {static_cast<double>(box.x), static_cast<double>(box.y), static_cast<double>(box.w),
          static_cast<double>(box.h)};
}

SDL_FRect ToSdl(Rect rect) {
  return {static_cast<float>(rect.x), static_cast<float>(rect.y), static_cast<float>(rect.w),
          static_cast<float>(rect.h)};
}

SDL_BlendMode ModeOf(Stroke::Blend blend) {
  switch (blend) {
    case Stroke::Blend::Over:
      return SDL_BLENDMODE_BLEND;
    case Stroke::Blend::Solid:
      return SDL_BLENDMODE_NONE;
    case Stroke::Blend::Add:
      return SDL_BLENDMODE_ADD;
    case Stroke::Blend::Multiply:
      return SDL_BLENDMODE_MUL;
  }
  return SDL_BLENDMODE_BLEND;
}

}  // namespace

Box Box::Common(Box a, Box b) {
  const int x = std::max(a.x, b.x), y = std::max(a.y, b.y);
  // Boxes that miss each other would get a size below 0: x from 0 to 10 and from 20 to 30 gives 10
  // - 20 = -10. They give the default box instead.
  const Box common{x, y, std::min(a.x + a.w, b.x + b.w) - x, std::min(a.y + a.h, b.y + b.h) - y};
  return common.Empty() ? Box() : common;
}

// An empty box is not left out but stretches the result to its corner, so callers drop empty ones
// first.
Box Box::Around(Box a, Box b) {
  const int x = std::min(a.x, b.x), y = std::min(a.y, b.y);
  return {x, y, std::max(a.x + a.w, b.x + b.w) - x, std::max(a.y + a.h, b.y + b.h) - y};
}

Box ToBox(Rect rect) {
  // The size counts from the rounded corner: x = 1.5 with a width of 2 touches pixels 1 to 3, and
  // ceil(3.5) - 1 is 3.
  const double x = std::floor(rect.x), y = std::floor(rect.y);
  return {static_cast<int>(x), static_cast<int>(y), static_cast<int>(std::ceil(rect.x + rect.w) - x),
          static_cast<int>(std::ceil(rect.y + rect.h) - y)};
}

void DestroyTexture::operator()(SDL_Texture* texture) const {
  SDL_DestroyTexture(texture);
}

bool DrawsInMemory(SDL_Renderer* renderer) {
  SDL_RendererInfo info;
  return SDL_GetRendererInfo(renderer, &info) == 0 && (info.flags & SDL_RENDERER_SOFTWARE);
}

Canvas::Canvas(SDL_Renderer* renderer)
    : renderer_(renderer), keeps_(DrawsInMemory(renderer)), board_(std::make_unique<Board>(renderer)) {}

Canvas::~Canvas() = default;

const std::vector<Box>& Canvas::Draw(std::vector<Stroke> strokes, Box window, Box view) {
  for (Stroke& stroke : strokes) stroke.seen = Box::Common(stroke.seen, view);
  changes_.clear();
  if (view == view_) {
    Compare(strokes);
    Widen(strokes);
  }
  // Without the last picture there is nothing to mend, so one small change means drawing
  // everything. With no change at all nothing is drawn.
  const bool whole = view != view_ || (!keeps_ && !changes_.empty());
  const auto parted = std::mismatch(strokes.begin(), strokes.end(), strokes_.begin(), strokes_.end()).first;
  const std::size_t still = view == view_ ? static_cast<std::size_t>(parted - strokes.begin()) : 0;
  strokes_ = std::move(strokes);
  view_ = view;
  if (window_ != window) {
    window_ = window;
    ground_.reset();
    panes_.clear();
  }
  if (keeps_) KeepGround(still);
  if (whole) {
    SDL_RenderSetClipRect(renderer_, nullptr);
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
    changes_ = {view};
  }
  const auto draw = [this] {
    for (const Box& change : changes_) DrawPart(change, strokes_.size());
  };
  // Of the window itself no copy can be had.
  std::ranges::any_of(strokes_, &Stroke::HasParts) ? DrawApart(changes_, 255, draw) : draw();
  // The clearing has blackened what lies around the view too.
  if (whole) changes_ = {window};
  return changes_;
}

void Canvas::Prepare() {
  if (window_.Empty()) return;
  if (keeps_ && !ground_) {
    ground_ = MakePane();
  } else if (panes_.size() < 2) {
    // Draw takes one pane for the whole picture and a stroke with parts takes another; deeper ones
    // are made when DrawApart needs them.
    panes_.push_back(MakePane());
  }
}

// Goes through both lists side by side. Where they part, a stroke came or went.
void Canvas::Compare(const std::vector<Stroke>& next) {
  // A stroke that is no longer in the rest of the new list has gone; otherwise the new one has
  // come. From A B C to A C, only B is a change. From A B to B A, B counts once as come and once
  // as gone, so a changed order is drawn too.
  auto old = strokes_.begin();
  auto now = next.begin();
  while (old != strokes_.end() || now != next.end()) {
    if (old != strokes_.end() && now != next.end() && old->IsOf(*now)) {
      if (*old != *now) {
        AddChange(old->seen);
        AddChange(now->seen);
      }
      ++old, ++now;
    } else if (old != strokes_.end() &&
               std::none_of(now, next.end(), [&](const Stroke& stroke) { return stroke.IsOf(*old); })) {
      AddChange((old++)->seen);
    } else {
      AddChange((now++)->seen);
    }
  }
}

void Canvas::AddChange(Box area) {
  if (area.Empty()) return;
  for (auto change = changes_.begin(); change != changes_.end();) {
    const Box around = Box::Around(*change, area);
    // Two boxes of 100 by 100 at x = 0 and x = 300 stay apart, as 40000 pixels around them are
    // more than 20000 + 4000. At x = 110 they become one, with 21000.
    if (PixelsOf(around) <= PixelsOf(*change) + PixelsOf(area) + spare_pixels) {
      area = around;
      changes_.erase(change);
      // The larger box may now be worth joining with one that was passed before.
      change = changes_.begin();
    } else {
      ++change;
    }
  }
  changes_.push_back(area);
  if (changes_.size() <= most_changes) return;
  for (const Box& change : std::exchange(changes_, {})) area = Box::Around(area, change);
  changes_ = {area};
}

void Canvas::Widen(const std::vector<Stroke>& strokes) {
  for (bool widened = true; std::exchange(widened, false);) {
    // A change that cuts such a stroke grows to hold all of it, and may then cut the next one. So
    // this goes on until a round widens nothing.
    for (const Stroke& stroke : strokes) {
      if (!stroke.IsWhole()) continue;
      for (Box& change : changes_) {
        if (Box::Common(change, stroke.seen).Empty() || change.Contains(stroke.seen)) continue;
        change = Box::Around(change, stroke.seen);
        widened = true;
      }
    }
    if (!widened) break;
    for (const Box& change : std::exchange(changes_, {})) AddChange(change);  // which may cut others now
  }
}

// While much of the screen changes above what stands still, that is drawn once and kept.
void Canvas::KeepGround(std::size_t still) {
  if (ground_count_ > still) ground_count_ = 0;
  int changed = 0;
  for (const Box& change : changes_) changed += PixelsOf(change);
  const std::size_t before = std::exchange(still_, changed > PixelsOf(view_) / 4 ? still : 0);
  // The same number must stand still twice running, and the ground must gain at least eight
  // strokes: one of 20 is drawn anew from 28 on.
  if (still_ != before || still_ < ground_count_ + fewest_kept) return;
  // While it is 0, DrawPart doesn't copy the ground into itself, and a failure below leaves no
  // ground in use.
  ground_count_ = 0;
  if (!ground_) ground_ = MakePane();
  if (SDL_SetRenderTarget(renderer_, ground_.get()) != 0) return;
  DrawPart(view_, still);
  SDL_SetRenderTarget(renderer_, nullptr);
  ground_count_ = still;
}

void Canvas::DrawPart(Box area, std::size_t count) {
  // Ends one past the topmost stroke that hides the area: if number 6 of 0 to 9 does, first is 7
  // and drawing starts at 6. If that stroke lies within the ground, the ground is copied instead.
  std::size_t first = count;
  while (first > 0 && !strokes_[first - 1].Hides(area)) --first;
  if (first > ground_count_) {
    --first;  // the one that hides all below it
  } else if (ground_count_ > 0) {
    Copy(ground_.get(), area);
    first = ground_count_;
  } else if (first > 0) {
    --first;
  } else {
    // Strokes that let things through would otherwise mix with the last picture.
    DrawColors({.to = ToRect(area), .blend = Stroke::Blend::Solid, .above = black, .below = black}, area);
  }
  DrawStrokes({strokes_.data() + first, count - first}, area);
}

void Canvas::DrawStrokes(std::span<const Stroke> strokes, Box area) {
  for (std::size_t i = 0; i < strokes.size(); ++i) {
    const Stroke& stroke = strokes[i];
    const Box part = Box::Common(area, stroke.seen);
    if (part.Empty()) continue;
    if (stroke.sheet) {
      Box around = part;
      for (; i + 1 < strokes.size() && strokes[i + 1].sheet; ++i) {
        const Box next = Box::Common(area, strokes[i + 1].seen);
        if (!next.Empty()) around = Box::Around(around, next);
      }
      // Neighbouring sheets go to the board in one call, and i ends on the last of them, so the
      // loop goes on behind it.
      board_->Draw(&stroke, &strokes[i] + 1, around);
    } else if (stroke.HasParts()) {
      DrawApart({part}, stroke.alpha, [&] { DrawStrokes(stroke.parts, part); });
    } else {
      stroke.texture ? DrawStroke(stroke, part) : DrawColors(stroke, part);
    }
  }
}

Texture Canvas::MakePane() const {
  return Texture(
      SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_TARGET, window_.w, window_.h));
}

void Canvas::Copy(SDL_Texture* pane, Box area, std::uint8_t alpha) const {
  DrawStroke({.to = ToRect(window_),
              .blend = alpha == 255 ? Stroke::Blend::Solid : Stroke::Blend::Over,
              .alpha = alpha,
              .texture = pane,
              .from = window_},
             area);
}

void Canvas::DrawApart(const std::vector<Box>& areas, std::uint8_t alpha, const std::function<void()>& draw) {
  SDL_Texture* const below = SDL_GetRenderTarget(renderer_);
  if (open_panes_ == panes_.size()) panes_.push_back(MakePane());
  SDL_Texture* const pane = panes_[open_panes_++].get();
  SDL_SetRenderTarget(renderer_, pane);
  for (const Box& area : areas) {
    // A pane has no alpha of its own. Where the parts leave the copy as it was, laying it back
    // shows the same colours again.
    if (below) Copy(below, area);
  }
  draw();
  SDL_SetRenderTarget(renderer_, below);
  for (const Box& area : areas) Copy(pane, area, alpha);
  --open_panes_;
}

void Canvas::DrawStroke(const Stroke& stroke, Box area) const {
  const SDL_Rect clip = ToSdl(area), from = ToSdl(stroke.from);
  const SDL_FRect to = ToSdl(stroke.to);
  SDL_RenderSetClipRect(renderer_, &clip);
  SDL_SetTextureBlendMode(stroke.texture, ModeOf(stroke.blend));
  SDL_SetTextureAlphaMod(stroke.texture, stroke.alpha);
  SDL_SetTextureColorMod(stroke.texture, ToByte(stroke.above.r), ToByte(stroke.above.g),
                         ToByte(stroke.above.b));
  SDL_RenderCopyExF(renderer_, stroke.texture, &from, &to, stroke.angle, nullptr,
                    stroke.mirrored ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE);
}

// Row by row, which needs no texture.
void Canvas::DrawColors(const Stroke& stroke, Box area) const {
  const SDL_Rect clip = ToSdl(area);
  SDL_RenderSetClipRect(renderer_, &clip);
  SDL_SetRenderDrawBlendMode(renderer_, ModeOf(stroke.blend));
  const bool plain = stroke.above == stroke.below;
  // The shade depends on the row's place in the stroke, not in the area, so a part drawn again
  // fits the rest.
  for (int y = area.y; y < area.y + area.h;) {
    // The rows of a step change between its two shades, so that no edge is seen.
    const double way = std::clamp((y + 0.5 - stroke.to.y) / stroke.to.h, 0.0, 1.0);
    // For y from 0 to 7 the remainder is 0, 5, 2, 7, 4, 1, 6, 3, which moves a colour by less than
    // half a step of 1/255 up or down.
    const double lift = plain ? 0 : ((y * 5 % 8) - 3.5) / 8 / 255;
    const auto part = [&](double above, double below) { return ToByte(std::lerp(above, below, way) + lift); };
    SDL_SetRenderDrawColor(renderer_, part(stroke.above.r, stroke.below.r),
                           part(stroke.above.g, stroke.below.g), part(stroke.above.b, stroke.below.b),
                           stroke.alpha);
    const SDL_Rect row{area.x, y, area.w, plain ? area.h : 1};
    SDL_RenderFillRect(renderer_, &row);
    y += row.h;
  }
}

}  // namespace wendlecott
