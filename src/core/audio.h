// What is heard in a chapter: loops that are never started twice, the ambience of a place, music in rotation,
// and quieter music under a dialogue. Sounds go by the names of their recordings.
#pragma once

#include <array>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "core/timers.h"
#include "platform/random.h"
#include "platform/sound.h"

namespace wendlecott {

enum class AudioChannel { Effects, Ambience, Music, Rotation, Voice };
Channel OutputOf(AudioChannel channel);

// The options dialog plays it while the slider of the music is dragged; the music goes on.
inline constexpr std::string_view music_sample = "../sounds/slider_sample";

class Audio {
 public:
  Audio(Sound& sound, Random& random, const Timers& timers)
      : sound_(sound), random_(random), timers_(timers) {}
  ~Audio() { RaiseMusic(); }
  Audio(const Audio&) = delete;
  Audio& operator=(const Audio&) = delete;

  void Play(AudioChannel channel, std::string_view name, bool loop = false, double fade_in = 0);
  void Stop(AudioChannel channel, std::string_view name, double fade_out = 0);
  void StopAmbience();
  void StopAllMusic();
  void StopVoices();
  // Makes these the ambience loops that play; those that play already go on.
  void PlayAmbience(const std::vector<std::string>& names, double fade_in = 0);
  // Stops all others.
  void KeepAmbience(const std::vector<std::string>& names);

  // Starts the rotation with a random piece of the chapter, or with the named one. That plays for so many
  // seconds, or once to its end. A piece that plays already goes on.
  static constexpr double forever = std::numeric_limits<double>::infinity();
  void PlayMusic(std::string_view piece = "", double seconds = 0);
  int rotation_pieces = 8;
  void StopMusic();

  // A film takes the place of all music: the sound with which it begins, its voice, and below them a piece
  // that goes with its sound.
  void PlayFilm(std::string_view sound, std::string_view voice);
  void StopFilm();

  // Lowers music and ambience under a dialogue. What the player has set is kept and comes back.
  void LowerMusic();
  void RaiseMusic();
  bool IsLowered() const { return lowered_; }

  const std::vector<std::string>& Playing(AudioChannel channel) const {
    return lists_[static_cast<std::size_t>(channel)];
  }

 private:
  std::vector<std::string>& List(AudioChannel channel) { return lists_[static_cast<std::size_t>(channel)]; }
  void StopList(AudioChannel channel, double fade_out);
  // After a breath.
  void Begin(const std::string& music, bool loop);
  std::string DrawPiece() const;

  Sound& sound_;
  Random& random_;
  const Timers& timers_;
  std::string piece_;  // of the rotation, the last one that was heard
  std::string film_sound_, film_voice_;
  std::array<std::vector<std::string>, 5> lists_;
  bool lowered_ = false;
  double own_music_ = 0;  // as the player has set them
  double own_ambience_ = 0;
};

}  // namespace wendlecott
