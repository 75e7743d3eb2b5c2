// A small chapter for tests: a hall and a cellar, with a close-up of a desk and of a drawer in it. It writes
// down what happens, with the time.
#pragma once

#include <cstdio>
#include <memory>
#include <string>
#include <vector>

#include "core/chapter.h"
#include "core/names.h"
#include "platform/platform.h"

namespace wendlecott {

using Trace = std::vector<std::string>;

// A room that tells each of its hooks as it is called. A test or the house can hang its own work
// on Init and Open through the two callbacks, which may stay empty.
class TracedRoom : public Room {
 public:
  TracedRoom(std::string name, std::function<void(std::string)> tell)
      : Room(std::move(name)), tell_(std::move(tell)) {}
  void Init() override {
    // Told before the callback runs, so that whatever the callback tells comes after the hook in
    // the trace.
    Tell("Init");
    if (on_init) on_init();
  }
  void Load() override { Tell("Load"); }
  void PreOpen() override { Tell("PreOpen"); }
  void Open() override {
    Tell("Open");
    if (on_open) on_open();
  }
  void PreClose() override { Tell("PreClose"); }
  void Close() override { Tell("Close"); }
  Callback on_init;
  Callback on_open;

 private:
  // Gives lines such as "rm_hall Open"; the house puts the time in front.
  void Tell(std::string_view hook) { tell_(Join(Name(), " ", hook)); }
  std::function<void(std::string)> tell_;
};

// The trace belongs to the program and is only referred to here, so the lines of one chapter and
// of the next stand in the same list.
class House : public Chapter {
 public:
  House(Game& its_game, std::string its_name, Trace& trace)
      : Chapter(its_game, std::move(its_name)), trace_(trace) {}

  // Times count from began_ with two decimals: a hall opened at 3.25 in a house begun at 3.00
  // gives "0.25 rm_hall Open".
  void Tell(std::string what) {
    char line[200];
    std::snprintf(line, sizeof line, "%.2f %s", scene.Now() - began_, what.c_str());
    trace_.emplace_back(line);
  }
  // Drops what was told so far and makes the present moment 0.00, so a test can leave the start of
  // the chapter out.
  void RestartClock() {
    trace_.clear();
    began_ = scene.Now();
  }

  void Start(const std::string& parameter) override {
    began_ = scene.Now();
    // A menu gets no steps and no rooms, and writes no line.
    if (IsInMenu()) return;
    Tell(Join("start of ", name, " ", parameter));
    // Each step needs the one before: the key is got, then used, and only then the cellar opens.
    progress.steps = {{.event = "get_key", .room = "rm_hall"},
                      {.event = "use_key", .room = "rm_hall", .needs = {"get_key"}},
                      {.event = "opn_cellar", .room = "rm_cellar", .needs = {"use_key"}}};
    for (const char* room : {"rm_hall", "rm_cellar"}) {
      auto traced = std::make_unique<TracedRoom>(room, [this](std::string what) { Tell(std::move(what)); });
      // The callback must be set before Define takes the room away. The name is made a string
      // because comparing two char pointers would compare addresses.
      if (room == std::string("rm_hall")) traced->on_init = [this] { SetHall(); };
      rooms.Define(std::move(traced));
    }
    // Subscribed before Load, so that the black of the first room is told too, and kept in a
    // member to last as long as the chapter.
    saving_ = rooms.at_black.Subscribe([this] { Tell("black"); });
    Load(ProgressType::Std, "rm_hall", parameter);
  }

  // The cast holds because Start defines only traced rooms. The result of Find is used unchecked,
  // so the name must be that of a defined room.
  TracedRoom& GetRoom(std::string_view room) { return static_cast<TracedRoom&>(*rooms.Find(room)); }

