// Tells the present goal; dark when there is none.
#pragma once

#include "interface/hud/hud_button.h"
#include "interface/objective.h"

namespace wendlecott {

class TaskButton : public HudButton {
 public:
  explicit TaskButton(Chapter& chapter)
      : HudButton(chapter, "int_button_task",
                  {.object = "obj_int_button_task",
                   .picture = "goal_sign",
                   .text = "str_int_button_task",
                   .x = -117,
                   .row = 1}) {}

  // The button shows whether this has a goal, and a click opens or closes its panel.
  void Connect(Objective& objective, const ObjectivePanel& panel);
  void Update(bool active, std::string_view task);

 private:
  void Build() override;

  std::string task_;
};

}  // namespace wendlecott
