/*
 * Keeps three things in step: model_, which knows what the player has and which part is in view,
 * shelves_, which holds the objects for each item, and slide_, which opens and closes the bar. A
 * change goes into the model first, and Arrange then moves the shelves to match. Copies fly in
 * through Fly and Land; an item is carried off by PickUp, judged by Drop and brought home by
 * LayBack, FlyHome and Rest. While flying_ is above zero or the bar has just moved, a veil takes
 * the presses and MeantAt works out which item was meant.
 */
#include "interface/inventory.h"

#include <algorithm>
#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

// The bar stands in the middle of the lower edge.
constexpr Vec place = {512, 718};

constexpr Vec slots[] = {{-200, -5}, {-100, -5}, {0, -5}, {100, -5}, {200, -5}};
constexpr int most_slots = static_cast<int>(std::size(slots));
constexpr Vec slot_size = {98, 112};
// Shelves out of view wait here, beyond the ends of the row and below it, shrunk to nothing.
constexpr Vec left_parking = {-300, 178};
constexpr Vec right_parking = {300, 178};
constexpr double move_time = 0.3;

constexpr Vec back_size = {606, 162};
constexpr double back_height = 13;
constexpr Vec header_at = {0, -79};
constexpr Rect header_area = {-130, -16, 260, 28};
constexpr Vec lock_at = {106, -86};
constexpr Vec arrow_size = {40, 100};
constexpr double arrow_at = 275;

// An item lies in the upper part of its slot, over its name.
constexpr Vec item_at = {0, -21};
constexpr Vec name_at = {0, 30};
// The area in the bar is divided by this because it is measured in the item's own, shrunken units:
// 98 / 0.7 = 140 of them span a slot.
constexpr double item_scale = 0.7;
constexpr double focus_scale = 0.9;
constexpr double zoom_time = 0.15;
// In the bar all of the slot takes hold of the item; in the hand it only meets what is under its middle.
constexpr Rect area_in_bar = {-slot_size.x / 2 / item_scale, (-slot_size.y / 2 - item_at.y) / item_scale,
                              slot_size.x / item_scale, slot_size.y / item_scale};
constexpr Rect area_in_hand = {-24, -24, 48, 48};

constexpr double morph_time = 0.3;
constexpr double fly_time = 0.5;
constexpr double fly_lift = 70;
constexpr double bounce = 1.3;  // what lands settles into its slot
constexpr double bounce_time = 0.25;
constexpr double home_time = 0.35;
constexpr double home_lift = 30;

// No word is broken, and there is room for two lines: long names have smaller letters.
TextStyle StyleFor(const std::string& name) {
  constexpr double least_size = 14, margin = 5;
  TextStyle style = theme::Wrapped(theme::label, slot_size.x - 2 * margin);
  // Tries each size from the label's own downwards, and takes the least one untested if none fits.
  // Two lines joined by a space give the name back only if it was parted at a space: "candle" and
  // "stick" would give "candle stick", so a broken word is refused.
  for (; style.size > least_size; --style.size) {
    const std::vector<std::string> lines = LayOut(name, style).lines;
    if (lines.size() == 1 || (lines.size() == 2 && Join(lines[0], " ", lines[1]) == name)) break;
  }
  return style;
}

}  // namespace

Inventory::Inventory(Chapter& chapter)
    : Widget(chapter, "int_inventory"),
      slide_(chapter),
      sprites_(chapter),
      model_(std::clamp(chapter.platform.options.inventory_slots, 1, most_slots)) {
  // The slide asks this before it closes. Both parts change in this class, so flying_ has to go
  // down before the slide is told to close after a flight.
  slide_.is_in_use = [this] { return flying_ > 0 || !dragged_.empty(); };
  loaded_ = chapter.progress_loaded.Subscribe(
      [this] { SetHidesItself(chapter_.profile().inventory_autohide, true); });
}

