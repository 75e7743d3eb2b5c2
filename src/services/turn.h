// Whose turn it is: the one place that knows whether the game waits for the player.
#pragma once

#include <string_view>
#include <vector>

#include "services/dialogues.h"
#include "services/notes.h"

namespace wendlecott {

class Turn {
 public:
  Turn(Chapter& chapter, Ui& ui, const Notes& notes, const Dialogues& dialogues);

  // The story is being told: by a film or a conversation, or with the reward of a search.
  bool IsStorys() const;
  // The player can act: nothing is told, and nothing is on its way that must arrive first.
  bool IsPlayers() const;
  // He can, and does nothing: nothing lies over the room, or over this close-up in it, there is nothing to
  // read, and his hand is empty. Then the story may go on by itself.
  bool IsNobodys(std::string_view closeup = "") const;

  // Begins at once, or as soon as the story that is being told has ended.
  void WhenNobodyTells(Callback begin);
  // Sent every moment. Whoever waits for anything else looks then whether it is his turn.
  Signal<> each_moment;

 private:
  void Look();

  Chapter& chapter_;
  Ui& ui_;
  const Notes& notes_;
  const Dialogues& dialogues_;
  std::vector<Callback> waiting_;  // the first comes first
};

}  // namespace wendlecott
