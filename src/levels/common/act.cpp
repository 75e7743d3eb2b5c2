/*
 * Makes the acts that a scene is told with, and runs them one after the other. Perform() hands
 * each act a callback that starts the next, so the chain goes on just when an act calls it. Films
 * and conversations first wait until nobody else is telling something. A closer look moves and
 * scales the room itself, either told like a film that can be skipped, or as a short look that a
 * press cuts off.
 */
#include "levels/common/act.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "core/names.h"
#include "interface/ui.h"
#include "levels/common/motions.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr const char* back_timer = "closer_steps_back";

void PerformFrom(Story& story, const Acts& acts, std::size_t next, Callback end) {
  // After three acts this is called with next == 3, and there the end runs; an empty list gets
  // here at once. The list is held by reference from act to act, so it must stay where it is until
  // then.
  if (next == acts.size()) {
    if (end) end();
    return;
  }
  acts[next](story, [&story, &acts, next, end = std::move(end)] { PerformFrom(story, acts, next + 1, end); });
}

// What stays in its place while the room grows around it. A film has its thing in the middle of what the line
// of text leaves free, as far as the room reaches.
Vec StandsStill(Story& story, const Closer& closer) {
  constexpr Vec middle = {Screen::middle.x, 322};
  constexpr double margin = (Screen::wide_width - Screen::field_width) / 2;
  const Vec at = closer.object.empty() ? closer.at : story.scene[closer.object].Position();
  if (closer.film.empty()) return at;
  // Solved for the point that brings `at` to the middle. For y = 330 and scale 1.2 it is (396 -
  // 322) / 0.2 = 370, and 330 * 1.2 - 370 * 0.2 = 322. The scale of a film must not be 1, as this
  // divides by scale - 1.
  const Vec still = (at * closer.scale - middle) * (1 / (closer.scale - 1));
  // A still point beyond the room would pull an edge of the grown room into sight. So a thing near
  // the edge may stand off the middle.
  return {std::clamp(still.x, -margin, Screen::field_width + margin),
          std::clamp(still.y, 0.0, Screen::field_height)};
}

// They would lie over what the player is shown.
void ShowSparkles(Story& story, Object room, bool are_shown) {
  constexpr double fade_time = 0.2;
  for (const Object thing : room.Children()) {
    const std::string sparkles = Join("gfx_", GetObjectName(thing.Name()), "_focus");
    // The bool serves as the alpha, 1 or 0.
    story.scene.Find(sparkles).FadeTo(are_shown, fade_time);
  }
}

void StepBackAfter(Story& story, Object room, double seconds, double back) {
  const auto step_back = [&story, room, back] {
    story.PlaySound("zoom_out");
    ShowSparkles(story, room, true);
    room.Animate(Property::Position, {{back, softly, 0, 0}});
    room.Animate(Property::Scale, {{back, softly, 1, 1}});
  };
  // The name lets TellCloser() cancel the way back, and WatchCloser() sets it again under the same
  // name when a press comes.
  story.timers.Delay(seconds, step_back, back_timer);
}

// There and back, in so many seconds.
double StepCloser(Story& story, Object room, const Closer& closer) {
  // A point p is seen at p * scale + shift. With x = 500 and scale 1.2 the shift is -100, and 600
  // - 100 = 500 stays in its place.
  const Vec shift = StandsStill(story, closer) * (1 - closer.scale);
  story.PlaySound("zoom_in");
  ShowSparkles(story, room, false);
  for (const std::string& sound : closer.sounds) story.PlaySound(sound);
  room.Animate(Property::Position, {{closer.there, softly, shift.x, shift.y}});
  room.Animate(Property::Scale, {{closer.there, softly, closer.scale, closer.scale}});
  const double leaves = closer.there + closer.rests;
  StepBackAfter(story, room, leaves, closer.back);
  // With the default times this is 0.4 + 1.6 + 0.4 = 2.4 seconds.
  return leaves + closer.back;
}

