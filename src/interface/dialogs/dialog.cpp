/*
 * Makes a dialog's window at the first Show, has the subclass build it once, and gives the window
 * stack a callback that fills it for the form.
 */
#include "interface/dialogs/dialog.h"

#include "core/names.h"
#include "interface/dialogs/dialogs.h"

namespace wendlecott {

void Dialog::Show(std::string_view form) {
  if (!window_) {
    window_ = chapter_.scene.Add({.name = Join("wnd_dialog_", name_)});
    Build();
  }
  dialogs_.windows.Show(window_, [&] { Open(form); });
}

void Dialog::Hide() {
  dialogs_.windows.Hide(window_);
}

void Dialog::SetFrame(Vec size) {
  if (!frame_) {
    frame_ = window_.Add(
        {.name = Join("grd_dialog_", name_), .kind = Kind::Picture, .depth = -1, .picture = "frame:panel"});
  }
  frame_.SetSize(size);
}

Object Dialog::AddButton(ButtonLooks looks) {
  looks.on_press = [this, act = std::move(looks.on_press)](Object button) {
    PlayClick();
    // A button without an action of its own still clicks.
    if (act) act(button);
  };
  return wendlecott::AddButton(chapter_, window_, std::move(looks));
}

}  // namespace wendlecott
