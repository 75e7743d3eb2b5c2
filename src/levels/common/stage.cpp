/*
 * Turns the table of a place into objects in the scene, one room or close-up at a time. The rows
 * of a corner are first gathered as props, each with a name, a size to fall back on and perhaps a
 * spot. Arrange then settles where each prop goes, and AddProp makes its object. Steps that look
 * these objects up by name, such as hanging things on doors or pairing the morphing item, must
 * come after Arrange. Small copies of what lies in a close-up skip the props and go straight into
 * the room.
 */
#include "levels/common/stage.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr Vec screen = Screen::wide_size;
constexpr Vec middle = Screen::middle;

// The part of the field that is never under the item bar or the buttons.
constexpr Rect room_area = {70, 60, 884, 520};
constexpr double way_size = 132;
constexpr double exit_size = 90;
constexpr double person_size = 170;
constexpr double thing_size = 84;
constexpr double place_size = 100;
constexpr double item_size = 240;  // in its own panel
constexpr double copy_size = 42;
constexpr double coin_copy_size = 24;

// So many places in an area, in rows.
std::vector<Vec> Spread(int count, Rect area) {
  std::vector<Vec> places;
  if (count <= 0) return places;
  // The columns follow the shape of the area, which keeps the cells roughly square. Six places in
  // 884 by 520 give a root of about 3.2, so 4 columns and 2 rows.
  const int columns = std::max(1, static_cast<int>(std::ceil(std::sqrt(count * area.w / area.h))));
  const int rows = (count + columns - 1) / columns;
  for (int i = 0; i < count; ++i) {
    const int row = i / columns;
    // A last row with fewer places spreads them over the full width. With 6 places in 4 columns it
    // holds 2, at a quarter and at three quarters of the width.
    const int in_row = row == rows - 1 ? count - row * columns : columns;
    places.push_back({area.x + area.w * (i % columns + 0.5) / in_row, area.y + area.h * (row + 0.5) / rows});
  }
  return places;
}

class Stage {
 public:
  explicit Stage(const Site& site) : story_(site.story), site_(site), table_(site.table) {}

  void Set() {
    for (const Corner& corner : site_.corners) corner.closeup ? SetCloseUp(corner) : SetRoom(corner);
  }

 private:
  // What is known of an object before it is made. A prop whose place has no position gets one in
  // Arrange.
  struct Prop {
    std::string name;
    Spot place = {};
    // The side of a square, used when the place names no size of its own.
    double size;
    std::optional<Rect> area = {};
    std::string thing = {};    // whose looks it has, when not its own
    std::string picture = {};  // when it has no drawing of its own name
    double depth = 0;
    bool is_way = false;
    bool is_scenery = false;
    bool is_hidden = false;  // a collectors' thing: no name gives it away
    // Set for an item left at a place: it is made square, rests on the ground there and takes no
    // input.
    bool stands = false;
  };

  void SetRoom(const Corner& corner) {
    const Object room = story_.scene[site_.room];
    AddPicture(room, middle, screen, -20, table_.backdrop);
    // Lies between the backdrop at -20 and the props, which are at 0 unless told otherwise.
    // Without input, flames and mist don't catch presses.
    const Object moving = room.Add({.depth = -12, .input = false});
    for (const Flame& flame : table_.flames) AddFlicker(moving, flame);
    if (table_.mist) AddMist(moving);
    SpareWeakDevices(story_, room, moving);
    std::vector<Prop> props;
    AddWaysInside("", props);
    for (const WayRow& row : table_.ways) {
      if (row.by_itself) continue;
      const bool is_exit = LeadsToRoom(row);
      // A way behind a close-up takes the spot of the way to that close-up, and the depth tells
      // them apart. With an empty name CornerOf gives the room, which has no close-up, so the
      // row's own spot counts.
      const CloseUpRow* before = site_.CornerOf(row.behind).closeup;
      const Spot place = before ? before->at : row.at;
      props.push_back({.name = GateOf(row, site_.name),
                       .place = place,
                       .size = is_exit ? exit_size : way_size,
                       .picture = row.picture,
                       .depth = is_exit ? Nearer::way_to_room : (before ? Nearer::way_behind : 0),
                       .is_way = true});
    }
    AddRows(corner, props);
    const std::string morph = corner.NameOf("collect_morph_item");
    if (!table_.collectible.empty()) {
      props.push_back(
          {.name = corner.Coin(), .place = table_.collectible_at, .size = thing_size, .is_hidden = true});
    }
    if (!table_.morph.empty())
      props.push_back({.name = morph, .place = table_.morph_at, .size = thing_size, .is_hidden = true});
    Arrange(room, props, room_area);
    HangUp(corner);
    // Comes last, because the item must exist and have its final position before it gets a new
    // parent.
    if (!table_.morph.empty()) AddMorph(room, story_.scene[morph]);
  }

