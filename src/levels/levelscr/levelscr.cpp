/*
 * Builds a chapter in which one search or puzzle of the story is played by itself. Start creates
 * the rooms from a single table, gives each a progress step, and only then loads the profile and
 * looks up the chosen room, since the lookup needs the rooms to be defined. A choice that isn't
 * found leads straight out again. ReplaysOf reads the same table, so a new entry there reaches
 * both the list of names and the chapter.
 */
#include "levels/levelscr/levelscr.h"

#include "core/names.h"
#include "interface/ui.h"
#include "levels/level1/level1.h"
#include "levels/level2/level2.h"
#include "levels/level3/level3.h"
#include "levels/levelext/levelext.h"
#include "levels/menu/kit.h"
#include "levels/menu/menu_rooms.h"

namespace wendlecott {

namespace {

// Pairs a name with the function that builds its room. Only the pointer is kept, so asking for
// names builds nothing.
struct Replay {
  std::string_view name;
  std::unique_ptr<Room> (*make)(Story&);
};

// The places of the story themselves: in this chapter they know that they are replays.
constexpr Replay replays[] = {{"ho_bar", MakeBar},
                              {"ho_bedroom", MakeBedroom},
                              {"ho_cartographic", MakeMapTable},
                              {"ho_conveying", MakeConveyor},
                              {"ho_diningroom", MakeDiningRoom},
                              {"ho_drawersho", MakeDrawers},
                              {"ho_folders", MakeFolders},
                              {"ho_image", MakeImage},
                              {"ho_littlepicnic", MakeLittlePicnic},
                              {"ho_luggageroom", MakeLuggageRoom},
                              {"ho_paintingsroom", MakePaintingsRoom},
                              {"ho_photoworkshop", MakePhotoWorkshop},
                              {"ho_swimmingpool", MakeSwimmingPool},

                              {"mg_compartment2", MakeCompartment2},
                              {"mg_compartments", MakeCompartments},
                              {"mg_cutoff", MakeCutoff},
                              {"mg_exit", MakeExit},
                              {"mg_fight", MakeFight},
                              {"mg_harbor", MakeHarbor},
                              {"mg_repairs", MakeRepairs},
                              {"mg_superglobe", MakeSuperGlobe},
                              {"mg_switchoff", MakeSwitchOff},
                              {"mg_trap", MakeTrap},
                              {"mg_turningon", MakeTurningOn},
                              {"mg_underground", MakeUnderground}};

}  // namespace

// Compares the whole prefix, so "ho" gives the searches, "mg" the puzzles, and an unknown kind an
// empty list. The views point at literals in the table and stay valid after the call.
std::vector<std::string_view> ReplaysOf(std::string_view kind) {
  std::vector<std::string_view> names;
  for (const Replay& replay : replays) {
    if (GetObjectPrefix(replay.name) == kind) names.push_back(replay.name);
  }
  return names;
}

void Replays::Start(const std::string& parameter) {
  audio.rotation_pieces = 11;
  Hud& hud = ui.hud;
  ui.Add({&ui.pause, &hud.info_button, &hud.task_panel, &ui.effects, &ui.reward, &hud.lock_button,
          &ui.closeup_frame, &ui.tooltip, &ui.text_dialog, &ui.remark_bar, &ui.window, &hud.achievement_popup,
          &hud.item_panel});
  for (const Replay& replay : replays) {
    std::unique_ptr<Room> room = replay.make(*this);
    // The name comes from the finished room, not from the table, and has to be read before the
    // next line moves the room away.
    progress.steps.push_back({Join("win_", GetObjectName(room->Name()))});
    rooms.Define(std::move(room));
  }
  game.LoadProfile();  // the command line may have begun here
  const std::string chosen = profile().Of(ProgressType::Scr).currentroom;
  // Returns before anything is loaded, so the leave button and the rest below are set up only for
  // a room that exists.
  if (!rooms.Find(chosen)) return LeaveReplay();
  // Credits and achievements are defined after the check above, so their names don't pass it as a
  // chosen replay.
  rooms.Define(MakeCredits(*this));
  if (platform.options.collectors) rooms.Define(MakeAchievementsRoom(*this));
  // Puzzles have no hints here.
  if (chosen.starts_with("ho_")) ui.Add({&hud.hint_button});
  Load(ProgressType::Scr, chosen, parameter);
  // No other button leads out of here.
  AddMenuButton(*this, ui.effects.Root(),
                {.name = "obj_replay_leave",
                 .at = {60, 742},
                 .size = {112, 40},
                 .text = "str_replay_leave",
                 .style = theme::label,
                 .on_press = [this] { LeaveReplay(); }});
  UpdatePerformanceMode();
}

}  // namespace wendlecott
