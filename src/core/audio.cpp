#include "core/audio.h"

#include <algorithm>
#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double stop_fade = 0.5;
constexpr double rotation_fade = 2;
constexpr std::string_view rotation_timer = "tmr_mus_env";
// The options dialog plays it while the music slider is dragged; the music goes on.
constexpr std::string_view music_sample = "common/ad_temp_mus";

// How long a track plays before the next one, by a part of its path.
constexpr std::pair<std::string_view, double> track_seconds[] = {
    {"aud_track1_mus_env", 90},
    {"aud_track2_mus_env", 125},
    {"aud_track3_mus_env", 140},
    {"aud_track4_mus_env", 80},
    {"aud_track5_mus_env", 66},
    {"aud_track6_mus_env", 120},
    {"aud_track7_mus_env", 77},
    {"aud_track8_mus_env", 96},
    {"aud_track9_mus_env", 109},
    {"aud_track10_mus_env", 114},
    {"aud_track11_mus_env", 128},
    {"aud_party_mus", 133.5},
    {"aud_danger_1_mus", 79},
    {"aud_danger_2_mus", 70},
    {"aud_danger_3_mus", 89},
    {"aud_danger_4_mus", 80},
    {"aud_danger_moment_1_mus", 20},
    {"aud_danger_moment_2_mus", 20},
    {"aud_danger_moment_3_mus", 26},
    {"aud_danger_moment_4_mus", 20},
    {"aud_danger_moment_5_mus", 25},
    {"aud_tention1_mus", 27},
    {"aud_tention2_mus", 15},
    {"aud_tention3_mus", 32},
    {"mg_mus", 31},
    {"ho_mus", 45},
    {"aud_mg_danger_mus", 36},
};
// Without a length a track would be cut off at once, and one that repeats would never let the game go on.
constexpr double unknown_seconds = 60;

double SecondsOf(std::string_view path) {
  for (const auto& [name, seconds] : track_seconds) {
    if (path.find(name) != std::string_view::npos) return seconds;
  }
  return unknown_seconds;
}

std::string FileOf(std::string_view path) {
  return Join("levels/", path);
}

Channel OutputOf(AudioChannel channel) {
  switch (channel) {
    case AudioChannel::Sfx:
      return Channel::Effects;
    case AudioChannel::Env:
      return Channel::Ambience;
    case AudioChannel::Mus:
    case AudioChannel::MusEnv:
      return Channel::Music;
    case AudioChannel::Voc:
      return Channel::Voice;
  }
  return Channel::Effects;
}

bool Contains(const std::vector<std::string>& list, std::string_view path) {
  return std::find(list.begin(), list.end(), path) != list.end();
}

}  // namespace

void Audio::PlayAudio(AudioChannel channel, std::string_view path, bool loop, double fade_in) {
  if (channel != AudioChannel::Sfx) {
    if (loop && Contains(List(channel), path)) return;
    if (channel == AudioChannel::Mus && path != music_sample) StopAllMus();
    List(channel).emplace_back(path);
  }
  sound_.Play(OutputOf(channel), FileOf(path), loop, fade_in);
}

void Audio::StopAudio(AudioChannel channel, std::string_view path, double fade_out) {
  const std::string file = FileOf(path);  // the path may be an entry of the list
  std::erase(List(channel), std::string(path));
  sound_.Stop(file, fade_out);
}

void Audio::StopList(AudioChannel channel, double fade_out) {
  for (const std::string& path : std::exchange(List(channel), {})) sound_.Stop(FileOf(path), fade_out);
}

void Audio::StopAllEnv() {
  StopList(AudioChannel::Env, stop_fade);
}

void Audio::StopAllMus() {
  StopList(AudioChannel::Mus, stop_fade);
  StopMusEnv();
}

void Audio::StopAllVoc() {
  StopList(AudioChannel::Voc, stop_fade);
}

void Audio::EnvPlay(const std::vector<std::string>& paths, double fade_in) {
  const std::vector<std::string> playing = List(AudioChannel::Env);
  for (const std::string& path : playing) {
    if (!Contains(paths, path)) StopAudio(AudioChannel::Env, path, stop_fade);
  }
  for (const std::string& path : paths) PlayAudio(AudioChannel::Env, path, true, fade_in);
}

void Audio::PlayMusEnv(std::string_view path, bool loop) {
  if (!sound_.has_device) return;
  std::string track(path);
  if (track.empty()) {
    int number = last_track_;
    while (number == last_track_) number = random_.Whole(1, rotation_tracks);
    last_track_ = number;
    track = Join("common/audio/mus_env/aud_track", std::to_string(number), "_mus_env");
  } else {
    last_track_ = 0;
  }
  StopList(AudioChannel::MusEnv, rotation_fade);
  PlayAudio(AudioChannel::MusEnv, track, true);  // a short piece goes round until its time is over
  timers_.DelayFunc(
      SecondsOf(track), [this, next = loop ? track : std::string(), loop] { PlayMusEnv(next, loop); },
      rotation_timer);
}

void Audio::StopMusEnv() {
  timers_.Cancel(rotation_timer);
  StopList(AudioChannel::MusEnv, rotation_fade);
}

void Audio::VolumeFadingOn() {
  if (fading_) return;
  const double music = sound_.Volume(Channel::Music);
  const double voice = sound_.Volume(Channel::Voice);
  const double ambience = sound_.Volume(Channel::Ambience);
  if (music <= 0.15 || voice <= 0.15) return;
  fading_ = true;
  for (int channel = 0; channel < sound_channel_count; ++channel) {
    own_volumes_[static_cast<std::size_t>(channel)] = sound_.Volume(static_cast<Channel>(channel));
  }
  const bool close = voice - music < 0.3;
  sound_.SetVolume(Channel::Voice, close ? 0.7 : 0.8);
  sound_.SetVolume(Channel::Music, close ? 0.2 : 0.3);
  if (voice - ambience < (close ? 0.3 : 0.9)) sound_.SetVolume(Channel::Ambience, 0.6);
}

void Audio::VolumeFadingOff() {
  if (!std::exchange(fading_, false)) return;
  for (const Channel channel : {Channel::Music, Channel::Voice, Channel::Ambience}) {
    sound_.SetVolume(channel, own_volumes_[static_cast<std::size_t>(channel)]);
  }
}

}  // namespace wendlecott
