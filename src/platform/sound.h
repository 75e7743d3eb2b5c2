// The mixer: which sound files play on which channel, and how loud. What is heard is up to an output; with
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

#include "platform/sound_names.h"

namespace wendlecott {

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

  explicit Sound(Recordings its_recordings = {}) : recordings(std::move(its_recordings)) {}

  // The output must outlive its use; nothing takes it away.
  void SetOutput(SoundOutput* output);
  // Whether the machine has a sound device. Without one everything else works as usual.
  bool has_device = true;
  const Recordings recordings;
  // A sound that only the last resort of the tables can find.
  std::function<void(std::string_view name)> on_unknown;
  // So that this is told before anybody hears it.
  void AskFor(Channel channel, std::string_view file) const;

  // Files are named below the assets folder, without their ending. Effects of one frame that share a
  // recording are heard as one, as together they would only be too loud.
  void Play(Channel channel, std::string_view file, bool loop = false, double fade_in = 0);
  void Stop(std::string_view file, double fade_out = 0);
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
  std::set<std::filesystem::path> effects_now_;  // of this frame
  std::array<Dial, sound_channel_count> dials_;
};

}  // namespace wendlecott
