#include "levels/levelscr/levelscr.h"

#include "core/names.h"
#include "interface/theme.h"
#include "levels/level1/level1.h"
#include "levels/level2/level2.h"
#include "levels/level3/level3.h"
#include "levels/levelext/levelext.h"
#include "levels/menu/menu_rooms.h"

namespace wendlecott {

namespace {

// The places of the story themselves: in this chapter they know that they are replays.
constexpr std::unique_ptr<Room> (*replays[])(Story&) = {
    // Searches
    MakeBar, MakeBedroom, MakeMapTable, MakeConveyor, MakeDiningRoom, MakeDrawers, MakeFolders, MakeImage,
    MakeLittlePicnic, MakeLuggageRoom, MakePaintingsRoom, MakePhotoWorkshop, MakeSwimmingPool,
    // Puzzles
    MakeCompartment2, MakeCompartments, MakeCutoff, MakeExit, MakeFight, MakeHarbor, MakeRepairs,
    MakeSuperGlobe, MakeSwitchOff, MakeTrap, MakeTurningOn, MakeUnderground};

}  // namespace

void Replays::Start(const std::string& parameter) {
  audio.rotation_tracks = 11;
  AddWidgets();
  for (const auto make : replays) {
    std::unique_ptr<Room> room = make(*this);
    progress.steps.push_back({Join("win_", GetObjectName(room->Name()))});
    rooms.Define(std::move(room));
  }
  const std::string chosen = profile().Of(ProgressType::Scr).currentroom;
  if (!rooms.Find(chosen)) return game.LevelSwitch("menu", "mysteryroom");
  rooms.Define(MakeCredits(*this));
  if (platform.options.collectors) rooms.Define(MakeAchievementsRoom(*this));
  // Puzzles have no hints here.
  if (chosen.starts_with("ho_")) ui.Add({{&ui.hud.hint_button, 12}});
  LevelLoad(ProgressType::Scr, chosen, parameter);
  // No button leads out of here.
  if (!platform.options.IsTouch()) {
    scene[chosen].Add({.kind = Kind::Text,
                       .at = {58, 744},
                       .depth = 100,
                       .input = false,
                       .text = "str_replay_escape",
                       .style = theme::label});
  }
  UpdatePerformanceMode();
}

void Replays::AddWidgets() {
  Hud& hud = ui.hud;
  ui.Add({{&ui.pause, 10000000},
          {&hud.info_button, 12},
          {},  // the reset button lies in the panel of the rules
          {&hud.task_panel, 11},
          {&ui.effects, 13},
          {&ui.dialog_ho, 16},
          {&hud.lock_button, 0},
          {},  // the input lock belongs to the core
          {&ui.frame_subroom, 8},
          {&ui.popup},
          {&ui.dialog, 11},
          {&ui.blackbartext, 1500},
          {&ui.window, 664},
          {&hud.achievement_popup, 25},
          {&hud.item_panel, 10}});
}

}  // namespace wendlecott
