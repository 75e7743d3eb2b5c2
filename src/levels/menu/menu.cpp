/*
 * Brings up the menu as a chapter: interface parts first, then the rooms, then start.Load() with
 * the parameter. The collector's rooms are defined only in that edition, so the buttons that lead
 * to them must be hidden in the other. The version goes to the log unless the player comes back
 * from a chapter.
 */
#include "levels/menu/menu.h"

#include <utility>

#include "core/names.h"
#include "interface/ui.h"
#include "levels/menu/menu_rooms.h"

namespace wendlecott {

void Menu::Start(const std::string& parameter) {
  ui.Add({&ui.window, &ui.pause, &ui.films, &ui.effects, &ui.hud.guide, &ui.tooltip, &ui.closeup_frame});
  ui.dialogs.SetMenu(start);
  rooms.Define(MakeIntro(*this));
  rooms.Define(MakeDataPack(*this));
  rooms.Define(MakeMainMenu(*this));
  rooms.Define(MakeMoreGames(*this));
  rooms.Define(MakeCredits(*this));
  rooms.Define(MakeRatePrompt(*this));
  if (platform.options.collectors) {
    rooms.Define(MakeExtras(*this));
    rooms.Define(MakeAchievementsRoom(*this));
    rooms.Define(MakeCoinsRoom(*this));
    rooms.Define(MakeFigurinesRoom(*this));
    rooms.Define(MakeMysteryRoom(*this));
  }
  // The exchange clears the flag as it reads it, so the message comes once. It waits for the first
  // room to open, and the subscription cancels itself then.
  if (std::exchange(game.chapter_missing, false)) {
    ui.dialogs.common.AddType("nochapter", {.center = MessageBox::Answer{"ok", [] {}}});
    back_too_early_ = rooms.opening.Subscribe([this](const std::string&) {
      back_too_early_.Cancel();
      ui.dialogs.Show("common", "nochapter");
    });
  }
  start.Load(parameter);
  UpdatePerformanceMode();
  if (!start.IsFromGame()) TellVersion();
}

void Menu::TellVersion() {
  const Options& options = platform.options;
  const std::string edition =
      Join(options.collectors ? "COLLECTORS " : "", options.developer ? "CHEATER " : "");
  const std::string line(92, '*');
  platform.log.Line(line);
  platform.log.Line(Join("Project < ", game.Title(), " > version: ", options.version, " ( ",
                         edition.empty() ? "NONE " : edition, ")."));
  platform.log.Line(line);
}

}  // namespace wendlecott
