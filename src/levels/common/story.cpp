#include "levels/common/story.h"

#include <algorithm>

namespace wendlecott {

Story::Story(Game& its_game, std::string its_name)
    : Chapter(its_game, std::move(its_name)), ui(*this), rules(*this, ui) {}

bool Story::IsDue(std::string_view event) const {
  const auto step = std::find_if(progress.steps.begin(), progress.steps.end(),
                                 [&](const Step& candidate) { return candidate.event == event; });
  return step == progress.steps.end() || std::all_of(step->needs.begin(), step->needs.end(),
                                                     [this](const std::string& need) { return Done(need); });
}

void Story::Finish(std::string_view event) {
  progress.SetEventDone(event);
  events.CallEventHandler(event);
  moved_on.Send();
}

}  // namespace wendlecott
