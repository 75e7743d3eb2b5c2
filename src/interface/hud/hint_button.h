// Gives a hint when it is charged.
#pragma once

#include "interface/hud/recharge_button.h"

namespace wendlecott {

class HintButton : public RechargeButton {
 public:
  explicit HintButton(Chapter& chapter);

 private:
  void Build() override;
  void Click() override;
};

}  // namespace wendlecott
