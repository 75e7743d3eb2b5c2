/*
 * A task list that fades in beside a close-up and grows with its texts. SetPlace moves the panel
 * at once, but the least size counts only when the next Show lays out the rows and asks
 * SizeAround, so it has to be called before Show.
 */
#include "interface/task_mini_panel.h"

#include <algorithm>

namespace wendlecott {

namespace {

constexpr double come_time = 0.2;
constexpr double go_time = 0.1;
constexpr FrameSize frame = {.border = {76, 66}, .least = {170, 270}, .most = {0, 500}};
constexpr Vec middle = Screen::middle;

}  // namespace

TaskMiniPanel::TaskMiniPanel(Chapter& chapter)
    : TaskList(chapter, "int_taskminipanel",
               {.frame = "frame:panel",
                .at = middle,
                .size = frame.least,
                .rows = 12,
                .come = {{Property::Alpha, {{come_time, evenly, 1}}}},
                .go = {{Property::Alpha, {{go_time, evenly, 0}}}}}) {}

void TaskMiniPanel::Build() {
  TaskList::Build();
  // The way in names only its end, so the first fade needs this 0 to start from.
  Panel().SetAlpha(0);
}

void TaskMiniPanel::SetPlace(std::optional<Vec> at, Vec least_size) {
  least_size_ = least_size;
  if (at) Panel().SetPosition(middle + *at);
}

bool TaskMiniPanel::StandsAt(int edge) const {
  // The product is positive only on the side asked for; in the middle it is 0, and neither edge
  // matches.
  return IsShown() && (Panel().Position().x - middle.x) * edge > 0;
}

Vec TaskMiniPanel::SizeAround(Vec texts) const {
  FrameSize around = frame;
  around.least = {std::max(frame.least.x, least_size_.x), std::max(frame.least.y, least_size_.y)};
  return around.Around(texts);
}

void TaskMiniPanel::Collect(Object found, Object slot, Callback end) {
  TaskList::Collect(found, slot, [this, end = std::move(end)] {
    // Heard only after a flight, as CompleteTask calls end directly when there is none.
    PlaySound("page");
    end();
  });
}

}  // namespace wendlecott
