/*
 * Moves the record of a story forward or back by whole steps, without the player. Going forward,
 * the steps are gathered into a list, and Do marks them before the open places catch up and one
 * save is asked for. RunTo with an earlier step clears records instead and, outside a replay,
 * starts the chapter again from what is left. Steps may be done out of order, so done ones can
 * also stand behind the first open one.
 */
#include "cheater/story_runs.h"

#include "core/names.h"
#include "interface/ui.h"
#include "services/rules.h"

namespace wendlecott {

std::size_t StoryRuns::FirstOpen() const {
  std::size_t step = 0;
  while (step < Steps().size() && IsDone(step)) ++step;
  return step;
}

void StoryRuns::DoStep() {
  const std::size_t first = FirstOpen();
  if (first < Steps().size()) Do({first});
}

void StoryRuns::DoNext() {
  for (std::size_t step = FirstOpen(); step < Steps().size(); ++step) {
    if (!IsDone(step) && !IsTip(Steps()[step])) return Do({step});
  }
}

// With steps 0 to 4 done, RunTo(3) goes back and clears 4, RunTo(4) finds no step to do or clear,
// and RunTo(6) does 5 and 6.
void StoryRuns::RunTo(std::size_t step) {
  const std::size_t first = FirstOpen();
  if (step + 1 < first) return GoBackTo(step);
  std::vector<std::size_t> steps;
  for (std::size_t i = first; i <= step && i < Steps().size(); ++i) steps.push_back(i);
  Do(steps);
}

// The first match wins: a step that is no tip, followed by an open one whose hint lies in this
// room. Tips before it are left out, and Do passes over what is done already.
void StoryRuns::RunToRoom() {
  const auto begins_here = [this](std::size_t step) {
    const HintRecord* hint = story_.rules.steps.HintOf(Steps()[step].event);
    return !IsDone(step) && hint && hint->room == story_.rooms.Current();
  };
  for (std::size_t last = 0; last + 1 < Steps().size(); ++last) {
    if (IsTip(Steps()[last]) || !begins_here(last + 1)) continue;
    std::vector<std::size_t> steps;
    for (std::size_t i = 0; i <= last; ++i) {
      if (!IsTip(Steps()[i])) steps.push_back(i);
    }
    return Do(steps);
  }
}

void StoryRuns::UndoLast() {
  for (std::size_t step = Steps().size(); step-- > 0;) {
    const std::string& event = Steps()[step].event;
    if (IsTip(Steps()[step]) || !IsDone(step)) continue;
    Clear(event);
    return story_.platform.log.Line(Join("set progress ", event, " done = 0"));
  }
}

// Quietly keeps the single marks from asking for a save, so that one request at the end covers
// them all.
void StoryRuns::Do(const std::vector<std::size_t>& steps) {
  story_.Quietly([&] {
    for (const std::size_t step : steps) {
      if (!IsDone(step)) Mark(Steps()[step].event);
    }
    // Mark only queues the events. The places that are open now, and the item in the panel, must
    // be fired here, or they would go on showing the old state.
    for (const std::string& place : story_.events.open_scopes()) story_.events.FireIn(place);
    const std::string item(GetObjectName(story_.ui.hud.item_panel.Current()));
    if (!item.empty()) story_.events.FireIn(item);
  });
  story_.moved_on.Send();
  story_.game.SaveSoon();
}

void StoryRuns::Mark(const std::string& event) {
  // What is collected belongs to the player, not to the chapter.
  if (story_.rules.collections.Take(event)) return;
  // A search or puzzle that was won has begun; else it would begin anew.
  if (GetObjectPrefix(event) == "win") story_.progress.SetStarted(event);
  story_.progress.SetDone(event);
  story_.events.FireSoon(event);
}

void StoryRuns::Clear(const std::string& event) {
  EventRecord& record = story_.progress.Table().events[event];
  record.done = record.start = false;
  story_.rules.collections.Forget(event);
}

void StoryRuns::GoBackTo(std::size_t step) {
  const auto clear = [this](std::size_t i) {
    Clear(Steps()[i].event);
    story_.progress.Table().events[Steps()[i].event].state = {};
  };
  // Taken before anything is cleared, as FirstOpen would afterwards give step + 1 and the second
  // loop would begin too early.
  const std::size_t end = FirstOpen();
  for (std::size_t i = step + 1; i < end; ++i) clear(i);
  // Nor can anything have happened that needs what has not.
  for (bool changed = true; changed;) {
    changed = false;
    // Clearing one step can take away what an earlier one in the list needs, so the passes repeat
    // until one of them clears nothing.
    for (std::size_t i = end; i < Steps().size(); ++i) {
      if (!IsDone(i) || story_.AllDone(Steps()[i].needs)) continue;
      clear(i);
      changed = true;
    }
  }
  if (story_.IsReplay()) return;
  LeaveUnreachedRoom();
  story_.game.SwitchTo(story_.name);
}

void StoryRuns::LeaveUnreachedRoom() {
  std::string& room = story_.progress.Table().currentroom;
  if (GetObjectPrefix(room) == "rm" && story_.Done(Join("opn_", GetObjectName(room)))) return;
  room.clear();  // the chapter then begins where it always does
  // The last opened room in the order of the steps wins: with opn_hall and then opn_cellar done,
  // it is rm_cellar, if the chapter has that room.
  for (const Step& step : Steps()) {
    const std::string reached = Join("rm_", GetObjectName(step.event));
    if (step.event.starts_with("opn_") && story_.Done(step.event) && story_.rooms.Find(reached))
      room = reached;
  }
}

}  // namespace wendlecott
