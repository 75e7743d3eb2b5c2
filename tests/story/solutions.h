// How a person solves each puzzle of the story, by its moves on the screen.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/names.h"
#include "levels/common/side_place.h"
#include "levels/common/slide_board.h"
#include "levels/common/swap_board.h"
#include "levels/common/turn_board.h"
#include "levels/loaded.h"
#include "story/player.h"

namespace wendlecott {

// The puzzle is on the screen; afterwards it is won. The name is that of its win event, without "win_".
struct Solution {
  Solution(const std::string& puzzle, std::function<void(StoryPlayer&)> solve) {
    All()[puzzle] = std::move(solve);
  }
  static std::map<std::string, std::function<void(StoryPlayer&)>>& All() {
    static std::map<std::string, std::function<void(StoryPlayer&)>> all;
    return all;
  }
};

inline Object Part(StoryPlayer& player, std::string_view name, int number) {
  return player.platform.scene[Join(name, std::to_string(number))];
}

// How the puzzle stands, as the player's record has it.
inline Value SavedBoard(StoryPlayer& player, std::string_view win) {
  const Value& record = player.Chapter().progress.StateOf(NameIn(player.Chapter(), win));
  return record["state"];
}

// By the button for it.
void StartAnew(StoryPlayer& player);
// Each press is seen to its end.
void PressParts(StoryPlayer& player, std::string_view name, const std::vector<int>& numbers);

// Boards whose pieces change places, or whose parts turn. They go on from what is saved.
void SolveBySwaps(StoryPlayer& player, std::string_view win, SwapBoard board, std::string_view name);
void SolveByTurns(StoryPlayer& player, std::string_view win, TurnBoard board, std::string_view name);
void SolveBySlides(StoryPlayer& player, std::string_view win, SlideBoard board, std::string_view name);

}  // namespace wendlecott
