// Offers to travel to the room where the next step waits. It goes when the player walks on without it.
#pragma once

#include <vector>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class TravelOffer : public Widget {
 public:
  explicit TravelOffer(Chapter& chapter) : Widget(chapter, "int_dialog_hint") {}

  // Called when it has faded away, travelled or not.
  Callback on_closed;
  void Show(std::string_view room);
  void Hide();
  // An offer stands until the player travels or it has faded away. There is no second one meanwhile.
  bool IsShown() const { return offered_; }

 private:
  void Build() override;
  void Travel();

  Transition dialog_;
  Object picture_;
  Object title_;
  std::string room_;
  bool offered_ = false;
  std::vector<Subscription> moves_;
};

}  // namespace wendlecott
