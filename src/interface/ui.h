// The interface of a chapter: one of each widget. A new one is declared here, or in the hud, and has a row in
// the list of ui.cpp; the chapters of the story then have it.
#pragma once

#include <vector>

#include "interface/character_dialogue.h"
#include "interface/closeup_frame.h"
#include "interface/completion_dialog.h"
#include "interface/dialogs/dialogs.h"
#include "interface/effects.h"
#include "interface/hud/hud.h"
#include "interface/objective.h"
#include "interface/pause.h"
#include "interface/remark_bar.h"
#include "interface/text_dialog.h"
#include "interface/tooltip.h"
#include "interface/travel_offer.h"
#include "interface/tutorial_window.h"
#include "interface/video_dialog.h"
#include "interface/window_stack.h"

namespace wendlecott {

class Ui {
 public:
  explicit Ui(Chapter& chapter);

  void Add(const std::vector<Widget*>& widgets);
  // All that this edition has, but these.
  void AddAllBut(const std::vector<Widget*>& absent);

  Chapter& chapter;
  // "int_top", above all windows: what flies into the bar, and the light of a find.
  const Object top;

  WindowStack window{chapter};
  Dialogs dialogs{chapter, window};
  PauseOverlay pause{chapter};
  Hud hud{chapter};
  Tooltip tooltip{chapter};  // the name of what lies under the pointer
  Effects effects{chapter};
  TutorialWindow tutorial{chapter, effects, hud.inventory};
  TextDialog text_dialog{chapter};
  CompletionDialog reward{chapter};  // the reward of a search
  TravelOffer travel_offer{chapter};
  ObjectivePanel objective_panel{chapter};  // the paper with the goal
  Objective objective{chapter, objective_panel};
  CharacterDialogue conversation{chapter};  // conversations
  RemarkBar remark_bar{chapter};
  VideoDialog films{chapter};           // films
  CloseUpFrame closeup_frame{chapter};  // around close-ups

  // What a film or a conversation takes away for a while.
  void SetHudVisible(bool visible, std::string_view who = "conversation");
  // What belongs to the rooms of the story, and not to one that the player visits as a guest.
  void SetRoomsVisible(bool visible);
  // For a moment nothing answers where the player has skipped something.
  void IgnoreLateSkips() const;
  // What closes the topmost thing that the player has open over the room; none when nothing is. An open note,
  // which knows itself how it is closed, lies in the item that is open, or else in the room.
  Callback CloserOfTop(const Callback& close_note);

 private:
  struct Row {
    Widget* widget;
    double depth = 0;         // its number in the list, unless it lies above what flies into the bar
    bool is_hud = false;      // away while the story is told
    bool is_low = false;      // stands at the lower edge of the screen, or on what stands there
    bool for_guests = false;  // also there in a room that the player visits as a guest
    bool is_extra = false;    // belongs to the collector's edition
  };
  void AddRow(const Row& row);

  const std::vector<Row> rows_;  // all widgets, from the lowest to the highest
  Subscription save_refused_;
  Subscription way_begins_;
  Subscription way_ends_;
};

}  // namespace wendlecott
