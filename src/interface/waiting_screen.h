// Asks the player to wait, and holds the game meanwhile. No chapter has one.
#pragma once

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class WaitingScreen : public Widget {
 public:
  explicit WaitingScreen(Chapter& chapter) : Widget(chapter, "obj_common_waiting") {}

  void Show(bool holds_game = true);
  void Hide();

 private:
  void Build() override;

  Transition cover_;
  bool holds_game_ = false;
};

}  // namespace wendlecott
