// A place of the game: a room, a hidden-object scene or a mini-game. The core calls its hooks in this order.
#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "platform/scene.h"

namespace wendlecott {

class Room {
 public:
  explicit Room(std::string name) : name_(std::move(name)) {}
  virtual ~Room() = default;
  Room(const Room&) = delete;
  Room& operator=(const Room&) = delete;

  // The scene object that holds the room is called the same.
  const std::string& Name() const { return name_; }

  // Once, before the saved game is looked at: sets the stage, and subscribes to events.
  virtual void Init() {}
  // Once, when the saved game is there, before the first room opens.
  virtual void Load() {}
  virtual void PreOpen() {}   // at full black, just hung into the scene
  virtual void Open() {}      // lit, and the player can act
  virtual void PreClose() {}  // on the way out, still seen
  virtual void Close() {}     // at full black, before the game is saved

  // Puzzles, by the event that their win marks: start anew; solve.
  virtual void Reset(std::string_view /*win_event*/) {}
  virtual void Skip(std::string_view /*win_event*/) {}
  // The last thing of a search was found.
  virtual void AllFound() {}
  // What that opens is seen to open. Not in a replay.
  virtual void GiveWay(Callback end) { end(); }
  // An ending of its own in place of the completion dialog, such as a film, from which the room leads on by
  // itself. Answers whether it has one.
  virtual bool EndsItself() { return false; }
  // Answers whether the room goes on by itself; if not, the player can act again at once.
  virtual bool CluesFound() { return false; }

 private:
  std::string name_;
};

// What a room wants to know of one of its close-ups.
struct CloseUpHooks {
  Callback PreOpen = {};      // its zoom has just started
  Callback Open = {};         // its zoom has ended, and it takes input
  Callback PreClose = {};     // its way back starts
  Callback Close = {};        // it has gone
  Callback AllFound = {};     // the small search in it has found its last thing
  Callback RewardTaken = {};  // and the player has put the completion dialog away
};

}  // namespace wendlecott
