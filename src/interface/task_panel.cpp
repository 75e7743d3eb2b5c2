#include "interface/task_panel.h"

namespace wendlecott {

TaskPanel::TaskPanel(Chapter& chapter)
    : TaskList(chapter, "int_taskpanel", [] {
        Look look = AtTheBottom(size);
        look.columns = 4;
        look.rows = 3;
        return look;
      }()) {}

// Scenes hang pictures in it that are made for a wide screen, so it shrinks as a whole.
void TaskPanel::PlaceForWidth() {
  const double scale = BottomWidth() / size.x;
  Panel().SetScale({scale, scale});
}

}  // namespace wendlecott
