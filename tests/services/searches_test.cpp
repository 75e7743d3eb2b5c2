// Searches, played by clicks: a scene in the attic, a small search in the desk, and clues in the hall.
#include "services/searches.h"

#include <gtest/gtest.h>

#include "core/play.h"
#include "interface/ui.h"
#include "platform/folder.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// Plays searches from the first find to the reward and compares the order of what rooms, close-ups
// and hooks are told. A click reports an object and its task to the searches, which keep the finds
// in the record of the win event; the lists show what that record leaves to find. When nothing is
// left, the owner hears of it first, then the reward is shown, and a click on it sends the win on
// to the subscribers. Some tests build a second game on the same folder to see what a restart
// restores. The list of tasks and its hints are also tested by themselves.
Value Find(const char* task, const char* object) {
  return Value::Record{{"task", task}, {"object", object}};
}

TEST(StillToFind, ReadsWhatTheRecordKnows) {
  const std::vector<SearchTask> tasks = {
      {.name = "cup"}, {.name = "coin", .count = 3}, {.name = "apple", .marked = true}};
  struct Case {
    const char* what;
    Value record;
    std::vector<int> counts;
    bool apple_marked;
  };
  // The counts follow the order of the tasks, and a finished task stays in the list with 0. Two
  // coins of three leave 1; two cups where one was asked for leave 0 and not -1. Entries of the
  // wrong type are passed over, so a broken record reads like an empty one.
  const Case cases[] = {
      {"an empty record", {}, {1, 3, 1}, true},
      {"two coins",
       Value::Record{{"found", Value::List{Find("coin", "a"), Find("coin", "b")}}},
       {1, 1, 1},
       true},
      {"more than was asked for",
       Value::Record{{"found", Value::List{Find("cup", "a"), Find("cup", "b")}}},
       {0, 3, 1},
       true},
      {"the knife was used",
       Value::Record{{"unmark", Value::Record{{"apple", Value::Record{{"done", true}}}}}},
       {1, 3, 1},
       false},
      {"a broken file", Value::Record{{"found", "cup"}, {"unmark", Value::List{1, 2}}}, {1, 3, 1}, true},
  };
  for (const Case& one : cases) {
    std::vector<int> counts;
    const std::vector<SearchTask> left = StillToFind(tasks, one.record);
    for (const SearchTask& task : left) counts.push_back(task.count);
    EXPECT_EQ(counts, one.counts) << one.what;
    // The apple is the third task, which holds because finished tasks keep their place.
    EXPECT_EQ(left[2].marked, one.apple_marked) << one.what;
  }
}

// The attic asks for a cup, two coins and an apple that must be cut first. The desk asks for a pen and a
// stamp, the hall for two clues.
class Attic : public Room {
 public:
  Attic(std::string name, Chapter& chapter, GameRules& rules, Trace& trace)
      : Room(std::move(name)), chapter_(chapter), rules_(rules), trace_(trace) {}
  void Init() override {
    const std::string search(GetObjectName(Name()));
    // The step is added before use, so the four things stand at 200, 300, 400 and 500, and at 60
    // wide they do not overlap.
    int x = 100;
    for (const auto& [object, task] :
         std::initializer_list<std::pair<const char*, const char*>>{{"spr_attic_cup", "cup"},
                                                                    {"spr_attic_coin1", "coin"},
                                                                    {"spr_attic_coin2", "coin"},
                                                                    {"spr_attic_apple", "apple"}}) {
      chapter_.scene[Name()].Add({.name = object,
                                  .kind = Kind::Picture,
                                  .at = {static_cast<double>(x += 100), 200},
                                  .size = {60, 60},
                                  .on_press = [this, task = std::string(task), object = std::string(object)] {
                                    // Both coins report the task "coin" under their own object
                                    // names, which is how one task can ask for two things.
                                    rules_.searches.FindInScene(object, task);
                                  }});
    }
    chapter_.scene[Name()].Add(
        {.name = Join("spr_", search, "_win"), .kind = Kind::Picture, .size = {50, 50}});
    rules_.searches.SetExitRoom(Name(), "rm_hall");
    // This subscriber is bound to the room and rebuilds it from the record, after a restart as
    // well as at the win. It is added before the other one, so "rebuilt" comes before "reward" in
    // the trace.
    chapter_.events.AddSubscriber(
        Join("win_", search),
        [this, search] {
          rules_.searches.Restore(search, Tasks());
          trace_.push_back("rebuilt");
        },
        Name());
    chapter_.events.AddSubscriber(Join("win_", search), [this, search] {
      // The check keeps "reward" out of the trace when the event comes for a search that is merely
      // under way, as after a restart.
      if (chapter_.progress.IsDone(Join("win_", search))) trace_.push_back("reward");
    });
  }
  void PreOpen() override {
    const std::string search(GetObjectName(Name()));
    // A search that has begun must not be started again, or a second visit would lose its finds.
    // Marking the apple belongs in the same branch: outside it, an apple that was already cut
    // would be marked again on return.
    if (!chapter_.progress.IsStarted(Join("win_", search))) {
      rules_.searches.StartAnew(search);
      rules_.searches.Mark(search, "apple");
    }
    // The full tasks are passed on each visit; the list takes off what the record holds, so
    // "tsk_attic_coin (2)" becomes "tsk_attic_coin" after one find.
    rules_.searches.ShowList(Tasks());
  }
  // The state of the lock goes into the trace, so the tests see that the hand is still held when
  // the last find is reported.
  void AllFound() override { trace_.push_back(chapter_.locks.IsLocked() ? "complete, locked" : "complete"); }

