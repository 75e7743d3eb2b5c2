// A player that needs nobody: it does what the next hint, list or puzzle asks for, by the pointer, until the
// story is told. What it can't play is left to handlers.
#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>

#include "cheater/bot_settings.h"
#include "cheater/hands.h"

namespace wendlecott {

class Bot {
 public:
  explicit Bot(Game& game);

  void Start();
  void Stop();
  bool IsRunning() const { return running_; }
  // Stops and begins the chapter again as it was saved: for handlers that find no other way out.
  void RestartChapter();
  // One find in the search on the screen, whether or not the bot runs.
  void FindNext();

  // A handler stands in for the bot at one step of the story. It answers true when it has done something; the
  // bot then waits. There is one of each kind for a step.
  using Handler = std::function<bool()>;
  // Instead of marking a step done that the bot has given up.
  void AddStackHandler(std::string_view event, Handler handler) {
    stack_[std::string(event)] = std::move(handler);
  }
  // Before the bot does anything for the step.
  void AddForceHandler(std::string_view event, Handler handler) {
    force_[std::string(event)] = std::move(handler);
  }
  // At the place of the step.
  void AddActionHandler(std::string_view event, Handler handler) {
    action_[std::string(event)] = std::move(handler);
  }
  // When the game stays locked after the step.
  void AddLockHandler(std::string_view event, Handler handler) {
    lock_[std::string(event)] = std::move(handler);
  }

 private:
  using Handlers = std::map<std::string, Handler, std::less<>>;

  // What one run remembers.
  struct Run {
    std::string event = {};                         // to do next, as the last act saw it
    std::string previous = {};                      // that the bot worked on last
    int acts = 0;                                   // on it, since there was something new
    std::set<std::string, std::less<>> tried = {};  // things, for this event
    std::string clicked = {};
    int clicks = 0;  // in a row on that thing
    int locked = 0;  // acts in a row that found the game locked
    int carried = 0;
    int use_clicks = 0;
    int steps_to_picture = 0;
    std::string hinted_at = {};  // the place and the event of the last hint
    std::map<std::string, int, std::less<>> touched = {};
    std::set<std::string, std::less<>> passed_over = {};
    std::set<std::string, std::less<>> skipped = {};  // puzzles, by the game's own skip
  };

  void Log(std::string_view text) const;
  // The same, and which step the bot worked on last.
  void LogAfterStep(std::string_view text) const;
  void OnFrame();
  void StartByItself();
  void Act();

  bool IsLocked();
  std::string NextEvent() const;
  bool IsStuckOn(const std::string& event);
  void GiveUpWaiting();
  bool LetsGo();
  bool Hint(const std::string& event);
  void Work(const std::string& event);
  void FollowHint(const HintRecord& hint);
  bool TouchSomething(Object place);
  bool Do(const Move& move);
  void Skip(const std::string& event);
  void TakePicture(std::string_view what);

  bool Ask(const Handlers& handlers, std::string_view event);
  bool AskAction(const std::string& event);

  Game& game_;
  const Hands hands_;
  const BotSettings settings_;
  Handlers stack_, force_, action_, lock_;
  std::set<std::string, std::less<>> told_clickers_;

  bool running_ = false;
  bool acting_ = false;
  bool drops_ = false;  // what it holds, next
  double next_ = 0;     // when it acts again
  double starts_at_ = -1;
  double hint_picture_at_ = -1;
  int pictures_ = 0;
  Run run_;
  Subscription frames_;
};

}  // namespace wendlecott
