// The switches and times of the custom mode. They are kept at once and count while that mode is chosen.
#pragma once

#include <array>

#include "interface/dialogs/dialog.h"

namespace wendlecott {

class CustomModeDialog : public Dialog {
 public:
  CustomModeDialog(Chapter& chapter, Dialogs& dialogs) : Dialog(chapter, dialogs, "gamemode_custom") {}

  void Close() override;

 private:
  void Build() override;
  void Open(std::string_view form) override;
  void ShowTimes() const;

  std::array<CheckBox, 8> switches_;
  std::array<Slider, 2> sliders_;
  std::array<Object, 2> seconds_;
};

}  // namespace wendlecott
