/*
 * Lets the player pick one of four modes and keeps the pick apart from the profile until it is
 * confirmed. Open marks the profile's mode, a press on a row moves the mark through Choose, and
 * Close writes it to the profile. StartGame does the same and then goes to the story's chapter,
 * after wiping the progress if the dialog was opened to begin anew.
 */
#include "interface/dialogs/game_mode.h"

#include "core/milestones.h"
#include "core/names.h"
#include "interface/dialogs/dialogs.h"

namespace wendlecott {

namespace {

constexpr Vec frame_size = {800, 620};
constexpr double heading_y = -250;
constexpr double first_row = -165;
constexpr double row_step = 98;
constexpr Vec row_size = {700, 90};
constexpr double check_x = -305;
constexpr double picture_x = -235;
constexpr double text_x = -185;
constexpr double button_y = 242;

constexpr std::array<const char*, 4> pictures = {"cup_sign", "loupe_sign", "hat_sign", "wrench"};

}  // namespace

void GameModeDialog::Build() {
  SetFrame(frame_size);
  window_.Add(
      {.kind = Kind::Text, .at = {0, heading_y}, .text = "str_dialog_gamemode", .style = theme::heading});
  for (std::size_t number = 0; number < rows_.size(); ++number) {
    const std::string_view type = gamemode_types[number];
    // The row's number is also the number of its mode, so rows_, pictures and gamemode_types must
    // keep one order. The rows lie at -165, -67, 31 and 129.
    const Object row = window_.Add({.at = {0, first_row + static_cast<double>(number) * row_step}});
    rows_[number].light = row.Add({.name = Join("anm_dialog_gamemode_", type, "_current"),
                                   .kind = Kind::Picture,
                                   .size = row_size,
                                   .alpha = 0,
                                   .input = false,
                                   .picture = "frame:slot"});
    AddPicture(row, pictures[number], {picture_x, 0}, {54, 54});
    row.Add({.kind = Kind::Text,
             .at = {text_x, -20},
             .text = Join("str_dialog_", type),
             .style = theme::Wrapped(theme::button, 0, Align::Left)});
    row.Add({.kind = Kind::Text,
             .at = {text_x, 14},
             .text = Join("str_dialog_gamemode_", type),
             .style = theme::Wrapped(theme::label, 0, Align::Left)});
    // The area set below is relative to the check box, which sits at -305 in the row. Its left
    // edge is -350 + 305 = -45, so with a width of 700 it covers the row from -350 to 350.
    const CheckBox& box = rows_[number].box =
        CheckBox(chapter_, row,
                 {.name = Join("dialog_gamemode_", type), .at = {check_x, 0}, .on_press = [this, number] {
                    PlayClick();
                    Choose(static_cast<GameMode>(number));
                    // Asked here and not in Choose, because Open calls Choose too: a profile that
                    // already has the custom mode must not open the second dialog by itself.
                    if (chosen_ == GameMode::Custom) dialogs_.gamemode_custom.Show("gamemode");
                  }});
    // The whole row can be pressed.
    box.GetObject().SetArea({-row_size.x / 2 - check_x, -row_size.y / 2, row_size.x, row_size.y});
  }

  const auto add = [this](const char* side, double x, const char* text, Callback press) {
    return AddButton({.name = Join("dialog_gamemode_button_", side),
                      .at = {x, button_y},
                      .size = {260, 60},
                      .text = text,
                      .on_press = std::move(press)});
  };
  start_ = add("center", -150, "str_dialog_gamemode_start", [this] { StartGame(); });
  accept_ = add("left", -150, "str_common_ok", [this] { Close(); });
  add("right", 150, "str_common_cancel", [this] { Hide(); });
}

void GameModeDialog::Open(std::string_view form) {
  begins_anew_ = form == "again";
  start_.Switch(form != "options");
  accept_.Switch(form == "options");
  // Starts from the profile each time, so a pick dropped by the cancel button is not seen again.
  Choose(chapter_.profile().gamemode);
}

void GameModeDialog::Choose(GameMode mode) {
  chosen_ = mode;
  for (std::size_t number = 0; number < rows_.size(); ++number) {
    const bool is_chosen = number == static_cast<std::size_t>(mode);
    rows_[number].box.Set(is_chosen);
    rows_[number].light.SetAlpha(is_chosen ? 1 : 0);
  }
}

// The back key ends here as well and so keeps the pick, while the cancel button only hides the
// window.
void GameModeDialog::Close() {
  Hide();
  chapter_.profile().gamemode = chosen_;
  chapter_.UpdateGameMode();
  chapter_.platform.Report(Milestone::ChooseMode, gamemode_types[static_cast<std::size_t>(chosen_)]);
  dialogs_.options.ShowGameMode();
}

void GameModeDialog::StartGame() {
  if (begins_anew_) {  // until now the player could change his mind
    // The type was left in the play choice dialog when the player asked to start again. It becomes
    // the current progress before Current() is read below.
    const ProgressType type = dialogs_.playchoice.resetprogress;
    ResetProgress(chapter_.profile(), type, true);
    chapter_.profile().currentprogress = type;
  }
  Close();
  chapter_.SetCursorAlways(Cursor::Null);
  ProgressTable& story = chapter_.profile().Current();
  story.gamestart = true;
  chapter_.game.SwitchTo(story.chapter);
}

}  // namespace wendlecott
