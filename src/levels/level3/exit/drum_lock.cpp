/*
 * Gives each stage its own board of drums and pieces, and keeps a loaded lock only if saving it
 * again yields the same value.
 */
#include "levels/level3/exit/drum_lock.h"

namespace wendlecott {

TurnBoard DrumLock::LineOf(int stage) {
  return stage == 1 ? TurnBoard({1, 7}, {5, 3, 6, 7, 4}, {3, 2, 1, 4, 5})
                    : TurnBoard({3, pieces}, {7, 10, 9, 6, 8}, {6, 7, 8, 9, 10});
}

void DrumLock::BeginStage(int stage) {
  stage_ = stage;
  line_ = LineOf(stage);
}

void DrumLock::Load(const Value& saved) {
  BeginStage(saved["stage"].Whole(1, stages, 1));
  line_.Load(saved["state"]);
  if (Save() != saved) BeginStage(1);
}

}  // namespace wendlecott