  // The ways to close-ups that lie in the room itself, or in another close-up.
  void AddWaysInside(std::string_view closeup, std::vector<Prop>& props) const {
    for (const CloseUpRow& row : table_.closeups) {
      if (row.inside != closeup) continue;
      props.push_back(
          {.name = site_.GateTo(row), .place = row.at, .size = way_size, .area = row.area, .is_way = true});
    }
  }

  // The morphing item takes turns with something else.
  void AddMorph(Object room, Object item) const {
    // The pair takes over the position of the item, whose own position is then set to zero inside
    // it.
    const Object both = room.Add({.name = Join("obj_", site_.name, "_morph"), .at = item.Position()});
    const std::string other = Join(site_.name, "_replace_morph_item");
    both.Add({.name = Join("obj_", other), .alpha = 0})
        .Add({.kind = Kind::Picture, .size = item.Size(), .input = false, .picture = other});
    item.SetPosition({}).AttachTo(both.Add({.name = Join("obj_", site_.name, "_collect_morph_item")}));
  }

  void SetCloseUp(const Corner& corner) {
    const CloseUpRow& row = *corner.closeup;
    // Makes the close-up's object, so it must run before the scene is asked for it by name.
    site_.Define(row.name);
    const Object closeup = story_.scene[site_.CloseUpOf(row.name)];
    closeup.SetSize(row.size);
    // Above the ground of the frame.
    AddPicture(closeup, {}, row.size, -9, row.backdrop);
    // Positions count from the middle of the close-up. One of 600 by 400 gives an area that starts
    // at -270, -176 and is 540 by 340, which leaves a margin on each side.
    Rect area = {-row.size.x / 2 + 30, -row.size.y / 2 + 24, row.size.x - 60, row.size.y - 60};
    if (site_.ShowsItem()) {  // on the left; what can be done with it lies on the right
      AddPicture(closeup, {area.x + item_size / 2, 0}, {item_size, item_size}, -5, row.name,
                 corner.NameOf("body"));
      // Only props without a position feel this: of a width of 540, the item takes 240 and they
      // are spread over the other 300.
      area.x += item_size, area.w -= item_size;
    }
    std::vector<Prop> props;
    for (const PuzzleRow& puzzle : row.puzzles) {
      if (!puzzle.comes) continue;
      closeup.Add({.name = BoardOf(puzzle), .at = puzzle.at.at.value_or(Vec()), .depth = puzzle.at.depth});
    }
    AddRows(corner, props);
    AddWaysInside(row.name, props);
    if (row.search) {
      for (const CoverRow& cover : row.search->covers) {
        // A cover that is also searched for is added with the things below. Added here too, it
        // would give two props one name.
        if (std::ranges::count(row.search->things, cover.name) > 0) continue;
        props.push_back(
            {.name = corner.NameOf(cover.name), .size = thing_size, .picture = DrawnIn(row, cover.name)});
      }
      for (const std::string& thing : row.search->things) {
        props.push_back({.name = corner.NameOf(thing), .size = thing_size, .picture = DrawnIn(row, thing)});
      }
      if (!row.search->gives.empty()) {
        // The fixed place in the middle keeps the reward out of the spread, and it looks like the
        // item that it gives.
        props.push_back({.name = corner.NameOf("win"),
                         .place = {0, 0},
                         .size = thing_size,
                         .thing = std::string(GetObjectName(row.search->gives))});
      }
    }
    if (row.coin.number > 0) {
      props.push_back({.name = corner.Coin(),
                       .place = row.coin.at,
                       .size = thing_size,
                       .thing = "coin",
                       .is_hidden = true});
      // The spot of a close-up inside another one counts within that other one, so it can't tell
      // where in the room a copy would lie.
      if (row.inside.empty()) AddCopyOfCoin(corner);
    }
    Arrange(closeup, props, area);
    HangUp(corner);
  }

