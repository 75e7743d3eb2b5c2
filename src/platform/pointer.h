// The mouse or finger, and the keyboard. Places are points of the field.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/hand.h"
#include "platform/scene.h"
#include "platform/signal.h"

namespace wendlecott {

enum class Button { Escape, Enter, Backspace, Delete, Left, Right, Up, Down };

// Any key of the keyboard as it is struck, by what stands on it: "H", "Space", "PageDown", "Keypad 4", "Left
// Alt".
struct KeyPress {
  std::string name;
  bool alt = false;  // held together with it
};

class Pointer {
 public:
  explicit Pointer(Scene& scene);

  // What the player does. A press goes to the topmost object that takes it and to no other; a release to
  // the topmost one under the pointer. A press that isn't meant is told to nobody, and puts nothing down.
  void MoveTo(Vec place);
  void Press();
  void Release();
  void LeaveWindow();
  // A press and a release at a place.
  void Click(Vec place);

  // The press or the drop that is told of now comes too early, and counts later with its whole way. It may be
  // meant for a thing that moves until then. The second half of a double click belongs to the first; what is
  // turned piece by piece takes each half.
  enum class Halves { Together, Apart };
  void KeepForLater(Object meant = {}, Halves halves = Halves::Together);
  // The same for an item, wherever it is then. To take it into the hand is never too late.
  void KeepForItem(Object item);
  // What was kept counts now, unless the player still has to wait. The hand is where it was afterwards. What
  // has waited longer than he does is forgotten.
  void DoKept();
  void ForgetKept();  // for what comes by itself: nothing that was pressed before is meant for it
  bool HasKept() const { return !kept_.empty(); }
  bool WasKept() const { return does_kept_; }  // the press that is told of now

  Vec OnField() const { return place_; }
  bool IsPressed() const { return pressed_; }
  double PressedTime() const { return pressed_time_; }  // by the clock of the scene
  // The press is the second half of a double click, and belongs to the first.
  bool IsSecondClick() const { return second_click_; }
  // He hasn't paused before the press: he goes on clicking at the same spot, or is busy elsewhere.
  bool GoesOnThere() const { return rhythm_ == Rhythm::SameSpot; }
  bool GoesOnElsewhere() const { return rhythm_ == Rhythm::Elsewhere; }
  // He asks once more for what is slow to come.
  bool IsImpatient() const { return WasKept() || GoesOnThere(); }
  // The release that is told of now ends a click, not a way across the screen.
  bool IsClick() const { return IsAtRest(pressed_at_); }

  // A drag that the game starts lasts until the next release, also with no button held. The object follows
  // the pointer by an offset: its position stays what it was, and Drop is called with the offset still on.
  void StartDrag(Object object);
  // The same for what is carried: a mere click lifts it, and the next one puts it down. What is draggable is
  // carried like that, and needs no call.
  void Carry(Object object);
  // Puts down what is in the hand, where it is, or where it was taken.
  void Drop();
  void PutBack();
  // The button below what is in the hand. By a click on one that goes back first to where it was taken.
  std::function<Object()> button_below;
  // What is being dropped stays in the hand until the next click.
  void HoldOn() { ++drag_; }
  // Ends a drag without a drop.
  void StopDrag();
  Object Dragged() const { return scene_.Dragged(); }

  // Works out again what lies under a resting pointer.
  void Refresh();
  // Forgets the objects of a scene that was cleared.
  void Reset();

  // Asked first of each press. It lives as long as the objects of the scene.
  std::function<bool()> is_meant;
  // Whether what was kept can't count yet. It lives as long.
  std::function<bool()> must_wait;
  Signal<> pressed_anywhere;  // before what lies there hears of it
  Signal<Object> pressed;     // after it has; none when nothing takes a press there
  Signal<> released;          // after what lies there has heard of it
  Signal<> lost;              // what lay under the pointer is gone, without a Leave
  Signal<int> wheel_turned;   // by so many notches, above 0 away from the hand
  Signal<Button> button_pressed;
  Signal<const std::string&> text_typed;

  // The keyboard belongs to a text field while that can be touched; to the one that was added last, where
  // there are several. What is typed there is meant for nobody else.
  void AddTextField(Object field);
  Object TextField() const;
  // Tells `key_pressed`, unless a text field takes the key. A chord or a function key writes nothing.
  void PressKey(const KeyPress& key);
  Signal<const KeyPress&> key_pressed;

 private:
  static constexpr double never = -1e9;

  enum class Rhythm { Pause, SameSpot, Elsewhere };

  struct Stroke {
    double pressed;
    Rhythm rhythm;
    double kept;
    Object meant;
    Vec from, to;  // in the frame of that
    Object held;   // in the hand at that time
  };

  void Call(Object object, Touch touch);
  void PutDown();
  void PressAt(double time, Rhythm rhythm);
  // The hand is still where it was then.
  bool IsAtRest(Vec then) const { return Distance(place_, then) <= hand::tremor; }

  Scene& scene_;
  std::vector<Stroke> kept_;
  bool keeps_ = false;  // the button is still down in the last of them
  bool does_kept_ = false;
  std::vector<Object> text_fields_;
  Vec place_;
  Vec pressed_at_;
  double pressed_time_ = never;
  Vec lifted_at_;
  Vec grabbed_at_;
  Object under_;         // had Enter, and no Leave yet
  Object dragged_over_;  // had DragEnter
  Object pending_;       // pressed, not moved yet
  bool on_field_ = false;
  bool pressed_ = false;
  bool second_click_ = false;
  Rhythm rhythm_ = Rhythm::Pause;
  bool counts_ = true;     // the last press
  bool was_full_ = false;  // the hand, when it came
  bool emptied_ = false;   // by the last click
  bool hammers_ = false;   // the press falls where the one just before it did
  bool lifted_ = false;    // by this press, and so far it is only a click
  bool refreshing_ = false;
  int drag_ = 0;     // counts the drags, to tell a new one from the one that ends
  int dropped_ = 0;  // the last of them that was dropped
};

}  // namespace wendlecott
