/*
 * Shows a small text after a short delay, grown from the pointer or, for a way on a touch screen,
 * from a fixed spot. Show and ShowName only start a countdown on the root; Come then measures the
 * text, has PlaceBeside find room and opens the tip. The start is kept, so MakeWay can place the
 * same tip again later. A second countdown, on stay_, closes the names of ways and runs apart from
 * the first, so that stopping one leaves the other alone.
 */
#include "interface/tooltip.h"

namespace wendlecott {

namespace {

constexpr double delay = 0.35;
constexpr double grow_time = 0.2;
constexpr double way_seen_for = 2;
constexpr Vec way_start = {512, 645};
constexpr FrameSize frame = {.border = {32, 14}, .least = {126, 36}};
constexpr Vec distance = {20, 40};  // from where it starts
constexpr double cursor_width = 32;
constexpr double longest_line = 560;
constexpr double gap = 8;  // to what it must not hide

}  // namespace

void Tooltip::Build() {
  const Object tip = root_.Add({.name = "obj_int_popup_impl", .input = false});
  plate_ =
      tip.Add({.name = "grd_int_popup", .kind = Kind::Picture, .input = false, .picture = "frame:plate"});
  text_ = tip.Add({.name = "txt_int_popup",
                   .kind = Kind::Text,
                   .depth = 1,
                   .style = theme::Wrapped(theme::button, longest_line)});
  tip_ = Transition(tip);
  stay_ = root_.Add({.name = "tmr_port_show_popup", .input = false});

  // What it names is no longer there when the player goes elsewhere.
  const auto leave = [this](const auto&) { Leave(); };
  moves_.push_back(chapter_.rooms.leaving.Subscribe(leave));
  moves_.push_back(chapter_.closeups.opening.Subscribe(leave));
  moves_.push_back(chapter_.closeups.closing.Subscribe(leave));
  // Unlike a change of place, this leaves the time of a way running.
  moves_.push_back(chapter_.platform.pointer.lost.Subscribe([this] { Hide(); }));
}

void Tooltip::Show(std::string_view text_id, std::vector<std::string> parameters) {
  root_.Countdown(delay, [this, id = std::string(text_id), parameters = std::move(parameters)] {
    text_.SetText(id, parameters);
    // Either part anywhere in the id marks a way; Come heeds this only on a touch screen.
    Come(id.find("pop_") != id.npos || id.find("inv_") != id.npos);
  });
}

void Tooltip::ShowName(std::string_view name) {
  root_.Countdown(delay, [this, name = std::string(name)] {
    text_.SetPlainText(name);
    Come(false);
  });
}

// A small thing isn't covered by its name.
Tooltip::Start Tooltip::StartAtPointer() const {
  constexpr double small = 220;
  const Vec place = chapter_.platform.pointer.OnField();
  Start start = {place, place.y - distance.y, place.y + distance.y};
  const Object thing = chapter_.scene.TakerAt(place);
  // Beside something tall the text would land far from the pointer, so there only the distance to
  // the pointer counts.
  if (!thing || thing.Area().h > small) return start;
  const double top = thing.OnField().y + thing.Area().y;
  // With the pointer at 300 on a thing from 250 to 350, the top is min(260, 242) = 242 and the
  // bottom max(340, 358) = 358.
  start.top = std::min(start.top, top - gap);
  start.bottom = std::max(start.bottom, top + thing.Area().h + gap);
  return start;
}

void Tooltip::Come(bool is_way) {
  is_way = is_way && chapter_.platform.options.IsTouch();
  start_ = is_way ? Start{way_start, way_start.y - distance.y, way_start.y} : StartAtPointer();
  // One time for all ways that follow each other: the last of them goes with the first.
  if (!is_way) {
    // Otherwise the time of an earlier way would close this text too early.
    stay_.StopCountdown();
  } else if (stay_.CountdownLeft() <= 0) {
    stay_.Countdown(way_seen_for, [this] { Go(); });
  }

  const Vec size = frame.Around(text_.Size());
  // MakeWay reads the size from the plate later, so it must be set with each text.
  plate_.SetSize(size);
  const Vec start = start_.at, place = PlaceBeside(start_, size);
  tip_.Open(
      {{Property::Alpha, {{0, evenly, 0}, {grow_time, speeding_up, 1}}},
       {Property::Position, {{0, evenly, start.x, start.y}, {grow_time, speeding_up, place.x, place.y}}},
       {Property::Scale, {{0, evenly, 0, 0}, {grow_time, speeding_up, 1, 1}}}},
      false);
}

void Tooltip::MakeWay() const {
  // Asks for the taken places anew but starts from the stored spot, even if the pointer has moved
  // on. Whoever changes those places has to call this.
  const Vec place = PlaceBeside(start_, plate_.Size());
  if (tip_.IsUp()) tip_.GetObject().Animate(Property::Position, {{grow_time, softly, place.x, place.y}});
}

// Above the start, or below it where there is no room.
Vec Tooltip::PlaceBeside(const Start& start, Vec size) const {
  const double margin = chapter_.platform.screen.Margin();
  const double left = -margin, right = Screen::field_width + margin, half = size.x / 2, at = start.at.x;
  const std::vector<Rect> others = taken();
  const auto hidden = [&](Vec place) {
    return std::ranges::find_if(
        others, [&](const Rect& other) { return !Common(Rect::Centred(size, place), other).Empty(); });
  };
  const auto is_free = [&](Vec place) { return place.y > size.y / 2 && hidden(place) == others.end(); };
  Vec place = {at, start.top - size.y / 2};
  // A tip 200 wide, with the pointer 50 from the left edge, is centred at 120 and so keeps 20
  // free.
  if (at < left + half) place.x = left + half + distance.x;
  if (at > right - half) place.x = right - half - distance.x;
  if (is_free(place)) return place;

  const double aside = half + distance.x;  // clear of the cursor
  // Below, the tip also steps sideways: right near the left edge, else left. At 200 wide and the
  // pointer at 500, it is centred at 380 and ends 20 before the pointer.
  place = {at < left + size.x ? at + aside + cursor_width : at - aside, start.bottom + size.y / 2};
  if (const auto other = hidden(place); other != others.end()) {
    // Moves down under the first place that it would cover, by the gap of 8.
    place.y = other->y + other->h + gap + size.y / 2;
  }
  return place;
}

void Tooltip::Hide() {
  root_.StopCountdown();
  Go();
}

void Tooltip::Go() {
  if (!tip_.IsUp()) return;
  tip_.Close({{Property::Alpha, {{grow_time, slowing_down, 0}}},
              {Property::Scale, {{grow_time, slowing_down, 0, 0}}}});
}

void Tooltip::Leave() {
  // Hide alone doesn't stop this time, so a way named right after another still goes with the
  // first.
  stay_.StopCountdown();
  Hide();
}

}  // namespace wendlecott
