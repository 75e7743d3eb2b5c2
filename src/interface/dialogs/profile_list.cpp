/*
 * Builds a window with one row for each place a player can take, and keeps one row selected. Build
 * makes the rows once; Refresh, which runs at each opening, writes the names into them and selects
 * the player in play. Select stores just the index of the row, and Selected turns it back into a
 * name by asking the profiles again, so the answer follows the list as it is now. The buttons hand
 * on to the menu and to the other dialogs.
 */
#include "interface/dialogs/profile_list.h"

#include "core/names.h"
#include "interface/dialogs/dialogs.h"

namespace wendlecott {

namespace {

constexpr Vec window_size = {760, 640};
constexpr Vec row_size = {460, 56};
constexpr double first_row = -180;
constexpr double row_step = 66;

}  // namespace

void ProfileList::Build() {
  SetFrame(window_size);
  window_.Add({.kind = Kind::Text, .at = {0, -255}, .text = "str_profile", .style = theme::heading});
  for (int row = 0; row < Profiles::most; ++row) {
    const std::string number = std::to_string(row + 1);
    // Rows run down from -180 in steps of 66, so row 5 lies at -180 + 5 * 66 = 150 and ends at
    // 178, clear of the buttons, which begin at 220.
    const Object place = window_.Add({.name = Join("obj_dialog_profile_names_", number),
                                      .kind = Kind::Picture,
                                      .at = {0, first_row + row * row_step},
                                      .size = row_size,
                                      .picture = "frame:slot"});
    const Object light = AddPicture(place, "frame:plate", {}, row_size, 0);
    const Object name = place.Add({.name = Join("txt_dialog_profile_names_", number),
                                   .kind = Kind::Text,
                                   .depth = 1,
                                   .style = theme::body});
    place.On(Touch::Press, [this, row] {
      PlayClick();
      Select(row);
    });
    LightUp(chapter_, place, light);
    rows_[row] = {place, name};
  }
  marker_ = window_.Add({.name = "spr_dialog_profile_current_name",
                         .kind = Kind::Picture,
                         .size = {52, 52},
                         .depth = 1,
                         .input = false,
                         .picture = "loupe_sign"});

  const auto add = [this](const char* side, double x, const char* text, Callback act) {
    return AddButton({.name = Join("dialog_profile_button_", side),
                      .at = {x, 250},
                      .size = {210, 60},
                      .text = text,
                      .on_press = std::move(act)});
  };
  add("left", -225, "str_common_ok", [this] {
    Hide();
    dialogs_.menu->SetPlayer(Selected());
  });
  new_button_ = add("center", 0, "str_profile_new", [this] { dialogs_.addprofile.Show("add"); });
  add("right", 225, "str_profile_delete", [this] { dialogs_.common.Show("delprofile"); });
}

std::string ProfileList::Selected() const {
  const std::vector<std::string> names = chapter_.platform.profiles.Names();
  return current_ < std::ssize(names) ? names[current_] : "";
}

void ProfileList::Refresh() {
  // Refresh is public and can be called before Build has made the window, when there are no rows
  // to write into.
  if (!window_) return;
  const Profiles& profiles = chapter_.platform.profiles;
  const std::vector<std::string> names = profiles.Names();
  for (int row = 0; row < Profiles::most; ++row) {
    const bool taken = row < std::ssize(names);
    rows_[row].name.SetPlainText(taken ? names[row] : "");
    // A row without a name takes no input, so no press can select it; it stays in view, but faint.
    rows_[row].place.SetInput(taken).SetAlpha(taken ? 1 : 0.4);
    if (taken && names[row] == profiles.Current()) Select(row);
  }
  EnableButton(new_button_, std::ssize(names) < Profiles::most);
}

void ProfileList::Select(int row) {
  current_ = row;
  for (const Row& each : rows_) {
    TextStyle style = theme::body;
    if (&each == &rows_[row]) style.color = theme::brass;
    each.name.SetStyle(style);
  }
  // Marker and rows are both children of window_, so their positions can be mixed. The marker
  // lands 460 / 2 - 40 = 190 left of the row's middle.
  marker_.SetPosition(rows_[row].place.Position() - Vec{row_size.x / 2 - 40, 0});
}

}  // namespace wendlecott
