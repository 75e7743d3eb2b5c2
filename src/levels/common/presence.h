// Which things are there. It follows from what has happened and from nothing else, so a scene looks the same
// live and after a load.
#pragma once

#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "levels/common/corner.h"

namespace wendlecott {

class Presence {
 public:
  explicit Presence(Story& story) : story_(story) {}

  struct Time {
    std::vector<std::string> after = {};  // from when all of these have happened
    std::vector<std::string> until = {};  // until all of these have; for good when there are none
  };
  enum class Kind {
    Thing,    // can be seen and touched while it is there
    Sleeper,  // its times tell only when it can be touched
    Picture,  // they tell only when it is seen
  };
  // A thing is there during any of its times. Both kinds of half presence go together.
  void Add(const std::string& object, Time time, Kind kind = Kind::Thing);
  void AddScenery(const std::string& object, const SceneryRow& row, Kind kind);
  // While something else has its place a thing is gone at once. Whatever else goes fades, or moves.
  void GivesPlace(const std::string& object, Time time) { replaced_[object].push_back(std::move(time)); }
  // How it is seen to come, and to go.
  void Moves(const std::string& object, const Movement& comes, const Movement& goes);
  bool IsNow(const Time& time) const;
  // Shows what is there before anything has happened, and listens to the story.
  void Start();
  // What comes with an event is seen a little earlier; it can be touched when the event has happened.
  void ShowAhead(const std::string& event) const;
  // The player's hand has put it there, or filled it, before the event counts.
  void Show(const std::string& object, bool is_there) const;
  // What an event takes away is seen to go before the event has happened, and what lies behind it is seen.
  // Tells how long that takes; none when nothing moves.
  double LetGo(const std::string& event);

 private:
  using Key = std::pair<std::string, Kind>;
  void Update(const Key& thing, const std::string& event) const;
  bool IsThere(const std::vector<Time>& times) const;
  bool HaveHappened(const std::vector<std::string>& events) const;
  bool IsSeen(Object object) const;
  // The player sees it go, and can't touch what lies behind it before.
  void FadeAway(Object object) const;
  Object ShowOnItsWay(Object object) const;
  void Go(Object object, const Movement& movement) const;
  void Come(Object object, const Movement& movement) const;

  Story& story_;
  std::map<Key, std::vector<Time>> things_;
  struct Ways {
    Movement comes;
    Movement goes;
  };
  std::map<std::string, Ways> ways_;                   // of those that are seen on it
  std::map<std::string, std::vector<Time>> replaced_;  // when something else has their place
  std::set<std::string> shown_;                        // events that can be seen already
};

}  // namespace wendlecott
