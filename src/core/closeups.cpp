/*
 * Shows close-ups as a stack over the room, each one opening, open or closing. Open and Close
 * start the zoom, and the end of its scale animation calls Opened or Gone, which finish the
 * change. One lock is held as long as any entry zooms. The room is put to sleep when a close-up
 * opens and wakes when the last one has gone. Signals and hooks run in the middle of these steps
 * and may open or close others, so entries are looked up again by name.
 */
#include "core/closeups.h"

#include <algorithm>

#include "core/names.h"
#include "platform/device.h"

namespace wendlecott {

namespace {

constexpr double container_depth = 100;  // over the room, under the black
constexpr double dim_alpha = 0.8;
constexpr Vec resting_place = {512, 364};

}  // namespace

CloseUps::CloseUps(Object level_layer, Events& events, Rooms& rooms, Locks& locks, Audio& audio,
                   Pointer& pointer)
    : scene_(*level_layer.GetScene()),
      events_(events),
      rooms_(rooms),
      locks_(locks),
      audio_(audio),
      pointer_(pointer),
      container_(level_layer.Add(
          {.name = "subroom", .depth = container_depth, .active = false, .visible = false, .input = false})) {
  dim_ = container_.Add({.name = "spr_subroom_black_screen",
                         .kind = Kind::Picture,
                         .at = Screen::middle,
                         .size = Screen::wide_size,
                         .depth = -1,
                         .alpha = 0,
                         .input = false,
                         .picture = "#000000"});
  // Catches the clicks beside the top close-up.
  catcher_ = container_.Add(
      {.name = "subroom_input", .at = Screen::middle, .size = Screen::wide_size, .on_press = [this] {
         Close();
       }});
  locks.AddStack(container_);
  // Entries that are closing still count, so the room stays covered until the last zoom out has
  // ended.
  rooms.is_covered = [this] { return !stack_.empty(); };
  // They lie above all rooms. A guest doesn't see them, and finds them as they were when he comes back.
  at_black_ = rooms.at_black.Subscribe([this] { container_.Switch(!rooms_.IsGuest() && !stack_.empty()); });
}

// Puts the object away and drops the hooks of an earlier definition; the caller fills in the new
// ones.
CloseUpHooks& CloseUps::Define(std::string_view name) {
  rooms_.Store(name);
  return hooks_[std::string(name)] = {};
}

CloseUpHooks* CloseUps::HooksOf(std::string_view name) {
  const auto found = hooks_.find(name);
  return found == hooks_.end() ? nullptr : &found->second;
}

// The pointer holds only until an entry is added to the stack or taken off it.
CloseUps::Entry* CloseUps::EntryOf(std::string_view name) {
  const auto found =
      std::find_if(stack_.begin(), stack_.end(), [&](const Entry& entry) { return entry.name == name; });
  return found == stack_.end() ? nullptr : &*found;
}

void CloseUps::Call(std::string_view name, Callback CloseUpHooks::*hook) {
  const CloseUpHooks* hooks = HooksOf(name);
  // Runs a copy, so that a hook may define its own close-up anew without destroying the function
  // that is running.
  if (hooks && hooks->*hook) scene_.Guard(Callback(hooks->*hook));
}

void CloseUps::Open(std::string_view wanted, Zoom zoom) {
  const std::string name(wanted);
  const Object object = scene_[name];
  if (!object) return;
  if (const Entry* known = EntryOf(name)) {
    // One that is opening or open already is left as it is.
    if (known->state != State::Closing) return;
    // Ends the zoom out at once, with its signal and hook, so that the name never stands on the
    // stack twice.
    Gone(name);  // asked for again on its way out
  }
  const Vec from = zoom.from.value_or(pointer_.OnField());
  const Vec to = zoom.to.value_or(resting_place);
  stack_.push_back({name, from, to, State::Opening});
  events_.FireIn(name);

  // With two on the stack, the new one lies at 2, the other at 1 and the catcher at 1.5. A click
  // beside the top one thus reaches the catcher and not the close-up below.
  const double depth = static_cast<double>(stack_.size());
  rooms_.SetActive(false);
  rooms_.SetInput(false);
  container_.Switch(true);
  catcher_.SetDepth(depth - 0.5);
  // Input stays off until Opened, so that nothing in it can be clicked while it still grows.
  object.SetDepth(depth).SetInput(false).SetActive(true).SetVisible(true).AttachTo(container_);

  zooming_ = locks_.Lock();
  object.Animate(Property::Alpha, {{0, evenly, 0}, {zoom_time, speeding_up, 1}});
  object.Animate(Property::Position, {{0, evenly, from.x, from.y}, {zoom_time, speeding_up, to.x, to.y}});
  object.Animate(Property::Scale, {{0, evenly, 0, 0}, {0.4, softly, 1.1, 1.1}, {zoom_time, softly, 1, 1}},
                 [this, name] { Opened(name); });
  dim_.Animate(Property::Alpha, {{zoom_time, evenly, dim_alpha}});
  audio_.Play(AudioChannel::Effects, "zoom_in");
  opening.Send({name, object, zoom.frame, zoom.close_button});
  Call(name, &CloseUpHooks::PreOpen);
}

void CloseUps::Opened(const std::string& name) {
  Entry* entry = EntryOf(name);
  // It may have been closed while it zoomed in, and must not come back to life then.
  if (!entry || entry->state != State::Opening) return;
  entry->state = State::Open;
  // Another entry may still be zooming, and the lock then stays until that one is through.
  if (!IsZooming()) zooming_.reset();
  scene_[name].SetInput(true);
  Call(name, &CloseUpHooks::Open);
}

void CloseUps::Close(Entry& entry, bool dim_stays) {
  // Copies, as the signal and the hook below may change the stack, after which the entry can't be
  // relied on.
  const std::string name = entry.name;
  const Vec from = entry.from, to = entry.to;
  // Set before anybody is told, so that Current and AllOpen already leave it out.
  entry.state = State::Closing;
  const Object object = scene_[name];
  object.SetInput(false);
  closing.Send(name);
  Call(name, &CloseUpHooks::PreClose);
  zooming_ = locks_.Lock();
  audio_.Play(AudioChannel::Effects, "zoom_out");
  object.Animate(Property::Alpha, {{0, evenly, 1}, {zoom_time, evenly, 0}});
  object.Animate(Property::Position, {{0, evenly, to.x, to.y}, {zoom_time, evenly, from.x, from.y}});
  object.Animate(Property::Scale, {{0, evenly, 1, 1}, {0.1, softly, 1.1, 1.1}, {zoom_time, softly, 0, 0}},
                 [this, name] { Gone(name); });
  if (!dim_stays) dim_.Animate(Property::Alpha, {{zoom_time, evenly, 0}});
}

void CloseUps::Close() {
  // The dimming stays if another open one lies below.
  if (Entry* top = EntryOf(Current())) Close(*top, AllOpen().size() > 1);
}

void CloseUps::CloseAll() {
  const std::vector<std::string> open = AllOpen();
  for (auto name = open.rbegin(); name != open.rend(); ++name) {
    // From the top down. Only the first call fades the dimming, so that it isn't started again for
    // each one below.
    if (Entry* entry = EntryOf(*name)) Close(*entry, name != open.rbegin());
  }
}

// The name must not be a reference into the stack, as the entries are moved about while it is
// compared.
void CloseUps::Gone(const std::string& name) {
  closed.Send(name);
  Call(name, &CloseUpHooks::Close);
  // When it is opened again on its way out, the zoom is still running and must end before the new
  // one starts.
  rooms_.Store(name).Stop(Property::Alpha).Stop(Property::Position).Stop(Property::Scale);
  std::erase_if(stack_, [&](const Entry& entry) { return entry.name == name; });
  if (!IsZooming()) zooming_.reset();
  catcher_.SetDepth(static_cast<double>(stack_.size()) - 0.5);
  if (!stack_.empty()) return;
  container_.Switch(false);
  // During a switch of rooms the room is not woken from here.
  if (rooms_.IsSwitching()) return;
  rooms_.SetActive(true);
  rooms_.SetInput(true);
}

std::string CloseUps::Current() const {
  const std::vector<std::string> open = AllOpen();
  return open.empty() ? std::string() : open.back();
}

// From the lowest to the top one, which is why Current takes the last.
std::vector<std::string> CloseUps::AllOpen() const {
  std::vector<std::string> open;
  for (const Entry& entry : stack_) {
    if (entry.state != State::Closing) open.push_back(entry.name);
  }
  return open;
}

bool CloseUps::IsZooming() const {
  return std::any_of(stack_.begin(), stack_.end(),
                     [](const Entry& entry) { return entry.state != State::Open; });
}

}  // namespace wendlecott
