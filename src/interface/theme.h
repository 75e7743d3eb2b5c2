// How the interface looks: one set of colours and letters for everything that a player reads.
#pragma once

#include "platform/palette.h"
#include "platform/text.h"

namespace wendlecott::theme {

constexpr Color cream = palette::ColorOf(palette::paper_light);  // on wood and on black
constexpr Color brass = palette::ColorOf(palette::brass_bright);
constexpr Color ink = palette::ColorOf(palette::ink);  // on paper
constexpr Color faded = palette::ColorOf(palette::ink_faded);

// Nothing is smaller than a label; it can be read from a sofa.
constexpr TextStyle label = {.font = Font::Label, .size = 20, .color = cream};
constexpr TextStyle button = {.font = Font::Bold, .size = 24, .color = cream};
constexpr TextStyle body = {.font = Font::Story, .size = 27, .color = cream};
constexpr TextStyle heading = {.font = Font::Title, .size = 36, .color = brass};
constexpr TextStyle note = {.font = Font::Story, .size = 27, .color = ink};
constexpr TextStyle note_heading = {.font = Font::Title, .size = 34, .color = ink};

// The same letters, broken at a width.
constexpr TextStyle Wrapped(TextStyle style, double width, Align align = Align::Centre) {
  style.wrap = width;
  style.align = align;
  return style;
}

}  // namespace wendlecott::theme
