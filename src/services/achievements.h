// The achievements of the collector's edition: what counts for them, and the queue that shows them.
#pragma once

#include <array>
#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/chapter.h"
#include "services/play_clock.h"

namespace wendlecott {

class Ui;

struct Achievement {
  std::string_view name;
  // Earned when this counter reaches the number; without one it is earned by a single deed.
  std::string_view counter = {};
  int number = 1;
};

// In the order in which they hang on their wall. Texts: "str_achievements_name_<name>",
// "str_achievements_description_<name>", the drawing "achievements_<name>".
inline constexpr std::array<Achievement, 21> all_achievements = {{
    {"get_collect2_2", "get_collect2", 32},
    {"get_collect2_1", "get_collect2", 1},
    {"not_skip_ho_1", "win_ho", 3},
    {"not_skip_ho_2", "win_ho", 5},
    {"not_skip_ho_3", "win_ho", 10},
    {"not_skip_ho_4", "win_ho", 22},
    {"ho_three_1", "ho_3", 3},
    {"ho_three_2", "ho_3", 5},
    {"ho_three_3", "ho_3", 10},
    {"ho_three_obj_three"},
    {"ho_five_obj_five"},
    {"ho_ten_min"},
    {"ho_one_min"},
    {"not_skip_mg_1", "win_mg", 3},
    {"not_skip_mg_2", "win_mg", 5},
    {"not_skip_mg_3", "win_mg", 10},
    {"not_skip_mg_4", "win_mg", 31},
    {"mg_one_min_1", "win_mg_one_min", 1},
    {"get_collect_1", "get_collect", 1},
    {"get_collect_2", "get_collect", 12},
    {"get_morph_collect", "get_morph_collect", 24},
}};

// The books. A win is written into the record of the counters; the answer is what it earns, by name.
struct Win {
  std::string name;                    // of the search or puzzle
  bool helped = false;                 // by a hint, or skipped
  std::optional<double> seconds = {};  // nothing when nobody looked at the clock
};
using Earned = std::vector<std::string_view>;
Earned CountSearchWin(Value& counters, const Win& win);
Earned CountPuzzleWin(Value& counters, const Win& win);
Earned EarnedAt(std::string_view counter, int value);
// Whether the last finds of a search, so many, came within as many seconds. Its first finds count from the
// moment when the search began.
bool AreQuick(const std::vector<double>& finds, std::size_t number);

class Achievements {
 public:
  Achievements(Chapter& chapter, Ui& ui, PlayClock& clock);

  // Whether the player can look at one now.
  std::function<bool()> is_free = [] { return true; };

  // By the short name of what was won or found; without one it is the scene or mini-game on screen. Replays
  // have a count of their own, and a game that is rebuilt has been counted before.
  void SearchWon(std::string_view search = "");
  void PuzzleWon(std::string_view puzzle = "");
  void ThingFound(std::string_view search);  // after each find
  // A counter has this value now.
  void Reach(std::string_view counter, int value) { Give(EarnedAt(counter, value)); }

  bool Has(std::string_view achievement) const;

 private:
  Value& Counters() const { return chapter_.profile().more["achievements"]["count"]; }
  void SecretWon(std::string_view replay);
  std::string NameOf(std::string_view given) const;
  Win WinOf(std::string_view given, std::string_view help);
  void KeepMode(GameMode mode) const;
  // They are shown later, when the player has heard that he has won, and holds his reward.
  void Give(const Earned& earned, double later = 0);
  void ShowSoon(double seconds);
  void ShowNext();

  Chapter& chapter_;
  Ui& ui_;
  PlayClock& clock_;
  std::deque<std::string_view> queue_;  // earned, but not shown yet
  Subscription mode_changed_;
};

}  // namespace wendlecott
