#include "levels/common/stage.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>
#include <utility>

#include "core/names.h"
#include "levels/common/story.h"
#include "levels/common/things.h"

namespace wendlecott {

namespace {

// The part of the field that is never under the item bar or the buttons.
constexpr Rect room_area = {70, 60, 884, 520};
constexpr double gate_size = 132;
constexpr double person_size = 170;
constexpr double thing_size = 84;
constexpr double item_size = 240;  // in its own panel
constexpr double copy_size = 42;
constexpr Vec exit_size = {120, 76};
constexpr Vec exit_places[] = {{938, 540}, {86, 540}, {938, 90}, {86, 90}, {512, 560}, {512, 50}};

enum class Role { Gate, Exit, Person, Thing, Spot };

struct Prop {
  std::string name;
  Role role;
  std::optional<Vec> at = {};
  bool later = false;  // not there at first, whatever the rows say
};

class Stage {
 public:
  Stage(Story& story, const PlaceTable& table, const std::string& room)
      : story_(story), table_(table), room_(room), short_name_(GetObjectName(room)) {
    LookAhead();
  }

  void Set() {
    if (!room_.empty()) SetRoom();
    for (const CloseUpRow& row : table_.closeups) SetCloseUp(row);
    AddTheRest();
  }

 private:
  template <typename Visitor>
  void ForEachChanges(Visitor&& visit) const {
    for (const PickupRow& row : table_.pickups) visit(row.in_room), visit(row.in_closeup);
    for (const UseRow& row : table_.uses) visit(row.in_bar), visit(row.in_room), visit(row.in_closeup);
    for (const LookRow& row : table_.looks) visit(row.at_once), visit(row.in_room);
    for (const PlaceTable::AfterRow& row : table_.after) visit(row.in_room), visit(row.in_closeup);
  }

  // What is shown or enabled later is away at first.
  void LookAhead() {
    ForEachChanges([this](const Changes& changes) {
      for (const Change& change : changes) {
        if (change.what == Change::What::Show || change.what == Change::What::Enable ||
            (change.what == Change::What::Alpha && change.value > 0)) {
          later_.insert(change.object);
        }
      }
    });
    for (const GateRow& row : table_.gates) {
      if (!row.opened_by.empty()) later_.insert(row.gate);
    }
  }

  // Whether a thing belongs to a close-up, by its name.
  bool LiesIn(std::string_view name, const CloseUpRow& row) const {
    const std::string_view closeup =
        room_.empty() ? std::string_view(row.name).substr(11) : GetObjectName(row.name);
    return GetObjectName(name).starts_with(Join(closeup, "_"));
  }
  bool LiesInRoom(std::string_view name) const {
    return std::none_of(table_.closeups.begin(), table_.closeups.end(),
                        [&](const CloseUpRow& row) { return LiesIn(name, row); });
  }

  std::vector<Prop> PropsWhere(const std::function<bool(std::string_view)>& here) const {
    std::vector<Prop> props;
    const auto add = [&](const std::string& name, Role role) {
      const bool known =
          std::any_of(props.begin(), props.end(), [&](const Prop& prop) { return prop.name == name; });
      if (!known && here(name)) props.push_back({name, role});
    };
    for (const PickupRow& row : table_.pickups) add(row.object, Role::Thing);
    for (const UseRow& row : table_.uses) add(row.place, Role::Spot);
    for (const LookRow& row : table_.looks) add(row.object, Role::Thing);
    for (const TapRow& row : table_.taps) add(row.place, Role::Spot);
    for (const NoteRow& row : table_.notes) add(row.object, Role::Thing);
    return props;
  }

