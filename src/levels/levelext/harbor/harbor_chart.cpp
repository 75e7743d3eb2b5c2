/*
 * Keeps twelve chips on a graph of joined places and works out where each may go. It all rests on
 * one fixed table with the sign and the neighbours of each place. WaysOf searches outward over
 * free places, and Move accepts a place only if one of those ways ends there. IsSolved compares
 * signs, not chips, so two chips of one sign may change berths. Load takes over a saved chart only
 * when it is whole and still unsolved.
 */
#include "levels/levelext/harbor/harbor_chart.h"

#include <algorithm>
#include <set>
#include <utility>

namespace wendlecott {

namespace {

// In beside the places count from 1, and each canal stands in the lists of both its ends.
struct Place {
  int sign;
  std::vector<int> beside;
};

const Place& Find(int place) {
  static const std::array<Place, HarborChart::places> places = {{{3, {2}},
                                                                 {3, {1, 3}},
                                                                 {5, {2, 13}},
                                                                 {2, {5}},
                                                                 {2, {4, 6}},
                                                                 {6, {5, 15}},
                                                                 {1, {8}},
                                                                 {1, {7, 9}},
                                                                 {6, {8, 18}},
                                                                 {5, {11}},
                                                                 {4, {10, 12}},
                                                                 {4, {11, 17}},
                                                                 {0, {3, 14, 16}},
                                                                 {0, {13, 15, 17}},
                                                                 {0, {6, 14, 18}},
                                                                 {0, {13, 17}},
                                                                 {0, {12, 16, 14, 18}},
                                                                 {0, {9, 17, 15}}}};
  return places[static_cast<std::size_t>(place - 1)];
}

}  // namespace

int HarborChart::SignAt(int place) {
  return Find(place).sign;
}

std::vector<HarborChart::Way> HarborChart::WaysOf(int chip) const {
  std::vector<Way> ways = {{}};  // it begins where it lies
  // Taken places count as seen, the chip's own too, so no way crosses another chip or turns back.
  // In a new chart chip 3 lies on 3 with 2 taken: its ways begin with {13}, {13, 14}, {13, 16}.
  std::set<int> seen(chips_.begin(), chips_.end());
  // The list is also the queue, which puts shorter ways first. It grows inside the loop, so it is
  // read by index, and each way is copied before it is lengthened.
  for (std::size_t i = 0; i < ways.size(); ++i) {
    for (const int place : Find(ways[i].empty() ? PlaceOf(chip) : ways[i].back()).beside) {
      if (!seen.insert(place).second) continue;
      Way way = ways[i];
      way.push_back(place);
      ways.push_back(std::move(way));
    }
  }
  // The empty way has to go, since Move calls back() on each of them.
  ways.erase(ways.begin());
  return ways;
}

bool HarborChart::Move(int chip, int place) {
  const auto ends_there = [place](const Way& way) { return way.back() == place; };
  if (std::ranges::none_of(WaysOf(chip), ends_there)) return false;
  chips_[static_cast<std::size_t>(chip - 1)] = place;
  return true;
}

bool HarborChart::IsSolved() const {
  for (int chip = 1; chip <= chips; ++chip) {
    if (SignAt(PlaceOf(chip)) != SignOf(chip)) return false;
  }
  return true;
}

void HarborChart::Solve() {
  chips_ = {7, 8, 4, 5, 1, 2, 11, 12, 3, 10, 6, 9};
}

void HarborChart::Load(const Value& saved) {
  Reset();
  HarborChart chart;
  std::set<int> taken;
  // Tested before the copy, as the array has room for just twelve. Reset has already left a new
  // chart to fall back on.
  if (saved.Items().size() != chips) return;
  std::ranges::transform(saved.Items(), chart.chips_.begin(), [&taken](const Value& item) {
    const int place = item.Whole(1, places, 0);
    if (place > 0) taken.insert(place);
    return place;
  });
  // Zeros are left out of the set and doubles count once, so twelve in it means twelve different
  // places.
  if (taken.size() == chips && !chart.IsSolved()) *this = chart;
}

}  // namespace wendlecott