 private:
  // Runs as the Init of the hall, and so once the rooms are defined and the chapter is loading.
  void SetHall() {
    scene["rm_hall"].Add({.name = "spr_hall_key", .kind = Kind::Picture, .at = {200, 300}, .size = {60, 60}});
    // A string of its own for each round: the callbacks below copy it and outlive the loop.
    for (const std::string closeup : {"zz_desk", "zz_drawer"}) {
      CloseUpHooks& hooks = closeups.Define(closeup);
      scene[closeup].SetSize({600, 400});
      hooks.PreOpen = [this, closeup] { Tell(Join(closeup, " PreOpen")); };
      hooks.Open = [this, closeup] { Tell(Join(closeup, " Open")); };
      hooks.PreClose = [this, closeup] { Tell(Join(closeup, " PreClose")); };
      hooks.Close = [this, closeup] { Tell(Join(closeup, " Close")); };
      // The last argument ties the subscriber to a place. A use_key fired in the hall reaches the
      // close-ups and the hall, while the one for the cellar waits until the player goes there.
      events.AddSubscriber(
          "use_key", [this, closeup] { Tell(Join("use_key in ", closeup)); }, closeup);
    }
    // No place is given here, and the key is deleted from the scene as soon as the event comes.
    events.AddSubscriber("get_key", [this] {
      scene["spr_hall_key"].Delete();
      Tell("get_key");
    });
    events.AddSubscriber(
        "use_key", [this] { Tell("use_key in rm_hall"); }, "rm_hall");
    events.AddSubscriber(
        "use_key", [this] { Tell("use_key in rm_cellar"); }, "rm_cellar");
  }

  Trace& trace_;
  double began_ = 0;
  Subscription saving_;
};

// A whole program in memory, or in a folder so that it can be started again.
template <typename TestChapter>
struct ProgramOf {
  explicit ProgramOf(std::filesystem::path data = {}) : platform(OptionsFor(std::move(data))) {
    // What the tests invent is called as its id says.
    for (const char* id : {"inv_a",
                           "inv_b",
                           "inv_c",
                           "inv_d",
                           "inv_e",
                           "inv_f",
                           "inv_key",
                           "inv_box",
                           "inv_bag",
                           "inv_ring",
                           "inv_pen",
                           "inv_wondermagnifier",
                           "pop_cellar",
                           "bbt_note",
                           "ifo_dials",
                           "tsk_attic_cup",
                           "tsk_attic_coin",
                           "tsk_attic_apple",
                           "tsk_desk_stamp",
                           "tsk_desk_pen",
                           "tsk_win_clues_stamp",
                           "tsk_win_clues_pen",
                           "tsk_case_spr_case_watch",
                           "tsk_case_spr_case_pipe",
                           "tsk_case_spr_case_map"}) {
      platform.strings.Add(id, id);
    }
    // Only a folder without a player gets one, so a program started again in the same folder goes
    // on with the profile it finds.
    if (platform.profiles.Current().empty()) {
      platform.profiles.Add("Ada");
      game.AdoptProfile();
    }
  }
  static Options OptionsFor(std::filesystem::path data) {
    Options options;
    options.data = std::move(data);
    options.seed = 1;
    return options;
  }

  // The cast relies on the maker below, which makes no other kind of chapter.
  TestChapter& GetChapter() { return static_cast<TestChapter&>(*game.GetChapter()); }

  // Declared before the game, so that it outlives the chapters that write to it.
  Trace trace;
  Platform platform;
  // A chapter that can take a trace gets this one, any other is made from game and name alone. The
  // choice falls at compile time, so the call that doesn't fit is never compiled.
  Game game{platform, [this](Game& its_game, const std::string& name) -> std::unique_ptr<Chapter> {
              if constexpr (std::is_constructible_v<TestChapter, Game&, std::string, Trace&>) {
                return std::make_unique<TestChapter>(its_game, name, trace);
              } else {
                return std::make_unique<TestChapter>(its_game, name);
              }
            }};
};
using Program = ProgramOf<House>;

}  // namespace wendlecott
