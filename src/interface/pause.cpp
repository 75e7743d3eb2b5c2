/*
 * Puts a dark cover with a caption over the screen when the device reports a pause, and fades it
 * away when play goes on. On touch devices it also holds the sound, the level and two dialogs, and
 * lets go of the same ones afterwards. In the editor a pause changes nothing here.
 */
#include "interface/pause.h"

namespace wendlecott {

namespace {

constexpr double fade_start = 0.2;
constexpr double fade_end = 0.5;
constexpr double caption_growth = 1.2;

}  // namespace

void PauseOverlay::Build() {
  cover_ = Root().Add({.name = "obj_int_pause_pause", .at = Screen::middle});
  cover_.Add({.kind = Kind::Picture, .size = Screen::wide_size, .picture = "#16202b #0a0d12"});
  AddPicture(cover_, "cup_sign", {0, -130}, {150, 150});
  caption_ = cover_.Add({.name = "spr_int_pause_pause_text", .at = {0, 20}});
  TextStyle style = theme::heading;
  style.size = 64;
  caption_.Add({.kind = Kind::Text, .text = "str_pause", .style = style});
  cover_.Add({.kind = Kind::Text, .at = {0, 100}, .text = "str_pause_more", .style = theme::body});
  cover_.Switch(false);
  paused_ = chapter_.platform.device.paused.Subscribe([this](bool paused) { paused ? Show() : Hide(); });
}

void PauseOverlay::Show() {
  const Options& options = chapter_.platform.options;
  if (!IsAdded() || options.editor) return;
  // A pause can come while the last cover still fades; without the stop that fade would go on over
  // the new one.
  cover_.Stop(Property::Alpha).SetAlpha(1).Switch(true);
  if (!options.IsTouch()) return;
  cover_.SetInput(false);
  HoldGame(true);
}

void PauseOverlay::Hide() {
  const Options& options = chapter_.platform.options;
  if (!IsAdded() || options.editor) return;
  // Stays whole until 0.2 and is gone at 0.5; the caption swells to 1.2 by 0.2 and is back at 0.4,
  // before the cover is switched off.
  cover_.Animate(Property::Alpha, {{0, evenly, 1}, {fade_start, evenly, 1}, {fade_end, softly, 0}},
                 [cover = cover_] { cover.Switch(false); });
  caption_.Animate(Property::Scale, {{0, evenly, 1, 1},
                                     {fade_start, softly, caption_growth, caption_growth},
                                     {2 * fade_start, softly, 1, 1}});
  if (options.IsTouch()) HoldGame(false);
}

void PauseOverlay::HoldGame(bool held) const {
  Scene& scene = chapter_.scene;
  chapter_.platform.sound.PauseAll(held);
  scene.Pause(chapter_.level_layer, held);
  for (const char* teller : {"int_dialog_video", "int_dialog_character"})
    scene.Pause(scene.Find(teller), held);
}

}  // namespace wendlecott