void Inventory::Build() {
  root_.SetPosition(place);
  // Has nothing to show; it carries the timers for a movement of the bar, which the arrows and
  // RememberView use.
  moving_ = root_.Add({.input = false});
  bar_ = root_.Add({.name = "obj_int_inventory"});

  const Object header = bar_.Add({.name = "spr_int_inventory_header",
                                  .kind = Kind::Picture,
                                  .at = header_at,
                                  .size = {header_area.w, 44},
                                  .area = header_area,
                                  .picture = "frame:plate",
                                  .on_press = [this] { Toggle(); }});
  header.Add({.kind = Kind::Text, .at = {0, -6}, .text = "str_int_inventory", .style = theme::label});
  back_ = bar_.Add({.name = "spr_int_inventory",
                    .kind = Kind::Picture,
                    .at = {0, back_height},
                    .size = back_size,
                    .depth = 1,
                    .picture = "frame:plate",
                    .on_press = [this] { Toggle(); }});
  slide_.Build(
      bar_,
      bar_.Add({.at = {0, back_height}, .size = back_size, .depth = 20, .on_press = [this] { Toggle(); }}));
  bar_.Add({.name = "obj_int_inventory_lock", .at = lock_at, .depth = 21});
  BuildSlots();
  // From the first slot's left side to the last one's right side: 400 + 98 = 498 wide and 112
  // high. The veil spans all five places even if the model uses fewer slots.
  const Vec all_slots = slots[most_slots - 1] - slots[0] + slot_size;
  veil_ = bar_.Add(
      {.at = slots[most_slots / 2], .depth = 15, .area = Rect::Centred(all_slots), .on_press = [this] {
         // A double click on the closed bar isn't meant for the item that comes under the hand.
         if (slide_.IsOpening() && chapter_.platform.pointer.IsSecondClick()) return;
         const std::string item = MeantAt(chapter_.platform.pointer.OnField());
         if (item.empty()) return;
         // An item that can be dragged goes into the hand at the press. A complex one waits for
         // the release, which tells a click from an attempt to pull it out.
         chapter_.scene[item].Draggable() ? Take(item) : void(pressed_ = item);
       }});
  ShowVeil();
  // A press may land on the veil or on an item that has just moved, so the lock is given the item
  // that the player meant. Anything else gives an empty object.
  chapter_.locks.item_at = [this](Object pressed) {
    const bool is_item = pressed == veil_ || shelves_.contains(pressed.Name());
    return is_item ? chapter_.scene.Find(MeantAt(chapter_.platform.pointer.OnField())) : Object();
  };
  left_ = AddArrow("left", -1);
  right_ = AddArrow("right", 1);
  wheel_ = chapter_.platform.pointer.wheel_turned.Subscribe([this](int notches) { TurnWheel(notches); });
  released_ = chapter_.platform.pointer.released.Subscribe([this] { LetGoOfComplexItem(); });
  Arrange();
  // During loading the profile's setting is applied by the subscription to progress_loaded
  // instead.
  if (!chapter_.IsLoading()) SetHidesItself(chapter_.profile().inventory_autohide, true);
}

void Inventory::BuildSlots() {
  for (int i = 0; i < model_.Slots(); ++i) {
    const Object slot = AddPicture(bar_, "frame:slot", slots[i], slot_size).SetDepth(2);
    // The ring is what slots_ keeps, not the frame around it, so ShowEmptySlots can hide the mark
    // and leave the slot standing.
    slots_.push_back(slot.Add({.name = Join("spr_int_inventory_slot", std::to_string(i + 1)),
                               .kind = Kind::Picture,
                               .size = {34, 34},
                               .alpha = 0.25,
                               .input = false,
                               .picture = "frame:ring"}));
  }
}

Object Inventory::AddArrow(std::string_view side, int step) {
  TextStyle style = theme::button;
  style.size = 46;
  return AddButton(chapter_, bar_,
                   {.name = Join("obj_int_inventory_btn_", side),
                    .at = {step * arrow_at, slots[0].y},
                    .size = arrow_size,
                    .text = Join("str_int_inventory_", side),
                    .style = style,
                    .depth = 3,
                    .on_press = [this, step] {
                      // A press during a movement is dropped, though it still sounds. This keeps
                      // quick clicks from paging on before the player has seen the last step.
                      if (moving_.CountdownLeft() <= 0) Scroll(step);
                      PlaySound("chip_slide");
                    }});
}

