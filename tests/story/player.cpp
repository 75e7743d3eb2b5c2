/*
 * Turns wishes such as a click or a way to a room into pointer events on a simulated platform, and
 * moves the clock between them. Hands says where a thing can be pressed and what comes next; the
 * methods here carry that out and then mostly call Settle, so the next wish meets a game at rest.
 * Whatever can't be reached or lasts too long ends in Stuck, with limits in game time.
 */
#include "story/player.h"

#include <algorithm>
#include <iostream>
#include <set>

#include "core/names.h"
#include "interface/ui.h"
#include "levels/chapters.h"
#include "services/rules.h"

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

// Tells each recording that is heard, once.
class SoundList : public SoundOutput {
 public:
  void Play(Channel channel, const std::string& name, bool, double) override {
    constexpr const char* kinds[] = {"effect", "ambience", "music", "voice"};
    // A name without a recording can't be heard and is not remembered either. The insertion
    // succeeds only for a new pair of channel and name, which keeps repeats quiet.
    if (recordings_.Find(channel, name).empty() || !told_.insert({channel, name}).second) return;
    // The channel's value is the index, so the order of kinds has to follow Channel.
    std::cout << kinds[static_cast<std::size_t>(channel)] << '\t' << name << '\n';
  }
  void Stop(Channel, const std::string&, double) override {}
  void StopAll() override {}
  void PauseAll(bool) override {}
  void SetVolume(Channel, double) override {}

 private:
  const Recordings recordings_{Options().assets};
  std::set<std::pair<Channel, std::string>> told_;
};

}  // namespace

StoryPlayer::StoryPlayer(const Wishes& wishes)
    : platform(OptionsFor(wishes)), game(platform, MakeChapter), hasty_(wishes.hasty), quick_(wishes.quick) {
  if (wishes.sounds) {
    // Static, so that it outlives each player and a sound heard in one game is not told again in
    // the next.
    static SoundList list;  // of all players
    platform.sound.SetOutput(&list);
  }
  // A folder with a current profile goes on with it, and the wished mode is then ignored.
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
  // A popup that lies over a thing goes by itself, unless the pointer rests on it.
  for (int waits = 0; waits < 8 && !hands.PointOn(object); ++waits) {
    platform.pointer.MoveTo(beside_all);
    platform.Advance(1);
  }
  const std::optional<Vec> point = hands.PointOn(object);
  if (!point) throw Stuck(hands.ObstacleOn(object));
  return *point;
}

void StoryPlayer::Press(Object object) {
  const Vec place = PointOn(object);
  platform.pointer.Click(place);
  if (hasty_) {
    platform.Advance(step);
    // The second click goes to the same place without a new look, so it hits whatever lies there a
    // quarter of a second later.
    platform.pointer.Click(place);
  }
  platform.Advance(step);
}

// Rest means three steps in a row in which nothing was busy and nothing had to be answered, so
// even an idle game costs 0.75 seconds. Busy is read before Answer acts, and Answer is tried in
// each step, busy or not.
void StoryPlayer::Settle() {
  const double start = Time();
  int quiet = 0;
  while (quiet < 3) {
    platform.Advance(step);
    const bool busy = hands.IsBusy();
    quiet = hands.Answer() || busy ? 0 : quiet + 1;
    if (Time() - start > patience) throw Stuck("the game never comes to rest");
  }
}

void StoryPlayer::GoOn(const std::function<Move()>& next) {
  constexpr double reading_time = 8;  // in which the story may go on by itself
  const double start = Time();
  // The next move is asked for anew after each press, so the way is planned from where the player
  // really is. A move without a thing just waits: an obstacle is borne for 8 seconds, the whole
  // way for 900.
  for (Move move = next(); !move.arrived; move = next()) {
    if (!move.obstacle.empty() && Time() - start > reading_time) throw Stuck(move.obstacle);
    if (Time() - start > 10 * patience) throw Stuck("the way never ends");
    if (move.thing) Press(move.thing);
    Settle();
  }
}

void StoryPlayer::GoTo(std::string_view room, std::string_view closeup) {
  GoOn([&] { return hands.Towards(room, closeup); });
}

void StoryPlayer::Click(std::string_view object) {
  const Object thing = Find(object);
  const bool can_come_back = Chapter().closeups.IsAnyOpen();
  can_come_back && quick_ ? PressOnTheWay(thing) : Press(thing);
  Settle();
}

// The point is taken while the close-up is open and used again 0.3 seconds after the click that
// leads back, without asking whether the thing can be reached yet. That is the press of a player
// who knows the place by heart.
void StoryPlayer::PressOnTheWay(Object object) {
  constexpr double on_the_way = 0.3;
  const std::string room = Chapter().rooms.Current(), closeup = Chapter().closeups.Current();
  const Vec place = PointOn(object);
  Chapter().closeups.Close();
  Settle();
  const Move way = hands.Towards(room, closeup);
  if (way.arrived) return Press(object);  // the story leads back there by itself
  // A remark could lie over the way back.
  Chapter().ui.remark_bar.Hide();
  platform.pointer.Click(PointOn(way.thing));
  platform.Advance(on_the_way);
  platform.pointer.Click(place);
}

