// Things of the second chapter that can be clicked before, or beside, what they are there for.
#include "levels/visit.h"

namespace wendlecott {
namespace {

TEST(Level2AnswersTest, NothingInTheStreetIsSilentBeforeTheFellowsAreGone) {
  Visit visit("level2", "rm_gloomystreet", "see_muddytypes");
  const Story& story = visit.GetStory();
  visit.Wait(3);
  for (const char* closeup : {"car", "bicycle", "drainpipe", "phonebooth"}) {
    SCOPED_TRACE(closeup);
    // The last remark is taken away first, or it would pass for the answer to the next click.
    story.ui.remark_bar.Hide();
    visit.Wait(1);
    visit.Click(GateToCloseUp("gloomystreet", closeup));
    EXPECT_TRUE(story.ui.remark_bar.IsUp());
    // Until see_muddytypes is done, a click brings a remark in place of the close-up. Afterwards
    // the same gate opens it, as the car shows below.
    EXPECT_EQ(story.closeups.Current(), "");
  }
  visit.GetStory().Finish("see_muddytypes");
  visit.Click("gzz_gloomystreet_car");
  EXPECT_EQ(story.closeups.Current(), "zz_car");
}

TEST(Level2AnswersTest, TheKeyOfTheBackDoorStaysOutOfTheBar) {
  Visit visit("level2", "rm_backyard", "use_door_key");
  visit.OpenCloseUp("zz_housedoor");
  const Object key = visit.Get("spr_housedoor_key");
  const Vec home = key.OnField();
  // The key is let go low on the screen, over the bar. It must explain itself and return to its
  // exact place, from where it can still be dragged to the lock.
  visit.Drag(home, {512, 720});
  EXPECT_EQ(visit.Get("txt_int_blackbartext").Text(),
            visit.GetStory().platform.strings.Get("bbt_housedoor_key_in_bar"));
  EXPECT_EQ(key.OnField(), home);
  visit.Drag("spr_housedoor_key", "obj_housedoor_use_key", 3);
  EXPECT_TRUE(visit.Done("use_door_key"));
}

TEST(Level2AnswersTest, OnlyTheEnvelopeOpensTheLetterInTheBriefcase) {
  Visit visit("level2", "rm_hall2", "win_briefcaseplus");
  const Story& story = visit.GetStory();
  story.rules.items.Open("inv_briefcaseplus");
  visit.Wait(1);
  const Object body = visit.Get("spr_briefcaseplus_body");
  // Offsets from the middle of the briefcase, with {0, 0} as the middle itself. A click area as
  // large as the whole picture would open the note at one of them.
  for (const Vec beside : {Vec{-60, 60}, Vec{0, 0}, Vec{-60, 0}, Vec{60, 60}}) {
    visit.Click(body.OnField() + beside, 0.6);
    EXPECT_FALSE(story.answers.note_is_open());
  }
  visit.Click("spr_briefcaseplus_letter", 0.6);
  EXPECT_TRUE(story.answers.note_is_open());
}

}  // namespace
}  // namespace wendlecott
