/*
 * Plays sounds by name and keeps a list of names for each channel but the effects, so that a loop
 * isn't started twice and a whole channel can be stopped at once. The rotation has its own list
 * but shares the output of the music. Its pieces follow each other by two named timers: one lets a
 * piece begin after a short silence, the other ends it and draws the next. Films use the same
 * silence for their music, so stopping music must also cancel what is still waiting to begin.
 */
#include "core/audio.h"

#include <algorithm>
#include <utility>

namespace wendlecott {

namespace {

constexpr double stop_fade = 0.5;
constexpr double rotation_fade = 1;
// A piece comes in when the last one has gone, as the two may stand in different keys. What the story names
// meanwhile takes its place unheard.
constexpr double breath = 0.8;
constexpr std::string_view breath_timer = "tmr_mus_breath";
constexpr double ring_out = 0.4;  // after the last note of a piece, before it goes round
constexpr double film_fade = 0.8;
constexpr double dialogue_fade = 0.5;
constexpr double music_below_talk = 0.5;     // of what the player has set
constexpr double ambience_below_talk = 0.6;  // at most
constexpr std::string_view rotation_timer = "tmr_mus_env";

// The rotation in the rooms; a chapter has the first of them. What comes twice never follows itself.
constexpr std::string_view rotation[] = {"hall",   "cellar",     "library", "library", "castle", "gates",
                                         "street", "laboratory", "hall",    "cellar",  "castle"};
constexpr double unknown_seconds = 60;  // of a piece without a recording

// Below a film, by the sound with which it begins.
std::string_view MusicOf(std::string_view film_sound) {
  if (film_sound == "danger") return "film_danger";
  if (film_sound == "danger_2") return "film_danger_2";
  return film_sound == "story" ? "film" : "film_2";
}

bool Contains(const std::vector<std::string>& list, std::string_view name) {
  return std::find(list.begin(), list.end(), name) != list.end();
}

}  // namespace

Channel OutputOf(AudioChannel channel) {
  switch (channel) {
    case AudioChannel::Effects:
      return Channel::Effects;
    case AudioChannel::Ambience:
      return Channel::Ambience;
    case AudioChannel::Music:
    case AudioChannel::Rotation:
      return Channel::Music;
    case AudioChannel::Voice:
      return Channel::Voice;
  }
  // The switch names all the channels; this is reached only by a value from outside the enum.
  return Channel::Effects;
}

void Audio::Play(AudioChannel channel, std::string_view name, bool loop, double fade_in) {
  if (channel != AudioChannel::Effects) {
    // Only loops are held back. A sound that plays once is started again, and listed again, each
    // time.
    if (loop && Contains(List(channel), name)) return;
    // This must come before the name is listed, or the new music would be stopped along with the
    // old.
    if (channel == AudioChannel::Music && name != music_sample) StopAllMusic();
    List(channel).emplace_back(name);
  }
  sound_.Play(OutputOf(channel), name, loop, fade_in);
}

void Audio::Stop(AudioChannel channel, std::string_view name, double fade_out) {
  const std::string stopped(name);  // it may be an entry of the list
  std::erase(List(channel), stopped);
  sound_.Stop(OutputOf(channel), stopped, fade_out);
}

// The list is emptied before the first sound is stopped, and the loop runs over the names that
// were taken out.
void Audio::StopList(AudioChannel channel, double fade_out) {
  for (const std::string& name : std::exchange(List(channel), {})) {
    sound_.Stop(OutputOf(channel), name, fade_out);
  }
}

void Audio::StopAmbience() {
  StopList(AudioChannel::Ambience, stop_fade);
}

void Audio::StopAllMusic() {
  StopList(AudioChannel::Music, stop_fade);
  StopMusic();
}

void Audio::StopVoices() {
  StopList(AudioChannel::Voice, stop_fade);
}

void Audio::KeepAmbience(const std::vector<std::string>& names) {
  // A copy, as Stop erases from the list itself.
  const std::vector<std::string> playing = List(AudioChannel::Ambience);
  for (const std::string& name : playing) {
    if (!Contains(names, name)) Stop(AudioChannel::Ambience, name, stop_fade);
  }
}

void Audio::PlayAmbience(const std::vector<std::string>& names, double fade_in) {
  // What goes on stays listed, so Play below passes over it and starts only the loops that are
  // new.
  KeepAmbience(names);
  for (const std::string& name : names) Play(AudioChannel::Ambience, name, true, fade_in);
}

void Audio::PlayMusic(std::string_view named, double wanted) {
  if (!sound_.has_device) return;
  const std::string piece = named.empty() ? DrawPiece() : std::string(named);
  double silence = 0;
  // The same piece goes on without a break as long as it is listed; only its time is set anew.
  if (List(AudioChannel::Rotation).empty() || piece != piece_) {
    StopList(AudioChannel::Rotation, rotation_fade);
    List(AudioChannel::Rotation).push_back(piece);
    Begin(piece, true);  // until its time is over
    silence = breath;
    piece_ = piece;
  }
  timers_.Cancel(rotation_timer);
  if (wanted == forever) return;
  const double whole = Recordings::SecondsOf(sound_.recordings.Find(Channel::Music, piece));
  const double fade = wanted > 0 ? rotation_fade : ring_out;
  // A recording of 90 seconds gets 89.6, and with the silence before it the timer runs 90.4. The
  // fade of 0.4 then ends just as the piece does. A wanted time of 30 gives 30.8 and a fade of 1.
  const double seconds = wanted > 0 ? wanted : whole > 0 ? whole - ring_out : unknown_seconds;
  timers_.Delay(
      silence + seconds,
      [this, fade] {
        // The list is empty after this, so the next call starts a piece in any case, even if it
        // draws the same one.
        StopList(AudioChannel::Rotation, fade);
        PlayMusic();
      },
      rotation_timer);
}

void Audio::Begin(const std::string& music, bool loop) {
  timers_.Delay(
      breath, [this, music, loop] { sound_.Play(Channel::Music, music, loop); }, breath_timer);
}

// Any but the one that was heard last, if there is another one.
std::string Audio::DrawPiece() const {
  std::vector<std::string> pieces(std::begin(rotation), std::begin(rotation) + rotation_pieces);
  random_.Shuffle(pieces);
  const auto other =
      std::ranges::find_if(pieces, [this](const std::string& piece) { return piece != piece_; });
  return other == pieces.end() ? pieces.front() : *other;
}

// Both timers go first: one would start the next piece, the other the piece that still waits in
// its silence. The last piece stays noted, so that the next draw can avoid it.
void Audio::StopMusic() {
  timers_.Cancel(rotation_timer);
  timers_.Cancel(breath_timer);
  StopList(AudioChannel::Rotation, rotation_fade);
}

void Audio::PlayFilm(std::string_view sound, std::string_view voice) {
  film_sound_ = sound;
  film_voice_ = voice;
  Play(AudioChannel::Effects, film_sound_);
  Play(AudioChannel::Voice, film_voice_);
  // This cancels the silence timer, so it must come before Begin, which sets it for the music of
  // the film.
  StopAllMusic();
  const std::string music(MusicOf(film_sound_));
  // Listed by hand, as Play would start it at once. It is listed while it still waits, so that
  // StopFilm and StopAllMusic find it.
  List(AudioChannel::Music).push_back(music);
  Begin(music, false);
}

void Audio::StopFilm() {
  if (film_sound_.empty()) return;
  timers_.Cancel(breath_timer);
  // Taking the name out marks the film as over, and a second call then returns at the top.
  Stop(AudioChannel::Effects, std::exchange(film_sound_, {}), film_fade);
  Stop(AudioChannel::Voice, film_voice_, film_fade);
  StopList(AudioChannel::Music, film_fade);
}

// Music at 0.8 goes to 0.4. Ambience at 0.9 goes to 0.6, but at 0.5 it stays. If music or voice is
// at 0.15 or below, nothing is changed and there is nothing to raise later. A second call while
// lowered must not note the lowered values as the player's own.
void Audio::LowerMusic() {
  if (lowered_) return;
  const double music = sound_.Volume(Channel::Music);
  const double voice = sound_.Volume(Channel::Voice);
  const double ambience = sound_.Volume(Channel::Ambience);
  if (music <= 0.15 || voice <= 0.15) return;
  lowered_ = true;
  own_music_ = music;
  own_ambience_ = ambience;
  sound_.SetVolume(Channel::Music, music * music_below_talk, dialogue_fade);
  sound_.SetVolume(Channel::Ambience, std::min(ambience, ambience_below_talk), dialogue_fade);
}

void Audio::RaiseMusic() {
  if (!std::exchange(lowered_, false)) return;
  sound_.SetVolume(Channel::Music, own_music_, dialogue_fade);
  sound_.SetVolume(Channel::Ambience, own_ambience_, dialogue_fade);
}

}  // namespace wendlecott