  // What is searched for is drawn with its place, or with the item that holds it.
  std::string DrawnIn(const CloseUpRow& row, std::string_view thing) const {
    // With a backdrop file called desk.svg, the thing "key" is drawn from
    // pictures/things/desk/key.svg.
    const std::string folder =
        site_.ShowsItem() ? row.name : std::filesystem::path(row.backdrop).stem().string();
    return Join("pictures/things/", folder, "/", thing, ".svg");
  }

  // What is on a door goes along with it.
  void HangUp(const Corner& corner) const {
    for (const auto& [door, things] : corner.Doors()) {
      for (const std::string& thing : things) story_.scene[thing].AttachTo(story_.scene[door], true);
    }
  }

  void AddRows(const Corner& corner, std::vector<Prop>& props) {
    // Several rows can name the same object. The first one counts, so the order of the loops below
    // decides whose place, size and looks it has. What is already in the scene is left as it is.
    const auto add = [&](Prop prop) {
      const bool is_known =
          std::any_of(props.begin(), props.end(), [&](const Prop& other) { return other.name == prop.name; });
      if (!is_known && !story_.scene.Find(prop.name)) props.push_back(std::move(prop));
    };
    for (const SceneryRow& row : corner.scenery) {
      add({.name = corner.NameOf(row.name),
           .place = row.at,
           .size = person_size,
           .picture = row.picture,
           .is_scenery = true});
    }
    for (const PickupRow& row : corner.pickups) {
      Spot at = row.at;
      // What the item has become is alone in its panel.
      if (site_.ShowsItem() && !at.at) at = {0, 0, item_size};
      const std::string thing = corner.ThingOf(row);
      add({.name = corner.ObjectOf(row), .place = at, .size = thing_size, .thing = thing});
      if (row.seen_at.at) AddCopy(corner, GetObjectName(row.event), row.seen_at, thing);
    }
    for (const UseRow& row : corner.uses) {
      const std::string name = corner.ObjectOf(row);
      add({.name = name, .place = row.at, .size = place_size, .area = row.area});
      if (!Stays(row)) continue;
      // The item that stays is a prop of its own at the row's place, under a name made from the
      // event. It takes no input, so the place itself still gets the presses.
      add({.name = PutThere(corner.name, row.event),
           .place = row.at,
           .size = thing_size,
           .thing = std::string(GetObjectName(ItemOf(row))),
           .depth = Nearer::left_there,
           .stands = true});
    }
    for (const LookRow& row : corner.looks) {
      add({.name = corner.ObjectOf(row),
           .place = row.at,
           .size = row.person ? person_size : thing_size,
           .area = row.area});
    }
    for (const NoteRow& row : corner.notes) {
      add({.name = corner.ObjectOf(row), .place = row.at, .size = thing_size});
      if (row.seen_at.at) AddCopy(corner, row.name, row.seen_at, GetObjectName(corner.ObjectOf(row)));
    }
    for (const TapRow& row : corner.taps) add({.name = row.object, .place = row.at, .size = place_size});
  }

  // A small one in the room, on the way to the close-up in which the thing lies.
  void AddCopy(const Corner& corner, std::string_view name, const Spot& place, std::string_view thing) const {
    // Only a close-up has a way in the room for a copy to lie on. For a row of the room itself the
    // mistake is logged and nothing is added.
    if (!corner.closeup) return story_.platform.log.Mistake(Join(name, " is no thing of a close-up"));
    const Vec size = place.size.x > 0 ? place.size : Vec{copy_size, copy_size};
    // The copy's position counts from the middle of the way to the close-up. Callers must pass a
    // place that has one, since it is read here without a check.
    AddPicture(story_.scene[site_.room], corner.closeup->at.at.value_or(Vec()) + *place.at, size,
               Nearer::small_copy + place.depth, std::string(thing), CopyOf(corner, name, site_.name));
  }
  // A coin is seen where it lies in there.
  void AddCopyOfCoin(const Corner& corner) const {
    const CloseUpRow& row = *corner.closeup;
    const Vec way = row.at.size.x > 0 ? row.at.size : Vec{way_size, way_size};
    const Vec inside = row.coin.at.at.value_or(Vec());
    // Unless the row says where, the coin's position is scaled from the close-up down to its way:
    // 150 in a width of 600 becomes 33 on a way 132 wide.
    const Vec at =
        row.coin.seen_at.at.value_or(Vec{inside.x / row.size.x * way.x, inside.y / row.size.y * way.y});
    AddCopy(corner, "collect", {at.x, at.y, coin_copy_size}, "coin");
  }

