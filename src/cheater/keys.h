// The hot keys of developers. One table says which there are.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "cheater/panel.h"

namespace wendlecott {

class HotKeys {
 public:
  HotKeys(Story& story, StoryRuns& runs, Panel& panel, Review& review, Bot& bot);
  HotKeys(const HotKeys&) = delete;
  HotKeys& operator=(const HotKeys&) = delete;

 private:
  // Designers run an editor build. While reviewers write notes, only their keys count.
  enum class For { Everyone, Designers, Reviewers };
  struct Row {
    std::string_view key;
    For who;
    Callback act;
  };
  std::vector<Row> Table(StoryRuns& runs, Review& review, Bot& bot);
  void Press(const KeyPress& key);
  // Alt, then a digit, runs a function of the panel.
  bool ChooseFunction(const std::string& key);

  void GoToChapter(int number) const;
  void GoToRoom(std::string_view room) const;
  void Skip();
  void Solve() const;
  void LeaveIntro();
  void SlowDown();
  void HideInterface();

  // Things that are moved by the number pad, to see where they should stand.
  void SelectNext();
  void TellTracked(std::string_view sign) const;
  void Move(Vec way) const;
  void Turn(double angle) const;
  Object Tracked() const;  // none before the first was selected

  Story& story_;
  Panel& panel_;
  const Review& review_;
  const std::vector<Row> rows_;
  Subscription keys_;

  bool chooses_function_ = false;
  double next_skip_ = 0;  // when a film can be skipped again
  bool hides_interface_ = false;
  bool tells_keys_ = true;
  std::size_t tracked_ = 0;  // counted from 1
  bool moves_far_ = false;
};

}  // namespace wendlecott
