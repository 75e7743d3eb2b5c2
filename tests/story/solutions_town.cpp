// The puzzles of the town: the wallet, the truck's safe, the fountain and the secret door.
#include <algorithm>
#include <cmath>

#include "levels/level1/compartments/dials.h"
#include "levels/level1/hall/ring_lock.h"
#include "levels/level1/items/button_puzzle.h"
#include "levels/level1/mansion/fountain_track.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

const Solution wallet("wallet", [](StoryPlayer& player) {
  SolveBySlides(player, "win_wallet", WalletButtons(), "spr_wallet_mmg_part");
});

const Solution compartments("compartments", [](StoryPlayer& player) {
  Dials lock = Loaded<Dials>(SavedBoard(player, "win_compartments"));
  const auto turn_up = [&](int& place, Object part) {
    for (; place != 0; Dials::Turn(place)) player.Press(part);
  };
  for (int i = 0; i < 4; ++i) {
    Dials::Dial& dial = lock.dials[static_cast<std::size_t>(i)];
    turn_up(dial.ring, Part(player, "spr_compartments_circles_circle_big_", i + 1));
    turn_up(dial.disc, Part(player, "spr_compartments_middle_light", i + 1));
  }
  player.Press(player.platform.scene["obj_compartments_arrows"]);
});

// One chip after the other rides on the wheel to its place behind the one before it.
class FountainSolver {
 public:
  explicit FountainSolver(StoryPlayer& player)
      : player_(player), track_(Loaded<FountainTrack>(SavedBoard(player, "win_fountain"))) {}

  void Solve() {
    for (int chip = 1; chip <= FountainTrack::chip_count; ++chip) {
      if (track_.PlaceOf(chip) == FountainTrack::wheel) GetOff(chip);
    }
    for (int chip = 1; chip <= FountainTrack::chip_count; ++chip) {
      const int before = CountBefore(chip);
      if (before == BehindTheOneBefore(chip)) continue;
      MakeRoom(before);
      Move(chip, FountainTrack::wheel);
      GetOff(chip);
    }
    SlideTo([](int, int chip) { return FountainTrack::GoalOf(chip); });
  }

 private:
  // The chips on the track, from its left end to its right one.
  std::vector<int> Row() const {
    std::vector<int> row;
    for (int chip = 1; chip <= FountainTrack::chip_count; ++chip) {
      if (track_.PlaceOf(chip) != FountainTrack::wheel) row.push_back(chip);
    }
    std::ranges::sort(row, {}, [this](int chip) { return track_.PlaceOf(chip); });
    return row;
  }
  int CountBefore(int chip) const {
    const std::vector<int> row = Row();
    return static_cast<int>(std::ranges::find(row, chip) - row.begin());
  }
  int BehindTheOneBefore(int chip) const { return chip == 1 ? 0 : CountBefore(chip - 1) + 1; }

  void GetOff(int chip) {
    MakeRoom(BehindTheOneBefore(chip));
    Move(chip, track_.DockedCell());
  }

  // Brings the wheel to the gap between the first chips, which go to the left, and the last ones. A chip
  // between them comes to the wheel.
  void MakeRoom(int before) {
    const int behind = FountainTrack::chip_count - 1 - before;
    const int dock = before == 0 ? 1 : behind == 0 ? 3 : 2;
    while (track_.Dock() != dock) Turn(track_.Dock() < dock ? 1 : -1);
    const int count = static_cast<int>(Row().size());
    SlideTo([&](int i, int) {
      if (i < before) return i + 1;
      return i < count - behind ? track_.DockedCell() : FountainTrack::cell_count - count + 1 + i;
    });
  }

  // Each chip goes as far as the others let it, until all have arrived.
  void SlideTo(const std::function<int(int index, int chip)>& cell_of) {
    const std::vector<int> row = Row();
    for (bool moves = true; moves;) {
      moves = false;
      for (std::size_t i = 0; i < row.size(); ++i) {
        const int chip = row[i], cell = cell_of(static_cast<int>(i), chip);
        while (track_.PlaceOf(chip) != cell) {
          const int next = track_.PlaceOf(chip) + (track_.PlaceOf(chip) < cell ? 1 : -1);
          const std::vector<int> places = track_.PlacesFor(chip);
          if (std::ranges::find(places, next) == places.end()) break;
          Move(chip, next);
          moves = true;
        }
      }
    }
  }

  void Move(int chip, int place) {
    const Object object = Part(player_, "spr_fountain_mmg_part_", chip);
    const bool is_taken_up = object.Scale().x > 1;
    if (!is_taken_up) player_.Press(object);
    player_.Press(Part(player_, "obj_fountain_way_", place));
    track_.Move(chip, place);
  }

  void Turn(int docks) {
    player_.Press(player_.platform.scene[docks > 0 ? "obj_fountain_arrow_lft" : "obj_fountain_arrow_rgt"]);
    track_.Turn(docks);
  }

  StoryPlayer& player_;
  FountainTrack track_;
};

const Solution fountain("fountain", [](StoryPlayer& player) { FountainSolver(player).Solve(); });

// Takes hold of a ring at one of its gaps and leads it round the middle.
void TurnRing(StoryPlayer& player, int ring, double angle) {
  const Vec middle = player.platform.scene["obj_secretdoor_mmg_rounds"].OnField();
  const Vec arm = Part(player, "spr_secretdoor_round_", ring + 1).Children().front().OnField() - middle;
  constexpr int moves = 12;
  Pointer& pointer = player.platform.pointer;
  pointer.MoveTo(middle + arm);
  pointer.Press();
  for (int i = 1; i <= moves; ++i) {
    const double turned = angle * i / moves, c = std::cos(turned), s = std::sin(turned);
    pointer.MoveTo(middle + Vec{arm.x * c + arm.y * s, arm.y * c - arm.x * s});
    player.platform.Advance(0.03);
  }
  pointer.Release();
  player.Settle();
}

const Solution secret_door("secretdoor", [](StoryPlayer& player) {
  RingLock lock, open;
  if (!lock.Read(SavedBoard(player, "win_secretdoor"))) throw Stuck("the secret door's lock has no state");
  open.Solve();
  for (int ring = 0; ring < RingLock::rings && !lock.IsOpen(); ++ring) {
    TurnRing(player, ring, RingLock::AngleOf(open.StopOf(ring)) - RingLock::AngleOf(lock.StopOf(ring)));
    lock.Turn(ring, open.StopOf(ring));
  }
});

}  // namespace

}  // namespace wendlecott
