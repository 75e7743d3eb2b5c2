// The plain properties of an object.

#include "platform/scene.h"

namespace wendlecott {

namespace {

// Getters that return a reference need a string that outlives the call, so they give this one when
// the handle leads to no node.
const std::string nothing;

}  // namespace

// Null both for a handle without a scene and for one that the scene has no node for. The methods
// here ask this first, so that a call on such a handle changes nothing, and a getter gives a plain
// fallback value.
Node* Object::GetNode() const {
  return scene_ ? scene_->Get(*this) : nullptr;
}

// For fields that need no follow-up beyond a new drawing: it neither ends a motion nor lays out a
// text. T is deduced from the field and from the value, so both types must match exactly; that is
// why SetArea wraps its Rect in an optional first.
template <typename T>
const Object& Object::Change(T Node::*field, T value) const {
  if (Node* node = GetNode()) {
    node->*field = std::move(value);
    scene_->changed_ = true;
  }
  return *this;
}

bool Object::Exists() const {
  return GetNode() != nullptr;
}

const std::string& Object::Name() const {
  return Read(&Node::name, nothing);
}

Object Object::Parent() const {
  const Node* node = GetNode();
  return node ? scene_->HandleOf(node->parent) : Object();
}

// The handles are a copy of the list, in drawing order. Objects can be added or deleted while a
// caller walks through it, which DeleteChildren relies on.
std::vector<Object> Object::Children() const {
  std::vector<Object> children;
  if (const Node* node = GetNode()) {
    for (const std::uint32_t child : node->children) children.push_back(scene_->HandleOf(child));
  }
  return children;
}

// The new object is made on its own and hung under this one afterwards. When this object is gone,
// nothing is made and the handle returned is empty.
Object Object::Add(Looks looks) const {
  if (!Exists()) return {};
  const Object child = scene_->Add(std::move(looks));
  scene_->Attach(child.index_, index_);
  return child;
}

const Object& Object::Park() const {
  return AttachTo({});
}

void Object::Delete() const {
  if (!Exists()) return;
  scene_->Unhang(index_);
  scene_->Remove(index_);
}

void Object::DeleteChildren() const {
  for (const Object child : Children()) child.Delete();
}

Object Object::Clone(std::string_view suffix) const {
  return Exists() ? scene_->HandleOf(scene_->CloneNode(*scene_, index_, suffix)) : Object();
}

// The other object may belong to another scene: its node is read there and the copy is made in
// this scene. AttachTo returns a reference to the temporary handle, which is copied into the
// result before it ends.
Object Object::AddLikeness(Object other) const {
  if (!Exists() || !other) return {};
  return scene_->HandleOf(scene_->CloneNode(*other.scene_, other.index_, {})).AttachTo(*this);
}

double Object::Depth() const {
  return Read(&Node::depth, 0.0);
}

// Siblings are kept in drawing order, so a new depth means a new place in their list. With
// siblings at 0, 5 and 10, setting the first to 7 moves it between the other two. An equal depth
// returns early and leaves the order as it is.
const Object& Object::SetDepth(double depth) const {
  Node* node = GetNode();
  if (!node || node->depth == depth) return *this;
  // Layers stand in a list of the scene, other objects in that of their parent. An object with
  // neither has no siblings, and only its number changes.
  std::vector<std::uint32_t>* siblings = node->layer ? &scene_->layers_
                                         : node->parent == Node::none
                                             ? nullptr
                                             : &scene_->nodes_[node->parent].children;
  if (siblings) scene_->TakeFrom(*siblings, index_);
  node->depth = depth;
  if (siblings) scene_->PlaceAmong(*siblings, index_);
  scene_->changed_ = true;
  return *this;
}

bool Object::IsLive() const {
  return Read(&Node::live, false);
}

// The climb starts at the object itself, so an object counts as within itself.
bool Object::IsWithin(Object other) const {
  Object object = *this;
  while (object && object != other) object = object.Parent();
  // A climb that passes the top without meeting the other object ends with a handle that has no
  // node. An empty or deleted other gives false in the same way.
  return object.Exists();
}

bool Object::Active() const {
  return Read(&Node::active, false);
}
bool Object::Visible() const {
  return Read(&Node::visible, false);
}
bool Object::Input() const {
  return Read(&Node::input, false);
}

// Whether a node is frozen depends on its own active flag and on those above it, so the flag can't
// go through Change alone: UpdateState has to follow it.
const Object& Object::SetActive(bool active) const {
  Node* node = GetNode();
  if (!node || node->active == active) return *this;
  node->active = active;
  scene_->UpdateState(index_);
  return *this;
}

const Object& Object::SetVisible(bool visible) const {
  return Change(&Node::visible, visible);
}
const Object& Object::SetInput(bool input) const {
  return Change(&Node::input, input);
}
const Object& Object::Switch(bool on) const {
  return SetVisible(on).SetInput(on).SetActive(on);
}

// Asks the scene instead of taking the stored value, because a track may be moving the channel. A
// missing object reads as 0 in every channel, scale and alpha included.
double Object::Channel(int channel) const {
  const Node* node = GetNode();
  return node ? scene_->Read(*node, channel) : 0;
}

// The motion is ended before the value is written, so that the new value is the one that stays.
// The channel must be one that lives in the value array; the tint has its own field and goes
// through SetTint.
const Object& Object::SetChannel(int channel, double value) const {
  if (Node* node = GetNode()) {
    scene_->EndMotion(*node, channel);
    node->value[channel] = value;
    scene_->changed_ = true;
  }
  return *this;
}

double Object::Alpha() const {
  return Channel(Node::Alpha);
}
Vec Object::Position() const {
  return {Channel(Node::X), Channel(Node::Y)};
}
Vec Object::Scale() const {
  return {Channel(Node::ScaleX), Channel(Node::ScaleY)};
}
double Object::Angle() const {
  return Channel(Node::Angle);
}

Color Object::Tint() const {
  const Node* node = GetNode();
  return node ? scene_->ReadTint(*node) : Color();
}

const Object& Object::SetAlpha(double alpha) const {
  return SetChannel(Node::Alpha, alpha);
}
const Object& Object::SetPosition(Vec position) const {
  return SetX(position.x).SetY(position.y);
}
const Object& Object::SetX(double x) const {
  return SetChannel(Node::X, x);
}
const Object& Object::SetY(double y) const {
  return SetChannel(Node::Y, y);
}

const Object& Object::SetScale(Vec scale) const {
  return SetChannel(Node::ScaleX, scale.x).SetChannel(Node::ScaleY, scale.y);
}

const Object& Object::SetAngle(double angle) const {
  return SetChannel(Node::Angle, angle);
}
const Object& Object::SetTint(Color tint) const {
  if (Node* node = GetNode()) scene_->EndMotion(*node, Node::Tint);
  return Change(&Node::tint, tint);
}

Vec Object::Size() const {
  return Read(&Node::size, Vec());
}
const Object& Object::SetSize(Vec size) const {
  return Change(&Node::size, size);
}
const Object& Object::SetArea(Rect area) const {
  return Change(&Node::area, std::optional(area));
}
const Object& Object::ResetArea() const {
  return Change(&Node::area, std::optional<Rect>());
}
const Object& Object::SetCrop(std::optional<Rect> crop) const {
  return Change(&Node::crop, crop);
}
const Object& Object::SetAdditive(bool additive) const {
  return Change(&Node::additive, additive);
}

const std::string& Object::Picture() const {
  return Read(&Node::picture, nothing);
}
const Object& Object::SetPicture(std::string_view picture) const {
  // The check comes first because the scene is used for the argument, before Change could find out
  // that there is none.
  return Exists() ? Change(&Node::picture, scene_->Meet(picture)) : *this;
}

const Object& Object::SetText(std::string_view id, std::vector<std::string> parameters) const {
  // The words are looked up now and only they are passed on; the id and its parameters are not
  // kept in the node.
  return Exists() ? SetPlainText(scene_->strings_.Get(id, parameters)) : *this;
}

const Object& Object::SetPlainText(std::string_view text) const {
  if (Node* node = GetNode()) scene_->SetWords(*node, std::string(text));
  return *this;
}

const std::string& Object::Text() const {
  return Read(&Node::text, nothing);
}

const TextStyle& Object::Style() const {
  static const TextStyle plain;
  return Read(&Node::style, plain);
}

const Object& Object::SetStyle(const TextStyle& style) const {
  if (Node* node = GetNode()) {
    node->style = style;
    // The same words are set once more after the style, since their layout depends on it.
    scene_->SetWords(*node, node->text);
  }
  return *this;
}

const std::string& Object::ClipName() const {
  return Read(&Node::clip, nothing);
}

const Object& Object::On(Touch touch, Handler handler) const {
  // Replaces the earlier handler for this touch; an empty one removes it. The enum value is the
  // index, so touch_count has to grow with Touch.
  if (Node* node = GetNode()) node->handlers[static_cast<std::size_t>(touch)] = std::move(handler);
  return *this;
}

// The copy shares the function with the node, so a caller that holds it keeps the function alive
// even when the handler is replaced meanwhile.
Handler Object::Get(Touch touch) const {
  const Node* node = GetNode();
  return node ? node->handlers[static_cast<std::size_t>(touch)] : Handler();
}

bool Object::Draggable() const {
  return Read(&Node::draggable, false);
}
const Object& Object::SetDraggable(bool draggable) const {
  return Change(&Node::draggable, draggable);
}

}  // namespace wendlecott
