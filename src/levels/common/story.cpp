/*
 * Builds the widgets and rules that a chapter owns and answers what its steps need. Finish marks a
 * step, fires its event and sends moved_on; IsDue and StepOf read the same progress.
 */
#include "levels/common/story.h"

#include <algorithm>

#include "interface/ui.h"
#include "services/rules.h"

namespace wendlecott {

Story::Story(Game& its_game, std::string its_name)
    : Chapter(its_game, std::move(its_name)),
      ui_(std::make_unique<Ui>(*this)),
      rules_(std::make_unique<GameRules>(*this, *ui_)),
      ui(*ui_),
      rules(*rules_) {}

Story::~Story() = default;

const Step* Story::StepOf(std::string_view event) const {
  const auto step = std::ranges::find(progress.steps, event, &Step::event);
  return step == progress.steps.end() ? nullptr : &*step;
}

// An event without a step has nothing to wait for, so it counts as due.
bool Story::IsDue(std::string_view event) const {
  const Step* step = StepOf(event);
  return !step || AllDone(step->needs);
}

void Story::PointOut(Object thing, Cursor cursor, std::function<std::string()> called) {
  thing.On(Touch::Enter, [this, cursor, called = std::move(called)] {
    SetCursor(cursor);
    TellName(called());
  });
  thing.On(Touch::Leave, [this] {
    SetCursor(Cursor::Default);
    ui.tooltip.Hide();
  });
}

void Story::TellName(const std::string& called) {
  if (!called.empty() && Allows(profile(), Help::Cursor)) ui.tooltip.ShowName(called);
}

// The event is marked before it fires, so a subscriber that asks Done already gets true.
void Story::Finish(std::string_view event) {
  progress.SetDone(event);
  events.Fire(event);
  moved_on.Send();
}

}  // namespace wendlecott
