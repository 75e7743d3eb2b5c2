/*
 * Keeps the balls in their slots and moves them along fixed tracks. Push gets a track from Find
 * and shifts what lies on it by one slot, while IsSolved and Solve go by one wanted board. Save
 * and Load carry the slots as a plain list.
 */
#include "levels/level2/cutoff/ball_tracks.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace wendlecott {

namespace {

constexpr std::array<int, BallTracks::slots> solution = {1, 2,  10, 11, 3,  12, 13, 14, 0, 15, 0, 0,
                                                         0, 16, 0,  0,  17, 4,  7,  5,  6, 8,  9, 18};

struct Arrow {
  std::vector<int> track;  // the slots, in the direction in which it pushes
  bool is_ring = false;
};

Arrow Back(Arrow arrow) {
  std::reverse(arrow.track.begin(), arrow.track.end());
  return arrow;
}

const Arrow& Find(int arrow) {
  static const Arrow upper = {{11, 15, 21, 20, 18}}, lower = {{13, 16, 22, 23, 19}},
                     right = {{12, 9, 5, 2, 1}}, ring = {{3, 4, 5, 6, 7, 10, 17, 22, 24, 21, 14, 8}, true};
  static const std::array<Arrow, BallTracks::arrows> arrows = {upper, lower,      Back(upper), Back(lower),
                                                               ring,  Back(ring), Back(right), right};
  return arrows[static_cast<std::size_t>(arrow - 1)];
}

}  // namespace

BallTracks::Colour BallTracks::ColourOf(int ball) {
  return ball <= 3 ? Colour::Yellow : ball <= 6 ? Colour::White : ball <= 9 ? Colour::Green : Colour::Red;
}

bool BallTracks::Push(int arrow) {
  const auto& [track, is_ring] = Find(arrow);
  int pushed = BallIn(track.back());
  if (pushed != 0 && !is_ring) return false;
  // Each swap lays down the ball in hand and picks up the next. On a fresh board arrow 1 turns 10,
  // 5, 3, 0, 0 into 0, 10, 5, 3, 0; on the ring the last ball comes to the first slot.
  for (const int slot : track) std::swap(balls_[static_cast<std::size_t>(slot - 1)], pushed);
  return true;
}

bool BallTracks::IsSolved() const {
  return std::equal(balls_.begin(), balls_.end(), solution.begin(), [](int ball, int wanted) {
    // ColourOf gives Yellow for an empty slot too, so emptiness is compared by itself.
    return (ball == 0) == (wanted == 0) && ColourOf(ball) == ColourOf(wanted);
  });
}

void BallTracks::Solve() {
  balls_ = solution;
}

Value BallTracks::Save() const {
  return Value::List(balls_.begin(), balls_.end());
}

void BallTracks::Load(const Value& saved) {
  Reset();
  std::vector<int> loaded;
  for (const Value& ball : saved.Items()) loaded.push_back(ball.Whole(0, balls, -1));
  // A wrong length, a ball that lies there twice and the -1 of a bad entry all fail here, and the
  // board stays as Reset has made it.
  if (std::is_permutation(loaded.begin(), loaded.end(), solution.begin(), solution.end())) {
    std::copy(loaded.begin(), loaded.end(), balls_.begin());
  }
}

}  // namespace wendlecott
