/*
 * Makes a button with a picture and a name from its looks and places it for the width of the
 * screen. A press ends in the virtual Click, so a derived class can act before on_click or hold it
 * back.
 */
#include "interface/hud/hud_button.h"

namespace wendlecott {

namespace {

constexpr double rows[] = {716, 618};  // from the bottom
constexpr Vec size = {88, 88};
constexpr Vec picture_at = {0, -12};
constexpr Vec picture_size = {48, 48};
constexpr Vec text_at = {0, 27};

}  // namespace

void HudButton::Build() {
  const Object button =
      AddButton(chapter_, root_, {.name = looks_.object, .size = size, .on_press = [this] { Click(); }});
  AddPicture(button, looks_.picture, picture_at, picture_size).SetDepth(1);
  button.Add({.kind = Kind::Text, .at = text_at, .depth = 1, .text = looks_.text, .style = theme::label});
}

void HudButton::PlaceForWidth() {
  // The row must be 0 or 1; row 1 stands 98 above row 0.
  root_.SetPosition({BesideEdge(looks_.edge, looks_.x), rows[looks_.row]});
}

}  // namespace wendlecott
