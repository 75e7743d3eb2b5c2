// The scene: named objects in a tree, what they look like, and everything that takes time in the game.
//
// Game code holds an Object, a light handle. Every call on an object that is gone does nothing, and reading
// one gives a neutral value.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <optional>
#include <queue>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "platform/geometry.h"
#include "platform/log.h"
#include "platform/looks.h"
#include "platform/node.h"
#include "platform/strings.h"

namespace wendlecott {

class Scene;

class Object {
 public:
  Object() = default;

  explicit operator bool() const { return Exists(); }
  bool Exists() const;
  friend bool operator==(const Object&, const Object&) = default;
  Scene* GetScene() const { return scene_; }
  const std::string& Name() const;

  // The tree. An object that is not under a layer is parked: not drawn, out of reach, but running on.
  Object Parent() const;
  std::vector<Object> Children() const;  // as drawn, the lowest first
  Object Add(Looks looks) const;         // a new child
  // Hangs the object elsewhere, at the same place on the screen when told, else at the same place within
  // its new parent.
  const Object& AttachTo(Object parent, bool keep_place = false) const;
  const Object& Park() const;
  void Delete() const;
  void DeleteChildren() const;
  // A parked copy of the object with all below it, handlers included; every name gets the suffix.
  Object Clone(std::string_view suffix) const;
  // A new child that looks as another object does now, with all below it but sparks, and does nothing. That
  // one may be of another scene.
  Object AddLikeness(Object other) const;
  double Depth() const;
  const Object& SetDepth(double depth) const;
  bool IsLive() const;                // under a layer
  bool IsWithin(Object other) const;  // the other one itself, or anywhere below it

  // Four separate things, each the object's own. What fades takes all below it along, as one picture.
  bool Active() const;
  bool Visible() const;
  bool Input() const;
  double Alpha() const;
  const Object& SetActive(bool active) const;
  const Object& SetVisible(bool visible) const;
  const Object& SetInput(bool input) const;
  const Object& SetAlpha(double alpha) const;
  // Active, visible and input at once.
  const Object& Switch(bool on) const;

  Vec Position() const;  // as it is now, in mid-animation too; a drag does not change it
  Vec Scale() const;
  double Angle() const;
  Color Tint() const;
  const Object& SetPosition(Vec position) const;
  const Object& SetX(double x) const;
  const Object& SetY(double y) const;
  const Object& SetScale(Vec scale) const;
  const Object& SetScale(double scale) const { return SetScale(Vec{scale, scale}); }
  const Object& SetAngle(double angle) const;
  const Object& SetTint(Color tint) const;

  // Where the object stands on the field, a drag included, and in the frame of another object.
  Vec OnField() const;
  Vec PositionIn(Object frame) const;
  // A point of the field in the frame of this object, and the way back.
  Vec FromField(Vec point) const;
  Vec ToField(Vec point) const;
  Vec Size() const;  // of the picture or text, unscaled
  const Object& SetSize(Vec size) const;
  Rect Area() const;
  const Object& SetArea(Rect area) const;
  const Object& ResetArea() const;
  // Only this part, around its place, is drawn and can be touched, of the object and of all below it.
  const Object& SetCrop(std::optional<Rect> crop) const;
  const Object& SetAdditive(bool additive) const;
  // Whether the areas of the two meet on the screen. Input and alpha do not matter; a parked one never hits.
  bool Hits(Object other) const;

  const std::string& Picture() const;
  const Object& SetPicture(std::string_view picture) const;
  const Object& SetText(std::string_view id, std::vector<std::string> parameters = {}) const;
  const Object& SetPlainText(std::string_view text) const;
  const std::string& Text() const;  // as a player reads it
  const TextStyle& Style() const;
  const Object& SetStyle(const TextStyle& style) const;

  const Object& On(Touch touch, Handler handler) const;
  Handler Get(Touch touch) const;
  bool Draggable() const;
  const Object& SetDraggable(bool draggable) const;

  // Animations. A new one replaces a running one of the same property, and so does a value that is set. The
  // end is called only when an animation runs out; it then stands exactly on its last key.
  const Object& Animate(Property property, Keys keys, Callback end = {}, Motion motion = {}) const;
  const Object& FadeTo(double alpha, double seconds, Callback end = {}) const;
  const Object& Stop(Property property) const;  // where it is
  bool IsAnimated(Property property) const;

  // Clips and videos. A frame past the end is the last one. A replaced or stopped clip never calls back.
  const Object& AddClip(Clip clip) const;
  const Object& Play(std::string_view clip, Callback end = {}, bool loop = false) const;
  const Object& SetFrame(std::string_view clip, int frame) const;
  const Object& StopClip() const;
  const std::string& ClipName() const;
  int Frame() const;
  bool IsPlaying() const;

