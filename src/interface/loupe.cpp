/*
 * Turns an inventory item into a magnifier in the player's hand and puts it back when the hand
 * lets go. StartDrag swaps the item for handle_ and calls Show, which fades in the room's hidden
 * layer. While the drag lasts, Drag tests the lens against the room's spot and runs a rune
 * animation there. If that animation plays to its end, Found completes the spot. Both Found and an
 * ordinary drop go through Drop, which restores the item and the cursor.
 */
#include "interface/loupe.h"

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;
constexpr double sound_fade = 0.5;
constexpr Vec lens_size = {180, 180};
constexpr std::string_view item = "inv_wondermagnifier";
constexpr std::string_view find_sound = "sparkle";
constexpr std::string_view hum = "machine";

}  // namespace

Loupe::Loupe(Chapter& chapter, Inventory& inventory, const std::string& kind)
    : Widget(chapter, Join("int_", kind)), inventory_(inventory), kind_(kind) {}

void Loupe::Build() {
  panel_ = Transition(root_.Add({.name = Join("obj_int_", kind_)}));
  handle_ = root_.Add({.name = Join("obj_int_", kind_, "_drag"), .depth = 1, .input = false});
  lens_ = handle_.Add({.name = Join("obj_", kind_, "_big"),
                       .kind = Kind::Picture,
                       .size = lens_size,
                       .alpha = 0,
                       .input = false,
                       .picture = "clear_loupe"});
  handle_.On(Touch::Drag, [this] { Drag(); });
  handle_.On(Touch::Drop, [this] { Drop(); });
  inventory_.DefineItem(item, "loupe_sign");
  chapter_.scene[item].On(Touch::DragStart, [this] { StartDrag(); });
}

// The room below counts, also while a close-up is open. Searches and puzzles hide nothing.
std::string_view Loupe::Place() const {
  // A room "rm_park" gives "park", the form in which spots is keyed. A room with another prefix
  // gives an empty view, which Show takes as nothing to reveal.
  const std::string& room = chapter_.rooms.Current();
  return GetObjectPrefix(room) == "rm" ? GetObjectName(room) : std::string_view();
}

void Loupe::Show() {
  if (!IsAdded() || panel_.IsUp() || Place().empty() || chapter_.answers.item_panel_is_open()) return;
  // Remembered because Hide needs the same room again in its closing callback, when another room
  // may be the current one.
  room_ = chapter_.rooms.Current();
  chapter_.scene.Find(Join(room_, "_", kind_)).SetX(0).Switch(true).AttachTo(panel_.GetObject());
  panel_.Open({{Property::Alpha, {{0, evenly, 0}, {fade_time, evenly, 1}}}}, true,
              [this] { chapter_.audio.Play(AudioChannel::Ambience, hum, true); });
}

void Loupe::Hide() {
  if (!IsAdded() || !panel_.IsUp()) return;
  panel_.Close({{Property::Alpha, {{fade_time, evenly, 0}}}}, [this] {
    chapter_.audio.Stop(AudioChannel::Ambience, hum, sound_fade);
    chapter_.scene.Find(Join(room_, "_", kind_)).Switch(false).AttachTo(chapter_.scene[room_]);
  });
}

void Loupe::StartDrag() {
  chapter_.SetCursorAlways(Cursor::Null);
  // This must come before Show, which does nothing while the item panel is open.
  if (close_item_panel) close_item_panel();
  Pointer& pointer = chapter_.platform.pointer;
  pointer.StopDrag();
  inventory_.Remove(item);
  handle_.SetPosition(root_.FromField(pointer.OnField()));
  pointer.StartDrag(handle_);
  lens_.SetAlpha(1);
  Show();
  if (say) say(Place().empty() ? "bbt_loupe_not_active" : "bbt_loupe_active");
}

void Loupe::Drag() {
  const auto spot = spots.find(Place());
  if (spot == spots.end() || chapter_.progress.IsDone(spot->second.event)) return;
  if (!lens_.Hits(chapter_.scene.Find(Join("obj_", spot->first, "_use_wondermagnifier")))) return StopRune();
  // Drag runs again as the hand moves; without this check the rune would start afresh and never
  // reach its end.
  if (rune_) return;
  rune_ = chapter_.scene.Find(Join("anm_", spot->first, "_rune"));
  PlaySound(find_sound);
  // The callback keeps a reference into spots, so the entry must stay in the map while the rune
  // plays. Adding other entries does not move it.
  rune_.SetAlpha(1).Play("rune", [this, &found = spot->second] { Found(found); });
}

void Loupe::StopRune() {
  if (!rune_) return;
  chapter_.audio.Stop(AudioChannel::Effects, find_sound);
  rune_.SetAlpha(0).SetFrame("rune", 0);
  // An empty rune_ means that none is playing, so the next touch of the spot begins again from
  // frame 0.
  rune_ = {};
}

void Loupe::Found(const Spot& spot) {
  chapter_.platform.pointer.StopDrag();
  // The item is back and the rune put away before found runs. A spot without a callback gets no
  // sound either.
  Drop();
  if (!spot.found) return;
  PlaySound("get");
  spot.found();
}

void Loupe::Drop() {
  lens_.SetAlpha(0);
  chapter_.SetCursorAlways(Cursor::Default);
  inventory_.Add(item);
  StopRune();
  Hide();
}

}  // namespace wendlecott
