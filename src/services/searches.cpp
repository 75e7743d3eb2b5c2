/*
 * Runs hidden-object scenes, small searches and clue searches through one shared path, each kind
 * with its own Search and list. Begin fills a list from the saved record, Find adds to that
 * record, and what is left is worked out anew from the record by StillToFind instead of being
 * counted down. The end comes in two halves: Complete marks the win and locks input in the same
 * call as the last find, and End follows when the list calls on_complete. From there ShowReward
 * and TakeReward lead on to the event and the exit room.
 */
#include "services/searches.h"

#include <algorithm>
#include <utility>

#include "core/milestones.h"
#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

std::string WinOf(std::string_view search) {
  return Join("win_", search);
}

// A replay asks for the same things as the story.
std::string TextId(std::string_view search, std::string_view task) {
  return Join("tsk_", WithoutReplay(search), "_", task);
}

// An empty task list counts as complete too, since all_of is true for no elements.
bool IsComplete(const std::vector<SearchTask>& tasks) {
  return std::all_of(tasks.begin(), tasks.end(), [](const SearchTask& task) { return task.count == 0; });
}

}  // namespace

std::vector<SearchTask> StillToFind(std::vector<SearchTask> tasks, const Value& record) {
  const Value::List& found = record["found"].Items();
  for (SearchTask& task : tasks) {
    const auto finds = std::count_if(found.begin(), found.end(),
                                     [&](const Value& find) { return find["task"].Text() == task.name; });
    // Each task loses the finds recorded under its name: a count of 3 with two finds leaves 1, and
    // with four finds 0. The floor matters because IsComplete looks for exactly 0.
    task.count = std::max(task.count - static_cast<int>(finds), 0);
    if (record["unmark"][task.name]["done"].Flag()) task.marked = false;
  }
  return tasks;
}

Searches::Searches(Chapter& chapter, Ui& ui, PlayClock& clock, Achievements& achievements)
    : chapter_(chapter),
      ui_(ui),
      clock_(clock),
      achievements_(achievements),
      scene_{ui.hud.task_panel},
      small_{ui.hud.task_mini_panel},
      clues_{ui.hud.clue_search} {
  // The callbacks keep a pointer to the member itself, and End tells the clue search by its
  // address, so this object must stay where it was built.
  for (const Search* search : {&scene_, &small_, &clues_}) {
    search->list.on_hint = [this](const std::vector<std::string>& objects) { ui_.effects.ShowHint(objects); };
    search->list.on_complete = [this, search] { End(*search); };
  }
  leaving_ = chapter.rooms.leaving.Subscribe([this](const std::string&) {
    HideList();
    HideClues();
  });
  closing_ = chapter.closeups.closing.Subscribe([this](const std::string& closeup) {
    if (closeup == small_.place) HideSmallList();
  });
  // The signal doesn't say which item was closed, so the prefix of the place tells whether the
  // small search belongs to one.
  item_closed_ = ui.hud.item_panel.closed.Subscribe([this] {
    if (GetObjectPrefix(small_.place) == "inv") HideSmallList();
  });
}

// Records

void Searches::StartAnew(std::string_view search) {
  const std::string win = WinOf(search);
  chapter_.progress.SetStarted(win);
  Value& record = chapter_.progress.StateOf(win);
  record["unmark"] = Value::Record();
  record["found"] = Value::List();
}

void Searches::Mark(std::string_view search, std::string_view task) {
  chapter_.progress.StateOf(WinOf(search))["unmark"][task]["done"] = false;
}

void Searches::Unmark(std::string_view search, std::string_view task) {
  // The record comes first and holds even when no list is shown; the next Begin reads it from
  // there.
  chapter_.progress.StateOf(WinOf(search))["unmark"][task]["done"] = true;
  // Only the list that shows this search knows the text.
  for (const Search* shown : {&scene_, &small_}) shown->list.SetTaskMark(TextId(search, task), false);
}

bool Searches::IsUnmarked(std::string_view search, std::string_view task) const {
  return std::as_const(chapter_.progress.StateOf(WinOf(search)))["unmark"][task]["done"].Flag();
}

bool Searches::IsFound(std::string_view search, std::string_view object) const {
  const Value::List& found = std::as_const(chapter_.progress.StateOf(WinOf(search)))["found"].Items();
  return std::any_of(found.begin(), found.end(),
                     [&](const Value& find) { return find["object"].Text() == object; });
}

