// Opens the options of the running game.
#pragma once

#include "interface/hud/hud_button.h"

namespace wendlecott {

class MenuButton : public HudButton {
 public:
  explicit MenuButton(Chapter& chapter)
      : HudButton(chapter, "int_button_menu",
                  {.object = "obj_int_button_menu",
                   .picture = "menu_sign",
                   .text = "str_int_button_menu",
                   .x = -117}) {}
};

}  // namespace wendlecott
