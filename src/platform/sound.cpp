#include "platform/sound.h"

#include <algorithm>

namespace wendlecott {

void Sound::SetOutput(SoundOutput* output) {
  output_ = output;
  if (!output_) return;
  for (int channel = 0; channel < sound_channel_count; ++channel) {
    output_->SetVolume(static_cast<Channel>(channel), volumes_[static_cast<std::size_t>(channel)]);
  }
}

void Sound::Play(Channel channel, std::string_view file, bool loop, double fade_in) {
  if (loop || channel != Channel::Effects) started_.push_back({channel, std::string(file), loop});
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

void Sound::SetVolume(Channel channel, double volume) {
  double& stored = volumes_[static_cast<std::size_t>(channel)];
  stored = std::clamp(volume, 0.0, 1.0);
  if (output_) output_->SetVolume(channel, stored);
}

}  // namespace wendlecott
