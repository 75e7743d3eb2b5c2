/*
 * Turns a table of names into exhibits that each open one dialog, some after a change to the
 * player's record that the dialog is to find.
 */
#include "gallery/gallery.h"

namespace wendlecott {
namespace {

// The exhibit keeps dialog and form as bare pointers, so they must last as long as the program, as
// literals do. prepare is a plain function pointer, so a lambda given for it can't capture
// anything.
Exhibit Dialog(const char* exhibit, const char* dialog, const char* form = "",
               void (*prepare)(Ui&) = nullptr) {
  return Exhibit(exhibit, [=](Ui& ui) {
    if (prepare) prepare(ui);
    ui.dialogs.Show(dialog, form);
  });
}

const Exhibit exhibits[] = {
    Dialog("options", "options", "game"),
    Dialog("options_menu", "options", "menu"),
    Dialog("gamemode", "gamemode", "newgame"),
    Dialog("gamemode_options", "gamemode", "options"),
    Dialog("gamemode_custom", "gamemode_custom"),
    Dialog("screen_notice", "togglescreen"),
    Dialog("playchoice", "playchoice", "",
           [](Ui& ui) { ui.chapter.profile().Of(ProgressType::Std).gamestart = true; }),
    Dialog("playchoice_bonus", "playchoice", "",
           [](Ui& ui) {
             ProgressTable& story = ui.chapter.profile().Of(ProgressType::Std);
             story.gamewin = story.gamestart = true;
             story.chapter = "level3";
             story.currentroom = "rm_lab";
           }),
};

}  // namespace
}  // namespace wendlecott
