#include "interface/task_panel.h"

namespace wendlecott {

TaskPanel::TaskPanel(Chapter& chapter) : TaskList(chapter, "int_taskpanel", AtTheBottom(size, 4, 3)) {}

// Scenes hang pictures in it that are made for a wide screen, so it shrinks as a whole.
void TaskPanel::PlaceForWidth() {
  const double scale = BottomWidth() / size.x;
  Panel().SetScale({scale, scale});
}

}  // namespace wendlecott
