#include "platform/window/stamps.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace wendlecott {

namespace {

constexpr std::size_t most_pixels = 40'000'000;  // then textures that were not seen for a while are dropped
constexpr int kept_frames = 120;

std::size_t PixelsOf(const Stamp& stamp) {
  return static_cast<std::size_t>(stamp.width + 2 * stamp.margin) *
         static_cast<std::size_t>(stamp.height + 2 * stamp.margin);
}

}  // namespace

void Stamp::Destroy::operator()(SDL_Texture* texture) const {
  SDL_DestroyTexture(texture);
}

const Stamp& Stamps::Get(const std::string& key, int width, int height,
                         const std::function<Drawing()>& draw) {
  Sizes& sizes = sizes_[key];
  Stamp* near = nullptr;
  for (const auto& stamp : sizes.stamps) {
    const int difference = std::abs(stamp->height - height) + std::abs(stamp->width - width);
    if (difference == 0) {
      stamp->used = frame_;
      return *stamp;
    }
    if (3 * difference < width + height) near = stamp.get();
  }
  if (near) {
    const auto same = [&](const Wish& wish) { return wish.width == width && wish.height == height; };
    const auto wish = std::find_if(sizes.wishes.begin(), sizes.wishes.end(), same);
    const bool rests = wish != sizes.wishes.end() && wish->frame == frame_ - 1;
    if (!rests) {
      std::erase_if(sizes.wishes, [&](const Wish& old) { return old.frame < frame_ - 1 || same(old); });
      sizes.wishes.push_back({width, height, frame_});
      near->used = frame_;
      return *near;
    }
  }
  sizes.stamps.push_back(Make(width, height, draw()));
  return *sizes.stamps.back();
}

std::unique_ptr<Stamp> Stamps::Make(int width, int height, Drawing drawing) {
  Bitmap& bitmap = drawing.bitmap;
  auto stamp = std::make_unique<Stamp>();
  stamp->texture.reset(SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC,
                                         bitmap.width, bitmap.height));
  if (!stamp->texture)
    throw std::runtime_error("There is no room for a picture: " + std::string(SDL_GetError()));
  stamp->width = width;
  stamp->height = height;
  stamp->margin = drawing.margin;
  stamp->named = drawing.named;
  stamp->opaque = IsOpaque(bitmap);
  stamp->used = frame_;
  if (!stamp->opaque) SpreadEdges(bitmap);
  SDL_UpdateTexture(stamp->texture.get(), nullptr, bitmap.pixels.data(), bitmap.width * 4);
  SDL_SetTextureScaleMode(stamp->texture.get(), SDL_ScaleModeLinear);
  pixels_ += PixelsOf(*stamp);
  return stamp;
}

void Stamps::NextFrame() {
  ++frame_;
  if (pixels_ < most_pixels || frame_ % kept_frames != 0) return;
  for (auto& [key, sizes] : sizes_) {
    std::erase_if(sizes.stamps, [&](const auto& stamp) {
      const bool old = stamp->used < frame_ - kept_frames;
      if (old) pixels_ -= PixelsOf(*stamp);
      return old;
    });
  }
  std::erase_if(sizes_, [](const auto& entry) { return entry.second.stamps.empty(); });
}

}  // namespace wendlecott
