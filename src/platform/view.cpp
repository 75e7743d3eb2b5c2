// Where the objects of the scene stand on the field, and what lies at a point of it.
#include <algorithm>
#include <array>

#include "platform/drawings.h"
#include "platform/scene.h"

namespace wendlecott {

namespace {

using Corners = std::array<Vec, 4>;

// The corners go round the area, so each two neighbours in the array make a side. Parted relies on
// this order.
Corners CornersOf(const Transform& transform, Rect area) {
  return {transform.Apply({area.x, area.y}), transform.Apply({area.x + area.w, area.y}),
          transform.Apply({area.x + area.w, area.y + area.h}), transform.Apply({area.x, area.y + area.h})};
}

Rect AreaOf(const Node& node) {
  if (node.area) return *node.area;
  return node.kind == Kind::Text ? TextArea(node.size, node.style.align) : Rect::Centred(node.size);
}

// Whether a line along one of the sides of the first area parts the two.
bool Parted(const Corners& first, const Corners& second) {
  // Two sides are enough, as the other two run parallel to them.
  for (std::size_t i = 0; i < 2; ++i) {
    const Vec side = first[i + 1] - first[i];
    const auto span = [&](const Corners& corners) {
      double low = 0, high = 0;
      for (std::size_t k = 0; k < corners.size(); ++k) {
        // How far the corner lies along the side, times the side's length. That factor is the same
        // for both areas, so it does not disturb the comparison.
        const double along = side.x * corners[k].x + side.y * corners[k].y;
        low = k == 0 ? along : std::min(low, along);
        high = k == 0 ? along : std::max(high, along);
      }
      return std::pair{low, high};
    };
    const auto [low, high] = span(first);
    const auto [other_low, other_high] = span(second);
    // Touching is not overlapping. With squares from 0 to 10 and from 10 to 20 the spans are 0 to
    // 100 and 100 to 200, which counts as parted. A side shrunk to no length gives 0 for every
    // corner, so such an area is parted from everything.
    if (high <= other_low || other_high <= low) return true;
  }
  return false;
}

}  // namespace

// The node must have a crop. The result is the upright box around the turned crop, so it can be
// larger than the crop: a square of 10 turned by 45 degrees gives one of about 14.1. An outer crop
// narrows it further.
Rect Scene::CropOnField(const Node& node, const Transform& transform, const Rect* outer) {
  const Corners corners = CornersOf(transform, *node.crop);
  const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
  const auto [top, bottom] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
  const Rect crop{left, top, right - left, bottom - top};
  return outer ? Common(crop, *outer) : crop;
}

// Goes up to the root and comes back down, laying each node's own transform within that of its
// parent.
Transform Scene::World(std::uint32_t index) const {
  const Node& node = nodes_[index];
  return Within(node.parent == Node::none ? Transform() : World(node.parent), node);
}

// The scale the node will have when its animations have ended, multiplied through all its parents.
// The sign is dropped, so mirroring makes no difference.
Vec Scene::RestingScale(const Node& node) const {
  const auto rests_at = [&](int channel) {
    double scale = node.value[channel];
    if (node.track[channel] != Node::none) {
      const Track& track = tracks_[node.track[channel]];
      const Key& last = track.keys.back();
      // An animation by offsets ends at the stored scale plus its last key, another one at the
      // last key alone: with 2 stored and a last key of 0.5 that is 2.5 or 0.5. A track of the
      // whole scale keeps the vertical part in b.
      scale = (track.offset ? scale : 0) +
              (track.property == Property::Scale && channel == Node::ScaleY ? last.b : last.a);
    }
    return scale == 0 ? 1 : std::abs(scale);  // what has shrunk to nothing comes back
  };
  const Vec outer = node.parent == Node::none ? Vec{1, 1} : RestingScale(nodes_[node.parent]);
  return {outer.x * rests_at(Node::ScaleX), outer.y * rests_at(Node::ScaleY)};
}

bool Scene::IsSeenThing(const Node& node) const {
  return node.kind == Kind::Picture && !node.area && node.clips.empty() && node.visible &&
         Read(node, Node::Alpha) > 0 && IsDrawing(node.picture);
}

// Searches a node and what is in it for the one that takes a touch, children before their parent
// and later children before earlier ones. A node that is inactive, takes no input or is the
// excepted one shuts out its whole branch, and so does a crop that the point lies outside of.
std::uint32_t Scene::TakerIn(std::uint32_t index, const Transform& outer, Vec point, std::uint32_t except,
                             std::uint32_t& beside) const {
  const Node& node = nodes_[index];
  if (!node.active || !node.input || index == except) return Node::none;
  const Transform transform = Within(outer, node);
  if (node.crop && !node.crop->Contains(transform.Undo(point))) return Node::none;
  // A hidden node hides its children from the touch, but can still take it with its own area.
  if (node.visible) {
    for (auto child = node.children.rbegin(); child != node.children.rend(); ++child) {
      const std::uint32_t taker = TakerIn(*child, transform, point, except, beside);
      if (taker != Node::none) return taker;
    }
  }
  if (transform.Determinant() == 0) return Node::none;
  const Vec place = transform.Undo(point);
  if (!AreaOf(node).Contains(place)) return Node::none;
  if (!covers || !IsSeenThing(node) || covers(node.picture, node.size, place)) return index;
  // The point is in the box of the picture but not on what is drawn. The first such node is
  // remembered and the search goes on behind it.
  if (beside == Node::none) beside = index;
  return Node::none;
}

Object Scene::TakerAt(Vec point, Object except) {
  for (auto layer = layers_.rbegin(); layer != layers_.rend(); ++layer) {
    std::uint32_t beside = Node::none;
    const std::uint32_t taker = TakerIn(*layer, {}, point, Get(except) ? except.index_ : Node::none, beside);
    const auto answers = [](const Node& node) {
      return node.draggable || node.handlers[static_cast<std::size_t>(Touch::Press)];
    };
    // A near miss wins over what lies behind it, unless that is itself a drawn thing that can be
    // dragged or pressed. A press into the hole of a ring means the ring when only a backdrop is
    // behind it, but a coin that can be dragged when one shows through.
    const bool means_taker =
        beside == Node::none || (taker != Node::none && IsSeenThing(nodes_[taker]) && answers(nodes_[taker]));
    const std::uint32_t meant = means_taker ? taker : beside;
    if (meant != Node::none) return HandleOf(meant);
  }
  return {};
}

Vec Object::OnField() const {
  if (!Exists()) return {};
  const Transform world = scene_->World(index_);
  return {world.x, world.y};
}

Vec Object::PositionIn(Object frame) const {
  // If the frame does not exist, FromField hands the point back unchanged, so the answer is the
  // place on the field.
  return Exists() ? frame.FromField(OnField()) : Vec();
}

Vec Object::FromField(Vec point) const {
  return Exists() ? scene_->World(index_).Undo(point) : point;
}

Vec Object::ToField(Vec point) const {
  return Exists() ? scene_->World(index_).Apply(point) : point;
}

Rect Object::Area() const {
  const Node* node = GetNode();
  return node ? AreaOf(*node) : Rect();
}

bool Object::Hits(Object other) const {
  if (!IsLive() || !other.IsLive()) return false;
  const Rect area = Area(), other_area = other.Area();
  if (area.Empty() || other_area.Empty()) return false;
  const Corners here = CornersOf(scene_->World(index_), area);
  const Corners there = CornersOf(scene_->World(other.index_), other_area);
  // Both orders are needed, as each call tries only the sides of its first area; two turned boxes
  // may be parted by a side of just one of them.
  return !Parted(here, there) && !Parted(there, here);
}

const Object& Object::AttachTo(Object parent, bool keep_place) const {
  if (!Exists()) return *this;
  const bool dragged = scene_->Dragged() == *this;
  const Vec drag = dragged ? scene_->DragOffset() : Vec();
  // Must be read before the object changes its parent, since OnField goes through the parents.
  const Vec seen = OnField();
  scene_->Attach(index_, parent.Exists() ? parent.index_ : Node::none);
  // A dragged object stays under the pointer, whatever its position means under the new parent.
  if (keep_place) {
    const Vec position = parent.Exists() ? parent.FromField(seen - drag) : seen - drag;
    SetPosition(position);
    // If an animation adds 5 to a wanted 100, Position says 105 after the first call; the second
    // then sets 95, and the object stands at 100.
    SetPosition(position + position - Position());  // less what an animation by offsets adds
  }
  // The drag grows by as much as the object has moved on the field: seen at 300 and now at 280, it
  // gets 20 more.
  if (dragged) scene_->SetDrag(*this, drag + seen - OnField());
  return *this;
}

}  // namespace wendlecott
