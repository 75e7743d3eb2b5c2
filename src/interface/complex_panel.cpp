/*
 * Fades a frame in around one scene object and out again. Show does nothing unless the panel is
 * fully closed, so a second object cannot join the first.
 */
#include "interface/complex_panel.h"

namespace wendlecott {

namespace {

constexpr Vec middle = {512, 318};
constexpr Vec size = {620, 440};
constexpr double fade_time = 0.3;

}  // namespace

void ComplexPanel::Build() {
  panel_ = Transition(root_.Add({.name = "int_complex_inv_impl",
                                 .kind = Kind::Picture,
                                 .at = middle,
                                 .size = size,
                                 .picture = "frame:panel"}));
}

void ComplexPanel::Show(std::string_view object) {
  if (!IsAdded() || !panel_.IsClosed()) return;
  object_ = object;
  chapter_.scene[object].SetPosition({}).AttachTo(panel_.GetObject());
  panel_.Open({{Property::Alpha, {{0, evenly, 0}, {fade_time, softly, 1}}}}, false);
}

void ComplexPanel::Hide() {
  if (!IsOnScreen()) return;
  // The object is parked by the callback of the closing fade; `object_` still names it then, as
  // Show refuses to change it before the panel is closed.
  panel_.Close({{Property::Alpha, {{fade_time, softly, 0}}}}, [this] { chapter_.scene[object_].Park(); });
}

}  // namespace wendlecott
