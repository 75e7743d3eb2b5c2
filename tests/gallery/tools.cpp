// The developer's console with its keys, and notes on the screen.
#include "cheater/console.h"
#include "cheater/review.h"
#include "gallery/gallery.h"

namespace wendlecott {
namespace {

// Sends the whole text at once and then Enter, just as if it came from the keyboard.
void Type(Pointer& pointer, const std::string& text) {
  pointer.text_typed.Send(text);
  pointer.button_pressed.Send(Button::Enter);
}

const Exhibit console("console", [](Ui& ui) {
  // Static, because the console has to outlive this function. It is built on the first showing and
  // keeps the game and layer it got then.
  static Console shown(ui.chapter.game, ui.chapter.scene.AddLayer("cheater_execute_list", 1e4));
  shown.Begin();
  Type(ui.chapter.platform.pointer, "room; rm_park.alpha");
  ui.chapter.platform.pointer.Click(ui.chapter.scene["spr_cheater_console_keyboard"].OnField());
});

const Exhibit review("review", [](Ui& ui) {
  static Review shown(ui.chapter.game);
  Pointer& pointer = ui.chapter.platform.pointer;
  shown.Toggle();
  // Each click chooses a spot, and the text typed after it belongs to that spot.
  pointer.Click({260, 500});
  Type(pointer, "The tree stands too near to the rose, and a player would click on the wrong one.");
  pointer.Click({770, 300});
  Type(pointer, "Too dark");
  pointer.Click({430, 650});
  // Sent without Enter, unlike the two before, so this note is still being written.
  pointer.text_typed.Send("Not ready y");
});

}  // namespace
}  // namespace wendlecott
