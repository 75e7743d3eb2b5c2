/*
 * Keeps the books on won searches and puzzles, and shows what they earn one popup at a time. A win
 * is judged by its time and the help used, raises counters in the profile, and yields the names
 * whose number a counter has just hit. New names are marked as done and queued, and a named timer
 * brings them up when the screen is free. Replays go to a list of their own.
 */
#include "services/achievements.h"

#include <algorithm>

#include "core/milestones.h"
#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

constexpr double show_interval = 0.5;
constexpr double fanfare_time = 2;  // of a win
constexpr std::string_view show_timer = "tmr_int_achievement_give";

constexpr double quick_search = 180;  // several of them in a row count
constexpr double very_quick_search = 60;
constexpr double thorough_search = 600;
constexpr double quick_puzzle = 60;

// Adds what is not on the list yet, and answers whether it was new.
bool AddOnce(Value::List& list, const Value& entry) {
  if (std::find(list.begin(), list.end(), entry) != list.end()) return false;
  list.push_back(entry);
  return true;
}

// A win without help counts once for each search or puzzle.
Earned CountOwnWin(Value& names, std::string_view counter, const Win& win) {
  Value::List& list = names.MakeList();
  // A helped win isn't listed, so the same search can still count when it is won again without
  // help. The list's length is the counter: the third name in "win_ho" earns "not_skip_ho_1".
  if (win.helped || !AddOnce(list, win.name)) return {};
  return EarnedAt(counter, static_cast<int>(list.size()));
}

// Raises a counter by one.
void Count(Value& counters, std::string_view counter, Earned& earned) {
  const int value = counters[counter].Whole(0, 1000000, 0) + 1;
  counters[counter] = value;
  const Earned more = EarnedAt(counter, value);
  earned.insert(earned.end(), more.begin(), more.end());
}

}  // namespace

Earned EarnedAt(std::string_view counter, int value) {
  Earned earned;
  for (const Achievement& achievement : all_achievements) {
    // Only the exact number earns: "win_ho" gives something at 3 and at 5, but nothing at 4.
    if (achievement.counter == counter && achievement.number == value) earned.push_back(achievement.name);
  }
  return earned;
}

// Without a time the run of quick searches neither grows nor breaks; 180 seconds extend it, 181
// set it back to 0. Exactly 60 or 600 seconds earn neither "ho_one_min" nor "ho_ten_min".
Earned CountSearchWin(Value& counters, const Win& win) {
  Earned earned = CountOwnWin(counters["win_ho_names"], "win_ho", win);
  if (!win.seconds) return earned;
  if (*win.seconds <= quick_search) {
    Count(counters, "ho_3", earned);
  } else {
    counters["ho_3"] = 0;
  }
  if (*win.seconds > thorough_search) earned.push_back("ho_ten_min");
  if (*win.seconds < very_quick_search) earned.push_back("ho_one_min");
  return earned;
}

Earned CountPuzzleWin(Value& counters, const Win& win) {
  Earned earned = CountOwnWin(counters["win_mg_names"], "win_mg", win);
  if (!win.helped && win.seconds && *win.seconds <= quick_puzzle) Count(counters, "win_mg_one_min", earned);
  return earned;
}

bool AreQuick(const std::vector<double>& finds, std::size_t number) {
  if (finds.size() < number) return false;
  // Measured from the find before the counted ones: for 3 and finds at 10, 11, 12 and 13 that is
  // 13 - 11 = 2 seconds, quick enough. The number must be at least 1.
  const double since = finds.size() == number ? 0 : finds[finds.size() - number];
  return finds.back() - since <= static_cast<double>(number);
}

Achievements::Achievements(Chapter& chapter, Ui& ui, PlayClock& clock)
    : chapter_(chapter), ui_(ui), clock_(clock) {
  mode_changed_ = chapter.mode_changed.Subscribe([this](GameMode mode) { KeepMode(mode); });
}

std::string Achievements::NameOf(std::string_view given) const {
  return std::string(given.empty() ? GetObjectName(chapter_.rooms.Current()) : given);
}

// `help` is the field in which the search or puzzle remembers that the player was helped.
Win Achievements::WinOf(std::string_view given, std::string_view help) {
  const std::string name = NameOf(given);
  const Value& record = chapter_.progress.StateOf(Join("win_", name));
  return {.name = name, .helped = record[help].Flag(), .seconds = clock_.End(name)};
}

void Achievements::SearchWon(std::string_view search) {
  // Asked before WinOf, so that a replay doesn't end the clock or touch the counters of wins.
  if (chapter_.IsReplay()) return SecretWon(search);
  if (chapter_.IsLoading()) return;
  Give(CountSearchWin(Counters(), WinOf(search, "hint_clk")), fanfare_time);
}

void Achievements::PuzzleWon(std::string_view puzzle) {
  if (chapter_.IsReplay()) return SecretWon(puzzle);
  if (chapter_.IsLoading()) return;
  // A puzzle inside a room or an item has a sound of its own.
  chapter_.audio.Play(AudioChannel::Effects, "win");
  const Win win = WinOf(puzzle, "skip_clk");
  chapter_.platform.Report(Milestone::WinPuzzle, Join(win.name, win.helped ? " yes" : " no"));
  Give(CountPuzzleWin(Counters(), win), fanfare_time);
}

void Achievements::SecretWon(std::string_view replay) {
  AddOnce(Counters()["secret_names"].MakeList(), Join("win_", NameOf(replay)));
}

void Achievements::ThingFound(std::string_view search) {
  const std::vector<double>& finds = clock_.Find(search);
  // Asking after each find does no harm, as Give passes over what the player already has.
  if (AreQuick(finds, 3)) Give({"ho_three_obj_three"});
  if (AreQuick(finds, 5)) Give({"ho_five_obj_five"});
}

// The modes in which the present story is played. No achievement asks for them: they only stand in the
// record.
void Achievements::KeepMode(GameMode mode) const {
  Value::List& modes = Counters()["hard_mode"].MakeList();
  // Until the story has its gamestart, each change of mode begins the list afresh; later ones add
  // to it.
  if (!chapter_.profile().Of(ProgressType::Std).gamestart) modes.clear();
  AddOnce(modes, static_cast<int>(mode));
}

bool Achievements::Has(std::string_view achievement) const {
  return std::as_const(chapter_.profile().more)["achievements"][achievement]["done"].Flag();
}

void Achievements::Give(const Earned& earned, double later) {
  // The counters have been raised by now in any case; only the marks and popups depend on this
  // option.
  if (!chapter_.platform.options.collectors) return;
  for (const std::string_view name : earned) {
    if (Has(name)) continue;
    // Marked before it is shown, so that a name earned again while it waits isn't queued twice.
    chapter_.profile().more["achievements"][name]["done"] = true;
    queue_.push_back(name);
  }
  // The running countdown will get to the queue by itself, so a find soon after a win waits for
  // the rest of the fanfare.
  if (chapter_.timers.Named(show_timer).CountdownLeft() > 0) return;
  later > 0 ? ShowSoon(later) : ShowNext();
}

void Achievements::ShowSoon(double seconds) {
  chapter_.timers.Delay(
      seconds, [this] { ShowNext(); }, show_timer);
}

void Achievements::ShowNext() {
  // Ends the chain of timers, which runs once more after the last popup.
  if (queue_.empty()) return;
  if (is_free() && !ui_.hud.achievement_popup.IsShown()) {
    ui_.hud.achievement_popup.ShowAchievements(queue_.front());
    queue_.pop_front();
  }
  ShowSoon(show_interval);
}

}  // namespace wendlecott