 private:
  static std::vector<SearchTask> Tasks() {
    return {{.name = "cup", .hint = {{{"spr_attic_cup"}}}},
            {.name = "coin", .count = 2},
            {.name = "apple", .marked = true}};
  }

  Chapter& chapter_;
  GameRules& rules_;
  Trace& trace_;
};

class Hall : public Room {
 public:
  Hall(Trace& trace) : Room("rm_hall"), trace_(trace) {}
  void Open() override { trace_.push_back("hall"); }
  bool CluesFound() override {
    trace_.push_back("all clues");
    return true;
  }

 private:
  Trace& trace_;
};

class Manor : public Chapter {
 public:
  Manor(Game& its_game, std::string its_name, Trace& trace)
      : Chapter(its_game, std::move(its_name)), trace_(trace) {}
  void Start(const std::string& parameter) override {
    // The end of a replay starts the menu with a parameter. It is noted here, and no rooms are
    // built.
    if (IsInMenu()) {
      trace_.push_back(Join("menu ", parameter));
      return;
    }
    const bool replay = name == "levelscr";
    const std::string attic = replay ? "ho_attic_scr" : "ho_attic";
    ui.Add({&ui.hud.inventory, &ui.hud.item_panel, &ui.hud.task_mini_panel, &ui.hud.task_panel,
            &ui.hud.clue_search, &ui.effects, &ui.reward, &ui.closeup_frame});
    progress.steps = {{.event = Join("win_", GetObjectName(attic))},
                      {.event = "win_desk"},
                      {.event = "win_case"},
                      {.event = "win_clues"}};
    rooms.Define(std::make_unique<Hall>(trace_));
    rooms.Define(std::make_unique<Attic>(attic, *this, rules, trace_));
    SetDesk();
    // The record is played back to the subscribers while loading, so rooms, desk and steps must be
    // set before. The hall is the start of a new game; a saved game goes on in its own room.
    Load(replay ? ProgressType::Scr : ProgressType::Std, "rm_hall", parameter);
  }
  Ui ui{*this};
  GameRules rules{*this, ui};

 private:
  // Sets up two searches over the same names: spr_desk_pen and spr_desk_stamp are found in the
  // close-up, while spr_hall_pen and spr_hall_stamp are clues in the hall, each with a light that
  // starts unseen.
  void SetDesk() {
    CloseUpHooks& hooks = closeups.Define("zz_desk");
    scene["zz_desk"].SetSize({600, 400});
    scene["zz_desk"].Add({.name = "spr_desk_win", .kind = Kind::Picture, .size = {50, 50}});
    double x = -100;
    for (const std::string task : {"pen", "stamp"}) {
      scene["zz_desk"].Add({.name = Join("spr_desk_", task),
                            .kind = Kind::Picture,
                            .at = {x += 80, 0},
                            .size = {60, 60},
                            .on_press = [this, task] {
                              rules.searches.FindInCloseUp(Join("spr_desk_", task), task, "zz_desk");
                            }});
      // By now x has been moved for the desk: the pen at -20 gives 380 in the hall, the stamp at
      // 60 gives 460.
      scene["rm_hall"].Add(
          {.name = Join("spr_hall_", task), .kind = Kind::Picture, .at = {x + 400, 100}, .size = {60, 60}});
      scene["rm_hall"].Add({.name = Join("spr_hall_", task, "_light"), .kind = Kind::Picture, .alpha = 0});
    }
    // The list is shown anew at each opening of the desk, so a search that was broken off goes on
    // with what is left.
    hooks.Open = [this] {
      rules.searches.ShowSmallList(
          "zz_desk", {{.name = "pen", .hint = {{{"spr_desk_pen"}, "zz_desk"}}}, {.name = "stamp"}},
          Vec{-400, 0});
    };
    hooks.AllFound = [this] { trace_.push_back("desk complete"); };
    hooks.RewardTaken = [this] { trace_.push_back("desk closed"); };
    events.AddSubscriber(
        "win_desk", [this] { trace_.push_back("desk won"); }, "zz_desk");
  }
  Trace& trace_;
};

