/*
 * Builds a keyboard of letter buttons around a text field and makes a player from what is typed.
 * Screen keys go through ButtonTap and BackspaceTap into the field, and both the ok button and the
 * field's enter lead to Down. Down checks the name, has the menu create the player and closes the
 * dialog; if a check fails, the dialog stays open and the message box says why.
 */
#include "interface/dialogs/new_profile.h"

#include "core/milestones.h"
#include "core/names.h"
#include "interface/dialogs/dialogs.h"

namespace wendlecott {

namespace {

constexpr int longest_name = 10;  // characters
constexpr Vec window_size = {900, 610};
constexpr Vec field_size = {460, 70};
constexpr double field_y = -167;
constexpr double keys_y = -70;
constexpr double key_size = 70;
constexpr double key_step = 80;
constexpr double button_x = 130;  // beside the middle, when there are two
constexpr double button_y = 235;
constexpr double flash_time = 0.15;

// Cuts spaces at both ends and keeps those within. For "  Ann " the first letter is at 2 and the
// last at 4, so 4 - 2 + 1 = 3 characters remain. A text of spaces alone gives an empty name.
std::string ProfileNameTrim(std::string_view text) {
  const std::size_t first = text.find_first_not_of(' ');
  if (first == std::string_view::npos) return {};
  return std::string(text.substr(first, text.find_last_not_of(' ') - first + 1));
}

// Works for "a" to "z" only, which is all that AddKeys is given.
std::string Capital(char letter) {
  return std::string(1, static_cast<char>(letter - 'a' + 'A'));
}

void Flash(Object key) {
  key.Animate(Property::Tint,
              {{0, evenly, 1, 1, 1}, {flash_time, evenly, 0.6, 0.6, 0.6}, {2 * flash_time, evenly, 1, 1, 1}});
}

}  // namespace

void NewProfile::Build() {
  SetFrame(window_size);
  window_.Add({.kind = Kind::Text, .at = {0, -245}, .text = "str_addprofile", .style = theme::heading});
  TextStyle style = theme::body;
  style.size = 38;
  // This name_ is the text field; the dialog's own name is a private member of Dialog and is
  // hidden by it here.
  name_ = std::make_unique<TextField>(chapter_, window_,
                                      TextField::Looks{.name = "ted_dialog_addprofile",
                                                       .at = {0, field_y},
                                                       .size = field_size,
                                                       .style = style,
                                                       .longest = longest_name});
  name_->on_enter = [this] { Down(); };

  AddKeys("qwertyuiop", {-4.5 * key_step, keys_y});
  AddKeys("asdfghjkl", {-4 * key_step, keys_y + key_step});
  AddKeys("zxcvbnm", {-4 * key_step, keys_y + 2 * key_step});
  // Fills the rest of the third row: the last letter ends at 195, and this key reaches from 205 to
  // 355, where the row above ends too.
  AddButton({.name = "wnd_dialog_addprofile_backspace",
             .at = {3.5 * key_step, keys_y + 2 * key_step},
             .size = {2 * key_step - 10, key_size},
             .text = "str_addprofile_backspace",
             .on_press = [this] { BackspaceTap(); }});

  create_ = AddButton({.name = "dialog_addprofile_button_left",
                       .at = {0, button_y},
                       .text = "str_common_ok",
                       .on_press = [this] { Down(); }});
  cancel_ = AddButton({.name = "dialog_addprofile_button_right",
                       .at = {button_x, button_y},
                       .text = "str_common_cancel",
                       .on_press = [this] { Hide(); }});
}

void NewProfile::AddKeys(std::string_view letters, Vec at) {
  TextStyle style = theme::button;
  style.size = 34;
  for (const char letter : letters) {
    // Kept as a string, since the press handler needs its own copy after the loop. ButtonTap finds
    // the key again by the same name, so the two prefixes must agree.
    const std::string name(1, letter);
    AddButton({.name = Join("wnd_dialog_addprofile_", name),
               .at = at,
               .size = {key_size, key_size},
               .on_press = [this, name] { ButtonTap(name); }})
        .Add({.kind = Kind::Text, .depth = 1, .plain_text = Capital(letter), .style = style});
    at.x += key_step;
  }
}

void NewProfile::Open(std::string_view form) {
  name_->SetText(chapter_.platform.strings.Get("str_addprofile_default"), true);
  name_->TakeKeyboard();
  const bool has_way_back = form == "add";
  // Alone, the ok button stands in the middle; with cancel beside it the two stand at -130 and
  // 130.
  create_.SetX(has_way_back ? -button_x : 0);
  cancel_.Switch(has_way_back);
  chapter_.platform.Report(Milestone::OpenNewPlayer);
}

void NewProfile::ButtonTap(std::string_view letter) {
  Flash(chapter_.scene[Join("wnd_dialog_addprofile_", letter)]);
  // The first letter of a name becomes a capital, the later ones stay small, whatever the key caps
  // show. A proposal counts as nothing typed yet.
  const bool starts = name_->Text().empty() || name_->IsProposal();
  name_->Type(starts ? Capital(letter[0]) : letter);
}

void NewProfile::BackspaceTap() {
  Flash(chapter_.scene["wnd_dialog_addprofile_backspace"]);
  name_->Backspace();
}

void NewProfile::Down() {
  const std::string name = ProfileNameTrim(name_->Text());
  if (name.empty()) return dialogs_.common.Show("emptyfield");
  // The trimmed name is the one that is created and compared, so spaces around it don't make
  // another player.
  if (!dialogs_.menu->CreatePlayer(name)) return dialogs_.common.Show("existprofile");
  dialogs_.profile.Refresh();
  chapter_.platform.Report(Milestone::AddPlayer, name);
  Hide();
}

// While there is no current player the back key does nothing here, and the dialog stays on top.
void NewProfile::Close() {
  if (!chapter_.platform.profiles.Current().empty()) Hide();
}

}  // namespace wendlecott
