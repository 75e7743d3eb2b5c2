// The player's present goal in the story, such as entering the mansion. Each story keeps its own, and a new
// game begins without one; a button shows that there is one, and a panel tells it. Its text is
// "str_dialog_task_<goal>".
#pragma once

#include "interface/objective_panel.h"

namespace wendlecott {

class Objective {
 public:
  Objective(Chapter& chapter, ObjectivePanel& panel) : chapter_(chapter), panel_(panel) {}

  // What the button must show: whether there is a goal, and which.
  std::function<void(bool active, const std::string& task)> on_update;

  // A goal is set, and reached. Only live play calls these two; a saved game comes back without the panel.
  // The story waits for `closed`, so it always comes, once the player has put the paper away.
  void Set(std::string_view task, Callback closed = {});
  void Reach(std::string_view task, Callback closed = {}, std::string_view next_task = "none");
  // Shows the saved goal on the button.
  void Update() const;

  // The states are those of the panel, which says what becomes of the paper that is up.
  void ShowPaper(std::string_view task, std::string_view state, Callback closed = {});
  void HidePaper() { panel_.Hide(); }

 private:
  void SetCurrent(std::string_view task);

  Chapter& chapter_;
  ObjectivePanel& panel_;
};

}  // namespace wendlecott
