/*
 * Each call of GoOn takes one step: credits first, then an open search, then an open puzzle, and a
 * hint only when none of these is on the screen. A caller repeats it until the chapter changes.
 */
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
  const std::string room = player_.Chapter().rooms.Current();
  const std::string search = player_.hands.OpenSearch(), puzzle = player_.hands.OpenPuzzle();
  if (room == "rm_credits") return player_.platform.Advance(10);  // the story is told
  if (!search.empty()) return player_.Search(search);
  if (!puzzle.empty()) return WinPuzzle(player_, std::string(GetObjectName(puzzle)), solves_);
  const std::string event = player_.FollowHint();
  if (event.empty()) throw Stuck(Join("no hint comes in ", room));
  // The count is kept per event for the whole game, so the seventh hint for the same one throws.
  if (++tries_[event] > patience) throw Stuck(Join("the hint for ", event, " leads nowhere"));
  ++hints_;
}

}  // namespace wendlecott
