// What the boards of puzzles have in common for tests: they are saved, and read again.
#pragma once

#include <gtest/gtest.h>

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

}  // namespace wendlecott
