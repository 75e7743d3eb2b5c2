// Slides in with a new figurine.
#pragma once

#include "interface/hud/slide_popup.h"

namespace wendlecott {

class CollectiblePopup : public SlidePopup {
 public:
  explicit CollectiblePopup(Chapter& chapter)
      : SlidePopup(chapter, "int_button_collectibles",
                   {.heading = "str_int_button_collectibles", .edge = -1, .y = 250}) {}

  // "1_2" is the second one of the first chapter.
  void Show(std::string_view figurine);
};

}  // namespace wendlecott
