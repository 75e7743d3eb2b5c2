// The colours of the house: dark wood, brass, warm paper. Frames are painted with them, and texts written.
#pragma once

#include <cstdint>
#include <string>

#include "platform/geometry.h"

namespace wendlecott::palette {

// 0xAARRGGBB
constexpr std::uint32_t shadow = 0x90080402;
constexpr std::uint32_t wood_light = 0xff4b3021;
constexpr std::uint32_t wood_dark = 0xff2a1910;
constexpr std::uint32_t wood_edge = 0xff140b06;
constexpr std::uint32_t brass_light = 0xfff0d69a;
constexpr std::uint32_t brass_bright = 0xfff2cc85;  // of letters
constexpr std::uint32_t brass = 0xffc79a55;
constexpr std::uint32_t brass_dark = 0xff85602c;
constexpr std::uint32_t paper_light = 0xfff7ecd2;
constexpr std::uint32_t paper_dark = 0xffe6d2a8;
constexpr std::uint32_t ink = 0xff3b261a;
constexpr std::uint32_t ink_faded = 0xff9e8a70;
constexpr std::uint32_t lacquer_light = 0xff7a3a2a;
constexpr std::uint32_t lacquer_dark = 0xff4a1d16;

constexpr std::uint32_t Sheer(std::uint32_t color, std::uint32_t alpha) {
  return (color & 0xffffff) | alpha << 24;
}
// Of letters and tints.
constexpr Color ColorOf(std::uint32_t color) {
  return {(color >> 16 & 0xff) / 255.0, (color >> 8 & 0xff) / 255.0, (color & 0xff) / 255.0};
}
// The name of the picture that shows nothing but this colour.
inline std::string PictureOf(std::uint32_t color) {
  std::string name = "#";
  for (int shift = 20; shift >= 0; shift -= 4) name += "0123456789abcdef"[color >> shift & 0xf];
  return name;
}

}  // namespace wendlecott::palette