void TellCloser(Story& story, const Closer& closer, const Callback& end) {
  constexpr double cut_off_time = 0.2;
  constexpr const char *line_timer = "closer_line", *end_timer = "closer_ends";
  const Object room = story.scene[story.rooms.Current()];
  VideoDialog& dialog = story.ui.films;
  // Both ways out come through here, the end timer and a skip. The timers are cancelled first, or
  // a skip would be followed by the end timer, and the next act would be started twice.
  const auto go_on = [&story, &dialog, room, end] {
    for (const char* timer : {back_timer, line_timer, end_timer}) story.timers.Cancel(timer);
    // A skip can come halfway in or out, so the room is set straight back from wherever it is.
    room.Stop(Property::Position).Stop(Property::Scale).SetPosition({}).SetScale(1);
    ShowSparkles(story, room, true);
    dialog.Hide();
    end();
  };
  const std::string sound = closer.film_sound, voice = Join(closer.film, "_voice");
  dialog.Show("", [&story, sound, voice, go_on] {
    story.audio.Stop(AudioChannel::Effects, sound, cut_off_time);
    story.audio.Stop(AudioChannel::Voice, voice, cut_off_time);
    go_on();
  });
  story.audio.Play(AudioChannel::Effects, sound);
  story.audio.Play(AudioChannel::Voice, voice);
  story.timers.Delay(StepCloser(story, room, closer), go_on, end_timer);
  const Subtitle& line = closer.line;
  const auto show_line = [&story, &dialog, &line] {
    dialog.ShowLine(line.text);
    const double seconds = line.until - line.from;
    // One name serves for the line's coming and its going, since the second is set when the first
    // has run; go_on cancels whichever is waiting.
    story.timers.Delay(
        seconds, [&dialog] { dialog.HideLine(); }, line_timer);
  };
  story.timers.Delay(line.from, show_line, line_timer);
}

// A click ends it as soon as the thing was seen, and counts then.
void WatchCloser(Story& story, const Closer& closer, const Callback& end) {
  constexpr double seen_for = 0.3, back = 0.2;
  const Object room = story.scene[story.rooms.Current()];
  const auto leave_after = [end](double seconds, InputLock lock) {
    lock->Countdown(seconds, [lock, end]() mutable {
      // The countdown holds the lock, which keeps the player's input locked until here. It is let
      // go before the end is called, so the next act does not begin under it.
      lock.reset();
      end();
    });
  };
  const auto keep_press = [&story, room] { story.locks.CatchPress(Locks::Halves::Together, room); };
  const InputLock lock = story.locks.Lock();
  const double seen_at = story.scene.Now() + closer.there + seen_for;
  leave_after(StepCloser(story, room, closer), lock);
  // The lock keeps this handler, so the handler holds it weakly; a shared pointer would make a
  // ring in which neither is ever freed.
  lock->On(Touch::Press, [=, &story, lock = std::weak_ptr(lock)] {
    if (story.platform.pointer.IsSecondClick()) return;
    keep_press();
    lock.lock()->On(Touch::Press, keep_press);
    // The thing counts as seen 0.3 s after the room has arrived. With a way of 0.4 s, a press at
    // 0.2 s waits 0.5 s more, and one at 1 s steps back at once.
    const double wait = std::max(0.0, seen_at - story.scene.Now());
    StepBackAfter(story, room, wait, back);
    leave_after(wait + back, lock.lock());
  });
}

}  // namespace

void Perform(Story& story, const Acts& acts, Callback end) {
  PerformFrom(story, acts, 0, std::move(end));
}

const Act* FirstSeen(const Acts& acts) {
  const auto first = std::ranges::find(acts, true, &Act::takes_time);
  return first == acts.end() ? nullptr : &*first;
}

Act Film(const std::string& name, std::string sound, std::vector<Shot> shots) {
  // Read before the shots are moved into the act below. A film needs at least one shot, as front()
  // has no meaning for an empty list.
  const bool hides_room = !shots.front().picture.empty();
  Act film = [voice = Join(name, "_voice"), sound = std::move(sound), shots = std::move(shots)](
                 Story& story, Callback end) {
    story.rules.turn.WhenNobodyTells([=, &story] {
      story.audio.PlayFilm(sound, voice);
      // Runs for a film that ran out as for one that was skipped, so the sound stops either way
      // before the next act.
      story.ui.films.PlayFilm(shots, [&story, end](bool) {
        story.audio.StopFilm();
        end();
      });
    });
  };
  film.told_by = "film";
  film.hides_room = hides_room;
  return film;
}

