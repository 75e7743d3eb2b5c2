/*
 * Lets the bot play on the game's clock, a quarter of a second at a time, until the name of the
 * chapter changes. The log is tapped for the bot's last line, and each known solution is offered
 * to it as a handler for its win.
 */
#include "story/bot_run.h"

#include <iostream>

#include "cheater/bot.h"
#include "core/names.h"
#include "story/hints.h"
#include "story/solutions.h"

namespace wendlecott {

int PlayByBot(StoryPlayer& player, bool solves) {
  constexpr double longest_game = 24 * 3600;
  Platform& platform = player.platform;
  const std::string chapter = player.Chapter().name;
  std::string last_words;
  platform.log.sink = [&](std::string_view line) {
    // BotStop is left out because it would overwrite the line that tells why the bot stopped.
    if (line.starts_with("BotLog: ") && line != "BotLog: BotStop") last_words = line;
  };
  platform.options.entries["bot.allow_skip"] = "false";
  platform.options.entries["bot.speed"] = "1";  // the moves of the puzzles keep to the clock
  Bot bot(player.game);
  int solved = 0;
  for (const auto& [name, solve] : Solution::All()) {
    if (!solves) break;
    const std::string win = Join("win_", name);
    bot.AddActionHandler(win, [&, name = name, win] {
      if (player.hands.OpenPuzzle() != win) return false;  // the bot is on its way
      WinPuzzle(player, name, true);
      ++solved;
      std::cout << "a handler had to do " << win << '\n';
      return true;
    });
  }
  bot.Start();
  while (player.Chapter().name == chapter) {
    // In the credits a bot that has stopped is no failure: the clock just runs on until the
    // chapter changes.
    const bool is_told = player.Chapter().rooms.Current() == "rm_credits";
    if ((!bot.IsRunning() && !is_told) || player.Time() > longest_game) {
      throw Stuck(Join("the bot gives up in ", player.Chapter().rooms.Current(), " ",
                       player.Chapter().closeups.Current(), ": ", last_words));
    }
    platform.Advance(0.25);
  }
  bot.Stop();
  platform.log.sink = {};
  return solved;
}

}  // namespace wendlecott
