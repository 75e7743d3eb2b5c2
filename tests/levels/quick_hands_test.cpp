// Small searches by somebody who sees everything at once: each thing is clicked once, and each click counts.
#include <set>

#include "cheater/hands.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

struct SmallSearchCase {
  const char* chapter;
  const char* room;
  const char* place;
};

class QuickHands : public testing::TestWithParam<SmallSearchCase> {};

TEST_P(QuickHands, FindAllByOneClickEach) {
  const auto& [chapter, room, place] = GetParam();
  const std::string win = Join("win_", GetObjectName(place));
  Visit visit(chapter, room, win);
  const Hands hands(visit.GetStory().game);
  for (; hands.IsBusy(); visit.Wait(1)) hands.Answer();  // a film may come first
  Ui& ui = visit.GetStory().ui;
  if (GetObjectPrefix(place) == "inv") {
    visit.GetStory().rules.items.Open(place);
  } else {
    visit.GetStory().closeups.Open(place);
  }
  visit.Wait(2);
  ASSERT_TRUE(ui.hud.task_mini_panel.IsShown());

  constexpr double gaps[] = {0.1, 0.25, 0.45};
  std::set<std::string> clicked;
  for (int click = 0; click < 100 && !visit.Done(win); ++click) {
    const TaskHint next = ui.hud.task_mini_panel.NextHint();
    const Object thing = next.objects.empty() ? Object() : visit.Get(next.objects[0]);
    // It lies free, or its cover is still on the way.
    const bool is_seen = thing.Input() || visit.GetStory().locks.IsLocked();
    if (is_seen && clicked.insert(thing.Name()).second) {
      visit.Click(hands.PointOn(thing).value_or(thing.OnField()), 0);
    }
    visit.Wait(gaps[click % 3]);
  }
  EXPECT_TRUE(visit.Done(win)) << "after " << clicked.size() << " clicks";
}

INSTANTIATE_TEST_SUITE_P(InAllChapters, QuickHands,
                         testing::Values(SmallSearchCase{"level1", "rm_park", "zz_motorbike"},
                                         SmallSearchCase{"level1", "rm_conflagration", "zz_pellorin"},
                                         SmallSearchCase{"level2", "rm_backyard", "zz_gazebo"},
                                         SmallSearchCase{"level2", "rm_backyard", "inv_briefcaseplus"},
                                         SmallSearchCase{"level3", "rm_gloomyhall", "zz_figurine"},
                                         SmallSearchCase{"level3", "rm_lab", "zz_medicallocker"},
                                         SmallSearchCase{"level3", "rm_shadowcastle", "zz_tree"},
                                         SmallSearchCase{"levelext", "rm_park_ext", "zz_stroller"},
                                         SmallSearchCase{"levelext", "rm_park_ext", "zz_wheelbarrow"}),
                         [](const auto& test) { return std::string(GetObjectName(test.param.place)); });

}  // namespace
}  // namespace wendlecott
