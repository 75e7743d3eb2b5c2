// What is heard in a chapter: loops that are never started twice, the ambience of a place, music in rotation,
// and quieter music under a dialogue. Sounds are named below "levels/", without their ending.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "core/timers.h"
#include "platform/random.h"
#include "platform/sound.h"

namespace wendlecott {

enum class AudioChannel { Effects, Ambience, Music, Rotation, Voice };
Channel OutputOf(AudioChannel channel);

class Audio {
 public:
  Audio(Sound& sound, Random& random, const Timers& timers)
      : sound_(sound), random_(random), timers_(timers) {}
  ~Audio() { RaiseMusic(); }
  Audio(const Audio&) = delete;
  Audio& operator=(const Audio&) = delete;

  void Play(AudioChannel channel, std::string_view path, bool loop = false, double fade_in = 0);
  void Stop(AudioChannel channel, std::string_view path, double fade_out = 0);
  void StopAmbience();
  void StopAllMusic();
  void StopVoices();
  // Makes these the ambience loops that play; those that play already go on.
  void PlayAmbience(const std::vector<std::string>& paths, double fade_in = 0);
  // Stops all others.
  void KeepAmbience(const std::vector<std::string>& paths);

  // Starts the rotation with a random track of the chapter, or with the named one, which goes round when
  // told. A piece that plays already goes on.
  void PlayMusic(std::string_view path = "", bool loop = false);
  int rotation_tracks = 8;
  void StopMusic();

  // A film takes the place of all music: its sound, its voice, and below them a piece that goes with its
  // sound.
  void PlayFilm(std::string_view sound);
  void StopFilm();

  // Lowers music and ambience under a dialogue. What the player has set is kept and comes back.
  void LowerMusic();
  void RaiseMusic();
  bool IsFading() const { return fading_; }

  const std::vector<std::string>& Playing(AudioChannel channel) const {
    return lists_[static_cast<std::size_t>(channel)];
  }

 private:
  std::vector<std::string>& List(AudioChannel channel) { return lists_[static_cast<std::size_t>(channel)]; }
  void StopList(AudioChannel channel, double fade_out);
  // After a breath.
  void Begin(const std::string& music, bool loop);
  // The recording behind a track; several tracks may share one.
  std::string PieceOf(std::string_view track) const;
  std::string DrawTrack() const;

  Sound& sound_;
  Random& random_;
  const Timers& timers_;
  std::string piece_;  // of the rotation, the last one that was heard
  std::string film_;
  std::array<std::vector<std::string>, 5> lists_;
  bool fading_ = false;
  double own_music_ = 0;  // as the player has set them
  double own_ambience_ = 0;
};

}  // namespace wendlecott
