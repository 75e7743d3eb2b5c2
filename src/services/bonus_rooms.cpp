#include "services/bonus_rooms.h"

#include <initializer_list>

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;

}  // namespace

void BonusRooms::EnterBonusRm(std::string_view room) {
  if (away_.empty() && chapter_.rooms.Find(room)) {
    const Hud& hud = ui_.hud;
    for (const Widget* widget : std::initializer_list<const Widget*>{
             &hud.menu_button, &hud.hint_button,       &hud.skip_button,
             &hud.info_button, &hud.inventory,         &hud.task_panel,
             &hud.map_button,  &ui_.dialog_ho,         &ui_.popup,
             &hud.map,         &hud.item_panel,        &ui_.dialog_hint,
             &ui_.dialog_task, &ui_.tutorial,          &hud.task_mini_panel,
             &hud.task_button, &hud.diary_button,      &hud.guide_button,
             &hud.coin_popup,  &hud.collectible_popup, &hud.achievement_popup,
             &hud.morph_popup}) {
      const Object root = widget->Root();
      if (!root.Visible() || root.Alpha() == 0) continue;
      away_.emplace_back(widget, root.Input());
      widget->Switch(false, fade_time);
    }
  }
  chapter_.rooms.GotoRoom(room, true);
}

void BonusRooms::ExitBonusRm() {
  for (const auto& [widget, input] : away_) {
    widget->FadeVisible(true, fade_time);
    widget->SetInput(input);
  }
  away_.clear();
}

}  // namespace wendlecott
