// The message box, the consent, the players and the pause.
#include "gallery/gallery.h"

namespace wendlecott {
namespace {

// The menu is static because the dialogs use it long after this function has returned. It is made
// at the first call, with the chapter of that call, and must be given before a dialog that works
// with players is shown.
void GiveMenu(Ui& ui) {
  static MenuStart menu(ui.chapter);
  ui.dialogs.SetMenu(menu);
}

const Exhibit question("question", [](Ui& ui) { ui.dialogs.common.Show("reset"); });
const Exhibit notice("notice", [](Ui& ui) { ui.dialogs.common.Show("corrupt"); });
const Exhibit personal_data("personal_data", [](Ui& ui) {
  GiveMenu(ui);
  ui.dialogs.common.Show("personaldata");
});
const Exhibit consent("consent", [](Ui& ui) { ui.dialogs.gdpr.Show(); });
const Exhibit new_player("new_player", [](Ui& ui) {
  GiveMenu(ui);
  ui.dialogs.addprofile.Show("new");
});
const Exhibit players("players", [](Ui& ui) {
  GiveMenu(ui);
  ui.dialogs.profile.Show();
});
const Exhibit pause("pause", [](Ui& ui) { ui.pause.Show(); });

}  // namespace
}  // namespace wendlecott
