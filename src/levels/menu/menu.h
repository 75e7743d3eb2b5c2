// The menu: the chapter that the game starts in and comes back to.
#pragma once

#include <string>

#include "core/menu_start.h"
#include "levels/common/story.h"

namespace wendlecott {

class Menu : public Story {
 public:
  explicit Menu(Game& its_game) : Story(its_game, "menu"), start(*this) {}

  // "game" on the way back from a chapter, "mysteryroom" from a replay.
  void Start(const std::string& parameter) override;

  MenuStart start;

 private:
  void TellVersion();

  Subscription back_too_early_;
};

}  // namespace wendlecott
