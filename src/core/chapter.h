// One start of the game's core: a story chapter, the replays or the menu. Its members are built in this
// order, and a switch to another chapter destroys them all; the platform and the player's record live on.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "core/audio.h"
#include "core/closeups.h"
#include "core/events.h"
#include "core/game.h"
#include "core/game_mode.h"
#include "core/locks.h"
#include "core/progress.h"
#include "core/rooms.h"
#include "core/timers.h"

namespace wendlecott {

// The cursors of the game, in the order of their ids.
enum class Cursor { Null, Default, Loupe, Get, Hand, Use, Down, Up, Left, Right, DialogCharacter, Hammer };

class Chapter {
 public:
  Chapter(Game& game, std::string name);
  virtual ~Chapter() = default;
  Chapter(const Chapter&) = delete;
  Chapter& operator=(const Chapter&) = delete;

  // Adds the widgets, defines the rooms and the steps, and loads the chapter.
  virtual void Start(const std::string& parameter) = 0;

  Game& game;
  Platform& platform;
  Scene& scene;
  const std::string name;

  const Object level_layer;    // the play field
  const Object interface_hub;  // widgets, by their depth
  const Timers timers;
  Locks locks;
  Audio audio;
  Progress progress;
  Events events;
  Rooms rooms;
  CloseUps closeups;

  // What the core asks of the floors above; each has a sound answer as long as nobody gives another one.
  struct Answers {
    std::function<double()> hint_charge = [] { return 0.0; };
    std::function<double()> skip_charge = [] { return 0.0; };
    std::function<bool()> note_is_open = [] { return false; };
    std::function<bool()> item_panel_is_open = [] { return false; };
  };
  Answers answers;

  Signal<> progress_loaded;       // the player's record is there, no event has been restored yet
  Signal<GameMode> mode_changed;  // also once at each load

  ProfileState& profile() const { return game.profile; }
  bool IsInMenu() const { return name == "menu"; }
  // A search or a puzzle of the story, played once more.
  bool IsReplay() const { return name == "levelscr"; }
  // To the menu's mystery room, from which the player came.
  void LeaveReplay() const { game.SwitchTo("menu", "mysteryroom"); }
  // How a search or a puzzle ends: the story tells what follows from it, then it leads on. A replay tells
  // nothing, and is left.
  void TellEnd(const std::function<void(Callback)>& tell, Callback end) const {
    IsReplay() ? end() : tell(std::move(end));
  }
  void LeadOn(const Callback& go_on) const {
    IsReplay() ? timers.Delay(0, [this] { LeaveReplay(); }) : go_on();  // not while the options are open
  }
  // True until the first room was asked for: what an item leaves in the scene then goes at once.
  bool IsLoading() const { return loading_; }

  // What happens in there leaves the same traces as when a saved game is loaded: nothing flies or is told.
  void Quietly(const Callback& steps);

  // The rooms are in `rooms`, the steps in `progress`. The parameter may be the number of a developer key.
  void Load(ProgressType type, std::string_view start_room, const std::string& parameter = "");
  // Sets the stage of all rooms.
  void InitRooms();

  void UpdateGameMode();
  void UpdatePerformanceMode();
  void SaveInterfaceTimers();

  // Not in the modes without this help.
  void SetCursor(Cursor cursor) const;
  void SetCursorAlways(Cursor cursor) const;
  // While the pointer is over the object.
  void ShowCursorOver(Object object, Cursor cursor) const;

  // Whether a dropped item lies on its target. `in_closeup` says where the target must be; items are refused
  // while a close-up zooms or a note is open.
  bool LiesOn(Object item, Object target, std::optional<bool> in_closeup) const;

 private:
  void JumpTo(const DeveloperKey& key);

  Subscription save_;
  Subscription record_room_;
  Subscription lost_;
  bool loading_ = true;
};

}  // namespace wendlecott
