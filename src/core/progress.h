// What has happened in the story that is played now, and the list of all that can happen in the chapter.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/profile.h"
#include "platform/platform.h"

namespace wendlecott {

// One step of a chapter. The order of the list drives the restore of a saved game, the hints and the map.
struct Step {
  std::string event;
  std::string room = {};
  std::vector<std::string> needs = {};
};

class Progress {
 public:
  Progress(ProfileState& profile, Platform& platform) : profile_(profile), platform_(platform) {}

  // The chapter's steps; set by the chapter before it is loaded.
  std::vector<Step> steps;
  // A step was done just now.
  Callback on_step = [] {};

  // An event without a record is a mistake of the content: it is told, and the game goes on.
  void SetDone(std::string_view event);
  bool IsDone(std::string_view event) const;
  bool AreAllDone(const std::vector<std::string>& events) const;
  void SetStarted(std::string_view event);
  bool IsStarted(std::string_view event) const;
  // What the event's owner keeps in its record. Nothing, to no avail, for an event without a record.
  Value& StateOf(std::string_view event);

  ProgressTable& Table() { return profile_.Current(); }
  const ProgressTable& Table() const { return profile_.Current(); }

 private:
  EventRecord* RecordOf(std::string_view event);

  ProfileState& profile_;
  Platform& platform_;
  Value nowhere_;
};

}  // namespace wendlecott
