// A chapter of a test, played from its first room by clicks. It is built with the trace that it may write to.
#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "core/house.h"

namespace wendlecott {

template <typename TestChapter>
struct Play {
  // With a folder it goes on where the last one was closed.
  explicit Play(std::filesystem::path data = {}, const char* chapter = "level1")
      : platform(Program::OptionsFor(std::move(data))) {
    if (platform.profiles.Current().empty()) {
      platform.profiles.Add("Ada");
      game.AdoptProfile();
    }
    game.Start(chapter);
    platform.Advance(1);
  }
  ~Play() { EXPECT_EQ(platform.log.Mistakes(), Trace{}); }

  TestChapter& GetChapter() { return static_cast<TestChapter&>(*game.GetChapter()); }
  void SetMode(GameMode mode) {
    game.profile.gamemode = mode;
    GetChapter().UpdateGameMode();
  }
  void GoTo(std::string_view room) {
    GetChapter().rooms.GotoRoom(room);
    platform.Advance(1.5);
  }
  void ClickOn(std::string_view object, double seconds = 0.5) {
    platform.pointer.Click(platform.scene[object].Place());
    platform.Advance(seconds);
  }
  // What the message box says, which is then closed; nothing when there is none.
  std::string Message() {
    TextDialog& box = GetChapter().ui.dialog;
    const std::string text = box.IsShown() ? platform.scene["txt_int_dialog"].Text() : "";
    box.DialogHide();
    platform.Advance(0.5);
    return text;
  }
  Trace Told() { return std::exchange(trace, {}); }

  Trace trace;
  Platform platform;
  Game game{platform, [this](Game& its_game, const std::string& name) -> std::unique_ptr<Chapter> {
              return std::make_unique<TestChapter>(its_game, name, trace);
            }};
};

}  // namespace wendlecott
