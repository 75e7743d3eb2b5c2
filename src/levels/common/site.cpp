/*
 * Brings the table of a place to life in the running scene: a room with its close-ups, or the
 * complex items of the inventory. The base class does what both need, such as hints, plan parts,
 * remarks and clicks on what is still asleep, and asks its virtual methods how a corner is called,
 * opened and located. Binding the way to a corner tells when things are there and subscribes to
 * the events of its work. When these events come, a room checks whether the close-up is finished,
 * while an item changes its picture and its name. Callbacks keep references to corners and table
 * rows, so these must stay where they are once bound.
 */
#include "levels/common/site.h"

#include <algorithm>
#include <set>
#include <utility>

#include "interface/ui.h"
#include "levels/common/motions.h"
#include "services/rules.h"

namespace wendlecott {

// The initialisers read other members: the name comes from the room, the corners from the table
// and the name. Members are set up in the order of their declaration, so the class must declare
// room before name and both table and name before corners. The name loses its replay mark, so a
// room and its replay share the names built from it.
Site::Site(Story& its_story, const PlaceTable& its_table, std::string its_room)
    : story(its_story),
      table(its_table),
      room(std::move(its_room)),
      name(WithoutReplay(GetObjectName(room))),
      corners(CornersOf(table, name)),
      presence(story) {}

// There must be at least one corner, as the first one is the answer to a name that isn't found. An
// empty name gets it silently, any other leaves a note in the log.
const Corner& Site::CornerOf(std::string_view closeup) const {
  const auto corner = std::ranges::find(corners, closeup, &Corner::name);
  if (corner != corners.end()) return *corner;
  if (!closeup.empty()) story.platform.log.Mistake(Join("there is no close-up ", closeup));
  return corners.front();
}

void Site::AddHint(const Corner& corner, const std::string& event, HintType type, std::string_view object,
                   std::string_view item) const {
  // The site fills in where to go, the rest is the same for rooms and items. What the hint points
  // at goes into one of two fields: get_obj for a thing to take, use_place for the other types.
  HintRecord record = HintIn(corner);
  record.type = type;
  record.inv_obj = item;
  (type == HintType::Get ? record.get_obj : record.use_place) = object;
  story.rules.steps.AddHint(event, std::move(record));
}

// The part is a copy, so the caller's stays as it was. It also has to wait for whatever opens its
// corner, otherwise the plan could reckon with a thing that the player can't reach yet.
void Site::Tell(const Corner& corner, Plan::Part part) const {
  part.after.insert(part.after.end(), corner.after.begin(), corner.after.end());
  Locate(corner, part);
  story.plan.Add(part);
}

void Site::Tap(Object thing, std::string_view sound, std::string_view remark, const Answer& answer) const {
  std::vector<Object> moved;
  for (const std::string& other : answer.things) {
    if (const Object there = story.scene[other]; there.Visible()) moved.push_back(there);
  }
  // Chance picks among the things that can be seen. With three visible and by_chance 2, two of
  // them move; with one visible, min keeps that one, where a plain resize to 2 would add an empty
  // object.
  if (answer.by_chance > 0) {
    story.platform.random.Shuffle(moved);
    moved.resize(std::min(moved.size(), static_cast<std::size_t>(answer.by_chance)));
  }
  // When none of the others can be seen, the clicked thing moves itself, so that a click never
  // goes without an answer.
  if (moved.empty()) moved = {thing};
  story.PlaySound(sound);
  if (!remark.empty()) story.rules.remarks.Show(remark);
  // Here the clicked thing joins the others, and hops is not looked at.
  if (answer.as_one) {
    moved.push_back(thing);
    return ShakeAsOne(story, moved);
  }
  for (const Object& object : moved) answer.hops ? Hop(story, object) : Shake(story, object);
}

void Site::AskFor(const std::string& text, std::string_view tap_sound) const {
  story.platform.strings.Get(text);
  if (!tap_sound.empty()) story.platform.sound.AskFor(Channel::Effects, tap_sound);
}

// Without a remark for sleeping things, or with nothing to wait for, the press is bound directly.
// Otherwise the thing also takes clicks before its time, and the handler decides at the click: the
// remark as long as an event of `after` is open, the real press from then on. The caller still has
// to tell the presence about the time after that, as BindWayTo does.
void Site::OnPress(Object thing, const Names& after, Callback press) {
  if (table.asleep_says.empty() || after.empty()) return void(thing.On(Touch::Press, std::move(press)));
  AskFor(table.asleep_says);
  presence.Add(thing.Name(), {.until = after}, Presence::Kind::Sleeper);
  thing.On(Touch::Press, [this, after, press = std::move(press)](const Object& touched) {
    story.AllDone(after) ? press() : Tap(touched, "", table.asleep_says, {});
  });
}

// The old hook moves into the new one and runs first, so calls run in the order in which they were
// appended. The hook may be empty before, but the call may not, as it is run without a test.
void Append(Callback& hook, Callback call) {
  hook = [first = std::move(hook), call = std::move(call)] {
    if (first) first();
    call();
  };
}

namespace {

// A room with its close-ups

class RoomSite : public Site {
 public:
  using Site::Site;