void StoryPlayer::Drop(std::string_view item, std::string_view target) {
  // Only things from the bar need a way to them first; others must be in reach already.
  if (GetObjectPrefix(item) == "inv") GoOn([&] { return hands.TowardsItem(item); });
  Drag(Find(item), Find(target));
  Settle();
}

void StoryPlayer::Drag(Object thing, Object target) {
  DragBy(thing, {target.OnField()});
}

// Through these points of the field, in small moves.
void StoryPlayer::DragBy(Object thing, const std::vector<Vec>& way) {
  constexpr int moves = 8;
  platform.pointer.MoveTo(PointOn(thing));
  platform.pointer.Press();
  for (const Vec to : way) {
    const Vec from = platform.pointer.OnField();
    for (int i = 1; i <= moves; ++i) {
      // Each leg starts where the pointer is and is cut in eight: over 80 units it moves 10 at a
      // time and takes 0.24 seconds.
      platform.pointer.MoveTo(from + (to - from) * (1.0 * i / moves));
      platform.Advance(0.03);
    }
  }
  platform.pointer.Release();
}

void StoryPlayer::SearchOnce() {
  if (hands.Answer()) platform.Advance(step);  // a remark may lie over the things
  const Move find = hands.NextFind();
  if (find.target) {
    Drag(find.thing, find.target);
  } else if (find.thing) {
    Press(find.thing);
  }
}

void StoryPlayer::Search(std::string_view win) {
  const double start = Time();
  const std::string chapter = Chapter().name;  // the win of a replay leads out of it
  while (Chapter().name == chapter && !IsDone(win)) {
    SearchOnce();
    // One second passes in any case, and more while the story is locked, so that the next find is
    // not tried in the middle of an effect.
    do {
      platform.Advance(1);
    } while (Chapter().locks.IsLocked() && Time() - start < 10 * patience);
    if (Time() - start > 10 * patience) throw Stuck("the search does not end");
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
  const HintRecord* hint = hands.NextHint();
  if (!hint) return {};
  // Copied, because the answer is given after the press, when the story may have moved on.
  const std::string event = hint->event;
  const auto [move, is_step, travel] = hands.Follow(*hint);
  // The order of the cases matters: travel needs the button itself, a drop fetches its item on the
  // way, and an item panel is approached by GoTo in one go. What remains is a single press. With
  // neither thing nor obstacle it only settles, and the event still counts as a try for
  // HintFollower.
  if (!travel.empty()) {
    // The button offers to travel there.
    while (!Chapter().ui.hud.hint_button.IsCharged()) platform.Advance(10);
    Press(Find("obj_int_button_hint_button"));
  } else if (is_step && hint->type == HintType::Use) {
    Drop(hint->inv_obj, hint->use_place);
  } else if (!is_step && GetObjectPrefix(hint->closeup) == "deploy") {
    GoTo("", hint->closeup);
  } else if (move.thing) {
    Press(move.thing);
  } else if (!move.obstacle.empty()) {
    throw Stuck(move.obstacle);
  }
  Settle();
  return event;
}

std::vector<std::string> StoryPlayer::Look() {
  platform.pointer.MoveTo(beside_all);  // nothing shines under the pointer there
  platform.Advance(1);
  // What slides in lies over small things for a while.
  for (SlidePopup* notice : Chapter().ui.hud.notices) notice->Hide();
  platform.Advance(1);
  std::vector<std::string> seen;
  const Object room = platform.scene[Chapter().rooms.Current()];
  const std::function<void(Object, double)> look = [&](Object object, double alpha) {
    // Alpha is multiplied down from the parents: 0.1 on a group and 0.05 on its child give 0.005,
    // which counts as unseen. An animated alpha counts as 1, so the list doesn't depend on the
    // moment of the look.
    alpha *= object.IsAnimated(Property::Alpha) ? 1 : object.Alpha();  // what comes and goes is there
    if (!object.Visible() || alpha < 0.01 || object.Name().ends_with("_focus")) return;  // lights pulse
    if (!object.Picture().empty()) seen.push_back(Join(object.Name(), " shows ", object.Picture()));
    for (const Object child : object.Children()) look(child, alpha);
  };
  look(room, 1);
  std::set<std::string> takers;
  // The field is probed every 18 units, 75 columns by 43 rows, so something smaller can slip
  // through. The set keeps each taker once.
  for (int x = -160; x < 1190; x += 18) {
    for (int y = 6; y < 768; y += 18) {
      const Object taker = platform.scene.TakerAt({x * 1.0, y * 1.0});
      // Buttons and popups of the interface come and go by themselves.
      if (taker && taker.IsWithin(Chapter().level_layer)) takers.insert(taker.Name());
    }
  }
  for (const std::string& taker : takers) seen.push_back(Join(taker, " takes the pointer"));
  for (const Step& step_done : Chapter().progress.steps) {
    // An item is looked for under the name of a step's event, with its prefix replaced by inv_.
    const std::string item = Join("inv_", GetObjectName(step_done.event));
    if (Chapter().ui.hud.inventory.Has(item)) seen.push_back(Join(item, " is in the bar"));
  }
  // Sorted, so that two looks can be compared whatever the order in the scene.
  std::sort(seen.begin(), seen.end());
  return seen;
}

}  // namespace wendlecott