int Searches::FoundCount(std::string_view search) const {
  return static_cast<int>(std::as_const(chapter_.progress.StateOf(WinOf(search)))["found"].Items().size());
}

void Searches::Restore(std::string_view search, const std::vector<SearchTask>& tasks) {
  const std::string win = WinOf(search);
  Value& record = chapter_.progress.StateOf(win);
  // The record is emptied and filled again one find at a time, so that each is judged by what the
  // ones before it left over. With one "key" wanted and the finds key_a and key_b, the first is
  // kept and the second dropped, as its task is at 0 by then.
  const Value::List before = std::exchange(record["found"].MakeList(), {});
  Value::List& found = record["found"].MakeList();
  for (const Value& find : before) {
    const std::vector<SearchTask> left = StillToFind(tasks, record);
    const bool is_wanted = std::any_of(left.begin(), left.end(), [&](const SearchTask& task) {
      return task.count > 0 && task.name == find["task"].Text();
    });
    if (is_wanted && std::find(found.begin(), found.end(), find) == found.end()) found.push_back(find);
  }
  const bool is_won = chapter_.progress.IsDone(win);
  // Find completes a search only on a new find, so a full record without the win would leave
  // nothing to trigger it. The last find is given up, and as it is no longer in the list, the loop
  // below leaves its object in the scene.
  if (!is_won && !found.empty() && IsComplete(StillToFind(tasks, record))) found.pop_back();
  for (const Value& find : found) chapter_.scene.Find(find["object"].Text()).Delete();
}

// All searches

void Searches::Begin(Search& search, std::string_view place, std::string_view name, std::string_view win,
                     std::vector<SearchTask> tasks) {
  search.place = place;
  search.name = name;
  search.win = win;
  search.tasks = std::move(tasks);
  chapter_.progress.SetStarted(win);
  // Counted with the bare names, which the record uses; only the copy for the list gets text ids.
  // Renaming first would match no find.
  std::vector<SearchTask> left = StillToFind(search.tasks, chapter_.progress.StateOf(win));
  for (SearchTask& task : left) task.name = TextId(name, task.name);
  search.list.Show(std::move(left));
}

void Searches::Find(Search& search, std::string_view win, std::string_view object, std::string_view task,
                    bool no_animation) {
  if (search.win != win) {
    chapter_.platform.log.Mistake(Join("'", object, "' is found before the list of '", win, "' is shown"));
    return;
  }
  Value& record = chapter_.progress.StateOf(win);
  const Value find = Value::Record{{"task", task}, {"object", object}};
  Value::List& found = record["found"].MakeList();
  // Object and task together make a find, so a second click on the same thing changes nothing,
  // while the same object under another task counts again.
  if (std::find(found.begin(), found.end(), find) != found.end()) return;
  found.push_back(find);
  chapter_.game.SaveSoon();

  // Before the last find ends the search and its stopwatch.
  if (!search.place.empty()) achievements_.ThingFound(search.name);
  // A win that is already done isn't completed twice. This must precede CompleteTask, whose end
  // leads through on_complete to End: the lock taken in Complete has to exist before End or
  // ShowReward gives it back.
  if (!chapter_.progress.IsDone(win) && IsComplete(StillToFind(search.tasks, record))) Complete(search);
  search.list.CompleteTask(TextId(search.name, task), find["object"].Text(), no_animation);
}

void Searches::Complete(const Search& search) {
  chapter_.progress.SetDone(search.win);
  // Progress names the exit room from the win on, though the player walks there only after the
  // reward in TakeReward.
  if (const std::string* exit = ExitOf(search.place)) chapter_.progress.Table().currentroom = *exit;
  completing_ = chapter_.locks.Lock();
  if (Room* room = chapter_.rooms.Find(search.place)) {
    chapter_.scene.Guard([room] { room->AllFound(); });
  } else if (const CloseUpHooks* hooks = HooksOf(search.place); hooks && hooks->AllFound) {
    chapter_.scene.Guard(hooks->AllFound);
  }
}

// The last find was seen to go.
void Searches::End(const Search& search) {
  if (&search == &clues_) {
    completing_.reset();
    HideClues();
    if (Room* room = chapter_.rooms.OnScreen()) room->CluesFound();
  } else if (Room* room = chapter_.rooms.Find(search.place)) {
    chapter_.TellEnd([room](Callback end) { room->GiveWay(std::move(end)); },
                     [this, &search] { ShowReward(search); });
  } else {
    ShowReward(search);
  }
}

