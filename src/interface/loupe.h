// A magnifier that shows what a room hides for as long as the player drags it about. It is the item
// "inv_wondermagnifier" until it leaves the bar. No chapter has one.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "interface/inventory.h"
#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class Loupe : public Widget {
 public:
  // There are two of them, "loupe" and "loupeext".
  Loupe(Chapter& chapter, Inventory& inventory, const std::string& kind);

  // Held long enough over a room's hidden spot, the magnifier completes an event.
  struct Spot {
    std::string event;
    Callback found = {};
  };
  std::map<std::string, Spot, std::less<>> spots;  // by the room's name without "rm_"

  Callback close_item_panel;
  std::function<void(std::string_view text_id)> say;

  // The hidden layer of the room, "<room>_loupe".
  void Show();
  void Hide();

 private:
  void Build() override;
  void StartDrag();
  void Drag();
  void Drop();
  void Found(const Spot& spot);
  void StopRune();
  std::string_view Place() const;

  Inventory& inventory_;
  std::string kind_;
  std::string room_;  // whose layer is shown
  Transition panel_;
  Object handle_;  // in the hand in place of the item
  Object lens_;
  Object rune_;  // comes up while the lens is over the spot
};

}  // namespace wendlecott