struct Visit : Play<Manor> {
  using Play::Play;
  Searches& GetSearches() { return GetChapter().rules.searches; }
  std::string LineOf(const char* list, int slot) {
    return platform.scene[Join("txt_", list, "_task_", std::to_string(slot))].Text();
  }
  // A find needs more than the half second of the base, since the reward waits until the last
  // thing is gone. Tests that want to act during the flight pass a shorter time.
  void ClickOn(std::string_view object, double seconds = 2) { Play::ClickOn(object, seconds); }
};

TEST(Searches, ASceneGoesOnWhereItWasLeftAndEndsOnce) {
  Folder folder;
  {
    Visit play(folder.path);
    play.GoTo("ho_attic");
    EXPECT_EQ(play.LineOf("int_taskpanel", 2), "tsk_attic_coin (2)");
    play.ClickOn("spr_attic_coin1");
    EXPECT_FALSE(play.platform.scene["spr_attic_coin1"]);
    play.GetSearches().FindInScene("spr_attic_coin1", "coin");  // once more
    play.GetSearches().Unmark("attic", "apple");
    play.GoTo("rm_hall");
    play.GoTo("ho_attic");
    EXPECT_EQ(play.LineOf("int_taskpanel", 2), "tsk_attic_coin");
    // The same coin was reported twice, but it counts once because the object is already in the
    // record.
    EXPECT_EQ(play.GetSearches().FoundCount("attic"), 1);
    play.game.Close();
  }
  Visit play(folder.path);
  // The room comes from the save, although Start names the hall.
  EXPECT_EQ(play.GetChapter().rooms.Current(), "ho_attic");
  EXPECT_FALSE(play.platform.scene["spr_attic_coin1"]);
  EXPECT_TRUE(play.GetSearches().IsUnmarked("attic", "apple"));
  EXPECT_EQ(play.Told(), (Trace{"rebuilt"}));

  play.ClickOn("spr_attic_cup");
  play.ClickOn("spr_attic_coin2", 0.1);
  // After 0.9 seconds the room has been told and the reward is not yet up; the second that follows
  // brings it and frees the hand.
  play.ClickOn("spr_attic_apple", 0.9);
  EXPECT_EQ(play.Told(), (Trace{"complete, locked"}));
  EXPECT_FALSE(play.GetChapter().ui.reward.IsShown());
  play.platform.Advance(1);  // what was found last is seen to go
  EXPECT_TRUE(play.GetChapter().ui.reward.IsShown());
  EXPECT_FALSE(play.GetChapter().locks.IsLocked());
  // The reward waits for a press, and this one lands away from the things of the scene. The win
  // event and the way to the exit room come after it.
  play.platform.pointer.Click({20, 20});
  play.platform.Advance(2);
  EXPECT_EQ(play.Told(), (Trace{"rebuilt", "reward", "hall"}));
}

// Whatever stands in the record, all that is still asked for is there.
TEST(Searches, ADamagedRecordLeavesSomethingToFind) {
  // The first record names a task that does not exist and the same coin twice, the second holds
  // all four finds without the win being done, and the third has entries of the wrong type.
  const Value::List records[] = {
      {Find("cups", "spr_attic_cup"), Find("coin", "spr_attic_coin1"), Find("coin", "spr_attic_coin1")},
      {Find("cup", "spr_attic_cup"), Find("coin", "spr_attic_coin1"), Find("coin", "spr_attic_coin2"),
       Find("apple", "spr_attic_apple")},
      {"cup", 7, Value()},
  };
  for (const Value::List& record : records) {
    SCOPED_TRACE(ToJson(record));
    Folder folder;
    {
      Visit play(folder.path);
      play.GoTo("ho_attic");
      // The visit comes first, so the search counts as started and PreOpen keeps this record at
      // the next load.
      play.GetChapter().progress.StateOf("win_attic")["found"] = record;
      play.game.Close();
    }
    Visit play(folder.path);
    for (const char* thing : {"cup", "coin1", "coin2", "apple"}) {
      const std::string object = Join("spr_attic_", thing);
      // What the record gives as found may be gone from the scene, so just the things that are
      // left are clicked.
      if (play.platform.scene[object]) play.ClickOn(object);
    }
    EXPECT_TRUE(play.GetChapter().progress.IsDone("win_attic"));
  }
}

