/*
 * Connect lets the objective push its changes into Update, which keeps the task for the next
 * click; that click shows the paper, or hides it if the panel is open. Both are held by reference
 * and must outlive the button's callbacks.
 */
#include "interface/hud/task_button.h"

#include "core/milestones.h"

namespace wendlecott {

void TaskButton::Build() {
  HudButton::Build();
  Update(false, "none");
}

void TaskButton::Connect(Objective& objective, const ObjectivePanel& panel) {
  objective.on_update = [this](bool active, const std::string& task) { Update(active, task); };
  on_click = [this, &objective, &panel] {
    if (panel.IsShown()) {
      if (!chapter_.platform.pointer.IsImpatient()) objective.HidePaper();
      return;
    }
    chapter_.platform.Report(Milestone::LookAtGoal);
    objective.ShowPaper(task_, "current_task");
  };
}

void TaskButton::Update(bool active, std::string_view task) {
  if (!IsAdded()) return;
  task_ = task;
  EnableButton(chapter_.scene["obj_int_button_task"], active);
}

}  // namespace wendlecott
