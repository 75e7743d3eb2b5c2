// A chapter of a test, played from its first room by clicks. No mistake may be in the log at its end.
#pragma once

#include <gtest/gtest.h>

#include "core/house.h"

namespace wendlecott {

template <typename TestChapter = House>
struct Play : ProgramOf<TestChapter> {
  using Base = ProgramOf<TestChapter>;
  using Base::game, Base::platform, Base::trace, Base::GetChapter;

  // With a folder it goes on where the last one was closed.
  explicit Play(std::filesystem::path data = {}, const char* chapter = "level1") : Base(std::move(data)) {
    game.Start(chapter);
    platform.Advance(1);
  }
  ~Play() { EXPECT_EQ(platform.log.Mistakes(), Trace{}); }

  void SetMode(GameMode mode) {
    game.profile.gamemode = mode;
    GetChapter().UpdateGameMode();
  }
  void GoTo(std::string_view room) {
    GetChapter().rooms.GoTo(room);
    platform.Advance(1.5);
  }
  void ClickOn(std::string_view object, double seconds = 0.5) {
    platform.pointer.Click(platform.scene[object].OnField());
    platform.Advance(seconds);
  }
  // What the message box says, which is then closed; nothing when there is none.
  std::string Message() {
    auto& box = GetChapter().ui.text_dialog;
    const std::string text = box.IsShown() ? platform.scene["txt_int_dialog"].Text() : "";
    box.Hide();
    platform.Advance(0.5);
    return text;
  }
  Trace Told() { return std::exchange(trace, {}); }
};

// The small house, open, for tests that hang a widget in it.
struct HouseTest : testing::Test {
  Play<> play;
  Platform& platform = play.platform;
  House& house = play.GetChapter();
  Scene& scene = house.scene;

  void Click(std::string_view object) { platform.pointer.Click(scene[object].OnField()); }
  std::string Words(std::string_view object) { return scene[object].Text(); }
};

}  // namespace wendlecott
