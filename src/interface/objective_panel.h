// A paper that slides in from the side, types the player's goal, and waits for a click; one that tells of a
// goal that is done only until it is read. It makes way for a press beside it, for the player who leaves the
// room, and for a new one.
#pragma once

#include <deque>

#include "interface/kit.h"
#include "interface/typewriter.h"
#include "interface/widget.h"

namespace wendlecott {

class ObjectivePanel : public Widget {
 public:
  explicit ObjectivePanel(Chapter& chapter) : Widget(chapter, "int_dialog_task") {}

  // Called first at each opening: the close-up of an item must give way.
  Callback on_show;
  // The state is "new_task", "done_task" or "current_task". `closed` is called once for each paper, when it
  // has slid out; at once where none can be shown. Of several that wait only the last one is read, but what
  // was to follow the others follows all the same.
  void Show(std::string_view task, std::string_view state, Callback closed = {});
  // Puts it away, also while it types.
  void Hide();
  // From the request until it has gone.
  bool IsShown() const { return state_ != State::Away; }
  bool StandsAt(int edge) const { return IsShown() && edge == edge_; }

 private:
  enum class State { Away, Coming, Hurrying, There, Leaving };
  struct Paper {
    std::string task = {};
    std::string state = {};
    Callback closed = {};
  };
  void Build() override;
  void PlaceForWidth() override;
  Vec PlaceAt(int edge) const;
  void ChooseEdge();
  void ShowNext();
  void ComeIn(Keys keys);
  void HurryIn();  // what the player has pressed counts only when the paper is there
  void Type();
  // It may lie over the very door that it tells of. One that was typed goes without holding the player up.
  void GiveWay();
  void SlideOut();

  Object panel_;
  Object paper_;
  Object header_;
  Typewriter description_;
  State state_ = State::Away;
  int edge_ = -1;  // it comes from the left, or from the right edge (1)
  InputLock leaving_;
  Paper shown_;
  std::deque<Paper> waiting_;
  Subscription presses_;
  Subscription leaves_;
};

}  // namespace wendlecott
