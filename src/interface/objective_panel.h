// Slides in from the left and types the player's goal. What may be shown when is up to the Objective.
#pragma once

#include "interface/kit.h"
#include "interface/typewriter.h"
#include "interface/widget.h"

namespace wendlecott {

class ObjectivePanel : public Widget {
 public:
  explicit ObjectivePanel(Chapter& chapter) : Widget(chapter, "int_dialog_task") {}

  // Called first at each opening: the close-up of an item must give way.
  Callback on_show;
  // The state is "new_task", "done_task" or "current_task". `closed` is called once, when the panel has slid
  // out; when it is opened again before that, the earlier one never comes.
  void Show(std::string_view task, std::string_view state, Callback closed = {});
  void Hide();
  // From the end of the typing to the end of the way out.
  bool IsShown() const { return shown_; }

 private:
  void Build() override;
  void PlaceForWidth() override;
  void Type();
  void Lock(bool locked) const { chapter_.locks.CustomLock(locked, "dialog_task"); }

  Object panel_;
  Object paper_;
  Object header_;
  Typewriter description_;
  std::string task_;
  Callback closed_;
  bool shown_ = false;
  bool leaving_ = false;
};

}  // namespace wendlecott
