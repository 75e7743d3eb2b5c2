#include "levels/common/presence.h"

#include <algorithm>
#include <set>

namespace wendlecott {

void Presence::Add(const std::string& object, Time time, Kind kind) {
  Thing& thing = things_[object];
  thing.times.push_back(std::move(time));
  thing.kind = kind;
}

void Presence::Start() {
  for (const auto& [object, thing] : things_) {
    std::set<std::string> events;
    for (const Time& time : thing.times) {
      events.insert(time.after.begin(), time.after.end());
      events.insert(time.until.begin(), time.until.end());
    }
    for (const std::string& event : events) {
      story_.events.AddSubscriber(event, [this, &name = object] { Update(name); });
    }
    Update(object);
  }
}

void Presence::Update(const std::string& name) const {
  const Object object = story_.scene.Find(name);
  if (!object) return;
  const Thing& thing = things_.at(name);
  const bool is_there = std::any_of(thing.times.begin(), thing.times.end(), [this](const Time& time) {
    return story_.AllDone(time.after) && (time.until.empty() || !story_.AllDone(time.until));
  });
  object.SetInput(is_there && thing.kind != Kind::Picture);
  if (thing.kind != Kind::Sleeper) object.SetVisible(is_there).SetActive(is_there);
}

}  // namespace wendlecott
