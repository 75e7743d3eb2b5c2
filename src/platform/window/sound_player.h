// Plays the game's sounds on the channels of the mixer. A sound that has no file is silent.
#pragma once

#include <array>
#include <filesystem>
#include <future>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

#include "platform/sound.h"

struct Mix_Chunk;

namespace wendlecott {

class SoundPlayer : public SoundOutput {
 public:
  explicit SoundPlayer(const Recordings& recordings) : recordings_(recordings) {}
  ~SoundPlayer() override;
  SoundPlayer(const SoundPlayer&) = delete;
  SoundPlayer& operator=(const SoundPlayer&) = delete;

  // False when the machine has no sound device.
  bool Open();

  void Play(Channel channel, const std::string& name, bool loop, double fade_in) override;
  void Stop(Channel channel, const std::string& name, double fade_out) override;
  void StopAll() override;
  void PauseAll(bool paused) override;
  void SetVolume(Channel channel, double volume) override;

 private:
  using Recording = std::shared_ptr<Mix_Chunk>;
  struct Order {
    Channel channel = Channel::Effects;
    std::string name;
    bool loop = false;
    double fade_in = 0;
    bool paused = false;
  };
  struct Playing {
    Channel channel = Channel::Effects;
    std::string name;
    Recording recording;
  };

  void Start(const Order& order, const Recording& recording);
  void StartLater(const Order& order, const std::filesystem::path& file);

  const Recordings& recordings_;
  bool open_ = false;

  std::mutex mutex_;              // for all below, as long recordings are loaded beside the game
  std::vector<Playing> playing_;  // by the channels of the mixer
  std::map<std::pair<Channel, std::filesystem::path>, Recording> short_ones_;
  std::map<int, Order> waiting_;
  int last_order_ = 0;
  std::array<int, sound_channel_count> volumes_ = {};
  std::vector<std::future<void>> loaders_;
};

}  // namespace wendlecott
