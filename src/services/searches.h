// Hidden-object scenes, small searches in close-ups and items, and clue searches: what was found, when all is
// found, and what follows.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/chapter.h"
#include "interface/task_list.h"
#include "services/achievements.h"

namespace wendlecott {

class Ui;

// What is left of these tasks by the saved record of their search: fewer things to find, and no mark where
// the tool has been used.
std::vector<SearchTask> StillToFind(std::vector<SearchTask> tasks, const Value& record);

// The last find marks "win_<search>" done and tells its room, close-up or item by AllFound. It is seen to go,
// and so is what it opens. Then the room may end by itself, with a film (EndsItself); otherwise the reward
// "spr_<search>_win" is shown. Once the player has taken it, the event is fired in the place of the search,
// RewardTaken is called, and the player goes to the exit room if there is one. A game that was stopped in
// between only replays the event.
class Searches {
 public:
  Searches(Chapter& chapter, Ui& ui, PlayClock& clock, Achievements& achievements);

  // Where the player goes after a hidden-object scene "ho_<n>".
  void SetExitRoom(std::string_view scene, std::string_view room) { exits_[std::string(scene)] = room; }

  // The records of a search, by its short name.
  void StartAnew(std::string_view search);
  void Mark(std::string_view search, std::string_view task);
  void Unmark(std::string_view search, std::string_view task);
  bool IsUnmarked(std::string_view search, std::string_view task) const;
  bool IsFound(std::string_view search, std::string_view object) const;
  int FoundCount(std::string_view search) const;
  // Takes the found things out of the scene again after a load. What this search does not ask for is
  // forgotten, and as long as it isn't won there is something left to find.
  void Restore(std::string_view search, const std::vector<SearchTask>& tasks);

  // A list goes on where the saved record stands, and goes by itself when the player leaves its place.
  // Hiding one that is not shown does nothing. A thing that was found already counts once.

  // The hidden-object scene on screen.
  void ShowList(std::vector<SearchTask> tasks);
  void HideList();
  void FindInScene(std::string_view object, std::string_view task, bool no_animation = false);
  // Finds everything at once, for developers.
  void FindAll();

  // A small search: the place is a close-up "zz_<n>" or an item "inv_<n>". The list stands at `at` from the
  // middle of the field, and is at least as large as `size`.
  void ShowSmallList(std::string_view place, std::vector<SearchTask> tasks, std::optional<Vec> at = {},
                     Vec size = {});
  void HideSmallList();
  // The event of the one that the list shows.
  const std::string& SmallSearch() const { return small_.win; }
  void FindInCloseUp(std::string_view object, std::string_view task, std::string_view place,
                     bool no_animation = false);

  // A clue search, by its event "win_<n>". At its end the player can act again, the strip goes, and the
  // room's CluesFound is called.
  void ShowClues(std::string_view win_event, std::vector<SearchTask> tasks);
  void HideClues();
  // The event of the one that the strip shows.
  const std::string& ClueSearch() const { return clues_.win; }
  void FindClue(std::string_view object, std::string_view task, std::string_view win_event);

 private:
  // The search that a list has shown last.
  struct Search {
    TaskList& list;
    std::string place = {};  // a clue search has none
    std::string name = {};
    std::string win = {};
    std::vector<SearchTask> tasks = {};
  };
  void Begin(Search& search, std::string_view place, std::string_view name, std::string_view win,
             std::vector<SearchTask> tasks);
  void Find(Search& search, std::string_view win, std::string_view object, std::string_view task,
            bool no_animation);
  void Complete(const Search& search);
  void End(const Search& search);
  void ShowReward(const Search& search);
  void TakeReward(const Search& search);

  CloseUpHooks* HooksOf(std::string_view place) const;
  const std::string* ExitOf(std::string_view place) const;

  Chapter& chapter_;
  Ui& ui_;
  PlayClock& clock_;
  Achievements& achievements_;
  std::map<std::string, std::string, std::less<>> exits_;
  Search scene_;
  Search small_;
  Search clues_;
  InputLock completing_;  // from the last find on, until the reward comes
  Subscription leaving_;
  Subscription closing_;
  Subscription item_closed_;
};

}  // namespace wendlecott
