// What is heard in a chapter: told by the orders that reach the mixer.
#include "core/audio.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <set>

#include "platform/stage.h"

namespace wendlecott {
namespace {

// Writes down what the mixer is told, by the last part of the files' names.
struct Recorder : SoundOutput {
  std::vector<std::string> heard;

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
  void SetVolume(Channel, double) override {}
};

struct Heard : Stage {
  Recorder recorder;
  Sound sound;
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
           audio.PlayAudio(Env, "wind", true, 1);
           audio.PlayAudio(Sfx, "hum", true);
         }
       },
       {"loop wind 1", "loop hum 0", "loop hum 0"}},
      {"loops that go on are left alone",
       [&] {
         audio.EnvPlay({"rain", "wind", "rain"}, 2);
         audio.EnvPlay({"rain"});
       },
       {"loop rain 2", "stop wind 0.5"}},
      {"one line is cut, the others stay",
       [&] {
         for (const char* line : {"a", "b", "a", "c"}) audio.PlayAudio(Voc, line);
         audio.StopAudio(Voc, "a", 0.2);
         audio.StopAllVoc();
       },
       {"play a 0", "play b 0", "play a 0", "play c 0", "stop a 0.2", "stop b 0.5", "stop c 0.5"}},
      {"music replaces all other music, a sample of its volume does not",
       [&] {
         audio.PlayMusEnv("common/audio/aud_ho_mus");
         audio.PlayAudio(Mus, "theme", true);
         audio.PlayAudio(Mus, "theme", true);
         audio.PlayAudio(Mus, "common/ad_temp_mus", true);
         scene.Advance(500);
         audio.StopAudio(Mus, "common/ad_temp_mus");
         audio.PlayAudio(Mus, "finale");
       },
       {"loop aud_ho_mus 0", "stop aud_ho_mus 2", "loop theme 0", "loop ad_temp_mus 0", "stop ad_temp_mus 0",
        "stop theme 0.5", "play finale 0"}},
      {"what was never started can be stopped",
       [&] { audio.StopAudio(Sfx, "click", 0.2); },
       {"stop click 0.2"}},
  };
  for (const auto& [rule, act, heard] : cases) {
    act();
    EXPECT_EQ(Take(), heard) << rule;
  }
  EXPECT_EQ(audio.Playing(Env), Trace{"rain"});
}

TEST_F(Heard, NamedTracksPlayOnceOrRepeatAfterTheirTime) {
  const struct {
    const char* path;
    double seconds;
  } cases[] = {{"common/audio/aud_mg_mus", 31},
               {"common/audio/aud_mg_danger_mus", 36},
               {"common/audio/aud_danger_4_mus", 80},
               {"common/audio/mus_env/aud_track10_mus_env", 114},
               {"common/audio/aud_not_measured", 60}};
  for (const auto& [path, seconds] : cases) {
    const std::string name = std::string(path).substr(std::string(path).rfind('/') + 1);
    audio.PlayMusEnv(path, true);
    Take();
    scene.Advance(seconds - 0.01);
    EXPECT_EQ(Take(), Trace{}) << path;
    scene.Advance(0.02);
    EXPECT_EQ(Take(), (Trace{"stop " + name + " 2", "loop " + name + " 0"}));
  }
  audio.PlayMusEnv("common/audio/aud_ho_mus");
  scene.Advance(45);
  EXPECT_NE(audio.Playing(AudioChannel::MusEnv).front().find("aud_track"), std::string::npos);
  audio.StopMusEnv();
  Take();
  scene.Advance(1000);
  EXPECT_EQ(Take(), Trace{});
}

TEST_F(Heard, TheRotationGoesThroughTheTracksOfTheChapter) {
  audio.PlayMusEnv();
  scene.Advance(20000);
  std::set<std::string> tracks;
  std::string last;
  for (const std::string& line : Take()) {
    if (!line.starts_with("loop")) continue;
    EXPECT_NE(line, last) << "the same track twice";
    tracks.insert(last = line);
  }
  EXPECT_EQ(tracks.size(), 8U);

  sound.has_device = false;
  audio.StopMusEnv();
  Take();
  audio.PlayMusEnv();
  scene.Advance(500);
  EXPECT_EQ(Take(), Trace{});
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
      {{0.5, 0.5, 0.5}, {0.2, 0.7, 0.6}},   {{0.5, 0.5, 0.1}, {0.2, 0.7, 0.1}},
      {{0.2, 0.9, 0.5}, {0.3, 0.8, 0.6}},   {{0.1, 0.5, 0.5}, {0.1, 0.5, 0.5}},
      {{0.5, 0.15, 0.5}, {0.5, 0.15, 0.5}}, {{1, 0.3, 1}, {0.2, 0.7, 0.6}},
  };
  for (const auto& [own, lowered] : cases) {
    sound.SetVolume(Channel::Music, own[0]);
    sound.SetVolume(Channel::Voice, own[1]);
    sound.SetVolume(Channel::Ambience, own[2]);
    audio.VolumeFadingOn();
    audio.VolumeFadingOn();
    EXPECT_EQ(get(), lowered);
    EXPECT_EQ(audio.IsFading(), own != lowered);
    audio.VolumeFadingOff();
    EXPECT_EQ(get(), own);
  }
}

}  // namespace
}  // namespace wendlecott
