/*
 * Keeps the mixer's own record of sounds and volumes, and passes on to an output, if there is one,
 * what it should play. The list of started sounds is kept with or without an output. A dial holds
 * the volume that was set and the one that is heard; Advance moves the second towards the first,
 * and lets the effects of the last frame be heard again.
 */
#include "platform/sound.h"

#include <algorithm>
#include <cmath>

namespace wendlecott {

void Sound::SetOutput(SoundOutput* output) {
  output_ = output;
  // A new output learns the volumes at once, but not which sounds were started before.
  for (int channel = 0; channel < sound_channel_count; ++channel) Tell(static_cast<Channel>(channel));
}

void Sound::Tell(Channel channel) const {
  if (output_) output_->SetVolume(channel, dials_[static_cast<std::size_t>(channel)].heard);
}

void Sound::AskFor(Channel channel, std::string_view name) const {
  if (on_missing && channel != Channel::Voice && recordings.Find(channel, name).empty()) on_missing(name);
}

void Sound::Play(Channel channel, std::string_view name, bool loop, double fade_in) {
  AskFor(channel, name);
  if (loop || channel != Channel::Effects) {
    started_.push_back({channel, std::string(name), loop});
  } else if (!effects_now_.emplace(name).second) {
    return;
  }
  if (output_) output_->Play(channel, std::string(name), loop, fade_in);
}

void Sound::Stop(Channel channel, std::string_view name, double fade_out) {
  std::erase_if(started_,
                [&](const Playing& playing) { return playing.channel == channel && playing.name == name; });
  if (output_) output_->Stop(channel, std::string(name), fade_out);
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
  // From 1 to 0.5 in 2 seconds makes 0.25 a second.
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
    // The last step lands exactly on the set value, however long it is, so the comparison above
    // ends the fade.
    dial.heard = std::clamp(dial.set, dial.heard - way, dial.heard + way);
    Tell(static_cast<Channel>(channel));
  }
}

}  // namespace wendlecott
