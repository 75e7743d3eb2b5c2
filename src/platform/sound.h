// The mixer: which sound files play on which channel, and how loud. What is heard is up to an output; with
// none the game runs the same, silently.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace wendlecott {

enum class Channel { Effects, Ambience, Music, Voice };
constexpr int sound_channel_count = 4;

class SoundOutput {
 public:
  virtual ~SoundOutput() = default;
  virtual void Play(Channel channel, const std::string& file, bool loop, double fade_in) = 0;
  virtual void Stop(const std::string& file, double fade_out) = 0;
  virtual void StopAll() = 0;
  virtual void PauseAll(bool paused) = 0;
  virtual void SetVolume(Channel channel, double volume) = 0;
};

class Sound {
 public:
  struct Playing {
    Channel channel;
    std::string file;
    bool loop;
  };

  // The output must outlive its use; nothing takes it away.
  void SetOutput(SoundOutput* output);
  // Whether the machine has a sound device. Without one everything else works as usual.
  bool has_device = true;

  // Files are named below the assets folder, without their ending.
  void Play(Channel channel, std::string_view file, bool loop = false, double fade_in = 0);
  void Stop(std::string_view file, double fade_out = 0);
  void StopAll();
  void PauseAll(bool paused);
  double Volume(Channel channel) const { return volumes_[static_cast<std::size_t>(channel)]; }
  void SetVolume(Channel channel, double volume);  // 0 to 1

  // What was started and not stopped, in this order; effects that do not loop are left out.
  const std::vector<Playing>& Started() const { return started_; }

 private:
  SoundOutput* output_ = nullptr;
  std::vector<Playing> started_;
  std::array<double, sound_channel_count> volumes_ = {1, 1, 1, 1};
};

}  // namespace wendlecott
