/*
 * A find's event is looked up by its prefix in one table, which gives the record in the profile,
 * the counter, the sound and the fade time. Take writes the find into progress and profile,
 * reports the new count and fires the event, at once or after a copy of the object has faded. When
 * progress is loaded, Restore lets the profile overrule it. Apart from that, the room's morphing
 * pair is cross-faded in a loop that starts when a room opens.
 */
#include "services/collections.h"

#include <algorithm>
#include <utility>

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

struct Collection {
  std::string_view events;  // how their names begin
  std::string_view record;  // in the player's record
  std::string_view counter;
  std::string_view sound;
  double fade_time;
};
// No prefix here begins another one, so the order of the rows does not matter:
// "get_collect_morph_item_1_2" fits the third row alone.
constexpr Collection collections[] = {
    {Collections::coin_event, "collectibles2", "get_collect2", "coin", 0.5},
    {"get_collect_item_", "collect", "get_collect", "sparkle", 0.7},
    {"get_collect_morph_item_", "morph", "get_morph_collect", "catch", 0.5},
};

// The morphing items turn into something else and back, again and again.
constexpr double morph_time = 0.8;
constexpr double morph_stay = 3;
constexpr int most_delay = 2;

const Collection* CollectionOf(std::string_view event) {
  const auto* collection =
      std::find_if(std::begin(collections), std::end(collections),
                   [&](const Collection& known) { return event.starts_with(known.events); });
  return collection == std::end(collections) ? nullptr : collection;
}

std::string CoinEvent(int coin) {
  return Join(Collections::coin_event, std::to_string(coin));
}

}  // namespace

Collections::Collections(Chapter& chapter, Ui& ui, Achievements& achievements)
    : chapter_(chapter), ui_(ui), achievements_(achievements) {
  loaded_ = chapter.progress_loaded.Subscribe([this] { Restore(); });
  opening_ = chapter.rooms.opening.Subscribe([this](const std::string&) { MorphItemMorphing(); });
}

// The story may have started anew since, or been played in the other edition.
void Collections::Restore() const {
  // Has decides alone, so a find is set or cleared here whatever the loaded progress says. In the
  // standard edition Has answers true, and they all become done.
  for (const Step& step : chapter_.progress.steps) {
    if (CollectionOf(step.event)) chapter_.progress.Table().events[step.event].done = Has(step.event);
  }
}

bool Collections::Has(std::string_view event) const {
  if (!chapter_.platform.options.collectors) return true;
  const Collection* collection = CollectionOf(event);
  return collection && std::as_const(chapter_.profile().more)[collection->record][event]["done"].Flag();
}

bool Collections::HasCoin(int coin) const {
  return Has(CoinEvent(coin));
}

// How many of these the player has.
int Collections::Count(std::string_view event) const {
  // The event must belong to a collection: Take has checked that, and Tell follows a successful
  // Take. Forget leaves its entry in the record with a false flag, hence the count by flag.
  const Value::Record& record = std::as_const(chapter_.profile().more)[CollectionOf(event)->record].Fields();
  return static_cast<int>(std::count_if(record.begin(), record.end(),
                                        [](const auto& entry) { return entry.second["done"].Flag(); }));
}

bool Collections::Take(std::string_view event, std::string_view scene_object) {
  const Collection* collection = CollectionOf(event);
  if (!collection || Has(event)) return false;
  // The marks come before the count, so that it includes the new find, and before the event, so
  // that its handlers find it done already.
  chapter_.progress.SetDone(event);
  chapter_.profile().more[collection->record][event]["done"] = true;
  achievements_.Reach(collection->counter, Count(event));

  // The name is copied, as the view may be gone by the time the fade ends.
  const Callback fire = [this, name = std::string(event)] { chapter_.events.Fire(name); };
  if (scene_object.empty()) {
    fire();
  } else {
    chapter_.audio.Play(AudioChannel::Effects, collection->sound);
    ShowFind(chapter_.scene[scene_object], collection->fade_time, fire);
  }
  return true;
}

