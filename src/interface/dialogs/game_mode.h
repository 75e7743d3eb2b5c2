// How much help the game gives: before a new game ("newgame"), before the story that waits for it begins anew
// ("again"), or from the options ("options").
#pragma once

#include <array>
#include <string_view>

#include "interface/dialogs/dialog.h"

namespace wendlecott {

// By the number of the mode.
constexpr std::array<std::string_view, 4> gamemode_types = {"casual", "advanced", "hardcore", "custom"};

class GameModeDialog : public Dialog {
 public:
  GameModeDialog(Chapter& chapter, Dialogs& dialogs) : Dialog(chapter, dialogs, "gamemode") {}

  // Keeps the chosen mode.
  void Close() override;

 private:
  void Build() override;
  void Open(std::string_view form) override;
  void Choose(GameMode mode);
  void StartGame();

  struct Row {
    CheckBox box;
    Object light;
  };
  std::array<Row, 4> rows_;
  GameMode chosen_ = GameMode::Casual;
  bool begins_anew_ = false;
  Object start_;
  Object accept_;
};

}  // namespace wendlecott
