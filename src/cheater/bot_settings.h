// How the bot plays, by the entries "bot.<name>" of the command line or the settings file.
#pragma once

#include <filesystem>

#include "platform/options.h"

namespace wendlecott {

struct BotSettings {
  // A step that no hint shows and that doesn't come by itself is left open; else the bot marks it done.
  bool no_hint_skip = true;
  double step_wait = 1;           // seconds from one act to the next
  int clicks_before_stop = 6;     // on one thing in a row; then the bot gives the step up
  int game_lock_check_max = 100;  // acts that find the game locked; then the bot stops
  // Acts for one step that lead to nothing new; then the bot gives the step up. For half as many it listens
  // to a conversation before it skips that.
  int game_prg_repiats_count = 50;
  int use_place_clicks = 1;             // on the place before an item is used there
  bool allow_skip = true;               // a step that the bot gives up is marked done; else the bot stops
  int screenshot_steps_wait = 1;        // steps between two pictures; none at 0
  bool hint_on_step = false;            // presses the hint button at each step, and travels by it
  double hint_screenshot_time = 0.75;   // seconds from a hint to its picture; none below 0
  int all_objs_touch = 1;               // how often the bot clicks everything that can be clicked in a place
  double speed = 5;                     // of the game's time while the bot plays
  int start = 0;                        // the chapter key with which the bot starts by itself, 1 for F1
  std::filesystem::path pictures = {};  // the folder for its pictures; it takes none without one
};

// What is absent or no number keeps its usual value. A flag is on when it says "true".
BotSettings ReadBotSettings(const Options& options);

}  // namespace wendlecott
