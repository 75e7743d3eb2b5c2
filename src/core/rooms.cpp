/*
 * Carries out a change of room as a chain: GoTo checks the wish, Switch locks and darkens, AtBlack
 * swaps the two scene objects, and Arrived opens the new room when the black has faded.
 * `switching_` holds its lock along the chain and makes GoTo queue further wishes. The name of the
 * room on screen changes in AtBlack, after at_black is sent, so listeners there still find the old
 * room.
 */
#include "core/rooms.h"

#include <algorithm>

#include "core/names.h"
#include "platform/device.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.25;    // each way
constexpr double black_depth = 1000;  // over everything in the play field

}  // namespace

Rooms::Rooms(Object level_layer, Events& events, const Locks& locks)
    : scene_(*level_layer.GetScene()),
      level_layer_(level_layer),
      room_hub_(scene_.Add({.name = "room_hub"})),
      events_(events),
      locks_(locks) {}

Object Rooms::Store(std::string_view name) const {
  const Object known = scene_.Find(name);
  if (known) return known.AttachTo(room_hub_);
  return room_hub_.Add({.name = std::string(name)});
}

void Rooms::Define(std::unique_ptr<Room> room) {
  Store(room->Name());
  rooms_.push_back(std::move(room));
}

Room* Rooms::Find(std::string_view name) const {
  const auto found =
      std::find_if(rooms_.begin(), rooms_.end(), [&](const auto& room) { return room->Name() == name; });
  return found == rooms_.end() ? nullptr : found->get();
}

void Rooms::GoTo(std::string_view name, bool as_guest) {
  if (!Find(name)) {
    scene_.GetLog().Mistake(Join("there is no room '", name, "' to go to"));
    return;
  }
  const Wish wish = {std::string(name), as_guest};
  if (switching_) {
    waiting_.push_back(wish);
    return;
  }
  // The wish's own copy is used from here on, since a caller may pass PlayersRoom() itself, which
  // is overwritten below.
  const std::string& target = wish.room;
  if (keeps_track && !as_guest) {
    players_room_ = target;
    moving.Send(target);
    events_.FireIn(target);
  }
  leaving.Send(target);
  Switch(wish);
}

void Rooms::Switch(const Wish& wish) {
  switching_ = locks_.Lock();
  if (on_screen_.empty()) {
    // Before the first room there is nothing to close or darken, so the chain starts at full
    // black.
    AtBlack(wish);
    return;
  }
  Room* old = OnScreen();
  scene_.Guard([&] { old->PreClose(); });
  SetInput(false);
  SetActive(false);
  ShowBlack(hidden(), 1, [this, wish] { AtBlack(wish); });
}

void Rooms::AtBlack(const Wish& wish) {
  if (Room* old = OnScreen()) {
    scene_.Guard([&] { old->Close(); });
    // Active again, because Switch had stopped it for the way out.
    scene_[on_screen_].AttachTo(room_hub_).SetActive(true);
  }
  is_guest_ = wish.as_guest;
  at_black.Send();
  on_screen_ = wish.room;
  const Object place = scene_[on_screen_].AttachTo(level_layer_);
  scene_.Guard([&] { OnScreen()->PreOpen(); });
  place.SetVisible(true).SetAlpha(1).SetActive(false).SetInput(false);
  ShowBlack(1, 0, [this] { Arrived(); });
}

void Rooms::Arrived() {
  // Released before Open, so that a GoTo from there starts at once instead of waiting in the
  // queue. If `switching_` is set again afterwards, a new black picture is already at work and
  // must not be put away below.
  switching_.reset();
  SetInput(is_guest_ || !is_covered());
  opening.Send(on_screen_);
  Room* room = OnScreen();
  scene_.Guard([&] { room->Open(); });
  // Its Open may have sent the player on already.
  if (!switching_) {
    SetActive(is_guest_ || !is_covered());
    black_.Switch(false).SetAlpha(0).AttachTo(room_hub_);
  }
  if (!switching_ && !waiting_.empty()) {
    // One wish is enough: the switch it starts ends in Arrived again, which takes the next.
    const Wish next = waiting_.front();
    waiting_.pop_front();
    GoTo(next.room, next.as_guest);
  }
}

void Rooms::ShowBlack(double from, double to, Callback end) {
  black_.Delete();  // what was pressed on it was meant for the room that has gone
  black_ = level_layer_.Add({.name = "spr_room_black_screen",
                             .kind = Kind::Picture,
                             .at = Screen::middle,
                             .size = Screen::wide_size,
                             .depth = black_depth,
                             .picture = "#000000"});
  black_.Animate(Property::Alpha, {{0, evenly, from}, {fade_time, evenly, to}}, std::move(end));
}

void Rooms::SetActive(bool active) const {
  if (!on_screen_.empty()) scene_[on_screen_].SetActive(active);
}

void Rooms::SetInput(bool input) const {
  if (!on_screen_.empty()) scene_[on_screen_].SetInput(input);
}

}  // namespace wendlecott
