#include "services/hints.h"

#include <algorithm>

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

// How far the player has to go for a step; the smaller the nearer.
int Distance(const HintRecord& step, const Whereabouts& player) {
  const bool in_room = step.room == player.room;
  const bool in_closeup = GetObjectPrefix(step.closeup) == "zz";
  if (step.closeup.empty() && in_room && player.closeup.empty()) return 0;
  if (in_closeup && (step.closeup == player.closeup || (!step.inner.empty() && step.inner == player.closeup)))
    return 1;
  if (step.room == HintRecord::in_item && step.closeup == player.item) return 2;
  if (in_closeup && in_room) return 3;
  return in_room ? 4 : 5;
}

std::vector<std::string> ThingsOf(const HintRecord& step) {
  std::vector<std::string> things;
  if (step.type == HintType::Get) {
    things = {step.get_obj};
  } else if (step.type == HintType::Win) {
    things = {step.use_place};
  } else {
    things = {step.inv_obj, step.use_place};
  }
  std::erase(things, "");
  return things;
}

}  // namespace

const HintRecord* FindNearest(const std::vector<const HintRecord*>& steps, const Whereabouts& player) {
  const auto nearest =
      std::ranges::min_element(steps, {}, [&](const HintRecord* step) { return Distance(*step, player); });
  return nearest == steps.end() ? nullptr : *nearest;
}

HintAnswer ShowStep(const HintRecord& step, const Whereabouts& player) {
  const HintAnswer here = {.lights = ThingsOf(step), .is_step = true};
  if (step.room == HintRecord::in_item) {
    if (step.closeup == player.item) return here;
    return {.lights = {step.gate}};
  }
  if (player.room != step.room && player.room != step.closeup) return {.travel = step.room};
  if (player.closeup.empty()) {
    if (step.closeup.empty() || player.room == step.closeup) return here;
    return {.lights = {step.gate}};
  }
  if (player.closeup == step.inner) return here;
  if (player.closeup == step.closeup) {
    if (step.inner.empty()) return here;
    return {.lights = {step.inner_gate}};
  }
  return {.lights = {CrossOf(player.closeup)}};
}

Hints::Hints(Chapter& chapter, Ui& ui, Steps& steps, HintEffects& effects)
    : chapter_(chapter), ui_(ui), steps_(steps), effects_(effects) {
  HintButton& button = ui.hud.hint_button;
  button.on_click = [this, &button] { Click(button.IsCharged()); };
  chapter.answers.hint_charge = [&button] { return button.GetTime(); };
  loaded_ = chapter.progress_loaded.Subscribe(
      [this, &button] { button.Reload(chapter_.progress.Table().hinttimer); });
}

void Hints::Click(bool charged) {
  if (!Allows(chapter_.profile(), Help::Hint)) return ui_.text_dialog.Show("hnt_hardcore");
  if (!charged) return ui_.text_dialog.Show("hnt_not_ready");
  chapter_.audio.Play(AudioChannel::Effects, "hint");
  TaskList* list = ListThatAnswers();
  if (!list) return ShowNearestStep();
  if (!list->ShowHint()) return;
  RememberUse();
  ui_.hud.hint_button.Spend();
}

// Some achievements are only for those who did without.
void Hints::RememberUse() {
  ProgressTable& table = chapter_.progress.Table();
  const auto scene = table.events.find(Join("win_", GetObjectName(chapter_.rooms.Current())));
  if (scene != table.events.end()) scene->second.state["hint_clk"] = true;
  if (chapter_.IsReplay()) table.more["hint_clk"] = true;
}

// A search that is on answers before the story.
TaskList* Hints::ListThatAnswers() {
  if (GetObjectPrefix(chapter_.rooms.Current()) == "ho") return &ui_.hud.task_panel;
  for (TaskList* list : std::initializer_list<TaskList*>{&ui_.hud.task_mini_panel, &ui_.hud.clue_search}) {
    if (!list->NextHint().objects.empty()) return list;
  }
  return nullptr;
}

void Hints::ShowNearestStep() {
  const Whereabouts player = {.room = chapter_.rooms.Current(),
                              .closeup = chapter_.closeups.Current(),
                              .item = ui_.hud.item_panel.Current()};
  std::vector<const HintRecord*> open;
  for (const Step* step : steps_.OpenSteps()) open.push_back(steps_.HintOf(step->event));
  const HintRecord* step = FindNearest(open, player);
  if (!step) return chapter_.platform.log.Line("no step is open that a hint could show");
  chapter_.platform.log.Line(Join("a hint for ", step->event));

  const HintAnswer answer = ShowStep(*step, player);
  if (!answer.travel.empty() && ui_.travel_offer.IsShown()) return;
  const bool in_open_item = answer.is_step && step->room == HintRecord::in_item;
  if (!in_open_item) ui_.hud.item_panel.Close();
  bool shines = false;
  for (const std::string& thing : answer.lights) shines |= effects_.Show(thing);
  if (answer.is_step && shines) ui_.hud.hint_button.Spend();
  if (!answer.travel.empty()) {
    chapter_.closeups.CloseAll();
    ui_.travel_offer.Show(answer.travel);
  }
}

}  // namespace wendlecott
