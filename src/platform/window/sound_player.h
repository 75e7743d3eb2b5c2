// Plays the game's sounds: music as a stream, all else on the channels of the mixer. A sound that has no
// file is silent.
#pragma once

#include <array>
#include <filesystem>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/sound.h"

struct Mix_Chunk;
using Mix_Music = struct _Mix_Music;

namespace wendlecott {

class SoundPlayer : public SoundOutput {
 public:
  explicit SoundPlayer(std::filesystem::path assets) : assets_(std::move(assets)) {}
  ~SoundPlayer() override;
  SoundPlayer(const SoundPlayer&) = delete;
  SoundPlayer& operator=(const SoundPlayer&) = delete;

  // False when the machine has no sound device.
  bool Open();

  void Play(Channel channel, const std::string& file, bool loop, double fade_in) override;
  void Stop(const std::string& file, double fade_out) override;
  void StopAll() override;
  void PauseAll(bool paused) override;
  void SetVolume(Channel channel, double volume) override;

 private:
  struct Free {
    void operator()(Mix_Chunk* sound) const;
    void operator()(Mix_Music* music) const;
  };
  struct Playing {
    Channel channel = Channel::Effects;
    std::string file;
  };
  // Empty when there is none.
  std::filesystem::path FileOf(const std::string& name) const;
  Mix_Chunk* Load(const std::string& file);

  std::filesystem::path assets_;
  bool open_ = false;
  std::vector<Playing> playing_;  // by the channels of the mixer; what it played last
  std::unordered_map<std::string, std::unique_ptr<Mix_Chunk, Free>> sounds_;
  std::unique_ptr<Mix_Music, Free> music_;
  std::string music_file_;
  std::array<int, sound_channel_count> volumes_{};
};

}  // namespace wendlecott
