/*
 * Moves the player between rooms and close-ups, clearing the hint lights first. When the work of a
 * close-up is done, CheckCloseUp removes its gate, and LeaveSoon waits until the deed has been
 * seen before it calls CloseCloseUp. That notes where and when the close-up went, and Leave uses
 * both to judge whether a press was still meant for it.
 */
#include "services/gates.h"

#include <algorithm>
#include <utility>

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

constexpr std::string_view deed = "deed_is_seen";

}  // namespace

Gates::Gates(Chapter& chapter, Ui& ui, HintEffects& effects, Collections& collections)
    : chapter_(chapter), ui_(ui), effects_(effects), collections_(collections) {
  mode_ = chapter.mode_changed.Subscribe([this](GameMode) {
    for (const Object sparkles : sparkles_) sparkles.SetVisible(Allows(chapter_.profile(), Help::Sparkles));
  });
  closing_ = chapter.closeups.closing.Subscribe([this](const std::string& closeup) { left_ = closeup; });
  // A press that "subroom_input" takes is kept for later when the close-up that closed last is
  // finished, so that the room can still get it.
  presses_ = chapter.platform.pointer.pressed.Subscribe([this](Object taker) {
    if (taker == chapter_.scene["subroom_input"] && IsFinished(left_))
      chapter_.platform.pointer.KeepForLater();
  });
}

void Gates::GoTo(std::string_view name) {
  effects_.Clear();
  chapter_.rooms.GoTo(name);
}

void Gates::Leave(std::string_view name) {
  const Pointer& pointer = chapter_.platform.pointer;
  const double later = pointer.PressedTime() - closed_at_;
  // A press inside the closed area counts for the close-up within hand::reaction of its closing,
  // one beside it within hand::glance.
  const bool means_closeup =
      later < (closed_area_.Contains(pointer.OnField()) ? hand::reaction : hand::glance);
  if (!chapter_.rooms.IsSwitching() && !means_closeup) GoTo(name);
}

void Gates::OpenCloseUp(std::string_view closeup, Zoom zoom) {
  effects_.Clear();
  chapter_.closeups.Open(Join("zz_", closeup), zoom);
}

void Gates::CloseCloseUp() {
  const Object closeup = chapter_.scene.Find(chapter_.closeups.Current());
  if (!closeup) return;
  // Noted before Close, while the close-up can still be measured.
  closed_area_ = Rect::Centred(closeup.Size(), closeup.OnField());
  closed_at_ = chapter_.scene.Now();
  chapter_.closeups.Close();
}

Object Gates::LightOf(Object gate) const {
  const Object light = chapter_.scene.Find(Join(gate.Name(), "_focus"));
  return light ? light : gate;
}

void Gates::BindHover(Object gate, Cursor cursor, Callback tells) {
  // The light of an exit comes and goes by itself.
  const bool lights = GetObjectPrefix(gate.Name()) != "grm";
  // A gate without a light of its own is itself faded in and out, so it starts unseen here.
  LightOf(gate).SetAlpha(0);
  gate.On(Touch::Enter, [this, gate, lights, cursor, tells = std::move(tells)] {
    chapter_.SetCursorAlways(cursor);
    if (lights) FadeFocus(LightOf(gate), true);
    tells();
  });
  gate.On(Touch::Leave, [this, gate, lights] {
    chapter_.SetCursorAlways(Cursor::Default);
    if (lights) FadeFocus(LightOf(gate), false);
    ui_.tooltip.Hide();
  });
}

std::string Gates::AddSparkles(Object gate) {
  const std::string name = Join("gfx_", GetObjectName(gate.Name()));
  // The game mode shows or hides the outer object, the gate's own state the inner one.
  const Object sparkles = gate.Add({.name = Join(name, "_focus"), .depth = 1, .input = false});
  sparkles_.push_back(sparkles);
  sparkles.Add({.name = name, .kind = Kind::Particles, .size = gate.Size() * 0.8, .alpha = 0.7});
  return name;
}

void Gates::SetWork(std::string_view closeup, std::vector<std::string> events, int coin) {
  work_[std::string(closeup)] = {std::move(events), coin};
}

bool Gates::IsFinished(std::string_view closeup) const {
  const auto found = work_.find(closeup);
  if (found == work_.end()) return false;
  const Work& work = found->second;
  // Coin 0 asks for nothing, and in the standard edition HasCoin answers true, so there the events
  // alone decide.
  return chapter_.progress.AreAllDone(work.events) && (work.coin == 0 || collections_.HasCoin(work.coin));
}

void Gates::CheckCloseUp(std::string_view room, std::string_view closeup) {
  if (!IsFinished(closeup)) return;
  const std::string gate = GateToCloseUp(GetObjectName(room), GetObjectName(closeup));
  chapter_.scene[gate].Delete();
  chapter_.scene.Find(Join(gate, "_focus")).Delete();
  LeaveSoon(std::string(closeup));
}

void Gates::LeaveSoon(const std::string& closeup) {
  constexpr double reads_for = 0.3;  // before it is looked at again whether he still does
  // With 1.2 seconds of the deed left and a note open this gives 1.2; with the deed over, 0.3 as
  // long as the note stays open.
  const auto time_left = [this] {
    const double seen_for = chapter_.timers.Named(deed).CountdownLeft();
    return std::max(seen_for, chapter_.answers.note_is_open() ? reads_for : 0);
  };
  const auto leave = [this, closeup, time_left] {
    if (chapter_.closeups.Current() != closeup) return;
    // ShowDeed may have added time, or a note may be open, so the wait is measured again.
    if (time_left() > 0) return LeaveSoon(closeup);
    CloseCloseUp();
  };
  chapter_.timers.Delay(time_left(), leave, "leave_closeup");
}

void Gates::ShowDeed(double seconds) {
  const Object shown = chapter_.timers.Named(deed);
  // A longer wait stays: with 2 seconds left, ShowDeed(1) changes nothing.
  if (seconds > shown.CountdownLeft()) shown.Countdown(seconds, {});
}

}  // namespace wendlecott
