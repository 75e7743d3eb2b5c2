#include "services/back_key.h"

#include "core/names.h"

namespace wendlecott {

BackKey::BackKey(Chapter& chapter, Ui& ui) : chapter_(chapter), ui_(ui) {
  key_ = chapter.platform.pointer.button_pressed.Subscribe([this](Button button) {
    if (button == Button::Escape) AndroidBackPressed();
  });
}

void BackKey::AndroidBackPressed() {
  const std::string room = chapter_.rooms.GetCurrentRoom();
  // Without a player the first dialogs must be answered.
  const Profiles::State players = chapter_.platform.profiles.GetState();
  if (players == Profiles::State::None) return;
  if (players == Profiles::State::Damaged && room == "rm_menu") return;

  // The options stop the story; a lock that waits for the story would keep the player out of them.
  chapter_.locks.Lock(false);
  if (ui_.dialogs.CloseTop() || CloseWidget()) return;
  // While the player is a guest elsewhere, the close-up of the chapter is hidden and stays open.
  // It stays as well under a reward, a conversation or a video.
  const bool is_told =
      ui_.dialog_ho.IsShown() || ui_.dialog_character.IsShown() || ui_.dialog_video.GetDialogVideoActive();
  const bool sees_closeup =
      !is_told && chapter_.closeups.IsInSubRoom() && chapter_.scene["subroom"].Visible();
  if (sees_closeup) return chapter_.closeups.CloseSubRoom();
  // Something is on its way that must arrive first.
  if (chapter_.locks.IsLocked() || chapter_.rooms.IsSwitching()) return;
  StepBack(room);
}

// What lies over the room, whichever comes first.
bool BackKey::CloseWidget() {
  Hud& hud = ui_.hud;
  if (ui_.dialog.IsShown()) return ui_.dialog.DialogHide(), true;
  if (!hud.diary.IsClosed()) return hud.diary.DiaryHide(), true;
  if (hud.item_panel.IsOnScreen()) return hud.item_panel.DeployInvHide(), true;
  if (hud.guide.IsOpen()) return hud.guide.StrategyGuideHide(), true;
  if (hud.map.IsOpen()) return hud.map.MapHide(), true;
  if (ui_.dialog_hint.IsShown()) return ui_.dialog_hint.DialogHintHide(), true;
  return ui_.tutorial.GetTutorialActive();
}

void BackKey::StepBack(const std::string& room) {
  if (const auto own = in_room.find(room); own != in_room.end()) return own->second();
  if (chapter_.IsInMenu()) return;
  const std::string_view kind = GetObjectPrefix(room);
  if (kind == "rm" || kind == "ho" || kind == "mg") ui_.dialogs.DialogWindowShow("options", "game");
}

}  // namespace wendlecott
