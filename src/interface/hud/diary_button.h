// Opens the diary, and shows that something was written that the player has not read.
#pragma once

#include "interface/hud/hud_button.h"

namespace wendlecott {

class DiaryButton : public HudButton {
 public:
  explicit DiaryButton(Chapter& chapter)
      : HudButton(chapter, "int_button_diary",
                  {.object = "obj_int_button_diary",
                   .picture = "diary_sign",
                   .text = "str_int_button_diary",
                   .x = -19,
                   .row = 1}) {}

  // Glows until the player clicks it.
  void Shine() const;
  // A pen writes; then the button glows.
  void Write() const;

 private:
  void Build() override;
  void Click() override;

  Object light_;
  Object pen_;
};

}  // namespace wendlecott
