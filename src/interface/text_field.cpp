/*
 * Holds a line of typed text and draws it with a blinking caret. Keys from the pointer and calls
 * from outside both go through Type and Backspace into SetText, which alone changes the text,
 * moves the caret and reports the change. The pointer's events reach every field, so each acts
 * only while the keyboard is its own.
 */
#include "interface/text_field.h"

#include <algorithm>
#include <utility>

#include "platform/palette.h"

namespace wendlecott {

namespace {

constexpr double border = 14;  // beside a text that begins at the left
constexpr double caret_gap = 3;
constexpr double caret_width = 3;
constexpr double blink_time = 1;

}  // namespace

// The kind is chosen before the picture's name is moved away; braces are evaluated in order, so
// this order has to stay. A text aligned left begins 14 inside the field: at a width of 300 that
// is -136 from its middle.
TextField::TextField(Chapter& chapter, Object parent, Looks looks)
    : pointer_(chapter.platform.pointer),
      field_(parent.Add({.name = std::move(looks.name),
                         .kind = looks.picture.empty() ? Kind::Group : Kind::Picture,
                         .at = looks.at,
                         .size = looks.size,
                         .picture = std::move(looks.picture),
                         .on_press = [this] { TakeKeyboard(); }})),
      letters_(field_.Add({.kind = Kind::Text,
                           .at = {looks.style.align == Align::Left ? border - looks.size.x / 2 : 0, 0},
                           .style = looks.style})),
      caret_(field_.Add({.kind = Kind::Picture,
                         .size = {caret_width, LayOut("", looks.style).line_height * 0.9},
                         .input = false,
                         .picture = palette::PictureOf(palette::brass_bright)})),
      longest_(looks.longest) {
  const double half = blink_time / 2;
  // Two keys at the same time make the caret switch off at once instead of fading.
  caret_.Animate(Property::Alpha,
                 {{0, evenly, 1}, {half, evenly, 1}, {half, evenly, 0}, {blink_time, evenly, 0}}, {},
                 {.loop = true});
  // Puts the caret in its place. A caller's on_change can't be set yet, so it hears nothing of
  // this.
  SetText("");
  TakeKeyboard();
  typing_ = pointer_.text_typed.Subscribe([this](const std::string& text) {
    if (pointer_.TextField() == field_) Type(text);
  });
  pressing_ = pointer_.button_pressed.Subscribe([this](Button button) {
    if (pointer_.TextField() != field_) return;
    if (button == Button::Backspace) return Backspace();
    if (button != Button::Enter) return;
    const Callback enter = on_enter;  // a copy, as it may end the field's life
    enter();
  });
}

void TextField::SetText(std::string_view text, bool is_proposal) {
  text_ = FirstCharacters(text, longest_);
  is_proposal_ = is_proposal;
  letters_.SetPlainText(text_).SetAlpha(is_proposal ? 0.5 : 1);

  const TextLayout layout = LayOut(text_, letters_.Style());
  const double last_line = layout.widths.empty() ? 0 : layout.widths.back();
  const double end = letters_.Style().align == Align::Left ? last_line : last_line / 2;
  // Behind the last line: three lines of 30 are 90 high, so the caret stands at (90 - 30) / 2 =
  // 30, the middle of the third.
  caret_.SetPosition({letters_.Position().x + end + caret_gap, (Height() - layout.line_height) / 2});
  // Copied and called last, because the field may be gone when it returns.
  const Callback change = on_change;
  change();
}

void TextField::Type(std::string_view text) {
  SetText(is_proposal_ ? std::string(text) : text_ + std::string(text));
}

void TextField::Backspace() {
  SetText(is_proposal_ ? std::string_view() : FirstCharacters(text_, CharacterCount(text_) - 1));
}

double TextField::Height() const {
  const TextLayout layout = LayOut(text_, letters_.Style());
  return std::max(layout.size.y, layout.line_height);
}

}  // namespace wendlecott
