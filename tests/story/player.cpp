#include "story/player.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <map>

#include "core/names.h"
#include "levels/chapters.h"

namespace wendlecott {

namespace {

constexpr double step = 0.25;
constexpr double patience = 90;  // seconds of the game

Options OptionsFor(const StoryPlayer::Wishes& wishes) {
  Options options;
  options.data = wishes.data;
  options.collectors = wishes.collectors;
  options.seed = 7;
  options.silent = true;
  options.picture = wishes.pictures;  // a window then needs no display
  return options;
}

}  // namespace

StoryPlayer::StoryPlayer(const Wishes& wishes) : platform(OptionsFor(wishes)), game(platform, MakeChapter) {
  if (platform.profiles.Current().empty()) {
    platform.profiles.Add("Ada");
    game.SetFreshProfile();
    game.profile.gamemode = wishes.mode;
    game.AdoptProfile();
  }
  game.Start(wishes.chapter);
  Settle();
}

Object StoryPlayer::Find(std::string_view name) {
  const Object object = platform.scene.Find(name);
  if (!object) throw Stuck(Join("there is no ", name));
  return object;
}

Vec StoryPlayer::PointOn(Object object) {
  const Rect area = object.Area();
  const Vec middle = object.Place();
  std::vector<Vec> points = {middle};
  for (int ring = 1; ring <= 4; ++ring) {
    for (int turn = 0; turn < 8; ++turn) {
      const double angle = turn * 0.785398, reach = ring / 8.5;
      points.push_back(middle + Vec{std::cos(angle) * area.w * reach, std::sin(angle) * area.h * reach});
    }
  }
  for (const Vec point : points) {
    if (platform.scene.TakerAt(point) == object) return point;
  }
  for (Object above = object; object.IsLive() && above; above = above.Parent()) {
    if (above.Active() && above.Visible() && above.Input()) continue;
    throw Stuck(Join(object.Name(), " can't be pressed, ", above.Name(), " is switched off"));
  }
  Object taker = platform.scene.TakerAt(middle);
  while (taker && taker.Name().empty()) taker = taker.Parent();
  throw Stuck(Join(object.Name(), object.IsLive() ? " can't be pressed" : " is not on the screen",
                   taker ? Join(", ", taker.Name(), " lies over it") : std::string()));
}

bool StoryPlayer::CanPress(Object object) {
  try {
    PointOn(object);
    return true;
  } catch (const Stuck&) {
    return false;
  }
}

void StoryPlayer::Press(Object object) {
  // A popup that lies over a thing goes by itself.
  for (int waits = 0; waits < 8 && !CanPress(object); ++waits) platform.Advance(1);
  platform.pointer.Click(PointOn(object));
  platform.Advance(step);
}

// Whatever asks for a click of its own before the game goes on.
bool StoryPlayer::Answer() {
  Story& chapter = Chapter();
  Ui& ui = chapter.ui;
  const auto press = [this](std::string_view name) {
    const Object object = platform.scene.Find(name);
    if (!object || !object.Input() || !CanPress(object)) return false;
    Press(object);
    return true;
  };
  if (ui.tutorial.IsActive()) return press("obj_int_tutorial_buttons_right");
  if (ui.dialog_video.GetDialogVideoActive()) return press("obj_int_dialog_video_skip");
  if (ui.dialog_character.IsShown()) return press("obj_int_dialog_character_skip");
  if (ui.dialog_ho.IsShown()) return press("obj_int_dialog_ho_button");
  if (press("spr_int_task_show")) return true;
  if (ui.dialog_hint.IsShown()) return press("obj_int_dialog_hint_stay_button");
  if (!chapter.rules.notes.NoteIsClose()) {
    platform.pointer.Click({20, 20});
    return true;
  }
  return false;
}

void StoryPlayer::Settle() {
  const double start = Time();
  int quiet = 0;
  while (quiet < 3) {
    platform.Advance(step);
    Story& chapter = Chapter();
    const bool busy = chapter.locks.IsLocked() || chapter.rooms.IsSwitching() ||
                      chapter.closeups.IsZooming() || !platform.flights.Carried().empty();
    const Ui& ui = chapter.ui;
    const bool asks = Answer() || ui.tutorial.IsActive() || ui.dialog_video.GetDialogVideoActive() ||
                      ui.dialog_character.IsShown() || ui.dialog_ho.IsShown();
    quiet = busy || asks ? 0 : quiet + 1;
    if (Time() - start > patience) throw Stuck("the game never comes to rest");
  }
}

std::string StoryPlayer::NextGate(std::string_view target) {
  Story& chapter = Chapter();
  // From room to room through the exits that are open, the shortest way.
  std::map<std::string, std::string> first_gate = {{chapter.rooms.GetCurrentRoom(), ""}};
  std::deque<std::string> waiting = {chapter.rooms.GetCurrentRoom()};
  while (!waiting.empty()) {
    const std::string room = waiting.front();
    waiting.pop_front();
    if (room == target) return first_gate[room];
    for (const Object thing : platform.scene[room].Children()) {
      const std::string_view kind = GetObjectPrefix(thing.Name());
      if (kind != "grm" && kind != "gho" && kind != "gmg") continue;
      // Whether a way of another room is open shows only when the player gets there.
      const bool is_here = room == chapter.rooms.GetCurrentRoom();
      if (is_here && (!thing.Input() || !thing.Active())) continue;
      const std::string_view place = GetObjectName(thing.Name()).substr(GetObjectName(room).size() + 1);
      const std::string next = Join(kind == "grm" ? "rm_" : kind == "gho" ? "ho_" : "mg_", place);
      if (!chapter.rooms.Find(next) || first_gate.contains(next)) continue;
      first_gate[next] = first_gate[room].empty() ? thing.Name() : first_gate[room];
      waiting.push_back(next);
    }
  }
  throw Stuck(Join("no open way leads from ", chapter.rooms.GetCurrentRoom(), " to ", target));
}

void StoryPlayer::WalkTo(std::string_view room) {
  while (Chapter().rooms.GetCurrentRoom() != room) {
    const std::string gate = NextGate(room);
    while (Chapter().closeups.IsInSubRoom()) OpenCloseUp("");
    Press(Find(gate));
    Settle();
  }
}

void StoryPlayer::OpenCloseUp(std::string_view closeup) {
  Story& chapter = Chapter();
  if (chapter.closeups.GetCurrentSubRoom() == closeup) return;
  if (chapter.closeups.IsInSubRoom()) {
    Press(Find(Join("obj_int_frame_subroom_button_", chapter.closeups.GetCurrentSubRoom())));
    Settle();
    if (closeup.empty()) return;
    return OpenCloseUp(closeup);
  }
  std::string way = Join("gzz_", GetObjectName(chapter.rooms.GetCurrentRoom()), "_", GetObjectName(closeup));
  // The way to some lies in another one; the hints know.
  for (const Step& step_there : chapter.progress.steps) {
    const HintRecord* hint = chapter.rules.steps.HintOf(step_there.event);
    if (!hint || hint->subzz != closeup) continue;
    OpenCloseUp(hint->zz);
    way = hint->subzz_gate;
    break;
  }
  Press(Find(way));
  Settle();
  if (chapter.closeups.GetCurrentSubRoom() != closeup) throw Stuck(Join(closeup, " does not open"));
}

void StoryPlayer::BringIntoView(std::string_view item) {
  const Object sprite = Find(item), bar = Find("obj_int_inventory");
  for (const char* arrow : {"obj_int_inventory_btn_left", "obj_int_inventory_btn_right"}) {
    for (int presses = 0; presses < 30; ++presses) {
      while (bar.IsAnimated(Property::Y)) platform.Advance(step);
      if (bar.Position().y == InventorySlide::closed_height) Press(Find("spr_int_inventory_header"));
      if (CanPress(sprite)) return;
      const Object button = Find(arrow);
      if (!button.Input()) break;
      Press(button);
      platform.Advance(step);
    }
  }
}

void StoryPlayer::OpenItem(std::string_view item) {
  ItemPanel& panel = Chapter().ui.hud.item_panel;
  const std::string closeup = Join("deploy_", item);
  if (panel.GetCurrentInv() == closeup) return;
  BringIntoView(item);
  Press(Find(item));
  Settle();
  if (panel.GetCurrentInv().empty()) {  // the click has only closed another one
    Press(Find(item));
    Settle();
  }
  if (panel.GetCurrentInv() != closeup) throw Stuck(Join(item, " does not open"));
}

void StoryPlayer::GoTo(std::string_view room, std::string_view closeup) {
  ItemPanel& panel = Chapter().ui.hud.item_panel;
  if (closeup.starts_with("deploy_")) return OpenItem(GetObjectName(closeup));
  if (!panel.GetCurrentInv().empty()) {
    Press(Find("spr_int_deploy_inv_close"));
    Settle();
  }
  WalkTo(room);
  OpenCloseUp(closeup);
}

void StoryPlayer::Click(std::string_view object) {
  Press(Find(object));
  Settle();
}

void StoryPlayer::Drop(std::string_view item, std::string_view target) {
  if (GetObjectPrefix(item) == "inv") {
    if (!Chapter().ui.hud.inventory.Has(item)) throw Stuck(Join(item, " is not in the bar"));
    BringIntoView(item);
  }
  Drag(Find(item), Find(target));
  Settle();
}

void StoryPlayer::Drag(Object thing, Object target) {
  DragBy(thing, {target.Place()});
}

// Through these points of the field, in small moves.
void StoryPlayer::DragBy(Object thing, const std::vector<Vec>& way) {
  constexpr int moves = 8;
  platform.pointer.MoveTo(PointOn(thing));
  platform.pointer.Press();
  for (const Vec to : way) {
    const Vec from = platform.pointer.Place();
    for (int i = 1; i <= moves; ++i) {
      platform.pointer.MoveTo(from + (to - from) * (1.0 * i / moves));
      platform.Advance(0.03);
    }
  }
  platform.pointer.Release();
}

void StoryPlayer::Search(std::string_view win) {
  Hud& hud = Chapter().ui.hud;
  const double start = Time();
  while (!IsDone(win)) {
    Answer();  // a remark may lie over the things
    HoHintGroup wanted = hud.task_panel.GetHoHint();
    if (wanted.objects.empty()) wanted = hud.task_mini_panel.GetHoHint();
    if (wanted.objects.empty()) wanted = hud.clue_search.GetHoHint();
    const Object first = wanted.objects.empty() ? Object() : platform.scene.Find(wanted.objects[0]);
    if (first.Draggable() && wanted.objects.size() > 1) {
      Drag(first, Find(wanted.objects[1]));  // a tool, and where it is wanted
    } else if (first.Input()) {
      Press(first);
    }
    do {
      platform.Advance(1);
    } while (Chapter().locks.IsLocked() && Time() - start < 10 * patience);
    if (Time() - start > 10 * patience) {
      throw Stuck(Join("the search does not end", wanted.objects.empty() ? "" : ", it asks for ",
                       wanted.objects.empty() ? "" : wanted.objects[0]));
    }
  }
  Settle();
}

void StoryPlayer::SkipPuzzle() {
  SkipButton& button = Chapter().ui.hud.skip_button;
  const double start = Time();
  while (!button.IsShown() || !button.IsCharged()) {
    platform.Advance(1);
    if (Time() - start > 3 * patience) throw Stuck("the skip button does not come");
  }
  Press(Find("obj_int_button_skip_button"));
  Settle();
}

std::string StoryPlayer::FollowHint() {
  Story& chapter = Chapter();
  ItemPanel& panel = chapter.ui.hud.item_panel;
  std::vector<const HintRecord*> open;
  for (const Step* step_open : chapter.rules.steps.OpenSteps()) {
    open.push_back(chapter.rules.steps.HintOf(step_open->event));
  }
  const Whereabouts here = {.room = chapter.rooms.GetCurrentRoom(),
                            .closeup = chapter.closeups.GetCurrentSubRoom(),
                            .item = panel.GetCurrentInv()};
  const HintRecord* hint = FindNearest(open, here);
  if (!hint) return {};
  const std::string event = hint->event;
  const HintAnswer answer = ShowStep(*hint, here);
  const bool in_open_item = answer.is_step && GetObjectPrefix(hint->zz) == "deploy";
  if (!here.item.empty() && !in_open_item) {
    Press(Find("spr_int_deploy_inv_close"));
    Settle();
  }
  if (!answer.travel.empty()) {
    // The button offers to travel there.
    while (!chapter.ui.hud.hint_button.IsCharged()) platform.Advance(10);
    Press(Find("obj_int_button_hint_button"));
    platform.Advance(1);
    Press(Find("obj_int_dialog_hint_teleport_button"));
  } else if (answer.is_step && hint->type == HintType::Use) {
    Drop(hint->inv_obj, hint->use_place);
  } else if (!answer.lights.empty()) {
    const bool is_item = GetObjectPrefix(answer.lights[0]) == "inv";
    is_item ? OpenItem(answer.lights[0]) : Press(Find(answer.lights[0]));
  }
  Settle();
  return event;
}

std::vector<std::string> StoryPlayer::Look() {
  platform.pointer.MoveTo({-165, 5});  // nothing shines under the pointer there
  platform.Advance(1);
  std::vector<std::string> seen;
  const Object room = platform.scene[Chapter().rooms.GetCurrentRoom()];
  const std::function<void(Object, double)> look = [&](Object object, double alpha) {
    alpha *= object.IsAnimated(Property::Alpha) ? 1 : object.Alpha();  // what comes and goes is there
    if (!object.Visible() || alpha < 0.01 || object.Name().ends_with("_focus")) return;  // lights pulse
    if (!object.Picture().empty()) seen.push_back(Join(object.Name(), " shows ", object.Picture()));
    for (const Object child : object.Children()) look(child, alpha);
  };
  look(room, 1);
  std::set<std::string> takers;
  for (int x = -160; x < 1190; x += 18) {
    for (int y = 6; y < 768; y += 18) {
      const Object taker = platform.scene.TakerAt({x * 1.0, y * 1.0});
      // Buttons and popups of the interface come and go by themselves.
      if (taker && taker.IsWithin(Chapter().level_layer)) takers.insert(taker.Name());
    }
  }
  for (const std::string& taker : takers) seen.push_back(Join(taker, " takes the pointer"));
  for (const Step& step_done : Chapter().progress.steps) {
    const std::string item = Join("inv_", GetObjectName(step_done.event));
    if (Chapter().ui.hud.inventory.Has(item)) seen.push_back(Join(item, " is in the bar"));
  }
  std::sort(seen.begin(), seen.end());
  return seen;
}

}  // namespace wendlecott
