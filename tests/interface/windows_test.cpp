// Windows one above another, the back key, the message box and the pause.
#include <gtest/gtest.h>

#include "core/house.h"
#include "interface/dialogs/dialogs.h"
#include "interface/pause.h"

namespace wendlecott {
namespace {

// A chapter that has run for a second, with windows, dialogs and the pause on top of it. The order
// of the members matters: program is declared before house because Start uses it, and the last
// three after house because they take it.
struct Windows {
  explicit Windows(const char* platform_name = "desktop") : house(Start(platform_name)) {
    windows.Add(WindowStack::usual_depth);
    pause.Add(10000000);
  }
  // The members still live when this runs, so a mistake that was logged at any time during the
  // test makes it fail.
  ~Windows() { EXPECT_EQ(program.platform.log.Mistakes(), Trace{}); }

  // A window of its own that counts its clicks.
  Object Make(std::string name) {
    const Object window = scene.Add({.name = name});
    window.Add({.kind = Kind::Picture, .size = {300, 200}, .picture = "#ffffff", .on_press = [this, name] {
                  clicked += name;
                }});
    return window;
  }
  // The space closes each try, so a click that nobody took leaves a mark too: "a" and then nothing
  // gives "a  ". From 500 the next click goes to 524, and the one after it to 500 again.
  void ClickAfter(double seconds) {
    program.platform.Advance(seconds);
    program.platform.pointer.Click(at);
    at.x = 1024 - at.x;  // a hand that rests would mean the first one
    clicked += ' ';
  }
  Vec at = {500, 384};

  House& Start(const char* platform_name) {
    program.platform.options.platform = platform_name;
    program.game.Start("level1");
    program.platform.Advance(1);
    return program.GetChapter();
  }

