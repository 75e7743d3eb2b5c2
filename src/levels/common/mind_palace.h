// The detective's mind palace: four clues float about, and arrows join them in the order of what happened.
// Then the conclusion shows.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "core/room.h"
#include "levels/common/story.h"

namespace wendlecott {

// Four clues that make sense in one order only.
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

struct MindPalaceTable {
  struct Clue {
    std::string picture;
    Vec at;          // farther from the others than an arrow reaches
    Vec comes_from;  // as seen from there
  };

  std::string name;  // "mindplace_1", whose texts are "str_mindplace_1_clue_1" to "_5" and "_go_on"
  std::string host;  // the room to which the conclusion leads back
  std::vector<std::string> barred;  // on the map meanwhile
  std::string backdrop;
  std::array<Clue, ClueChain::clues> clues;  // in their order
  std::string conclusion;                    // its picture
};

std::unique_ptr<Room> MakeMindPalace(Story& story, MindPalaceTable table);

}  // namespace wendlecott
