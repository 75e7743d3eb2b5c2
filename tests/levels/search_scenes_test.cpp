// Hidden-object scenes, played through by what their lists ask for, in their chapter and as replays.
#include "core/play.h"
#include "levels/level1/level1.h"
#include "levels/visit.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

struct SceneCase {
  const char* name;
  const char* host;
  const char* reward;
  std::unique_ptr<Room> (*make)(Story&);
};
const SceneCase scenes[] = {{"littlepicnic", "rm_park", "inv_wendlecottssymbol", MakeLittlePicnic},
                            {"paintingsroom", "rm_hall", "inv_monogram", MakePaintingsRoom},
                            {"bar", "rm_villainbase", "inv_corkscrew", MakeBar}};

class SearchSceneTest : public testing::TestWithParam<SceneCase> {};
INSTANTIATE_TEST_SUITE_P(Scenes, SearchSceneTest, testing::ValuesIn(scenes),
                         [](const auto& test) { return std::string(test.param.name); });

// Does one thing that a hint would show.
void FollowHint(Story& story) {
  // The hint is asked for anew on each call, since the last step may have changed what can be
  // done.
  const TaskHint hint = story.ui.hud.task_panel.NextHint();
  // Must come before front() and back(), which need a filled list. A failed ASSERT leaves only
  // this function, so the callers wrap it in ASSERT_NO_FATAL_FAILURE to stop as well.
  ASSERT_FALSE(hint.objects.empty()) << "nothing can be done";
  Platform& platform = story.platform;
  // Pressing at the first object and releasing at the last serves both kinds of hint: with one
  // object it is a click in place, with more it is a drag from the first to the last.
  platform.pointer.MoveTo(platform.scene[hint.objects.front()].OnField());
  platform.pointer.Press();
  platform.pointer.MoveTo(platform.scene[hint.objects.back()].OnField());
  platform.pointer.Release();
  platform.Advance(2.5);
}

TEST_P(SearchSceneTest, IsWonByWhatItAsksForAlsoAcrossPauses) {
  const SceneCase& scene = GetParam();
  const std::string room = Join("ho_", scene.name), win = Join("win_", scene.name);
  Visit visit("level1", room, win);
  ASSERT_EQ(visit.Room(), room);
  for (int step = 0; !visit.GetStory().Done(win); ++step) {
    // The bound turns a scene that can't be won into a failure instead of an endless loop.
    ASSERT_LT(step, 100) << "it does not end, and asks for "
                         << visit.GetStory().ui.hud.task_panel.NextHint().objects.at(0);
    ASSERT_NO_FATAL_FAILURE(FollowHint(visit.GetStory())) << "at step " << step;
    // A win on this step skips the pauses below, because the clicks after the loop follow straight
    // on the win.
    if (visit.GetStory().Done(win)) break;
    // The two kinds of pause take turns every four steps: the program restarts after steps 3, 11
    // and 19, and the player walks out to the host room and back after steps 7, 15 and 23.
    if (step % 8 == 3) visit.Reload();
    if (step % 8 == 7) {
      visit.Click(Join("grm_", scene.name, "_", GetObjectName(scene.host)), 2);
      ASSERT_EQ(visit.Room(), scene.host);
      visit.GetStory().rooms.GoTo(room);
      visit.Wait(2);
    }
  }
  visit.Wait(2);
  visit.Click("obj_int_dialog_ho_button", 3);
  EXPECT_EQ(visit.Room(), scene.host);
  EXPECT_TRUE(visit.GetStory().ui.hud.inventory.Has(scene.reward));
}

// The same scenes to be played again.
class Replays : public Story {
 public:
  using Story::Story;
  void Start(const std::string& parameter) override {
    if (IsInMenu()) return;
    ui.Add({&ui.hud.inventory, &ui.hud.item_panel, &ui.hud.task_panel, &ui.effects, &ui.remark_bar});
    for (const SceneCase& row : scenes) {
      // The replay has its own win, apart from the one in the chapter: "bar" gives "win_bar_scr".
      progress.steps.push_back({.event = Join("win_", row.name, "_scr")});
      rooms.Define(row.make(*this));
    }
    Load(ProgressType::Scr, "ho_bar_scr", parameter);
  }
};

TEST_P(SearchSceneTest, AReplayGoesOnAfterAPauseAndStartsAnewOnceItIsWon) {
  const std::string search = Join(GetParam().name, "_scr");
  Folder folder;
  // Four runs share one folder, so each finds what the run before has saved. The first plays six
  // steps and closes, the second goes on and wins, the third must find nothing kept from that win,
  // and the fourth goes on from the third.
  for (const bool is_again : {false, true}) {
    for (const bool is_after_pause : {false, true}) {
      Play<Replays> play(folder.path, "levelscr");
      play.GoTo(Join("ho_", search));
      const auto& searches = play.GetChapter().rules.searches;
      EXPECT_EQ(searches.FoundCount(search) > 0, is_after_pause) << "again: " << is_again;
      // A run before the pause stops after six steps, which must not be enough to win. A run after
      // it goes on until the chapter is no longer a replay.
      for (int step = 0; play.GetChapter().IsReplay() && (is_after_pause || step < 6); ++step) {
        ASSERT_LT(step, 100) << "it does not end";
        ASSERT_NO_FATAL_FAILURE(FollowHint(play.GetChapter())) << "at step " << step;
      }
      play.game.Close();
    }
  }
}

}  // namespace
}  // namespace wendlecott
