// The strategy guide: its contents, and its pages by number ("guide_page" shows the one in GUIDE_PAGE).
#include <cstdlib>

#include "gallery/gallery.h"

namespace wendlecott {
namespace {

void Show(Ui& ui, int page) {
  ui.Add({&ui.hud.guide});
  ui.hud.guide.Show(page);
}

const Exhibit contents("guide", [](Ui& ui) { Show(ui, StrategyGuide::contents); });
const Exhibit page("guide_page", [](Ui& ui) {
  const char* number = std::getenv("GUIDE_PAGE");
  Show(ui, number ? std::atoi(number) : 1);
});
const Exhibit picture("guide_picture", [](Ui& ui) {
  Show(ui, 4);
  ui.top.After(1, [&ui] { ui.chapter.platform.pointer.Click({750, 230}); });
});

}  // namespace
}  // namespace wendlecott
