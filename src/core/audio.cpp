#include "core/audio.h"

#include <algorithm>
#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double stop_fade = 0.5;
constexpr double rotation_fade = 1;
// A piece comes in when the last one has gone, as the two may stand in different keys. What the story names
// meanwhile takes its place unheard.
constexpr double breath = 0.8;
constexpr std::string_view breath_timer = "tmr_mus_breath";
constexpr double ring_out = 0.4;  // after the last note of a piece, before it goes round
constexpr double film_fade = 0.8;
constexpr double dialogue_fade = 0.5;
constexpr double music_below_talk = 0.5;     // of what the player has set
constexpr double ambience_below_talk = 0.6;  // at most
constexpr std::string_view rotation_timer = "tmr_mus_env";
// The options dialog plays it while the music slider is dragged; the music goes on.
constexpr std::string_view music_sample = "common/ad_temp_mus";

// How long the story wants to hear a track before the rotation goes on. All others play once, to their end.
constexpr std::pair<std::string_view, double> wanted_seconds[] = {
    {"aud_party_mus", 133.5},        {"aud_danger_1_mus", 79},        {"aud_danger_2_mus", 70},
    {"aud_danger_3_mus", 89},        {"aud_danger_moment_1_mus", 20}, {"aud_danger_moment_2_mus", 20},
    {"aud_danger_moment_3_mus", 26}, {"aud_danger_moment_4_mus", 20}, {"aud_danger_moment_5_mus", 25},
    {"aud_tention1_mus", 27},        {"aud_tention2_mus", 15},        {"aud_tention3_mus", 32},
};
constexpr double unknown_seconds = 60;  // of a track without a recording

double WantedSeconds(std::string_view path) {
  for (const auto& [name, seconds] : wanted_seconds) {
    if (path.find(name) != std::string_view::npos) return seconds;
  }
  return 0;
}

std::string FileOf(std::string_view path) {
  return Join("levels/", path);
}

bool Contains(const std::vector<std::string>& list, std::string_view path) {
  return std::find(list.begin(), list.end(), path) != list.end();
}

}  // namespace

Channel OutputOf(AudioChannel channel) {
  switch (channel) {
    case AudioChannel::Effects:
      return Channel::Effects;
    case AudioChannel::Ambience:
      return Channel::Ambience;
    case AudioChannel::Music:
    case AudioChannel::Rotation:
      return Channel::Music;
    case AudioChannel::Voice:
      return Channel::Voice;
  }
  return Channel::Effects;
}

void Audio::Play(AudioChannel channel, std::string_view path, bool loop, double fade_in) {
  if (channel != AudioChannel::Effects) {
    if (loop && Contains(List(channel), path)) return;
    if (channel == AudioChannel::Music && path != music_sample) StopAllMusic();
    List(channel).emplace_back(path);
  }
  sound_.Play(OutputOf(channel), FileOf(path), loop, fade_in);
}

void Audio::Stop(AudioChannel channel, std::string_view path, double fade_out) {
  const std::string file = FileOf(path);  // the path may be an entry of the list
  std::erase(List(channel), std::string(path));
  sound_.Stop(file, fade_out);
}

void Audio::StopList(AudioChannel channel, double fade_out) {
  for (const std::string& path : std::exchange(List(channel), {})) sound_.Stop(FileOf(path), fade_out);
}

void Audio::StopAmbience() {
  StopList(AudioChannel::Ambience, stop_fade);
}

void Audio::StopAllMusic() {
  StopList(AudioChannel::Music, stop_fade);
  StopMusic();
}

void Audio::StopVoices() {
  StopList(AudioChannel::Voice, stop_fade);
}

void Audio::KeepAmbience(const std::vector<std::string>& paths) {
  const std::vector<std::string> playing = List(AudioChannel::Ambience);
  for (const std::string& path : playing) {
    if (!Contains(paths, path)) Stop(AudioChannel::Ambience, path, stop_fade);
  }
}

