/*
 * Fills the popup from one figurine id, so "1_2" takes its picture from "figurine_1_2", and slides
 * it in.
 */
#include "interface/hud/collectible_popup.h"

#include "core/names.h"

namespace wendlecott {

void CollectiblePopup::Show(std::string_view figurine) {
  if (!IsAdded()) return;
  picture_.SetPicture(Join("figurine_", figurine));
  text_.SetText(Join("str_collectibles_name_", figurine));
  SlideIn();
}

}  // namespace wendlecott
