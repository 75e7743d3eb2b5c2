// The gears of the elevator.
#include "levels/level3/repairs/gear_train.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

// A place is known by the light behind it.
const Solution gears("repairs", [](StoryPlayer& player) {
  const auto wheel = [&](int number) { return Part(player, "spr_repairs_wheel_", number); };
  if (Loaded<GearTrain>(SavedBoard(player, "win_repairs")) != GearTrain()) StartAnew(player);
  for (int number = 1; number <= GearTrain::wheels; ++number) {
    player.Drag(wheel(number), player.platform.scene[Join(wheel(number).Name(), "_add")]);
    player.Settle();
  }
});

}  // namespace

}  // namespace wendlecott