  // Time that belongs to the object: it waits while the object is frozen and goes with it.
  const Object& After(double seconds, Callback call) const;
  // The object's own countdown: starting it again replaces duration and callback.
  const Object& Countdown(double seconds, Callback end) const;
  const Object& StopCountdown() const;
  double CountdownLeft() const;  // 0 when none runs
  // The object's own stopwatch, in seconds.
  double Stopwatch() const;
  const Object& SetStopwatch(double seconds, bool running) const;

 private:
  friend class Scene;
  Object(Scene* scene, std::uint32_t index, std::uint32_t life) : scene_(scene), index_(index), life_(life) {}

  Node* GetNode() const;  // none when it is gone
  template <typename T>
  const T& Read(T Node::*field, const T& fallback) const {
    const Node* node = GetNode();
    return node ? node->*field : fallback;
  }
  template <typename T>
  const Object& Change(T Node::*field, T value) const;
  double Channel(int channel) const;
  const Object& SetChannel(int channel, double value) const;

  Scene* scene_ = nullptr;
  std::uint32_t index_ = 0;
  std::uint32_t life_ = 0;
};

// Clips and videos without a length of their own.
constexpr double frames_per_second = 25;
constexpr double clip_seconds = 1;
constexpr double video_seconds = 4;

class Scene {
 public:
  Scene(Log& log, const Strings& strings);
  Scene(const Scene&) = delete;
  Scene& operator=(const Scene&) = delete;

  // An object by its name. A name that this scene never knew is a mistake of the content.
  Object operator[](std::string_view name);
  // The same for a name that may well be unknown.
  Object Find(std::string_view name);

  // Only what hangs under a layer is drawn and can be touched.
  Object AddLayer(std::string_view name, double depth);
  // A new parked object.
  Object Add(Looks looks);
  // Removes everything, without any callback. Time goes on.
  void Clear();

  // Freezes an object with all below it; unlike an inactive one it can still be touched.
  void Pause(Object object, bool paused);

  // The whole main loop: every callback that is due runs at its exact time, in order.
  void Advance(double seconds);
  double Now() const { return static_cast<double>(now_) / 1e6; }
  // Called after each callback and each step, when something changed that a resting pointer could notice.
  std::function<void()> on_change;

  // What is drawn, the lowest first. An object with alpha 0 is left out with all below it. `leave` is called
  // for each once all below it was visited.
  template <typename Visitor, typename Leaver>
  void ForEachDrawn(Visitor&& visit, Leaver&& leave) const {
    for (const std::uint32_t layer : layers_) Draw(nodes_[layer], {}, 1, {}, nullptr, visit, leave);
  }
  template <typename Visitor>
  void ForEachDrawn(Visitor&& visit) const {
    ForEachDrawn(visit, [](const Drawn&) {});
  }

  // Every object, seen or not, in the order in which they were made.
  template <typename Visitor>
  void ForEachObject(Visitor&& visit) const {
    for (const Node& node : nodes_) {
      if (node.exists) visit(node);
    }
  }
  // How large an object is on the field once everything rests. So its picture can be ready before it is seen.
  Vec RestingScale(const Node& node) const;
  // Whether something is on its way to an end. Ornaments, which go round forever, don't count.
  bool IsInMotion() const { return passing_ > 0; }

  // The frame of the clip that an object shows now.
  int FrameOf(const Node& node) const;

  // The topmost object that takes the pointer at a point of the field. Beside what is seen of a thing, but
  // still in its square, another thing that is seen there comes first. One object, with all below it, can be
  // left out.
  Object TakerAt(Vec point, Object except = {});
  // Whether a picture covers a point, told from the middle of an object of that size. With none all is
  // covered.
  std::function<bool(const std::string& picture, Vec size, Vec point)> covers;
  // What a picture text means. With none it means itself.
  std::function<std::string(std::string_view said)> picture_of;
  // Called once for each picture, when an object first gets it.
  std::function<void(const std::string& picture)> on_new_picture;

  // The dragged object is drawn away from its position by an offset on the field.
  void SetDrag(Object object, Vec offset);
  Object Dragged() const { return dragged_; }
  Vec DragOffset() const { return drag_offset_; }

  // Runs game code: what it throws is told in the log, and the game goes on. All callbacks come this way.
  void Guard(const Callback& code);
  // Runs as soon as the game code that runs now has returned; a chapter switch waits like this.
  void Later(Callback wish) { wishes_.push_back(std::move(wish)); }

  Log& GetLog() const { return log_; }
  int ObjectCount() const { return static_cast<int>(names_.size()); }

 private:
  friend class Object;

