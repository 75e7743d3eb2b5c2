/*
 * Works on pictures as arrays of pixels: lays them over each other, resizes them, and prepares
 * their colours and edges. Pixels hold full colours beside their alpha, so whatever mixes them
 * first weighs each colour by its alpha and divides it out again at the end. Resized does this
 * with Light in two passes, across and then down, with weights worked out once for each column and
 * row by MixesFor. TakeSurface brings SDL's surfaces into the same form of pixel.
 */
#include "platform/window/bitmap.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>

namespace wendlecott {

namespace {

using Light = std::array<float, 4>;  // blue, green, red and alpha; the colours already dimmed by the alpha

std::uint32_t Part(std::uint32_t color, int shift) {
  return color >> shift & 0xff;
}

// Dimming first keeps the colour of a clear pixel out of the mix, where it would otherwise show as
// a rim. All four parts run from 0 to 255.
Light ToLight(std::uint32_t pixel) {
  const float alpha = static_cast<float>(pixel >> 24) / 255;
  return {static_cast<float>(Part(pixel, 0)) * alpha, static_cast<float>(Part(pixel, 8)) * alpha,
          static_cast<float>(Part(pixel, 16)) * alpha, alpha * 255};
}

std::uint32_t ToPixel(const Light& light) {
  // The weights of Bell can be negative, so a sum may fall below 0 or rise above 255 and has to be
  // cut off. Below half a step of alpha the pixel becomes 0, which also keeps the division by
  // alpha away from zero.
  const float alpha = std::clamp(light[3], 0.0F, 255.0F);
  if (alpha < 0.5F) return 0;
  const auto part = [&](float value) {
    return static_cast<std::uint32_t>(std::clamp(value * 255 / alpha, 0.0F, 255.0F) + 0.5F);
  };
  return static_cast<std::uint32_t>(alpha + 0.5F) << 24 | part(light[2]) << 16 | part(light[1]) << 8 |
         part(light[0]);
}

// Which old pixels make a new one, and how much each counts.
struct Mix {
  int first = 0;
  std::vector<float> weights;
};

// It is 1 at distance 0 and 0 at 1 and from 2 on, so a picture that is not scaled would keep its
// pixels. Between 1 and 2 it dips below zero, to -0.0625 at 1.5, which keeps edges sharp.
float Bell(float distance) {  // a cubic that neither blurs nor rings much
  const float x = std::abs(distance);
  if (x < 1) return (1.5F * x - 2.5F) * x * x + 1;
  if (x < 2) return ((-0.5F * x + 2.5F) * x - 4) * x + 2;
  return 0;
}

std::vector<Mix> MixesFor(int from, int to) {
  const float step = static_cast<float>(from) / static_cast<float>(to);
  // When shrinking, the curve is stretched so that every old pixel counts; when enlarging it keeps
  // its width of two pixels to each side.
  const float reach = std::max(step, 1.0F);
  std::vector<Mix> mixes(static_cast<std::size_t>(to));
  for (int i = 0; i < to; ++i) {
    // Pixels are measured from their middles, hence the halves. From 4 pixels to 2 the step is 2
    // and the first centre 0.5, midway between old pixels 0 and 1; the reach from -3.5 to 4.5 is
    // cut to pixels 0 to 3.
    const float centre = (static_cast<float>(i) + 0.5F) * step - 0.5F;
    const int first = std::max(0, static_cast<int>(std::ceil(centre - 2 * reach)));
    const int last = std::min(from - 1, static_cast<int>(std::floor(centre + 2 * reach)));
    Mix& mix = mixes[static_cast<std::size_t>(i)];
    mix.first = first;
    float sum = 0;
    for (int k = first; k <= last; ++k) {
      mix.weights.push_back(Bell((static_cast<float>(k) - centre) / reach));
      sum += mix.weights.back();
    }
    // Makes the weights add up to 1, also where the border has cut some off or the curve is
    // stretched; otherwise the brightness would change.
    for (float& weight : mix.weights) weight /= sum;
  }
  return mixes;
}

}  // namespace

std::uint8_t ToByte(double part) {
  return static_cast<std::uint8_t>(std::clamp(part, 0.0, 1.0) * 255 + 0.5);
}

// The cover scales the alpha of the colour. White with alpha 0x80 over opaque black gives
// 0xff808080. The sum of both alphas can't be zero at the division, as a colour without effect has
// returned before.
void Blend(std::uint32_t& pixel, std::uint32_t color, float cover) {
  const float over = static_cast<float>(color >> 24) / 255 * cover;
  if (over <= 0) return;
  if (over >= 1) {
    pixel = color;
    return;
  }
  const float under = static_cast<float>(pixel >> 24) / 255 * (1 - over);
  const float alpha = over + under;
  std::uint32_t mixed = static_cast<std::uint32_t>(alpha * 255 + 0.5F) << 24;
  for (const int shift : {16, 8, 0}) {
    const float part =
        (static_cast<float>(Part(color, shift)) * over + static_cast<float>(Part(pixel, shift)) * under);
    mixed |= static_cast<std::uint32_t>(part / alpha + 0.5F) << shift;
  }
  pixel = mixed;
}

void Blend(Bitmap& under, const Bitmap& picture, int x, int y) {
  // Only the part that lies on the lower picture is visited: at x = -3 the columns start with 3.
  // With no overlap the loops don't run.
  const int left = std::max(0, -x), right = std::min(picture.width, under.width - x);
  const int top = std::max(0, -y), bottom = std::min(picture.height, under.height - y);
  for (int row = top; row < bottom; ++row) {
    for (int column = left; column < right; ++column) {
      const std::uint32_t color = picture.Row(row)[column];
      if (color >> 24) Blend(under.Row(y + row)[x + column], color);
    }
  }
}

Bitmap Resized(const Bitmap& picture, int width, int height) {
  if (picture.width == width && picture.height == height) return picture;
  const std::vector<Mix> across = MixesFor(picture.width, width), down = MixesFor(picture.height, height);
  std::vector<Light> narrow(static_cast<std::size_t>(width) * static_cast<std::size_t>(picture.height));
  // Serves both passes, first as an old row and then as the sum for a new one, so it needs the
  // larger of the two widths.
  std::vector<Light> row(static_cast<std::size_t>(std::max(width, picture.width)));
  const auto add = [](Light& sum, const Light& light, float weight) {
    for (std::size_t part = 0; part < sum.size(); ++part) sum[part] += light[part] * weight;
  };
  Light* out = narrow.data();
  for (int y = 0; y < picture.height; ++y) {
    std::transform(picture.Row(y), picture.Row(y) + picture.width, row.begin(), ToLight);
    for (const Mix& mix : across) {
      const Light* light = row.data() + mix.first;
      for (const float weight : mix.weights) add(*out, *light++, weight);
      ++out;
    }
  }
  Bitmap result(width, height);
  for (int y = 0; y < height; ++y) {
    const Mix& mix = down[static_cast<std::size_t>(y)];
    std::fill(row.begin(), row.end(), Light{});
    // The rows of the narrowed picture lie one after another, so the pointer runs on from one row
    // to the next with each weight.
    const Light* light = narrow.data() + static_cast<std::ptrdiff_t>(mix.first) * width;
    for (const float weight : mix.weights) {
      for (int x = 0; x < width; ++x) add(row[static_cast<std::size_t>(x)], *light++, weight);
    }
    std::transform(row.begin(), row.begin() + width, result.Row(y), ToPixel);
  }
  return result;
}

// A picture without pixels counts as opaque.
bool IsOpaque(const Bitmap& picture) {
  return std::all_of(picture.pixels.begin(), picture.pixels.end(),
                     [](std::uint32_t pixel) { return pixel >> 24 == 255; });
}

void SpreadEdges(Bitmap& picture) {
  const auto spread = [](std::uint32_t& pixel, std::uint32_t neighbour) {
    // The pixel takes the colour but keeps alpha 0. As only a neighbour with some alpha gives its
    // colour, the colour goes just one pixel out from the shape, to the sides and not across
    // corners.
    if (pixel == 0 && neighbour >> 24) pixel = neighbour & 0xffffff;
  };
  for (int y = 0; y < picture.height; ++y) {
    std::uint32_t* row = picture.Row(y);
    for (int x = 1; x < picture.width; ++x) {
      spread(row[x - 1], row[x]);
      spread(row[x], row[x - 1]);
    }
    for (int x = 0; y > 0 && x < picture.width; ++x) {
      spread(row[x - picture.width], row[x]);
      spread(row[x], row[x - picture.width]);
    }
  }
}

void UndoDimming(Bitmap& picture) {
  for (std::uint32_t& pixel : picture.pixels) {
    const std::uint32_t alpha = pixel >> 24;
    if (alpha == 0 || alpha == 255) continue;
    const auto part = [&](int shift) {
      // Half the alpha is added to round to the nearest: 64 at alpha 128 becomes 128. A part
      // brighter than its alpha allows is held at 255, so it can't run into the next colour.
      return std::min(255U, (Part(pixel, shift) * 255 + alpha / 2) / alpha) << shift;
    };
    pixel = alpha << 24 | part(16) | part(8) | part(0);
  }
}

Bitmap TakeSurface(SDL_Surface* surface) {
  if (!surface) return {};
  SDL_Surface* plain = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_ARGB8888, 0);
  // Freed before the result is checked, so the caller's surface is gone even when the conversion
  // fails.
  SDL_FreeSurface(surface);
  if (!plain) return {};
  Bitmap picture(plain->w, plain->h);
  for (int y = 0; y < plain->h; ++y) {
    // The rows of a surface may have spare bytes at their end, so each is found by the pitch,
    // which counts bytes and not pixels.
    const auto* row =
        reinterpret_cast<const std::uint32_t*>(static_cast<const char*>(plain->pixels) + y * plain->pitch);
    std::copy(row, row + plain->w, picture.Row(y));
  }
  SDL_FreeSurface(plain);
  return picture;
}

}  // namespace wendlecott
