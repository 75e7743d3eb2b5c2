/*
 * Gives the things of a site their cursor and the name told by the pointer. BindPointing makes one
 * Pointing for the call and lets it bind the rows of each corner. Names are looked up once, at
 * binding, and the handlers hold their own copies, so they don't need the Pointing later. The way
 * to a close-up is different: it chooses among its names while the pointer is over it, by asking
 * the presence.
 */
#include "levels/common/pointing.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "services/rules.h"

namespace wendlecott {

namespace {

class Pointing {
 public:
  explicit Pointing(Site& site) : site_(site), story_(site.story) {}

  void Bind(const Corner& corner) {
    for (const PickupRow& row : corner.pickups) {
      const std::string object = corner.ObjectOf(row), called = NameOf({object, ItemOf(row)});
      PointOut(object, Cursor::Get, called);
      // A row with a place in seen_at has a copy as well, which shares the name but shows the
      // loupe, not the taking.
      if (row.seen_at.at) {
        PointOut(CopyOf(corner, GetObjectName(row.event), site_.name), Cursor::Loupe, called);
      }
    }
    for (const UseRow& row : corner.uses) PointOut(corner.ObjectOf(row), Cursor::Use);
    for (const LookRow& row : corner.looks) {
      PointOut(corner.ObjectOf(row), row.person ? Cursor::DialogCharacter : Cursor::Hand);
    }
    for (const NoteRow& row : corner.notes) {
      const std::string called = NameOf({corner.ObjectOf(row)});
      PointOut(corner.ObjectOf(row), Cursor::Loupe, called);
      if (row.seen_at.at) PointOut(CopyOf(corner, row.name, site_.name), Cursor::Loupe, called);
    }
    for (const TapRow& row : corner.taps) PointOut(row.object, Cursor::Hand);
    for (const auto& [door, things] : corner.Doors()) {
      const std::string way = corner.closeup ? site_.GateTo(*corner.closeup) : door;
      PointOut(door, Cursor::Use, NameOf({door, way}));
    }
    if (corner.closeup && !site_.ShowsItem()) PointOutWay(corner);
  }

 private:
  // The first name that one of these has, or the thing that looks like it.
  std::string NameOf(std::initializer_list<std::string_view> objects) const {
    const Strings& strings = story_.platform.strings;
    for (const std::string_view object : objects) {
      const std::string_view thing = GetObjectName(object);
      // For objects a and b the order is thing_a, inv_a, the same two for the twin of a, then b;
      // the first text that exists wins.
      for (const std::string_view called : {thing, story_.platform.album.Twin(thing)}) {
        for (const std::string_view kind : {"thing_", "inv_"}) {
          if (const std::string id = Join(kind, called); strings.Has(id)) return strings.Get(id);
        }
      }
    }
    // Reached when no text exists; the list must not be empty, as its last object names what is
    // missing in the log.
    const std::string_view last = *std::prev(objects.end());
    const std::string_view kind = last.starts_with("inv_") ? "inv_" : "thing_";
    story_.platform.log.Mistake(Join("there is no text ", kind, GetObjectName(last)));
    return {};
  }
  void PointOut(std::string_view object, Cursor cursor, const std::string& called) const {
    story_.PointOut(story_.scene[object], cursor, [called] { return called; });
  }
  void PointOut(std::string_view object, Cursor cursor) const { PointOut(object, cursor, NameOf({object})); }
  // What has happened to it last may give it another name.
  void PointOutWay(const Corner& corner) {
    const Strings& strings = story_.platform.strings;
    const Object way = story_.scene[site_.GateTo(*corner.closeup)];
    // The first entry has an empty time, which holds at once and for good, so the search below
    // finds at least this one.
    std::vector<std::pair<Presence::Time, std::string>> names = {{{}, NameOf({way.Name()})}};
    for (const SceneryRow& row : corner.closeup->seen) {
      const std::string called = Join("thing_", corner.name, "_", row.name);
      if (strings.Has(called)) names.push_back({{row.after, row.until}, strings.Get(called)});
    }
    story_.rules.gates.BindHover(way, Cursor::Loupe, [&site = site_, names = std::move(names)] {
      // Searched from the end, so when two rows of the close-up both hold now, the later one gives
      // the name.
      const auto now = std::ranges::find_if(names.rbegin(), names.rend(), [&site](const auto& called) {
        return site.presence.IsNow(called.first);
      });
      site.story.TellName(now->second);
    });
  }

  Site& site_;
  Story& story_;
};

}  // namespace

void BindPointing(Site& site) {
  Pointing pointing(site);
  for (const Corner& corner : site.corners) pointing.Bind(corner);
}

}  // namespace wendlecott
