/*
 * Moves things of the scene for a moment and calls back when that is over. Motions that hold the
 * player start their animations first and then pass the callback to HoldPlayer with the same
 * length of time. ComeOrGo leaves the player free and calls back from its last animation instead.
 * Where a motion needs a crop, a pivot or a group, the thing is hung under a helper object, or a
 * likeness moves in its stead.
 */
#include "levels/common/motions.h"

#include <algorithm>
#include <utility>

#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double swing_time = 0.2;
constexpr double slide_time = 0.5;
constexpr double part_time = 0.7;
constexpr double held_depth = 1000;  // among the widgets
constexpr double lift_time = 0.4;
constexpr double shake_time = 0.4;

void SlideOff(Object half, double by) {
  const double x = half.Position().x;
  half.Animate(Property::X, {{0, softly, x}, {part_time, softly, x + by}});
  // It stays opaque for the first 0.35 seconds, so that the parting is seen, and fades in the
  // other 0.35.
  half.Animate(Property::Alpha, {{0, evenly, 1}, {part_time / 2, evenly, 1}, {part_time, evenly, 0}});
}

// Small things tilt to either side. A door or a chest stands too firmly for that, and rattles.
void Tilt(Story& story, Object thing, Vec size, Callback end) {
  constexpr double tilt = 0.1, rattle = 4, largest = 160;
  // The longer side decides: 90 by 170 rattles 4 units sideways, 160 by 160 still tilts by 0.1
  // radians. The size is a parameter because ShakeAsOne passes a bare group along with the size of
  // its first thing.
  const bool is_large = std::max(size.x, size.y) > largest;
  const double most = is_large ? rattle : tilt;
  thing.Animate(is_large ? Property::X : Property::Angle,
                {{0, softly, 0},
                 {shake_time / 3, softly, most},
                 {shake_time * 2 / 3, softly, -most},
                 {shake_time, softly, 0}},
                {}, {.offset = true});
  HoldPlayer(story, shake_time, std::move(end));
}

}  // namespace

void HoldPlayer(Story& story, double seconds, Callback end) {
  // The delay runs on the story's timers and not on an animation, so the callback does not depend
  // on the thing that moves.
  story.timers.Delay(seconds, story.locks.Until(std::move(end)));
}

void WaitForPieces(Story& story, double seconds, Callback arrived) {
  story.timers.Delay(seconds, story.locks.Until(std::move(arrived), Locks::Halves::Apart));
}

void ShowItemAtWork(Story& story, Object item, Object place, const AtWork& work, Callback end) {
  // The copy is added beside the place, so the item's position is converted to that parent first.
  const Vec from = item.PositionIn(place.Parent()), to = place.Position() + work.at;
  const Object copy = place.Parent().Add({.kind = Kind::Picture,
                                          .at = to,
                                          .size = work.size,
                                          .depth = 50,
                                          .input = false,
                                          .picture = item.Picture()});
  copy.Animate(Property::Position, {{0, softly, from.x, from.y}, {swing_time, softly, to.x, to.y}});
  // The copy begins at the default width of 90: for a work size of 180 the scale starts at 0.5 and
  // reaches 1 on arrival. The width must not be 0.
  const double in_hand = AtWork().size.x / work.size.x;
  copy.Animate(Property::Scale, {{0, softly, in_hand, in_hand}, {swing_time, softly, 1, 1}});
  copy.Animate(Property::Angle, {{0, evenly, 0},
                                 {swing_time, softly, 0.3},
                                 {2 * swing_time, softly, -0.3},
                                 {3 * swing_time, softly, 0}});
  copy.Animate(Property::Alpha,
               {{0, evenly, 1}, {3 * swing_time, evenly, 1}, {3.4 * swing_time, speeding_up, 0}},
               [copy] { copy.Delete(); });
  // The work ends at 0.6 seconds, while the copy would fade until 0.68. If the item's own picture
  // is to stay, the copy goes before end() so that the two are not seen together. Visible() is
  // asked after end(), which may have hidden the place.
  HoldPlayer(story, 3 * swing_time, [copy, place, stays = work.stays, end = std::move(end)] {
    if (stays) copy.Delete();
    end();
    if (!place.Visible()) copy.Delete();  // something else is there by now
  });
}

