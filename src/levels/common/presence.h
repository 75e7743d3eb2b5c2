// Which things are there. It follows from what has happened and from nothing else, so a scene looks the same
// live and after a load.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "levels/common/story.h"

namespace wendlecott {

class Presence {
 public:
  explicit Presence(Story& story) : story_(story) {}

  struct Time {
    std::vector<std::string> after = {};  // from when all of these have happened
    std::vector<std::string> until = {};  // until all of these have; for good when there are none
  };
  enum class Kind {
    Thing,    // can be touched while it is there
    Sleeper,  // is seen all the while, and can be touched at its times
    Picture,  // is only seen
  };
  // A thing is there during any of its times.
  void Add(const std::string& object, Time time, Kind kind = Kind::Thing);
  // Shows what is there before anything has happened, and listens to the story.
  void Start();

 private:
  struct Thing {
    std::vector<Time> times;
    Kind kind = Kind::Thing;
  };
  void Update(const std::string& object) const;

  Story& story_;
  std::map<std::string, Thing> things_;
};

}  // namespace wendlecott
