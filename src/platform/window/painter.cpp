#include "platform/window/painter.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/window/frames.h"

namespace wendlecott {

namespace {

constexpr double most_pixels = 4096;  // of a side of a texture; a larger one is stretched
constexpr double widest_shadow = 32;
constexpr TextStyle label_style = {
    .font = Font::Bold, .size = 16, .color = {1, 0.96, 0.86}, .wrap = 140, .outline = true};

Uint8 ToByte(double part) {
  return static_cast<Uint8>(std::clamp(part, 0.0, 1.0) * 255 + 0.5);
}

// An even number from 0 to 1, always the same for the same numbers.
double Scatter(int which, int turn, int part) {
  auto hash = static_cast<unsigned>(which) * 2654435761U + static_cast<unsigned>(turn) * 2246822519U +
              static_cast<unsigned>(part) * 3266489917U;
  hash = (hash ^ hash >> 15) * 2246822519U;
  hash = (hash ^ hash >> 13) * 3266489917U;
  return static_cast<double>((hash ^ hash >> 16) & 0xffff) / 65536;
}

Rect TextArea(Vec size, Align align) {
  const double x = align == Align::Left ? 0 : align == Align::Right ? -size.x : -size.x / 2;
  return {x, -size.y / 2, size.x, size.y};
}

Rect Common(Rect a, Rect b) {
  const double x = std::max(a.x, b.x), y = std::max(a.y, b.y);
  return {x, y, std::min(a.x + a.w, b.x + b.w) - x, std::min(a.y + a.h, b.y + b.h) - y};
}

}  // namespace

Painter::Painter(SDL_Renderer* renderer, Fonts& fonts, Platform& platform)
    : renderer_(renderer),
      platform_(platform),
      fonts_(fonts),
      pictures_(fonts, platform.options.assets),
      stamps_(renderer) {
  FitView();
}

void Painter::FitView() {
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(renderer_, &width, &height);
  output_ = {std::max(1.0, static_cast<double>(width)), std::max(1.0, static_cast<double>(height))};
  const double field = platform_.screen.Width();
  scale_ = std::min(output_.x / field, output_.y / Screen::field_height);
  const Vec size{std::round(field * scale_), std::round(Screen::field_height * scale_)};
  view_ = {std::floor((output_.x - size.x) / 2), std::floor((output_.y - size.y) / 2), size.x, size.y};
}

Vec Painter::ToField(Vec place) const {
  return {(place.x * output_.x - view_.x) / scale_ - platform_.screen.Margin(),
          (place.y * output_.y - view_.y) / scale_};
}

void Painter::DrawAll() {
  stamps_.NextFrame();
  FitView();
  SDL_RenderSetViewport(renderer_, nullptr);
  SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
  SDL_RenderClear(renderer_);
  const SDL_Rect view{static_cast<int>(view_.x), static_cast<int>(view_.y), static_cast<int>(view_.w),
                      static_cast<int>(view_.h)};
  SDL_RenderSetViewport(renderer_, &view);
  if (platform_.device.loading_screen) {
    DrawLoading();
  } else {
    platform_.scene.ForEachDrawn([this](const Drawn& drawn) { Draw(drawn); });
  }
  ApplyGamma();
}

void Painter::Draw(const Drawn& drawn) {
  const Node& node = drawn.node;
  if (node.kind == Kind::Group) return;
  const Transform screen{scale_, 0, 0, scale_, platform_.screen.Margin() * scale_, 0};
  const Look look{screen * drawn.transform, drawn.alpha, drawn.tint, node.additive, node.crop};
  if (drawn.crop) {
    const Vec corner = screen.Apply({drawn.crop->x, drawn.crop->y});
    const SDL_Rect part{static_cast<int>(corner.x), static_cast<int>(corner.y),
                        std::max(1, static_cast<int>(std::lround(drawn.crop->w * scale_))),
                        std::max(1, static_cast<int>(std::lround(drawn.crop->h * scale_)))};
    SDL_RenderSetClipRect(renderer_, &part);
  }
  switch (node.kind) {
    case Kind::Group:
      break;
    case Kind::Picture:
    case Kind::Video:
      DrawPicture(node, look);
      break;
    case Kind::Text:
      DrawText(node.layout, node.text, node.style, look);
      break;
    case Kind::Particles:
      DrawSparkles(node, look);
      break;
  }
  if (drawn.crop) SDL_RenderSetClipRect(renderer_, nullptr);
}

// The picture of the clip's present frame, or the object's own.
std::string Painter::PictureNow(const Node& node) const {
  const auto clip = std::find_if(node.clips.begin(), node.clips.end(),
                                 [&](const Clip& known) { return known.name == node.clip; });
  if (clip == node.clips.end() || clip->pictures.empty()) return node.picture;
  const int frame = platform_.scene.FrameOf(node);
  const double way = frame / std::max(1.0, clip->seconds * frames_per_second);
  const auto count = static_cast<double>(clip->pictures.size());
  return clip->pictures[static_cast<std::size_t>(std::clamp(way * count, 0.0, count - 1))];
}

void Painter::DrawPicture(const Node& node, const Look& look) {
  const std::string picture = PictureNow(node);
  const Rect area = Rect::Centred(node.size);
  bool named = false;
  if (picture.empty() && node.kind == Kind::Video) {
    const std::string& name = node.label.empty() ? node.name : node.label;
    named = Stamped("film " + name, area, look, [&](int width, int height, Vec unit) {
      return pictures_.DrawFilm(name, width, height, std::min(unit.x, unit.y));
    });
  } else if (const auto colors = ReadColors(picture);
             colors && look.transform.b == 0 && look.transform.c == 0) {
    DrawColors(*colors, node.size, look);
  } else if (!picture.empty()) {
    named = Stamped(picture, area, look, [&](int width, int height, Vec unit) {
      return pictures_.Draw(picture, node.label, width, height, std::min(unit.x, unit.y));
    });
  }
  if (!node.label.empty() && !named) DrawLabel(node, look);
}

// Row by row, which needs no texture.
void Painter::DrawColors(const Colors& colors, Vec size, const Look& look) {
  const Rect whole = Rect::Centred(size), area = look.crop ? Common(whole, *look.crop) : whole;
  if (area.Empty()) return;
  const auto row_of = [&](double y) { return look.transform.Apply({0, y}).y; };
  const auto column_of = [&](double x) { return look.transform.Apply({x, 0}).x; };
  const auto [left, right] =
      std::minmax({std::round(column_of(area.x)), std::round(column_of(area.x + area.w))});
  const auto [top, bottom] = std::minmax({std::round(row_of(area.y)), std::round(row_of(area.y + area.h))});
  const double start = row_of(whole.y), length = row_of(whole.y + whole.h) - start;

  const SDL_BlendMode solid = look.alpha >= 1 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND;
  SDL_SetRenderDrawBlendMode(renderer_, look.additive ? SDL_BLENDMODE_ADD : solid);
  const Color from = colors.top * look.tint, to = colors.bottom * look.tint;
  const double last = std::min(bottom, view_.h);
  for (double y = std::max(top, 0.0); y < last;) {
    // The rows of a step change between its two shades, so that no edge is seen.
    const double way = std::clamp((y + 0.5 - start) / length, 0.0, 1.0);
    const double lift = ((static_cast<int>(y) * 5 % 8) - 3.5) / 8 / 255;
    const auto part = [&](double above, double below) { return ToByte(std::lerp(above, below, way) + lift); };
    const double end = from == to ? last : y + 1;
    SDL_SetRenderDrawColor(renderer_, part(from.r, to.r), part(from.g, to.g), part(from.b, to.b),
                           ToByte(look.alpha));
    const SDL_FRect row{static_cast<float>(left), static_cast<float>(y), static_cast<float>(right - left),
                        static_cast<float>(end - y)};
    SDL_RenderFillRectF(renderer_, &row);
    y = end;
  }
}

// Upright below the picture, however the picture is turned.
void Painter::DrawLabel(const Node& node, const Look& look) {
  const auto [known, added] = labels_.try_emplace(node.label);
  TextLayout& layout = known->second;
  if (added) layout = LayOut(node.label, label_style);
  const Transform& turned = look.transform;
  const double scale = std::sqrt(std::abs(turned.Determinant()));
  const double below = (std::abs(turned.b) * node.size.x + std::abs(turned.d) * node.size.y) / 2;
  Look upright = look;
  upright.transform = {scale, 0, 0, scale, turned.x, turned.y + below + layout.size.y / 2 * scale};
  const double light = std::max({look.tint.r, look.tint.g, look.tint.b});  // it darkens with the room only
  upright.tint = {light, light, light};
  upright.crop.reset();
  upright.additive = false;
  DrawText(layout, node.label, label_style, upright);
}

void Painter::DrawText(const TextLayout& layout, const std::string& text, const TextStyle& style,
                       const Look& look) {
  if (text.empty()) return;
  std::string key = "text ";
  const auto add = [&](const auto& part) { key.append(reinterpret_cast<const char*>(&part), sizeof part); };
  add(style.font);
  add(style.size);
  add(style.color);
  add(style.align);
  add(style.wrap);
  add(style.outline);
  Stamped(key += text, TextArea(layout.size, style.align), look, [&](int, int, Vec unit) {
    return Drawing{fonts_.DrawText(layout, style, unit), Fonts::MarginOf(style, unit)};
  });
}

// Small stars that light up here and there within the object's size.
void Painter::DrawSparkles(const Node& node, const Look& look) {
  const int count = std::clamp(static_cast<int>(node.size.x * node.size.y / 2500), 4, 16);
  for (int i = 0; i < count; ++i) {
    const double seconds = 0.9 + 0.8 * Scatter(i, 0, 0);
    const double turns = platform_.scene.Now() / seconds + Scatter(i, 0, 1);
    const int turn = static_cast<int>(turns);
    const Vec place{(Scatter(i, turn, 2) - 0.5) * node.size.x, (Scatter(i, turn, 3) - 0.5) * node.size.y};
    const double size = 18 + 16 * Scatter(i, 0, 4);
    Look star = look;
    star.transform = look.transform * Transform::At(place, {1, 1}, 0);
    star.alpha *= std::pow(std::sin(std::numbers::pi * (turns - turn)), 2);
    star.additive = true;
    for (const Vec ray : {Vec{size, size / 6}, Vec{size / 6, size}, Vec{size / 2, size / 2}}) {
      Stamped("frame:glow", Rect::Centred(ray), star,
              [&](int width, int height, Vec unit) { return MakeFrame("glow", width, height, unit); });
    }
  }
}

void Painter::DrawLoading() {
  const Vec middle{view_.w / 2, view_.h / 2};
  const auto draw = [&](const std::string& picture, Vec size, Vec place, double alpha) {
    Stamped(
        picture, Rect::Centred(size),
        {{scale_, 0, 0, scale_, middle.x + place.x * scale_, middle.y + place.y * scale_}, alpha},
        [&](int width, int height, Vec unit) { return pictures_.Draw(picture, "", width, height, unit.x); });
  };
  draw("#2e1d13 #140b07", {platform_.screen.Width(), Screen::field_height}, {}, 1);
  draw("frame:glow", {520, 520}, {0, -20}, 0.25);
  draw("🕰️", {150, 150}, {0, -30}, 1);
  const double beat = static_cast<double>(SDL_GetTicks64()) / 400;
  for (int dot = 0; dot < 3; ++dot) {
    draw("frame:knob", {14, 14}, {(dot - 1) * 34.0, 96}, 0.55 + 0.45 * std::sin(beat * 2 - dot));
  }
}

// Multiplies every colour. With no alpha the blend adds the product to what is there.
void Painter::ApplyGamma() {
  const double change = platform_.screen.gamma - Screen().gamma;
  if (change == 0) return;
  const Uint8 light = ToByte(change > 0 ? change : 1 + change);
  SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_MUL);
  SDL_SetRenderDrawColor(renderer_, light, light, light, change > 0 ? 0 : 255);
  SDL_RenderFillRectF(renderer_, nullptr);
}

