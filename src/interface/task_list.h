// What a search asks for. Three widgets show such a list: the task panel of a hidden-object scene, the small
// panel of a search in a close-up, and the strip of a clue search.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

// Things that a hint may point at, and the close-up "zz_<n>" or item "inv_<n>" that they lie in.
struct TaskHint {
  std::vector<std::string> objects;
  std::string closeup = {};
};

struct SearchTask {
  std::string name;     // the task's own name; the list shows the text "tsk_<search>_<name>"
  int count = 1;        // still to find
  bool marked = false;  // needs a tool first
  // The first group of which something can be clicked now is what a hint shows.
  std::vector<TaskHint> hint = {};
};

class TaskList : public Widget {
 public:
  // The names of these tasks are text ids already. Only the first twelve are drawn.
  void Show(std::vector<SearchTask> tasks);
  void Hide();
  bool IsShown() const { return panel_.IsUp(); }

  // Counts a find. The found object flies into the list, and is deleted there.
  void CompleteTask(std::string_view text_id, std::string_view object, bool no_animation = false);
  void SetTaskMark(std::string_view text_id, bool marked);

  // A picture of the list that a scene has made itself, around the middle of the panel, in place of the
  // texts. The next Show brings them back.
  void ShowPictures(std::string_view object);
  // Beside the texts a sheet with a picture for each task, in their order. What was found turns pale there.
  void ShowSheet(std::string_view object);

  // Something that is still to be found and can be reached; empty when there is nothing.
  TaskHint NextHint();
  // False when there was nothing to light.
  bool ShowHint();

  // A list comes up.
  Callback on_show;
  // Every task is complete and the last find has faded. It comes even when the list was hidden meanwhile.
  Callback on_complete;
  // These things are to be lit.
  std::function<void(const std::vector<std::string>&)> on_hint;

 protected:
  // What tells the lists apart.
  struct Look {
    std::string frame;
    Vec at = {};
    Vec size = {};
    int columns = 1;  // more only when the rows are full
    int rows = 1;
    std::vector<Transition::Way> come = {};
    std::vector<Transition::Way> go = {};
  };
  // A panel that slides in where the inventory bar is at other times.
  static Look AtTheBottom(Vec size, int columns, int rows);

  TaskList(Chapter& chapter, std::string name, Look look)
      : Widget(chapter, std::move(name)), look_(std::move(look)) {}

  void Build() override;
  // The size of the panel for texts that take this much room.
  virtual Vec SizeAround(Vec /*texts*/) const { return look_.size; }
  // Shows how something is found, and says when that has ended.
  virtual void Collect(Object found, Object slot, Callback end);

  Object Panel() const { return panel_.GetObject(); }

 private:
  struct Slot {
    Object place;
    Object text;
    Object line;  // strikes the text out
    Object tool;  // tells that one is needed
    Object flash;
  };
  void Draw(const Slot& slot, const SearchTask& task) const;
  void DrawTask(std::string_view text_id) const;
  void LayOutSlots() const;
  void DrawSheet() const;
  void ShowTexts();
  bool CanBeReached(const TaskHint& group) const;
  void Arrive(const std::string& text_id);

  Look look_;
  Transition panel_;
  Object back_;
  Object texts_;
  Object pictures_;
  std::array<Slot, 12> slots_;
  std::vector<SearchTask> tasks_;
  int shows_ = 0;
  int on_the_way_ = 0;  // finds that still fly
};

}  // namespace wendlecott
