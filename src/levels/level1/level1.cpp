/*
 * Gives the chapter its steps, widgets, items and rooms, and then loads it at rm_park. The rooms
 * are defined before the load, so that the first one can be found; objective and music follow
 * last.
 */
#include "levels/level1/level1.h"

#include "levels/menu/menu_rooms.h"

namespace wendlecott {

void Level1::Start(const std::string& parameter) {
  progress.steps = Level1Steps();
  AddWidgets();
  SetItems(MakeLevel1Items(*this));
  for (const auto make : {MakePark, MakeLittlePicnic, MakeMansion, MakeCompartments, MakeHall,
                          MakePaintingsRoom, MakeSecretRoom, MakeMindPlace, MakeRuin, MakeTrap,
                          MakeVillainBase, MakeBar, MakePreparationRoom, MakeSuperGlobe}) {
    rooms.Define(make(*this));
  }
  AddGuestRooms();
  LevelLoad(ProgressType::Std, "rm_park", parameter);
  UpdatePerformanceMode();
  ui.objective.KeyUpdate();
  audio.PlayMusEnv();
}

}  // namespace wendlecott
