/*
 * Builds a widget once under the interface hub, and shows or hides its root as the set of names
 * that need it away fills and empties.
 */
#include "interface/widget.h"

namespace wendlecott {

void SetShown(Object object, bool shown, double fade_seconds) {
  const double alpha = shown ? 1 : 0;
  if (fade_seconds <= 0) {
    object.Stop(Property::Alpha).SetVisible(shown).SetAlpha(alpha);
  } else {
    object.SetVisible(true).FadeTo(alpha, fade_seconds, [object, shown] { object.SetVisible(shown); });
  }
}

void Widget::Add(double depth) {
  if (IsAdded()) return;
  root_ = chapter_.interface_hub.Add({.name = name_, .depth = depth});
  Build();
  PlaceForWidth();
  width_ = chapter_.platform.screen.mode_changed.Subscribe([this](bool, bool) { PlaceForWidth(); });
}

void Widget::KeepAway(std::string_view who, bool away, double fade_seconds) {
  const bool was_there = away_for_.empty();
  if (away) {
    away_for_.emplace(who);
  } else if (const auto known = away_for_.find(who); known != away_for_.end()) {
    away_for_.erase(known);
  }
  // Just the first name in and the last one out change anything: with two names in the set, taking
  // one back leaves the widget away.
  const bool is_there = away_for_.empty();
  if (is_there == was_there) return;
  root_.SetInput(is_there);
  SetShown(root_, is_there, fade_seconds);
}

double Widget::BesideEdge(int edge, double x) const {
  // If Margin() is 50 less than the wide margin, 900 at the right edge becomes 850, and 100 at the
  // left becomes 150.
  constexpr double wide_margin = (Screen::wide_width - Screen::field_width) / 2;
  return x - edge * (wide_margin - chapter_.platform.screen.Margin());
}

}  // namespace wendlecott
