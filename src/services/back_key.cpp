#include "services/back_key.h"

namespace wendlecott {

BackKey::BackKey(Chapter& chapter, Ui& ui) : chapter_(chapter), ui_(ui) {
  key_ = chapter.platform.pointer.button_pressed.Subscribe([this](Button button) {
    if (button == Button::Escape) Press();
  });
  ui.hud.menu_button.on_click = [this] { ShowOptions(); };
}

void BackKey::Press() {
  const std::string room = chapter_.rooms.GetCurrentRoom();
  // Without a player the first dialogs must be answered.
  const Profiles::State players = chapter_.platform.profiles.GetState();
  if (players == Profiles::State::None) return;
  if (players == Profiles::State::Damaged && room == "rm_menu") return;

  if (ui_.dialogs.CloseTop()) return;
  // Something is on its way that must arrive first.
  if (chapter_.rooms.IsSwitching() || chapter_.closeups.IsZooming()) return;
  // What the chapter has open waits for the guest's return.
  if (chapter_.rooms.IsGuest()) return StepBack(room);
  if (ui_.IsTelling() || chapter_.locks.IsLocked()) return ShowOptions();
  if (const Callback close = ui_.CloserOfTop()) return close();
  if (chapter_.closeups.IsInSubRoom()) return chapter_.closeups.CloseSubRoom();
  StepBack(room);
}

void BackKey::StepBack(const std::string& room) {
  if (const auto own = in_room.find(room); own != in_room.end()) return own->second();
  ShowOptions();
}

void BackKey::ShowOptions() {
  if (!chapter_.IsInMenu()) ui_.dialogs.DialogWindowShow("options", "game");
}

}  // namespace wendlecott
