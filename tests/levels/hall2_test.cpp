/*
 * Checks the order in which things follow each other in the hall of chapter 2: a reached goal is
 * shown before the next talk begins, progress is stored even if the program ends at once, and the
 * button bar stays hidden between the film and the next chapter. Each test starts at a given
 * event, acts with the pointer and looks at the story after measured waits.
 */
#include "levels/visit.h"

namespace wendlecott {
namespace {

TEST(Hall2, MarisovaSpeaksWhenTheReachedGoalHasBeenRead) {
  Visit visit("level2", "rm_hall2", "use_salammoniac");
  visit.Drag("inv_salammoniac", "gzz_hall2_unconscious");
  visit.Drag("inv_salammoniac", "obj_unconscious_use_salammoniac", 4);
  EXPECT_TRUE(visit.GetStory().ui.objective_panel.IsShown());
  EXPECT_FALSE(visit.GetStory().rules.dialogues.IsTalking());
  // The panel needs this time to go away by itself, and the talk must wait for it.
  visit.Wait(8);
  EXPECT_FALSE(visit.GetStory().ui.objective_panel.IsShown());
  EXPECT_TRUE(visit.GetStory().rules.dialogues.IsTalking());
}

TEST(Hall2, TheGoalIsReachedThoughTheProgramEndsAtOnce) {
  Visit visit("level2", "rm_hall2", "use_salammoniac");
  const auto goal = [&] { return visit.GetStory().progress.Table().more["task_current"]; };
  EXPECT_EQ(goal(), Value("marisova"));
  visit.Drag("inv_salammoniac", "gzz_hall2_unconscious");
  visit.Drag("inv_salammoniac", "obj_unconscious_use_salammoniac", 0.1);
  while (!visit.Done("use_salammoniac")) visit.Wait(0.05);
  // The loop above stops within 0.05 seconds of the event, so hardly anything that follows it has
  // had time to run. The new goal must be stored already.
  visit.Reload(false);
  EXPECT_TRUE(visit.Done("use_salammoniac"));
  EXPECT_EQ(goal(), Value("none"));
}

TEST(Hall2, NoButtonsStandOverTheBlackBeforeTheNextChapter) {
  Visit visit("level2", "rm_hall2", "see_moving");
  visit.Wait(2);
  visit.Click({512, 500}, 4);  // the goal is read
  ASSERT_TRUE(visit.GetStory().ui.films.IsPlaying());
  visit.GetStory().ui.films.SkipClick();
  // Twenty looks at 0.05 seconds cover a whole second, so a bar that flashes up briefly would be
  // caught too.
  for (int i = 0; i < 20; ++i) {
    visit.Wait(0.05);
    EXPECT_FALSE(visit.Bar().Root().Visible()) << i;
  }
  EXPECT_EQ(visit.Room(), "rm_shadowcastle");
  EXPECT_TRUE(visit.GetStory().rules.dialogues.IsTalking());
}

}  // namespace
}  // namespace wendlecott