  std::string CloseUpOf(std::string_view closeup) const override { return Join("zz_", closeup); }
  std::string WayTo(std::string_view closeup) const override { return GateToCloseUp(name, closeup); }
  std::string SearchIn(std::string_view closeup) const override { return CloseUpOf(closeup); }

  void Define(std::string_view closeup) const override { story.closeups.Define(CloseUpOf(closeup)); }
  CloseUpHooks& HooksOf(std::string_view closeup) const override {
    return *story.closeups.HooksOf(CloseUpOf(closeup));
  }
  // While the picture still zooms, the close-up doesn't count as open, although it is the current
  // one already.
  bool IsOpen(std::string_view closeup) const override {
    return story.closeups.Current() == CloseUpOf(closeup) && !story.closeups.IsZooming();
  }
  bool ShowsItem() const override { return false; }

  void BindWayTo(const Corner& corner) override;
  void Check(const Corner& corner) override;
  void Give(const Corner& corner, const PickupRow& row) override {
    const std::string thing = corner.ObjectOf(row);
    // One piece of several flies as it looks.
    const std::string picture = row.gives.empty() ? "" : story.scene[thing].Picture();
    story.ui.hud.inventory.Add(ItemOf(row), thing, {}, picture);
  }
  bool LiesOn(Object dragged, Object place, const Corner& corner) const override {
    return story.LiesOn(dragged, place, corner.closeup != nullptr);
  }
  const CloseUpRow* WayUnder(Object dragged, const CloseUpRow* closeup) const override;
  void Open(const CloseUpRow& closeup) const override {
    story.closeups.Open(CloseUpOf(closeup.name), ZoomOf(closeup));
  }

