#include <algorithm>
#include <functional>
#include <utility>

#include "levels/common/site.h"
#include "levels/common/things.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

class Pointing {
 public:
  explicit Pointing(Site& site) : site_(site), story_(site.story) {}

  void Bind(const Corner& corner) {
    for (const PickupRow& row : corner.pickups) {
      PointOut(corner.ObjectOf(row), Cursor::Get);
      if (row.seen_at.at) PointOutCopy(corner, GetObjectName(row.event), corner.ObjectOf(row));
    }
    for (const UseRow& row : corner.uses) PointOut(corner.ObjectOf(row), Cursor::Use);
    for (const LookRow& row : corner.looks) {
      PointOut(corner.ObjectOf(row), row.person ? Cursor::DialogCharacter : Cursor::Hand);
    }
    for (const NoteRow& row : corner.notes) {
      PointOut(corner.ObjectOf(row), Cursor::Loupe);
      if (row.seen_at.at) PointOutCopy(corner, row.name, corner.ObjectOf(row));
    }
    for (const TapRow& row : corner.taps) PointOut(row.object, Cursor::Hand);
    if (corner.closeup && !site_.ShowsItem()) PointOutWay(corner);
  }

 private:
  std::string NameOf(std::string_view object) const {
    std::string name = LookUpThing(story_.platform.strings, GetObjectName(object)).name;
    if (name.empty()) story_.platform.log.Mistake(Join("no name of ", object));
    return name;
  }
  void PointOut(std::string_view object, Cursor cursor) const {
    story_.PointOut(story_.scene[object], cursor, [name = NameOf(object)] { return name; });
  }
  // It is called as what it shows.
  void PointOutCopy(const Corner& corner, std::string_view thing, std::string_view object) const {
    story_.PointOut(story_.scene[CopyOf(corner, thing, site_.name)], Cursor::Loupe,
                    [name = NameOf(object)] { return name; });
  }
  // What has happened to it last may give it another name.
  void PointOutWay(const Corner& corner) {
    const Strings& strings = story_.platform.strings;
    const Object way = story_.scene[site_.GateTo(*corner.closeup)];
    std::vector<std::pair<Presence::Time, std::string>> names = {{{}, NameOf(way.Name())}};
    for (const SceneryRow& row : corner.closeup->seen) {
      const std::string called = Join("thing_", corner.name, "_", row.name);
      if (strings.Has(called)) names.push_back({{row.after, row.until}, strings.Get(called)});
    }
    story_.rules.gates.BindHover(way, Cursor::Loupe, [&site = site_, names = std::move(names)] {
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
