// Close-ups: zoomed parts of a room on a stack above it. One may open inside another.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/audio.h"
#include "core/events.h"
#include "core/locks.h"
#include "core/room.h"
#include "core/rooms.h"
#include "platform/pointer.h"

namespace wendlecott {

// Whether the frame lies above the close-up, under it, or is left out but for its close button.
enum class FrameMode { OverFrame, UnderFrame, NotFrame };

struct Zoom {
  FrameMode frame = FrameMode::OverFrame;
  std::optional<Vec> from = {};          // the pointer's place when absent
  std::optional<Vec> to = {};            // a little above the middle of the field
  std::optional<Vec> close_button = {};  // from the middle of the close-up
};

class CloseUps {
 public:
  CloseUps(Object level_layer, Events& events, Rooms& rooms, Locks& locks, Audio& audio, Pointer& pointer);

  // Parks the close-up's scene object and gives the hooks that its room may fill.
  CloseUpHooks& Define(std::string_view name);
  CloseUpHooks* HooksOf(std::string_view name);

  static constexpr double zoom_time = 0.5;

  // Opens the close-up "zz_<name>".
  void Open(std::string_view name, Zoom zoom = {});
  // Closes the top close-up. One that is closing already is left alone.
  void Close();
  void CloseAll();

  // The open ones. One that is on its way out counts as closed.
  bool IsAnyOpen() const { return !Current().empty(); }
  std::string Current() const;
  std::vector<std::string> AllOpen() const;  // the lowest first
  bool IsZooming() const;

  struct Opening {
    std::string name;
    Object object;
    FrameMode frame;
    std::optional<Vec> close_button;
  };
  Signal<const Opening&> opening;  // its zoom has just started; the frame is put around it now
  Signal<const std::string&> closing;
  Signal<const std::string&> closed;  // gone; the frame goes too

 private:
  enum class State { Opening, Open, Closing };
  struct Entry {
    std::string name;
    Vec from;
    Vec to;
    State state;
  };
  Entry* EntryOf(std::string_view name);
  void Call(std::string_view name, Callback CloseUpHooks::*hook);
  void Close(Entry& entry, bool dim_stays);
  void Opened(const std::string& name);
  void Gone(const std::string& name);

  Scene& scene_;
  Events& events_;
  Rooms& rooms_;
  const Locks& locks_;
  Audio& audio_;
  Pointer& pointer_;
  Object container_;
  Object catcher_;
  Object dim_;
  std::map<std::string, CloseUpHooks, std::less<>> hooks_;
  std::vector<Entry> stack_;  // the lowest first
  InputLock zooming_;
  Subscription at_black_;
};

}  // namespace wendlecott
