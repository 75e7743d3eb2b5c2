#include "services/steps.h"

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
  const Progress& progress = chapter_.progress;
  std::vector<const Step*> open;
  for (const Step& step : progress.steps) {
    const HintRecord* hint = HintOf(step.event);
    if (hint && !progress.IsEventDone(step.event) && progress.AreAllDone(step.needs) && CanBeReached(*hint)) {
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