  // A position from the row comes first, then one known from the drawing, and what has neither is
  // spread over the area. The props are a copy, so the caller's list doesn't learn the places.
  void Arrange(Object parent, std::vector<Prop> props, Rect area) {
    for (Prop& prop : props) {
      if (prop.place.at) continue;
      // Replaces the whole place and not just its position, so size, depth and angle come from the
      // drawing as well.
      if (const auto drawn = story_.platform.shapes.DrawnAt(PictureOf(prop))) prop.place = *drawn;
    }
    // Counted only after the drawings were asked, so that the spread has exactly as many places as
    // the last loop takes from it.
    const auto free =
        std::count_if(props.begin(), props.end(), [](const Prop& prop) { return !prop.place.at; });
    const std::vector<Vec> places = Spread(static_cast<int>(free), area);
    auto next = places.begin();
    for (const Prop& prop : props) AddProp(parent, prop, prop.place.at ? *prop.place.at : *next++);
  }

  // A picture named by the row goes before the looks of another thing, and the object's own name
  // is the last resort.
  std::string PictureOf(const Prop& prop) const {
    std::string_view said = prop.picture.empty() ? prop.thing : prop.picture;
    if (said.empty()) said = GetObjectName(prop.name);
    return story_.platform.album.PictureOf(said);
  }

  void AddProp(Object parent, const Prop& prop, Vec at) {
    Vec size = prop.place.size.x > 0 ? prop.place.size : Vec{prop.size, prop.size};
    if (prop.stands) {  // items are square; this one stands on the ground of its place
      // In a place 60 wide and 100 high the side is 60, and the item moves down by 20, so that its
      // lower edge meets that of the place.
      const double side = std::min(size.x, size.y);
      at.y += (size.y - side) / 2;
      size = {side, side};
    }
    Looks looks = {.name = prop.name,
                   .kind = Kind::Picture,
                   .at = at,
                   .size = size,
                   .depth = prop.depth + prop.place.depth,
                   .angle = prop.place.angle,
                   .area = prop.area,
                   .picture = PictureOf(prop)};
    // A way is finished here: the rules on input, area and missing pictures below are for the
    // other props.
    if (prop.is_way) {
      AddLightBehind(parent.Add(std::move(looks)), Join(prop.name, "_focus"));  // it comes with the pointer
      return;
    }
    // Scenery and items left standing are only looked at. With input they could take presses meant
    // for what lies under them.
    looks.input = !prop.is_scenery && !prop.stands;
    // What isn't seen itself leaves the things that lie on it all of their squares.
    if (looks.picture == nothing_ && !looks.area) looks.area = Rect::Centred(size);
    // Must follow the test for "nothing", which is a picture meant to be unseen, while an empty
    // name means that none was found.
    if (looks.picture.empty()) looks.picture = "frame:tile";  // the mistake is told
    parent.Add(std::move(looks));
  }

  static void AddPicture(Object parent, Vec at, Vec size, double depth, const std::string& picture,
                         const std::string& name = "") {
    parent.Add({.name = name,
                .kind = Kind::Picture,
                .at = at,
                .size = size,
                .depth = depth,
                .input = false,
                .picture = picture});
  }

  Story& story_;
  const Site& site_;
  const PlaceTable& table_;
  // Looked up once for the whole stage. It reads story_, so it must stay declared after it.
  const std::string nothing_ = story_.platform.album.PictureOf("nothing");
};

}  // namespace

void SetStage(const Site& site) {
  // The stage lives only for this call, and what it made stays in the scene.
  Stage(site).Set();
}

}  // namespace wendlecott