 private:
  HintRecord HintIn(const Corner& corner) const override;
  void Locate(const Corner&, Plan::Part& part) const override { part.room = room; }
  // What has happened to the thing lies over its picture.
  void BindSeen(const Corner& corner);
  void ShowSeen(const SceneryRow& row, const std::string& picture, Object way);
  void BindCoin(const Corner& corner);
  // A small copy in the room of what lies in a close-up.
  void BindCopy(const Corner& corner, std::string_view thing, Presence::Time time);
};

// There are three depths. The room itself needs no gate; a close-up in the room has one. For "lid"
// inside "box" the hint leads first through the gate to "zz_box", and the inner fields then lead
// on to "zz_lid".
HintRecord RoomSite::HintIn(const Corner& corner) const {
  if (!corner.closeup) return {.room = room};
  const std::string closeup = CloseUpOf(corner.name), gate = GateTo(*corner.closeup);
  const std::string& outer = corner.closeup->inside;
  if (outer.empty()) return {.room = room, .closeup = closeup, .gate = gate};
  return {
      .room = room, .closeup = CloseUpOf(outer), .gate = WayTo(outer), .inner = closeup, .inner_gate = gate};
}

void RoomSite::BindWayTo(const Corner& corner) {
  const CloseUpRow& row = *corner.closeup;
  const Object way = story.scene[GateTo(row)];
  OnPress(way, corner.after, [this, &row] { story.rules.gates.OpenCloseUp(row.name, ZoomOf(row)); });
  // While another way takes its place it sleeps, and isn't seen.
  Presence::Time before = {.after = corner.after};
  // Say the close-up opens after a, and the other way comes after b and ends with e. Then this way
  // can be clicked from a to b and again from e, and is seen until b and again from e.
  for (const WayRow& other : table.ways) {
    if (other.behind != row.name || !other.hides_it) continue;
    presence.Add(way.Name(), {.after = {EndOf(other)}}, Presence::Kind::Sleeper);
    before.until = other.after;
    presence.Add(way.Name(), {.until = other.after}, Presence::Kind::Picture);
    presence.Add(way.Name(), {.after = {EndOf(other)}}, Presence::Kind::Picture);
  }
  // Told after the loop, because a way that hides this one sets the end of the period there.
  presence.Add(way.Name(), before, Presence::Kind::Sleeper);
  BindSeen(corner);
  // These events decide three things below: how long the way sparkles, what the gate counts as
  // work, and when Check is called. Taking the things out belongs to it, so their events join
  // those of the corner.
  Names work = corner.Work();
  for (const PickupRow& pickup : corner.pickups) {
    work.push_back(pickup.event);
    if (!pickup.seen_at.at) continue;
    BindCopy(corner, GetObjectName(pickup.event), {pickup.after, {pickup.event}});
  }
  for (const NoteRow& note : corner.notes) {
    if (note.seen_at.at) BindCopy(corner, note.name, {note.after, note.until});
  }
  if (row.coin.number > 0) BindCoin(corner);
  // Nothing sparkles where nothing is left to do.
  Presence::Time sparkles = {corner.after, work};
  // The coin goes into the sparkles' copy and not into the work itself, since SetWork gets its
  // number separately. An optional coin counts in neither: the sparkles end without it, and the
  // gate is given 0.
  if (row.coin.number > 0 && !row.coin.optional) sparkles.until.push_back(EventOf(row.coin));
  presence.Add(story.rules.gates.AddSparkles(way), std::move(sparkles), Presence::Kind::Picture);
  // A close-up that stays open is never finished, so its gate gets no work; Check turns back for
  // it as well.
  if (row.always_open) return;
  story.rules.gates.SetWork(CloseUpOf(row.name), work, row.coin.optional ? 0 : row.coin.number);
  // The events can come in any order. Check runs after each of them and does nothing until the
  // gate calls the close-up finished.
  for (const std::string& event : work) {
    story.events.AddSubscriber(
        event, [this, &corner] { Check(corner); }, room);
  }
}

// Of a way to a close-up, or to what takes its place.
std::string SeenOn(std::string_view way, const SceneryRow& row) {
  return Join("spr_", GetObjectName(way), "_", row.name);
}

void RoomSite::BindSeen(const Corner& corner) {
  // A search or a puzzle that takes the thing's place shows the same of it; an open door doesn't.
  Names ways = {GateTo(*corner.closeup)};
  // The own gate stands first in the list, which matters for what lies beside it.
  for (const WayRow& other : table.ways) {
    if (other.behind == corner.name && !LeadsToRoom(other)) ways.push_back(GateOf(other, name));
  }
  for (const SceneryRow& row : corner.closeup->seen) {
    const std::string thing = Join(corner.name, "_", row.name);
    // Scenery in there may well look the same.
    const bool is_scenery = std::ranges::count(corner.scenery, row.name, &SceneryRow::name) > 0;
    // Such a thing in the close-up must not share its name with what is seen from outside, unless
    // it is scenery. A clash is logged, and the picture is shown all the same.
    if (!is_scenery && story.scene.Find(corner.NameOf(row.name))) {
      story.platform.log.Mistake(Join("what is seen of ", thing, " goes by the name of a thing in there"));
    }
    const std::string picture = row.picture.empty() ? thing : row.picture;
    for (const std::string& way : ways) {
      ShowSeen(row, picture, story.scene[way]);
      // Each way needs its own copy of what lies over it, but one is enough of what lies beside,
      // placed from the close-up's own gate.
      if (row.at.at) break;  // it lies beside them
    }
  }
}

// What lies over the way becomes its child, with the same size, and so belongs to it. What lies
// beside becomes its sibling, so its place has to be reckoned from the parent: a way at (300, 200)
// and a row at (20, -10) give (320, 190). Neither takes input, so clicks go to what is below.
void RoomSite::ShowSeen(const SceneryRow& row, const std::string& picture, Object way) {
  constexpr double below_sparkles = 0.5;
  const bool lies_beside = row.at.at.has_value();
  const std::string part = SeenOn(way.Name(), row);
  (lies_beside ? way.Parent() : way)
      .Add({.name = part,
            .kind = Kind::Picture,
            .at = lies_beside ? way.Position() + *row.at.at : Vec(),
            .size = lies_beside ? row.at.size : way.Size(),
            .depth = lies_beside ? row.at.depth : below_sparkles,
            .angle = row.at.angle,
            .input = false,
            .picture = picture});
  presence.AddScenery(part, row, Presence::Kind::Picture);
}

void RoomSite::BindCoin(const Corner& corner) {
  const CoinRow& coin = corner.closeup->coin;
  const std::string object = corner.Coin();
  presence.Add(object, {coin.after, {EventOf(coin)}});
  // A coin in a close-up within another one gets no copy.
  if (corner.closeup->inside.empty()) BindCopy(corner, "collect", {coin.after, {EventOf(coin)}});
  story.scene[object].On(Touch::Press,
                         [this, &coin, object] { story.rules.collections.TakeCoin(coin.number, object); });
  // The coin may be the last thing that was left to do, and its event isn't among those that
  // BindWayTo subscribes to.
  story.events.AddSubscriber(
      EventOf(coin), [this, &corner] { Check(corner); }, room);
}

// The time is a copy and is used twice: as given for the picture, then with the corner's own
// conditions for the clicks. Where sleeping things have a remark these conditions are left out, so
// an early click reaches the way, whose handler from OnPress gives the remark.
void RoomSite::BindCopy(const Corner& corner, std::string_view thing, Presence::Time time) {
  const Object way = story.scene[GateTo(*corner.closeup)], copy = story.scene[CopyOf(corner, thing, name)];
  presence.Add(copy.Name(), time, Presence::Kind::Picture);
  // Who presses it goes where it lies, and it sleeps as long as the way there.
  if (table.asleep_says.empty())
    time.after.insert(time.after.end(), corner.after.begin(), corner.after.end());
  presence.Add(copy.Name(), std::move(time), Presence::Kind::Sleeper);
  // The way's own handler is run with the way as the thing touched, so the copy needs no rules of
  // its own. If the way takes no input, the click does nothing.
  copy.On(Touch::Press, [way] {
    if (way.Input()) way.Get(Touch::Press)(way);
  });
}

void RoomSite::Check(const Corner& corner) {
  const CloseUpRow& row = *corner.closeup;
  const std::string closeup = CloseUpOf(row.name);
  if (row.always_open || !story.rules.gates.IsFinished(closeup)) return;
  const Object way = story.scene.Find(GateTo(row));
  // What the player is done with stays in the picture, without a name; a door only until it has opened.
  const auto door = std::ranges::find_if(
      table.ways, [&row](const WayRow& other) { return other.behind == row.name && LeadsToRoom(other); });
  const bool is_door = door != table.ways.end();
  // No picture is left if the way isn't found, or if the door behind it is open already.
  if (way && !(is_door && story.AllDone(door->after))) {
    const Object left = way.Parent().Add({.kind = Kind::Picture,
                                          .at = way.Position(),
                                          .size = way.Size(),
                                          .depth = way.Depth(),
                                          .angle = way.Angle(),
                                          .input = false,
                                          .picture = way.Picture()});
    // What lay over the way is a child of it and has to move over to the picture that stays. What
    // lies beside hangs on the parent and needs nothing.
    for (const SceneryRow& seen : row.seen) {
      if (!seen.at.at) story.scene.Find(SeenOn(way.Name(), seen)).AttachTo(left);
    }
    // Without a door the list is empty, the picture stays, and door->after is never touched, which
    // matters as door is then the end of the ways. With a door that waits for two events, one of
    // them done, there is one subscription, and the picture goes when that event comes.
    for (const std::string& event : is_door ? door->after : Names()) {
      if (story.Done(event)) continue;
      story.events.AddSubscriber(event, [this, left, &after = door->after] {
        if (story.AllDone(after)) left.Delete();
      });
    }
  }
  // The copies of notes would still lead to the close-up by a click, so they stop taking input.
  for (const NoteRow& note : corner.notes) story.scene.Find(CopyOf(corner, note.name, name)).SetInput(false);
  // The close-up is reported to the place where its gate lies, the room or the outer close-up.
  // This comes last, after the picture, size and place have been read from the way.
  story.rules.gates.CheckCloseUp(row.inside.empty() ? room : CloseUpOf(row.inside), closeup);
}

// Looks from the inside out: for "lid" inside "box" first at the gate to "lid", then at the gate
// to "box". The search ends with null at a close-up whose outer one isn't in the table, which is
// so for those directly in the room. The last argument of LiesOn tells whether the gate itself
// lies in a close-up.
const CloseUpRow* RoomSite::WayUnder(Object dragged, const CloseUpRow* closeup) const {
  if (!closeup) return nullptr;
  if (story.LiesOn(dragged, story.scene.Find(GateTo(*closeup)), !closeup->inside.empty())) return closeup;
  const auto outer = std::ranges::find(table.closeups, closeup->inside, &CloseUpRow::name);
  return outer == table.closeups.end() ? nullptr : WayUnder(dragged, &*outer);
}

// The complex items of a chapter

class ItemSite : public Site {
 public:
  ItemSite(Story& its_story, const PlaceTable& its_table) : Site(its_story, its_table, "") {}

