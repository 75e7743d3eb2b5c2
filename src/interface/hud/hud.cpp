#include "interface/hud/hud.h"

namespace wendlecott {

Hud::Hud(Chapter& chapter)
    : inventory(chapter),
      item_panel(chapter),
      map(chapter),
      diary(chapter),
      guide(chapter),
      task_panel(chapter),
      task_mini_panel(chapter),
      clue_search(chapter),
      hint_button(chapter),
      skip_button(chapter),
      info_button(chapter),
      menu_button(chapter),
      map_button(chapter),
      guide_button(chapter),
      lock_button(chapter, inventory),
      diary_button(chapter),
      task_button(chapter),
      achievement_popup(chapter),
      collectible_popup(chapter),
      coin_popup(chapter),
      morph_popup(chapter) {
  for (SlidePopup* popup : std::initializer_list<SlidePopup*>{&achievement_popup, &collectible_popup,
                                                              &coin_popup, &morph_popup}) {
    popup->is_taken = [this](int edge) { return task_mini_panel.StandsAt(edge); };
  }
}

}  // namespace wendlecott
