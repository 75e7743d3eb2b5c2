// Moves the player from room to room, always through a black screen, and saves on the way.
#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/events.h"
#include "core/locks.h"
#include "core/room.h"
#include "platform/signal.h"

namespace wendlecott {

class Rooms {
 public:
  Rooms(Object level_layer, Events& events, const Locks& locks);

  // Takes a room into the chapter and parks its scene object, made empty when it is missing.
  void Define(std::unique_ptr<Room> room);
  // Parks any scene object where rooms wait, made empty when it is missing.
  Object Store(std::string_view name) const;

  Room* Find(std::string_view name) const;  // none when the chapter has no such room
  const std::vector<std::unique_ptr<Room>>& All() const { return rooms_; }

  // An unknown room is refused. A switch asked for while another runs waits for its end. The own room of
  // a guest stays what it was.
  void GoTo(std::string_view name, bool as_guest = false);

  // The room on screen; empty before the first one.
  const std::string& Current() const { return on_screen_; }
  Room* OnScreen() const { return Find(on_screen_); }
  // Where the player is, also while he is a guest elsewhere: there he goes back to.
  const std::string& PlayersRoom() const { return players_room_; }
  // Of the room on screen. At black it tells of the one that comes.
  bool IsGuest() const { return is_guest_; }
  bool IsSwitching() const { return switching_ != nullptr; }

  void SetActive(bool active) const;
  void SetInput(bool input) const;

  Signal<const std::string&> moving;   // this becomes the player's room
  Signal<const std::string&> leaving;  // for this room; all is still as it was
  Signal<> at_black;                   // between the two rooms: the moment to save
  Signal<const std::string&> opening;  // just before the room's Open

  bool keeps_track = false;  // of the player's room; in the menu he is nowhere
  // Whether a close-up lies over the room that was just opened; it then waits below.
  std::function<bool()> is_covered = [] { return false; };
  // How much of the room on screen is hidden by what goes now. It isn't seen once more before it goes itself.
  std::function<double()> hidden = [] { return 0; };

 private:
  struct Wish {
    std::string room;
    bool as_guest;
  };
  void Switch(const Wish& wish);
  void AtBlack(const Wish& wish);
  void Arrived();
  void ShowBlack(double from, double to, Callback end);

  Scene& scene_;
  Object level_layer_;
  Object room_hub_;
  Object black_;
  Events& events_;
  const Locks& locks_;
  std::vector<std::unique_ptr<Room>> rooms_;
  std::string on_screen_;
  std::string players_room_;
  InputLock switching_;  // until the next room is there nothing else leads away
  bool is_guest_ = false;
  std::deque<Wish> waiting_;
};

}  // namespace wendlecott
