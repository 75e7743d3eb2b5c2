// A plain button of the developer tools: a word on a ground, which changes its colour under the pointer.
#pragma once

#include <string>

#include "core/chapter.h"

namespace wendlecott {

struct PlateLooks {
  std::string name;
  Vec at = {};
  Vec size = {100, 20};
  std::string text = {};  // as it stands here; it is made smaller where it would not fit
  Color color = {0, 0, 0};
  Color ground = {0.9, 0.9, 0.9};
  Callback on_press = {};
};

struct Plate {
  Object button;
  Object ground;
  Object text;

  const Plate& SetHeight(double height) const;
};

Plate AddPlate(const Chapter& chapter, Object parent, PlateLooks looks);
// A line of text at the left edge, on no ground.
Object AddLine(Object parent, std::string name, Vec at, std::string_view text = "", double size = 15);

}  // namespace wendlecott
