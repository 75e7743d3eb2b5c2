// The lock on the secret door as the player turns it: a ring follows the pointer around the middle, and where
// it is let go, it falls into its next stop and the pins go in again.
#pragma once

#include <array>

#include "levels/common/puzzle.h"
#include "levels/level1/hall/ring_lock.h"

namespace wendlecott {

class RingLockBoard : public Puzzle {
 public:
  explicit RingLockBoard(Chapter& chapter) : chapter_(chapter) {}

  void Build(Object parent) override;
  void Load(const Value& saved) override;
  void Open() override;
  Value Save() const override { return lock_.ToValue(); }
  void Reset() override;
  void Skip() override;
  void GiveWay(Callback end) override;

 private:
  Object AddRing(int ring) const;
  Object AddPin(int pin) const;
  void AddDoor(Object parent);

  void Grab();
  void Follow();
  void LetGo();
  double PointerAngle() const;

  // The rings go to their stops, then the pins go in.
  void Turn(double seconds, bool quiet = false);
  void PullPinsOut() const;
  void PushPinsIn(bool quiet);
  void Play(std::string_view sound) const;

  Chapter& chapter_;
  RingLock lock_;
  bool is_shuffled_ = false;

  Object board_;
  Object handle_;  // what the pointer drags; the ring only turns
  std::array<Object, RingLock::rings> rings_;
  std::array<Object, RingLock::pins> pins_;
  Object shine_;
  Object passage_;
  Object door_;
  InputLock opening_;  // from the last move on, until all pins are in

  int held_ = 0;  // the ring that is turned
  double held_from_ = 0;
  int last_click_ = 0;
};

}  // namespace wendlecott
