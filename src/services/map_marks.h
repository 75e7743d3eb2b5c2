// What the map shows: where the player was, what is barred, where a step or a coin waits. Also what the
// buttons of the map and of the menu do.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/chapter.h"
#include "services/bonus_rooms.h"
#include "services/collections.h"
#include "services/complex_items.h"
#include "services/steps.h"

namespace wendlecott {

class Ui;

// Whether a step or a coin waits in a room.
struct Waiting {
  bool task = false;
  bool coin = false;
  friend bool operator==(const Waiting&, const Waiting&) = default;
};
// For every room that the chapter's steps name.
std::map<std::string, Waiting> FindWaiting(const std::vector<Step>& steps,
                                           const std::vector<const Step*>& open_steps,
                                           const std::function<bool(int)>& has_coin);

class MapMarks {
 public:
  MapMarks(Chapter& chapter, Ui& ui, Steps& steps, Collections& collections, ComplexItems& items,
           BonusRooms& bonus_rooms);

  void Visit(std::string_view location);
  void Bar(std::string_view location, bool barred);
  void MarkTasks();

  void Click();

 private:
  Chapter& chapter_;
  Ui& ui_;
  Steps& steps_;
  Collections& collections_;
  ComplexItems& items_;
};

}  // namespace wendlecott
