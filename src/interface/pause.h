// Covers the screen while the game is paused. On a phone or tablet, where the game is in the background then,
// it also holds everything that would run on.
#pragma once

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class PauseOverlay : public Widget {
 public:
  explicit PauseOverlay(Chapter& chapter) : Widget(chapter, "int_pause") {}

  void Show();
  void Hide();

 private:
  void Build() override;
  void HoldGame(bool held) const;

  Subscription paused_;
  Object cover_;
  Object caption_;
};

}  // namespace wendlecott
