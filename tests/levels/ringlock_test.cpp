/*
 * Tries the ring lock twice: as a bare RingLock turned in code, and as a board that a pointer
 * drags inside a running story. The bare tests build a lock from four turns and compare its pins,
 * its openness and what it reads back. The board tests go through Come, which loads a saved value
 * before it opens the board, then drag rings and compare Save with a lock built by With.
 */
#include "levels/level1/hall/ring_lock_board.h"

#include <cmath>
#include <numbers>

#include "services/story.h"

namespace wendlecott {
namespace {

RingLock With(std::array<int, 4> turned) {
  RingLock lock;
  for (int ring = 0; ring < RingLock::rings; ++ring) lock.Turn(ring, turned[static_cast<std::size_t>(ring)]);
  return lock;
}

std::array<int, 4> PinsOf(const RingLock& lock) {
  return {lock.PinAt(0), lock.PinAt(1), lock.PinAt(2), lock.PinAt(3)};
}

TEST(RingLock, LetsEachPinAsFarAsThereAreGaps) {
  RingLock lock;
  lock.Shuffle();
  // The numbers count the rings a pin has passed: 0 is held by the first ring, 4 is past all four.
  EXPECT_EQ(PinsOf(lock), (std::array{4, 0, 0, 2}));
  // The first ring stops two of them, whatever gaps lie behind it.
  EXPECT_EQ(PinsOf(With({2, 0, 0, 0})), (std::array{4, 4, 0, 0}));
}

TEST(RingLock, OpensInFiveWaysOnly) {
  std::vector<std::array<int, 4>> open;
  for (int number = 0; number < 16 * 16 * 16 * 16; ++number) {
    // Four bits for each ring, the first ring in the highest: 112 is 0x0070 and gives {0, 0, 7,
    // 0}. Counting up also fixes the order of the list expected below.
    const std::array turned = {number >> 12, number >> 8 & 15, number >> 4 & 15, number & 15};
    if (With(turned).IsOpen()) open.push_back(turned);
  }
  EXPECT_EQ(open, (std::vector<std::array<int, 4>>{
                      {0, 0, 0, 0}, {0, 0, 2, 0}, {0, 0, 7, 0}, {0, 0, 9, 0}, {0, 0, 14, 0}}));
}

TEST(RingLock, ARingFallsIntoTheNearestStop) {
  const struct {
    double angle;
    int stop;
  } cases[] = {{0, 0},   {0.19, 0}, {0.19625, 1}, {6.08, 15},
               {6.1, 0}, {-0.1, 0}, {-0.3, 15},   {6.28 * 3 + 0.4, 1}};
  // The third case sits on the border: 0.19625 is 6.28 / 32, a little less than pi / 16, so a full
  // turn has to count as 6.28 for it to reach stop 1.
  for (const auto& [angle, stop] : cases) EXPECT_EQ(RingLock::NearestStop(angle), stop) << angle;
}

TEST(RingLock, TakesOnlyWhatCanBeALock) {
  RingLock lock;
  EXPECT_TRUE(lock.Read(With({1, 2, 3, 15}).ToValue()));
  EXPECT_EQ(lock.StopOf(3), 15);
  for (const Value& broken : {Value(), Value(Value::List{1, 2, 3}), Value(Value::List{1, 2, 3, 16}),
                              Value(Value::List{1, 2, 3, "4"}), Value(Value::List{1, 2, 3, 4, 5})}) {
    EXPECT_FALSE(lock.Read(broken));
  }
  // A refused value must not set the lock back to 0; the first ring keeps the 1 it read above.
  EXPECT_EQ(lock.StopOf(0), 1);
}

class RingLockOnTheDoor : public StoryTest {
 protected:
  void SetUp() override {
    StoryTest::SetUp();
    board.solved = [this] { ++wins; };
    board.Build(platform.scene["zz_desk"]);
    house.closeups.Open("zz_desk");
    platform.Advance(1);
  }
  void Come(const Value& saved = {}) {
    board.Load(saved);
    board.Open();
    platform.Advance(2);
  }
  // Grabs a ring and carries it around the middle by some stops.
  void Drag(int ring, int by) {
    const Vec middle = platform.scene["obj_secretdoor_mmg_rounds"].OnField();
    // A stop is pi / 8, a sixteenth of a turn. The starting angle 1 is arbitrary, as only the way
    // from it counts. The radius picks the ring: 172 for ring 0, 76 for ring 3.
    const auto at = [&](double turned) {
      const double angle = 1 + turned * std::numbers::pi / 8, radius = 172 - 32 * ring;
      return middle + Vec{std::cos(angle), -std::sin(angle)} * radius;
    };
    platform.pointer.MoveTo(at(0));
    platform.pointer.Press();
    for (int i = 1; i <= 10; ++i) platform.pointer.MoveTo(at(by * i / 10.0));
    platform.pointer.Release();
    platform.Advance(2);
  }

  RingLockBoard board{house};
  int wins = 0;
};

TEST_F(RingLockOnTheDoor, IsShuffledOnceAndOpenedByTurning) {
  Come();
  EXPECT_EQ(board.Save(), With({11, 7, 5, 2}).ToValue());
  // 11 - 11 is 0, and below 7 + 9 is 16, which comes round to 0 again.
  Drag(0, -11);
  Drag(1, 9);
  const Value half_way = board.Save();
  EXPECT_EQ(half_way, With({0, 0, 5, 2}).ToValue());
  Come(half_way);
  EXPECT_EQ(board.Save(), half_way);
  // 5 + 2 is 7, another of the stops at which the third ring lets the lock open, so only the last
  // ring still holds it.
  Drag(2, 2);
  EXPECT_EQ(wins, 0);
  Drag(3, -2);
  platform.Advance(3);
  EXPECT_EQ(wins, 1);
  EXPECT_FALSE(house.locks.IsLocked());
}

TEST_F(RingLockOnTheDoor, ResetAndSkip) {
  Come(With({0, 0, 5, 2}).ToValue());
  board.Reset();
  platform.Advance(2);
  // Reset goes back to the shuffled start, not to the position that was loaded.
  EXPECT_EQ(board.Save(), With({11, 7, 5, 2}).ToValue());
  board.Skip();
  platform.Advance(5);
  EXPECT_EQ(wins, 1);
}

// The game was closed while the door opened.
TEST_F(RingLockOnTheDoor, AnOpenLockFromAnOldGameOpensTheDoor) {
  Come(With({0, 0, 7, 0}).ToValue());
  platform.Advance(3);
  EXPECT_EQ(wins, 1);
}

}  // namespace
}  // namespace wendlecott
