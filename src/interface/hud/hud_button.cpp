#include "interface/hud/hud_button.h"

namespace wendlecott {

namespace {

constexpr double height = 716;
constexpr Vec size = {88, 88};
constexpr Vec picture_at = {0, -12};
constexpr Vec picture_size = {48, 48};
constexpr Vec text_at = {0, 27};

}  // namespace

void HudButton::Build() {
  const Object button =
      AddButton(chapter_, root_, {.name = looks_.object, .size = size, .on_press = [this] { Click(); }});
  button.Add({.kind = Kind::Picture,
              .at = picture_at,
              .size = picture_size,
              .depth = 1,
              .input = false,
              .picture = looks_.picture});
  button.Add({.kind = Kind::Text, .at = text_at, .depth = 1, .text = looks_.text, .style = theme::label});
}

void HudButton::PlaceForWidth() {
  root_.SetPosition({BesideEdge(looks_.edge, looks_.x), height});
}

}  // namespace wendlecott
