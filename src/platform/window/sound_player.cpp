#include "platform/window/sound_player.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <chrono>
#include <cmath>

namespace wendlecott {

namespace fs = std::filesystem;

namespace {

constexpr int mixer_channels = 32;
constexpr double shortest_fade = 0.06;       // what is cut off at once clicks
constexpr std::uintmax_t long_file = 60000;  // bytes; unpacking so many would hold up the picture

// The share of the mixer's volume that one recording may have, so that several together keep their shape.
constexpr double loudest = 0.6;

int Milliseconds(double seconds) {
  return static_cast<int>(std::lround(seconds * 1000));
}

std::shared_ptr<Mix_Chunk> Load(const fs::path& file) {
  return {Mix_LoadWAV(file.c_str()), [](Mix_Chunk* recording) {
            if (recording) Mix_FreeChunk(recording);
          }};
}

}  // namespace

bool SoundPlayer::Open() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
  // Else the first recording gets its decoder ready, and two that load at once would do so at the same time.
  Mix_Init(MIX_INIT_OGG);
  open_ = Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
  if (open_) playing_.resize(static_cast<std::size_t>(Mix_AllocateChannels(mixer_channels)));
  return open_;
}

SoundPlayer::~SoundPlayer() {
  if (!open_) return;
  StopAll();
  loaders_.clear();  // waits for them
  Mix_HaltChannel(-1);
  playing_.clear();
  short_ones_.clear();
  Mix_CloseAudio();
}

void SoundPlayer::Play(Channel channel, const std::string& name, bool loop, double fade_in) {
  const fs::path file = recordings_.Find(channel, name);
  if (file.empty()) return;
  const Order order{channel, name, loop, fade_in, false};
  const std::lock_guard lock(mutex_);
  if (fs::file_size(file) >= long_file) return StartLater(order, file);
  Recording& recording = short_ones_[{channel, file}];
  if (!recording) recording = Load(file);
  Start(order, recording);
}

void SoundPlayer::StartLater(const Order& order, const fs::path& file) {
  const int number = ++last_order_;
  waiting_[number] = order;
  std::erase_if(loaders_, [](const std::future<void>& loader) {
    return loader.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  });
  loaders_.push_back(std::async(std::launch::async, [this, number, file] {
    const Recording recording = Load(file);
    const std::lock_guard lock(mutex_);
    // It may have been stopped meanwhile.
    if (const auto waiting = waiting_.extract(number)) Start(waiting.mapped(), recording);
  }));
}

void SoundPlayer::Start(const Order& order, const Recording& recording) {
  if (!recording) return;
  for (std::size_t i = 0; i < playing_.size(); ++i) {
    if (!Mix_Playing(static_cast<int>(i))) playing_[i] = {};
  }
  // The volume is the recording's, as a fade of the mixer would undo that of its channel.
  Mix_VolumeChunk(recording.get(), volumes_[static_cast<std::size_t>(order.channel)]);
  // An effect begins with silence, a loop anywhere in its noise.
  const double fade_in = order.loop ? std::max(order.fade_in, shortest_fade) : order.fade_in;
  const int number = Mix_FadeInChannel(-1, recording.get(), order.loop ? -1 : 0, Milliseconds(fade_in));
  if (number < 0) return;
  playing_[static_cast<std::size_t>(number)] = {order.channel, order.name, recording};
  if (order.paused) Mix_Pause(number);
}

void SoundPlayer::Stop(Channel channel, const std::string& name, double fade_out) {
  const std::lock_guard lock(mutex_);
  const auto is_it = [&](const auto& known) { return known.channel == channel && known.name == name; };
  std::erase_if(waiting_, [&](const auto& entry) { return is_it(entry.second); });
  for (std::size_t i = 0; i < playing_.size(); ++i) {
    if (!is_it(playing_[i])) continue;
    const int number = static_cast<int>(i);
    const bool fades = Mix_FadingChannel(number) == MIX_FADING_OUT ||
                       Mix_FadeOutChannel(number, Milliseconds(std::max(fade_out, shortest_fade)));
    if (!fades) Mix_HaltChannel(number);  // it has only just begun, and has no volume yet that could fade
  }
}

void SoundPlayer::StopAll() {
  const std::lock_guard lock(mutex_);
  waiting_.clear();
  Mix_FadeOutChannel(-1, Milliseconds(shortest_fade));
}

void SoundPlayer::PauseAll(bool paused) {
  const std::lock_guard lock(mutex_);
  for (auto& [number, order] : waiting_) order.paused = paused;
  // What starts from now on is heard: the buttons of a window that holds the game.
  paused ? Mix_Pause(-1) : Mix_Resume(-1);
}

void SoundPlayer::SetVolume(Channel channel, double volume) {
  const std::lock_guard lock(mutex_);
  const int level = static_cast<int>(std::lround(volume * loudest * MIX_MAX_VOLUME));
  volumes_[static_cast<std::size_t>(channel)] = level;
  for (const Playing& playing : playing_) {
    if (playing.recording && playing.channel == channel) Mix_VolumeChunk(playing.recording.get(), level);
  }
}

}  // namespace wendlecott
