/*
 * Shows one of two messages above a single button, in a frame that is fitted to the text at each
 * opening; closing it lets the menu go on.
 */
#include "interface/dialogs/screen_notice.h"

#include "interface/dialogs/dialogs.h"

namespace wendlecott {

namespace {

constexpr double text_width = 340;
constexpr double button_row = 100;  // from the lower edge up to the text's part
constexpr FrameSize frame = {
    .fixed = {400, 0}, .border = {0, button_row + 50}, .least = {0, 250}, .most = {0, 500}};

}  // namespace

void ScreenNotice::Build() {
  text_ = window_.Add({.name = "txt_dialog_togglescreen",
                       .kind = Kind::Text,
                       .at = {0, -button_row / 2 + 10},
                       .style = theme::Wrapped(theme::body, text_width)});
  button_ =
      AddButton({.name = "dialog_togglescreen_button_center", .text = "str_common_ok", .on_press = [this] {
                   Close();
                 }});
}

void ScreenNotice::Open(std::string_view form) {
  text_.SetText(form == "wide" ? "str_dialog_widescreen" : "str_dialog_fullscreen");
  // The text must be set before it is measured here. The button then goes 60 above the lower edge:
  // in a frame 250 high, at 125 - 50 - 10 = 65 below the middle.
  const Vec size = frame.Around(text_.Size());
  SetFrame(size);
  button_.SetY(size.y / 2 - button_row / 2 - 10);
}

void ScreenNotice::Close() {
  Hide();
  if (dialogs_.menu) dialogs_.menu->ResumeAfterScreenNotice();
}

}  // namespace wendlecott
