// What the player sees is what he hits, in every place of every chapter and from its first step to its last.
#include <gtest/gtest.h>

#include <map>

#include "core/names.h"
#include "levels/visit.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// A thing lies in itself too, as the walk upwards starts with the thing and not with its parent.
// An empty object lies in nothing.
bool LiesIn(Object thing, Object whole) {
  for (; thing; thing = thing.Parent()) {
    if (thing == whole) return true;
  }
  return false;
}

// The things of one place, from back to front, as they are drawn.
class Look {
 public:
  explicit Look(Object place) : scene_(*place.GetScene()) { Add(place); }

  // Each thing that answers a press, and what answers in its place at most points where it is seen.
  template <typename Visitor>
  void ForEachMissed(Visitor&& visit) const {
    for (std::size_t i = 0; i < seen_.size(); ++i) {
      const Object thing = seen_[i];
      // Things that answer neither a press nor a drag are not judged, but they stay in seen_
      // because they can hide others.
      if (!thing.Input() || !(thing.Get(Touch::Press) || thing.Draggable())) continue;
      int points = 0;
      std::map<std::string, int> others;
      // Tries 81 points in a grid that stays off the edges: for a thing 90 wide, x / 9.0 * 90 runs
      // from -40 to 40 in steps of 10.
      for (int x = -4; x <= 4; ++x) {
        for (int y = -4; y <= 4; ++y) {
          const Vec part = {x / 9.0 * thing.Size().x, y / 9.0 * thing.Size().y};
          const Vec point = Turned(part, thing.Angle()) + thing.OnField();
          // Points outside the drawn shape or under a later thing don't count, since nobody would
          // aim there for this thing.
          if (!IsSeenAt(i, point)) continue;
          ++points;
          const Object taker = scene_.TakerAt(point);
          const bool is_in_the_dark = taker.Picture().starts_with("#");
          // A press taken by a part of the thing, or by something that it is a part of, counts as
          // a hit. So does one taken by an object whose picture starts with "#".
          if (!is_in_the_dark && !LiesIn(taker, thing) && !LiesIn(thing, taker)) ++others[taker.Name()];
        }
      }
      for (const auto& [other, missed] : others) {
        // Strictly more than half, counted for each taker by itself: of 40 seen points, 21 taken
        // by one other thing are reported and 20 are not, nor are 15 and 15 taken by two.
        if (missed * 2 > points) visit(thing.Name(), other, missed, points);
      }
    }
  }

 private:
  // Turns an offset within the thing into one on the field; a quarter turn takes (1, 0) to (0,
  // -1). It has to agree with FromField, which Covers uses for the way back.
  static Vec Turned(Vec part, double angle) {
    return {part.x * std::cos(angle) + part.y * std::sin(angle),
            part.y * std::cos(angle) - part.x * std::sin(angle)};
  }
  // Adds an object before its children, which gives the order from back to front that IsSeenAt
  // relies on. An object that is inactive, fainter than one half or scaled to nothing drops out
  // with all that is in it.
  void Add(Object object) {
    const bool is_seen = object.Visible() && object.Alpha() >= 0.5 && !(object.Scale() == Vec());
    if (!object.Active() || !is_seen) return;
    const std::string& picture = object.Picture();
    // Objects without a picture, plain colours, frames and the pictures of places are not listed,
    // so they neither get judged nor hide anything. Their children are still visited.
    const bool is_thing = !picture.empty() && picture[0] != '#' && !picture.starts_with("frame:") &&
                          !picture.starts_with("pictures/places");
    if (is_thing) seen_.push_back(object);
    for (const Object child : object.Children()) Add(child);
  }
  bool Covers(Object thing, Vec point) const {
    const Vec part = thing.FromField(point), size = thing.Size();
    return std::abs(part.x) <= size.x / 2 && std::abs(part.y) <= size.y / 2 &&
           scene_.covers(thing.Picture(), size, part);
  }
  // Only things later in seen_ can hide this one, so the search starts right behind it.
  bool IsSeenAt(std::size_t thing, Vec point) const {
    return Covers(seen_[thing], point) &&
           std::none_of(seen_.begin() + static_cast<std::ptrdiff_t>(thing) + 1, seen_.end(),
                        [&](Object above) { return Covers(above, point); });
  }

  Scene& scene_;
  std::vector<Object> seen_;
};

class SeenThings : public testing::TestWithParam<const char*> {};

TEST_P(SeenThings, AreHit) {
  Visit visit(GetParam(), "", "");
  Story& story = visit.GetStory();
  const Object layer = story.scene.AddLayer("looked_at", 1e6);
  std::map<std::string, std::string> missed;
  const auto look_at = [&](const std::string& name) {
    const Object place = story.scene.Find(name);
    // A hint may leave its close-up or inner place empty, and a name that isn't in the scene is
    // passed over.
    if (!place) return;
    story.events.FireIn(name);
    place.SetPosition({}).SetAlpha(1).Switch(true).AttachTo(layer);
    if (!name.starts_with("rm_")) place.SetPosition({512, 364});
    Look(place).ForEachMissed([&](const std::string& thing, const std::string& other, int count, int of) {
      // The first count is kept for each pair of things, so a miss that lasts through many steps
      // is reported once.
      missed.try_emplace(Join(name, ": ", thing, " -> ", other),
                         Join(std::to_string(count), " of ", std::to_string(of)));
    });
    story.rooms.Store(name);
  };
  for (const Step& step : story.progress.steps) {
    // The collections get the event first. Only one that they don't take is set done and fired
    // here.
    if (!story.rules.collections.Take(step.event)) {
      story.progress.SetDone(step.event);
      story.events.FireSoon(step.event);
    }
    story.events.FireIn("instant");
    const HintRecord* hint = story.rules.steps.HintOf(step.event);
    if (!hint) continue;
    // The places are looked at after the step is done, so they show what the step has left behind.
    for (const std::string& place : {hint->room, hint->closeup, hint->inner}) {
      if (place.starts_with("rm_") || place.starts_with("zz_")) look_at(place);
    }
  }
  // Misses are gathered over the whole chapter and reported at its end, so one run shows them all.
  for (const auto& [what, count] : missed) ADD_FAILURE() << what << " at " << count;
}

INSTANTIATE_TEST_SUITE_P(Chapters, SeenThings, testing::Values("level1", "level2", "level3", "levelext"));

}  // namespace
}  // namespace wendlecott
