// The text dialog, the end of a search, the travel offer and the objective.
#include "gallery/gallery.h"
#include "interface/objective.h"

namespace wendlecott {
namespace {

const Exhibit text("text_dialog", [](Ui& ui) {
  ui.text_dialog.Show("The hint is not ready yet. Look around a little longer, and try again soon.");
});

const Exhibit long_text("text_dialog_long", [](Ui& ui) {
  // Long enough to wrap, with a forced line break in the middle, so both ways of breaking a line
  // can be seen.
  ui.text_dialog.Show(
      "Bring the coloured balls into the pattern that the ring shows. Each arrow pushes the balls on its "
      "path one place onward.\nClick an arrow to push. The reset button puts all balls back to where they "
      "were at the start.");
});

const Exhibit short_text("text_dialog_short", [](Ui& ui) { ui.text_dialog.Show("Not yet."); });

const Exhibit completion("completion", [](Ui& ui) {
  // The prize of the search has to be in the room before the reward is shown. It shares
  // "littlepicnic" with the name of the search.
  ui.chapter.scene["rm_park"].Add({.name = "spr_littlepicnic_win",
                                   .kind = Kind::Picture,
                                   .at = {700, 600},
                                   .size = {90, 90},
                                   .picture = "wendlecottssymbol"});
  ui.reward.Show("ho_littlepicnic", [] {});
});

const Exhibit travel("travel_offer", [](Ui& ui) { ui.travel_offer.Show("rm_park"); });

const Exhibit travel_far("travel_offer_castle",
                         [](Ui& ui) { ui.travel_offer.Show("rm_wendlecottsmansion"); });

// Shows a paper of the objective for a given task and state. The Objective is static because it
// must live on after the exhibit's function has returned; a local one would be gone before the
// paper was drawn.
void ShowObjective(Ui& ui, std::string_view task, std::string_view state) {
  static std::unique_ptr<Objective> objective;
  // A second call replaces the first Objective. The new one is built before the old one is
  // destroyed, so for a moment both refer to a panel.
  objective = std::make_unique<Objective>(ui.chapter, ui.objective_panel);
  objective->ShowPaper(task, state);
}

const Exhibit goal("objective", [](Ui& ui) { ShowObjective(ui, "enter_lair", "new_task"); });
const Exhibit reached("objective_done", [](Ui& ui) { ShowObjective(ui, "open_bars", "done_task"); });

}  // namespace
}  // namespace wendlecott
