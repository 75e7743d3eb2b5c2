// The light that a hint puts on things, in the scene and in the bar. Whenever the player moves on, it goes.
#pragma once

#include <string_view>
#include <vector>

#include "core/chapter.h"

namespace wendlecott {

class Ui;

class HintEffects {
 public:
  HintEffects(Chapter& chapter, Ui& ui);

  // Lights up a thing where it lies, or an item in the bar, which opens for it. One that shines already is
  // left alone. False when there is no such thing now.
  bool Show(std::string_view target);
  void Clear();
  bool Shines() const;

 private:
  Chapter& chapter_;
  Ui& ui_;
  std::vector<Object> lights_;
  Subscription leaving_;
  Subscription opening_;
};

}  // namespace wendlecott
