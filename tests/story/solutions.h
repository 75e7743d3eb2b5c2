// How a person solves each puzzle of the story, by its moves on the screen.
#pragma once

#include <functional>
#include <map>
#include <string>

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

}  // namespace wendlecott
