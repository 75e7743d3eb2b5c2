// The panel of the developer tools: buttons at the upper edge, the steps and the rooms of the chapter in
// lists, and the readouts. It lies over everything and is hidden until it is called.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "cheater/bot.h"
#include "cheater/console.h"
#include "cheater/functions.h"
#include "cheater/lists.h"
#include "cheater/readouts.h"
#include "cheater/review.h"
#include "cheater/story_runs.h"

namespace wendlecott {

class Panel {
 public:
  Panel(Story& story, StoryRuns& runs, Review& review, Bot& bot);
  Panel(const Panel&) = delete;
  Panel& operator=(const Panel&) = delete;

  void Toggle();
  void SkipFilm() const;
  const Functions& GetFunctions() const { return *functions_; }

 private:
  Plate AddButton(std::string_view name, std::string_view text, double width, Callback on_press);
  // Where one of the lists or the console hangs, and the button that opens it. One is open at a time.
  Object AddSection(std::string_view name, std::string_view text, Object place, Callback open);
  void Close();

  void ListSteps();
  void ListRooms();
  std::string MarksOf(std::string_view event) const;

  void ChangeHeight();
  void SwitchSound();

  Story& story_;
  StoryRuns& runs_;
  const Object root_;
  const Object close_;
  const Object below_;  // the buttons: the lists
  double next_x_ = 4;   // of the next button
  std::vector<Plate> buttons_;
  struct Section {
    Object list;
    Plate button;
    void Show(bool is_open) const;
  };
  std::vector<Section> sections_;
  Object steps_;
  std::optional<PagedList> step_list_;
  std::optional<PagedList> room_list_;
  std::optional<Console> console_;
  Plate done_button_;
  std::optional<Readouts> readouts_;
  std::optional<Functions> functions_;
  bool shows_done_ = false;
  bool is_tall_ = false;  // the buttons, next time
};

}  // namespace wendlecott
