// Shows the close-up of a complex item over the room. Every close-up gets the same frame, so that all look as
// one.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class ItemPanel : public Widget {
 public:
  explicit ItemPanel(Chapter& chapter) : Widget(chapter, "int_deploy_inv") {}

  // Items go by the names of their objects, "inv_<item>". Parks the item's close-up "deploy_inv_<item>", made
  // when it is missing, and gives the hooks that the chapter may fill. The frame fits the object's size.
  CloseUpHooks& Define(std::string_view item);
  CloseUpHooks* HooksOf(std::string_view item);

  void Open(std::string_view item);
  // Also by its button, or a press beside it.
  void Close();

  // "deploy_inv_<item>" from the start of its opening to the end of its closing.
  const std::string& GetCurrentName() const { return closeup_; }
  // Fully open, and not asked to close yet.
  bool IsOnScreen() const { return on_screen_; }
  bool IsMoving() const { return !closeup_.empty() && !on_screen_; }
  std::string Current() const { return on_screen_ ? closeup_ : std::string(); }

  Signal<> opening;
  Signal<const std::string&> closing;  // "deploy_inv_<item>" begins to go
  Signal<> closed;                     // gone, and parked again

 private:
  void Build() override;
  Object Parking() const;
  void AddFrame(Object closeup) const;
  void Call(Callback CloseUpHooks::*hook);
  void Opened();
  void Gone();

  std::map<std::string, CloseUpHooks, std::less<>> hooks_;
  std::string closeup_;
  bool on_screen_ = false;
  Transition content_;
  Object back_;
  Object close_;
};

}  // namespace wendlecott
