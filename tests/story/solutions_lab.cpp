// The puzzles of chapter 3 that fill the screen: the door of the gallery, and the machine's panel.
#include "levels/level3/exit/drum_lock.h"
#include "levels/level3/switchoff/switch_grid.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

const Solution gallery_door("exit", [](StoryPlayer& player) {
  DrumLock lock = Loaded<DrumLock>(SavedBoard(player, "win_exit"));
  // Goes on from the saved stage. The drums of a stage are all set before the button is pressed,
  // and the copy begins the next stage only if there is one.
  for (int stage = lock.Stage(); stage <= DrumLock::stages; ++stage) {
    for (int drum = 1; drum <= DrumLock::drums; ++drum) {
      for (; !lock.IsRight(drum); lock.Turn(drum)) {
        // The piece is part of the object's name and changes with each turn, so the object is
        // looked up anew for each press: drum 2 showing piece 3 is "spr_exit_detail2_frame3".
        player.Press(
            Part(player, Join("spr_exit_detail", std::to_string(drum), "_frame"), lock.PieceOn(drum)));
      }
    }
    player.Press(player.platform.scene["obj_exit_button"]);
    player.Settle();
    if (stage < DrumLock::stages) lock.BeginStage(stage + 1);
  }
});

const Solution machine("switchoff", [](StoryPlayer& player) {
  // The fixed presses below fit only an untouched grid; any other is started anew.
  if (Loaded<SwitchGrid>(SavedBoard(player, "win_switchoff")) != SwitchGrid()) StartAnew(player);
  for (const char* button : {"v1", "v4", "h1", "v1", "v3", "v5", "v8", "h4", "h1", "v7",
                             "v8", "h4", "v4", "v3", "h1", "v4", "v7", "h4", "v4", "v2"}) {
    player.Press(player.platform.scene[Join("obj_switchoff_button_", button)]);
    player.platform.Advance(0.5);
  }
});

}  // namespace

}  // namespace wendlecott
