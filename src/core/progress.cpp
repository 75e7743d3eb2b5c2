/*
 * Keeps the done and start flags of story events in the table of the current progress, with the
 * state that their owners store there. Writers and StateOf go through RecordOf, which logs a
 * mistake for an unknown event; the questions IsDone and IsStarted just answer false.
 */
#include "core/progress.h"

#include <algorithm>

#include "core/milestones.h"
#include "core/names.h"

namespace wendlecott {

EventRecord* Progress::RecordOf(std::string_view event) {
  auto& events = Table().events;
  const auto found = events.find(event);
  if (found != events.end()) return &found->second;
  platform_.log.Mistake(Join("the event '", event, "' is not on the chapter's list"));
  return nullptr;
}

void Progress::SetDone(std::string_view event) {
  EventRecord* record = RecordOf(event);
  if (!record) return;
  // Set before on_step runs, so that a listener asking IsDone already sees this step.
  record->done = true;
  on_step();
  const std::string_view kind = GetObjectPrefix(event);
  if (kind == "opn") platform_.Report(Milestone::ReachPlace, GetObjectName(event));
  if (kind == "get") platform_.Report(Milestone::TakeItem, GetObjectName(event));
}

bool Progress::IsDone(std::string_view event) const {
  const auto found = Table().events.find(event);
  return found != Table().events.end() && found->second.done;
}

bool Progress::AreAllDone(const std::vector<std::string>& events) const {
  return std::ranges::all_of(events, [this](const std::string& event) { return IsDone(event); });
}

void Progress::SetStarted(std::string_view event) {
  if (EventRecord* record = RecordOf(event)) record->start = true;
}

bool Progress::IsStarted(std::string_view event) const {
  const auto found = Table().events.find(event);
  return found != Table().events.end() && found->second.start;
}

Value& Progress::StateOf(std::string_view event) {
  if (EventRecord* record = RecordOf(event)) return record->state;
  // Emptied each time, so that what was written for one unknown event isn't read back for another.
  nowhere_ = {};
  return nowhere_;
}

}  // namespace wendlecott
