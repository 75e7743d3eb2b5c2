// Rooms of the menu that the player visits as a guest from a chapter.
#pragma once

#include <string_view>

#include "core/chapter.h"

namespace wendlecott {

class Ui;

class BonusRooms {
 public:
  BonusRooms(Chapter& chapter, Ui& ui) : chapter_(chapter), ui_(ui) {}

  // Puts the interface of the game away and goes there.
  void Enter(std::string_view room) const;
  // Brings it back. The room itself leads the player back.
  void Leave() const;

 private:
  Chapter& chapter_;
  Ui& ui_;
};

}  // namespace wendlecott
