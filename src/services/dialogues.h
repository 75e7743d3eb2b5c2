// Conversations with the people of the story: what is said, what a click or an answer leads to, and what
// follows when all is said.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "interface/character_dialogue.h"

namespace wendlecott {

class Ui;

// Something that the player can say, and the phrase that answers it.
struct Reply {
  int phrase = 0;
  std::string picture = {};
  int number = 0;  // for its text; kept when other replies are used up
};

// Phrases are numbered from 1, and so are their texts and voices. After most of them a click goes on.
struct Phrase {
  std::string character = {};  // who speaks from now on, by the name of the Speaker
  int next = 0;  // the next phrase in the list when 0; one beyond the list ends the conversation
  // Up to three replies to choose from. When they are used up, `next` follows.
  std::vector<Reply> replies = {};
  int answers = 0;  // this phrase answers a reply of that one, whose other replies are offered again
  double time = 2;  // until the replies are there
  // Instead of words the player gets "obj_<room>_<object>_mmg" to handle. A click goes on once
  // EndAttached was called.
  bool attached = false;
  Callback begins = {};
  // Runs when the player goes on, and must call what it is given to get to the next phrase.
  std::function<void(Callback go_on)> ends = {};
};

struct Conversation {
  // In the room "rm_park" a conversation "stranger" has the texts "str_park_stranger_<n>"; a reply has
  // "str_park_stranger_<n>_question_<m>".
  std::string object;
  // Who takes part; the first one begins. Not needed when the room made them itself, with AddConversation.
  std::vector<Speaker> speakers = {};
  std::vector<Phrase> phrases = std::vector<Phrase>(1);
  bool only_one = true;       // only the one who speaks is seen
  std::string backdrop = {};  // what is seen behind them; the room itself when left out
  // Stands for the speaker in the room, and is away while the conversation lasts.
  std::string in_room = {};
  // Also after a skip. Everything is put away by then, so the next scene can begin at once.
  Callback end = {};
};

class Dialogues {
 public:
  Dialogues(Chapter& chapter, Ui& ui);

  //   dialogues.Start(
  //       {.object = "stranger",
  //        .speakers = {{"talk", "frightened_man", "str_stranger"}},
  //        .phrases = std::vector<Phrase>(3),
  //        .end = [this] { ... }});
  void Start(Conversation conversation);
  // Ends the conversation, whatever is left to say.
  void Hide();
  // What an attached phrase asked for is done.
  void EndAttached();
  // Until the people have left.
  bool IsTalking() const { return talking_ || leaving_; }

 private:
  std::string NameOf(std::string_view kind, std::string_view what) const;
  std::string VoiceOf(int phrase) const;
  Phrase& At(int phrase) { return talk_.phrases[static_cast<std::size_t>(phrase - 1)]; }
  bool Has(int phrase) const { return phrase >= 1 && phrase <= static_cast<int>(talk_.phrases.size()); }
  int After(int phrase) { return At(phrase).next > 0 ? At(phrase).next : phrase + 1; }

  void AskForTexts() const;
  void Say(int phrase);
  void Attach();
  void Offer(int asking, double seconds);
  void GoOn(int next);

  Chapter& chapter_;
  Ui& ui_;
  Conversation talk_;
  std::string room_;
  int phrase_ = 0;
  int talks_ = 0;  // what a phrase of an earlier one still calls no longer counts
  bool talking_ = false;
  bool leaving_ = false;
  Object people_;
  Object backdrop_;
  Object lips_;
  Object attached_;
};

}  // namespace wendlecott
