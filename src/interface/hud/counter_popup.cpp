/*
 * Shows a count growing by one. The popup slides in with the number before, and the callback given
 * to SlideIn then rolls the changed digits to the new one. Each digit is a text of its own with a
 * light, so one can roll without the other.
 */
#include "interface/hud/counter_popup.h"

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr Vec digit_size = {40, 50};
constexpr double digit_gap = 46;
constexpr double fold_time = 0.25;  // until the old digit has gone
constexpr double spring_time = 0.3;
constexpr double glow_time = 0.5;

}  // namespace

void CounterPopup::Build() {
  SlidePopup::Build();
  picture_.SetPicture(Name());
  tens_ = AddDigit("_tens", -digit_gap / 2);
  units_ = AddDigit("_units", digit_gap / 2);
}

CounterPopup::Digit CounterPopup::AddDigit(std::string_view name, double x) const {
  const Object tile = AddPicture(text_, "frame:tile", {x, 4}, digit_size);
  const Object light = AddPicture(tile, "frame:glow", {}, digit_size * 1.8, 0);
  return {
      tile.Add(
          {.name = Join("txt_", Name(), name), .kind = Kind::Text, .depth = 1, .style = theme::note_heading}),
      light.SetAdditive(true)};
}

void CounterPopup::Show(int count) {
  if (!IsAdded()) return;
  // The count must lie between 1 and 99: 0 would put -1 into the units, and 101 would put 10 into
  // the tens.
  const int before = count - 1;
  tens_.text.SetPlainText(std::to_string(before / 10));
  units_.text.SetPlainText(std::to_string(before % 10));
  SlideIn([this, count] {
    PlaySound("safe_dial");
    // The tens change only when the units return to 0: from 19 to 20 both digits roll, from 20 to
    // 21 just the units.
    if (count % 10 == 0) Roll(tens_, count / 10);
    Roll(units_, count % 10);
  });
}

// The old digit folds up, and the new one springs open.
void CounterPopup::Roll(const Digit& digit, int value) {
  const Object text = digit.text;
  // The text is flat from 0.1 to 0.25 seconds, so the number is exchanged while nothing of it can
  // be seen.
  text.Animate(Property::ScaleY, {{0, softly, 1}, {0.1, softly, 0}, {fold_time, softly, 0}}, [text, value] {
    text.SetPlainText(std::to_string(value));
    text.Animate(Property::ScaleY,
                 {{0, evenly, 0}, {0.1, evenly, 1}, {0.2, evenly, 1.4}, {spring_time, evenly, 1}});
  });
  // The light is full from 0.1 to 0.4 seconds, which spans the exchange at 0.25.
  digit.light.Animate(
      Property::Alpha,
      {{0, softly, 0}, {0.1, softly, 1}, {glow_time - 0.1, softly, 1}, {glow_time, softly, 0}});
}

}  // namespace wendlecott
