// The tree of the scene: names, parents, what is live and what is frozen.
#include "platform/scene.h"

#include <algorithm>

namespace wendlecott {

void Handler::operator()(const Object& object) const {
  if (const auto call = call_) (*call)(object);  // held, as the call may replace or delete its handler
}

std::size_t Scene::NameHash::operator()(std::string_view name) const {
  return std::hash<std::string_view>()(name);
}

Scene::Scene(Log& log, const Strings& strings) : log_(log), strings_(strings) {}

Object Scene::HandleOf(std::uint32_t index) const {
  if (index == Node::none) return {};
  return Object(const_cast<Scene*>(this), index, nodes_[index].life);
}

// A slot is used again after its object is gone, so the index alone proves nothing. If slot 5 had
// life 2 and was removed, it has life 3 now, and an old handle with 2 gets null whoever lives
// there.
Node* Scene::Get(const Object& object) {
  if (object.scene_ != this || object.index_ >= nodes_.size()) return nullptr;
  Node& node = nodes_[object.index_];
  return node.exists && node.life == object.life_ ? &node : nullptr;
}

Object Scene::Find(std::string_view name) {
  const auto found = names_.find(name);
  return found == names_.end() ? Object() : HandleOf(found->second);
}

Object Scene::operator[](std::string_view name) {
  const Object found = Find(name);
  // A name that was given once may be gone by now, which is no mistake; only one that was never
  // given since the last Clear is.
  if (!found && !known_.contains(name)) log_.Mistake("no object was ever called '" + std::string(name) + "'");
  return found;
}

Object Scene::AddLayer(std::string_view name, double depth) {
  const Object layer = Add({.name = std::string(name), .depth = depth});
  Node& node = nodes_[layer.index_];
  node.layer = true;
  PlaceAmong(layers_, layer.index_);
  UpdateState(layer.index_);
  return layer;
}

Object Scene::Add(Looks looks) {
  std::uint32_t index = 0;
  if (free_nodes_.empty()) {
    index = static_cast<std::uint32_t>(nodes_.size());
    nodes_.emplace_back();
  } else {
    index = free_nodes_.back();
    free_nodes_.pop_back();
  }
  Node& node = nodes_[index];
  node.exists = true;
  node.kind = looks.kind;
  node.value = {looks.at.x, looks.at.y, looks.scale.x, looks.scale.y, looks.angle, looks.alpha};
  node.tint = looks.tint;
  node.depth = looks.depth;
  node.active = looks.active;
  node.visible = looks.visible;
  node.input = looks.input.value_or(looks.kind == Kind::Group || looks.kind == Kind::Picture);
  node.draggable = looks.draggable;
  node.size = looks.size;
  node.area = looks.area;
  node.picture = Meet(looks.picture);
  node.style = looks.style;
  node.clips = std::move(looks.clips);
  node.handlers[static_cast<int>(Touch::Press)] = std::move(looks.on_press);
  node.handlers[static_cast<int>(Touch::Release)] = std::move(looks.on_release);
  node.handlers[static_cast<int>(Touch::Enter)] = std::move(looks.on_enter);
  node.handlers[static_cast<int>(Touch::Leave)] = std::move(looks.on_leave);
  // Kind and style must be set by now, since the layout and the size of a text depend on them. A
  // text that is looked up goes before a plain one.
  if (!looks.text.empty()) {
    SetWords(node, strings_.Get(looks.text, looks.parameters));
  } else if (!looks.plain_text.empty()) {
    SetWords(node, std::move(looks.plain_text));
  }
  node.name = std::move(looks.name);
  GiveName(index);
  UpdateState(index);
  return HandleOf(index);
}

void Scene::GiveName(std::uint32_t index) {
  const std::string& name = nodes_[index].name;
  if (name.empty()) return;
  known_.insert(name);
  // The first holder keeps the name; the second object exists all the same but can't be found by
  // it.
  if (!names_.emplace(name, index).second) log_.Mistake("two objects are called '" + name + "'");
}

std::string Scene::Meet(std::string_view said) {
  std::string picture = picture_of ? picture_of(said) : std::string(said);
  // The insert stands last, so a picture counts as met only if somebody was there to hear of it.
  if (on_new_picture && !picture.empty() && met_.insert(picture).second) on_new_picture(picture);
  return picture;
}

void Scene::SetWords(Node& node, std::string text) {
  node.text = std::move(text);
  node.layout = LayOut(node.text, node.style);
  if (node.kind == Kind::Text) node.size = node.layout.size;
  changed_ = true;
}

// Equal depths stay in the order of hanging: among depths 0, 1, 1, 2 a new 1 goes in just before
// the 2. The rising number stored with it gives each sibling a place of its own, by which TakeFrom
// finds it.
void Scene::PlaceAmong(std::vector<std::uint32_t>& siblings, std::uint32_t index) {
  const auto above =
      std::upper_bound(siblings.begin(), siblings.end(), nodes_[index].depth,
                       [this](double depth, std::uint32_t other) { return depth < nodes_[other].depth; });
  siblings.insert(above, index);
  nodes_[index].hung = ++hung_;
}

// A binary search by depth and then by the order of hanging. It finds the node only while its
// depth is what it was when it was placed, so take it out before changing that.
void Scene::TakeFrom(std::vector<std::uint32_t>& siblings, std::uint32_t index) {
  const auto place = std::lower_bound(siblings.begin(), siblings.end(), index,
                                      [this](std::uint32_t sibling, std::uint32_t wanted) {
                                        const Node &a = nodes_[sibling], &b = nodes_[wanted];
                                        return a.depth != b.depth ? a.depth < b.depth : a.hung < b.hung;
                                      });
  if (place != siblings.end() && *place == index) siblings.erase(place);
}

void Scene::Unhang(std::uint32_t index) {
  Node& node = nodes_[index];
  if (node.parent != Node::none) TakeFrom(nodes_[node.parent].children, index);
  node.parent = Node::none;
}

void Scene::Attach(std::uint32_t index, std::uint32_t parent) {
  // Walks up from the new parent; meeting the node itself there would close a ring, in which a
  // walk like this one never ends.
  for (std::uint32_t above = parent; above != Node::none; above = nodes_[above].parent) {
    if (above == index) {
      log_.Mistake("'" + nodes_[index].name + "' can't hang below itself");
      return;
    }
  }
  Unhang(index);
  nodes_[index].parent = parent;
  if (parent != Node::none) PlaceAmong(nodes_[parent].children, index);
  UpdateState(index);
}

// Works from the parent down, so the parent's state must be right already. It goes on only into
// children whose state would change; below the others everything agrees already.
void Scene::UpdateState(std::uint32_t index) {
  changed_ = true;
  Node& node = nodes_[index];
  const Node* parent = node.parent == Node::none ? nullptr : &nodes_[node.parent];
  node.live = node.layer || (parent && parent->live);
  const bool frozen = !node.active || node.paused || (parent && parent->frozen);
  if (frozen != node.frozen) {
    node.frozen = frozen;
    for (const std::uint32_t track : TracksOf(node)) Freeze(track, frozen);
  }
  for (const std::uint32_t child : node.children) {
    const Node& below = nodes_[child];
    // The same rule as for the node itself above; the two must be kept alike.
    const bool child_frozen = !below.active || below.paused || node.frozen;
    if (below.live != (below.layer || node.live) || below.frozen != child_frozen) UpdateState(child);
  }
}

void Scene::Pause(Object object, bool paused) {
  Node* node = Get(object);
  if (!node || node->paused == paused) return;
  // Paused and inactive freeze separately: an inactive object stays frozen when its pause ends.
  node->paused = paused;
  UpdateState(object.index_);
}

// Doesn't take the node out of its parent's children, so the caller unhangs it first if it has a
// parent.
void Scene::Remove(std::uint32_t index) {
  Node& node = nodes_[index];
  // Must come before the new life, after which the handle finds nothing and the node pointer kept
  // beside it would stay.
  if (dragged_.index_ == index && dragged_) SetDrag({}, {});
  // From now on no handle finds it: what its callbacks own may want to delete it too, as they go.
  const std::uint32_t next_life = ++node.life;
  while (!node.children.empty()) {
    const std::uint32_t child = node.children.back();
    Unhang(child);
    Remove(child);
  }
  for (const std::uint32_t track : TracksOf(node)) StopTrack(track);
  if (!node.name.empty()) {
    const auto named = names_.find(node.name);
    if (named != names_.end() && named->second == index) names_.erase(named);
  }
  if (node.layer) TakeFrom(layers_, index);
  node = Node();
  // The reset has wiped the life too; without this, old handles could fit again. The slot is given
  // back last, so that nothing that runs as the callbacks go can take it too early.
  node.life = next_life;
  free_nodes_.push_back(index);
  changed_ = true;
}

void Scene::Clear() {
  while (!layers_.empty()) Remove(layers_.back());
  // Now what hangs on no layer: only the tops are removed here, and their children go with them.
  for (std::uint32_t index = 0; index < nodes_.size(); ++index) {
    if (nodes_[index].exists && nodes_[index].parent == Node::none) Remove(index);
  }
  known_.clear();
}

// With a suffix it makes a working copy with input, handlers and names, so 'door' with '_2'
// becomes 'door_2'. Without one it makes a nameless likeness that takes no input and leaves out
// the particles below it. The copy hangs nowhere until the caller attaches it.
std::uint32_t Scene::CloneNode(const Scene& from, std::uint32_t index,
                               std::optional<std::string_view> suffix) {
  const Node& source = from.nodes_[index];
  const auto read = [&](int channel) { return from.Read(source, channel); };
  const Object copy = Add({.kind = source.kind, .input = false});
  Node& node = nodes_[copy.index_];
  node.value = {read(Node::X),      read(Node::Y),     read(Node::ScaleX),
                read(Node::ScaleY), read(Node::Angle), read(Node::Alpha)};
  node.tint = from.ReadTint(source);
  node.active = source.active;
  node.paused = source.paused;
  node.visible = source.visible;
  node.additive = source.additive;
  node.depth = source.depth;
  node.size = source.size;
  node.area = source.area;
  node.crop = source.crop;
  node.picture = source.picture;
  node.text = source.text;
  node.style = source.style;
  node.layout = source.layout;
  node.clips = source.clips;
  node.clip = source.clip;
  node.frame = from.FrameOf(source);
  if (suffix) {
    node.input = source.input;
    node.draggable = source.draggable;
    node.handlers = source.handlers;
    if (!source.name.empty()) {
      node.name = source.name + std::string(*suffix);
      GiveName(copy.index_);
    }
  }
  UpdateState(copy.index_);
  for (const std::uint32_t child : source.children) {
    if (suffix || from.nodes_[child].kind != Kind::Particles)
      Attach(CloneNode(from, child, suffix), copy.index_);
  }
  return copy.index_;
}

void Scene::SetDrag(Object object, Vec offset) {
  dragged_ = object;
  dragged_node_ = Get(object);
  drag_offset_ = offset;
  changed_ = true;
}

// Guards nest, as a handler may set off another. A wish waits until the count is back at 0, so it
// never runs in the middle of guarded code.
void Scene::Guard(const Callback& code) {
  ++guarded_;
  try {
    code();
  } catch (const std::exception& error) {
    log_.Mistake(std::string("game code failed: ") + error.what());
  }
  --guarded_;
  GrantWishes();
}

void Scene::GrantWishes() {
  // Each wish runs in a Guard, which calls this again; that inner call returns at once, and the
  // loop here takes up what was added, in order.
  if (granting_) return;
  granting_ = true;
  while (guarded_ == 0 && !wishes_.empty()) {
    const Callback wish = std::move(wishes_.front());
    wishes_.pop_front();
    Guard(wish);
  }
  granting_ = false;
}

}  // namespace wendlecott
