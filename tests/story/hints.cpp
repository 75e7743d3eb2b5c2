#include "story/hints.h"

#include "core/names.h"
#include "story/solutions.h"

namespace wendlecott {

void WinPuzzle(StoryPlayer& player, const std::string& name, bool solves) {
  if (!solves) {
    // Some give way in stages.
    for (int stage = 0; stage < 3 && !player.IsDone(Join("win_", name)); ++stage) player.SkipPuzzle();
    return;
  }
  const auto solution = Solution::All().find(name);
  if (solution == Solution::All().end()) throw Stuck(Join("nobody knows how to solve ", name));
  solution->second(player);
  player.Settle();
}

void HintFollower::GoOn() {
  constexpr int patience = 6;  // presses for one step
  const Story& chapter = player_.Chapter();
  const Hud& hud = chapter.ui.hud;
  const std::string room = chapter.rooms.GetCurrentRoom();
  if (room == "rm_credits") return player_.platform.Advance(10);  // the story is told
  if (hud.task_panel.IsShown()) return player_.Search(Join("win_", GetObjectName(room)));
  if (hud.task_mini_panel.IsShown()) return player_.Search(chapter.rules.searches.SmallSearch());
  if (hud.clue_search.IsShown()) return player_.Search(chapter.rules.searches.ClueSearch());
  if (hud.skip_button.IsShown()) return WinPuzzle(player_, chapter.rules.puzzles.Current(), solves_);
  const std::string event = player_.FollowHint();
  if (event.empty()) throw Stuck(Join("no hint comes in ", room));
  if (++tries_[event] > patience) throw Stuck(Join("the hint for ", event, " leads nowhere"));
  ++hints_;
}

}  // namespace wendlecott
