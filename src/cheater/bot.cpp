/*
 * Plays the story from a handler that runs after each picture. It first sees to a start by itself
 * and a hint picture that is due; then, once the wait is over, it lets go of a held item or does
 * one act. An act goes through a fixed order: end of the story, lock, force handler, hint button,
 * stuck check, item left in the hand, and last the work on the next event. The first that applies
 * ends the act. run_ holds the counts by which later acts notice that nothing moves on; Start
 * empties it.
 */
#include "cheater/bot.h"

#include <cstdio>
#include <exception>
#include <utility>

#include "core/names.h"
#include "interface/ui.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr Vec middle = Screen::middle;
constexpr Vec nowhere = {9999, 9999};
constexpr double drop_wait = 0.65;   // an item needs this long to come into the hand
constexpr double start_wait = 0.5;   // before it starts by itself
constexpr int longest_carrying = 3;  // acts in a row that find something in the hand
constexpr const char* hint_button = "obj_int_button_hint_button";

bool IsGate(std::string_view name) {
  const std::string_view kind = GetObjectPrefix(name);
  return kind == "gzz" || kind == "grm" || kind == "gho" || kind == "gmg";
}

std::string PlaceNow(const Story& chapter) {
  const std::string item = chapter.ui.hud.item_panel.Current();
  if (!item.empty()) return item;
  const std::string closeup = chapter.closeups.Current();
  return closeup.empty() ? chapter.rooms.Current() : closeup;
}

const char* FailureOf(HintType type) {
  if (type == HintType::Get) return "the item can't be taken for ";
  if (type == HintType::Use) return "the item can't be used for ";
  return "nothing can be clicked for ";
}

}  // namespace

Bot::Bot(Game& game) : game_(game), hands_(game), settings_(ReadBotSettings(game.platform.options)) {
  if (settings_.start > 0) starts_at_ = game.platform.scene.Now() + start_wait;
  // Between two pictures, as the hand of a player.
  frames_ = game.platform.frame_ended.Subscribe([this] { OnFrame(); });
}

void Bot::Log(std::string_view text) const {
  game_.platform.log.Line(Join("BotLog: ", text));
}

void Bot::LogAfterStep(std::string_view text) const {
  Log(run_.previous.empty() ? std::string(text) : Join("after ", run_.previous, ", ", text));
}

void Bot::Start() {
  if (running_ || !game_.GetChapter()) return;
  run_ = {};
  running_ = true;
  next_ = 0;
  game_.platform.speed = settings_.speed;
  hands_.Chapter().ui.hud.inventory.SetHidesItself(false, true);
  Log(Join("BotStart ", hands_.Chapter().rooms.Current()));
}

void Bot::Stop() {
  if (!running_) return;
  Log("BotStop");
  running_ = false;
  game_.platform.speed = 1;
  TakePicture("stop");
  if (settings_.start > 0) game_.platform.device.quit = true;
}

void Bot::RestartChapter() {
  Stop();
  game_.SwitchTo(game_.profile.Current().chapter);
}

// Do shares run_ with the bot's own acts. An item that it takes is released by OnFrame, which
// looks at drops_ even when the bot isn't running.
void Bot::FindNext() {
  if (game_.GetChapter()) Do(hands_.NextFind());
}

void Bot::OnFrame() {
  if (acting_ || !game_.GetChapter()) return;  // a handler may let the game go on
  const double now = game_.platform.scene.Now();
  if (starts_at_ >= 0 && now >= starts_at_) StartByItself();
  if (hint_picture_at_ >= 0 && now >= hint_picture_at_) {
    hint_picture_at_ = -1;
    TakePicture("hint");
  }
  if (now < next_ || !(running_ || drops_)) return;
  // Set before the act, because Do may put another time here: by default acts are 1 apart, but a
  // taken item is released after 0.65.
  next_ = now + settings_.step_wait;
  if (std::exchange(drops_, false)) return game_.platform.pointer.Release();
  acting_ = true;
  Act();
  acting_ = false;
}