// The player watches what he moves himself.
void Inventory::Scroll(int step) {
  if (!model_.Scroll(step)) return;
  // After paging, the old view no longer tells what the hand is aiming at.
  seen_.clear();
  Arrange();
}

// A notch is a press on the arrow, where one could reach it, but it doesn't wait for the last one.
void Inventory::TurnWheel(int notches) {
  const int step = notches > 0 ? -1 : 1;
  const Object arrow = step < 0 ? left_ : right_;
  // The count runs towards the sign of the notches: 3 gives a step of -1 and turned goes 1, 2, 3;
  // -2 gives a step of 1 and turned goes -1, -2. The check is made again for each notch, as a
  // scroll may have switched the arrow off.
  for (int turned = 0; turned != notches; turned -= step) {
    if (chapter_.platform.pointer.Dragged() || !(chapter_.scene.TakerAt(arrow.OnField()) == arrow)) return;
    Scroll(step);
    PlaySound("chip_slide");
  }
}

void Inventory::DefineItem(std::string_view item_name, std::string_view picture, bool is_complex) {
  const std::string item(item_name);
  const Object sprite = sprites_.Define(item, picture, is_complex).SetDraggable(!is_complex);
  sprite.On(Touch::Enter, [this, item] { Focus(item, true); });
  sprite.On(Touch::Leave, [this, item] { Focus(item, false); });
  sprite.On(Touch::DragStart, [this, item] { PickUp(item); });
  sprite.On(Touch::Drop, [this, item] { Drop(item); });
  if (!is_complex) return;
  sprite.On(Touch::Press, [this, item] { pressed_ = item; });
}

// Asked in the plate's own coordinates, so it holds wherever the bar has slid to.
bool Inventory::IsOverBar(Vec place) const {
  return Rect::Centred(back_size).Contains(back_.FromField(place));
}

void Inventory::LetGoOfComplexItem() {
  // Emptied before anything else, so that a release ends the press whatever the callbacks do. A
  // release on the same item opens it and one outside the bar counts as pulling; over another part
  // of the bar nothing happens.
  const std::string item = std::exchange(pressed_, {});
  if (item.empty()) return;
  const Vec place = chapter_.platform.pointer.OnField();
  if (MeantAt(place) == item) {
    Take(item);
  } else if (!IsOverBar(place) && on_pull_item) {
    on_pull_item();
  }
}

void Inventory::Add(std::string_view item_name, std::string_view scene_object, Callback arrived,
                    std::string_view picture) {
  if (!IsAdded()) return;
  const std::string item(item_name);
  if (!chapter_.scene[item]) DefineItem(item, "");
  Object thing = scene_object.empty() ? Object() : chapter_.scene[scene_object];
  thing.SetInput(false);
  // With the object gone the copy takes the branch without a flight below: it lands and `arrived`
  // runs before this method returns.
  if (chapter_.IsLoading()) thing.Delete();

  // Has to come before the model changes, or the new view would be remembered as the old one.
  RememberView();
  // The first copy needs its shelf before Arrange, which looks one up for each entry of the model.
  // Further copies share it.
  if (model_.Add(item) == 1) AddShelf(item);
  Arrange();
  if (thing) {
    Fly(item, thing, picture, arrived);
  } else {
    Land(item);
  }
  if (flying_ > 0 || slide_.IsOpen() || !slide_.HidesItself()) slide_.Open();
  if (!thing && arrived) arrived();
}

