// What is heard in a chapter: told by the orders that reach the mixer.
#include "core/audio.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>
#include <set>

#include "core/names.h"
#include "platform/folder.h"
#include "platform/options.h"
#include "platform/stage.h"

namespace wendlecott {
namespace {

// Writes down what the mixer is told, by the last part of the files' names.
struct Recorder : SoundOutput {
  std::vector<std::string> heard;
  double music = 0;  // its volume

  void Write(const char* what, const std::string& file, double fade) {
    char line[120];
    std::snprintf(line, sizeof line, "%s %s %g", what, file.substr(file.rfind('/') + 1).c_str(), fade);
    heard.emplace_back(line);
  }
  void Play(Channel, const std::string& file, bool loop, double fade_in) override {
    Write(loop ? "loop" : "play", file, fade_in);
  }
  void Stop(const std::string& file, double fade_out) override { Write("stop", file, fade_out); }
  void StopAll() override {}
  void PauseAll(bool) override {}
  void SetVolume(Channel channel, double volume) override {
    if (channel == Channel::Music) music = volume;
  }
};

struct Heard : Stage {
  Recorder recorder;
  Sound sound{Recordings(Options().assets)};
  Random random{1};
  Timers timers{field};
  Audio audio{sound, random, timers};

  void SetUp() override { sound.SetOutput(&recorder); }
  Trace Take() { return std::exchange(recorder.heard, {}); }
};

TEST_F(Heard, ChannelsKeepTheirRules) {
  using enum AudioChannel;
  const struct {
    const char* rule;
    std::function<void()> act;
    Trace heard;
  } cases[] = {
      {"a loop is never started twice, an effect is",
       [&] {
         for (int i = 0; i < 2; ++i) {
           audio.Play(Ambience, "wind", true, 1);
           audio.Play(Effects, "hum", true);
         }
       },
       {"loop wind 1", "loop hum 0", "loop hum 0"}},
      {"loops that go on are left alone",
       [&] {
         audio.PlayAmbience({"rain", "wind", "rain"}, 2);
         audio.PlayAmbience({"rain"});
       },
       {"loop rain 2", "stop wind 0.5"}},
      {"one line is cut, the others stay",
       [&] {
         for (const char* line : {"a", "b", "a", "c"}) audio.Play(Voice, line);
         audio.Stop(Voice, "a", 0.2);
         audio.StopVoices();
       },
       {"play a 0", "play b 0", "play a 0", "play c 0", "stop a 0.2", "stop b 0.5", "stop c 0.5"}},
      {"music replaces all other music, a sample of its volume does not",
       [&] {
         audio.PlayMusic("common/audio/aud_mg_mus");
         audio.PlayMusic("common/audio/aud_ho_mus");
         scene.Advance(1);
         audio.Play(Music, "theme", true);
         audio.Play(Music, "theme", true);
         audio.Play(Music, "common/ad_temp_mus", true);
         scene.Advance(500);
         audio.Stop(Music, "common/ad_temp_mus");
         audio.Play(Music, "finale");
       },
       {"stop aud_mg_mus 1", "loop aud_ho_mus 0", "stop aud_ho_mus 1", "loop theme 0", "loop ad_temp_mus 0",
        "stop ad_temp_mus 0", "stop theme 0.5", "play finale 0"}},
      {"what was never started can be stopped",
       [&] { audio.Stop(Effects, "click", 0.2); },
       {"stop click 0.2"}},
  };
  for (const auto& [rule, act, heard] : cases) {
    act();
    EXPECT_EQ(Take(), heard) << rule;
  }
  EXPECT_EQ(audio.Playing(Ambience), Trace{"rain"});
}

TEST_F(Heard, WhatGoesRoundIsNeverBegunAnew) {
  for (int i = 0; i < 3; ++i) {
    audio.PlayMusic("common/audio/aud_mg_mus", true);
    scene.Advance(100);
  }
  EXPECT_EQ(Take(), Trace{"loop aud_mg_mus 0"});
  audio.StopMusic();
  audio.PlayMusic("common/audio/aud_mg_mus", true);
  scene.Advance(1);
  EXPECT_EQ(Take(), (Trace{"stop aud_mg_mus 1", "loop aud_mg_mus 0"}));
}

TEST_F(Heard, ANamedTrackGivesWayToTheRotationAfterItsTime) {
  const double credits =
      Recordings::SecondsOf(sound.recordings.Find(Channel::Music, "levels/common/audio/aud_credits_mus"));
  EXPECT_GT(credits, 60);
  const struct {
    const char* name;
    double seconds;
    const char* stop;
  } cases[] = {{"aud_danger_1_mus", 79, "stop aud_danger_1_mus 1"},
               {"aud_tention2_mus", 15, "stop aud_tention2_mus 1"},
               {"aud_credits_mus", credits - 0.4, "stop aud_credits_mus 0.4"}};
  for (const auto& [name, seconds, stop] : cases) {
    audio.StopMusic();
    audio.PlayMusic(Join("common/audio/", name));
    scene.Advance(0.9);  // it begins when the last piece has gone
    Take();
    scene.Advance(seconds - 0.11);
    EXPECT_EQ(Take(), Trace{}) << name;
    scene.Advance(0.85);
    const Trace heard = Take();
    ASSERT_EQ(heard.size(), 2U) << name;
    EXPECT_EQ(heard[0], stop);
    EXPECT_TRUE(heard[1].starts_with("loop aud_track")) << heard[1];
  }
  audio.StopMusic();
  Take();
  scene.Advance(1000);
  EXPECT_EQ(Take(), Trace{});
}

TEST_F(Heard, TheRotationGoesThroughTheTracksOfTheChapter) {
  audio.PlayMusic();
  scene.Advance(20000);
  std::set<std::string> tracks;
  std::filesystem::path last;
  for (const std::string& line : Take()) {
    if (!line.starts_with("loop")) continue;
    const std::string track = line.substr(5, line.rfind(' ') - 5);
    const std::filesystem::path piece = sound.recordings.Find(Channel::Music, track);
    EXPECT_NE(piece, last) << "the same piece twice";
    last = piece;
    tracks.insert(track);
  }
  EXPECT_EQ(tracks.size(), 8U);

  sound.has_device = false;
  audio.StopMusic();
  Take();
  audio.PlayMusic();
  scene.Advance(500);
  EXPECT_EQ(Take(), Trace{});
}

TEST_F(Heard, TheOnlyPieceFollowsItself) {
  const Folder folder;
  folder.Write("music/names.txt", "* = tune");
  folder.Write("music/tune.ogg", "");
  Sound poor{Recordings(folder.path)};
  Audio rotation{poor, random, timers};
  for (int i = 0; i < 2; ++i) {
    rotation.PlayMusic();
    scene.Advance(100);
    EXPECT_EQ(rotation.Playing(AudioChannel::Rotation).size(), 1U);
  }
}

TEST_F(Heard, AFilmHasMusicThatGoesWithItsSoundAndFadesWithIt) {
  audio.PlayMusic("common/audio/aud_ho_mus", true);
  for (const auto& [film, music] :
       {std::pair("aud_hall_attack", "aud_film_danger"), std::pair("aud_park_intro", "aud_film_story")}) {
    Take();
    audio.PlayFilm(film);
    EXPECT_EQ(audio.Playing(AudioChannel::Music), Trace{Join("common/audio/", music)});
    EXPECT_TRUE(audio.Playing(AudioChannel::Rotation).empty());
    Take();
    audio.StopFilm();
    audio.StopFilm();
    EXPECT_EQ(Take(), (Trace{Join("stop ", film, " 0.8"), Join("stop ", film, "_voc 0.8"),
                             Join("stop ", music, " 0.8")}));
  }
}

TEST_F(Heard, OneRecordingIsHeardOnceInAFrame) {
  for (int frame = 0; frame < 2; ++frame) {
    for (const char* lamp : {"aud_lamp1", "aud_lamp2", "aud_key"}) audio.Play(AudioChannel::Effects, lamp);
    EXPECT_EQ(Take(), (Trace{"play aud_lamp1 0", "play aud_key 0"}));
    sound.Advance(0.01);
  }
}

TEST_F(Heard, ADialogueLowersTheMusicAndGivesItBack) {
  using Volumes = std::array<double, 3>;  // music, voice, ambience
  const auto get = [&] {
    return Volumes{sound.Volume(Channel::Music), sound.Volume(Channel::Voice),
                   sound.Volume(Channel::Ambience)};
  };
  const struct {
    Volumes own;
    Volumes lowered;
  } cases[] = {
      {{0.5, 0.5, 0.5}, {0.25, 0.5, 0.5}}, {{0.2, 0.9, 0}, {0.1, 0.9, 0}},
      {{0.1, 0.5, 0.5}, {0.1, 0.5, 0.5}},  {{0.5, 0.15, 0.5}, {0.5, 0.15, 0.5}},
      {{1, 0.3, 1}, {0.5, 0.3, 0.6}},
  };
  for (const auto& [own, lowered] : cases) {
    sound.SetVolume(Channel::Music, own[0]);
    sound.SetVolume(Channel::Voice, own[1]);
    sound.SetVolume(Channel::Ambience, own[2]);
    audio.LowerMusic();
    audio.LowerMusic();
    EXPECT_EQ(get(), lowered);
    EXPECT_EQ(audio.IsFading(), own != lowered);
    audio.RaiseMusic();
    EXPECT_EQ(get(), own);
  }
  sound.SetVolume(Channel::Music, 1);
  audio.LowerMusic();
  EXPECT_EQ(recorder.music, 1) << "what is heard glides";
  sound.Advance(0.25);
  EXPECT_NEAR(recorder.music, 0.75, 0.01);
  sound.Advance(1);
  EXPECT_EQ(recorder.music, 0.5);
}

}  // namespace
}  // namespace wendlecott
