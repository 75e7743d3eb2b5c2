// Takes the story of a chapter forward without playing it, and back again. Places are not touched: what a
// step changes there comes from its own event, as when a saved game is loaded.
#pragma once

#include <cstddef>
#include <string>
#include <vector>

#include "levels/common/story.h"

namespace wendlecott {

class StoryRuns {
 public:
  explicit StoryRuns(Story& story) : story_(story) {}

  const std::vector<Step>& Steps() const { return story_.progress.steps; }
  bool IsDone(std::size_t step) const { return story_.Done(Steps()[step].event); }
  // The number of steps when all are done.
  std::size_t FirstOpen() const;

  // Does the first open step.
  void DoStep();
  // The same, but passes over the tips for beginners.
  void DoNext();
  // Does all that is open up to this step. From a step that lies behind, all that came after it is undone and
  // the chapter starts again.
  void RunTo(std::size_t step);
  // Does what comes before the next step in the room on screen.
  void RunToRoom();
  // Undoes the last step that is done. The places show it after the next start.
  void UndoLast();

 private:
  static bool IsTip(const Step& step) { return step.event.starts_with("tutorial_"); }
  void Do(const std::vector<std::size_t>& steps);
  void Mark(const std::string& event);
  void Clear(const std::string& event);
  void GoBackTo(std::size_t step);
  // A room that the story has not reached any more is no place to start in.
  void LeaveUnreachedRoom();

  Story& story_;
};

}  // namespace wendlecott
