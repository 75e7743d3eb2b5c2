/*
 * Gathers what the places tell about each event, then checks that against the chapter's steps and
 * fills them in. Add merges parts under the event's name; Complete turns items into the events
 * that give them, and rooms into the steps that open them. It must run after all parts, rooms and
 * expected events are in, since it sees only what is there by then. Mistakes are collected and
 * don't stop it.
 */
#include "levels/common/plan.h"

#include <algorithm>

#include "core/names.h"

namespace wendlecott {

void Plan::Add(const Part& part) {
  Part& known = parts_[part.event];
  known.event = part.event;
  known.after.insert(known.after.end(), part.after.begin(), part.after.end());
  known.items.insert(known.items.end(), part.items.begin(), part.items.end());
  // The first room that is told stays; the lists just grow, and Complete drops their duplicates.
  if (known.room.empty()) known.room = part.room;
  known.gives.insert(known.gives.end(), part.gives.begin(), part.gives.end());
}

std::vector<std::string> Plan::Items() const {
  std::set<std::string> items;
  for (const auto& [event, part] : parts_) {
    items.insert(part.gives.begin(), part.gives.end());
  }
  return {items.begin(), items.end()};
}

std::vector<std::string> Plan::GiversOf(std::string_view item) const {
  std::vector<std::string> givers;
  for (const auto& [event, part] : parts_) {
    if (std::find(part.gives.begin(), part.gives.end(), item) != part.gives.end()) givers.push_back(event);
  }
  return givers;
}

std::vector<std::string> Plan::Complete(std::vector<Step>& steps) const {
  std::vector<std::string> mistakes;
  std::set<std::string, std::less<>> events;
  for (const Step& step : steps) events.insert(step.event);
  for (const auto& [event, part] : parts_) {
    if (!events.contains(event)) mistakes.push_back(Join(event, " is not on the chapter's list of steps"));
  }
  for (const std::string& event : expected_) {
    if (!events.contains(event))
      mistakes.push_back(Join("something depends on ", event, ", which is no step"));
  }
  for (Step& step : steps) {
    const auto found = parts_.find(step.event);
    if (found == parts_.end()) {
      // The prize of a search comes with its win.
      const bool is_prize = !GiversOf(Join("inv_", GetObjectName(step.event))).empty();
      // A step "win_bar" without a part passes if some event gives "inv_bar". Either way its room
      // and needs stay as they came.
      if (!is_prize) mistakes.push_back(Join("nobody tells anything about ", step.event));
      continue;
    }
    const Part& part = found->second;
    std::set<std::string> needs(part.after.begin(), part.after.end());
    for (const std::string& item : part.items) {
      const std::vector<std::string> givers = GiversOf(item);
      if (givers.empty()) mistakes.push_back(Join(step.event, " needs ", item, ", which nobody gives"));
      // If two events give the item, the step waits for both.
      needs.insert(givers.begin(), givers.end());
    }
    const std::string arrival = Join("opn_", GetObjectName(part.room));
    // For a known room "rm_park" the step needs "opn_park", except "opn_park" itself, which would
    // otherwise wait for itself.
    if (std::find(rooms_.begin(), rooms_.end(), part.room) != rooms_.end() && arrival != step.event) {
      needs.insert(arrival);
    }
    for (const std::string& need : needs) {
      if (!events.contains(need))
        mistakes.push_back(Join(step.event, " waits for ", need, ", which is no step"));
    }
    step.room = part.room;
    // Replaces whatever needs the step had, in sorted order; even those just reported as no step
    // are written.
    step.needs.assign(needs.begin(), needs.end());
  }
  return mistakes;
}

}  // namespace wendlecott
