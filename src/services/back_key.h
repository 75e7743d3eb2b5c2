// The back key, Escape on a keyboard: closes the topmost thing that the player sees, or steps back one
// screen. What the story needs stays open: while it goes on by itself the key opens the options, and it
// waits.
#pragma once

#include <map>
#include <string>

#include "services/turn.h"

namespace wendlecott {

class BackKey {
 public:
  BackKey(Chapter& chapter, Ui& ui, const Notes& notes, const Turn& turn);

  void Press();

  // Whether the key is meant for a close-up that has just closed by itself.
  std::function<bool()> is_late = [] { return false; };
  // Rooms that answer the key in their own way, once nothing lies over them.
  std::map<std::string, Callback, std::less<>> in_room;

 private:
  void StepBack(const std::string& room);
  void ShowOptions();

  Chapter& chapter_;
  Ui& ui_;
  const Notes& notes_;
  const Turn& turn_;
  Subscription key_;
};

}  // namespace wendlecott
