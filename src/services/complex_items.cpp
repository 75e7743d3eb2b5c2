/*
 * Opens an item's panel for the inventory and deals with its closing. The panel reports that
 * through an event, so Leave need not be called by whoever closes it. Leave first leaves the
 * puzzle, if the item has one, and then takes a finished result.
 */
#include "services/complex_items.h"

#include <algorithm>

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

ComplexItems::ComplexItems(Chapter& chapter, Ui& ui, HintEffects& effects, Puzzles& puzzles)
    : chapter_(chapter), ui_(ui), effects_(effects), puzzles_(puzzles) {
  ui_.hud.inventory.on_open_item = [this](const std::string& item) { Open(item); };
  // Two prefixes come off the panel's name, which leaves the bare name that Outcome::item holds.
  closing_ = ui_.hud.item_panel.closing.Subscribe(
      [this](const std::string& closeup) { Leave(GetObjectName(GetObjectName(closeup))); });
}

bool ComplexItems::Open(std::string_view item) {
  ItemPanel& panel = ui_.hud.item_panel;
  if (const std::string open = panel.GetCurrentName(); !open.empty()) {
    Pointer& pointer = chapter_.platform.pointer;
    const bool is_another = GetObjectName(open) != item;
    // The item whose panel is open closes it, though not for an impatient pointer; another item
    // closes it too and is kept by the pointer. Nothing opens in this call.
    if (is_another || !pointer.IsImpatient()) Close();
    if (is_another) pointer.KeepForItem(chapter_.scene[item]);
    return false;
  }
  effects_.Clear();
  chapter_.events.FireIn(item);
  panel.Open(item);
  chapter_.closeups.CloseAll();
  ui_.travel_offer.Hide();
  return true;
}

void ComplexItems::Close() const {
  ui_.hud.item_panel.Close();
}

void ComplexItems::Leave(std::string_view item) {
  const auto& steps = chapter_.progress.steps;
  if (std::ranges::find(steps, Join("win_", item), &Step::event) != steps.end()) puzzles_.Leave(item);
  TakeResult(item);
}

void ComplexItems::TakeResult(std::string_view item) const {
  const Progress& progress = chapter_.progress;
  for (const Outcome& outcome : outcomes_) {
    // A result that is done already is skipped, so it is not taken twice.
    if (outcome.item != item || outcome.result.empty() || progress.IsDone(outcome.result)) continue;
    // The player takes it, which asks to close the panel once more; it counts as closed already.
    if (outcome.take && progress.AreAllDone(outcome.events)) outcome.take();
  }
}

bool ComplexItems::LiesOn(Object dropped, Object place, std::string_view item) const {
  return ui_.hud.item_panel.Current() == Join("deploy_", item) && !chapter_.answers.note_is_open() &&
         dropped.Hits(place);
}

}  // namespace wendlecott
