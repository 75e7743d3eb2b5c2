// The console: a line that is typed here runs in the game, with the real keys or with those on the screen.
#pragma once

#include <optional>
#include <string_view>

#include "core/game.h"
#include "interface/text_field.h"

namespace wendlecott {

class Console {
 public:
  // It lies in this object, which its owner shows and hides.
  Console(Game& game, Object place) : game_(game), root_(place) {}

  // Makes it ready to be typed into.
  void Begin();

 private:
  enum class Layout { Letters, Signs };

  void Build();
  void BuildKeyboard();
  // Runs what stands in the field, which keeps it. False when it can't be run.
  bool Execute();

  void ToggleKeyboard();
  void Press(std::string_view character);
  void ToggleShift();
  void SwitchLayout();
  void Update() const;

  Game& game_;
  Object root_;
  Object answer_;
  Object keys_;
  std::optional<TextField> line_;
  Layout layout_ = Layout::Letters;
  bool shift_ = false;
};

}  // namespace wendlecott