TEST(Searches, AGameStoppedUnderTheCompletionDialogGoesOnInTheExitRoom) {
  Folder folder;
  {
    Visit play(folder.path);
    play.GoTo("ho_attic");
    for (const char* thing : {"cup", "coin1", "coin2", "apple"}) play.ClickOn(Join("spr_attic_", thing));
    EXPECT_TRUE(play.GetChapter().ui.reward.IsShown());
    // No Close: the program was killed.
  }
  Visit play(folder.path);
  // The win was saved before the dialog was closed, so the new game brings the reward and the hall
  // without a click. "rebuilt" is absent because the attic is not entered again.
  EXPECT_EQ(play.Told(), (Trace{"reward", "hall"}));
}

TEST(Searches, AReplayLeadsBackToTheMysteryRoom) {
  Visit play({}, "levelscr");
  play.GoTo("ho_attic_scr");
  EXPECT_EQ(play.LineOf("int_taskpanel", 1), "tsk_attic_cup");
  for (const char* thing : {"cup", "coin1", "coin2", "apple"}) play.ClickOn(Join("spr_attic_", thing));
  // "hall" is left from the start of the game. In a replay the last find leads to the menu without
  // a press on a reward.
  EXPECT_EQ(play.Told(), (Trace{"hall", "complete, locked", "menu mysteryroom"}));
}

TEST(Searches, ASmallSearchTellsItsCloseUpAndNobodyElse) {
  Visit play;
  Manor& manor = play.GetChapter();
  manor.closeups.Open("zz_desk");
  play.platform.Advance(1);
  // Empties the trace, which still holds the "hall" of the start.
  play.Told();
  play.ClickOn("spr_desk_pen", 0.2);
  manor.closeups.Close();  // while the pen still flies
  play.platform.Advance(2);
  EXPECT_FALSE(manor.ui.hud.task_mini_panel.IsShown());
  manor.closeups.Open("zz_desk");
  play.platform.Advance(1);
  // One click is enough here, because the pen counted although its close-up was closed during the
  // flight.
  play.ClickOn("spr_desk_stamp");
  EXPECT_TRUE(manor.ui.reward.IsShown());
  EXPECT_EQ(play.Told(), (Trace{"desk complete"}));
  play.platform.pointer.Click({20, 20});
  play.platform.Advance(1);
  EXPECT_EQ(play.Told(), (Trace{"desk won", "desk closed"}));
  // Taking the reward leaves the desk open; closing it is up to the hook RewardTaken.
  EXPECT_EQ(manor.closeups.Current(), "zz_desk");
}

TEST(Searches, TheLastFindCountsEvenWhenItsCloseUpIsClosedMeanwhile) {
  Visit play;
  Manor& manor = play.GetChapter();
  manor.closeups.Open("zz_desk");
  play.platform.Advance(1);
  play.ClickOn("spr_desk_pen", 0.1);
  play.ClickOn("spr_desk_stamp", 0.1);
  manor.closeups.Close();
  play.platform.Advance(2);
  // The desk is closed 0.1 seconds after the last find, yet the reward comes and the lock is given
  // back. If the end hung on the open close-up, the hand would stay held.
  EXPECT_TRUE(manor.ui.reward.IsShown());
  EXPECT_FALSE(manor.locks.IsLocked());
}

