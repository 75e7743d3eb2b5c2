/*
 * Turns the rows of a place's table into objects that answer the player. Init sets the stage, then
 * each Bind ties a row to its object: when it is present, what a press does, which hint leads to
 * it and what its event changes. Player actions run through Use, LookAt or PickUp, which finish
 * the row's event; subscribers to that event then change the inventory, the pictures and the
 * close-ups. The same code serves a room and, where room_ is empty, the panels of complex items,
 * with HasRoom choosing between them.
 */
#include "levels/common/table_place.h"

#include <algorithm>

#include "levels/common/motions.h"
#include "levels/common/small_search.h"
#include "levels/common/stage.h"
#include "levels/common/table_plan.h"
#include "levels/common/things.h"
#include "levels/common/variant.h"

namespace wendlecott {

namespace {

// A missing text is told when the chapter starts, not when a player first clicks there.
void AskFor(const Story& story, const std::string& text) {
  story.platform.strings.Get(text);
}

// A door that the player has opened is no longer seen closed.
bool BecomesDoor(const PlaceTable& table, const CloseUpRow& closeup) {
  // A close-up counts as a door when a way to a room stands at exactly the same position. Check
  // then leaves no picture of it behind.
  return std::ranges::any_of(table.ways, [&closeup](const WayRow& way) {
    return GetObjectPrefix(way.to) == "rm" && way.at.at == closeup.at.at;
  });
}

}  // namespace

TablePlace::TablePlace(Story& story, const PlaceTable& table, std::string room)
    : story_(story),
      table_(table),
      room_(std::move(room)),
      short_name_(PlaceName(story, room_)),
      site_(room_.empty() ? MakeItemSite(story) : MakeRoomSite(story, room_)),
      corners_(CornersOf(table_, short_name_)),
      presence_(story),
      happenings_(story, table_, *site_, room_) {
  // The plan is told of the rows here, while tying them to objects waits for Init.
  TellPlan(story.plan, *site_, table_, room_, corners_);
}

TablePlace::~TablePlace() = default;

// The stage and what answers the player

void TablePlace::Init() {
  // The close-ups are defined before the stage is set, and both come before the binding, because
  // the Bind methods look up objects and hooks by name.
  for (const Corner& corner : corners_) {
    if (corner.closeup) site_->Define(corner.name);
  }
  SetStage(story_, *site_, table_, room_, corners_);
  for (const WayRow& row : table_.ways) Bind(row);
  for (const Corner& corner : corners_) {
    for (const PickupRow& row : corner.pickups) Bind(corner, row);
    for (const UseRow& row : corner.uses) Bind(corner, row);
    for (const LookRow& row : corner.looks) Bind(corner, row);
    for (const NoteRow& row : corner.notes) Bind(corner, row);
    for (const TapRow& row : corner.taps) Bind(row);
    for (const SceneryRow& row : corner.scenery) {
      // Scenery that a use row names as its thing will be dragged by the player, so it is added as
      // a thing and not as a mere picture, just like scenery that covers something.
      const bool is_held = std::any_of(corner.uses.begin(), corner.uses.end(),
                                       [&](const UseRow& use) { return use.thing == row.name; });
      presence_.Add(row.name, {row.after, row.until},
                    row.covers || is_held ? Presence::Kind::Thing : Presence::Kind::Picture);
    }
    if (corner.closeup) BindCloseUp(corner);
  }
  for (const SceneRow& row : table_.scenes) BindGifts(row.event, row.gives);
  for (const GiftRow& row : table_.gifts) BindGifts(row.event, row.items);
  BindCollectibles();
  happenings_.Init();
  // Presence starts last, when the rows above have added their objects and spans.
  presence_.Start();
}

void TablePlace::AddHint(const Corner& corner, const std::string& event, HintType type,
                         std::string_view object, std::string_view item) {
  // A hint describes the path to the object from outside inwards. For a box that lies inside a
  // cupboard's close-up, zz is the cupboard and subzz the box, each with the gate that leads to
  // it. For a box directly in the room, zz is the box and subzz stays empty. A corner without a
  // close-up gives just the room.
  HintRecord record = {.type = type, .room = site_->HintRoom(), .inv_obj = std::string(item)};
  if (corner.closeup && !corner.closeup->inside.empty()) {
    record.zz = site_->CloseUpOf(corner.closeup->inside);
    record.zz_gate = site_->WayTo(corner.closeup->inside);
    record.subzz = site_->CloseUpOf(corner.name);
    record.subzz_gate = site_->GateTo(*corner.closeup);
  } else if (corner.closeup) {
    record.zz = site_->CloseUpOf(corner.name);
    record.zz_gate = site_->WayTo(corner.name);
  }
  (type == HintType::Get ? record.get_obj : record.use_place) = object;
  story_.rules.steps.AddHint(event, std::move(record));
}

const CloseUpRow* TablePlace::WayUnder(Object dragged, const CloseUpRow* closeup) const {
  // Looks for the close-up whose way lies under the dragged thing, starting with the given one and
  // going outwards through inside. If the box's own way isn't under it but the cupboard's is, the
  // cupboard is returned. The search ends with null when inside names no close-up of the table,
  // and it finds nothing in an item's panel.
  if (!HasRoom() || !closeup) return nullptr;
  const Object way = story_.scene.Find(site_->GateTo(*closeup));
  if (story_.ApplyObj(dragged, way, !closeup->inside.empty())) return closeup;
  const auto outer = std::ranges::find(table_.closeups, closeup->inside, &CloseUpRow::name);
  return outer == table_.closeups.end() ? nullptr : WayUnder(dragged, &*outer);
}

void TablePlace::Become(const Corner& corner, const Names& events, const std::string& picture) {
  if (picture.empty()) return;
  for (const std::string& event : events) {
    // Each event of the group gets this handler, but the picture changes only when the whole group
    // is done, so the player may work in any order. With two uses, the first leaves the picture as
    // it is and the second changes it. The picture and the corner are held by reference, so the
    // table and corners_ must outlive the subscription.
    story_.events.AddSubscriber(event, [this, &corner, &picture, events] {
      if (!story_.AllDone(events)) return;
      story_.scene[site_->WayTo(corner.name)].SetPicture(picture);
      story_.scene[corner.Thing("body")].SetPicture(picture);
      // What looks like its result is called like it.
      for (const PickupRow& result : corner.pickups) {
        const std::string item = ItemOf(result);
        if (LookUpThing(story_.platform.strings, GetObjectName(item)).picture == picture)
          story_.ui.hud.inventory.Rename(site_->WayTo(corner.name), item);
      }
    });
  }
}

void TablePlace::BindGifts(const std::string& event, const Names& items) {
  for (const std::string& item : items) {
    story_.events.AddSubscriber(event, [this, item] {
      // The gift is handed over with the name of an object of this place if one bears the item's
      // name, and with an empty name otherwise.
      const std::string thing = Join("spr_", short_name_, "_", GetObjectName(item));
      story_.ui.hud.inventory.InventoryItemAdd(item, story_.scene.Find(thing) ? thing : std::string());
    });
  }
}

void TablePlace::BindCloseUp(const Corner& corner) {
  const CloseUpRow& row = *corner.closeup;
  CloseUpHooks& hooks = *site_->HooksOf(corner.name);
  // Open and Close are assigned here, while later rows append to them. This has to stay ahead of
  // the ambience and the puzzles, or their hooks would be overwritten.
  if (row.open) hooks.Open = [this, &row] { row.open(story_); };
  if (row.close) hooks.Close = [this, &row] { row.close(story_); };
  if (!row.ambience.empty()) {
    Append(hooks.PreOpen, [this, &row] { happenings_.ListenTo(&row); });
    Append(hooks.Close, [this] { happenings_.ListenTo(nullptr); });
  }
  for (const PuzzleRow& puzzle : row.puzzles) Bind(corner, puzzle);
  if (row.search) {
    searches_.push_back(
        std::make_unique<SmallSearch>(story_, *site_, corner, presence_, [this, &corner] { Check(corner); }));
    AddHint(corner, corner.SearchWin(), HintType::Win, "");
  }
  HasRoom() ? BindWayTo(corner) : BindResults(corner);
}

// The player who leaves a finished item without its result gets it all the same.
void TablePlace::BindResults(const Corner& corner) {
  for (const PickupRow& pickup : corner.pickups) {
    story_.rules.gates.AddSparkles(story_.scene[corner.ObjectOf(pickup)]);
    story_.rules.items.AddDeploy(
        {.item = corner.name, .events = WorkIn(corner), .result = pickup.event, .take = [this, &pickup] {
           PickUp(pickup.event);
         }});
  }
}

void TablePlace::BindWayTo(const Corner& corner) {
  const CloseUpRow& row = *corner.closeup;
  const Object way = story_.scene[site_->GateTo(row)];
  way.On(Touch::Press, [this, &row] { story_.rules.gates.GotoZz(row.name, ZoomOf(row)); });
  story_.rules.gates.BindHover(way, Cursor::Loupe);
  // While another way takes its place it sleeps, and isn't seen.
  Presence::Time before = {.after = OneOrNone(corner.asleep_until)};
  for (const WayRow& other : table_.ways) {
    if (other.instead_of != row.name) continue;
    presence_.Add(way.Name(), {.after = {EndOf(other)}}, Presence::Kind::Sleeper);
    before.until = other.after;
    presence_.Add(way.Name(), {.until = other.after}, Presence::Kind::Picture);
    presence_.Add(way.Name(), {.after = {EndOf(other)}}, Presence::Kind::Picture);
  }
  presence_.Add(way.Name(), before, Presence::Kind::Sleeper);
  presence_.Add(story_.rules.gates.AddSparkles(way), before, Presence::Kind::Picture);
  if (row.coin.number > 0) BindCoin(corner);
  if (row.stays) return;
  const Names work = WorkIn(corner);
  story_.rules.gates.SetRoomEvents(site_->CloseUpOf(corner.name), work,
                                   row.coin.keeps_open ? row.coin.number : 0);
  // Any piece of work may turn out to be the last, so each of them asks Check whether the close-up
  // is finished.
  for (const std::string& event : work) {
    story_.events.AddSubscriber(
        event, [this, &corner] { Check(corner); }, room_);
  }
}

// What must be done in a close-up before nothing is left to do there.
Names TablePlace::WorkIn(const Corner& corner) const {
  // Optional looks and notes don't hold a close-up open, and neither does a row without an event.
  // A close-up with one pickup, one optional look and one puzzle therefore has two pieces of work.
  // Taps and scenery aren't counted at all.
  Names work;
  const auto add = [&work](const std::string& event) {
    if (!event.empty()) work.push_back(event);
  };
  if (HasRoom()) {  // in an item they are the results
    for (const PickupRow& row : corner.pickups) add(row.event);
  }
  for (const UseRow& row : corner.uses) add(row.event);
  for (const LookRow& row : corner.looks) add(row.optional ? "" : row.event);
  for (const NoteRow& row : corner.notes) add(row.optional ? "" : row.event);
  for (const PuzzleRow& row : corner.closeup->puzzles) add(WinOf(row));
  if (corner.closeup->search) add(corner.SearchWin());
  return work;
}

void TablePlace::Check(const Corner& corner) {
  if (corner.closeup->stays || !HasRoom()) return;
  const std::string closeup = site_->CloseUpOf(corner.name);
  if (!story_.rules.gates.IsFinished(closeup)) return;
  // What the player is done with stays in the picture, without a name.
  const Object way = story_.scene.Find(site_->GateTo(*corner.closeup));
  // The copy reads its place, size and picture from the way, so it is made while the way can still
  // be found; without a way there is none. It takes no input, so it can't be clicked. A close-up
  // that becomes a door gets no copy, since the door is to be seen there instead.
  if (way && !BecomesDoor(table_, *corner.closeup)) {
    way.Parent().Add({.kind = Kind::Picture,
                      .at = way.Position(),
                      .size = way.Size(),
                      .depth = way.Depth(),
                      .angle = way.Angle(),
                      .input = false,
                      .picture = way.Picture()});
  }
  const std::string& inside = corner.closeup->inside;
  // The close-up is reported together with what holds it: the outer close-up if it lies inside
  // one, otherwise the room.
  story_.rules.gates.CheckZz(inside.empty() ? room_ : site_->CloseUpOf(inside), closeup);
}

// Things to take

void TablePlace::Bind(const Corner& corner, const PickupRow& row) {
  // The press merely asks PickUp to finish the event, and the item is handed over by the event's
  // subscriber. In this way a pickup that comes along with another row gives its item just like
  // one that was clicked.
  const std::string object = corner.ObjectOf(row);
  AddHint(corner, row.event, HintType::Get, object);
  presence_.Add(object, {.after = row.after});
  if (row.seen_at.at) {
    BindCopy(corner, CopyOf(corner, row, short_name_), {row.after, {row.event}});
  }
  story_.scene[object].On(Touch::Press, [this, &row] { PickUp(row.event); });
  story_.ShowCursorOver(story_.scene[object], Cursor::Get);
  story_.events.AddSubscriber(row.event, [this, &corner, &row, object] {
    if (!HasRoom()) return GiveResult(corner, row);
    story_.ui.hud.inventory.InventoryItemAdd(ItemOf(row), object);
  });
}

void TablePlace::BindCopy(const Corner& corner, const std::string& copy, Presence::Time time) {
  presence_.Add(copy, std::move(time));
  // Who presses it goes where it lies.
  const Object way = story_.scene[site_->GateTo(*corner.closeup)], thing = story_.scene[copy];
  // The copy borrows the press of the way, and only while the way takes input, so a close-up that
  // is still asleep can't be entered through it.
  thing.On(Touch::Press, [way] {
    if (way.Input()) way.Get(Touch::Press)(way);
  });
  story_.ShowCursorOver(thing, Cursor::Loupe);
}

void TablePlace::PickUpAll(const Names& events) {
  for (const std::string& event : events) PickUp(event);
}

// An event that is done or not yet due is passed over in silence. Callers rely on this: Use and
// LookAt try the with_it list at the start, and Finish tries it again after the event, when more
// of it may be due.
void TablePlace::PickUp(std::string_view event) {
  if (story_.Done(event) || !story_.IsDue(event)) return;
  for (const Corner& corner : corners_) {
    if (corner.closeup && event == EventOf(corner.closeup->coin)) {
      return story_.rules.collections.GetCollect2(corner.closeup->coin.number, corner.Coin());
    }
    for (const PickupRow& row : corner.pickups) {
      if (row.event != event) continue;
      story_.PlaySfx("aud_get_inv_sfx");
      // The event is marked before the pickups that come with it are taken. If two rows name each
      // other, the second call finds the first one done and stops.
      story_.Finish(row.event);
      PickUpAll(row.with_it);
      Perform(story_, row.then);
      return;
    }
  }
}

// The result takes the place of its item; the last one, where there are several.
void TablePlace::GiveResult(const Corner& corner, const PickupRow& row) {
  // The row's own event is already marked when this runs. Of two results, the first leaves the
  // item in the bar, and the second finds both done, removes the item and hides its panel.
  const bool is_empty = std::all_of(corner.pickups.begin(), corner.pickups.end(),
                                    [this](const PickupRow& other) { return story_.Done(other.event); });
  if (is_empty) story_.ui.hud.inventory.InventoryItemRemove(site_->WayTo(corner.name));
  story_.ui.hud.inventory.InventoryItemAdd(ItemOf(row), corner.ObjectOf(row));
  if (is_empty) story_.rules.items.HideDeployInv();
}

void TablePlace::BindCoin(const Corner& corner) {
  Collections& collections = story_.rules.collections;
  const CoinRow& coin = corner.closeup->coin;
  const std::string object = corner.Coin();
  presence_.Add(object, {.after = coin.after});
  // A coin in a nested close-up gets no copy; one directly in the room is also seen from there
  // until it is taken.
  if (corner.closeup->inside.empty()) {
    BindCopy(corner, CopyOfCoin(corner, short_name_), {coin.after, {EventOf(coin)}});
  }
  story_.scene[object].On(Touch::Press,
                          [&collections, &coin, object] { collections.GetCollect2(coin.number, object); });
  story_.events.AddSubscriber(
      EventOf(coin),
      [this, &corner, object] {
        // The coin is removed first, then Check runs, because a coin may be what kept the close-up
        // open.
        story_.scene.Find(object).Delete();
        Check(corner);
      },
      room_);
}

void TablePlace::BindCollectibles() {
  Collections& collections = story_.rules.collections;
  const std::string figurine = Join("spr_", short_name_, "_collect");
  const std::string morph = Join("spr_", short_name_, "_collect_morph_item");
  const Presence::Time awake = {.after = OneOrNone(table_.asleep_until)};
  if (!table_.collectible.empty()) {
    presence_.Add(figurine, awake, Presence::Kind::Sleeper);
    story_.scene[figurine].On(Touch::Press, [this, &collections, figurine] {
      collections.GetCollectItem(table_.collectible, figurine);
    });
    story_.events.AddSubscriber(
        table_.collectible, [this, figurine] { story_.scene.Find(figurine).Delete(); }, room_);
  }
  if (!table_.morph.empty()) {
    presence_.Add(morph, awake, Presence::Kind::Sleeper);
    story_.scene[morph].On(Touch::Press,
                           [this, &collections, morph] { collections.GetMorphItem(table_.morph, morph); });
    // The object that is pressed and the one that is deleted differ: the press belongs to the spr_
    // item, while the event removes the obj_ object of this place's morph.
    story_.events.AddSubscriber(
        table_.morph, [this] { story_.scene.Find(Join("obj_", short_name_, "_morph")).Delete(); }, room_);
  }
}

// Items to use

void TablePlace::Bind(const Corner& corner, const UseRow& row) {
  const std::string place = corner.ObjectOf(row), item = ItemOf(row);
  // A row with a thing is fed by an object that lies in the scene, so the hint names that object.
  // Otherwise it names the item from the bar.
  AddHint(corner, row.event, HintType::Use, place, row.thing.empty() ? item : row.thing);
  presence_.Add(place, {row.after, {row.event}});
  if (!row.stays_until.empty()) {
    presence_.Add(corner.Thing(GetObjectName(row.event)), {{row.event}, row.stays_until},
                  Presence::Kind::Picture);
  }
  AskFor(story_, RemarkFor(corner, row));
  for (const WrongPlace& wrong : row.wrong) AskFor(story_, wrong.remark);
  story_.ShowCursorOver(story_.scene[place], Cursor::Use);
  story_.scene[place].On(Touch::Press, [this, &corner, &row, place] {
    PickUpAll(row.tap_takes);
    Tap(story_.scene[place], row.tap_sound, RemarkFor(corner, row));
  });
  if (!row.thing.empty()) {
    const Object thing = story_.scene[row.thing];
    MakeDraggable(story_, thing, Cursor::Get, [this, &corner, &row, thing, place] {
      // Returning false refuses the drop, either because the use isn't due or because the thing
      // was let go beside its place. Only an accepted drop starts the use.
      if (!story_.IsDue(row.event) || !thing.Hits(story_.scene[place])) return false;
      return Use(corner, row, thing), true;
    });
    // Who only clicks it hears where it belongs.
    thing.On(Touch::Release,
             [this, &corner, &row] { story_.rules.captions.ShowBbt(RemarkFor(corner, row)); });
  }
  // This hangs on the event and not on the drop, so the item leaves the bar however the event came
  // to be fired.
  story_.events.AddSubscriber(row.event, [this, &corner, &row, item] {
    if (!row.keeps_item && row.thing.empty()) story_.ui.hud.inventory.InventoryItemRemove(item);
  });
  // A row without a group stands alone here; a grouped one waits for the events of its whole group
  // before the picture changes.
  Names together = {row.event};
  for (const UseRow& other : corner.uses) {
    if (!row.group.empty() && other.group == row.group && &other != &row) together.push_back(other.event);
  }
  Become(corner, together, row.becomes);
}

std::string TablePlace::RemarkFor(const Corner& corner, const UseRow& row) const {
  const auto remark = [&](const UseRow& use) {
    return use.remark.empty() ? Join("bbt_", corner.name, "_", use.event) : use.remark;
  };
  if (row.group.empty()) return remark(row);
  // Whichever the player clicks, the first is asked for first.
  std::vector<const UseRow*> group;
  for (const UseRow& other : corner.uses) {
    if (other.group == row.group) group.push_back(&other);
  }
  // In an ordered group the remark is that of the first row still open.
  if (row.in_order) {
    const auto missing = std::ranges::find_if(group, [this](auto use) { return !story_.Done(use->event); });
    return remark(missing == group.end() ? row : **missing);
  }
  const auto done = std::count_if(group.begin(), group.end(),
                                  [this](const UseRow* other) { return story_.Done(other->event); });
  // Without an order, the number of finished uses picks the remark, whichever uses they were. In a
  // group of three with one done, the second remark is given; with all three done, the index 3 is
  // held down to 2, the last one.
  return remark(*group[std::min(static_cast<std::size_t>(done), group.size() - 1)]);
}

bool TablePlace::UseItem(const std::string& item, Object dragged) {
  // The reason is only noted while the rows are searched and told after the loop, because a later
  // row may still take the item, open a close-up or find a wrong place. The first reason found is
  // kept.
  Callback explain;  // why it can't be used yet where it lies
  for (const Corner& corner : corners_) {
    const auto lies_on = [&](const std::string& place) {
      return site_->LiesOn(dragged, story_.scene[place], corner.closeup ? corner.name : "");
    };
    for (const UseRow& row : corner.uses) {
      // Rows fed by a thing in the scene are skipped, as is a use that is being shown right now,
      // so a second drop can't start it again.
      if (ItemOf(row) != item || !row.thing.empty() || happenings_.Shows(row.event)) continue;
      if (!story_.Done(row.event)) {
        const bool is_due = story_.IsDue(row.event), lies_on_place = lies_on(corner.ObjectOf(row));
        // The place itself comes first, then the way. An item dropped on a close-up's way, and not
        // on its place, opens that close-up if the use is due or the row allows it early;
        // otherwise the way merely gives a reason to explain.
        if (is_due && (lies_on_place || std::ranges::any_of(row.other_places, lies_on))) {
          Use(corner, row, dragged);
          return true;
        }
        const CloseUpRow* way = WayUnder(dragged, corner.closeup);
        if (way && (is_due || row.opens_early)) {
          story_.closeups.GotoSubRoom(site_->CloseUpOf(way->name), ZoomOf(*way));
          return true;
        }
        if (!explain && (lies_on_place || way)) {
          explain = [this, &corner, &row] { SayWhatIsMissing(corner, row); };
        }
      }
      // What has done its work here may be kept for another use, and still be tried wrongly.
      if (TryWrongPlaces(row, dragged)) return true;
    }
  }
  if (!explain) return false;
  explain();
  return true;
}

void TablePlace::SayWhatIsMissing(const Corner& corner, const UseRow& row) {
  story_.PlaySfx("aud_wrongapply3");
  const UseRow* missing = FirstMissing(corner, row);
  // If an earlier use in this corner can be done now, its own remark tells the player what to do.
  // Otherwise the general remark depends on the item: too early if all that gives it has happened,
  // pieces missing if not.
  if (missing && story_.AllDone(missing->after)) {
    return story_.rules.captions.ShowBbt(RemarkFor(corner, *missing));
  }
  const bool is_whole = story_.AllDone(story_.plan.GiversOf(ItemOf(row)));
  story_.rules.captions.ShowBbt(is_whole ? "bbt_too_early" : "bbt_pieces_missing");
}

// Follows the after lists back to the earliest open use of this corner. If C needs B and B needs
// A, with none done, asking for C gives A; once A is done it gives B. Null means that no use here
// is missing. The after lists must not form a circle, or this wouldn't end.
const UseRow* TablePlace::FirstMissing(const Corner& corner, const UseRow& row) const {
  for (const UseRow& other : corner.uses) {
    if (std::ranges::count(row.after, other.event) == 0 || story_.Done(other.event)) continue;
    const UseRow* before = FirstMissing(corner, other);
    return before ? before : &other;
  }
  return nullptr;
}

bool TablePlace::TryWrongPlaces(const UseRow& row, Object dragged) {
  for (const WrongPlace& wrong : row.wrong) {
    const Object place = story_.scene[wrong.place];
    // A place that takes no input at the moment can't be a wrong place either, so its remark isn't
    // given.
    if (!place.Input() || !story_.ApplyObj(dragged, place, {})) continue;
    if (!wrong.sound.empty()) story_.PlaySfx(wrong.sound);
    Shake(story_, place, [this, &wrong] { story_.rules.captions.ShowBbt(wrong.remark); });
    return true;
  }
  return false;
}

// Finishes a row from the callback that is handed to Show. The event is marked first, so pickups
// that depend on it are due when they are tried, and a second call ends at the Done test. Taking
// the way comes last, since it may lead out of the room.
template <class Row>
void TablePlace::Finish(const Row& row) {
  happenings_.Show(row.event, row.shows, [this, &row] {
    if (story_.Done(row.event)) return;
    story_.Finish(row.event);
    PickUpAll(row.with_it);
    for (const auto& search : searches_) search->GoOn();
    Perform(story_, row.then);
    TakeWay(row.event);
  });
}

void TablePlace::Use(const Corner& corner, const UseRow& row, Object dragged) {
  const std::string usual = Join(story_.name, "/aud_", row.event, "_", site_->SoundOf(corner.name));
  story_.PlaySfx(row.sound.empty() ? usual : row.sound);
  ShowItemAtWork(story_, dragged, story_.scene[corner.ObjectOf(row)], [this, &row] { Finish(row); });
  // The item leaves the bar at once, while the event is marked only from the callback of the shown
  // work. Until then the step still counts as open.
  if (!row.keeps_item && row.thing.empty()) story_.ui.hud.inventory.InventoryItemRemove(ItemOf(row));
  PickUpAll(row.with_it);  // what lies free; the rest comes with the event
}

// Things to look at

void TablePlace::Bind(const Corner& corner, const LookRow& row) {
  const std::string name = corner.ObjectOf(row);
  if (!row.optional) AddHint(corner, row.event, HintType::Click, name);
  const Object thing = story_.scene[name];
  // Someone to talk to is seen before it is his turn.
  const bool stays = row.stays || row.moves_to.at;
  presence_.Add(name, {row.person ? Names() : row.after, stays ? Names() : Names{row.event}});
  Become(corner, {row.event}, row.becomes);
  if (row.moves_to.at) {
    story_.events.AddSubscriber(
        row.event, [thing, &row] { thing.SetPosition(*row.moves_to.at).SetAngle(row.moves_to.angle); });
  }
  AskFor(story_, row.remark);
  story_.ShowCursorOver(thing, row.person ? Cursor::DialogCharacter : Cursor::Hand);
  if (stays) {  // without a name: nothing is left to do with it
    story_.events.AddSubscriber(row.event, [thing] { thing.SetInput(false).SetLabel(""); });
  }
  // One thing may have several of them, one after the other.
  thing.On(Touch::Press, [this, &corner, name] {
    for (const LookRow& next : corner.looks) {
      if (corner.ObjectOf(next) == name && !story_.Done(next.event)) return LookAt(corner, next);
    }
  });
}

void TablePlace::LookAt(const Corner& corner, const LookRow& row) {
  // A click does nothing before the look is due or while it is being shown, so quick clicks don't
  // start it twice.
  if (!story_.IsDue(row.event) || happenings_.Shows(row.event)) return;
  const auto finish = [this, &row] {
    Finish(row);
    if (!row.remark.empty()) story_.rules.captions.ShowBbt(row.remark);
  };
  if (row.person) return finish();
  const Object thing = story_.scene[corner.ObjectOf(row)];
  story_.PlaySfx(row.sound.empty() ? Join(story_.name, "/aud_", row.event) : row.sound);
  PickUpAll(row.with_it);
  // A thing with another open look has to remain. Of two looks on one lid, the first shakes it and
  // the last lifts it away, unless that row stays or moves the lid.
  const bool has_more = std::any_of(corner.looks.begin(), corner.looks.end(), [&](const LookRow& other) {
    return &other != &row && corner.ObjectOf(other) == thing.Name() && !story_.Done(other.event);
  });
  if (row.moves_to.at) return Slide(story_, thing, *row.moves_to.at, row.moves_to.angle, finish);
  row.stays || has_more ? Shake(story_, thing, finish) : LiftAway(story_, thing, finish);
}

void TablePlace::Bind(const TapRow& row) {
  // A tap has no event and no hint: it never counts as a step, and it can be repeated while the
  // object is present.
  presence_.Add(row.object, {row.after, row.until});
  const Object thing = story_.scene[row.object];
  AskFor(story_, row.remark);
  story_.ShowCursorOver(thing, Cursor::Hand);
  thing.On(Touch::Press, [this, thing, &row] { Tap(thing, row.sound, row.remark); });
}

void TablePlace::Tap(Object thing, std::string_view sound, std::string_view remark) {
  if (!sound.empty()) story_.PlaySfx(Join(story_.name, "/aud_xx_", sound));
  if (!remark.empty()) story_.rules.captions.ShowBbt(remark);
  Shake(story_, thing);
}

void TablePlace::Bind(const Corner& corner, const NoteRow& row) {
  const std::string object = corner.ObjectOf(row);
  const Object small = story_.scene[object];
  // The sheet is built now but starts inactive, fully transparent and without input. In a close-up
  // it lies at the parent's origin, in a room at 512, 320.
  const Object big = small.Parent().Add({.name = Join("spr_", GetObjectName(object), "_big"),
                                         .kind = Kind::Picture,
                                         .at = corner.closeup ? Vec() : Vec{512, 320},
                                         .size = {460, 420},
                                         .depth = 60,
                                         .alpha = 0,
                                         .active = false,
                                         .input = false,
                                         .picture = "frame:paper"});
  const std::string text = row.text.empty() ? Join("str_", GetObjectName(object)) : row.text;
  big.Add({.kind = Kind::Text, .text = text, .style = theme::Wrapped(theme::note, 390)});
  presence_.Add(object, {row.after, row.until});
  // The event is finished once at most, and only when due, but the rest runs each time this is
  // called. What was already picked up is passed over by PickUp.
  story_.rules.notes.AddNote(object, row.remark, [this, &row] {
    if (!row.event.empty() && !story_.Done(row.event) && story_.IsDue(row.event)) story_.Finish(row.event);
    PickUpAll(row.with_it);
    Perform(story_, row.then);
  });
  if (!row.event.empty()) AddHint(corner, row.event, HintType::Click, object);
}

// Puzzles

void TablePlace::Bind(const Corner& corner, const PuzzleRow& row) {
  // The hooks and the subscription below keep a reference to the host. It lives behind a pointer,
  // so it stays where it is when puzzles_ grows.
  puzzles_.push_back(std::make_unique<PuzzleHost>(story_, row.name, row.make(story_)));
  PuzzleHost& host = *puzzles_.back();
  const std::string closeup = site_->CloseUpOf(corner.name), board = BoardOf(row);
  host.Build(story_.scene[row.comes ? board : closeup]);
  if (row.comes) {
    presence_.Add(board, {row.after, {host.WinEvent()}});
    for (const std::string& event : row.after) {
      story_.events.AddSubscriber(event, [this, &host, object = story_.scene[board]] {
        constexpr double board_time = 0.5;
        // With several events to wait for, the board grows only at the one that makes the puzzle
        // due. While a game is loading it doesn't grow at all.
        if (!story_.IsDue(host.WinEvent()) || story_.IsLoading()) return;
        object.Animate(Property::Scale, {{0, 0, 0, 0}, {board_time, 3, 1, 1}});
      });
    }
  }
  Become(corner, {host.WinEvent()}, row.becomes);
  AddHint(corner, host.WinEvent(), HintType::Win, "");
  host.won = [this, &row] { Perform(story_, row.then); };

  CloseUpHooks& hooks = *site_->HooksOf(corner.name);
  Append(hooks.PreOpen, [&host] { host.Load(); });
  Append(hooks.Open, [&host] { host.Enter(); });
  Append(hooks.PreClose, [&host] { host.Hide(); });
  // A step may free the puzzle while the player is already looking at its close-up, when the Open
  // hook has long run. The host is entered here in that case, unless this puzzle is the current
  // one.
  listens_.push_back(story_.moved_on.Subscribe([this, &host, &row, closeup] {
    const bool sees_it = story_.ui.hud.item_panel.GetCurrentInv() == closeup ||
                         (story_.closeups.GetCurrentSubRoom() == closeup && !story_.closeups.IsZooming());
    if (sees_it && story_.rules.puzzles.Current() != row.name) host.Enter();
  }));
}

PuzzleHost* TablePlace::FindPuzzle(std::string_view win_event) const {
  for (const auto& host : puzzles_) {
    if (host->WinEvent() == win_event) return host.get();
  }
  return nullptr;
}

// Ways

void TablePlace::Bind(const WayRow& row) {
  const std::string_view kind = GetObjectPrefix(row.to), target = GetObjectName(row.to);
  const std::string gate = GateOf(row, short_name_);
  const std::string end = EndOf(row);
  Steps& steps = story_.rules.steps;
  // A way to a room stays open for good; others close when their end event is done. A way that is
  // taken by itself has no gate to press, so it gets a hint and nothing more.
  const bool stays = kind == "rm" && !row.by_itself;
  steps.AddWay(room_, row.to, [this, &row, stays, end] {
    return story_.AllDone(row.after) && (stays || !story_.Done(end));
  });
  if (row.by_itself) return steps.AddHint(end, {.type = HintType::Win, .room = room_});

  const Object way = story_.scene[gate];
  way.On(Touch::Press, [&row, &gates = story_.rules.gates, &rooms = story_.rooms] {
    if (!rooms.IsSwitching()) gates.GotoRoom(row.to);
  });
  story_.rules.gates.BindHover(way, row.cursor, target);
  presence_.Add(gate, {row.after, kind == "rm" ? Names() : Names{end}});
  if (kind != "rm") {
    presence_.Add(story_.rules.gates.AddSparkles(way), {row.after, {end}}, Presence::Kind::Picture);
    return steps.AddHint(end, {.type = HintType::Win, .room = room_, .zz = row.to, .zz_gate = gate});
  }
  if (!row.glows) story_.rules.touch.KeepDark(gate);
  for (const std::string& event : row.after) {
    story_.events.AddSubscriber(
        event,
        [this, way, gate] {
          if (way.Active()) story_.rules.touch.GrmEventLightOn(Join(gate, "_focus"));
        },
        room_);
  }
  // The first way that leads to a room is the one that a hint shows.
  const std::string arrival = Join("opn_", target);
  if (steps.HintOf(arrival)) return;
  steps.AddHint(arrival, {.type = HintType::Click, .room = room_, .use_place = gate});
}

void TablePlace::TakeWay(const std::string& opened_by) {
  for (const WayRow& row : table_.ways) {
    // Only the event that completes the list leads away. With a and b in after, finishing a does
    // nothing and finishing b goes there; an event that isn't in the list never does.
    if (!row.at_once || std::ranges::count(row.after, opened_by) == 0 || !story_.AllDone(row.after)) continue;
    story_.rules.gates.GotoRoom(row.to);
    story_.closeups.CloseSubRoom();
  }
}

}  // namespace wendlecott
