/*
 * Edits the custom mode of the player's profile in place. Two tables pair a row's name with a
 * pointer to the CustomMode member it controls; Build makes a check box or a slider from each row,
 * and their handlers write straight into the profile, so there is no draft to confirm or discard.
 * Open goes the other way and loads the controls from the profile. Tables and control arrays share
 * the same index, so their order and length must agree.
 */
#include "interface/dialogs/custom_mode.h"

#include <cmath>

#include "core/names.h"
#include "interface/dialogs/dialogs.h"

namespace wendlecott {

namespace {

constexpr Vec frame_size = {900, 660};  // covers the windows below
constexpr double heading_y = -240;
constexpr double first_row = -165;
constexpr double row_height = 56;
constexpr double first_column = -365;
constexpr double second_column = 45;
constexpr double first_slider = 80;
constexpr double slider_x = 20;
constexpr double seconds_x = 270;
constexpr double button_y = 232;

constexpr double shortest_time = CustomMode::shortest_time, longest_time = CustomMode::longest_time;

// The name forms both the object's name and its text id, so a new row needs a matching text. It
// also needs room in `switches_`, which holds 8, and in the layout of Build, which puts 4 rows in
// a column.
struct SwitchRow {
  std::string_view name;
  bool CustomMode::*value;
};
// In two columns, from the top.
constexpr SwitchRow switches[] = {
    {"hint", &CustomMode::hint},         {"skip", &CustomMode::skip},
    {"tutorial", &CustomMode::tutorial}, {"text", &CustomMode::text},
    {"cursor", &CustomMode::cursor},     {"sparkle_area", &CustomMode::sparkle_area},
    {"plus_inv", &CustomMode::plus_inv}, {"tasks", &CustomMode::tasks},
};

struct TimeRow {
  std::string_view name;
  double CustomMode::*seconds;
};
// One row for each place in `sliders_` and `seconds_`; a third would need both arrays enlarged.
constexpr TimeRow times[] = {{"hint", &CustomMode::hint_value}, {"skip", &CustomMode::skip_value}};

}  // namespace

void CustomModeDialog::Build() {
  SetFrame(frame_size);
  window_.Add({.kind = Kind::Text,
               .at = {0, heading_y},
               .text = "str_dialog_gamemode_custom_heading",
               .style = theme::heading});
  for (std::size_t number = 0; number < std::size(switches); ++number) {
    const SwitchRow& row = switches[number];
    // Row 5, "sparkle_area", gets 5 % 4 = 1 and so y = -165 + 56 = -109, in the second column
    // because 5 is not below 4.
    const double y = first_row + static_cast<double>(number % 4) * row_height;
    switches_[number] = CheckBox(chapter_, window_,
                                 {.name = Join("dialog_gamemode_custom_", row.name),
                                  .at = {number < 4 ? first_column : second_column, y},
                                  .text = Join("str_dialog_gamemode_custom_", row.name),
                                  .on_press = [this, number, &row] {
                                    PlayClick();
                                    // The profile holds the truth: the member is flipped there and
                                    // the box then shows the result. Capturing `row` by reference
                                    // is sound because it refers to the table, which outlives the
                                    // loop.
                                    bool& on = chapter_.profile().gamemode_custom.*row.value;
                                    on = !on;
                                    switches_[number].Set(on);
                                  }});
  }
  for (std::size_t number = 0; number < std::size(times); ++number) {
    const TimeRow& row = times[number];
    const double y = first_slider + static_cast<double>(number) * row_height;
    window_.Add({.kind = Kind::Text,
                 .at = {first_column - 20, y},
                 .text = Join("str_dialog_gamemode_custom_", row.name, "_value"),
                 .style = theme::Wrapped(theme::button, 0, Align::Left)});
    sliders_[number] = Slider(chapter_, window_,
                              {.name = Join("dialog_gamemode_custom_", row.name, "_scroll_slider"),
                               .at = {slider_x, y},
                               .on_change = [this, &row](double value) {
                                 // Maps the slider's 0 to 1 onto the allowed times: 0 gives the
                                 // shortest, 0.5 the middle and 1 the longest. Open holds the
                                 // inverse, so the two formulas must change together.
                                 chapter_.profile().gamemode_custom.*row.seconds =
                                     shortest_time + value * (longest_time - shortest_time);
                                 ShowTimes();
                               }});
    seconds_[number] = window_.Add(
        {.kind = Kind::Text, .at = {seconds_x, y}, .style = theme::Wrapped(theme::button, 0, Align::Left)});
  }
  AddButton({.name = "dialog_gamemode_custom_button_center",
             .at = {0, button_y},
             .text = "str_common_ok",
             .on_press = [this] { Close(); }});
}

void CustomModeDialog::Open(std::string_view) {
  const CustomMode& mode = chapter_.profile().gamemode_custom;
  for (std::size_t number = 0; number < std::size(switches); ++number) {
    switches_[number].Set(mode.*switches[number].value);
  }
  for (std::size_t number = 0; number < std::size(times); ++number) {
    // The division needs `longest_time` to differ from `shortest_time`.
    sliders_[number].Set((mode.*times[number].seconds - shortest_time) / (longest_time - shortest_time));
  }
  ShowTimes();
}

void CustomModeDialog::ShowTimes() const {
  for (std::size_t number = 0; number < std::size(times); ++number) {
    // Only the label is rounded to whole seconds; the profile keeps the fraction. A time of 12.4
    // reads as 12, and 12.5 as 13.
    const double seconds = chapter_.profile().gamemode_custom.*times[number].seconds;
    seconds_[number].SetText("str_dialog_gamemode_custom_seconds", {std::to_string(std::lround(seconds))});
  }
}

void CustomModeDialog::Close() {
  Hide();
  chapter_.UpdateGameMode();  // the switches count at once while the custom mode is in force
}

}  // namespace wendlecott