TEST(Searches, QuickFindsInAnItemCountBeforeTheLastOneEndsTheSearch) {
  Visit play;
  Manor& manor = play.GetChapter();
  Achievements& achievements = manor.rules.achievements;
  ItemPanel& panel = manor.ui.hud.item_panel;
  CloseUpHooks& hooks = panel.Define("inv_case");
  const Object things = play.platform.scene["deploy_inv_case"];
  things.SetSize({400, 300});
  things.Add({.name = "spr_case_win", .kind = Kind::Picture, .size = {50, 50}});
  std::vector<SearchTask> tasks;
  for (const char* name : {"spr_case_map", "spr_case_pipe", "spr_case_watch"}) {
    things.Add({.name = name, .kind = Kind::Picture, .size = {50, 50}});
    tasks.push_back({.name = name, .hint = {{{name}, "inv_case"}}});
  }
  // The hooks hold references to locals of this test, so they may be called just while it runs.
  hooks.Open = [&] { manor.rules.searches.ShowSmallList("inv_case", tasks); };
  hooks.AllFound = [&] {
    play.trace.push_back("case complete");
    achievements.SearchWon("case");
  };
  hooks.RewardTaken = [&] { play.trace.push_back("case closed"); };
  panel.Open("inv_case");
  play.platform.Advance(1);
  // Each task has one object in its hint, and the hint names those of a single task.
  EXPECT_EQ(manor.ui.hud.task_mini_panel.NextHint().objects.size(), 1U);
  play.Told();
  // The finds are reported directly, 0.1 seconds apart, which is faster than their flights. The
  // name of a task serves as its object too.
  for (const SearchTask& task : tasks) {
    EXPECT_FALSE(achievements.Has("ho_three_obj_three"));
    play.platform.Advance(0.1);
    play.GetSearches().FindInCloseUp(task.name, task.name, "inv_case");
  }
  // No time has passed since the third find, so the achievement rests on the finds themselves and
  // not on the end of their flights.
  EXPECT_TRUE(achievements.Has("ho_three_obj_three"));
  play.platform.Advance(2);
  play.platform.pointer.Click({20, 20});
  EXPECT_EQ(play.Told(), (Trace{"case complete", "case closed"}));
}

TEST(Searches, CluesLightUpAndTheRoomGoesOn) {
  Visit play;
  Searches& searches = play.GetSearches();
  const Object bar = play.GetChapter().ui.hud.inventory.Root();
  searches.ShowClues("win_clues", {{.name = "pen"}, {.name = "stamp"}});
  play.platform.Advance(1);
  EXPECT_FALSE(bar.Visible());
  play.Told();
  // Both clues are found in the same moment, so their lights run side by side; still the room is
  // told once.
  searches.FindClue("spr_hall_pen", "pen", "win_clues");
  searches.FindClue("spr_hall_stamp", "stamp", "win_clues");
  EXPECT_TRUE(play.GetChapter().locks.IsLocked());
  // This short step covers the whole lighting: the lights are full, the clues gone and the hand
  // free. The inventory comes back later, within the next second.
  play.platform.Advance(0.31);
  EXPECT_EQ(play.Told(), (Trace{"all clues"}));
  EXPECT_EQ(play.platform.scene["spr_hall_pen_light"].Alpha(), 1);
  EXPECT_FALSE(play.platform.scene["spr_hall_pen"] || play.GetChapter().locks.IsLocked());
  play.platform.Advance(1);
  EXPECT_TRUE(bar.Visible() && bar.Input());
}

TEST(TaskList, HintsAtWhatCanBeReached) {
  Visit play;
  Manor& manor = play.GetChapter();
  TaskList& list = manor.ui.hud.task_panel;
  // Shows a list of one task with the given groups and returns the objects that the hint picks, so
  // each check starts from a new list.
  const auto hint = [&](std::vector<TaskHint> groups, int count = 1) {
    list.Show({{.name = "a", .count = count, .hint = std::move(groups)}});
    return list.NextHint().objects;
  };
  const TaskHint pen = {{"spr_hall_pen"}}, stamp = {{"spr_hall_stamp"}},
                 both = {{"spr_hall_pen", "spr_hall_stamp"}}, in_desk = {{"spr_desk_pen"}, "zz_desk"};
  using Names = std::vector<std::string>;
  // The desk is closed, so its group is passed over and the next one is taken whole.
  EXPECT_EQ(hint({in_desk, both}), (Names{"spr_hall_pen", "spr_hall_stamp"}));
  EXPECT_EQ(hint({pen}, 0), Names{});
  play.platform.scene["spr_hall_pen"].SetInput(false);
  EXPECT_EQ(hint({pen, stamp}), Names{"spr_hall_stamp"});
  // A thing without input is left out of its group, and the rest of the group still counts.
  EXPECT_EQ(hint({both}), Names{"spr_hall_stamp"});
  EXPECT_EQ(hint({pen}), Names{});

  manor.closeups.Open("zz_desk");
  play.platform.Advance(1);
  // With the desk open the order turns round: the stamp in the hall is covered, and the pen in the
  // desk can be reached.
  EXPECT_EQ(hint({stamp, in_desk}), Names{"spr_desk_pen"});
  // When nothing asked for lies in the open close-up, the hint points to the button that leaves
  // it.
  EXPECT_EQ(hint({stamp}), Names{"obj_int_frame_subroom_button_zz_desk"});
  list.Hide();
  EXPECT_EQ(list.NextHint().objects, Names{});
}

}  // namespace
}  // namespace wendlecott