void ComeOrGo(Story& story, Object thing, const Movement& movement, bool comes, Callback end) {
  constexpr double seen_until = 0.75;  // of the way
  story.rules.gates.ShowDeed(movement.after + movement.seconds);
  // Everything turns and scales around the hinge object. For a thing 200 wide and left_edge this
  // is 100 to the left of its middle, so that edge stands still while the rest narrows.
  const Vec to_hinge = {movement.hinge.x * thing.Size().x / 2, movement.hinge.y * thing.Size().y / 2};
  const Vec size = thing.Size(), way_into = {movement.into.x * size.x, movement.into.y * size.y};
  const Object place = thing.Parent().Add({.at = thing.Position(), .depth = thing.Depth()});
  // The crop sits on place, which does not move, so the thing vanishes at the edge as the hinge
  // carries it across.
  if (movement.into != Vec()) place.SetCrop(Rect::Centred(size));
  place.After(movement.after, [&story, sound = movement.sound] { story.PlaySound(sound); });
  const Vec at = to_hinge, to = at + movement.by + way_into;
  const Object hinge = place.Add({.at = at});
  thing.AttachTo(hinge, true);
  const double all = movement.seconds, away = movement.fades ? 0 : 1;
  // Coming is going played backwards. With 0.8 seconds and no wait, the key at 0.6 moves to 0.2;
  // the times then fall, which is why animate reverses the keys.
  const auto way = [&](double time) { return movement.after + (comes ? all - time : time); };
  const auto animate = [&](Property property, Keys keys, Callback arrived = {}) {
    if (comes) std::ranges::reverse(keys);
    if (movement.after > 0) {
      // The first key is doubled at time 0, so that the thing rests in its first state during the
      // wait.
      keys.insert(keys.begin(), keys.front());
      keys.front().time = 0;
    }
    hinge.Animate(property, std::move(keys), std::move(arrived));
  };
  animate(Property::Position, {{way(0), softly, at.x, at.y}, {way(all), softly, to.x, to.y}});
  animate(Property::Angle, {{way(0), softly, 0}, {way(all), softly, movement.turns}});
  animate(Property::Scale, {{way(0), softly, 1, 1}, {way(all), softly, movement.grows.x, movement.grows.y}});
  // This runs even when nothing fades, with alpha 1 throughout, because its arrival calls end().
  // The thing still hangs under place at that moment; place is deleted only afterwards.
  animate(Property::Alpha,
          {{way(0), evenly, 1}, {way(seen_until * all), evenly, 1}, {way(all), evenly, away}},
          [place, stays = movement.stays, end = std::move(end)] {
            end();
            if (!stays) place.Delete();
          });
}

void OpenUp(Story& story, Object thing, const Movement& movement, Callback end) {
  // The likeness is taken while the thing is still visible. The thing itself keeps its parent and
  // place, and only the likeness is moved and deleted.
  const Object seen = thing.Parent().AddLikeness(thing);
  thing.SetVisible(false);
  ComeOrGo(story, seen, movement, false, [seen] { seen.Delete(); });
  HoldPlayer(story, movement.seconds, std::move(end));
}

void LiftAway(Story& story, Object thing, Callback end) {
  const double y = thing.Position().y;
  thing.Animate(Property::Y, {{0, speeding_up, y}, {lift_time, speeding_up, y - 24}});
  thing.Animate(Property::Alpha, {{0, evenly, 1}, {lift_time, speeding_up, 0}});
  HoldPlayer(story, lift_time, [thing, y, end = std::move(end)] {
    // end() comes before the thing is put back, or it would show at its old place for a moment
    // before the story removes it.
    end();
    thing.SetY(y).SetAlpha(1);  // seen again only if it is still there
  });
}

void Slide(Story& story, Object thing, Vec to, double angle, Callback end) {
  thing.Animate(Property::Position, {{slide_time, softly, to.x, to.y}});
  thing.Animate(Property::Angle, {{slide_time, softly, angle}});
  HoldPlayer(story, slide_time, std::move(end));
}

void SlideApart(Story& story, const std::vector<std::string>& halves, const std::vector<std::string>& between,
                Callback end) {
  // The first name goes left by its own width and any later one right, so the left half must be
  // listed first.
  double side = -1;
  for (const std::string& name : halves) {
    const Object half = story.scene[name];
    SlideOff(half, side * half.Size().x);
    side = 1;
  }
  for (const std::string& name : between) story.scene[name].FadeTo(0, part_time / 3);
  HoldPlayer(story, part_time, std::move(end));
}

