#include "levels/common/uses.h"

#include <algorithm>

#include "interface/kit.h"
#include "interface/ui.h"
#include "levels/common/happenings.h"
#include "levels/common/motions.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

std::string RemarkFor(const Story& story, const Corner& corner, const UseRow& row) {
  const auto remark_of = [&corner](const auto& use) {
    return use.remark.empty() ? Join("bbt_", corner.name, "_", use.event) : use.remark;
  };
  if (row.group.empty()) return remark_of(row);
  // With one of a group done the second remark is said, whichever the player clicks.
  const auto done = static_cast<std::size_t>(
      std::ranges::count_if(row.group, [&story](const UseOfGroup& use) { return story.Done(use.event); }));
  return remark_of(row.group[std::min(done, row.group.size() - 1)]);
}

// Where a dropped item is one for this place. As long as that is open, all of its door will do, but not what
// lies at its edge.
Names PlacesFor(const Story& story, const Corner& corner, const UseRow& row, Object dragged) {
  Names places = {corner.ObjectOf(row)};
  const Object door = story.scene.Find(row.on);
  const bool is_open = story.scene[places.front()].Input();
  if (is_open && door.Area().Contains(dragged.PositionIn(door))) places.push_back(row.on);
  places.insert(places.end(), row.also_on.begin(), row.also_on.end());
  return places;
}

// What moves when the empty place is touched: all of its door.
Answer AnswerTo(const UseRow& row) {
  return row.on.empty() || !row.tap_moves.things.empty() ? row.tap_moves : Answer{.things = {row.on}};
}

void Bind(Site& site, const Corner& corner, const UseRow& row) {
  Story& story = site.story;
  const std::string item = ItemOf(row);
  const Object place = story.scene[corner.ObjectOf(row)];
  site.AddHint(corner, row.event, HintType::Use, place.Name(), item);
  site.presence.Add(place.Name(), {row.after, {row.event}});
  site.presence.Moves(place.Name(), row.comes, row.goes);
  if (Stays(row)) {
    site.presence.Add(PutThere(corner.name, row.event), {{row.event}, row.stays_until},
                      Presence::Kind::Picture);
  }
  site.AskFor(RemarkFor(story, corner, row), row.tap_sound);
  story.platform.sound.AskFor(Channel::Effects, row.sound);
  for (const WrongItem& wrong : row.refuses) site.AskFor(wrong.remark);
  place.On(Touch::Press, [&site, &corner, &row](const Object& touched) {
    Take(site, row.tap_takes);
    site.Tap(touched, row.tap_sound, RemarkFor(site.story, corner, row), AnswerTo(row));
  });
  if (row.keeps_item) return;
  story.events.AddSubscriber(row.event, [&story, item] { story.ui.hud.inventory.Remove(item); });
}

void Use(Site& site, Happenings& happenings, const Corner& corner, const UseRow& row, Object dragged) {
  Story& story = site.story;
  story.PlaySound(row.sound);
  const Object place = story.scene[corner.ObjectOf(row)];
  const Object left_there = Stays(row) ? story.scene[PutThere(corner.name, row.event)] : Object();
  // What isn't left there goes with its place, which would be seen empty once more.
  const bool goes_along = row.hollow.at || (!left_there && !row.goes.IsSeen() && row.shows.empty());
  AtWork work = {.stays = left_there || goes_along};
  if (left_there) work = {left_there.Position() - place.Position(), left_there.Size(), true};
  if (row.hollow.at) work = {*row.hollow.at, row.hollow.size, true};
  ShowItemAtWork(story, dragged, place, work, [=, &site, &happenings, &row, item = dragged.Picture()] {
    if (goes_along) AddPicture(place, item, work.at, work.size);
    if (left_there) site.presence.Show(left_there.Name(), true);
    // It is filled, and the door may go.
    if (left_there && !row.on.empty()) site.presence.Show(place.Name(), false);
    happenings.Finish(row);
  });
  Inventory& bar = story.ui.hud.inventory;
  if (!row.keeps_item && bar.Has(ItemOf(row))) {
    bar.Remove(ItemOf(row));
  } else if (!row.keeps_item) {
    dragged.SetVisible(false);  // it was carried from its place in the scene
  }
  Take(site, row.with_it);  // what lies free; the rest comes with the event
}

// The first use that these wait for in a close-up. What can be done now comes before what has to wait itself.
const UseRow* FirstMissing(const Story& story, const Corner& corner, const Names& needs) {
  const UseRow* first = nullptr;
  const auto waits_for = [&](const auto& row) {
    return !first && std::ranges::count(needs, row.event) > 0 && !story.Done(row.event);
  };
  for (const UseRow& row : corner.uses) {
    if (waits_for(row) && story.AllDone(NeedsOf(row))) first = &row;
  }
  const auto look_before = [&](const auto& rows) {
    for (const auto& row : rows) {
      if (waits_for(row)) first = FirstMissing(story, corner, NeedsOf(row));
    }
  };
  look_before(corner.uses);
  look_before(corner.looks);
  return first;
}

