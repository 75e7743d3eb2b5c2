/*
 * Ties the things of a place to story events: a press leads to Take, which checks the event and
 * finishes it, and subscribers to that event hand over what it brings. BindPickups sets all this
 * up from the site's table. The handlers keep references to the site, its corners and their rows,
 * so these must stay where they are in memory afterwards.
 */
#include "levels/common/pickups.h"

#include "interface/ui.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

void Take(Site& site, const std::string& event) {
  Story& story = site.story;
  // An event that is done or not yet due ends here without a sound, also when it was named in
  // another row's with_it.
  if (story.Done(event) || !story.IsDue(event)) return;
  for (const Corner& corner : site.corners) {
    if (corner.closeup && event == EventOf(corner.closeup->coin)) {
      return story.rules.collections.TakeCoin(corner.closeup->coin.number, corner.Coin());
    }
    for (const PickupRow& row : corner.pickups) {
      if (row.event != event) continue;
      story.PlaySound("get");
      // Finished before with_it is taken, so that things waiting for this event can come along
      // with it.
      story.Finish(row.event);
      Take(site, row.with_it);
      Perform(story, row.then);
      return;
    }
  }
}

void Bind(Site& site, const Corner& corner, const PickupRow& row) {
  const Object thing = site.story.scene[corner.ObjectOf(row)];
  site.AddHint(corner, row.event, HintType::Get, thing.Name());
  site.presence.Add(thing.Name(), {.after = row.after});
  site.presence.Moves(thing.Name(), row.comes, {});
  thing.On(Touch::Press, [&site, &row] { Take(site, row.event); });
  site.story.events.AddSubscriber(row.event, [&site, &corner, &row] { site.Give(corner, row); });
}

void BindGifts(Site& site, const std::string& event, const Names& items) {
  for (const std::string& item : items) {
    site.story.events.AddSubscriber(event, [&site, item] {
      const Object thing = site.story.scene.Find(Join("spr_", site.name, "_", GetObjectName(item)));
      site.story.ui.hud.inventory.Add(item, thing.Name());
    });
  }
}

// One of the collectors' things; what goes with it may be more than itself.
void Bind(Site& site, const std::string& event, const std::string& thing, const std::string& whole,
          void (Collections::*get)(std::string_view event, std::string_view thing)) {
  if (event.empty()) return;
  Story& story = site.story;
  const Names after = OneOrNone(site.table.asleep_until);
  site.presence.Add(thing, {.after = after}, Presence::Kind::Sleeper);
  // The event is held by reference into the site's table, but the thing's name is copied, as it
  // may be a temporary of BindPickups.
  site.OnPress(story.scene[thing], after,
               [&story, &event, thing, get] { (story.rules.collections.*get)(event, thing); });
  site.presence.Add(whole, {.until = {event}}, Presence::Kind::Picture);
}

}  // namespace

void BindPickups(Site& site) {
  for (const Corner& corner : site.corners) {
    for (const PickupRow& row : corner.pickups) Bind(site, corner, row);
  }
  for (const SceneRow& row : site.table.scenes) BindGifts(site, row.event, row.gives);
  for (const GiftRow& row : site.table.gifts) BindGifts(site, row.event, row.items);
  // For a site named "park" the figurine is "spr_park_collect"; the morphing item is pressed on
  // "spr_park_collect_morph_item", while "obj_park_morph" is what shows until it is taken.
  const std::string figurine = Join("spr_", site.name, "_collect");
  Bind(site, site.table.collectible, figurine, figurine, &Collections::TakeFigurine);
  Bind(site, site.table.morph, Join(figurine, "_morph_item"), Join("obj_", site.name, "_morph"),
       &Collections::TakeMorphingItem);
}

void Take(Site& site, const Names& events) {
  for (const std::string& event : events) Take(site, event);
}

}  // namespace wendlecott
