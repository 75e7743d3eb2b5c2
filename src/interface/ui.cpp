#include "interface/ui.h"

#include <algorithm>

namespace wendlecott {

namespace {

constexpr double top_depth = 665;
constexpr double hud_fade_time = 0.3;

// On a phone with a notch these widgets end a little above the lower edge.
constexpr double squeezed_height = 0.96;
constexpr std::string_view squeezed[] = {
    "int_inventory",   "int_taskpanel",    "int_button_menu",          "int_button_guide",
    "int_button_info", "int_button_diary", "int_button_map",           "int_button_hint",
    "int_button_skip", "int_button_morph", "int_button_collectibles2", "int_button_collectibles",
    "int_achievements"};

}  // namespace

Ui::Ui(Chapter& its_chapter)
    : chapter(its_chapter),
      top(chapter.interface_hub.Add({.name = "int_top", .depth = top_depth})),
      window(chapter),
      dialogs(chapter, window),
      pause(chapter),
      hud(chapter),
      popup(chapter),
      effects(chapter),
      tutorial(chapter, effects, hud.inventory),
      dialog(chapter),
      dialog_ho(chapter),
      dialog_hint(chapter),
      dialog_task(chapter),
      objective(chapter, dialog_task),
      dialog_character(chapter),
      blackbartext(chapter),
      dialog_video(chapter),
      frame_subroom(chapter) {
  chapter.platform.flights.SetCarrier(top);
  window.on_open = [this] {
    hud.inventory.LayBack();
    if (chapter.platform.pointer.Dragged()) chapter.platform.pointer.Release();
  };
  dialogs.common.AddType("notsaved", {.center = MessageBox::Answer{"ok"}});
  save_refused_ =
      chapter.game.save_refused.Subscribe([this] { dialogs.DialogWindowShow("common", "notsaved"); });
  dialog_video.set_bar_input = [this](bool input) { SetHudVisible(input, "film"); };
  hud.guide.windows = &window;
  hud.guide_button.on_click = [this] {
    chapter.audio.PlayAudio(AudioChannel::Sfx, "common/audio/aud_click_menu");
    hud.guide.StrategyGuideShow();
  };
  hud.task_button.Connect(objective, dialog_task);
  item_opens_ = hud.item_panel.opening.Subscribe([this] { dialog_task.GiveWay(); });
  dialogs.options.is_busy = [this] { return IsTelling() || chapter.locks.IsLocked(); };
  dialogs.options.film_runs = [this] { return dialog_video.GetDialogVideoActive(); };
}

void Ui::Add(const std::vector<AddedWidget>& widgets) {
  for (const auto& [widget, depth] : widgets) {
    ++added_;
    if (!widget) continue;
    widget->Add(depth.value_or(widget == &window ? WindowStack::usual_depth : added_));
    if (chapter.platform.options.HasNotch() &&
        std::find(std::begin(squeezed), std::end(squeezed), widget->Name()) != std::end(squeezed)) {
      widget->Root().SetScale(Vec{1, squeezed_height});
    }
  }
}

void Ui::SetHudVisible(bool visible, std::string_view who) {
  for (Widget* widget :
       std::initializer_list<Widget*>{&hud.menu_button, &hud.hint_button, &hud.inventory, &hud.guide_button,
                                      &hud.map_button, &hud.task_button, &hud.diary_button}) {
    widget->KeepAway(who, !visible, visible ? 0 : hud_fade_time);
  }
}

bool Ui::IsTelling() const {
  return dialog_video.GetDialogVideoActive() || dialog_character.IsShown() || dialog_ho.IsShown();
}

Callback Ui::CloserOfTop() {
  if (window.Top()) return [this] { dialogs.CloseTop(); };
  if (dialog.IsShown()) return [this] { dialog.DialogHide(); };
  if (!hud.diary.IsClosed()) return [this] { hud.diary.DiaryHide(); };
  if (hud.item_panel.IsOnScreen()) return [this] { hud.item_panel.DeployInvHide(); };
  if (hud.guide.IsOpen()) return [this] { hud.guide.StrategyGuideHide(); };
  if (hud.map.IsOpen()) return [this] { hud.map.MapHide(); };
  if (dialog_hint.IsShown()) return [this] { dialog_hint.DialogHintHide(); };
  if (tutorial.IsActive()) return [this] { tutorial.GetTutorialActive(); };
  return {};
}

}  // namespace wendlecott
