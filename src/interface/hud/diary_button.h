// Opens the diary, and shows that something was written that the player has not read.
#pragma once

#include "interface/hud/hud_button.h"

namespace wendlecott {

// Above the buttons in the corner.
constexpr double second_hud_row = 618;

class DiaryButton : public HudButton {
 public:
  explicit DiaryButton(Chapter& chapter)
      : HudButton(
            chapter, "int_button_diary",
            {.object = "obj_int_button_diary", .picture = "📔", .text = "str_int_button_diary", .x = -19}) {}

  // Glows until the player clicks it.
  void DiarySignal() const;
  // A pen writes; then the button glows.
  void DiaryWriting() const;

 private:
  void Build() override;
  void PlaceForWidth() override;
  void Click() override;

  Object light_;
  Object pen_;
};

}  // namespace wendlecott
