// What the player has in hand all the time: the bar, the map, the diary, the buttons and the lists.
#pragma once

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

struct Hud {
  explicit Hud(Chapter& chapter);

  Inventory inventory;
  ItemPanel item_panel;
  GameMap map;
  Diary diary;
  StrategyGuide guide;
  TaskPanel task_panel;
  TaskMiniPanel task_mini_panel;
  ClueSearch clue_search;
  HintButton hint_button;
  SkipButton skip_button;
  InfoButton info_button;
  MenuButton menu_button;
  MapButton map_button;
  GuideButton guide_button;
  LockButton lock_button;
  DiaryButton diary_button;
  TaskButton task_button;
  AchievementPopup achievement_popup;
  CollectiblePopup collectible_popup;
  CoinPopup coin_popup;
  MorphPopup morph_popup;
};

}  // namespace wendlecott
