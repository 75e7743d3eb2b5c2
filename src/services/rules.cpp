#include "services/rules.h"

#include "interface/ui.h"

namespace wendlecott {

GameRules::GameRules(Chapter& chapter, Ui& ui)
    : steps(chapter),
      remarks(chapter, ui),
      notes(chapter, ui, remarks),
      dialogues(chapter, ui),
      turn(chapter, ui, notes, dialogues),
      clock(chapter),
      achievements(chapter, ui, clock),
      collections(chapter, ui, achievements),
      hint_effects(chapter, ui),
      gates(chapter, ui, hint_effects, collections),
      searches(chapter, ui, clock, achievements),
      puzzles(chapter, ui, clock),
      items(chapter, ui, hint_effects, puzzles),
      bonus_rooms(chapter, ui),
      map_marks(chapter, ui, steps, collections, items, bonus_rooms),
      diary(chapter, ui, items),
      tutorial(chapter, ui, turn, hint_effects),
      hints(chapter, ui, steps, hint_effects),
      touch(chapter, ui, turn),
      back_key(chapter, ui, notes, turn) {
  back_key.is_late = [this] { return gates.MeansCloseUp(); };
  steps.is_finished = [this](std::string_view closeup) { return gates.IsFinished(closeup); };
  // Nothing lies over the notice, and the player isn't away as a guest.
  achievements.is_free = [this, &ui] {
    return turn.IsPlayers() && !ui.CloserOfTop(notes.Closer()) && ui.hud.achievement_popup.Root().Input();
  };
  ui.objective_panel.on_show = [this] { items.Close(); };
  ui.dialogs.options.on_credits = [this] { bonus_rooms.Enter("rm_credits"); };
}

}  // namespace wendlecott
