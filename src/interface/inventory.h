// The bar with the player's items: they fly in, stack, page, hide and come back, and are dragged out.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "interface/inventory_model.h"
#include "interface/inventory_slide.h"
#include "interface/item_sprites.h"
#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class Inventory : public Widget {
 public:
  explicit Inventory(Chapter& chapter);

  // Items go by the names of their objects, "inv_<item>", which are the ids of their names as well. The
  // chapter defines all of them before anything enters the bar. A complex item is opened by a click and can't
  // be dragged.
  void DefineItem(std::string_view item, std::string_view picture, bool is_complex = false);
  // Also for items that the player doesn't have yet.
  void SetBadge(std::string_view item, Badge badge) const { sprites_.SetBadge(item, badge); }

  // One more copy of an item. The scene object turns into it, or into another picture, and flies into the
  // bar; while a chapter loads it goes at once. `arrived` runs when the copy is there, whatever happens
  // meanwhile.
  void Add(std::string_view item, std::string_view scene_object = "", Callback arrived = {},
           std::string_view picture = "");
  // All copies of it.
  void Remove(std::string_view item);
  bool Has(std::string_view item) const { return model_.Has(item); }
  // It lies there under another name, the id of a text.
  void Rename(std::string_view item, std::string_view name) const;

  // The item that is being used has only shown the way to its place, and stays in the hand.
  void KeepInHand() { stays_ = true; }
  // Moves an item into view.
  void BringIntoView(std::string_view item);
  // Opens the bar or keeps it open; it closes by itself after a while.
  void Open();
  // Closes it, unless it is pinned or in use.
  void Close() { slide_.LetGo(); }
  // Whether the bar hides by itself. With `force` one that doesn't is open at once.
  void SetHidesItself(bool autohide, bool force);
  bool HidesItself() const { return !IsAdded() || slide_.HidesItself(); }

  // The item in the player's hand goes back into the bar.
  void LayBack();

  // Asked when an item is dropped; true when something took it. An item that is still in the bar flies back.
  std::function<bool(const std::string& item, Object dragged)> on_use;
  // Nothing took it.
  Callback on_wrong_use;
  // A complex item was clicked.
  std::function<void(const std::string& item)> on_open_item;
  // The player tries to carry one.
  Callback on_pull_item;
  // The pin shows it.
  std::function<void(bool autohide)> on_autohide;

 private:
  // What holds an item in the bar, from the outside in. The sprite of the item hangs in `carrier`, which
  // leaves the bar with it.
  struct Shelf {
    Object holder;
    Object inner;
    Object carrier;
    Object name;
    Object light;
    int landed = 0;  // copies that are there
  };

  void Build() override;
  void BuildSlots();
  Object AddArrow(std::string_view side, int step);
  void Scroll(int step);
  void TurnWheel(int notches);

  void AddShelf(const std::string& item);
  void Fly(const std::string& item, Object thing, std::string_view picture, const Callback& arrived);
  void Land(const std::string& item);
  void Arrange();
  void ShowEmptySlots() const;
  std::vector<std::string> InView() const;  // by slot

  bool IsOverBar(Vec place) const;
  // The item in the slot at that place, as the player has seen it: a hand is slower than the bar.
  std::string MeantAt(Vec place) const;
  void RememberView();  // before it changes
  void Take(const std::string& item);
  void Toggle();      // by a click on the bar
  void CoverSlots();  // for a moment
  void ShowVeil() const;
  void LetGoOfComplexItem();
  void Focus(const std::string& item, bool on) const;
  void PickUp(const std::string& item);
  void Drop(const std::string& item);
  bool LeavesCloseUp(Object held);
  void FlyHome(const std::string& item);
  void Rest(const std::string& item) const;

  InventorySlide slide_;
  ItemSprites sprites_;
  InventoryModel model_;
  std::map<std::string, Shelf, std::less<>> shelves_;
  std::vector<Object> slots_;
  Object bar_;
  Object back_;
  Object left_;
  Object right_;
  Object moving_;
  Object veil_;                    // over the slots, while something moves there
  std::vector<std::string> seen_;  // before the bar has closed up
  std::string dragged_;
  bool stays_ = false;   // in the hand, though it was let go
  std::string pressed_;  // the complex item under the hand
  int flying_ = 0;       // into the bar, or back
  Subscription loaded_;
  Subscription wheel_;
  Subscription released_;
};

}  // namespace wendlecott
