// The buttons in the lower corners of the screen: a picture, a name, and a light under the pointer.
#pragma once

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class HudButton : public Widget {
 public:
  struct Looks {
    std::string object;  // what takes the click
    const char* picture = "";
    const char* text = "";  // a text id
    int edge = -1;          // stays beside the left (-1) or the right edge (1)
    double x = 0;           // on a wide screen
    int row = 0;            // from the bottom
  };
  HudButton(Chapter& chapter, std::string name, Looks looks)
      : Widget(chapter, std::move(name)), looks_(std::move(looks)) {}

  Callback on_click;

 protected:
  void Build() override;
  void PlaceForWidth() override;
  virtual void Click() {
    if (on_click) on_click();
  }

 private:
  Looks looks_;
};

}  // namespace wendlecott
