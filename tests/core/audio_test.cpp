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
  // The orders in the sequence they came; Take empties the list.
  std::vector<std::string> heard;
  double music = 0;  // its volume

  // %g leaves out needless zeros, so a fade of 0.50 reads "0.5" and none reads "0". The expected
  // lines rely on this.
  void Write(const char* what, const std::string& name, double fade) {
    char line[120];
    std::snprintf(line, sizeof line, "%s %s %g", what, name.c_str(), fade);
    heard.emplace_back(line);
  }
  // The channel isn't written down, so a looped effect and looped ambience give the same kind of
  // line.
  void Play(Channel, const std::string& name, bool loop, double fade_in) override {
    Write(loop ? "loop" : "play", name, fade_in);
  }
  void Stop(Channel, const std::string& name, double fade_out) override { Write("stop", name, fade_out); }
  void StopAll() override {}
  void PauseAll(bool) override {}
  // What reaches the mixer on the way to a new volume lands here, while Sound::Volume tells the
  // volume that was set.
  void SetVolume(Channel channel, double volume) override {
    if (channel == Channel::Music) music = volume;
  }
};

// The order of the members matters. The recorder comes first, as the sound holds a pointer to it
// and must go before it, and the audio comes last, as it is made from the three above it. Time has
// two clocks here: scene.Advance moves the timers, sound.Advance the frames and glides of the
// sound.
struct Heard : Stage {
  Recorder recorder;
  Sound sound{Recordings(Options().assets)};
  Random random{1};
  Timers timers{field};
  Audio audio{sound, random, timers};

  void SetUp() override { sound.SetOutput(&recorder); }
  // Hands over the orders and leaves an empty list, so each check sees only what came since the
  // last one.
  Trace Take() { return std::exchange(recorder.heard, {}); }
};

TEST_F(Heard, ChannelsKeepTheirRules) {
  using enum AudioChannel;
  // The cases share one audio and build on each other: the wind begun in the first is the one
  // stopped in the second. Their order can't be changed freely.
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
         // The rain is named twice but begun once, and the wind goes on. The second call leaves
         // the wind out, so only the wind is stopped.
         audio.PlayAmbience({"rain", "wind", "rain"}, 2);
         audio.PlayAmbience({"rain"});
       },
       {"loop rain 2", "stop wind 0.5"}},
      {"one line is cut, the others stay",
       [&] {
         // Line a is played twice but stopped once, and StopVoices then ends only b and c, because
         // a has already gone.
         for (const char* line : {"a", "b", "a", "c"}) audio.Play(Voice, line);
         audio.Stop(Voice, "a", 0.2);
         audio.StopVoices();
       },
       {"play a 0", "play b 0", "play a 0", "play c 0", "stop a 0.2", "stop b 0.5", "stop c 0.5"}},
      {"music replaces all other music, a sample of its volume does not",
       [&] {
         // The puzzle piece is replaced before its loop was ordered, so it gets a stop but no
         // start. The theme is asked for twice and begun once, and the sample plays beside it
         // without stopping it.
         audio.PlayMusic("puzzle");
         audio.PlayMusic("search");
         scene.Advance(1);
         audio.Play(Music, "theme", true);
         audio.Play(Music, "theme", true);
         audio.Play(Music, music_sample, true);
         scene.Advance(500);
         audio.Stop(Music, music_sample);
         audio.Play(Music, "finale");
       },
       {"stop puzzle 1", "loop search 0", "stop search 1", "loop theme 0", "loop ../sounds/slider_sample 0",
        "stop ../sounds/slider_sample 0", "stop theme 0.5", "play finale 0"}},
      {"what was never started can be stopped",
       [&] { audio.Stop(Effects, "click", 0.2); },
       {"stop click 0.2"}},
  };
  for (const auto& [rule, act, heard] : cases) {
    act();
    EXPECT_EQ(Take(), heard) << rule;
  }
  // The music and voices of the later cases must have left the ambience alone.
  EXPECT_EQ(audio.Playing(Ambience), Trace{"rain"});
}

TEST_F(Heard, WhatGoesRoundIsNeverBegunAnew) {
  // Three requests, 100 seconds apart, give a single loop order; only after StopMusic does the
  // same piece begin again.
  for (int i = 0; i < 3; ++i) {
    audio.PlayMusic("puzzle", Audio::forever);
    scene.Advance(100);
  }
  EXPECT_EQ(Take(), Trace{"loop puzzle 0"});
  audio.StopMusic();
  audio.PlayMusic("puzzle", Audio::forever);
  scene.Advance(1);
  EXPECT_EQ(Take(), (Trace{"stop puzzle 1", "loop puzzle 0"}));
}

