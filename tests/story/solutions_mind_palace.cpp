// The detective's thoughts: each clue is joined to the next one.
#include "levels/common/mind_palace.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

Solution MindPalace(const std::string& name) {
  // Building the Solution enters it in the list of all. The name is captured by value because the
  // function is called long after this one has returned.
  return {name, [name](StoryPlayer& player) {
            const std::string circle = Join("obj_", name, "_circle");
            const int first = ClueChain::Load(SavedBoard(player, Join("win_", name))).current;
            for (int clue = first; clue < ClueChain::clues; ++clue) {
              player.Drag(Part(player, circle, clue), Part(player, circle, clue + 1));
              player.Settle();
            }
          }};
}

// The name goes into both the object names and the win event, so its spelling must match theirs.
const Solution first_thoughts = MindPalace("mindplace_1");
const Solution last_thoughts = MindPalace("mindpalace_3");

}  // namespace

}  // namespace wendlecott
