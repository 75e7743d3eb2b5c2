/*
 * Shows a text with one to three buttons, as a row of types_ says. Open looks the row up, sizes
 * the frame around the text and makes the buttons anew; a press goes through Choose, which closes
 * the box and runs the answer's action. Those actions lead on to the other dialogs, the menu or
 * the platform.
 */
#include "interface/dialogs/message_box.h"

#include "core/names.h"
#include "interface/dialogs/dialogs.h"

namespace wendlecott {

namespace {

constexpr double width = 500;
constexpr double text_width = 430;
constexpr double button_row = 100;  // from the lower edge up to the text's part
constexpr FrameSize frame = {
    .fixed = {width, 0}, .border = {0, button_row + 50}, .least = {0, 280}, .most = {0, 500}};
constexpr double button_x = 112;
constexpr double second_row = 72;  // for the middle one of three buttons

}  // namespace

MessageBox::MessageBox(Chapter& chapter, Dialogs& dialogs) : Dialog(chapter, dialogs, "common") {
  const Row notice = {.center = Answer{"ok"}};
  // Here "no" has no action, so it merely closes the box. The optional function gives the words to
  // put into the text.
  const auto question = [](Callback yes, std::function<std::string()> about = {}) {
    return Row{.left = Answer{"yes", std::move(yes)}, .right = Answer{"no"}, .about = std::move(about)};
  };
  const auto must = [](Callback act) { return Row{.center = Answer{"ok", std::move(act)}}; };
  types_ = {
      {"finishstd", question([this] { StartAgain(ProgressType::Std); })},
      {"finishext", question([this] { StartAgain(ProgressType::Ext); })},
      {"reset", question([this] { StartAgain(dialogs_.playchoice.resetprogress); })},
      {"quit", question([this] { chapter_.platform.device.quit = true; })},
      {"delprofile", question([this] { DeletePlayer(); }, [this] { return dialogs_.profile.Selected(); })},
      {"noaudio", must([this] { ChooseSavedPlayer(); })},
      {"corrupt", must([this] { Repair(); })},
      {"emptyfield", notice},
      {"existprofile", notice},
      {"bonusunlock", notice},
      {"secretunlock", notice},
      {"policy", notice},
      {"terms", notice},
      {"support", notice},
      {"personaldata",
       {.left = Answer{"loaddata", [this] { Show("loaddata"); }},
        .center = Answer{"back"},
        .right = Answer{"deletedata", [this] { DeleteData(); }}}},
      {"loaddata", {.center = Answer{"ok"}, .about = [this] { return PlayerNames(); }}},
  };
}

void MessageBox::Build() {
  text_ = window_.Add({.name = "txt_dialog_common",
                       .kind = Kind::Text,
                       .at = {0, -button_row / 2},
                       .style = theme::Wrapped(theme::body, text_width)});
}

void MessageBox::Open(std::string_view type) {
  auto found = types_.find(type);
  if (found == types_.end()) {
    // An unknown type is logged and borrows the row of "emptyfield", so there is still an ok
    // button to leave by. That row comes from the constructor and must stay in the table.
    chapter_.platform.log.Mistake(Join("the message box has no type '", type, "'"));
    found = types_.find("emptyfield");
  }
  // The pointer outlives this call, since Close reads it. Entries of a std::map stay where they
  // are when others are added.
  row_ = &found->second;
  text_.SetText(Join("str_dialog_common_", type),
                row_->about ? std::vector{row_->about()} : std::vector<std::string>{});
  // With both a left and a center answer the box grows by 72. The side buttons move up by that
  // much, the center one stays on the lowest line, and the text shifts from -50 to -86 to stay
  // clear of them.
  const double below = row_->left && row_->center ? second_row : 0;
  const Vec size = frame.Around(text_.Size() + Vec{0, below});
  SetFrame(size);
  text_.SetY(-(button_row + below) / 2);

  // The last type may have had other buttons, so none is reused.
  for (const Object button : buttons_) button.Delete();
  buttons_.clear();
  const auto add = [&](const char* side, double x, double y, const std::optional<Answer>& answer) {
    if (!answer) return;
    buttons_.push_back(AddButton({.name = Join("dialog_common_button_", side),
                                  .at = {x, size.y / 2 - button_row / 2 - 10 - y},
                                  .size = {200, 60},
                                  .text = Join("str_common_", answer->text),
                                  .on_press = [this, answer = *answer] { Choose(answer); }}));
  };
  add("left", -button_x, below, row_->left);
  add("center", 0, 0, row_->center);
  add("right", button_x, below, row_->right);
}

// Hides first, because the action may show this same box again, as "loaddata" does; hiding
// afterwards would close what it has just opened.
void MessageBox::Choose(const Answer& answer) {
  Hide();
  if (answer.act) answer.act();
}

void MessageBox::Close() {
  // The center answer marks a box that must be answered. A question has only its two sides, so the
  // back key closes it and nothing is done.
  if (row_ && row_->center) return Choose(*row_->center);
  Hide();
}

void MessageBox::ChooseSavedPlayer() {
  dialogs_.menu->SetPlayer(chapter_.platform.profiles.Current());
}

void MessageBox::Repair() {
  // Without a current player there is no record to renew, so a name is asked for first, in the
  // form that has no way back.
  if (chapter_.platform.profiles.Current().empty()) return dialogs_.addprofile.Show("new");
  dialogs_.menu->GiveFreshRecord();
  ChooseSavedPlayer();
}

// After the current player the first of the others is current; after the last one a new name is asked for.
void MessageBox::DeletePlayer() {
  chapter_.platform.profiles.Delete(dialogs_.profile.Selected());
  dialogs_.profile.Refresh();
  ChooseSavedPlayer();
}

// Nothing is wiped yet. The type is only noted, and the game mode dialog resets that progress when
// the player presses start there.
void MessageBox::StartAgain(ProgressType type) {
  dialogs_.playchoice.resetprogress = type;
  dialogs_.gamemode.Show("again");
}

void MessageBox::DeleteData() {
  if (chapter_.platform.options.IsTouch()) chapter_.platform.device.Ask("delete_personal_data");
  dialogs_.gdpr.TakeBack();
  chapter_.rooms.GoTo("rm_intro");
}

// Gives the names in one line, as "Ann, Ben"; without players it is empty.
std::string MessageBox::PlayerNames() const {
  std::string names;
  for (const std::string& name : chapter_.platform.profiles.Names()) {
    names += Join(names.empty() ? "" : ", ", name);
  }
  return names;
}

}  // namespace wendlecott
