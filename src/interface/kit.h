// The small things that widgets and dialogs are made of.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/chapter.h"
#include "interface/theme.h"

namespace wendlecott {

// A picture that only shows.
Object AddPicture(Object parent, std::string_view picture, Vec at, Vec size, double alpha = 1,
                  Color tint = {});

// For someone who reads slowly, and looks at the pictures too.
double ReadingTime(std::string_view words);

// The light of a focused thing comes and goes in this time; on its way it takes only what is left of it.
constexpr double focus_time = 0.3;
void FadeFocus(Object light, bool on, double full_time = focus_time);
// While the pointer is over something that can be pressed, it shows a cursor, and its light if there is one.
void LightUp(const Chapter& chapter, Object object, Object light = {}, Cursor cursor = Cursor::Hand,
             double full_time = focus_time);

// What answers below a cover, where the pointer is; null when nothing does. What fills the screen there is no
// thing, but closes something.
Object ThingBelow(const Chapter& chapter, Object cover);

// The button, or the way out of a room, that a click means with this in the hand.
Object ButtonBelow(const Chapter& chapter, Object held);

// A frame around content: the content grows by the border and is kept between the bounds; a fixed size above
// 0 wins over all. A bound of 0 is none.
struct FrameSize {
  Vec fixed = {};
  Vec border = {};
  Vec least = {};
  Vec most = {};
  Vec Around(Vec content) const;
};

// A button with a caption or a picture, its light under the pointer and the hand cursor. The light is called
// "<name>_focus", the caption "txt_<name>".
struct ButtonLooks {
  std::string name;
  Vec at = {};
  Vec size = {230, 60};
  std::string text = {};     // a text id
  std::string picture = {};  // instead of a text, or at its left
  TextStyle style = theme::button;
  std::string frame = "button";  // "frame:<frame>", and "frame:<frame>_light" under the pointer
  double depth = 0;
  Handler on_press = {};
};
Object AddButton(const Chapter& chapter, Object parent, ButtonLooks looks);
// The cross on what closes something, and a button with it.
Object AddCross(Object parent, double size);
Object AddCloseButton(const Chapter& chapter, Object parent, ButtonLooks looks);
// The dark around something that is open, as large as the screen. A press on it closes that.
Object AddSurround(const Chapter& chapter, Object parent, std::string name, Vec middle, Callback close);
// Greys a button out and takes its input, or gives both back.
void EnableButton(Object button, bool enabled);

// A box with a tick, called `name`, and a caption beside it. Shows what it is told; a press only reports.
class CheckBox {
 public:
  struct Looks {
    std::string name;
    Vec at = {};
    std::string text = {};
    double size = 40;
    Callback on_press = {};
  };
  CheckBox() = default;
  CheckBox(const Chapter& chapter, Object parent, Looks looks);
  void Set(bool on) const;
  Object GetObject() const { return box_; }

 private:
  Object box_;
  Object tick_;
};

// A track with a knob. The value runs from 0 at the left to 1 at the right end.
class Slider {
 public:
  static constexpr double width = 225;
  struct Looks {
    std::string name;  // of the knob; the track is called "<name>_track"
    Vec at = {};       // the left end of the track
    std::function<void(double)> on_change = {};
    Callback on_grab = {};  // the player starts to drag; a press on the track alone is no drag
    Callback on_drop = {};
  };
  Slider() = default;
  Slider(Chapter& chapter, Object parent, Looks looks);
  // Places the knob without a report.
  void Set(double value) const;

 private:
  Object knob_;
};

// Opens and closes something, and knows how far that is. The way that is named first says when it has ended;
// a new request replaces the one on its way, whose end never comes.
class Transition {
 public:
  enum class State { Closed, Opening, Open, Closing };
  struct Way {
    Property property;
    Keys keys;
  };

  Transition() = default;
  explicit Transition(Object object) : object_(object) { object.Switch(false); }

  // The object is active and visible from the start on; it takes input from the start or from the end on.
  void Open(const std::vector<Way>& ways, bool input_at_once, Callback opened = {});
  void Close(const std::vector<Way>& ways, Callback closed = {});
  State GetState() const { return progress_->state; }
  bool IsClosed() const { return GetState() == State::Closed; }
  bool IsOpen() const { return GetState() == State::Open; }
  bool IsUp() const { return GetState() == State::Opening || IsOpen(); }
  bool IsMoving() const { return !IsOpen() && !IsClosed(); }
  Object GetObject() const { return object_; }

 private:
  struct Progress {
    State state = State::Closed;
    int request = 0;  // the ends of earlier ones no longer count
  };
  void Run(State on_the_way, State at_the_end, const std::vector<Way>& ways, Callback end);
  Object object_;
  std::shared_ptr<Progress> progress_ = std::make_shared<Progress>();  // the ends of animations reach it
};

}  // namespace wendlecott
