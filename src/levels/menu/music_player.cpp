/*
 * Builds the panel where the player listens to the game's pieces, and keeps its buttons, note
 * signs and texts in step with what is chosen. Presses on the tracks, the gramophone and the
 * middle button go through Press, the arrows through Change; both set track_ and end in Play or
 * Pause, which set is_playing_ and call Update. Update and ChangeVolume find their objects in the
 * scene by name, so the names given in the constructor must match theirs. The volume is not kept
 * here but read from the platform's music dial.
 */
#include "levels/menu/music_player.h"

#include <algorithm>
#include <cmath>

#include "core/names.h"
#include "core/player_settings.h"
#include "levels/menu/kit.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.2;
constexpr double volume_step = 0.1;
// Ordered by track number, with one entry for each of MusicPlayer::tracks, since PieceOf doesn't
// check its index.
constexpr std::string_view pieces[] = {"gates", "hall", "street", "castle"};

constexpr Vec panel_size = {600, 620};
constexpr Vec gramophone_at = {-430, 16};  // in the picture of the room
constexpr Vec gramophone_size = {220, 315};
constexpr double heading_y = -258;
constexpr double first_track_y = -185;
// Track 4 stands at -185 + 3 * 62 = 1, which leaves room for the message at 66. A fifth would
// stand at 63, on top of it.
constexpr double track_distance = 62;
constexpr double message_y = 66;
constexpr double play_y = 122;
constexpr double volume_y = 190;
constexpr double close_y = 258;

// Tracks count from 1, as their names in the scene do: track 1 is pieces[0], "gates". A track
// outside 1 to tracks would read past the array.
std::string_view PieceOf(int track) {
  return pieces[track - 1];
}

}  // namespace

// The press callbacks hold this, so the player must stay where it was made for as long as these
// objects can be pressed.
MusicPlayer::MusicPlayer(Menu& menu, Object room, Callback save) : menu_(menu) {
  // A place of its own: who goes on clicking the button that opened it means that button.
  const Object above = room.Add({.depth = 100});
  menu.locks.AddStack(above);
  const Object hub = above.Add({.name = "obj_extra_hub", .at = Screen::middle, .alpha = 0});
  hub.Add({.name = "spr_extra_music_shade",
           .kind = Kind::Picture,
           .size = Screen::wide_size,
           .picture = DrawnForMenu("extra_music"),
           .on_press = [this] {
             PlayClick(menu_);
             Close();
           }});
  // The gramophone beside the panel is no way out.
  const Object gramophone = hub.Add({.name = "obj_extra_gramophone",
                                     .at = gramophone_at,
                                     .area = Rect::Centred(gramophone_size),
                                     .on_press = [this] { Press(track_); }});
  menu_.ShowCursorOver(gramophone, Cursor::Hand);
  const Object panel = hub.Add({.name = "obj_extra_music",
                                .kind = Kind::Picture,
                                .size = panel_size,
                                .depth = 1,
                                .picture = "frame:panel"});
  panel.Add({.kind = Kind::Text, .at = {0, heading_y}, .text = "str_extra_music", .style = theme::heading});
  const auto add_text = [&](const char* name, double y, const TextStyle& style) {
    panel.Add({.name = name, .kind = Kind::Text, .at = {0, y}, .depth = 1, .style = style});
  };
  const auto add_button = [&](std::string name, Vec at, Vec size, std::string text, Callback press) {
    return AddMenuButton(menu_, panel,
                         {.name = std::move(name),
                          .at = at,
                          .size = size,
                          .text = std::move(text),
                          .depth = 1,
                          .on_press = std::move(press)});
  };
  for (int track = 1; track <= tracks; ++track) {
    const std::string number = std::to_string(track);
    const Object button =
        add_button(Join("btn_extra_music_", number), {0, first_track_y + (track - 1) * track_distance},
                   {470, 54}, Join("str_extra_track_", number), [this, track] { Press(track); });
    // Each track has its sign from the start; Update shows the one of the current track and hides
    // the others.
    button.Add({.name = Join("spr_extra_play_", number),
                .kind = Kind::Picture,
                .at = {-204, 0},
                .size = {32, 32},
                .depth = 2,
                .input = false,
                .picture = "note_sign"});
  }
  add_text("txt_extra_music_message", message_y, theme::label);
  AddArrow(menu_, panel, "btn_extra_music_prev_track", {-130, play_y}, -1, [this] { Change(-1); });
  add_button("btn_extra_music_play", {0, play_y}, {170, 60}, "str_extra_listen", [this] { Press(track_); });
  AddArrow(menu_, panel, "btn_extra_music_next_track", {130, play_y}, 1, [this] { Change(1); });
  add_button("btn_extra_music_volume_down", {-130, volume_y}, {64, 54}, "str_extra_quieter",
             [this] { ChangeVolume(-volume_step); });
  add_text("txt_extra_music_track_num", volume_y, theme::button);
  add_button("btn_extra_music_volume_up", {130, volume_y}, {64, 54}, "str_extra_louder",
             [this] { ChangeVolume(volume_step); });
  add_button("btn_extra_music_save", {-120, close_y}, {220, 56}, "str_extra_save", std::move(save));
  add_button("btn_extra_music_close", {120, close_y}, {220, 56}, "str_common_back", [this] { Close(); });
  overlay_ = Transition(hub);
}

