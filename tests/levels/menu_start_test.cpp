// From the first picture to the main menu, and the rooms around it, played by clicks.
#include <gtest/gtest.h>

#include "core/house.h"
#include "interface/ui.h"
#include "levels/chapters.h"
#include "levels/menu/menu.h"
#include "platform/folder.h"

namespace wendlecott {
namespace {

// Starts and stops the program as often as a test needs. The platform and the game are built anew
// by each Launch(), while folder_ lives as long as the test, so what one launch has written there
// is found by the next one.
class MenuStartTest : public testing::Test {
 protected:
  // A test that never launched has nothing to check. The log belongs to the platform, so it is
  // read before Quit() destroys it.
  void TearDown() override {
    if (!platform_) return;
    EXPECT_EQ(platform_->log.Mistakes(), Trace{});
    Quit();
  }

  // Starts the program with a player, unless there shall be none.
  void Launch(Options options = {}, bool with_player = true) {
    // The old game and platform must be gone first: make_unique builds the new platform before the
    // pointer lets go of the old one, and both would then work in the same folder at once.
    Quit();
    options.data = folder_.path;
    options.seed = 1;
    platform_ = std::make_unique<Platform>(options);
    game_ = std::make_unique<Game>(*platform_, MakeChapter);
    // A launch that finds a current player in the folder adds no second one. The new player is
    // adopted before Start(), so the first room already knows him.
    if (with_player && platform_->profiles.Current().empty()) {
      platform_->profiles.Add("Ada");
      game_->AdoptProfile();
    }
    game_->Start();
  }
  // Goes to the menu directly instead of sitting through the notices, the terms and the film.
  void LaunchIntoMenu(Options options = {}) {
    Launch(std::move(options));
    GoTo("rm_menu");
  }
  void Quit() {
    // The game was built on a reference to the platform, so it has to go first.
    game_.reset();
    platform_.reset();
  }

  // The cast is unchecked: this holds only while the menu is the current chapter. The chapter is
  // asked for each time instead of being kept, since a restart or a switch may replace it.
  Menu& GetMenu() { return static_cast<Menu&>(*game_->GetChapter()); }
  const std::string& Room() { return GetMenu().rooms.Current(); }
  // With no dialog open OnTop() is null, which becomes an empty name here, so a test can compare
  // with "" to say that nothing is shown.
  std::string TopDialog() {
    const Dialog* dialog = GetMenu().ui.dialogs.OnTop();
    return dialog ? dialog->Name() : "";
  }
  // Several notices share the dialog "common" and differ by their text. When another dialog or
  // none is on top the answer is empty, so a leftover text in the scene isn't mistaken for a
  // message.
  std::string Message() {
    return TopDialog() == "common" ? platform_->scene["txt_dialog_common"].Text() : "";
  }

  void Wait(double seconds) { platform_->Advance(seconds); }
  // Clicks at the place of the object, not on the object itself. The time that passes afterwards
  // belongs to the click and counts in the sums of seconds below.
  void ClickOn(std::string_view object, double seconds = 1) {
    platform_->pointer.Click(platform_->scene[object].OnField());
    Wait(seconds);
  }
  void Press(Button button, double seconds = 1) {
    platform_->pointer.button_pressed.Send(button);
    Wait(seconds);
  }
  // Takes 1.5 seconds in all: half a second for what is still going on, then one for the change of
  // room.
  void GoTo(std::string_view room) {
    Wait(0.5);
    GetMenu().rooms.GoTo(room);
    Wait(1);
  }
  void WatchNotices() {
    // The notices take 6.2 seconds, as the test of the touch device counts them, so after 7 the
    // terms stand open.
    Wait(7);
    EXPECT_EQ(TopDialog(), "gdpr");
  }
  void WatchNoticesAndAccept() {
    WatchNotices();
    ClickOn("dialog_gdpr_accept", 0.5);
  }
  // Both parts must match exactly. Without a text only a request whose own text is empty is found.
  bool Asked(std::string_view service, std::string_view text = "") {
    return std::ranges::any_of(platform_->device.Requests(), [&](const Device::Request& request) {
      return request.service == service && request.text == text;
    });
  }

