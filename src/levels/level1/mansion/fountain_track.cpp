/*
 * Keeps the chips as one array over the wheel and the cells, 0 for an empty place, and works out
 * the moves from it. RouteTo judges whether a way is free: PlacesFor asks it about each place,
 * CanTakeUp builds on that, and Move asks it before changing anything.
 */
#include "levels/level1/mansion/fountain_track.h"

#include <algorithm>
#include <utility>

namespace wendlecott {

int FountainTrack::Find(const Chips& chips, int chip) {
  return static_cast<int>(std::ranges::find(chips, chip) - chips.begin());
}

int FountainTrack::PlaceOf(int chip) const {
  return Find(chips_, chip);
}

int FountainTrack::GoalOf(int chip) {
  return Find(goal, chip);
}

int FountainTrack::DockedCell() const {
  constexpr int docks[] = {1, 7, 13};
  return docks[dock_ - 1];
}

std::vector<int> FountainTrack::RouteTo(int chip, int place) const {
  const int from = PlaceOf(chip);
  // The wheel is reached from its dock, and left there.
  int cell = from == wheel ? DockedCell() : from;
  const int last = place == wheel ? DockedCell() : place;
  // From the wheel at dock 3 to cell 11 the route is 13, 12, 11. A chip's own place gives an empty
  // one, so staying put is no move.
  std::vector<int> route;
  if (from == wheel) route.push_back(cell);
  while (cell != last) route.push_back(cell += last > cell ? 1 : -1);
  if (place == wheel) route.push_back(wheel);
  const bool is_free = std::ranges::all_of(route, [this](int next) { return IsFree(next); });
  return is_free ? route : std::vector<int>();
}

std::vector<int> FountainTrack::PlacesFor(int chip) const {
  std::vector<int> places;
  for (int place = 0; place <= cell_count; ++place) {
    if (!RouteTo(chip, place).empty()) places.push_back(place);
  }
  return places;
}

bool FountainTrack::CanTakeUp(int chip) const {
  const int place = PlaceOf(chip);
  // The end cells have one neighbour and skip this test, as does the wheel.
  const bool is_between = place > 1 && place < cell_count;
  if (is_between && !IsFree(place - 1) && !IsFree(place + 1)) return false;
  return !PlacesFor(chip).empty();
}

bool FountainTrack::Move(int chip, int place) {
  if (RouteTo(chip, place).empty()) return false;
  // The place is known to be empty, so the swap leaves a 0 where the chip was.
  std::swap(chips_[static_cast<std::size_t>(PlaceOf(chip))], chips_[static_cast<std::size_t>(place)]);
  return true;
}

void FountainTrack::Turn(int docks) {
  // Dock 1 with -1 gives (0 - 1 + 3) % 3 + 1 = 3; adding dock_count keeps the remainder from going
  // negative.
  dock_ = (dock_ - 1 + docks + dock_count) % dock_count + 1;
}

Value FountainTrack::Save() const {
  return Value::Record{
      {"state", Value::List(chips_.begin() + 1, chips_.end())}, {"circle", chips_[wheel]}, {"angle", dock_}};
}

void FountainTrack::Load(const Value& saved) {
  Reset();
  const Value::List& cells = saved["state"].Items();
  // Filled apart, so that a bad value leaves the fresh track standing.
  FountainTrack track;
  track.dock_ = saved["angle"].Whole(1, dock_count, 0);
  if (track.dock_ == 0 || cells.size() != cell_count) return;
  track.chips_[wheel] = saved["circle"].Whole(0, chip_count, 0);
  for (std::size_t cell = 1; cell <= cell_count; ++cell) {
    track.chips_[cell] = cells[cell - 1].Whole(0, chip_count, 0);
  }
  // With a chip missing or there twice the puzzle couldn't be solved, so such a track is refused
  // as a whole.
  for (int chip = 1; chip <= chip_count; ++chip) {
    if (std::ranges::count(track.chips_, chip) != 1) return;
  }
  *this = track;
}

}  // namespace wendlecott