// A shelf stands at its slot from the start; what lies on it shows when the first copy is there.
void Inventory::AddShelf(const std::string& item) {
  const std::string_view name = GetObjectName(item);
  // A new item is taken to be the last entry of the model.
  const auto index = static_cast<int>(model_.Entries().size()) - 1;
  Shelf& shelf = shelves_[item];
  shelf.holder =
      bar_.Add({.name = Join("hub_int_inventory_", name), .at = slots[model_.PlaceOf(index)], .depth = 4});
  shelf.name = shelf.holder.Add({.kind = Kind::Text,
                                 .at = name_at,
                                 .depth = 1,
                                 .alpha = 0,
                                 .text = item,
                                 .style = StyleFor(chapter_.platform.strings.Get(item))});
  // At scale 0 until Land lets it grow, so the shelf can be the target of a flight without showing
  // the item too early.
  shelf.inner = shelf.holder.Add({.name = Join("sub_int_inventory_", name), .at = item_at, .scale = {0, 0}});
  shelf.light = AddPicture(shelf.inner, "frame:glow", {}, {104, 104}, 0);
  shelf.light.SetAdditive(true).SetTint({0.6, 0.55, 0.5});
  shelf.carrier = shelf.inner.Add(
      {.name = Join("itm_int_inventory_", name), .depth = 13, .scale = {item_scale, item_scale}});
  chapter_.scene[item].AttachTo(shelf.carrier).SetPosition({});
  Rest(item);
}

void Inventory::Fly(const std::string& item, Object thing, std::string_view picture,
                    const Callback& arrived) {
  // Counted from the start of the change, not of the flight, so the bar stays in use and the veil
  // stays up all the way, 0.3 + 0.5 = 0.8 s.
  ++flying_;
  ShowVeil();
  const Object top = chapter_.scene["int_top"];
  const Object flyer = top.Add({.at = top.FromField(thing.OnField()), .input = false});
  const Vec scale = thing.Scale();
  // Animations that still run would pull the object away from the flyer, or fight the shrinking
  // that follows.
  thing.Stop(Property::Position).Stop(Property::Scale).AttachTo(flyer, true);
  thing.Animate(Property::Scale, {{0, evenly, scale.x, scale.y}, {morph_time, evenly, 0, 0}});

  const Object flash = AddPicture(flyer, "frame:glow", {}, {190, 190}, 0).SetDepth(1);
  flash.SetAdditive(true).Animate(Property::Alpha,
                                  {{morph_time / 2, slowing_down, 1}, {morph_time * 2, speeding_up, 0}});
  flyer.Add({.kind = Kind::Particles, .size = {110, 110}, .depth = 3});
  const Object picked =
      flyer.Add({.kind = Kind::Picture,
                 .size = ItemSprites::size,
                 .depth = 2,
                 .scale = {0, 0},
                 .input = false,
                 .picture = picture.empty() ? chapter_.scene[item].Picture() : std::string(picture)});
  picked.Animate(Property::Scale, {{morph_time, evenly, 1, 1}});

  const Object target = shelves_.at(item).inner;
  // The shelf may be removed during the flight. Its target is then gone and nothing lands, but the
  // count still goes down and `arrived` still runs. Kept clicks come after Land, since Take wants
  // a copy that has landed.
  const Callback landed = [this, item, target, flyer, arrived] {
    flyer.Delete();
    --flying_;
    ShowVeil();
    if (target) Land(item);
    chapter_.platform.pointer.DoKept();
    slide_.CloseSoon();
    if (arrived) arrived();
  };
  // The flight waits until the object has turned into the item, both at the flyer's place.
  flyer.After(morph_time, [this, flyer, target, landed] {
    chapter_.platform.flights.Start({.carried = flyer,
                                     .target = target,
                                     .seconds = fly_time,
                                     .end_scale = item_scale,
                                     .lift = fly_lift,
                                     .arrived = landed});
  });
}

void Inventory::Land(const std::string& item) {
  Shelf& shelf = shelves_.at(item);
  shelf.inner.Animate(Property::Scale, {{0, evenly, bounce, bounce}, {bounce_time, slowing_down, 1, 1}});
  shelf.name.FadeTo(1, zoom_time);
  // Counts the copies that have arrived, while the model counts them when they set off. The number
  // on the item therefore goes up at the landing.
  sprites_.SetCount(item, ++shelf.landed);
  ShowEmptySlots();
}

