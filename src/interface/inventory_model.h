// The books of the inventory bar: what the player has, in which order, and which of it is in view.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace wendlecott {

class InventoryModel {
 public:
  struct Entry {
    std::string item;
    int count = 0;  // copies of the same item lie on one pile
  };

  explicit InventoryModel(int slots) : slots_(slots) {}

  // One more copy, which comes into view. The answer is its number on the pile.
  int Add(std::string_view item);
  // The whole pile.
  void Remove(std::string_view item);

  // Moves the window just as far as needed to have the item in view. True when it moved.
  bool BringIntoView(std::string_view item);
  // By one place to the left (-1) or the right (1). True when it moved.
  bool Scroll(int step);

  const std::vector<Entry>& Entries() const { return entries_; }
  bool Has(std::string_view item) const { return IndexOf(item) < Size(); }
  int Slots() const { return slots_; }
  // The slot of an entry, from 0; -1 is left of the window, Slots() right of it.
  int PlaceOf(int index) const;
  bool IsInView(int index) const { return PlaceOf(index) >= 0 && PlaceOf(index) < slots_; }
  bool HasMoreLeft() const { return first_ > 0; }
  bool HasMoreRight() const { return first_ + slots_ < Size(); }

 private:
  int Size() const { return static_cast<int>(entries_.size()); }
  int IndexOf(std::string_view item) const;  // Size() when there is none

  std::vector<Entry> entries_;
  int slots_;
  int first_ = 0;  // the leftmost entry in view
};

}  // namespace wendlecott