void MusicPlayer::Open() {
  // A change of 0 writes nothing but refreshes the number and both buttons, as the dial may have
  // been moved elsewhere since the last time.
  ChangeVolume(0);
  Update();
  overlay_.Open({{Property::Alpha, {{0, evenly, 0}, {fade_time, evenly, 1}}}}, false, menu_.locks.Until());
}

void MusicPlayer::Close() {
  // The fade below begins at full alpha, which suits only a panel that is up.
  if (!IsOpen()) return;
  if (is_playing_) Pause();
  overlay_.Close({{Property::Alpha, {{0, evenly, 1}, {fade_time, evenly, 0}}}}, menu_.locks.Until());
}

void MusicPlayer::Play() {
  // Without a device is_playing_ is not set, but Update still runs: the sign moves to the chosen
  // track and the message tells why nothing is heard.
  if (menu_.platform.sound.has_device) {
    menu_.audio.Play(AudioChannel::Music, PieceOf(track_), true);
    is_playing_ = true;
  }
  Update();
}

void MusicPlayer::Pause() {
  menu_.audio.StopAllMusic();
  is_playing_ = false;
  Update();
}

void MusicPlayer::Press(int track) {
  if (menu_.platform.pointer.IsSecondClick()) return;  // a double click would stop it at once
  // With track 2 playing, a press on 2 pauses it, while a press on 3 goes straight on to 3.
  if (is_playing_ && track == track_) return Pause();
  track_ = track;
  Play();
}

// Goes past Press, so two quick clicks on an arrow are two steps, and an arrow starts the music
// even after a pause.
void MusicPlayer::Change(int way) {
  track_ = StepAround(track_, way, tracks);
  Play();
}

std::filesystem::path MusicPlayer::Recording() const {
  return menu_.platform.sound.recordings.Find(Channel::Music, PieceOf(track_));
}

// The same volume as that of the options.
void MusicPlayer::ChangeVolume(double change) {
  // Rounded, for tenths added and taken do not quite come back to nothing.
  const double wanted = std::round((Get(menu_.platform, Dial::Music) + change) * 1000) / 1000;
  // As the sum is rounded first, the ends are met exactly: 0.1 less 0.1 is 0, and the quieter
  // button goes off. 0.95 and 0.1 make 1.05, which is held at 1.
  const double volume = std::clamp(wanted, 0.0, 1.0);
  if (change != 0) Set(menu_.platform, Dial::Music, volume);
  EnableButton(menu_.scene["btn_extra_music_volume_down"], volume > 0);
  EnableButton(menu_.scene["btn_extra_music_volume_up"], volume < 1);
  // Shown in whole tens of a percent: 0.7 gives 70, and 0.75 gives 7.5, rounded to 8 and shown as
  // 80. The dial keeps the finer value.
  menu_.scene["txt_extra_music_track_num"].SetText("str_extra_volume",
                                                   {std::to_string(std::lround(volume * 10) * 10)});
}

void MusicPlayer::Update() const {
  Scene& scene = menu_.scene;
  for (int track = 1; track <= tracks; ++track) {
    const std::string number = std::to_string(track);
    const bool is_current = track == track_;
    scene[Join("spr_extra_play_", number)]
        .SetVisible(is_current)
        .SetTint(is_playing_ ? Color{} : Color{0.4, 0.4, 0.4});
  }
  scene["txt_btn_extra_music_play"].SetText(is_playing_ ? "str_extra_pause" : "str_extra_listen");
  std::string message;
  // A missing device is told before a missing recording, for then no track could be heard. With
  // neither trouble the message is emptied, which clears the one of the track before.
  if (!menu_.platform.sound.has_device) {
    message = "str_extra_no_sound";
  } else if (Recording().empty()) {
    message = "str_extra_not_recorded";
  }
  scene["txt_extra_music_message"].SetText(message);
}

}  // namespace wendlecott
