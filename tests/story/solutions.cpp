/*
 * Solves boards by working on a copy loaded from the player's record and making the same moves on
 * the screen. The copy alone decides what to press next, so it must stay in step with the screen.
 */
#include "story/solutions.h"

#include <deque>
#include <set>

namespace wendlecott {

namespace {

// The fewest pieces to push, in their order.
std::vector<int> WayToSolve(const SlideBoard& start) {
  struct Reached {
    SlideBoard board;
    std::vector<int> pushed;
  };
  std::deque<Reached> waiting = {{start, {}}};
  std::set<std::string> known;
  while (!waiting.empty()) {
    const Reached now = std::move(waiting.front());
    waiting.pop_front();
    // Boards wait in order of their number of pushes, so the first solved one has the fewest. A
    // board solved from the start gives an empty list.
    if (now.board.IsSolved()) return now.pushed;
    for (int piece = 1; piece <= now.board.Count(); ++piece) {
      Reached next = now;
      // Slide comes first, so that the board is looked up as it stands after the push.
      if (!next.board.Slide(piece) || !known.insert(ToJson(next.board.Save())).second) continue;
      next.pushed.push_back(piece);
      waiting.push_back(std::move(next));
    }
  }
  throw Stuck("the pieces can't be put in order");
}

}  // namespace

void StartAnew(StoryPlayer& player) {
  player.Press(player.platform.scene["obj_int_button_reset_impl"]);
  player.Settle();
}

void PressParts(StoryPlayer& player, std::string_view name, const std::vector<int>& numbers) {
  for (const int number : numbers) {
    player.Press(Part(player, name, number));
    player.Settle();
  }
}

void SolveBySwaps(StoryPlayer& player, std::string_view win, SwapBoard board, std::string_view name) {
  board.Load(SavedBoard(player, win));
  for (int place = 1; place <= board.Count(); ++place) {
    const int other = board.PieceOn(place);
    if (other == place) continue;
    // The piece numbered like the place comes home, the other goes where that one lay. Pieces 2,
    // 3, 1 become 1, 3, 2 and then 1, 2, 3, so one pass is enough.
    PressParts(player, name, {place, other});
    board.Swap(place, other);
  }
}

void SolveByTurns(StoryPlayer& player, std::string_view win, TurnBoard board, std::string_view name) {
  board.Load(SavedBoard(player, win));
  for (int part = 1; part <= board.Count(); ++part) {
    for (; !board.IsRight(part); board.Turn(part)) PressParts(player, name, {part});
  }
}

void SolveBySlides(StoryPlayer& player, std::string_view win, SlideBoard board, std::string_view name) {
  board.Load(SavedBoard(player, win));
  PressParts(player, name, WayToSolve(board));
}

}  // namespace wendlecott
