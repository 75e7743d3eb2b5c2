// Slides in with the number of morphing items.
#pragma once

#include "interface/hud/counter_popup.h"

namespace wendlecott {

class MorphPopup : public CounterPopup {
 public:
  explicit MorphPopup(Chapter& chapter)
      : CounterPopup(chapter, "int_button_morph",
                     {.heading = "str_int_button_morph", .y = 552, .opens_room = false}) {}
};

}  // namespace wendlecott
