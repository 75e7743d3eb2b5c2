/*
 * Works out from past events which objects are visible and which can be touched, and lets changes
 * be seen as a movement or a fade. The tables of times and ways are filled first; Start then
 * subscribes Update for each event named in the times and sets the first state. Update compares an
 * object with its times and plays the difference with likenesses, while the object itself is
 * switched at once. LetGo can count an event as shown before it has happened, and IsNow then goes
 * by it, though what comes with it can't be touched yet.
 */
#include "levels/common/presence.h"

#include <algorithm>
#include <set>

#include "levels/common/motions.h"

namespace wendlecott {

void Presence::Add(const std::string& object, Time time, Kind kind) {
  things_[{object, kind}].push_back(std::move(time));
}

void Presence::AddScenery(const std::string& object, const SceneryRow& row, Kind kind) {
  Add(object, {row.after, row.until}, kind);
  Moves(object, row.comes, row.goes);
  for (const std::string& other : row.replaces) {
    GivesPlace(story_.scene[other].Name(), {row.after, row.until});
  }
}

void Presence::Moves(const std::string& object, const Movement& comes, const Movement& goes) {
  const auto add = [&](const Movement& way, Movement Ways::*known) {
    if (!way.IsSeen()) return;
    ways_[object].*known = way;
    if (!way.sound.empty()) story_.platform.sound.AskFor(Channel::Effects, way.sound);
  };
  add(comes, &Ways::comes);
  add(goes, &Ways::goes);
}

bool Presence::IsNow(const Time& time) const {
  // An empty after holds at once. An empty until has to be tested apart, as all of no events
  // counts as happened and would end the time before it began.
  return HaveHappened(time.after) && (time.until.empty() || !HaveHappened(time.until));
}

bool Presence::IsThere(const std::vector<Time>& times) const {
  return std::ranges::any_of(times, [this](const Time& time) { return IsNow(time); });
}

bool Presence::HaveHappened(const std::vector<std::string>& events) const {
  return std::ranges::all_of(
      events, [this](const std::string& event) { return shown_.contains(event) || story_.Done(event); });
}

void Presence::Start() {
  for (const auto& [thing, times] : things_) {
    std::set<std::string> events;
    for (const Time& time : times) {
      events.insert(time.after.begin(), time.after.end());
      events.insert(time.until.begin(), time.until.end());
    }
    for (const std::string& event : events) {
      // The key can be kept by reference, since the entries of a map do not move.
      story_.events.AddSubscriber(event, [this, &key = thing, event] { Update(key, event); });
    }
    // The empty event marks the first state, for which Update plays no movement.
    Update(thing, "");
  }
}

void Presence::ShowAhead(const std::string& event) const {
  const auto comes = [&](const Time& time) {
    // With after {a, b}, event b passes once a is done; while a is missing the thing has to wait.
    const bool is_last = std::ranges::all_of(
        time.after, [&](const std::string& other) { return other == event || story_.Done(other); });
    return is_last && std::ranges::count(time.after, event) > 0 &&
           (time.until.empty() || !story_.AllDone(time.until));
  };
  for (const auto& [thing, times] : things_) {
    if (thing.second == Kind::Sleeper || std::ranges::none_of(times, comes)) continue;
    const auto way = ways_.find(thing.first);
    if (way != ways_.end() && way->second.comes.IsSeen()) continue;  // it comes when it is its time
    Show(thing.first, true);
  }
}

void Presence::Show(const std::string& object, bool is_there) const {
  story_.scene.Find(object).SetVisible(is_there).SetActive(is_there);
}

double Presence::LetGo(const std::string& event) {
  double seconds = 0;
  // Counted as shown first, so that IsThere below answers as if it had happened. The wait is the
  // longest sum of after and seconds among the things that leave: 0.2 + 0.5 and 0 + 1 give 1.
  shown_.insert(event);
  for (const auto& [thing, times] : things_) {
    const auto way = ways_.find(thing.first);
    if (thing.second == Kind::Sleeper || way == ways_.end() || IsThere(times)) continue;
    if (!IsSeen(story_.scene.Find(thing.first))) continue;
    seconds = std::max(seconds, way->second.goes.after + way->second.goes.seconds);
  }
  if (seconds == 0) {
    // Nothing is seen to move, so the event is taken back and things change when it really
    // happens.
    shown_.erase(event);
    return 0;
  }
  const auto waits = [&event](const Time& time) {
    return std::ranges::count(time.after, event) + std::ranges::count(time.until, event) > 0;
  };
  for (const auto& [thing, times] : things_) {
    if (std::ranges::any_of(times, waits)) Update(thing, event);
  }
  return seconds;
}

void Presence::Update(const Key& thing, const std::string& event) const {
  const auto& [name, kind] = thing;
  const Object object = story_.scene.Find(name);
  if (!object) return;
  const std::vector<Time>& times = things_.at(thing);
  const bool is_there = IsThere(times);
  // IsNow also counts events shown ahead, so after is asked once more of the story alone.
  const bool can_be_touched = std::ranges::any_of(
      times, [this](const Time& time) { return IsNow(time) && story_.AllDone(time.after); });
  if (kind != Kind::Picture) object.SetInput(can_be_touched);
  if (kind == Kind::Sleeper) return;
  const auto way = ways_.find(name);
  // Read before Show changes it. Go and FadeAway have to come before Show too, since they act only
  // on an object that is still seen, and Come after it for the same reason.
  const bool was_there = object.Visible(), moves = way != ways_.end() && !event.empty();
  if (moves && was_there && !is_there && way->second.goes.IsSeen()) {
    Go(object, way->second.goes);
  } else if (!is_there) {
    FadeAway(object);
  }
  Show(name, is_there);
  if (moves && !was_there && is_there && way->second.comes.IsSeen()) Come(object, way->second.comes);
}

bool Presence::IsSeen(Object object) const {
  bool is_seen = !story_.IsLoading() && object.IsLive() && object.Visible() && object.Alpha() > 0;
  // A room behind a close-up stands still, and would show it only when the player comes back.
  for (Object around = object; around; around = around.Parent()) is_seen = is_seen && around.Active();
  return is_seen;
}

// What is pressed there counts when it has come, or gone.
Object Presence::ShowOnItsWay(Object object) const {
  return object.Parent().AddLikeness(object).SetInput(true).On(Touch::Press,
                                                               [this] { story_.locks.CatchPress(); });
}

void Presence::Go(Object object, const Movement& movement) const {
  if (!IsSeen(object)) return;
  const Object seen = ShowOnItsWay(object);
  ComeOrGo(story_, seen, movement, false, [this, seen, stays = movement.stays] {
    seen.SetInput(false);
    if (!stays) seen.Delete();
    story_.platform.pointer.DoKept();
  });
}

void Presence::Come(Object object, const Movement& movement) const {
  if (!IsSeen(object)) return;
  const Object seen = ShowOnItsWay(object);
  // The likeness is made before this line and so has the old alpha, which is given back at the
  // end.
  object.SetAlpha(0);
  ComeOrGo(story_, seen, movement, true, [this, object, seen, alpha = seen.Alpha()] {
    object.SetAlpha(alpha);
    seen.Delete();
    story_.platform.pointer.DoKept();
  });
}

void Presence::FadeAway(Object object) const {
  constexpr double fade_time = 0.4;
  const auto replaced = replaced_.find(object.Name());
  if (!IsSeen(object) || (replaced != replaced_.end() && IsThere(replaced->second))) return;
  const Object seen = object.Parent().AddLikeness(object);
  seen.FadeTo(0, fade_time, [seen] { seen.Delete(); });
}

}  // namespace wendlecott
