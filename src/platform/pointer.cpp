#include "platform/pointer.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace wendlecott {

namespace {

constexpr double rounding = 1e-6;  // of differences between two times

bool IsWithin(double seconds, double limit) {
  return seconds < limit - rounding;
}

}  // namespace

Pointer::Pointer(Scene& scene) : scene_(scene) {
  scene_.on_change = [this] { Refresh(); };
}

void Pointer::Call(Object object, Touch touch) {
  if (const Handler handler = object.Get(touch)) scene_.Guard([&] { handler(object); });
}

void Pointer::MoveTo(Vec place) {
  const bool moved = !on_field_ || !(place == place_);
  if (moved && pending_) {
    const Object object = std::exchange(pending_, {});
    if (object.Draggable() && !Dragged()) Carry(object);  // from where it was pressed
  }
  place_ = place;
  if (!IsClick()) lifted_ = false;
  on_field_ = true;
  if (const Object dragged = Dragged()) {
    scene_.SetDrag(dragged, scene_.DragOffset() + place - grabbed_at_);
    grabbed_at_ = place;
    if (moved) Call(dragged, Touch::Drag);
  }
  Refresh();
}

void Pointer::Press() {
  if (pressed_) return;
  const double now = scene_.Now();
  Rhythm rhythm = IsAtRest(pressed_at_) ? Rhythm::SameSpot : Rhythm::Elsewhere;
  if (!IsWithin(now - pressed_time_, hand::glance)) rhythm = Rhythm::Pause;
  PressAt(now, rhythm);
}

void Pointer::PressAt(double time, Rhythm rhythm) {
  pressed_ = true;
  hammers_ = IsWithin(time - pressed_time_, hand::double_click) && IsAtRest(pressed_at_);
  second_click_ = hammers_ && !second_click_;
  rhythm_ = rhythm;
  pressed_time_ = time;
  pressed_at_ = place_;
  was_full_ = Dragged().Exists();
  // A double click that puts something down doesn't take it up again.
  const bool is_too_many = std::exchange(emptied_, false) && second_click_;
  counts_ = !is_too_many && (!is_meant || is_meant());
  if (!counts_) return;
  scene_.Guard([this] { pressed_anywhere.Send(); });
  Refresh();
  if (Dragged()) return;
  if (was_full_ && must_wait && must_wait()) return;  // it has put to use what was in the hand
  const Object taker = scene_.TakerAt(place_);
  pending_ = taker;
  Call(taker, Touch::Press);
  scene_.Guard([&] { pressed.Send(taker); });
  if (!(scene_.TakerAt(place_) == taker)) pending_ = {};  // the press has done something else with it
  Refresh();
}

void Pointer::Release() {
  pressed_ = false;
  if (!std::exchange(counts_, true)) return;
  // A mere click ends where it began, also on a thing that moves.
  if (std::exchange(keeps_, false) && !IsClick()) kept_.back().to = kept_.back().meant.FromField(place_);
  const Object clicked = std::exchange(pending_, {});
  const bool stays_in_hand = std::exchange(lifted_, false);
  if (Dragged()) {
    const bool was_just_lifted =
        was_full_ && second_click_ && IsClick();  // by the first half of a double click
    if (!stays_in_hand && !was_just_lifted) PutDown();
    emptied_ = !Dragged();
  } else {
    const Object under = scene_.TakerAt(place_);
    const bool lifts = clicked.Draggable() && clicked == under;
    lifts ? StartDrag(under) : Call(under, Touch::Release);
  }
  scene_.Guard([this] { released.Send(); });
  Refresh();
}

void Pointer::PutDown() {
  const Object button = IsClick() && button_below ? button_below() : Object();
  if (!button) return Drop();
  PutBack();
  Call(button, Touch::Press);
}

void Pointer::LeaveWindow() {
  on_field_ = false;
  Refresh();
}

void Pointer::Click(Vec place) {
  MoveTo(place);
  Press();
  Release();
}

void Pointer::KeepForLater(Object meant, Halves halves) {
  Rhythm rhythm = rhythm_;
  if (halves == Halves::Together) {
    if (hammers_) return;
    // Who tries the same place again, as nothing has happened yet, means it once, and as he did at first.
    const auto first = std::ranges::find_if(kept_, [&](const Stroke& stroke) {
      return stroke.meant == meant && IsAtRest(meant.ToField(stroke.from));
    });
    if (first != kept_.end()) {
      rhythm = first->rhythm;
      kept_.erase(first);
    }
  }
  const Vec at = meant.FromField(place_);
  kept_.push_back({pressed_time_, rhythm, scene_.Now(), meant, at, at, Dragged()});
  keeps_ = pressed_;
}

void Pointer::KeepForItem(Object item) {
  if (hammers_) return;
  constexpr double any_time = std::numeric_limits<double>::infinity();
  kept_.push_back({pressed_time_, rhythm_, any_time, item, {}, {}, Dragged()});
  keeps_ = pressed_;
}

