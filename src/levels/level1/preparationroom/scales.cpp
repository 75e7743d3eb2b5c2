/*
 * Keeps track of which weight stands where on two balances and works out how far each beam hangs.
 * places_ has a weight's number for each place, or 0 for an empty one. Lift moves a weight into
 * lifted_ and notes its place in home_, and Put relies on both.
 */
#include "levels/level1/preparationroom/scales.h"

#include <algorithm>

namespace wendlecott {

namespace {

// Balance 0 holds 25 + 12 + 14 = 51 against 23 + 8 + 20 = 51, and balance 1 holds 59 against 59.
constexpr std::array<int, Scales::count> solution = {4, 2, 5, 10, 12, 6, 7, 8, 9, 1, 11, 3};
constexpr double slant_per_tenth = 0.04;
constexpr double steepest = 0.63;

constexpr bool IsBrought(int weight) {
  return weight == Scales::heavy_weight || weight == Scales::light_weight;
}

}  // namespace

int Scales::PlaceOf(int weight) const {
  const auto found = std::find(places_.begin(), places_.end(), weight);
  return found == places_.end() ? 0 : static_cast<int>(found - places_.begin()) + 1;
}

void Scales::Reset() {
  Places fresh = {};
  for (int weight = 1; weight <= count; ++weight) {
    // Has reads places_ and lifted_, so both must stay untouched until fresh is filled.
    if (Has(weight)) fresh[static_cast<std::size_t>(weight - 1)] = weight;
  }
  places_ = fresh;
  lifted_ = 0;
}

void Scales::Solve() {
  places_ = solution;
  lifted_ = 0;
}

void Scales::Bring(int weight) {
  if (Has(weight)) return;
  // Its own place if that is free, else the first empty one. At most eleven other weights are
  // there, so a gap is found.
  At(WeightOn(weight) == 0 ? weight : PlaceOf(0)) = weight;
}

void Scales::Lift(int weight) {
  if (lifted_ > 0) Put(0);
  home_ = PlaceOf(weight);
  if (home_ == 0) return;
  lifted_ = weight;
  At(home_) = 0;
}

void Scales::Put(int place) {
  if (lifted_ == 0) return;
  if (place == 0) place = home_;
  // This also works when place is home_: Lift has emptied it, so 0 is written first and the weight
  // after it.
  At(home_) = WeightOn(place);
  At(place) = lifted_;
  lifted_ = 0;
}

int Scales::Difference(int balance) const {
  int difference = 0;
  for (int place = 1; place <= count; ++place) {
    if (BalanceOf(place) != balance || WeightOn(place) == 0) continue;
    const int mass = masses[static_cast<std::size_t>(WeightOn(place) - 1)];
    difference += PanOf(place) == 0 ? mass : -mass;
  }
  return difference;
}

double Scales::Slant(int balance) const {
  // A difference of 10 gives 0.4; from 16 on the limit of 0.63 holds.
  return std::clamp(Difference(balance) * slant_per_tenth, -steepest, steepest);
}

Value Scales::Save() const {
  return Value::List(places_.begin(), places_.end());
}

bool Scales::Load(const Value& saved) {
  const Value::List& items = saved.Items();
  if (items.size() != places_.size()) return false;
  Places places;
  std::transform(items.begin(), items.end(), places.begin(),
                 [](const Value& item) { return item.Whole(0, count, -1); });
  if (std::count(places.begin(), places.end(), -1) > 0) return false;
  for (int weight = 1; weight <= count; ++weight) {
    const auto copies = std::count(places.begin(), places.end(), weight);
    // Only the two weights that the player brings may be missing.
    if (copies > 1 || (copies == 0 && !IsBrought(weight))) return false;
  }
  places_ = places;
  lifted_ = 0;
  return true;
}

}  // namespace wendlecott
