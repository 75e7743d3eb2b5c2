/*
 * Stores the player's goal in the progress table and tells on_update of each change, while a panel
 * shows the paper for it; a stored goal of "none" means that there is none.
 */
#include "interface/objective.h"

#include <utility>

namespace wendlecott {

void Objective::SetCurrent(std::string_view task) {
  chapter_.progress.Table().more["task_current"] = task;
  Update();
}

void Objective::Update() const {
  const std::string task = std::as_const(chapter_.progress.Table().more)["task_current"].Text("none");
  if (on_update) on_update(task != "none", task);
}

void Objective::Set(std::string_view task, Callback closed) {
  SetCurrent(task);
  ShowPaper(task, "new_task", std::move(closed));
}

void Objective::Reach(std::string_view task, Callback closed, std::string_view next_task) {
  // The paper tells of the goal just done, so it gets `task`, while the next goal is stored.
  ShowPaper(task, "done_task", std::move(closed));
  SetCurrent(next_task);
}

void Objective::ShowPaper(std::string_view task, std::string_view state, Callback closed) {
  chapter_.audio.Play(AudioChannel::Effects, "write");
  panel_.Show(task, state, std::move(closed));
}

}  // namespace wendlecott
