/*
 * Builds the names of both tracks, stops the music, starts sound and voice and then hands the
 * shots to the film player. Its callback may run after this function has returned, so it owns
 * copies of the track names, while the story is held by reference and must outlive the film.
 */
#include "levels/common/cutscene.h"

#include "core/names.h"

namespace wendlecott {

void PlayCutscene(Story& story, std::string_view sound, std::vector<Shot> shots, Callback end) {
  constexpr double cut_off_time = 0.2;
  const std::string effect = Join("common/audio/", story.name, "/aud_", sound);
  const std::string voice = Join(effect, "_voc");
  story.audio.StopAllMus();
  story.audio.PlayAudio(AudioChannel::Sfx, effect);
  story.audio.PlayAudio(AudioChannel::Voc, voice);
  story.ui.dialog_video.PlayFilm(std::move(shots),
                                 [&story, effect, voice, end = std::move(end)](bool skipped) {
                                   if (skipped) {
                                     story.audio.StopAudio(AudioChannel::Sfx, effect, cut_off_time);
                                     story.audio.StopAudio(AudioChannel::Voc, voice, cut_off_time);
                                   }
                                   end();
                                 });
}

}  // namespace wendlecott