Act Talk(Conversation conversation) {
  Act talk = [conversation = std::move(conversation)](Story& story, Callback end) {
    // A copy, so the act keeps its conversation without an end and can be performed again with
    // another one.
    Conversation with_end = conversation;
    with_end.end = std::move(end);
    story.rules.turn.WhenNobodyTells([&story, with_end = std::move(with_end)] {
      KeepMusic(story);
      story.rules.dialogues.Start(with_end);
    });
  };
  talk.told_by = "conversation";
  return talk;
}

Act LookCloser(Closer closer) {
  return [closer = std::move(closer)](Story& story, const Callback& end) {
    if (!closer.film.empty()) {
      return story.rules.turn.WhenNobodyTells([&story, &closer, end] { TellCloser(story, closer, end); });
    }
    // The remark comes as the room arrives. A press cannot end the look before that, since it
    // waits until 0.3 s later.
    story.timers.Delay(closer.there, [&story, remark = closer.remark] {
      if (!remark.empty()) story.rules.remarks.Show(remark);
    });
    WatchCloser(story, closer, end);
  };
}

Act Wait(double seconds) {
  return [seconds](Story& story, Callback end) { HoldPlayer(story, seconds, std::move(end)); };
}

Act OnceAll(std::vector<std::string> done, Act act) {
  // Asked when the act's turn comes, not when the table is made. If something has not happened
  // yet, the next act begins at once.
  Act last = [=](Story& story, const Callback& end) { story.AllDone(done) ? act(story, end) : end(); };
  // The lambda above takes a callback and would count as taking time even around Say().
  // FirstSeen() needs the value of the act inside.
  last.takes_time = act.takes_time;
  last.told_by = act.told_by;
  last.hides_room = act.hides_room;
  return last;
}

Act Say(std::string remark) {
  return [remark = std::move(remark)](Story& story) { story.rules.remarks.Show(remark); };
}

Act PlaySound(std::string sound) {
  return [sound = std::move(sound)](Story& story) { story.PlaySound(sound); };
}

Act Music(std::string piece, double seconds) {
  return [piece = std::move(piece), seconds](Story& story) { story.audio.PlayMusic(piece, seconds); };
}

void KeepMusic(Story& story) {
  if (story.audio.Playing(AudioChannel::Rotation).empty()) story.audio.PlayMusic();
}

Act Silence() {
  return [](Story& story) { story.audio.StopAmbience(); };
}

Act Goal(std::string goal) {
  return [goal = std::move(goal)](Story& story, Callback end) { story.ui.objective.Set(goal, end); };
}

Act GoalDone(std::string goal, std::string next) {
  return [goal = std::move(goal), next = std::move(next)](Story& story, Callback end) {
    story.ui.objective.Reach(goal, end, next);
  };
}

Act DiaryPage(int page) {
  return [page](Story& story) { story.rules.diary.Add(page); };
}

Act Lesson(std::string page) {
  return [page = std::move(page)](Story& story) { story.rules.tutorial.Show(page); };
}

Act GoTo(std::string room) {
  return [room = std::move(room)](Story& story) { story.rooms.GoTo(room); };
}

Act OpenCloseUp(std::string name) {
  return [name = std::move(name)](Story& story) {
    const Object way = story.scene[GateToCloseUp(GetObjectName(story.rooms.Current()), name)];
    // Calls the way's own press handler, so the close-up opens just as by a click. Without such a
    // way nothing happens, and the next act begins.
    if (way) way.Get(Touch::Press)(way);
  };
}

Act CloseCloseUp() {
  return [](Story& story, Callback end) {
    story.rules.gates.CloseCloseUp();
    // CloseCloseUp() is given no callback, so the time of the zoom is waited out here before the
    // next act.
    HoldPlayer(story, CloseUps::zoom_time, std::move(end));
  };
}

Act EndChapter(std::string next, std::string room) {
  return [next = std::move(next), room = std::move(room)](Story& story) {
    // The table is filled in before the switch, so the new chapter and its room are already set
    // when the game turns to it.
    ProgressTable& table = story.progress.Table();
    table.chapter = next;
    table.currentroom = room;
    story.game.SwitchTo(next);
  };
}

}  // namespace wendlecott
