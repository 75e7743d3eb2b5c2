// The diary, the tutorial and conversations as a player meets them.
#include "core/names.h"
#include "gallery/gallery.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// Gives every story the same start. The diary and the record of seen tutorials are erased, so
// nothing left from before shows up, and the current task is set before Update, which brings the
// objective up to date with it.
GameRules& Prepare(Ui& ui) {
  ui.Add({&ui.hud.menu_button, &ui.hud.guide_button, &ui.hud.inventory, &ui.hud.map_button,
          &ui.hud.hint_button, &ui.hud.diary_button, &ui.hud.task_button, &ui.hud.diary});
  ui.chapter.progress.Table().more.Erase("diary");
  ui.chapter.profile().more.Erase("see_tutorial");
  ui.chapter.progress.Table().more["task_current"] = "enter_mansion";
  ui.objective.Update();
  return RulesOf(ui);
}

// The notes go in before the diary opens. With 0 it opens on an empty book.
void ShowDiary(Ui& ui, int notes) {
  Prepare(ui).diary.Add(notes);
  ui.hud.diary.Show();
}

const Exhibit buttons("diary_button", [](Ui& ui) { Prepare(ui).diary.Add(3); });
const Exhibit empty("diary_empty", [](Ui& ui) { ShowDiary(ui, 0); });
const Exhibit first("diary_first", [](Ui& ui) { ShowDiary(ui, 4); });
const Exhibit last("diary_last", [](Ui& ui) { ShowDiary(ui, 8); });
const Exhibit turning("diary_turning", [](Ui& ui) {
  ShowDiary(ui, 7);
  // The diary needs time to open before its arrow can be clicked, and the arrow's position is
  // asked for only then.
  ui.top.After(1.1, [&ui] {
    ui.chapter.platform.pointer.Click(ui.chapter.scene["spr_int_diary_arrow_left"].OnField());
  });
});

// "tutorial_page_<n>", but for those that a place brings along.
const bool pages = [] {
  for (const int page : {6, 7, 8, 9, 10, 11, 12, 16, 18}) {
    const std::string name = Join("tutorial_page_", std::to_string(page));
    // A temporary is enough, as the constructor does the registering. The name is copied into the
    // function, which runs long after the loop.
    Exhibit(name, [name](Ui& ui) {
      GameRules& rules = Prepare(ui);
      ui.hud.inventory.DefineItem("inv_wallet", "wallet", true);
      ui.hud.inventory.Add("inv_wallet");
      ui.Add({&ui.hud.task_panel, &ui.hud.info_button, &ui.hud.skip_button});
      // The page waits until the buttons it may point at have been in place for a second.
      ui.top.After(1, [&rules, name] { rules.tutorial.Show(name); });
    });
  }
  // The value means nothing; the variable exists so that the loop runs at start-up.
  return true;
}();

const Exhibit talk("conversation", [](Ui& ui) {
  // Three empty phrases are enough to click through, and the end opens the diary, as one
  // conversation leads into the next thing.
  Prepare(ui).dialogues.Start({.object = "frightenedguy",
                               .speakers = {{"talk", "frightened_man_fear", "str_frightenedguy"}},
                               .phrases = std::vector<Phrase>(3),
                               .end = [&ui] { ui.hud.diary.Show(); }});
});

}  // namespace
}  // namespace wendlecott
