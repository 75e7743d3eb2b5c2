/*
 * Keeps the piles, new ones at the end, and a window of slots_ entries that starts at first_.
 * Lookups go through IndexOf, whose answer Size() means that the item is missing. Adding, removing
 * and scrolling move first_ along.
 */
#include "interface/inventory_model.h"

#include <algorithm>

namespace wendlecott {

int InventoryModel::IndexOf(std::string_view item) const {
  const auto found =
      std::find_if(entries_.begin(), entries_.end(), [&](const Entry& entry) { return entry.item == item; });
  return static_cast<int>(found - entries_.begin());
}

int InventoryModel::Add(std::string_view item) {
  const int index = IndexOf(item);
  if (index == Size()) entries_.push_back({std::string(item)});
  BringIntoView(item);
  // A new pile was pushed with 0, so its first copy answers 1.
  return ++entries_[static_cast<std::size_t>(index)].count;
}

void InventoryModel::Remove(std::string_view item) {
  const int index = IndexOf(item);
  if (index == Size()) return;
  // What lies left of the window moves up into it.
  if (first_ > 0 && index < first_ + slots_) --first_;
  entries_.erase(entries_.begin() + index);
}

bool InventoryModel::BringIntoView(std::string_view item) {
  const int index = IndexOf(item), before = first_;
  // With 5 slots and first_ at 0, index 7 gives the bounds 3 and 7: first_ becomes 3, and the item
  // takes the last slot.
  if (index < Size()) first_ = std::clamp(first_, std::max(0, index - slots_ + 1), index);
  return first_ != before;
}

bool InventoryModel::Scroll(int step) {
  if (step < 0 ? !HasMoreLeft() : !HasMoreRight()) return false;
  first_ += step;
  return true;
}

int InventoryModel::PlaceOf(int index) const {
  return std::clamp(index - first_, -1, slots_);
}

}  // namespace wendlecott
