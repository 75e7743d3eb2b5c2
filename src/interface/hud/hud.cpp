#include "interface/hud/hud.h"

namespace wendlecott {

Hud::Hud(Chapter& its_chapter) : chapter(its_chapter) {
  for (SlidePopup* popup : std::initializer_list<SlidePopup*>{&achievement_popup, &collectible_popup,
                                                              &coin_popup, &morph_popup}) {
    popup->is_taken = [this](int edge) { return task_mini_panel.StandsAt(edge); };
  }
}

}  // namespace wendlecott
