// Resting after taps, glowing exits, and the back key.
#include <gtest/gtest.h>

#include "core/play.h"
#include "interface/ui.h"
#include "levels/level1/level1.h"
#include "services/back_key.h"
#include "services/touch_layer.h"

namespace wendlecott {
namespace {

// Tests input that has to wait or to find its target: taps that rest, clicks right after a move,
// lights on exits, zooming, and the back key. The fixture puts the touch layer and the back key
// over a small house, and the tests open things, advance the clock and look at what is left. The
// members are built in the order they stand in, and later ones take earlier ones: the turn needs
// the notes and dialogues, and both the touch layer and the back key need the turn.
struct Handy : HouseTest {
  Ui ui{house};
  Remarks remarks{house, ui};
  Notes notes{house, ui, remarks};
  Dialogues dialogues{house, ui};
  Turn turn{house, ui, notes, dialogues};
  TouchLayer touch{house, ui, turn};
  BackKey back_key{house, ui, notes, turn};

  void SetUp() override {
    ui.Add({&ui.window, &ui.text_dialog, &ui.reward, &ui.objective_panel, &ui.hud.diary, &ui.hud.item_panel,
            &ui.hud.guide, &ui.hud.map, &ui.tutorial, &ui.closeup_frame});
  }

  // A closed exit is there but inactive and without input, so a test can open it later. Its light
  // starts at alpha 0 and takes no clicks.
  Object AddExit(const std::string& name, bool open) {
    const Object room = scene["rm_hall"];
    room.Add({.name = name + "_focus", .kind = Kind::Picture, .alpha = 0, .input = false});
    return room.Add({.name = name, .active = open, .input = open, .on_enter = [] {}});
  }
  // The brightest that a light gets in a while.
  double Glow(std::string_view light, double seconds = 5) {
    double most = 0;
    // The light swells and fades, so one look at the end could miss it. The default of 5 seconds
    // gives about 100 samples.
    for (double time = 0; time < seconds; time += 0.05) {
      platform.Advance(0.05);
      most = std::max(most, scene[light].Alpha());
    }
    return most;
  }
  void GoTo(const char* room) {
    house.rooms.GoTo(room);
    platform.Advance(1);
  }
  void PressBack() {
    platform.pointer.button_pressed.Send(Button::Escape);
    platform.Advance(1);
  }
  // Reads the requests to the end, so the last zoom wins; the text is empty when there was none.
  std::string LastZoom() {
    std::string last;
    for (const Device::Request& request : platform.device.Requests()) {
      if (request.service == "zoom") last = request.text;
    }
    return last;
  }
};

TEST_F(Handy, ATapRestsUntilTheFirstOfItsTimesIsOver) {
  int clicks = 0;
  ui.top.Add({.at = {500, 300}, .area = Rect{-9, -9, 18, 18}, .on_press = [&] { ++clicks; }});
  std::string acted;
  touch.TapDown(0.5, [&] { acted += "play "; });
  platform.Advance(0.2);
  touch.TapDown();
  // 0.2 and 0.29 make 0.49 seconds, just short of the first rest of 0.5. The click is held back
  // and not lost: 0.02 later, at 0.51, it arrives and the action runs.
  platform.Advance(0.29);
  platform.pointer.Click({500, 300});
  EXPECT_EQ(clicks, 0);
  EXPECT_EQ(acted, "");
  platform.Advance(0.02);
  EXPECT_EQ(clicks, 1) << "it came a little early";
  EXPECT_EQ(acted, "play ");
}

TEST_F(Handy, EveryPressThatCountsIsHeard) {
  GoTo("rm_hall");
  scene["rm_hall"].Add({.at = {500, 300}, .area = Rect{-9, -9, 18, 18}, .on_press = [] {}});
  const auto is_heard = [this](Vec at) {
    // Lets the sound of the click before fade, so that the answer belongs to this click.
    platform.Advance(0.1);
    platform.pointer.Click(at);
    return platform.sound.HasEffect();
  };
  EXPECT_TRUE(is_heard({500, 300})) << "a thing without a sound";
  EXPECT_TRUE(is_heard({300, 500})) << "the floor";
  // The lock is kept in a variable so that it is still held when the click is sent.
  const InputLock lock = house.locks.Lock();
  EXPECT_FALSE(is_heard({300, 500})) << "the hand is held";
}

TEST_F(Handy, ACloseUpTakesTheFirstClickThatItCan) {
  int clicks = 0;
  scene["zz_desk"].Add({.area = Rect{-50, -50, 100, 100}, .on_press = [&] { ++clicks; }});
  house.closeups.Open("zz_desk");
  platform.Advance(0.5);
  platform.pointer.Click(scene["zz_desk"].OnField());
  EXPECT_EQ(clicks, 1);
  house.closeups.Close();
  platform.Advance(0.5);
  scene["spr_hall_key"].On(Touch::Press, [&] { ++clicks; });
  platform.pointer.Click(scene["spr_hall_key"].OnField());
  EXPECT_EQ(clicks, 2);
}

TEST_F(Handy, ExitsGlowFromTheEntryOrTheirOpeningOn) {
  house.rooms.Define(std::make_unique<Room>("rm_attic"));
  const Object cellar = AddExit("grm_hall_cellar", true);
  const Object attic = AddExit("grm_hall_attic", false);
  GoTo("rm_cellar");
  GoTo("rm_hall");
  // The entry lights the open exit by itself, while the closed one stays dark over the same kind
  // of wait.
  EXPECT_EQ(Glow("grm_hall_cellar_focus"), 1);
  EXPECT_EQ(Glow("grm_hall_attic_focus"), 0);

  attic.SetActive(true).SetInput(true);
  touch.LightExit("grm_hall_attic_focus");
  EXPECT_EQ(Glow("grm_hall_attic_focus", 1.5), 1);
  // A light that is already burning may finish, so 5 seconds pass before the dark is measured.
  cellar.SetInput(false);
  platform.Advance(5);
  EXPECT_EQ(Glow("grm_hall_cellar_focus"), 0);
  // There is no such light in the scene, and the call has to bear that.
  touch.LightExit("grm_kitchen_pantry_focus");
}

TEST_F(Handy, TwoFingersZoomOnlyAnOpenSearch) {
  house.rooms.Define(std::make_unique<Room>("ho_picnic"));
  GoTo("ho_picnic");
  EXPECT_EQ(LastZoom(), "on");
  house.closeups.Open("zz_desk");
  // No time passes between opening and check: the zoom goes off with the call, not when the
  // close-up has arrived.
  EXPECT_EQ(LastZoom(), "off");
  platform.Advance(1);
  house.closeups.Close();
  EXPECT_EQ(LastZoom(), "on");
  platform.Advance(1);
  GoTo("rm_hall");
  EXPECT_EQ(LastZoom(), "off");
}

TEST_F(Handy, TheBackKeyClosesWhatLiesOnTopAndThenOpensTheOptions) {
  const auto open = [this] {
    std::string all;
    if (ui.dialogs.OnTop()) all += ui.dialogs.OnTop()->Name() + " ";
    if (ui.hud.item_panel.IsOnScreen()) all += "item ";
    if (ui.hud.guide.IsOpen()) all += "guide ";
    if (ui.hud.map.IsOpen()) all += "map ";
    if (ui.tutorial.IsActive()) all += "tutorial ";
    return all + house.closeups.Current();
  };
  house.closeups.Open("zz_desk");
  platform.Advance(1);
  // The back key answers the tutorial with "yes". This handler has to hide it, or it would stay
  // for the next press.
  ui.tutorial.on_answer = [this](std::string_view button) {
    EXPECT_EQ(button, "yes");
    ui.tutorial.Hide();
  };
  ui.tutorial.Show({.text = "str_options"});
  platform.Advance(1);
  ui.hud.map.SetAtlas(level1.map);
  ui.hud.map.Visit("hall");
  ui.hud.map.Show();
  ui.hud.guide.Show();
  ui.hud.item_panel.Define("inv_wallet");
  ui.hud.item_panel.Open("inv_wallet");
  platform.Advance(1);
  ui.dialogs.Show("options", "game");
  platform.Advance(1);

  // Each state is read before the press that changes it. The order of closing is not that of
  // opening: the item panel came after the map, guide and tutorial but outlasts them. With nothing
  // open a press brings the options, and the next one closes them. "options " ends in a space
  // because no close-up follows.
  for (const char* left : {"options item guide map tutorial zz_desk", "item guide map tutorial zz_desk",
                           "item guide tutorial zz_desk", "item tutorial zz_desk", "item zz_desk", "zz_desk",
                           "", "options ", ""}) {
    EXPECT_EQ(open(), left);
    PressBack();
  }
}

TEST_F(Handy, TheBackKeyClosesTheDiaryAndNotWhatLiesUnderIt) {
  house.closeups.Open("zz_desk");
  platform.Advance(1);
  ui.text_dialog.Show("hnt_not_ready");
  platform.Advance(1);
  ui.hud.diary.Show();
  platform.Advance(1);
  PressBack();
  EXPECT_TRUE(ui.hud.diary.IsClosed());
  EXPECT_TRUE(ui.text_dialog.IsShown());
  PressBack();
  EXPECT_FALSE(ui.text_dialog.IsShown());
  EXPECT_EQ(house.closeups.Current(), "zz_desk");

  scene.Add({.name = "spr_desk_win"});
  bool taken = false;
  ui.reward.Show("zz_desk", [&] { taken = true; });
  platform.Advance(1);
  // The platform is switched while the reward is up: here two presses open and close the options
  // and leave it untaken, while on the desktop one press takes it.
  platform.options.platform = "android";
  PressBack();
  EXPECT_TRUE(ui.dialogs.OnTop()) << "on a touch device the options come over the reward";
  PressBack();
  EXPECT_FALSE(taken);
  platform.options.platform = "desktop";
  PressBack();
  EXPECT_TRUE(taken);
  EXPECT_EQ(house.closeups.Current(), "zz_desk");
}

TEST_F(Handy, TheBackKeyWaitsForWhatIsOnItsWay) {
  house.closeups.Open("zz_desk");
  platform.Advance(1);
  house.closeups.Close();
  // The close-up is still leaving after 0.1 seconds. The press is dropped, since taking the screen
  // as empty would open the options.
  platform.Advance(0.1);
  PressBack();
  EXPECT_FALSE(ui.dialogs.OnTop());
}

TEST_F(Handy, TheBackKeyStopsAStoryThatGoesOnByItselfAndClosesNothing) {
  house.closeups.Open("zz_desk");
  platform.Advance(1);
  bool went_on = false;
  // Until holds the lock until the callback has run, so the hand is held for these 5 seconds.
  house.timers.Delay(5, house.locks.Until([&] { went_on = true; }));
  PressBack();
  EXPECT_EQ(house.closeups.Current(), "zz_desk");
  // The options stop the timers, so even 20 seconds do not bring the story on.
  platform.Advance(20);
  EXPECT_FALSE(went_on);
  play.ClickOn("dialog_options_button_right", 1);  // within reach over the lock
  EXPECT_FALSE(ui.dialogs.OnTop());
  EXPECT_TRUE(house.locks.IsLocked()) << "the story still needs it";
  play.ClickOn("obj_int_frame_subroom_button_zz_desk", 0);
  EXPECT_EQ(house.closeups.Current(), "zz_desk") << "the lock lies over all again";
  // At most 5 seconds were left of the delay, so it ends here and gives the lock back.
  platform.Advance(5);
  EXPECT_TRUE(went_on && !house.locks.IsLocked());
}

TEST_F(Handy, TheBackKeyLeavesAGuestRoomFirst) {
  house.rooms.Define(std::make_unique<Room>("rm_credits"));
  // The entry for the current room goes before the map and the close-up, which are both still open
  // here.
  back_key.in_room["rm_credits"] = [this] { house.rooms.GoTo("rm_hall"); };
  house.closeups.Open("zz_desk");
  platform.Advance(1);
  ui.hud.map.SetAtlas(level1.map);
  ui.hud.map.Visit("hall");
  ui.hud.map.Show();
  platform.Advance(1);
  // As a guest the room leaves the close-up open and just hides it, so it can be shown again on
  // return.
  house.rooms.GoTo("rm_credits", true);
  platform.Advance(1);
  EXPECT_FALSE(scene["subroom"].Visible()) << "the close-up would cover the credits";
  PressBack();
  EXPECT_EQ(house.rooms.Current(), "rm_hall");
  EXPECT_TRUE(ui.hud.map.IsOpen());
  EXPECT_EQ(house.closeups.Current(), "zz_desk") << "it is as the player left it";
  EXPECT_TRUE(scene["subroom"].Visible());
  EXPECT_FALSE(scene["rm_hall"].Input()) << "it waits below the close-up";
}

}  // namespace
}  // namespace wendlecott
