/*
 * Lights up the thing that a hint points at: an inventory item on itself, anything else from the
 * place it lies in. A light deletes itself when its animation ends. Clear removes the lights
 * sooner, when a room is left, a close-up opens or the travel offer closes. Show returns false
 * when the target cannot be lit.
 */
#include "services/hint_effects.h"

#include <algorithm>

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

constexpr double depth = 1000;
constexpr double come_time = 0.4;
constexpr double go_time = 0.4;
constexpr double shine_until = 2.5;
constexpr double shine_until_in_closeup = 2.3;
constexpr double go_time_in_bar = 0.3;

// The room, scene, puzzle or close-up that a thing lies in. The light hangs there, above all else.
Object PlaceOf(Object thing) {
  // The search stops at the nearest one; with none on the way up, the direct parent serves.
  for (Object place = thing.Parent(); place; place = place.Parent()) {
    const std::string_view kind = GetObjectPrefix(place.Name());
    for (const char* known : {"rm", "ho", "mg", "zz", "deploy"}) {
      if (kind == known) return place;
    }
  }
  return thing.Parent();
}

bool IsCloseButton(std::string_view name) {
  return name.starts_with(CrossOf(""));
}

}  // namespace

HintEffects::HintEffects(Chapter& chapter, Ui& ui) : chapter_(chapter), ui_(ui) {
  leaving_ = chapter.rooms.leaving.Subscribe([this](const std::string&) { Clear(); });
  opening_ = chapter.closeups.opening.Subscribe([this](const CloseUps::Opening&) { Clear(); });
  ui.travel_offer.on_closed = [this] { Clear(); };
}

bool HintEffects::Show(std::string_view target) {
  const Object thing = chapter_.scene[target];
  std::string name = Join("obj_hint_", target);
  if (!thing) return false;
  // A light that is still there counts as shown, so the same target does not get a second.
  if (chapter_.scene.Find(name)) return true;

  Object light;
  Keys keys;
  if (GetObjectPrefix(target) == "inv") {
    Inventory& bar = ui_.hud.inventory;
    if (!bar.Has(target)) return false;
    bar.Open();
    ui_.tutorial.opened_bar = false;  // its page may go, the bar stays
    bar.BringIntoView(target);
    light = AddHintLight(thing, std::move(name));  // on the item, to move with it
    keys = {{0, evenly, 1}, {shine_until, evenly, 1}, {shine_until + go_time_in_bar, evenly, 0}};
  } else {
    if (!thing.IsLive()) return false;
    const Object place = PlaceOf(thing);
    // In a close-up the light is gone at 2.7 seconds; elsewhere, and on a close button, at 2.9.
    const bool in_closeup = GetObjectPrefix(place.Name()) == "zz" && !IsCloseButton(target);
    const double until = in_closeup ? shine_until_in_closeup : shine_until;
    light = AddHintLight(place, std::move(name), thing.PositionIn(place), depth);
    keys = {{0, evenly, 0}, {come_time, evenly, 1}, {until, evenly, 1}, {until + go_time, evenly, 0}};
  }
  light.Animate(Property::Alpha, keys, [light] { light.Delete(); });
  // Lights that have faded out stay in this list until Clear, so Shines asks whether they still
  // exist.
  lights_.push_back(light);
  return true;
}

bool HintEffects::Shines() const {
  return std::ranges::any_of(lights_, &Object::Exists);
}

void HintEffects::Clear() {
  for (const Object light : lights_) light.Delete();
  lights_.clear();
}

}  // namespace wendlecott
