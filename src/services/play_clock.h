// How long the player has been in each search and puzzle, and when things were found there.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/chapter.h"

namespace wendlecott {

class PlayClock {
 public:
  explicit PlayClock(Chapter& chapter) : chapter_(chapter) {}

  // By the short name of a search or puzzle; its time goes on where it stopped, also in a saved game.
  void Start(std::string_view name);
  void Stop(std::string_view name);
  // It is won. Nothing when its clock never ran.
  std::optional<double> End(std::string_view name);

  // Something was found just now: the times of all finds since the clock was made. What is found at one
  // stroke counts once. None without a clock.
  const std::vector<double>& Find(std::string_view name);

 private:
  struct Clock {
    Object stopwatch;
    std::vector<double> finds = {};
  };
  void Keep(const std::string& name) const;

  Chapter& chapter_;
  std::map<std::string, Clock, std::less<>> clocks_;
};

}  // namespace wendlecott
