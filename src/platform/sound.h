// The mixer: which sounds play on which channel, and how loud. What is heard is up to an output; with
// none the game runs the same, silently.
#pragma once

#include <array>
#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/recordings.h"

namespace wendlecott {

class SoundOutput {
 public:
  virtual ~SoundOutput() = default;
  virtual void Play(Channel channel, const std::string& name, bool loop, double fade_in) = 0;
  virtual void Stop(Channel channel, const std::string& name, double fade_out) = 0;
  virtual void StopAll() = 0;
  virtual void PauseAll(bool paused) = 0;
  virtual void SetVolume(Channel channel, double volume) = 0;
};

class Sound {
 public:
  struct Playing {
    Channel channel;
    std::string name;
    bool loop;
  };

  explicit Sound(Recordings its_recordings = {}) : recordings(std::move(its_recordings)) {}

  // The output must outlive its use; nothing takes it away.
  void SetOutput(SoundOutput* output);
  // Whether the machine has a sound device. Without one everything else works as usual.
  bool has_device = true;
  const Recordings recordings;
  // A sound has no recording.
  std::function<void(std::string_view name)> on_missing;
  // So that this is told before anybody misses it.
  void AskFor(Channel channel, std::string_view name) const;

  // An effect is heard once in a frame, as together the same would only be too loud.
  void Play(Channel channel, std::string_view name, bool loop = false, double fade_in = 0);
  void Stop(Channel channel, std::string_view name, double fade_out = 0);
  void StopAll();
  void PauseAll(bool paused);
  // Whether an effect has begun in this frame.
  bool HasEffect() const { return !effects_now_.empty(); }
  double Volume(Channel channel) const { return dials_[static_cast<std::size_t>(channel)].set; }
  // From 0 to 1; what is heard gets there in this time.
  void SetVolume(Channel channel, double volume, double seconds = 0);
  // Ends a frame.
  void Advance(double seconds);

  // What was started and not stopped, in this order; effects that do not loop are left out.
  const std::vector<Playing>& Started() const { return started_; }

 private:
  struct Dial {
    double set = 1;
    double heard = 1;
    double speed = 0;  // a second
  };
  void Tell(Channel channel) const;

  SoundOutput* output_ = nullptr;
  std::vector<Playing> started_;
  std::set<std::string, std::less<>> effects_now_;  // of this frame
  std::array<Dial, sound_channel_count> dials_;
};

}  // namespace wendlecott
