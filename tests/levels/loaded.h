// A board of a puzzle as it was saved.
#pragma once

#include "platform/value.h"

namespace wendlecott {

template <class Board>
Board Loaded(const Value& saved) {
  Board board;
  board.Load(saved);
  return board;
}

}  // namespace wendlecott
