// Solves a puzzle when it is charged. It stands where the hint button is at other times.
#pragma once

#include "interface/hud/recharge_button.h"

namespace wendlecott {

class SkipButton : public RechargeButton {
 public:
  explicit SkipButton(Chapter& chapter);
};

}  // namespace wendlecott
