// What the boards of puzzles have in common for tests: they are saved, and read again, and the strategy guide
// tells how they are solved.
#pragma once

#include <gtest/gtest.h>

#include <cctype>
#include <string>
#include <vector>

#include "platform/guide_file.h"
#include "platform/options.h"
#include "platform/value.h"

namespace wendlecott {

// What can't be such a board starts anew, whatever stood there before.
template <class Board>
void ExpectRefused(const Board& before, const Value::List& cases, const Board& start = Board()) {
  for (const Value& saved : cases) {
    Board board = before;
    board.Load(saved);
    EXPECT_EQ(board.Save(), start.Save()) << ToJson(saved);
  }
}

// The numbers that follow these words in the guide, up to the end of their sentence. A solution that
// is told in numbers is written there alone, so tests find a guide that doesn't fit the board.
inline std::vector<int> GuideTells(const std::string& chapter, const std::string& words) {
  std::vector<int> numbers;
  for (const Guide::Page& page : ReadGuide(UsualAssetsFolder() / "guide/en" / (chapter + ".xml")).pages) {
    for (const std::string& step : page.steps) {
      const std::size_t found = step.find(words);
      if (found == std::string::npos) continue;
      const std::size_t begin = found + words.size();
      for (std::size_t i = begin, end = step.find('.', begin); i < end && i < step.size(); ++i) {
        if (!std::isdigit(static_cast<unsigned char>(step[i]))) continue;
        std::size_t length = 0;
        numbers.push_back(std::stoi(step.substr(i), &length));
        i += length;
      }
    }
  }
  EXPECT_FALSE(numbers.empty()) << chapter << ": " << words;
  return numbers;
}

// The same where they tell how often each part is turned: the parts, one turn after the other.
inline std::vector<int> GuideTurns(const std::string& chapter, const std::string& words, int first_part = 1) {
  std::vector<int> turns;
  for (const int times : GuideTells(chapter, words)) turns.insert(turns.end(), times, first_part++);
  return turns;
}

}  // namespace wendlecott
