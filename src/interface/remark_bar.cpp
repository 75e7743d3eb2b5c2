/*
 * Shows one remark at a time on a bar that slides in from the top, or from the bottom while below_
 * is set. A new remark sends the old one out first: it waits in next_, and the end of SlideOut
 * slides it in. A press can hide the bar, and a strip at the place where the bar comes to rest
 * settles whether that press also reaches what lies under it.
 */
#include "interface/remark_bar.h"

#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double slide_time = 0.3;
constexpr double shown_y = 86;
constexpr double below_height = 98;  // over the rules of a puzzle, which would look out behind it
constexpr double icon_size = 50;
constexpr double side = 84;  // the icon's place at the left
constexpr double right_side = 34;
constexpr double words_width = 600;  // so that the buttons that close something stay free
constexpr FrameSize bar_size = {.border = {side + right_side, 26}, .least = {460, 80}};
constexpr TextStyle words_style = theme::Wrapped(theme::body, words_width);

}  // namespace

void RemarkBar::Build() {
  bar_ = root_.Add({.name = "obj_int_blackbartext",
                    .kind = Kind::Picture,
                    .at = {Screen::field_width / 2, 0},
                    .area = Rect(),
                    .picture = "frame:bar"});
  strip_ = root_.Add({.name = "obj_int_blackbartext_strip", .depth = 1, .input = false});
  icon_ = bar_.Add({.kind = Kind::Picture, .size = {icon_size, icon_size}, .input = false});
  // The icon's 84 at the left and the 34 at the right shift the middle of the words by (84 - 34) /
  // 2 = 25.
  words_ = bar_.Add({.name = "txt_int_blackbartext",
                     .kind = Kind::Text,
                     .at = {(side - right_side) / 2, 0},
                     .style = words_style});
  slide_ = Transition(bar_);
  presses_ = chapter_.platform.pointer.pressed_anywhere.Subscribe([this] {
    // Who clicks a remark away doesn't mean to leave the room.
    const Object thing = below_ ? Object() : ThingBelow(chapter_, strip_);
    // The strip takes the press over an empty spot or a way out; over another thing it lets the
    // press through. At the bottom no thing is looked for, so the strip takes it.
    strip_.SetInput(!slide_.IsClosed() && (!thing || GetObjectPrefix(thing.Name()) == "grm"));
    // What was pressed before it came can't have been meant to take it away, nor the click that brought it.
    const Pointer& pointer = chapter_.platform.pointer;
    const bool brought_it = pointer.IsSecondClick() || (chapter_.locks.IsLocked() && pointer.GoesOnThere());
    if (slide_.IsOpen() && !pointer.WasKept() && !brought_it) Hide();
  });
}

void RemarkBar::Show(std::string_view text_id) {
  if (!IsAdded()) return;
  // With next_ filled the bar is on its way out for another remark, which the new one then
  // replaces.
  if (!slide_.IsUp() && next_.empty()) return SlideIn(text_id);
  next_ = text_id;
  SlideOut();
}

void RemarkBar::Hide() {
  if (!slide_.IsUp() && next_.empty()) return;
  next_.clear();
  SlideOut();
}

Rect RemarkBar::Place() const {
  return IsUp() ? Rect::Centred(bar_.Size(), strip_.OnField()) : Rect();
}

void RemarkBar::StandBelow(bool below) {
  // While nothing is up the side is just noted. Otherwise the bar leaves by the side it came from,
  // as rest_y_ is still the old one, and the remark comes back at the other.
  if (std::exchange(below_, below) == below || !IsUp()) return;
  if (next_.empty()) next_ = text_;
  SlideOut();
}

void RemarkBar::SlideIn(std::string_view text_id) {
  text_ = text_id;
  words_.SetText(text_id);
  FrameSize fitted = bar_size;
  if (below_) fitted.least = {BottomWidth(), below_height};
  const Vec size = fitted.Around(words_.Size());
  // The middle of the hidden bar: one 80 high rests at -40, above the field; one 98 high rests 49
  // past its lower edge.
  const double rest_y = below_ ? Screen::field_height + size.y / 2 : -size.y / 2;
  // Placed anew when it was closed or changes sides; a bar caught on its way out turns back from
  // where it is.
  if (slide_.IsClosed() || (rest_y > 0) != (rest_y_ > 0)) bar_.Stop(Property::Y).SetY(rest_y);
  rest_y_ = rest_y;
  bar_.SetSize(size);
  const double y = below_ ? Screen::field_height - size.y / 2 : shown_y;
  strip_.SetPosition({bar_.Position().x, y}).SetArea(Rect::Centred(size)).SetInput(true);
  const bool bonus = chapter_.profile().currentprogress == ProgressType::Ext;
  icon_.SetPicture(bonus ? "loupe_sign" : "detective_head").SetX(side / 2 + 4 - size.x / 2);
  slide_.Open({{Property::Y, {{slide_time, softly, y}}}}, false);
  if (on_come) on_come();
  // Below, it goes by itself once there was time to read it; above, it has no such countdown.
  if (below_) root_.Countdown(slide_time + ReadingTime(words_.Text()), [this] { Hide(); });
}

void RemarkBar::SlideOut() {
  // Otherwise the countdown of the remark that leaves could hide the next one.
  root_.StopCountdown();
  slide_.Close({{Property::Y, {{slide_time, softly, rest_y_}}}}, [this] {
    strip_.SetInput(false);
    if (!next_.empty()) SlideIn(std::exchange(next_, {}));
  });
}

}  // namespace wendlecott
