// A remark in a dark bar that slides down from the top. The next press takes it away, wherever it falls and
// also while the rest of the game is locked; the press still does its own work.
#pragma once

#include <string>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class Caption : public Widget {
 public:
  explicit Caption(Chapter& chapter) : Widget(chapter, "int_blackbartext") {}

  // A remark that is still up slides out first. Of several that wait for that, only the last one comes.
  void BBTShow(std::string_view text_id);
  void BBTHide();

 private:
  void Build() override;
  void SlideIn(std::string_view text_id);
  void SlideOut();

  Object bar_;
  Object icon_;
  Object words_;
  Transition slide_;
  std::string next_;  // comes when the present one is out
  Subscription presses_;
};

}  // namespace wendlecott