void Searches::ShowReward(const Search& search) {
  // FindAll comes here without End, so the lock is given back here. Either list may be up; hiding
  // the other does nothing.
  completing_.reset();
  HideList();
  HideSmallList();
  chapter_.platform.Report(Milestone::WinSearch, search.name);
  chapter_.LeadOn([this, &search] {
    chapter_.game.SaveProfile();
    Room* room = chapter_.rooms.Find(search.place);
    if (room && room->EndsItself()) return;
    ui_.reward.Show(search.place, [this, &search] { TakeReward(search); });
  });
}

void Searches::TakeReward(const Search& search) {
  const std::string place = search.place;  // what follows may begin another search
  chapter_.events.Fire(search.win, place);
  // Looked up by the copied place after the event has run, because a handler may have begun
  // another search in the same Search.
  if (const CloseUpHooks* hooks = HooksOf(place); hooks && hooks->RewardTaken) {
    chapter_.scene.Guard(hooks->RewardTaken);
  }
  if (const std::string* exit = ExitOf(place)) chapter_.rooms.GoTo(*exit);
}

CloseUpHooks* Searches::HooksOf(std::string_view place) const {
  return GetObjectPrefix(place) == "inv" ? ui_.hud.item_panel.HooksOf(place)
                                         : chapter_.closeups.HooksOf(place);
}

const std::string* Searches::ExitOf(std::string_view place) const {
  const auto exit = exits_.find(place);
  return exit == exits_.end() ? nullptr : &exit->second;
}

// Hidden-object scenes

void Searches::ShowList(std::vector<SearchTask> tasks) {
  const std::string place = chapter_.rooms.Current();
  const std::string_view name = GetObjectName(place);
  clock_.Start(name);
  chapter_.platform.device.Ask("zoom", "on");
  ui_.hud.inventory.KeepAway("search", true);
  Begin(scene_, place, name, WinOf(name), std::move(tasks));
}

void Searches::HideList() {
  // The guard keeps the stopwatch, zoom and inventory paired with ShowList, as this is also called
  // on every leaving and every reward.
  if (!scene_.list.IsShown()) return;
  clock_.Stop(scene_.name);
  chapter_.platform.device.Ask("zoom", "off");
  ui_.hud.inventory.KeepAway("search", false);
  scene_.list.Hide();
}

void Searches::FindInScene(std::string_view object, std::string_view task, bool no_animation) {
  Find(scene_, WinOf(GetObjectName(chapter_.rooms.Current())), object, task, no_animation);
}

void Searches::FindAll() {
  // Adds no finds to the record and skips End with its GiveWay; the win is marked and ShowReward
  // follows directly.
  if (!scene_.list.IsShown() || scene_.tasks.empty() || chapter_.progress.IsDone(scene_.win)) return;
  Complete(scene_);
  ShowReward(scene_);
}

// Small searches

void Searches::ShowSmallList(std::string_view place, std::vector<SearchTask> tasks, std::optional<Vec> at,
                             Vec size) {
  const std::string_view name = GetObjectName(place);
  clock_.Start(name);
  ui_.hud.task_mini_panel.SetPlace(at, size);
  Begin(small_, place, name, WinOf(name), std::move(tasks));
}

void Searches::HideSmallList() {
  if (!small_.list.IsShown()) return;
  clock_.Stop(small_.name);
  small_.list.Hide();
}

void Searches::FindInCloseUp(std::string_view object, std::string_view task, std::string_view place,
                             bool no_animation) {
  // The win event is built from the place of the find, so one in a close-up other than the listed
  // one is turned down in Find.
  Find(small_, WinOf(GetObjectName(place)), object, task, no_animation);
}

// Clue searches

void Searches::ShowClues(std::string_view win_event, std::vector<SearchTask> tasks) {
  ui_.hud.inventory.KeepAway("clues", true);
  // The event serves as name and win alike, and the empty place makes Find skip the achievement.
  // No stopwatch runs for clues.
  Begin(clues_, "", win_event, win_event, std::move(tasks));
}

void Searches::HideClues() {
  if (!clues_.list.IsShown()) return;
  ui_.hud.inventory.KeepAway("clues", false);
  clues_.list.Hide();
}

void Searches::FindClue(std::string_view object, std::string_view task, std::string_view win_event) {
  Find(clues_, win_event, object, task, false);
}

}  // namespace wendlecott
