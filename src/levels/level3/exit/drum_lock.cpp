#include "levels/level3/exit/drum_lock.h"

namespace wendlecott {

void DrumLock::Turn(int drum) {
  int& piece = shown_[drum - 1];
  piece = piece == Now().last ? Now().first : piece + 1;
}

bool DrumLock::IsRight(int drum) const {
  return PieceOn(drum) == Now().line[drum - 1];
}

bool DrumLock::IsLineWhole() const {
  return shown_ == Now().line;
}

void DrumLock::JoinLine() {
  shown_ = Now().line;
}

void DrumLock::BeginStage(int stage) {
  stage_ = stage;
  shown_ = Now().start;
}

Value DrumLock::Save() const {
  Value saved;
  saved["stage"] = stage_;
  saved["state"] = Value::List(shown_.begin(), shown_.end());
  return saved;
}

DrumLock DrumLock::Load(const Value& saved) {
  const Value::List& shown = saved["state"].Items();
  DrumLock lock;
  lock.stage_ = saved["stage"].Whole(1, stages, 0);
  if (lock.stage_ == 0 || shown.size() != drums) return {};
  for (int drum = 1; drum <= drums; ++drum) {
    int& piece = lock.shown_[drum - 1];
    piece = shown[drum - 1].Whole(lock.Now().first, lock.Now().last, 0);
    if (piece == 0) return {};
  }
  return lock;
}

}  // namespace wendlecott