void BreakApart(Story& story, Object thing, Callback end) {
  // width is half of the thing: at 100 across, the left crop runs from -50 to 0, the right from 0
  // to 50, and each half slides 50 outwards.
  const double width = thing.Size().x / 2, height = thing.Size().y;
  for (const double side : {-1.0, 1.0}) {
    const Object half = thing.Parent().AddLikeness(thing);
    half.SetCrop(Rect{side < 0 ? -width : 0, -height / 2, width, height});
    SlideOff(half, side * width);
  }
  thing.SetVisible(false);
  HoldPlayer(story, part_time, std::move(end));
}

void AnswerAs(Story& story, Object thing, std::vector<std::string> places) {
  thing.On(Touch::Press, [&story, places = std::move(places)](const Object& pressed) {
    for (const std::string& name : places) {
      // The places are looked up at each press, so the answer follows their present state, and the
      // order of the names decides between several open ones.
      const Object place = story.scene.Find(name);
      const bool is_open = place.Active() && place.Visible() && place.Input();
      if (is_open) return place.Get(Touch::Press)(place);
    }
    Shake(story, pressed);
  });
}

void ShowWithin(Rect part, const std::vector<Object>& things) {
  // The list must not be empty. The first thing gives the window its parent and depth.
  const Object first = things.front();
  const Object window = first.Parent().Add({.depth = first.Depth()}).SetCrop(part);
  for (const Object& thing : things) thing.AttachTo(window, true);
}

void AnswerTap(Story& story, Object thing, std::string_view remark, std::string_view sound) {
  story.PlaySound(sound);
  if (!remark.empty()) story.rules.remarks.Show(remark);
  Shake(story, thing);
}

Object AddLightBehind(Object thing, std::string name) {
  constexpr double just_behind = 0.001;
  return thing.Parent().Add({.name = std::move(name),
                             .kind = Kind::Picture,
                             .at = thing.Position(),
                             .size = thing.Size() * 1.7,
                             .depth = thing.Depth() - just_behind,
                             .alpha = 0,
                             .input = false,
                             .picture = "frame:glow"});
}

void MakeDraggable(Story& story, Object thing, Cursor cursor, std::function<bool()> use, Callback lifted) {
  const Object home = thing.Parent();
  const double depth = thing.Depth();
  thing.SetDraggable(true);
  story.ShowCursorOver(thing, cursor);
  // It is held over the widgets too.
  thing.On(Touch::DragStart, [&story, lifted = std::move(lifted)](const Object& object) {
    object.AttachTo(story.interface_hub, true).SetDepth(held_depth);
    story.PlaySound("lift");
    if (lifted) lifted();
  });
  thing.On(Touch::Drop, [&story, home, depth, at = thing.Position(), reach = thing.Area(),
                         use = std::move(use)](const Object& object) {
    // Its home may have moved on meanwhile.
    const Vec dropped = object.AttachTo(home, true).SetDepth(depth).Position();
    // Measured before use(), which may move the thing. With its place at 300, a drop at 320 is an
    // offset of 20; if reach contains that, the item was merely put back and no refusal is shown.
    const bool is_laid_back = reach.Contains(object.PositionIn(home) - at);
    const bool is_used = use();
    if (object.Position() == dropped) object.SetPosition(at);  // unless the use has found a place for it
    if (is_used) return story.SetCursor(Cursor::Default);      // what is gone by now is never left
    if (!is_laid_back) story.rules.remarks.RefuseItem();
  });
}

void Hop(Story& story, Object thing, Callback end) {
  constexpr double hop_time = 0.6, height = 15;
  thing.Animate(Property::Y,
                {{0, slowing_down, 0}, {hop_time / 2, slowing_down, -height}, {hop_time, speeding_up, 0}}, {},
                {.offset = true});
  HoldPlayer(story, hop_time, std::move(end));
}

void Shake(Story& story, Object thing, Callback end) {
  Tilt(story, thing, thing.Size(), std::move(end));
}

void ShakeAsOne(Story& story, const std::vector<Object>& things) {
  const Object first = things.front(), around = first.Parent();
  // The group stands at the first thing's position, so a tilt turns them all around that point.
  const Object whole = around.Add({.at = first.Position(), .depth = first.Depth()});
  for (const Object& thing : things) thing.AttachTo(whole, true);
  Tilt(story, whole, first.Size(), [things, around, whole] {
    // They return to their parent before the group is deleted, so none of them hangs under it by
    // then.
    for (const Object& thing : things) thing.AttachTo(around, true);
    whole.Delete();
  });
}

}  // namespace wendlecott
