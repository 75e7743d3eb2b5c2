// A short text in a frame; the next click closes it.
#pragma once

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class TextDialog : public Widget {
 public:
  explicit TextDialog(Chapter& chapter) : Widget(chapter, "int_dialog") {}

  // While it is open, this shows the new text in its place.
  void Show(std::string_view text_id, Vec at = Screen::middle);
  void Hide();
  bool IsShown() const { return box_.IsUp(); }

 private:
  void Build() override;

  Transition box_;
  Object frame_;
  Object text_;
};

}  // namespace wendlecott
