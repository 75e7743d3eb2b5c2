#include "story/solutions.h"

namespace wendlecott {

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

}  // namespace wendlecott
