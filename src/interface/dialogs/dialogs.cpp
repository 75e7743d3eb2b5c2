/*
 * Holds the dialogs, each made with a reference back to this object, through which they open one
 * another. The table all_ lists them for two searches: by name, to show one on request, and by
 * window, to learn which dialog the back key has to close.
 */
#include "interface/dialogs/dialogs.h"

#include <algorithm>

#include "core/names.h"

namespace wendlecott {

Dialogs::Dialogs(Chapter& chapter, WindowStack& its_windows)
    : windows(its_windows),
      common(chapter, *this),
      gdpr(chapter, *this),
      addprofile(chapter, *this),
      profile(chapter, *this),
      playchoice(chapter, *this),
      gamemode(chapter, *this),
      gamemode_custom(chapter, *this),
      options(chapter, *this),
      togglescreen(chapter, *this),
      chapter_(chapter),
      all_{&common,          &gdpr,    &addprofile,  &profile, &playchoice, &gamemode,
           &gamemode_custom, &options, &togglescreen} {
  screen_ = chapter.platform.screen.mode_changed.Subscribe([this](bool fullscreen, bool wide) {
    // Neither fullscreen nor wide counts as refused. Without a menu the notice then comes up each
    // time; with one, the menu decides.
    const bool refused = !fullscreen && !wide;
    if (refused && (!menu || menu->ShowsScreenNotice())) togglescreen.Show("full");
  });
}

void Dialogs::SetMenu(MenuStart& its_menu) {
  menu = &its_menu;
  menu->Show = [this](std::string_view name, std::string_view form) { Show(name, form); };
}

Dialog* Dialogs::Find(std::string_view name) {
  const auto found = std::ranges::find(all_, name, [](const Dialog* dialog) { return dialog->Name(); });
  return found == all_.end() ? nullptr : *found;
}

void Dialogs::Show(std::string_view name, std::string_view form) {
  if (Dialog* dialog = Find(name)) return dialog->Show(form);
  chapter_.platform.log.Mistake(Join("there is no dialog '", name, "'"));
}

void Dialogs::ShowPage(std::string_view page) {
  chapter_.platform.device.Ask("page", page);
  common.Show(page);
}

Dialog* Dialogs::OnTop() {
  const Object top = windows.Top();
  const auto found = std::ranges::find(all_, top, [](const Dialog* dialog) { return dialog->Window(); });
  // A dialog not shown yet has an empty window, which an empty top could match; hence the test of
  // top itself.
  return !top || found == all_.end() ? nullptr : *found;
}

bool Dialogs::CloseTop() {
  const Object top = windows.Top();
  if (!top) return false;
  if (Dialog* dialog = OnTop()) {
    dialog->Close();
  } else {
    // A window that belongs to no dialog has no Close of its own to run.
    windows.Hide(top);
  }
  return true;
}

}  // namespace wendlecott