void Pointer::DoKept() {
  if (kept_.empty() || (must_wait && must_wait())) return;
  const Vec hand = place_, pressed_at = pressed_at_;
  const bool is_down = pressed_, still_down = std::exchange(keeps_, false);
  const Object held = pending_.Draggable() ? pending_ : Dragged();
  const double pressed_time = pressed_time_;
  if (still_down) kept_.back().kept = scene_.Now();
  pressed_ = false;
  pressed_time_ = never;
  does_kept_ = true;
  const std::vector<Stroke> strokes = std::exchange(kept_, {});
  for (const Stroke& stroke : strokes) {
    const bool is_gone = stroke.meant != Object() && !stroke.meant;
    const bool is_over = !(stroke.held == held);  // he has taken something since
    if (is_gone || is_over || scene_.Now() - stroke.kept > hand::patience + rounding) continue;
    MoveTo(stroke.meant.ToField(stroke.from));
    PressAt(stroke.pressed, stroke.rhythm);
    if (still_down && &stroke == &strokes.back()) break;
    MoveTo(stroke.meant.ToField(stroke.to));
    Release();
  }
  does_kept_ = false;
  // He did press, even if nothing of it counts any more; and what was meant has moved since, not the hand.
  if (pressed_time_ == never) pressed_time_ = pressed_time;
  pressed_at_ = pressed_at;
  MoveTo(hand);
  if (is_down && !pressed_) pressed_ = lifted_ = true;  // in a press that doesn't count
}

void Pointer::ForgetKept() {
  kept_.clear();
  keeps_ = false;
}

void Pointer::StartDrag(Object object) {
  if (!object || Dragged() == object) return;
  ++drag_;
  pending_ = {};
  lifted_ = false;
  dragged_over_ = {};
  grabbed_at_ = place_;
  if (!Dragged()) lifted_at_ = place_;  // else it was pushed out of its place, which is taken now
  scene_.SetDrag(object, {});
  Call(object, Touch::DragStart);
}

void Pointer::Carry(Object object) {
  StartDrag(object);
  lifted_ = pressed_;
}

void Pointer::Drop() {
  const Object dragged = Dragged();
  if (!dragged || dropped_ == drag_) return;  // a window that the drop opens asks for it again
  const int drag = dropped_ = drag_;
  Call(dragged, Touch::Drop);
  if (drag == drag_) scene_.SetDrag({}, {});
}

void Pointer::PutBack() {
  const Vec hand = place_;
  MoveTo(lifted_at_);
  Drop();
  MoveTo(hand);
}

void Pointer::StopDrag() {
  if (!Dragged()) return;
  ++drag_;
  scene_.SetDrag({}, {});
}

void Pointer::AddTextField(Object field) {
  std::erase_if(text_fields_, [field](Object known) { return !known || known == field; });
  text_fields_.push_back(field);
}

Object Pointer::TextField() const {
  const auto can_be_touched = [](Object field) {
    if (!field.IsLive()) return false;
    for (; field; field = field.Parent()) {
      if (!field.Active() || !field.Visible() || !field.Input()) return false;
    }
    return true;
  };
  const auto field = std::find_if(text_fields_.rbegin(), text_fields_.rend(), can_be_touched);
  return field == text_fields_.rend() ? Object() : *field;
}

void Pointer::PressKey(const KeyPress& key) {
  const bool is_function_key = key.name.size() > 1 && key.name[0] == 'F' && key.name[1] <= '9';
  const bool types = !key.alt && !is_function_key && key.name != "Pause";
  if (!types || !TextField()) scene_.Guard([&] { key_pressed.Send(key); });
}

void Pointer::Refresh() {
  if (refreshing_) return;
  refreshing_ = true;
  // A handler may change the scene under the pointer; a few rounds settle it, an endless flicker is cut off.
  for (int round = 0; round < 4; ++round) {
    const Object dragged = Dragged();
    const Object under = on_field_ ? scene_.TakerAt(place_, dragged) : Object();
    Object& known = dragged ? dragged_over_ : under_;
    if (under == known) break;
    const Object left = known;
    known = under;
    if (!dragged && !(left == Object()) && !left) scene_.Guard([this] { lost.Send(); });
    if (!dragged) Call(left, Touch::Leave);
    Call(under, dragged ? Touch::DragEnter : Touch::Enter);
  }
  refreshing_ = false;
}

void Pointer::Reset() {
  ++drag_;
  ForgetKept();
  is_meant = nullptr;
  must_wait = nullptr;
  button_below = nullptr;
  scene_.SetDrag({}, {});
  text_fields_.clear();
  pending_ = {};
  under_ = {};
  dragged_over_ = {};
}

}  // namespace wendlecott