  void SetRoom() {
    const Object room = story_.scene[room_];
    const Vec middle = {Screen::field_width / 2, Screen::field_height / 2};
    const Vec screen = {Screen::wide_width, Screen::field_height};
    room.Add({.kind = Kind::Picture,
              .at = middle,
              .size = screen,
              .depth = -20,
              .input = false,
              .picture = table_.backdrop});
    const std::vector<Vec> behind = Spread(static_cast<int>(table_.scenery.size()), {-171, 40, 1366, 560});
    for (std::size_t i = 0; i < behind.size(); ++i) {
      room.Add({.kind = Kind::Picture,
                .at = behind[i],
                .size = {230, 230},
                .depth = -10,
                .alpha = 0.35,
                .input = false,
                .picture = table_.scenery[i]});
    }

    std::vector<Prop> props;
    for (const CloseUpRow& row : table_.closeups) {
      props.push_back({Join("gzz_", short_name_, "_", GetObjectName(row.name)), Role::Gate});
    }
    std::size_t exits = 0;
    for (const GateRow& row : table_.gates) {
      if (GetObjectPrefix(row.gate) != "grm") {
        props.push_back({row.gate, Role::Gate, row.at});
      } else {
        AddProp(room, {row.gate, Role::Exit}, row.at.value_or(exit_places[exits++ % std::size(exit_places)]));
      }
    }
    for (const TalkRow& row : table_.talks) props.push_back({row.object, Role::Person, row.at});
    for (Prop& prop : PropsWhere([this](std::string_view name) { return LiesInRoom(name); }))
      props.push_back(prop);
    if (!table_.collectible.empty()) props.push_back({Join("spr_", short_name_, "_collect"), Role::Thing});
    if (!table_.morph.empty())
      props.push_back({Join("spr_", short_name_, "_collect_morph_item"), Role::Thing});
    Arrange(room, props, room_area);
    for (const CloseUpRow& row : table_.closeups) LeaveInSight(room, row);
    if (!table_.morph.empty()) AddMorph(room);
  }

  // What the player is done with stays in the picture when its gate goes.
  void LeaveInSight(Object room, const CloseUpRow& row) const {
    const std::string gate = Join("gzz_", short_name_, "_", GetObjectName(row.name));
    room.Add({.kind = Kind::Picture,
              .at = story_.scene[gate].Position(),
              .size = {gate_size, gate_size},
              .depth = -6,
              .alpha = 0.45,
              .input = false,
              .picture = LookUpThing(story_.platform.strings, GetObjectName(gate)).picture});
  }

  // The morphing item takes turns with something else.
  void AddMorph(Object room) const {
    const Object item = story_.scene[Join("spr_", short_name_, "_collect_morph_item")];
    const Object both = room.Add({.name = Join("obj_", short_name_, "_morph"), .at = item.Position()});
    const Object other = both.Add({.name = Join("obj_", short_name_, "_replace_morph_item"), .alpha = 0});
    other.Add(
        {.kind = Kind::Picture,
         .size = item.Size(),
         .input = false,
         .picture = LookUpThing(story_.platform.strings, Join(short_name_, "_replace_morph_item")).picture});
    item.SetPosition({}).AttachTo(both.Add({.name = Join("obj_", short_name_, "_collect_morph_item")}));
  }

