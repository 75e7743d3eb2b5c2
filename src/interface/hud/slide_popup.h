// Slides in at an edge of the screen with something new, stays for a while and slides out again. At first it
// takes no clicks: they are meant for what it has just covered.
#pragma once

#include <functional>
#include <string>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class SlidePopup : public Widget {
 public:
  struct Looks {
    std::string heading;           // a text id
    int edge = 1;                  // comes from the left (-1) or the right edge (1)
    double y = 0;                  // below the buttons that close something
    bool opens_room = true;        // takes clicks
    bool leaves_closeups = false;  // they wait until the player is back
  };
  SlidePopup(Chapter& chapter, std::string name, Looks looks)
      : Widget(chapter, std::move(name)), looks_(std::move(looks)), edge_(looks_.edge) {}

  void Hide();
  bool IsShown() const { return !popup_.IsClosed(); }
  Rect Place() const;  // on the field, once it has come in

  // The player wants to see the collection.
  Callback on_click;
  // It has come in: is there a page of the tutorial to go with it? With one it stays until it is hidden.
  std::function<bool()> explain;
  Callback on_leaving;
  // Whether something stands at this edge. The popup comes from the other one then.
  std::function<bool(int edge)> is_taken;

 protected:
  void Build() override;
  void PlaceForWidth() override;
  // Comes in, also when it is there already or on its way, and then calls `arrived`.
  void SlideIn(Callback arrived = {});

  Object picture_;
  Object text_;

 private:
  void ChooseEdge();
  void Stay();
  void Leave();  // in silence, as it does by itself
  void Click();

  Looks looks_;
  int edge_;
  Object reach_;  // what can be touched of it
  double seen_at_ = 0;
  Transition popup_;
  Object stay_;  // the time that it stays; a pointer that rests on the popup stops it
  Object light_;
  Subscription presses_;
};

}  // namespace wendlecott
