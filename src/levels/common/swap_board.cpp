/*
 * Holds a permutation: the entry at piece - 1 is the place of that piece. Swap exchanges two
 * entries, so no place is lost or doubled.
 */
#include "levels/common/swap_board.h"

#include <algorithm>
#include <numeric>
#include <utility>

namespace wendlecott {

SwapBoard::SwapBoard(std::vector<int> start, std::vector<int> fixed)
    : start_(std::move(start)), fixed_(std::move(fixed)), places_(start_) {}

// With places 2, 3, 1, place 3 is found at index 1, so piece 2 stands there.
int SwapBoard::PieceOn(int place) const {
  return static_cast<int>(std::find(places_.begin(), places_.end(), place) - places_.begin()) + 1;
}

bool SwapBoard::IsFixed(int piece) const {
  return std::find(fixed_.begin(), fixed_.end(), piece) != fixed_.end();
}

void SwapBoard::Swap(int piece, int other) {
  if (IsFixed(piece) || IsFixed(other)) return;
  std::swap(places_[static_cast<std::size_t>(piece - 1)], places_[static_cast<std::size_t>(other - 1)]);
}

void SwapBoard::Solve() {
  std::iota(places_.begin(), places_.end(), 1);
}

// Sorted is enough: a permutation of 1 to Count() in rising order has each piece on its own place.
bool SwapBoard::IsSolved() const {
  return std::is_sorted(places_.begin(), places_.end());
}

Value SwapBoard::Save() const {
  return Value::List(places_.begin(), places_.end());
}

void SwapBoard::Load(const Value& saved) {
  Reset();
  std::vector<int> places;
  for (const Value& place : saved.Items()) places.push_back(place.Whole(1, Count(), 0));
  const auto stays = [&](int piece) { return places[static_cast<std::size_t>(piece - 1)] == piece; };
  // The permutation test also compares the lengths, so it must come before stays indexes the list.
  if (std::is_permutation(places.begin(), places.end(), start_.begin(), start_.end()) &&
      std::all_of(fixed_.begin(), fixed_.end(), stays)) {
    places_ = std::move(places);
  }
}

}  // namespace wendlecott
