/*
 * Keeps what the workshop has made as textures or sheets, by key and size, and hands out the one
 * nearest to the size asked for. Finished pictures come in through Keep, for a limited time in
 * each NextFrame or all at once in Finish. The frame number marks when a stamp was last used, and
 * its age decides what may be freed. Expecting goes in three steps: BeginExpecting counts what is
 * in use, Expect adds to that up to the limit, and EndExpecting makes room.
 */
#include "platform/window/stamps.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <stdexcept>

namespace wendlecott {

namespace {

constexpr std::size_t most_pixels = 30'000'000;  // of all textures, or 120 MB
// New textures take no more of a frame than this.
constexpr std::chrono::milliseconds keeping_time{4};

std::size_t PixelsOf(int width, int height) {
  return static_cast<std::size_t>(width) * static_cast<std::size_t>(height);
}

}  // namespace

const Stamp* Stamps::Find(const std::string& key, int width, int height, const Maker& make) {
  const auto known = sizes_.find(key);
  if (known == sizes_.end() || known->second.stamps.empty()) return nullptr;
  // For 100 by 50, a stamp of 90 by 50 is 10 away and beats one of 100 by 70, which is 20 away.
  const auto difference = [&](const auto& stamp) {
    return std::abs(stamp->height - height) + std::abs(stamp->width - width);
  };
  const auto& nearest = *std::ranges::min_element(known->second.stamps, {}, difference);
  nearest->used = frame_;
  // A layer is made in the largest size that it will have.
  const bool is_other = nearest->layer ? nearest->width < width : difference(nearest) > 0;
  // Rests comes last, so a wish is noted only while the nearest stamp does not do. Sizes that
  // change from frame to frame are not ordered but stretched.
  if (is_other && Rests(known->second, width, height)) {
    workshop_.Order(key, width, height, Workshop::Need::Soon, make());
  }
  return nearest.get();
}

// Whether the last frame wanted the same size.
bool Stamps::Rests(Sizes& sizes, int width, int height) const {
  const auto same = [&](const Wish& wish) { return wish.width == width && wish.height == height; };
  const bool rests = std::any_of(sizes.wishes.begin(), sizes.wishes.end(),
                                 [&](const Wish& wish) { return same(wish) && wish.frame == frame_ - 1; });
  // This frame's wish takes the place of the same older one. Other sizes from the last frame stay,
  // as one picture may be seen in several sizes at once.
  std::erase_if(sizes.wishes, [&](const Wish& old) { return old.frame < frame_ - 1 || same(old); });
  sizes.wishes.push_back({width, height, frame_});
  return rests;
}

void Stamps::Order(const std::string& key, int width, int height, Workshop::Need need, const Maker& make) {
  workshop_.Order(key, width, height, need, make());
}

void Stamps::Finish(bool sharper) {
  workshop_.Finish(sharper ? Workshop::Need::Soon : Workshop::Need::Now);
  while (auto made = workshop_.Take()) Keep(std::move(*made));
}

void Stamps::Keep(Workshop::Made made) {
  Bitmap& bitmap = made.print.bitmap;
  if (!made.print.fault.empty()) log_.Mistake(made.print.fault);
  auto stamp = std::make_unique<Stamp>();
  // Counted before the sheet takes the bitmap over; the margin is included.
  stamp->pixels = PixelsOf(bitmap.width, bitmap.height);
  if (made.print.layer && DrawsInMemory(renderer_)) {
    stamp->sheet = std::make_unique<Sheet>(std::move(bitmap));
  } else {
    stamp->texture.reset(SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC,
                                           bitmap.width, bitmap.height));
    if (!stamp->texture)
      throw std::runtime_error("There is no room for a picture: " + std::string(SDL_GetError()));
    SDL_UpdateTexture(stamp->texture.get(), nullptr, bitmap.pixels.data(), bitmap.width * 4);
    SDL_SetTextureScaleMode(stamp->texture.get(), SDL_ScaleModeLinear);
  }
  stamp->number = ++count_;
  stamp->width = made.width;
  stamp->height = made.height;
  stamp->margin = made.print.margin;
  stamp->layer = made.print.layer;
  stamp->opaque = made.print.opaque;
  // Counts as used now, so EndExpecting does not free it before it could be seen.
  stamp->used = frame_;
  pixels_ += stamp->pixels;
  sizes_[made.key].stamps.push_back(std::move(stamp));
}

void Stamps::NextFrame() {
  ++frame_;
  const auto start = std::chrono::steady_clock::now();
  // The time is looked at before each picture, so the last one may run over it; the others wait
  // for the next frame.
  while (std::chrono::steady_clock::now() - start < keeping_time) {
    auto made = workshop_.Take();
    if (!made) break;
    Keep(std::move(*made));
  }
}

void Stamps::BeginExpecting() {
  workshop_.ForgetLater();
  // What the last frames showed stays in any case.
  expected_ = ordered_ = 0;
  for (const auto& [key, sizes] : sizes_) {
    for (const auto& stamp : sizes.stamps) {
      if (stamp->used >= frame_ - 1) expected_ += stamp->pixels;
    }
  }
}

bool Stamps::Expect(const std::string& key, int width, int height, const Maker& make) {
  Sizes& sizes = sizes_[key];
  const auto known = std::find_if(sizes.stamps.begin(), sizes.stamps.end(), [&](const auto& stamp) {
    return stamp->width == width && stamp->height == height;
  });
  const bool is_known = known != sizes.stamps.end();
  if (is_known && (*known)->used >= frame_ - 1) return true;
  const std::size_t pixels = is_known ? (*known)->pixels : PixelsOf(width, height);
  // A refusal changes no count. With 29,000,000 expected, 1920 by 1080 adds 2,073,600 and is too
  // much.
  if (expected_ + pixels > most_pixels) return false;
  expected_ += pixels;
  if (is_known) {
    (*known)->used = frame_;
  } else {
    ordered_ += pixels;
    workshop_.Order(key, width, height, Workshop::Need::Later, make());
  }
  return true;
}

void Stamps::EndExpecting() {
  if (pixels_ + ordered_ < most_pixels) return;
  // Frees only what neither this frame nor the last has used, so stamps in view stay even if they
  // are over the limit together.
  for (auto& [key, sizes] : sizes_) {
    std::erase_if(sizes.stamps, [&](const auto& stamp) {
      const bool old = stamp->used < frame_ - 1;
      if (old) pixels_ -= stamp->pixels;
      return old;
    });
  }
  std::erase_if(sizes_, [](const auto& entry) { return entry.second.stamps.empty(); });
}

}  // namespace wendlecott
