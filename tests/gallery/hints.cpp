// The buttons that help: charged, recharging and barred, and what a hint and a puzzle show.
#include "gallery/gallery.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// Gives the hint button something to tell: a lock in the room, a key in the bar, and a step that
// joins the two. The item is defined before it is added, and the names in the hint must match
// those of the room and the bar.
void SetUp(Ui& ui) {
  ui.Add({&ui.hud.menu_button, &ui.hud.guide_button, &ui.hud.hint_button, &ui.hud.skip_button,
          &ui.hud.info_button, &ui.hud.inventory, &ui.hud.map_button});
  const Object room = ui.chapter.scene["rm_park"];
  room.Add({.name = "obj_park_lock", .at = {770, 500}, .size = {130, 130}});
  ui.hud.inventory.DefineItem("inv_key", "boxtrianglularkey");
  ui.hud.inventory.Add("inv_key");
  // Looking up the entry creates it when it is missing and leaves one that exists as it is.
  ui.chapter.progress.Table().events["use_key"];
  ui.chapter.progress.steps = {{.event = "use_key", .room = "rm_park"}};
  RulesOf(ui).steps.AddHint(
      "use_key",
      {.type = HintType::Use, .room = "rm_park", .inv_obj = "inv_key", .use_place = "obj_park_lock"});
}

const Exhibit charged("hint_charged", [](Ui& ui) { SetUp(ui); });

const Exhibit hint("hint", [](Ui& ui) {
  SetUp(ui);
  // Calls the button's own handler, as a click would, half a second after the rest is shown.
  ui.chapter.level_layer.After(0.5, [&ui] { ui.hud.hint_button.on_click(); });
});

const Exhibit recharging("hint_recharging", [](Ui& ui) {
  SetUp(ui);
  ui.hud.hint_button.Reload(0.5);
});

const Exhibit barred("hint_barred", [](Ui& ui) {
  SetUp(ui);
  ui.chapter.profile().gamemode = GameMode::Hardcore;
  // Changing the mode in the record isn't enough; this call brings the chapter in line with it.
  ui.chapter.UpdateGameMode();
});

const Exhibit puzzle("puzzle", [](Ui& ui) {
  // The puzzle's event and the text of its rules are in place before Enter begins it.
  ui.chapter.progress.Table().events["win_park"];
  SetUp(ui);
  ui.hud.info_button.rules_text = [] {
    return "Turn the four dials until the metal paths connect the two ends of the drawer. A dial that is "
           "turned takes its neighbour along. The outer ring moves both ways, the inner disc only to the "
           "right, and a path that is closed once stays closed.";
  };
  RulesOf(ui).puzzles.Enter("park");
});

}  // namespace
}  // namespace wendlecott
