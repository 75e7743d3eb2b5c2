/*
 * Turns rooms and close-ups coming and going, and presses in the play field, into rests, glowing
 * exits, zoom requests and a small answer to a tap. The constructor subscribes to the signals that
 * drive this. A rest is one lock in rests_ with a timer to end it, while each glow renews itself
 * by a countdown on its own object.
 */
#include "services/touch_layer.h"

#include <utility>

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

constexpr double zoom_rest = 0.5;  // while a close-up comes or goes
constexpr Vec middle = Screen::middle;

// A glow comes, stays, goes and rests; all exits of a room keep different times.
constexpr double shortest_glow = 1.5;
constexpr double longest_glow = 2.5;
constexpr double with_rest = 1.8;  // times the glow

// On a phone with a notch the interface ends above the lower edge of the screen; this lies in the gap.
constexpr double gap_y = 775.28;
constexpr double gap_height = 76;

}  // namespace

TouchLayer::TouchLayer(Chapter& chapter, Ui& ui, const Turn& turn) : chapter_(chapter), ui_(ui), turn_(turn) {
  moves_.push_back(chapter.rooms.opening.Subscribe([this](const std::string& room) {
    LightExits(room);
    Scale(true);
  }));
  moves_.push_back(chapter.closeups.opening.Subscribe([this](const CloseUps::Opening&) {
    TapDown(zoom_rest);
    Scale(false);
  }));
  moves_.push_back(chapter.closeups.closing.Subscribe([this](const std::string&) {
    TapDown(zoom_rest);
    Scale(true);
  }));
  presses_ = chapter.platform.pointer.pressed.Subscribe([this](Object pressed) { Answer(pressed); });
  ui.dialogs.options.allow_zoom = [this](bool allowed) { Scale(allowed); };
  FixUi();
}

void TouchLayer::Answer(Object pressed) const {
  // The item on show may hang under the interface but belongs to the play field, so presses within
  // it are answered like those in a room.
  const bool is_widget = pressed.IsWithin(chapter_.interface_hub) &&
                         !pressed.IsWithin(chapter_.scene.Find(ui_.hud.item_panel.Current()));
  if (is_widget || pressed.Draggable() || !turn_.IsPlayers()) return;
  const bool answers = pressed.Get(Touch::Press) || pressed.Get(Touch::Release);
  if (!answers) ui_.effects.Puff(chapter_.platform.pointer.OnField());
  if (!chapter_.platform.sound.HasEffect()) chapter_.audio.Play(AudioChannel::Effects, "tap");
}

void TouchLayer::TapDown(double seconds, Callback after) {
  // A new rest takes over the one lock, but the timer of an earlier one still runs. With a rest of
  // 0.7 begun at 0 and one of 0.5 begun at 0.1, the second timer frees the clicks at 0.6.
  rests_ = chapter_.locks.Lock();
  chapter_.timers.Delay(seconds, [this, after = std::move(after)] {
    // Freed first, so that what follows may start a rest of its own.
    TapDownEnd();
    if (after) after();
  });
}

void TouchLayer::LightExits(std::string_view room) {
  if (chapter_.IsInMenu()) return;  // it shows its exits itself
  for (const auto& target : chapter_.rooms.All()) {
    const std::string exit = Join("grm_", GetObjectName(room), "_", GetObjectName(target->Name()));
    const Object gate = chapter_.scene.Find(exit);
    if (!gate) continue;
    // No finger hovers; a press would show the name of a place that is left.
    if (chapter_.platform.options.IsTouch()) gate.On(Touch::Enter, {}).On(Touch::Leave, {});
    // Rooms of other kinds lose the hover on touch screens too, but their exits don't pulse.
    if (GetObjectPrefix(room) == "rm" && !dark_exits_.contains(exit))
      Pulse(gate, chapter_.scene.Find(Join(exit, "_focus")));
  }
}

void TouchLayer::LightExit(std::string_view glow) {
  const std::string_view exit = glow.substr(0, glow.rfind("_focus"));
  Pulse(chapter_.scene.Find(exit), chapter_.scene.Find(glow));
}

void TouchLayer::Pulse(Object exit, Object glow) {
  // Drawn anew each round. With a time of 2 the glow is full at 1, stays until 2, is gone at 3 and
  // begins again at 3.6.
  const double time = shortest_glow + chapter_.platform.random.Fraction() * (longest_glow - shortest_glow);
  glow.SetActive(true).SetVisible(true);
  // Looked at in each round, so an exit that closes goes dark and one that opens starts to glow
  // without a new call.
  if (exit.Active() && exit.Input()) {
    glow.Animate(Property::Alpha,
                 {{0, evenly, 0}, {time / 2, evenly, 1}, {time, evenly, 1}, {time * 1.5, evenly, 0}});
  } else {
    glow.Stop(Property::Alpha).SetAlpha(0);
  }
  glow.Countdown(time * with_rest, [this, exit, glow] {
    if (glow.IsLive()) Pulse(exit, glow);
  });
}

void TouchLayer::Scale(bool enable) {
  const bool is_free = !chapter_.closeups.IsAnyOpen() && GetObjectPrefix(chapter_.rooms.Current()) == "ho";
  const bool searches = chapter_.platform.options.tablet && ui_.hud.task_panel.IsShown();
  // Permission alone doesn't turn the zoom on; with enable false the request is "off" whatever is
  // shown.
  chapter_.platform.device.Ask("zoom", enable && (is_free || searches) ? "on" : "off");
}

void TouchLayer::FixUi() {
  if (!chapter_.platform.options.HasNotch()) return;
  chapter_.interface_hub.Add({.name = "spr_bottom_background_ui",
                              .kind = Kind::Picture,
                              .at = {middle.x, gap_y},
                              .size = {Screen::wide_width, gap_height},
                              .input = false,
                              .picture = "#1c120c"});
}

}  // namespace wendlecott
