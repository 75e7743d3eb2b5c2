/*
 * Shows one text in a frame that is fitted to it, and fades away at a press anywhere. Show sets
 * the text first, because the frame takes its size from it.
 */
#include "interface/text_dialog.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;
constexpr FrameSize frame_size = {.border = {50, 50}, .least = {220, 220}, .most = {600, 500}};
// 600 - 50 = 550, so the widest line and its border just fill the widest frame.
constexpr double text_width = frame_size.most.x - frame_size.border.x;

}  // namespace

void TextDialog::Build() {
  const Object box = Root().Add({.name = "obj_int_dialog_impl"});
  const Object everywhere = box.Add({.name = "obj_dialog_transpanent"});
  // The area moves with the box, so it is twice the screen: even with the box at an edge it still
  // reaches the opposite one.
  everywhere.SetArea(Rect::Centred({2 * Screen::wide_width, 2 * Screen::field_height}));
  everywhere.On(Touch::Press, [this] { Hide(); });
  frame_ = box.Add({.name = "grd_int_dialog",
                    .kind = Kind::Picture,
                    .depth = 1,
                    .input = false,
                    .picture = "frame:plate"});
  text_ = box.Add({.name = "txt_int_dialog",
                   .kind = Kind::Text,
                   .depth = 2,
                   .style = theme::Wrapped(theme::body, text_width)});
  box_ = Transition(box);
}

void TextDialog::Show(std::string_view text_id, Vec at) {
  if (!IsAdded()) return;
  PlaySound("window_open");
  text_.SetText(text_id);
  frame_.SetSize(frame_size.Around(text_.Size()));
  Root().SetPosition(at);
  box_.Open({{Property::Alpha, {{0, slowing_down, 0}, {fade_time, slowing_down, 1}}}}, true);
}

void TextDialog::Hide() {
  // Hide may come when nothing is open, and then no fade is started.
  if (box_.IsUp()) box_.Close({{Property::Alpha, {{fade_time, slowing_down, 0}}}});
}

}  // namespace wendlecott