  struct End {
    Ticks time;
    std::uint64_t order;
    std::uint32_t track;
    std::uint32_t life;
    bool operator<(const End& other) const {  // the next one is the largest, as a queue wants it
      return time != other.time ? time > other.time : order > other.order;
    }
  };
  struct NameHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view name) const;
  };

  Object HandleOf(std::uint32_t index) const;
  Node* Get(const Object& object);
  const Node* Get(const Object& object) const { return const_cast<Scene*>(this)->Get(object); }

  void Attach(std::uint32_t index, std::uint32_t parent);
  void Unhang(std::uint32_t index);
  void PlaceAmong(std::vector<std::uint32_t>& siblings, std::uint32_t index);
  void TakeFrom(std::vector<std::uint32_t>& siblings, std::uint32_t index);
  void Remove(std::uint32_t index);
  void UpdateState(std::uint32_t index);  // live and frozen, from the parent down
  // Without a suffix the copy has no names, and nothing answers to the pointer.
  std::uint32_t CloneNode(const Scene& from, std::uint32_t index, std::optional<std::string_view> suffix);
  void GiveName(std::uint32_t index);
  void SetWords(Node& node, std::string text);
  // The picture that a text means. A new one is told.
  std::string Meet(std::string_view said);
  void GrantWishes();

  std::uint32_t StartTrack(std::uint32_t node, Track track);
  void ScheduleEnd(std::uint32_t track);
  void StopTrack(std::uint32_t track);
  // Before a property is set; what only moves around it goes on.
  void EndMotion(const Node& node, int channel);
  void Freeze(std::uint32_t track, bool frozen);
  static std::vector<std::uint32_t> TracksOf(const Node& node);
  Ticks Elapsed(const Track& track) const;
  Key Sample(const Track& track) const;

  double Read(const Node& node, int channel) const {
    return node.track[channel] == Node::none ? node.value[channel] : ReadMoving(node, channel);
  }
  double ReadMoving(const Node& node, int channel) const;
  Color ReadTint(const Node& node) const;
  Transform Local(const Node& node) const {
    return Transform::At({Read(node, Node::X), Read(node, Node::Y)},
                         {Read(node, Node::ScaleX), Read(node, Node::ScaleY)}, Read(node, Node::Angle));
  }
  Transform World(std::uint32_t index) const;
  Transform Within(const Transform& outer, const Node& node) const {
    Transform transform = outer * Local(node);
    if (&node == dragged_node_) {
      transform.x += drag_offset_.x;
      transform.y += drag_offset_.y;
    }
    return transform;
  }
  bool IsSeenThing(const Node& node) const;
  // `beside` becomes the first one above the taker in whose square the point lies, beside what is seen of it.
  std::uint32_t TakerIn(std::uint32_t index, const Transform& outer, Vec point, std::uint32_t except,
                        std::uint32_t& beside) const;

  // The part of the field that a cropped object leaves to those below it.
  static Rect CropOnField(const Node& node, const Transform& transform, const Rect* outer);
  template <typename Visitor, typename Leaver>
  void Draw(const Node& node, const Transform& outer, double outer_alpha, Color outer_tint, const Rect* crop,
            Visitor& visit, Leaver& leave) const {
    if (!node.visible) return;
    const double alpha = outer_alpha * Read(node, Node::Alpha);
    if (alpha <= 0) return;
    const Drawn drawn{node, Within(outer, node), alpha, outer_tint * ReadTint(node), crop};
    visit(drawn);
    const Rect own_crop = node.crop ? CropOnField(node, drawn.transform, crop) : Rect();
    for (const std::uint32_t child : node.children) {
      Draw(nodes_[child], drawn.transform, alpha, drawn.tint, node.crop ? &own_crop : crop, visit, leave);
    }
    leave(drawn);
  }

  Log& log_;
  const Strings& strings_;
  std::deque<Node> nodes_;  // which never moves them
  std::vector<std::uint32_t> free_nodes_;
  std::vector<std::uint32_t> layers_;
  std::uint64_t hung_ = 0;  // how many were hung somewhere so far
  std::unordered_map<std::string, std::uint32_t, NameHash, std::equal_to<>> names_;
  std::unordered_set<std::string, NameHash, std::equal_to<>> known_;
  std::unordered_set<std::string> met_;  // pictures

  std::vector<Track> tracks_;
  std::vector<std::uint32_t> free_tracks_;
  std::priority_queue<End> ends_;
  std::uint64_t started_ = 0;
  Ticks now_ = 0;
  double wanted_ = 0;
  int moving_ = 0;   // running tracks that move objects about
  int passing_ = 0;  // running tracks that are seen and come to an end
  int guarded_ = 0;
  bool granting_ = false;
  std::deque<Callback> wishes_;
  bool changed_ = false;

  Object dragged_;
  const Node* dragged_node_ = nullptr;
  Vec drag_offset_;
};

}  // namespace wendlecott