  // An item "lamp" has two names: "inv_lamp" in the bar and "deploy_inv_lamp" for its opened
  // panel. Define, HooksOf and Open take the first, while the panel's Current is compared with the
  // second.
  std::string CloseUpOf(std::string_view item) const override { return Join("deploy_inv_", item); }
  std::string WayTo(std::string_view item) const override { return Join("inv_", item); }
  std::string SearchIn(std::string_view item) const override { return WayTo(item); }

  void Define(std::string_view item) const override { story.ui.hud.item_panel.Define(WayTo(item)); }
  CloseUpHooks& HooksOf(std::string_view item) const override {
    return *story.ui.hud.item_panel.HooksOf(WayTo(item));
  }
  bool IsOpen(std::string_view item) const override {
    return story.ui.hud.item_panel.Current() == CloseUpOf(item);
  }
  bool ShowsItem() const override { return true; }

  void BindWayTo(const Corner& corner) override;
  void Check(const Corner&) override {}  // the result is taken when nothing is left to do
  void Give(const Corner& corner, const PickupRow& row) override;
  bool LiesOn(Object dragged, Object place, const Corner& corner) const override {
    return story.rules.items.LiesOn(dragged, place, WayTo(corner.name));
  }
  // An item can be dropped on another one in the bar.
  const CloseUpRow* WayUnder(Object dragged, const CloseUpRow* closeup) const override {
    // The close-up must not be null here, unlike in a room. The test of `under` comes first, so
    // that an empty spot can't pass for an item that isn't found.
    const Object under = story.scene.TakerAt(story.platform.pointer.OnField(), dragged);
    return under && under == story.scene.Find(WayTo(closeup->name)) ? closeup : nullptr;
  }
  void Open(const CloseUpRow& closeup) const override { story.rules.items.Open(WayTo(closeup.name)); }

