// The puzzles of the lair.
#include <algorithm>
#include <cmath>

#include "levels/level1/preparationroom/safe_lock.h"
#include "levels/level1/preparationroom/scales.h"
#include "levels/level1/superglobe/route.h"
#include "levels/level1/trap/sign_stones.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

// Takes hold of something at a place, waits until the board has come to rest under the hand, and lets go.
void Carry(StoryPlayer& player, Vec from, const std::function<Vec()>& to) {
  Pointer& pointer = player.platform.pointer;
  pointer.MoveTo(from);
  pointer.Press();
  player.platform.Advance(0.5);
  pointer.MoveTo(to());
  pointer.Release();
  player.Settle();
}

const Solution trap("trap", [](StoryPlayer& player) {
  const SignStones stones = Loaded<SignStones>(SavedBoard(player, "win_trap"));
  for (int symbol = 1; symbol <= SignStones::symbol_count; ++symbol) {
    const auto [first, second] = SignStones::StonesOf(symbol);
    for (const int stone : {first, second}) {
      if (!stones.IsPressed(stone)) PressParts(player, "spr_trap_stone_", {stone});
    }
  }
});

const Solution scales("scales", [](StoryPlayer& player) {
  Scales now, level;
  now.Load(SavedBoard(player, "win_scales"));
  for (const int weight : {Scales::heavy_weight, Scales::light_weight}) now.Bring(weight);
  level.Solve();
  for (int place = 1; place <= Scales::count && !now.IsLevel(); ++place) {
    const int weight = level.WeightOn(place);
    if (now.WeightOn(place) == weight) continue;
    Carry(player, Part(player, "spr_scales_weight_", weight).OnField(),
          [&] { return Part(player, "obj_scales_slot_", place).OnField(); });
    now.Lift(weight);
    now.Put(place);
  }
});

// The third arm leaves the second one alone, and when these two are right the last one is.
const Solution safe("safe", [](StoryPlayer& player) {
  SafeLock lock;
  lock.Load(SavedBoard(player, "win_safe"));
  const auto turn = [&](int arm) {
    PressParts(player, "obj_safe_arm", {arm + 1});
    lock.Turn(arm);
  };
  while (lock.PositionOf(1) != 1) turn(1);
  while (lock.PositionOf(0) != 1) turn(2);
});

// Pulls the map sideways by a place where no town is.
void PullMap(StoryPlayer& player, double by) {
  const Object map = player.platform.scene["obj_superglobe_scroll"];
  Vec hold = {Screen::field_width / 2, 100};
  while (!(player.platform.scene.TakerAt(hold) == map)) hold.y += 10;
  Carry(player, hold, [&] { return hold + Vec{by, 0}; });
}

const Solution globe("superglobe", [](StoryPlayer& player) {
  constexpr double middle = Screen::field_width / 2, reach = middle - 40;
  for (int leg = Loaded<Route>(SavedBoard(player, "win_superglobe")).step; leg <= Route::legs; ++leg) {
    const auto town = [&](int stop) {
      return Part(player, "obj_superglobe_dot_", Route::towns[static_cast<std::size_t>(stop - 1)]);
    };
    const auto is_far = [&](int stop) { return std::abs(town(stop).OnField().x - middle) > reach; };
    while (is_far(leg) || is_far(leg + 1)) {
      const double between = (town(leg).OnField().x + town(leg + 1).OnField().x) / 2;
      PullMap(player, std::clamp(middle - between, -reach, reach));
    }
    player.Drag(town(leg), town(leg + 1));
    player.Settle();
  }
});

}  // namespace

}  // namespace wendlecott
