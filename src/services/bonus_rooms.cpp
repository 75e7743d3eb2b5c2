#include "services/bonus_rooms.h"

#include <initializer_list>

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;

}  // namespace

// Films and conversations are over before a player can come here, and windows belong to every place.
void BonusRooms::KeepInterfaceAway(bool away) const {
  Hud& hud = ui_.hud;
  for (Widget* widget : std::initializer_list<Widget*>{&hud.inventory,
                                                       &hud.item_panel,
                                                       &hud.map,
                                                       &hud.diary,
                                                       &hud.guide,
                                                       &hud.task_panel,
                                                       &hud.hint_button,
                                                       &hud.skip_button,
                                                       &hud.info_button,
                                                       &hud.menu_button,
                                                       &hud.map_button,
                                                       &hud.guide_button,
                                                       &hud.task_button,
                                                       &hud.diary_button,
                                                       &hud.task_mini_panel,
                                                       &hud.clue_search,
                                                       &hud.achievement_popup,
                                                       &hud.collectible_popup,
                                                       &hud.coin_popup,
                                                       &hud.morph_popup,
                                                       &ui_.effects,
                                                       &ui_.tutorial,
                                                       &ui_.dialog,
                                                       &ui_.dialog_ho,
                                                       &ui_.dialog_hint,
                                                       &ui_.dialog_task,
                                                       &ui_.popup}) {
    widget->KeepAway("guest", away, fade_time);
  }
}

void BonusRooms::EnterBonusRm(std::string_view room) const {
  if (chapter_.rooms.Find(room)) KeepInterfaceAway(true);
  chapter_.rooms.GotoRoom(room, true);
}

void BonusRooms::ExitBonusRm() const {
  KeepInterfaceAway(false);
}

}  // namespace wendlecott
