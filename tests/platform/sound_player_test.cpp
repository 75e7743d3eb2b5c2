#include "platform/window/sound_player.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>
#include <stdlib.h>

#include "platform/options.h"

namespace wendlecott {
namespace {

TEST(SoundPlayerTest, WhatHasOnlyJustBegunEndsToo) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  unsetenv("DISPLAY");  // with a screen, but no message bus, SDL's look for the bus leaks
  const Recordings recordings{Options().assets};
  SoundPlayer player(recordings);
  ASSERT_TRUE(player.Open());
  player.SetVolume(Channel::Effects, 1);
  const std::string door = "door_open";
  for (int i = 0; i < 10; ++i) {
    player.Play(Channel::Effects, door, true, 2);
    player.Stop(Channel::Effects, door, 0.1);
  }
  SDL_Delay(250);
  EXPECT_EQ(Mix_Playing(-1), 0);
}

}  // namespace
}  // namespace wendlecott
