#include "interface/task_panel.h"

namespace wendlecott {

TaskPanel::TaskPanel(Chapter& chapter)
    : TaskList(chapter, "int_taskpanel", [] {
        Look look = AtTheBottom(size);
        look.columns = 4;
        look.rows = 3;
        return look;
      }()) {}

}  // namespace wendlecott
