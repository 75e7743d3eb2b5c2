// The message box, the consent, the players and the pause.
#include "gallery/gallery.h"

namespace wendlecott {
namespace {

void GiveMenu(Ui& ui) {
  static MenuStart menu(ui.chapter);
  ui.dialogs.SetMenu(menu);
}

const Exhibit question("question", [](Ui& ui) { ui.dialogs.common.DialogWindowShow("reset"); });
const Exhibit notice("notice", [](Ui& ui) { ui.dialogs.common.DialogWindowShow("corrupt"); });
const Exhibit personal_data("personal_data", [](Ui& ui) {
  GiveMenu(ui);
  ui.dialogs.common.DialogWindowShow("personaldata");
});
const Exhibit consent("consent", [](Ui& ui) { ui.dialogs.gdpr.DialogWindowShow(); });
const Exhibit new_player("new_player", [](Ui& ui) {
  GiveMenu(ui);
  ui.dialogs.addprofile.DialogWindowShow("new");
});
const Exhibit players("players", [](Ui& ui) {
  GiveMenu(ui);
  ui.dialogs.profile.DialogWindowShow();
});
const Exhibit pause("pause", [](Ui& ui) { ui.pause.Show(); });

}  // namespace
}  // namespace wendlecott