std::vector<std::string> Inventory::InView() const {
  // One string for each slot, empty where nothing lies. Even a bare bar gives a list that isn't
  // empty, so an empty seen_ means that no view is remembered.
  std::vector<std::string> items(static_cast<std::size_t>(model_.Slots()));
  int index = 0;
  for (const InventoryModel::Entry& entry : model_.Entries()) {
    if (model_.IsInView(index)) items[static_cast<std::size_t>(model_.PlaceOf(index))] = entry.item;
    ++index;
  }
  return items;
}

void Inventory::RememberView() {
  if (!seen_.empty()) return;  // it changes once more, and nobody has seen it in between
  seen_ = InView();
  // Kept for the time of the movement and a little longer, as a hand that aimed at the old view
  // arrives late.
  moving_.After(move_time + hand::reaction, [this] { seen_.clear(); });
}

std::string Inventory::MeantAt(Vec place) const {
  const Vec at = bar_.FromField(place);
  for (std::size_t slot = 0; slot < slots_.size(); ++slot) {
    if (!Rect::Centred(slot_size, slots[slot]).Contains(at)) continue;
    const bool is_as_seen = !seen_.empty() && !chapter_.platform.pointer.WasKept();
    // Say A, B and C lay in the first three slots and A was removed. A press on the second slot
    // still means B, though C is moving there. On the first slot A is gone, so what is there now
    // counts, which is B. A click that was kept and is done later goes by the present view.
    return is_as_seen && model_.Has(seen_[slot]) ? seen_[slot] : InView()[slot];
  }
  return {};
}

void Inventory::Toggle() {
  // Otherwise a double click would open the bar and shut it again.
  if (chapter_.platform.pointer.IsSecondClick()) return;
  slide_.Toggle();
  CoverSlots();
}

void Inventory::CoverSlots() {
  // The countdown starts before ShowVeil, which reads what is left of it. At its end ShowVeil is
  // asked again and lifts the veil, unless something still flies.
  veil_.Countdown(move_time + hand::reaction, [this] { ShowVeil(); });
  ShowVeil();
}

void Inventory::ShowVeil() const {
  veil_.SetInput(flying_ > 0 || veil_.CountdownLeft() > 0);
}

// Moves everything to where the books say.
void Inventory::Arrange() {
  // Does nothing at its end; the arrows look at the time that is left.
  moving_.Countdown(move_time, [] {});
  CoverSlots();
  int index = 0;
  for (const InventoryModel::Entry& entry : model_.Entries()) {
    const Object holder = shelves_.at(entry.item).holder;
    const int slot = model_.PlaceOf(index);
    const bool in_view = model_.IsInView(index++);
    // A place below zero is before the view, so the shelf goes left; other places out of view are
    // past its end.
    const Vec to = in_view ? slots[slot] : slot < 0 ? left_parking : right_parking;
    const double size = in_view ? 1 : 0;
    holder.Animate(Property::Position, {{move_time, softly, to.x, to.y}});
    holder.Animate(Property::Scale, {{move_time, in_view ? speeding_up : slowing_down, size, size}});
    holder.Animate(Property::Alpha, {{move_time, in_view ? speeding_up : slowing_down, size}});
  }
  EnableButton(left_, model_.HasMoreLeft());
  EnableButton(right_, model_.HasMoreRight());
  ShowEmptySlots();
}

void Inventory::ShowEmptySlots() const {
  const std::vector<std::string> items = InView();
  for (std::size_t slot = 0; slot < slots_.size(); ++slot) {
    // The ring also stays for an item whose first copy is still on its way.
    slots_[slot].SetVisible(items[slot].empty() || shelves_.at(items[slot]).landed == 0);
  }
}

void Inventory::Remove(std::string_view item_name) {
  const auto found = shelves_.find(item_name);
  if (found == shelves_.end()) return;
  const std::string item = found->first;
  // Copies of the key and the handles, because both are needed after the entry is erased.
  const Shelf shelf = found->second;
  // Clearing dragged_ also tells Drop, which may be waiting for on_use to return, that the item
  // was used up.
  if (dragged_ == item) {
    dragged_.clear();
    chapter_.platform.pointer.StopDrag();
    chapter_.SetCursorAlways(Cursor::Default);
    slide_.WaitForNextItem();
  }
  // The sprite is taken out of its carrier before that is deleted, since a later Add hangs it in a
  // new shelf. The carrier is deleted by itself because it may be in the hand or in flight,
  // outside the holder.
  chapter_.scene[item].Park();
  shelf.carrier.Delete();
  shelf.holder.Delete();
  shelves_.erase(found);
  RememberView();
  model_.Remove(item);
  Arrange();
}

