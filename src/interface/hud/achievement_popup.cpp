/*
 * Fills the popup with the picture and name found by one achievement id, then slides it in with a
 * sound.
 */
#include "interface/hud/achievement_popup.h"

#include "core/names.h"

namespace wendlecott {

void AchievementPopup::ShowAchievements(std::string_view name) {
  if (!IsAdded()) return;
  picture_.SetPicture(Join("achievements_", name));
  text_.SetText(Join("str_achievements_name_", name));
  SlideIn();
  PlaySound("achievement");
}

}  // namespace wendlecott
