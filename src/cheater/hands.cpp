#include "cheater/hands.h"

#include <cmath>
#include <deque>
#include <map>
#include <numbers>
#include <vector>

#include "core/names.h"
#include "interface/ui.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr Vec beside_all = {20, 20};  // a click there closes a note

constexpr std::string_view item_panel_close = "spr_int_deploy_inv_close";

// The room, search or puzzle that a gate leads to; empty for any other thing.
std::string PlaceBehind(std::string_view gate, std::string_view room) {
  const std::string_view kind = GetObjectPrefix(gate);
  if (kind != "grm" && kind != "gho" && kind != "gmg") return {};
  return Join(kind.substr(1), "_", GetObjectName(gate).substr(GetObjectName(room).size() + 1));
}

}  // namespace

std::optional<Vec> Hands::PointOn(Object object) const {
  constexpr int rings = 4, turns = 8;
  Scene& scene = Chapter().scene;
  const Rect area = object.Area();
  const Vec middle = object.OnField();
  if (!object.IsLive()) return {};
  if (scene.TakerAt(middle) == object) return middle;
  for (int i = 0; i < rings * turns; ++i) {
    const double angle = i % turns * 2 * std::numbers::pi / turns;
    const double reach = (i / turns + 1) / 8.5;  // the outermost ring lies just within the area
    const Vec point = middle + Vec{std::cos(angle) * area.w * reach, std::sin(angle) * area.h * reach};
    if (scene.TakerAt(point) == object) return point;
  }
  return {};
}

std::string Hands::ObstacleOn(Object object) const {
  for (Object above = object; object.IsLive() && above; above = above.Parent()) {
    if (above.Active() && above.Visible() && above.Input()) continue;
    return Join(object.Name(), " can't be pressed, ", above.Name(), " is switched off");
  }
  Object taker = Chapter().scene.TakerAt(object.OnField());
  while (taker && taker.Name().empty()) taker = taker.Parent();
  return Join(object.Name(), object.IsLive() ? " can't be pressed" : " is not on the screen",
              taker ? Join(", ", taker.Name(), " lies over it") : std::string());
}

bool Hands::Press(Object object) const {
  const std::optional<Vec> point = PointOn(object);
  if (point) game_.platform.pointer.Click(*point);
  return point.has_value();
}

bool Hands::TakeTo(Object thing, Vec place) const {
  const std::optional<Vec> point = PointOn(thing);
  if (!point) return false;
  Pointer& pointer = game_.platform.pointer;
  pointer.MoveTo(*point);
  pointer.Press();
  pointer.MoveTo(place);
  return true;
}

bool Hands::Answer() const {
  Story& chapter = Chapter();
  Ui& ui = chapter.ui;
  const auto press = [this](std::string_view name) { return Press(Find(name)); };
  if (ui.tutorial.IsActive()) return press("obj_int_tutorial_buttons_right");
  if (ui.films.IsPlaying()) return press("obj_int_dialog_video_skip");
  if (ui.conversation.IsShown()) return press("obj_int_dialog_character_skip");
  if (ui.reward.IsShown()) return press("obj_int_dialog_ho_button");
  if (press("spr_int_task_show")) return true;
  if (ui.travel_offer.IsShown()) return press("obj_int_dialog_hint_teleport_button");
  if (!chapter.rules.notes.IsOpen()) return false;
  game_.platform.pointer.Click(beside_all);
  return true;
}

bool Hands::IsBusy() const {
  const Story& chapter = Chapter();
  return !chapter.rules.turn.IsPlayers() || chapter.ui.tutorial.IsActive() ||
         !game_.platform.flights.Carried().empty();
}

Move Hands::Reach(std::string_view name) const {
  const Object object = Find(name);
  if (!object) return {.obstacle = Join("there is no ", name)};
  return {.thing = object};
}

// From room to room through the exits that are open, the shortest way.
Move Hands::TowardsRoom(std::string_view target) const {
  const Rooms& rooms = Chapter().rooms;
  const std::string& here = rooms.Current();
  std::map<std::string, Object> first_gate = {{here, Object()}};
  std::deque<std::string> waiting = {here};
  while (!waiting.empty()) {
    const std::string room = waiting.front();
    waiting.pop_front();
    for (const Object gate : Find(room).Children()) {
      const std::string next = PlaceBehind(gate.Name(), room);
      // Whether a way of another room is open shows only when the player gets there.
      if (next.empty() || (room == here && (!gate.Input() || !gate.Active()))) continue;
      if (!rooms.Find(next) || first_gate.contains(next)) continue;
      const Object first = first_gate[next] = room == here ? gate : first_gate[room];
      if (next == target) return {.thing = first};
      waiting.push_back(next);
    }
  }
  return {.obstacle = Join("no open way leads from ", here, " to ", target)};
}

