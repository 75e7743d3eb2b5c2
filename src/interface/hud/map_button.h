// Opens the map.
#pragma once

#include "interface/hud/hud_button.h"

namespace wendlecott {

// Adds only its looks to HudButton; what a click does is up to the on_click it is given.
class MapButton : public HudButton {
 public:
  // Shares its x with the diary button, which stands one row higher.
  explicit MapButton(Chapter& chapter)
      : HudButton(chapter, "int_button_map",
                  {.object = "obj_int_button_map_button",
                   .picture = "map_sign",
                   .text = "str_int_button_map",
                   .x = -19}) {}
};

}  // namespace wendlecott
