// What must come before each step of a chapter. Every place tells its part, from the rows of its table; when
// all have, the plan gives the chapter's steps their rooms and their needs.
#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/progress.h"

namespace wendlecott {

class Plan {
 public:
  struct Part {
    std::string event;
    std::string room = {};  // where its way or its gate lies; none for what happens inside items
    std::vector<std::string> after = {};  // what must have happened
    std::vector<std::string> items = {};  // in the player's hand, or opened: all that gives them comes before
    std::vector<std::string> gives = {};  // items
  };

  // Parts of one event, told by several places, add up.
  void Add(const Part& part);
  // Where an event can be reached; the first way counts, and the ways back don't.
  void AddWay(const Part& part) {
    if (!parts_.contains(part.event)) Add(part);
  }
  // Events on which something else depends, such as when a thing is seen.
  void Expect(const std::vector<std::string>& events) { expected_.insert(events.begin(), events.end()); }
  // A room that has to be reached first, by its step "opn_<room>".
  void AddRoom(std::string_view room) { rooms_.emplace_back(room); }

  // Fills in the steps, and tells what can't be true: an event that isn't on the list, a step that nobody
  // tells anything about, an item that nobody gives.
  std::vector<std::string> Complete(std::vector<Step>& steps) const;
  // All that the player can have.
  std::vector<std::string> Items() const;
  // The events that give an item.
  std::vector<std::string> GiversOf(std::string_view item) const;

 private:
  std::map<std::string, Part, std::less<>> parts_;
  std::vector<std::string> rooms_;
  std::set<std::string> expected_;
};

}  // namespace wendlecott