  void SetCloseUp(const CloseUpRow& row) {
    const Object closeup = story_.scene[row.name];
    closeup.SetSize(row.size);
    // Above the ground of the frame.
    closeup.Add({.kind = Kind::Picture,
                 .size = row.size,
                 .depth = room_.empty() ? -20.0 : -9.0,
                 .input = false,
                 .picture = row.backdrop});
    std::vector<Prop> props = PropsWhere([&](std::string_view name) { return LiesIn(name, row); });
    for (const SearchRow& search : table_.searches) {
      if (search.closeup != row.name) continue;
      const std::string name(GetObjectName(row.name));
      for (const auto& thing : search.Things()) props.push_back({thing.object, Role::Thing, {}, true});
      if (!search.gives.empty()) props.push_back({Join("spr_", name, "_win"), Role::Thing, Vec{}, true});
    }
    if (row.coin > 0) props.push_back({CoinOf(row), Role::Thing});
    Rect area = {-row.size.x / 2 + 30, -row.size.y / 2 + 24, row.size.x - 60, row.size.y - 60};
    if (room_.empty()) {
      // The item itself lies on the left, what can be done with it on the right.
      const std::string_view item = GetObjectName(GetObjectName(row.name));
      closeup.Add({.name = Join("spr_", item, "_body"),
                   .kind = Kind::Picture,
                   .at = {area.x + item_size / 2, 0},
                   .size = {item_size, item_size},
                   .depth = -5,  // over the panel's frame
                   .input = false,
                   .picture = LookUpThing(story_.platform.strings, item).picture});
      area.x += item_size, area.w -= item_size;
    } else {
      // What the player has come close to.
      closeup.Add({.kind = Kind::Picture,
                   .size = {row.size.y * 0.8, row.size.y * 0.8},
                   .depth = -8,
                   .alpha = 0.3,
                   .input = false,
                   .picture = LookUpThing(story_.platform.strings, GetObjectName(row.name)).picture});
    }
    Arrange(closeup, props, area);
  }

  std::optional<Vec> PlaceOf(std::string_view name) const {
    for (const PlaceTable::PlacedRow& row : table_.placed) {
      if (row.object == name) return row.at;
    }
    return {};
  }

  void Arrange(Object parent, std::vector<Prop> props, Rect area) {
    for (Prop& prop : props) {
      if (const std::optional<Vec> at = PlaceOf(prop.name)) prop.at = at;
    }
    const auto free = std::count_if(props.begin(), props.end(), [](const Prop& prop) { return !prop.at; });
    const std::vector<Vec> places = Spread(static_cast<int>(free), area);
    auto next = places.begin();
    for (const Prop& prop : props) AddProp(parent, prop, prop.at ? *prop.at : *next++);
  }

  void AddProp(Object parent, const Prop& prop, Vec at) {
    const bool is_coin =
        std::any_of(table_.closeups.begin(), table_.closeups.end(),
                    [&](const CloseUpRow& row) { return row.coin > 0 && CoinOf(row) == prop.name; });
    const Thing thing = LookUpThing(story_.platform.strings, is_coin ? "coin" : GetObjectName(prop.name));
    const bool later = prop.later || later_.contains(prop.name);
    Looks looks = {.name = prop.name,
                   .kind = Kind::Picture,
                   .at = at,
                   .active = !later,
                   .visible = !later,
                   .input = !later,
                   .picture = thing.picture,
                   .label = thing.name};
    switch (prop.role) {
      case Role::Gate:
        looks.size = {gate_size, gate_size};
        return AddGate(parent, std::move(looks));
      case Role::Person:
        looks.size = {person_size, person_size};
        looks.depth = 4;
        break;
      case Role::Exit:
        looks.size = exit_size;
        looks.depth = 5;
        if (looks.picture.empty()) looks.picture = at.x < Screen::field_width / 2 ? "⬅️" : "➡️";
        return AddGate(parent, std::move(looks));
      case Role::Thing:
        looks.size = {thing_size, thing_size};
        break;
      case Role::Spot:
        looks.size = {thing_size * 1.2, thing_size * 1.2};
        break;
    }
    if (looks.picture.empty()) looks.picture = "frame:tile";
    const Object object = parent.Add(std::move(looks));
    if (prop.role == Role::Spot) {
      object.Add({.kind = Kind::Picture,
                  .size = {thing_size * 1.35, thing_size * 1.35},
                  .depth = 1,
                  .alpha = 0.6,
                  .input = false,
                  .picture = "frame:ring"});
    }
  }