void Audio::PlayAmbience(const std::vector<std::string>& paths, double fade_in) {
  KeepAmbience(paths);
  for (const std::string& path : paths) Play(AudioChannel::Ambience, path, true, fade_in);
}

void Audio::PlayMusic(std::string_view path, bool loop) {
  if (!sound_.has_device) return;
  const std::string track = path.empty() ? DrawTrack() : std::string(path), piece = PieceOf(track);
  double silence = 0;
  if (List(AudioChannel::Rotation).empty() || piece != piece_) {
    StopList(AudioChannel::Rotation, rotation_fade);
    List(AudioChannel::Rotation).push_back(track);
    Begin(track, true);  // until its time is over
    silence = breath;
    piece_ = piece;
  }
  timers_.Cancel(rotation_timer);
  if (loop) return;
  const double wanted = WantedSeconds(track), whole = Recordings::SecondsOf(piece);
  const double fade = wanted > 0 ? rotation_fade : ring_out;
  const double seconds = wanted > 0 ? wanted : whole > 0 ? whole - ring_out : unknown_seconds;
  timers_.Delay(
      silence + seconds,
      [this, fade] {
        StopList(AudioChannel::Rotation, fade);
        PlayMusic();
      },
      rotation_timer);
}

void Audio::Begin(const std::string& music, bool loop) {
  timers_.Delay(
      breath, [this, music, loop] { sound_.Play(Channel::Music, FileOf(music), loop); }, breath_timer);
}

std::string Audio::PieceOf(std::string_view track) const {
  const std::string recording = sound_.recordings.Find(Channel::Music, FileOf(track)).string();
  return recording.empty() ? std::string(track) : recording;
}

// Any but the piece that was heard last, if there is another one.
std::string Audio::DrawTrack() const {
  std::vector<std::string> tracks;
  for (int number = 1; number <= rotation_tracks; ++number) {
    tracks.push_back(Join("common/audio/mus_env/aud_track", std::to_string(number), "_mus_env"));
  }
  random_.Shuffle(tracks);
  const auto other =
      std::ranges::find_if(tracks, [this](const std::string& track) { return PieceOf(track) != piece_; });
  return other == tracks.end() ? tracks.front() : *other;
}

void Audio::StopMusic() {
  timers_.Cancel(rotation_timer);
  timers_.Cancel(breath_timer);
  StopList(AudioChannel::Rotation, rotation_fade);
}

void Audio::PlayFilm(std::string_view sound) {
  film_ = sound;
  Play(AudioChannel::Effects, film_);
  Play(AudioChannel::Voice, Join(film_, "_voc"));
  const std::string mood = sound_.recordings.Find(Channel::Effects, FileOf(film_)).stem().string();
  StopAllMusic();
  const std::string music = Join("common/audio/aud_film_", mood);
  List(AudioChannel::Music).push_back(music);
  Begin(music, false);
}

void Audio::StopFilm() {
  if (film_.empty()) return;
  const std::string sound = std::exchange(film_, {});
  timers_.Cancel(breath_timer);
  Stop(AudioChannel::Effects, sound, film_fade);
  Stop(AudioChannel::Voice, Join(sound, "_voc"), film_fade);
  StopList(AudioChannel::Music, film_fade);
}

void Audio::LowerMusic() {
  if (fading_) return;
  const double music = sound_.Volume(Channel::Music);
  const double voice = sound_.Volume(Channel::Voice);
  const double ambience = sound_.Volume(Channel::Ambience);
  if (music <= 0.15 || voice <= 0.15) return;
  fading_ = true;
  own_music_ = music;
  own_ambience_ = ambience;
  sound_.SetVolume(Channel::Music, music * music_below_talk, dialogue_fade);
  sound_.SetVolume(Channel::Ambience, std::min(ambience, ambience_below_talk), dialogue_fade);
}

void Audio::RaiseMusic() {
  if (!std::exchange(fading_, false)) return;
  sound_.SetVolume(Channel::Music, own_music_, dialogue_fade);
  sound_.SetVolume(Channel::Ambience, own_ambience_, dialogue_fade);
}

}  // namespace wendlecott
