/*
 * Runs a plate that slides in from one edge of the screen, waits and slides out again. Build makes
 * the objects once and leaves the plate beyond its edge; a derived class fills in the picture and
 * the text and calls SlideIn. From there control goes through Stay, which starts the countdown, to
 * Leave, which a countdown, Hide or a click can reach. The position of root_ is the place of rest,
 * and popup_ moves relative to it, so x = 0 means that the plate is in. Input goes through reach_,
 * which opens a moment after the plate sets off.
 */
#include "interface/hud/slide_popup.h"

#include <cmath>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double slide_time = 0.6;
constexpr double stay_time = 3;
constexpr double closeup_time = 0.5;  // until the close-ups are gone

constexpr Vec size = {336, 112};
// 336 + 40 = 376. The plate rests with its centre 168 + 12 = 180 from the edge of the wide screen,
// so after this way its near side is 376 - 168 = 208 from there, 28 beyond the edge.
constexpr double way = size.x + 40;  // until nothing of it is seen
constexpr double middle = Screen::field_width / 2;
constexpr double from_middle = Screen::wide_width / 2 - size.x / 2 - 12;

constexpr Vec slot_at = {-112, 0};
constexpr Vec slot_size = {82, 82};
constexpr Vec picture_size = {60, 60};
constexpr Vec heading_at = {32, -34};
constexpr Vec text_at = {32, 14};
constexpr double text_width = 196;
constexpr Vec cross_at = {size.x / 2 - 22, -size.y / 2 + 22};
constexpr Vec cross_size = {32, 32};

}  // namespace

void SlidePopup::Build() {
  reach_ = root_.Add({});
  const std::string back = Join("spr_", Name(), "_back");
  const Object popup =
      looks_.opens_room
          ? AddButton(chapter_, reach_, {.name = back, .size = size, .on_press = [this] { Click(); }})
          : reach_.Add({.name = back, .kind = Kind::Picture, .size = size, .picture = "frame:plate"});
  popup_ = Transition(popup.SetX(edge_ * way));

  stay_ = root_.Add({.input = false});
  if (looks_.opens_room) {
    // The handler that the button has already is fetched first and called from the new one, so
    // that the plate still lights up while the time to stay is put on hold.
    for (const Touch touch : {Touch::Enter, Touch::Leave}) {
      popup.On(touch, [stay = stay_, touch, light_up = popup.Get(touch)](const Object& under) {
        light_up(under);
        stay.SetActive(touch == Touch::Leave);
      });
    }
    AddCloseButton(chapter_, popup,
                   {.name = Join("obj_", Name(), "_other"),
                    .at = cross_at,
                    .size = cross_size,
                    .depth = 3,
                    .on_press = [this] { Hide(); }});
    // What is in the hand, or was pressed before it was seen, is meant for what the popup covers.
    presses_ = chapter_.platform.pointer.pressed_anywhere.Subscribe([this] {
      const Pointer& pointer = chapter_.platform.pointer;
      // Decided anew at each press, by the time of the press itself: one made before seen_at_
      // doesn't count, even if it is handled later.
      if (popup_.IsUp()) reach_.SetInput(!pointer.Dragged() && pointer.PressedTime() >= seen_at_);
    });
  }

  const auto add_picture = [&](Vec picture_place, const char* picture) {
    return AddPicture(popup, picture, slot_at, picture_place).SetDepth(1);
  };
  add_picture(slot_size, "frame:slot");
  picture_ = add_picture(picture_size, "");
  light_ = popup.Add({.kind = Kind::Particles, .at = slot_at, .size = slot_size * 1.3, .depth = 2});

  TextStyle heading = theme::label;
  heading.color = theme::brass;
  popup.Add({.kind = Kind::Text, .at = heading_at, .depth = 1, .text = looks_.heading, .style = heading});
  text_ = popup.Add({.name = Join("txt_", Name()),
                     .kind = Kind::Text,
                     .at = text_at,
                     .depth = 1,
                     .style = theme::Wrapped(theme::button, text_width)});
}

void SlidePopup::PlaceForWidth() {
  root_.SetPosition({BesideEdge(edge_, middle + edge_ * from_middle), looks_.y});
}

// Only for a closed popup: a visible one would jump to the other side. If the preferred edge is
// taken the opposite one is used without asking about it.
void SlidePopup::ChooseEdge() {
  edge_ = is_taken && is_taken(looks_.edge) ? -looks_.edge : looks_.edge;
  PlaceForWidth();
  popup_.GetObject().SetX(edge_ * way);
}

// Measured from root_, which doesn't slide, so the answer is the same while the plate is still on
// its way.
Rect SlidePopup::Place() const {
  return Rect::Centred(size, root_.OnField());
}

void SlidePopup::SlideIn(Callback arrived) {
  if (popup_.IsClosed()) ChooseEdge();
  // An old countdown would send the new message away too early, and a pointer that rested on the
  // plate may have left the timer inactive.
  stay_.StopCountdown().SetActive(true);
  light_.SetVisible(false);
  seen_at_ = chapter_.scene.Now() + hand::glance;
  reach_.SetInput(false).Countdown(hand::glance, [this] { reach_.SetInput(looks_.opens_room); });
  PlaySound("popup");
  // One that is there already leaves first, as fast as it comes.
  const double start = edge_ * way, x = popup_.GetObject().Position().x;
  // The way out takes its share of the full time. A closed popup has x = start, so this is 0 and
  // it comes in at once; one that is fully in has x = 0, leaves in 0.6 s and is back after 1.2 s.
  const double out_time = slide_time * std::abs(start - x) / way;
  popup_.Open(
      {{Property::X,
        {{0, slowing_down, x}, {out_time, slowing_down, start}, {out_time + slide_time, slowing_down, 0}}}},
      true, [this, arrived = std::move(arrived)] {
        light_.SetVisible(true);
        if (arrived) arrived();
        Stay();
      });
}

void SlidePopup::Stay() {
  if (explain && explain()) return;
  stay_.Countdown(stay_time, [this] { Leave(); });
}

void SlidePopup::Hide() {
  if (popup_.IsUp()) PlaySound("window_close");
  Leave();
}

void SlidePopup::Leave() {
  // Hide, the countdown and a click may follow each other closely; this keeps on_leaving from
  // running again for a popup that is going already.
  if (!popup_.IsUp()) return;
  stay_.StopCountdown();
  if (on_leaving) on_leaving();
  popup_.Close(
      {{Property::X,
        {{0, speeding_up, popup_.GetObject().Position().x}, {slide_time, speeding_up, edge_ * way}}}});
}

void SlidePopup::Click() {
  if (chapter_.platform.pointer.WasKept()) return;  // the story may have led him elsewhere meanwhile
  // Hidden before the check for a guest, so the click puts the popup away even when no visit
  // follows.
  Hide();
  if (chapter_.rooms.IsGuest()) return;  // one visit at a time
  const Callback go = [this] {
    if (on_click) on_click();
  };
  // With close-ups open that have to go first, the visit starts 0.5 s later, when they have left
  // the screen; otherwise it starts at once.
  if (looks_.leaves_closeups || !chapter_.closeups.IsAnyOpen()) return go();
  chapter_.closeups.CloseAll();
  chapter_.timers.Delay(closeup_time, go);
}

}  // namespace wendlecott
