/*
 * A full-screen cover with a line of text that fades in over the game and, if asked, pauses the
 * level layer until it is told to go.
 */
#include "interface/waiting_screen.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;

}  // namespace

void WaitingScreen::Build() {
  const Object cover = root_.Add({.name = "spr_common_waiting_bg",
                                  .kind = Kind::Picture,
                                  .at = Screen::middle,
                                  .size = Screen::wide_size,
                                  .alpha = 0,
                                  .picture = "#16202b #0a0d12"});
  cover.Add(
      {.name = "txt_common_waiting", .kind = Kind::Text, .text = "str_waiting", .style = theme::heading});
  cover_ = Transition(cover);
}

void WaitingScreen::Show(bool holds_game) {
  // A second call while the cover is up changes nothing, so holds_game_ keeps what the first one
  // asked for, and Hide() undoes just that.
  if (!IsAdded() || cover_.IsUp()) return;
  holds_game_ = holds_game;
  if (holds_game) chapter_.scene.Pause(chapter_.level_layer, true);
  cover_.Open({{Property::Alpha, {{fade_time, evenly, 1}}}}, true);
}

void WaitingScreen::Hide() {
  if (!IsAdded() || !cover_.IsUp()) return;
  if (holds_game_) chapter_.scene.Pause(chapter_.level_layer, false);
  cover_.Close({{Property::Alpha, {{fade_time, evenly, 0}}}});
}

}  // namespace wendlecott
