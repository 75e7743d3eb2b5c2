#include "levels/visit.h"

namespace wendlecott {
namespace {

TEST(Hall2, MarisovaSpeaksThoughNobodyPutsTheReachedGoalAway) {
  Visit visit("level2", "rm_hall2", "use_salammoniac");
  visit.Drag("inv_salammoniac", "gzz_hall2_unconscious");
  visit.Drag("inv_salammoniac", "obj_unconscious_use_salammoniac", 4);
  EXPECT_TRUE(visit.GetStory().ui.dialog_task.IsShown());
  visit.Wait(8);
  EXPECT_FALSE(visit.GetStory().ui.dialog_task.IsShown());
  EXPECT_TRUE(visit.GetStory().rules.dialogues.IsTalking());
}

}  // namespace
}  // namespace wendlecott
