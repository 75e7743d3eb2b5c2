/*
 * Keeps the wheels on places, in piles or in the hand, with 0 for an empty place or hand. Take and
 * Put exchange numbers instead of copying them, so no wheel is doubled or lost on the way. Load
 * holds a save to the same rule before it replaces the train.
 */
#include "levels/level3/repairs/gear_train.h"

#include <algorithm>
#include <numeric>
#include <utility>

namespace wendlecott {

int GearTrain::PlaceOf(int wheel) const {
  const auto found = std::find(places_.begin(), places_.end(), wheel);
  return found == places_.end() ? 0 : static_cast<int>(found - places_.begin()) + 1;
}

void GearTrain::Take(int wheel) {
  // A wheel still in the hand goes back first, or it would be overwritten below.
  if (held_ != 0) Put(0);
  if (const int place = PlaceOf(wheel); place != 0) {
    held_ = std::exchange(places_[static_cast<std::size_t>(place - 1)], 0);
  } else {
    std::vector<int>& pile = PileFor(wheel);
    // The top wheel comes, whichever was asked for: Take(3) on a full first pile gives 1. The pile
    // can't be empty, since a wheel that is on no place lies in it.
    held_ = pile.front();
    pile.erase(pile.begin());
  }
}

void GearTrain::Put(int place) {
  if (held_ == 0) return;
  // An empty place swaps its 0 into the hand. With 5 held and 8 on the place, 5 stays there and 8
  // is held.
  if (place != 0) return std::swap(held_, places_[static_cast<std::size_t>(place - 1)]);
  std::vector<int>& pile = PileFor(held_);
  pile.insert(pile.begin(), std::exchange(held_, 0));
}

bool GearTrain::IsSolved() const {
  GearTrain solved;
  solved.Solve();
  // Compares piles and hand as well as places.
  return *this == solved;
}

void GearTrain::Solve() {
  std::iota(places_.begin(), places_.end(), 1);
  piles_ = {};
  held_ = 0;
}

Value GearTrain::Save() const {
  Value::List stacks;
  for (const std::vector<int>& pile : piles_) stacks.emplace_back(Value::List(pile.begin(), pile.end()));
  return Value::Record{{"slot_state", Value::List(places_.begin(), places_.end())},
                       {"stack_state", std::move(stacks)}};
}

void GearTrain::Load(const Value& saved) {
  Reset();
  GearTrain train;
  const Value::List &slots = saved["slot_state"].Items(), &stacks = saved["stack_state"].Items();
  if (slots.size() != train.places_.size() || stacks.size() != train.piles_.size()) return;
  std::vector<int> found;  // each wheel has to be there once
  // A bad number becomes -1 rather than 0, so it isn't taken for an empty place and fails the last
  // test.
  std::transform(slots.begin(), slots.end(), train.places_.begin(),
                 [](const Value& wheel) { return wheel.Whole(0, wheels, -1); });
  std::copy_if(train.places_.begin(), train.places_.end(), std::back_inserter(found),
               [](int wheel) { return wheel != 0; });
  for (int pile = 1; pile <= piles; ++pile) {
    std::vector<int>& lying = train.piles_[static_cast<std::size_t>(pile - 1)];
    lying.clear();
    for (const Value& item : stacks[static_cast<std::size_t>(pile - 1)].Items()) {
      const int wheel = item.Whole(1, wheels, -1);
      // PileOf(-1) is 1, so a bad number passes here in the first pile; the last test catches it.
      if (PileOf(wheel) != pile) return;
      lying.push_back(wheel);
      found.push_back(wheel);
    }
  }
  std::array<int, wheels> all = {};
  std::iota(all.begin(), all.end(), 1);
  // Fails for a wheel that is there twice or not at all, also for one that was in the hand when
  // saved.
  if (std::is_permutation(found.begin(), found.end(), all.begin(), all.end())) *this = train;
}

}  // namespace wendlecott
