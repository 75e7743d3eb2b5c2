// Slides in with a new achievement.
#pragma once

#include "interface/hud/slide_popup.h"

namespace wendlecott {

class AchievementPopup : public SlidePopup {
 public:
  explicit AchievementPopup(Chapter& chapter)
      : SlidePopup(chapter, "int_achievements",
                   {.heading = "str_int_achievements", .y = 300, .leaves_closeups = true}) {}

  void ShowAchievements(std::string_view name);
};

}  // namespace wendlecott
