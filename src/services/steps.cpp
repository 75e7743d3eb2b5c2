#include "services/steps.h"

#include <algorithm>

namespace wendlecott {

void Steps::AddHint(std::string_view event, HintRecord record) {
  record.event = event;
  hints_[record.event] = std::move(record);
}

const HintRecord* Steps::HintOf(std::string_view event) const {
  const auto found = hints_.find(event);
  return found == hints_.end() ? nullptr : &found->second;
}

std::vector<const Step*> Steps::OpenSteps() const {
  const auto is_done = [this](const std::string& event) { return chapter_.progress.IsEventDone(event); };
  std::vector<const Step*> open;
  for (const Step& step : chapter_.progress.steps) {
    const HintRecord* hint = HintOf(step.event);
    if (hint && !is_done(step.event) && std::ranges::all_of(step.needs, is_done) && CanBeReached(*hint)) {
      open.push_back(&step);
    }
  }
  return open;
}

bool Steps::CanBeReached(const HintRecord& hint) const {
  for (const auto& [place, gate] :
       {std::pair(&hint.zz, &hint.zz_gate), std::pair(&hint.subzz, &hint.subzz_gate)}) {
    if (!gate->empty() && !chapter_.scene[*gate]) return false;
    if (!place->empty() && is_finished && is_finished(*place)) return false;
  }
  return true;
}

}  // namespace wendlecott
