#include "services/play_clock.h"

#include <algorithm>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double longest_time = 1e6;  // in seconds
constexpr double keep_time = 1;       // so much is lost at most when the program ends in a search

}  // namespace

void PlayClock::Start(std::string_view name) {
  const std::string key(name);
  if (!clocks_.contains(key)) {
    const double before = chapter_.progress.StateOf(Join("win_", key))["time_passing"].Number();
    const Object stopwatch = chapter_.timers.Named(Join("tmr_achiev_", key));
    clocks_[key] = {stopwatch.SetStopwatch(std::clamp(before, 0.0, longest_time), true)};
    Keep(key);
  }
  clocks_[key].stopwatch.SetActive(true);
}

void PlayClock::Stop(std::string_view name) {
  const auto clock = clocks_.find(name);
  if (clock == clocks_.end()) return;
  Keep(clock->first);
  clock->second.stopwatch.SetActive(false);
}

void PlayClock::Keep(const std::string& name) const {
  const Object stopwatch = clocks_.at(name).stopwatch;
  chapter_.progress.StateOf(Join("win_", name))["time_passing"] = stopwatch.Stopwatch();
  stopwatch.Countdown(keep_time, [this, name] { Keep(name); });
}

std::optional<double> PlayClock::End(std::string_view name) {
  const auto clock = clocks_.find(name);
  if (clock == clocks_.end()) return {};
  const double seconds = clock->second.stopwatch.Stopwatch();
  clock->second.stopwatch.Delete();
  clocks_.erase(clock);
  return seconds;
}

const std::vector<double>& PlayClock::Find(std::string_view name) {
  static const std::vector<double> none;
  const auto clock = clocks_.find(name);
  if (clock == clocks_.end()) return none;
  auto& [stopwatch, finds] = clock->second;
  const double now = stopwatch.Stopwatch();
  if (finds.empty() || finds.back() < now) finds.push_back(now);
  return finds;
}

}  // namespace wendlecott
