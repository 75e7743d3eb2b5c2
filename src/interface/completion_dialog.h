// Shows what a finished search has won; any click closes it.
#pragma once

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class CompletionDialog : public Widget {
 public:
  explicit CompletionDialog(Chapter& chapter) : Widget(chapter, "int_dialog_ho") {}

  // The search is a scene "ho_<name>", a close-up "zz_<name>" or an item "inv_<name>"; its reward is the
  // scene object "spr_<name>_win", which hangs in the dialog from now on. Once the player has closed the
  // dialog, `taken` is called, and the reward can fly away from where it is.
  void Show(std::string_view search, Callback taken);
  // Closes it without a word to anyone.
  void Hide();
  bool IsShown() const { return dialog_.IsUp(); }
  // What any click does.
  void Take();

 private:
  void Build() override;
  void Blow() const;

  Transition dialog_;
  Object content_;
  Object reward_;  // what holds it
  Object trumpets_[2];
  Callback taken_;
  double shown_at_ = 0;
};

}  // namespace wendlecott
