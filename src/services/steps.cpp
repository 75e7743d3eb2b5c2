/*
 * Picks the steps that a hint may point to now, by matching the chapter's progress against the
 * hints and ways registered beforehand. OpenSteps filters the steps one by one and asks
 * PlacesAround which rooms still have a way to the player.
 */
#include "services/steps.h"

#include <utility>

namespace wendlecott {

void Steps::AddHint(std::string_view event, HintRecord record) {
  record.event = event;
  hints_[record.event] = std::move(record);
}

const HintRecord* Steps::HintOf(std::string_view event) const {
  const auto found = hints_.find(event);
  return found == hints_.end() ? nullptr : &found->second;
}

void Steps::AddWay(std::string_view from, std::string_view to, std::function<bool()> is_open) {
  ways_.push_back({std::string(from), std::string(to), std::move(is_open)});
}

std::vector<const Step*> Steps::OpenSteps() const {
  const Progress& progress = chapter_.progress;
  const std::set<std::string_view> places = PlacesAround();
  std::vector<const Step*> open, around;
  for (const Step& step : progress.steps) {
    const HintRecord* hint = HintOf(step.event);
    if (!hint || progress.IsDone(step.event) || !progress.AreAllDone(step.needs)) continue;
    if (!progress.AreAllDone(hint->after)) continue;
    if (under_way.contains(step.event) || !CanBeReached(*hint)) continue;
    open.push_back(&step);
    if (hint->room == HintRecord::in_item || places.contains(hint->room)) around.push_back(&step);
  }
  return around.empty() ? open : around;
}

std::set<std::string_view> Steps::PlacesAround() const {
  std::set<std::string_view> around = {chapter_.rooms.PlayersRoom()};
  // Passes are repeated until one adds nothing, so the order of the ways doesn't matter. With A to
  // B, B to C and the player in C, the first pass adds B, the second A, and the third ends it. The
  // views point into ways_, so AddWay must not run while the set is in use.
  for (std::size_t known = 0; known != around.size();) {
    known = around.size();
    for (const Way& way : ways_) {
      if (around.contains(way.to) && way.is_open()) around.insert(way.from);
    }
  }
  return around;
}

bool Steps::CanBeReached(const HintRecord& hint) const {
  // The close-up and the inner one pass the same two tests; an empty gate or place is skipped, and
  // without is_finished no close-up counts as finished.
  for (const auto& [place, gate] :
       {std::pair(&hint.closeup, &hint.gate), std::pair(&hint.inner, &hint.inner_gate)}) {
    if (!gate->empty() && !chapter_.scene[*gate]) return false;
    if (!place->empty() && is_finished && is_finished(*place)) return false;
  }
  return true;
}

}  // namespace wendlecott