// Why an item that belongs here can't be used yet.
void SayWhatIsMissing(Story& story, const Corner& corner, const UseRow& row) {
  story.PlaySound("wrong");
  const auto own = std::ranges::find(row.refuses, ItemOf(row), &WrongItem::item);
  if (own != row.refuses.end()) return story.rules.remarks.Show(own->remark);
  const std::string missing = WhatIsMissing(story, corner, NeedsOf(row));
  if (!missing.empty()) return story.rules.remarks.Show(missing);
  const bool is_whole = story.AllDone(story.plan.GiversOf(ItemOf(row)));
  story.rules.remarks.Show(is_whole ? "bbt_too_early" : "bbt_pieces_missing");
}

// Whether the pointer is in the picture of an open close-up, or of the one around it.
bool LiesIn(const Site& site, const Corner& corner) {
  if (!corner.closeup) return false;
  if (!site.IsOpen(corner.name)) {
    return !corner.closeup->inside.empty() && LiesIn(site, site.CornerOf(corner.closeup->inside));
  }
  const Vec place = site.story.platform.pointer.OnField();
  return Rect::Centred(corner.closeup->size)
      .Contains(site.story.scene[site.CloseUpOf(corner.name)].FromField(place));
}

bool Refuse(const Site& site, const Corner& corner, Object place, const std::vector<WrongItem>& items,
            std::string_view item, Object dragged) {
  const auto wrong = std::ranges::find(items, item, &WrongItem::item);
  if (wrong == items.end() || !place.Input() || !site.LiesOn(dragged, place, corner)) return false;
  site.story.PlaySound("wrong");
  Shake(site.story, place, [&site, &wrong = *wrong] { site.story.rules.remarks.Show(wrong.remark); });
  return true;
}

bool TryWrongItems(const Site& site, std::string_view item, Object dragged) {
  const auto refuses = [&](const Corner& corner, const std::string& place, const auto& row) {
    return !row.refuses.empty() && Refuse(site, corner, site.story.scene[place], row.refuses, item, dragged);
  };
  return std::ranges::any_of(site.corners, [&](const Corner& corner) {
    for (const UseRow& row : corner.uses) {
      for (const std::string& place : PlacesFor(site.story, corner, row, dragged)) {
        if (refuses(corner, place, row)) return true;
      }
    }
    for (const TapRow& row : corner.taps) {
      if (refuses(corner, row.object, row)) return true;
    }
    const CloseUpRow* closeup = corner.closeup;
    return closeup && refuses(site.CornerOf(closeup->inside), site.GateTo(*closeup), *closeup);
  });
}

}  // namespace

void BindUses(Site& site) {
  for (const Corner& corner : site.corners) {
    for (const UseRow& row : corner.uses) Bind(site, corner, row);
  }
}

bool TryUses(Site& site, Happenings& happenings, const std::string& item, Object dragged) {
  Story& story = site.story;
  Callback explain;  // why it can't be used yet where it lies
  for (const Corner& corner : site.corners) {
    const auto lies_on = [&](const std::string& place) {
      return site.LiesOn(dragged, story.scene[place], corner);
    };
    for (const UseRow& row : corner.uses) {
      if (ItemOf(row) != item || happenings.Shows(row.event) || story.Done(row.event)) continue;
      const bool is_due = story.IsDue(row.event);
      const CloseUpRow* way = site.WayUnder(dragged, corner.closeup);
      // All of an open item will do, also where it lies in the bar.
      const bool is_open_item = site.ShowsItem() && site.IsOpen(corner.name);
      const bool lies_on_place = std::ranges::any_of(PlacesFor(story, corner, row, dragged), lies_on) ||
                                 (is_open_item && (way || lies_on(corner.NameOf("body"))));
      if (is_due && lies_on_place) {
        Use(site, happenings, corner, row, dragged);
        return true;
      }
      if (way && (is_due || row.opens_early)) {
        story.ui.hud.inventory.KeepInHand();
        site.Open(*way);
        return true;
      }
      // A click on another item in the bar takes that one.
      const bool is_tried = way && (!site.ShowsItem() || !story.platform.pointer.IsClick());
      if (explain || !(lies_on_place || is_tried || LiesIn(site, corner))) continue;
      explain = [&story, &corner, &row, is_due] {
        if (!is_due) return SayWhatIsMissing(story, corner, row);
        story.PlaySound("wrong");
        story.rules.remarks.Show("bbt_beside_its_place");
      };
    }
  }
  // What a place says itself to an item comes first.
  if (TryWrongItems(site, item, dragged)) return true;
  if (explain) explain();
  return explain != nullptr;
}

std::string WhatIsMissing(const Story& story, const Corner& corner, const Names& needs) {
  const UseRow* missing = FirstMissing(story, corner, needs);
  return missing ? RemarkFor(story, corner, *missing) : "";
}

}  // namespace wendlecott