void Inventory::Rename(std::string_view item, std::string_view name) const {
  const auto found = shelves_.find(item);
  if (found == shelves_.end()) return;
  // The text object takes the id, but the size of the letters depends on the words, so those are
  // looked up for StyleFor.
  found->second.name.SetText(name).SetStyle(StyleFor(chapter_.platform.strings.Get(name)));
}

void Inventory::BringIntoView(std::string_view item) {
  if (!IsAdded() || !model_.BringIntoView(item)) return;
  seen_.clear();
  Arrange();
}

// Only what lies in the bar answers to the pointer.
void Inventory::Focus(const std::string& item, bool on) const {
  const auto found = shelves_.find(item);
  // In the hand the carrier hangs elsewhere, and a change of scale here would disturb it.
  if (found == shelves_.end() || !(found->second.carrier.Parent() == found->second.inner)) return;
  const double scale = on ? focus_scale : item_scale;
  found->second.carrier.Animate(Property::Scale, {{zoom_time, softly, scale, scale}});
  FadeFocus(found->second.light, on, zoom_time);
  chapter_.SetCursorAlways(on ? Cursor::Hand : Cursor::Default);
}

void Inventory::PickUp(const std::string& item) {
  // Done while the carrier is still in the bar; once it has been moved to the top, Focus would
  // ignore it and the glow would stay.
  Focus(item, false);
  dragged_ = item;
  PlaySound("lift");
  chapter_.SetCursorAlways(Cursor::Null);  // the item takes its place
  const Object top = chapter_.scene["int_top"], carrier = shelves_.at(item).carrier;
  const Vec hand = top.FromField(chapter_.platform.pointer.OnField());
  carrier.AttachTo(top, true);
  carrier.Animate(Property::Position, {{zoom_time, slowing_down, hand.x, hand.y}});
  carrier.Animate(Property::Scale, {{zoom_time, slowing_down, 1, 1}});
  chapter_.scene[item].SetArea(area_in_hand);
}

void Inventory::Drop(const std::string& item) {
  Pointer& pointer = chapter_.platform.pointer;
  // While the game is locked nothing is decided: the release is kept and the item stays in the
  // hand.
  if (chapter_.locks.IsLocked()) {
    pointer.KeepForLater();
    return pointer.HoldOn();
  }
  const Object sprite = chapter_.scene[item], carrier = shelves_.at(item).carrier;
  const Object button = pointer.IsClick() ? ButtonBelow(chapter_, sprite) : Object();
  const Handler press = button.Get(Touch::Press);
  // A click on an arrow turns the page and leaves the item in the hand, so it can be used on
  // something further along the bar.
  if (button && (button == left_ || button == right_)) {
    press(button);
    return pointer.HoldOn();
  }
  const Vec place = pointer.OnField();
  // A quick hand is there before the item.
  const Vec behind = carrier.Parent().FromField(place) - carrier.Parent().FromField(sprite.OnField());
  carrier.Stop(Property::Position).SetPosition(carrier.Position() + behind);
  const bool taken = on_use && on_use(item, sprite);
  // Remove may have run inside on_use. The shelf is gone then, and nothing below may look it up.
  if (dragged_ != item) return;  // it was used up
  const bool leaves = !taken && LeavesCloseUp(sprite);
  // The exchange stands first so that KeepInHand holds for a single drop, whatever else is true.
  if (std::exchange(stays_, false) || (leaves && pointer.IsClick())) return pointer.HoldOn();
  // Before the callbacks for a wrong use or a button, so that they find the hand empty.
  LayBack();
  // Laid back into the bar it was not meant for anything. A click on another item is meant for that one.
  if (!taken && IsOverBar(place)) {
    const std::string other = MeantAt(place);
    // One click lays back the item in the hand and takes the other one.
    if (pointer.IsClick() && !other.empty() && other != item) Take(other);
    return;
  }
  if (taken || leaves) return;
  if (press) return press(button);
  if (on_wrong_use) on_wrong_use();
}

