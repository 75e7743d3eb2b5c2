// Slides in with the number of coins.
#pragma once

#include "interface/hud/counter_popup.h"

namespace wendlecott {

class CoinPopup : public CounterPopup {
 public:
  explicit CoinPopup(Chapter& chapter)
      : CounterPopup(chapter, "int_button_collectibles2",
                     {.heading = "str_int_button_collectibles2", .y = 426}) {}
};

}  // namespace wendlecott