// Comes back after each start_wait until a chapter is open. In the menu it waits for a profile,
// then switches to the chapter of the key, and a later call starts the bot there. A number without
// a key ends the attempts, since starts_at_ stays at -1.
void Bot::StartByItself() {
  starts_at_ = -1;
  if (!hands_.Chapter().IsInMenu()) return Start();
  if (game_.platform.profiles.Current().empty()) {  // somebody has to give a name first
    starts_at_ = game_.platform.scene.Now() + start_wait;
    return;
  }
  const DeveloperKey* key = game_.FindDeveloperKey(settings_.start);
  if (!key) return Log(Join("bot.start: ", std::to_string(settings_.start), " is no chapter key"));
  game_.SwitchTo(key->chapter, std::to_string(settings_.start));
  starts_at_ = game_.platform.scene.Now() + start_wait;
}

// One thing to do, or to wait for.
void Bot::Act() {
  if (hands_.Chapter().rooms.Current() == "rm_credits") {
    LogAfterStep("the story has ended");
    return Stop();
  }
  if (IsLocked()) {
    // With a limit of 100, the first 100 locked acts in a row only wait. From the 101st on, each
    // asks the lock handler of the last step, and the bot stops when there is none or it answers
    // false.
    if (run_.locked <= settings_.game_lock_check_max || Ask(lock_, run_.previous)) return;
    LogAfterStep("the game stays locked (bot.game_lock_check_max)");
    return Stop();
  }
  const std::string event = NextEvent();
  // While this handler answers true, the act ends before IsStuckOn and doesn't count towards
  // giving the step up.
  if (Ask(force_, event)) return Log(Join(event, " is left to its handler"));
  if (Hint(event)) return;
  if (IsStuckOn(event)) {
    if (event.empty()) return GiveUpWaiting();
    Log(Join("the bot is stuck at ", event, " (bot.game_prg_repiats_count)"));
    return Skip(event);
  }
  if (!LetsGo() && !event.empty()) Work(event);
}

// Counts locked acts in a row; a free one sets the count to 0. With game_prg_repiats_count at 50,
// an open conversation gets clicks in the middle while the count is below 25. After that Answer is
// called, and its true counts as locked too.
bool Bot::IsLocked() {
  const bool listens =
      hands_.Chapter().ui.conversation.IsShown() && run_.locked < settings_.game_prg_repiats_count / 2;
  bool locked = hands_.IsBusy();
  if (listens) {
    game_.platform.pointer.Click(middle);
  } else if (hands_.Answer()) {
    locked = true;
  }
  run_.locked = locked ? run_.locked + 1 : 0;
  return locked;
}

std::string Bot::NextEvent() const {
  if (std::string search = hands_.OpenSearch(); !search.empty()) return search;
  // One that was only marked as won stays open, and is left.
  std::string puzzle = hands_.OpenPuzzle();
  if (!puzzle.empty() && !hands_.Chapter().Done(puzzle)) return puzzle;
  const HintRecord* hint = hands_.NextHint(run_.passed_over);
  return hint ? hint->event : "";
}

bool Bot::IsStuckOn(const std::string& event) {
  if (event != run_.event) {
    // Something has happened: other ways may be open now.
    if (!run_.event.empty() && hands_.Chapter().Done(run_.event)) run_.passed_over.clear();
    run_.event = event;
    run_.acts = 0;
    run_.tried.clear();
  }
  // At 50, the 51st act is stuck. Do sets the count back when it tries a new thing, and Skip when
  // a step is given up.
  return ++run_.acts > settings_.game_prg_repiats_count;
}

