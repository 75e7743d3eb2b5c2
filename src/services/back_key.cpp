#include "services/back_key.h"

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

BackKey::BackKey(Chapter& chapter, Ui& ui, const Notes& notes, const Turn& turn)
    : chapter_(chapter), ui_(ui), notes_(notes), turn_(turn) {
  key_ = chapter.platform.pointer.button_pressed.Subscribe([this](Button button) {
    if (button == Button::Escape) Press();
  });
  ui.hud.menu_button.on_click = [this] { ShowOptions(); };
}

void BackKey::Press() {
  // A dialog that must be answered knows it.
  if (ui_.dialogs.CloseTop()) return;
  if (chapter_.platform.profiles.GetState() != Profiles::State::Good) return;

  ui_.remark_bar.Hide();  // as a press of the pointer does
  const std::string room = chapter_.rooms.Current();
  const Hud& hud = ui_.hud;
  // Something is on its way that must arrive first.
  if (chapter_.rooms.IsSwitching() || chapter_.closeups.IsZooming() || notes_.IsMoving()) return;
  if (hud.item_panel.IsMoving() || hud.map.IsMoving() || hud.diary.IsMoving() || hud.guide.IsMoving()) return;
  // What the chapter has open waits for the guest's return.
  if (chapter_.rooms.IsGuest()) return StepBack(room);
  // A keyboard's Escape takes the reward of a search as a click does.
  if (ui_.reward.IsShown() && !chapter_.platform.options.IsTouch()) return ui_.reward.Take();
  if (!turn_.IsPlayers()) return ShowOptions();
  // What doesn't come from the bar stays in its place.
  const Object held = chapter_.platform.pointer.Dragged();
  if (held && GetObjectPrefix(held.Name()) != "inv") {
    chapter_.platform.pointer.PutBack();
    return ui_.remark_bar.Hide();
  }
  if (const Callback close = ui_.CloserOfTop(notes_.Closer())) return close();
  if (chapter_.closeups.IsAnyOpen()) return chapter_.closeups.Close();
  if (is_late()) return;
  StepBack(room);
}

void BackKey::StepBack(const std::string& room) {
  if (const auto own = in_room.find(room); own != in_room.end()) return own->second();
  ShowOptions();
}

void BackKey::ShowOptions() {
  if (!chapter_.IsInMenu()) ui_.dialogs.Show("options", "game");
}

}  // namespace wendlecott
