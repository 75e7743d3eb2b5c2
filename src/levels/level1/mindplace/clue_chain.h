// Four clues that make sense in one order only.
#pragma once

#include "platform/value.h"

namespace wendlecott {

struct ClueChain {
  static constexpr int clues = 4;
  int current = 1;      // the last clue of the chain so far
  bool opened = false;  // the clues have come together once

  bool IsComplete() const { return current == clues; }
  // A wrong link breaks the whole chain.
  bool Link(int from, int to) {
    const bool right = from == current && to == current + 1;
    current = right ? to : 1;
    return right;
  }

  Value Save() const { return Value::Record{{"state", current}, {"opened", opened}}; }
  static ClueChain Load(const Value& saved) {
    return {saved["state"].Whole(1, clues - 1, 1), saved["opened"].Flag()};
  }
};

}  // namespace wendlecott
