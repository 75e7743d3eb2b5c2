// The interface of a chapter: one of each widget. The chapter adds those that it has.
#pragma once

#include <optional>
#include <vector>

#include "interface/caption.h"
#include "interface/character_dialogue.h"
#include "interface/closeup_frame.h"
#include "interface/completion_dialog.h"
#include "interface/dialogs/dialogs.h"
#include "interface/effects.h"
#include "interface/hud/hud.h"
#include "interface/objective.h"
#include "interface/pause.h"
#include "interface/text_dialog.h"
#include "interface/tooltip.h"
#include "interface/travel_offer.h"
#include "interface/tutorial_window.h"
#include "interface/video_dialog.h"
#include "interface/window_stack.h"

namespace wendlecott {

// A widget that a chapter adds. Without a depth it lies as deep as its place among the added ones says. A row
// without a widget only takes its place, as for the input lock, which the core has.
struct AddedWidget {
  Widget* widget = nullptr;
  std::optional<double> depth = {};
};

class Ui {
 public:
  explicit Ui(Chapter& chapter);

  void Add(const std::vector<AddedWidget>& widgets);

  Chapter& chapter;
  // "int_top", above all windows: what flies into the bar, and the light of a find.
  const Object top;

  WindowStack window;
  Dialogs dialogs;
  PauseOverlay pause;
  Hud hud;
  Tooltip popup;
  Effects effects;
  TutorialWindow tutorial;
  TextDialog dialog;
  CompletionDialog dialog_ho;
  TravelOffer dialog_hint;
  ObjectivePanel dialog_task;
  Objective objective;
  CharacterDialogue dialog_character;
  Caption blackbartext;
  VideoDialog dialog_video;
  CloseUpFrame frame_subroom;

  // What a film or a conversation takes away for a while.
  void SetHudVisible(bool visible, std::string_view who = "conversation");
  // Whether the story is being told: by a film or a conversation, or with the reward of a search.
  bool IsTelling() const;
  // What closes the topmost thing that the player has open over the room; none when nothing is.
  Callback CloserOfTop();

 private:
  int added_ = 0;
  Subscription save_refused_;
  Subscription item_opens_;
};

}  // namespace wendlecott
