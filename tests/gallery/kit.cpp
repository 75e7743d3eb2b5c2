/*
 * Puts one of each basic control on a framed panel, to be looked at side by side. The panel is
 * made first because the texts, buttons, check box and slider are its children, with positions
 * counted from its middle.
 */
#include "interface/kit.h"
#include "gallery/gallery.h"

namespace wendlecott {
namespace {

const Exhibit kit("kit", [](Ui& ui) {
  const Object panel = ui.top.Add({.name = "panel",
                                   .kind = Kind::Picture,
                                   .at = {512, 384},
                                   .size = {640, 420},
                                   .picture = "frame:panel"});
  panel.Add({.kind = Kind::Text, .at = {0, -150}, .plain_text = "A heading", .style = theme::heading});
  panel.Add({.kind = Kind::Text,
             .at = {0, -95},
             .plain_text = "and a text for the player to read",
             .style = theme::body});
  AddButton(ui.chapter, panel, {.name = "one", .at = {-130, 140}, .text = "Look", .picture = "loupe_sign"});
  // Disabled on purpose, so that both looks of a button stand next to each other.
  EnableButton(AddButton(ui.chapter, panel, {.name = "two", .at = {130, 140}, .text = "Right"}), false);
  CheckBox(ui.chapter, panel, {.name = "box", .at = {-220, -20}, .text = "Full screen", .on_press = [] {}})
      .Set(true);
  // Set below the middle, so that the filled and the empty part differ.
  Slider(ui.chapter, panel, {.name = "knob", .at = {-220, 50}}).Set(0.4);
});

}  // namespace
}  // namespace wendlecott