 private:
  HintRecord HintIn(const Corner& corner) const override {
    return {.room = std::string(HintRecord::in_item),
            .closeup = CloseUpOf(corner.name),
            .gate = WayTo(corner.name)};
  }
  // An item can be opened anywhere, by whoever has it.
  void Locate(const Corner& corner, Plan::Part& part) const override {
    part.items.push_back(WayTo(corner.name));
  }
  // A click on the item itself is meant for the first place on it that is open.
  void BindBody(const Corner& corner);
  // The item looks different once all of these have happened.
  void Become(const Corner& corner, const Names& events, const std::string& picture);
  // It is called by what was done last with it, if that gave it a name, and by its result once it is whole.
  std::string NameOf(const Corner& corner) const;
};

void ItemSite::BindWayTo(const Corner& corner) {
  BindBody(corner);
  // The row's picture is handed on by reference and kept in the subscriptions, so it has to be the
  // string in the row and not a temporary.
  for (const UseRow& row : corner.uses) Become(corner, EventsOf(row), row.becomes);
  for (const LookRow& row : corner.looks) Become(corner, {row.event}, row.becomes);
  for (const PuzzleRow& row : corner.closeup->puzzles) Become(corner, {WinOf(row)}, row.becomes);
  for (const std::string& event : corner.Work()) {
    story.events.AddSubscriber(
        event, [this, &corner] { story.ui.hud.inventory.Rename(WayTo(corner.name), NameOf(corner)); });
  }
  // An item that holds no things is a single body that turns into its result: the body is seen
  // until all work is done, and then gives its place. One that holds things keeps its body.
  if (!corner.closeup->holds_things) {
    const Object item = story.scene[corner.NameOf("body")];
    presence.Add(item.Name(), {.until = corner.Work()}, Presence::Kind::Picture);
    presence.GivesPlace(item.Name(), {.after = corner.Work()});
    // Its result moves to the middle of the panel.
    constexpr double move_time = 0.6;
    for (const PickupRow& row : corner.pickups) {
      const Object result = story.scene[corner.ObjectOf(row)];
      // The way to go is the difference of the positions: a body at (200, 150) and a result at
      // (260, 130) give (-60, 20).
      presence.Moves(result.Name(),
                     {.by = item.Position() - result.Position(), .seconds = move_time, .fades = false}, {});
    }
  }
  // The player who leaves a finished item without its result gets it all the same.
  for (const PickupRow& row : corner.pickups) {
    const Object result = story.scene[corner.ObjectOf(row)];
    story.rules.gates.AddSparkles(result);
    // Taking it this way runs the same handler as a click on the result. The handler is looked up
    // at that moment, so it may be bound after this.
    story.rules.items.Add(
        {.item = corner.name, .events = corner.Work(), .result = row.event, .take = [result] {
           result.Get(Touch::Press)(result);
         }});
  }
}

void ItemSite::BindBody(const Corner& corner) {
  Names places;
  const auto add = [&](const auto& rows) {
    for (const auto& row : rows) places.push_back(corner.ObjectOf(row));
  };
  // The order matters, as the first open place gets the click: looks, then uses, notes and
  // pickups.
  add(corner.looks);
  add(corner.uses);
  add(corner.notes);
  add(corner.pickups);
  const Object body = story.scene[corner.NameOf("body")];
  story.PointOut(body.SetInput(true), Cursor::Hand,
                 [this, &corner] { return story.platform.strings.Get(NameOf(corner)); });
  AnswerAs(story, body, places);
}

// The result takes the place of its item; the last one, where there are several.
void ItemSite::Give(const Corner& corner, const PickupRow& row) {
  // The event of this pickup has to be done before Give is called, or the last result would never
  // count as the last. With two results, the first leaves the item in the bar and the panel open;
  // the second removes the item and closes the panel.
  const bool is_empty =
      std::ranges::all_of(corner.pickups, [this](const PickupRow& other) { return story.Done(other.event); });
  if (is_empty) story.ui.hud.inventory.Remove(WayTo(corner.name));
  story.ui.hud.inventory.Add(ItemOf(row), corner.ObjectOf(row));
  if (is_empty) story.rules.items.Close();
}

// Subscribes to each event, since any may be the last; the calls before that change nothing. Both
// pictures have to change, the one in the bar and the body in the panel.
void ItemSite::Become(const Corner& corner, const Names& events, const std::string& picture) {
  if (picture.empty()) return;
  for (const std::string& event : events) {
    story.events.AddSubscriber(event, [this, &corner, &picture, events] {
      if (!story.AllDone(events)) return;
      story.scene[WayTo(corner.name)].SetPicture(picture);
      story.scene[corner.NameOf("body")].SetPicture(picture);
    });
  }
}

std::string ItemSite::NameOf(const Corner& corner) const {
  const std::string item = WayTo(corner.name);
  const Names work = corner.Work();
  std::string called = item;
  // Last means last in the order of Work, not in time. If both "polished" and "lit" are done and
  // there is a text for "inv_lamp_polished" alone, the item keeps that name.
  for (const std::string& event : work) {
    const std::string after_it = Join(item, "_", event);
    if (story.Done(event) && story.platform.strings.Has(after_it)) called = after_it;
  }
  // An item that holds no things needs at least one pickup, as its first one gives the name here.
  if (story.AllDone(work) && !corner.closeup->holds_things) called = ItemOf(corner.pickups.front());
  return called;
}

}  // namespace

// The caller owns the site and has to keep it as long as the scene and the events can call back,
// because the handlers hold a plain pointer to it.
std::unique_ptr<Site> MakeRoomSite(Story& story, const PlaceTable& table, std::string room) {
  return std::make_unique<RoomSite>(story, table, std::move(room));
}

std::unique_ptr<Site> MakeItemSite(Story& story, const PlaceTable& table) {
  return std::make_unique<ItemSite>(story, table);
}

}  // namespace wendlecott
