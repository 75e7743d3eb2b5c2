/*
 * Slides the bar between closed_height and open_height and decides when it closes. Two countdowns
 * do this: a long one on the bar, which ends in LetGo, and a short one on the lid, after which
 * CloseSoon looks at the flags. While the bar is open, the lid takes no input.
 */
#include "interface/inventory_slide.h"

#include <utility>

namespace wendlecott {

namespace {

constexpr double open_height = -5;
constexpr double slide_time = 0.4;
constexpr double open_time = 10;  // until it closes by itself
constexpr double close_delay = 0.1;

}  // namespace

void InventorySlide::Build(Object bar, Object lid) {
  bar_ = bar.SetY(closed_height);
  lid_ = lid;
}

void InventorySlide::HoldOpen() {
  open_ ? CloseInAWhile() : Open();
  // Open() clears held_, so this has to come after it.
  held_ = true;
}

void InventorySlide::LetGo() {
  held_ = false;
  CloseSoon();
}

void InventorySlide::CloseSoon() {
  lid_.Countdown(close_delay, [this] {
    // Asked when the delay is over, so a hold or a use that began in the meantime still keeps the
    // bar open.
    if (!open_ || held_ || !hides_itself_ || is_in_use()) return;
    open_ = opening_ = false;
    lid_.SetInput(true);
    Slide(closed_height, speeding_up, "chip_slide");
  });
}

void InventorySlide::Toggle() {
  if (opening_) return;  // a double click opens it once
  open_ ? LetGo() : HoldOpen();
}

void InventorySlide::WaitForNextItem() {
  held_ = false;
  lid_.StopCountdown();
  // A countdown that still runs goes on and isn't started afresh.
  if (bar_.CountdownLeft() <= 0) CloseInAWhile();
}

void InventorySlide::Open() {
  held_ = false;
  if (open_) return;
  open_ = opening_ = true;
  lid_.SetInput(false);
  CloseInAWhile();
  Slide(open_height, slowing_down, "chip_slide", [this] {
    opening_ = false;
    CloseInAWhile();
  });
}

void InventorySlide::OpenAtOnce() {
  open_ = true;
  opening_ = false;
  lid_.SetInput(false);
  bar_.Stop(Property::Y).SetY(open_height);
}

void InventorySlide::Slide(double height, Ease ease, std::string_view sound, Callback end) const {
  bar_.Animate(Property::Y, {{slide_time, ease, height}}, std::move(end));
  chapter_.audio.Play(AudioChannel::Effects, sound);
}

void InventorySlide::CloseInAWhile() {
  bar_.Countdown(open_time, [this] { LetGo(); });
}

}  // namespace wendlecott
