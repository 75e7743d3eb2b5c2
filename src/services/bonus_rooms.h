// Rooms of the menu that the player visits as a guest from a chapter.
#pragma once

#include <string_view>
#include <utility>
#include <vector>

#include "interface/ui.h"

namespace wendlecott {

class BonusRooms {
 public:
  BonusRooms(Chapter& chapter, Ui& ui) : chapter_(chapter), ui_(ui) {}

  // Puts the widgets of the game away and goes there.
  void EnterBonusRm(std::string_view room);
  // Brings them back. The room itself leads the player back.
  void ExitBonusRm();

 private:
  Chapter& chapter_;
  Ui& ui_;
  std::vector<std::pair<const Widget*, bool>> away_;  // and whether it took input
};

}  // namespace wendlecott
