// Modal windows one above another over a darkened screen. Only the top one takes input.
#pragma once

#include <vector>

#include "interface/widget.h"

namespace wendlecott {

class WindowStack : public Widget {
 public:
  static constexpr double usual_depth = 664;

  explicit WindowStack(Chapter& chapter) : Widget(chapter, "int_window") {}

  // Opens a window, a parked scene object, that flies in from one point to the other. `fill` runs right after
  // the start; for a window that is open already it is all that happens.
  void Show(Object window, const Callback& fill = {}, Vec from = Screen::middle, Vec to = Screen::middle);
  // Closes the top window, back to where it came from. Any other window is left alone.
  void Hide(Object window);

  // A window opens: what the player has in hand is laid down, and a remark goes.
  Callback on_open = [] {};

  Object Top() const { return open_.empty() ? Object() : open_.back().window; }
  bool IsOpen(Object window) const;

 private:
  void Build() override;
  void Open(Object window, Vec from, Vec to);
  // A window that has moved or brightened takes input, unless another one came over it meanwhile.
  void Wake(Object window) const;

  struct Entry {
    Object window;
    Vec from;
  };
  std::vector<Entry> open_;  // the lowest first
  Object black_back_;
};

}  // namespace wendlecott