Move Hands::Towards(std::string_view room, std::string_view closeup) const {
  const Story& chapter = Chapter();
  const auto [room_now, closeup_now, item_now] = Here();
  if (GetObjectPrefix(closeup) == "deploy") {
    if (item_now == closeup) return {.arrived = true};
    const std::string_view item = GetObjectName(closeup);
    const Move move = TowardsItem(item);
    return move.arrived ? Reach(item) : move;
  }
  if (!item_now.empty()) return Reach(item_panel_close);
  if (room_now != room) return closeup_now.empty() ? TowardsRoom(room) : Reach(CrossOf(closeup_now));
  if (closeup_now == closeup) return {.arrived = true};
  // The way to some lies in another one; the hints know.
  for (const Step& step : chapter.progress.steps) {
    const HintRecord* hint = chapter.rules.steps.HintOf(step.event);
    if (!hint || closeup.empty() || hint->inner != closeup) continue;
    return closeup_now == hint->closeup ? Reach(hint->inner_gate) : Towards(room, hint->closeup);
  }
  if (!closeup_now.empty()) return Reach(CrossOf(closeup_now));
  return Reach(GateToCloseUp(GetObjectName(room), GetObjectName(closeup)));
}

Move Hands::TowardsItem(std::string_view item) const {
  if (!Chapter().ui.hud.inventory.Has(item)) return {.obstacle = Join(item, " is not in the bar")};
  const Object sprite = Find(item), bar = Find("obj_int_inventory");
  if (bar.IsAnimated(Property::Y)) return {};
  if (bar.Position().y == InventorySlide::closed_height) return Reach("spr_int_inventory_header");
  if (PointOn(sprite)) return {.arrived = true};
  const Object left = Find("obj_int_inventory_btn_left"), right = Find("obj_int_inventory_btn_right");
  const double x = sprite.OnField().x;
  if (x < left.OnField().x && left.Input()) return {.thing = left};
  if (x > right.OnField().x && right.Input()) return {.thing = right};
  return {};  // something lies over it for a moment
}

std::string Hands::OpenSearch() const {
  const Story& chapter = Chapter();
  const Hud& hud = chapter.ui.hud;
  if (hud.task_panel.IsShown()) return Join("win_", GetObjectName(chapter.rooms.Current()));
  if (hud.task_mini_panel.IsShown()) return chapter.rules.searches.SmallSearch();
  if (hud.clue_search.IsShown()) return chapter.rules.searches.ClueSearch();
  return {};
}

std::string Hands::OpenPuzzle() const {
  const Story& chapter = Chapter();
  // Its rules are shown in the replays too, which have no skip button.
  return chapter.ui.hud.info_button.IsShown() ? Join("win_", chapter.rules.puzzles.Current()) : "";
}

Move Hands::NextFind() const {
  Hud& hud = Chapter().ui.hud;
  for (TaskList* list :
       std::initializer_list<TaskList*>{&hud.task_panel, &hud.task_mini_panel, &hud.clue_search}) {
    const TaskHint wanted = list->NextHint();
    if (wanted.objects.empty()) continue;
    const Object first = Find(wanted.objects[0]);
    // A tool, and where it is wanted.
    if (first.Draggable() && wanted.objects.size() > 1) return {first, Find(wanted.objects[1])};
    return {.thing = first.Input() ? first : Object()};
  }
  return {};
}

Whereabouts Hands::Here() const {
  const Story& chapter = Chapter();
  return {.room = chapter.rooms.Current(),
          .closeup = chapter.closeups.Current(),
          .item = chapter.ui.hud.item_panel.Current()};
}

const HintRecord* Hands::NextHint(const std::set<std::string, std::less<>>& but) const {
  const Steps& steps = Chapter().rules.steps;
  std::vector<const HintRecord*> open;
  for (const Step* step : steps.OpenSteps()) {
    if (!but.contains(step->event)) open.push_back(steps.HintOf(step->event));
  }
  return FindNearest(open, Here());
}

Hands::Shown Hands::Follow(const HintRecord& hint) const {
  const Whereabouts here = Here();
  const HintAnswer answer = ShowStep(hint, here);
  Shown shown = {.move = {}, .is_step = answer.is_step, .travel = answer.travel};
  const bool in_open_item = answer.is_step && GetObjectPrefix(hint.closeup) == "deploy";
  if (!here.item.empty() && !in_open_item) {
    shown = {.move = Reach(item_panel_close)};
  } else if (!answer.travel.empty()) {
    shown.move = Towards(answer.travel, "");
  } else if (answer.is_step && hint.type == HintType::Use) {
    const bool in_bar = GetObjectPrefix(hint.inv_obj) == "inv";
    shown.move = in_bar ? TowardsItem(hint.inv_obj) : Move{.arrived = true};
    if (shown.move.arrived) shown.move = {.thing = Find(hint.inv_obj), .target = Find(hint.use_place)};
  } else if (!answer.lights.empty()) {
    const std::string& light = answer.lights[0];
    const bool is_item = GetObjectPrefix(light) == "inv";
    shown.move = is_item ? Towards(here.room, Join("deploy_", light)) : Reach(light);
  }
  return shown;
}

}  // namespace wendlecott
