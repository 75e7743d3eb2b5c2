// The story run forward and back without playing it: what is done, and how every place looks then.
#include "cheater/story_runs.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "core/names.h"
#include "interface/ui.h"
#include "levels/chapters.h"
#include "platform/folder.h"

namespace wendlecott {
namespace {

// Runs each chapter to several of its steps without playing it, and checks that the result doesn't
// depend on the way there. The done steps and the look of the scene are noted after a run, then
// compared after the chapter is loaded again and after a run far ahead and back. The parameter is
// the name of the chapter, started in SetUp with a fresh profile.
class StoryRunsTest : public testing::TestWithParam<const char*> {
 protected:
  void SetUp() override {
    platform_.profiles.Add("Ada");
    game_.SetFreshProfile();
    game_.AdoptProfile();
    game_.profile.more["see_tutorial"]["state"]["no"] = -1;  // no tips
    game_.Start(GetParam());
    platform_.Advance(2);
  }
  void TearDown() override { EXPECT_EQ(platform_.log.Mistakes(), std::vector<std::string>{}); }

  static Options OptionsFor(const std::filesystem::path& data) {
    Options options;
    options.data = data;
    options.seed = 1;
    return options;
  }
  Story& GetStory() { return StoryOf(game_); }

  // StoryRuns is made anew for each run, because a reload in between replaces the story it works
  // on.
  void RunTo(std::size_t step) {
    StoryRuns(GetStory()).RunTo(step);
    platform_.Advance(0);
  }
  // Switching to the chapter's own name builds it again, so its steps can only come from the
  // record kept outside it.
  void Reload() {
    game_.SwitchTo(GetParam());
    platform_.Advance(0);
  }

  std::set<std::string> DoneSteps() {
    std::set<std::string> done;
    for (const Step& step : GetStory().progress.steps) {
      if (GetStory().Done(step.event)) done.insert(step.event);
    }
    return done;
  }

  // What is there in all places and in the bar, and what of it can be touched. The place on screen is only
  // being entered after a load.
  std::map<std::string, std::string> Look() {
    std::map<std::string, std::string> seen;
    platform_.scene.ForEachObject([&](const Node& node) {
      const Object object = platform_.scene.Find(node.name);
      // Timers, focus marks and the black screen change with time and not with the story, so they
      // would differ without any fault of the run.
      const bool is_passing = object.Parent().Name() == "cmn_timers" || node.name.ends_with("_focus") ||
                              node.name == "spr_room_black_screen" || node.name == GetStory().rooms.Current();
      if (!object || is_passing || object.IsWithin(GetStory().interface_hub)) return;
      // Three signs in one text: a visible node that can't be touched, with the picture lamp,
      // reads "seen closed lamp".
      seen[node.name] =
          Join(node.visible ? "seen " : "hidden ", node.input ? "open " : "closed ", node.picture);
    });
    for (const std::string& item : GetStory().plan.Items()) {
      // The interface was left out above, so the items in the bar are added by name from the plan.
      if (GetStory().ui.hud.inventory.Has(item)) seen[item] = "in the bar";
    }
    return seen;
  }

  // Compares both ways: what was there before must be the same or counts as "gone", and nothing
  // may have come that wasn't there.
  void ExpectSame(const std::map<std::string, std::string>& before,
                  const std::map<std::string, std::string>& after, const std::string& when) {
    for (const auto& [name, state] : before) {
      const auto found = after.find(name);
      EXPECT_EQ(state, found == after.end() ? "gone" : found->second) << name << ' ' << when;
    }
    for (const auto& [name, state] : after) EXPECT_TRUE(before.contains(name)) << name << " came " << when;
  }

  // Declared first, so the folder is there before the platform uses it and goes after it.
  Folder folder_;
  Platform platform_{OptionsFor(folder_.path)};
  Game game_{platform_, MakeChapter};
};

TEST_P(StoryRunsTest, ForwardAndBackGivesWhatALoadGives) {
  const std::size_t count = GetStory().progress.steps.size();
  // With 50 steps these are steps 10, 25 and 40, and the run ahead goes to 48, beyond all three.
  for (const std::size_t step : {count / 5, count / 2, count * 4 / 5}) {
    const std::string event = GetStory().progress.steps[step].event;
    RunTo(step);
    EXPECT_TRUE(GetStory().Done(event));
    const auto done = DoneSteps();
    const auto live = Look();
    Reload();
    EXPECT_EQ(DoneSteps(), done);
    ExpectSame(live, Look(), Join("at ", event));

    RunTo(count - 2);
    // Makes sure that the run ahead did more steps; otherwise the way back would have nothing to
    // undo.
    EXPECT_GT(DoneSteps().size(), done.size());
    RunTo(step);
    EXPECT_EQ(DoneSteps(), done);
    ExpectSame(live, Look(), Join("back at ", event));
  }
}

INSTANTIATE_TEST_SUITE_P(Chapters, StoryRunsTest, testing::Values("level1", "level2", "level3", "levelext"),
                         [](const auto& chapter) { return std::string(chapter.param); });

}  // namespace
}  // namespace wendlecott
