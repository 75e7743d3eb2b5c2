#include "platform/sound.h"

#include <algorithm>
#include <cmath>

namespace wendlecott {

void Sound::SetOutput(SoundOutput* output) {
  output_ = output;
  for (int channel = 0; channel < sound_channel_count; ++channel) Tell(static_cast<Channel>(channel));
}

void Sound::Tell(Channel channel) const {
  if (output_) output_->SetVolume(channel, dials_[static_cast<std::size_t>(channel)].heard);
}

void Sound::AskFor(Channel channel, std::string_view file) const {
  if (on_unknown && recordings.IsUnknown(channel, file)) on_unknown(file);
}

void Sound::Play(Channel channel, std::string_view file, bool loop, double fade_in) {
  AskFor(channel, file);
  if (loop || channel != Channel::Effects) {
    started_.push_back({channel, std::string(file), loop});
  } else if (const auto recording = recordings.Find(channel, file);
             !recording.empty() && !effects_now_.insert(recording).second) {
    return;
  }
  if (output_) output_->Play(channel, std::string(file), loop, fade_in);
}

void Sound::Stop(std::string_view file, double fade_out) {
  std::erase_if(started_, [&](const Playing& playing) { return playing.file == file; });
  if (output_) output_->Stop(std::string(file), fade_out);
}

void Sound::StopAll() {
  started_.clear();
  if (output_) output_->StopAll();
}

void Sound::PauseAll(bool paused) {
  if (output_) output_->PauseAll(paused);
}

void Sound::SetVolume(Channel channel, double volume, double seconds) {
  Dial& dial = dials_[static_cast<std::size_t>(channel)];
  dial.set = std::clamp(volume, 0.0, 1.0);
  dial.speed = seconds > 0 ? std::abs(dial.set - dial.heard) / seconds : 0;
  if (seconds > 0) return;
  dial.heard = dial.set;
  Tell(channel);
}

void Sound::Advance(double seconds) {
  effects_now_.clear();
  for (int channel = 0; channel < sound_channel_count; ++channel) {
    Dial& dial = dials_[static_cast<std::size_t>(channel)];
    if (dial.heard == dial.set) continue;
    const double way = dial.speed * seconds;
    dial.heard = std::clamp(dial.set, dial.heard - way, dial.heard + way);
    Tell(static_cast<Channel>(channel));
  }
}

}  // namespace wendlecott
