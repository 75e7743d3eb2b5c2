// What the panel tells about the game: its version, how fast it is drawn, where the player is, whether a lock
// holds him, and which steps were done last.
#pragma once

#include <string_view>
#include <vector>

#include "levels/common/story.h"

namespace wendlecott {

class Readouts {
 public:
  Readouts(Story& story, Object panel);
  Readouts(const Readouts&) = delete;
  Readouts& operator=(const Readouts&) = delete;

  // A line that comes and goes.
  void Tell(std::string_view text) const;

 private:
  struct Group {
    std::string_view name;
    int lines;
  };
  void AddGroups();
  // The newest line stands above the older ones.
  void Add(std::string_view group, std::string_view text) const;
  void Update() const;

  Story& story_;
  Object panel_;
  Object speed_;
  Object room_;
  Object closeup_;
  Object lock_;
  Object groups_;
  std::vector<Subscription> listens_;
};

}  // namespace wendlecott