// No hint leads on, and nothing comes by itself.
void Bot::GiveUpWaiting() {
  const Story& chapter = hands_.Chapter();
  // With no_hint_skip each such step is only logged, and then the bot stops. Without it the first
  // one is skipped; as Skip sets acts to 0, the next gets a full wait of its own.
  for (const Step& step : chapter.progress.steps) {
    if (chapter.Done(step.event) || !chapter.IsDue(step.event) || chapter.rules.steps.HintOf(step.event))
      continue;
    Log(Join("no hint shows ", step.event));
    if (!settings_.no_hint_skip) return Skip(step.event);
  }
  LogAfterStep("no hint leads on");
  Stop();
}

// What is left in the hand goes back after a while.
bool Bot::LetsGo() {
  // True means that this act is used up. With an item in the hand, the first two acts wait, the
  // third releases it, and the fourth sets the count back and lets the work go on even if the item
  // is still there.
  Pointer& pointer = game_.platform.pointer;
  if (!pointer.Dragged() || run_.carried == longest_carrying) {
    run_.carried = 0;
    return false;
  }
  if (++run_.carried == longest_carrying) {
    LogAfterStep(Join(pointer.Dragged().Name(), " is still in the hand"));
    pointer.MoveTo(nowhere);
    pointer.Release();
  }
  return true;
}

bool Bot::Hint(const std::string& event) {
  const std::string where = Join(PlaceNow(hands_.Chapter()), " ", event);
  const Object button = game_.platform.scene.Find(hint_button);
  if (!settings_.hint_on_step || event.empty() || where == run_.hinted_at || !hands_.PointOn(button))
    return false;
  run_.hinted_at = where;
  hands_.Chapter().ui.hud.hint_button.Reload(0);
  hands_.Press(button);
  if (settings_.hint_screenshot_time >= 0) {
    hint_picture_at_ = game_.platform.scene.Now() + settings_.hint_screenshot_time;
  }
  return true;
}

void Bot::Work(const std::string& event) {
  run_.previous = event;
  if (event == hands_.OpenSearch()) {
    if (!AskAction(event)) Do(hands_.NextFind());
  } else if (event == hands_.OpenPuzzle()) {
    if (!AskAction(event)) hands_.Chapter().rules.puzzles.Skip();
  } else {
    FollowHint(*hands_.Chapter().rules.steps.HintOf(event));
  }
}

void Bot::FollowHint(const HintRecord& hint) {
  const Hands::Shown shown = hands_.Follow(hint);
  if (!shown.is_step) {
    if (Do(shown.move)) return;
    Log(Join(hint.event, " is passed over: the bot can't get to ", hint.room));
    run_.passed_over.insert(hint.event);
    return;
  }
  // The step itself waits until nothing here is left to touch, at one thing per act.
  if (AskAction(hint.event) || TouchSomething(game_.platform.scene.Find(PlaceNow(hands_.Chapter())))) return;
  const bool clicks_first = shown.move.target && run_.use_clicks < settings_.use_place_clicks;
  // With use_place_clicks at 1, one act counts to 1 and clicks the target; the next sets the count
  // to 0 and uses the item. A click that fails goes straight on to the use.
  run_.use_clicks = clicks_first ? run_.use_clicks + 1 : 0;
  if (clicks_first && hands_.Press(shown.move.target)) return;
  if (!Do(shown.move)) {
    Log(Join(FailureOf(hint.type), hint.event));
    return Skip(hint.event);
  }
  if (settings_.screenshot_steps_wait > 0 && ++run_.steps_to_picture >= settings_.screenshot_steps_wait) {
    run_.steps_to_picture = 0;
    TakePicture(hint.event);
  }
}

// Clicks the next thing that it hasn't clicked often enough.
bool Bot::TouchSomething(Object place) {
  if (settings_.all_objs_touch <= 0) return false;
  for (const Object thing : place.Children()) {
    if (!thing.Input() || IsGate(thing.Name())) continue;
    // Counted by name for the whole run, and only after a press that worked. A thing that has had
    // its clicks, or can't be pressed, still has its children searched.
    if (thing.Get(Touch::Press) && run_.touched[thing.Name()] < settings_.all_objs_touch &&
        hands_.Press(thing)) {
      ++run_.touched[thing.Name()];
      return true;
    }
    if (TouchSomething(thing)) return true;
  }
  return false;
}

