#include "platform/window/sound_player.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>

namespace wendlecott {

namespace {

constexpr int mixer_channels = 32;
constexpr Uint32 large = 4 << 20;  // a loaded sound of so many bytes is kept only while it plays

int Milliseconds(double seconds) {
  return static_cast<int>(std::lround(seconds * 1000));
}

}  // namespace

void SoundPlayer::Free::operator()(Mix_Chunk* sound) const {
  Mix_FreeChunk(sound);
}
void SoundPlayer::Free::operator()(Mix_Music* music) const {
  Mix_FreeMusic(music);
}

bool SoundPlayer::Open() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
  open_ = Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
  if (open_) playing_.resize(static_cast<std::size_t>(Mix_AllocateChannels(mixer_channels)));
  volumes_.fill(MIX_MAX_VOLUME);
  return open_;
}

SoundPlayer::~SoundPlayer() {
  if (!open_) return;
  StopAll();
  sounds_.clear();
  music_.reset();
  Mix_CloseAudio();
}

std::filesystem::path SoundPlayer::FileOf(const std::string& name) const {
  for (const char* ending : {".ogg", ".wav", ".mp3"}) {
    const auto file = assets_ / (name + ending);
    if (std::filesystem::exists(file)) return file;
  }
  return {};
}

Mix_Chunk* SoundPlayer::Load(const std::string& file) {
  const auto plays = [&](const std::string& name) {
    for (std::size_t i = 0; i < playing_.size(); ++i) {
      if (playing_[i].file == name && Mix_Playing(static_cast<int>(i))) return true;
    }
    return false;
  };
  std::erase_if(sounds_, [&](const auto& entry) {
    return entry.second && entry.second->alen > large && entry.first != file && !plays(entry.first);
  });
  const auto [sound, added] = sounds_.try_emplace(file);
  if (added) {
    if (const auto path = FileOf(file); !path.empty()) sound->second.reset(Mix_LoadWAV(path.c_str()));
  }
  return sound->second.get();
}

void SoundPlayer::Play(Channel channel, const std::string& file, bool loop, double fade_in) {
  const int turns = loop ? -1 : 0;
  const int volume = volumes_[static_cast<std::size_t>(channel)];
  if (channel == Channel::Music) {
    // Stopped first, as the mixer would wait for the end of a fade.
    Mix_HaltMusic();
    const auto path = FileOf(file);
    music_.reset(path.empty() ? nullptr : Mix_LoadMUS(path.c_str()));
    music_file_ = file;
    Mix_VolumeMusic(volume);
    if (music_) Mix_FadeInMusic(music_.get(), loop ? -1 : 1, Milliseconds(fade_in));
    return;
  }
  Mix_Chunk* sound = Load(file);
  if (!sound) return;
  const int number = Mix_FadeInChannel(-1, sound, turns, Milliseconds(fade_in));
  if (number < 0) return;
  playing_[static_cast<std::size_t>(number)] = {channel, file};
  Mix_Volume(number, volume);
}

void SoundPlayer::Stop(const std::string& file, double fade_out) {
  if (music_ && music_file_ == file) Mix_FadeOutMusic(Milliseconds(fade_out));
  for (std::size_t i = 0; i < playing_.size(); ++i) {
    if (playing_[i].file == file) Mix_FadeOutChannel(static_cast<int>(i), Milliseconds(fade_out));
  }
}

void SoundPlayer::StopAll() {
  Mix_HaltMusic();
  Mix_HaltChannel(-1);
}

void SoundPlayer::PauseAll(bool paused) {
  if (paused) {
    Mix_Pause(-1);
    Mix_PauseMusic();
  } else {
    Mix_Resume(-1);
    Mix_ResumeMusic();
  }
}

void SoundPlayer::SetVolume(Channel channel, double volume) {
  const int level = static_cast<int>(std::lround(volume * MIX_MAX_VOLUME));
  volumes_[static_cast<std::size_t>(channel)] = level;
  if (channel == Channel::Music) Mix_VolumeMusic(level);
  for (std::size_t i = 0; i < playing_.size(); ++i) {
    if (playing_[i].channel == channel) Mix_Volume(static_cast<int>(i), level);
  }
}

}  // namespace wendlecott
