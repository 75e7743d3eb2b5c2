/*
 * Lets each notice ask whether the small task panel stands at a given edge.
 */
#include "interface/hud/hud.h"

namespace wendlecott {

Hud::Hud(Chapter& its_chapter) : chapter(its_chapter) {
  for (SlidePopup* notice : notices) {
    notice->is_taken = [this](int edge) { return task_mini_panel.StandsAt(edge); };
  }
}

}  // namespace wendlecott
