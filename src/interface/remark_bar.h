// A remark in a dark bar that slides down from the top, or up from below. The next press takes it away,
// wherever it falls and also while the rest of the game is locked. It still does its own work: beside the
// bar, and on a thing that lies under it.
#pragma once

#include <functional>
#include <string>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class RemarkBar : public Widget {
 public:
  explicit RemarkBar(Chapter& chapter) : Widget(chapter, "int_blackbartext") {}

  // A remark that is still up slides out first. Of several that wait for that, only the last one comes.
  void Show(std::string_view text_id);
  void Hide();
  bool IsUp() const { return slide_.IsUp(); }
  Rect Place() const;  // on the field; empty when none is up
  Callback on_come;
  // From now on remarks stand below, also the one that is up. They lie over the rules of a puzzle there, and
  // leave by themselves.
  void StandBelow(bool below);

 private:
  void Build() override;
  void SlideIn(std::string_view text_id);
  void SlideOut();

  Object bar_;
  Object strip_;  // where the bar stands, until it is gone; a press there may not close what lies below
  Object icon_;
  Object words_;
  Transition slide_;
  std::string text_;
  std::string next_;  // comes when the present one is out
  bool below_ = false;
  double rest_y_ = 0;  // out of sight, where the bar comes from
  Subscription presses_;
};

}  // namespace wendlecott