  Program program;
  Scene& scene = program.platform.scene;
  House& house;
  WindowStack windows{house};
  Dialogs dialogs{house, windows};
  PauseOverlay pause{house};
  std::string clicked;
};

TEST(Windows, OnlyTheTopOneTakesClicksAsSoonAsItHasArrived) {
  Windows test;
  const Object a = test.Make("a"), b = test.Make("b");
  test.windows.Show(a);
  test.ClickAfter(0.29);  // it counts a moment later
  test.ClickAfter(0.02);
  test.windows.Show(b);
  test.ClickAfter(0.1);
  test.ClickAfter(0.21);
  test.windows.Hide(a);  // is not on top
  test.ClickAfter(1);
  test.windows.Hide(b);
  test.ClickAfter(0.29);
  test.ClickAfter(0.02);
  test.windows.Hide(a);
  test.ClickAfter(1);
  // The click at 0.29 seconds leaves a bare space and is held until a has arrived, so the next
  // try, at 0.31, brings two a's. It is the same with b, and with a again once b has gone. Hide(a)
  // under b changes nothing, hence the single b.
  EXPECT_EQ(test.clicked, " aa  bb b  aa  ");
  EXPECT_FALSE(a.IsLive() || b.IsLive());
}

TEST(Windows, ACoveredOneStaysCoveredWhenItsOwnWayEnds) {
  Windows test;
  const Object a = test.Make("a"), b = test.Make("b");
  test.windows.Show(a);
  test.program.platform.Advance(0.1);
  // b stays clear of the click at {500, 384}, so an "a" in the string could only come from a
  // waking up under b at the end of its own way.
  test.windows.Show(b, {}, {100, 100}, {100, 100});
  test.ClickAfter(1);
  EXPECT_EQ(test.clicked, " ");
}

TEST(Windows, OneFliesBackToWhereItCameFromAndIsOnlyFilledWhenShownAgain) {
  Windows test;
  const Object a = test.Make("a");
  int filled = 0;
  test.windows.Show(a, [&] { ++filled; }, {100, 200});
  test.program.platform.Advance(1);
  // a is already up, so this call fills it anew, but neither moves it nor replaces the place it
  // goes back to.
  test.windows.Show(a, [&] { ++filled; }, {900, 700});
  EXPECT_EQ(filled, 2);
  EXPECT_EQ(a.Position(), (Vec{512, 384}));
  test.windows.Hide(a);
  test.program.platform.Advance(1);
  EXPECT_EQ(a.Position(), (Vec{100, 200}));
}

TEST(Windows, TheBackKeyClosesOneAtATime) {
  Windows test;
  Dialogs& dialogs = test.dialogs;
  EXPECT_FALSE(dialogs.CloseTop());
  bool answered = false;
  // A single answer in the middle makes this a notice: closing it counts as that answer, while
  // closing "quit" gives none.
  dialogs.common.AddType("support", {.center = MessageBox::Answer{"ok", [&] { answered = true; }}});
  test.windows.Show(test.Make("a"));
  dialogs.common.Show("quit");

  EXPECT_TRUE(dialogs.CloseTop());
  test.program.platform.Advance(1);
  EXPECT_FALSE(test.program.platform.device.quit) << "a question stays unanswered";
  dialogs.common.Show("support");
  EXPECT_TRUE(dialogs.CloseTop());
  EXPECT_TRUE(answered) << "a notice is taken note of";
  EXPECT_TRUE(dialogs.CloseTop());
  EXPECT_FALSE(dialogs.CloseTop());

  dialogs.gdpr.Show();
  EXPECT_TRUE(dialogs.CloseTop());
  EXPECT_EQ(dialogs.OnTop(), &dialogs.gdpr) << "the terms can't be passed by";
}

TEST(Windows, EveryMessageFitsItsFrame) {
  Windows test;
  MenuStart menu(test.house);
  test.dialogs.SetMenu(menu);
  for (const char* type : {"finishstd", "finishext", "reset", "quit", "delprofile", "noaudio", "corrupt",
                           "emptyfield", "existprofile", "bonusunlock", "secretunlock", "policy", "terms",
                           "support", "personaldata", "loaddata"}) {
    SCOPED_TRACE(type);
    test.dialogs.common.Show(type);
    const Object text = test.scene["txt_dialog_common"];
    EXPECT_TRUE(test.program.platform.strings.Has(Join("str_dialog_common_", type)));
    // Places count from the middle of the frame, and y grows downwards: in a frame 300 high the
    // text may begin at -130 at the highest.
    const double top = text.Position().y - text.Size().y / 2, bottom = top + text.Size().y;
    EXPECT_GE(top, -test.scene["grd_dialog_common"].Size().y / 2 + 20);
    int buttons = 0;
    for (const char* side : {"left", "center", "right"}) {
      const Object button = test.scene.Find(Join("dialog_common_button_", side));
      if (!button) continue;
      ++buttons;
      const Object caption = test.scene[Join("txt_", button.Name())];
      EXPECT_LE(bottom, button.Position().y - button.Size().y / 2 - 5);
      EXPECT_LE(caption.Size().x, button.Size().x - 16) << caption.Text();
      EXPECT_FALSE(caption.Text().starts_with("str_")) << caption.Text();
    }
    EXPECT_GT(buttons, 0);
  }
}

TEST(Pause, HoldsTheGameOnlyOnAPhone) {
  struct Case {
    const char* platform;
    bool editor;
    const char* clicks;  // while it is paused, and afterwards
    bool runs;           // the game, while it is paused
  };
  // On the desktop the click during the pause is kept from the room while time runs on. On the
  // phone the click gets through and time stands still. In the editor neither is held back.
  for (const Case& each :
       {Case{"desktop", false, "  room ", true}, Case{"android", false, " room room ", false},
        Case{"desktop", true, " room room ", true}}) {
    SCOPED_TRACE(each.platform);
    Windows test(each.platform);
    test.program.platform.options.editor = each.editor;
    const Object layer = test.house.level_layer;
    // 90 wide about 512 covers 467 to 557, so the clicks at 500 and at 524 both land on it.
    layer.Add({.kind = Kind::Picture, .at = {512, 384}, .size = {90, 90}, .depth = 99, .on_press = [&test] {
                 test.clicked += "room";
               }});
    bool runs = false;
    layer.After(0.5, [&] { runs = true; });
    test.clicked = " ";
    test.pause.Show();
    // Shown twice and hidden once: the calls must not be counted.
    test.pause.Show();
    test.ClickAfter(1);
    EXPECT_EQ(runs, each.runs);
    test.pause.Hide();
    test.ClickAfter(1);
    EXPECT_TRUE(runs);
    EXPECT_EQ(test.clicked, each.clicks);
  }
}

}  // namespace
}  // namespace wendlecott
