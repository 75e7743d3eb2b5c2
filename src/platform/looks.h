// What a scene object can be, look like and answer to.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "platform/geometry.h"
#include "platform/text.h"

namespace wendlecott {

class Object;

using Callback = std::function<void()>;

// Called with the object that it belongs to; a function without parameters will do as well.
class Handler {
 public:
  Handler() = default;
  template <typename Function>
  requires(!std::is_same_v<std::remove_cvref_t<Function>, Handler>) Handler(Function function) {
    if constexpr (std::is_invocable_v<Function&, const Object&>) {
      call_ = std::make_shared<std::function<void(const Object&)>>(std::move(function));
    } else {
      call_ = std::make_shared<std::function<void(const Object&)>>(
          [function = std::move(function)](const Object&) mutable { function(); });
    }
  }
  explicit operator bool() const { return call_ != nullptr; }
  void operator()(const Object& object) const;

 private:
  std::shared_ptr<std::function<void(const Object&)>> call_;
};

// What the pointer does to an object. While an object is dragged, the others get only DragEnter.
enum class Touch { Press, Release, Enter, Leave, DragStart, Drag, Drop, DragEnter };
constexpr int touch_count = 8;

enum class Kind {
  Group,    // only holds others
  Picture,  // a colour, a frame or a picture file
  Text,
  Video,
  Particles,
};

// What can be animated. Position and Scale are X with Y; they replace, and are replaced by, either of them.
enum class Property { X, Y, Position, ScaleX, ScaleY, Scale, Angle, Alpha, Tint };

// How a value goes its way to a key.
enum class Ease { evenly, speeding_up, slowing_down, softly };
using enum Ease;

// The value (one number, a pair or a colour) at a time in seconds. Two keys at one time make a jump. Where
// the first key is later than 0, the way starts at the present value.
struct Key {
  double time = 0;
  Ease ease = evenly;
  double a = 0;
  double b = 0;
  double c = 0;
};
using Keys = std::vector<Key>;

struct Motion {
  bool loop = false;
  // The keys are added to the object's own value, which can be set meanwhile.
  bool offset = false;
};

// A clip of a picture or a video: how long it plays and what it shows, one picture after the other.
struct Clip {
  std::string name = {};
  double seconds = 1;
  std::vector<std::string> pictures = {};
};

// What a new object is. Sizes and places are in field units; pictures lie centred on their place.
struct Looks {
  std::string name = {};
  Kind kind = Kind::Group;
  Vec at = {};
  Vec size = {};
  double depth = 0;
  Vec scale = {1, 1};
  double angle = 0;
  double alpha = 1;
  Color tint = {};
  bool active = true;
  bool visible = true;
  // Groups and pictures take the pointer unless told otherwise, the other kinds only when told.
  std::optional<bool> input = {};
  // Where the pointer meets the object, around its place; its drawn size when absent.
  std::optional<Rect> area = {};
  bool draggable = false;
  // The name of a thing that is drawn, the path of another drawing, a frame ("frame:...") or "#rrggbb".
  std::string picture = {};
  // A text id with its parameters, or plain text.
  std::string text = {};
  std::vector<std::string> parameters = {};
  std::string plain_text = {};
  TextStyle style = {};
  std::vector<Clip> clips = {};
  Handler on_press = {};
  Handler on_release = {};
  Handler on_enter = {};
  Handler on_leave = {};
};

}  // namespace wendlecott