void Collections::Forget(std::string_view event) {
  if (const Collection* collection = CollectionOf(event)) {
    chapter_.profile().more[collection->record][event]["done"] = false;
  }
}

void Collections::Give(std::string_view event) {
  if (!Take(event)) return;
  chapter_.audio.Play(AudioChannel::Effects, CollectionOf(event)->sound);
  Tell(event);
}

// The popup of a find.
void Collections::Tell(std::string_view event) const {
  const Collection& collection = *CollectionOf(event);
  if (collection.record == "collect") {
    // A figurine is shown by the rest of its name, "2_3" for "get_collect_item_2_3"; coins and
    // morphing items show how many the player has.
    ui_.hud.collectible_popup.Show(event.substr(collection.events.size()));
  } else {
    const bool is_coin = collection.events == coin_event;
    (is_coin ? static_cast<CounterPopup&>(ui_.hud.coin_popup) : ui_.hud.morph_popup).Show(Count(event));
  }
}

void Collections::TakeCoin(int coin, std::string_view scene_object) {
  const std::string event = CoinEvent(coin);
  if (Take(event, scene_object) && !scene_object.empty()) Tell(event);
}

void Collections::TakeFigurine(std::string_view event, std::string_view scene_object) {
  if (Take(event, scene_object)) Tell(event);
}

void Collections::TakeMorphingItem(std::string_view event, std::string_view scene_object) {
  // It is itself again when it goes.
  const std::string_view room = GetObjectName(chapter_.rooms.Current());
  Scene& scene = chapter_.scene;
  // The loop of MorphItemMorphing is stopped first, or it would go on changing the alpha that is
  // set here for the copy in ShowFind.
  scene.Find(Join("obj_", room, "_collect_morph_item")).Stop(Property::Alpha).SetAlpha(1).SetInput(false);
  scene.Find(Join("obj_", room, "_replace_morph_item")).Stop(Property::Alpha).SetAlpha(0);
  if (Take(event, scene_object)) Tell(event);
}

// A sparkling copy fades above everything, so that it may outlast its room.
void Collections::ShowFind(Object thing, double seconds, Callback end) const {
  // Without the object there is nothing to fade, but the event must still be fired.
  if (!thing) return end();
  const Object copy = thing.Clone("_effect").SetInput(false).SetPosition(thing.PositionIn(ui_.top));
  copy.AttachTo(ui_.top);
  copy.Add({.kind = Kind::Particles, .size = thing.Size() * 1.4, .depth = 10});
  thing.SetInput(false).SetVisible(false);
  copy.FadeTo(0, seconds, [copy, end = std::move(end)] {
    end();
    copy.Delete();
  });
}

void Collections::MorphItemMorphing() const {
  const std::string_view room = GetObjectName(chapter_.rooms.Current());
  const Object item = chapter_.scene.Find(Join("obj_", room, "_collect_morph_item"));
  const Object other = chapter_.scene.Find(Join("obj_", room, "_replace_morph_item"));
  if (!item) return;
  // With a draw of 1 the other item is fully there at 1.8 seconds, starts to go at 4.8, is gone at
  // 5.6, and the round ends at 8.6.
  const double gone = chapter_.platform.random.Whole(0, most_delay) + morph_time;
  const double back = gone + morph_stay, whole = back + morph_time, end = whole + morph_stay;
  other.Animate(Property::Alpha,
                {{0, evenly, 0}, {gone, evenly, 1}, {back, evenly, 1}, {whole, softly, 0}, {end, evenly, 0}});
  item.Animate(Property::Alpha,
               {{0, evenly, 1}, {gone, evenly, 0}, {back, evenly, 0}, {whole, softly, 1}, {end, evenly, 1}},
               [this] { MorphItemMorphing(); });
}

}  // namespace wendlecott
