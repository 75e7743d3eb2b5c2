// The panel with the rules of a puzzle, and the button that starts it anew. It comes in place of the
// inventory bar.
#pragma once

#include <functional>
#include <string>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class InfoButton : public Widget {
 public:
  explicit InfoButton(Chapter& chapter) : Widget(chapter, "int_button_info") {}

  // The text id of the rules, asked for when the panel opens.
  std::function<std::string()> rules_text;
  void Show();
  void Hide();
  bool IsShown() const { return panel_.IsUp(); }
  // As much of the rules as the panel holds.
  void UpdateText() const;
  Callback on_info;
  Callback on_reset;

 private:
  void Build() override;
  void PlaceForWidth() override;
  Object AddTool(std::string name, const char* picture, const char* text, Callback InfoButton::*click);

  Transition panel_;
  Object back_;
  Object text_;
  Object info_;
  Object reset_;
};

}  // namespace wendlecott
