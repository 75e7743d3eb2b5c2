#include "levels/common/table_place.h"

#include <algorithm>

#include "core/names.h"
#include "levels/common/picture_strip.h"
#include "levels/common/stage.h"
#include "levels/common/things.h"

namespace wendlecott {

namespace {

constexpr double clip_pause = 0.01;
constexpr Vec sparkle_size = {120, 120};

std::string ItemOf(std::string_view event) {
  return Join("inv_", GetObjectName(event));
}

// The item is seen on its place while the clips play.
void ShowItemAtWork(Object item, Object place) {
  constexpr double swing_time = 0.25;
  const Object copy = place.Parent().Add({.kind = Kind::Picture,
                                          .at = place.Position(),
                                          .size = {90, 90},
                                          .depth = 50,
                                          .input = false,
                                          .picture = item.Picture()});
  copy.Animate(Property::Angle,
               {{0, 0, 0}, {swing_time, 3, 0.3}, {2 * swing_time, 3, -0.3}, {3 * swing_time, 3, 0}});
  copy.Animate(Property::Alpha, {{0, 0, 1}, {3 * swing_time, 0, 1}, {4 * swing_time, 1, 0}},
               [copy] { copy.Delete(); });
}

}  // namespace

std::vector<SearchRow::Thing> SearchRow::Things() const {
  const std::string start = Join("spr_", GetObjectName(closeup), "_");
  std::vector<Thing> all;
  for (const std::string& task : names) all.push_back({task, Join(start, task)});
  for (int i = 1; names.empty() && i <= things; ++i) {
    all.push_back({std::to_string(i), Join(start, "ho_", std::to_string(i))});
  }
  return all;
}

TablePlace::TablePlace(Story& story, const PlaceTable& table, std::string room)
    : story_(story), table_(table), room_(std::move(room)), short_name_(GetObjectName(room_)) {}

void TablePlace::Init() {
  for (const CloseUpRow& row : table_.closeups) {
    CloseUpHooks& hooks = IsItem() ? story_.ui.hud.item_panel.Define(Join("inv_", NameOf(row)))
                                   : story_.closeups.Define(row.name);
    const auto bind = [this](const Then& then) {
      return then ? Callback([this, &then] { then(story_); }) : Callback();
    };
    hooks.PreOpen = bind(row.pre_open);
    hooks.Open = bind(row.open);
    hooks.PreClose = bind(row.pre_close);
    hooks.Close = bind(row.close);
  }
  SetStage(story_, table_, room_);
  for (const CloseUpRow& row : table_.closeups) IsItem() ? AddResult(row) : AddCloseUpGate(row);
  for (const GateRow& row : table_.gates) AddGate(row);
  for (const PickupRow& row : table_.pickups) AddPickup(row);
  for (const UseRow& row : table_.uses) AddUse(row);
  for (const LookRow& row : table_.looks) AddLook(row);
  for (const TalkRow& row : table_.talks) AddTalk(row);
  for (const TapRow& row : table_.taps) AddTap(row);
  for (const NoteRow& row : table_.notes) AddNote(row);
  for (const SearchRow& row : table_.searches) AddSearch(row);
  for (const PlaceTable::AfterRow& row : table_.after) AddAfter(row);
  AddCoins();
}

std::string_view TablePlace::NameOf(const CloseUpRow& row) const {
  const std::string_view name = GetObjectName(row.name);
  return IsItem() ? GetObjectName(name) : name;  // "wallet" of "deploy_inv_wallet"
}

TablePlace::Spot TablePlace::Find(std::string_view object) const {
  const std::string_view inside = GetObjectName(object);  // "roses_hose"
  for (const CloseUpRow& row : table_.closeups) {
    const std::string_view name = NameOf(row);
    if (!inside.starts_with(Join(name, "_"))) continue;
    if (IsItem()) return {&row, Join("inv_", name), "instant"};
    return {&row, Join("gzz_", short_name_, "_", name), row.name};
  }
  return {nullptr, "", room_};
}

void TablePlace::AddHint(const std::string& event, HintType type, std::string_view object, const Spot& spot,
                         std::string_view item) {
  HintRecord record{.type = type, .room = IsItem() ? "int_deploy_inv" : room_, .inv_obj = std::string(item)};
  if (spot.closeup) {
    record.zz = spot.closeup->name;
    record.zz_gate = spot.gate;
  }
  (type == HintType::Get ? record.get_obj : record.use_place) = object;
  story_.rules.steps.AddHint(event, std::move(record));
}

void TablePlace::Subscribe(const std::string& event, const std::string& closeup, const Changes& in_room,
                           const Changes& in_closeup) {
  Events& events = story_.events;
  events.AddSubscriber(
      event,
      [this, event, &in_room] {
        Apply(in_room, story_);
        Check(event);
      },
      IsItem() ? "instant" : room_);
  if (!in_closeup.empty()) {
    events.AddSubscriber(
        event, [this, &in_closeup] { Apply(in_closeup, story_); }, closeup);
  }
}

// Every close-up that waits for this event may be finished by it.
void TablePlace::Check(const std::string& event) const {
  if (IsItem() || !story_.Done(event)) return;
  for (const CloseUpRow& row : table_.closeups) {
    const auto& work = row.finished_by;
    if (std::find(work.begin(), work.end(), event) != work.end()) story_.rules.gates.CheckZz(room_, row.name);
  }
}

void TablePlace::PlayAll(const std::vector<Play>& plays, std::size_t first, Callback end) const {
  if (first >= plays.size()) {
    story_.timers.DelayFunc(clip_pause, std::move(end));
    return;
  }
  const Play& play = plays[first];
  const Object object = story_.scene[play.object];
  if (!object) return PlayAll(plays, first + 1, std::move(end));
  object.AddClip({.name = play.clip, .seconds = play.seconds});
  // The clip's own end could be lost with its object; the story goes on all the same.
  object.SetActive(true).SetVisible(true).Play(play.clip);
  story_.timers.DelayFunc(play.seconds,
                          [this, &plays, first, end = std::move(end)] { PlayAll(plays, first + 1, end); });
}

void TablePlace::AddPickup(const PickupRow& row) {
  const Spot spot = Find(row.object);
  AddHint(row.event, HintType::Get, row.object, spot);
  story_.scene[row.object].On(Touch::Press, [this, &row] { PickUp(row.event); });
  story_.events.AddSubscriber(row.event, [this, &row, spot] {
    if (IsItem()) return GiveResult(row, spot);
    story_.ui.hud.inventory.InventoryItemAdd(row.gives.empty() ? ItemOf(row.event) : row.gives, row.object);
  });
  Subscribe(row.event, spot.scope, row.in_room, row.in_closeup);
}

void TablePlace::PickUp(std::string_view event) {
  const auto row = std::find_if(table_.pickups.begin(), table_.pickups.end(),
                                [&](const PickupRow& candidate) { return candidate.event == event; });
  if (row == table_.pickups.end() || story_.Done(event)) return;
  story_.audio.PlayAudio(AudioChannel::Sfx, "common/audio/aud_get_inv_sfx");
  story_.Finish(row->event);
  for (const std::string& other : row->with_it) PickUp(other);
  if (const CloseUpRow* closeup = Find(row->object).closeup;
      row->takes_coin && !story_.rules.collections.IsGetCollect2(closeup->coin)) {
    story_.rules.collections.GetCollect2(closeup->coin, CoinOf(*closeup));
  }
  if (row->then) row->then(story_);
  if (IsItem()) story_.rules.items.HideDeployInv();
}

void TablePlace::AddUse(const UseRow& row) {
  const Spot spot = Find(row.place);
  const std::string item = row.item.empty() ? ItemOf(row.event) : row.item;
  AddHint(row.event, HintType::Use, row.place, spot, item);
  story_.events.AddSubscriber(row.event, [this, &row, item] {
    if (!row.keeps_item) story_.ui.hud.inventory.InventoryItemRemove(item);
    Apply(row.in_bar, story_);
  });
  Subscribe(row.event, spot.scope, row.in_room, row.in_closeup);
}

bool TablePlace::LiesOn(Object dragged, std::string_view place, const Spot& spot) const {
  const Object target = story_.scene[place];
  if (IsItem()) return story_.rules.items.ApplyInv(dragged, target, spot.gate);
  return story_.ApplyObj(dragged, target, spot.closeup != nullptr);
}

bool TablePlace::UseItem(const std::string& item, Object dragged) {
  for (const UseRow& row : table_.uses) {
    if ((row.item.empty() ? ItemOf(row.event) : row.item) != item || story_.Done(row.event)) continue;
    const Spot spot = Find(row.place);
    const bool is_due = story_.IsDue(row.event);
    const auto lies_on = [&](const std::string& place) { return LiesOn(dragged, place, spot); };
    if (is_due &&
        (lies_on(row.place) || std::any_of(row.other_places.begin(), row.other_places.end(), lies_on))) {
      Use(row, dragged);
      return true;
    }
    if (!IsItem() && spot.closeup && (is_due || row.opens_early) &&
        story_.ApplyObj(dragged, story_.scene[spot.gate], false)) {
      const CloseUpRow& closeup = *spot.closeup;
      story_.closeups.GotoSubRoom(closeup.name,
                                  {.frame = closeup.frame, .close_button = closeup.close_button});
      return true;
    }
    if (TryWrongPlaces(row, dragged, spot)) return true;
  }
  return false;
}

bool TablePlace::TryWrongPlaces(const UseRow& row, Object dragged, const Spot& spot) {
  for (const WrongPlace& wrong : row.wrong) {
    if (!LiesOn(dragged, wrong.place, spot)) continue;
    story_.locks.Lock(true);
    if (!wrong.sound.empty()) story_.audio.PlayAudio(AudioChannel::Sfx, Join("common/audio/", wrong.sound));
    PlayAll(wrong.plays, 0, [this, &wrong] {
      story_.locks.Lock(false);
      story_.rules.captions.ShowBbt(wrong.remark);
    });
    return true;
  }
  return false;
}

template <class Row>
void TablePlace::Perform(const Row& row, Callback end) {
  story_.locks.Lock(true);
  if (!row.sound.empty()) story_.audio.PlayAudio(AudioChannel::Sfx, Join("common/audio/", row.sound));
  PlayAll(row.plays, 0, [this, &row, end = std::move(end)] {
    story_.locks.Lock(false);
    if (row.finished_by_then) return row.then(story_);
    story_.Finish(row.event);
    for (const std::string& other : row.with_it) PickUp(other);
    end();
  });
}

void TablePlace::Use(const UseRow& row, Object dragged) {
  const std::string item = row.item.empty() ? ItemOf(row.event) : row.item;
  const Object place = story_.scene[row.place];
  ShowItemAtWork(dragged, place);
  if (!row.keeps_item) story_.ui.hud.inventory.InventoryItemRemove(item);
  Perform(row, [this, &row] {
    if (row.then) row.then(story_);
    if (const auto begins = begins_.find(row.event); begins != begins_.end()) begins->second();
  });
}

void TablePlace::AddPuzzleHint(const std::string& win_event, std::string_view closeup) {
  const std::string_view inside = IsItem() ? GetObjectName(closeup) : closeup;
  AddHint(win_event, HintType::Win, "", Find(Join("obj_", GetObjectName(inside), "_")));
}

// The player who leaves a finished item without its result gets it all the same.
void TablePlace::AddResult(const CloseUpRow& row) {
  for (const PickupRow& pickup : table_.pickups) {
    if (Find(pickup.object).closeup != &row) continue;
    story_.rules.items.AddDeploy({.item = std::string(NameOf(row)),
                                  .events = row.finished_by,
                                  .result = pickup.event,
                                  .take = [this, &pickup] { PickUp(pickup.event); }});
    const Object sparkle =
        story_.scene[pickup.object].Add({.name = Join("gfx_", GetObjectName(pickup.object)),
                                         .kind = Kind::Particles,
                                         .size = sparkle_size,
                                         .depth = 1});
    sparkles_.push_back(story_.mode_changed.Subscribe(
        [this, sparkle](GameMode) { sparkle.SetVisible(Allows(story_.profile(), Help::Sparkles)); }));
  }
}

// The result takes the place of its item; the last one, where there are several.
void TablePlace::GiveResult(const PickupRow& row, const Spot& spot) {
  const bool is_empty =
      std::all_of(table_.pickups.begin(), table_.pickups.end(), [&](const PickupRow& other) {
        return Find(other.object).closeup != spot.closeup || story_.Done(other.event);
      });
  if (is_empty) story_.ui.hud.inventory.InventoryItemRemove(spot.gate);
  story_.ui.hud.inventory.InventoryItemAdd(row.gives.empty() ? ItemOf(row.event) : row.gives, row.object);
}

void TablePlace::AddCloseUpGate(const CloseUpRow& row) {
  const std::string closeup(NameOf(row));
  const Object gate = story_.scene[Join("gzz_", short_name_, "_", closeup)];
  gate.On(Touch::Press, [this, &row, closeup] {
    story_.rules.gates.GotoZz(closeup, {.frame = row.frame, .close_button = row.close_button});
  });
  story_.rules.gates.BindHover(gate, Cursor::Loupe);
  if (!row.finished_by.empty()) story_.rules.gates.SetRoomEvents(row.name, row.finished_by, row.coin);
}

void TablePlace::AddCoins() {
  Collections& collections = story_.rules.collections;
  for (const CloseUpRow& row : table_.closeups) {
    if (row.coin == 0) continue;
    story_.scene[CoinOf(row)].On(Touch::Press,
                                 [&collections, &row] { collections.GetCollect2(row.coin, CoinOf(row)); });
    story_.events.AddSubscriber(
        Join("get_collect2_obj_", std::to_string(row.coin)),
        [this, &row] {
          story_.scene[CoinOf(row)].Delete();
          if (!row.finished_by.empty()) story_.rules.gates.CheckZz(room_, row.name);
        },
        room_);
  }
  if (!table_.collectible.empty()) {
    const std::string object = Join("spr_", short_name_, "_collect");
    const std::string event = table_.collectible;
    story_.scene[object].On(Touch::Press,
                            [&collections, event, object] { collections.GetCollectItem(event, object); });
    story_.events.AddSubscriber(
        event, [this, object] { story_.scene[object].Delete(); }, room_);
  }
  if (!table_.morph.empty()) {
    const std::string object = Join("spr_", short_name_, "_collect_morph_item");
    const std::string event = table_.morph;
    story_.scene[object].On(Touch::Press,
                            [&collections, event, object] { collections.GetMorphItem(event, object); });
    story_.events.AddSubscriber(
        event, [this] { story_.scene[Join("obj_", short_name_, "_morph")].Delete(); }, room_);
  }
}

void TablePlace::AddLook(const LookRow& row) {
  const Spot spot = Find(row.object);
  if (row.hinted) AddHint(row.event, HintType::Click, row.object, spot);
  // One thing may have several of them, one after the other.
  story_.scene[row.object].On(Touch::Press, [this, &row] {
    for (const LookRow& next : table_.looks) {
      if (next.object == row.object && !story_.Done(next.event)) return LookAt(next);
    }
  });
  story_.events.AddSubscriber(
      row.event,
      [this, &row] {
        Apply(row.at_once, story_);
        const bool is_seen = std::all_of(table_.looks.begin(), table_.looks.end(), [&](const LookRow& other) {
          return other.object != row.object || story_.Done(other.event);
        });
        if (is_seen) story_.scene[row.object].SetInput(false);
      },
      spot.scope);
  Subscribe(row.event, spot.scope, row.in_room, {});
}

void TablePlace::LookAt(const LookRow& row) {
  story_.scene[row.object].SetInput(false);
  Apply(row.at_once, story_);
  Perform(row, [this, &row] {
    if (!row.remark.empty()) story_.rules.captions.ShowBbt(row.remark);
    if (row.then) row.then(story_);
  });
}

void TablePlace::AddTalk(const TalkRow& row) {
  const Object person = story_.scene[row.object];
  person.On(Touch::Press, [this, &row] { row.talk(story_); });
  story_.ShowCursorOver(person, Cursor::DialogCharacter);
  AddHint(row.event, HintType::Click, row.object, Find(row.object));
  story_.events.AddSubscriber(
      row.event, [person] { person.Delete(); }, room_);
}

void TablePlace::AddTap(const TapRow& row) {
  story_.scene[row.place].On(Touch::Press, [this, &row] {
    story_.locks.Lock(true);
    if (!row.sound.empty()) story_.audio.PlayAudio(AudioChannel::Sfx, Join("common/audio/", row.sound));
    if (!row.remark.empty()) story_.rules.captions.ShowBbt(row.remark);
    if (row.then) row.then(story_);
    PlayAll(row.plays, 0, [this] { story_.locks.Lock(false); });
  });
}

void TablePlace::AddNote(const NoteRow& row) {
  const Object small = story_.scene[row.object];
  const Object big = small.Parent().Add({.name = Join("spr_", GetObjectName(row.object), "_big"),
                                         .kind = Kind::Picture,
                                         .size = {460, 420},
                                         .depth = 60,
                                         .alpha = 0,
                                         .active = false,
                                         .input = false,
                                         .picture = "frame:paper"});
  big.Add({.kind = Kind::Text, .text = row.text, .style = theme::Wrapped(theme::note, 390)});
  story_.rules.notes.AddNote(row.object, row.remark, [this, &row] {
    if (!row.looked_at.empty() && !story_.Done(row.looked_at)) story_.Finish(row.looked_at);
    if (row.then) row.then(story_);
  });
  small.On(Touch::Press, [this, &row, open = small.Get(Touch::Press)](const Object& note) {
    open(note);
    for (const std::string& thing : row.with_it) PickUp(thing);
  });
  if (!row.looked_at.empty()) AddHint(row.looked_at, HintType::Click, row.object, Find(row.object));
}

void TablePlace::AddSearch(const SearchRow& row) {
  const std::string name(GetObjectName(row.closeup));
  const std::string win = Join("win_", name);
  const Spot spot = Find(Join("spr_", name, "_win"));
  Searches& searches = story_.rules.searches;

  std::vector<HoTask> tasks;
  std::vector<std::string> objects;
  for (const auto& [task, object] : row.Things()) {
    tasks.push_back({.name = task, .hint = {{.objects = {object}, .subroom = row.closeup}}});
    objects.push_back(object);
  }
  std::shared_ptr<PictureStrip> strip;
  if (row.strip > 0) {
    strip = std::make_shared<PictureStrip>(story_, name, objects, PictureStrip::Look{.window = row.strip});
  }
  for (const auto& [task, object] : row.Things()) {
    story_.scene[object].On(Touch::Press, [this, &searches, &row, object, task, strip] {
      searches.MiniHoTaskFind(object, task, row.closeup);
      if (!strip) return;
      strip->Found(object);
      story_.locks.Lock(true);
      story_.timers.DelayFunc(PictureStrip::fade_time, [this] { story_.locks.Lock(false); });
    });
  }
  const auto go_on = [this, &searches, &row, tasks, win, strip] {
    if (!story_.Started(win) || story_.Done(win)) return;
    searches.TaskMiniPanelShow(row.closeup, tasks, row.list_at, {strip ? 0.0 : 220.0, 0});
    if (!strip) return;
    strip->Show();
    story_.ui.hud.task_mini_panel.ShowPictures(strip->Name());
  };

  CloseUpHooks& hooks = *story_.closeups.HooksOf(row.closeup);
  hooks.Open = [open = hooks.Open, go_on] {
    if (open) open();
    go_on();
  };
  hooks.MiniHoComplete = [this, name] { story_.rules.achievements.PassingHoWin(name); };
  const auto change_room = [this, &row, win] {
    if (!story_.Done(win)) return;
    Apply(row.in_room, story_);
    Check(win);
  };
  hooks.MiniHoClosed = [this, &row, change_room] {
    change_room();
    story_.moved_on.Send();
    if (row.then) row.then(story_);
    if (story_.closeups.GetCurrentSubRoom() == row.closeup) story_.closeups.CloseSubRoom();
  };

  AddHint(win, HintType::Win, "", spot);
  std::vector<std::string> beginnings = row.or_by;
  beginnings.push_back(row.begun_by);
  for (const std::string& event : beginnings) {
    begins_[event] = [this, &row, &searches, name, win, go_on] {
      if (!story_.IsDue(win)) return;
      ShowSearch(row);
      searches.InitHo(name);
      go_on();
    };
    // A search that has begun is shown again after a load, and its finds are gone.
    story_.events.AddSubscriber(
        event,
        [this, &row, win] {
          if (story_.IsDue(win)) ShowSearch(row);
        },
        row.closeup);
  }
  story_.events.AddSubscriber(
      win, [&searches, name] { searches.ProcessHoStart(name); }, row.closeup);
  if (!row.gives.empty()) {
    story_.events.AddSubscriber(win, [this, &row, name, win] {
      if (story_.Done(win)) story_.ui.hud.inventory.InventoryItemAdd(row.gives, Join("spr_", name, "_win"));
    });
  }
  story_.events.AddSubscriber(win, change_room, room_);
}

void TablePlace::ShowSearch(const SearchRow& row) const {
  for (const auto& thing : row.Things()) story_.scene.Find(thing.object).Switch(true).SetAlpha(1);
}

void TablePlace::AddGate(const GateRow& row) {
  const Object gate = story_.scene[row.gate];
  const std::string_view kind = GetObjectPrefix(row.gate);
  const std::string target(GetObjectName(row.gate).substr(short_name_.size() + 1));
  Gates& gates = story_.rules.gates;
  gate.On(Touch::Press, [kind, target, &gates] {
    if (kind == "grm") gates.GotoRm(target);
    if (kind == "gho") gates.GotoHo(target);
    if (kind == "gmg") gates.GotoMg(target);
  });
  gates.BindHover(gate, row.cursor, target);
  // The first way that leads to a room is the one that a hint shows.
  const std::string arrival = Join("opn_", target);
  if (kind == "grm" && !story_.rules.steps.HintOf(arrival)) {
    AddHint(arrival, HintType::Click, row.gate, {nullptr, "", room_});
  }
  const auto open = [this, &row, gate, kind] {
    const bool is_open = std::all_of(row.opened_by.begin(), row.opened_by.end(),
                                     [this](const std::string& event) { return story_.Done(event); });
    if (!is_open) return;
    gate.Switch(true).SetAlpha(1);
    if (kind == "grm") story_.rules.touch.GrmEventLightOn(Join(row.gate, "_focus"));
  };
  for (const std::string& event : row.opened_by) story_.events.AddSubscriber(event, open, room_);
  if (!row.closed_by.empty()) {
    story_.events.AddSubscriber(
        row.closed_by,
        [this, &row, gate] {
          if (story_.Done(row.closed_by)) gate.Delete();
        },
        room_);
  }
}

void TablePlace::AddAfter(const PlaceTable::AfterRow& row) {
  Subscribe(row.event, IsItem() ? "instant" : row.closeup, row.in_room, row.in_closeup);
}

}  // namespace wendlecott