// False when it can't be done, or has been tried too often.
bool Bot::Do(const Move& move) {
  if (!move.obstacle.empty()) {
    Log(move.obstacle);
    return false;
  }
  if (!move.thing) return true;
  const std::string what = Join(move.thing.Name(), " ", move.target.Name());
  // The exchange gives the pair of the last call while it stores this one. The same pair adds 1,
  // another starts at 1; with clicks_before_stop at 6, the seventh in a row is refused.
  run_.clicks = what == std::exchange(run_.clicked, what) ? run_.clicks + 1 : 1;
  // Buttons of the interface may be pressed as often as it takes.
  const bool is_in_story = move.target || move.thing.IsWithin(hands_.Chapter().level_layer);
  if (is_in_story && run_.clicks > settings_.clicks_before_stop) {
    Log(hands_.ObstacleOn(move.thing));
    return false;
  }
  // A pair not yet tried for this event counts as progress, so the limit in IsStuckOn runs over
  // repeats only.
  if (run_.tried.insert(what).second) run_.acts = 0;
  if (!move.target) {
    hands_.Press(move.thing);  // what lies over it may go by itself
  } else if (hands_.TakeTo(move.thing, move.target.OnField())) {
    drops_ = true;
    next_ = game_.platform.scene.Now() + drop_wait;
  }
  return true;
}

// The step could not be done by playing.
void Bot::Skip(const std::string& event) {
  run_.acts = run_.clicks = 0;
  if (Ask(stack_, event)) return;
  if (!settings_.allow_skip) {
    Log(Join(event, " can't be played, and the bot may not skip it (bot.allow_skip)"));
    return Stop();
  }
  Log(Join(event, " can't be played, so it is skipped"));
  Story& chapter = hands_.Chapter();
  // A puzzle gets the game's skip once per run. If it is still open when it is given up again,
  // insert gives false and the event is finished directly.
  if (chapter.ui.hud.task_panel.IsShown() && event == hands_.OpenSearch()) {
    chapter.rules.searches.FindAll();
  } else if (event == hands_.OpenPuzzle() && run_.skipped.insert(event).second) {
    chapter.rules.puzzles.Skip();  // its end leads on from there
  } else {
    chapter.Finish(event);
  }
}

void Bot::TakePicture(std::string_view what) {
  if (settings_.pictures.empty()) return;
  std::error_code error;
  std::filesystem::create_directories(settings_.pictures, error);
  char number[16];
  std::snprintf(number, sizeof number, "%05d_", ++pictures_);
  const std::filesystem::path file = settings_.pictures / Join(number, what, ".png");
  if (!game_.platform.screen.save_picture(file)) Log(Join("the picture can't be saved: ", file.string()));
}

// False when there is no handler or it did nothing. One that throws stops the bot and counts as
// true, so that the caller doesn't go on with the step.
bool Bot::Ask(const Handlers& handlers, std::string_view event) {
  const auto found = handlers.find(event);
  if (found == handlers.end()) return false;
  try {
    return found->second();
  } catch (const std::exception& error) {
    Log(Join("the handler for ", event, " failed: ", error.what()));
    Stop();
    return true;
  }
}

bool Bot::AskAction(const std::string& event) {
  const std::string clicker = game_.platform.options.Entry(Join("bot.clicker.", event));
  // An entry goes before a handler and always gives true, so the bot does nothing here. Its acts
  // still count, and a step that stays open is given up by IsStuckOn.
  if (clicker.empty()) return Ask(action_, event);
  if (told_clickers_.insert(event).second) {
    Log(Join(event, " is left to bot.clicker:\n", clicker));
  }
  return true;
}

}  // namespace wendlecott
