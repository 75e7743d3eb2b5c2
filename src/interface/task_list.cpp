/*
 * Keeps the tasks of a search and draws them on a panel that comes and goes. Show replaces the
 * tasks, fills the slots that Build made and opens the panel. CompleteTask lowers the count at
 * once, but the row is redrawn only when the flight that Collect starts has landed and Arrive
 * runs, which also reports completion. The number in shows_ ties a flight to the list it began
 * under, and on_the_way_ holds completion back while finds still fly. NextHint reads the same
 * counts, so it skips a task as soon as its last find is counted.
 */
#include "interface/task_list.h"

#include <algorithm>

#include "core/names.h"
#include "platform/palette.h"

namespace wendlecott {

namespace {

constexpr double slide_time = 0.45;
constexpr double shown_y = 692;
constexpr double hidden_y = 888;
// Also the side of a picture in the sheet, so that each picture fills just the row of its text.
constexpr double row_height = 34;
constexpr double text_size = 24;
constexpr double side_margin = 24;
constexpr double tool_size = 22;
constexpr double collect_time = 1;
constexpr double collected_scale = 0.35;

constexpr Color marked_color = {0.59, 0.78, 1};
constexpr Color done_color = theme::faded;

}  // namespace

TaskList::Look TaskList::AtTheBottom(Vec size, int columns, int rows) {
  return {.frame = "frame:panel",
          .at = {Screen::field_width / 2, hidden_y},
          .size = size,
          .columns = columns,
          .rows = rows,
          .come = {{Property::Y, {{0, slowing_down, hidden_y}, {slide_time, slowing_down, shown_y}}}},
          .go = {{Property::Y, {{slide_time, speeding_up, hidden_y}}}}};
}

void TaskList::Build() {
  const Object panel = root_.Add({.name = Join("obj_", Name()), .at = look_.at});
  back_ = panel.Add(
      {.name = Join("spr_", Name()), .kind = Kind::Picture, .size = look_.size, .picture = look_.frame});
  // The slots hang under this object, so hiding it takes away texts, lines and wrenches together,
  // while back_ stays for the pictures of a scene.
  texts_ = back_.Add({.name = Join("obj_", Name(), "_tasks"), .input = false});
  for (std::size_t i = 0; i < slots_.size(); ++i) {
    const std::string number = std::to_string(i + 1);
    const Object place = texts_.Add({.name = Join("obj_", Name(), "_task_", number)});
    slots_[i] = {
        .place = place,
        .text = place.Add({.name = Join("txt_", Name(), "_task_", number), .kind = Kind::Text, .depth = 1}),
        .line = place.Add({.kind = Kind::Picture, .depth = 2, .picture = palette::PictureOf(palette::brass)}),
        .tool = place.Add(
            {.kind = Kind::Picture, .size = {tool_size, tool_size}, .depth = 1, .picture = "wrench"}),
        .flash = place.Add({.kind = Kind::Picture, .alpha = 0, .picture = "frame:glow"}).SetAdditive(true)};
  }
  panel_ = Transition(panel);
}

void TaskList::Show(std::vector<SearchTask> tasks) {
  if (!IsAdded()) return;
  // Called before the tasks change, so a listener that asks for a hint here still gets one from
  // the former list.
  if (on_show) on_show();
  tasks_ = std::move(tasks);
  // Finds of the former list may still fly. They carry the old number and won't reach Arrive, so
  // the count of flights can start again at zero.
  ++shows_;
  on_the_way_ = 0;
  ShowTexts();
  for (std::size_t i = 0; i < slots_.size(); ++i) {
    slots_[i].place.SetVisible(i < tasks_.size());
    if (i < tasks_.size()) Draw(slots_[i], tasks_[i]);
  }
  LayOutSlots();
  panel_.Open(look_.come, false);
}

void TaskList::Hide() {
  if (IsShown()) panel_.Close(look_.go);
}

void TaskList::Draw(const Slot& slot, const SearchTask& task) const {
  const bool done = task.count == 0;
  TextStyle style = theme::label;
  style.size = text_size;
  if (task.marked) style.color = marked_color;
  // Stands after the mark, so that a task which is both marked and done looks done.
  if (done) style.color = done_color;
  slot.text.SetStyle(style).SetText(
      task.count > 1 ? "str_int_taskpanel_pattern_multiple" : "str_int_taskpanel_pattern",
      {chapter_.platform.strings.Get(task.name), std::to_string(task.count)});

  const bool needs_tool = task.marked && !done;
  // Wrench and text stay centred as a pair: at a width of 100 the text moves 14 to the right and
  // covers -36 to 64, and the wrench covers -64 to -42.
  const double width = slot.text.Size().x, beside = tool_size / 2 + 3;
  slot.text.SetPosition({needs_tool ? beside : 0, 0});
  slot.tool.SetVisible(needs_tool).SetPosition({-width / 2 - 3, 0});
  slot.line.SetVisible(done).SetSize({width + 12, 2});
  slot.flash.SetSize({width + 120, row_height * 2.5});
}

void TaskList::DrawTask(std::string_view text_id) const {
  for (std::size_t i = 0; i < std::min(tasks_.size(), slots_.size()); ++i) {
    if (tasks_[i].name == text_id) Draw(slots_[i], tasks_[i]);
  }
}

void TaskList::LayOutSlots() const {
  const int count = static_cast<int>(std::min(tasks_.size(), slots_.size()));
  // With no tasks, rows would be 0 and the next share would divide by it.
  if (count == 0) return;
  const auto share = [](int things, int among) { return (things + among - 1) / among; };
  // Rounded up, so no task is left without a cell. Five tasks in a look of 4 columns and 3 rows
  // give 2 rows and then 3 columns. In a panel 780 wide the columns are (780 - 48) / 3 = 244
  // apart, and the rows lie at -17 and 17.
  const int rows = std::min(look_.rows, share(count, look_.columns));
  const int columns = share(count, rows);

  double widest = 0;
  // Reads the drawn texts, so Draw must have run for each slot before. Later redraws don't come
  // here, and the rows keep their places when a text gets shorter.
  for (int i = 0; i < count; ++i) widest = std::max(widest, slots_[i].text.Size().x);
  const Vec size = SizeAround({widest * columns, row_height * rows});
  back_.SetSize(size);
  const double column_width = (size.x - 2 * side_margin) / columns;
  for (int i = 0; i < count; ++i) {
    slots_[i].place.SetPosition(
        {(i % columns - (columns - 1) / 2.0) * column_width, (i / columns - (rows - 1) / 2.0) * row_height});
  }
}

void TaskList::SetTaskMark(std::string_view text_id, bool marked) {
  for (SearchTask& task : tasks_) {
    if (task.name == text_id) task.marked = marked;
  }
  DrawTask(text_id);
}

void TaskList::CompleteTask(std::string_view text_id, std::string_view object, bool no_animation) {
  if (!IsAdded()) return;
  Object slot = back_;
  for (std::size_t i = 0; i < tasks_.size(); ++i) {
    if (tasks_[i].name != text_id) continue;
    if (tasks_[i].count > 0) --tasks_[i].count;
    // A task beyond the twelfth has no slot, and hidden texts offer no target; the find then flies
    // to the middle of the panel.
    if (i < slots_.size() && texts_.Visible()) slot = slots_[i].place;
  }
  DrawSheet();
  ++on_the_way_;
  // Takes no more presses from here on, so it can't be counted twice while it flies, and NextHint
  // passes over it.
  const Object found = chapter_.scene[object].SetInput(false);
  // The id is copied, since the flight outlives this call. The object is deleted even if another
  // list has come up meanwhile; only the counting is left out then.
  const Callback end = [this, found, id = std::string(text_id), show = shows_] {
    found.Delete();
    if (show == shows_) Arrive(id);
  };
  if (!found || no_animation || chapter_.IsLoading()) {
    // Without a flight on_complete may run before CompleteTask returns.
    end();
  } else {
    Collect(found, slot, end);
  }
}

void TaskList::Arrive(const std::string& text_id) {
  --on_the_way_;
  DrawTask(text_id);
  const bool complete =
      std::all_of(tasks_.begin(), tasks_.end(), [](const SearchTask& task) { return task.count == 0; });
  // Counts reach zero before the finds land. With the last two in flight, the first to arrive sees
  // every count at 0 but one still on the way, and leaves the report to the second.
  if (complete && on_the_way_ == 0 && on_complete) on_complete();
}

// An override has to see to it that end runs once for each find; otherwise on_the_way_ never
// returns to 0 and the list is never reported complete.
void TaskList::Collect(Object found, Object slot, Callback end) {
  PlaySound("found");
  const Vec size = found.Size();
  found.Add({.kind = Kind::Particles, .size = size * 1.2, .depth = 10});
  found.Animate(Property::Alpha,
                {{0, evenly, 1}, {collect_time * 0.6, evenly, 1}, {collect_time, evenly, 0}});
  for (const Slot& one : slots_) {
    // Matches no slot when the find flies to the panel itself, and then nothing flashes.
    if (one.place == slot) {
      one.flash.Animate(Property::Alpha, {{0, slowing_down, 0},
                                          {collect_time * 0.8, slowing_down, 0.5},
                                          {collect_time * 1.4, slowing_down, 0}});
    }
  }
  chapter_.platform.flights.Start({.carried = found,
                                   .target = slot,
                                   .seconds = collect_time,
                                   .end_scale = collected_scale,
                                   .arrived = std::move(end)});
}

void TaskList::ShowPictures(std::string_view object) {
  if (!IsAdded()) return;
  ShowTexts();
  texts_.SetVisible(false);
  pictures_ = chapter_.scene[object].AttachTo(back_).SetVisible(true);
}

void TaskList::ShowSheet(std::string_view object) {
  ShowPictures(object);
  // Must come before DrawSheet, which does nothing while the texts are hidden. Show must have run
  // earlier, as the sheet takes its heights from the laid out rows.
  texts_.SetVisible(true);
  DrawSheet();
}

// At the right edge of the list, each picture in the row of its text.
void TaskList::DrawSheet() const {
  if (!texts_.Visible()) return;  // a scene's own picture takes their place
  constexpr double size = row_height, margin = 8, found_alpha = 0.25;
  const std::vector<Object> pictures = pictures_.Children();
  for (std::size_t i = 0; i < pictures.size(); ++i) {
    pictures[i]
        .SetSize({size, size})
        .SetY(slots_[i].place.Position().y)
        .SetAlpha(tasks_[i].count == 0 ? found_alpha : 1);
  }
  // Overlaps the edge by half the margin: beside a panel 300 wide the sheet is 42 wide around 167,
  // so it begins at 146 where the panel ends at 150.
  pictures_.SetSize({size + margin, size * static_cast<double>(pictures.size()) + margin})
      .SetX((back_.Size().x + size) / 2);
}

void TaskList::ShowTexts() {
  pictures_.Park();
  pictures_ = {};
  texts_.SetVisible(true);
}

bool TaskList::CanBeReached(const TaskHint& group) const {
  // The close-up of an item is "deploy_inv_<n>", and in the scene while it is open.
  if (GetObjectPrefix(group.closeup) == "inv") {
    return chapter_.scene.Find(Join("deploy_", group.closeup)).IsLive();
  }
  // A group with no close-up lies in the scene itself, and matches while none is open.
  return group.closeup == chapter_.closeups.Current();
}

TaskHint TaskList::NextHint() {
  if (!IsShown()) return {};
  std::vector<TaskHint> choice;
  for (const SearchTask& task : tasks_) {
    if (task.count == 0) continue;
    for (const TaskHint& group : task.hint) {
      if (!CanBeReached(group)) continue;
      TaskHint there = {.objects = {}, .closeup = group.closeup};
      std::copy_if(group.objects.begin(), group.objects.end(), std::back_inserter(there.objects),
                   [this](const std::string& object) { return chapter_.scene[object].Input(); });
      if (there.objects.empty()) continue;
      choice.push_back(std::move(there));
      // One entry for each task at most, so the draw below is even between tasks, however many
      // groups each has.
      break;
    }
  }
  if (!choice.empty()) {
    return choice[static_cast<std::size_t>(
        chapter_.platform.random.Whole(0, static_cast<int>(choice.size()) - 1))];
  }
  // Nothing is left in this close-up: the way out of it.
  const std::string closeup = chapter_.closeups.Current();
  if (closeup.empty()) return {};
  return {.objects = {CrossOf(closeup)}, .closeup = closeup};
}

bool TaskList::ShowHint() {
  const TaskHint hint = NextHint();
  if (hint.objects.empty()) {
    chapter_.platform.log.Line("the search has nothing that a hint could show");
    return false;
  }
  if (on_hint) on_hint(hint.objects);
  return true;
}

}  // namespace wendlecott