TEST_F(Heard, ANamedPieceGivesWayToTheRotationAfterItsTime) {
  // The length is read from the recording itself, so the last case follows the file if it is
  // replaced.
  const double end = Recordings::SecondsOf(sound.recordings.Find(Channel::Music, "end"));
  EXPECT_GT(end, 60);
  const struct {
    const char* piece;
    double wanted;
    double seconds;
    const char* stop;
  } cases[] = {{"danger", 79, 79, "stop danger 1"},
               {"tension", 15, 15, "stop tension 1"},
               {"end", 0, end - 0.4, "stop end 0.4"}};
  for (const auto& [piece, wanted, seconds, stop] : cases) {
    audio.StopMusic();
    audio.PlayMusic(piece, wanted);
    scene.Advance(0.9);  // it begins when the last piece has gone
    Take();
    // For "danger" 0.9 + 78.89 = 79.79 seconds have gone by and nothing may be heard yet. The next
    // 0.85 seconds must bring both the stop and the loop of the next piece.
    scene.Advance(seconds - 0.11);
    EXPECT_EQ(Take(), Trace{}) << piece;
    scene.Advance(0.85);
    const Trace heard = Take();
    ASSERT_EQ(heard.size(), 2U) << piece;
    EXPECT_EQ(heard[0], stop);
    EXPECT_TRUE(heard[1].starts_with("loop ")) << heard[1];
  }
  audio.StopMusic();
  Take();
  // A stop also ends the rotation: no piece follows, however long one waits.
  scene.Advance(1000);
  EXPECT_EQ(Take(), Trace{});
}

TEST_F(Heard, TheRotationGoesThroughThePiecesOfTheChapter) {
  audio.PlayMusic();
  scene.Advance(20000);
  std::set<std::string> pieces;
  std::string last;
  for (const std::string& line : Take()) {
    if (!line.starts_with("loop")) continue;
    // Cuts the name out between "loop " and the last space: in "loop search 0" that space is at
    // 11, so 11 - 5 = 6 letters are taken.
    const std::string piece = line.substr(5, line.rfind(' ') - 5);
    EXPECT_FALSE(sound.recordings.Find(Channel::Music, piece).empty()) << piece;
    // Neighbours must differ, also where one round of the rotation ends and the next begins.
    EXPECT_NE(piece, last) << "twice";
    last = piece;
    pieces.insert(piece);
  }
  EXPECT_EQ(pieces.size(), 7U);

  // Without a device the music gives no orders at all, not even after a long wait.
  sound.has_device = false;
  audio.StopMusic();
  Take();
  audio.PlayMusic();
  scene.Advance(500);
  EXPECT_EQ(Take(), Trace{});
}

TEST_F(Heard, TheOnlyPieceFollowsItself) {
  // With one piece the rule against neighbours that are the same can't hold, and the music must go
  // on all the same.
  audio.rotation_pieces = 1;
  for (int i = 0; i < 2; ++i) {
    audio.PlayMusic();
    scene.Advance(100);
    EXPECT_EQ(audio.Playing(AudioChannel::Rotation).size(), 1U);
  }
}

TEST_F(Heard, AFilmHasMusicThatGoesWithItsSoundAndFadesWithIt) {
  audio.PlayMusic("search", Audio::forever);
  for (const auto& [film, music] :
       {std::pair("danger", "film_danger"), std::pair("story", "film"), std::pair("gears", "film_2")}) {
    audio.PlayFilm(film, "voice");
    EXPECT_EQ(audio.Playing(AudioChannel::Music), Trace{music});
    EXPECT_FALSE(sound.recordings.Find(Channel::Music, music).empty());
    // The film ends even music that was asked for with no end.
    EXPECT_TRUE(audio.Playing(AudioChannel::Rotation).empty());
    Take();
    audio.StopFilm();
    // The second stop must add nothing: three lines are expected, not six.
    audio.StopFilm();
    EXPECT_EQ(Take(), (Trace{Join("stop ", film, " 0.8"), "stop voice 0.8", Join("stop ", music, " 0.8")}));
  }
}

TEST_F(Heard, AnEffectIsHeardOnceInAFrame) {
  for (int frame = 0; frame < 2; ++frame) {
    for (const char* name : {"lamp", "lamp", "key"}) audio.Play(AudioChannel::Effects, name);
    EXPECT_EQ(Take(), (Trace{"play lamp 0", "play key 0"}));
    // Begins the next frame, in which the same names may be heard again.
    sound.Advance(0.01);
  }
}

TEST_F(Heard, ADialogueLowersTheMusicAndGivesItBack) {
  using Volumes = std::array<double, 3>;  // music, voice, ambience
  const auto get = [&] {
    return Volumes{sound.Volume(Channel::Music), sound.Volume(Channel::Voice),
                   sound.Volume(Channel::Ambience)};
  };
  // In the last row music goes from 1 to 0.5 and ambience from 1 to 0.6, while ambience at 0.5
  // stays as it is elsewhere. With music at 0.1 or the voice at 0.15 nothing is lowered.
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
    // Lowering twice must not halve twice, and a single RaiseMusic gives all back.
    audio.LowerMusic();
    EXPECT_EQ(get(), lowered);
    EXPECT_EQ(audio.IsLowered(), own != lowered);
    audio.RaiseMusic();
    EXPECT_EQ(get(), own);
  }
  sound.SetVolume(Channel::Music, 1);
  audio.LowerMusic();
  EXPECT_EQ(recorder.music, 1) << "what is heard glides";
  sound.Advance(0.25);
  // Half of the way from 1 to 0.5 after a quarter of a second; a second later the glide has ended
  // exactly at 0.5.
  EXPECT_NEAR(recorder.music, 0.75, 0.01);
  sound.Advance(1);
  EXPECT_EQ(recorder.music, 0.5);
}

}  // namespace
}  // namespace wendlecott
