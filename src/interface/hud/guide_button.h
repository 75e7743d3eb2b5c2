// Opens the strategy guide.
#pragma once

#include "core/milestones.h"
#include "interface/hud/hud_button.h"

namespace wendlecott {

class GuideButton : public HudButton {
 public:
  // On a wide screen it stands 98 to the right of the hint button, which has x 1043.
  explicit GuideButton(Chapter& chapter)
      : HudButton(chapter, "int_button_guide",
                  {.object = "obj_int_button_guide",
                   .picture = "guide_sign",
                   .text = "str_int_button_guide",
                   .edge = 1,
                   .x = 1141}) {}

 private:
  // The report comes before the click is passed on, so it is made even when on_click is empty.
  void Click() override {
    chapter_.platform.Report(Milestone::OpenGuide);
    HudButton::Click();
  }
};

}  // namespace wendlecott