Drawing Painter::MakeFrame(std::string_view name, int width, int height, Vec unit) {
  return pictures_.Draw("frame:" + std::string(name), "", width, height, std::min(unit.x, unit.y));
}

bool Painter::Stamped(const std::string& key, Rect area, const Look& look, const Maker& make) {
  const Transform& transform = look.transform;
  const double across = std::hypot(transform.a, transform.b);
  const double down = across > 0 ? std::abs(transform.Determinant()) / across : 0;
  const Vec size{area.w * across, area.h * down};
  if (size.x < 0.5 || size.y < 0.5) return true;
  const Vec middle = transform.Apply({area.x + area.w / 2, area.y + area.h / 2});
  const double reach = std::hypot(size.x, size.y) / 2 + widest_shadow * across;
  if (middle.x + reach < 0 || middle.y + reach < 0 || middle.x - reach > view_.w ||
      middle.y - reach > view_.h)
    return true;

  const double limit = std::min(1.0, most_pixels / std::max(size.x, size.y));
  const int width = std::max(1, static_cast<int>(std::lround(size.x * limit)));
  const int height = std::max(1, static_cast<int>(std::lround(size.y * limit)));
  const Stamp& stamp = stamps_.Get(key, width, height, [&] {
    return make(width, height, {across * limit, down * limit});
  });

  SDL_Texture* texture = stamp.texture.get();
  SDL_Rect from{0, 0, stamp.width + 2 * stamp.margin, stamp.height + 2 * stamp.margin};
  Vec centre = middle;
  if (look.crop) {
    const Rect part = Common(area, *look.crop);
    if (part.Empty()) return true;
    const double x = stamp.width / area.w, y = stamp.height / area.h;
    from = {stamp.margin + static_cast<int>(std::lround((part.x - area.x) * x)),
            stamp.margin + static_cast<int>(std::lround((part.y - area.y) * y)),
            std::max(1, static_cast<int>(std::lround(part.w * x))),
            std::max(1, static_cast<int>(std::lround(part.h * y)))};
    centre = transform.Apply({part.x + part.w / 2, part.y + part.h / 2});
  }
  const bool exact = stamp.width == width && stamp.height == height && limit == 1;
  const Vec seen{from.w * (exact ? 1 : size.x / stamp.width), from.h * (exact ? 1 : size.y / stamp.height)};

  // A mirrored object is flipped first and then turned.
  const bool mirrored = transform.Determinant() < 0;
  const double side = mirrored ? -1 : 1;
  const double angle = std::atan2(side * transform.b, side * transform.a) * 180 / std::numbers::pi;
  const bool upright = std::abs(angle) < 0.01;
  const Vec corner = centre - seen * 0.5;
  const SDL_FRect to =
      upright ? SDL_FRect{static_cast<float>(std::round(corner.x)), static_cast<float>(std::round(corner.y)),
                          static_cast<float>(std::round(seen.x)), static_cast<float>(std::round(seen.y))}
              : SDL_FRect{static_cast<float>(corner.x), static_cast<float>(corner.y),
                          static_cast<float>(seen.x), static_cast<float>(seen.y)};
  const bool solid = stamp.opaque && upright && look.alpha >= 1;
  SDL_SetTextureBlendMode(texture, look.additive ? SDL_BLENDMODE_ADD
                                   : solid       ? SDL_BLENDMODE_NONE
                                                 : SDL_BLENDMODE_BLEND);
  SDL_SetTextureAlphaMod(texture, ToByte(look.alpha));
  SDL_SetTextureColorMod(texture, ToByte(look.tint.r), ToByte(look.tint.g), ToByte(look.tint.b));
  SDL_RenderCopyExF(renderer_, texture, &from, &to, upright ? 0 : angle, nullptr,
                    mirrored ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE);
  return stamp.named;
}

}  // namespace wendlecott
