#include "cheater/console.h"

#include <algorithm>
#include <array>
#include <iterator>

#include "cheater/command_line.h"
#include "cheater/commands.h"
#include "core/names.h"
#include "interface/kit.h"

namespace wendlecott {

namespace {

constexpr Vec panel_size = {1000, 118};
constexpr Vec panel_place = {512, 704};
constexpr Vec line_size = {850, 60};
constexpr double button_size = 52;
constexpr double key_size = 62;
constexpr double key_step = 68;
constexpr Vec keyboard_size = {11 * key_step + 40, 4 * key_step + 30};
constexpr double keyboard_y = -210;  // from the middle of the panel

constexpr TextStyle letters = {.font = Font::Label, .size = 20, .color = theme::cream, .align = Align::Left};

constexpr std::array<int, 4> row_lengths = {11, 9, 9, 4};

// What stands on the keys, row by row. A blank leaves a key as it is.
using Labels = std::array<std::string_view, 4>;
constexpr Labels small_letters = {"qwertyuiop", "asdfghjkl", " zxcvbnm", " , ."};
constexpr Labels capitals = {"QWERTYUIOP", "ASDFGHJKL", " ZXCVBNM", " , ."};
constexpr Labels signs = {"1234567890", "#/{}()*:\"", " []+=-_;", " , ."};
constexpr Labels more_signs = {"", " \\      '", "", " , ."};

std::string KeyName(std::string_view prefix, int row, int column) {
  return Join(prefix, "_cheater_console_keyboard_keys_", std::to_string(row), "_", std::to_string(column));
}

}  // namespace

void Console::Begin() {
  if (!line_) Build();
  game_.platform.log.Line("ShowConsole");
  line_->TakeKeyboard();
}

void Console::Build() {
  Chapter& chapter = *game_.GetChapter();
  const Object panel =
      root_.Add({.kind = Kind::Picture, .at = panel_place, .size = panel_size, .picture = "frame:plate"});
  answer_ = panel.Add({.name = "txt_cheater_console_answer",
                       .kind = Kind::Text,
                       .at = {20 - panel_size.x / 2, -38},
                       .plain_text = "GotoRoom(\"rm_hall\")     spr_key.alpha = 1     room",
                       .style = letters});

  TextStyle style = letters;
  style.wrap = line_size.x - 40;
  line_.emplace(chapter, panel,
                TextField::Looks{.name = "ted_cheater_execute",
                                 .at = {(line_size.x - panel_size.x) / 2 + 14, 18},
                                 .size = line_size,
                                 .style = style,
                                 .longest = longest_command_line});
  line_->on_enter = [this] { Execute(); };

  AddCloseButton(chapter, panel,
                 {.name = "spr_cheater_console_clear",
                  .at = {panel_size.x / 2 - 98, 18},
                  .size = {button_size, button_size},
                  .on_press = [this] {
                    line_->SetText("");
                    game_.platform.log.Line("ConsoleClearDown");
                  }});
  AddButton(chapter, panel,
            {.name = "spr_cheater_console_keyboard",
             .at = {panel_size.x / 2 - 40, 18},
             .size = {button_size, button_size},
             .picture = "keyboard_sign",
             .on_press = [this] { ToggleKeyboard(); }});
  keys_ = panel.Add({.name = "cheater_console_keyboard_keys",
                     .kind = Kind::Picture,
                     .at = {0, keyboard_y},
                     .size = keyboard_size,
                     .picture = "frame:plate"});
  keys_.Switch(false);
  BuildKeyboard();
}

void Console::BuildKeyboard() {
  struct OwnKey {
    int row, column;
    std::string_view label;
    double width;  // in keys
    Callback press;
  };
  const OwnKey own_keys[] = {
      {1, 11, "del", 1, [this] { line_->Backspace(); }},
      {3, 1, "shift", 1.5, [this] { ToggleShift(); }},
      {3, 9, "enter", 1.5,
       [this] {
         game_.platform.log.Line("ConsoleDown");
         if (Execute()) game_.platform.log.Line(Join("Code executed: ", line_->Text()));
         ToggleKeyboard();
       }},
      {4, 1, "123", 1.5, [this] { SwitchLayout(); }},
      {4, 3, "space", 5, [this] { Press(" "); }},
  };
  const auto own_key = [&](int row, int column) {
    const auto* key = std::ranges::find_if(
        own_keys, [&](const OwnKey& other) { return other.row == row && other.column == column; });
    return key == std::end(own_keys) ? nullptr : key;
  };
  const auto width_of = [&](int row, int column) {
    const OwnKey* own = own_key(row, column);
    return (own ? own->width : 1) * key_step;
  };
  for (int row = 1; row <= 4; ++row) {
    const int length = row_lengths[static_cast<std::size_t>(row - 1)];
    double width = 0;
    for (int column = 1; column <= length; ++column) width += width_of(row, column);
    double left = -width / 2;
    for (int column = 1; column <= length; ++column) {
      const OwnKey* own = own_key(row, column);
      const double key_width = width_of(row, column);
      const Object key = AddButton(*game_.GetChapter(), keys_,
                                   {.name = KeyName("spr", row, column),
                                    .at = {left + key_width / 2, (row - 2.5) * key_step},
                                    .size = {key_width - key_step + key_size, key_size}});
      const Object label = key.Add({.name = KeyName("txt", row, column),
                                    .kind = Kind::Text,
                                    .depth = 1,
                                    .plain_text = std::string(own ? own->label : ""),
                                    .style = theme::button});
      const Callback type = [this, label] { Press(label.Text()); };
      key.On(Touch::Press, own ? own->press : type);
      left += key_width;
    }
  }
}

bool Console::Execute() {
  const CommandResult result = RunCommandLine(game_, line_->Text());
  const std::string& text = result.answer;
  // The first line, as much of it as there is room for. All of it stands in the log.
  TextStyle style = letters;
  style.wrap = panel_size.x - 40;
  answer_.SetPlainText(text.empty() ? "ok" : LayOut(text, style).lines.front())
      .SetTint(result.done ? Color{0.7, 1, 0.7} : Color{1, 0.6, 0.5});
  return result.done;
}

void Console::ToggleKeyboard() {
  keys_.Switch(!keys_.Visible());
  layout_ = Layout::Letters;
  shift_ = false;
  if (keys_.Visible()) Update();
}

// A shift holds for one character.
void Console::Press(std::string_view character) {
  line_->Type(character);
  if (shift_) ToggleShift();
}

void Console::ToggleShift() {
  shift_ = !shift_;
  Update();
}

// The key names the layout that it leads back to.
void Console::SwitchLayout() {
  const bool from_letters = layout_ == Layout::Letters;
  game_.platform.scene[KeyName("txt", 4, 1)].SetPlainText(from_letters ? "abc" : "123");
  layout_ = from_letters ? Layout::Signs : Layout::Letters;
  shift_ = false;
  Update();
}

void Console::Update() const {
  const Labels& labels =
      layout_ == Layout::Letters ? (shift_ ? capitals : small_letters) : (shift_ ? more_signs : signs);
  for (std::size_t row = 0; row < labels.size(); ++row) {
    for (std::size_t column = 0; column < labels[row].size(); ++column) {
      if (labels[row][column] == ' ') continue;
      game_.platform.scene[KeyName("txt", static_cast<int>(row) + 1, static_cast<int>(column) + 1)]
          .SetPlainText(labels[row].substr(column, 1));
    }
  }
}

}  // namespace wendlecott
