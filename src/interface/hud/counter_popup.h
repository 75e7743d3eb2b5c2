// Slides in with a number of two digits that grows by one.
#pragma once

#include "interface/hud/slide_popup.h"

namespace wendlecott {

class CounterPopup : public SlidePopup {
 public:
  using SlidePopup::SlidePopup;

  // The number counts what was just taken.
  void Show(int count);

 protected:
  void Build() override;

 private:
  struct Digit {
    Object text;
    Object light;
  };
  Digit AddDigit(std::string_view name, double x) const;
  static void Roll(const Digit& digit, int value);

  Digit tens_;
  Digit units_;
};

}  // namespace wendlecott
