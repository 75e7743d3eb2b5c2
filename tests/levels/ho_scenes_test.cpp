// Every hidden-object scene, played through by what its list asks for.
#include "levels/visit.h"

namespace wendlecott {
namespace {

// A scene's room, the event that wins it, the room it returns to and the item found there
// afterwards.
struct SceneCase {
  const char* name;
  const char* win;
  const char* host;
  const char* reward;
};
class HoSceneTest : public testing::TestWithParam<SceneCase> {};

INSTANTIATE_TEST_SUITE_P(
    Chapter1, HoSceneTest,
    testing::Values(SceneCase{"ho_littlepicnic", "win_littlepicnic", "rm_park", "inv_wendlecottssymbol"},
                    SceneCase{"ho_paintingsroom", "win_paintingsroom", "rm_hall", "inv_monogram"},
                    SceneCase{"ho_bar", "win_bar", "rm_villainbase", "inv_corkscrew"}),
    [](const auto& test) { return std::string(test.param.name); });

// Does one thing that a hint would show.
void FollowHint(Visit& visit) {
  // Two objects in a hint mean dragging the first onto the second, and one means a click. The test
  // thus needs no list of its own of what lies in a scene.
  const HoHintGroup hint = visit.GetStory().ui.hud.task_panel.GetHoHint();
  ASSERT_FALSE(hint.objects.empty()) << "nothing can be done";
  if (hint.objects.size() > 1) {
    visit.Drag(hint.objects[0], hint.objects[1], 2.5);
  } else {
    visit.Click(hint.objects[0], 2.5);
  }
}

TEST_P(HoSceneTest, IsWonByWhatItAsksForAlsoAcrossReloads) {
  const SceneCase& scene = GetParam();
  Visit visit("level1", scene.name, scene.win);
  ASSERT_EQ(visit.Room(), scene.name);
  for (int step = 0; !visit.GetStory().Done(scene.win); ++step) {
    // The limit turns a hint that leads nowhere into a failure that names its object, where the
    // loop would otherwise run on for good.
    ASSERT_LT(step, 100) << "it does not end, and asks for "
                         << visit.GetStory().ui.hud.task_panel.GetHoHint().objects.at(0);
    // A fatal failure in the helper ends only the helper, so it has to be caught here to end the
    // test.
    ASSERT_NO_FATAL_FAILURE(FollowHint(visit)) << "at step " << step;
    // The reload comes after steps 3, 7, 11 and so on, but not once the scene is won, so that its
    // closing dialog can still be clicked.
    if (step % 4 == 3 && !visit.GetStory().Done(scene.win)) visit.Reload();
  }
  visit.Wait(2);
  visit.Click("obj_int_dialog_ho_button", 3);
  EXPECT_EQ(visit.Room(), scene.host);
  EXPECT_TRUE(visit.GetStory().ui.hud.inventory.Has(scene.reward));
}

}  // namespace
}  // namespace wendlecott