  // Declared first and so destroyed last, after the game and the platform that use it.
  Folder folder_;
  std::unique_ptr<Platform> platform_;
  std::unique_ptr<Game> game_;
};

TEST_F(MenuStartTest, ANoticeCanBeShortenedOnlyWhileItStands) {
  Launch();
  Wait(0.25 + 0.4);  // in the middle of its fade
  const Object notice = platform_->scene["obj_intro_logo"], text = platform_->scene["txt_intro_logo"];
  // The text is copied because the next notice appears in the same object, and the two are
  // compared below.
  const std::string first = text.Text();
  // This click falls into the fade and must not count: half a second later the notice is fully
  // there and not on its way out.
  ClickOn("obj_intro_logo", 0.5);
  EXPECT_EQ(notice.Alpha(), 1);
  // Now it stands, so the same click sends it away, and 0.4 seconds later it is partly faded.
  ClickOn("obj_intro_logo", 0.4);
  EXPECT_LT(notice.Alpha(), 1);
  // A click during the fading out must not shorten the second notice either; otherwise the terms
  // would be open before the 3.1 seconds below are over.
  ClickOn("obj_intro_logo", 0.5);
  EXPECT_NE(text.Text(), first);
  Wait(2.9);  // the second one takes its 3.1 seconds
  EXPECT_EQ(TopDialog(), "");
  Wait(0.2);
  EXPECT_EQ(TopDialog(), "gdpr");
}

TEST_F(MenuStartTest, TheFilmLeadsToTheMenuOnceWhetherSkippedOrNot) {
  for (const bool skipped : {true, false}) {
    Launch();
    // Both ways take 7.5 seconds. The second round has no terms to accept, because the consent of
    // the first is still in the folder.
    skipped ? WatchNoticesAndAccept() : Wait(7.5);  // an answer that was given is kept
    if (skipped) {
      // Looks in after 0.55 seconds, when the voice is already silent but the room hasn't changed
      // yet; 0.8 seconds later it has.
      ClickOn("obj_int_dialog_video_skip", 0.55);
      EXPECT_EQ(Room(), "rm_intro");
      EXPECT_TRUE(platform_->sound.Started().empty()) << "its voice is cut off too";
      Wait(0.8);
    } else {
      Wait(29.5);
    }
    EXPECT_EQ(Room(), "rm_menu");
    GoTo("rm_sequel");
    // A minute is longer than the film, so a call left over from it would have led back to the
    // menu by now.
    Wait(60);
    EXPECT_EQ(Room(), "rm_sequel") << "the film has nothing more to say";
  }
}

TEST_F(MenuStartTest, WhoLeavesTheIntroIsNotPulledBack) {
  for (const double after : {1.0, 7.0, 12.0}) {  // during a notice, the terms, the film
    // Takes back the consent that an earlier round has stored, so that the terms are asked again.
    folder_.Write("settings.json", "{}");
    Launch();
    Wait(7);
    // For 12 the terms are accepted and 5 seconds of the film go by before he leaves.
    if (after > 7) ClickOn("dialog_gdpr_accept", after - 7);
    GoTo("rm_sequel");
    Wait(60);
    EXPECT_EQ(Room(), "rm_sequel") << after;
  }
}

TEST_F(MenuStartTest, ATouchDeviceWaitsForItsStore) {
  folder_.Write("settings.json", R"({"consent": true})");
  Options android;
  android.platform = "android";
  Launch(android);
  // Set before any time has passed, so the notices can't have begun. The 20 seconds would be
  // enough for all of them if nothing held them back.
  platform_->device.start_allowed = false;
  Wait(20);
  EXPECT_EQ(platform_->scene["obj_intro_logo"].Alpha(), 0);
  platform_->device.start_allowed = true;
  // One second to notice the permission, 6.2 for the notices and half a second into the film. With
  // the stored consent no terms come between.
  Wait(1 + 6.2 + 0.5);
  EXPECT_TRUE(GetMenu().ui.films.IsPlaying()) << "no second question";
  ClickOn("obj_int_dialog_video_skip");
  EXPECT_TRUE(Asked("analytics 3", "yes"));
  EXPECT_TRUE(platform_->options.weak_device);
}

TEST_F(MenuStartTest, OnTheFirstStartTheBackKeyClosesNoticesButNoQuestionThatMustBeAnswered) {
  // Without a player, so that the menu has to ask for one further down.
  Launch({}, false);
  WatchNotices();
  ClickOn("dialog_gdpr_policy");
  // The first Escape closes the policy, which lies over the terms. The second leaves the terms
  // standing, as the third round sees.
  for (const char* expected : {"common", "gdpr", "gdpr"}) {
    EXPECT_EQ(TopDialog(), expected);
    Press(Button::Escape);
  }
  // A missing sound device gives the menu a notice that can be closed, with the question for a
  // name behind it that can't.
  platform_->sound.has_device = false;
  GoTo("rm_menu");
  for (const char* expected : {"common", "addprofile", "addprofile"}) {
    EXPECT_EQ(TopDialog(), expected);
    Press(Button::Escape);
  }
}

TEST_F(MenuStartTest, DeletedPersonalDataLeadThroughTheWholeIntroAgain) {
  folder_.Write("settings.json", R"({"consent": true})");
  LaunchIntoMenu();
  GetMenu().ui.dialogs.Show("common", "personaldata");
  Wait(1);
  // The right button agrees to the deletion. The consent written above goes with it, or
  // WatchNotices() would find no terms.
  ClickOn("dialog_common_button_right");
  EXPECT_EQ(Room(), "rm_intro");
  WatchNoticesAndAccept();
  ClickOn("obj_int_dialog_video_skip", 2);
  EXPECT_EQ(Room(), "rm_menu");
}

TEST_F(MenuStartTest, TheMenuIsHeardOnlyInItsRoom) {
  LaunchIntoMenu();
  EXPECT_EQ(platform_->sound.Started().size(), 2U);
  ClickOn("menu_but_sequel");
  EXPECT_EQ(Room(), "rm_sequel");
  EXPECT_TRUE(platform_->sound.Started().empty());
}

TEST_F(MenuStartTest, ABigStepSwallowsEveryOtherClick) {
  LaunchIntoMenu();
  ClickOn("menu_but_play", 0.3);
  // 0.3 seconds after the first click its step is still under way, so this one is lost: nothing is
  // open at 0.4 seconds, and at 0.6 it is the first button's dialog that has come.
  ClickOn("menu_but_options", 0.1);
  EXPECT_EQ(TopDialog(), "");
  Wait(0.2);
  EXPECT_EQ(TopDialog(), "gamemode");
}

TEST_F(MenuStartTest, TheBackKeyClosesThePlateThenAsksToQuit) {
  LaunchIntoMenu();
  ClickOn("menu_but_gear");
  const Object plate = platform_->scene["menu_port_hub_sub_menu"];
  EXPECT_TRUE(plate.Visible());
  // Escape takes away one thing at a time: the plate goes, and only the next press brings the
  // question whose left button quits.
  Press(Button::Escape);
  EXPECT_FALSE(plate.Visible());
  EXPECT_EQ(TopDialog(), "");
  Press(Button::Escape);
  ClickOn("dialog_common_button_left");
  EXPECT_TRUE(platform_->device.quit);
}

TEST_F(MenuStartTest, AScreenThatRefusesIsToldAlsoOnTheWayBackFromAChapter) {
  LaunchIntoMenu();
  game_->SwitchTo("menu", "game");
  Wait(3);
  // Stands for a system that refuses the change, which the menu must tell the player by a dialog.
  platform_->screen.set_fullscreen = [](bool) { return false; };
  platform_->screen.SetFullscreen(true);
  Wait(1);
  EXPECT_EQ(TopDialog(), "togglescreen");
}

TEST_F(MenuStartTest, AWonStoryIsAnnouncedOncePerPlayer) {
  LaunchIntoMenu();
  for (const ProgressType type : {ProgressType::Std, ProgressType::Ext})
    game_->profile.Of(type).gamewin = true;
  const auto& strings = platform_->strings;
  const std::string bonus = strings.Get("str_dialog_common_bonusunlock"),
                    secret = strings.Get("str_dialog_common_secretunlock");
  // One visit to the menu brings one message, so two won stories need two visits, and the third
  // finds nothing new.
  for (const std::string& expected : {bonus, secret, std::string()}) {
    GoTo("rm_sequel");
    GoTo("rm_menu");
    EXPECT_EQ(Message(), expected);
    Press(Button::Escape);
    if (expected.empty()) break;
  }
  // The same folder again, so the player and what he has been told come from the files.
  LaunchIntoMenu();
  EXPECT_EQ(Message(), "") << "also across restarts";
}

TEST_F(MenuStartTest, GoodNewsDoNotHideAQuestionOfTheFirstLaunch) {
  Launch();
  game_->profile.Of(ProgressType::Std).gamewin = true;
  // The next Launch() throws this game away, so the won story has to be in the folder before.
  game_->SaveProfile();
  Launch();
  // Set after the launch, because each launch has a new platform. Both messages are due now, and
  // the one about the sound comes first.
  platform_->sound.has_device = false;
  GoTo("rm_menu");
  EXPECT_EQ(Message(), platform_->strings.Get("str_dialog_common_noaudio"));
}

TEST_F(MenuStartTest, TheStandardEditionHasNoWayToTheExtras) {
  Options standard;
  standard.collectors = false;
  LaunchIntoMenu(standard);
  // In the test above this brings a message on the next visit to the menu; here there must be
  // none.
  game_->profile.Of(ProgressType::Std).gamewin = true;
  ClickOn("menu_but_extra");
  GoTo("rm_sequel");
  GoTo("rm_menu");
  EXPECT_EQ(Room(), "rm_menu");
  EXPECT_EQ(Message(), "");
}

TEST_F(MenuStartTest, PicturesOfTheGameAreLeafedThroughInACircle) {
  LaunchIntoMenu();
  GoTo("rm_sequel");
  // Gives the numbers of the pictures that stand in the middle at full size: "" for none, and more
  // than one digit if two were enlarged together.
  const auto enlarged = [&] {
    std::string numbers;
    for (const char* number : {"1", "2", "3"}) {
      const Object screen = platform_->scene[Join("spr_sequel_screen_", number)];
      if (screen.Scale().x == 1 && screen.Position() == Vec{512, 384}) numbers += number;
    }
    return numbers;
  };
  ClickOn("spr_sequel_screen_3");
  EXPECT_EQ(enlarged(), "3");
  // From 3 the way to the right leads round to 1. If the second click, 0.2 seconds later, counted
  // as well, it would be 2.
  ClickOn("obj_sequel_btn_right", 0.2);
  ClickOn("obj_sequel_btn_right", 1.5);  // too early
  EXPECT_EQ(enlarged(), "1");
  ClickOn("obj_sequel_btn_left", 1.5);
  EXPECT_EQ(enlarged(), "3");
  // A click on the enlarged picture puts it back to its own place among the others.
  ClickOn("spr_sequel_screen_3");
  EXPECT_EQ(enlarged(), "");
  EXPECT_EQ(platform_->scene["spr_sequel_screen_3"].Position(), (Vec{230, 160}));
  ClickOn("obj_sequel_btn_sequel");
  EXPECT_TRUE(Asked("rate"));
  EXPECT_EQ(Room(), "rm_menu");
}

TEST_F(MenuStartTest, TheRoomsWithoutADoorLeadOn) {
  LaunchIntoMenu();
  GoTo("rm_moregames");
  ClickOn("obj_moregames_game_nt");
  EXPECT_EQ(GetMenu().closeups.Current(), "zz_nt");
  Press(Button::Escape);
  ClickOn("btn_moregames_button_nt");
  EXPECT_TRUE(Asked("shop_page", "nt_ce"));
  Press(Button::Escape);
  Press(Button::Escape);
  EXPECT_EQ(Room(), "rm_menu");

  // As long as the data pack is loading the room stays. Once it is ready the room leads to the
  // intro by itself, with no click.
  platform_->device.data_pack = "download";
  GoTo("rm_obb");
  Wait(10);
  EXPECT_EQ(Room(), "rm_obb");
  platform_->device.data_pack = "ready";
  Wait(2);
  EXPECT_EQ(Room(), "rm_intro");
}

}  // namespace
}  // namespace wendlecott
