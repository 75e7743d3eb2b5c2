// The pages of the tutorial, asked for by the story and answered by clicks.
#include "services/story.h"

namespace wendlecott {
namespace {

// Each lesson names its page, a place, the things it speaks of and, for pages 1 and 15, the page
// that follows. Tests ask with Ask, click with Answer and read the outcome with Page, so they
// judge by the text on the screen and not by the state of the rules.
class Tutorial : public StoryTest {
 protected:
  Tutorial() {
    ui.Add({&ui.hud.diary_button, &ui.hud.inventory, &ui.hud.coin_popup, &ui.effects, &ui.tutorial,
            &ui.hud.diary});
    const Vec anywhere = {212, 300};
    rules.tutorial.AddLessons(
        {{"tutorial_page_1", anywhere, {}, true, "tutorial_page_13", true},
         {"tutorial_page_13", anywhere, {{"obj_park_clk_frightenedguy_pers"}}},
         {"tutorial_page_15", anywhere, {{"obj_int_button_diary"}}, true, "tutorial_page_2"},
         {"tutorial_page_2", anywhere, {{"gzz_park_motorbike"}}},
         {"tutorial_page_4", anywhere, {{"gzz_park_gates"}}},
         {"tutorial_page_8", anywhere, {{"inv_wallet"}}}});
    const std::pair<const char*, Vec> targets[] = {{"obj_park_clk_frightenedguy_pers", {800, 500}},
                                                   {"gzz_park_motorbike", {300, 500}},
                                                   {"gzz_park_gates", {500, 200}}};
    // Plain areas of 80 by 80 do for what pages 13, 2 and 4 point at. Page 8 speaks of an item in
    // the bar, so the tests that want it add inv_wallet themselves.
    for (const auto& [name, at] : targets) {
      platform.scene["rm_hall"].Add({.name = name, .at = at, .size = {80, 80}});
    }
  }
  // Show only makes the request; the page comes later, once nothing holds it back. A short wait
  // lets a test act in between.
  void Ask(int page, double seconds = 1) {
    rules.tutorial.Show("tutorial_page_" + std::to_string(page));
    platform.Advance(seconds);
  }
  void Answer(std::string_view button, double seconds = 1.5) {
    ClickOn(Join("obj_int_tutorial_buttons_", button), seconds);
  }
  // The number of the page that is up.
  int Page() {
    // Pages are told apart by their text alone, and 0 means that none of them is up.
    for (int page = 1; page <= 18; ++page) {
      const std::string text = platform.strings.Get("str_tutorial_page_" + std::to_string(page));
      if (ui.tutorial.IsActive() && (*this)["txt_int_tutorial"].Text() == text) return page;
    }
    return 0;
  }
};

TEST_F(Tutorial, LeadsFromPageToPageAndShowsEachOnce) {
  Ask(1);
  EXPECT_EQ(Page(), 1);
  Click({30, 30});
  EXPECT_EQ(Page(), 1) << "the question must be answered";
  Answer("left");
  EXPECT_EQ(Page(), 13);
  platform.Advance(1);
  Click({30, 30});
  EXPECT_EQ(Page(), 0);
  Ask(13);
  EXPECT_EQ(Page(), 0);
}

TEST_F(Tutorial, ShowsOnlyThePagesThatThePlayerWants) {
  Ask(1);
  // This click comes one second after the request and is not taken, though the left answer is
  // taken that early in the test above. The same click a second later counts, and page 4 then
  // stays away.
  Answer("mid", 0);
  EXPECT_EQ(Page(), 1) << "it is for good, and he hasn't read it yet";
  platform.Advance(1);
  Answer("mid");
  Ask(4);
  EXPECT_EQ(Page(), 0);
  Ask(15);
  EXPECT_EQ(Page(), 15);
  EXPECT_FALSE((*this)["obj_int_tutorial_buttons_mid"].Visible());
  Answer("right");
  Ask(2);
  EXPECT_EQ(Page(), 0);
}

TEST_F(Tutorial, IsOverOnceItWasAskedForInAModeWithoutIt) {
  house.profile().gamemode = GameMode::Advanced;
  // The request itself ends the tutorial here, so going back to Casual doesn't revive it. Only the
  // reset of the progress does.
  Ask(1);
  house.profile().gamemode = GameMode::Casual;
  Ask(4);
  EXPECT_EQ(Page(), 0);
  ResetProgress(house.profile(), ProgressType::Std, false);
  Ask(4);
  EXPECT_EQ(Page(), 4);
}

TEST_F(Tutorial, APageWaitsUntilItsTargetCanBePressed) {
  const Object gates = (*this)["gzz_park_gates"];
  // The lid of 300 by 300 covers the gates, which measure 80 by 80. After it the lock is tried
  // alone, and page 4 still comes from the single request above.
  const Object lid = platform.scene["rm_hall"].Add({.at = gates.Position(), .size = {300, 300}, .depth = 5});
  Ask(4);
  EXPECT_EQ(Page(), 0);
  lid.Delete();
  InputLock lock = house.locks.Lock();
  platform.Advance(1);
  EXPECT_EQ(Page(), 0);
  lock.reset();
  platform.Advance(1);
  EXPECT_EQ(Page(), 4);
}

TEST_F(Tutorial, APageThatNobodyCanHaveReadComesAgain) {
  Ask(4, 2);
  Click({30, 30});
  EXPECT_EQ(Page(), 0);
  // The page was clicked away two seconds after it was asked for, and that is too soon to count as
  // read. It returns by itself, but after the second click not even 20 seconds bring it back.
  platform.Advance(9);
  EXPECT_EQ(Page(), 4);
  platform.Advance(2);
  Click({30, 30});
  platform.Advance(20);
  EXPECT_EQ(Page(), 0) << "twice is enough";
}

TEST_F(Tutorial, APageStaysWhereItBelongs) {
  // The close-up opens 0.7 seconds after the request. The page must neither stay over it nor come
  // while it is open, and the return to the room brings it without a new request.
  Ask(4, 0.7);
  house.closeups.Open("zz_desk");  // by a press that was on its way
  platform.Advance(0.6);
  EXPECT_EQ(Page(), 0);
  platform.Advance(20);
  EXPECT_EQ(Page(), 0);
  house.closeups.Close();
  platform.Advance(2);
  EXPECT_EQ(Page(), 4);
}

TEST_F(Tutorial, APageAndANoticeDoNotHideEachOther) {
  ui.Add({&ui.hud.collectible_popup});
  platform.screen.SetWide(false);
  ui.hud.collectible_popup.Show("1_2");
  Ask(4, 2);
  EXPECT_EQ(Page(), 4);
  EXPECT_FALSE((*this)["int_tutorial_impl"].Hits((*this)["spr_int_button_collectibles_back"]));
  ui.hud.collectible_popup.Hide();
  platform.Advance(1);
  Answer("left");
  Ask(2);
  // Now the order is turned round: the notice comes after the request for page 2. The page gives
  // way and returns within ten seconds, while page 4 above kept clear of a notice that was there
  // first.
  ui.hud.collectible_popup.Show("1_3");
  platform.Advance(1);
  EXPECT_EQ(Page(), 0) << "it comes back to a free place";
  platform.Advance(10);
  EXPECT_EQ(Page(), 2);
}

TEST_F(Tutorial, WaitsUntilTheDiaryIsReadAfterItWasPointedOut) {
  Ask(15, 1.4);
  // With the usual 1.5 seconds page 2 could already be up. After 0.35 the diary can be opened
  // first, and page 2 then has to wait until it is closed.
  Answer("left", 0.35);
  ClickOn("obj_int_button_diary", 2);
  EXPECT_EQ(Page(), 0);
  ClickOn("spr_int_diary_close", 2);
  EXPECT_EQ(Page(), 2);
}

TEST_F(Tutorial, APressOnWhatAPageSpeaksOfDoesNotSkipThePage) {
  Click((*this)["gzz_park_motorbike"].OnField());
  Ask(2);
  EXPECT_EQ(Page(), 2);
  Answer("left");
  // The lock holds page 4 back, so the press on the gates falls between request and page. The
  // press on the motorbike came before any request; neither may cost the player a page.
  InputLock lock = house.locks.Lock();
  Ask(4);
  lock.reset();
  Click((*this)["gzz_park_gates"].OnField());
  EXPECT_EQ(Page(), 4) << "it was about to come";
}

TEST_F(Tutorial, NoPageIsLostToAnotherAndAPopupGoesWithItsOwn) {
  ui.hud.inventory.DefineItem("inv_wallet", "wallet", true);
  ui.hud.inventory.Add("inv_wallet");
  // Pages 4 and 8 are asked for 0.1 seconds apart, and the popup brings page 12 as a third. They
  // queue in that order, and the popup outlives its usual time, which is over within six seconds
  // in a later test, until page 12 is answered.
  Ask(4, 0.1);
  Ask(8);
  ui.hud.coin_popup.Show(1);
  platform.Advance(10);
  EXPECT_EQ(Page(), 4);
  EXPECT_TRUE(ui.hud.coin_popup.IsShown()) << "its page is still to come";
  Answer("left");
  EXPECT_EQ(Page(), 8);
  Answer("left");
  EXPECT_EQ(Page(), 12);
  Answer("left");
  EXPECT_FALSE(ui.hud.coin_popup.IsShown());
}

TEST_F(Tutorial, ABarThatHidesItselfStaysForWhoeverReachesIntoIt) {
  std::string opened;
  ui.hud.inventory.DefineItem("inv_wallet", "wallet", true);
  ui.hud.inventory.Add("inv_wallet");
  ui.hud.inventory.on_open_item = [&opened](const std::string& item) { opened = item; };
  ui.hud.inventory.SetHidesItself(true, false);
  ui.hud.inventory.Close();
  platform.Advance(1);
  Ask(8, 2);
  EXPECT_EQ(Page(), 8);
  // The bar was closed before page 8 came. It must stay open while the button is held for 0.3
  // seconds, or the release would miss the wallet and open nothing.
  platform.pointer.MoveTo((*this)["inv_wallet"].OnField());
  platform.pointer.Press();
  platform.Advance(0.3);  // a slow click
  platform.pointer.Release();
  EXPECT_EQ(opened, "inv_wallet");
  platform.Advance(1);
  EXPECT_EQ(Page(), 0);
}

TEST_F(Tutorial, APopupWithoutAPageStaysAsLongAsAnyOther) {
  Ask(1, 2);
  Answer("mid");
  ui.hud.coin_popup.Show(1);
  platform.Advance(3);
  EXPECT_TRUE(ui.hud.coin_popup.IsShown());
  platform.Advance(3);
  EXPECT_FALSE(ui.hud.coin_popup.IsShown());
}

TEST_F(Tutorial, APopupWhosePageIsNotWantedAnyMoreGoes) {
  Ask(4);
  ui.hud.coin_popup.Show(1);
  // Page 4 is still up, so the popup waits for its own page. The right answer calls off the pages
  // to come, and with them the reason to wait.
  platform.Advance(5);
  Answer("right");
  EXPECT_EQ(Page(), 0);
  EXPECT_FALSE(ui.hud.coin_popup.IsShown());
}

}  // namespace
}  // namespace wendlecott
