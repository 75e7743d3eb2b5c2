/*
 * Adds a light and a pen to the button, both transparent until there is something new to read.
 * Write leads the pen along three lines and then calls Shine, whose light pulses until a click.
 * Click puts both out before it passes the press on to HudButton.
 */
#include "interface/hud/diary_button.h"

namespace wendlecott {

namespace {

constexpr double pulse_time = 1.6;
constexpr Vec pen_at = {20, -28};  // its tip is on the book
constexpr double line_time = 0.5;
constexpr int lines = 3;

}  // namespace

void DiaryButton::Build() {
  HudButton::Build();
  // HudButton::Build makes this object, so it has to run before the lookup.
  const Object button = chapter_.scene["obj_int_button_diary"];
  light_ = button.Add({.name = "anm_int_button_diary_signal",
                       .kind = Kind::Picture,
                       .at = {0, -12},
                       .size = {130, 130},
                       .alpha = 0,
                       .input = false,
                       .picture = "frame:glow"});
  light_.SetAdditive(true);
  pen_ = button.Add({.name = "anm_int_button_diary_writing",
                     .kind = Kind::Picture,
                     .at = pen_at,
                     .size = {40, 40},
                     .depth = 2,
                     .alpha = 0,
                     .input = false,
                     .picture = "pencil_sign"});
}

void DiaryButton::Shine() const {
  if (!IsAdded()) return;
  PlaySound("sparkle");
  light_.Animate(Property::Alpha,
                 {{0, softly, 0.2}, {pulse_time / 2, softly, 0.9}, {pulse_time, softly, 0.2}}, {},
                 {.loop = true});
}

void DiaryButton::Write() const {
  if (!IsAdded()) return;
  PlaySound("write");
  pen_.SetAlpha(1);
  Keys way;
  for (int line = 0; line < lines; ++line) {
    const double start = line * line_time, y = pen_at.y + line * 7;
    way.push_back({start, evenly, pen_at.x - 14, y});
    // The stroke ends after 0.45 seconds; the other 0.05 carry the pen back to the left for the
    // next line.
    way.push_back({start + line_time * 0.9, evenly, pen_at.x + 10, y});
  }
  pen_.Animate(Property::Position, way, [this] {
    pen_.SetAlpha(0);
    Shine();
  });
}

// Write ends in Shine, so the pen has to be stopped as well as the light.
void DiaryButton::Click() {
  pen_.Stop(Property::Position).SetAlpha(0);  // who reads it already needs no light afterwards
  light_.Stop(Property::Alpha).SetAlpha(0);
  HudButton::Click();
}

}  // namespace wendlecott