// By a click what is in the hand comes along.
bool Inventory::LeavesCloseUp(Object held) {
  const Pointer& pointer = chapter_.platform.pointer;
  const std::string closeup = chapter_.closeups.Current();
  if (closeup.empty()) return false;
  // The held sprite is left out of the search, as it lies right under the pointer.
  const Object below = chapter_.scene.TakerAt(pointer.OnField(), held);
  // Beside the close-up only a click closes it; on its cross, letting go after a drag does so too.
  const bool is_beside = below == chapter_.scene["subroom_input"] && pointer.IsClick();
  if (!is_beside && below.Name() != CrossOf(closeup)) return false;
  chapter_.closeups.Close();
  return true;
}

void Inventory::Take(const std::string& item) {
  Pointer& pointer = chapter_.platform.pointer;
  const Object sprite = chapter_.scene[item];
  // Not there means on its way home, when FlyHome has switched its input off, or with no copy
  // landed yet. The pointer then keeps the click, and DoKept is called after the next arrival.
  const bool is_there = sprite.Input() && shelves_.at(item).landed > 0;
  if (!is_there) return pointer.KeepForItem(sprite);
  if (sprite.Draggable()) return pointer.Carry(sprite);
  if (on_open_item) on_open_item(item);
}

void Inventory::LayBack() {
  if (dragged_.empty()) return;
  const std::string item = std::exchange(dragged_, {});
  chapter_.SetCursorAlways(Cursor::Default);
  const Object carrier = shelves_.at(item).carrier;
  // Read before the drag is stopped and given to the carrier afterwards, so that the flight home
  // starts where the item was let go.
  const Vec let_go = carrier.Parent().FromField(chapter_.scene[item].OnField());
  chapter_.platform.pointer.StopDrag();
  carrier.Stop(Property::Position).SetPosition(let_go);
  FlyHome(item);
}

void Inventory::FlyHome(const std::string& item) {
  ++flying_;
  ShowVeil();
  const Shelf shelf = shelves_.at(item);
  // Take treats the item as absent until Rest switches this on again at the end of the flight.
  chapter_.scene[item].SetInput(false);
  // The end scale is a factor on the scale that the carrier has now. Let go at full size it is
  // 0.7; let go at 0.8, halfway through the zoom, it is 0.7 / 0.8 = 0.875, and 0.8 * 0.875 is 0.7
  // again. If the item is removed on the way, Rest is left out, but the count still goes down.
  chapter_.platform.flights.Start({.carried = shelf.carrier,
                                   .target = shelf.inner,
                                   .seconds = home_time,
                                   .end_scale = item_scale / shelf.carrier.Scale().x,
                                   .lift = home_lift,
                                   .arrived = [this, item, carrier = shelf.carrier] {
                                     --flying_;
                                     ShowVeil();
                                     if (carrier) Rest(item);
                                     chapter_.platform.pointer.DoKept();
                                     slide_.LetGo();
                                   }});
}

// The item lies in its slot and can be taken.
void Inventory::Rest(const std::string& item) const {
  const Shelf& shelf = shelves_.at(item);
  // Clears whatever the drag or the flight left in position and scale, so each item lies alike in
  // its slot.
  shelf.carrier.AttachTo(shelf.inner).SetPosition({}).SetScale(item_scale);
  chapter_.scene[item].SetArea(area_in_bar).SetInput(true);
}

void Inventory::Open() {
  if (IsAdded()) slide_.HoldOpen();
}

void Inventory::SetHidesItself(bool autohide, bool force) {
  slide_.SetHidesItself(autohide);
  // Without `force` a bar that stops hiding itself isn't opened here. The slide is told and
  // on_autohide runs in either case, even before the bar is added.
  if (IsAdded() && !autohide && force) slide_.OpenAtOnce();
  if (on_autohide) on_autohide(autohide);
}

}  // namespace wendlecott