  // The light behind a gate comes with the pointer; the gate's own object stays without a picture.
  static void AddGate(Object parent, Looks looks) {
    const Vec size = looks.size;
    const std::string picture = std::exchange(looks.picture, {}), label = std::exchange(looks.label, {});
    const Object gate = parent.Add(std::move(looks));
    gate.Add({.name = Join(gate.Name(), "_focus"),
              .kind = Kind::Picture,
              .size = size * 1.7,
              .depth = -1,
              .alpha = 0,
              .input = false,
              .picture = "frame:glow"});
    gate.Add({.kind = Kind::Picture, .size = size, .input = false, .picture = picture, .label = label});
  }

  // What is only ever changed: small copies of things beside the way to their close-up, clips, and nameless
  // bits of scenery that have no picture here.
  void AddTheRest() {
    std::set<std::string> names;
    ForEachChanges([&](const Changes& changes) {
      for (const Change& change : changes) names.insert(change.object);
    });
    const auto add_clips = [&](const std::vector<Play>& plays) {
      for (const Play& play : plays) names.insert(play.object);
    };
    for (const UseRow& row : table_.uses) add_clips(row.plays);
    for (const LookRow& row : table_.looks) add_clips(row.plays);
    for (const TapRow& row : table_.taps) add_clips(row.plays);

    std::map<std::string, int> beside;
    for (const std::string& name : names) {
      if (story_.scene.Find(name)) continue;
      const Object home = HomeOf(name);
      const Object gate = GateBeside(name);
      const Thing thing = LookUpThing(story_.platform.strings, GetObjectName(name));
      const bool later = later_.contains(name);
      if (home && gate && !thing.picture.empty() && !IsHidden(name)) {
        const double angle = 2.4 * beside[gate.Name()]++;
        const Vec at = gate.Position() + Vec{std::cos(angle), std::sin(angle)} * (gate_size * 0.52);
        home.Add({.name = name,
                  .kind = Kind::Picture,
                  .at = at,
                  .size = {copy_size, copy_size},
                  .depth = 2,
                  .visible = !later,
                  .input = false,
                  .picture = thing.picture});
      } else if (home) {
        home.Add({.name = name, .at = PlaceOf(name).value_or(Vec()), .visible = !later, .input = false});
      }
    }
  }

  // A copy of something that is not to be seen yet, not even in its close-up.
  bool IsHidden(std::string_view copy) const {
    return later_.contains(Join("spr_", GetObjectName(GetObjectName(copy))));
  }
  Object HomeOf(std::string_view name) const {
    for (const CloseUpRow& row : table_.closeups) {
      if (LiesIn(name, row)) return story_.scene[row.name];
    }
    return room_.empty() ? Object() : story_.scene[room_];
  }
  Object GateBeside(std::string_view name) const {
    const std::string_view inside =
        GetObjectName(GetObjectName(name));  // "roses_hose" of "spr_park_roses_hose"
    for (const CloseUpRow& row : table_.closeups) {
      const std::string_view closeup = GetObjectName(row.name);
      if (!room_.empty() && inside.starts_with(Join(closeup, "_")))
        return story_.scene.Find(Join("gzz_", short_name_, "_", closeup));
    }
    return {};
  }

  Story& story_;
  const PlaceTable& table_;
  const std::string& room_;
  std::string short_name_;
  std::set<std::string, std::less<>> later_;
};

}  // namespace

std::vector<Vec> Spread(int count, Rect area) {
  std::vector<Vec> places;
  if (count <= 0) return places;
  const int columns = std::max(1, static_cast<int>(std::ceil(std::sqrt(count * area.w / area.h))));
  const int rows = (count + columns - 1) / columns;
  for (int i = 0; i < count; ++i) {
    const int row = i / columns;
    const int in_row = row == rows - 1 ? count - row * columns : columns;
    places.push_back({area.x + area.w * (i % columns + 0.5) / in_row, area.y + area.h * (row + 0.5) / rows});
  }
  return places;
}

void SetStage(Story& story, const PlaceTable& table, const std::string& room) {
  Stage(story, table, room).Set();
}

}  // namespace wendlecott
