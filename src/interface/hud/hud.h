// What the player has in hand all the time: the bar, the map, the diary, the buttons and the lists.
#pragma once

#include <array>

#include "interface/clue_search.h"
#include "interface/diary.h"
#include "interface/guide.h"
#include "interface/hud/achievement_popup.h"
#include "interface/hud/coin_popup.h"
#include "interface/hud/collectible_popup.h"
#include "interface/hud/diary_button.h"
#include "interface/hud/guide_button.h"
#include "interface/hud/hint_button.h"
#include "interface/hud/info_button.h"
#include "interface/hud/lock_button.h"
#include "interface/hud/map_button.h"
#include "interface/hud/menu_button.h"
#include "interface/hud/morph_popup.h"
#include "interface/hud/skip_button.h"
#include "interface/hud/task_button.h"
#include "interface/inventory.h"
#include "interface/item_panel.h"
#include "interface/map.h"
#include "interface/task_mini_panel.h"
#include "interface/task_panel.h"

namespace wendlecott {

// Owns the widgets by value and hands each the same chapter. Members are made in the order of
// their declaration and destroyed in reverse, so that order matters where one widget needs
// another.
struct Hud {
  // Stands first because the initializers below read it.
  Chapter& chapter;

  Inventory inventory{chapter};
  ItemPanel item_panel{chapter};
  GameMap map{chapter};
  Diary diary{chapter};
  StrategyGuide guide{chapter};
  TaskPanel task_panel{chapter};
  TaskMiniPanel task_mini_panel{chapter};
  ClueSearch clue_search{chapter};
  HintButton hint_button{chapter};
  SkipButton skip_button{chapter};
  InfoButton info_button{chapter};
  MenuButton menu_button{chapter};
  MapButton map_button{chapter};
  GuideButton guide_button{chapter};
  // Keeps a reference to the inventory and sets a callback on it while being made, so the
  // inventory must be declared earlier.
  LockButton lock_button{chapter, inventory};
  DiaryButton diary_button{chapter};
  TaskButton task_button{chapter};
  AchievementPopup achievement_popup{chapter};
  CollectiblePopup collectible_popup{chapter};
  CoinPopup coin_popup{chapter};
  MorphPopup morph_popup{chapter};
  // A new popup must be listed here to be given its is_taken, and the size must grow with the
  // list. The pointers lead into this very object, so a Hud has to stay where it was made.
  const std::array<SlidePopup*, 4> notices = {&achievement_popup, &collectible_popup, &coin_popup,
                                              &morph_popup};
};

}  // namespace wendlecott
